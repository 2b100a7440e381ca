#include "battle/clock/TimeUtil.h"

#include <algorithm>
#include <cmath>

double TimeUtil::time() const {
    return static_cast<double>(steps_ / StepsInTick) * Tick;
}

Timer TimeUtil::add(Alarms& alarms, int period, bool repeats, std::function<void()> callback) {
    auto alarm = std::make_shared<Timer::Alarm>(Timer::Alarm{std::move(callback), period, period, repeats});
    alarms.push_back(alarm);
    return Timer(std::move(alarm));
}

namespace {

int ticksIn(double seconds) {
    return std::max(1, static_cast<int>(std::ceil(seconds * 10)));
}

} // namespace

Timer TimeUtil::delay(double seconds, std::function<void()> callback) {
    return add(timers_, ticksIn(seconds), false, std::move(callback));
}

Timer TimeUtil::repeat(double seconds, std::function<void()> callback) {
    return add(timers_, ticksIn(seconds), true, std::move(callback));
}

Timer TimeUtil::move(double seconds, std::function<void()> callback) {
    return add(moves_, std::max(1, static_cast<int>(std::ceil(seconds * 60 - 1e-6))), false,
               std::move(callback));
}

void TimeUtil::step() {
    ++steps_;
    if (steps_ % StepsInTick == 0) pass(timers_);
    pass(moves_);
}

void TimeUtil::pass(Alarms& alarms) {
    for (size_t i = 0, count = alarms.size(); i < count && i < alarms.size(); ++i) {
        std::shared_ptr<Timer::Alarm> alarm = alarms[i];
        if (alarm->over || alarm->paused || --alarm->left > 0) continue;
        alarm->left = alarm->period;
        if (alarm->repeats) {
            alarm->callback();
            continue;
        }
        alarm->over = true;
        if (std::function<void()> callback = std::move(alarm->callback)) callback();
    }
    std::erase_if(alarms, [](const auto& alarm) { return alarm->over; });
}

void TimeUtil::stop() {
    for (Alarms* alarms : {&timers_, &moves_}) {
        for (const auto& alarm : *alarms) {
            alarm->over = true;
            // What it would have done may own whoever holds the timer. A repeating one may be at it just now.
            if (!alarm->repeats) alarm->callback = {};
        }
        alarms->clear();
    }
}
