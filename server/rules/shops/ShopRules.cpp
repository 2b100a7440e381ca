#include "server/rules/shops/ShopRules.h"

#include "engine/world/Clock.h"
#include "gamedata/CostDM.h"
#include "gamedata/items/BagKind.h"
#include "player/shops/ShopBO.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/shops/ShopGoods.h"

#include <array>

namespace {

constexpr int64_t NewGoods = 21 * Calendar::Hour;

bool isVariety(const Value& type) {
    return type == ShopType::Variety;
}

/// When the goods that lie there now were brought.
int64_t lastDelivery(const Value& type) {
    int64_t hour = isVariety(type) ? 0 : NewGoods, today = Calendar::midnight(Clock::now());
    bool came = Clock::date(Clock::now()).hour >= hour / Calendar::Hour;
    return (came ? today : Calendar::midnight(today - 1)) + hour;
}

/// Whether the shop has had new goods since somebody looked. A standing answer stands.
bool isOutdated(World& world, const Value& param) {
    return hasBots(world) && world.answer("getShop", param)["delivery"] != lastDelivery(param["type"]);
}

Value tellShop(World& world, const Value& param) {
    Value& shop = world.answer("getShop", param);
    if (isOutdated(world, param)) {
        shop.set("slots", isVariety(param["type"]) ? ShopGoods::stockVariety(world)
                                                   : ShopGoods::stock(world, param["type"].toInt(), {}));
        shop.set("delivery", lastDelivery(param["type"]));
    }
    if (!hasBots(world)) return {};
    if (int64_t today = Calendar::midnight(Clock::now()); shop["day"] != today)
        shop.set("day", today).set("refreshCount", 0);
    return shop.copy().set("leftTime", lastDelivery(param["type"]) + Calendar::Day - Clock::now());
}

/// By the number of a currency in the slots.
bool pay(World& world, const Value& currency, double price) {
    constexpr std::array<int, 6> Items = {
        0, ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_TOWER_COIN, ITEM_TYPE_ARENA_COIN, ITEM_TYPE_PARTY_COIN};
    int64_t code = currency.toInt();
    return code > 0 && code < int64_t(Items.size()) && world.pay(Items[static_cast<size_t>(code)], 0, price);
}

ErrorCode tooFew(const Value& currency) {
    return currency == ShopGoods::Coins    ? TooFewCoins
           : currency == ShopGoods::Ingots ? TooFewIngots
                                           : TooFewItems;
}

Value buyVariety(World& world, const Value& param) {
    for (const char* part : {"s", "n"})
        for (Value slot : world.answer("getShop", param)["slots"][part].items()) {
            using enum ShopGoods::VarietySlot::Cell;
            if (slot[Key] != param["index"]) continue;
            int64_t limit = slot[Limit].toInt(), bought = slot[Bought].toInt();
            if (world.lord()["vip"].toInt() < slot[Vip].toInt()) return TooLowVip;
            if (limit > 0 && bought >= limit) return SoldOut;
            if (slot[EndTime] && slot[EndTime].toInt() <= Clock::now()) return OfferOver;
            double price = slot[Price].toReal() * slot[Discount].toReal() / 100;
            if (!pay(world, slot[Currency], price)) return tooFew(slot[Currency]);
            slot.setItem(Bought, bought + 1);
            world.give(slot[Type].toInt(), slot[Id].toInt(), slot[Count].toReal());
            return {};
        }
    return WrongParameter;
}

Value buyInShop(World& world, const Value& param) {
    if (isOutdated(world, param)) return GoodsChanged;
    if (isVariety(param["type"])) return buyVariety(world, param);
    Value slot = world.answer("getShop", param)["slots"][static_cast<size_t>(param["index"].toInt())];
    if (!slot) return WrongParameter;
    using enum ShopGoods::Slot::Cell;
    if (slot[Bought].toInt() > 0) return BoughtAlready;
    if (!pay(world, slot[Currency], slot[Price].toReal())) return tooFew(slot[Currency]);
    slot.setItem(Bought, 1);
    world.give(slot[Type].toInt(), slot[Id].toInt(), slot[Count].toReal());
    return {};
}

Value refreshShop(World& world, const Value& param) {
    struct Price {
        ShopType shop;
        CostType cost;
        ShopGoods::Currency currency;
    };
    constexpr Price Prices[] = {{ShopType::Black, COST_TYPE_BLACK_SHOP, ShopGoods::Ingots},
                                {ShopType::Tower, COST_TYPE_TOWER_SHOP, ShopGoods::TowerCoins},
                                {ShopType::Gang, COST_TYPE_GANG_SHOP, ShopGoods::GangCoins},
                                {ShopType::Arena, COST_TYPE_ARENA_SHOP, ShopGoods::ArenaCoins}};
    constexpr int LastPrice = 100;
    Value& shop = world.answer("getShop", param);
    int64_t count = shop["refreshCount"].toInt() + 1;
    for (const Price& price : Prices) {
        if (param["type"] != price.shop) continue;
        std::optional<double> cost = CostDM::price(price.cost, static_cast<int>(count), LastPrice);
        if (!cost) return NoTriesLeft;
        if (!pay(world, price.currency, *cost)) return tooFew(price.currency);
        shop.set("slots", ShopGoods::stock(world, param["type"].toInt(), shop["slots"]));
        shop.set("refreshCount", count).set("delivery", lastDelivery(param["type"]));
        return Value::record({{"slots", shop["slots"]}, {"refreshCount", count}});
    }
    return WrongParameter;
}

} // namespace

RuleTable shopRules() {
    return {
        {"getShop", tellShop, {{"type", 1, 6}}},
        {"buyInShop", buyInShop, {{"type", 1, 6}, "index"}},
        {"refreshShop", refreshShop, {{"type", 1, 6}}},
    };
}
