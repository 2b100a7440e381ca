#pragma once

#include "engine/world/Scene.h"

/// Where the guided battles are fought. At their end the game goes on in the town.
class NewerBattleScene : public Scene {
protected:
    void onEnter() override;
    void onExit() override;

private:
    void showBattleView();
    void battleIsOver();
    void switchBattleView();

    Handle<Node> battle_;
};
