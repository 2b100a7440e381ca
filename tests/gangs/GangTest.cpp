#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "player/UserInfo.h"
#include "player/gangs/GangCampBO.h"
#include "player/gangs/PartyBO.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

constexpr int64_t GangId = 1001, Master = 100231, Elder = 100232, Other = 100234;

class GangTest : public Play {
protected:
    void enter() {
        server.world.lord().set("level", 40);
        start();
        enterGame();
        UIDirector::pushUI(Doors::make("GangMainView"), UIDirector::UI_LEVEL_SECOND);
        play("wait 1");
    }
    /// "桃园义盟", as the server tells of it to whoever joins.
    Value theGang() {
        return server.world.answer("partyApply", Value::record({{"partyId", GangId}}))["partyInfo"];
    }
    /// In the gang of 夏侯霜, who is an elder where the player is the master.
    void enterGang(GangOffice office) {
        Value& lord = server.world.lord();
        server.world.answer("getPartyList") = Value::record({{"partyInfo", theGang()}});
        member(lord["lordId"].toInt()).set("official", office);
        if (office == OFFICIAL_MASTER) member(Master).set("official", OFFICIAL_ELDER);
        // Thieves who are about already keep others away.
        lord.set("partyId", GangId).set("captureId", 7);
        enter();
    }
    Value member(int64_t lordId) {
        return findEntry(server.world.answer("getPartyList")["partyInfo"]["lordList"], "lordId", lordId);
    }
};

} // namespace

TEST_F(GangTest, AStrangerFindsAGang) {
    Value first = server.world.answer("getPartyList")["partyList"][0];
    first.set("limitLevel", 41);
    enter();
    play("立即加入; see 主公等级不足; wait 2");
    EXPECT_FALSE(asked("partyApply"));

    play("寻找军团; wait 1; 搜 索; see 请输入军团ID; wait 2; box 搜 索; write 1 0 a; 搜 索; "
         "see 军团ID只能为数字; wait 2");
    play("box 搜 索; write 10; 搜 索; see 不存在该军团; wait 2; box 搜 索; write 001002; 搜 索; see 铜雀台; "
         "wait 1");
    EXPECT_EQ(asked("getPartyList")["partyId"], "001002") << "As it was typed";
    play("box 搜 索; write 0; enter; see 不存在该军团; wait 2");
    EXPECT_FALSE(SceneQuery::has("铜雀台")) << "No gang has that number.";
    play("box 搜 索; write 1002; 搜 索; see 铜雀台; wait 1");

    play("申请加入; wait 1; box 申 请; write 在下云游四方; 申 请; see 申请成功，等待审核; wait 2");
    EXPECT_EQ(asked("partyApply")["applyDesc"], "在下云游四方");
    play("申请加入; wait 1; box 申 请; title_ask_join.png; 申 请; wait 3");
    EXPECT_EQ(asked("partyApply")["applyDesc"], "你好，我想加入军团") << "Who writes nothing greets.";
    EXPECT_EQ(session<Lord>().partyId, 0);

    first.set("limitLevel", 40);
    play("btn_return_normal.png; wait 1");
    UIDirector::pushUI(Doors::make("GangMainView"), UIDirector::UI_LEVEL_SECOND);
    play("立即加入; see 加入军团成功; see 军团大厅; see 同生共死");
    EXPECT_EQ(session<Lord>().partyName, "桃园义盟");
    EXPECT_FALSE(SceneQuery::has("修 改")) << "Only officers write the notice.";
}

TEST_F(GangTest, AGangIsFounded) {
    server.world.lord().set("ingot", 999);
    enter();
    play("创建军团; wait 1; 创 建; see 请填写军团名称; wait 2; box 创 建; write 凌云阁; enter; see 钻石不足; "
         "wait 2; box 创 建; write 凌云阁天下第一; 创 建; see 军团名称不能超过6个字; wait 2");
    EXPECT_FALSE(asked("partyCreate"));

    session<Lord>().ingot = 1000;
    server.world.lord().set("ingot", 1000);
    play("box 创 建; write 凌 云 阁; 修 改; wait 1; drag 600,200 600,400; wait 1; 20.png; wait 1; 创 建; "
         "wait 1; 确定; see 创建军团成功; see 军团大厅; see 凌云阁; see 20.png");
    EXPECT_EQ(asked("partyCreate")["partyName"], "凌云阁");
    EXPECT_EQ(session<Lord>().ingot, 0);
    EXPECT_EQ(PartyBO::getMyOfficial(), OFFICIAL_MASTER);
}

