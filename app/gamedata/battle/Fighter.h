#pragma once

#include "gamedata/battle/Formation.h"
#include "gamedata/battle/Wave.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"

/// Somebody in a battle's lineup, on either side: the hero and what others add to it.
struct Fighter {
    /// With `heroHp` absent: unhurt. With `heroMaxHp` absent: as many as the attributes give.
    HeroTable hero = {};
    HeroBonuses bonuses = {};
    AttributeValues cooperate = {}; ///< percent, from bonds
    int index = 0;                  ///< the slot, 1 to 6
    int pt = 0;                     ///< the lane, 1 to 3
    bool first = false;             ///< on the field from the start; others wait behind it
    bool isBoss = false;
    bool dead = false; ///< fell in an earlier wave
};

/// A hero with all that it wears and has learnt. Its `heroMaxHp` is worked out unless somebody knows better.
Fighter makeFighter(HeroTable hero);

/// The heroes alone.
FightList heroesOf(const Wave& wave);
