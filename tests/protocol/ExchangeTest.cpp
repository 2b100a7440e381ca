#include "engine/services/Cipher.h"
#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "protocol/ManagerData.h"
#include "protocol/ProxyRequest.h"
#include "protocol/requests/ShopRequests.h"
#include "protocol/requests/SocialRequests.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tests/server/Client.h"
#include "tests/server/Latency.h"

#include <gtest/gtest.h>

namespace {

class Exchange : public testing::Test, protected Client {
protected:
    Exchange() { server.asked.clear(); }

    /// Sells, gives a nickname and asks for the time, in one batch. Each request tells when it was accepted.
    void sendThree(bool withErrorListener = false) {
        ProxyRequest batch([this] { story += "all; "; });
        if (withErrorListener)
            batch.registerErrorListener(
                [this](int64_t code) { story += "code " + std::to_string(code) + "; "; });
        for (const char* name : {"sellItem", "updateNick", "getTime"}) {
            Request request(name);
            request.listener = [this](Request& answered) { story += answered.name() + "; "; };
            batch.addRequest(std::move(request));
        }
        batch.sendRequest();
        EXPECT_TRUE(covered());
    }

    /// Has the next exchange answered with this JSON text.
    void answerWith(const char* json) { server.spoilNext({.body = Cipher::encrypt(json, GLOBAL_MAGIC_CODE)}); }

    std::string askedNames() const {
        std::string names;
        for (const Value& item : server.asked) names += item["request"].text() + " ";
        return names;
    }
};

} // namespace

TEST_F(Exchange, EndsInOneKnownWayEach) {
    const std::string all = "sellItem; updateNick; getTime; all; ";
    struct {
        const char* what;
        std::function<void()> prepare;
        std::string told, toldWithErrorListener;
        std::string afterAgain = {};
    } cases[] = {
        {"all accepted", [] {}, all, all},
        {"one refused", [&] { server.answerNext("updateNick", 230); },
         "sellItem; toast 昵称已存在，请重新输入; getTime; ", "sellItem; code 230; getTime; "},
        {"an unknown code", [&] { server.answerNext("sellItem", 777); },
         "toast 连接超时，请稍后再试; updateNick; getTime; ", "code 777; updateNick; getTime; "},
        {"HTTP error", [&] { server.spoilNext({.status = 503}); }, "toast 连接超时，请稍后再试; ",
         "code 503; "},
        {"HTTP status that is also a code", [&] { server.spoilNext({.status = 301}); },
         "toast 连接超时，请稍后再试; ", "code 301; "},
        {"no JSON", [&] { server.spoilNext({.body = "<html>busy</html>"}); }, "", "code -1; "},
        {"no answers at all", [&] { answerWith("[]"); }, "all; ", "all; "},
        {"too few answers", [&] { answerWith(R"([{"code":200}])"); }, "sellItem; toast 连接超时，请稍后再试; ",
         "sellItem; code -1; "},
        {"one refusal for all", [&] { answerWith(R"({"code":319})"); }, "toast 版本有更新，请退出重进; ",
         "code 319; "},
        {"connection lost", [&] { server.spoilNext({.body = "[...]", .breakOff = true}); },
         "error 连接服务器失败，请重试; ", "error 连接服务器失败，请重试; ", all},
        {"no server", [&] { gameConfig().URL = "http://127.0.0.1:1"; }, "error 连接服务器失败，请重试; ",
         "error 连接服务器失败，请重试; ", all},
        {"no server chosen", [&] { gameConfig().URL = ""; }, "error 连接服务器失败，请重试; ",
         "error 连接服务器失败，请重试; ", all},
    };
    server.world.lord().set("ingot", 10000); // Each new name costs some.
    for (auto& each : cases) {
        SCOPED_TRACE(each.what);
        for (bool withErrorListener : {false, true}) {
            story.clear();
            each.prepare();
            sendThree(withErrorListener);
            settle();
            EXPECT_EQ(story, withErrorListener ? each.toldWithErrorListener : each.told);
            EXPECT_FALSE(covered());
            gameConfig().URL = server.address();
            if (each.afterAgain.empty()) continue;
            story.clear();
            pressAgain();
            settle();
            EXPECT_EQ(story, each.afterAgain);
        }
    }
}

TEST_F(Exchange, OpensALostSessionWithoutAWord) {
    server.forgetSessions();
    sendThree();
    // A second batch is refused while the session is being opened: it must not be forgotten.
    ManagerRequest::requestGetMails([this] { story += "mails; "; });
    settle();
    settle();
    // Both were on their way at once, so either may come first.
    const std::string three = "sellItem; updateNick; getTime; all; ";
    EXPECT_TRUE(story == three + "mails; " || story == "mails; " + three) << story;
    EXPECT_NE(askedNames().find("roleLogin sellItem updateNick getTime"), std::string::npos);
    EXPECT_NE(askedNames().find("roleLogin getMails"), std::string::npos);
    EXPECT_FALSE(covered());
}

TEST_F(Exchange, OpensItOnceHoweverLateTheAnswers) {
    // The server keeps one session an account. What was on its way with the old one is refused late.
    Latency latency(server);
    for (latency.seconds = 0.15; latency.seconds < 3; latency.seconds += 0.15) {
        SCOPED_TRACE(latency.seconds);
        story.clear();
        server.asked.clear();
        server.forgetSessions();
        server.world.lord().set("ingot", 10000);
        Clock::pass(1);
        sendThree();
        Loop::steps(1);
        ManagerRequest::requestGetMails([this] { story += "mails; "; }, false);
        Loop::steps(1);
        ManagerRequest::requestGetShop(1, [this] { story += "shop; "; });
        for (int i = 0; i < 5; ++i) settle();
        for (const char* part : {"sellItem; updateNick; getTime; all; ", "mails; ", "shop; "}) {
            size_t at = story.find(part);
            ASSERT_NE(at, story.npos) << part << story;
            story.erase(at, std::string(part).size());
        }
        EXPECT_EQ(story, "");
        EXPECT_EQ(askedNames().find("beginGame"), askedNames().rfind("beginGame"));
    }
}

