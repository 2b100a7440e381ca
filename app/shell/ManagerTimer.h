#pragma once

#include "engine/world/Clock.h"
#include "shell/Owner.h"

#include <functional>
#include <optional>
#include <string>

/// The game's clock. The server owns the time; the device carries it on, second by second.
namespace ManagerTimer {

/// Starts at the server's time (seconds since 1970). Does nothing while it runs, so a second login keeps it.
void start(int64_t serverTime);
bool isStart();

/// The time on the server's clock.
int64_t getCurGameTIme();
/// Its calendar in the device's time zone.
Clock::Date getDate();
/// Monday 1 to Sunday 7, as tables and servers number the days.
int getWeekday();
/// Whether the present hour lies from `hour` to `hour` + `interval`.
bool isInInterval(int hour, int interval);

/// Calls once a second with the whole seconds that passed: 1 as a rule, many after the device slept.
ListenerId addTickListener(const Owner& owner, std::function<void(int64_t elapsed)> listener);
void removeTickListener(ListenerId id);
/// Calls when the device has slept for a while: what only a server counts has grown meanwhile.
void addNapListener(const Owner& owner, std::function<void()> listener);

/// Calls once, when the hour (0 to 23) next begins: today, or tomorrow if it has begun already. Who wants it
/// daily asks again from within. Nothing for an hour that no day has.
std::optional<int64_t> addClockListener(std::function<void(int hour)> listener, int hour);
bool removeClockListener(int64_t id);
void clearClockListener();

/// Asked on every step of the home screen: after ten seconds without a tick, starts the clock anew.
void checkStop();

struct Time {
    int64_t second;
    int64_t minute;
    int64_t hour;
    int64_t day = 0;
};
/// A duration in hours (as many as there are), minutes and seconds.
Time time(int64_t seconds);
/// A duration in days, hours, minutes and seconds.
Time date(int64_t seconds);
/// "01:02:05"; hours go on past 24.
std::string format(int64_t seconds);
/// "02:05"; hours are left out.
std::string formatMinSec(int64_t seconds);

} // namespace ManagerTimer
