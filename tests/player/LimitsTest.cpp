#include "engine/world/Clock.h"
#include "gamedata/Lord.h"
#include "gamedata/LordDM.h"
#include "gamedata/VipDM.h"
#include "gamedata/gangs/GangDM.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/EquipDM.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/heroes/EquipBO.h"
#include "player/heroes/GemBO.h"
#include "player/heroes/HeroBO.h"
#include "player/shops/ShopBO.h"
#include "player/tasks/GetAllTask.h"
#include "server/rules/Rules.h"
#include "shell/Session.h"
#include "tests/player/LoggedIn.h"

namespace {

constexpr int64_t ZhangFei = 8;

struct Limit {
    const char* what;
    double enough;
    std::function<void(double)> have;
    std::function<bool()> suffices;
};

/// Exactly enough is enough, and one less isn't.
class LimitsTest : public LoggedIn {
protected:
    LimitsTest() { loadVeteran(24); }
    static void expectToHold(const std::vector<Limit>& limits) {
        for (const Limit& limit : limits)
            for (double more : {-1, 0, 1}) {
                limit.have(limit.enough + more);
                EXPECT_EQ(limit.suffices(), more >= 0) << limit.what << ": " << limit.enough + more;
            }
    }
    template<class Number>
    static std::function<void(double)> set(Number& place) {
        return [&place](double value) { place = static_cast<Number>(value); };
    }
    static std::function<void(double)> set(const Value& record, const char* field) {
        return [record, field](double value) { Value(record).set(field, value); };
    }
    std::function<bool()> grants(const char* request, const char* param) {
        return [this, request, param] {
            Value answer = answerAs(server.world, request, Value::parse(param));
            return !answer.isNumber() && answer["result"].toInt(1) == 1;
        };
    }
};

} // namespace

TEST_F(LimitsTest, TheClientKnowsWhenItIsEnough) {
    Lord& lord = session<Lord>();
    HeroTable& hero = *session<Roster>().find(ZhangFei);
    hero.quality = EQUIP_QUALITY_BLUE;
    hero.skillLv[2] = 20;
    for (int& level : hero.equipLv) level = 9;
    for (int64_t material = 1; material <= 60; ++material) BagBO::addBag(BAG_KIND_CAILIAO, material, 99);
    ShopSlot offer;
    MainTask level15 = {.taskId = 25};
    double paid = 0;
    auto isSold = [](const ShopSlot& goods) { return ShopBO::whyNot(goods) == ShopBO::Refusal::None; };
    expectToHold({
        {"hero's level for equipment", static_cast<double>(EquipBO::getUpgradeHeroLevel(hero, 1)),
         set(hero.heroLv),
         [] { return EquipBO::isHeroEquipCanMerge(ZhangFei, 1) == EquipBO::Readiness::Ready; }},
        {"hero's level for a third skill", 41, set(hero.heroLv),
         [] { return UserData::canHeroSkillUpgrade(ZhangFei, 3); }},
        {"hero's level for gems", 40, set(hero.heroLv),
         [] { return GemBO::isGemOpen(ZhangFei) == GemBO::Open::Yes; }},
        {"level for gangs", 22, set(lord.level), [] { return LordDM::isOpen(MODULE_GANG); }},
        {"level of a task", 15, set(level15.status), [&] { return level15.canReceive(); }},
        {"paid for VIP 2", 100, set(paid), [&] { return VipDM::getVipLevelByTopup(paid) >= 2; }},
        {"VIP level of goods", 3, set(lord.vip), [&] { return isSold({.vip = 3}); }},
        {"coins for goods", 100, set(lord.coin), [&] { return isSold({.price = 100}); }},
        {"time for goods", static_cast<double>(ManagerTimer::getCurGameTIme() + 1), set(offer.endTime),
         [&] { return isSold(offer); }},
    });
}

TEST_F(LimitsTest, TheServerKnowsIt) {
    World& world = server.world;
    Value lord = world.lord(), fund = world.answer("getFundData").set("status", 1).set("type", 1);
    lord.set("ingot", 9000);
    const Value offers = world.answer("getPartyList").copy();
    auto offerGang = [&](double members) {
        world.answer("getPartyList") = offers.copy();
        Value(world.answer("getPartyList")["partyList"][0]).set("num", members).set("limitLevel", 30);
    };
    auto since = [](const char* record, const char* field, double seconds) {
        return Value::parse(record).set(field, Clock::now() - static_cast<int64_t>(seconds));
    };
    expectToHold({
        {"vigor for the arena", 2, set(lord, "vigor"), grants("beginJJC", "{}")},
        {"power for a stage", 6, set(lord, "power"), grants("beginCombat", R"({"combatId":101})")},
        {"VIP level of goods", 3, set(lord, "vip"), grants("buyInShop", R"({"type":1,"index":42})")},
        {"seconds of a patrol", 14400,
         [&](double seconds) {
             Value patrol = since(R"({"heroId":8,"period":1,"histroty":[]})", "begin", seconds);
             Value manor = Value::record({{"manorId", 1}, {"patrol", patrol}});
             world.answer("getManors").set("manors", Value::list({manor}));
         },
         grants("patrolAward", R"({"manorId":1})")},
        {"level for the fund", 20,
         [&](double level) {
             lord.set("level", level);
             fund.set("orders", Value::list());
         },
         grants("getFundReward", R"({"fundId":3})")},
        {"level for a gang", 30,
         [&](double level) {
             lord.set("level", level);
             offerGang(1);
         },
         grants("partyApply", R"({"partyId":1001})")},
        {"places in a gang", 1, [&](double places) { offerGang(GangDM::MAX_MEMBERS - places); },
         grants("partyApply", R"({"partyId":1001})")},
    });

    Value gang = world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"];
    world.answer("getPartyList").set("partyInfo", gang);
    for (Value member : gang["lordList"].items()) member.set("lordLevel", 70).set("official", OFFICIAL_MASTER);
    gang.set("kowtowCount", 9);
    expectToHold({
        {"VIP level to worship for ingots", 9, set(lord, "vip"),
         grants("kowtow", R"({"partyLordId":100231,"type":3})")},
        {"worships left", 1, set(gang, "kowtowCount"), grants("kowtow", R"({"partyLordId":100231,"type":1})")},
        {"bar that calls a boss", 100,
         [&](double bar) {
             findEntry(world.answer("getCaptureBoss")["data"], "bossId", 201).set("status", 1);
             world.answer("getCaptureBoss").set("callBoss", bar);
         },
         grants("callCaptureBoss", R"({"bossId":201})")},
        {"seconds in the camp", 1800,
         [&](double seconds) {
             Value hero = since(R"({"postion":1,"heroId":8})", "since", seconds);
             world.answer("partyLordHero").set("partyLordHero", Value::list({hero}));
         },
         grants("partyHeroUp", R"({"postion":0,"heroId":8})")},
    });
}