TEST_F(GangTest, OfficersWriteTheNoticeAndSetWhoMayJoin) {
    enterGang(OFFICIAL_ELDER);
    play("修 改; wait 1; box 确认修改; write  有福 同享; 确认修改; see 修改成功; wait 2; see 有福同享");
    EXPECT_EQ(asked("partyOperate")["declaration"], "有福同享");
    server.answerNext("partyOperate", 202);
    play("修 改; wait 1; box 确认修改; write 有难同当; 确认修改; wait 3; see 有难同当; btn_close.png; wait 1; "
         "see 有福同享");

    // Back from 18 to the highest level, and once round the conditions.
    play("1.png; wait 1; btn_prev_normal.png#3; wait 0.2; see 80; btn_prev_normal.png#2; see 需要验证信息加入; "
         "btn_prev_normal.png#2; btn_prev_normal.png#2; "
         "see 所有人都可以加入; btn_prev_normal.png#1; 确认修改; wait 3");
    EXPECT_EQ(session<Gang>().limit, 3);
    EXPECT_EQ(session<Gang>().limitLevel, 80);
}

TEST_F(GangTest, TheMasterGovernsAndHandsOver) {
    enterGang(OFFICIAL_MASTER);
    play("军团大厅; wait 1; 申请; wait 1; 上官飞; wait 1; 拒 绝; wait 1; 公孙婉; wait 1; 同 意; see 8/50人; "
         "wait 1");
    EXPECT_TRUE(session<Gang>().applicants.empty());
    EXPECT_EQ(session<Gang>().lordList.back().lord.lordName, "公孙婉");

    play("成员; wait 1; 诸葛青; wait 1; see 降为成员; 逐出军团; wait 1");
    server.answerNext("partyLordGovern", 253);
    play("确定; wait 1; see 是否确认将玩家诸葛青逐出军团; wait 2; 确定; see 操作成功; see 7/50人; wait 2");
    EXPECT_FALSE(member(Elder));

    play("夏侯霜; wait 1; 升为会长; wait 1; 确定; see 操作成功; wait 2");
    EXPECT_EQ(screen(), "GangMainView") << "The hall is left by who has no say any more.";
    EXPECT_EQ(PartyBO::getMasterNick(), "夏侯霜");
    EXPECT_FALSE(SceneQuery::has("修 改"));
}

TEST_F(GangTest, WhoComesTooLateSeesHowThingsStand) {
    Value gang = theGang();
    enter();
    play("see 立即加入");
    // Officers elsewhere have accepted him.
    server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
    member(session<Lord>().lordId).set("official", OFFICIAL_ELDER);
    play("立即加入; see 军团大厅; wait 2; 军团大厅; wait 1; 申请; wait 1");

    server.world.answer("getPartyApplyList").set("lordList", Value::list());
    play("公孙婉; wait 1; 同 意; see 该玩家未申请; btn_close.png; see 暂无入团申请; 成员; wait 1");
    // Others have sent him away.
    server.world.answer("getPartyList") = Value::record({{"partyList", Value::list()}});
    play("领取; see 还没有军团");

    // He is accepted while he is asked whether to found one.
    session<Lord>().ingot = 1000;
    play("创建军团; wait 1; box 创 建; write 凌云阁; 创 建; wait 1; see 确定创建军团吗");
    server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
    session<Lord>().partyId = gang["partyId"].toInt();
    play("see 军团大厅; wait 1");
    EXPECT_FALSE(SceneQuery::has("确定创建军团吗"));

    // He is sent away while he is in one of its rooms.
    for (const char* room : {"军机营地; wait 1; see 派出武将", "军团大厅; wait 1", "军团贡献; wait 1"}) {
        play(room);
        server.world.answer("getPartyList") = Value::record({{"partyList", Value::list()}});
        session<Lord>().partyId = 0;
        play("see 还没有军团; wait 1");
        EXPECT_FALSE(SceneQuery::has("派出武将"));
        server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
        session<Lord>().partyId = gang["partyId"].toInt();
        play("see 军团大厅; wait 1");
    }
}

