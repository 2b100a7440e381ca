#pragma once

#include "server/rules/Rules.h"

/// What a lord does with what he carries.
RuleTable bagRules();
