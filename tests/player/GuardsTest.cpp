#include "engine/world/Clock.h"
#include "player/UserData.h"
#include "player/battle/FightGameBO.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "server/Calendar.h"
#include "tests/player/LoggedIn.h"

namespace {

/// Those who stand in treasure mines.
class GuardsTest : public LoggedIn {
protected:
    static constexpr int64_t Own = 900;

    GuardsTest() {
        server.world.newLord("刘玄德", 2);
        server.world.give(ITEM_TYPE_COIN, 0, 1000000);
        loadVeteran(20);
    }
    void pass(int hours) {
        Clock::pass(hours * Calendar::Hour);
        settle();
    }
    /// A coin mine of the lord's that nobody will find.
    void takeMine() {
        server.world.answer("getMyTreasures")
            .set("treasures", Value::parse(R"([{"treasureId": 900, "oreId": 1, "state": 3, "remainTime": 28800,
                                                "found": 1, "defenders": []}])"));
    }
    const Mine& look() {
        TreasureBO::getMyTreasures({});
        settle();
        return *TreasureBO::getTreasureById(Own);
    }
    void send(size_t heroes) {
        UserData::clearMember(HERO_FIGHT_FOR_ORE_DEF);
        for (int slot = 1; slot <= static_cast<int>(heroes); ++slot)
            UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_ORE_DEF, slot, slot + 1);
        if (look().isMineTreasure())
            TreasureBO::asynChangeLineup(Own, 1, {});
        else
            TreasureBO::asynGarrison(Own, {});
        settle();
    }
};

} // namespace

TEST_F(GuardsTest, DigFromWhenTheyCame) {
    for (size_t first : {0, 1, 6}) {
        takeMine();
        if (first > 0) send(first);
        pass(4);
        send(6);
        pass(2);
        const Mine& mine = look();
        double expected = 4 * TreasureDM::getFactSpeed(mine.ore, first) + 2 * mine.getMySpeed();
        EXPECT_NEAR(mine.getMyTopup(), expected, expected / 100) << first;
    }
}

TEST_F(GuardsTest, DigOnWhereTheClientsClockRanAhead) {
    takeMine();
    send(1);
    Value mine = server.world.answer("getMyTreasures")["treasures"][0];
    mine.set("remainTime", mine["remainTime"].toInt() + 2 * Calendar::Hour);
    pass(8);
    ASSERT_TRUE(TreasureBO::getTreasureById(Own));
    EXPECT_NEAR(double(TreasureBO::getRemainTime(*TreasureBO::getTreasureById(Own))), 2 * Calendar::Hour, 60);
}

TEST_F(GuardsTest, AreSeenAsTheyAre) {
    for (Value hero : server.world.answer("getHeroList")["heroList"].items())
        hero.set("level", 40).set("star", 3);
    load();
    takeMine();
    send(2);
    const MinePost sent = TreasureBO::getTreasureById(Own)->defenders[0], seen = look().defenders[0];
    EXPECT_EQ(seen.heros[1]->heroLv, 40);
    EXPECT_EQ(seen.heros, sent.heros);
    EXPECT_EQ(seen.tactic, sent.tactic);
}

TEST_F(GuardsTest, AndTheirEnemiesKeepTheirWounds) {
    constexpr int64_t WeiYan = 2, ZhaoYun = 3;
    TreasureBO::findTreasure({});
    settle();
    int64_t id = TreasureBO::getTreasures()[0].treasureId;
    auto prepare = [&] {
        TreasureFightBO::asynAttackRecord(id, 1, {});
        settle();
        return FightGameBO::startManager(VIEW_FOR_ORE_ATK, id, Value::record({{"orePosition", 1}}));
    };
    Fight game = prepare();
    TreasureFightBO::asynBeginTreasure(game, {});
    settle();
    Lives guards = {};
    for (size_t slot = 0; slot < guards.size(); ++slot)
        if (const auto& guard = game->groups[0][slot]) guards[slot] = {guard->hero.heroId, slot == 0 ? 0 : 70};
    TreasureFightBO::asynEndTreasure(game, 0, {{{WeiYan, 0}, {ZhaoYun, 500}}}, guards, {{1, 2, 3}, {4, 5, 6}},
                                     {});
    settle();
    game = prepare();
    EXPECT_EQ(game->groups[0][0]->hero.heroHp, 0);
    EXPECT_EQ(game->groups[0][1]->hero.heroHp, 70);
    EXPECT_EQ(TreasureFightBO::getMyAttackHeroHP(WeiYan), 0);
    EXPECT_EQ(TreasureFightBO::getMyAttackHeroHP(ZhaoYun), 500);
    EXPECT_EQ(TreasureFightBO::getAttackRecord().energy[1], 2);
    EXPECT_EQ(TreasureFightBO::getAttackRecord().enemyEnergy[1], 5);
}
