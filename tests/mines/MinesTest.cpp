#include "engine/world/Clock.h"
#include "engine/world/Scene.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/battle/FightDoors.h"
#include "player/battle/FightGameBO.h"
#include "player/mines/TreasureBO.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tests/play/Play.h"
#include "tests/server/Latency.h"

#include <sstream>

namespace {

/// The world has a furnace that the player holds with a companion (11), and a bowl that was found (12): its two
/// posts are guarded. A companion asks for help with a money tree (21).
class MinesTest : public Play {
protected:
    void enter(int heroLevel = 80) {
        server.world.lord().set("level", 40).set("partyId", 7);
        for (Value hero : server.world.answer("getHeroList")["heroList"].items())
            hero.set("level", heroLevel).set("star", heroLevel > 20 ? 5 : 1);
        start();
        enterGame();
    }
    void enterMines() { play("title_ore_normal.png; wait 1; see 规则说明; wait 1"); }
    Value mine(int64_t treasureId) {
        return findEntry(server.world.answer("getMyTreasures")["treasures"], "treasureId", treasureId);
    }
    /// From the lineup, in which the first three heroes stand, to the button that leads away.
    void fight(const std::string& leave) {
        setOut();
        watchUntil(leave);
        play("wait 1");
    }

    const std::string firstPost = "@498,230; wait 1; ", secondPost = "@298,470; wait 1; ";
    const std::string threeHeroes =
        "r_liubei.png; wait 0.6; r_weiyan.png; wait 0.6; r_zhangfei.png; wait 0.6; ";
};

} // namespace

TEST_F(MinesTest, AMineIsTakenPostByPostThenGuardedAndLeft) {
    enter();
    enterMines();
    play(firstPost + "see 司徒墨; 前往; wait 1; " + threeHeroes);
    fight("返回");
    EXPECT_EQ(asked("endTreasure")["isLast"], 0);
    play("返回; see 后结束战斗; see 已消灭; wait 1; " + secondPost + "前往; wait 1");
    double ingots = session<Lord>().ingot;
    fight("派驻武将");
    EXPECT_EQ(asked("endTreasure")["isLast"], 1);
    EXPECT_EQ(session<Lord>().ingot, ingots + 14) << "As the mine's page promised";

    play("派驻武将; wait 1; r_liubei.png; wait 0.6; r_weiyan.png; wait 0.6; btn_return_normal.png; "
         "see 派驻成功; wait 1");
    EXPECT_EQ(screen(), "MyTreasuresView");
    EXPECT_EQ(mine(12)["defenders"][0]["heros"].size(), 2U);
    server.answerNext("sendChat", 268);
    play("btn_invite_normal.png; wait 1; 发送邀请; see 你不属于任何军团");
    EXPECT_FALSE(SceneQuery::has("链接已成功发送"));
    play("wait 2; btn_invite_normal.png; wait 1; 发送邀请; see 链接已成功发送; wait 2");
    EXPECT_EQ(asked("sendChat")["data"]["msg"]["oreData"]["id"], 12);

    play(firstPost + "调整阵容; wait 1; r_zhangfei.png; wait 0.6; btn_return_normal.png; wait 1");
    EXPECT_EQ(mine(12)["defenders"][0]["heros"].size(), 3U);
    mine(12).set("remainTime", 4 * 3600);
    play("撤退; see 如果从秘境撤退; wait 1; 确定; wait 1; 确定; wait 1");
    EXPECT_FALSE(mine(12));
    EXPECT_GT(session<Lord>().ingot, ingots + 14) << "Half of the time brings something";
    EXPECT_TRUE(SceneQuery::has("title_kuang_6.png"));
}

TEST_F(MinesTest, WhoeverLosesMeetsTheSameWoundedDefenders) {
    for (Value guard : mine(12)["defenders"][0]["heros"].items()) guard.set("level", 70);
    enter(20);
    enterMines();
    play(firstPost + "前往; wait 1; " + threeHeroes);
    fight("返回");
    EXPECT_EQ(asked("endTreasure")["star"], 0);
    play("see label_ore_fail.png; 返回; wait 1");
    EXPECT_FALSE(SceneQuery::has("已消灭"));
    EXPECT_EQ(TreasureBO::getTreasureById(12)->defenders[0].heros[0]->heroHp,
              Value::parse(asked("endTreasure")["enemy"].text())[0][1].toInt());
}

