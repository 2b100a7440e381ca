#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/SystemDM.h"

class Label;
class ListView;
class MenuButton;

/// Sound, the chat's black list, gift codes, and on phones what they remind the player of.
class SystemOptionDlg : public BaseDialog {
public:
    SystemOptionDlg();

private:
    void addButtons();
    void addReminders();
    void addReminder(const SystemDM::CueOption& option);
    void soundMana();
    void showSound();

    ListView* list_;
    MenuButton* sound_ = nullptr;
    Label* soundCaption_ = nullptr;
};
