#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/arena/ArenaBO.h"
#include "player/arena/FightRecords.h"
#include "player/arena/RingInfo.h"
#include "player/battle/FightGameBO.h"
#include "player/gangs/GangCampBO.h"
#include "player/gangs/GangCombatBO.h"
#include "player/gangs/GangLootBO.h"
#include "player/gangs/PartyBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/mines/TreasureBO.h"
#include "player/mines/TreasureFightBO.h"
#include "player/trials/DrillRanks.h"
#include "protocol/requests/ArenaRequests.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/RaidRequests.h"
#include "shell/Doors.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tests/player/RandomDay.h"

namespace {

/// A lord for whom everything is open, among others: in the arena, the ring, treasure mines and a gang.
class RivalsTest : public RandomDay {
protected:
    RivalsTest()
        : RandomDay(20260707) {
        server.world.give(ITEM_TYPE_INGOT, 0, 20000);
        server.world.give(ITEM_TYPE_COIN, 0, 2000000);
        server.world.answer("getJJC").set("jjcHero", Value::list());
        loadVeteran(900);
        lineUp(HERO_FIGHT_FOR_ARENA_ATK, HERO_FIGHT_FOR_RING);
    }

    void foundGang() {
        ManagerRequest::requestPartyCreate({}, "桃园", 3);
        finish();
        Value members = server.world.answer("getPartyList")["partyInfo"]["lordList"];
        Value applicants = Value::list();
        for (int64_t id = 1; id <= 8; ++id) {
            Value lord = Value::record({{"lordId", id}, {"lordName", "友" + std::to_string(id)}});
            lord.set("lordLevel", 70 + id * 7 % 5).set("lordIcon", id);
            id > 4 ? applicants.push(lord)
                   : members.push(lord.set("official", id == 1 ? 2 : 1).set("power", 2));
        }
        server.world.answer("getPartyApplyList").set("lordList", applicants);
        ask();
    }
    /// All that the gang's screens ask for.
    void ask() {
        ManagerRequest::requestGetPartyList({}, 0);
        ManagerRequest::requestGetPartyApplyList({});
        ManagerRequest::requestPartyLordHero({});
        PartyBossBO::getCaptureBoss({});
        TreasureBO::getMyTreasures({});
        // Only the server remembers it until the next login.
        UserData::clearMember(HERO_FIGHT_FOR_ARENA_DEF);
        ArenaBO::asynGetJJCInfo({});
        settle();
    }

    /// What the last request of a name carried.
    Value lastAsked(const char* name) {
        for (auto request = server.asked.rbegin(); request != server.asked.rend(); ++request)
            if ((*request)["request"] == name) return (*request)["param"];
        return {};
    }

    void challenge() {
        ArenaRival rival = anyOf(session<Arena>().rivals);
        ArenaBO::asynRivalHeros(rival.lordId, rival.mold, {});
        settle();
        Fight game =
            FightGameBO::startManager(VIEW_FOR_ARENA_ATK, rival.lordId,
                                      Value::record({{"arenaMold", rival.mold}, {"arenaRank", rival.rank}}));
        EXPECT_TRUE(game->groups[0][0]);
        ArenaBO::asynBeginJJC(game, {}, {});
        finish();
        ArenaBO::asynEndJJC(game, any(0, 3), {});
    }

    void duel() {
        Ring& ring = session<Ring>();
        if (ring.ringId == RING_INVALID || ring.over) {
            server.world.answer("ringInfo").set("count", 2);
            ManagerRequest::requestRingChoose({}, any(1, 3), {2, 3, 4, 5, 6}, 0);
            return;
        }
        int64_t own = ring.heroBattleId;
        for (int64_t id = 2; own == 0 && id <= 6; ++id)
            if (RingInfo::getHeroHp(id) != 0) own = id;
        RingInfo::asynEndRing(std::make_shared<FightGame>(),
                              {.won = any(0, 2) > 0,
                               .heroId = own,
                               .heroHp = 500,
                               .heroMaxHp = 900,
                               .enemyHeroId = ring.enemyHeroBattleId},
                              {});
    }

