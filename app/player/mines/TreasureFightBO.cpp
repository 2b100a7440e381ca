#include "player/mines/TreasureFightBO.h"

#include "engine/world/Loop.h"
#include "gamedata/Within.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/heroes/HeroDM.h"
#include "player/UserInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/heroes/HeroRecord.h"
#include "player/mines/TreasureBO.h"
#include "protocol/requests/MineRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

struct Attack {
    TreasureFightBO::AttackRecord record;
    std::vector<std::pair<int64_t, int64_t>> wounds; ///< of own heroes who have fought there
    BySlot<std::optional<int64_t>> enemyHp;          ///< absent: unhurt
    std::optional<SkillOrder> enemyTactic;
};

Attack& attack() {
    return session<Attack>();
}

void readRecord(Request& answer) {
    const Value& data = answer.data;
    auto post = static_cast<size_t>(answer.param["position"].toInt()) - 1;
    for (size_t lane = 0; lane < LANES; ++lane) {
        attack().record.energy[lane] = data["grids"][lane].toInt();
        attack().record.enemyEnergy[lane] = data["enemyGrids"][post][lane].toInt();
    }
    attack().wounds.clear();
    for (const Value& hero : data["heros"].items())
        if (auto hp = HeroRecord::readHp(hero["hp"])) attack().wounds.emplace_back(hero["heroId"].toInt(), *hp);
    for (size_t slot = 0; slot < SLOTS; ++slot)
        attack().enemyHp[slot] = HeroRecord::readHp(data["enemyHp"][slot]);
    attack().enemyTactic = UserFightData::readSkillOrder(data["tactic"]);
}

/// The post that a battle is for, counted from 0.
size_t attackedPost(const FightGame& game) {
    return static_cast<size_t>(game.fightParam["orePosition"].toInt()) - 1;
}

void beginAttack(Request& begin) {
    auto& game = begin.about<FightGame>();
    game.uuid = begin.data["uuid"];
    game.seed = FightGameBO::readSeed(begin.data);
    const Mine* mine = TreasureBO::getTreasureById(game.combatId);
    if (mine) UserInfo::report("grabTreasure", {{"type", TreasureDM::getTKGameType(mine->ore)}});
    TreasureBO::fightBegin(game.combatId);
}

void endAttack(Request& end) {
    auto& game = end.about<FightGame>();
    game.result = {};
    const Mine* mine = TreasureBO::getTreasureById(game.combatId);
    if (!mine || mine->over) {
        Loop::after(1, [] { Doors::open("Toast", textEntry("TreasureText", "fightDesp")["timeup"].text()); });
        return;
    }
    if (end.param["isLast"] == 1)
        game.result.drops = TreasureBO::take(game.combatId, amountOf(end.data["count"]));
    else
        TreasureBO::wound(game.combatId, attackedPost(game),
                          end.param["star"].toInt() > 0 ? Value() : end.param["enemy"]);
}

} // namespace

void TreasureFightBO::connect() {
    Request::onAnswer("getTreasureHeroRecord", readRecord);
    Request::onAnswer("beginTreasure", beginAttack);
    Request::onAnswer("endTreasure", endAttack);
}

void TreasureFightBO::asynAttackRecord(int64_t treasureId, int post, Listener<> done) {
    ManagerRequest::requestGetTreasureHeroRecord(std::move(done), treasureId, post);
}

const TreasureFightBO::AttackRecord& TreasureFightBO::getAttackRecord() {
    return attack().record;
}

std::optional<int64_t> TreasureFightBO::getMyAttackHeroHP(int64_t heroId) {
    for (const auto& [id, hp] : attack().wounds)
        if (id == heroId) return hp;
    return {};
}

Wave TreasureFightBO::getEnemies(int64_t treasureId, int post) {
    Wave wave;
    const Mine* mine = TreasureBO::getTreasureById(treasureId);
    auto place = static_cast<size_t>(post) - 1;
    if (!mine || place >= mine->defenders.size()) return wave;
    for (size_t slot = 0; slot < wave.size(); ++slot) {
        const auto& hero = mine->defenders[place].heros[slot];
        if (!hero) continue;
        wave[slot] = makeFighter(*hero);
        wave[slot]->hero.heroHp = attack().enemyHp[slot];
    }
    return wave;
}

SkillOrder TreasureFightBO::getEnemySkillStrategy(const Wave& enemies) {
    return attack().enemyTactic.value_or(UserFightData::getEnemySkillOrder(enemies));
}

void TreasureFightBO::asynBeginTreasure(const Fight& game, Listener<> done) {
    ManagerRequest::requestBeginTreasure(about(game, std::move(done)),
                                         static_cast<int64_t>(attackedPost(*game)) + 1);
}

void TreasureFightBO::asynEndTreasure(const Fight& game, int star, const Lives& own, const Lives& enemy,
                                      const Manas& manas, Listener<> done) {
    Lives heroes = own;
    HeroLife hired = UserFightData::takeHired(HERO_FIGHT_FOR_ORE_ATK, heroes);
    if (hired.heroId != 0) HeroDM::updateEmployHeroHp(CAIHUANG_EMPLOY, hired.hp);
    const Mine* mine = TreasureBO::getTreasureById(game->combatId);
    bool isLast = star > 0 && mine && !mine->over;
    for (size_t post = 0; isLast && post < mine->defenders.size(); ++post)
        isLast = post == attackedPost(*game) || mine->defenders[post].isAllHerosDie();
    Wave enemies = game->groups.empty() ? Wave() : game->groups.front();
    Value replay = HeroRecord::getUploadData(HERO_FIGHT_FOR_ORE_ATK, heroesOf(enemies),
                                             game->enemyStrategy.value_or(SkillOrder()));
    ManagerRequest::requestEndTreasure(about(game, std::move(done)), ManagerUI::addCombatErrorDialog,
                                       static_cast<int64_t>(attackedPost(*game)) + 1, isLast, star, manas,
                                       hired, heroes, enemy, replay, game->uuid);
}
