#include "player/battle/Opponents.h"

#include "gamedata/campaign/CombatDM.h"
#include "gamedata/gangs/GangDM.h"
#include "gamedata/trials/ManorDM.h"
#include "gamedata/trials/TrialDM.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/RingInfo.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/heroes/HeroRecord.h"
#include "player/mines/TreasureFightBO.h"
#include "player/trials/TowerBO.h"
#include "protocol/ManagerData.h"
#include "shell/Session.h"

namespace {

void enterTower(FightGame& game) {
    const TowerBO::Floor* floor = TowerBO::getTowerStageInfo(game.combatId);
    game.groups = {floor ? floor->heroes : Wave()};
    game.energies = {TowerBO::getEnergy(), floor ? floor->energy : TowerBO::Energies()};
}

void enterArena(FightGame& game) {
    game.groups = {ArenaBO::getRivalHeros()};
    game.enemyStrategy = ArenaBO::getRivalSkillOrder();
}

void enterReplay(FightGame& game) {
    const Value& battle = game.fightParam["battleData"];
    game.seed = battle["seed"].toInt();
    HeroRecord::Replay replay = HeroRecord::readUploadData(battle["data"]);
    auto lineUp = [](const HeroRecord::Replay::Side& side) {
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

void enterMine(FightGame& game) {
    game.groups = {
        TreasureFightBO::getEnemies(game.combatId, static_cast<int>(game.fightParam["orePosition"].toInt()))};
    game.enemyStrategy = TreasureFightBO::getEnemySkillStrategy(game.groups[0]);
    const TreasureFightBO::AttackRecord& record = TreasureFightBO::getAttackRecord();
    game.energies = {record.energy, record.enemyEnergy};
}

void enterRing(FightGame& game) {
    Wave wave;
    const auto& enemies = session<Ring>().enemyHero;
    for (size_t slot = 0; slot < enemies.size() && slot < wave.size(); ++slot)
        wave[slot] = makeFighter(enemies[slot]);
    game.groups = {wave};
    game.energies = {{0, session<Ring>().grid, 0}, {0, session<Ring>().enemyGrid, 0}};
    const Request& buff = ManagerData::getCacheData("getBuff");
    constexpr int RingBuff = 2;
    if (buff.param["type"] == RingBuff) game.ringBuffId = buff.data["buffer"][0][0].toInt(game.ringBuffId);
}

void enterGangCombat(FightGame& game) {
    game.groups = session<GangSiege>().groups;
    game.curGroupId = session<GangSiege>().group;
}

void enterGangBoss(FightGame& game) {
    game.groups = GangDM::getFighters(game.combatId);
    constexpr size_t BossSlot = 1;
    const PartyBoss* boss = PartyBossBO::getBossDataById(game.combatId);
    if (!boss || game.groups.empty() || !game.groups[0][BossSlot]) return;
    game.groups[0][BossSlot]->isBoss = true;
    game.groups[0][BossSlot]->hero.heroMaxHp = boss->totalHp;
    game.groups[0][BossSlot]->hero.heroHp = boss->hp;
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
    // Whoever fell in the last ring has recovered.
    case VIEW_FOR_RING_PREPARE: return session<Ring>().wounds.clear();
    case VIEW_FOR_RING_FIGHT: return enterRing(game);
    case VIEW_FOR_MANOR: game.groups = ManorDM::getFighters(game.combatId); return;
    case VIEW_FOR_GANG_COMBAT: return enterGangCombat(game);
    case VIEW_FOR_PARTY_CAPTURE: game.groups = GangDM::getFighters(game.combatId); return;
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
    case HERO_FIGHT_FOR_ORE_ATK: return TreasureFightBO::getMyAttackHeroHP(heroId);
    case HERO_FIGHT_FOR_PARTY_BOSS:
        if (PartyBossBO::heroHasFightBoss(heroId)) return 0;
        return {};
    default: return {};
    }
}
