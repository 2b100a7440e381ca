#pragma once

#include "server/rules/Rules.h"

/// Who has done most to the bosses, in the gang and in all, and which gangs were fastest.
RuleTable bossRankRules();

/// Each lord stands there once, with all that he did.
void writeHurt(World& world, const Value& lord, const Value& lineup, int64_t hurt);
/// Gangs by how fast they were; each stands there with its best.
void writeSpeed(World& world, const Value& fallen, int64_t time);
