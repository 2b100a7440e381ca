#include "tests/server/Client.h"

#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Loop.h"
#include "engine/Scene.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <thread>

Client::Client() {
    loadLoginGlobals();
    Clock::hold(1783152000);
    Session::begin();
    Scene::show(make<Scene>());
    Doors::set("Toast", [this](const Value& text, const Doors::Answer&) {
        story += "toast " + text.toText() + "; ";
        return Ref<Node>();
    });
    Doors::set("NetErrorDlg", [this](const Value& error, const Doors::Answer& answer) {
        story += "error " + (error["code"] ? errorText(error["code"].toInt()) : error["msg"].toText()) + "; ";
        again_ = [answer] { answer({}); };
        return Ref<Node>();
    });
    Doors::set("returnLogin", [this](const Value&, const Doors::Answer&) {
        story += "login; ";
        return Ref<Node>();
    });
    server.serveClient();
}

Client::~Client() {
    settle();
    Clock::release();
}

void Client::settle() {
    for (int steps = 90; steps > 0 || Http::pending() > 0; --steps) {
        Clock::pass(Loop::Step);
        Loop::step();
        if (Http::pending() > 0) std::this_thread::sleep_for(std::chrono::microseconds(200));
    }
}

void Client::pressAgain() {
    std::exchange(again_, {})();
}

bool Client::covered() const {
    return !Scene::running()->children().empty();
}
