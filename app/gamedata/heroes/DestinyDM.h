#pragma once

#include "gamedata/Dice.h"
#include "gamedata/heroes/Attribute.h"

/// The destiny of heroes: levels that destiny stones fill with energy.
namespace DestinyDM {

struct Level {
    int level = 0;
    int openStar = 0; ///< that the hero needs for it
    int energy = 0;   ///< that completes it
    int source = 0;   ///< stones that one use takes, and the energy it gives
    AttributeValues percent;
};
/// Nothing for a level that doesn't exist.
const Level* getDataByLevel(int level);
int getMaxLevelinDestiny();
/// The chance of a critical use, in percent, when so many percent of a level's energy are there.
int getDataBySection(int percent);
/// How many times its energy a use gives, with such a chance of a critical one. The client shows it at once,
/// and the server throws the same dice later.
int drawMultiplier(Dice& dice, int chance);

} // namespace DestinyDM
