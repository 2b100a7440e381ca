#include "gamedata/Lord.h"
#include "gamedata/battle/Fighter.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/campaign/EnemyDM.h"
#include "gamedata/trials/ManorDM.h"
#include "gamedata/trials/TowerDM.h"
#include "gamedata/trials/TrialDM.h"
#include "shell/Session.h"

#include <gtest/gtest.h>

namespace {

/// Everybody has a slot and strength, and nobody is left out of the lineup.
void expectEnemies(const std::vector<Wave>& waves, size_t least, const std::string& where) {
    EXPECT_GE(waves.size(), least) << where;
    for (const Wave& wave : waves) {
        int enemies = 0;
        for (const auto& fighter : wave) {
            if (!fighter) continue;
            ++enemies;
            const HeroTable& hero = fighter->hero;
            EXPECT_TRUE(hero.heroLv > 0 && hero.heroStar > 0 && hero.atkCof > 0 && hero.hpCof > 0 &&
                        hero.skillLv[0] > 0)
                << where;
        }
        EXPECT_GT(enemies, 0) << where;
    }
}

} // namespace

TEST(Stages, HaveEnemiesEverywhere) {
    for (const Combat& combat : CombatDM::getAll()) {
        std::string id = std::to_string(combat.combatId);
        expectEnemies(CombatDM::getCombatFighters(VIEW_FOR_CHAPTER, combat.combatId), 1, id);
        if (!combat.isElite()) continue;
        expectEnemies(CombatDM::getCombatFighters(VIEW_FOR_ELITE, combat.combatId), 3, id + " elite");
        expectEnemies(CombatDM::getCombatFighters(VIEW_FOR_PURGATORY, combat.combatId), 3, id + " purgatory");
        EXPECT_EQ(CombatDM::getElites()[static_cast<size_t>(combat.eliteIndex)], &combat);
    }
    for (const Manor& manor : ManorDM::getAllManors())
        expectEnemies(ManorDM::getFighters(manor.manorId), 3, manor.manorName);
    for (int mode = VIEW_FOR_YANWU_MUREN; mode <= VIEW_FOR_BAGUA_EARTH; ++mode) {
        auto trials = TrialDM::getData(static_cast<BattleMode>(mode));
        EXPECT_EQ(trials.size(), 4) << mode;
        for (const TrialDM::Trial& trial : trials)
            expectEnemies(TrialDM::getFighters(static_cast<BattleMode>(mode), trial.id),
                          TrialDM::isDrill(static_cast<BattleMode>(mode)) ? 1 : 3, trial.name);
    }
}

TEST(Stages, FollowOneAnother) {
    const Combat* second = CombatDM::getElitesByChapter(1)[1];
    EXPECT_EQ(CombatDM::getLastEliteInChapter(*second)->combatId, 101);
    EXPECT_EQ(CombatDM::getLastEliteInChapter(*CombatDM::getElitesByChapter(2)[0]), nullptr);
    EXPECT_EQ(CombatDM::getGameLastCombat()->sectionId, CombatDM::getChapterNum());
    EXPECT_EQ(CombatDM::getById(999999), nullptr);
    EXPECT_TRUE(CombatDM::getCombatsByChapter(99).empty());
    EXPECT_EQ(CombatDM::getChapterLevelLimit(4), 10);
    EXPECT_EQ(CombatDM::getChapterLevelLimit(12), 0);
}

TEST(Stages, KnowTheirSkillsAndPrices) {
    struct {
        int quality, index, heroLv, level;
    } cases[] = {{2, 3, 50, 0}, {4, 4, 35, 0}, {0, 1, 12, 0}, {3, 3, 45, 25}, {1, 1, 7, 7}};
    for (const auto& each : cases)
        EXPECT_EQ(EnemyDM::getSkillLevel(each.quality, each.index, each.heroLv), each.level);

    session<Lord>().vip = 0;
    EXPECT_EQ(TowerDM::getData(1, 29).coin, 10000);
    EXPECT_EQ(TowerDM::getData(1, 30).coin, 10240);
    EXPECT_EQ(TowerDM::getData(2, 29).coin, 13571);
    EXPECT_EQ(TowerDM::getData(16, 29).coin, 0);
    EXPECT_EQ(TrialDM::getTip(TrialDM::getOpenData(VIEW_FOR_BAGUA_GOLD).days), "一 五 六 七 ");
}
