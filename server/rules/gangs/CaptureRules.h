#pragma once

#include "server/rules/Rules.h"

#include <random>

/// Thieves who make off with a member's grain, and whom the whole gang may fight.
RuleTable captureRules();

/// Begins one on somebody's grain; gives its id.
int64_t robGrain(World& world, const Value& lordId, int64_t time);
/// The gang hears of it, and comes.
void callToCapture(World& world, const Value& captureId);
/// A companion fights wherever he was called to and hasn't been yet.
void helpInCaptures(World& world, const Value& member, int64_t time, std::mt19937& dice);
/// The thieves get away.
void endCaptures(World& world, int64_t time);
