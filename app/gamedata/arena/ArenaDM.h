#pragma once

#include "gamedata/items/BagKind.h"

#include <optional>
#include <vector>

/// What the arena pays each day for a rank.
namespace ArenaDM {

inline constexpr int64_t ARENA_FIGHT_TAKE_VIGOR = 2; ///< for one challenge

struct RankAward {
    int64_t rankBegin = 0; ///< from this rank to `rankEnd`, both included
    int64_t rankEnd = 0;
    std::vector<Award> awards = {};
};
/// Nothing for a rank that is paid nothing.
std::optional<RankAward> getAwardByRank(int64_t rank);
/// Those of the six best ranks.
std::vector<RankAward> getRankAwards();

} // namespace ArenaDM
