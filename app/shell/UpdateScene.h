#pragma once

#include "engine/Scene.h"

#include <memory>

class HotUpdate;
class UpdateBar;

/// Shows how the hot update goes on, then leads to the login, or back to the splash when there are new files.
class UpdateScene : public Scene {
public:
    UpdateScene();

protected:
    void onEnter() override;

private:
    void showError();

    UpdateBar* bar_;
    std::shared_ptr<HotUpdate> update_;
};