TEST_F(GangTest, WhoWasAcceptedMeanwhileIsLetInAtOnce) {
    start();
    enterGame();
    server.world.answer("getPartyList") = Value::record({{"partyInfo", theGang()}});
    UIDirector::pushUI(Doors::make("GangMainView"), UIDirector::UI_LEVEL_SECOND);
    play("see 军团大厅; wait 3");
    EXPECT_EQ(timesAsked("getPartyList"), 1) << "For a second answer he would wait in the dark.";
}

TEST_F(GangTest, WhoWasSentAwayStandsBeforeTheGate) {
    enterGang(OFFICIAL_MEMBER);
    play("军团贡献; wait 1");
    server.world.answer("getPartyList") = Value::record({{"partyList", Value::list()}});
    server.answerNext("partyContribute", 500);
    play("kowtow1.png; see 还没有军团");
}

TEST_F(GangTest, AnEldersSayEndsAtOtherElders) {
    enterGang(OFFICIAL_ELDER);
    member(Master).set("power", 0);
    play("军团大厅; wait 1; 夏侯霜; wait 1; 诸葛青; wait 1");
    EXPECT_FALSE(SceneQuery::has("逐出军团"));
    play("drag 500,100 500,300; wait 1; drag 500,100 500,300; wait 1; 司马煜; wait 1; see 逐出军团");
    EXPECT_FALSE(SceneQuery::has("升为长老"));
    play("逐出军团; wait 1; 确定; see 操作成功; wait 2");
    EXPECT_FALSE(member(Other));
}

TEST_F(GangTest, GiftsOfPowerGoBothWaysUntilTheyAreUsedUp) {
    theGang().set("givePowerCount", 19);
    enterGang(OFFICIAL_MEMBER);
    play("军团大厅; wait 1; see 今日可赠送:1; 夏侯霜; wait 1");
    EXPECT_FALSE(SceneQuery::has("逐出军团"));
    int64_t power = UserInfo::getPower();
    play("领取; see 军粮领取成功; see 今日可领取:9; wait 2; 赠送; see 军粮赠送成功; see 今日可赠送:0; wait 2; "
         "赠送; see 今日赠送次数已用完");
    EXPECT_EQ(UserInfo::getPower(), power + 4);
}

TEST_F(GangTest, ANewDayBringsNewGifts) {
    Value gang = theGang();
    gang.set("givePowerCount", 20);
    enterGang(OFFICIAL_MEMBER);
    play("军团大厅; wait 1; see 今日可赠送:0");
    gang.set("givePowerCount", 0);
    Clock::pass(24 * 3600);
    play("wait 75; see 今日可赠送:20");
}

TEST_F(GangTest, TheDailyBoardLeadsToAllOfTheGang) {
    server.world.answer("getDayActive") = Value::parse(R"({"dayActives":[{"activeId":15,"status":0}]})");
    enterGang(OFFICIAL_MEMBER);
    play("btn_return_normal.png; wait 1; btn_everyday_normal.png; wait 1; 前往; wait 1");
    constexpr std::pair<const char*, const char*> Tiles[] = {{"fun_1.png", "GangFunView"},
                                                             {"fun_2.png", "PartyContributeView"},
                                                             {"fun_3.png", "PartyActiveView"},
                                                             {"fun_4.png", "GangShopView"}};
    for (auto [tile, opened] : Tiles) {
        play(tile + std::string("; wait 1"));
        EXPECT_EQ(screen(), opened);
        play("btn_return_normal.png; wait 1");
    }
    play("btn_return_normal.png; wait 1; see 军机使者");
}

