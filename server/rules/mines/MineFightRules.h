#pragma once

#include "server/rules/Rules.h"

/// Fights for mines: for those of others, and for the lord's own.
RuleTable mineFightRules();

/// Every other mine that the lord guards is found by somebody before it is exhausted, but none while it is new.
/// False when he takes it: of what was dug by then a part is lost with it.
bool defendMine(World& world, Value mine);
