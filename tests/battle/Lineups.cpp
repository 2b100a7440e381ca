#include "tests/battle/Lineups.h"

#include "gamedata/EquipDM.h"
#include "gamedata/FightDM.h"
#include "gamedata/HeroDM.h"
#include "gamedata/SkillDM.h"
#include "gamedata/campaign/CombatDM.h"
#include "player/campaign/UserFightData.h"

#include <algorithm>
#include <random>

namespace {

/// The best piece that a hero of that level can wear.
int equipLevel(int64_t equipId, int heroLevel) {
    int level = 1;
    for (const EquipDM::Level* next; (next = EquipDM::getEquipInfo(equipId, level + 1)); ++level)
        if (next->heroLv > heroLevel) break;
    return level;
}

} // namespace

HeroTable Lineups::hero(int64_t heroId, const Grown& grown) {
    HeroTable hero{.heroId = heroId, .kind = &heroKind(heroId), .heroLv = grown.level};
    hero.heroStar = grown.star > 0 ? grown.star : hero.kind->defaltStar;
    hero.destinyLevel = grown.destiny;
    for (size_t slot = 0; slot < 4; ++slot)
        hero.equipLv[slot] = equipLevel(hero.kind->equips[slot], grown.level);
    hero.equipLv[4] = grown.weapon;
    hero.quality = EquipDM::getQuality(1, hero.equipLv[0]);
    for (int index = 1; index <= 4; ++index)
        if (SkillDM::isSkillOpen(hero, index))
            hero.skillLv[static_cast<size_t>(index - 1)] =
                std::max(0, SkillDM::getMaxLevel(index, grown.level));
    return hero;
}

Wave Lineups::wave(const std::array<int64_t, 6>& heroIds, const Grown& grown) {
    Wave wave;
    for (size_t slot = 0; slot < wave.size(); ++slot)
        if (heroIds[slot] != 0) wave[slot] = makeFighter(hero(heroIds[slot], grown));
    UserFightData::addBonds(wave);
    return wave;
}

std::vector<Fighter> Lineups::fighters(const std::array<int64_t, 6>& heroIds, const Grown& grown) {
    return UserFightData::parseFighters(wave(heroIds, grown));
}

Lineups::Outcome Lineups::fight(const std::vector<Fighter>& attackers,
                                const std::vector<std::vector<Fighter>>& waves, double seed, BattleMode mode) {
    Battle battle(mode);
    if (mode == VIEW_FOR_NONE)
        battle.lockAutoFight();
    else
        battle.switchAutoFight();
    battle.setFighters(attackers, true);
    battle.setOpponents(waves.front());
    Outcome outcome;
    for (size_t wave = 0; wave < waves.size(); ++wave) {
        if (wave > 0) {
            battle.manager().recoverAttakcer();
            battle.nextWave(waves[wave]);
        }
        battle.start(seed + static_cast<double>(wave));
        battle.startTimer(FightDM::combatTime);
        double begun = battle.manager().clock.time();
        outcome.result = battle.run();
        outcome.seconds += battle.manager().clock.time() - begun;
        if (outcome.result != Battle::Won) break;
    }
    outcome.alive = static_cast<int>(battle.manager().getAliveHeros().size());
    double hp = 0, maxHp = 0;
    for (const Battle::Life& life : battle.statistics().attacker) {
        hp += life.hp;
        maxHp += life.maxHp;
    }
    outcome.lost = 1 - hp / maxHp;
    return outcome;
}

namespace {

/// Who is the lord when a stage comes up. Its heroes are as old as the enemies, who set the pace; the harder
/// campaigns wait for older ones.
struct Lord {
    size_t heroes;
    Grown grown;
};

Lord lordAt(BattleMode mode, const Combat& stage, int enemyLevel) {
    constexpr std::array<size_t, 12> owned = {1, 2, 3, 3, 4, 4, 4, 5, 5, 5, 5, 6};
    constexpr int oldest = 80;
    bool first = mode == VIEW_FOR_CHAPTER, last = mode == VIEW_FOR_PURGATORY;
    int level = first  ? enemyLevel
                : last ? std::min(oldest, 15 + enemyLevel * 105 / 100)
                       : std::min(oldest, 5 + enemyLevel * 108 / 100);
    size_t heroes = first ? owned[std::min<size_t>(stage.combatIndex, owned.size() - 1)] : owned.back();
    return {heroes, {.level = level, .star = 1 + level / 18 + (last ? 1 : 0), .destiny = 1 + level / 20}};
}

/// Liu Bei and others, the dearer ones only later; those made for the front stand there.
std::vector<Fighter> drawLineup(const Lord& lord, uint32_t seed) {
    constexpr int64_t liuBei = 1;
    std::vector<const HeroKind*> heroes = HeroDM::getAllHero();
    std::erase_if(heroes, [&lord](const HeroKind* hero) {
        return hero->heroId == liuBei || hero->grade > 2 + lord.grown.level / 10;
    });
    std::shuffle(heroes.begin(), heroes.end(), std::mt19937(seed));
    heroes.resize(lord.heroes - 1);
    heroes.insert(heroes.begin(), &heroKind(liuBei));
    std::stable_sort(heroes.begin(), heroes.end(),
                     [](const HeroKind* a, const HeroKind* b) { return a->pos < b->pos; });
    constexpr std::array<size_t, 6> slots = {1, 0, 2, 4, 3, 5}; // the middle lane opens first
    Wave lineup;
    for (size_t i = 0; i < heroes.size(); ++i) {
        Grown grown = lord.grown;
        grown.star = std::max(grown.star, heroes[i]->defaltStar);
        lineup[slots[i]] = makeFighter(Lineups::hero(heroes[i]->heroId, grown));
    }
    UserFightData::addBonds(lineup);
    return UserFightData::parseFighters(lineup);
}

} // namespace

Lineups::Outcome Lineups::fightStage(BattleMode mode, const Combat& stage, uint32_t seed) {
    std::vector<std::vector<Fighter>> waves;
    for (const Wave& wave : CombatDM::getCombatFighters(mode, stage.combatId))
        waves.push_back(UserFightData::parseFighters(wave));
    Lord lord = lordAt(mode, stage, waves.front().front().hero.heroLv);
    Outcome outcome = fight(drawLineup(lord, seed), waves, seed, mode);
    if (outcome.result != Battle::Won) outcome.lost = 1;
    return outcome;
}
