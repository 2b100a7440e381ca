#pragma once

#include "server/rules/Rules.h"

/// Letters, and codes that bring one.
RuleTable mailRules();
