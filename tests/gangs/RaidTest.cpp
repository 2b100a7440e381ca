#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "kit/UIView.h"
#include "player/gangs/GangCombatBO.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/GangRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

class RaidTest : public Play {
protected:
    /// As a member of a gang, before its raid chapters.
    void enter(GangOffice official = OFFICIAL_MASTER) {
        Value& lord = server.world.lord();
        lord.set("level", 50).set("partyId", 1001).set("combat", 815).set("ingot", 50);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", 60).set("star", 5);
        Value me = Value::record({{"lordId", lord["lordId"]}, {"lordName", lord["nick"]}});
        Value gang = Value::record({{"partyId", 1001}, {"partyName", "桃园义盟"}, {"gangAllActive", 9000}});
        gang.set("lordList", Value::list({me.set("official", official)}));
        server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
        start();
        enterGame();
        ManagerRequest::requestGetPartyList({}, 0);
        UIDirector::pushUI(make<UIView>("GangMainView"), UIDirector::UI_LEVEL_SECOND);
        Doors::open("PartyCombatDlg");
        play("see title_gonghui_raid.png; wait 1");
    }
    void enterMaps() { play(FirstEntrance + std::string("; see 战利品; wait 1")); }
    /// From a city's sheet into the battle, with the first heroes.
    void begin() {
        play("btn_continue_normal.png; wait 1; r_liubei.png; wait 0.6; r_weiyan.png; wait 0.6; r_zhangfei.png; "
             "wait 0.6; r_taisc.png; wait 0.6");
        setOut();
    }
    void awaitEnd() {
        watchUntil("确定");
        play("wait 1");
    }

    static constexpr const char* FirstEntrance = "进入#1";
    static constexpr const char* CloseSheet = "aside; wait 1; ";
};

} // namespace

TEST_F(RaidTest, WhatACityHasLostStaysLost) {
    enter();
    enterMaps();
    play("小乔讨伐战; see 第1队/共3队; wait 1");
    begin();
    int64_t start = Clock::now();
    awaitEnd();
    EXPECT_LT(Clock::now() - start, 115) << "All waves share one clock.";
    EXPECT_EQ(asked("combatHp")["group"], 1);
    Value end = asked("endGangCombat");
    EXPECT_EQ(end["group"], 2);
    EXPECT_EQ(end["result"], 2);
    EXPECT_EQ(end["enemy"][0][0], 1005);
    EXPECT_EQ(end["enemy"][5], Value::parse("[0,0]"));
    int64_t left = 0;
    for (const Value& enemy : end["enemy"].items()) left += enemy[1].toInt();
    // The wounded first wave, and what the second one has lost.
    play("see 贡献伤害; see " + std::to_string(81400 + 180000 - left) + "; 确定; wait 1");
    EXPECT_EQ(screen(), "ChoseLevelView");
    EXPECT_TRUE(SceneQuery::has("1/2"));
    play("小乔讨伐战; see 第2队/共3队; wait 1; btn_continue_normal.png; wait 1");
    EXPECT_EQ(session<GangSiege>().groups[1][0]->hero.heroHp, end["enemy"][0][1].toInt());
}

TEST_F(RaidTest, TheBossFallsLast) {
    enter();
    enterMaps();
    play("马超决战; see 请先攻克前面的城池; wait 2");
    Value cities = server.world.answer("getRaidData")["combats"];
    for (Value city : cities.items()) city.set("progress", 1);
    Value boss = Value::record({{"combatId", 7007}, {"progress", 0.9}, {"group", 3}});
    Value guards = Value::parse("[[1,1005,51,4,20,20,20,20,0,4,40,40,40,40,0,60000,3],"
                                "[2,11,51,4,20,20,20,20,0,4,40,40,40,40,8000,600000,3]]");
    cities.push(boss.set("enemyList", guards));
    play("btn_return_normal.png; wait 1");
    enterMaps();
    play("马超决战; wait 1");
    begin();
    awaitEnd();
    EXPECT_EQ(asked("endGangCombat")["result"], 1);
    EXPECT_EQ(asked("endGangCombat")["enemy"][1], Value::parse("[11,0]"));
    play("see 8000; 确定; wait 1; 马超决战; see 该关卡已经通关; wait 1; btn_continue_normal.png; "
         "see 该关卡已经通关");
}

TEST_F(RaidTest, ASiegeIsOverAfterTheLastGroupSent) {
    enter();
    Value guards = Value::parse("[[1,1005,51,4,20,20,20,20,0,4,40,40,40,40,1000,60000,1],"
                                "[1,11,51,4,20,20,20,20,0,4,40,40,40,40,1000,60000,2]]");
    Value cities = server.world.answer("getRaidData")["combats"];
    for (Value city : cities.items())
        if (city["combatId"] == 7003) city.set("group", 1).set("enemyList", guards);
    enterMaps();
    play("小乔讨伐战; wait 1");
    begin();
    awaitEnd();
    EXPECT_EQ(asked("endGangCombat")["group"], 2);
    EXPECT_EQ(asked("endGangCombat")["result"], 1);
}

