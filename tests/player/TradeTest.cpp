#include "engine/world/Clock.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/shops/LotteryBO.h"
#include "player/shops/ShopBO.h"
#include "server/Calendar.h"
#include "server/rules/Boxes.h"
#include "server/rules/Days.h"
#include "server/rules/Rules.h"
#include "server/rules/shops/ShopGoods.h"
#include "tables/DataBase.h"
#include "tests/player/LoggedIn.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

/// In coins, of who sells it all.
double worth(const Value& goods) {
    return BagBO::getBagsPrice(parseServerOrDBBagData(goods));
}

struct Offer {
    Value goods, currency; ///< goods as [type, id, count]
    double price;
    bool endless = false; ///< nothing limits how often
};

/// What differs by luck alone is one sort.
std::pair<int64_t, int64_t> sortOf(const Value& goods) {
    const Value &type = goods[0], &id = goods[1];
    if (type == ITEM_TYPE_YUANSHEN) return {type.toInt(), row("s_hero", id)["defaltStar"].toInt()};
    return {type.toInt(), type == ITEM_TYPE_PIECE ? 0 : id.toInt()};
}

class TradeTest : public LoggedIn {
protected:
    /// What lies in the shops through many deliveries, for lords of all levels.
    std::vector<Offer> offers() {
        constexpr int Deliveries = 400, Levels = 80;
        std::vector<Offer> all;
        for (int i = 0; i < Deliveries; ++i) {
            world.lord().set("level", 1 + i % Levels);
            for (auto shop : {ShopType::Black, ShopType::Tower, ShopType::Gang, ShopType::Arena})
                for (const Value& slot : ShopGoods::stock(world, static_cast<int64_t>(shop), {}).items())
                    all.push_back({Value::list({slot[0], slot[1], slot[2]}), slot[3], slot[4].toReal()});
            for (const auto& [shelf, slots] : ShopGoods::stockVariety(world).fields())
                for (const Value& slot : slots.items())
                    all.push_back({Value::list({slot[1], slot[2], slot[3]}), slot[5],
                                   slot[6].toReal() * slot[7].toReal() / 100, slot[4] == 0});
        }
        return all;
    }

    World& world = server.world;
};

} // namespace

// Trade counts for achievements: it must cost something where nothing else ends it.
TEST_F(TradeTest, GoodsThatAreBoughtForCoinsSellForNoMore) {
    constexpr double Loss = 0.2;
    for (const Offer& offer : offers())
        EXPECT_TRUE(offer.currency != ShopGoods::Coins ||
                    worth(Value::list({offer.goods})) <= offer.price * (offer.endless ? 1 - Loss : 1))
            << offer.goods.json();
}

// An empty category says that all is sold.
TEST_F(TradeTest, EachCategoryHasSomethingForTheNewestLord) {
    world.lord().set("level", 1);
    std::set<int64_t> categories;
    for (const Value& slot : ShopGoods::stockVariety(world)["n"].items()) categories.insert(slot[10].toInt());
    EXPECT_EQ(categories, (std::set<int64_t>{1, 2, 3, 4}));
}

// Who saves for a box must not get less than the shelf beside it has for the same. Ingots and the coins of
// arena, tower and gangs buy about as much.
TEST_F(TradeTest, BoxesCostNoMoreThanWhatIsInThem) {
    constexpr int Openings = 100;
    constexpr double Most = 1.25;
    std::map<std::pair<int64_t, int64_t>, double> prices;
    const std::vector<Offer> all = offers();
    for (const Offer& offer : all) {
        double each = offer.price / offer.goods[2].toReal();
        if (offer.currency == ShopGoods::Coins) continue;
        double& price = prices.try_emplace(sortOf(offer.goods), each).first->second;
        price = std::max(price, each);
    }
    std::set<int64_t> compared;
    for (const Offer& offer : all) {
        int64_t id = offer.goods[1].toInt();
        if (offer.goods[0] != ITEM_TYPE_PROP || row("s_prop", id)["propType"] != PROP_TYPE_PRIZE_BAG) continue;
        const Value::List found = Boxes::open(world, id, Openings).items();
        auto isSold = [&prices](const Value& thing) { return prices.contains(sortOf(thing)); };
        if (!std::ranges::all_of(found, isSold)) continue;
        double content = 0;
        for (const Value& thing : found) content += prices[sortOf(thing)] * thing[2].toReal() / Openings;
        EXPECT_LE(offer.price, content * Most) << offer.goods.json();
        compared.insert(id);
    }
    EXPECT_EQ(compared, (std::set<int64_t>{404, 405, 406, 407, 408}));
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

// Who has paid for a draw that he takes every morning finds out when the ingots are gone.
TEST_F(TradeTest, ADrawIsFreeEachMorningThoughOneComesEarlier) {
    constexpr double Earlier = 600;
    for (double day : {1, 2, 3}) {
        Clock::pass(Calendar::Day - Earlier);
        passTime(world, Clock::now());
        for (int kind : {1, 2}) {
            world.lord().set("coin", 0).set("ingot", 0);
            Value drawn = answerAs(world, "doLottery", Value::record({{"kind", kind}, {"type", 1}}));
            EXPECT_EQ(drawn["awards"].size(), 1U) << "day " << day << ", kind " << kind;
        }
    }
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

// The boxes that fall can be counted before the last enemy does.
TEST_F(TradeTest, WhoLeavesAFightFindsTheSameSpoilsThere) {
    constexpr int Times = 20;
    world.lord().set("power", 9999);
    const std::pair<const char*, Value> fights[] = {{"beginElite", Value::parse(R"({"combatId":104})")},
                                                    {"beginBagua", Value::parse(R"({"trialId":1})")}};
    for (const auto& [begin, param] : fights) {
        Value spoils = answerAs(world, begin, param).copy();
        EXPECT_TRUE(spoils["items"]);
        for (int i = 0; i < Times; ++i) EXPECT_EQ(answerAs(world, begin, param), spoils);
    }
}
