#pragma once

#include "server/rules/Rules.h"

/// Gems, from the seer who finds their makings to the hero who wears them.
RuleTable gemRules();
