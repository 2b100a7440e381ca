#pragma once

#include "gamedata/heroes/HeroValueDM.h"

#include <optional>

/// Somebody in a battle's lineup, on either side: the hero and what others add to it.
struct Fighter {
    /// With `heroHp` absent: unhurt. With `heroMaxHp` absent: as many as the attributes give.
    HeroTable hero = {};
    HeroValueDM::HeroBonuses bonuses = {};
    AttributeValues cooperate = {}; ///< percent, from bonds
    int index = 0;                  ///< the slot, 1 to 6
    int pt = 0;                     ///< the lane, 1 to 3
    bool first = false;             ///< on the field from the start; others wait behind it
    bool isBoss = false;
    bool dead = false; ///< fell in an earlier wave
};

/// A hero with all that it wears and has learnt. Its `heroMaxHp` is worked out unless somebody knows better.
Fighter makeFighter(HeroTable hero);

/// Who stands in the slots of a lineup: the fronts of the three lanes, then their rears.
using Wave = std::array<std::optional<Fighter>, 6>;
/// The heroes alone.
FightList heroesOf(const Wave& wave);
