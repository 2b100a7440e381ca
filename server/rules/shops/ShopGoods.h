#pragma once

#include "server/World.h"

/// What the shops have on their shelves.
namespace ShopGoods {

/// Currencies as slots number them.
enum Currency : int { Coins = 1, Ingots, TowerCoins, ArenaCoins, GangCoins };

/// New goods for a lord of this level, and none of those that lay there: [itemType, id, count, currency, price,
/// bought] each.
Value stock(World& world, int64_t shop, const Value& before);
/// The variety shop: what it always has and what today's luck brings, [key, itemType, id, count, limit,
/// currency, price, discount, hot, bought, category, vip, endTime] each.
Value stockVariety(World& world);

} // namespace ShopGoods
