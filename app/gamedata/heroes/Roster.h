#pragma once

#include "gamedata/heroes/Hero.h"

#include <cstdint>
#include <vector>

/// The heroes the player owns, in the order in which they came: `session<Roster>()`. Screens keep ids, not
/// pointers into it: an answer may replace the records at any moment.
struct Roster {
    std::vector<HeroTable> heroes;

    HeroTable* find(int64_t heroId) {
        for (HeroTable& hero : heroes)
            if (hero.heroId == heroId) return &hero;
        return nullptr;
    }
};
