#include "engine/world/Scene.h"
#include "gamedata/battle/Formation.h"
#include "protocol/RequestQueue.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Session.h"
#include "tests/play/Play.h"

namespace {

constexpr int64_t ZhangFei = 8, WeiYan = 2;

class ClosedTest : public Play {
protected:
    /// As a click on the window's cross ends it.
    void closeGame() {
        Scene::clear();
        RequestQueue::finish(2);
    }
};

} // namespace

TEST_F(ClosedTest, WhatWasDoneOnAScreenOutlivesTheGame) {
    server.world.lord().set("level", 60);
    Value hero = server.world.hero(ZhangFei);
    auto isFed = [&hero] { return hero["exp"].toInt() > 0; };
    const struct {
        const char* way;
        std::function<bool()> isKept;
    } cases[] = {
        {"btn_fight_normal.png; see 普通; wait 1; 酸枣; wait 1; btn_continue_normal.png; wait 1; "
         "r_zhangfei.png",
         [] { return session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots[0].heroId == ZhangFei; }},
        {"btn_arena.png; wait 1; 调整; wait 1; r_weiyan.png",
         [this] { return server.world.answer("getJJC")["jjcHero"][4] == WeiYan; }},
        {"btn_hero_normal.png; wait 1; 张飞; wait 1; 升级; wait 1; p_exp_1.png", isFed},
        {"btn_bag_normal.png; wait 1; 消耗品; wait 0.5; p_exp_1.png; 使用; wait 1; 张飞", isFed},
    };
    start();
    enterGame();
    for (const auto& [way, isKept] : cases) {
        SCOPED_TRACE(way);
        hero.set("exp", 0);
        returnToGame();
        play(way);
        closeGame();
        returnToGame();
        EXPECT_TRUE(isKept());
    }
}

TEST_F(ClosedTest, ALineupOutlivesALoginElsewhere) {
    constexpr int LoggedInElsewhere = 292;
    start();
    enterGame();
    play("btn_fight_normal.png; see 普通; wait 1; 酸枣; wait 1; btn_continue_normal.png; wait 1; "
         "r_zhangfei.png");
    server.answerNext("getTime", LoggedInElsewhere);
    ManagerRequest::send({}, {{"getTime"}});
    play("确定; 登录; 进入游戏; see icon_coin.png");
    EXPECT_EQ(session<Formations>()[HERO_FIGHT_FOR_COMBAT].slots[0].heroId, ZhangFei);
}
