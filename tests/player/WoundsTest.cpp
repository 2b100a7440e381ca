#include "gamedata/battle/Formation.h"
#include "gamedata/heroes/Roster.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "player/trials/TowerBO.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

/// What a fight has left is there in the next one.
class WoundsTest : public LoggedIn {
protected:
    WoundsTest() {
        server.world.newLord("刘玄德", 2);
        server.world.lord().set("coin", 1000000);
        for (int64_t id : {8, 9, 10, 11}) server.world.give(ITEM_TYPE_HERO, id, 1);
        loadVeteran(20);
        lineUp(HERO_FIGHT_FOR_COMBAT, HERO_FIGHT_FOR_PARTY_BOSS);
    }

    void askTower() {
        ManagerRequest::requestGetTowerInfo({});
        settle();
        TowerBO::asynTowerStageInfo(TowerBO::getTowerInfo().towerId, {});
        ManagerRequest::requestTowerHero({});
        settle();
    }
};

} // namespace

TEST_F(WoundsTest, TheTowersFallenStayDown) {
    askTower();
    Fight game = FightGameBO::startManager(VIEW_FOR_TOWER, 1);
    TowerBO::asynBeginTower(game, {});
    settle();
    Lives own = {};
    own[0] = {2, 0}, own[1] = {3, 500};
    TowerBO::asynEndTower(game, 0, own, {}, {}, {});
    settle();
    askTower();
    EXPECT_EQ(TowerBO::getHeroLife(2), 0);
    EXPECT_EQ(TowerBO::getHeroLife(3), 500);
    // The fallen one has no part in the next fight.
    own = {};
    own[1] = {3, 400};
    TowerBO::asynEndTower(game, 0, own, {}, {}, {});
    settle();
    askTower();
    EXPECT_EQ(TowerBO::getHeroLife(2), 0) << "He fell on this run";
    EXPECT_EQ(TowerBO::getHeroLife(3), 400);
}

TEST_F(WoundsTest, AMinesDefendersKeepTheirWounds) {
    TreasureBO::findTreasure({});
    settle();
    int64_t id = TreasureBO::getTreasures()[0].treasureId;
    TreasureFightBO::asynAttackRecord(id, 1, {});
    settle();
    Fight game =
        FightGameBO::startManager(VIEW_FOR_ORE_ATK, id, Value::record({{"orePosition", 1}}));
    TreasureFightBO::asynBeginTreasure(game, {});
    settle();
    const auto& post = TreasureBO::getTreasureById(id)->defenders[0].heros;
    Lives own = {}, enemy = {};
    own[0] = {2, 0}, own[1] = {3, 500};
    for (size_t slot = 0; slot < 6; ++slot)
        if (post[slot]) enemy[slot] = {post[slot]->heroId, slot == 0 ? 0 : 70};
    TreasureFightBO::asynEndTreasure(game, 0, own, enemy, {{1, 2, 3}, {4, 5, 6}}, {});
    settle();
    TreasureFightBO::asynAttackRecord(id, 1, {});
    settle();
    Wave met = TreasureFightBO::getEnemies(id, 1);
    EXPECT_EQ(met[0]->hero.heroHp, 0);
    EXPECT_EQ(met[1]->hero.heroHp, 70);
    EXPECT_EQ(TreasureFightBO::getMyAttackHeroHP(2), 0);
    EXPECT_EQ(TreasureFightBO::getMyAttackHeroHP(3), 500);
    EXPECT_EQ(TreasureFightBO::getAttackRecord().energy[1], 2);
    EXPECT_EQ(TreasureFightBO::getAttackRecord().enemyEnergy[1], 5);
}

TEST_F(WoundsTest, TheLordsOwnGuardsStandThereAsTheyAre) {
    TreasureBO::findTreasure({});
    settle();
    int64_t id = TreasureBO::getTreasures()[0].treasureId;
    for (Value mine : server.world.answer("getMyTreasures")["treasures"].items())
        mine.set("state", Mine::Held).set("defenders", Value::list()).set("remainTime", 28800);
    for (Value hero : server.world.answer("getHeroList")["heroList"].items()) hero.set("level", 40).set("star", 3);
    load();
    TreasureBO::getMyTreasures({});
    settle();
    UserData::clearMember(HERO_FIGHT_FOR_ORE_DEF);
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ORE_DEF, 2, 3);
    UserData::updateDefaultSkillOrder(HERO_FIGHT_FOR_ORE_DEF, 2);
    TreasureBO::asynGarrison(id, {}, {});
    settle();
    const MinePost before = TreasureBO::getTreasureById(id)->defenders[0];
    ASSERT_TRUE(before.heros[1]);
    TreasureBO::getMyTreasures({});
    settle();
    const MinePost after = TreasureBO::getTreasureById(id)->defenders[0];
    ASSERT_TRUE(after.heros[1]);
    EXPECT_EQ(after.heros[1]->heroLv, before.heros[1]->heroLv);
    EXPECT_EQ(after.heros[1]->heroStar, before.heros[1]->heroStar);
    EXPECT_EQ(after.tactic, before.tactic);
}
