#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Asks whether to give up the immortal who is there, unless the player doesn't want to be asked any more.
class GemNpcConfirmDlg : public BaseDialog {
public:
    explicit GemNpcConfirmDlg(std::function<void()> again);
};
