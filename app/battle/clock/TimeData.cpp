#include "battle/clock/TimeData.h"

TimeData::TimeData(const TimeUtil& clock, double seconds)
    : clock_(clock)
    , end_(clock.time() + seconds) {}

double TimeData::getTime() const {
    if (held_) return *held_;
    double left = end_ - clock_.time();
    return left < 1e-6 ? 0 : left;
}

void TimeData::pause() {
    if (double left = getTime(); left > 0) held_ = left;
}

void TimeData::resume() {
    if (!held_) return;
    end_ = clock_.time() + *held_;
    held_.reset();
}