TEST_F(MinesTest, TheTimeOfAMineRunsOutWhileItIsShown) {
    mine(12).set("status", 1).set("cdTime", 300);
    enter();
    enterMines();
    play(firstPost + "see 前往");
    Clock::pass(310);
    play("see 战斗时间到; wait 1; 确定; wait 1; see title_kuang_6.png");
    EXPECT_FALSE(SceneQuery::has("前往"));
    EXPECT_FALSE(TreasureBO::getTreasureById(12));

    removeEntry(server.world.answer("getMyTreasures")["treasures"], "treasureId", 12);
    mine(11).set("remainTime", 3600);
    Clock::pass(3 * 3600);
    play("see *34; wait 1; " + firstPost + "撤退; see 如果主动撤退只能获得");
    mine(11).set("remainTime", 0);
    Latency line(server);
    line.seconds = 1;
    Clock::pass(16000);
    bool covered = false;
    while (!asked("noteOre")) {
        step();
        covered |= ManagerUI::hasShadow();
    }
    EXPECT_FALSE(covered) << "He may be in the middle of something else";
    line.seconds = 0;
    play("see 请到飞鸽传书中领取奖励; wait 1");
    EXPECT_FALSE(SceneQuery::has("如果主动撤退只能获得"));
    play("aside; wait 1; see title_kuang_0.png");
    EXPECT_TRUE(TreasureBO::getTreasures().empty());
    EXPECT_TRUE(asked("getMails"));
}

TEST_F(MinesTest, WhatEndsOnAnotherPageIsToldThere) {
    mine(12).set("status", 1).set("cdTime", 300);
    enter();
    enterMines();
    play("drag 300,300 900,300; wait 1; see title_kuang_6.png");
    Clock::pass(310);
    play("wait 1");
    EXPECT_FALSE(SceneQuery::has("战斗时间到"));
    play("drag 900,300 300,300; see 战斗时间到; wait 1; 确定; wait 1");
    EXPECT_EQ(TreasureBO::getTreasures().size(), 1U);
}

TEST_F(MinesTest, TheTimeRunsOutBeforeAndDuringTheFight) {
    mine(12).set("status", 1).set("cdTime", 300);
    enter();
    enterMines();
    play(firstPost + "前往; wait 1; " + threeHeroes);
    Clock::pass(310);
    play("wait 1.5; btn_fight_normal.png; see 宝藏不存在; wait 2");
    EXPECT_FALSE(asked("beginTreasure"));
    play("btn_return_normal.png; see 战斗时间到; wait 1; 确定; wait 1; btn_return_normal.png; wait 1");

    // Also for who then beats the last guards that stand.
    for (Value guard : mine(12)["defenders"][1]["heros"].items()) guard.set("hp", 0);
    enterMines();
    play(firstPost + "前往; wait 1; btn_fight_normal.png; wait 1; 确定; wait 1");
    Clock::pass(310);
    mine(12).set("cdTime", 0);
    for (int seconds = 0; seconds < 120 && !SceneQuery::has("无法占领秘境"); ++seconds) play("wait 0.5");
    play("wait 2; 返回; wait 1; see title_kuang_6.png");
    EXPECT_EQ(TreasureBO::getTreasures().size(), 1U);
}

TEST_F(MinesTest, WhatOthersHaveTakenGoesWithTheRefusal) {
    enter();
    enterMines();
    removeEntry(server.world.answer("getMyTreasures")["treasures"], "treasureId", 12);
    play(firstPost + "前往; see 宝藏不存在; see title_kuang_6.png");
    EXPECT_FALSE(SceneQuery::has("前往"));
}

