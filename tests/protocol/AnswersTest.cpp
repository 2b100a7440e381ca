#include "engine/services/Http.h"
#include "engine/services/Log.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequest.h"
#include "protocol/ProxyRequest.h"
#include "shell/NotificationData.h"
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

TEST_F(Answers, AreKeptAsScreensReadThem) {
    struct {
        const char* name;
        Value param;
        const char* answer;
        const char* kept;
    } cases[] = {
        {"getCombats", {}, R"({"combats":[{"combatId":101}],"x":1})", R"([{"combatId":101}])"},
        {"JJCRecordList",
         {},
         R"({"recordList":[{"time":9},{"time":2}]})",
         R"({"recordList":[{"time":2},{"time":9}]})"},
        {"getGroundHeros",
         {},
         R"({"heros":[{"heroId":8},{"heroId":-11}]})",
         R"({"heros":[{"heroId":8,"type":1},{"heroId":11,"type":2}]})"},
        {"getCaptureBoss",
         {},
         R"({"data":[{"bossId":201,"status":2},{"bossId":202,"status":1}]})",
         R"({"data":[{"bossId":201,"status":2},{"bossId":202,"status":3}]})"},
        {"getCombatRank", Value::record({{"combatName", "山寨"}}),
         R"({"data":[{"damage":300},{"damage":100},{"damage":600}]})",
         R"({"data":[{"battleName":"山寨","damPer":60,"damage":600,"rankNum":1},)"
         R"({"battleName":"山寨","damPer":30,"damage":300,"rankNum":2},)"
         R"({"battleName":"山寨","damPer":10,"damage":100,"rankNum":3}]})"},
        {"getRaidRank", Value::record({{"raidId", 7}}), R"({"data":[{"damage":0}]})",
         R"({"data":[{"battleName":"第7章","damPer":0,"damage":0,"rankNum":1}]})"},
    };
    for (auto& each : cases) EXPECT_EQ(answered(each.name, each.param, each.answer), each.kept) << each.name;

    answered("gemNpcInfo", {}, R"({"curNpcId":1,"leftCnt":5,"x":1})");
    answered("gemNpcSeek", {}, R"({"curNpcId":3,"leftCnt":2})");
    EXPECT_EQ(ManagerData::getCacheData("gemNpcInfo").data.json(), R"({"curNpcId":3,"leftCnt":2,"x":1})");
    answered("JJCRecord", {}, R"({"jjc":2})");
    EXPECT_TRUE(NotificationData::getData(ArenaRecordEvent)["has"].toBool());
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
