#pragma once

#include "battle/Battle.h"
#include "gamedata/Fighter.h"

#include <vector>

/// How far a lineup has grown.
struct Grown {
    int level = 1;
    int star = 0;    ///< 0: as the heroes come
    int quality = 1; ///< of the equipment
    int weapon = 0;  ///< level of the divine weapon
    int destiny = 1;
};

/// Lineups for battles that nobody watches.
namespace Lineups {

/// With equipment and skills as a player has them at that level.
HeroTable hero(int64_t heroId, const Grown& grown);
/// By slot: the fronts of the three lanes, then their rears; 0 for nobody.
Wave wave(const std::array<int64_t, 6>& heroIds, const Grown& grown);
std::vector<Fighter> fighters(const std::array<int64_t, 6>& heroIds, const Grown& grown);

struct Outcome {
    Battle::Result result = Battle::TimeUp;
    double seconds = 0;
    int alive = 0; ///< attackers
};
/// One wave, or several in turn; the attackers cast by themselves.
Outcome fight(const std::vector<Fighter>& attackers, const std::vector<std::vector<Fighter>>& waves,
              double seed, BattleMode mode = VIEW_FOR_CHAPTER);

} // namespace Lineups
