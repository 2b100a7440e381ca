#include "gamedata/Lord.h"
#include "player/gangs/Gang.h"
#include "player/gangs/PartyBO.h"
#include "player/social/FameRankBo.h"
#include "player/tasks/AchievementBO.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

using NamesTest = LoggedIn;

TEST_F(NamesTest, TheGangKnowsTheNewName) {
    server.world.newLord("刘玄德", 2);
    server.world.give(ITEM_TYPE_INGOT, 0, 5000);
    loadVeteran(20);
    ManagerRequest::requestPartyCreate({}, "桃园", 3);
    settle();
    ManagerRequest::requestUpdateNick({}, "刘备");
    ManagerRequest::requestUpdatePortrait({}, 7);
    settle();
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
    ASSERT_EQ(session<Gang>().lordList.size(), 1U);
    EXPECT_EQ(session<Gang>().lordList[0].lord.lordName, "刘备");
    EXPECT_EQ(session<Gang>().lordList[0].lord.lordIcon, 7);
    EXPECT_EQ(PartyBO::getMasterNick(), "刘备");
}

TEST_F(NamesTest, OnesOwnPraiseStays) {
    server.world.newLord("刘玄德", 2);
    server.world.lord().set("level", 80);
    load();
    ManagerRequest::requestFameRankTop({});
    settle();
    ASSERT_TRUE(FameRankBo::isInRank(FameRankBo::RANK_LEVEL));
    FameRankBo::asynPraise(FameRankBo::RANK_LEVEL, session<Lord>().lordId, {});
    settle();
    auto praise = [] {
        for (const FameRank& rank : FameRankBo::getTop(FameRankBo::RANK_LEVEL))
            if (rank.lordId == session<Lord>().lordId) return rank.praise;
        return -1;
    };
    EXPECT_EQ(praise(), 1);
    ManagerRequest::requestFameRankTop({});
    settle();
    EXPECT_EQ(praise(), 1);
}

TEST_F(NamesTest, AFinishedAchievementStaysFinished) {
    server.world.newLord("刘玄德", 2);
    server.world.give(ITEM_TYPE_COIN, 0, 5000000000.0);
    load();
    auto spending = [] {
        for (const AchievementType& type : AchievementBO::getTypes(AchievementBO::Regular))
            if (type.type == 101) return type;
        return AchievementType();
    };
    double most = 0;
    for (const Achievement& stage : spending().list) most = std::max(most, stage.row()["finishValue"].toReal());
    server.world.pay(ITEM_TYPE_COIN, 0, most);
    load();
    EXPECT_FALSE(spending().finishDate.empty()) << "It reads 未完成";
}
