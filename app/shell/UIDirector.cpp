#include "shell/UIDirector.h"

#include "engine/services/Log.h"
#include "engine/world/Scene.h"
#include "shell/ManagerUI.h"

#include <array>
#include <string>
#include <vector>

namespace {

using Level = std::vector<Handle<Node>>;

struct State {
    /// Counted from 1, as the levels are; the scene owns the views.
    std::array<Level, UIDirector::UI_LEVEL_MIN + 1> levels;
    int current = UIDirector::UI_LEVEL_TOP;
};

State& state() {
    static State theState;
    return theState;
}

Level& level(int number) {
    Level& views = state().levels[static_cast<size_t>(number)];
    std::erase_if(views, [](const Handle<Node>& view) { return !view; });
    return views;
}

bool isLevel(int number) {
    return number >= UIDirector::UI_LEVEL_TOP && number <= UIDirector::UI_LEVEL_MIN;
}

/// The highest level with a view, at or below the current one; 0 when all are empty.
int topLevel() {
    int number = state().current;
    while (number > 0 && level(number).empty()) --number;
    return number;
}

/// Whoever meets this has pressed a dead button.
bool refuse(const std::string& why) {
    Log::error("UIDirector." + why);
    return false;
}

void show(Node* view, bool visible) {
    if (view) view->setVisible(visible);
}

} // namespace

bool UIDirector::pushUI(Ref<Node> view, std::optional<int> wanted, bool clear) {
    Scene* scene = Scene::running();
    if (!view || !scene) return false;
    bool hasHome = !level(UI_LEVEL_TOP).empty();
    int number = wanted.value_or(hasHome ? std::max(state().current, UI_LEVEL_SECOND) : state().current);
    if (!isLevel(number)) return refuse("pushUI ==> ui level is error, level[" + std::to_string(number) + "]");
    if (number < state().current) return refuse("pushUI ==> ui level is higher than cur level");
    if (!hasHome && number != UI_LEVEL_TOP) return refuse("pushUI ==> top level ui is missing");
    if (hasHome && number == UI_LEVEL_TOP) return refuse("pushUI ==> top level ui is existed");

    if (clear) clearLevelUI(number);
    show(getTopUI(), false);
    state().current = number;
    level(number).push_back(view);
    scene->addChild(view);
    if (hasHome) ManagerUI::outlastDoubleTap(view.get());
    return true;
}

bool UIDirector::pop(bool cascade) {
    int& current = state().current;
    while (cascade && current > UI_LEVEL_TOP && level(current).empty()) --current;
    if (current == UI_LEVEL_TOP) return refuse("pop ==> cannot pop level top ui");
    if (Level& views = level(current); !views.empty()) {
        Handle<Node> view = views.back();
        views.pop_back();
        view->remove();
    }
    Handle<Node> top = getTopUI();
    if (!top) return true;
    current = topLevel();
    top->setVisible(true);
    // Two taps on the return button lead back twice, but open nothing at home.
    if (current == UI_LEVEL_TOP) ManagerUI::outlastDoubleTap(top.get());
    top->dispatchEvent({.name = "onUIFront"});
    return true;
}

void UIDirector::clearLevelUI(int number) {
    if (!isLevel(number)) return;
    if (number < state().current) return void(refuse("clearLevelUI ==> level is error"));
    for (const Handle<Node>& view : std::exchange(level(number), {}))
        if (view) view->remove();
    state().current = std::max(number - 1, UI_LEVEL_TOP);
    show(getTopUI(), true);
}

void UIDirector::clear() {
    state() = {};
}

int UIDirector::getCurUILevel() {
    return state().current;
}

Node* UIDirector::ground() {
    // Guided battles have a scene of their own, while the views of the town wait.
    Node* top = getTopUI();
    return top && top->running() ? top : Scene::running();
}

Node* UIDirector::getTopUI() {
    int number = topLevel();
    return number > 0 ? level(number).back().get() : nullptr;
}
