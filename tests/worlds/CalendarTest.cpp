#include "server/Calendar.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <set>

TEST(Calendar, DaysAndWeeksBeginOnceWhereverSummerTimeDoes) {
    constexpr int64_t MondayNoon = 1798459200;
    for (const char* zone : {"America/New_York", "Pacific/Auckland", "America/Havana", "Asia/Shanghai"}) {
        setenv("TZ", zone, 1);
        tzset();
        std::set<int64_t> midnights, mondays;
        for (int64_t time = MondayNoon; time < MondayNoon + 364 * Calendar::Day; time += Calendar::Hour) {
            midnights.insert(Calendar::midnight(time));
            mondays.insert(Calendar::monday(time));
        }
        EXPECT_EQ(midnights.size(), 365u) << zone;
        EXPECT_EQ(mondays.size(), 53u) << zone;
    }
    unsetenv("TZ");
    tzset();
}
