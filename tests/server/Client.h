#pragma once

#include "tests/server/TestServer.h"

#include <functional>

/// A client without window or sound that plays against a server of its own. Time passes by hand; what the
/// player is told is written down: "toast 铜币不足", "error 连接服务器失败，请重试".
class Client {
public:
    Client();
    ~Client();

    TestServer server;
    std::string story;

    /// Lets the game run until nothing was on its way for two seconds: by then all that waited has been sent.
    void settle();
    /// Presses the button of the last network error.
    void pressAgain();
    /// Whether something covers the screen.
    bool covered() const;

private:
    std::function<void()> again_;
};
