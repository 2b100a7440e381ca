#pragma once

#include "server/rules/Rules.h"

#include <map>

/// What happens in gangs. Reckoned apart from the client.
const std::map<std::string_view, Rule>& gangRules();
