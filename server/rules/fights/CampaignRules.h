#pragma once

#include "server/rules/Rules.h"

#include <map>

/// The three campaigns: fights, sweeps and chests.
const std::map<std::string_view, Rule>& campaignRules();
