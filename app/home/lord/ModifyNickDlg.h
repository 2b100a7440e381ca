#pragma once

#include "kit/dialogs/InputDialog.h"
#include "player/LordName.h"

/// Sells the lord another name.
class ModifyNickDlg : public InputDialog {
public:
    ModifyNickDlg();

private:
    void modifyHandler();

    LordName::Dice dice_;
};
