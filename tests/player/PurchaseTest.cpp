#include "engine/services/Settings.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Node.h"
#include "gamedata/CostDM.h"
#include "gamedata/Lord.h"
#include "gamedata/TopUp.h"
#include "gamedata/VipDM.h"
#include "player/UserInfo.h"
#include "player/shops/IngotBuy.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/Recharge.h"
#include "player/shops/RecruitInfo.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "server/rules/Days.h"
#include "server/rules/Rules.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tests/player/LoggedIn.h"

namespace {

class PurchaseTest : public LoggedIn {
protected:
    PurchaseTest() {
        NotificationData::bindUpdate(Owner::login(), VIPLevelEvent, [this](const Value& change) {
            story += "VIP " + change["oldVipLv"].toText() + " to " + change["newVipLv"].toText() + "; ";
        });
    }
    void pass(int seconds) {
        for (int i = 0; i < seconds; ++i) {
            Clock::pass(1);
            Loop::steps(60);
        }
        settle();
    }
    /// How often the mails were asked for, but for the clock's own refreshing.
    auto polls() {
        auto asked = [this](const char* name) {
            return std::count_if(server.asked.begin(), server.asked.end(),
                                 [name](const Value& each) { return each["request"] == name; });
        };
        return asked("getMails") - asked("doQuartz");
    }
};

} // namespace

TEST_F(PurchaseTest, CostsMoreEachTime) {
    using namespace IngotBuy;
    struct {
        InfoType type;
        std::function<void()> buy;
        double price;
    } cases[] = {{INFO_TYPE_COIN, [] { ManagerRequest::requestIngotBuy({}, INFO_TYPE_COIN); }, 20},
                 {INFO_TYPE_ACTION, [] { ManagerRequest::requestIngotBuy({}, INFO_TYPE_ACTION); },
                  CostDM::price(COST_TYPE_BUY_POWER, 1).value()},
                 {INFO_TYPE_SKILL_POINT, [] { ManagerRequest::requestBuySkillPt({}); }, 10}};
    for (const auto& each : cases) {
        Info before = getInfo(each.type);
        EXPECT_EQ(before.cost, each.price);
        each.buy();
        settle();
        expectInSync();
        EXPECT_EQ(getInfo(each.type).buyCount, before.buyCount + 1);
        EXPECT_EQ(getInfo(each.type).times, before.times - 1);
    }
}

TEST_F(PurchaseTest, SkillPointsAreSoldAsLongAsTheyHaveAPrice) {
    server.world.lord().set("ingot", 1e6);
    Clock::pass(86400);
    load();
    int last = CostDM::priced(COST_TYPE_BUY_SKILL_POINT);
    for (int n = 1; n <= last; ++n) EXPECT_FALSE(answerAs(server.world, "buySkillPt", {}).isNumber()) << n;
    EXPECT_TRUE(answerAs(server.world, "buySkillPt", {}).isNumber());
}

TEST_F(PurchaseTest, ANewDaySellsSkillPointsCheaplyThoughTheServerTellsNothingOfThem) {
    server.setMood([](const Value& item, const std::function<Value()>& honest) {
        return item["request"] == "getIngotBuyInfo" ? Value::record({{"ingotBuyInfo", Value::list()}})
                                                    : honest();
    });
    auto next = [] { return IngotBuy::getInfo(IngotBuy::INFO_TYPE_SKILL_POINT).buyCount; };
    load();
    int first = next();
    ManagerRequest::requestBuySkillPt({});
    settle();
    load();
    EXPECT_EQ(next(), first + 1);
    Clock::pass(86400);
    pass(70);
    EXPECT_EQ(next(), 1);
}

TEST_F(PurchaseTest, TheFirstVipLevelAllowsMoreOfWhatWasBought) {
    server.world.lord().set("vip", 0);
    Clock::pass(86400);
    load();
    ManagerRequest::requestIngotBuy({}, IngotBuy::INFO_TYPE_COIN);
    settle();
    answerAs(server.world, "getVipAward", {});
    load();
    EXPECT_EQ(IngotBuy::getInfo(IngotBuy::INFO_TYPE_COIN).buyCount, 2);
    EXPECT_EQ(IngotBuy::getInfo(IngotBuy::INFO_TYPE_COIN).times, 4);
}

