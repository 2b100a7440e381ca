#include "engine/services/Settings.h"
#include "engine/world/Clock.h"
#include "engine/world/SceneQuery.h"
#include "gamedata/Lord.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/shops/Recharge.h"
#include "player/shops/ShopBO.h"
#include "protocol/ManagerData.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "shell/phone/GameService.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"
#include "tests/play/Play.h"
#include "tests/server/Latency.h"

namespace {

class ShopScreensTest : public Play {
protected:
    void enter(int vip, double coins, double ingots) {
        server.world.lord().set("vip", vip).set("coin", coins).set("ingot", ingots);
        start();
        enterGame();
    }
    /// Presses the button on the card of that name.
    void buy(const char* name) {
        constexpr double ToButton = 236;
        Vec2 at = SceneQuery::find(name).value();
        play(fill("@%d,%d; wait 0.5", {at.x, at.y - ToButton}));
    }
    void expectTheServersMoney() {
        EXPECT_EQ(session<Lord>().coin, server.world.lord()["coin"].toReal());
        EXPECT_EQ(session<Lord>().ingot, server.world.lord()["ingot"].toReal());
    }
};

} // namespace

TEST_F(ShopScreensTest, IngotsBuyCoinsAndPower) {
    enter(1, 0, 95);
    int64_t power = UserInfo::getPower();
    // Whoever taps on where he was asked whether to buy any hasn't read the price at first.
    play("@648,152");
    Doors::open("ExchangeCoinDlg");
    play("wait 0.4; @648,152; wait 0.4; see 今日剩余次数: 4; @648,152; see 今日剩余次数: 3");
    // The next purchase waits until the coins of the last were admired.
    play("确定; wait 2");
    EXPECT_EQ(session<Lord>().ingot, 75);
    play("确定; see 今日剩余次数: 2; wait 2; 取消; wait 1");
    expectTheServersMoney();

    Doors::open("ExchangeActionDlg");
    play("see 今日剩余次数:2; wait 0.5; 确定");
    while (UserInfo::getPower() == power) step();
    for (int steps = 0; steps < 3; ++steps) step();
    EXPECT_TRUE(SceneQuery::has("今日剩余次数:2")) << "While it leaves, it tells of the next purchase";
    play("wait 1");
    EXPECT_EQ(UserInfo::getPower(), power + 120);
    Doors::open("ExchangeActionDlg");
    play("wait 0.5; 确定; see 钻石不足");
    expectTheServersMoney();
}

TEST_F(ShopScreensTest, ANewDaySellsCoinsCheaplyAgain) {
    Value offers = server.world.answer("getIngotBuyInfo")["ingotBuyInfo"];
    for (Value offer : offers.items()) offer.set("buyCount", 6).set("times", 0);
    enter(1, 0, 10);
    Doors::open("ExchangeCoinDlg");
    play("see 今日剩余次数: 0");
    for (Value offer : offers.items()) offer.set("buyCount", 1).set("times", 5);
    Clock::pass(86400);
    play("wait 75; see 今日剩余次数: 5; 确定; see 今日剩余次数: 4");
    expectTheServersMoney();
}

TEST_F(ShopScreensTest, PractisingToBuyCostsNothing) {
    enter(1, 100, 0);
    UIDirector::pushUI(Doors::make("NewerShopView"), UIDirector::UI_LEVEL_SECOND);
    double horsehair = BagBO::count(BAG_KIND_CAILIAO, 49);
    play("马鬃; wait 0.5; 购买; wait 1; 马鬃; see 商品已经购买过; wait 2; 麻布; wait 0.5; see 200; 购买; "
         "wait 1");
    expectTheServersMoney();
    EXPECT_EQ(BagBO::count(BAG_KIND_CAILIAO, 49), horsehair);
}

TEST_F(ShopScreensTest, TheBlackMarketSellsOnceAndBringsNewGoods) {
    enter(1, 9000, 100);
    UIDirector::pushUI(Doors::make("BlackShopView"), UIDirector::UI_LEVEL_SECOND);
    play("确认; wait 1.5"); // it buys what is useless
    play("镔铁; wait 0.5; see 2500; 购买; wait 1.5; 镔铁; see 商品已经购买过; wait 2");
    expectTheServersMoney();
    play("元神(关羽); wait 0.5; 购买; see 钻石不足; wait 2; btn_close.png; wait 1");
    play("刷新; see 今天已刷新0次; wait 0.5; 确定; wait 1.5; 刷新; see 今天已刷新1次; wait 0.5; 取消; wait 1");
    EXPECT_FALSE(SceneQuery::has("镔铁"));
    expectTheServersMoney();

    // The server has other goods than those that lie here.
    server.answerNext("getShop", Value::parse(R"({"slots": [[5, 0, 1000, 9, 40, 0]]})"));
    ShopBO::asynGetShop(ShopType::Black, {});
    play("wait 2.5; 金币; wait 0.5");
    server.answerNext("buyInShop", 336);
    play("购买; see 商店需要刷新; wait 3");
    EXPECT_FALSE(SceneQuery::has("金币"));
}

