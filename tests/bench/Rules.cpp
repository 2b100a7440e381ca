#include "tests/bench/Rules.h"

#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/GemDM.h"
#include "protocol/ProxyRequest.h"
#include "shell/Session.h"
#include "tests/bench/Display.h"
#include "tests/server/Client.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace {

/// Everything that a hero can wear, at its best.
HeroTable fullHero(int64_t id) {
    HeroTable best{.heroId = id, .kind = &heroKind(id), .heroLv = 80, .heroStar = 7};
    best.heroStarStep = 9;
    best.quality = 4;
    best.equipLv = {14, 14, 14, 14, 18};
    best.skillLv = {80, 80, 60, 40, 4};
    best.destinyLevel = 21;
    best.train = {500, 100, 30, 80, 40};
    for (int slot = 1; slot <= 5; ++slot) {
        EquipDM::addPurify(best, slot, 1e9);
        best.equipFumo[slot - 1] = {{{3, 150}, {15, 60}, {7, 20}}};
    }
    for (int pos = 1; pos <= 3; ++pos) best.gemKey[pos - 1] = GemDM::getGemKeyId(id, pos, 4, 3);
    return best;
}

double valueHeroes() {
    constexpr int Rounds = 20;
    Session::begin();
    auto& heroes = session<Roster>().heroes;
    for (const HeroKind* kind : HeroDM::getAllHero()) heroes.push_back(fullHero(kind->heroId));
    for (size_t slot = 0; slot < 6; ++slot)
        session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots[slot].heroId = heroes[slot].heroId;
    FightList lineup = getFightList(HERO_FIGHT_FOR_COMBAT);
    std::vector<double> rounds;
    while (rounds.size() < Rounds) {
        double start = processorTime();
        for (const HeroTable& each : heroes) HeroValueDM::getHeroFightValueWidhJiPan(each, lineup);
        rounds.push_back((processorTime() - start) * 1000);
    }
    return *std::ranges::min_element(rounds);
}

double exchangeBatches() {
    constexpr int Batches = 1000, AtOnce = 20;
    Client client;
    int done = 0;
    double start = processorTime();
    for (int sent = 1; sent <= Batches; ++sent) {
        ProxyRequest batch([&done] { ++done; }, false);
        for (const char* name : {"lordData", "getTime", "getHeroList", "getBag", "getCombats", "getMails",
                                 "getJJC", "getSign", "getManors"})
            batch.addRequest(Request(name));
        batch.addRequest(Request("getShop", {1}));
        Clock::pass(1);
        batch.sendRequest();
        while (sent % AtOnce == 0 && Http::pending() > 0) {
            Http::keepPace(0.5);
            Loop::step();
        }
    }
    if (done != Batches) throw std::runtime_error("A batch was lost");
    return processorTime() - start;
}

} // namespace

RuleFigures measureRules() {
    return {.heroes = valueHeroes(), .batches = exchangeBatches()};
}
