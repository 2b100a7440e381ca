#pragma once

#include "gamedata/items/BagKind.h"

/// Reads what goals, tasks and ring duels give, as answers and tables write it: {coin, ingot, power, exp, item,
/// meta1, meta2, heroPiece, hero}, each only if it is there.
std::vector<Award> parsePrize(const Value& prize);
