#pragma once

#include "server/rules/Rules.h"

/// Tasks that follow one another.
RuleTable taskRules();

/// Gives what the row of a task or of a goal of the day promises, and tells it as the client reads it.
Value givePrize(World& world, const Table::Row& row);
