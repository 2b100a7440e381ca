#pragma once

#include "battle/Battle.h"

#include <algorithm>

/// Battles won and lost by somebody.
struct Tally {
    double won = 0, lost = 0, undecided = 0;

    void count(Battle::Result result, bool attacker) {
        if (result == Battle::TimeUp)
            ++undecided;
        else
            ++((result == Battle::Won) == attacker ? won : lost);
    }
    double all() const { return won + lost + undecided; }
    /// Of those with a winner, in percent.
    double share() const { return 100 * won / std::max(1.0, won + lost); }
};
