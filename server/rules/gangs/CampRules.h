#pragma once

#include "server/rules/Rules.h"

#include <random>

/// Heroes who stand guard in the gang's camp, and can be hired there for a fight.
RuleTable campRules();

/// A companion sends a hero of his own, or hires one of the player's.
void visitCamp(World& world, const Value& member, int64_t time, std::mt19937& dice);
/// Whoever leaves the gang takes his heroes along.
void leaveCamp(World& world, const Value& lordId);
/// All of the player's heroes come home; gives what they have earned.
double closeCamp(World& world);

/// For what a hero can be hired, as the client numbers it: a hired one serves for one fight.
void dismissHired(World& world, int64_t type);
/// Where he stays for more than one, he keeps his wounds: [id, hit points].
void keepHired(World& world, int64_t type, const Value& life);
