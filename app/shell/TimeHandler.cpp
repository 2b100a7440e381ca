#include "shell/TimeHandler.h"

#include "engine/world/Clock.h"
#include "shell/ManagerTimer.h"

#include <algorithm>

TimeHandler::TimeHandler(std::optional<int64_t> seconds) {
    if (seconds && *seconds >= 0) setTime(*seconds);
}

void TimeHandler::setTime(int64_t seconds) {
    endTime_ = Clock::now() + seconds;
}

TimeHandler::Left TimeHandler::getTime() {
    if (!running_ || !endTime_) return {};
    int64_t left = getTimeValue();
    if (left >= 0) return {left, 0};
    if (cycle_ <= 0) return {};
    int64_t over = -left;
    left = cycle_ - over % cycle_;
    setTime(left);
    return {left, over / cycle_ + 1};
}

int64_t TimeHandler::getTimeValue() const {
    return endTime_ ? *endTime_ - Clock::now() : 0;
}

std::string TimeHandler::toString() const {
    if (!running_ || !endTime_) return {};
    return ManagerTimer::format(std::max<int64_t>(0, getTimeValue()));
}
