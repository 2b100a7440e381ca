#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/heroes/HeroRecord.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

constexpr int64_t ZhangFei = 8;
/// His three gems, white with one star.
constexpr int64_t Knife = 80111, Banner = 80211, Horse = 80311;

class GemsTest : public Play {
protected:
    void enter(const char* screen) {
        World& world = server.world;
        world.lord().set("level", 60).set("coin", 3000000).set("ingot", 5000);
        world.hero(ZhangFei).set("level", 60);
        start();
        enterGame();
        UIDirector::pushUI(Doors::make(screen), UIDirector::UI_LEVEL_MIN);
        play("wait 0.5");
    }
    static HeroTable& hero() { return *session<Roster>().find(ZhangFei); }
    void expectAsked(const char* request, const char* param) {
        Value last;
        for (const Value& each : server.asked)
            if (each["request"] == request) last = each["param"];
        EXPECT_EQ(last, Value::parse(param)) << request << last.json();
    }
    /// Client and server think the same of the lord.
    void expectInStep() {
        EXPECT_EQ(hero(), HeroRecord::parseHeroTable(server.world.hero(ZhangFei)));
        for (const Award& stack : session<Bag>().stacks)
            EXPECT_EQ(stack.count, server.world.has(stack.kind, stack.id)) << stack.kind << "/" << stack.id;
        EXPECT_EQ(session<Lord>().coin, server.world.has(ITEM_TYPE_COIN));
    }
};

} // namespace

TEST_F(GemsTest, AnImmortalTurnsMaterialsIntoModelsAndCream) {
    // The most plentiful first, then in turn.
    server.world.give(ITEM_TYPE_MATERIAL, 1, 1000 - server.world.has(ITEM_TYPE_MATERIAL, 1));
    server.world.give(ITEM_TYPE_MATERIAL, 2, 1000 - server.world.has(ITEM_TYPE_MATERIAL, 2));
    enter("ZhanXingTaiView");
    play("前往; see 开始点化; wait 0.6; 开始点化; wait 0.5; 一键填满材料; wait 0.2; 点化; see wipe_1.png");
    expectAsked("gemNpcSeek", R"({"type":2})");
    expectAsked("gemConvert", R"({"meta":[1,3,2,2]})");
    play("wait 2; aside; wait 0.5; 一键3次点化; wait 0.3; 开始点化; see wipe_3.png; wait 3; aside; wait 1");
    expectAsked("gemConvert", R"({"meta":[2,8,1,7]})");
    expectInStep();
    server.world.answer("gemNpcInfo").set("leftCnt", 7);
    Clock::pass(86400);
    play("wait 75; see 剩余点化次数:7");
    play("再次寻仙; see 放弃当前已寻得的仙人; 再次寻仙; wait 1; see 前往");
}

TEST_F(GemsTest, WhoeverHasPaidFindsHisImmortal) {
    constexpr int OneSearch = 100;
    enter("ZhanXingTaiView");
    server.world.lord().set("ingot", OneSearch);
    server.loseNextAnswer();
    play("前往; see 请重试; 确定; see 钻石不足; see 开始点化");
}

TEST_F(GemsTest, AGemIsMadeWornAndRaised) {
    server.world.give(ITEM_TYPE_GEM_HANDBOOK, 6080101, 1);
    for (int64_t cream = 3001; cream <= 3004; ++cream) server.world.give(ITEM_TYPE_GEM_CREAM, cream, 100);
    server.world.give(ITEM_TYPE_GEM, Banner, 2);
    server.world.give(ITEM_TYPE_GEM, Horse, 2);
    enter("GemView");
    server.answerNext("gemMade", 1234);
    play("合成; wait 0.5; see 屠户刀; 合成; wait 2; 合成; see 恭喜你获得宝物; wait 0.5; @10,300; wait 0.5");
    play("未装备宝物; wait 0.3; see 屠户刀; 装备; wait 0.5; gem_801.png; wait 0.3; 装备宝物; "
         "see 恭喜你成功装备宝物; wait 0.5; aside; wait 0.5");
    EXPECT_EQ(hero().gemKey[0], Knife);
    play("已装备宝物; wait 0.3; 升级; wait 0.5; 升级; see 宝物升星成功; wait 1.5; 升级; wait 1.5");
    play("升阶; see 请选择其他宝物用于宝物升阶; wait 1.5; gem_802.png; wait 0.3; gem_803.png; wait 0.3; 升阶; "
         "see 宝物升阶成功; wait 0.5");
    EXPECT_EQ(hero().gemKey[0], Knife + 10);
    expectAsked("gemUpgradeQuality", R"({"equiped":1,"gemIds":[80211,80311],"keyId":80113})");
    expectInStep();
}

TEST_F(GemsTest, WhatIsMissingLeadsToTheStars) {
    server.world.give(ITEM_TYPE_GEM_HANDBOOK, 6080101, 1);
    enter("GemView");
    play("合成; wait 0.5; 合成; see 精华不足，无法合成; wait 1.5; 前往占星台; wait 1; see 前往宝物");
    Doors::open("HeroEquipGemDlg", Value::record({{"heroId", ZhangFei}, {"pos", 2}}));
    play("see 你没有宝物长坂旗; 前往占星台; wait 1; see 前往宝物; btn_return_normal.png; wait 0.5; "
         "see icon_coin.png");
    UIDirector::pushUI(Doors::make("GemView"), UIDirector::UI_LEVEL_MIN);
    play("宝物精华; 占星台; wait 0.5; 前往宝物; wait 0.5; btn_return_normal.png; wait 0.5");
    EXPECT_EQ(UIDirector::getCurUILevel(), UIDirector::UI_LEVEL_TOP) << "One way there, one back";
}
