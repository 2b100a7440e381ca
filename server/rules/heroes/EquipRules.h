#pragma once

#include "server/rules/Rules.h"

/// What heroes wear: better levels and qualities, imbuing and refining.
RuleTable equipRules();
