#include "gamedata/arena/ArenaDM.h"
#include "gamedata/arena/RingDM.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "gamedata/gangs/GangDM.h"
#include "gamedata/mines/TreasureDM.h"

#include <gtest/gtest.h>

TEST(TreasureDM, PaysByTheHeroesOnAPost) {
    struct {
        int64_t oreId;
        size_t heroes;
        double speed;
    } cases[] = {{1, 0, 0},   {1, 1, 2250}, {2, 3, 6600}, {3, 6, 15000}, {4, 0, 0},
                 {4, 1, 1.5}, {7, 1, 2.2},  {7, 2, 3.6},  {8, 3, 6.6},   {9, 6, 15}};
    for (const auto& each : cases)
        EXPECT_EQ(TreasureDM::getFactSpeed(*TreasureDM::getOreRecordByOreId(each.oreId), each.heroes),
                  each.speed)
            << each.oreId << " with " << each.heroes;
    EXPECT_EQ(TreasureDM::getMyRetreatTopup(101), 51);
    EXPECT_EQ(TreasureDM::getCost(1), 0);
    EXPECT_EQ(TreasureDM::getCost(2), 2000);
    EXPECT_EQ(TreasureDM::getCost(43), 0);
}

TEST(TreasureDM, TellsTimesInWords) {
    struct {
        int64_t seconds;
        const char *mining, *fight;
    } cases[] = {
        {45, "即将开采完毕", "45秒后结束战斗"},     {120, "即将开采完毕", "2分钟后结束战斗"},
        {600, "即将开采完毕", "10分钟后结束战斗"},  {665, "约11分钟后开采完", "11分钟5秒后结束战斗"},
        {7200, "约2小时后开采完", "0秒后结束战斗"}, {9060, "约2小时31分钟后开采完", "31分钟后结束战斗"}};
    for (const auto& each : cases) {
        EXPECT_EQ(TreasureDM::getRemainTimeDesp(each.seconds), each.mining) << each.seconds;
        EXPECT_EQ(TreasureDM::getFightRemainTimeDesp(each.seconds), each.fight) << each.seconds;
    }
}

TEST(GangDM, KnowsALevelByTheGangsExperience) {
    struct {
        int64_t partyExp;
        const char* name;
        int64_t exp, maxExp;
    } cases[] = {{0, "1", 0, 10000},           {9999, "1", 9999, 10000},     {10000, "2", 0, 11000},
                 {463999, "19", 43999, 44000}, {464000, "20(已满级)", 0, 0}, {600000, "20(已满级)", 0, 0}};
    for (const auto& each : cases) {
        GangDM::Level level = GangDM::getLevelObject(each.partyExp);
        EXPECT_EQ(level.name, each.name) << each.partyExp;
        EXPECT_EQ(level.exp, each.exp) << each.partyExp;
        EXPECT_EQ(level.maxExp, each.maxExp) << each.partyExp;
    }
    EXPECT_EQ(GangDM::getTrends(10, {"张飞", "南宫云"}), "你的武将 张飞 被玩家 南宫云 雇佣。");
}

TEST(GangCombatDM, LeadsThroughFourChapters) {
    EXPECT_EQ(GangCombatDM::getChapterNum(), 10);
    for (int chapter = GangCombatDM::FirstChapter; chapter <= GangCombatDM::getChapterNum(); ++chapter) {
        EXPECT_FALSE(GangCombatDM::getSection(chapter).name.empty()) << chapter;
        auto cities = GangCombatDM::getCombatsBySectionId(chapter);
        ASSERT_FALSE(cities.empty()) << chapter;
        for (const GangCombat* city : cities)
            EXPECT_EQ(city->combatType == GangCombat::TYPE_BOSS, !city->boss.empty()) << city->combatId;
    }
    const std::vector<Award>& drops = GangCombatDM::getCombatDataById(7001)->drops;
    EXPECT_EQ(drops.front().kind, BAG_KIND_PIECE);
    EXPECT_EQ(drops.back().kind, BAG_KIND_CAILIAO);
    EXPECT_EQ(GangCombatDM::refreshBuffNeed(95), GangCombatDM::refreshBuffNeed(90));
    EXPECT_EQ(GangCombatDM::transSecToDay(90000), "1天1小时");
    EXPECT_EQ(GangCombatDM::transSecToDay(0), "奖励时间已过");
}

TEST(ArenaDM, PaysRanksAndRings) {
    struct {
        int64_t rank, begin, end;
        double coins;
    } cases[] = {{1, 1, 1, 100000}, {15, 11, 20, 50000}, {15000, 10001, 15000, 2500}};
    for (const auto& each : cases) {
        auto award = ArenaDM::getAwardByRank(each.rank);
        ASSERT_TRUE(award) << each.rank;
        EXPECT_EQ(award->rankBegin, each.begin);
        EXPECT_EQ(award->rankEnd, each.end);
        bool paid = false;
        for (const Award& part : award->awards)
            paid = paid || (part.kind == BAG_KIND_COIN && part.count == each.coins);
        EXPECT_TRUE(paid) << each.rank;
    }
    EXPECT_FALSE(ArenaDM::getAwardByRank(0));
    EXPECT_FALSE(ArenaDM::getAwardByRank(15001));
    EXPECT_EQ(ArenaDM::getRankAwards().size(), 6u);
    EXPECT_EQ(RingDM::getTotalPrizeById(2).coin, 90000);
    EXPECT_EQ(RingDM::getTotalPrizeById(3).fosterNum, 300);
    EXPECT_EQ(RingDM::getTotalPrizeById(4).coin, 0);
}
