#pragma once

#include "server/rules/Rules.h"

/// Chests, traders and heroes by the road. Reckoned apart from the client.
RuleTable encounterRules();
