#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "protocol/ManagerData.h"
#include "protocol/ManagerRequestLogin.h"
#include "protocol/ProxyRequest.h"
#include "shell/start/GameConfig.h"
#include "tests/server/Client.h"

#include <gtest/gtest.h>

namespace {

class GameServerTest : public testing::Test, protected Client {
protected:
    /// The code that answers a request.
    int64_t send(Request request) {
        int64_t result = 200;
        ProxyRequest batch;
        batch.registerErrorListener([&result](int64_t code) { result = code; });
        batch.addRequest(std::move(request));
        batch.sendRequest();
        settle();
        return result;
    }
};

Value account(const char* name, const char* password) {
    return Value::record({{"plat", "self"}, {"accountId", name}, {"passwd", password}});
}

} // namespace

TEST_F(GameServerTest, LeadsANewPlayerFromTheServerListIntoTheGame) {
    using namespace ManagerRequestLogin;
    auto told = [this](const char* what) { return [this, what] { story += std::string(what) + "; "; }; };
    std::string list;
    Http::send({.url = gameConfig().areaURL}, [&list](const Http::Answer& answer) { list = answer.body; });
    settle();
    Value first = Value::parse(list)["list"][0];
    EXPECT_EQ(first["url"].text(), server.address());
    gameConfig().areaId = first["id"];

    requestUserLogin(account("liu", "bei"), told("logged in"));
    settle();
    requestUserRegister(account("liu", "bei"), told("registered"));
    settle();
    requestUserLogin(account("liu", "cao"), told("logged in"));
    settle();
    EXPECT_EQ(story, "toast 帐号不存在; registered; toast 密码错误; ");
    story.clear();

    requestBeginGame(told("begun"));
    settle();
    EXPECT_EQ(ManagerData::getCacheData("beginGame").data["state"], 1);
    requestCreateRole(Value::record({{"nick", "刘玄德"}, {"portrait", 2}}), told("created"));
    settle();
    requestRoleLogin([this] { story += "in; "; });
    settle();
    EXPECT_EQ(send({"lordData"}), 200);
    EXPECT_EQ(story, "begun; created; in; ");
    EXPECT_EQ(ManagerData::getCacheData("lordData").data["nick"], "刘玄德");
    EXPECT_EQ(ManagerData::getCacheData("lordData").data["level"], 1);
}

