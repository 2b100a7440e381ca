#pragma once

#include "engine/world/Event.h"
#include "shell/TimeHandler.h"

#include <string>

/// Points that grow back one by one up to a cap, and may be given beyond it: power, skill points, vigor.
class RecoveringPoints {
public:
    struct Rule {
        int64_t cycle;    ///< seconds for one point
        int64_t (*cap)(); ///< up to which they grow back
    };
    explicit RecoveringPoints(const Rule& rule);
    ~RecoveringPoints();
    RecoveringPoints(const RecoveringPoints&) = delete;
    RecoveringPoints& operator=(const RecoveringPoints&) = delete;

    /// What the first answer of a login tells: so many, and the seconds until the next; below 0: unknown.
    void load(int64_t points, int64_t seconds);
    /// What a later answer tells. The time to the next point runs on.
    void set(int64_t points);
    /// Corrects the time to the next point.
    void setTime(int64_t seconds);

    int64_t get() const { return points_; }
    /// Both refuse a negative amount, `reduce` also more than there is.
    bool add(int64_t points, bool beyondCap);
    bool reduce(int64_t points);

    /// Until the next point: "00:05:59"; empty from the cap on.
    std::string timeText() const { return next_.toString(); }
    /// Until the cap is reached; 0 from there on.
    int64_t secondsToFull() const;

private:
    void recover();
    /// From the cap on the countdown stands still; below it, it begins a whole cycle.
    void startOrStop();

    Rule rule_;
    int64_t points_ = 0;
    TimeHandler next_;
    ListenerId tick_;
};
