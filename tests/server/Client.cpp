#include "tests/server/Client.h"

#include "engine/services/Http.h"
#include "engine/world/Clock.h"
#include "engine/world/Loop.h"
#include "engine/world/Scene.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "tables/Texts.h"
#include "tests/support/Morning.h"

Client::Client() {
    beginMorning();
    loadLoginGlobals();
    ManagerTimer::start(Clock::now());
    Session::begin();
    Scene::show(make<Scene>());
    Doors::set("Toast", [this](const Value& text, const Doors::Answer&) {
        story += "toast " + text.toText() + "; ";
        return Ref<Node>();
    });
    Doors::set("NetErrorDlg", [this](const Value& error, const Doors::Answer& answer) {
        story += "error " + (error["code"] ? errorText(error["code"].toInt()) : error["msg"].toText()) + "; ";
        Ref<Node> dialog = make<Node>();
        again_ = [answer, dialog] {
            dialog->remove();
            answer({});
        };
        return dialog;
    });
    Doors::set("returnLogin", [this](const Value&, const Doors::Answer&) {
        story += "login; ";
        return Ref<Node>();
    });
    // What else changes by itself is known to the whole game only.
    if (!Doors::has("asynRefreshGame"))
        Doors::set("asynRefreshGame", [](const Value&, const Doors::Answer&) { return Ref<Node>(); });
    server.serveClient();
}

Client::~Client() {
    settle();
    for (const char* door : {"Toast", "NetErrorDlg", "returnLogin"})
        Doors::set(door, [](const Value&, const Doors::Answer&) { return Ref<Node>(); });
    Clock::release();
}

void Client::settle() {
    constexpr int Quiet = 120;
    for (int quietSteps = 0; quietSteps < Quiet; ++quietSteps) {
        if (Http::pending() > 0) quietSteps = 0;
        Http::keepPace(0.5);
        Clock::pass(Loop::Step);
        Loop::step();
    }
}

void Client::pressAgain() {
    std::exchange(again_, {})();
}

bool Client::covered() const {
    return ManagerUI::hasShadow();
}