    void attack(const Mine& mine) {
        int post = any(1, mine.ore.guard);
        int64_t treasureId = mine.treasureId;
        if (mine.defenders[static_cast<size_t>(post - 1)].isAllHerosDie()) return;
        TreasureFightBO::asynAttackRecord(treasureId, post, {});
        settle();
        Fight game =
            FightGameBO::startManager(VIEW_FOR_ORE_ATK, treasureId, Value::record({{"orePosition", post}}));
        EXPECT_TRUE(game->groups[0][0]);
        TreasureFightBO::asynBeginTreasure(game, {});
        settle();
        int star = any(0, 3);
        Lives enemy = {{{1, star ? 0 : 70}, {2, 0}, {3, star ? 0 : 5}}};
        TreasureFightBO::asynEndTreasure(game, star, {}, enemy, {}, {});
    }
    void mine() {
        const auto& mines = TreasureBO::getTreasures();
        if (mines.empty() || any(0, 5) == 0) return TreasureBO::findTreasure({});
        const Mine& mine = anyOf(mines);
        if (mine.state != Mine::Held) return attack(mine);
        if (!mine.isMineTreasure()) return TreasureBO::asynGarrison(mine.treasureId, {});
        if (any(0, 2)) return TreasureBO::asynChangeLineup(mine.treasureId, 1, {});
        TreasureBO::asynRetreat(mine.treasureId, {});
    }

    void govern() {
        const auto& members = session<Gang>().lordList;
        if (members.empty()) return;
        int64_t someone = anyOf(members).lord.lordId;
        switch (any(0, 9)) {
        case 0: return ManagerRequest::requestAuditApply({}, any(1, 9), any(1, 2));
        case 1: return ManagerRequest::requestPartyLordGovern({}, someone, any(0, 2));
        case 2: return ManagerRequest::requestPartySet({}, any(1, 20), any(1, 3), any(18, 60));
        case 3:
            return ManagerRequest::requestPartyOperate({}, ManagerRequest::PARTY_DECLARE,
                                                       "同生共死" + std::to_string(any(1, 9)));
        case 4: return ManagerRequest::requestKowtow({}, someone, any(1, 3));
        case 5: return ManagerRequest::requestGetKowtowCoin({});
        case 6: return PartyBO::givePower(someone, {});
        case 7: return PartyBO::getPower(someone, {});
        case 8: return PartyBO::partyContribute(any(1, 3), {});
        default: return GangCombatBO::asynRefreshBuff();
        }
    }
    void camp() {
        const auto& camp = GangCampBO::getCamp();
        int slot = any(1, static_cast<int>(camp.size()));
        const CampSlot& place = camp[static_cast<size_t>(slot - 1)];
        if (place.heroId != 0) {
            constexpr int64_t ShortestGuard = 1800;
            Clock::pass(any(0, 1) * ShortestGuard);
            return ManagerRequest::requestPartyHeroUp({}, 0, place.heroId, slot);
        }
        ManagerRequest::requestPartyHeroUp({}, slot, GangCampBO::getHeroCanUp().front(), 0);
    }

