#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/arena/RingDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/mines/TreasureBO.h"
#include "player/shops/ShopBO.h"
#include "player/social/FameRankBo.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "server/Calendar.h"
#include "server/bots/Lords.h"
#include "server/rules/Days.h"
#include "server/rules/Mails.h"
#include "server/rules/Rules.h"
#include "server/rules/Strength.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tests/worlds/StrongLord.h"

#include <algorithm>
#include <set>

namespace {

class BotsTest : public StrongLord {
protected:
    std::vector<int64_t> goods(ShopType type) {
        ShopBO::asynGetShop(type, {});
        settle();
        std::vector<int64_t> ids;
        for (const ShopSlot& slot : ShopBO::getSlots(type))
            ids.push_back(slot.goods.kind * 100000000 + slot.goods.id);
        return ids;
    }
    /// As strong as another of that level.
    void becomeAs(int64_t level) {
        server.world.lord().set("level", level);
        server.world.answer("getHeroList").set("heroList", Lords::lineup(Lords::ofLevel(level, 7)));
    }
    /// At an hour of the next day.
    void awaitHour(int hour) {
        int64_t now = Clock::now(), midnight = Calendar::midnight(now + Calendar::Day);
        Clock::pass(static_cast<double>(midnight + hour * Calendar::Hour - now));
        settle();
    }
};

} // namespace

TEST_F(BotsTest, NobodyBearsTheNameOfAnother) {
    double ingots = session<Lord>().ingot;
    ManagerRequest::requestUpdateNick({}, Lords::atRank(7).name);
    settle();
    EXPECT_EQ(session<Lord>().nick, "刘玄德");
    EXPECT_EQ(session<Lord>().ingot, ingots);
    expectInSync();
}

TEST_F(BotsTest, GoodsChangeWhenTheShopSaysSo) {
    for (ShopType type : {ShopType::Black, ShopType::Tower, ShopType::Gang, ShopType::Arena}) {
        SCOPED_TRACE(static_cast<int>(type));
        awaitHour(20);
        std::vector<int64_t> first = goods(type);
        ASSERT_EQ(first.size(), 8u);
        ShopBO::asynBuyInShop(type, ShopBO::getSlots(type)[2], {});
        settle();
        Clock::pass(1800);
        server.world = World(server.world.state().copy());
        EXPECT_EQ(goods(type), first);
        EXPECT_TRUE(ShopBO::getSlots(type)[2].isSoldOut()) << "Also after a new start of the server";

        ShopBO::asynRefreshShop(type);
        settle();
        std::vector<int64_t> second = goods(type);
        size_t same = 0;
        for (int64_t id : second) same += std::ranges::count(first, id);
        EXPECT_LE(same, 2u) << "Only where nothing else is to be had";
        EXPECT_EQ(ShopBO::getRefreshCount(type), 1);
        for (const ShopSlot& slot : ShopBO::getSlots(type))
            EXPECT_TRUE(slot.currency == ShopBO::refreshCurrency(type) ||
                        (type == ShopType::Black && slot.currency == BAG_KIND_COIN));

        Clock::pass(3600);
        EXPECT_NE(goods(type), second) << "Nine has passed";
    }
    std::set<std::vector<int64_t>> offers;
    for (int day = 0; day < 10; ++day) {
        awaitHour(0);
        offers.insert(goods(ShopType::Variety));
    }
    EXPECT_GT(offers.size(), 2u) << "Two days may be alike";
}

TEST_F(BotsTest, ALordIsTheSameEverywhere) {
    FameRankBo::fameRankAll({});
    settle();
    std::set<std::string> names;
    for (const FameRank& rank : FameRankBo::getAll(FameRankBo::RANK_FIGHT)) {
        names.insert(rank.lordName);
        if (rank.lordId == session<Lord>().lordId) continue;
        Value rival = findEntry(answerAs(server.world, "getJJCRival", Value::record({{"type", 1}}))["rival"],
                                "lordId", rank.lordId);
        if (rival) {
            EXPECT_EQ(rival["nick"], rank.lordName);
            EXPECT_EQ(rival["level"], rank.lordLevel);
            EXPECT_EQ(rival["fighting"], rank.fightValue);
        }
    }
    EXPECT_EQ(names.size(), FameRankBo::getAll(FameRankBo::RANK_FIGHT).size()) << "Nobody has another's name";
}

