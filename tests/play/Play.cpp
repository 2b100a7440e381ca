#include "tests/play/Play.h"

#include "Walk.h"

Play::Play()
    : Phone([](const std::string& message) { ADD_FAILURE() << message; }) {
    // The gift of the day was taken, or its screen would lie over the town.
    Value gifts = server.world.answer("getSevenData");
    Value(gifts["orders"]).push(gifts["status"]);
}

void Play::play(const std::string& steps) {
    Walk walk(steps);
    while (!walk.over()) step();
    EXPECT_EQ(walk.failure(), "");
}

void Play::enterGame() {
    play("label_click_screen_star.png; 请输入账号; write test; 请输入密码; write test; 登录; 进入游戏; see "
         "icon_coin.png");
}
