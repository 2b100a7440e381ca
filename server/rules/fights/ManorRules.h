#pragma once

#include "server/rules/Rules.h"

/// Manors: taken, and patrolled by a hero.
RuleTable manorRules();
