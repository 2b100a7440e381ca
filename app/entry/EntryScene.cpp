#include "entry/EntryScene.h"

#include "engine/pictures/Armature.h"
#include "engine/pictures/Label.h"
#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "entry/Petals.h"
#include "kit/Place.h"
#include "kit/buttons/MenuButton.h"
#include "kit/icons/ArmatureHelper.h"
#include "shell/Global.h"
#include "shell/ManagerScenes.h"
#include "shell/ManagerUI.h"
#include "shell/start/GameConfig.h"

#include <algorithm>

Sprite* addGate(Scene* scene) {
    auto* gate = place(scene->add<Sprite>("image/scene/bj_login.jpg"), middleOf(scene));
    Size screen = scene->size(), own = gate->size();
    if (!gate->empty()) gate->setScale(std::max({1.0, screen.width / own.width, screen.height / own.height}));
    return gate;
}

void addWayBack(Scene* scene, const char* earlier) {
    auto* back = scene->add<MenuButton>("btn_return", [earlier] { ManagerScenes::switchScene(earlier); });
    Vec2 corner = {GAME_ORIGIANL_X + 10, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 5};
    back->setPosition(corner + Vec2{back->size().width / 2, -back->size().height / 2});
}

EntryScene::EntryScene() {
    addGate(this);
    add<Petals>();
    Ref<Armature> light = ArmatureHelper::createEffect("talvorn_logo_guang_mc", "ui_logo_light", "ui_logo");
    light->setPosition(GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 60, GAME_ORIGIANL_Y + GAME_SIZE_HEIGHT - 10);
    light->play({}, true);
    addChild(light);
}

void EntryScene::showVersion() {
    auto* version = add<Label>("Version:" + gameConfig().ver, FONTS_SIZE_SMALL);
    version->setShadow({0, 0, 0});
    version->setZ(1);
    place(version, {GAME_ORIGIANL_X + GAME_SIZE_WIDTH - 10, GAME_ORIGIANL_Y + 6}, LowerRight);
}

void EntryScene::bringIn(const Ref<Node>& panel, Vec2 position) {
    place(panel.get(), position, Center)->setScale(0.92);
    panel->run(scaleTo(0.3, 1, Ease::BackOut));
    addChild(panel);
}

void EntryScene::whenPressed(std::function<void()> act) {
    onTouch([act = std::move(act)](const Touch& touch) {
        if (touch.phase == TouchPhase::Began) act();
        return true;
    });
}

void EntryScene::onExit() {
    ManagerUI::clearImageCache();
}
