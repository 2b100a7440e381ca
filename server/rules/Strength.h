#pragma once

#include "server/World.h"

/// How strong the lord is, as rankings and other lords see him.
namespace Strength {

/// His best six heroes, each at a position.
Value lineup(World& world);
int64_t fightValue(World& world);

} // namespace Strength
