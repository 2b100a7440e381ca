#pragma once

#include "server/rules/Rules.h"

/// Skills, stars, training and destiny.
RuleTable heroRules();
