#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Treasure mines: found, taken, guarded together and left. Reckoned apart from the client.
const std::map<std::string_view, Rule>& mineRules();
/// Sends home who has dug for the whole time, with a letter that brings the yield.
void endMines(World& world);
