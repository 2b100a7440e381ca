#include "server/Calendar.h"

#include "engine/world/Clock.h"

namespace {

std::string twoDigits(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

} // namespace

int64_t Calendar::midnight(int64_t time) {
    constexpr int64_t HalfHour = Hour / 2;
    Clock::Date date = Clock::date(time);
    int64_t began = time - date.hour * Hour - date.minute * 60 - date.second;
    // Where summer time has begun or ended since, an hour is missing or came twice.
    while (Clock::date(began).day != date.day) began += HalfHour;
    while (Clock::date(began - 1).day == date.day) began -= HalfHour;
    return began;
}

int64_t Calendar::monday(int64_t time) {
    // Days with an hour more or less don't matter at noon.
    int64_t noon = midnight(time) + Day / 2;
    return midnight(noon - (Clock::date(noon).weekday + 5) % 7 * Day);
}

int64_t Calendar::nextMonth(int64_t time) {
    constexpr int LongestMonth = 31;
    int64_t noon = midnight(time) + Day / 2;
    int64_t inNext = noon + (LongestMonth + 1 - Clock::date(noon).day) * Day;
    return midnight(inNext - (Clock::date(inNext).day - 1) * Day);
}

int64_t Calendar::daysBetween(int64_t earlier, int64_t later) {
    // A day may have an hour more or less.
    return (midnight(later) - midnight(earlier) + Day / 2) / Day;
}

std::string Calendar::date(int64_t time) {
    Clock::Date date = Clock::date(time);
    return std::to_string(date.year) + "-" + std::to_string(date.month) + "-" + std::to_string(date.day);
}

std::string Calendar::moment(int64_t time) {
    Clock::Date date = Clock::date(time);
    return std::to_string(date.year) + "-" + twoDigits(date.month) + "-" + twoDigits(date.day) + " " +
           twoDigits(date.hour) + ":" + twoDigits(date.minute);
}
