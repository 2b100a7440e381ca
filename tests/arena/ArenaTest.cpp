#include "engine/world/SceneQuery.h"
#include "player/UserBO.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/RingInfo.h"
#include "shell/Session.h"
#include "tables/Texts.h"
#include "tests/play/Play.h"

namespace {

class ArenaTest : public Play {
protected:
    /// With heroes who win or lose at will.
    void enter(int heroLevel = 40, int lordLevel = 40) {
        server.world.lord().set("level", lordLevel);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", heroLevel).set("star", heroLevel > 20 ? 7 : 1);
        start();
        enterGame();
    }
    void enterArena() { play("drag 900,350 300,350; wait 1; title_arena_normal.png; see 换一批; wait 1"); }
    void enterRing() { play("title_tower_normal.png; wait 1; shilian_14.png; wait 1"); }
    /// With the first five heroes, of whom the first begins.
    void beginRing(const std::string& ring) {
        play(ring + "; wait 1; r_liubei.png; wait 0.6; r_weiyan.png; wait 0.6; r_zhangfei.png; wait 0.6; "
                    "r_taisc.png; wait 0.6; r_zhangbao.png; wait 0.6; 确定; wait 2; npc_liubei.png; wait 0.5");
    }
    /// From the beginning of a battle to the button that leads away.
    void fight() {
        setOut();
        watchUntil("确定");
        play("wait 1");
    }
};

} // namespace

TEST_F(ArenaTest, AVictoryBringsTheBestRankSoFar) {
    enter();
    enterArena();
    int64_t vigor = UserBO::getVigor(), rank = session<Arena>().rank;
    play("挑战#1; wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.5");
    fight();
    EXPECT_EQ(asked("endJJC")["star"], 1);
    EXPECT_EQ(UserBO::getVigor(), vigor - 2);
    play("see 历史最高排名; 确定; wait 1; 确定; see 换一批; wait 1");
    EXPECT_EQ(server.world.answer("getJJC")["rank"], session<Arena>().rank);
    EXPECT_LT(session<Arena>().rank, session<Arena>().oldRank);
    play("规则说明; see 历史最高排名");
    EXPECT_LT(session<Arena>().rank, rank);
    EXPECT_TRUE(SceneQuery::has(fill(text("ArenaText", 40), {std::to_string(session<Arena>().rank)})));
    play("aside; wait 1; btn_return_normal.png; see title_arena_normal.png");
}

TEST_F(ArenaTest, WhoComesTooLateForARankIsOfferedOthers) {
    enter();
    enterArena();
    int64_t rank = session<Arena>().rivals[0].rank;
    server.answerNext("beginJJC", 293);
    server.answerNext("getJJCRival",
                      Value::parse(R"({"rival": [{"lordId": 200003, "mold": 2, "rank": 4000}]})"));
    play(
        "挑战#1; wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.5; btn_fight_normal.png; wait 0.5; 确定; "
        "see 该玩家竞技场排名已改变; wait 1; see 排名:4000");
    EXPECT_EQ(screen(), "ArenaView");
    EXPECT_FALSE(SceneQuery::has("排名:" + std::to_string(rank)));
}

TEST_F(ArenaTest, AVictoryIsNoFailureWhenItsAnswerWasLost) {
    enter();
    enterArena();
    play("挑战#1; wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.5");
    bool done = false;
    server.setMood([&](const Value& item, const std::function<Value()>& honest) {
        constexpr int NoSuchFight = 202;
        if (item["request"] != "endJJC") return honest();
        if (std::exchange(done, true)) return Value(NoSuchFight);
        server.loseNextAnswer();
        return honest();
    });
    fight();
    play("see 请重试; 确定; see 可能已经生效");
    EXPECT_FALSE(SceneQuery::has("请重新挑战"));
    play("确定; see icon_coin.png");
}

TEST_F(ArenaTest, AHeroAmongThePrizesIsUnveiled) {
    enter();
    enterArena();
    play("挑战#1; wait 1; r_zhangfei.png; r_liubei.png; r_taisc.png; wait 0.5");
    server.answerNext("endJJC",
                      Value::parse(R"({"rank": 90, "oldRank": 200, "ingot": 110, "awardList": [[7, 8, 1]]})"));
    fight();
    play("see 已拥有此武将; 确定; see 历史最高排名");
}

TEST_F(ArenaTest, WhoWasBeatenMeanwhileReadsHisNewRank) {
    constexpr int64_t Beaten = 4999, ZhangFei = 8;
    server.world.answer("getJJC").set("jjcHero", Value::parse("[1,0,0,0,0,0]"));
    enter();
    enterArena();
    play("调整; wait 1; r_liubei.png; wait 0.5; r_zhangfei.png; wait 0.5");
    server.world.answer("getJJC").set("rank", Beaten);
    server.world.answer("JJCRecord").set("jjc", 1);
    UserBO::asynRefreshGame({});
    play("wait 3; btn_return_normal.png; wait 1");
    EXPECT_EQ(session<Arena>().rank, Beaten);
    EXPECT_EQ(asked("JJCHero")["jjcHero"][0], ZhangFei) << "The answer came while he arranged his defence";
}

TEST_F(ArenaTest, WithoutVigorNobodyFights) {
    server.world.lord().set("vigor", 1);
    Value rivals = server.world.answer("getJJCRival")["rival"];
    rivals.removeItem(1);
    enter();
    enterArena();
    play("挑战#1; see 军令不足，无法挑战; wait 2");
    EXPECT_FALSE(asked("getRivalHeros"));
    play("换一批; wait 1; 排行榜; wait 1; 赵子龙; see 胜场数; see 486; aside; wait 1; btn_close.png; wait 1");
}

TEST_F(ArenaTest, AFightIsWatchedAgain) {
    enter();
    enterArena();
    play("对战记录; see 2小时5分钟前; 回放; wait 3; see 上官飞");
    watchUntil("确定");
    EXPECT_FALSE(asked("endJJC"));
    play("确定; wait 1; see 2小时5分钟前; btn_close.png; wait 1");
    EXPECT_EQ(screen(), "ArenaView");
}

TEST_F(ArenaTest, ARingIsWonDuelByDuel) {
    enter(80, 18);
    enterRing();
    beginRing("btn_3.png");
    for (int duel = 1; duel <= 5; ++duel) {
        fight();
        play("see 恭喜你在擂台战中战胜了对手第" + std::to_string(duel) + "位武将; 确定; wait 2");
    }
    EXPECT_EQ(screen(), "RingView");
    EXPECT_TRUE(SceneQuery::has("今日剩余挑战次数: 1"));
}

TEST_F(ArenaTest, WhoFallsInTheRingStaysOut) {
    enter(1);
    enterRing();
    beginRing("btn_1.png");
    fight();
    play("see 对手第1位武将击败; 确定; wait 1; npc_liubei.png; wait 0.5; btn_fight_normal.png; "
         "see 请选择武将上阵");
    // Whoever leaves in between comes back to the next duel.
    play("wait 2; btn_return_normal.png; wait 1");
    enterRing();
    for (const char* next : {"npc_weiyan.png", "npc_zhangfei.png", "npc_taisc.png", "npc_zhangbao.png"}) {
        play(std::string(next) + "; wait 0.5");
        fight();
        play("确定; wait 2");
    }
    EXPECT_EQ(screen(), "RingView");
    EXPECT_TRUE(session<Ring>().over);
    // In the next ring all of them can fight again.
    beginRing("btn_1.png");
    EXPECT_EQ(session<Ring>().count, 0);
}
