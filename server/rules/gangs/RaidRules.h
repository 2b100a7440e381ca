#pragma once

#include "server/rules/Rules.h"

#include <random>

/// Chapters whose cities the whole gang besieges: what a defender has lost stays lost, whoever fights him.
RuleTable raidRules();

/// No chapter is open to a new gang.
void beginRaids(World& world);
/// A companion fights in the first city that still stands.
void visitRaids(World& world, const Value& member, int64_t time, std::mt19937& dice);
