#include "tests/play/Tour.h"

#include "engine/world/Clock.h"
#include "engine/world/Scene.h"
#include "kit/UIView.h"
#include "kit/dialogs/Dialog.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/UIDirector.h"

#include <algorithm>

void Tour::wait(double seconds) {
    for (int left = static_cast<int>(seconds * 60); left > 0; --left) step();
}

void Tour::enterTown() {
    if (std::exchange(entered_, true)) return returnToGame();
    Value& lord = server.world.lord();
    Value gang = server.world.answer("partyApply", Value::record({{"partyId", 1001}}))["partyInfo"];
    server.world.answer("getPartyList") = Value::record({{"partyInfo", gang}});
    lord.set("level", 80).set("vip", 10).set("partyId", 1001).set("partyName", gang["partyName"]);
    start();
    enterGame();
    wait(1);
}

std::vector<std::string> Tour::doors() {
    static const std::vector<std::string> Others = {"returnLogin",  "returnLogout",    "onPush",
                                                    "GamePauseDlg", "HeroUpgradeView", "CoverEffect"};
    std::vector<std::string> all = {"SignInView"};
    for (const auto& [door, uses] : Doors::uses())
        if (!std::ranges::count(Others, door) && !door.ends_with("Scene")) all.push_back(door);
    return all;
}

Node* Tour::open(const std::string& door, const Value& data) {
    Ref<Node> node = Doors::make(door, data);
    if (dynamic_cast<UIView*>(node.get()) && door != "HomeView")
        UIDirector::pushUI(node, UIDirector::UI_LEVEL_SECOND);
    else if (auto* dialog = dynamic_cast<Dialog*>(node.get()))
        dialog->open();
    else
        return nullptr;
    // The chat waits at the edge.
    node->dispatchEvent({"open"});
    wait(1);
    return node.get();
}

bool Tour::goHome() {
    if (!UIDirector::getTopUI() || !UIDirector::getTopUI()->running()) return false;
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_MIN);
    UIDirector::clearLevelUI(UIDirector::UI_LEVEL_SECOND);
    closeDialogs();
    return true;
}

void Tour::closeDialogs() {
    for (const Ref<Dialog>& dialog : all<Dialog>(Scene::running())) dialog->close();
    wait(0.3);
}

void Tour::sleepUntilMorning() {
    bool woken = false;
    ListenerId morning =
        NotificationData::bindUpdate(Owner::program(), NewDayEvent, [&woken] { woken = true; });
    Clock::Date now = ManagerTimer::getDate();
    Clock::pass(86400 - now.hour * 3600 - now.minute * 60 - now.second);
    for (int seconds = 0; seconds < 90 && !woken; ++seconds) wait(1);
    EXPECT_TRUE(woken);
    NotificationData::unBindUpdate(morning);
}
