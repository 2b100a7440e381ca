#pragma once

#include "server/rules/Rules.h"

/// What heroes wear: better levels and qualities, imbuing and refining. Reckoned apart from the client's own
/// rules.
RuleTable equipRules();
