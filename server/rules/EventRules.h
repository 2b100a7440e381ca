#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Letters, recruiting and events. Reckoned apart from the client.
const std::map<std::string_view, Rule>& eventRules();
