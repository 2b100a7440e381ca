#pragma once

#include "server/rules/Rules.h"

/// Cities that the whole gang besieges: what a defender has lost stays lost. Nothing leads a player there, so
/// standing answers tell all the rest.
RuleTable raidRules();
