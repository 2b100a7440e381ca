#pragma once

#include "protocol/Listener.h"

#include <cstdint>
#include <vector>

/// What the main tasks ask for, as the table numbers it.
enum TaskType : int {
    TYPE_SUIT_UPGRADE_2 = 1, ///< heroes in green equipment or better
    TYPE_SUIT_UPGRADE_3 = 2, ///< blue
    TYPE_SUIT_UPGRADE_4 = 3, ///< purple
    TYPE_PASS_COMBAT = 4,
    TYPE_TEAM_LEVEL = 5,
    TYPE_HERO_NUM = 6,
};
enum CombatFor : int { COMBAT_FOR_CHAPTER = 1, COMBAT_FOR_ELITE = 2 };

/// The task that one chain of tasks has come to.
struct MainTask {
    int64_t taskId = 0;
    int64_t status = 0; ///< done so far
    bool canReceive() const;
    bool operator==(const MainTask&) const = default;
};

/// The main tasks. They follow the lord's level, the heroes and their equipment by themselves.
namespace GetAllTask {

/// Applies answers and follows the news; once, at the start of the program.
void connect();

/// A stage was won.
void addCombat(CombatFor mode, int64_t combatId);

/// What the screen shows: the task asked for first, then what can be claimed, then by id.
std::vector<MainTask> getShowList(int64_t firstId = 0);
bool hasShowListNeedReceive();
/// Claims a task's reward and shows it; the chain goes on, or ends.
void asynReceive(int64_t taskId, Listener<> done);

} // namespace GetAllTask
