#include "player/trials/TowerBO.h"

#include "engine/services/Nth.h"
#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "gamedata/heroes/HeroDM.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

using TowerBO::Energies;

/// What both sides carry from floor to floor.
struct Run {
    std::map<int64_t, TowerBO::Floor> floors;
    Energies energy = {};
    std::map<int64_t, int64_t> lives; ///< of own heroes that have fought
};
struct Today {
    bool fought = false;
};
struct Standing {
    TowerBO::Tower tower = {};
    bool current = false;
};

Energies readEnergies(const Value& grids) {
    return {grids[0].toInt(), grids[1].toInt(), grids[2].toInt()};
}

/// It comes with every new day, which may bring new runs.
void beginDay(Request& answer) {
    session<Today>().fought = answer.data["fight"].toInt() != 0;
    session<Standing>().current = false;
}

void readTower(Request& answer) {
    const Value& data = answer.data;
    TowerBO::Tower now = {countOf(data["towerId"]), countOf(data["status"]), countOf(data["times"])};
    // A run that began at midnight, or on another device, has other guards.
    if (now.towerId < session<Standing>().tower.towerId) session<Run>() = {};
    session<Standing>() = {now, true};
    session<Lord>().towerCoin = amountOf(data["currency"]);
}

void readFloor(Request& answer) {
    const Value& data = answer.data;
    TowerBO::Floor floor{.evilName = data["evilName"].toText(),
                         .evilLevel = static_cast<int>(std::clamp<int64_t>(data["evilLevel"].toInt(), 0, 999)),
                         .evilGang = data["evilGang"].toText(),
                         .evilIcon = data["evilIcon"].toInt(),
                         .energy = readEnergies(data["grids"])};
    for (const Value& record : data["heros"].items()) {
        HeroTable hero = HeroRecord::parseHeroTable(record);
        if (hero.heroId == 0 || hero.position == 0) continue;
        nth(floor.heroes, hero.position) = makeFighter(hero);
    }
    session<Run>().floors.insert_or_assign(answer.param["towerId"].toInt(), std::move(floor));
}

void readOwnSide(Request& answer) {
    Run& run = session<Run>();
    run.energy = readEnergies(answer.data["grids"]);
    run.lives.clear();
    for (const Value& pair : answer.data["heros"].items())
        if (auto hp = HeroRecord::readHp(pair[1])) run.lives[pair[0].toInt()] = *hp;
}

/// Pairs of a hero's id and what it has left.
void keepFight(Request& end) {
    const Value& param = end.param;
    session<Today>().fought = true;
    Run& run = session<Run>();
    run.energy = readEnergies(param["grids"]);
    for (const Value& pair : param["heros"].items())
        if (pair[0].toInt() > 0) run.lives[pair[0].toInt()] = pair[1].toInt();
    if (param["employ"][0].toInt() > 0) HeroDM::updateEmployHeroHp(TOWER_EMPLOY, param["employ"][1].toInt());

    if (auto floor = run.floors.find(param["towerId"].toInt()); floor != run.floors.end()) {
        floor->second.energy = readEnergies(param["enemyGrids"]);
        for (size_t slot = 0; slot < floor->second.heroes.size(); ++slot)
            if (auto& enemy = floor->second.heroes[slot];
                enemy && param["enemy"][slot][0] == enemy->hero.heroId)
                enemy->hero.heroHp = param["enemy"][slot][1].toInt();
    }
    bool won = param["star"].toInt() > 0;
    std::string floorName = text("TKText", 41) + param["towerId"].toText();
    if (won) {
        GetDayActive::add(TYPE_FIGHT_TOWER);
        // Nothing is gained but the way to the next floor.
        auto& game = end.about<FightGame>();
        game.awards.heroExp = 0;
        FightGameBO::bookVictory(game);
    }
    won ? TKGame::onCompleted(floorName) : TKGame::onFailed(floorName);
}

/// By the kinds of the bag, but for the tower's own coins.
std::vector<Award> readBox(const Value& awards) {
    std::vector<Award> content = parseBagData(awards);
    for (Award& award : content)
        if (int{award.kind} == ITEM_TYPE_TOWER_COIN) award.kind = BAG_KIND_TOWER_COIN;
    std::erase_if(content, [](const Award& award) { return award.count <= 0; });
    return content;
}

/// What the last chest held, for whoever shows it.
struct LastBox {
    Granted content;
};

/// The tower's new state, which is asked for at the same time, tells all of its coins.
void openBox(Request& box) {
    session<LastBox>().content = BagBO::grant(readBox(box.data["awards"]));
}

void beginRun(Request&) {
    session<Run>() = {};
    HeroDM::setEmployHero(TOWER_EMPLOY, {});
}

} // namespace

void TowerBO::connect() {
    Request::onAnswer("towerRecord", beginDay);
    Request::onAnswer("getTowerInfo", readTower);
    Request::onAnswer("battleTower", readFloor);
    Request::onAnswer("towerHero", readOwnSide);
    Request::onAnswer("endTower", keepFight);
    Request::onAnswer("boxTower", openBox);
    Request::onAnswer("resetTower", beginRun);
    // It may allow more runs a day.
    NotificationData::bindUpdate(Owner::program(), VIPLevelEvent, [] { session<Standing>().current = false; });
}

TowerBO::Tower TowerBO::getTowerInfo() {
    return session<Standing>().tower;
}

bool TowerBO::isCurrent() {
    return session<Standing>().current;
}

bool TowerBO::hasFight() {
    return session<Today>().fought;
}

const TowerBO::Floor* TowerBO::getTowerStageInfo(int64_t towerId) {
    const auto& floors = session<Run>().floors;
    auto floor = floors.find(towerId);
    return floor == floors.end() ? nullptr : &floor->second;
}

void TowerBO::asynTowerStageInfo(int64_t towerId, Listener<> done) {
    if (getTowerStageInfo(towerId)) return done();
    ManagerRequest::requestTowerStageInfo(done, towerId);
}

TowerBO::Energies TowerBO::getEnergy() {
    return session<Run>().energy;
}

std::optional<int64_t> TowerBO::getHeroLife(int64_t heroId) {
    const auto& lives = session<Run>().lives;
    auto life = lives.find(heroId);
    if (life == lives.end()) return {};
    return life->second;
}

void TowerBO::asynBeginTower(const Fight& game, Listener<> done) {
    ManagerRequest::requestBeginTower(about(game, std::move(done)), game->combatId);
    TKGame::onBegin(text("TKText", 41) + std::to_string(game->combatId));
    UserInfo::report("battleTower", {});
}

void TowerBO::asynEndTower(const Fight& game, int star, const Lives& own, const Lives& enemy,
                           const Manas& manas, Listener<> done) {
    Lives heroes = own;
    HeroLife employ = UserFightData::takeHired(HERO_FIGHT_FOR_TOWER, heroes);
    ManagerRequest::requestEndTower(about(game, std::move(done)), ManagerUI::addCombatErrorDialog,
                                    game->combatId, star, employ, heroes, enemy, manas);
}

void TowerBO::asynTowerBox(Listener<const Granted&> done) {
    ManagerRequest::requestTowerBox([done](Request&) { done(session<LastBox>().content); },
                                    getTowerInfo().towerId);
}

void TowerBO::asynTowerReset(Listener<> done) {
    ManagerRequest::requestTowerReset(done);
}
