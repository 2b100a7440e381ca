#pragma once

#include "server/rules/Rules.h"

/// What the members of a gang do for each other and for it: worship, offerings and gifts of power.
RuleTable giftRules();
