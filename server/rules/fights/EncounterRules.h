#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Chests, traders and heroes by the road. Reckoned apart from the client.
const std::map<std::string_view, Rule>& encounterRules();
