#include "shell/start/LogoScene.h"

#include "engine/pictures/Sprite.h"
#include "engine/world/Action.h"
#include "shell/start/MyApp.h"

LogoScene::LogoScene() {
    Vec2 centre = {size().width / 2, size().height / 2};
    add<Sprite>("image/scene/bj0.jpg")->setPosition(centre);
    auto* logo = add<Sprite>("image/common/login/logo_ferrow.png");
    logo->setPosition(centre);
    logo->run(fadeIn(0.5));
    run(sequence({delay(3), call(MyApp::run)}));
}
