#pragma once

#include "server/rules/Rules.h"

/// The sign-in board of the month.
RuleTable signInRules();
