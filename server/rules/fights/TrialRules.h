#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Element trials, drills, the tower and the manors.
const std::map<std::string_view, Rule>& trialRules();
