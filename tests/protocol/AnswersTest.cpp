#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequest.h"
#include "protocol/ProxyRequest.h"
#include "tests/server/Client.h"
#include "tests/server/MangledAnswers.h"

#include <ctime>
#include <gtest/gtest.h>
#include <thread>

namespace {

std::string answered(const char* name, const Value& param, const char* answer) {
    Request request(name, param);
    request.dealData(Value::parse(answer));
    return ManagerData::getCacheData(name).data.json();
}

/// What this thread has worked: client and server together, without the waiting.
double ownSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

class Answers : public testing::Test, protected Client {};

} // namespace

TEST_F(Answers, KeepTheMemberThatCounts) {
    EXPECT_EQ(answered("getCombats", {}, R"({"combats":[{"combatId":101}],"x":1})"), R"([{"combatId":101}])");
}

TEST_F(Answers, ChangeNothingWhenRefused) {
    answered("fameRankTop", {}, R"({"praiseCount":3})");
    server.answerNext("fameRankTop", 203);
    ManagerRequest::requestFameRankTop([this] { story += "never"; });
    settle();
    EXPECT_EQ(story, "toast 用户数据未初始化; ");
    EXPECT_EQ(ManagerData::getCacheData("fameRankTop").data["praiseCount"], 3);
}

TEST_F(Answers, MayHoldAnything) {
    int errors = Log::errorCount();
    feedMangledAnswers(20260704, 60);
    EXPECT_EQ(Log::errorCount(), errors);
}

TEST_F(Answers, OfAThousandBatchesTakeLessThanASecond) {
    int done = 0;
    [[maybe_unused]] double start = ownSeconds();
    for (int i = 0; i < 1000; ++i) {
        ProxyRequest batch([&done] { ++done; }, false);
        for (const char* name : {"lordData", "getTime", "getHeroList", "getBag", "getCombats", "getMails",
                                 "getJJC", "getShop", "getSign", "getManors"})
            batch.addRequest(Request(name));
        Clock::pass(1);
        batch.sendRequest();
        while (i % 20 == 19 && Http::pending() > 0) {
            Loop::step();
            std::this_thread::sleep_for(std::chrono::microseconds(200));
        }
    }
    EXPECT_EQ(done, 1000);
#ifdef NDEBUG
    EXPECT_LT(ownSeconds() - start, 1);
#endif
}
