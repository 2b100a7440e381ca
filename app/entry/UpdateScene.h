#pragma once

#include "entry/EntryScene.h"

#include <memory>

class HotUpdate;

/// Shows how the hot update goes on, then leads to the login, or back to the splash when there are new files.
class UpdateScene : public EntryScene {
protected:
    void onEnter() override;

private:
    std::shared_ptr<HotUpdate> update_;
};
