#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Bag.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

using LoadingTest = LoggedIn;

TEST_F(LoadingTest, ASecondLoginFindsNothingOfTheFirst) {
    UserBO::addVigor(50, true);
    UserInfo::addPower(500, true);
    UserData::recruitHero(1);
    UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_COMBAT, 1, 1);
    NotificationData::notify(MailCanReadEvent, Value::record({{"has", true}}));

    Session::begin();
    EXPECT_FALSE(session<Lord>().loaded);
    EXPECT_TRUE(session<Bag>().stacks.empty());
    EXPECT_TRUE(session<Roster>().heroes.empty());
    EXPECT_FALSE(UserData::hasMember(HERO_FIGHT_FOR_COMBAT));
    EXPECT_EQ(UserBO::getVigor(), 0);
    EXPECT_FALSE(NotificationData::getData(MailCanReadEvent)["has"]);

    server.serveClient();
    server.world = {};
    server.world.newLord("曹孟德", 13);
    server.world.lord().set("lordId", 7);
    load();
    EXPECT_EQ(session<Lord>().nick, "曹孟德");
    expectTheServersPicture();
}

TEST_F(LoadingTest, LoadsAnewOnceEachNewDay) {
    auto loads = [this] {
        return std::count_if(server.asked.begin(), server.asked.end(),
                             [](const Value& each) { return each["request"] == "getCombats"; });
    };
    int newDays = 0;
    NotificationData::bindUpdate(Owner::login(), NewDayEvent, [&newDays] { ++newDays; });
    auto before = loads();
    // It is eight in the morning.
    for (int half = 1; half <= 4; ++half) {
        Clock::pass(43200);
        // The clock looks at the hour once a minute.
        for (int second = 0; second < 70; ++second) {
            Clock::pass(1);
            Loop::steps(60);
        }
        settle();
        EXPECT_EQ(loads(), before + half / 2);
        EXPECT_EQ(newDays, half / 2);
    }
}
