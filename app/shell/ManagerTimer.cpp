#include "shell/ManagerTimer.h"

#include "engine/world/Loop.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/start/MyApp.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <vector>

namespace {

constexpr const char* TickEvent = "MANAGER_TIMER_TICK_";
constexpr int64_t RefreshSeconds = 600;
/// Steps without a tick after which the clock counts as stalled.
constexpr int StalledSteps = 600;

struct State {
    bool started = false;
    int64_t gameTime = 0;
    /// The device's time at the last tick and at the last refresh from the server.
    int64_t tickTime = 0;
    int64_t refreshTime = 0;
    Loop::TimerId tickTimer = 0;
    Loop::TimerId minuteTimer = 0;
    std::optional<int64_t> watchedTime;
    int stalledSteps = 0;
};

State state;

struct ClockListener {
    int64_t id;
    int hour;
    std::function<void(int)> listener;
    /// The day of the year on which its hour had begun already; it waits for another day.
    std::optional<int> dayPassed;
};

struct ClockListeners {
    std::vector<ClockListener> all;
};

/// A server that tells none, or nonsense, leaves the device's own time.
void takeServerTime(int64_t time) {
    constexpr int64_t Latest = 4102444800; // the year 2100
    state.gameTime = time > 0 && time < Latest ? time : Clock::now();
}

void tick() {
    int64_t now = Clock::now(), elapsed = now - state.tickTime;
    state.gameTime += elapsed;
    state.tickTime = now;
    // A device clock that was set back must not lengthen any countdown.
    MyApp::dispatchEvent({.name = TickEvent, .data = std::max<int64_t>(0, elapsed)});
}

/// Asks the server for its time, with what else changes by itself; `answered` gets the time.
void refresh(std::function<void(int64_t serverTime)> answered) {
    Doors::make("asynRefreshGame", {}, [answered = std::move(answered)](const Value& time) {
        if (time.isNumber()) answered(time.toInt());
    });
}

void callClockListeners() {
    Clock::Date date = ManagerTimer::getDate();
    std::vector<int64_t> due;
    for (ClockListener& each : session<ClockListeners>().all) {
        if (each.dayPassed && *each.dayPassed != date.yearDay) each.dayPassed.reset();
        if (!each.dayPassed && each.hour <= date.hour) due.push_back(each.id);
    }
    for (int64_t id : due) {
        auto& all = session<ClockListeners>().all;
        auto found =
            std::find_if(all.begin(), all.end(), [id](const ClockListener& each) { return each.id == id; });
        if (found == all.end()) continue;
        ClockListener each = std::move(*found);
        all.erase(found);
        each.listener(each.hour);
    }
}

void minute() {
    callClockListeners();
    // A device's clock that was set back is as wrong as one that was set forward.
    if (std::abs(Clock::now() - state.refreshTime) < RefreshSeconds) return;
    state.refreshTime = Clock::now();
    refresh(takeServerTime);
}

std::string print(const char* format, int64_t first, int64_t second, int64_t third = 0) {
    char text[64];
    snprintf(text, sizeof text, format, static_cast<long long>(first), static_cast<long long>(second),
             static_cast<long long>(third));
    return text;
}

} // namespace

void ManagerTimer::start(int64_t serverTime) {
    if (state.started) return;
    takeServerTime(serverTime);
    state.tickTime = state.refreshTime = Clock::now();
    Loop::stop(state.tickTimer);
    Loop::stop(state.minuteTimer);
    state.tickTimer = Loop::everyWallSeconds(1, tick);
    state.minuteTimer = Loop::everyWallSeconds(60, minute);
    state.started = true;
}

bool ManagerTimer::isStart() {
    return state.started;
}

int64_t ManagerTimer::getCurGameTIme() {
    return state.gameTime;
}

Clock::Date ManagerTimer::getDate() {
    return Clock::date(state.gameTime);
}

int ManagerTimer::getWeekday() {
    int weekday = getDate().weekday;
    return weekday == 1 ? 7 : weekday - 1;
}

bool ManagerTimer::isInInterval(int hour, int interval) {
    int present = getDate().hour;
    return hour <= present && present <= hour + interval;
}

ListenerId ManagerTimer::addTickListener(const Owner& owner, std::function<void(int64_t elapsed)> listener) {
    return MyApp::addEventListener(
        owner, TickEvent, [listener = std::move(listener)](Event& event) { listener(event.data.toInt()); });
}

void ManagerTimer::removeTickListener(ListenerId id) {
    MyApp::removeEventListener(id);
}

void ManagerTimer::addNapListener(const Owner& owner, std::function<void()> listener) {
    constexpr int64_t Nap = 600;
    addTickListener(owner, [listener = std::move(listener)](int64_t elapsed) {
        if (elapsed > Nap) listener();
    });
}

std::optional<int64_t> ManagerTimer::addClockListener(std::function<void(int hour)> listener, int hour) {
    static int64_t lastId = 0;
    if (hour < 0 || hour > 23) return {};
    Clock::Date date = getDate();
    std::optional<int> dayPassed;
    if (hour <= date.hour) dayPassed = date.yearDay;
    session<ClockListeners>().all.push_back({++lastId, hour, std::move(listener), dayPassed});
    return lastId;
}

bool ManagerTimer::removeClockListener(int64_t id) {
    return std::erase_if(session<ClockListeners>().all,
                         [id](const ClockListener& each) { return each.id == id; }) > 0;
}

void ManagerTimer::clearClockListener() {
    session<ClockListeners>().all.clear();
}

void ManagerTimer::checkStop() {
    if (state.watchedTime != state.tickTime) {
        state.watchedTime = state.tickTime;
        state.stalledSteps = 0;
    } else if (++state.stalledSteps > StalledSteps) {
        state.stalledSteps = 0;
        state.started = false;
        refresh(start);
    }
}

ManagerTimer::Time ManagerTimer::time(int64_t seconds) {
    return {.second = seconds % 60, .minute = seconds / 60 % 60, .hour = seconds / 3600};
}

ManagerTimer::Time ManagerTimer::date(int64_t seconds) {
    return {.second = seconds % 60,
            .minute = seconds / 60 % 60,
            .hour = seconds / 3600 % 24,
            .day = seconds / 86400};
}

std::string ManagerTimer::format(int64_t seconds) {
    Time parts = time(seconds);
    return print("%02lld:%02lld:%02lld", parts.hour, parts.minute, parts.second);
}

std::string ManagerTimer::formatMinSec(int64_t seconds) {
    Time parts = time(seconds);
    return print("%02lld:%02lld", parts.minute, parts.second);
}