    void chaseThieves() {
        int64_t raid = session<Lord>().captureId, band = any(101, 103);
        if (raid == 0) return;
        PartyCaptureBO::getPartyCapture(raid, {});
        settle();
        Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_CAPTURE, band);
        EXPECT_TRUE(game->groups[0][0]);
        bool begun = false;
        PartyCaptureBO::asynBeginCapture(game, [&begun] { begun = true; }, {});
        finish();
        if (begun) PartyCaptureBO::asynEndCapture(game, any(0, 3), {});
        finish();
        // The next of them is fought by somebody else.
        Value capture = findEntry(server.world.notes()["captures"], "captureId", raid);
        if (capture && any(0, 2)) capture.set("fights", Value::list());
    }
    void fightBoss() {
        const PartyBoss* called = PartyBossBO::getFightBoss();
        if (!called) {
            server.world.answer("getCaptureBoss").set("callBoss", 100);
            return PartyBossBO::callCaptureBoss(201, {});
        }
        int64_t left = std::max<int64_t>(0, called->hp - any(1, 400000));
        Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_BOSS, 201);
        bool begun = false;
        PartyBossBO::asynBeginBoss(game, [&begun] { begun = true; }, {});
        finish();
        if (!begun) return Clock::pass(60);
        PartyBossBO::asynEndBoss(game, left, 1, {});
        finish();
        PartyBossBO::getCaptureBossAward(any(1, 2), {});
    }

    /// All that stands between the player and others, in words.
    static std::string standing() {
        std::string all;
        auto tell = [&all](auto... parts) { ((all += Value(parts).json() + " "), ...), all += "\n"; };
        const Gang& gang = session<Gang>();
        tell(gang.partyId, gang.partyName, gang.partyIcon, gang.partyExp, gang.declaration, gang.limit,
             gang.limitLevel, gang.contributeCount, gang.givePowerCount, gang.getPowerCount, gang.kowtowCount,
             gang.kowtowCoin);
        for (const GangMember& member : gang.lordList)
            tell(member.lord.lordId, member.lord.lordName, member.official, member.givenPower, member.power);
        for (const GangApplicant& applicant : gang.applicants) tell(applicant.lord.lordId);
        for (const CampSlot& slot : GangCampBO::getCamp()) tell(slot.heroId);
        for (const CampHero& hero : gang.campHeroes) tell(hero.lordId, hero.hero.heroId, hero.hero.lordName);
        for (const PartyBoss& boss : PartyBossBO::getBosses()) tell(boss.bossId, boss.status, boss.hp);
        tell(PartyBossBO::getCallBoss(), session<Lord>().captureId, TreasureBO::getFindCount());
        for (const Mine& mine : TreasureBO::getTreasures()) {
            // One that nobody guarded in time is gone, but stays in sight until the player touches it.
            if (mine.isNonDefendTreasure() && TreasureBO::getNoDispatchTime(mine) == 0) continue;
            tell(mine.treasureId, mine.ore.oreId, mine.state, TreasureBO::getFightTime(mine) > 0,
                 TreasureBO::getNoDispatchTime(mine) > 0);
            for (size_t post = 0; post < mine.defenders.size(); ++post) {
                tell(mine.getDefendPosState(post), mine.defenders[post].lordId);
                for (const auto& hero : mine.defenders[post].heros)
                    if (hero) tell(hero->heroId, hero->position, hero->heroHp.value_or(-1));
            }
        }
        tell(session<Arena>().rank, session<Arena>().bestRank, *session<Lord>().arenaCoin);
        for (const auto& slot : session<Formations>()[HERO_FIGHT_FOR_ARENA_DEF].slots) tell(slot.heroId);
        return all;
    }

    const std::vector<Deed> deeds = {
        {"challenge", [this] { challenge(); }}, {"duel", [this] { duel(); }},
        {"mine", [this] { mine(); }},           {"mine", [this] { mine(); }},
        {"govern", [this] { govern(); }},       {"govern", [this] { govern(); }},
        {"camp", [this] { camp(); }},           {"thieves", [this] { chaseThieves(); }},
        {"boss", [this] { fightBoss(); }},
    };
};

} // namespace

TEST_F(RivalsTest, ADayAmongThemLeavesTheServersPicture) {
    foundGang();
    for (int round = 1; round <= 15 && !HasFailure(); ++round) {
        while (goesOn(20 * round)) {
            live(anyOf(deeds));
            EXPECT_EQ(*session<Lord>().arenaCoin, server.world.has(ITEM_TYPE_ARENA_COIN));
        }
        std::string before = standing();
        ask();
        EXPECT_EQ(standing(), before) << "What the client followed by itself isn't what the server knows";
    }
}

