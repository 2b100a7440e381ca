#pragma once

#include "server/rules/Rules.h"

/// The lord himself: how he begins, what he is called, and what he buys for ingots.
RuleTable lordRules();