TEST_F(RaidTest, OneMemberFightsAtATime) {
    enter();
    enterMaps();
    play("drag 900,300 200,300; see 还不能挑战第8章; wait 2");
    play("法正讨伐战; see 夏侯霜; see 正在战斗; wait 1; btn_continue_normal.png; see 有军团成员正在挑战; "
         "wait 2");
    server.world.answer("getCombatData", Value::record({{"combatId", 7005}})).set("state", 0);
    play("wait 10");
    EXPECT_FALSE(SceneQuery::has("夏侯霜")) << "The sheet follows what happens there.";
    server.world.answer("getRaidData").set("times", 0);
    play(CloseSheet + std::string("btn_return_normal.png; wait 1"));
    enterMaps();
    play("小乔讨伐战; wait 1; btn_continue_normal.png; see 今日挑战次数已用完; wait 2");
    EXPECT_EQ(asked("prepareGangCombat")["combatId"], 7005);
}

TEST_F(RaidTest, TheNewDayBringsNewFights) {
    server.world.answer("getRaidData").set("times", 0);
    enter();
    enterMaps();
    play("see 0/2");
    server.world.answer("getRaidData").set("times", 2);
    Clock::pass(24 * 3600);
    play("wait 75; see 2/2");
}

TEST_F(RaidTest, WhoDalliesIsCalledBack) {
    enter();
    enterMaps();
    play("孙权讨伐战; wait 1");
    begin();
    Clock::pass(300);
    play("see 战斗超时; wait 100; 确定; wait 1");
    EXPECT_FALSE(asked("endGangCombat"));
    EXPECT_EQ(screen(), "ChoseLevelView");
}

TEST_F(RaidTest, OfficersOpenChapters) {
    enter();
    play("重置#1; see 是否消耗8000军团活跃重置第7章; wait 1; 确定; see 0/100; wait 1");
    play("重置#1; wait 1; 确定; see 军团活跃不足; wait 1; 取消; wait 1; drag 400,200 400,500; wait 1; 开启; "
         "see 第10章; wait 1; 取消; wait 1");
    EXPECT_EQ(asked("openGangRaid")["type"], 1);
    EXPECT_EQ(session<Gang>().gangAllActive, 1000);
}

TEST_F(RaidTest, AnAdvantageIsDrawnForNothingThenForIngots) {
    enter(OFFICIAL_MEMBER);
    EXPECT_FALSE(SceneQuery::has("重置"));
    play("进入#1; see 战利品; wait 1; 刷新增益; see 免费刷新次数: 2; wait 1");
    auto draw = [this] { play("刷新增益; wait 1"); };
    draw();
    draw();
    EXPECT_EQ(session<Lord>().ingot, 50);
    double price = GangCombatBO::getRefreshPrice();
    draw();
    play("see 是否花费; 确定; wait 1");
    EXPECT_EQ(session<Lord>().ingot, 50 - price);
    play("aside; see " + GangCombatDM::getBuffInfo(session<GangBuff>().bufferId).bufferName + "; 刷新增益");

    Value& tomorrow = server.world.answer("getBuff", Value::record({{"type", 1}}));
    tomorrow.set("buffer", Value::list()).set("refreshCount", 0).set("free", 1);
    ManagerRequest::requestGetbuff(1);
    play("see 免费刷新次数: 1; wait 1");
    draw();
    draw();
    play("see 是否花费; 确定; wait 1");
    EXPECT_EQ(session<Lord>().ingot, 50 - 2 * price) << "The first of a new day costs what the first does.";
}

TEST_F(RaidTest, LootIsAppliedForAndHandedOut) {
    enter();
    enterMaps();
    play("战利品; wait 1; 申请#1; wait 1; see 你排在第3位; 申请#1; wait 1; see 改为申请兵书碎片; 确定; wait 1; "
         "see 你排在第2位; 取消申请; wait 1; see 确定放弃申请兵书碎片; 取消; wait 1");
    play("分配#2; wait 1; 诸葛青; see 确定将兵书碎片分配给诸葛青; wait 1; 确定; see 分配成功; wait 2");
    EXPECT_TRUE(SceneQuery::has("你排在第1位"));
    play("btn_close.png; wait 1; 伤害排行; see 第7章伤害; btn_close.png; wait 1; btn_return_normal.png; "
         "wait 1; 分配记录; see 会长手动分配");
}

TEST_F(RaidTest, RankingsTellWhoFoughtAndHow) {
    enter();
    enterMaps();
    play("小乔讨伐战; wait 1; 军团排行; see 小乔讨伐战伤害; see 412080; wait 1");
    server.asked.clear();
    play("wait 20");
    EXPECT_FALSE(asked("getCombatData")) << "Nobody looks at the city now.";
    play("aside; wait 1; 全服排行; see 首次击杀; see 2026年3月1日; wait 1; aside; wait 1");
    server.answerNext("getCombatRank", Value::record({{"data", Value::list()}}));
    play("军团排行; see 暂无排行数据; wait 2");
    Value rival = Value::record({{"combatId", 7003}, {"lordId", 100905}, {"lordName", "上官飞"}});
    Doors::open("GangCombatFormationDlg", rival);
    play("see 上官飞; see r_zhangfei.png");
}
