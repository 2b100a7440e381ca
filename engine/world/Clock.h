#pragma once

#include <cstdint>

/// The device's time.
namespace Clock {

/// Whole seconds since the start of 1970. The player may change it.
int64_t now();
/// Seconds that only ever go forward; for measuring.
double steady();

struct Date {
    int year;
    int month; // 1 to 12
    int day;   // 1 to 31
    int hour;  // 0 to 23
    int minute;
    int second;
    int weekday; // Sunday 1 to Saturday 7
    int yearDay; // 1 to 366
    bool daylightSaving;
};
/// The calendar of a moment in the device's time zone.
Date date(int64_t time);

/// Stops everything for a while, this program's one thread of play included.
void sleep(double seconds);

/// Tests hold the clock at a moment and let time pass by hand; `sleep` then takes no time either. Held anew,
/// the clock was changed by the player: `steady` doesn't notice.
void hold(int64_t now);
void pass(double seconds);
void release();

} // namespace Clock
