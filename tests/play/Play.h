#pragma once

#include "tests/server/GameServer.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

/// The whole client on a device that nobody has played on, with a game server of its own. It is played by what
/// stands on the screen, in the steps that `Walk` knows; time passes by hand.
///
///     using HomeTest = Play;
///     TEST_F(HomeTest, OpensTheBag) {
///         start();
///         enterGame();
///         play("btn_bag_normal.png; see 背包");
///     }
///
/// An exception anywhere fails the test.
class Play : public testing::Test {
protected:
    Play();
    ~Play() override;

    /// Starts the program anew, splash and all, with settings as on the command line.
    void start(std::vector<std::string> settings = {});
    /// Goes as far as the steps lead.
    void play(const std::string& steps);
    /// From the start to the home screen, with the account "test" that has a lord already.
    void enterGame();

    GameServer server;
    const std::string device;

private:
    void step();
};
