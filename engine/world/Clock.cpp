#include "engine/world/Clock.h"

#include <chrono>
#include <cmath>
#include <ctime>
#include <optional>
#include <thread>

namespace {

/// The moment at which tests hold the clock, and what has passed since the first of them.
std::optional<double> held;
double passed = 0;

double secondsSince1970() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

} // namespace

int64_t Clock::now() {
    return static_cast<int64_t>(std::floor(held ? *held + 1e-6 : secondsSince1970()));
}

double Clock::steady() {
    if (held) return passed;
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

Clock::Date Clock::date(int64_t time) {
    time_t moment = static_cast<time_t>(time);
    tm local{};
    localtime_r(&moment, &local);
    return {local.tm_year + 1900, local.tm_mon + 1,  local.tm_mday,     local.tm_hour,     local.tm_min,
            local.tm_sec,         local.tm_wday + 1, local.tm_yday + 1, local.tm_isdst > 0};
}

void Clock::sleep(double seconds) {
    if (held) return pass(seconds);
    std::this_thread::sleep_for(std::chrono::duration<double>(seconds));
}

void Clock::hold(int64_t now) {
    held = static_cast<double>(now);
}

void Clock::pass(double seconds) {
    if (!held) return;
    *held += seconds;
    passed += seconds;
}

void Clock::release() {
    held.reset();
}
