#pragma once

#include "gamedata/BagKind.h"

/// Reads what tasks and ring duels give, as servers tell it: {coin, ingot, power, exp, item, meta1, meta2,
/// heroPiece, hero}, each only if it is there.
std::vector<Award> parsePrize(const Value& prize);
