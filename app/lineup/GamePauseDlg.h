#pragma once

#include "kit/dialogs/Dialog.h"
#include "player/battle/Fight.h"

class Label;
class MenuButton;

/// Opens over a battle that stands still: leave it, switch the sound, or fight on.
class GamePauseDlg : public Dialog {
public:
    /// `resumed` is told that the battle goes on, `soundOn` that its music may play again.
    GamePauseDlg(const Fight& game, std::function<void()> resumed, std::function<void()> soundOn);

private:
    void showSound();
    void switchSound();

    std::function<void()> soundOn_;
    MenuButton* sound_ = nullptr;
    Label* soundWords_ = nullptr;
};
