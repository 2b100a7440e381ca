#pragma once

#include "server/rules/Rules.h"

#include <map>

/// How a gang besieges cities and shares what they leave. Reckoned apart from the client.
const std::map<std::string_view, Rule>& raidRules();
