#pragma once

#include "server/rules/Rules.h"

#include <map>

/// Goals of the day, tasks, achievements, the opening event and the sign-in board. Reckoned apart from the
/// client.
const std::map<std::string_view, Rule>& goalRules();
