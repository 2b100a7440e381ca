#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "player/battle/FightGameBO.h"
#include "player/gangs/GangCampBO.h"
#include "player/gangs/PartyBO.h"
#include "player/gangs/PartyBossBO.h"
#include "player/gangs/PartyCaptureBO.h"
#include "player/shops/ShopBO.h"
#include "player/social/ChatDM.h"
#include "protocol/requests/GangRequests.h"
#include "protocol/requests/LordRequests.h"
#include "server/Calendar.h"
#include "server/bots/Lords.h"
#include "server/rules/Days.h"
#include "server/rules/Mails.h"
#include "server/rules/Rules.h"
#include "server/rules/gangs/OwnGang.h"
#include "shell/Session.h"
#include "tests/worlds/StrongLord.h"

namespace {

class GangsTest : public StrongLord {
protected:
    void foundGang() {
        ManagerRequest::requestPartyCreate({}, "凌云阁", 3);
        settle();
    }
};

} // namespace

TEST_F(GangsTest, AFoundedGangBeginsAsItsOwn) {
    foundGang();
    ManagerRequest::requestGetPartyList({}, 0);
    ManagerRequest::requestGetPartyApplyList({});
    ManagerRequest::requestPartyLordHero({});
    PartyBO::getPartyTrends({});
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

TEST_F(GangsTest, AGangKnowsItsMasterAsHeIs) {
    foundGang();
    ManagerRequest::requestUpdateNick({}, "刘备");
    ManagerRequest::requestUpdatePortrait({}, 7);
    settle();
    for (int day = 0; day < 10; ++day) {
        server.world.payPower(100);
        Clock::pass(Calendar::Day);
        passTime(server.world, Clock::now());
    }
    visitGang();
    const GangMember& master =
        *std::ranges::find(session<Gang>().lordList, OFFICIAL_MASTER, &GangMember::official);
    EXPECT_EQ(master.lord.lordName, "刘备");
    EXPECT_EQ(master.lord.lordIcon, 7);
    EXPECT_NEAR(double(master.threeActive), 200, 5) << "of the last two days, and today nothing yet";
}

TEST_F(GangsTest, TheSameHappensWhoeverLooks) {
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

// His chests stay only until the next is called.
TEST_F(GangsTest, WhoComesBackReadsWhenTheBossFell) {
    join(SomeGang);
    Value& bosses = server.world.answer("getCaptureBoss");
    Value boss = bosses.set("bossDisapper", 5 * Calendar::Day)["data"][0];
    boss.set("status", 2).set("hp", boss["totalHp"].toInt() - 1).set("calledAt", Clock::now());
    server.world.answer("getPartyBossRank")
        .set("data", Value::list({Value::record({{"lordId", session<Lord>().lordId}, {"hurt", 1000}})}));
    Clock::pass(5 * Calendar::Day);
    passTime(server.world, Clock::now());
    const Value& mails = server.world.answer("getMails")["mails"];
    Value letter = findEntry(mails, "type", static_cast<int>(MailKind::BossBeaten));
    ASSERT_TRUE(letter);
    EXPECT_NE(letter["time"], Calendar::date(Clock::now()));
}

TEST_F(GangsTest, ADayInTheGangAndTheShopsLeavesTheServersPicture) {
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
             int64_t heroId = GangCampBO::getCamp()[static_cast<size_t>(slot - 1)].heroId;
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

TEST_F(GangsTest, AGangIsAppliedForLeftAndFoundAgain) {
    join(StrictGang);
    EXPECT_EQ(session<Lord>().partyId, 0) << "Its officers think about it";
    Clock::pass(2 * Calendar::Day);
    join(StrictGang);
    ASSERT_EQ(session<Lord>().partyId, StrictGang);
    ManagerRequest::requestPartyHeroUp({}, 1, 5, 0);
    settle();
    Clock::pass(2 * Calendar::Day);
    visitGang();
    int64_t exp = session<Gang>().partyExp;

    ManagerRequest::requestPartyOperate({}, ManagerRequest::PARTY_QUIT, "");
    settle();
    EXPECT_EQ(session<Lord>().partyId, 0);
    constexpr int GuardsPaid = 4, GangLeft = 5;
    const Value& mails = server.world.answer("getMails")["mails"];
    EXPECT_TRUE(findEntry(mails, "type", GuardsPaid)) << "The hero in the camp has earned something";
    EXPECT_TRUE(findEntry(mails, "type", GangLeft));
    join(StrictGang);
    Clock::pass(2 * Calendar::Day);
    join(StrictGang);
    EXPECT_EQ(session<Lord>().partyId, 0) << "Nobody took him on the day he left";
    Clock::pass(2 * Calendar::Day);
    join(StrictGang);
    ASSERT_EQ(session<Lord>().partyId, StrictGang);
    EXPECT_GE(session<Gang>().partyExp, exp) << "The same gang";
    int64_t heroes = std::ranges::count(session<Gang>().lordList, session<Lord>().lordId,
                                        [](const GangMember& member) { return member.lord.lordId; });
    EXPECT_EQ(heroes, 1);
}

TEST_F(GangsTest, NothingOfAGangStaysWithWhoLeavesIt) {
    join(StrictGang);
    join(SomeGang);
    PartyBO::partyContribute(1, {});
    ChatDM::asynSend(ChatDM::TYPE_GANG, "义字当头", {});
    ManagerRequest::requestPartyHeroUp({}, 1, 5, 0);
    settle();
    ASSERT_EQ(session<Gang>().contributeCount, 1);
    ASSERT_GT(session<Lord>().captureId, 0) << "Thieves follow the offering";
    ManagerRequest::requestPartyOperate({}, ManagerRequest::PARTY_QUIT, "");
    ChatDM::asynGetChatList({});
    settle();
    EXPECT_TRUE(ChatDM::getMessages(ChatDM::TYPE_GANG).empty()) << "The next gang has words of its own";
    EXPECT_EQ(session<Lord>().captureId, 0) << "and its own thieves";
    Clock::pass(Calendar::Day / 2);
    visitGang();
    EXPECT_EQ(session<Lord>().partyId, 0) << "He applied there before he chose another gang";
    Clock::pass(Calendar::Day);
    join(SomeGang);
    ASSERT_EQ(session<Lord>().partyId, SomeGang);
    EXPECT_EQ(session<Gang>().contributeCount, 0) << "It is another day";
    ManagerRequest::requestPartyHeroList({});
    settle();
    EXPECT_EQ(std::ranges::count(session<Gang>().campHeroes, session<Lord>().lordId, &CampHero::lordId), 0)
        << "His heroes left with him";
}

TEST_F(GangsTest, WhoIsExpelledTakesHisHeroesAlong) {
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