TEST_F(BotsTest, TheLordIsWorthWhatHisLineupShows) {
    server.world.answer("getHeroList").set("heroList", Value::list());
    for (int64_t friends : {1, 8, 24, 4, 22, 33}) server.world.give(ITEM_TYPE_HERO, friends, 1);
    load();
    int slot = 1;
    for (const HeroTable& hero : session<Roster>().heroes)
        UserData::setFightHeroAtIndex(HERO_FIGHT_FOR_COMBAT, slot++, hero.heroId);
    ManagerRequest::requestFameRankTop({});
    settle();
    EXPECT_EQ(FameRankBo::getMyFightValue(), HeroValueDM::getFightValue(getFightList(HERO_FIGHT_FOR_COMBAT)));
}

TEST_F(BotsTest, OnesOwnPraiseStays) {
    server.world.lord().set("level", 80);
    load();
    int64_t self = session<Lord>().lordId;
    auto visitHall = [this] {
        ManagerRequest::requestFameRankTop({});
        settle();
    };
    visitHall();
    FameRankBo::asynPraise(FameRankBo::RANK_LEVEL, self, {});
    settle();
    visitHall();
    const auto& top = FameRankBo::getTop(FameRankBo::RANK_LEVEL);
    EXPECT_EQ(std::ranges::find(top, self, &FameRank::lordId)->praise, 1);
}

TEST_F(BotsTest, TheTowersGuardsMeasureUpToTheLord) {
    auto guard = [this](int64_t floor) {
        return answerAs(server.world, "battleTower", Value::record({{"towerId", floor}}));
    };
    for (int64_t level : {35, 45, 60}) {
        becomeAs(level);
        server.world.answer("getTowerInfo").set("times", 1);
        answerAs(server.world, "resetTower", {});
        int64_t strength = Strength::fightValue(server.world);
        for (const Table::Row& row : DataBase::table("s_tower").all()) {
            SCOPED_TRACE(std::to_string(level) + ", floor " + row["towerId"].toText());
            Value met = guard(row["towerId"].toInt());
            int64_t beside = 0, younger = met["evilLevel"].toInt() - level;
            for (const Value& hero : met["heros"].items()) beside += 100 * Strength::ofHero(hero);
            EXPECT_GE(beside / strength, row["minFight"].toInt() - 1);
            EXPECT_LE(beside / strength, row["maxFight"].toInt());
            // A new hero deals all lords new lineups, and whoever comes nearest may be a level beside.
            EXPECT_GE(younger, row["minLevel"].toInt() - 1);
            EXPECT_LE(younger, row["maxLevel"].toInt() + 1);
        }
        Value met = guard(9);
        becomeAs(level + 5);
        server.world = World(server.world.state().copy());
        EXPECT_EQ(guard(9), met) << "He waits for the whole run";
    }
}

TEST_F(BotsTest, TheTowerPaysByTheLordsOwnPrivilege) {
    // The small server runs apart from the client, where nobody has logged in.
    server.world.lord().set("vip", 13);
    server.world.answer("getTowerInfo").set("towerId", 3).set("status", 3);
    Value box = answerAs(server.world, "boxTower", Value::record({{"towerId", 3}}));
    EXPECT_EQ(findEntry(box["awards"], "type", ITEM_TYPE_TOWER_COIN)["count"], 150);
}

