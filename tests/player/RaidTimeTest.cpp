#include "player/gangs/GangCombatBO.h"
#include "protocol/requests/GangRequests.h"
#include "engine/world/Clock.h"
#include "player/gangs/Gang.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

using RaidTimeTest = LoggedIn;

TEST_F(RaidTimeTest, AnOpenRaidTellsHowLongItPaysMore) {
    server.world.newLord("刘玄德", 2);
    server.world.give(ITEM_TYPE_INGOT, 0, 5000);
    loadVeteran(20);
    ManagerRequest::requestPartyCreate({}, "桃园", 3);
    settle();
    Value(server.world.answer("getPartyList")["partyInfo"]).set("gangAllActive", 100000);
    GangCombatBO::asynRaidStatus({});
    settle();
    GangCombatBO::asynOpenRaid(session<GangRaids>().chapters[0], {});
    settle();
    GangCombatBO::asynRaidData(7, {});
    settle();
    EXPECT_TRUE(session<GangRaid>().hasAward);
    EXPECT_GT(session<GangRaid>().awardTime, 6 * 86400) << GangCombatDM::transSecToDay(session<GangRaid>().awardTime);
}

TEST_F(RaidTimeTest, OnesOwnActivityIsThatOfThreeDays) {
    server.world.newLord("刘玄德", 2);
    server.world.give(ITEM_TYPE_INGOT, 0, 5000);
    loadVeteran(20);
    ManagerRequest::requestPartyCreate({}, "桃园", 3);
    settle();
    for (int day = 0; day < 10; ++day) {
        server.world.payPower(100);
        Clock::pass(86400);
        load();
        story.clear();
    }
    server.world.payPower(100);
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
    EXPECT_LE(session<Gang>().lordList[0].threeActive, 300);
    EXPECT_GE(session<Gang>().lordList[0].threeActive, 250);
}
