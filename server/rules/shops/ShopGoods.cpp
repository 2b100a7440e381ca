#include "server/rules/shops/ShopGoods.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "player/shops/ShopBO.h"
#include "server/Calendar.h"
#include "server/rules/Draws.h"

#include <algorithm>
#include <map>

namespace {

using namespace ShopGoods;
using namespace Draws;

struct Good {
    int64_t type, id;
    double count, price;
    int64_t fromLevel = 1, toLevel = 99;
};
/// One of its goods lies there at a time.
using Shelf = std::vector<Good>;
struct Shop {
    Currency currency;
    std::vector<Shelf> shelves;
};
constexpr int64_t Material = ITEM_TYPE_MATERIAL, Prop = ITEM_TYPE_PROP, Soul = ITEM_TYPE_YUANSHEN,
                  Piece = ITEM_TYPE_PIECE;
/// Consumables, as their table numbers them.
enum Props : int64_t {
    SmallExp = 2,
    MiddleExp = 3,
    LargeExp = 4,
    SmallPower = 10,
    LargePower = 11,
    ImbuingStone = PROP_ID_FUMO_STONE,
    TaxOrder = PROP_ID_TAX,
    DestinyStone = PROP_ID_DESTINY_STONE,
    SkillStone = PROP_ID_SKILL_STONE,
    RefiningStone = PROP_ID_PURIFY_STONE_GREEN,
    RefiningStoneBlue = PROP_ID_PURIFY_STONE_BLUE,
    RefiningStonePurple = PROP_ID_PURIFY_STONE_PURPLE,
    VigorOrder = 18,
    ArenaBox = 305,
    SilverBox = 402,
    GoldBox = 403,
    SoulBox = 404,
    SoulBoxOfA = 405,
    SoulBoxOfS = 406,
    WeaponBox = 407,
    WeaponBoxOfA = 408,
};
/// Materials, likewise.
enum Materials : int64_t { BlackIron = 1, RedIron = 2, Silver = 12, Horsehair = 49 };

const Shelf CoinPills = {
    {Prop, SmallExp, 10, 4000, 1, 25}, {Prop, MiddleExp, 5, 6000, 10, 60}, {Prop, LargeExp, 10, 18000, 35}};

/// The black market sells from two purses.
const std::vector<Shelf> ForCoins = {CoinPills,
                                     {{Material, AnyIron, 10, 2000}},
                                     {{Material, FineIron, 5, 4000}},
                                     {{Material, FineIron, 5, 4000, 1, 24}, {Material, RareIron, 2, 9000, 25}},
                                     {{Material, AnyIron, 10, 2000, 1, 13}, {Prop, AnyPill, 10, 8000, 14}}};

const std::map<ShopType, Shop>& shops() {
    static const std::map<ShopType, Shop> all = {
        {ShopType::Black,
         {Ingots,
          {{{Soul, HeroOfB, 5, 90}},
           {{Soul, HeroOfA, 5, 120}, {Soul, HeroOfS, 5, 200, 15}},
           {{Prop, DestinyStone, 10, 50, 17},
            {Prop, RefiningStone, 5, 40, 50},
            {Prop, ImbuingStone, 10, 60, 24},
            {Prop, SkillStone, 10, 40}}}}},
        {ShopType::Tower,
         {TowerCoins,
          {{{Material, FineIron, 5, 70}},
           {{Material, FineIron, 3, 50}, {Material, RareIron, 2, 120, 30}},
           {{Material, RareIron, 2, 130}},
           {{Prop, RefiningStone, 10, 80},
            {Prop, RefiningStoneBlue, 3, 120, 50},
            {Prop, RefiningStonePurple, 1, 300, 60}},
           {{Prop, DestinyStone, 20, 100}, {Prop, ImbuingStone, 10, 80}, {Prop, SkillStone, 5, 100}},
           {{Soul, HeroOfA, 5, 120}},
           {{Soul, HeroOfB, 5, 110}, {Soul, HeroOfS, 5, 200}},
           {{Piece, AnyWeapon, 5, 220}, {Prop, WeaponBoxOfA, 1, 240}}}}},
        {ShopType::Gang,
         {GangCoins,
          {{{Soul, HeroOfB, 5, 100}},
           {{Soul, HeroOfS, 5, 200}},
           {{Prop, AnyPill, 10, 80}},
           {{Prop, AnyPill, 10, 80}},
           {{Prop, ImbuingStone, 10, 80}, {Prop, DestinyStone, 20, 100}},
           {{Prop, MiddleExp, 10, 80, 1, 40}, {Prop, LargeExp, 5, 120, 35}},
           {{Material, RareIron, 2, 120}},
           {{Prop, SoulBox, 1, 120}, {Prop, SoulBoxOfA, 1, 140}, {Prop, WeaponBox, 1, 220}}}}},
        {ShopType::Arena,
         {ArenaCoins,
          {{{Soul, HeroOfA, 5, 120}},
           {{Soul, HeroOfS, 5, 240}},
           {{Soul, HeroOfB, 5, 110}},
           {{Prop, AnyPill, 5, 90}},
           {{Prop, DestinyStone, 20, 100}, {Prop, SkillStone, 5, 100}},
           {{Prop, SmallPower, 2, 60}, {Prop, LargePower, 1, 60}, {Prop, VigorOrder, 5, 80}},
           {{Material, FineIron, 5, 90}},
           {{Prop, ArenaBox, 1, 300}, {Prop, SoulBoxOfS, 1, 220}}}}},
    };
    return all;
}

bool lies(const Value& slots, const Good& good, int64_t id) {
    return std::ranges::any_of(slots.items(), [&](const Value& slot) {
        return slot[Slot::Type] == good.type && slot[Slot::Id] == id;
    });
}

void fill(World& world, const Shelf& shelf, Currency currency, const Value& before, Value slots) {
    constexpr int Tries = 30;
    int64_t level = world.lord()["level"].toInt();
    Shelf possible = shelf;
    std::erase_if(possible,
                  [level](const Good& good) { return level < good.fromLevel || good.toLevel < level; });
    for (int tries = Tries; tries > 0 && !possible.empty(); --tries) {
        const Good& good = possible[world.random() % possible.size()];
        int64_t id = draw(world, good.id);
        // Where nothing else is to be had, the same comes again.
        if (lies(slots, good, id) || (tries > 1 && lies(before, good, id))) continue;
        slots.push(Value::list({good.type, id, good.count, currency, good.price, 0}));
        return;
    }
}

/// A row of the variety shop: what it costs without a discount, and how often a day it can be bought (0:
/// always, so it must sell for less, or trading would count for achievements without end). Each category has
/// something for the newest lord: an empty one says that all is sold.
struct Daily {
    int64_t key, type, id;
    double count;
    int64_t limit;
    Currency currency;
    double price;
    int64_t category, vip = 0, fromLevel = 1;
};
constexpr Daily Always[] = {
    {11, Prop, ImbuingStone, 10, 0, Ingots, 60, 1, 0, 24},
    {12, Prop, RefiningStone, 10, 0, Ingots, 50, 1, 0, 50},
    {13, Prop, PROP_ID_TRAIN_QINGLONG, 10, 0, Coins, 8000, 1, 0, 14},
    {14, Prop, PROP_ID_TRAIN_BAIHU, 10, 0, Coins, 8000, 1, 0, 14},
    {15, Prop, PROP_ID_TRAIN_ZHUQUE, 10, 0, Coins, 8000, 1, 0, 14},
    {21, Material, BlackIron, 20, 0, Coins, 2500, 2},
    {22, Material, RedIron, 20, 0, Coins, 2500, 2},
    {23, Material, Silver, 5, 5, Ingots, 50, 2},
    {24, Material, Horsehair, 10, 0, Coins, 2500, 2},
    {31, Prop, SmallPower, 2, 3, Ingots, 60, 3},
    {32, Prop, SkillStone, 10, 0, Ingots, 40, 3},
    {33, Prop, MiddleExp, 10, 0, Coins, 15000, 1},
    {41, Prop, SoulBox, 1, 1, Ingots, 120, 4, 1},
    {42, Prop, GoldBox, 1, 2, Ingots, 140, 4, 1},
};
constexpr Daily Lucky[] = {
    {1, Prop, TaxOrder, 30, 0, Ingots, 30, 3},    {2, Prop, DestinyStone, 50, 3, Ingots, 200, 1, 0, 17},
    {3, Prop, LargePower, 3, 2, Ingots, 90, 3},   {4, Prop, SilverBox, 1, 2, Ingots, 40, 3},
    {5, Soul, HeroOfS, 10, 1, Ingots, 380, 4},    {6, Piece, AnyWeapon, 5, 2, Ingots, 180, 1, 0, 20},
    {7, Material, RareIron, 3, 3, Ingots, 60, 2}, {8, Prop, VigorOrder, 5, 2, Ingots, 50, 3, 0, 18},
};

Value asSlot(World& world, const Daily& row, int64_t discount, bool hot) {
    return Value::list({row.key, row.type, draw(world, row.id), row.count, row.limit, row.currency, row.price,
                        discount, hot ? 1 : 0, 0, row.category, row.vip});
}

} // namespace

