#pragma once

#include "server/rules/Rules.h"

#include <random>

/// Chapters whose cities the whole gang besieges: what a defender has lost stays lost, whoever fights him.
RuleTable raidRules();

/// The chapter of a city: its id begins with the chapter's.
inline int raidOf(const Value& combatId) {
    return Value(combatId.toInt() / 1000).toInt32();
}
/// No chapter is open to a new gang.
void beginRaids(World& world);
/// Each chapter can be fought for again.
void renewRaids(World& world);
/// A companion fights in the first city that still stands.
void visitRaids(World& world, const Value& member, int64_t time, std::mt19937& dice);
