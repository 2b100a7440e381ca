#pragma once

#include "entry/EntryScene.h"

/// The first scene: asks which servers there are, shows the news, and lets in whoever's program is new enough.
class NoticeScene : public EntryScene {
protected:
    void onEnter() override;

private:
    void greet();
    void waitForTap();
};
