#include "player/RecoveringPoints.h"

#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"

#include <algorithm>

RecoveringPoints::RecoveringPoints(const Rule& rule)
    : rule_(rule)
    , tick_(ManagerTimer::addTickListener(Owner::program(), [this](int64_t) { recover(); })) {
    next_.setCycle(rule.cycle);
    next_.stop();
}

RecoveringPoints::~RecoveringPoints() {
    ManagerTimer::removeTickListener(tick_);
}

void RecoveringPoints::load(int64_t points, std::optional<int64_t> seconds) {
    points_ = points;
    next_.setTime(seconds && *seconds >= 0 ? *seconds : rule_.cycle);
    next_.start();
    startOrStop();
    NotificationData::notify(rule_.changed);
}

void RecoveringPoints::set(int64_t points) {
    points_ = points;
    startOrStop();
    NotificationData::notify(rule_.changed);
}

bool RecoveringPoints::add(int64_t points, bool beyondCap) {
    if (points < 0) return false;
    points_ += points;
    if (!beyondCap) points_ = std::min(points_, rule_.cap());
    startOrStop();
    NotificationData::notify(rule_.changed);
    return true;
}

bool RecoveringPoints::reduce(int64_t points) {
    if (points < 0 || points > points_) return false;
    points_ -= points;
    startOrStop();
    NotificationData::notify(rule_.changed);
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
