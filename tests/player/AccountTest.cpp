#include "gamedata/LordDM.h"
#include "player/UserInfo.h"
#include "protocol/Request.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

#include "engine/world/Clock.h"

#include <cmath>

using AccountTest = LoggedIn;

TEST_F(AccountTest, ReadsTheGuideStepsFromOneText) {
    struct {
        const char* text;
        std::array<int, 4> steps;
    } cases[] = {
        {"0", {0, 0, 0, 0}},
        {"050", {50, 0, 0, 0}},
        {"101", {101, 0, 0, 0}},
        {"0000", {0, 0, 0, 0}},
        {"101000", {101, 0, 0, 0}},
        {"101220", {101, 220, 0, 0}},
        {"10120000", {101, 200, 0, 0}},
        {"10103000", {101, 0, 300, 0}},
        {"1012200223", {101, 220, 0, 223}},
        {"1012453000", {101, 245, 300, 0}},
        {"1010300223", {101, 0, 300, 223}},
        {"101245300223", {101, 245, 300, 223}},
        {"1010000000", {101, 0, 0, 0}},
        {"1010003000", {101, 0, 300, 0}},
        {"103000000223", {103, 0, 0, 223}},
    };
    for (const auto& each : cases) {
        Request("lordData").dealData(Value::record({{"newState", each.text}}));
        const Lord& lord = session<Lord>();
        EXPECT_EQ(
            (std::array{lord.newState, lord.newCombatState, lord.newPromoteState, lord.newBeginCombatState}),
            each.steps)
            << each.text;
    }
}

TEST_F(AccountTest, RefusesWhatItCannotBook) {
    Lord& lord = session<Lord>();
    lord.coin = 50;
    lord.arenaCoin.reset();
    int told = 0;
    NotificationData::bindUpdate(Owner::login(), SpentEvent, [&told] { ++told; });
    EXPECT_FALSE(UserInfo::reduceCoin(100));
    EXPECT_FALSE(UserInfo::reduceCoin(-1));
    EXPECT_FALSE(UserInfo::addCoin(-1));
    EXPECT_FALSE(UserInfo::addCoin(NAN));
    EXPECT_FALSE(UserInfo::addArenaCoin(5));
    EXPECT_EQ(lord.coin, 50);
    EXPECT_EQ(told, 0);
    EXPECT_TRUE(UserInfo::reduceCoin(50));
    EXPECT_EQ(lord.coin, 0);
    EXPECT_EQ(told, 1);
}

TEST_F(AccountTest, GivesPowerForEachLevelPassed) {
    Lord& lord = session<Lord>();
    lord.level = 1;
    lord.exp = 0;
    int64_t power = UserInfo::getPower();
    EXPECT_EQ(UserInfo::addExp(10 + 5 + 10 + 3), 3);
    EXPECT_EQ(lord.level, 4);
    EXPECT_EQ(lord.exp, 3);
    EXPECT_EQ(UserInfo::getPower(), power + 18 + 20 + 21);
    EXPECT_EQ(NotificationData::getData(TeamLevelEvent)["oldLevel"], 1);
    EXPECT_EQ(NotificationData::getData(TeamLevelEvent)["newLevel"], 4);
}

TEST_F(AccountTest, PowerGrowsBackUpToTheCap) {
    session<Lord>().level = 10;
    int64_t cap = LordDM::getLevelMaxPower(10);
    UserInfo::reducePower(UserInfo::getPower());
    UserInfo::addPower(cap + 5, true);
    EXPECT_EQ(UserInfo::getPowerTime(), "");
    EXPECT_EQ(UserInfo::getPowerTotalTime(), 0);

    UserInfo::reducePower(15);
    EXPECT_EQ(UserInfo::getPowerTime(), "00:06:00");
    Clock::pass(260);
    EXPECT_EQ(UserInfo::getPowerTotalTime(), 100 + 9 * 360);
    UserInfo::reducePower(1);
    EXPECT_EQ(UserInfo::getPowerTime(), "00:01:40") << "Spending must not start the point anew";

    // The device slept: all points that fell due come at once.
    Clock::pass(1000);
    settle();
    EXPECT_EQ(UserInfo::getPower(), cap - 11 + 3);
    EXPECT_NEAR(static_cast<double>(UserInfo::getPowerTotalTime()), 180 + 7 * 360, 3);
    Clock::pass(100000);
    settle();
    EXPECT_EQ(UserInfo::getPower(), cap);
    EXPECT_EQ(UserInfo::getPowerTime(), "");
}

TEST_F(AccountTest, ALaterAnswerKeepsTheCountdownsRight) {
    int64_t cap = LordDM::getLevelMaxPower(session<Lord>().level);
    auto answer = [](int64_t power) {
        Request("lordData").dealData(Value::record({{"power", power}, {"powerTime", 5}}));
    };
    answer(cap + 50);
    EXPECT_EQ(UserInfo::getPowerTime(), "");
    answer(cap - 2);
    EXPECT_EQ(UserInfo::getPowerTime(), "00:06:00");
    EXPECT_EQ(session<Lord>().nick, "南宫云") << "What an answer leaves out stays";
}
