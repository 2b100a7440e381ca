#pragma once

#include "engine/world/Scene.h"

/// The splash: the publisher's mark for as long as the setting `logoSeconds` has it, then the application
/// starts.
class LogoScene : public Scene {
public:
    LogoScene();
};
