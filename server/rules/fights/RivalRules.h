#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Fights against other lords, for ranks and in rings. Reckoned apart from the client.
const std::map<std::string_view, Rule>& rivalRules();
