#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Treasure mines: found, taken, guarded together and left. Reckoned apart from the client.
const std::map<std::string_view, Rule>& mineRules();
