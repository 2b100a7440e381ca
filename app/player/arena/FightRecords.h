#pragma once

#include "engine/services/Value.h"
#include "gamedata/battle/BattleMode.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

#include <string>
#include <vector>

/// A fight that another lord and the player had over a rank or a mine.
struct FightRecord {
    Value keyId = {};       ///< of its replay
    bool hasReplay = false; ///< it is kept for some time
    int64_t battleId = 0;   ///< who attacked
    bool won = false;       ///< by the player
    int64_t time = 0;       ///< seconds since then
    std::string nick = {};  ///< the other lord
    int64_t icon = 0;
    int level = 1;
    int64_t rank = 0;  ///< places won or lost
    int64_t oreId = 0; ///< the mine's kind
};

namespace FightRecords {

/// Tells of new records from the arena by `ArenaRecordEvent`; once, at the start of the program.
void connect();

/// Whether others have challenged the player in the arena since he last looked.
bool hasNews();
/// Of challenges in the arena, the latest first. Asks the server only for news; then there are none.
void asynArena(Listener<const std::vector<FightRecord>&> done);
/// Of attacks on the player's mines.
void asynMines(Listener<const std::vector<FightRecord>&> done);

/// Prepares a fight to be watched again, for `VIEW_FOR_ARENA_REPLAY` or `VIEW_FOR_ORE_REPLAY`. It repeats the
/// battle's `seed`.
void asynReplay(const FightRecord& record, BattleMode viewFor, Listener<const Fight&> done);

} // namespace FightRecords
