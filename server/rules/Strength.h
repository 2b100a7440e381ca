#pragma once

#include "server/World.h"

/// How strong the lord is, as rankings and other lords see him.
namespace Strength {

/// Fight value of one hero, whosever it is, by its record.
int64_t ofHero(const Value& hero);
/// His best six heroes, each in his own row while it has room.
Value lineup(World& world);
/// What the client shows of that lineup, bonds and all.
int64_t fightValue(World& world);

} // namespace Strength
