#include "guide/StartNewerScene.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "guide/NewerView.h"
#include "kit/Place.h"
#include "kit/Whirl.h"
#include "shell/Global.h"
#include "shell/ManagerUI.h"

StartNewerScene::StartNewerScene()
    : background_(place(add<Sprite>("image/scene/bja.jpg"), middleOf(this))) {
    // The journey leads there.
    background_->setOpacity(0);
    add<NewerView>();
}

void StartNewerScene::onEnter() {
    NewerDM::beginAnew();
    if (GLOBAL_NETWORK_ON) NewerDM::dispatchEvent(NewerDM::TRIGGER_TYPE_GAMESTART);
}

void StartNewerScene::onExit() {
    removeAllChildren();
    ManagerUI::clearImageCache();
}

void StartNewerScene::addEffect() {
    add<Whirl>(size(), [this] { background_->run(fadeIn(0.5)); });
}
