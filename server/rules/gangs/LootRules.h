#pragma once

#include "server/rules/Rules.h"

#include <random>

/// What fallen cities leave to the gang, and who waits for it.
RuleTable lootRules();

void dropLoot(World& world, int64_t combatId);
/// A companion who waits for nothing yet chooses something.
void wishForLoot(World& world, const Value& member, std::mt19937& dice);
/// At every full hour of the day each thing goes to who waits longest for it.
void shareLoot(World& world, int64_t time);
