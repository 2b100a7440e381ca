#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/BagBO.h"
#include "player/events/ServerActivityBO.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/Texts.h"
#include "tests/play/Play.h"

#include <algorithm>

namespace {

class EventsTest : public Play {
protected:
    void enterHub() {
        start();
        enterGame();
        play("btn_activity_normal.png; see title_jchd.png; see 卧龙钱庄; wait 1");
    }
    Value festival(int id) {
        return findEntry(server.world.answer("getActivityInfo")["activityExtend"], "festivalId", id);
    }
    static double count(int64_t id) { return BagBO::count(BAG_KIND_XIAOHAOPIN, id); }
    static double ingots() { return session<Lord>().ingot; }
};

} // namespace

TEST_F(EventsTest, EachPageClaimsWhatIsEarnedAndSaysWhatIsMissing) {
    enterHub();
    struct Case {
        const char* event;
        const char* steps;
        BagKind kind;
        int64_t id;
        double count;
    };
    // Only what can be claimed has a red button. A dark one says what is missing.
    const Case cases[] = {
        {"每日充值", "btn_2_normal.png", BAG_KIND_XIAOHAOPIN, 3, 20},
        {"累计充值", "see 您已累计充值350/300; btn_2_normal.png", BAG_KIND_XIAOHAOPIN, 14, 50},
        {"冲级有礼", "award_1.png; see icon_ingot_0.jpg; aside; btn_2_normal.png", BAG_KIND_INGOT, 0, 50},
        {"累计登录", "btn_1_normal.png; see 连续登录方可获得; btn_2_normal.png", BAG_KIND_XIAOHAOPIN, 13, 10},
        {"端午集粽",
         "btn_1_normal.png; see 您收集的五彩粽不足; btn_2_normal.png; see title_prize.png; wait 1; 确定; wait 1; "
         "btn_2_normal.png",
         BAG_KIND_XIAOHAOPIN, 404, 2}, // there are three
        {"通关有礼", "btn_1_normal.png; see 此通关任务未完成; btn_2_normal.png", BAG_KIND_XIAOHAOPIN, 3, 10},
        {"年终积分", "see 51320; btn_2_normal.png", BAG_KIND_XIAOHAOPIN, 503, 1},
    };
    for (const Case& each : cases) {
        double before = BagBO::count(each.kind, each.id);
        if (std::string(each.event) == "通关有礼") play("drag 180,150 180,400; wait 1");
        play(std::string(each.event) + "; wait 0.5; " + each.steps +
             "; see title_prize.png; wait 1; 确定; wait 1");
        EXPECT_EQ(BagBO::count(each.kind, each.id), before + each.count) << each.event;
    }
    play("see 51370; see 210/90; 点击兑换; see title_prize.png; wait 1; 确定; wait 1; see 160/140");
    play("see 158个; 点击兑换#2; see title_prize.png; wait 1; 确定; wait 1; see 60/240; see 157个");
    EXPECT_EQ(timesAsked("getActivityAward"), 3);
    EXPECT_EQ(timesAsked("exchangeGift"), 7);

    // What isn't paid yet leads to where it is.
    play("drag 180,400 180,150; wait 1; 累计充值; drag 700,150 700,350; wait 1; btn_1_normal.png; see 月卡");
}

TEST_F(EventsTest, TheFundIsBoughtOnceAndPaysByLevel) {
    enterHub();
    play("投资; see VIP等级不足; wait 1");
    session<Lord>().vip = 2;
    server.world.lord().set("vip", 2);
    play("投资; see 钻石不足; wait 1");
    server.world.give(ITEM_TYPE_INGOT, 0, 1000);
    session<Lord>().ingot += 1000;
    double before = ingots();
    play("投资; see 花费1000钻石购买; wait 0.5; 确定; see npc_3.png; wait 1");
    EXPECT_EQ(ingots(), before - 1000);
    play("see 未达成; 领取; see 领取成功; wait 1; see 已领取");
    EXPECT_EQ(ingots(), before);
    EXPECT_EQ(timesAsked("buyFund"), 1);
}

TEST_F(EventsTest, OnePotIsBoughtAndPaysDayByDay) {
    enterHub();
    play("聚宝盆; wait 0.5; 奖励详情; wait 0.5; yin_pen.png; see 活动结束后可以继续领奖; wait 0.5; aside; "
         "wait 0.5; jin_pen.png; see 钻石不够; wait 1");
    server.world.give(ITEM_TYPE_INGOT, 0, 1020);
    session<Lord>().ingot += 1020;
    play("yin_pen.png; see 是否确认购买银盆; wait 0.5; 取消; wait 0.5; yin_pen.png; wait 0.5; 确定; "
         "see 您已经选择; wait 1; btn_2_normal.png; see 领取成功; wait 1; see 已领取; see 未达成");
    EXPECT_EQ(ingots(), 860 + 1020 - 1880 + 376);
    EXPECT_EQ(timesAsked("buyCornucopia"), 1);

    // The server has begun the event anew.
    server.world.answer("getCornucopiaData").set("status", 0).set("type", 0).set("orders", Value::list());
    ServerActivityBO::asynGetActivityList({});
    session<Lord>().ingot += 1000;
    server.world.give(ITEM_TYPE_INGOT, 0, 1000);
    play("聚宝盆; see 奖励详情; tong_pen.png; wait 0.5; 确定; see 您已经选择");

    // Of a pot that has paid all, it may tell no more than that.
    Value paidOut =
        Value::record({{"status", 2}, {"reward", server.world.answer("getCornucopiaData")["reward"]}});
    server.world.answer("getCornucopiaData") = paidOut;
    ServerActivityBO::asynGetActivityList({});
    play("wait 1; 聚宝盆; see 您已经选择; see 已领取");
}

