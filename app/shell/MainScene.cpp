#include "shell/MainScene.h"

#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerSound.h"
#include "shell/ManagerUI.h"
#include "shell/UIDirector.h"

namespace {

constexpr int TriggerGameStart = 1;

} // namespace

MainScene::MainScene() {
    addGuide();
}

void MainScene::addGuide() {
    Ref<Node> guide = Doors::make("NewerView");
    if (!guide) return;
    addChild(guide);
    guide_ = guide;
}

void MainScene::onEnter() {
    if (!guide_) addGuide();
    ManagerSound::playMusic("main", true);
    ManagerSound::setMusicVolume(ManagerSound::UI_MUSIC_VOLUME);
    UIDirector::clear();
    ManagerUI::clearImageCache();
    Ref<Node> home = Doors::make("HomeView");
    UIDirector::pushUI(home, UIDirector::UI_LEVEL_TOP, true);
    if (guide_ && GLOBAL_NETWORK_ON)
        guide_->dispatchEvent({.name = "onShowNewer", .data = Value::record({{"type", TriggerGameStart}})});
    if (home) home->dispatchEvent({.name = "open7DaysView"});
    Doors::open("setLocalPushStatus");
}

void MainScene::onExit() {
    removeAllChildren();
    ManagerUI::clearImageCache();
}
