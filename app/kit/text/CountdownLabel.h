#pragma once

#include "engine/pictures/Label.h"

#include <functional>

/// Time that runs out on the game's clock, written as it goes: a shop's next goods, the end of an event.
///
///     auto* left = place(card->add<CountdownLabel>(FONTS_SIZE_SMALL, Hue::Good), {200, 30});
///     left->start(secondsLeft, [this] { refresh(); });
class CountdownLabel : public Label {
public:
    /// Gives the words for the seconds that are left.
    using Write = std::function<std::string(int64_t seconds)>;
    /// "01:02:05" unless `write` says otherwise.
    explicit CountdownLabel(double fontSize, Color color = {}, Write write = {});

    /// Starts anew. `ended` is called once, at 0, and may start it again.
    void start(int64_t seconds, std::function<void()> ended = {});
    /// Stands still, as it reads now.
    void stop() { running_ = false; }
    /// Seconds; never below 0.
    int64_t left() const { return left_; }

private:
    void lower(int64_t elapsed);

    Write write_;
    std::function<void()> ended_;
    int64_t left_ = 0;
    bool running_ = false;
};
