#pragma once

#include "server/rules/Rules.h"

#include <map>

/// What battles cost and bring: campaign, trials, tower, manors, encounters. Reckoned apart from the client.
const std::map<std::string_view, Rule>& fightRules();
