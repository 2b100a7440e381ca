#include "player/BagBO.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/ShopBO.h"
#include "server/rules/Rules.h"
#include "server/rules/shops/ShopGoods.h"
#include "tables/DataBase.h"
#include "tests/player/LoggedIn.h"

namespace {

/// In coins, of who sells it all.
double worth(const Value& goods) {
    return BagBO::getBagsPrice(parseServerOrDBBagData(goods));
}

class TradeTest : public LoggedIn {
protected:
    World& world = server.world;
};

} // namespace

TEST_F(TradeTest, GoodsThatAreBoughtForCoinsSellForNoMore) {
    constexpr int Deliveries = 400, Levels = 80;
    auto expectNoGain = [](const Value& goods, const Value& currency, double price) {
        EXPECT_TRUE(currency != ShopGoods::Coins || worth(Value::list({goods})) <= price) << goods.json();
    };
    for (int i = 0; i < Deliveries; ++i) {
        world.lord().set("level", 1 + i % Levels);
        for (const Value& slot : ShopGoods::stock(world, static_cast<int64_t>(ShopType::Black), {}).items())
            expectNoGain(slot, slot[3], slot[4].toReal());
        for (const auto& [shelf, slots] : ShopGoods::stockVariety(world).fields())
            for (const Value& slot : slots.items())
                expectNoGain(Value::list({slot[1], slot[2], slot[3]}), slot[5],
                             slot[6].toReal() * slot[7].toReal() / 100);
    }
}

TEST_F(TradeTest, DrawsForCoinsCostMoreThanTheirSoulsBring) {
    constexpr int Draws = 2000;
    for (const Table::Row& hero : DataBase::table("s_hero").all("canGet", 0))
        world.give(ITEM_TYPE_HERO, hero["heroId"].toInt(), 1);
    double brought = 0;
    for (int i = 0; i < Draws; ++i) {
        world.lord().set("coin", LotteryBO::getPrice(LotteryBO::Kind::Coin, 10));
        brought += worth(answerAs(world, "doLottery", Value::record({{"kind", 1}, {"type", 2}}))["awards"]);
    }
    EXPECT_LT(brought / Draws, LotteryBO::getPrice(LotteryBO::Kind::Coin, 10));
}

TEST_F(TradeTest, MinesOfIngotsAreAsRareAsTheirTableSays) {
    constexpr int Searches = 2000, Ingots = 3;
    int found = 0;
    for (int i = 0; i < Searches; ++i) {
        world.lord().set("coin", 100000);
        world.answer("getMyTreasures").set("findCount", 0);
        Value oreId = answerAs(world, "findTreasure", {})["oreId"];
        found += DataBase::table("s_ore").byId(oreId)["type"] == Ingots;
    }
    EXPECT_NEAR(found, Searches / 10, Searches / 40);
}
