#include "engine/services/Log.h"
#include "protocol/ManagerData.h"
#include "protocol/Request.h"
#include "protocol/requests/SocialRequests.h"
#include "tests/server/Client.h"
#include "tests/server/MangledAnswers.h"

#include <gtest/gtest.h>

namespace {

std::string answered(const char* name, const Value& param, const char* answer) {
    Request request(name, param);
    request.dealData(Value::parse(answer));
    return ManagerData::getCacheData(name).data.json();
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
