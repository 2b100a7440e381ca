#pragma once

#include "engine/world/Scene.h"

class Sprite;

/// Where a new player wakes up: the guide speaks to him until it leads him into his first battle.
class StartNewerScene : public Scene {
public:
    StartNewerScene();

    /// The fall through time; then the place appears.
    void addEffect();

protected:
    void onEnter() override;
    void onExit() override;

private:
    Sprite* background_;
};