TEST_F(EventsTest, AnEventMayEndWhileItsPageIsOpen) {
    festival(6).set("remain", 6000);
    enterHub();
    play("累计登录; see 0天0小时0分钟1秒; see 活动已结束!");
    // The server decides; it may not say why. It has forgotten the event by now.
    server.answerNext("exchangeGift", Value::record({{"result", 0}}));
    play("btn_2_normal.png; see 领取失败; wait 2");
    server.answerNext("exchangeGift", 235);
    server.world.answer("getActivityInfo").set("activityExtend", Value::list());
    play("btn_2_normal.png; see 未开放; wait 2");
    play("冲级有礼; see 10级礼包; btn_return_normal.png; see btn_fight_normal.png");
}

TEST_F(EventsTest, AnOpenPageFollowsTheServer) {
    enterHub();
    play("累计登录; see 3/5");
    festival(6).set("finish", 5);
    findEntry(server.world.answer("getActivityInfo")["activity"], "activityId", 2).set("name", "新春充值");
    Clock::pass(86400);
    play("wait 75; see 5/5; see 新春充值");

    // This server takes what was collected.
    play("端午集粽; see 12/5");
    server.answerNext("exchangeGift", Value::record({{"result", 1}, {"finish", 0}}));
    festival(7).set("finish", 0);
    play("btn_2_normal.png; see title_prize.png; wait 1; 确定; see 0/5; wait 1");

    play("drag 180,150 180,400; wait 1; 年终积分; see 158个");
    Value(festival(9)["awardsInfo"][1]).set("count", 0);
    play("点击兑换#2; see 全服还剩：0个");

    // He pays on the screen that "+" opens over this one.
    play("wait 1; drag 180,400 180,150; wait 1; 累计充值; see 350/300");
    findEntry(server.world.answer("activityContent")["activityList"], "activityId", 3).set("status", 60);
    NotificationData::notify(RechargeEvent);
    play("see 600/300");
}

TEST_F(EventsTest, ChristmasCouponsBuyPacks) {
    server.world.answer("christmasData").set("cd", 60).set("giftRemain", 700);
    Value(server.world.answer("christmasData")["giftRewards"][0]).set("count", 1);
    start();
    enterGame();
    auto open = [] {
        UIDirector::pushUI(Doors::make("ChristmasActivityView"), UIDirector::UI_LEVEL_MIN, true);
    };
    open();
    // By a double click, which means one.
    auto buy = [this](int gift, const char* told) {
        std::string button = fill("@%s,97; ", {396 + 252 * gift});
        play(button + button + "see " + told + "; wait 2");
    };
    play("see 我的礼券:700; see 桃园小将; wait 5; see 卧龙先生; see 长坂一骑; wait 5; see 洛水佳人; wait 5; "
         "see 洛水佳人");
    buy(0, "兑换成功");
    play("see 我的礼券:200; see 全服还剩:0个");
    open();
    play("wait 1");
    buy(0, "礼包已出售完");
    buy(1, "圣诞礼券不足");
    buy(2, "兑换成功");
    EXPECT_EQ(count(601), 2);
    play("wait 60; see 活动已结束!");
    buy(2, "活动已结束");
    EXPECT_EQ(timesAsked("buyChristmasGift"), 2);
}

TEST_F(EventsTest, TheGiftOfTheDayOpensByItself) {
    server.world.answer("getSevenData").set("orders", Value::parse("[1,2]"));
    start();
    play(LogIn + "进入游戏; see 第七天; wait 1; 第五天; wait 0.5; 领取; wait 0.5");
    EXPECT_EQ(timesAsked("getSevenAward"), 0) << "The fifth day is still to come";
    play("第三天; wait 0.5; 领取; see title_prize.png; wait 1; 确定; wait 1; btn_return_normal.png; "
         "see btn_fight_normal.png; wait 1; btn_7_login_normal.png; see 第七天");
    EXPECT_EQ(BagBO::count(BAG_KIND_YUANSHEN, 3), 10);
}

TEST_F(EventsTest, OfflineClaimsStand) {
    start({"network=false"});
    play(LogIn + "进入游戏; wait 3");
    // Once a run, today's gift comes first.
    if (SceneQuery::has("第七天")) play("btn_return_normal.png");
    play("btn_activity_normal.png; see 卧龙钱庄; 累计登录; wait 0.5; btn_2_normal.png; see title_prize.png; "
         "wait 1; 确定; wait 1; btn_return_normal.png; btn_activity_normal.png; see 卧龙钱庄");
    const ServerActivity& logins = *ServerActivityBO::getActivityById(6);
    EXPECT_EQ(ServerActivityBO::getPrizeState(logins, logins.prizes[1]),
              ServerActivityBO::PrizeState::Received);
}
