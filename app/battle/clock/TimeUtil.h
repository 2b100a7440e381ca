#pragma once

#include "battle/clock/Timer.h"

#include <cstdint>
#include <vector>

/// The clock of one battle. It ticks ten times a second, and the rules count in whole ticks; only moves across
/// the field end in between, on steps of 1/60 s. The order in which things are due never varies, since battles
/// are repeated from a seed.
///
/// It has no pause: whoever pauses, pauses its own timers.
class TimeUtil {
public:
    static constexpr double Tick = 0.1;
    static constexpr int StepsInTick = 6;

    /// In seconds, by whole ticks.
    double time() const;

    /// After a time that is taken up to the next tick; at least one.
    [[nodiscard]] Timer delay(double seconds, std::function<void()> callback);
    /// Each time that this much has passed.
    [[nodiscard]] Timer repeat(double seconds, std::function<void()> callback);
    /// Exact to the step, for moves.
    [[nodiscard]] Timer move(double seconds, std::function<void()> callback = {});

    /// Goes on by 1/60 s: the timers that are due, then the moves, each in the order in which they were
    /// started.
    void step();
    /// Forgets everything that was to come, even during a step.
    void stop();

private:
    using Alarms = std::vector<std::shared_ptr<Timer::Alarm>>;
    static Timer add(Alarms& alarms, int period, bool repeats, std::function<void()> callback);
    static void pass(Alarms& alarms);

    Alarms timers_;
    Alarms moves_;
    int64_t steps_ = 0;
};
