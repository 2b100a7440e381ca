#include "engine/world/Touch.h"

#include "engine/world/Loop.h"
#include "engine/world/Node.h"
#include "engine/world/Scene.h"

#include <algorithm>
#include <map>
#include <memory>

namespace {

/// A finger on the screen and the nodes that have claimed it.
struct Press {
    Vec2 point;
    std::vector<Handle<Node>> holders;
};

std::map<int, std::shared_ptr<Press>> presses;
Vec2 newestPress;
std::function<void(const Touch&)> pressWatcher;

bool canTouch(const Node* node) {
    return node && node->running() && node->touchEnabled();
}

/// Tells those that hold the finger. Who has left the scene or is switched off lets go of it.
void tell(Press& press, const Touch& touch) {
    for (size_t i = 0; i < press.holders.size(); ++i) {
        Ref<Node> node = press.holders[i].get();
        if (canTouch(node.get()))
            Loop::guard([&] { node->touch(touch); });
        else
            press.holders[i] = {};
    }
}

void finish(TouchPhase phase, int finger, const Vec2* point) {
    auto place = presses.find(finger);
    if (place == presses.end()) return;
    // Taken over whole: a handler may cancel all touches, or begin one.
    Press last = std::exchange(*place->second, {});
    presses.erase(place);
    tell(last, {phase, point ? *point : last.point, finger});
}

} // namespace

void Touches::began(Vec2 point, int finger) {
    cancelled(finger);
    newestPress = point;
    Touch touch = {TouchPhase::Began, point, finger};
    if (pressWatcher) Loop::guard([&] { pressWatcher(touch); });
    if (!Scene::running() || Scene::fading()) return;
    auto press = presses[finger] = std::make_shared<Press>(Press{point, {}});
    for (const Ref<Node>& node : Scene::running()->touchedAt(point)) {
        // An earlier node's handler may have hidden this one.
        if (!canTouch(node.get()) || !node->shown()) continue;
        // Busy with another finger, it still covers what lies beneath.
        if (holds(node.get())) {
            if (node->swallowsTouches()) return;
            continue;
        }
        bool claimed = false;
        Loop::guard([&] { claimed = node->touch(touch); });
        if (claimed) press->holders.push_back(node);
        // The handler may have cancelled all touches, this one too.
        auto place = presses.find(finger);
        if (place == presses.end() || place->second != press)
            return tell(*press, {TouchPhase::Cancelled, point, finger});
        if (claimed && node->swallowsTouches()) return;
    }
}

void Touches::moved(Vec2 point, int finger) {
    auto place = presses.find(finger);
    if (place == presses.end()) return;
    std::shared_ptr<Press> press = place->second;
    press->point = point;
    tell(*press, {TouchPhase::Moved, point, finger});
}

void Touches::ended(Vec2 point, int finger) {
    finish(TouchPhase::Ended, finger, &point);
}

void Touches::cancelled(int finger) {
    finish(TouchPhase::Cancelled, finger, nullptr);
}

void Touches::cancelAll() {
    while (!presses.empty()) cancelled(presses.begin()->first);
}

bool Touches::holds(const Node* node) {
    for (const auto& [finger, press] : presses)
        for (const Handle<Node>& holder : press->holders)
            if (holder.get() == node) return true;
    return false;
}

Vec2 Touches::lastPress() {
    return newestPress;
}

void Touches::setPressWatcher(std::function<void(const Touch&)> watcher) {
    pressWatcher = std::move(watcher);
}
