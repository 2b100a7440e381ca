#include "server/Calendar.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <set>

TEST(CalendarTest, ADayBeginsOnceWhereverSummerTimeDoes) {
    constexpr int64_t NoonInJanuary = 1798804800;
    for (const char* zone : {"America/New_York", "Pacific/Auckland", "America/Havana", "Asia/Shanghai"}) {
        setenv("TZ", zone, 1);
        tzset();
        std::set<int64_t> midnights;
        for (int64_t hour = 0; hour < 365 * 24; ++hour)
            midnights.insert(Calendar::midnight(NoonInJanuary + hour * Calendar::Hour));
        EXPECT_EQ(midnights.size(), 366u) << zone;
    }
    unsetenv("TZ");
    tzset();
}
