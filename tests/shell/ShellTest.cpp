#include "engine/services/Files.h"
#include "engine/services/Settings.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "engine/world/Screen.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Loading.h"
#include "shell/MainScene.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/TimeHandler.h"
#include "shell/UIDirector.h"
#include "shell/phone/GameService.h"
#include "shell/phone/TKGame.h"
#include "shell/start/Channel.h"
#include "shell/start/GameConfig.h"
#include "shell/start/GameParam.h"
#include "shell/start/MyApp.h"
#include "tests/support/Scratch.h"

#include <gtest/gtest.h>

namespace {

std::string story;

void pass(int seconds) {
    for (int i = 0; i < seconds; ++i) {
        Clock::pass(1);
        Loop::steps(60);
    }
}

struct First {
    int value = 1;
    ~First() { story += "first "; }
};
struct Second {
    ~Second() { story += "second "; }
};

} // namespace

TEST(Session, LeavesNothingOfTheOldLogin) {
    story.clear();
    session<First>().value = 7;
    session<Second>();
    NotificationData::bindUpdate(Owner::login(), TeamLevelEvent, [] { story += "level "; });
    NotificationData::notify(TeamLevelEvent);
    Session::begin();
    NotificationData::notify(TeamLevelEvent);
    EXPECT_EQ(story, "level second first ");
    EXPECT_EQ(session<First>().value, 1);
}

TEST(NotificationData, TellsListenersUntilTheirOwnerHasGone) {
    story.clear();
    Scene::show(make<Scene>());
    Node* shown = Scene::running()->add<Node>();
    auto neverShown = make<Node>();
    auto listen = [](Node* owner, const std::string& name) {
        NotificationData::bindUpdate(owner, TeamLevelEvent, [name](const Value& data) {
            story += name + data["newLevel"].toText() + " ";
        });
    };
    listen(shown, "shown");
    listen(neverShown.get(), "never");
    NotificationData::notify(TeamLevelEvent, Value::record({{"newLevel", 2}}));
    shown->remove();
    NotificationData::notify(TeamLevelEvent, Value::record({{"newLevel", 3}}));
    neverShown = {};
    Loop::step();
    NotificationData::notify(TeamLevelEvent, Value::record({{"newLevel", 4}}));
    EXPECT_EQ(story, "shown2 never2 never3 ");

    EXPECT_EQ(NotificationData::getData(TeamLevelEvent)["newLevel"].toInt(), 4) << "for screens built later";
    EXPECT_FALSE(NotificationData::getData(PartyBossEvent)["can"]);
}

TEST(UIDirector, StacksViewsOnThreeLevels) {
    Scene::show(make<Scene>());
    UIDirector::clear();
    auto push = [](const std::string& name, int level, bool clear = false) {
        auto view = make<Node>();
        view->addEventListener("onUIFront", [name](Event&) { story += name + "! "; });
        view->whenExit([name] { story += "-" + name + " "; });
        bool pushed = UIDirector::pushUI(view, level, clear);
        story += pushed ? name + " " : "no ";
    };
    auto visible = [] {
        int count = 0;
        for (const auto& child : Scene::running()->children()) count += child->visible();
        return count == 1 && UIDirector::getTopUI() && UIDirector::getTopUI()->visible();
    };
    auto home = [] {
        UIDirector::clearLevelUI(3);
        UIDirector::clearLevelUI(2);
    };
    struct Case {
        std::function<void()> act;
        const char* expected;
        int level;
    };
    int number = 0;
    for (const Case& each : std::vector<Case>{
             {[&] { push("early", 2); }, "no ", 1},
             {[&] { push("home", 1); }, "home ", 1},
             {[&] { push("home2", 1, true); }, "no ", 1},
             {[&] { story += UIDirector::pop() ? "popped " : "kept "; }, "kept ", 1},
             {[&] { push("c", 3); }, "c ", 3},
             {[&] { push("b", 2); }, "no ", 3},
             {[&] { UIDirector::pop(); }, "-c home! ", 1},
             {[&] { push("a", 2), push("b", 2); }, "a b ", 2},
             {[&] { push("c", 2, true); }, "-a -b c ", 2},
             {[&] { push("d", 3); }, "d ", 3},
             {[&] { UIDirector::pop(); }, "-d c! ", 2},
             {[&] { push("e", 3), home(); }, "e -e -c ", 1},
             {[&] { home(); }, "", 1},
             {[&] { push("x", 4), push("y", 0); }, "no no ", 1},
         }) {
        story.clear();
        each.act();
        EXPECT_EQ(story, each.expected) << number;
        EXPECT_EQ(UIDirector::getCurUILevel(), each.level) << number;
        EXPECT_TRUE(number == 0 || visible()) << number;
        ++number;
    }
    Scene::show(make<Scene>());
    Loop::step();
    EXPECT_EQ(UIDirector::getTopUI(), nullptr) << "views that went with their scene";
}