TEST_F(RivalsTest, AChallengeCanBeWatchedAgain) {
    ask();
    FightRecords::asynArena({});
    settle();
    challenge();
    settle();
    Wave enemies = ArenaBO::getRivalHeros();
    Value fight = Value::parse(lastAsked("endJJC")["jjcData"].text());
    server.answerNext("battleData", Value::record({{"seed", 77}, {"data", fight}}));

    Fight replay;
    FightRecords::asynArena([&replay](const std::vector<FightRecord>& records) {
        ASSERT_FALSE(records.empty());
        EXPECT_LT(records[0].time, 60) << "It isn't in the list that was told before";
        FightRecords::asynReplay(records[0], VIEW_FOR_ARENA_REPLAY,
                                 [&replay](const Fight& game) { replay = game; });
    });
    settle();
    ASSERT_TRUE(replay);
    const FightGame& game = *replay;
    EXPECT_EQ(game.seed, 77);
    auto idAt = [](const Wave& wave, size_t slot) { return wave[slot] ? wave[slot]->hero.heroId : 0; };
    for (size_t slot = 0; slot < 6; ++slot) {
        EXPECT_EQ(idAt(game.groups[0], slot), idAt(enemies, slot)) << slot;
        EXPECT_EQ(idAt(game.replayed, slot), slot < 5 ? slot + 2 : 0) << slot;
    }
}

TEST_F(RivalsTest, RecordsAndRanksComeInTheirOrder) {
    server.answerNext("JJCRecordList", Value::parse(R"({"recordList":[{"time":9},{"time":2}]})"));
    FightRecords::asynArena([this](const std::vector<FightRecord>& records) {
        for (const FightRecord& record : records) story += std::to_string(record.time) + " ";
    });
    settle();
    Clock::pass(90);
    settle();
    FightRecords::asynArena([this](const std::vector<FightRecord>& records) {
        story += "later ";
        for (const FightRecord& record : records) story += std::to_string(record.time / 60) + " ";
    });
    settle();
    server.answerNext("getCombatRank",
                      Value::parse(R"({"data":[{"damage":300},{"damage":100},{"damage":600}]})"));
    GangCombatBO::asynCombatRank({}, [this](const GangCombatBO::Ranking& ranking) {
        for (const auto& row : ranking.rows)
            story += std::to_string(row.rankNum) + ":" + std::to_string(row.damPer) + "% ";
    });
    settle();
    EXPECT_EQ(story, "2 9 later 1 1 1:60% 2:30% 3:10% ");

    server.answerNext("getGroundHeros",
                      Value::parse(R"({"heros":[{"heroId":8,"position":1},{"heroId":-11,"position":2}]})"));
    DrillRanks::asynGetGroundHeros(1, 7, [](const DrillRanks::Lineup& lineup) {
        ASSERT_TRUE(lineup.heroes[0] && lineup.heroes[1]);
        EXPECT_FALSE(lineup.heroes[0]->hero.isEmploy);
        EXPECT_EQ(lineup.heroes[1]->hero.heroId, 11);
        EXPECT_TRUE(lineup.heroes[1]->hero.isEmploy);
    });
    settle();
}

TEST_F(RivalsTest, ARingKeepsItsBuff) {
    auto buff = [](int64_t id) { return Value::record({{"buffer", Value::list({Value::list({id})})}}); };
    server.answerNext("getBuff", buff(13));
    ManagerRequest::requestRingInfo({});
    settle();
    server.answerNext("getBuff", buff(4));
    ManagerRequest::requestGetbuff(1);
    settle();
    EXPECT_EQ(FightGameBO::startManager(VIEW_FOR_RING_FIGHT, 1)->ringBuffId, 13) << "The gang has another one";
}

