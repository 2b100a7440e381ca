#pragma once

#include "server/rules/Rules.h"

/// The three campaigns: fights, sweeps and chests.
RuleTable campaignRules();
