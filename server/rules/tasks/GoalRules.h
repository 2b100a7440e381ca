#pragma once

#include "server/rules/Rules.h"

/// The goals of the day.
RuleTable goalRules();
