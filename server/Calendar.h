#pragma once

#include <cstdint>
#include <string>

/// Days as the game's lords count them.
namespace Calendar {

inline constexpr int64_t Hour = 3600, Day = 24 * Hour;

/// With which the day of that time began.
int64_t midnight(int64_t time);
/// With which the week of that time began.
int64_t monday(int64_t time);
/// With which the month after that time begins.
int64_t nextMonth(int64_t time);
/// How many midnights lie between two times.
int64_t daysBetween(int64_t earlier, int64_t later);

/// "2026-7-5", as mails are dated.
std::string date(int64_t time);
/// "2026-07-05 09:12"; what is later sorts after it.
std::string moment(int64_t time);

} // namespace Calendar
