#pragma once

#include "gamedata/battle/Fighter.h"
#include "protocol/Listener.h"

#include <string>
#include <vector>

/// The boards of the martial field's drills: one for each ground, begun anew every Monday.
namespace DrillRanks {

struct Rank {
    int rank = 0;
    int64_t score = 0;
    int64_t lordId = 0;
    int64_t portrait = 0;
    int level = 0;
    std::string nick = {};
    std::string partyName = {}; ///< empty: in no gang
};
void asynGetGroundRank(int64_t groundId, Listener<const std::vector<Rank>&> done);

/// With whom a lord reached its place.
struct Lineup {
    bool reset = false; ///< the board has begun anew since
    double fighting = 0;
    Wave heroes = {};
};
void asynGetGroundHeros(int64_t groundId, int64_t lordId, Listener<const Lineup&> done);

} // namespace DrillRanks