TEST(ManagerTimer, RunsOnServerTimeAndCallsByTheHour) {
    setenv("TZ", "UTC", 1);
    tzset();
    story.clear();
    Clock::hold(5000);
    Countdown countdown;
    countdown.start(2, [] { story += "end "; });
    ManagerTimer::addTickListener(Owner::login(),
                                  [](int64_t elapsed) { story += std::to_string(elapsed) + " "; });
    const int64_t halfPastTwo = 14 * 3600 + 30 * 60;
    ManagerTimer::start(halfPastTwo);
    ManagerTimer::start(1);
    pass(3);
    EXPECT_EQ(story, "1 end 1 1 ");
    EXPECT_EQ(ManagerTimer::getCurGameTIme(), halfPastTwo + 3);
    EXPECT_EQ(countdown.left(), 0);

    Clock::pass(99);
    pass(1);
    EXPECT_EQ(ManagerTimer::getCurGameTIme(), halfPastTwo + 103) << "the device slept";
    Session::begin();

    story.clear();
    auto add = [](int hour) {
        return ManagerTimer::addClockListener([](int called) { story += std::to_string(called) + " "; }, hour);
    };
    for (int hour : {15, 14, 9, 0, 23}) add(hour);
    EXPECT_FALSE(add(24) || add(-1));
    ManagerTimer::removeClockListener(*add(15));
    pass(60);
    EXPECT_EQ(story, "");
    pass(30 * 60);
    EXPECT_EQ(story, "15 ");
    // Ten hours in a leap, as when the device sleeps, and then on to the next afternoon.
    Clock::pass(10 * 3600);
    pass(60);
    EXPECT_EQ(story, "15 0 ") << "23 o'clock passed unseen and waits";
    Clock::pass(13 * 3600 + 1800);
    pass(60);
    EXPECT_EQ(story, "15 0 14 9 ");

    int refreshes = 0;
    Doors::set("asynRefreshGame", [&](const Value&, const Doors::Answer& answer) {
        answer(++refreshes == 2 ? 0 : 777);
        return Ref<Node>();
    });
    for (int i = 0; i < 601; ++i) ManagerTimer::checkStop();
    EXPECT_EQ(refreshes, 0);
    ManagerTimer::checkStop();
    EXPECT_EQ(refreshes, 1);
    EXPECT_TRUE(ManagerTimer::isStart());
    EXPECT_EQ(ManagerTimer::getCurGameTIme(), 777);
    pass(660);
    EXPECT_EQ(refreshes, 2) << "every ten minutes the server is asked";
    EXPECT_EQ(ManagerTimer::getCurGameTIme(), Clock::now()) << "it told no time";
    Clock::hold(Clock::now() - 8 * 3600);
    pass(60);
    EXPECT_EQ(refreshes, 3) << "the device's clock was set back";
    EXPECT_EQ(ManagerTimer::format(25 * 3600 + 65), "25:01:05");
    EXPECT_EQ(ManagerTimer::formatMinSec(3725), "02:05");
    Clock::release();
    unsetenv("TZ");
    tzset();
}