TEST_F(BotsTest, RingsAreHarderOneByOneAndPayWhatTheyPromise) {
    const Ring& now = session<Ring>();
    std::set<std::string> met;
    int64_t before = 0;
    for (int ring : {RING_BRONZE, RING_SILVER, RING_GLODEN}) {
        int64_t strength = 0;
        for (int time = 0; time < 10; ++time) {
            server.world.answer("ringInfo").set("count", 1).set("ringId", RING_INVALID);
            ManagerRequest::requestRingChoose({}, ring, {2, 3, 4, 5, 6}, 0);
            finish();
            std::string names;
            for (const HeroTable& enemy : now.enemyHero) {
                strength += HeroValueDM::getHeroFightValue(enemy);
                names += enemy.kind->heroName;
            }
            met.insert(names);
        }
        EXPECT_GT(strength * 10, before * 11) << ring;
        before = strength;

        Lord start = session<Lord>();
        double stones = BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE);
        for (int duel = 1; duel <= 5; ++duel) {
            ASSERT_FALSE(now.over) << duel;
            RingInfo::Outcome won{.won = true, .heroId = 2, .heroHp = 500, .heroMaxHp = 900};
            won.enemyHeroId = now.enemyHeroBattleId;
            ManagerRequest::requestBeginRing({}, won.heroId, won.enemyHeroId);
            RingInfo::asynEndRing(std::make_shared<FightGame>(), won, {});
            finish();
        }
        EXPECT_TRUE(now.over);
        RingDM::Prize promised = RingDM::getTotalPrizeById(ring);
        EXPECT_EQ(session<Lord>().coin, start.coin + promised.coin);
        EXPECT_EQ(session<Lord>().exp, start.exp);
        EXPECT_EQ(BagBO::count(BAG_KIND_XIAOHAOPIN, PROP_ID_DESTINY_STONE), stones + promised.fosterNum);
    }
    EXPECT_EQ(met.size(), 30u) << "Others each time";
}

TEST_F(BotsTest, SomebodyInTheArenaCanBeBeaten) {
    becomeAs(30);
    for (int64_t rank : {1, 2, 3, 40, 700, 2500, 5000}) {
        SCOPED_TRACE(rank);
        server.world.answer("getJJC").set("rank", rank);
        ArenaBO::asynGetJJCInfo({});
        settle();
        std::set<int64_t> others;
        int64_t weaker = 0, higher = 0;
        for (const ArenaRival& rival : session<Arena>().rivals) {
            others.insert(rival.rank);
            higher += rival.rank < rank;
            weaker += rival.fighting < Strength::fightValue(server.world);
        }
        EXPECT_EQ(others.size(), 3u);
        EXPECT_FALSE(others.contains(rank));
        EXPECT_GE(weaker, 1);
        EXPECT_EQ(higher, std::min<int64_t>(2, rank - 1)) << "The way up is open";
    }
}

TEST_F(BotsTest, APlaceInTheArenaMustBeHeld) {
    auto rankAfterAWeek = [this](int64_t rank) {
        server.world.answer("getJJC").set("rank", rank).set("bestRank", rank);
        Clock::pass(7 * Calendar::Day);
        load();
        ArenaBO::asynGetJJCInfo({});
        settle();
        return session<Arena>().rank;
    };
    EXPECT_GT(rankAfterAWeek(40), 40) << "Far above his strength";
    std::set<int64_t> fought;
    for (const Value& fight : answerAs(server.world, "JJCRecordList", {})["recordList"].items())
        fought.insert(fight["time"].toInt() / Calendar::Day);
    std::set<std::string> paid;
    for (const Value& mail : server.world.answer("getMails")["mails"].items())
        if (mail["type"] == static_cast<int>(MailKind::ArenaPaid)) paid.insert(mail["time"].toText());
    EXPECT_GE(std::min(fought.size(), paid.size()), 7u) << "Each evening by itself";
    for (Value hero : server.world.answer("getHeroList")["heroList"].items())
        hero.set("level", 60).set("star", 4);
    EXPECT_EQ(rankAfterAWeek(4700), 4700);
}

TEST_F(BotsTest, AMineTellsWhatWasDugThere) {
    Value post = Value::record({{"position", 1}, {"lordId", server.world.lord()["lordId"]}}),
          guards = Value::list();
    for (int slot = 1; slot <= 3; ++slot)
        guards.push(Value::record({{"heroId", slot + 1}, {"position", slot}}));
    Value mine = Value::record({{"treasureId", 7}, {"oreId", 1}, {"state", Mine::Held}, {"remainTime", 28800}});
    Value(server.world.answer("getMyTreasures")["treasures"])
        .push(mine.set("defenders", Value::list({post.set("heros", guards)})));
    Clock::pass(2 * Calendar::Hour);
    TreasureBO::getMyTreasures({});
    settle();
    const Mine* dug = TreasureBO::getTreasureById(7);
    ASSERT_TRUE(dug);
    EXPECT_GT(dug->getMyTopup(), 0);
    EXPECT_NEAR(dug->getMyTopup(), 2 * dug->getMySpeed(), dug->getMySpeed() / 100 + 1);
    double promised = TreasureDM::getMyRetreatTopup(dug->getMyTopup()), brought = 0;
    TreasureBO::asynRetreat(7, [&brought](const std::vector<Award>& awards) {
        for (const Award& award : awards) brought += award.count;
    });
    settle();
    EXPECT_NEAR(brought, promised, 4) << "It dug on for a moment";
    expectInSync();
}

