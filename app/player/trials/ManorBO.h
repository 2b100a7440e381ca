#pragma once

#include "player/BagBO.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

#include <vector>

/// A hero on patrol.
struct ManorPatrol {
    int64_t heroId = 0;
    int64_t begin = 0; ///< on the game's clock
    int type = 1;      ///< something happens every 1800, 1200 or 600 seconds
    int period = 1;    ///< times four hours
    /// What happens each time, as ids for `ManorDM::getPatrolById`.
    std::vector<std::vector<int64_t>> history = {};

    int64_t getLeftTime() const; ///< seconds; 0: it is over
    /// Until something happens again.
    int64_t getPatrolAwardLeftTime() const;
    /// How much of the history has happened.
    size_t getCurShowHistory() const;
    /// When an entry of the history happened, counted from 0: seconds since midnight.
    int64_t getPatrolTimeAtHistoryId(size_t entry) const;
};

/// The manors that the player has conquered, and their patrols.
namespace ManorBO {

/// Applies answers; once, at the start of the program.
void connect();

enum class Status { NotPassed = 1, Idle, Patrol, AwardWaits };
Status getManorStatus(int64_t manorId);
/// The manor to conquer next; 0: none is left.
int64_t getNextFightIndex();
/// Nothing when nobody patrols there.
const ManorPatrol* getManorPatrol(int64_t manorId);
/// Some patrol is over.
bool hasManorCanReceive();
bool isHeroInPatrol(int64_t heroId);
/// What the first entries of a history brought, added up.
std::vector<Award> getBagsByHistory(const ManorPatrol& patrol, size_t entries);

void asynBeginManor(const Fight& game, Listener<> done);
/// What a conquest brings is in the battle's `result`.
void asynEndManor(const Fight& game, int star, Listener<> done);
void asynManorPatrol(int64_t manorId, int64_t heroId, int period, Listener<> done);
/// Asks what has happened since.
void asynGetPatrol(int64_t manorId, Listener<> done);
struct PatrolAward {
    Granted granted;
    int64_t triggerId = 0; ///< an encounter on the way; 0: none
};
void asynPatrolAward(int64_t manorId, Listener<const PatrolAward&> done);

} // namespace ManorBO