TEST_F(RivalsTest, MinesLastAsLongAsTheyShould) {
    std::string over;
    NotificationData::bindUpdate(Owner::login(), TreasureOverEvent, [&over](const Value& mine) {
        over += mine.json();
        if (mine["treasureId"] == 2) TreasureBO::keepTreasure(2);
    });
    auto attacked = [](int64_t id) {
        return Value::record({{"treasureId", id}, {"oreId", 1}, {"state", 1}, {"status", 1}, {"cdTime", 300}});
    };
    Value guard = Value::record({{"position", 1}, {"lordId", 7}}),
          held = Value::record({{"treasureId", 3}, {"oreId", 4}, {"state", 3}, {"remainTime", 1000}}),
          unguarded = held.copy().set("treasureId", 4).set("noDispatchTime", 500);
    server.world.answer("getMyTreasures") = Value::record(
        {{"treasures",
          Value::list({attacked(1), attacked(2), unguarded, held.set("defenders", Value::list({guard}))})}});
    TreasureBO::getMyTreasures({});
    settle();

    // The device slept through it.
    Clock::pass(400);
    settle();
    EXPECT_EQ(over, R"({"treasureId":1}{"treasureId":2})");
    EXPECT_FALSE(TreasureBO::getTreasureById(1));
    ASSERT_TRUE(TreasureBO::getTreasureById(2)) << "A screen that shows it may keep it";
    EXPECT_TRUE(TreasureBO::getTreasureById(2)->over);
    EXPECT_GT(TreasureBO::getNoDispatchTime(*TreasureBO::getTreasureById(4)), 0);

    over.clear();
    server.answerNext("noteOre", Value::record({{"result", 0}, {"remainTime", 200}}));
    Clock::pass(700);
    settle();
    EXPECT_EQ(over, "");
    EXPECT_NEAR(static_cast<double>(TreasureBO::getRemainTime(*TreasureBO::getTreasureById(3))), 200, 5);
    EXPECT_EQ(TreasureBO::getNoDispatchTime(*TreasureBO::getTreasureById(4)), 0);
    Clock::pass(300);
    settle();
    EXPECT_EQ(over, R"({"treasureId":3})");
    EXPECT_TRUE(TreasureBO::getTreasureById(4)) << "Nobody mined there, so nothing is finished";

    // Servers may leave it to the client to notice what ended while nobody played.
    over.clear();
    Value ended = Value::list({attacked(5).set("cdTime", 0), held.set("remainTime", 0)});
    server.answerNext("getMyTreasures", Value::record({{"treasures", ended}}));
    server.answerNext("noteOre", Value::record({{"result", 0}, {"remainTime", 0}}));
    TreasureBO::getMyTreasures({});
    settle();
    Clock::pass(1);
    settle();
    EXPECT_EQ(over, R"({"treasureId":5}{"treasureId":3})");

    unguarded.set("remainTime", 9000).set("noDispatchTime", 500);
    server.world.answer("getMyTreasures").set("treasures", Value::list({unguarded}));
    Clock::pass(600);
    TreasureBO::getMyTreasures({});
    settle();
    EXPECT_EQ(TreasureBO::getMyTreasuresCount(), 0)
        << "What nobody guarded in time must not count for the limit";
}

TEST_F(RivalsTest, AnInvitationLeadsToACompanionsMine) {
    std::string opened;
    for (const char* screen : {"TreasureView", "MyTreasuresView"})
        Doors::set(screen, [&opened, screen](const Value& data, const Doors::Answer&) {
            opened += screen + data.toText() + " ";
            return make<Node>();
        });
    Value hero = Value::record({{"heroId", 3}, {"position", 2}}),
          post = Value::record({{"position", 2}, {"lordId", 7}, {"heros", Value::list({hero})}}),
          mine = Value::record({{"treasureId", 8}, {"oreId", 3}, {"state", 3}, {"remainTime", 900}});
    server.answerNext("getTreasureById", mine.set("defenders", Value::list({post})));
    TreasureBO::gotoUI(8);
    settle();
    ASSERT_TRUE(TreasureBO::getInvitation());
    EXPECT_TRUE(TreasureBO::canDispatchHero(2, 9));

    // Others were faster, and the answer doesn't tell who.
    server.answerNext("garrison", Value::record({{"isExist", 1}}));
    TreasureBO::asynGarrison(8, {});
    settle();
    EXPECT_EQ(TreasureBO::getInvitation()->getDefendPosState(1), DEFEND_TONGBANZHANLING);

    server.answerNext("garrison", Value::record({{"isExist", 1}, {"position", 3}}));
    TreasureBO::asynGarrison(8, {});
    settle();
    for (const Mine* joined : {TreasureBO::getInvitation(), TreasureBO::getTreasureById(8)}) {
        ASSERT_TRUE(joined);
        EXPECT_EQ(joined->getDefendPosState(0), DEFEND_YAOQING);
        EXPECT_EQ(joined->getDefendPosState(1), DEFEND_TONGBANZHANLING);
        EXPECT_EQ(joined->getDefendPosState(2), DEFEND_YIZHANLING);
        EXPECT_EQ(joined->getMySpeed(), 12750);
    }
    EXPECT_FALSE(TreasureBO::canDispatchHero(2, 9)) << "A hero guards one mine at a time";
    EXPECT_TRUE(TreasureBO::canDispatchHero(2, 8));

    // It is gone by now.
    server.answerNext("getTreasureById", Value::record({{"treasureId", 0}}));
    TreasureBO::gotoUI(8);
    settle();
    EXPECT_EQ(opened, "TreasureView ");
    EXPECT_EQ(story, "toast 邀请信息已失效; ");
    for (const char* screen : {"TreasureView", "MyTreasuresView"}) Doors::set(screen, Doors::maker<Node>());
}

