#include "server/rules/heroes/RecruitRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/neighbours/Neighbours.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>

namespace {

/// Mostly souls, now and then a hero; one that is owned already comes as souls. Who has few heroes gets new
/// ones.
Value drawHeroes(World& world, int64_t draws) {
    constexpr std::array<int, 8> Heroes = {1, 3, 8, 9, 11, 21, 24, 26};
    Value awards = Value::list(), converted = Value::list();
    world.count(Deeds::Recruited, static_cast<double>(draws));
    for (int64_t i = 0; i < draws; ++i) {
        int64_t heroId = Heroes[world.random() % Heroes.size()];
        bool beginner = world.answer("getHeroList")["heroList"].size() < 3;
        while (beginner && world.hero(heroId)) heroId = Heroes[world.random() % Heroes.size()];
        bool whole = beginner || world.random() % 8 == 0, owned = bool(world.hero(heroId));
        if (whole && owned) converted.push(heroId);
        Value award = whole && !owned
                          ? Value::record({{"type", ITEM_TYPE_HERO}, {"item", heroId}, {"count", 1}})
                          : Value::record({{"type", ITEM_TYPE_YUANSHEN}, {"item", heroId}});
        if (!award["count"]) award.set("count", whole ? 10 : 1 + world.random() % 3);
        world.giveAll(Value::list({award}));
        awards.push(award);
    }
    return Value::record({{"awards", awards}, {"convert", converted}});
}

Value recruit(World& world, const Value& param) {
    int64_t kind = param["kind"].toInt(), type = param["type"].toInt();
    constexpr int Prices[2][2] = {{10000, 90000}, {288, 2580}};
    Value state;
    for (const Value& each : world.answer("getLotteryInfo")["lotteryInfo"].items())
        if (each["kind"] == kind && each["type"] == type) state = each;
    bool free = type == 1 && state["cdt"].toInt() <= 0 && (kind == 2 || state["freeTimes"].toInt() > 0);
    if (free)
        state.set("freeTimes", state["freeTimes"].toInt() - 1).set("cdt", kind == 1 ? 600 : 86400);
    else if (!world.pay(kind == 1 ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, Prices[kind - 1][type - 1]))
        return kind == 1 ? TooFewCoins : TooFewIngots;
    state.set("isFrist", 0);
    return drawHeroes(world, type == 1 ? 1 : 10);
}

/// One hero for the week, and souls of some others for the day.
Value tellHotHeroes(World& world, const Value&) {
    constexpr size_t ADay = 4;
    if (!hasNeighbours(world)) return {};
    int64_t today = Calendar::midnight(Clock::now());
    std::mt19937 week = diceAt(world, today / (7 * Calendar::Day)), day = diceAt(world, today);
    auto ofStar = [](int star) {
        std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
        std::erase_if(heroes, [star](const Table::Row& hero) { return hero["defaltStar"] != star; });
        return heroes;
    };
    std::vector<Table::Row> great = ofStar(3), good = ofStar(2);
    Value souls = Value::list();
    for (size_t first = day(); souls.size() < std::min(ADay, good.size());)
        souls.push(Value::list({ITEM_TYPE_YUANSHEN, good[(first + souls.size()) % good.size()]["heroId"], 5}));
    return world.answer("hotHero") =
               Value::record({{"weekHot", great[week() % great.size()]["heroId"]}, {"dayHot", souls}});
}

/// Sometimes the week's hero; one that is owned already comes as souls.
Value recruitHotHero(World& world, const Value&) {
    constexpr double Price = 400, SoulsOfOwned = 10;
    constexpr uint32_t HeroOnceIn = 5;
    if (!world.pay(ITEM_TYPE_INGOT, 0, Price)) return TooFewIngots;
    world.count(Deeds::Recruited);
    tellHotHeroes(world, {});
    const Value &hot = world.answer("hotHero"), &heroId = hot["weekHot"], &souls = hot["dayHot"];
    Value award = Value::record({{"type", ITEM_TYPE_HERO}, {"item", heroId}, {"count", 1}});
    Value converted = Value::list();
    if (world.random() % HeroOnceIn > 0 && souls.size() > 0) {
        const Value& drawn = souls[world.random() % souls.size()];
        award = Value::record({{"type", drawn[0]}, {"item", drawn[1]}, {"count", 2 * drawn[2].toInt()}});
    } else if (world.hero(heroId)) {
        award.set("type", ITEM_TYPE_YUANSHEN).set("count", SoulsOfOwned);
        converted.push(heroId);
    }
    world.giveAll(Value::list({award}));
    return Value::record({{"awards", Value::list({award})}, {"convert", converted}});
}

} // namespace

RuleTable recruitRules() {
    return {
        {"doLottery", recruit, {{"kind", 1, 2}, {"type", 1, 2}}},
        {"hotHero", tellHotHeroes},
        {"doHotHero", recruitHotHero},
    };
}
