#pragma once

#include "server/rules/Rules.h"

#include <random>

/// The bosses that officers call, and all members wear down in turn.
RuleTable bossRules();

/// The only one that has ever been called.
inline constexpr int64_t FirstBoss = 201;
/// What a lord of that level does to a boss, between half and one and a half times as much by luck.
int64_t companionsDamage(int64_t level, int64_t luckInPercent);

/// As a new gang finds them.
Value sleepingBosses();
/// A beaten thief brings the gang nearer to a boss.
void fillBossBar(World& world);
/// What a companion does about a boss when he comes by: officers call it, all fight it, each takes a prize.
void visitBoss(World& world, const Value& member, int64_t time, std::mt19937& dice);
/// A boss that nobody has beaten leaves, and a full bar is lost in the end.
void passBossTime(World& world, int64_t seconds);
