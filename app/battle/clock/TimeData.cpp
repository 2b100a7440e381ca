#include "battle/clock/TimeData.h"

#include <algorithm>

TimeData::TimeData(const TimeUtil& clock, double seconds)
    : clock_(clock)
    , end_(clock.time() + seconds) {}

double TimeData::getTime() const {
    return held_ ? *held_ : std::max(0.0, end_ - clock_.time());
}

void TimeData::pause() {
    if (double left = getTime(); left > 0) held_ = left;
}

void TimeData::resume() {
    if (!held_) return;
    end_ = clock_.time() + *held_;
    held_.reset();
}
