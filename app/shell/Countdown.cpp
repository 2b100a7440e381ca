#include "shell/Countdown.h"

#include "shell/ManagerTimer.h"

#include <algorithm>
#include <utility>

void Countdown::start(int64_t seconds, std::function<void()> ended) {
    stop();
    left_ = std::max<int64_t>(0, seconds);
    ended_ = std::move(ended);
    listener_ = ManagerTimer::addTickListener(Owner::program(), [this](int64_t elapsed) { lower(elapsed); });
}

void Countdown::stop() {
    if (listener_ != 0) ManagerTimer::removeTickListener(std::exchange(listener_, 0));
}

void Countdown::lower(int64_t elapsed) {
    left_ = std::max<int64_t>(0, left_ - elapsed);
    if (left_ > 0) return;
    stop();
    auto ended = std::move(ended_);
    if (ended) ended();
}
