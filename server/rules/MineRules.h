#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Treasure mines: found, taken, guarded together and left. Reckoned apart from the client.
const std::map<std::string_view, Rule>& mineRules();
/// By letter, with all that was dug.
void payExhaustedMines(World& world);