TEST_F(Exchange, TellsOfAllThatIsLostInOneDialog) {
    auto loseThree = [this] {
        gameConfig().URL = "http://127.0.0.1:1";
        sendThree();
        for (int i = 0; i < 3; ++i) {
            ManagerRequest::requestGetMails([this] { story += "mails; "; }, false);
            settle();
        }
        gameConfig().URL = server.address();
    };
    loseThree();
    EXPECT_EQ(story, "error 连接服务器失败，请重试; ");
    story.clear();
    server.forgetSessions();
    pressAgain();
    settle();
    const std::string three = "sellItem; updateNick; getTime; all; ";
    EXPECT_TRUE(story == three + "mails; " || story == "mails; " + three) << story;

    loseThree();
    server.loginElsewhere();
    story.clear();
    pressAgain();
    settle();
    EXPECT_EQ(story, "error 帐号在其他地方登录，请退出重新登录; ") << "and one farewell for all";
}

TEST_F(Exchange, GivesUpALostSessionThatCantBeOpened) {
    struct {
        const char* what;
        Value beginGame;
        std::string told;
    } cases[] = {
        {"the session ends again at once", 291, "code 291; error 连接已失效,请重试; "},
        {"a newer client is needed", 319, "code 319; toast 版本有更新，请退出重进; "},
        {"the login is too old", 1006, "code 1006; error Token验证未通过; "},
        {"the account is barred", Value::record({{"sd", "x"}, {"state", 3}}),
         "code 291; toast 帐号被禁止登录; "},
        {"maintenance", Value::record({{"sd", "x"}, {"state", 4}}), "code 291; toast 服务器正在维护; "},
        {"an answer without sense", Value::record(), "code 291; toast 连接超时，请稍后再试; "},
    };
    for (auto& each : cases) {
        SCOPED_TRACE(each.what);
        story.clear();
        server.forgetSessions();
        server.answerNext("beginGame", each.beginGame);
        sendThree(true);
        settle();
        EXPECT_EQ(story, each.told);
        EXPECT_FALSE(covered());
        if (each.told.find("error") != each.told.npos) pressAgain();
        // The next action tries anew.
        story.clear();
        sendThree();
        settle();
        EXPECT_EQ(story, "sellItem; updateNick; getTime; all; ");
    }
}

TEST_F(Exchange, LeavesWhenTheAccountIsUsedElsewhere) {
    server.loginElsewhere();
    sendThree();
    settle();
    EXPECT_EQ(story, "error 帐号在其他地方登录，请退出重新登录; ");
    pressAgain();
    EXPECT_EQ(story, "error 帐号在其他地方登录，请退出重新登录; login; ");
}

TEST_F(Exchange, TellsNobodyWhoHasGone) {
    Node* screen = Scene::running()->add<Node>();
    ManagerRequest::requestGetShop(1, {screen, [this] { story += "shop; "; }});
    screen->remove();
    settle();
    EXPECT_EQ(story, "");
    EXPECT_EQ(ManagerData::getCacheData("getShop").param["type"], 1);

    sendThree();
    Session::begin();
    settle();
    EXPECT_EQ(story, "");
    EXPECT_FALSE(covered());
    EXPECT_EQ(ManagerData::getCacheData("getTime").data, Value::record());
}

TEST_F(Exchange, SendsTheSessionAsACookie) {
    gameConfig().session = "a b/c\n-._9";
    server.spoilNext({.status = 500});
    sendThree();
    settle();
    EXPECT_EQ(server.lastCookie(), "a+b%2Fc%0D%0A-._9");
}

TEST_F(Exchange, StartsOneASecondOnceTheGameRuns) {
    auto ask = [](int64_t shop) { ManagerRequest::requestGetShop(shop, {}); };
    auto answered = [this] {
        Loop::steps(60);
        while (Http::pending() > 0) Loop::step();
        std::string shops;
        for (const Value& item : server.asked) shops += item["param"]["type"].toText();
        return shops;
    };
    Clock::pass(1);
    for (int64_t shop : {1, 2, 3}) ask(shop);
    EXPECT_EQ(answered(), "1");
    Clock::pass(1);
    ask(4);
    EXPECT_EQ(answered(), "14") << "a new one goes before those that wait";
    Clock::pass(1);
    EXPECT_EQ(answered(), "142");
    EXPECT_TRUE(covered()) << "what still waits in the queue would be asked for twice";
    Clock::pass(-3600);
    EXPECT_EQ(answered(), "1423") << "a clock set back keeps nobody waiting";
    EXPECT_FALSE(covered());
}

TEST_F(Exchange, AnswersItselfWithoutANetwork) {
    GLOBAL_NETWORK_ON = false;
    ManagerRequest::requestGetShop(1, [this] { story += "shop; "; });
    EXPECT_TRUE(covered());
    Loop::step();
    EXPECT_EQ(story, "shop; ");
    EXPECT_FALSE(covered());
    EXPECT_TRUE(ManagerData::getCacheData("getShop").data["slots"]["s"].isList());
    EXPECT_EQ(server.exchanges, 0);
    GLOBAL_NETWORK_ON = true;
}
