#include "gamedata/Lord.h"
#include "player/shops/ShopBO.h"
#include "protocol/Request.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

class ShopTest : public LoggedIn {
protected:
    static std::string whyNot(const ShopSlot& slot) { return ShopBO::inWords(ShopBO::whyNot(slot), slot); }
};

} // namespace

TEST_F(ShopTest, PaysAndHandsOverWhatTheServerSells) {
    const auto& slots = ShopBO::getSlots(ShopType::Black);
    ASSERT_EQ(slots.size(), 8u);
    for (int64_t index : {0, 3, 1}) {
        EXPECT_EQ(whyNot(slots[static_cast<size_t>(index)]), "");
        ShopBO::asynBuyInShop(ShopType::Black, slots[static_cast<size_t>(index)], {});
        settle();
        EXPECT_EQ(whyNot(slots[static_cast<size_t>(index)]), "商品已经购买过");
        expectInSync();
    }
    ShopBO::asynBuyInShop(ShopType::Black, slots[0], {});
    settle();
    expectInSync();
}

TEST_F(ShopTest, ReadsTheVarietyShop) {
    int64_t now = ManagerTimer::getCurGameTIme();
    std::string soon = std::to_string(now + 100);
    Request("getShop", {ShopType::Variety})
        .dealData(Value::parse(R"({"slots":{"s":[[1,8,0,30,0,2,15,85,1,0,2,0],[2,2,14,1,3,1,10,100,0,3,1,0]],)"
                               R"("n":[[9,1,1,1,0,1,10,100,0,0,1,9],[10,1,1,1,0,1,10,100,1,0,1,0,0],)"
                               R"([11,1,1,1,0,1,10,100,0,0,1,0,)" +
                               soon + "]]}}"));
    const auto& slots = ShopBO::getSlots(ShopType::Variety);
    ASSERT_EQ(slots.size(), 5u);
    EXPECT_EQ(slots[0].price, 12.75);
    EXPECT_EQ(slots[0].goods.kind, BAG_KIND_TOWER_COIN);
    const char* reasons[] = {"", "购买次数不足，请等待刷新", "当前商品需要VIP9以上才能购买", "商品限购时间已过",
                             ""};
    for (size_t i = 0; i < slots.size(); ++i) EXPECT_EQ(whyNot(slots[i]), reasons[i]) << i;
    EXPECT_EQ(slots[4].getLeftTime(), 100);
    EXPECT_EQ(ShopBO::getDataByIndex(1).size(), 2u);
    EXPECT_EQ(ShopBO::getDataByIndex(2).size(), 4u);
    EXPECT_EQ(ShopBO::convertSecondToHour(172799), "47:59:59");
    EXPECT_EQ(ShopBO::convertSecondToHour(172800), "3天");

    session<Lord>().ingot = 10;
    EXPECT_EQ(whyNot(slots[0]), "钻石不足");
}

TEST_F(ShopTest, CoinsThatNobodyHasToldYetAreTheServersToCount) {
    Request("getShop", {ShopType::Variety})
        .dealData(Value::parse(R"({"slots":{"n":[[1,1,1,1,0,3,10,100,0,0,1,0]]}})"));
    const ShopSlot& slot = ShopBO::getSlots(ShopType::Variety)[0];
    EXPECT_EQ(whyNot(slot), "") << "The tower was not entered since the login.";
    session<Lord>().towerCoin = 9;
    EXPECT_EQ(whyNot(slot), "试炼币不足，无法购买");
}

TEST_F(ShopTest, NewGoodsCostMoreEachTime) {
    double ingots = session<Lord>().ingot, price = ShopBO::refreshNeed(ShopType::Black).value();
    ShopBO::asynRefreshShop(ShopType::Black);
    settle();
    EXPECT_EQ(session<Lord>().ingot, ingots - price);
    EXPECT_EQ(ShopBO::getRefreshCount(ShopType::Black), 1);
    EXPECT_FALSE(ShopBO::refreshNeed(ShopType::Variety));
}
