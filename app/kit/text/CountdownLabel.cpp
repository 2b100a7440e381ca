#include "kit/text/CountdownLabel.h"

#include "shell/ManagerTimer.h"

#include <algorithm>

CountdownLabel::CountdownLabel(double fontSize, Color color, Write write)
    : Label("", fontSize, color)
    , write_(write ? std::move(write) : ManagerTimer::format) {
    ManagerTimer::addTickListener(this, [this](int64_t elapsed) { lower(elapsed); });
}

void CountdownLabel::start(int64_t seconds, std::function<void()> ended) {
    left_ = std::max<int64_t>(seconds, 0);
    ended_ = std::move(ended);
    running_ = true;
    setText(write_(left_));
}

void CountdownLabel::lower(int64_t elapsed) {
    if (!running_) return;
    left_ = std::max<int64_t>(left_ - elapsed, 0);
    setText(write_(left_));
    if (left_ > 0) return;
    running_ = false;
    if (auto ended = std::exchange(ended_, {})) ended();
}
