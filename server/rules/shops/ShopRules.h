#pragma once

#include "server/rules/Rules.h"

/// What is on sale, and buying it. Goods change as the client counts to it: at nine in the evening, those of
/// the variety shop at midnight.
RuleTable shopRules();
