#pragma once

#include "server/rules/Rules.h"

/// The trials of the elements.
RuleTable elementRules();
