/*
 * Plays a lord through thirty days on a held clock, and checks that each gift the client offers
 * arrives as announced. Each round visits the events, the opening goals, the boards and the mails,
 * then draws ten heroes, strengthens the lord and moves the clock on by a day. The visits go
 * through take(), which compares the server's holdings before and after and notes the gift's name;
 * at the end the test looks for the names that must have turned up. A second, shorter test loads a
 * world with kept event answers and checks what the client makes of them.
 */
#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/heroes/HeroKind.h"
#include "player/BagBO.h"
#include "player/events/ServerActivityBO.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/RecruitInfo.h"
#include "player/social/MailBO.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "player/tasks/SignInHelper.h"
#include "protocol/requests/SocialRequests.h"
#include "server/Calendar.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

#include <numeric>
#include <set>

namespace {

// The moment is 09:00 UTC, so a start moved by whole days keeps its hour.
constexpr int64_t FirstOfJanuary = 1798794000, Days = 30; // 2027, towards noon

/// A patient lord, as `./run` begins him. He comes each day, reads what the pages offer and takes it.
class ThirtyDaysTest : public LoggedIn, public testing::WithParamInterface<int> {
protected:
    ThirtyDaysTest() {
        // The clock is set before the lord is made, so that his first day is the one the parameter
        // chose.
        Clock::hold(FirstOfJanuary + GetParam() * Calendar::Day);
        server.world.newLord("刘玄德", 2);
        load();
    }

    /// What the server holds of it. A hero counts as the souls that he is worth to whoever has him.
    double holds(const Award& award) {
        // Ten is added for the hero himself: with 3 souls and no hero, getting him goes from 3 to
        // 13; if he is there already, 13 must become 23, which takes ten souls.
        if (award.kind == BAG_KIND_HERO)
            return server.world.has(ITEM_TYPE_YUANSHEN, award.id) + (server.world.hero(award.id) ? 10 : 0);
        return server.world.has(award.kind, award.id);
    }

    /// What was offered comes, all of it, on both sides.
    void take(const std::string& what, const std::vector<Award>& offered, const std::function<void()>& act) {
        // Entries for the same thing must be joined first: each is compared with the whole change
        // in that thing, so two separate ones of 5 would both see 10 and fail.
        std::vector<Award> awards = mergeAwards(offered);
        std::vector<double> before;
        for (const Award& award : awards) before.push_back(holds(award));
        // Cleared before the act, so that a failure prints only what happened from here on.
        story.clear();
        act();
        settle();
        for (size_t i = 0; i < awards.size(); ++i) {
            const Award& award = awards[i];
            // Experience and action points are left out of the comparison; the sync check below
            // still runs. An empty offer, as the boards pass, gets only that check and its name
            // noted.
            if (award.kind == BAG_KIND_EXP || award.kind == BAG_KIND_ACTION) continue;
            double count = award.kind == BAG_KIND_HERO ? 10 : award.count;
            EXPECT_EQ(holds(award) - before[i], count)
                << what << " on day " << day << ": " << award.kind << " " << award.id << " " << story;
        }
        expectInSync();
        taken.insert(what);
    }

    void takeFromEvents() {
        ServerActivityBO::asynGetActivityList({});
        settle();
        // Copies, not pointers, since each receipt settles with the server while the loop below is
        // still walking through the events and their prizes.
        std::vector<ServerActivity> events;
        for (const ServerActivity* event : ServerActivityBO::getMenu(ACTIVITY_TYPE_WONDERFULL))
            events.push_back(*event);
        EXPECT_FALSE(events.empty()) << "The events' page is empty on day " << day;
        // Asked for by its id in addition to the menu, and passed over when there is no such
        // event.
        if (const ServerActivity* logins = ServerActivityBO::getActivityById(ACTIVITY_ID_SEVEN_LOGIN))
            events.push_back(*logins);
        for (const ServerActivity& event : events)
            for (const ServerActivityPrize& prize : event.getPrizes())
                if (ServerActivityBO::getPrizeState(event, prize) == ServerActivityBO::PrizeState::CanReceive)
                    take(event.name + std::to_string(prize.key), prize.awards,
                         [&] { ServerActivityBO::asynReceiveActivity(event.activityId, prize.key, {}); });
    }

