#include "tests/support/Morning.h"

#include "engine/world/Clock.h"

#include <cstdlib>
#include <ctime>

void beginMorning() {
    constexpr int64_t Day = 86400;
    static int64_t morning = 1783152000;
    setenv("TZ", "UTC", 1);
    tzset();
    Clock::hold(morning += Day);
}