TEST(TimeHandler, CountsTheRoundsThatRanOut) {
    Clock::hold(1000);
    struct Case {
        int64_t after, left, cycles;
    };
    for (Case each : {Case{4, 6, 0}, {10, 0, 0}, {20, 350, 1}, {380, 350, 2}, {370, 360, 2}}) {
        Clock::hold(1000);
        TimeHandler handler(10);
        handler.setCycle(360);
        Clock::pass(double(each.after));
        auto left = handler.getTime();
        EXPECT_EQ(left.seconds, each.left) << each.after;
        EXPECT_EQ(left.cycles, each.cycles) << each.after;
        EXPECT_EQ(handler.getTime().cycles, 0) << "counted once";
    }
    TimeHandler endless;
    EXPECT_EQ(endless.getTime().seconds + endless.getTimeValue(), 0);
    EXPECT_EQ(endless.toString(), "");
    Clock::release();
}

TEST(Channel, GivesEachChannelItsAddresses) {
    Settings::load();
    Settings::set("servers.hosts.self_client", "self.test");
    Settings::set("servers.hosts.development", "dev.test");
    Settings::set("servers.hosts.appota", "pay.test");
    const std::string account = "/quarrow_account/account/account.do";
    const std::string pay = "/quarrow_account/account/payCallback.do";
    struct Case {
        const char* parameter;
        const char* code;
        std::string download, area, account, pay;
    };
    for (const Case& each : std::vector<Case>{
             {"self_client", "self", "http://self.test/quarrow_1.0.1/", "http://self.test/serverlist.json",
              "http://self.test:10001" + account, "http://self.test" + pay},
             {"mi_client|1234|x", "mi", "http://127.0.0.1/quarrow_1.0.1/", "http://127.0.0.1/serverlist.json",
              "http://127.0.0.1:10001" + account, "http://127.0.0.1:10001" + pay + "?plat=mi"},
             {"appota_gp_client", "gp", "http://self.test/quarrow_1.0.1/",
              "http://dev.test:8080/web/serverlist.json", "http://dev.test:8080" + account,
              "http://pay.test:10001" + pay + "?plat=baidu"},
             {"tencent_client", "tencent", "http://self.test/quarrow_1.0.2/",
              "http://self.test/serverlist.json", "http://self.test:10001" + account,
              "http://self.test:10001" + pay + "?plat=tencent"},
         }) {
        GameParam::setParam(each.parameter);
        EXPECT_EQ(Channel::getAPIParam(), each.code);
        EXPECT_EQ(gameConfig().downRootURL, each.download);
        EXPECT_EQ(gameConfig().areaURL, each.area);
        EXPECT_EQ(gameConfig().accountURL, each.account);
        EXPECT_EQ(Channel::getPayCallBackUrl(), each.pay);
    }
    EXPECT_EQ(gameConfig().cpid, "1234");
    EXPECT_ANY_THROW(GameParam::setParam("../../etc"));
    EXPECT_EQ(withProtocol("a.test:80/x"), "http://a.test:80/x");
    EXPECT_EQ(withProtocol("https://a.test"), "https://a.test");
    Settings::load();
}

TEST(GameService, TakesTheRoadOfItsPlatform) {
    std::vector<GameService::Call> calls;
    GameService::setNativeSide([&](const GameService::Call& call) {
        calls.push_back(call);
        if (call.answer) call.answer("native");
    });
    struct Case {
        const char* platform;
        std::string token;
        std::string calls;
    };
    for (const Case& each : std::vector<Case>{
             {"windows", "win32", ""},
             {"android", "native", "login(I)V switchAccount()V setLevel(Ljava/lang/String;)V "},
             {"mac", "native", "login switchAccount setLevel "},
         }) {
        calls.clear();
        Settings::set("platform", each.platform);
        std::string token, made;
        GameService::sdkLogin([&](const std::string& answer) { token = answer; });
        Loop::step();
        GameService::switchAccount();
        TKGame::setLevel(5);
        for (const auto& call : calls) made += call.method + call.signature + " ";
        EXPECT_EQ(token, each.token) << each.platform;
        EXPECT_EQ(made, each.calls) << each.platform;
    }
    GameService::setNativeSide({});
    Settings::load();

    story.clear();
    for (const char* name : {"returnLogin", "requestSendClientMsg"})
        Doors::set(name, [name](const Value&, const Doors::Answer&) {
            story += name;
            return Ref<Node>();
        });
    for (const char* name : {"returnLogin", "requestSendClientMsg", "system"}) GameService::receive(name);
    EXPECT_EQ(story, "") << "between steps only";
    Loop::step();
    EXPECT_EQ(story, "returnLogin") << "not every door is open to the outside";
}