    // On day 3 the pages 1 to 3 are read, from day 7 on all seven, until the time for awards runs
    // out.
    void takeFromOpening() {
        ActivityBO::asynGet7DaysActivity({});
        settle();
        for (int each = 1; each <= std::min(ActivityBO::getDay(), 7) && ActivityBO::getAwardTime() > 0;
             ++each) {
            ActivityBO::Get7DaysActivityDetail(each, {});
            settle();
            // The goals are gathered before the first is taken, because taking may change the
            // groups. One that becomes finished through a gift from its own page waits for the
            // next visit. Sales are left alone, as they are not simply taken.
            std::vector<SevenDayTask> goals;
            for (const SevenDayGroup& group : ActivityBO::getGroups(each))
                for (const SevenDayTask& goal : group.list)
                    if (!goal.taken && goal.type != SevenDayTask::Sale && goal.isFinished())
                        goals.push_back(goal);
            for (const SevenDayTask& goal : goals)
                take("opening " + std::to_string(goal.id), goal.awards,
                     [&] { ActivityBO::getRewards(goal.id, {}); });
        }
    }

    void takeFromBoards() {
        // The first entry is taken and the list asked again, so tasks that appear through a
        // receipt are taken too. A failed check ends the loop.
        while (GetAllTask::hasShowListNeedReceive() && !HasFailure())
            take("task", {}, [] { GetAllTask::asynReceive(GetAllTask::getShowList()[0].taskId, {}); });
        while (GetDayActive::hasShowListNeedReceive() && !HasFailure())
            take("goal", {}, [] { GetDayActive::asynReceive(GetDayActive::getShowList()[0].activeId, {}); });
        // The types are copied, as a receipt may change them underway; the lord's vip is read
        // afresh for each award, so a rise during the round counts at once.
        for (AchievementBO::Kind kind : {AchievementBO::Regular, AchievementBO::Vip, AchievementBO::Bond})
            for (const AchievementType& type : std::vector(AchievementBO::getTypes(kind)))
                for (const Achievement& stage : type.list)
                    for (const AchievementAward& award : stage.awards)
                        if (stage.isFinished() && !award.taken && award.vip <= session<Lord>().vip)
                            take("achievement", {award.award},
                                 [&] { AchievementBO::getReward(stage.id, award.number, {}); });
        for (const SignInSlot& slot : SignInHelper::getSlots())
            if (slot.state == SignInSlot::CanSign)
                take("sign-in", {slot.award}, [&] { SignInHelper::asynSign(slot.day, {}); });
    }

    void takeMails() {
        ManagerRequest::requestGetMails({});
        settle();
        // Walks over a copy, since taking from a mail may change the box. Mails without awards, or
        // already emptied, are skipped.
        for (const Mail& mail : std::vector(MailBO::getMails()))
            if (!mail.awards.empty() && mail.state != Mail::STATE_READ_GET)
                take("mail", mail.awards, [&] { MailBO::getMailAward(mail.key, {}); });
    }

    /// The best hero who came, by stars of birth; one who was there already counts. 0: souls alone.
    int recruit(LotteryBO::Kind kind, int times) {
        int best = 0;
        // The callback writes into a local variable, so the answer must come within settle(),
        // before this method returns. Heroes listed in convert are weighed together with the new
        // ones.
        LotteryBO::asynDoLottery(kind, times, [&best](const LotteryBO::Drawn& drawn) {
            std::vector<int64_t> heroes = drawn.convert;
            for (const Award& award : drawn.awards)
                if (award.kind == BAG_KIND_HERO) heroes.push_back(award.id);
            for (int64_t heroId : heroes) best = std::max(best, heroKind(heroId).defaltStar);
        });
        settle();
        expectInSync();
        return best;
    }

    /// As far as an eager player comes by that day.
    void grow() {
        // Day 1 gives level 11, day 17 gives 59, and from day 18 the cap of 60 holds.
        server.world.lord().set("level", std::min<int64_t>(60, 8 + day * 3)).set("power", 100);
        // Whole division makes combat rise every second day: 120 on day 1, 220 on days 2 and 3,
        // 1620 on day 30.
        server.world.lord().set("combat", (day / 2 + 1) * 100 + 20);
    }

    // Counts the rounds from 1, whatever date the clock started on.
    int64_t day = 1;
    std::set<std::string> taken;
};

} // namespace