TEST_F(ShopScreensTest, TheVarietyShopKeepsItsLimits) {
    enter(1, 9000, 400);
    UIDirector::pushUI(Doors::make("VarietyShopView"), UIDirector::UI_LEVEL_SECOND);
    play("取消; wait 1");
    buy("天命石");
    play("see 是否花费 160 钻石购买 天命石*50; 确定; see title_prize.png; 确定; wait 1; see 限购:2次");
    buy("赵云");
    play("确定; see 当前商品需要VIP2以上才能购买; wait 2; 强化; see 限购:2次");
    buy("天命石");
    play("确定; see title_prize.png; 确定; wait 1");
    buy("天命石");
    play("确定; see 钻石不足; wait 2");
    buy("青龙丹");
    play("see 是否花费 8000 铜币购买; 确定; see title_prize.png; 确定; wait 1");
    EXPECT_EQ(session<Lord>().coin, 1000);
    expectTheServersMoney();

    // Some goods cost the coins of a feature.
    server.answerNext("getShop", Value::parse(R"({"slots": {"s": [[1, 1, 5, 3, 0, 4, 40, 100, 0, 0, 1]]}})"));
    ShopBO::asynGetShop(ShopType::Variety, {});
    play("wait 1; 购买; see 是否花费 40 演武场币购买 精钢*3; 取消; wait 1");
    ShopBO::asynGetShop(ShopType::Variety, {});
    play("wait 1");

    // New goods come while he is asked about the old ones.
    buy("青龙丹");
    play("see 是否花费 8000");
    server.answerNext("getShop", Value::parse(R"({"slots": {}})"));
    ShopBO::asynGetShop(ShopType::Variety, {});
    play("wait 1.5");
    EXPECT_FALSE(SceneQuery::has("是否花费"));
}

/// After a lost answer the page asks for its goods anew, and on a slow line the player is faster.
TEST_F(ShopScreensTest, WhatIsBoughtWhileTheGoodsAreAskedForIsNotOfferedAgain) {
    enter(1, 0, 400);
    UIDirector::pushUI(Doors::make("VarietyShopView"), UIDirector::UI_LEVEL_SECOND);
    play("取消; wait 1");
    Latency line(server);
    line.seconds = 10;
    NotificationData::notify(ReloadedEvent);
    for (long before = timesAsked("getShop"); timesAsked("getShop") == before;) step();
    line.seconds = 0;
    auto first = [] { return ShopBO::getSlots(ShopType::Variety)[0]; };
    ShopBO::asynBuyInShop(ShopType::Variety, first(), {});
    play("wait 1");
    EXPECT_EQ(first().bought, 1);
}

TEST_F(ShopScreensTest, TheOpenOffersFollowPaymentsAndDays) {
    constexpr int Day = 86400;
    Value& account = server.world.answer("getRecharge");
    account.set("monthBegin", Clock::now()).set("monthEnd", Clock::now() + 9 * Day);
    enter(0, 0, 0);
    UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_SECOND);
    play("see 0/10; see 剩余9天; see 额外赠送6480钻石");
    Clock::pass(Day);
    play("wait 75; see 剩余8天");
    account.set("topup", 6480).set("records", Value::list({9}));
    Recharge::handleRechargeMails();
    play("wait 3; 确定; see 6480/7000; see 额外赠送1620钻石");
}

TEST_F(ShopScreensTest, OffersGoToThePhone) {
    enter(1, 0, 0);
    UIDirector::pushUI(Doors::make("VipFrameView"), UIDirector::UI_LEVEL_SECOND);
    play("wait 0.5; 6480钻石; see 充值功能暂不开放; wait 2");

    Value paid;
    GameService::setNativeSide([&paid](const GameService::Call& call) {
        if (call.method == "pay") paid = Value::parse(call.arguments[0].toText());
    });
    Settings::set("platform", "android");
    gameConfig().environment = "ipay_101_client";
    ManagerData::getCacheData("getTime").data.set("openPay", true);
    play("6480钻石; wait 0.5");
    EXPECT_EQ(paid["amount"], 648);
    EXPECT_EQ(paid["goodsCount"], 12960);
    EXPECT_EQ(paid["iapId"], "12960钻石");
    EXPECT_EQ(paid["paymentType"], "IPAY101_SDK支付");
    play("月卡; wait 0.5");
    EXPECT_EQ(paid["rechargeId"], 12);
    EXPECT_EQ(paid["goodsCount"], 1);
    EXPECT_EQ(paid["virtualCurrencyAmount"], 300);
    GameService::setNativeSide({});
}
