#pragma once

#include "kit/dialogs/BaseDialog.h"

class Label;

/// The southern king at home. Won fights against grain thieves fill the bar that calls him out; from here it
/// goes on to the player's own grain raid, to the spoils, and to the bosses themselves.
class PartyBossDlg : public BaseDialog {
public:
    PartyBossDlg();

private:
    void addLair();
    void addSpeech(Node* lair);
    void addProgress();
    void addButtons();
    void showCalling();
    void openAwards();

    Node* calling_ = nullptr; ///< while a full bar waits to be used
    Label* callingTime_ = nullptr;
};
