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

struct Limit {
    const char* what;
    double enough;
    std::function<void(double)> have;
    std::function<bool()> suffices;
};

class LimitsTest : public LoggedIn {
protected:
    LimitsTest() { loadVeteran(24); }
    static void expectToSuffice(const std::vector<Limit>& limits) {
        for (const Limit& limit : limits)
            for (double more : {-1, 0, 1}) {
                limit.have(limit.enough + more);
                EXPECT_EQ(limit.suffices(), more >= 0) << limit.what << ": " << limit.enough + more;
            }
    }
    static std::function<void(double)> field(const Value& record, const char* name) {
        return [record, name](double value) { Value(record).set(name, value); };
    }
    std::function<bool()> grants(const char* request, const char* param) {
        return [this, request, param] {
            Value answer = answerAs(server.world, request, Value::parse(param));
            return !answer.isNumber() && answer["result"].toInt(1) == 1;
        };
    }
    static constexpr int64_t ZhangFei = 8;
};

} // namespace

TEST_F(LimitsTest, WhoHasJustEnoughMayDoIt) {
    Lord& lord = session<Lord>();
    HeroTable& hero = *session<Roster>().find(ZhangFei);
    hero.quality = EQUIP_QUALITY_BLUE;
    for (int& level : hero.equipLv) level = 9;
    for (int64_t material = 1; material <= 60; ++material) BagBO::addBag(BAG_KIND_CAILIAO, material, 99);
    ShopSlot goods;
    MainTask level15 = {.taskId = 25};
    double paid = 0;
    auto isSold = [&goods] { return ShopBO::whyNot(goods) == ShopBO::Refusal::None; };
    auto grows = [] { return EquipBO::isHeroEquipCanMerge(ZhangFei, 1) == EquipBO::Readiness::Ready; };
    auto heroLevel = [&hero](double level) { hero.heroLv = static_cast<int>(level); };
    expectToSuffice({
        {"Level for gangs", 22, [&](double level) { lord.level = static_cast<int>(level); },
         [] { return LordDM::isOpen(MODULE_GANG); }},
        {"Paid for VIP 2", 100, [&](double sum) { paid = sum; },
         [&] { return VipDM::getVipLevelByTopup(paid) >= 2; }},
        {"VIP level of goods", 3,
         [&](double vip) {
             lord.vip = static_cast<int>(vip);
             goods = {.vip = 3};
         },
         isSold},
        {"Coins for goods", 100,
         [&](double coins) {
             lord.coin = coins;
             goods = {.price = 100};
         },
         isSold},
        {"Seconds left", 1,
         [&](double left) { goods = {.endTime = ManagerTimer::getCurGameTIme() + static_cast<int64_t>(left)}; },
         isSold},
        {"Hero's level for equipment", static_cast<double>(EquipBO::getUpgradeHeroLevel(hero, 1)), heroLevel,
         grows},
        {"Hero's level for a third skill", 41,
         [&](double level) {
             heroLevel(level);
             hero.skillLv[2] = 20;
         },
         [] { return UserData::canHeroSkillUpgrade(ZhangFei, 3); }},
        {"Hero's level for gems", 40,
         [&](double level) {
             heroLevel(level);
             lord.level = 40;
         },
         [] { return GemBO::isGemOpen(ZhangFei) == GemBO::Open::Yes; }},
        {"Level of a task", 15, [&](double level) { level15.status = static_cast<int64_t>(level); },
         [&] { return level15.canReceive(); }},
    });
}

TEST_F(LimitsTest, TheServerGrantsIt) {
    World& world = server.world;
    Value lord = world.lord(),
          gang = world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"];
    Value offers = world.answer("getPartyList").copy(), camp = Value::parse(R"({"postion":1,"heroId":8})");
    Value patrol = Value::parse(R"({"heroId":8,"period":1,"histroty":[]})");
    auto look = [&](int64_t members) {
        world.answer("getPartyList") = offers.copy();
        Value(world.answer("getPartyList")["partyList"][0]).set("num", members).set("limitLevel", 30);
    };
    expectToSuffice({
        {"Level for a gang", 30,
         [&](double level) {
             lord.set("level", level);
             look(1);
         },
         grants("partyApply", R"({"partyId":1001})")},
        {"Places in a gang", 1, [&](double places) { look(50 - static_cast<int64_t>(places)); },
         grants("partyApply", R"({"partyId":1001})")},
    });

    world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
    for (Value member : gang["lordList"].items()) member.set("lordLevel", 70).set("official", OFFICIAL_MASTER);
    gang.set("kowtowCount", 9);
    lord.set("ingot", 9000);
    Value fund = world.answer("getFundData");
    fund.set("status", 1).set("type", 1);
    auto ago = [](Value record, const char* field) {
        return [=](double seconds) { Value(record).set(field, Clock::now() - static_cast<int64_t>(seconds)); };
    };
    expectToSuffice({
        {"Vigor for the arena", 2, field(lord, "vigor"), grants("beginJJC", "{}")},
        {"Power for a stage", 6, field(lord, "power"), grants("beginCombat", R"({"combatId":101})")},
        {"VIP level of goods", 3, field(lord, "vip"), grants("buyInShop", R"({"type":1,"index":42})")},
        {"VIP level to worship for ingots", 9, field(lord, "vip"),
         grants("kowtow", R"({"partyLordId":100231,"type":3})")},
        {"Worships left", 1, field(gang, "kowtowCount"),
         grants("kowtow", R"({"partyLordId":100231,"type":1})")},
        {"Bar that calls a boss", 100,
         [&](double bar) {
             findEntry(world.answer("getCaptureBoss")["data"], "bossId", 201).set("status", 1);
             world.answer("getCaptureBoss").set("callBoss", bar);
         },
         grants("callCaptureBoss", R"({"bossId":201})")},
        {"Level for the fund", 20,
         [&](double level) {
             lord.set("level", level);
             fund.set("orders", Value::list());
         },
         grants("getFundReward", R"({"fundId":3})")},
        {"Seconds in the camp", 1800,
         [&](double seconds) {
             world.answer("partyLordHero") = Value::record({{"partyLordHero", Value::list({camp})}});
             ago(camp, "since")(seconds);
         },
         grants("partyHeroUp", R"({"postion":0,"heroId":8})")},
        {"Seconds of a patrol", 14400,
         [&](double seconds) {
             Value manor = Value::record({{"manorId", 1}, {"patrol", patrol}});
             world.answer("getManors") = Value::record({{"manors", Value::list({manor})}});
             ago(patrol, "begin")(seconds);
         },
         grants("patrolAward", R"({"manorId":1})")},
    });
}
