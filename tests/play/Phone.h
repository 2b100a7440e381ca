#pragma once

#include "tests/server/TestServer.h"

#include <functional>
#include <string>
#include <vector>

/// The steps from the splash through the form, with the account "test" that has a lord already.
inline const std::string LogIn =
    "label_click_screen_star.png; 请输入账号; write test; 请输入密码; write test; 登录; ";

/// The gift of the day was taken, or its screen would lie over the town.
void takeGifts(TestServer& server);

/// The whole client on a device that nobody has played on, with a game server of its own. Time passes by hand.
class Phone {
public:
    /// `failed` hears of every exception that reaches the loop.
    explicit Phone(std::function<void(const std::string& message)> failed);
    ~Phone();

    /// Starts the program anew, splash and all, with settings as on the command line.
    void start(std::vector<std::string> settings = {});
    /// One step of the game, 1/60 s.
    void step();

    TestServer server;
    /// The folder that the game writes to.
    const std::string device;

private:
    std::function<void(const std::string&)> failed_;
};
