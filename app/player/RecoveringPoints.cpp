#include "player/RecoveringPoints.h"

#include "shell/ManagerTimer.h"

#include <algorithm>

namespace {

/// More than anybody will ever have.
constexpr int64_t Most = 1000000000;

} // namespace

RecoveringPoints::RecoveringPoints(const Rule& rule)
    : rule_(rule)
    , tick_(ManagerTimer::addTickListener(Owner::program(), [this](int64_t) { recover(); })) {
    next_.setCycle(rule.cycle);
    next_.stop();
}

RecoveringPoints::~RecoveringPoints() {
    ManagerTimer::removeTickListener(tick_);
}

void RecoveringPoints::load(int64_t points, int64_t seconds) {
    setTime(seconds < 0 ? rule_.cycle : seconds);
    next_.start();
    set(points);
}

void RecoveringPoints::set(int64_t points) {
    points_ = std::clamp<int64_t>(points, 0, Most);
    startOrStop();
}

void RecoveringPoints::setTime(int64_t seconds) {
    next_.setTime(std::clamp<int64_t>(seconds, 0, rule_.cycle));
}

bool RecoveringPoints::add(int64_t points, bool beyondCap) {
    if (points < 0) return false;
    points = std::min(points, Most) + points_;
    set(beyondCap ? points : std::min(points, rule_.cap()));
    return true;
}

bool RecoveringPoints::reduce(int64_t points) {
    if (points < 0 || points > points_) return false;
    set(points_ - points);
    return true;
}

int64_t RecoveringPoints::secondsToFull() const {
    int64_t missing = rule_.cap() - points_;
    if (missing <= 0) return 0;
    return std::max<int64_t>(0, next_.getTimeValue() + (missing - 1) * rule_.cycle);
}

void RecoveringPoints::recover() {
    if (int64_t due = next_.getTime().cycles; due > 0) add(due, false);
}

void RecoveringPoints::startOrStop() {
    if (points_ >= rule_.cap()) {
        next_.stop();
    } else if (!next_.isRunning()) {
        next_.setTime(rule_.cycle);
        next_.start();
    }
}
