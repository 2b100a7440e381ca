#include "simulator/SimulatorScene.h"

#include "shell/Doors.h"
#include "shell/UIDirector.h"

void SimulatorScene::onEnter() {
    auto open = [] { UIDirector::pushUI(Doors::make("TestStartView"), UIDirector::UI_LEVEL_SECOND, true); };
    UIDirector::clear();
    auto ground = make<Node>();
    ground->addEventListener("onUIFront", [open](Event&) { open(); });
    UIDirector::pushUI(ground, UIDirector::UI_LEVEL_TOP);
    open();
}