TEST_F(GameServerTest, ChargesAndRewardsWhatItAccepts) {
    enum { Material = 1, Coin = 5, Ingot = 6 };
    // All that one upgrade of the first hero's weapon takes.
    for (int64_t id : {5, 5, 11, 39}) server.world.give(Material, id, 1);
    // A fifth hero in green, which a task asks for, and a draw that is free.
    server.world.hero(2).set("equipQuality", 2);
    Value(server.world.answer("getLotteryInfo")["lotteryInfo"][0]).set("cdt", 0);
    Value stage = Value::record({{"combatId", 101}, {"star", 3}, {"heros", "[8,0,0,0,0,0]"}});
    struct {
        Request request;
        int64_t code;
        /// What is asked about afterwards, and by how much it has changed.
        int64_t itemType, itemId;
        double change;
    } cases[] = {
        {{"upgradeSkill", {8, 2}}, 200, Coin, 0, -2500},
        {{"upgradeSkill", {90, 1}}, 205, Coin, 0, 0},
        {{"promoteHero", {8, 1}}, 200, Coin, 0, -7000},
        {{"promoteHero", {8, 0}}, 202, Coin, 0, 0},
        {{"composeHero", {8}}, 223, Coin, 0, 0},
        {{"buyInShop", {2, 0}}, 200, Coin, 0, -6000},
        {{"buyInShop", {2, 0}}, 232, Coin, 0, 0},
        {{"buyInShop", {2, 99}}, 202, Coin, 0, 0},
        {{"mailAward", {1}}, 200, Ingot, 0, 100},
        {{"mailAward", {1}}, 200, Ingot, 0, 0},
        {{"taskAward", {5}}, 200, Coin, 0, 10000},
        {{"taskAward", {5}}, 236, Coin, 0, 0},
        {{"beginCombat", {101}}, 200, Coin, 0, 0},
        {{"endCombat", stage}, 200, Coin, 0, 460},
        {{"endCombat", stage}, 200, Coin, 0, 0},
        {{"wipeCombat", {101, 2}}, 200, Coin, 0, 920},
        {{"endCombat", stage}, 200, Coin, 0, 0},
        {{"wipeCombat", {206, 1}}, 227, Coin, 0, 0},
        {{"wipeElite", {101, 4}}, 226, Coin, 0, 0},
        {{"getCombatAward", {1, 102}}, 200, Coin, 0, 0},
        {{"getCombatAward", {1, 102}}, 236, Coin, 0, 0},
        {{"upgradeEquip", {8, 1}}, 200, Coin, 0, -250},
        {{"upgradeEquip", {8, 1}}, 209, Coin, 0, 0},
        {{"upgradeEquip", {8, 6}}, 202, Coin, 0, 0},
        {{"doLottery", {1, 1}}, 200, Coin, 0, 0},
        {{"doLottery", {1, 1}}, 200, Coin, 0, -10000},
        {{"doHotHero"}, 200, Ingot, 0, -400},
        {{"partyCreate", {"桃园", 1}}, 229, Ingot, 0, 0},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.request.pack().json());
        double before = server.world.has(each.itemType, each.itemId);
        EXPECT_EQ(send(each.request), each.code);
        EXPECT_EQ(server.world.has(each.itemType, each.itemId) - before, each.change);
    }
    EXPECT_EQ(server.world.lord()["power"], 48);
}

TEST_F(GameServerTest, RefusesWhatIsOutOfTurnAndChangesNothing) {
    enum { Prop = 2, Gem = 13, Cream = 15, GreenCream = 3002 };
    constexpr int64_t Pill = 4, FullGem = 80113;
    server.holdTime();
    server.world.give(Prop, Pill, 5);
    server.world.give(Gem, FullGem, 3);
    server.world.give(Cream, GreenCream, 100);
    server.world.lord().set("power", 100);
    server.world.answer("getSign")
        .set("record", int64_t(1) << Clock::date(Clock::now()).day)
        .set("doubling", 0);
    auto end = [](int64_t stage, int stars) {
        return Request("endCombat", {stage, stars, Value::parse("[8,0,0,0,0,0]")});
    };
    auto sale = [](int64_t type, int64_t id) {
        Value item = Value::record({{"itemType", type}, {"itemId", id}, {"itemCount", 1}});
        return Request("sellItem", {Value::list({item})});
    };
    EXPECT_EQ(send(end(101, 3)), 202) << "Nothing was begun";
    EXPECT_EQ(send({"beginCombat", {101}}), 200);
    EXPECT_EQ(send(end(102, 3)), 202) << "Another stage was begun";
    EXPECT_EQ(send({"endElite", {101, 3, Value::parse("[8]")}}), 202) << "A chapter's was begun";
    EXPECT_EQ(send(end(101, 1)), 200);
    const Request cases[] = {
        end(101, 3),                                        // it ended otherwise
        sale(5, 14),                                        // coins for coins
        sale(7, 8),                                         // a hero
        {"usePowerItem", {Pill}},                           // what heroes learn by
        {"refineEquip", {8, 1, Value::parse("[[4,1]]")}},   // the same
        {"gemUpgradeQuality", {FullGem, 0, Value::list()}}, // without others to swallow
        {"gemUpgradeStar", {FullGem, 0}},                   // its stars are full
        {"reSign", {5}},                                    // another day's reward
    };
    for (const Request& request : cases) {
        std::string before = server.world.state().json();
        EXPECT_EQ(send(request), 202) << request.pack().json();
        EXPECT_EQ(server.world.state().json(), before) << request.pack().json();
    }
}
