#pragma once

#include "server/rules/Rules.h"

/// Heroes for coins and ingots.
RuleTable recruitRules();
