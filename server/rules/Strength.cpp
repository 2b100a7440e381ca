#include "server/rules/Strength.h"

#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "player/heroes/HeroRecord.h"

#include <algorithm>
#include <array>

namespace {

using Rated = std::pair<int64_t, Value>;

std::vector<Rated> bestHeroes(World& world) {
    std::vector<Rated> heroes;
    for (const Value& hero : world.answer("getHeroList")["heroList"].items())
        heroes.emplace_back(Strength::ofHero(hero), hero);
    std::ranges::stable_sort(heroes, std::greater(), &Rated::first);
    if (heroes.size() > SLOTS) heroes.resize(SLOTS);
    return heroes;
}

} // namespace

int64_t Strength::ofHero(const Value& hero) {
    return HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
}

Value Strength::lineup(World& world) {
    BySlot<bool> taken = {};
    Value lineup = Value::list();
    for (const auto& [value, hero] : bestHeroes(world)) {
        size_t slot = heroKind(hero["heroId"].toInt()).pos == HERO_POSITION_REAR ? LANES : 0;
        while (taken[slot]) slot = (slot + 1) % SLOTS;
        taken[slot] = true;
        lineup.push(hero.copy().set("position", slot + 1));
    }
    return lineup;
}

int64_t Strength::fightValue(World& world) {
    std::vector<HeroTable> heroes;
    for (const Value& hero : lineup(world).items()) heroes.push_back(HeroRecord::parseHeroTable(hero));
    FightList placed = {};
    for (const HeroTable& hero : heroes) placed[hero.position - 1] = &hero;
    return HeroValueDM::getFightValue(placed);
}
