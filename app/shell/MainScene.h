#pragma once

#include "engine/world/Scene.h"

/// The scene in which the game is played: the home view with the screens over it, and the guide above them.
///
/// The door "HomeView" gives the home view, which hears "open7DaysView" once it stands. The door "NewerView"
/// gives the guide, or nothing for a player who needs none; it hears "onShowNewer" when the game begins.
class MainScene : public Scene {
public:
    MainScene();

protected:
    void onEnter() override;
    void onExit() override;

private:
    void addGuide();

    Handle<Node> guide_;
};
