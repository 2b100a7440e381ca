#include "engine/services/Http.h"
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
    requestRoleLogin([this](Request&) { story += "in; "; });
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
