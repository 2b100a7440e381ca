#include "gamedata/battle/Fighter.h"

#include "gamedata/heroes/HeroValueDM.h"

#include <cmath>

Fighter makeFighter(HeroTable hero) {
    if (!hero.heroMaxHp) hero.heroMaxHp = std::llround(HeroValueDM::getHeroMaxHp(hero));
    HeroBonuses bonuses = HeroValueDM::getHeroBonuses(hero);
    return {.hero = std::move(hero), .bonuses = bonuses};
}

FightList heroesOf(const Wave& wave) {
    FightList heroes = {};
    for (size_t slot = 0; slot < wave.size(); ++slot) heroes[slot] = wave[slot] ? &wave[slot]->hero : nullptr;
    return heroes;
}