TEST(ManagerSound, KeepsThePlayersSwitch) {
    Files::useFolder(scratchFolder("sound-switch"));
    ManagerSound::setSoundEnable(true);
    ManagerSound::playMusic("main", true);
    EXPECT_EQ(Audio::music(), "music/main.mp3");
    ManagerSound::setSoundEnable(false);
    ManagerSound::playBattle(4);
    EXPECT_EQ(Audio::music(), "");
    EXPECT_EQ(Files::read(Files::writableFolder() + "sound"), "0");
    ManagerSound::setSoundEnable(true);
    ManagerSound::playBattle(4);
    EXPECT_EQ(Audio::music(), "music/m1.mp3");
}

TEST(ManagerUI, KeepsTheScreenDimFromOneQuestionToTheNext) {
    Scene::show(make<Scene>());
    Scene* scene = Scene::running();
    ManagerUI::showShadow();
    auto* cover = dynamic_cast<Loading*>(scene->children()[0].get());
    Loop::steps(60);
    for (int pause : {0, 4}) {
        ManagerUI::clearShadow();
        Loop::steps(pause);
        EXPECT_FALSE(ManagerUI::hasShadow());
        ManagerUI::showShadow();
        for (int i = 0; i < 30; ++i) {
            Loop::step();
            ASSERT_EQ(scene->children().size(), 1u);
            EXPECT_GT(cover->dimming(), 0.35) << "step " << i << " after a pause of " << pause;
        }
    }
    ManagerUI::clearShadow();
    Loop::steps(30);
    EXPECT_EQ(cover->dimming(), 0);

    ManagerUI::waitWith(scene);
    ManagerUI::showShadow();
    Loop::steps(60);
    EXPECT_TRUE(ManagerUI::hasShadow());
    EXPECT_EQ(cover->dimming(), 0) << "something else shows that an answer is awaited";
    ManagerUI::waitWith(nullptr);
    ManagerUI::clearShadow();
}

TEST(ManagerUI, LightsUpTheNextSceneGradually) {
    Scene::show(make<Scene>());
    ManagerUI::showShadow();
    Loop::steps(60);
    Doors::set("NextScene", [](const Value&, const Doors::Answer&) { return make<Scene>(); });
    MyApp::enterScene("NextScene");
    Loop::step();
    ASSERT_EQ(Scene::running()->children().size(), 1u);
    auto* cover = dynamic_cast<Loading*>(Scene::running()->children()[0].get());
    EXPECT_GT(cover->dimming(), 0.5);
    EXPECT_FALSE(ManagerUI::hasShadow());
    Loop::steps(30);
    EXPECT_EQ(cover->dimming(), 0);
}

