#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

class TasksTest : public Play {
protected:
    void enterTown() {
        start();
        enterGame();
    }
    void answer(const char* request, const char* field, const char* list) {
        server.world.answer(request).set(field, Value::parse(list));
    }
    static double coins() { return session<Lord>().coin; }
};

} // namespace

TEST_F(TasksTest, ATaskPaysOnceAndItsChainGoesOn) {
    answer("getAllTask", "taskInfos", R"([{"taskId":403,"status":1},{"taskId":25,"status":12}])");
    enterTown();
    double before = coins();
    play("btn_task_normal.png; see title_task.png; wait 1; 主公升级; see 任务没有完成，无法领取; wait 1");
    EXPECT_EQ(timesAsked("taskAward"), 0);
    play("攻城掠地; see title_prize.png; wait 1; 确定; see get_hero_title.png; wait 1; 确定; wait 1; "
         "see signet_receive.png");
    EXPECT_EQ(coins(), before + 50000);
    EXPECT_TRUE(UserData::hasHero(20));
    EXPECT_EQ(GetAllTask::getShowList()[0].taskId, 402) << "Its stage was won before";
    play("攻城掠地; see title_prize.png; wait 1; 确定; see get_hero_title.png; wait 1; 确定; wait 1");
    EXPECT_EQ(GetAllTask::getShowList().size(), 1u);
    EXPECT_FALSE(GetAllTask::hasShowListNeedReceive());
}

TEST_F(TasksTest, AGoalOfTheDayMayRaiseTheLord) {
    answer("getDayActive", "dayActives",
           R"([{"activeId":21,"status":0},{"activeId":12,"status":0},{"activeId":1,"status":10}])");
    server.world.lord().set("exp", LordDM::getExpByLevel(12) - 1);
    enterTown();
    play("btn_everyday_normal.png; see title_daily.png; wait 1; 副本杀手; see title_prize.png; wait 1; 确定; "
         "see title_team_upgrade.png; wait 1; aside; wait 1");
    EXPECT_EQ(session<Lord>().level, 14) << "Told of once, after the prize";
    play("see 领地霸主; 购买军粮; wait 0.5; 前往; see 确定; wait 1; 取消; wait 1; btn_return_normal.png; "
         "see btn_fight_normal.png");
    EXPECT_EQ(timesAsked("dayActiveAward"), 1) << "Only what is finished can be claimed";
}

TEST_F(TasksTest, TheBoardPaysOnceADay) {
    // Signed on the first three days; the fourth is today.
    enterTown();
    play("btn_signin_normal.png; see 七月签到奖励; wait 1; info_bg_61.png; see title_prize.png; wait 1; 确定; "
         "wait 1; info_bg_59.png; see 已领取过签到奖励; wait 2; info_bg_60.png; see 领取时间未到");
    EXPECT_EQ(SignInHelper::getSignCount(), 4);
    EXPECT_EQ(timesAsked("doSign"), 1);
    Clock::pass(86400);
    play("wait 75; info_bg_61.png; see title_prize.png");
}

TEST_F(TasksTest, AnotherMonthBringsAnotherBoard) {
    constexpr int64_t LastOfJuly = 1785484800;
    Clock::hold(LastOfJuly);
    server.world.answer("getSign").set("record", 0b1100);
    enterTown();
    play("btn_signin_normal.png; see 七月签到奖励; wait 1");
    server.world.answer("getSign").set("month", 8).set("record", 0);
    Clock::pass(86400);
    play("wait 2; info_bg_61.png; wait 1");
    EXPECT_EQ(timesAsked("doSign"), 0) << "It would have told of a reward of July's";
    play("see 八月签到奖励; info_bg_61.png; see title_prize.png; wait 1; 确定");
    server.world.answer("getSign").set("month", 9).set("record", 0);
    Clock::pass(31 * 86400);
    play("wait 75; see 九月签到奖励");
}

TEST_F(TasksTest, TheFirstVipLevelIsAGiftAndDoublesTodaysReward) {
    constexpr int64_t SecondOfJuly = 1782979200, TaxOrders = 16;
    Clock::hold(SecondOfJuly);
    server.world.answer("getSign").set("record", 0b110);
    server.world.lord().set("vip", 0);
    for (Value goal : server.world.answer("getDayActive")["dayActives"].items())
        if (goal["activeId"] == TaxOrders) goal.set("status", 0);
    enterTown();
    // What can be claimed comes first, and the day's orders at once.
    play("icon_vip_1.png; see label_vip_lv_1.png; wait 1; 确定; wait 1; btn_everyday_normal.png; "
         "see 领取征收令; wait 1; btn_return_normal.png; wait 1");
    double before = BagBO::count(BAG_KIND_XIAOHAOPIN, 8);
    play("btn_signin_normal.png; see label_sign_1.png; wait 1; label_sign_1.png; see title_prize.png; wait 1; "
         "确定; wait 1; info_bg_59.png; see 已领取过签到奖励");
    EXPECT_EQ(BagBO::count(BAG_KIND_XIAOHAOPIN, 8), before + 1);
    EXPECT_EQ(SignInHelper::getSignCount(), 2);
}

