#include "battle/clock/Timer.h"

#include <utility>

Timer::Timer(std::shared_ptr<Alarm> alarm)
    : alarm_(std::move(alarm)) {}

Timer& Timer::operator=(Timer&& other) noexcept {
    // The new one first: what the old one lets go of may look here.
    std::shared_ptr<Alarm> old = std::exchange(alarm_, std::move(other.alarm_));
    if (old) old->over = true;
    return *this;
}

Timer::~Timer() {
    stop();
}

bool Timer::pending() const {
    return alarm_ && !alarm_->over;
}

double Timer::progress() const {
    return pending() ? 1 - static_cast<double>(alarm_->left) / alarm_->period : 1;
}

void Timer::pause() {
    if (alarm_) alarm_->paused = true;
}

void Timer::resume() {
    if (alarm_) alarm_->paused = false;
}

void Timer::stop() {
    if (std::shared_ptr<Alarm> old = std::exchange(alarm_, {})) old->over = true;
}
