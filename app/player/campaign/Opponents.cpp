#include "player/campaign/Opponents.h"

#include "gamedata/Lord.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/campaign/EnemyDM.h"
#include "gamedata/campaign/ManorDM.h"
#include "gamedata/campaign/TrialDM.h"
#include "player/HeroBO.h"
#include "player/campaign/RingInfo.h"
#include "player/campaign/TowerBO.h"
#include "player/campaign/UserFightData.h"
#include "protocol/ManagerData.h"
#include "shell/Session.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

const Value& answer(const char* name) {
    return ManagerData::getCacheData(name).data;
}

Value find(const Value& list, const char* field, int64_t value) {
    for (const Value& entry : list.items())
        if (entry[field] == value) return entry;
    return {};
}

/// Heroes as servers send them, each with the slot in which it stands.
Wave readLineup(const Value& heroes) {
    Wave wave;
    for (const Value& record : heroes.items()) {
        HeroTable hero = HeroBO::parseHeroTable(record);
        if (hero.heroId == 0 || hero.position == 0) continue;
        wave[static_cast<size_t>(hero.position - 1)] = makeFighter(hero);
    }
    return wave;
}

/// What their lord has planned, if it is whole; else what suits them.
ManagerRequest::SkillOrder readStrategy(const Value& tactic, const Wave& wave) {
    if (tactic.size() != 3) return UserFightData::getEnemySkillOrder(wave);
    ManagerRequest::SkillOrder order = {};
    for (size_t lane = 0; lane < order.size(); ++lane)
        for (size_t place = 0; place < order[lane].size(); ++place)
            order[lane][place] = tactic[lane][place].toInt();
    return order;
}

void enterTower(FightGame& game) {
    const TowerBO::Floor* floor = TowerBO::getTowerStageInfo(game.combatId);
    game.groups = {floor ? floor->heroes : Wave()};
}

void enterArena(FightGame& game) {
    const Value& rival = answer("getRivalHeros");
    game.groups = {readLineup(rival["rival"])};
    game.enemyStrategy = readStrategy(rival["tactic"], game.groups[0]);
}

void enterReplay(FightGame& game) {
    HeroBO::Replay replay = HeroBO::readUploadData(game.fightParam["battleData"]["data"]);
    auto lineUp = [](const HeroBO::Replay::Side& side) {
        Wave wave;
        for (size_t slot = 0; slot < wave.size(); ++slot)
            if (side.heroes[slot]) wave[slot] = makeFighter(*side.heroes[slot]);
        return wave;
    };
    game.replayed = lineUp(replay.mine);
    session<Formations>()[modeRow(game.viewFor).purpose].skillOrder = replay.mine.skillOrder;
    game.groups = {lineUp(replay.enemy)};
    game.enemyStrategy = replay.enemy.skillOrder;
}

/// A mine on the player's own list, or one that somebody has invited to.
Value findMine(int64_t treasureId, bool invited) {
    return invited ? answer("getTreasureById")
                   : find(answer("getMyTreasures")["treasures"], "treasureId", treasureId);
}

/// Who defends a mine is told in words of its own.
Value asHeroRecord(const Value& defender) {
    Value record = defender.copy();
    for (const char* number : {"1", "2", "3"})
        if (const Value& gem = defender[std::string("gemId") + number])
            record.set(std::string("gemKey") + number, gem);
    return record;
}

void enterMine(FightGame& game) {
    constexpr int Invited = 2;
    Value mine = findMine(game.combatId, game.fightParam["oreType"] == Invited);
    Value post = find(mine["defenders"], "position", game.fightParam["orePosition"].toInt());
    Value heroes = Value::list();
    for (const Value& defender : post["heros"].items()) heroes.push(asHeroRecord(defender));
    Wave wave = readLineup(heroes);
    const Value& record = answer("getTreasureHeroRecord");
    for (size_t slot = 0; slot < wave.size(); ++slot)
        if (wave[slot]) wave[slot]->hero.heroHp = HeroBO::readHp(record["enemyHp"][slot]);
    game.groups = {wave};
    game.enemyStrategy = readStrategy(record["tactic"], wave);
}

void enterRing(FightGame& game) {
    Wave wave;
    const auto& enemies = session<Ring>().enemyHero;
    for (size_t slot = 0; slot < enemies.size() && slot < wave.size(); ++slot) {
        wave[slot] = makeFighter(enemies[slot]);
        // In the ring only equipment counts on the other side.
        wave[slot]->bonuses.gems = wave[slot]->bonuses.train = {};
    }
    game.groups = {wave};
    const Request& buff = ManagerData::getCacheData("getBuff");
    constexpr int RingBuff = 2;
    if (buff.param["type"] == RingBuff) game.ringBuffId = buff.data["buffer"][0][0].toInt(game.ringBuffId);
}