TEST_F(GangTest, OneOfferingADay) {
    const Value& me = server.world.lord().set("coin", 20000).set("ingot", 49);
    findEntry(theGang()["lordList"], "lordId", me["lordId"]).set("contribute", 4321);
    enterGang(OFFICIAL_MEMBER);
    play("军团贡献; wait 1; kowtow2.png; see 钻石不足，无法贡献; wait 2; kowtow1.png; see 军团经验增加50; "
         "see 军粮*30; wait 1; aside; wait 1; kowtow3.png; see 今日已经贡献过了; wait 2; "
         "btn_return_normal.png; see 9050/10000; 军团大厅; wait 1; "
         "drag 500,100 500,300; wait 1; drag 500,100 500,300; see 4371");
    EXPECT_EQ(session<Lord>().coin, 0);
    EXPECT_EQ(session<Lord>().partyCoin, 20);
}

TEST_F(GangTest, HeroesStandGuardInTheCamp) {
    enterGang(OFFICIAL_MEMBER);
    size_t heroes = session<Roster>().heroes.size();
    const std::string sendFirst =
        "派出武将; wait 1; r_zhangfei.png; see 至少需要在营地防守30分钟; wait 1; 确定; see 1/2; wait 1; ";
    play("军机营地; wait 1; see 0/2; " + sendFirst);
    Clock::pass(20 * 60);
    play("see 0小时20分钟; wait 1; 归营; see 驻守武将驻守未满30分钟; wait 2");
    EXPECT_EQ(GangCampBO::getHeroCanUp().size(), heroes - 1);
    Clock::pass(10 * 60);
    play("归营; see 0/2; wait 1; " + sendFirst);

    play("infoBg1.png; wait 1; r_liubei.png; wait 1; 确定; see 2/2; wait 1; 派出武将; see 派出武将已达上限; "
         "wait 2; 所有武将; wait 1; see 南宫云; 我的武将; btn_close.png; wait 1");
    Value(server.world.answer("partyLordHero")["partyLordHero"][1]).set("since", Clock::now() - 75 * 60);
    play("军机营地; wait 1; see 1小时15分钟");
    int64_t guard = GangCampBO::getCamp()[1].heroId;
    double coins = session<Lord>().coin, earned = GangCampBO::getCamp()[1].coin;
    EXPECT_GT(earned, 100);
    play("归营; see 1/2");
    EXPECT_EQ(session<Lord>().coin, coins + earned);
    EXPECT_EQ(asked("partyHeroUp")["heroId"], guard);
    EXPECT_EQ(asked("partyHeroUp")["postion"], 0);

    play("所有武将; wait 1; 诸葛青; wait 2");
    EXPECT_EQ(screen(), "HeroUpgradeView");
    play("see 诸葛青; btn_return_normal.png; wait 1; see 所有武将");
}

TEST_F(GangTest, WhoeverIsHigherIsWorshipped) {
    enterGang(OFFICIAL_MEMBER);
    play("see 军团大厅");
    Doors::open("GangMemberChatDlg", Master);
    play("膜拜; wait 0.2; @458,215; wait 0.2; @458,215; wait 1");
    EXPECT_EQ(timesAsked("kowtow"), 0) << "Who taps on pays for nothing unseen";
    play("kowtow3.png; see 钻石膜拜需要VIP等级9开启; wait 2; kowtow2.png; see 膜拜成功; wait 2; "
         "kowtow1.png; see 今日膜拜次数已用完; wait 2");
    EXPECT_EQ(asked("kowtow")["partyLordId"], Master);
    EXPECT_EQ(session<Lord>().coin, 186000 - 30000);
    play("btn_close.png; wait 1; 发起聊天; wait 1; see 夏侯霜");
    EXPECT_EQ(UIDirector::getCurUILevel(), UIDirector::UI_LEVEL_TOP);
}

TEST_F(GangTest, TheMasterDismissesTheGang) {
    enterGang(OFFICIAL_MASTER);
    Doors::open("GangManageDlg");
    play("manaBtn1.png; see 上官飞; wait 1; btn_close.png; wait 1; manaBtn2.png; see 诸葛青; wait 1; "
         "btn_close.png; wait 1; manaBtn5.png; wait 1; 确定; see 军团解散成功; see icon_coin.png");
    EXPECT_EQ(session<Lord>().partyId, 0);
}
