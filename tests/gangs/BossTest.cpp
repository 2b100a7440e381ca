#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "gangs/UnionBalanceDlg.h"
#include "player/UserBO.h"
#include "player/battle/FightGameBO.h"
#include "player/gangs/PartyBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "protocol/requests/BossRequests.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

class BossTest : public Play {
protected:
    /// As a member of a gang, with heroes of some level, before its activities.
    void enter(int heroLevel = 80, GangOffice official = OFFICIAL_MASTER) {
        Value& lord = server.world.lord();
        lord.set("level", 50).set("partyId", 1001).set("vigor", 20);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", heroLevel).set("star", 5);
        Value me = Value::record({{"lordId", lord["lordId"]}, {"lordName", lord["nick"]}});
        Value gang = Value::record({{"partyId", 1001}, {"partyName", "桃园义盟"}});
        gang.set("lordList", Value::list({me.set("official", official)}));
        server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
        start();
        enterGame();
        UIDirector::pushUI(Doors::make("GangMainView"), UIDirector::UI_LEVEL_SECOND);
        play("wait 1; fun_3.png; wait 1");
    }
    void openBosses() { play("gangActive1.png; wait 1; info_bg_6.png; wait 1"); }
    /// From the lineup to the button that leads away.
    void fight(const std::string& leave) {
        play("wait 1; r_liubei.png; wait 0.6; r_weiyan.png; wait 0.6; r_zhangfei.png; wait 0.6; r_taisc.png; "
             "wait 0.6");
        setOut();
        watchUntil(leave);
    }
    Value theBoss() { return server.world.answer("getCaptureBoss")["data"][0]; }
};

} // namespace

TEST_F(BossTest, StolenGrainIsFoughtForOnceByEachMember) {
    enter();
    PartyBO::partyContribute(1, {});
    play("wait 4; guide; see 是否邀请军团成员一起夺回; wait 1; 确定; see 邀请已发送到军团聊天频道; wait 2");
    int64_t raid = session<Lord>().captureId;
    EXPECT_EQ(asked("sendChat")["data"]["msg"]["captureData"]["captureBattleId"], raid);

    double coins = session<Lord>().coin;
    int64_t vigor = UserBO::getVigor();
    play("capture2.png; see 每位成员只能挑战一名盗贼; wait 1; 确定");
    fight("btn_continue_normal.png");
    EXPECT_EQ(asked("endPartyCapture")["captureIndex"], 2);
    EXPECT_EQ(asked("endPartyCapture")["star"], 3);
    EXPECT_EQ(session<Lord>().coin, coins + 5000);
    EXPECT_EQ(UserBO::getVigor(), vigor - 1);
    play("wait 3; btn_continue_normal.png; wait 1");
    EXPECT_EQ(screen(), "PartyActiveView");

    play("gangActive1.png; wait 1; 夺粮; wait 1; capture1.png; see 你已经参加过本次夺粮了; wait 2; 战斗记录; "
         "see icon_success.png; wait 1; btn_close.png; wait 1; 邀请团友; see 取消");
    Clock::pass(4 * 3600);
    play("see 时间到，夺粮事件已结束; wait 2");
    for (const char* words : {"战斗记录", "取消"})
        EXPECT_FALSE(SceneQuery::has(words)) << "The dialog goes with the raid, and so does its question.";
    play("夺粮; see 当前没有夺粮事件");
}

TEST_F(BossTest, AMemberCallsForHelpInTheChat) {
    enter();
    play(
        "btn_return_normal.png; wait 1; btn_return_normal.png; wait 1; btn_7_normal.png; wait 1; 军团; wait 1");
    server.world.answer("getPartyCapture") =
        Value::record({{"time", 900}, {"status", Value::list({1, 3, 2})}, {"lordId", 100231}});
    play("军粮夺还战; see 通关奖励; wait 1; capture1.png; see 其他成员正在挑战这名盗贼; wait 2");
    EXPECT_FALSE(SceneQuery::has("邀请团友")) << "Only the owner calls the gang.";

    server.answerNext("beginPartyCapture", Value::record({{"result", 2}}));
    play("capture2.png; wait 1; r_liubei.png; wait 1; btn_fight_normal.png; wait 1; 确定; "
         "see 此处军粮正在战斗中或已被夺回; wait 2");
    EXPECT_EQ(UserBO::getVigor(), 20);
    EXPECT_EQ(UIDirector::getCurUILevel(), UIDirector::UI_LEVEL_TOP) << "Back where the call was heard.";
}

