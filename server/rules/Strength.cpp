#include "server/rules/Strength.h"

#include "gamedata/heroes/HeroValueDM.h"
#include "player/heroes/HeroRecord.h"

#include <algorithm>

namespace {

using Rated = std::pair<int64_t, Value>;

std::vector<Rated> bestHeroes(World& world) {
    constexpr size_t Fighters = 6;
    std::vector<Rated> heroes;
    for (const Value& hero : world.answer("getHeroList")["heroList"].items())
        heroes.emplace_back(Strength::ofHero(hero), hero);
    std::ranges::stable_sort(heroes, std::greater(), &Rated::first);
    if (heroes.size() > Fighters) heroes.resize(Fighters);
    return heroes;
}

} // namespace

int64_t Strength::ofHero(const Value& hero) {
    return HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
}

Value Strength::lineup(World& world) {
    Value lineup = Value::list();
    for (const auto& [value, hero] : bestHeroes(world))
        lineup.push(hero.copy().set("position", lineup.size() + 1));
    return lineup;
}

int64_t Strength::fightValue(World& world) {
    int64_t all = 0;
    for (const auto& [value, hero] : bestHeroes(world)) all += value;
    return all;
}
