#pragma once

#include "gamedata/heroes/Hero.h"

/// What heroes have left from earlier fights, from 0 to 1.
double hpShare(const HeroTable& hero, std::optional<int64_t> hp);
/// Of an enemy, or of the player's hired hero, whose records tell it.
double hpShare(const HeroTable& hero);
