#pragma once

#include "server/rules/Rules.h"

/// Skills, stars, training and destiny, reckoned apart from the client's own rules.
RuleTable heroRules();
