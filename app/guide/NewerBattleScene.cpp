#include "guide/NewerBattleScene.h"

#include "engine/pictures/ColorLayer.h"
#include "engine/world/Action.h"
#include "guide/GuideBattleView.h"
#include "guide/GuidePlan.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"

void NewerBattleScene::onEnter() {
    showBattleView();
}

void NewerBattleScene::onExit() {
    removeAllChildren();
    ManagerUI::clearImageCache();
}

void NewerBattleScene::showBattleView() {
    if (battle_) battle_->remove();
    battle_ = add<GuideBattleView>(session<GuidedBattle>(), [this] { battleIsOver(); });
}

void NewerBattleScene::battleIsOver() {
    constexpr int FirstDrill = 2;
    int& kind = session<GuidedBattle>().kind;
    if (kind != FirstDrill) return ManagerScenes::switchScene("main");
    ++kind;
    switchBattleView();
}

/// The next battle begins behind a curtain.
void NewerBattleScene::switchBattleView() {
    constexpr double falling = 0.5;
    auto* curtain = add<ColorLayer>(Color{0, 0, 0}, 0);
    curtain->setZ(1);
    curtain->run(
        sequence({fadeIn(falling), call([this] { showBattleView(); }), fadeOut(falling), removeSelf()}));
}
