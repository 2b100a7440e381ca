#pragma once

#include "engine/services/Value.h"
#include "gamedata/battle/Wave.h"
#include "player/battle/Fight.h"
#include "protocol/Lineup.h"
#include "protocol/Listener.h"

#include <string>
#include <vector>

/// Another lord in the arena.
struct ArenaRival {
    int64_t lordId = 0;
    Value mold = {}; ///< what the server calls its kind; it goes back as it came
    int64_t rank = 0;
    std::string nick = {};
    int64_t icon = 0; ///< the number of its portrait
    int level = 1;
    int64_t fighting = 0; ///< fight power
    int64_t wintimes = 0;
    std::string partyName = {};
};

/// The player's standing in the arena: `session<Arena>()`. The defence is the lineup
/// `HERO_FIGHT_FOR_ARENA_DEF`.
struct Arena {
    int64_t rank = 0; ///< 0: none yet
    int64_t bestRank = 0;
    std::vector<ArenaRival> ranking = {}; ///< the best of the server
    std::vector<ArenaRival> rivals = {};  ///< who can be challenged now
    int draws = 0;                        ///< how often they were drawn: they may be the same again

    /// The last challenge.
    int64_t oldRank = 0;      ///< the best rank before it
    double bestRankIngot = 0; ///< what a new best rank brought
};

/// Challenges among lords for a rank.
namespace ArenaBO {

/// Applies answers; once, at the start of the program.
void connect();

/// The player's standing, and rivals.
void asynGetJJCInfo(Listener<> done);
/// The player's standing alone, while he goes on.
void renewStanding();
enum ArenaRivalType : int { ARENA_RIVAL_TYPE_RANK = 1, ARENA_RIVAL_TYPE_RANDOM = 2 };
void asynGetAreanRival(ArenaRivalType type, Listener<> done);

/// Who defends a rival; to be asked for before the battle is prepared.
void asynRivalHeros(int64_t lordId, const Value& mold, Listener<> done);
const Wave& getRivalHeros();
SkillOrder getRivalSkillOrder();

/// Begins a prepared battle, whose parameters hold the rival's `arenaMold` and `arenaRank`; it costs vigor,
/// which the caller has checked.
/// `refused` is called when others were faster, once there are new rivals.
void asynBeginJJC(const Fight& game, Listener<> done, Listener<> refused);
/// Reports it with its stars; 0: lost. What it brought is in the battle's `result`.
void asynEndJJC(const Fight& game, int star, Listener<> done);

} // namespace ArenaBO
