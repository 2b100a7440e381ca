#pragma once

#include "engine/Scene.h"

/// The battle simulator by itself, without a login. Who leaves it comes back to it.
class SimulatorScene : public Scene {
protected:
    void onEnter() override;
};