TEST_F(MinesTest, ANewMineCostsCoinsAndNeedsRoom) {
    enter();
    enterMines();
    double coins = session<Lord>().coin;
    play("重新幻化; see 把守的; wait 2");
    EXPECT_EQ(session<Lord>().coin, coins - 2000);
    EXPECT_FALSE(TreasureBO::getTreasureById(12)) << "It was given up for the new one";

    server.world.lord().set("vip", 0);
    Value held = mine(11).copy();
    Value(server.world.answer("getMyTreasures")["treasures"]).push(held.set("treasureId", 13));
    play("btn_return_normal.png; wait 1");
    enterMines();
    play("重新幻化; see 提升vip等级可同时占领更多秘境; wait 1; 查看特权; wait 1");
    EXPECT_EQ(screen(), "VipFrameView");
    EXPECT_EQ(server.world.answer("getMyTreasures")["findCount"], 2);
}

TEST_F(MinesTest, ACompanionIsHelped) {
    enter();
    play("btn_7_normal.png; wait 1; 军团; wait 1; 如意摇钱树; wait 1; btn_garrison_normal.png; wait 1; "
         "r_liubei.png; wait 0.6; btn_return_normal.png; see 派驻成功; "
         "wait 1");
    EXPECT_EQ(screen(), "TreasureView");
    EXPECT_TRUE(SceneQuery::has("btn_invite_normal.png"));
    EXPECT_EQ(mine(21)["defenders"].size(), 2U);
    play(firstPost + "撤退; wait 1; 确定; wait 1; 确定; wait 1");
    EXPECT_TRUE(SceneQuery::has("title_ore_normal.png"));

    // Who holds a post sees the mine among the own ones.
    TreasureBO::gotoUI(11);
    play("wait 1; see title_kuang_6.png");
    EXPECT_EQ(screen(), "MyTreasuresView");
}

TEST_F(MinesTest, AnInvitationLeadsToAFriendsMineWhateverItsState) {
    enter();
    for (int state : {0, 1, 2, 3}) {
        server.world.answer("getTreasureById").set("state", state);
        TreasureBO::gotoUI(21);
        play("wait 1");
        const Mine& mine = *TreasureBO::getInvitation();
        EXPECT_GT(TreasureBO::getRemainTime(mine), 0) << state;
        std::vector<int> posts;
        for (size_t post = 0; post < mine.defenders.size(); ++post)
            posts.push_back(mine.getDefendPosState(post));
        EXPECT_EQ(posts, (std::vector<int>{DEFEND_PAIZHU, DEFEND_TONGBANZHANLING, DEFEND_PAIZHU})) << state;
    }
}

TEST_F(MinesTest, AttacksAreWatchedAgain) {
    enter();
    enterMines();
    play(
        "防守记录; see 42分钟前偷袭了你的太上老君炼丹炉; see 3小时45分钟前; see 1天3小时3分钟前; wait 1; 回放; "
        "wait 3; see 令狐烈");
    watchUntil("返回");
    play("返回; wait 1; see 42分钟前; btn_close.png; wait 1");
    EXPECT_EQ(screen(), "MyTreasuresView");

    // A failed attack on the player is the player's victory.
    int64_t me = session<Lord>().lordId;
    struct {
        int64_t attacker;
        int star;
        const char* seen;
        const char* missing;
    } fights[] = {{me, 1, "title_success.png label_ore_success_1.png", "label_ore_fail.png"},
                  {me, 0, "title_fail.png label_ore_fail.png", "label_ore_success_1.png"},
                  {7, 1, "title_fail.png", "label_ore_fail.png"},
                  {7, 0, "title_success.png", "label_ore_success_1.png"}};
    for (const auto& each : fights) {
        auto game =
            std::make_shared<FightGame>(FightGame{.viewFor = VIEW_FOR_ORE_REPLAY, .combatId = each.attacker});
        Ref<Node> result = FightDoors::make("OreBalanceDlg", game, each.star);
        Scene::running()->addChild(result, result->z());
        play("wait 1");
        std::istringstream seen(each.seen);
        for (std::string picture; seen >> picture;) EXPECT_TRUE(SceneQuery::has(picture)) << each.seen;
        EXPECT_FALSE(SceneQuery::has(each.missing)) << each.seen;
        result->remove();
    }
}