TEST_P(ThirtyDaysTest, WhatWasOfferedComes) {
    server.world.give(ITEM_TYPE_INGOT, 0, 20000);
    server.world.give(ITEM_TYPE_COIN, 0, 1000000);
    // The gifts above came after the constructor's load, so the client must load again to know of
    // them before it draws.
    load();
    using LotteryBO::Kind;
    EXPECT_GE(recruit(Kind::Ingot, 1), 1) << "首抽必得武将";
    EXPECT_GE(recruit(Kind::Coin, 10), 2) << "首抽必得二星武将";
    double paidForPot = 0;
    for (; day <= Days && !HasFailure(); ++day) {
        takeFromEvents();
        takeFromOpening();
        takeFromBoards();
        takeMails();
        // Exactly three, so a better hero fails the test as much as a worse one.
        EXPECT_EQ(recruit(Kind::Ingot, 10), 3) << "必得三星武将";
        if (day == 5) {
            // Plans are counted from 0 here but bought by number from 1, so plans[1] is the price
            // of plan 2. The event is copied before the purchase can change it.
            const ServerActivity pot = *ServerActivityBO::getActivityById(ACTIVITY_ID_CORNUCOPIA);
            paidForPot = pot.plans[1].price;
            ServerActivityBO::asynBuyPlan(ACTIVITY_ID_CORNUCOPIA, 2, {});
            settle();
        }
        // The new level and the ingots are set on the server before the day turns; the load at the
        // end of the round brings them to the client.
        grow();
        server.world.give(ITEM_TYPE_INGOT, 0, 3000);
        Clock::pass(Calendar::Day);
        settle();
        story.clear();
        load();
    }
    // After a failure the days were cut short, and missing names below would only hide the first
    // cause.
    if (HasFailure()) return;
    EXPECT_GT(paidForPot, 0);
    for (int login = 1; login <= 7; ++login)
        EXPECT_TRUE(taken.contains("七日登录" + std::to_string(login))) << login;
    // Names are the event's name and the prize's key. For the plan bought on day 5 the keys run
    // from 20 to 24, hence 19 + tier.
    for (int tier = 1; tier <= 5; ++tier) {
        EXPECT_TRUE(taken.contains("累计登录" + std::to_string(tier))) << tier;
        EXPECT_TRUE(taken.contains("冲级有礼" + std::to_string(tier))) << tier;
        EXPECT_TRUE(taken.contains("聚宝盆" + std::to_string(19 + tier))) << tier;
    }
    for (const char* page : {"通关有礼1", "task", "goal", "achievement", "sign-in", "mail"})
        EXPECT_TRUE(taken.contains(page)) << page;
}

using KeptEventsTest = LoggedIn;

// The kept answers are put in place before load(), which is when the client reads them.
TEST_F(KeptEventsTest, AnEarlierVersionsWorldGetsBackWhatWentTooEarly) {
    server.world.newLord("刘玄德", 2);
    server.world.notes().set("events", {});
    // Finish 4 is past both prices, 1 and 3, and both counts are 0; yet only the first prize is
    // expected to have one left again.
    server.world.answer("getActivityInfo") = Value::parse(R"({"activity": [], "activityExtend": [
        {"festivalId": 6, "remain": 1000000, "finish": 4, "awardsInfo": [{"price": 1, "count": 0}, {"price": 3, "count": 0}]}]})");
    // Status 6 with orders 1 to 5 means that one gift is still open.
    server.world.answer("getSevenData").set("status", 6).set("orders", Value::list({1, 2, 3, 4, 5}));
    server.world.answer("getCornucopiaData")
        .set("status", 1)
        .set("type", 1)
        .set("orders", Value::list({10, 11, 12}));
    load();
    EXPECT_FALSE(ServerActivityBO::isGetLoginAward()) << "The sixth gift waits";
    EXPECT_EQ(ServerActivityBO::getActivityById(ACTIVITY_ID_CORNUCOPIA)->status, ServerActivity::Bought);
    const ServerActivity& logins = *ServerActivityBO::getActivityById(6);
    EXPECT_EQ(logins.prizes[0].left, 1) << "Nobody could ever take it";
    EXPECT_EQ(logins.prizes[1].left, 0);
}

// The first run stays within January, the second starts on the 25th and so crosses the end of the
// month.
INSTANTIATE_TEST_SUITE_P(From, ThirtyDaysTest, testing::Values(0, 24));
