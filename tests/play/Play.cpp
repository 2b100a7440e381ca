#include "tests/play/Play.h"

#include "TapScript.h"
#include "engine/services/Log.h"
#include "engine/world/SceneQuery.h"
#include "kit/UIView.h"
#include "shell/UIDirector.h"

#include <algorithm>

Play::Play()
    : Phone([](const std::string& message) { ADD_FAILURE() << message; }) {
    takeGifts(server);
}

void Play::play(const std::string& steps) {
    int errors = Log::errorCount();
    TapScript script(steps);
    while (!script.over()) step();
    EXPECT_EQ(script.failure(), "");
    EXPECT_EQ(Log::errorCount(), errors) << "The log tells what went wrong on the way";
}

void Play::setOut() {
    play("btn_fight_normal.png; wait 1");
    if (SceneQuery::has("是否继续战斗")) play("确定; wait 1");
}

void Play::watchUntil(const std::string& wayOut) {
    constexpr int Longest = 400;
    for (int seconds = 0; seconds < Longest && !SceneQuery::find(wayOut); ++seconds) play("wait 1");
    EXPECT_TRUE(SceneQuery::find(wayOut)) << wayOut;
}

void Play::enterGame() {
    play("label_click_screen_star.png; 请输入账号; write test; tab; write test; enter; 进入游戏; "
         "see icon_coin.png");
}

void Play::returnToGame() {
    start();
    play("label_click_screen_star.png; 登录; 进入游戏; see icon_coin.png; wait 1");
}

std::string Play::screen() {
    auto* top = dynamic_cast<UIView*>(UIDirector::getTopUI());
    return top ? top->name() : "";
}

Value Play::asked(std::string_view request) const {
    Value last;
    for (const Value& each : server.asked)
        if (each["request"].text() == request) last = each["param"];
    return last;
}

long Play::timesAsked(std::string_view request) const {
    return std::ranges::count_if(server.asked,
                                 [request](const Value& each) { return each["request"].text() == request; });
}
