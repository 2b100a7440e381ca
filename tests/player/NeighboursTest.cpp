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
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/PartyBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/mines/TreasureBO.h"
#include "player/shops/ShopBO.h"
#include "player/social/ChatDM.h"
#include "player/social/FameRankBo.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "protocol/requests/TrialRequests.h"
#include "server/Calendar.h"
#include "server/neighbours/Lords.h"
#include "server/rules/Days.h"
#include "server/rules/Rules.h"
#include "server/rules/Strength.h"
#include "server/rules/gangs/OwnGang.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tests/player/RandomDay.h"

#include <set>

namespace {

constexpr int64_t SomeGang = 1001;

/// A lord of this world's own, as `./run` begins him, but a strong one.
class NeighboursTest : public RandomDay {
protected:
    NeighboursTest()
        : RandomDay(20260709) {
        server.world.newLord("刘玄德", 2);
        server.world.give(ITEM_TYPE_INGOT, 0, 30000);
        server.world.give(ITEM_TYPE_COIN, 0, 3000000);
        for (int currency : {ITEM_TYPE_PARTY_COIN, ITEM_TYPE_ARENA_COIN, ITEM_TYPE_TOWER_COIN})
            server.world.give(currency, 0, 20000);
        loadVeteran(900);
        ManagerRequest::requestGetTowerInfo({});
        settle();
    }
    void join(int64_t partyId) {
        ManagerRequest::requestGetPartyList({}, 0);
        ManagerRequest::requestPartyApply({}, partyId, "");
        settle();
        ManagerRequest::requestGetPartyList({}, 0);
        settle();
    }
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

TEST_F(NeighboursTest, AFoundedGangBeginsAsItsOwn) {
    ManagerRequest::requestPartyCreate({}, "凌云阁", 3);
    settle();
    for (auto ask : {+[] { ManagerRequest::requestGetPartyList({}, 0); },
                     +[] { ManagerRequest::requestGetPartyApplyList({}); },
                     +[] { ManagerRequest::requestPartyLordHero({}); }, +[] { PartyBO::getPartyTrends({}); }})
        ask();
    PartyBossBO::getCaptureBoss({});
    settle();
    const Gang& gang = session<Gang>();
    EXPECT_EQ(gang.partyName, "凌云阁");
    EXPECT_EQ(gang.lordList.size(), 1u);
    EXPECT_TRUE(gang.applicants.empty());
    EXPECT_TRUE(gang.trends.empty());
    EXPECT_TRUE(gang.campHeroes.empty());
    EXPECT_EQ(PartyBossBO::getCallBoss(), 0);
    EXPECT_FALSE(PartyBossBO::getFightBoss());

    // Word gets around, and whoever comes does his share.
    Clock::pass(5 * Calendar::Day);
    ManagerRequest::requestGetPartyList({}, 0);
    PartyBO::getPartyTrends({});
    settle();
    EXPECT_GT(gang.lordList.size(), 3u);
    EXPECT_GT(gang.partyExp, 200);
    EXPECT_FALSE(gang.trends.empty());
    for (const GangMember& member : gang.lordList) {
        if (member.lord.lordId == session<Lord>().lordId) continue;
        Lords::Lord companion = Lords::find(member.lord.lordId);
        EXPECT_EQ(OwnGang::nameFor(server.world, companion), "凌云阁") << "Wherever he is met";
    }
}

TEST_F(NeighboursTest, NobodyBearsTheNameOfAnother) {
    double ingots = session<Lord>().ingot;
    ManagerRequest::requestUpdateNick({}, Lords::atRank(7).name);
    settle();
    EXPECT_EQ(session<Lord>().nick, "刘玄德");
    EXPECT_EQ(session<Lord>().ingot, ingots);
    expectTheServersPicture();
}

TEST_F(NeighboursTest, AGangKnowsItsMasterAsHeIs) {
    ManagerRequest::requestPartyCreate({}, "凌云阁", 3);
    ManagerRequest::requestUpdateNick({}, "刘备");
    ManagerRequest::requestUpdatePortrait({}, 7);
    settle();
    for (int day = 0; day < 10; ++day) {
        server.world.payPower(100);
        Clock::pass(Calendar::Day);
        passTime(server.world, Clock::now());
    }
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
    const GangMember& master =
        *std::ranges::find(session<Gang>().lordList, OFFICIAL_MASTER, &GangMember::official);
    EXPECT_EQ(master.lord.lordName, "刘备");
    EXPECT_EQ(master.lord.lordIcon, 7);
    EXPECT_NEAR(double(master.threeActive), 200, 5) << "of the last two days, and today nothing yet";
}

TEST_F(NeighboursTest, AnOpenRaidTellsHowLongItPaysMore) {
    ManagerRequest::requestPartyCreate({}, "凌云阁", 3);
    settle();
    Value(server.world.answer("getPartyList")["partyInfo"]).set("gangAllActive", 100000);
    GangCombatBO::asynRaidStatus({});
    settle();
    GangCombatBO::asynOpenRaid(session<GangRaids>().chapters[0], {});
    settle();
    Clock::pass(Calendar::Day);
    GangCombatBO::asynRaidData(7, {});
    settle();
    EXPECT_NEAR(double(session<GangRaid>().awardTime), 6 * Calendar::Day, 60);
}

TEST_F(NeighboursTest, ARaidPaysWhatItsRulesPromise) {
    ManagerRequest::requestPartyCreate({}, "凌云阁", 3);
    settle();
    for (Value chapter : server.world.answer("getRaidStatus")["data"].items())
        chapter.set("status", 1).set("opened", Clock::now());
    auto ask = [this](const char* name, const char* field, int64_t id, int group = 0) {
        Value param = Value::record({{field, id}});
        return answerAs(server.world, name,
                        group > 0 ? param.set("group", group).set("enemy", Value::list()) : param);
    };
    auto prizes = [this] {
        const Value::List letters = server.world.answer("getMails")["mails"].items();
        return letters.back()["awards"].copy();
    };
    for (const GangCombat* city : GangCombatDM::getCombatsBySectionId(7)) {
        ask("beginGangCombat", "combatId", city->combatId);
        size_t before = server.world.answer("getMails")["mails"].size();
        for (int wave = 1; wave < city->groups; ++wave) ask("combatHp", "combatId", city->combatId, wave);
        EXPECT_EQ(server.world.answer("getMails")["mails"].size(), before) << "It hasn't fallen yet";
        ask("endGangCombat", "combatId", city->combatId, city->groups);
        if (city->combatType == GangCombat::TYPE_BOSS) continue;
        Value paid = prizes();
        EXPECT_EQ(paid[0], Value::parse("[5, 0, 50000]")) << "for who did most";
        EXPECT_TRUE(std::ranges::count(city->drops, paid[1][1].toInt(), &Award::id))
            << "as the city's sheet shows";
        EXPECT_EQ(paid[2], Value::parse("[11, 0, 50]")) << "for the last blow";
    }
    EXPECT_EQ(prizes(), Value::parse("[[11, 0, 410]]"))
        << "for the chapter, within seven days, and who did most";
    EXPECT_EQ(ask("getRaidData", "raidId", 7)["times"], 0);
    EXPECT_EQ(ask("getRaidData", "raidId", 8)["times"], 2) << "Each chapter has its own";
    Clock::pass(Calendar::Day);
    passTime(server.world, Clock::now());
    EXPECT_EQ(ask("getRaidData", "raidId", 7)["times"], 2);
}

TEST_F(NeighboursTest, TheSameHappensWhoeverLooks) {
    join(SomeGang);
    ASSERT_EQ(session<Gang>().partyName, "桃园义盟");
    World often(server.world.state().copy()), once(server.world.state().copy());
    int64_t now = Clock::now();
    for (int64_t hour = 1; hour <= 72; ++hour) passTime(often, now + hour * Calendar::Hour);
    passTime(once, now + 72 * Calendar::Hour);
    for (const char* answer : {"getPartyTrends", "partyHeroList", "getCaptureBoss", "getChatList"})
        EXPECT_EQ(often.answer(answer), once.answer(answer)) << answer;
    EXPECT_EQ(often.answer("getPartyList")["partyInfo"]["partyExp"],
              once.answer("getPartyList")["partyInfo"]["partyExp"]);
    EXPECT_NE(once.answer("getPartyList")["partyInfo"]["partyExp"],
              server.world.answer("getPartyList")["partyInfo"]["partyExp"]);
}

TEST_F(NeighboursTest, ADayInTheGangAndTheShopsLeavesTheServersPicture) {
    join(SomeGang);
    auto visit = [this] {
        ManagerRequest::requestGetPartyList({}, 0);
        ManagerRequest::requestPartyLordHero({});
        PartyBossBO::getCaptureBoss({});
        settle();
    };
    auto someone = [this] { return anyOf(session<Gang>().lordList).lord.lordId; };
    auto someShop = [this] { return static_cast<ShopType>(any(1, 6)); };
    const Deed deeds[] = {
        {"give", [&] { PartyBO::givePower(someone(), {}); }},
        {"take", [&] { PartyBO::getPower(someone(), {}); }},
        {"worship", [&] { ManagerRequest::requestKowtow({}, someone(), any(1, 2)); }},
        {"contribute", [&] { PartyBO::partyContribute(any(1, 3), {}); }},
        {"camp",
         [&] {
             int slot = any(1, 2);
             int64_t heroId = session<Gang>().camp[static_cast<size_t>(slot - 1)].heroId;
             ManagerRequest::requestPartyHeroUp({}, heroId ? 0 : slot, heroId ? heroId : any(2, 7), slot);
         }},
        {"answer a call",
         [&] {
             ChatDM::asynGetChatList({});
             settle();
             for (const ChatMessage& message : ChatDM::getMessages(ChatDM::TYPE_GANG)) {
                 if (message.kind != ChatMessage::Capture) continue;
                 PartyCaptureBO::getPartyCapture(message.id.toInt(), {});
                 settle();
                 if (!PartyCaptureBO::getCapture()) continue;
                 Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_CAPTURE, any(101, 103));
                 bool begun = false;
                 PartyCaptureBO::asynBeginCapture(game, [&begun] { begun = true; }, {});
                 settle();
                 if (begun) return PartyCaptureBO::asynEndCapture(game, any(0, 3), {});
             }
         }},
        {"buy",
         [&] {
             ShopType shop = someShop();
             ShopBO::asynGetShop(shop, {});
             settle();
             if (const auto& slots = ShopBO::getSlots(shop); !slots.empty())
                 ShopBO::asynBuyInShop(shop, anyOf(slots), {});
         }},
        {"new goods",
         [&] {
             ShopType shop = someShop();
             if (shop == ShopType::Mystical) return;
             ShopBO::asynGetShop(shop, {});
             settle();
             if (ShopBO::refreshNeed(shop)) ShopBO::asynRefreshShop(shop);
         }},
        {"rest", [&] { Clock::pass(any(10, 3 * 3600)); }},
    };
    for (int visits = 1; visits <= 25 && !HasFailure(); ++visits) {
        visit();
        while (goesOn(10 * visits)) live(anyOf(deeds));
    }
}

TEST_F(NeighboursTest, GoodsChangeWhenTheShopSaysSo) {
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

TEST_F(NeighboursTest, ALordIsTheSameEverywhere) {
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

TEST_F(NeighboursTest, TheLordIsWorthWhatHisLineupShows) {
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

TEST_F(NeighboursTest, OnesOwnPraiseStays) {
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

TEST_F(NeighboursTest, TheTowersGuardsMeasureUpToTheLord) {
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
            EXPECT_GE(younger, row["minLevel"].toInt());
            EXPECT_LE(younger, row["maxLevel"].toInt());
        }
        Value met = guard(9);
        becomeAs(level + 5);
        server.world = World(server.world.state().copy());
        EXPECT_EQ(guard(9), met) << "He waits for the whole run";
    }
}

TEST_F(NeighboursTest, TheTowerPaysByTheLordsOwnPrivilege) {
    // The small server runs apart from the client, where nobody has logged in.
    server.world.lord().set("vip", 13);
    server.world.answer("getTowerInfo").set("towerId", 3).set("status", 3);
    Value box = answerAs(server.world, "boxTower", Value::record({{"towerId", 3}}));
    EXPECT_EQ(findEntry(box["awards"], "type", ITEM_TYPE_TOWER_COIN)["count"], 150);
}

TEST_F(NeighboursTest, RingsAreHarderOneByOneAndPayWhatTheyPromise) {
    const Ring& now = session<Ring>();
    std::set<std::string> met;
    int64_t before = 0;
    for (int ring : {RING_BRONZE, RING_SILVER, RING_GLODEN}) {
        int64_t strength = 0;
        for (int time = 0; time < 10; ++time) {
            server.world.answer("ringInfo").set("count", 1);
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

TEST_F(NeighboursTest, SomebodyInTheArenaCanBeBeaten) {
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

TEST_F(NeighboursTest, APlaceInTheArenaMustBeHeld) {
    auto rankAfterAWeek = [this](int64_t rank) {
        server.world.answer("getJJC").set("rank", rank).set("bestRank", rank);
        Clock::pass(7 * Calendar::Day);
        load();
        ArenaBO::asynGetJJCInfo({});
        settle();
        return session<Arena>().rank;
    };
    EXPECT_GT(rankAfterAWeek(40), 40) << "Far above his strength";
    for (Value hero : server.world.answer("getHeroList")["heroList"].items())
        hero.set("level", 60).set("star", 4);
    EXPECT_EQ(rankAfterAWeek(4700), 4700);
}

TEST_F(NeighboursTest, AGangIsAppliedForLeftAndFoundAgain) {
    constexpr int64_t Strict = 1002;
    join(Strict);
    EXPECT_EQ(session<Lord>().partyId, 0) << "Its officers think about it";
    Clock::pass(2 * Calendar::Day);
    join(Strict);
    ASSERT_EQ(session<Lord>().partyId, Strict);
    ManagerRequest::requestPartyHeroUp({}, 1, 5, 0);
    settle();
    Clock::pass(2 * Calendar::Day);
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
    int64_t exp = session<Gang>().partyExp;

    ManagerRequest::requestPartyOperate({}, 1, "");
    settle();
    EXPECT_EQ(session<Lord>().partyId, 0);
    const Value& letters = server.world.answer("getMails")["mails"];
    EXPECT_TRUE(findEntry(letters, "type", 4)) << "The hero in the camp has earned something";
    EXPECT_TRUE(findEntry(letters, "type", 5));
    join(Strict);
    Clock::pass(2 * Calendar::Day);
    join(Strict);
    EXPECT_EQ(session<Lord>().partyId, 0) << "Nobody took him on the day he left";
    Clock::pass(2 * Calendar::Day);
    join(Strict);
    ASSERT_EQ(session<Lord>().partyId, Strict);
    EXPECT_GE(session<Gang>().partyExp, exp) << "The same gang";
    int64_t heroes = std::ranges::count(session<Gang>().lordList, session<Lord>().lordId,
                                        [](const GangMember& member) { return member.lord.lordId; });
    EXPECT_EQ(heroes, 1);
}

TEST_F(NeighboursTest, NothingOfAGangStaysWithWhoLeavesIt) {
    constexpr int64_t Strict = 1002;
    join(Strict);
    join(SomeGang);
    PartyBO::partyContribute(1, {});
    ChatDM::asynSend(ChatDM::TYPE_GANG, "义字当头", {});
    ManagerRequest::requestPartyHeroUp({}, 1, 5, 0);
    settle();
    ASSERT_EQ(session<Gang>().contributeCount, 1);
    Value(server.world.answer("getRaidStatus")["data"][0]).set("status", 1);
    ManagerRequest::requestPartyOperate({}, 1, "");
    ChatDM::asynGetChatList({});
    settle();
    EXPECT_TRUE(ChatDM::getMessages(ChatDM::TYPE_GANG).empty()) << "The next gang has words of its own";
    Clock::pass(Calendar::Day / 2);
    ManagerRequest::requestGetPartyList({}, 0);
    settle();
    EXPECT_EQ(session<Lord>().partyId, 0) << "He applied there before he chose another gang";
    Clock::pass(Calendar::Day);
    join(SomeGang);
    ASSERT_EQ(session<Lord>().partyId, SomeGang);
    EXPECT_EQ(session<Gang>().contributeCount, 0) << "It is another day";
    ManagerRequest::requestPartyHeroList({});
    settle();
    EXPECT_EQ(std::ranges::count(session<Gang>().campHeroes, session<Lord>().lordId, &CampHero::lordId), 0)
        << "His heroes left with him";
    EXPECT_EQ(server.world.answer("getRaidStatus")["data"][0]["status"], 1) << "The gang's raid goes on";
}

TEST_F(NeighboursTest, WhoIsExpelledTakesHisHeroesAlong) {
    join(SomeGang);
    OwnGang::self(server.world).set("official", OFFICIAL_MASTER);
    auto camp = [this] {
        ManagerRequest::requestPartyHeroList({});
        settle();
        return session<Gang>().campHeroes;
    };
    ASSERT_FALSE(camp().empty());
    int64_t lender = camp()[0].lordId;
    ManagerRequest::requestPartyLordGovern({}, lender, OFFICIAL_NONE);
    EXPECT_EQ(std::ranges::count(camp(), lender, &CampHero::lordId), 0);
}

TEST_F(NeighboursTest, AMineTellsWhatWasDugThere) {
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
    expectTheServersPicture();
}

TEST_F(NeighboursTest, WhatIsGuardedCanBeLost) {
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
            Value mine = Value::record({{"treasureId", id}, {"oreId", 5}, {"state", 3}, {"remainTime", 28800}});
            mine.set("ends", Clock::now() + 28800).set("called", called);
            Value(server.world.answer("getMyTreasures")["treasures"])
                .push(mine.set("defenders", Value::list({post.set("heros", Value::parse(guards))})));
        }
        Clock::pass(8 * Calendar::Hour);
        passTime(server.world, Clock::now());
        int lost = 0;
        const Value::List letters = server.world.answer("getMails")["mails"].items();
        for (size_t i = before; i < letters.size(); ++i) lost += letters[i]["type"] == 16;
        return lost;
    };
    int weakly = lostAmongTwenty(R"([{"heroId":2}])");
    EXPECT_GE(weakly, 4);
    Value attacks = answerAs(server.world, "getTreasureDefendRecords", {})["records"];
    EXPECT_GT(attacks.size(), 4u);
    for (const Value& attack : attacks.items()) {
        EXPECT_GT(attack["time"].toInt(), 0);
        EXPECT_LE(attack["time"].toInt(), 28800 - 5400) << "A new one is protected for an hour and a half";
    }
    EXPECT_LT(lostAmongTwenty(R"([{"heroId":2},{"heroId":3},{"heroId":4},{"heroId":5},{"heroId":6}])"),
              weakly / 2);
    EXPECT_LT(lostAmongTwenty(R"([{"heroId":2}])", true), weakly) << "though companions were called";
}
