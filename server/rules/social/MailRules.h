#pragma once

#include "server/rules/Rules.h"

/// Mails, and codes that bring one.
RuleTable mailRules();
