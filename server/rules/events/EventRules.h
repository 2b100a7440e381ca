#pragma once

#include "server/rules/Rules.h"

/// What events give, sell and exchange.
RuleTable eventRules();