TEST_F(PurchaseTest, WhoDrawsAsSoonAsItIsFreePaysNothing) {
    using enum LotteryBO::Kind;
    auto step = [] {
        Clock::pass(Loop::Step);
        Loop::step();
    };
    // At whatever part of a second the answer comes.
    for (int phase = 0; phase < 60; phase += 7) {
        for (int i = 0; i < 7; ++i) step();
        // A client that stood still reads the answer before its clock ticks.
        Clock::pass(3);
        passTime(server.world, Clock::now());
        Value& draws = server.world.answer("getLotteryInfo");
        for (Value draw : draws["lotteryInfo"].items()) draw.set("cdt", 9);
        Request("getLotteryInfo").dealData(draws.copy());
        while (LotteryBO::getCost(Ingot, 1) > 0) step();
        LotteryBO::asynDoLottery(Ingot, 1, {});
        settle();
        EXPECT_EQ(server.world.lord()["ingot"], session<Lord>().ingot) << phase;
    }
}

TEST_F(PurchaseTest, ADrawIsFreeWhenItWasToldToBe) {
    constexpr int ADay = 5;
    Clock::pass(86400);
    load();
    for (int draw = 0; draw <= ADay; ++draw) {
        Clock::pass(double(RecruitInfo::getCdTimes(1, 1)));
        load();
        EXPECT_EQ(LotteryBO::getCost(LotteryBO::Kind::Coin, 1), 0) << draw;
        LotteryBO::asynDoLottery(LotteryBO::Kind::Coin, 1, {});
        settle();
        story.clear();
    }
}

TEST_F(PurchaseTest, AFreeDrawStaysFreeOnABadLine) {
    auto loseAnswer = [this] { server.loseNextAnswer(); };
    auto loseRequest = [this] { server.spoilNext({.body = "lost", .breakOff = true}); };
    auto loseSessionAndAnswer = [this] {
        server.forgetSessions();
        server.setMood([this, sent = 0](const Value& item, const std::function<Value()>& honest) mutable {
            if (item["request"] == "doLottery" && ++sent == 2) server.loseNextAnswer();
            return honest();
        });
    };
    auto refuse = [this] { server.answerNext("getLotteryInfo", 500); };
    struct {
        const char* what;
        std::function<void()> mishap, next = [] {};
    } cases[] = {{"The answer is lost", loseAnswer},
                 {"The request is lost", loseRequest},
                 {"Its session had ended", loseSessionAndAnswer},
                 {"Nobody tells whether it is free", loseAnswer, refuse}};
    for (auto kind : {LotteryBO::Kind::Coin, LotteryBO::Kind::Ingot})
        for (auto& each : cases) {
            SCOPED_TRACE(each.what);
            Clock::pass(86400);
            load();
            double before = server.world.has(LotteryBO::getCurrency(kind));
            each.mishap();
            LotteryBO::asynDoLottery(kind, 1, {});
            settle();
            each.next();
            pressAgain();
            settle();
            server.setMood({});
            EXPECT_EQ(server.world.has(LotteryBO::getCurrency(kind)), before);
            EXPECT_GT(LotteryBO::getCost(kind, 1), 0) << "Nothing was drawn";
            expectInSync();
            story.clear();
        }
}

TEST_F(PurchaseTest, AMessageMayHaveAPrice) {
    double ingots = session<Lord>().ingot;
    Value words = Value::record({{"type", 1}, {"msg", Value::record({{"type", 1}, {"content", "来战"}})}});
    for (double price : {0, 5}) ManagerRequest::requestSendChat({}, words, price);
    settle();
    EXPECT_EQ(session<Lord>().ingot, ingots - 5);
}

TEST_F(PurchaseTest, SkillPointsGoOnGrowingWhenAnAnswerLeavesOutTheTime) {
    Request("upgradeSkill", {8, 1}).dealData(Value::record({{"skillPt", 3}, {"skillTime", 200}}));
    std::string wait = UserInfo::getSkillPointTime();
    Request("upgradeSkill", {8, 1}).dealData(Value::record({{"skillPt", 2}}));
    EXPECT_EQ(UserInfo::getSkillPointTime(), wait);
}

