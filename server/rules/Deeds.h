#pragma once

#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetDayActive.h"
#include "server/World.h"

/// What a lord does and the boards that count it.
namespace Deeds {

inline constexpr Deed ChapterStage{.goal = TYPE_FIGHT_CHAPTER};
inline constexpr Deed EliteStage{.goal = TYPE_FIGHT_ELITE, .opening = SevenDayTask::EliteStages};
inline constexpr Deed ArenaFight{.goal = TYPE_FIGHT_ARENA};
inline constexpr Deed ArenaVictory{.achievement = 105};
inline constexpr Deed ArenaDefeat{.achievement = 106};
inline constexpr Deed Drill{.goal = TYPE_FIGHT_YANWUCHANG};
inline constexpr Deed TowerFloor{.goal = TYPE_FIGHT_TOWER, .achievement = 103};
inline constexpr Deed ElementTrial{.goal = TYPE_FIGHT_BAGUA};
inline constexpr Deed SkillRaised{.goal = TYPE_SKILL_UPGRADE};
inline constexpr Deed Recruited{.goal = TYPE_GO_RECRUIT, .opening = SevenDayTask::Draws};
inline constexpr Deed CoinsBought{.goal = TYPE_EXCHANGE_COIN};
inline constexpr Deed PowerBought{.goal = TYPE_EXCHANGE_ACTION};
inline constexpr Deed MineSought{.goal = TYPE_SEARCH_ORE};
inline constexpr Deed MineExhausted{.achievement = 109};
inline constexpr Deed HeroCamped{.goal = TYPE_PARTY_HERO_UP};
inline constexpr Deed RingFought{.goal = TYPE_FIGHT_RING};
inline constexpr Deed DuelWon{.opening = SevenDayTask::Duels};
inline constexpr Deed HeroTrained{.goal = TYPE_HERO_TRAIN, .opening = SevenDayTask::Trainings};
inline constexpr Deed EquipmentRaised{.goal = TYPE_EQUIP_UPGRADE};
inline constexpr Deed Patrol{.goal = TYPE_FIGHT_MANOR};
inline constexpr Deed PatrolHour{.achievement = 102, .opening = SevenDayTask::Patrols};
inline constexpr Deed DestinyStone{.goal = TYPE_TIANMING_STONE};
inline constexpr Deed CoinsSpent{.achievement = 101};
inline constexpr Deed IngotsSpent{.achievement = 203, .opening = SevenDayTask::IngotsSpent};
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
