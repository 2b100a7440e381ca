#pragma once

#include "server/rules/Rules.h"

/// Achievements, and who reached them first.
RuleTable achievementRules();
