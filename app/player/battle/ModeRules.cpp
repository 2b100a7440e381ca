#include "player/battle/ModeRules.h"

#include "gamedata/battle/ModeRow.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/gangs/GangDM.h"
#include "gamedata/trials/ManorDM.h"
#include "gamedata/trials/TrialDM.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/heroes/HeroRecord.h"
#include "player/mines/TreasureFightBO.h"
#include "player/trials/ManorBO.h"
#include "player/trials/TowerBO.h"
#include "player/trials/TrialBO.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

void enterStage(FightGame& game) {
    game.groups = CombatDM::getCombatFighters(game.viewFor, game.combatId);
}

int64_t stagePower(const FightGame& game) {
    return CombatBO::combatTakeAction(game.viewFor, game.combatId);
}

void enterTrial(FightGame& game) {
    game.groups = TrialDM::getFighters(game.viewFor, game.combatId);
}

int64_t trialPower(const FightGame& game) {
    return TrialDM::getById(game.viewFor, game.combatId).powerCost;
}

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
    game.seed = FightGameBO::readSeed(battle);
    HeroRecord::Replay replay = HeroRecord::readUploadData(battle["data"]);
    auto lineUp = [](const HeroRecord::Replay::Side& side) {
        Wave wave;
        for (size_t slot = 0; slot < wave.size(); ++slot)
            if (side.heroes[slot]) wave[slot] = makeFighter(*side.heroes[slot]);
        return wave;
    };
    game.replayed = lineUp(replay.mine);
    game.replayedOrder = replay.mine.skillOrder;
    game.groups = {lineUp(replay.enemy)};
    game.enemyStrategy = replay.enemy.skillOrder;
}

void enterMine(FightGame& game) {
    game.groups = {TreasureFightBO::getEnemies(game.combatId, game.fightParam["orePosition"].toInt32())};
    game.enemyStrategy = TreasureFightBO::getEnemySkillStrategy(game.groups[0]);
    const TreasureFightBO::AttackRecord& record = TreasureFightBO::getAttackRecord();
    game.energies = {record.energy, record.enemyEnergy};
}

/// Whoever fell in the last ring has recovered.
void prepareRing(FightGame&) {
    session<Ring>().wounds.clear();
}

void enterRing(FightGame& game) {
    Wave wave;
    const auto& enemies = session<Ring>().enemyHero;
    for (size_t slot = 0; slot < enemies.size() && slot < wave.size(); ++slot)
        wave[slot] = makeFighter(enemies[slot]);
    game.groups = {wave};
    game.energies = {{0, session<Ring>().grid, 0}, {0, session<Ring>().enemyGrid, 0}};
    game.ringBuffId = session<Ring>().buffId;
}

void enterManor(FightGame& game) {
    game.groups = ManorDM::getFighters(game.combatId);
}

void enterGangCombat(FightGame& game) {
    game.groups = session<GangSiege>().groups;
    game.curGroupId = session<GangSiege>().group;
}

void enterCapture(FightGame& game) {
    game.groups = GangDM::getFighters(game.combatId);
}

void enterGangBoss(FightGame& game) {
    enterCapture(game);
    constexpr size_t BossSlot = 1;
    const PartyBoss* boss = PartyBossBO::getBossDataById(game.combatId);
    if (!boss || game.groups.empty() || !game.groups[0][BossSlot]) return;
    game.groups[0][BossSlot]->isBoss = true;
    game.groups[0][BossSlot]->hero.heroMaxHp = boss->totalHp;
    game.groups[0][BossSlot]->hero.heroHp = boss->hp;
}

/// Each member meets a boss once.
std::optional<int64_t> tiredHp(int64_t heroId) {
    if (PartyBossBO::heroHasFightBoss(heroId)) return 0;
    return {};
}

