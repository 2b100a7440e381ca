#pragma once

#include "server/rules/Rules.h"

/// The monster tower: guards, boxes, and a new run.
RuleTable towerRules();
