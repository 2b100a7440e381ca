#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "gamedata/campaign/CombatDM.h"
#include "gamedata/heroes/Roster.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/arena/ArenaBO.h"
#include "player/battle/FightGameBO.h"
#include "player/campaign/CombatBO.h"
#include "player/campaign/TriggerBo.h"
#include "player/gangs/Gang.h"
#include "player/shops/LotteryBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/SignInHelper.h"
#include "player/trials/ManorBO.h"
#include "protocol/Request.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/HeroRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

/// A game on the canned answers.
class OfflineTest : public LoggedIn {
protected:
    OfflineTest() {
        GLOBAL_NETWORK_ON = false;
        Http::setOffline(true);
        Session::begin();
        load();
    }
    ~OfflineTest() override { server.serveClient(); }

    static double coins() { return session<Lord>().coin; }
    static double ingots() { return session<Lord>().ingot; }
};

} // namespace

TEST_F(OfflineTest, NothingIsTakenBackAndNothingPaysTwice) {
    // Skills cost points, and the next draw costs coins.
    int64_t points = UserInfo::getSkillPoint();
    for (int i = 0; i < 2; ++i) {
        ManagerRequest::requestUpgradeSkill({}, 8, 1);
        settle();
    }
    EXPECT_EQ(UserInfo::getSkillPoint(), points - 2);
    EXPECT_EQ(LotteryBO::getCost(LotteryBO::Kind::Coin, 1), 10000);

    // Who looks at another day of the opening event finds what was taken on this one.
    ActivityBO::Get7DaysActivityDetail(1, {});
    settle();
    ActivityBO::getRewards(1, {});
    settle();
    for (int day : {2, 1}) ActivityBO::Get7DaysActivityDetail(day, {});
    settle();
    EXPECT_TRUE(ActivityBO::find(1)->taken);

    // A defeat leaves the rank, a victory takes the rival's.
    ArenaBO::asynGetJJCInfo({});
    settle();
    int64_t rank = session<Arena>().rank;
    double before = ingots();
    const ArenaRival rival = session<Arena>().rivals.front();
    for (int star : {0, 3}) {
        ArenaBO::asynEndJJC(FightGameBO::startManager(VIEW_FOR_ARENA_ATK, rival.lordId), star, {});
        settle();
        EXPECT_EQ(session<Arena>().rank, star > 0 ? rival.rank : rank);
        EXPECT_EQ(ingots(), before);
    }

    // Chests, stages and encounters hold what they show.
    before = BagBO::count(BAG_KIND_XIAOHAOPIN, 13);
    CombatBO::asynGetCombatAward(VIEW_FOR_CHAPTER, 104, {});
    settle();
    EXPECT_EQ(BagBO::count(BAG_KIND_XIAOHAOPIN, 13), before + 30);
    Award shown = CombatDM::getCombatShowDrop(VIEW_FOR_ELITE, 101).at(0);
    before = BagBO::count(shown.kind, shown.id);
    CombatBO::asynWipe(VIEW_FOR_ELITE, 101, 2, {});
    settle();
    EXPECT_EQ(BagBO::count(shown.kind, shown.id), before + 2);
    TriggerBo::getTriggerList();
    settle();
    TriggerBo::Encounter chests = TriggerBo::getShowTriggerList().at(1);
    TriggerBo::asynTriggerDetail(chests, {});
    settle();
    shown = TriggerBo::getTriggerDetail().at(0).award;
    before = BagBO::count(shown.kind, shown.id);
    TriggerBo::triggerAccept(chests, TriggerBo::TRIGGER_ACCEPT, 0, {});
    settle();
    EXPECT_EQ(BagBO::count(shown.kind, shown.id), before + shown.count);

    // Midnight.
    size_t heroes = session<Roster>().heroes.size();
    UserData::recruitHero(2);
    UserInfo::addCoin(777);
    double rich = coins();
    int64_t vigor = UserBO::getVigor() - 1;
    UserBO::reduceVigor(1);
    story.clear();
    load();
    EXPECT_EQ(coins(), rich);
    EXPECT_EQ(UserBO::getVigor(), vigor);
    EXPECT_GE(session<Roster>().heroes.size(), heroes);
    EXPECT_TRUE(ActivityBO::find(1)->taken);
}

TEST_F(OfflineTest, APatrolTakesItsTimeAndBringsWhatItReports) {
    Request("getManors").dealData(Value::parse(R"({"manors":[{"manorId":1}]})"));
    ManorBO::asynManorPatrol(1, 8, 1, {});
    settle();
    EXPECT_EQ(ManorBO::getManorStatus(1), ManorBO::Status::Patrol);
    Clock::pass(4 * 3600 + 1);
    settle();
    ASSERT_EQ(ManorBO::getManorStatus(1), ManorBO::Status::AwardWaits);
    const ManorPatrol patrol = *ManorBO::getManorPatrol(1);
    double before = coins(), reported = 0;
    for (const Award& award : ManorBO::getBagsByHistory(patrol, patrol.getCurShowHistory()))
        if (award.kind == BAG_KIND_COIN) reported += award.count;
    ManorBO::asynPatrolAward(1, {});
    settle();
    EXPECT_GT(reported, 0);
    EXPECT_EQ(coins() - before, reported);
    EXPECT_EQ(ManorBO::getManorStatus(1), ManorBO::Status::Idle);
}

TEST_F(OfflineTest, AnotherMonthIsSignedToo) {
    Clock::pass(40 * 86400);
    settle();
    int before = SignInHelper::getSignCount();
    SignInHelper::asynSign(before + 1, {});
    settle();
    EXPECT_EQ(SignInHelper::getSignCount(), before + 1);
}

TEST_F(OfflineTest, ASearchFindsTheGangOfThatNumber) {
    ManagerRequest::requestGetPartyList({}, "1002");
    settle();
    const std::vector<GangOffer>& found = session<GangOffers>().partySearch;
    ASSERT_EQ(found.size(), 1u);
    EXPECT_EQ(found[0].partyId, 1002);
}
