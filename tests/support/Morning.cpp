#include "tests/support/Morning.h"

#include "engine/world/Clock.h"

#include <cstdlib>
#include <ctime>

void beginMorning() {
    constexpr int64_t Morning = 1783238400;
    setenv("TZ", "UTC", 1);
    tzset();
    Clock::hold(Morning);
}
