#include "tests/play/Play.h"
#include "tests/support/Scratch.h"

#include "AllDoors.h"
#include "Walk.h"
#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "engine/Loop.h"
#include "engine/Scene.h"
#include "gamedata/ServerDM.h"
#include "shell/Session.h"
#include "shell/StartUp.h"

#include <thread>

Play::Play()
    : device(scratchFolder("play")) {
    static int64_t morning = 1783152000;
    Clock::hold(morning += 86400);
    Files::useFolder(device);
    static bool opened = (openAllDoors(), true);
    (void)opened;
}

Play::~Play() {
    Scene::clear();
    Session::begin();
    while (Http::pending() > 0) step();
    ServerDM::setRecent({});
    Clock::release();
}

void Play::start(std::vector<std::string> settings) {
    std::string port = server.address().substr(server.address().rfind(':') + 1);
    std::vector<std::string> words = {"client", "network=true", "servers.webPort=" + port,
                                      "servers.accountPort=" + port};
    words.insert(words.end(), settings.begin(), settings.end());
    std::vector<const char*> arguments;
    for (const std::string& word : words) arguments.push_back(word.c_str());
    StartUp::prepare(static_cast<int>(arguments.size()), arguments.data());
    Loop::setErrorHandler([](const std::string& message) { ADD_FAILURE() << message; });
    StartUp::begin();
}

void Play::play(const std::string& steps) {
    Walk walk(steps);
    while (!walk.over()) step();
    EXPECT_EQ(walk.failure(), "");
}

void Play::enterGame() {
    play("label_click_screen_star.png; 请输入账号; write test; 请输入密码; write test; 登录; 进入游戏; see "
         "icon_coin.png");
}

void Play::step() {
    Clock::pass(Loop::Step);
    Loop::step();
    if (Http::pending() > 0) std::this_thread::sleep_for(std::chrono::microseconds(100));
}