void enterGangCombat(FightGame& game) {
    const Value& combat = answer("getCombatData");
    game.groups = UserFightData::parseGangEnemyHeros(combat["enemyList"]);
    game.curGroupId = static_cast<int>(std::clamp<int64_t>(combat["group"].toInt(), 1, 3));
}

void enterGangCapture(FightGame& game) {
    game.groups = {EnemyDM::readGroup(DataBase::table("s_party_monster").byId(game.combatId), "group1")};
}

void enterGangBoss(FightGame& game) {
    enterGangCapture(game);
    constexpr size_t BossSlot = 1;
    std::optional<Fighter>& boss = game.groups[0][BossSlot];
    Value record = find(answer("getCaptureBoss")["data"], "bossId", game.combatId);
    if (!boss || !record) return;
    boss->isBoss = true;
    boss->hero.heroMaxHp = std::max<int64_t>(0, record["totalHp"].toInt());
    boss->hero.heroHp =
        std::clamp<int64_t>(record["totalHp"].toInt() - record["hp"].toInt(), 0, *boss->hero.heroMaxHp);
}

} // namespace

void Opponents::enter(FightGame& game) {
    switch (game.viewFor) {
    case VIEW_FOR_CHAPTER:
    case VIEW_FOR_ELITE:
    case VIEW_FOR_PURGATORY: game.groups = CombatDM::getCombatFighters(game.viewFor, game.combatId); return;
    case VIEW_FOR_YANWU_MUREN:
    case VIEW_FOR_YANWU_MEIREN:
    case VIEW_FOR_BAGUA_GOLD:
    case VIEW_FOR_BAGUA_WOOD:
    case VIEW_FOR_BAGUA_WATER:
    case VIEW_FOR_BAGUA_FIRE:
    case VIEW_FOR_BAGUA_EARTH: game.groups = TrialDM::getFighters(game.viewFor, game.combatId); return;
    case VIEW_FOR_TOWER: return enterTower(game);
    case VIEW_FOR_ARENA_ATK: return enterArena(game);
    case VIEW_FOR_ARENA_REPLAY:
    case VIEW_FOR_ORE_REPLAY: return enterReplay(game);
    case VIEW_FOR_ORE_ATK: return enterMine(game);
    case VIEW_FOR_RING_PREPARE:
    case VIEW_FOR_RING_FIGHT: return enterRing(game);
    case VIEW_FOR_MANOR: game.groups = ManorDM::getFighters(game.combatId); return;
    case VIEW_FOR_GANG_COMBAT: return enterGangCombat(game);
    case VIEW_FOR_PARTY_CAPTURE: return enterGangCapture(game);
    case VIEW_FOR_PARTY_BOSS: return enterGangBoss(game);
    case VIEW_FOR_NONE:
    case VIEW_FOR_ARENA_DEF:
    case VIEW_FOR_ORE_DEF: return;
    }
}

std::optional<int64_t> Opponents::getHeroHp(FormationPurpose purpose, int64_t heroId) {
    switch (purpose) {
    case HERO_FIGHT_FOR_TOWER: return TowerBO::getHeroLife(heroId);
    case HERO_FIGHT_FOR_RING: return RingInfo::getHeroHp(heroId);
    case HERO_FIGHT_FOR_ORE_ATK:
        return HeroBO::readHp(find(answer("getTreasureHeroRecord")["heros"], "heroId", heroId)["hp"]);
    case HERO_FIGHT_FOR_PARTY_BOSS: {
        const auto& fought = answer("getCaptureHeroList")["data"].items();
        if (std::find(fought.begin(), fought.end(), Value(heroId)) != fought.end()) return 0;
        return {};
    }
    default: return {};
    }
}

bool Opponents::canDispatchHero(int64_t heroId, int64_t treasureId) {
    constexpr int Held = 3;
    for (const Value& mine : answer("getMyTreasures")["treasures"].items()) {
        if (mine["state"] != Held) continue;
        for (const Value& post : mine["defenders"].items())
            if (post["lordId"] == session<Lord>().lordId && find(post["heros"], "heroId", heroId))
                return mine["treasureId"] == treasureId;
    }
    return true;
}