struct Rules {
    BattleMode mode = VIEW_FOR_NONE;
    void (*enter)(FightGame& game) = nullptr;
    void (*begin)(const Fight& game, Listener<> done) = nullptr;
    /// In place of `begin` where others may be faster.
    void (*race)(const Fight& game, Listener<> done, Listener<> refused) = nullptr;
    int64_t (*power)(const FightGame& game) = nullptr;
    std::optional<int64_t> (*heroHp)(int64_t heroId) = nullptr;
};

constexpr Rules stage(BattleMode mode) {
    return {.mode = mode, .enter = enterStage, .begin = CombatBO::asynBeginCombat, .power = stagePower};
}

constexpr Rules trial(BattleMode mode) {
    return {.mode = mode, .enter = enterTrial, .begin = TrialBO::asynBegin, .power = trialPower};
}

constexpr Rules all[] = {
    {},
    stage(VIEW_FOR_CHAPTER),
    stage(VIEW_FOR_ELITE),
    stage(VIEW_FOR_PURGATORY),
    trial(VIEW_FOR_YANWU_MUREN),
    trial(VIEW_FOR_YANWU_MEIREN),
    trial(VIEW_FOR_BAGUA_GOLD),
    trial(VIEW_FOR_BAGUA_WOOD),
    trial(VIEW_FOR_BAGUA_WATER),
    trial(VIEW_FOR_BAGUA_FIRE),
    trial(VIEW_FOR_BAGUA_EARTH),
    {.mode = VIEW_FOR_TOWER,
     .enter = enterTower,
     .begin = TowerBO::asynBeginTower,
     .heroHp = TowerBO::getHeroLife},
    {.mode = VIEW_FOR_MANOR, .enter = enterManor, .begin = ManorBO::asynBeginManor},
    {.mode = VIEW_FOR_ARENA_ATK, .enter = enterArena, .race = ArenaBO::asynBeginJJC},
    {.mode = VIEW_FOR_ARENA_REPLAY, .enter = enterReplay},
    {.mode = VIEW_FOR_RING_PREPARE, .enter = prepareRing, .heroHp = RingInfo::getHeroHp},
    {.mode = VIEW_FOR_RING_FIGHT, .enter = enterRing, .heroHp = RingInfo::getHeroHp},
    {.mode = VIEW_FOR_ORE_ATK,
     .enter = enterMine,
     .begin = TreasureFightBO::asynBeginTreasure,
     .heroHp = TreasureFightBO::getMyAttackHeroHP},
    {.mode = VIEW_FOR_ORE_REPLAY, .enter = enterReplay},
    {.mode = VIEW_FOR_GANG_COMBAT, .enter = enterGangCombat, .begin = GangCombatBO::asynBegin},
    {.mode = VIEW_FOR_PARTY_CAPTURE, .enter = enterCapture, .race = PartyCaptureBO::asynBeginCapture},
    {.mode = VIEW_FOR_PARTY_BOSS,
     .enter = enterGangBoss,
     .race = PartyBossBO::asynBeginBoss,
     .heroHp = tiredHp},
};

/// An unknown mode has none.
const Rules& of(BattleMode mode) {
    const auto* found = std::ranges::find(all, mode, &Rules::mode);
    return found == std::end(all) ? all[0] : *found;
}

} // namespace

void ModeRules::enter(FightGame& game) {
    if (auto enter = of(game.viewFor).enter) enter(game);
}

int64_t ModeRules::getPowerCost(const FightGame& game) {
    auto power = of(game.viewFor).power;
    return power ? power(game) : 0;
}

void ModeRules::begin(const Fight& game, Listener<> done, Listener<> refused) {
    const Rules& rules = of(game->viewFor);
    if (rules.begin) rules.begin(game, std::move(done));
    if (rules.race) rules.race(game, std::move(done), std::move(refused));
}

std::optional<int64_t> ModeRules::getHeroHp(FormationPurpose purpose, int64_t heroId) {
    for (const Rules& rules : all)
        if (rules.heroHp && modeRow(rules.mode).purpose == purpose) return rules.heroHp(heroId);
    return {};
}
