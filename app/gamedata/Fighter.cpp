#include "gamedata/Fighter.h"

FightList heroesOf(const Wave& wave) {
    FightList heroes = {};
    for (size_t slot = 0; slot < wave.size(); ++slot) heroes[slot] = wave[slot] ? &wave[slot]->hero : nullptr;
    return heroes;
}
