#pragma once

#include <cstdint>

/// What heroes need to grow.
namespace HeroDM {

int getHeroMaxLevel();
/// What it takes to leave a level; 0 at the last.
int64_t getExpByLevel(int level);
struct Growth {
    int64_t exp;
    int level;
};
/// Carries whole levels over. A hero stops one point short of the level that the lord's doesn't allow.
Growth addExp(int level, int64_t exp, int64_t gain);

/// Souls that lead from one star to another; from 0 they buy the hero.
int64_t getUpgradeYuanshenNum(int from, int to);

} // namespace HeroDM
