#include "server/rules/ShopRules.h"

#include "gamedata/items/BagKind.h"
#include "tables/DataBase.h"

#include <array>

namespace {

enum Refusal : int { WrongParameter = 202, TooFewIngots = 229, BoughtAlready = 232 };
constexpr int VarietyShop = 1;

/// By the number of a currency in the slots.
bool pay(World& world, const Value& currency, double price) {
    constexpr std::array<int, 6> Items = {
        0, ITEM_TYPE_COIN, ITEM_TYPE_INGOT, ITEM_TYPE_TOWER_COIN, ITEM_TYPE_ARENA_COIN, ITEM_TYPE_PARTY_COIN};
    int64_t code = currency.toInt();
    return code > 0 && code < int64_t(Items.size()) && world.pay(Items[static_cast<size_t>(code)], 0, price);
}

/// A slot is [key, itemType, id, count, limit, currency, price, discount, hot, bought, category, vip].
Value buyVariety(World& world, const Value& param) {
    for (const char* part : {"s", "n"})
        for (Value slot : world.answer("getShop", param)["slots"][part].items()) {
            if (slot[0] != param["index"]) continue;
            if (world.lord()["vip"].toInt() < slot[11].toInt()) return WrongParameter;
            if (slot[4].toInt() > 0 && slot[9].toInt() >= slot[4].toInt()) return BoughtAlready;
            if (!pay(world, slot[5], slot[6].toReal() * slot[7].toReal() / 100)) return TooFewIngots;
            slot.setItem(9, slot[9].toInt() + 1);
            world.give(slot[1].toInt(), slot[2].toInt(), slot[3].toReal());
            return {};
        }
    return WrongParameter;
}

} // namespace

/// A slot is [itemType, id, count, currency, price, bought].
Value buyInShop(World& world, const Value& param) {
    if (param["type"] == VarietyShop) return buyVariety(world, param);
    Value slot = world.answer("getShop", param)["slots"][static_cast<size_t>(param["index"].toInt())];
    if (!slot) return WrongParameter;
    if (slot[5].toInt() > 0) return BoughtAlready;
    if (!pay(world, slot[3], slot[4].toReal())) return TooFewIngots;
    slot.setItem(5, 1);
    world.give(slot[0].toInt(), slot[1].toInt(), slot[2].toReal());
    return {};
}

Value refreshShop(World& world, const Value& param) {
    struct Price {
        int shop, buyType, currency;
    };
    constexpr Price prices[] = {{3, 3, 2}, {4, 7, 3}, {5, 9, 5}, {6, 8, 4}};
    Value& shop = world.answer("getShop", param);
    int64_t count = shop["refreshCount"].toInt() + 1;
    for (const Price& price : prices) {
        if (param["type"] != price.shop) continue;
        for (Table::Row cost : DataBase::table("s_cost").all("buyType", price.buyType))
            if (cost["buyCount"] == count && !pay(world, price.currency, cost["cost"].toReal()))
                return TooFewIngots;
        Value fresh = world.answer("refreshShop").copy();
        shop.set("slots", fresh["slots"]).set("refreshCount", count);
        return fresh;
    }
    return WrongParameter;
}
