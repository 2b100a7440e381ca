#pragma once

#include "server/rules/Rules.h"

/// The seven days with which a lord begins: tasks for each, and what they pay.
RuleTable openingRules();