TEST_F(PurchaseTest, SkillPointsGrowOnWhenAPaymentAllowsMoreOfThem) {
    server.world.lord().set("vip", 4).set("skillPt", 12);
    load();
    server.world.answer("getRecharge").set("topup", 1000);
    Recharge::handleRechargeMails();
    pass(45);
    Clock::pass(600);
    pass(1);
    EXPECT_EQ(UserInfo::getSkillPoint(), 14);
}

TEST_F(PurchaseTest, APaymentRaisesTheVipLevelOnceItsMailIsThere) {
    GameService::Answer answer;
    GameService::setNativeSide([&answer](const GameService::Call& call) {
        if (call.method == "pay") answer = call.answer;
    });
    Settings::set("platform", "android");
    gameConfig().environment = "ipay_101_client";
    auto pay = [&answer] {
        // The clock asks the server anew from time to time, and there nobody takes money.
        ManagerData::getCacheData("getTime").data.set("openPay", true);
        Recharge::pay(*VipDM::getRechargeRecordByRechargeId(1));
        return answer;
    };
    auto mails = polls();
    pay()("3,declined");
    pass(45);
    EXPECT_EQ(polls(), mails);
    pay()("1,done");
    pay()("1,done");
    pass(45);
    EXPECT_EQ(polls(), mails + 2);

    server.world.answer("getRecharge").set("topup", 310);
    Recharge::handleRechargeMails();
    Recharge::handleRechargeMails();
    pass(45);
    EXPECT_EQ(story, "VIP 1 to 3; AlertDialog 充值成功，恭喜您的VIP等级提升到3级; "
                     "AlertDialog 充值成功，钻石已发放到您的账户; ")
        << "Every mail tells of its payment";
    EXPECT_EQ(session<Lord>().vip, 3);
    EXPECT_EQ(polls(), mails + 2) << "The mail is there: nobody asks for it any more";

    pay()("1,done");
    settle();
    GameService::Answer late = pay();
    Session::begin();
    late("1,done");
    pass(45);
    EXPECT_EQ(polls(), mails + 2) << "Who logs out doesn't wait for mails";
    GameService::setNativeSide({});
}

TEST_F(PurchaseTest, TheMonthCardLastsToTheEndOfItsDay) {
    int64_t day = 86400, now = ManagerTimer::getCurGameTIme();
    struct {
        int64_t left;
        bool again;
    } cases[] = {{0, true}, {2 * day, true}, {3 * day, false}, {30 * day, false}};
    EXPECT_TRUE(VipDM::canBuyMonthCard());
    for (const auto& each : cases) {
        Request("getRecharge").dealData(Value::record({{"monthBegin", now}, {"monthEnd", now + each.left}}));
        EXPECT_EQ(VipDM::canBuyMonthCard(), each.again) << each.left;
        EXPECT_EQ(VipDM::getMonthCardRemainDays(), each.left / day);
    }
    Request("getRecharge").dealData(Value::record({{"monthBegin", now}, {"monthEnd", now - day}}));
    pass(2);
    EXPECT_FALSE(VipDM::isBoughtMonthCard());
}

TEST_F(PurchaseTest, TheMonthCardPaysFromTheDayOnWhichItWasBought) {
    auto canTakeIngots = [] {
        return std::ranges::any_of(GetDayActive::getShowList(0), [](const DayActive& goal) {
            return goal.type == TYPE_RECEIVE_INGOT && goal.hasCard && goal.canReceive();
        });
    };
    EXPECT_FALSE(canTakeIngots());
    // This server doesn't count it among what was paid.
    server.world.answer("getRecharge")
        .set("monthBegin", Clock::now())
        .set("monthEnd", Clock::now() + 30 * int64_t(86400));
    findEntry(server.world.answer("getDayActive")["dayActives"], "activeId", 13)
        .set("status", 120)
        .set("params", Value::list({30, 1}));
    Recharge::handleRechargeMails();
    pass(5);
    EXPECT_TRUE(canTakeIngots());
}