TEST_F(BossTest, TheBossIsWornDownFightByFight) {
    enter();
    openBosses();
    play("boss_sleep.png; see 是否召唤南蛮王1; wait 1; 确定; wait 1; 重置; see 重置次数已用完; wait 2");
    // He closed the game in the midst of a fight.
    theBoss().set("lordId", session<Lord>().lordId).set("busyUntil", Clock::now() + 500);
    play("boss_normal.png");
    fight("确定");
    int64_t left = asked("endCaptureBoss")["bossHp"].toInt(), all = theBoss()["totalHp"].toInt();
    EXPECT_LT(left, all);
    EXPECT_EQ(asked("endCaptureBoss")["star"], 0);
    EXPECT_EQ(PartyBossBO::getFightBoss()->hp, left);
    Value ranked = findEntry(server.world.answer("getPartyBossRank")["data"], "lordId", session<Lord>().lordId);
    EXPECT_EQ(ranked["heroList"].size(), 4) << "The ranking shows who fought, not his strongest six.";
    play("wait 1; see 贡献伤害; see " + std::to_string(all - left) + "; 确定; wait 1");
    EXPECT_EQ(screen(), "PartyActiveView");
    play("boss_normal.png; see 挑战冷却中; wait 2");

    // The others have done their share by now.
    theBoss().set("hp", all - 1);
    Clock::pass(60);
    play("wait 1; boss_normal.png; wait 1; see 已阵亡");
    server.world.answer("getCaptureHeroList").set("data", Value::list());
    play("btn_return_normal.png; wait 1; boss_normal.png");
    fight("确定");
    EXPECT_EQ(asked("endCaptureBoss")["bossHp"], 0);
    play("wait 1; 确定; see boss_sleep.png; wait 1; btn_close.png; wait 1");

    play("战利品; wait 5");
    Value(server.world.answer("getCaptureBossAwardList")["data"][0]).set("lordId", 7).set("nick", "公孙婉");
    play("p_skill_bag.png#1; see 奖励已被领取; see 公孙婉获得了; wait 2; p_skill_bag.png#1; wait 1");
    EXPECT_EQ(asked("getCaptureBossAward")["index"], 2);
    play("确定; wait 1; see 南宫云获得了; p_skill_bag.png#1; see 你已经领取过奖励了; wait 2");
    server.world.answer("getCaptureBossAwardList") = Value::record({{"result", 0}});
    ManagerRequest::requestGetCaptureBossAwardList({});
    play("wait 1; p_skill_bag.png#1; see 你已经领取过奖励了");
}

TEST_F(BossTest, OnlyOfficersCallABoss) {
    enter(80, OFFICIAL_MEMBER);
    Value second = findEntry(server.world.answer("getCaptureBoss")["data"], "bossId", 202);
    second.set("status", 2);
    openBosses();
    play("boss_sleep.png; see 只有会长和长老可以召唤; wait 2; boss_lock.png; wait 1");
    EXPECT_FALSE(PartyBossBO::getFightBoss()) << "The others aren't open, whatever a server says.";
    theBoss().set("status", 2).set("lordId", 7);
    play("btn_close.png; wait 1; aside; wait 1");
    openBosses();
    play("see fighting.png");
    theBoss().set("lordId", 0);
    play("boss_normal.png; see 其他成员正在挑战，请稍候再来; wait 2");
    EXPECT_FALSE(SceneQuery::has("fighting.png")) << "Whoever asks hears that the fight is over.";
    EXPECT_FALSE(asked("callCaptureBoss"));
}

TEST_F(BossTest, WhoCallsTooLateSeesWhomAnotherHasCalled) {
    enter();
    openBosses();
    theBoss().set("status", 2);
    server.world.answer("getCaptureBoss").set("callBoss", 0);
    play("boss_sleep.png; see 是否召唤南蛮王1; wait 1; 确定; see boss_normal.png");
    EXPECT_EQ(PartyBossBO::getCallBoss(), 0);
}

TEST_F(BossTest, WhoSetsOutTooLateSeesThatTheBossHasFallen) {
    enter();
    openBosses();
    play("boss_sleep.png; wait 1; 确定; wait 1; boss_normal.png; wait 1; r_liubei.png; wait 1");
    theBoss().set("hp", theBoss()["totalHp"]).set("status", 1);
    play("btn_fight_normal.png; wait 1; 确定; see 其他成员正在挑战; see boss_sleep.png");
}

TEST_F(BossTest, EachRankingTellsOfItsOwnBoss) {
    enter();
    openBosses();
    play("排行榜; see 1小时23分钟45秒; wait 1; 军团伤害; see 伤害:; see 阵容; wait 1; 全服伤害; see 司马煜; "
         "wait 1");
    EXPECT_FALSE(SceneQuery::has("慕容白"));
    server.answerNext("getServerBossRank", Value::record({{"data", Value::list()}}));
    play("btn_prev_normal.png#2; see 南蛮王2; see 暂无排行数据");
    EXPECT_EQ(asked("getServerBossRank")["bossId"], 202);
}

TEST_F(BossTest, NoDamageIsTooSmallToBeSeen) {
    enter();
    const struct {
        double share;
        const char* words;
    } cases[] = {
        {0, "+0.00%"}, {0.00005, "+0.01%"}, {0.0705, "+7.05%"}, {0.123456, "+12.35%"}, {1, "+100.00%"}};
    for (auto [share, words] : cases) {
        auto dialog = make<UnionBalanceDlg>(std::make_shared<FightGame>(), 1, share, 5);
        dialog->open();
        play("wait 1");
        EXPECT_TRUE(SceneQuery::has(words)) << words;
        dialog->close();
    }
}
