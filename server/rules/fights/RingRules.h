#pragma once

#include "server/rules/Rules.h"

/// Rings, in each of which five enemies wait one after another.
RuleTable ringRules();
