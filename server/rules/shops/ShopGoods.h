#pragma once

#include "server/World.h"

/// What the shops have on their shelves.
namespace ShopGoods {

/// Currencies as slots number them.
enum Currency : int { Coins = 1, Ingots, TowerCoins, ArenaCoins, GangCoins };

/// What stands where in a slot; `Type` is an item type.
struct Slot {
    enum Cell : size_t { Type, Id, Count, Currency, Price, Bought };
};
/// The same in the variety shop, where `Key` is what a purchase names.
struct VarietySlot {
    enum Cell : size_t {
        Key,
        Type,
        Id,
        Count,
        Limit, ///< a day; 0: none
        Currency,
        Price,    ///< without the discount
        Discount, ///< percent of the price that are left
        Hot,
        Bought,
        Category,
        Vip,
        EndTime
    };
};

/// New goods for a lord of this level, and none of those that lay there.
Value stock(World& world, int64_t shop, const Value& before);
/// The variety shop: what it always has ("n"), and what today's luck brings ("s").
Value stockVariety(World& world);

} // namespace ShopGoods
