#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/shops/LotteryBO.h"
#include "recruit/RecruitAwardView.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tests/play/Play.h"

namespace {

class RecruitTest : public Play {
protected:
    void openHall(int vip, double coins, double ingots) {
        server.world.lord().set("vip", vip).set("coin", coins).set("ingot", ingots);
        // The first draw for coins is free.
        Value(server.world.answer("getLotteryInfo")["lotteryInfo"][0]).set("cdt", 0);
        start();
        enterGame();
        play("title_zxg_normal.png; wait 1");
    }
    /// Greets every hero who comes, until the end of the draw.
    void greet() {
        for (int waits = 0; !SceneQuery::has("再招募"); ++waits) {
            ASSERT_LT(waits, 60) << "Nothing was drawn";
            play("wait 0.5" + std::string(SceneQuery::find("确定") ? "; 确定" : ""));
        }
    }
    struct Cost {
        double coin, ingot;
    };
    void show(const LotteryBO::Drawn& drawn) {
        UIDirector::pushUI(make<RecruitAwardView>(LotteryBO::Kind::Ingot, 10, drawn, [this] { again_ = true; }),
                           UIDirector::UI_LEVEL_MIN);
    }
    Cost draw(const std::string& steps) {
        Lord before = session<Lord>();
        play(steps + "; wait 1");
        greet();
        const Lord& now = session<Lord>();
        return {before.coin - now.coin, before.ingot - now.ingot};
    }

    bool again_ = false;
};

} // namespace

TEST_F(RecruitTest, DrawsForNothingForCoinsAndForIngots) {
    openHall(15, 100000, 700);
    play("see 剩余4次");
    EXPECT_EQ(draw("招募1次").coin, 0);
    EXPECT_EQ(draw("再招募1次").coin, 10000) << "The next one is free only after a while";
    play("确定; wait 1; see 后开始免费");
    EXPECT_EQ(draw("招募10次").coin, 90000);
    // It is over with the coins, which can be bought.
    play("再招募10次; see 铜币不足; 取消; wait 1; see 招募10次必得");

    // As soon as the other offer is there. What was paid for is seen, though the next wait isn't told.
    server.answerNext("getLotteryInfo", 500);
    EXPECT_EQ(draw("high_sel.png; see 2580; 招募1次").ingot, 288);
    EXPECT_EQ(draw("确定; wait 1; mystery_sel.png; wait 1; 招募").ingot, 400);
    play("再招募1次; see 钻石不足; wait 2; btn_return_normal.png; see btn_hero_normal.png");
}

TEST_F(RecruitTest, OnlySomeMeetTheHeroesOfTheWeek) {
    openHall(0, 0, 0);
    EXPECT_TRUE(SceneQuery::find("high_sel.png"));
    EXPECT_FALSE(SceneQuery::has("mystery_sel.png"));
}

TEST_F(RecruitTest, ANewDayBringsOtherHotHeroes) {
    server.world.answer("hotHero") = Value::parse(R"({"weekHot":8,"dayHot":[[3,8,1]]})");
    openHall(15, 0, 400);
    play("mystery_sel.png; wait 1; see r_zhangfei.png");
    server.world.answer("hotHero") = Value::parse(R"({"weekHot":24,"dayHot":[[3,24,1]]})");
    Clock::pass(86400);
    play("wait 75; see r_guanyu.png");
    EXPECT_FALSE(SceneQuery::has("r_zhangfei.png"));
}

TEST_F(RecruitTest, WhoTapsOnThroughADrawPaysForNoOther) {
    openHall(0, 0, 0);
    std::string taps = "@398,70";
    play(taps);
    show({.awards = {{BAG_KIND_XIAOHAOPIN, 2, 7}}});
    for (int tap = 0; tap < 8; ++tap) taps += "; wait 0.4; @398,70";
    play(taps + "; see 2580");
    EXPECT_FALSE(again_);
    play("@568,200; @398,70; wait 0.2; see 免费次数");
    EXPECT_TRUE(again_) << "Who comes back from elsewhere means it";
}

TEST_F(RecruitTest, WhoTapsOnGreetsTheHeroes) {
    openHall(0, 0, 0);
    std::string taps = "@568,70";
    play(taps);
    constexpr int64_t GuanYu = 24;
    show({.awards = {{BAG_KIND_HERO, GuanYu, 1}}});
    for (int tap = 0; tap < 8; ++tap) taps += "; wait 0.4; @568,70";
    play(taps + "; see 2580");
}

TEST_F(RecruitTest, MeetsEachHeroInTurn) {
    openHall(0, 0, 0);
    constexpr int64_t GuanYu = 24, ZhangFei = 8;
    LotteryBO::Drawn drawn = {.awards = {{BAG_KIND_XIAOHAOPIN, 2, 7},
                                         {BAG_KIND_HERO, GuanYu, 1},
                                         {BAG_KIND_YUANSHEN, ZhangFei, 10},
                                         {BAG_KIND_YUANSHEN, ZhangFei, 3}},
                              .convert = {ZhangFei}};
    show(drawn);
    play("wait 0.1; btn_return_normal.png; see 关羽; wait 0.5; 确定; see 已拥有此武将; wait 0.5");
    EXPECT_FALSE(SceneQuery::has("元神(张飞)"));
    play("确定; see 2580; wait 0.5; @500,76; @568,76; wait 0.5; see 2580");
    EXPECT_FALSE(again_) << "Who taps on where he greeted the heroes buys nothing";
    play("再招募10次; wait 0.2; see 免费次数");
    EXPECT_TRUE(again_);
}