TEST_F(RivalsTest, ThievesAndBossesLeave) {
    server.world.lord().set("captureId", 5);
    server.world.answer("getPartyCapture") = Value::record({{"time", 100}, {"status", Value::list({2, 2, 0})}});
    server.world.answer("getCaptureBoss").set("bossDisapper", 150).set("battleCD", 30);
    Value(server.world.answer("getCaptureBoss")["data"][0]).set("status", 2);
    load();
    PartyCaptureBO::getPartyCapture(5, [this] { story += "shown; "; });
    PartyBossBO::getCaptureBoss({});
    settle();
    Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_CAPTURE, 103);
    PartyCaptureBO::asynBeginCapture(game, {}, {});
    settle();
    EXPECT_EQ(PartyBossBO::getFightBoss()->bossId, 201);

    Clock::pass(5000);
    settle();
    EXPECT_EQ(story, "shown; toast 时间到，夺粮事件已结束; ");
    EXPECT_EQ(session<Lord>().captureId, 0);
    EXPECT_EQ(PartyBossBO::getFightBoss(), nullptr);
    EXPECT_EQ(PartyBossBO::getBattleCD(), 0);

    // The fight outlasted the raid, and still counts, though one before it did the same.
    Value fought = Value::list({Value::record({{"lordId", server.world.lord()["lordId"]}})});
    server.world.answer("getPartyCapture").set("fights", fought);
    double coins = session<Lord>().coin;
    PartyCaptureBO::asynEndCapture(game, 3, {});
    settle();
    EXPECT_EQ(lastAsked("endPartyCapture")["captureId"], 5);
    EXPECT_EQ(session<Lord>().coin, coins + 5000);
}

TEST_F(RivalsTest, AFightMayOutlastTheBosssStay) {
    Value(server.world.answer("getCaptureBoss").set("bossDisapper", 90)["data"][0])
        .set("status", 2)
        .set("hp", 0);
    PartyBossBO::getCaptureBoss({});
    settle();
    Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_BOSS, 201);
    PartyBossBO::asynBeginBoss(game, {}, {});
    settle();
    Clock::pass(120);
    settle();
    EXPECT_EQ(PartyBossBO::getFightBoss(), nullptr);
    double coins = session<Lord>().coin;
    PartyBossBO::asynEndBoss(game, PartyBossBO::getBossDataById(201)->hp / 2, 1, {});
    settle();
    EXPECT_EQ(story, "");
    EXPECT_GT(session<Lord>().coin, coins);
    Clock::pass(2);
    PartyBossBO::getCaptureBoss({});
    settle();
    EXPECT_EQ(PartyBossBO::getFightBoss(), nullptr);
}

TEST_F(RivalsTest, ARaidEndsWithItsLastThief) {
    server.world.answer("getPartyCapture") = Value::record({{"time", 900}, {"status", Value::list({0, 0, 2})}});
    PartyCaptureBO::getPartyCapture(5, {});
    settle();
    for (int64_t squad : {101, 102}) {
        ASSERT_TRUE(PartyCaptureBO::getCapture());
        EXPECT_EQ(PartyCaptureBO::getCapture()->status[1], PartyCapture::Open);
        Fight game = FightGameBO::startManager(VIEW_FOR_PARTY_CAPTURE, squad);
        PartyCaptureBO::asynBeginCapture(game, {}, {});
        settle();
        PartyCaptureBO::asynEndCapture(game, 3, {});
        settle();
    }
    EXPECT_FALSE(PartyCaptureBO::getCapture());
}

