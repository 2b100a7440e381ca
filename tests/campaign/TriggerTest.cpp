#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "kit/UIView.h"
#include "player/campaign/TriggerBo.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

class TriggerTest : public Play {
protected:
    /// On their screen: what there is, as [triggerId, seconds left], and what each offers.
    void meet(const std::string& encounters, const std::string& offers) {
        Value list = Value::list();
        for (const Value& each : Value::parse(encounters).items())
            list.push(Value::record({{"keyId", each[0]}, {"triggerId", each[0]}, {"disappear", each[1]}}));
        server.world.answer("triggerList").set("triggerList", list);
        server.world.answer("triggerDetail").set("list", Value::parse(offers));
        start();
        enterGame();
        play("btn_fight_normal.png; btn_qiyu_normal.png; wait 1");
    }
};

} // namespace

TEST_F(TriggerTest, AnEncounterShowsItselfAndGoesItsWay) {
    start();
    enterGame();
    play("wait 1");
    auto shown = [] { return UIDirector::ground()->children().size(); };
    size_t before = shown();
    server.answerNext("triggerEvent", Value::record({{"result", 1}, {"triggerId", 11051101}}));
    TriggerBo::triggerEvent(1);
    play("wait 0.4");
    EXPECT_EQ(shown(), before + 1);
    play("wait 8");
    EXPECT_EQ(shown(), before);
}

TEST_F(TriggerTest, EachSilverChestIsDearerThanTheOneBefore) {
    meet("[[13111302,900],[12111202,900]]", R"([{"type":2,"item":2,"count":1,"status":0},)"
                                            R"({"type":2,"item":3,"count":1,"status":0},)"
                                            R"({"type":2,"item":4,"count":1,"status":0}])");
    double ingots = session<Lord>().ingot;
    play("item2.png; see title_prize.png; wait 1; 确定; wait 1");
    EXPECT_EQ(session<Lord>().ingot, ingots);
    play("item2.png; see 是否花费40钻石打开宝箱; wait 1; 取消; wait 1");
    play("item2.png; see 是否花费40钻石打开宝箱; wait 1; 确定; see title_prize.png; wait 1; 确定; wait 1");
    play("item2.png; see 是否花费180钻石打开宝箱; wait 1; 确定; see title_prize.png; wait 1; 确定; wait 1");
    EXPECT_EQ(session<Lord>().ingot, ingots - 220);
    EXPECT_FALSE(SceneQuery::has("type2.png")) << "Nothing is left of it";
    EXPECT_TRUE(SceneQuery::has("type3.png"));
}

TEST_F(TriggerTest, AGoldChestOpensInItsLastHour) {
    meet("[[11111102,3605]]", R"([{"type":2,"item":5,"count":1,"status":0}])");
    play("see 后宝箱开启");
    EXPECT_FALSE(SceneQuery::has("打开"));
    play("wait 5; see 已开启");
    session<Lord>().ingot = 19;
    play("双倍惊喜; see 是否花费20钻石; wait 1; 确定; see 赶快去充值吧; wait 1; 取消; wait 1");
    play("打开; see title_prize.png; wait 1; 确定; wait 1");
    EXPECT_FALSE(UIView::top("TriggerView")) << "It was the last one";
}

TEST_F(TriggerTest, WhoeverIsPassedByLeavesSomeCoins) {
    meet("[[14111402,-1]]", R"([{"type":7,"item":32,"count":1,"priceCount":200,"status":0}])");
    double coins = session<Lord>().coin;
    play("无视; see 是否确认无视当前奇遇; wait 1; 确定; see 获得5000金币; wait 1");
    EXPECT_EQ(session<Lord>().coin, coins + 5000);
    EXPECT_TRUE(UIView::top("ChoseLevelView"));
}

TEST_F(TriggerTest, WhatTheServerWontShowLeavesNothingToTake) {
    meet("[[13111302,900],[12111202,900]]", R"([{"type":2,"item":2,"count":1,"status":0}])");
    play("see item2.png; wait 3");
    server.answerNext("triggerDetail", 500);
    play("type3.png; wait 3");
    EXPECT_FALSE(SceneQuery::has("item2.png"));
    play("type2.png; see item2.png");
}
