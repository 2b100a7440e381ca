#pragma once

#include "battle/clock/TimeUtil.h"

#include <optional>

/// A span on the clock of a battle, counted down: a rest, a cooldown, a window in which a skill can be broken.
class TimeData {
public:
    TimeData(const TimeUtil& clock, double seconds);

    /// What is left, never below 0.
    double getTime() const;
    void pause();
    void resume();

private:
    const TimeUtil& clock_;
    double end_;
    std::optional<double> held_; ///< what was left when it was paused
};
