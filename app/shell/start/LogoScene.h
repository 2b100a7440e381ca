#pragma once

#include "engine/world/Scene.h"

/// The splash: the publisher's mark for three seconds, then the application starts.
class LogoScene : public Scene {
public:
    LogoScene();
};