Value ShopGoods::stock(World& world, int64_t shop, const Value& before) {
    Value slots = Value::list();
    auto kind = shops().find(static_cast<ShopType>(shop));
    if (kind == shops().end()) return slots;
    if (kind->first == ShopType::Black)
        for (const Shelf& shelf : ForCoins) fill(world, shelf, Coins, before, slots);
    for (const Shelf& shelf : kind->second.shelves) fill(world, shelf, kind->second.currency, before, slots);
    return slots;
}

Value ShopGoods::stockVariety(World& world) {
    constexpr size_t LuckyOnes = 3;
    constexpr int64_t Discounts[] = {100, 90, 80, 70, 50};
    int64_t level = world.lord()["level"].toInt();
    Value lucky = Value::list(), always = Value::list();
    for (size_t first = world.random(), i = 0; lucky.size() < LuckyOnes && i < std::size(Lucky); ++i) {
        // Neighbours in the table are of different kinds.
        const Daily& row = Lucky[(first + i * 3) % std::size(Lucky)];
        if (row.fromLevel > level) continue;
        Value slot = asSlot(world, row, Discounts[world.random() % std::size(Discounts)], true);
        // The first of them is gone by the evening.
        if (lucky.size() == 0) slot.push(Calendar::midnight(Clock::now()) + 21 * Calendar::Hour);
        lucky.push(slot);
    }
    for (const Daily& row : Always)
        if (row.fromLevel <= level) always.push(asSlot(world, row, 100, false));
    return Value::record({{"s", lucky}, {"n", always}});
}