TEST(ManagerUI, CoversTheScreenOnceAndAsksOnce) {
    Scene::show(make<Scene>());
    Scene* scene = Scene::running();
    int touched = 0, released = 0;
    scene->onTouch([&](const Touch& touch) {
        if (touch.phase == TouchPhase::Ended) ++released;
        return ++touched > 0;
    });
    auto tap = [] {
        Touches::began({500, 300});
        Touches::ended({500, 300});
    };
    constexpr int Other = 1;
    Touches::began({100, 100}, Other);
    ManagerUI::showShadow();
    ManagerUI::showShadow();
    Touches::ended({100, 100}, Other);
    EXPECT_EQ(released, 0) << "a finger that was there before no longer counts";
    touched = 0;
    EXPECT_EQ(scene->children().size(), 1u);
    tap();
    EXPECT_EQ(touched, 0);
    Loop::steps(5);
    EXPECT_TRUE(scene->children()[0]->children().empty()) << "a quick answer never dims the screen";
    Loop::steps(3);
    EXPECT_FALSE(scene->children()[0]->children().empty());
    ManagerUI::clearShadow();
    ManagerUI::clearShadow();
    tap();
    EXPECT_EQ(touched, 2);

    story.clear();
    Doors::Answer answer;
    Doors::set("ConfirmDialog", [&](const Value& question, const Doors::Answer& given) {
        story += question.text() + " ";
        answer = given;
        return make<Node>();
    });
    Doors::set("ExchangeCoinDlg", [](const Value&, const Doors::Answer&) {
        story += "exchange ";
        return Ref<Node>();
    });
    ManagerUI::addBuyCoinTipDialog();
    ManagerUI::addBuyActionTipDialog();
    answer(false);
    ManagerUI::addBuyCoinTipDialog();
    answer(true);
    EXPECT_EQ(story, "铜币不足，是否购买? 铜币不足，是否购买? exchange ");
}

TEST(Scenes, AreEnteredByNameThroughDoors) {
    struct Named : Scene {};
    Doors::set("LoginScene", Doors::maker<Named>());
    Scene::show(make<Scene>());
    Scene* before = Scene::running();
    for (const char* unknown : {"", "nowhere", "LoginScene"}) ManagerScenes::switchScene(unknown);
    EXPECT_EQ(Scene::running(), before);
    GLOBAL_NETWORK_ON = true;
    ManagerScenes::switchScene("login");
    EXPECT_TRUE(dynamic_cast<Named*>(Scene::running()));
    EXPECT_TRUE(GLOBAL_NETWORK_ON);
    MyApp::enterLogin();
    EXPECT_FALSE(GLOBAL_NETWORK_ON) << "the switches are taken from the settings again";
}

TEST(MainScene, BeginsWithTheHomeViewAndItsMusicEachTime) {
    Files::useFolder(scratchFolder("main-scene"));
    ManagerSound::setSoundEnable(true);
    Doors::set("MainScene", Doors::maker<MainScene>());
    Doors::set("NewerView", Doors::maker<Node>());
    Doors::set("HomeView", [](const Value&, const Doors::Answer&) {
        auto home = make<Node>();
        home->addEventListener("open7DaysView", [](Event&) { story += "home "; });
        home->whenExit([] { story += "gone "; });
        return home;
    });
    story.clear();
    for (int i = 0; i < 2; ++i) {
        ManagerScenes::switchScene("main");
        UIDirector::pushUI(make<Node>(), UIDirector::UI_LEVEL_MIN);
        EXPECT_EQ(Audio::music(), "music/main.mp3");
        EXPECT_EQ(Scene::running()->children().size(), 3u) << "home view, screen, guide";
    }
    Scene::clear();
    EXPECT_EQ(story, "home gone home gone ");
}

TEST(PlayArea, IsABandOnNearlySquareScreens) {
    struct Case {
        int width, height;
        double bottom, playWidth, playHeight;
    };
    for (Case each :
         {Case{1024, 768, 106, 1136, 640}, {1920, 1080, 0, 640 * 16 / 9.0, 640}, {960, 640, 0, 960, 640}}) {
        Screen::setPixels(each.width, each.height);
        measurePlayArea();
        EXPECT_DOUBLE_EQ(GAME_ORIGIANL_Y, each.bottom);
        EXPECT_DOUBLE_EQ(GAME_SIZE_WIDTH, each.playWidth);
        EXPECT_DOUBLE_EQ(GAME_SIZE_HEIGHT, each.playHeight);
    }
    Screen::setPixels(1136, 640);
    measurePlayArea();
}