TEST_F(BotsTest, WhatIsGuardedCanBeLost) {
    for (Value hero : server.world.answer("getHeroList")["heroList"].items()) {
        hero.set("level", 60).set("star", 6).set("equipQuality", 4);
        for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"}) hero.set(piece, 12);
        for (const char* skill : {"skillLv1", "skillLv2", "skillLv3", "skillLv4"}) hero.set(skill, 40);
    }
    join(SomeGang);
    auto lostAmongTwenty = [this](const char* guards, bool called = false) {
        // Companions sleep at night.
        awaitHour(9);
        passTime(server.world, Clock::now());
        size_t before = server.world.answer("getMails")["mails"].size();
        for (int64_t id = 1000; id < 1020; ++id) {
            Value post = Value::record({{"position", 1}, {"lordId", server.world.lord()["lordId"]}});
            Value mine =
                Value::record({{"treasureId", id}, {"oreId", 5}, {"state", Mine::Held}, {"remainTime", 28800}});
            mine.set("ends", Clock::now() + 28800).set("called", called);
            Value(server.world.answer("getMyTreasures")["treasures"])
                .push(mine.set("defenders", Value::list({post.set("heros", Value::parse(guards))})));
        }
        Clock::pass(8 * Calendar::Hour);
        passTime(server.world, Clock::now());
        int lost = 0;
        const Value::List mails = server.world.answer("getMails")["mails"].items();
        for (size_t i = before; i < mails.size(); ++i)
            lost += mails[i]["type"] == static_cast<int>(MailKind::MineLost);
        return lost;
    };
    int weakly = lostAmongTwenty(R"([{"heroId":2}])");
    EXPECT_GE(weakly, 4);
    Value attacks = answerAs(server.world, "getTreasureDefendRecords", {})["records"];
    EXPECT_GT(attacks.size(), 4u);
    EXPECT_TRUE(std::ranges::is_sorted(attacks.items(), {}, [](const Value& attack) {
        return attack["time"].toInt();
    })) << "The latest comes first";
    for (const Value& attack : attacks.items()) {
        EXPECT_GT(attack["time"].toInt(), 0);
        EXPECT_LE(attack["time"].toInt(), 28800 - 5400) << "A new one is protected for an hour and a half";
    }
    EXPECT_LT(lostAmongTwenty(R"([{"heroId":2},{"heroId":3},{"heroId":4},{"heroId":5},{"heroId":6}])"),
              weakly / 2);
    EXPECT_LT(lostAmongTwenty(R"([{"heroId":2}])", true), weakly) << "though companions were called";
}

TEST_F(BotsTest, WhoComesToHelpIsNotRobbedOfYesterday) {
    join(SomeGang);
    passTime(server.world, Clock::now());
    for (int64_t id = 1000; id < 1020; ++id) {
        Value mine = Value::record({{"treasureId", id}, {"oreId", 5}, {"state", Mine::Held}});
        Value friends = Value::record({{"position", 2}, {"lordId", Lords::ofLevel(40, 1).id}});
        mine.set("ends", Clock::now() + 4 * Calendar::Hour)
            .set("defenders", Value::list({friends.set("heros", Value::parse(R"([{"heroId":2}])"))}));
        listIn(server.world.notes(), "invitations").push(mine);
        answerAs(server.world, "garrison",
                 Value::record({{"treasureId", id}, {"heros", Value::list({2})}, {"tactic", Value::list()}}));
    }
    passTime(server.world, Clock::now() + 60);
    EXPECT_EQ(server.world.answer("getMyTreasures")["treasures"].size(), 20u);
    EXPECT_EQ(answerAs(server.world, "getTreasureDefendRecords", {})["records"].size(), 0u);
}
