#pragma once

#include "engine/world/Event.h"

#include <functional>

/// Counts down on the game clock and calls once at the end: a mine's yield, an encounter's last hour. It ends
/// with the object that holds it.
class Countdown {
public:
    Countdown() = default;
    ~Countdown() { stop(); }
    Countdown(const Countdown&) = delete;
    Countdown& operator=(const Countdown&) = delete;

    /// Starts anew; `ended` may start it again.
    void start(int64_t seconds, std::function<void()> ended = {});
    void stop();
    /// Seconds; never below 0.
    int64_t left() const { return left_; }
    bool running() const { return listener_ != 0; }

private:
    void lower(int64_t elapsed);

    int64_t left_ = 0;
    std::function<void()> ended_;
    ListenerId listener_ = 0;
};
