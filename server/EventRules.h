#pragma once

#include "server/Rules.h"

#include <map>

/// Letters, recruiting, tasks, achievements and events. Reckoned apart from the client.
const std::map<std::string_view, Rule>& eventRules();
