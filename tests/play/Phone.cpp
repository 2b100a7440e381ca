#include "tests/play/Phone.h"

#include "AllDoors.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "gamedata/ServerDM.h"
#include "shell/Session.h"
#include "shell/start/StartUp.h"
#include "tests/support/Morning.h"
#include "tests/support/Scratch.h"

void takeGifts(TestServer& server) {
    Value gifts = server.world.answer("getSevenData");
    Value(gifts["orders"]).push(gifts["status"]);
}

Phone::Phone(std::function<void(const std::string& message)> failed)
    : device(scratchFolder("play"))
    , failed_(std::move(failed)) {
    beginMorning();
    Files::useFolder(device);
    server.holdTime();
    static bool opened = (openAllDoors(), true);
    (void)opened;
}

Phone::~Phone() {
    Scene::clear();
    Session::begin();
    while (Http::pending() > 0) step();
    ServerDM::setRecent({});
    Clock::release();
}

void Phone::start(std::vector<std::string> settings) {
    std::string port = server.address().substr(server.address().rfind(':') + 1);
    std::vector<std::string> words = {"client", "network=true", "servers.webPort=" + port,
                                      "servers.accountPort=" + port};
    words.insert(words.end(), settings.begin(), settings.end());
    std::vector<const char*> arguments;
    for (const std::string& word : words) arguments.push_back(word.c_str());
    StartUp::prepare(static_cast<int>(arguments.size()), arguments.data());
    Loop::setErrorHandler(failed_);
    StartUp::begin();
}

void Phone::step() {
    // However busy the machine is, the server keeps pace with the game.
    Http::keepPace(0.5);
    Clock::pass(Loop::Step);
    Loop::step();
}
