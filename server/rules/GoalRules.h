#pragma once

#include "server/rules/Rules.h"

/// Goals of the day, tasks, achievements, the opening event and the sign-in board.
RuleTable goalRules();
