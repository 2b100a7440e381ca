#pragma once

#include "server/World.h"

/// How strong the lord is, as rankings and other lords see him.
namespace Strength {

/// Fight value of one hero, whosever it is, by its record.
int64_t ofHero(const Value& hero);
/// His best six heroes, each at a position.
Value lineup(World& world);
int64_t fightValue(World& world);

} // namespace Strength
