#pragma once

#include "server/rules/Rules.h"

/// The hall of fame: who leads there, and what others think of him.
RuleTable fameRules();

/// Both boards as the others stand there.
Value fameBoards();
