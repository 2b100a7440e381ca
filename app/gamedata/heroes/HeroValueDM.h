#pragma once

#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Attribute.h"
#include "gamedata/heroes/Hero.h"

/// What a hero is worth with all that it wears, has learnt and stands beside. For display and sorting; battles
/// count on by themselves from `getHeroBonuses`.
namespace HeroValueDM {

HeroBonuses getHeroBonuses(const HeroTable& hero);

/// As the player reads them: whole numbers, but those below 1 as they are. With the bonds of the player's
/// lineup if the hero stands in it.
AttributeValues getHeroValueWithAddition(const HeroTable& hero, FormationPurpose purpose = HERO_FIGHT_FOR_NONE);
/// Unrounded.
double getHeroMaxHp(const HeroTable& hero, FormationPurpose purpose = HERO_FIGHT_FOR_NONE);

/// Fight power, alone and with the bonds that are active for the hero in a lineup.
int64_t getHeroFightValue(const HeroTable& hero);
int64_t getHeroFightValueWidhJiPan(const HeroTable& hero, const FightList& lineup);
/// Of all heroes in a lineup.
int64_t getFightValue(const FightList& lineup);

} // namespace HeroValueDM
