#pragma once

#include "entry/EntryScene.h"

/// After a logout on the phone's side: a tap opens the channel's login again.
class LogoutScene : public EntryScene {
protected:
    void onEnter() override;
};
