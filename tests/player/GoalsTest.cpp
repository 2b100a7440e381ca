#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "player/UserInfo.h"
#include "player/tasks/AchievementBO.h"
#include "player/tasks/ActivityDM.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/Request.h"
#include "server/rules/Rules.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

class GoalsTest : public LoggedIn {
protected:
    /// Reads as "5:12 ": id and progress of each.
    static std::string tasks() {
        std::string all;
        for (const MainTask& task : GetAllTask::getShowList())
            all += std::to_string(task.taskId) + ":" + std::to_string(task.status) +
                   (task.canReceive() ? "! " : " ");
        return all;
    }
    static void open(const char* list) { Request("getAllTask").dealData(Value::parse(list)); }
    void claim(int64_t taskId) {
        server.answerNext("taskAward", Value::record({{"taskAward", Value::record({{"coin", 500}})}}));
        GetAllTask::asynReceive(taskId, {});
        settle();
    }
};

} // namespace

TEST_F(GoalsTest, TheBoardCountsUpToItsGoals) {
    Request("getDayActive")
        .dealData(Value::parse(R"({"dayActives":[{"activeId":1,"status":8},{"activeId":5,"status":0},)"
                               R"({"activeId":8},{"activeId":999}]})"));
    session<Lord>().level = 1;
    EXPECT_FALSE(GetDayActive::hasShowListNeedReceive());
    EXPECT_EQ(GetDayActive::getShowList().size(), 1u) << "The arena isn't open, and noon is far";
    GetDayActive::add(TYPE_FIGHT_CHAPTER, 5);
    EXPECT_TRUE(GetDayActive::hasShowListNeedReceive());
    GetDayActive::add(TYPE_FIGHT_CHAPTER, 5);
    EXPECT_EQ(GetDayActive::getShowList()[0].status, 13);
    findEntry(server.world.answer("getDayActive")["dayActives"], "activeId", 1).set("status", 13);
    GetDayActive::asynReceive(1, {});
    settle();
    EXPECT_FALSE(GetDayActive::hasShowListNeedReceive());

    Clock::pass(4 * 3600);
    settle();
    EXPECT_TRUE(GetDayActive::hasShowListNeedReceive()) << "Free power at noon";
    Clock::pass(2 * 3600);
    settle();
    EXPECT_TRUE(GetDayActive::getShowList().empty());
}

TEST_F(GoalsTest, TheServerKnowsWhatWasAchieved) {
    constexpr int CoinsSpent = 101;
    constexpr int64_t VipOne = 2041, Pill = 3;
    World& world = server.world;
    world.newLord("刘玄德", 2);
    world.lord().set("level", 12);
    world.give(ITEM_TYPE_COIN, 0, 5e9);
    world.pay(ITEM_TYPE_COIN, 0, 5e9);
    answerAs(world, "getVipAward", {});
    load();
    auto finishDate = [CoinsSpent] {
        const auto& types = AchievementBO::getTypes(AchievementBO::Regular);
        return std::ranges::find(types, CoinsSpent, &AchievementType::type)->finishDate;
    };
    std::string finished = finishDate();
    EXPECT_NE(finished, "");

    double pills = world.has(ITEM_TYPE_PROP, Pill);
    AchievementBO::getReward(VipOne, 1, {});
    settle();
    EXPECT_EQ(world.has(ITEM_TYPE_PROP, Pill), pills + 20);

    Clock::pass(86400);
    settle();
    UserInfo::reduceCoin(1);
    EXPECT_EQ(finishDate(), finished) << "Also when more is spent on another day";
}

TEST_F(GoalsTest, TaxOrdersPromiseWhatTheVipLevelBrings) {
    DayActive orders{.activeId = 16, .type = TYPE_ZHENGSHOULING};
    // Who has none is shown what others get.
    for (auto [vip, count] : {std::pair(0, 0), std::pair(9, 150)}) {
        session<Lord>().vip = vip;
        std::vector<Award> prize = ActivityDM::getActivityPrize(orders);
        ASSERT_EQ(prize.size(), 1u) << vip;
        EXPECT_EQ(prize[0].count, count);
    }
}

TEST_F(GoalsTest, TasksFollowTheLordAndTheHeroes) {
    Lord& lord = session<Lord>();
    lord.level = 6;
    lord.exp = 0;
    lord.combat = 111;
    open(R"({"taskInfos":[{"taskId":24,"status":6},{"taskId":401,"status":0},{"taskId":999}]})");
    EXPECT_EQ(tasks(), "401:0 ") << "Those of the level come at 7";
    UserInfo::addExp(180);
    EXPECT_EQ(tasks(), "24:7 401:0 ");
    GetAllTask::addCombat(COMBAT_FOR_ELITE, 103);
    GetAllTask::addCombat(COMBAT_FOR_CHAPTER, 111);
    EXPECT_EQ(tasks(), "24:7 401:0 ");
    EXPECT_FALSE(GetAllTask::hasShowListNeedReceive());
    GetAllTask::addCombat(COMBAT_FOR_CHAPTER, 103);
    EXPECT_TRUE(GetAllTask::hasShowListNeedReceive());
    EXPECT_EQ(tasks(), "401:1! 24:7 ");
    claim(401);
    EXPECT_EQ(tasks(), "403:1! 24:7 ") << "The next stage was won before";
    claim(403);
    claim(402);
    EXPECT_EQ(tasks(), "24:7 ") << "The chain has ended";
}
