#pragma once

#include "server/rules/Rules.h"

/// Element trials, drills, the tower and the manors.
RuleTable trialRules();
