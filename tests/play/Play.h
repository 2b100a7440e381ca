#pragma once

#include "tests/play/Phone.h"

#include <gtest/gtest.h>

#include <string>
#include <string_view>

/// The whole client, played by what stands on the screen, in the steps that `TapScript` knows:
///
///     using HomeTest = Play;
///     TEST_F(HomeTest, OpensTheBag) {
///         start();
///         enterGame();
///         play("btn_bag_normal.png; see 碎片");
///     }
///
/// An exception anywhere fails the test.
class Play : public testing::Test, protected Phone {
protected:
    Play();

    /// Goes as far as the steps lead.
    void play(const std::string& steps);
    /// From a lineup into its battle, also when places are free.
    void setOut();
    /// Lets a battle run to its end, where this can be tapped. A step of `play` has no such patience.
    void watchUntil(const std::string& wayOut);
    /// From the start to the home screen, with the account "test" that has a lord already.
    void enterGame();
    /// Starts the game anew on a device that remembers the account.
    void returnToGame();

    /// The name of the screen on top; empty over anything else, such as a battle.
    static std::string screen();
    /// What the client asked for last by that name; absent when it never did.
    Value asked(std::string_view request) const;
    long timesAsked(std::string_view request) const;
};
