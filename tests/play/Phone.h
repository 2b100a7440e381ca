#pragma once

#include "tests/server/TestServer.h"

#include <functional>
#include <string>
#include <vector>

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
