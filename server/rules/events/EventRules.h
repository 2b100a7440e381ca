#pragma once

#include "server/rules/Rules.h"

/// Letters, recruiting and events. Reckoned apart from the client.
RuleTable eventRules();
