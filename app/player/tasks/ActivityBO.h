#pragma once

#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"
#include "tables/Table.h"

#include <string>

/// A goal, or a sale, of one day of the opening event.
struct SevenDayTask {
    enum Type : int {
        Login = 1,
        Payments = 2,
        ChaptersWon = 3,
        Skills = 4,
        ArenaRank = 5,
        Suits = 6,
        Stars = 7,
        Duels = 8,
        Seers = 9,
        HeroLevels = 10,
        TowerFloor = 11,
        LordLevel = 12,
        StageWon = 13,
        Trainings = 14,
        Sale = 15,
        FightValue = 16,
        HeroCount = 21,
        EliteStages = 22,
        IngotsSpent = 23,
        Weapons = 24,
        Patrols = 25,
        Draws = 26,
        Destiny = 27,
    };
    int64_t id = 0;
    int type = 0;
    double schedule = 0; ///< done so far; of a sale, how many are left
    bool taken = false;
    std::vector<Award> awards = {};

    /// Its words, what finishes it, and its price in ingots.
    Table::Row row() const;
    double finishValue() const;
    bool isFinished() const;
    bool operator==(const SevenDayTask&) const = default;
};

/// The tasks of one kind.
struct SevenDayGroup {
    int type = 0;
    std::string name = {};
    std::vector<SevenDayTask> list = {};
};

/// The opening event: seven days, each with goals and sales of its own, and some time afterwards to claim them.
namespace ActivityBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The day that the player has reached, from 1; after the seventh it goes on.
int getDay();
/// Seconds until the event ends, and until nothing can be claimed any more.
int64_t getActivityTime();
int64_t getAwardTime();
/// "3天5小时", or that it is over.
std::string getCd(int64_t seconds);

/// Asks for the event together with its present day: a second exchange would keep the player waiting.
void asynGet7DaysActivity(Listener<> done);
/// The mask covers the screen until the answer is there.
void Get7DaysActivityDetail(int day, Listener<> done, bool mask = true);
/// Empty before the day was asked for.
const std::vector<SevenDayGroup>& getGroups(int day);
/// A task by its id, if its day was asked for.
const SevenDayTask* find(int64_t id);
/// Claims a goal's reward, or buys what is on sale, and shows it.
void getRewards(int64_t taskId, Listener<> done);
/// Leads from the event's screen to where tasks of that type are done.
void goToTask(int type);

/// The first VIP level, a gift from lord level 12 on.
void getVip1Award();

} // namespace ActivityBO
