#pragma once

#include "tests/server/Rules.h"

#include <map>

/// Fights against other lords, for ranks, in rings and for treasure mines. Reckoned apart from the client.
const std::map<std::string_view, Rule>& rivalRules();
