#pragma once

#include "entry/EntryScene.h"

/// Where players prove who they are: with an account of our own, or by the login of their phone's channel.
class LoginScene : public EntryScene {
protected:
    void onEnter() override;

private:
    void askWhoPlays();
};
