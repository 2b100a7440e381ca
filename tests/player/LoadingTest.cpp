#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"
#include "tests/server/Latency.h"

#include <map>

namespace {

long timesAsked(const TestServer& server, const char* name) {
    return std::ranges::count(server.asked, name, [](const Value& each) { return each["request"].text(); });
}

} // namespace

using LoadingTest = LoggedIn;

TEST_F(LoadingTest, ASecondLoginFindsNothingOfTheFirst) {
    UserBO::addVigor(50, true);
    UserInfo::addPower(500, true);
    UserData::recruitHero(1);
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_COMBAT, 1, 1);
    NotificationData::notify(SoldEvent, Value::record({{"count", 5}}));

    Session::begin();
    EXPECT_FALSE(session<Lord>().loaded);
    EXPECT_TRUE(session<Bag>().stacks.empty());
    EXPECT_TRUE(session<Roster>().heroes.empty());
    EXPECT_FALSE(UserData::hasMember(HERO_FIGHT_FOR_COMBAT));
    EXPECT_EQ(UserBO::getVigor(), 0);
    EXPECT_FALSE(NotificationData::getData(SoldEvent)["count"]);

    server.serveClient();
    server.world = {};
    server.world.newLord("曹孟德", 13);
    server.world.lord().set("lordId", 7);
    load();
    EXPECT_EQ(session<Lord>().nick, "曹孟德");
    expectInSync();
}

TEST_F(LoadingTest, ADeedWhoseAnswerWasLostCountsToo) {
    server.loseNextAnswer();
    ManagerRequest::send({}, {{"ingotBuy", {1}}});
    settle();
    pressAgain();
    settle();
    expectInSync();
}

/// The line is down for some seconds.
TEST_F(LoadingTest, SoDoesOneThatIsLostWhileAllIsLoadedAnew) {
    std::map<std::string, int> times;
    server.setMood([&](const Value& item, const std::function<Value()>& honest) {
        bool isLost = item["request"] == "ingotBuy" || item["request"] == "getMails";
        if (isLost && ++times[item["request"].text()] % 2 == 1) server.loseNextAnswer();
        return honest();
    });
    long before = timesAsked(server, "getBag");
    ManagerRequest::send({}, {{"ingotBuy", {1}}});
    settle();
    pressAgain();
    while (timesAsked(server, "getBag") == before) {
        Clock::pass(0.1);
        Http::keepPace(0.5);
        Loop::steps(6);
    }
    ManagerRequest::send({}, {{"ingotBuy", {1}}});
    settle();
    pressAgain();
    settle();
    expectInSync();
}

/// Sees how often the day begins anew.
class NewDayTest : public LoggedIn {
protected:
    NewDayTest() {
        NotificationData::bindUpdate(Owner::login(), NewDayEvent, [this] { ++newDays; });
    }
    long loads() const { return timesAsked(server, "getCombats"); }
    void pass(double hours) {
        Clock::pass(hours * 3600);
        // The clock looks at the hour once a minute.
        for (int second = 0; second < 70; ++second) {
            Clock::pass(1);
            Loop::steps(60);
        }
        settle();
    }

    int newDays = 0;
};

TEST_F(NewDayTest, LoadsAnewOnceEachNewDay) {
    auto before = loads();
    // It is eight in the morning.
    for (int half = 1; half <= 4; ++half) {
        pass(12);
        EXPECT_EQ(loads(), before + half / 2);
        EXPECT_EQ(newDays, half / 2);
    }

    // Midnight goes by while all is loaded.
    before = loads();
    Clock::Date now = ManagerTimer::getDate();
    Clock::pass(86399 - now.hour * 3600 - now.minute * 60 - now.second);
    UserBO::asynLordData({});
    settle();
    pass(0);
    // Once more when the clock looks at the hour just then.
    EXPECT_GE(loads(), before + 2) << "Half of it was yesterday's";
}

/// After a lost answer nothing covers the screen, and on a slow line the player is faster.
TEST_F(NewDayTest, WhatIsDoneWhileAllIsLoadedAnewCounts) {
    const Request buyCoins("ingotBuy", {1});
    Latency line(server);
    server.loseNextAnswer();
    ManagerRequest::send({}, {buyCoins});
    settle();
    line.seconds = 6;
    pressAgain();
    for (auto before = loads(); loads() == before; Loop::step()) Clock::pass(Loop::Step);
    line.seconds = 0;
    ManagerRequest::send({}, {buyCoins});
    settle();
    expectInSync();
}

/// Something of his is always on its way.
TEST_F(NewDayTest, OnASlowLineThePlayerNeedNotPauseUntilAllIsLoaded) {
    long before = timesAsked(server, "fameRankTop");
    Latency line(server);
    server.loseNextAnswer();
    ManagerRequest::send({}, {{"ingotBuy", {1}}});
    settle();
    line.seconds = 1.5;
    pressAgain();
    for (int looks = 0; looks < 6; ++looks) {
        bool seen = false;
        ManagerRequest::send([&] { seen = true; }, {{"fameRankAll"}});
        for (; !seen; Loop::step()) Clock::pass(Loop::Step);
    }
    EXPECT_EQ(timesAsked(server, "fameRankTop"), before + 1) << "Each look makes it begin anew";
}

TEST_F(NewDayTest, AServerThatRestsAtMidnightIsAskedAgain) {
    server.answerNext("getFundData", 500);
    pass(16.2);
    EXPECT_EQ(newDays, 0);
    pass(1);
    EXPECT_EQ(newDays, 1);
    auto loaded = loads();
    pass(2);
    EXPECT_EQ(loads(), loaded);
    pass(22);
    EXPECT_EQ(newDays, 2);
}

TEST_F(NewDayTest, AfterANightWithoutAConnectionItIsLoadedOnce) {
    Http::setOffline(true);
    pass(16.2);
    for (int hour = 0; hour < 6; ++hour) pass(1);
    Http::setOffline(false);
    auto before = loads();
    pressAgain();
    settle();
    settle();
    EXPECT_EQ(loads(), before + 1);
    EXPECT_EQ(newDays, 1);
}

/// Of the player's last deed, or of the new day's own data.
TEST_F(NewDayTest, AfterALostAnswerItBeginsOnce) {
    server.loseNextAnswer();
    ManagerRequest::send({}, {{"ingotBuy", {1}}});
    settle();
    Http::setOffline(true);
    pass(16.2);
    Http::setOffline(false);
    pressAgain();
    for (int exchange = 0; exchange < 4; ++exchange) settle();
    EXPECT_EQ(newDays, 1);

    long before = loads();
    server.setMood([&](const Value& item, const std::function<Value()>& honest) {
        if (item["request"] == "getCombats" && loads() == before + 1) server.loseNextAnswer();
        return honest();
    });
    pass(24);
    pressAgain();
    for (int exchange = 0; exchange < 4; ++exchange) settle();
    EXPECT_EQ(newDays, 2);
    EXPECT_EQ(loads(), before + 2) << "Nothing was done that could have been lost";
}
