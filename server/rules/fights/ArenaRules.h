#pragma once

#include "server/rules/Rules.h"

/// Fights against other lords for ranks.
RuleTable arenaRules();

/// Before the arena pays, somebody who stands a little behind tries to take the lord's place. Chance
/// follows from the moment.
void defendRank(World& world, int64_t evening);
