#pragma once

#include "server/World.h"

/// Names of lords. No other lord bears one that the dice of a new player can show.
namespace Names {

/// For the dice: as many as they show before they ask again, other ones each time. They become the world's
/// standing answer.
Value offer(World& world);
/// Of another lord, by his number: the same each time, and nobody else's.
std::string ofLord(int64_t number);

} // namespace Names
