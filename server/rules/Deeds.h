#pragma once

#include "server/World.h"

/// What a lord does and the boards that count it.
namespace Deeds {

inline constexpr Deed ChapterStage{.goal = 1};
inline constexpr Deed EliteStage{.goal = 2, .opening = 22};
inline constexpr Deed ArenaFight{.goal = 3};
inline constexpr Deed ArenaVictory{.achievement = 105};
inline constexpr Deed ArenaDefeat{.achievement = 106};
inline constexpr Deed Drill{.goal = 4};
inline constexpr Deed TowerFloor{.goal = 5, .achievement = 103};
inline constexpr Deed ElementTrial{.goal = 6};
inline constexpr Deed SkillRaised{.goal = 7};
inline constexpr Deed Recruited{.goal = 9, .opening = 26};
inline constexpr Deed CoinsBought{.goal = 10};
inline constexpr Deed PowerBought{.goal = 11};
inline constexpr Deed MineSought{.goal = 14};
inline constexpr Deed MineExhausted{.achievement = 109};
inline constexpr Deed HeroCamped{.goal = 15};
inline constexpr Deed RingFought{.goal = 17};
inline constexpr Deed DuelWon{.opening = 8};
inline constexpr Deed HeroTrained{.goal = 18, .opening = 14};
inline constexpr Deed EquipmentRaised{.goal = 19};
inline constexpr Deed Patrol{.goal = 20};
inline constexpr Deed PatrolHour{.achievement = 102, .opening = 25};
inline constexpr Deed DestinyStone{.goal = 21};
inline constexpr Deed CoinsSpent{.achievement = 101};
inline constexpr Deed IngotsSpent{.achievement = 203, .opening = 23};
inline constexpr Deed WeaponMade{.achievement = 104};
inline constexpr Deed GoalReached{.achievement = 107};
inline constexpr Deed CoinsBySelling{.achievement = 108};
inline constexpr Deed ChestFound{.achievement = 110};
inline constexpr Deed GangFounded{.achievement = 205};
inline constexpr Deed GangContribution{.achievement = 206};

} // namespace Deeds

void countDeed(World& world, const Deed& deed, double times);
/// Moves on a single achievement, such as the power spent in one chapter.
void countAchievement(World& world, int64_t id, double times);
/// How often something was done that only the opening event counts.
double openingCount(World& world, int64_t type);

/// Whether a stage of an achievement was reached.
bool isFinished(const Value& stage);
/// Notes the day on which the last stage of an achievement was.
void noteFinish(Value type);
