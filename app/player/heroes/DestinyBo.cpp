#include "player/heroes/DestinyBo.h"

#include "gamedata/Dice.h"
#include "gamedata/Within.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/Canned.h"
#include "protocol/requests/HeroRequests.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

/// The uses made since the button was pressed.
struct Series {
    std::optional<double> seed; ///< for the next series
    Dice dice = {};             ///< the server throws the same
    bool open = false;
    int uses = 0;
    double stones = 0;         ///< left
    int level = 1, energy = 0; ///< what the uses have made of the hero
};

Series& series() {
    return session<Series>();
}

void readSeed(Request& answer) {
    const Value& seed = answer.data["seed"];
    series().seed = seed.isNumber() ? std::optional(seed.toReal()) : std::nullopt;
}

/// Without a server it is as the player has seen it.
void completeSeries(Request& save) {
    if (save.param["count"].toInt() > 0)
        save.data.set("destinyLevel", series().level).set("destinyEnergy", series().energy);
}

void applySeries(Request& save) {
    readSeed(save);
    HeroTable* hero = session<Roster>().find(save.param["heroId"].toInt());
    const DestinyDM::Level* level = hero ? DestinyDM::getDataByLevel(hero->destinyLevel) : nullptr;
    if (!level) return;
    // All uses of a series are made at one level.
    int64_t uses = save.param["count"].toInt(), stones = uses * level->source;
    if (save.data["destinyLevel"].isNumber()) {
        hero->destinyLevel = within(save.data["destinyLevel"], 1, DestinyDM::getMaxLevelinDestiny());
        hero->destinyEnergy = countOf(save.data["destinyEnergy"]);
    }
    if (stones > 0) BagBO::addBag(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE, -static_cast<double>(stones));
    GetDayActive::add(TYPE_TIANMING_STONE, stones);
    TKGame::onEvnt("doDestiny", Value::record({{"count", uses}}));
}

/// Why a hero can't use destiny stones now; empty when it can.
std::string findRefusal(const HeroTable& hero, const DestinyDM::Level* now, const DestinyDM::Level* next) {
    if (!now || !next) return text("DestinyText", 10);
    bool full = hero.destinyEnergy == now->energy;
    for (const DestinyDM::Level* level : {full ? next : now, now})
        if (level->openStar > hero.heroStar)
            return fill(text("DestinyText", 11), {level->level, DestinyBo::getStarName(level->openStar)});
    return series().stones < now->source ? text("DestinyText", 9) : std::string();
}

} // namespace

void DestinyBo::connect() {
    Request::onAnswer("destinySeed", readSeed);
    Request::onAnswer("destinyHero", applySeries);
    Canned::onAnswer("destinyHero", completeSeries);
}

void DestinyBo::prepare(Listener<> done) {
    if (series().seed) return done();
    ManagerRequest::requestDestinySeed(std::move(done));
}

void DestinyBo::begin() {
    series().dice = series().seed ? Dice(*series().seed) : Dice();
    series().open = true;
    series().uses = 0;
    series().stones = BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE);
}

DestinyBo::Use DestinyBo::doDestinyAllWays(HeroTable& hero) {
    const DestinyDM::Level* now = DestinyDM::getDataByLevel(hero.destinyLevel);
    const DestinyDM::Level* next = DestinyDM::getDataByLevel(hero.destinyLevel + 1);
    if (std::string refusal = findRefusal(hero, now, next); !refusal.empty()) {
        series().open = false;
        return {.refusal = refusal};
    }
    int chance = getChance(hero.destinyLevel, hero.destinyEnergy);
    Use use{.multiplier = DestinyDM::drawMultiplier(series().dice, chance)};
    series().uses += 1;
    series().stones -= now->source;
    hero.destinyEnergy += now->source * use.multiplier;
    if (hero.destinyEnergy >= now->energy) {
        series().open = false;
        use.levelUp = next->openStar <= hero.heroStar;
        hero.destinyLevel += use.levelUp;
        hero.destinyEnergy = use.levelUp ? hero.destinyEnergy - now->energy : now->energy;
    }
    series().level = hero.destinyLevel;
    series().energy = hero.destinyEnergy;
    return use;
}

bool DestinyBo::isOpen() {
    return series().open;
}

double DestinyBo::getPropNum() {
    return series().stones;
}

int DestinyBo::getChance(int destinyLevel, int destinyEnergy) {
    const DestinyDM::Level* level = DestinyDM::getDataByLevel(destinyLevel);
    return level && level->energy > 0 ? DestinyDM::getDataBySection(destinyEnergy * 100 / level->energy) : 0;
}

void DestinyBo::doDestinySave(int64_t heroId, Listener<> done, Listener<int64_t> refused) {
    series().open = false;
    ManagerRequest::requestDestinyHero(std::move(done), std::move(refused), heroId, series().uses);
}

std::string DestinyBo::getStarName(int star) {
    switch (star) {
    case 5: return text("DestinyText", 14) + "4";
    case 6: return "5";
    case 7: return text("DestinyText", 14) + "5";
    default: return std::to_string(star);
    }
}
