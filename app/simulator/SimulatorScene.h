#pragma once

#include "engine/world/Scene.h"

/// The battle simulator by itself, without a login. Who leaves it comes back to it.
class SimulatorScene : public Scene {
protected:
    void onEnter() override;
};
