#include "server/Calendar.h"

#include "engine/world/Clock.h"

namespace {

std::string twoDigits(int number) {
    return (number < 10 ? "0" : "") + std::to_string(number);
}

} // namespace

int64_t Calendar::midnight(int64_t time) {
    Clock::Date date = Clock::date(time);
    return time - date.hour * Hour - date.minute * 60 - date.second;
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
