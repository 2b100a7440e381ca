#pragma once

#include "server/rules/Rules.h"

/// Drills against wooden men or beauties, and the best of each week.
RuleTable drillRules();
