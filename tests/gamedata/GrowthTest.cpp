#include "gamedata/CostDM.h"
#include "gamedata/JuBaoPenDM.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/TopUp.h"
#include "gamedata/VipDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/items/MetaDM.h"
#include "shell/Session.h"

#include <gtest/gtest.h>

namespace {

std::string ids(const std::vector<RechargeOffer>& offers) {
    std::string all;
    for (const RechargeOffer& offer : offers) all += std::to_string(offer.rechargeId) + " ";
    return all;
}

} // namespace

TEST(LordDM, CarriesExperienceOverWholeLevels) {
    struct {
        int level;
        int64_t exp, gain;
        int newLevel;
        int64_t rest;
    } cases[] = {{5, 0, 150, 6, 130}, {5, 0, 200, 7, 0},       {5, 0, 220, 7, 20},
                 {1, 9, 0, 1, 9},     {79, 5000, 1000, 80, 0}, {80, 0, 500, 80, 0}};
    for (const auto& each : cases) {
        auto [rest, level] = LordDM::addExp(each.level, each.exp, each.gain);
        EXPECT_EQ(level, each.newLevel) << each.level << " + " << each.gain;
        EXPECT_EQ(rest, each.rest) << each.level << " + " << each.gain;
    }
}

TEST(HeroDM, StopsAHeroBeforeTheLevelThatTheLordForbids) {
    session<Lord>().level = 20;
    int64_t last = HeroDM::getExpByLevel(20) - 1;
    struct {
        int level;
        int64_t exp, gain;
        int newLevel;
        int64_t rest;
    } cases[] = {{1, 0, 20 + 30 + 5, 3, 5},   {19, 0, 99999999, 20, last},
                 {20, 5, 99999999, 20, last}, {20, 5, 1, 20, 6},
                 {30, 5, 1, 30, 6},           {30, 5, 99999999, 30, HeroDM::getExpByLevel(30) - 1},
                 {80, 0, 500, 80, 0},         {90, 0, 500, 90, 0}};
    for (const auto& each : cases) {
        auto [rest, level] = HeroDM::addExp(each.level, each.exp, each.gain);
        EXPECT_EQ(level, each.newLevel) << each.level << " + " << each.gain;
        EXPECT_EQ(rest, each.rest) << each.level << " + " << each.gain;
    }
}

TEST(CostDM, PricesPurchasesBeyondTheLastOneAlike) {
    int last = CostDM::priced(COST_TYPE_BUY_SKILL_POINT);
    EXPECT_EQ(CostDM::price(COST_TYPE_BUY_SKILL_POINT, 1), 10);
    EXPECT_EQ(CostDM::price(COST_TYPE_BUY_SKILL_POINT, 4), 30);
    EXPECT_EQ(CostDM::price(COST_TYPE_BUY_SKILL_POINT, last + 100),
              CostDM::price(COST_TYPE_BUY_SKILL_POINT, last));
    EXPECT_EQ(CostDM::price(COST_TYPE_MYSTICAL_SHOP, 150, 100), CostDM::price(COST_TYPE_MYSTICAL_SHOP, 100));
    EXPECT_TRUE(CostDM::price(COST_TYPE_MYSTICAL_SHOP, 100));
    EXPECT_FALSE(CostDM::price(COST_TYPE_BUY_POWER, 0));
    EXPECT_FALSE(CostDM::price(999, 1));
}

TEST(VipDM, KnowsTheLevelThatATotalBuys) {
    for (auto [total, level] :
         {std::pair(0, 0), {9, 0}, {10, 1}, {99, 1}, {100, 2}, {150000, 15}, {1000000, 15}})
        EXPECT_EQ(VipDM::getVipLevelByTopup(total), level) << total;
    EXPECT_EQ(VipDM::firstWith("unlockLottery"), 8);
    EXPECT_EQ(VipDM::firstWith("unlockKowtow"), 9);
    EXPECT_EQ(VipDM::firstWith("unlockBlackMarket"), 0);
    EXPECT_EQ(JuBaoPenDM::getByVip(3).cost, 0);
    EXPECT_EQ(JuBaoPenDM::getByVip(15).award, 12000);
}

TEST(VipDM, OffersALastingPriceOnceTheLimitedOneIsBought) {
    Session::begin();
    EXPECT_EQ(ids(VipDM::getRechargeListData()), "12 11 9 8 6 5 3 1 ");
    session<TopUp>().records = {3, 1, 77, 4};
    EXPECT_EQ(ids(VipDM::getRechargeListData()), "12 11 9 8 6 5 4 2 ");
    EXPECT_EQ((RechargeOffer{.money = 30, .discount = 85}).price(), 26);
}

TEST(MetaDM, KnowsWhatAMaterialIsMadeOf) {
    EXPECT_EQ(MetaDM::getMetaMergeCost(3), 5 * 100 / 2);
    EXPECT_TRUE(MetaDM::getMergeTable(1).empty());
    EXPECT_FALSE(MetaDM::getPeiceMergeById(1)) << "A material is no piece";
    EXPECT_TRUE(MetaDM::getDropWay(999999).empty());
    EXPECT_EQ(MetaDM::getSoulDropWay(1).front(), 101);
}
