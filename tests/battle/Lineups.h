#pragma once

#include "battle/Battle.h"
#include "gamedata/battle/Fighter.h"

#include <functional>
#include <vector>

/// How far the heroes of a lineup have grown. Equipment and skills keep up with the level, unless nobody has
/// thought of them yet.
struct Grown {
    int level = 1;
    int star = 0;   ///< at least those with which the heroes come
    int weapon = 0; ///< level of the divine weapon
    int destiny = 1;
    int gems = 0;       ///< steps that each of the three has taken, up to 12
    int refined = 1;    ///< level of each piece of equipment
    int imbued = 0;     ///< points of attack that a line brings, or as much of something else
    double trained = 0; ///< share of what pills can give
    bool bare = false;  ///< equipment and skills are as they came
};

/// Lineups for battles that nobody watches.
namespace Lineups {

HeroTable hero(int64_t heroId, const Grown& grown);
/// By slot: the fronts of the three lanes, then their rears; 0 for nobody.
Wave wave(const std::array<int64_t, 6>& heroIds, const Grown& grown);
std::vector<Fighter> fighters(const std::array<int64_t, 6>& heroIds, const Grown& grown);

struct Outcome {
    Battle::Result result = Battle::TimeUp;
    double seconds = 0;
    int alive = 0;   ///< attackers
    double lost = 0; ///< share of the attackers' hit points
    Battle::Statistics end = {};
};
/// One wave, or several in turn. The attackers cast by themselves; in battles of no kind nothing is held up for
/// them, so that both sides are equal. `prepare` may change the battle before it begins.
Outcome fight(const std::vector<Fighter>& attackers, const std::vector<std::vector<Fighter>>& waves,
              double seed, BattleMode mode = VIEW_FOR_CHAPTER,
              const std::function<void(Battle&)>& prepare = {});

} // namespace Lineups