TEST_F(RivalsTest, ASiegeGoesOnWhereTheLastFightEnded) {
    std::vector<const GangCombat*> cities = GangCombatDM::getCombatsBySectionId(7);
    auto boss = std::find_if(cities.begin(), cities.end(),
                             [](const GangCombat* city) { return city->combatType == GangCombat::TYPE_BOSS; });
    ASSERT_NE(boss, cities.end());
    Value progress = Value::list();
    for (auto city = cities.begin(); city != boss; ++city)
        progress.push(
            Value::record({{"combatId", (*city)->combatId}, {"progress", city + 1 == boss ? 0.5 : 1.0}}));
    server.answerNext("getRaidData", Value::record({{"times", 1}, {"combats", progress}}));
    ManagerRequest::requestGetRaidData({}, 7);
    settle();
    EXPECT_FALSE(GangCombatBO::isOpen(**boss));
    EXPECT_TRUE(GangCombatBO::isOpen(*cities.front()));

    // Position, hero, level, star, five skills, quality, four pieces of equipment, hit points, all of them,
    // wave.
    int64_t slot = (*boss)->boss.front();
    Value enemies =
        Value::parse("[[1,9,50,3,1,1,1,1,1,4,1,1,1,1,0,9000,3],[0,11,50,3,1,1,1,1,1,4,1,1,1,1,70,9000,3]]");
    Value(enemies[1]).setItem(0, slot);
    server.answerNext("beginGangCombat", Value::record({{"group", 3}, {"enemyList", enemies}}));
    Fight game = FightGameBO::startManager(VIEW_FOR_GANG_COMBAT, (*boss)->combatId);
    GangCombatBO::asynBegin(game, {});
    settle();
    EXPECT_EQ(session<GangRaid>().times, 0);
    EXPECT_EQ(game->curGroupId, 3);
    const auto& enemy = game->groups[2][static_cast<size_t>(slot - 1)];
    ASSERT_TRUE(enemy);
    EXPECT_TRUE(enemy->isBoss);
    EXPECT_EQ(enemy->hero.heroHp, 70);
    EXPECT_EQ(enemy->hero.heroMaxHp, 9000);
}

TEST_F(RivalsTest, EverybodyWaitsForOnePieceOfLoot) {
    auto item = [](int64_t id, const Value& lords) {
        return Value::record({{"type", BAG_KIND_PIECE}, {"item", id}, {"count", 2}, {"applyRank", lords}});
    };
    Value other = Value::list({Value::record({{"lordId", 7}, {"lordName", "夏侯霜"}})});
    server.world.answer("getRewardApply").set("data", Value::list({item(1, other), item(2, other.copy())}));
    GangLootBO::asynRewardApply(7, {});
    settle();
    auto ranks = [] {
        std::string all;
        for (const GangLoot::Item& each : session<GangLoot>().items) {
            GangLootBO::Application mine = GangLootBO::getMyApply(each);
            all += std::to_string(mine.rank) + "/" + std::to_string(mine.num) + " ";
        }
        return all;
    };
    Award first = session<GangLoot>().items[0].award, second = session<GangLoot>().items[1].award;
    for (auto [wish, expected] : {std::pair{first, "2/2 0/1 "}, std::pair{second, "0/1 2/2 "}}) {
        GangLootBO::asynApply(wish, {});
        settle();
        EXPECT_EQ(ranks(), expected);
    }
    GangLootBO::asynAllot(second, 7, {});
    settle();
    EXPECT_EQ(ranks(), "0/1 1/1 ");
    EXPECT_EQ(session<GangLoot>().items[1].award.count, 1);
    GangLootBO::asynWithdraw(second, {});
    settle();
    EXPECT_EQ(ranks(), "0/1 0/0 ");
}