TEST_F(TasksTest, AnOpenPageFollowsWhatAPaymentBrings) {
    constexpr int64_t SecondOfJuly = 1782979200, WeiYan = 2, NewHero = 20;
    Clock::hold(SecondOfJuly);
    server.world.answer("getSign").set("record", 0b110);
    answer("getAllTask", "taskInfos", R"([{"taskId":38,"status":7}])");
    server.world.answer("getAchievement", Value::parse(R"({"kind":2})"))
        .set("list", Value::parse(R"([{"type":204,"list":[
            {"id":2041,"schedule":0,"awards":[{"type":6,"item":0,"count":7,"status":0,"vip":0}]}]}])"));
    server.world.lord().set("vip", 0);
    enterTown();
    const struct {
        const char *way, *news;
    } cases[] = {
        {"btn_achieve_normal.png; wait 1; VIP成就; see 未完成; see 0/1", "已完成; see 1/1"},
        {"btn_signin_normal.png; see 七月签到奖励", "label_sign_1.png"},
        {"btn_server_normal.png; wait 1; 武将升星; see 进度:2/3", "进度:3/3"},
    };
    for (const auto& [way, news] : cases) {
        UserInfo::setVIP(0);
        server.world.hero(WeiYan).set("star", 1);
        play(way);
        UserInfo::setVIP(1);
        server.world.hero(WeiYan).set("star", 2);
        NotificationData::notify(RechargeEvent);
        play(std::string("see ") + news + "; wait 1; btn_return_normal.png; wait 1");
    }
    // The hero of a gift.
    play("btn_task_normal.png; see 拥有7/8位武将");
    UserData::recruitHero(NewHero);
    play("see 拥有8/8位武将; see signet_receive.png");
}

TEST_F(TasksTest, AchievementsFoldOutAndPay) {
    answer("getAchievementFifth", "fristFinish", "[]");
    server.world.answer("getAchievement", Value::parse(R"({"kind":1})"))
        .set("list", Value::parse(R"([{"type":101,"list":[
            {"id":1011,"schedule":100000,"awards":[{"type":6,"item":0,"count":7,"status":0,"vip":0},
                                                   {"type":5,"item":0,"count":9,"status":0,"vip":3}]},
            {"id":1012,"schedule":100000,"awards":[{"type":5,"item":0,"count":8,"status":0,"vip":0}]}]}])"));
    enterTown();
    double before = session<Lord>().ingot;
    play("btn_achieve_normal.png; see 市场大鳄Ⅰ; wait 1; v3.png; see 当前奖励需要VIP3才能领取; wait 2; "
         "市场大鳄; see 市场大鳄Ⅱ; wait 1; 市场大鳄; wait 1; btn_top5_normal.png; see 暂无玩家完成此成就; "
         "wait 2");
    play("icon_ingot_0.jpg; see title_prize.png; wait 1; 确定; wait 1; see signet_received_green.png");
    EXPECT_EQ(session<Lord>().ingot, before + 7);
    EXPECT_EQ(timesAsked("getAchievementReward"), 1);
}

TEST_F(TasksTest, WhatTheServerCountsIsFinishedAsSoonAsItTells) {
    Value patrols = server.world.answer("getAchievement", Value::parse(R"({"kind":1})"));
    patrols.set("list", Value::parse(R"([{"type":102,"list":[
        {"id":1021,"schedule":49,"awards":[{"type":6,"item":0,"count":7,"status":0,"vip":0}]}]}])"));
    enterTown();
    EXPECT_FALSE(AchievementBO::haveAward());
    Value(patrols["list"][0]["list"][0]).set("schedule", 50);
    play("btn_achieve_normal.png; see 威震八方Ⅰ; see (2026-07-05)已完成");
    EXPECT_TRUE(AchievementBO::haveAward());
}

TEST_F(TasksTest, TheOpeningEventPaysAndSells) {
    // On its third day.
    enterTown();
    play("btn_server_normal.png; see title_seven_day.png; wait 1; 第四天; see 开启时间未到; wait 2");
    EXPECT_EQ(timesAsked("get7DaysActivityDetail"), 1);
    play("领  取; see get_hero_title.png; wait 1; 确定; wait 1; see 已领取");
    EXPECT_TRUE(UserData::hasHero(21));

    double ingots = session<Lord>().ingot;
    play("第二天; wait 1; drag 900,365 400,365; wait 1; 半价抢购; see 剩余:50/1500");
    server.answerNext("get7DaysActivityReward", Value::record({{"result", 0}}));
    play("立即购买; see 商品已售罄; see 剩余:0/1500; wait 2; 第二天; wait 1; drag 900,365 400,365; wait 1; "
         "半价抢购; see 剩余:50/1500; 立即购买; see title_prize.png; wait 1; 确定; see 剩余:49/1500");
    EXPECT_EQ(session<Lord>().ingot, ingots - 98);
    session<Lord>().ingot = 0;
    play(
        "第一天; wait 1; drag 900,365 400,365; wait 1; 半价抢购; wait 0.5; 立即购买; see 你的钻石不足; wait 1; "
        "取消; wait 1; 第二天; wait 1; 武将升级; wait 0.5; 前  往; see 武将说明; wait 1; "
        "btn_return_normal.png; see btn_fight_normal.png");
    EXPECT_EQ(timesAsked("get7DaysActivityReward"), 3);
}
