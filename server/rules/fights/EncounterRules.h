#pragma once

#include "server/rules/Rules.h"

/// Chests, traders and heroes by the road.
RuleTable encounterRules();

/// The more is done on the way, the likelier somebody comes, of whom only a few wait at a time. Who it is; 0:
/// nobody.
int64_t meetSomebody(World& world, int64_t times);
