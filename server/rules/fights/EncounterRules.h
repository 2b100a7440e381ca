#pragma once

#include "server/rules/Rules.h"

/// Chests, traders and heroes by the road.
RuleTable encounterRules();
