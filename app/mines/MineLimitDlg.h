#pragma once

#include "kit/dialogs/ConfirmDialog.h"

/// The player holds as many mines as the VIP level allows: asks whether to see what the next one brings.
class MineLimitDlg : public ConfirmDialog {
public:
    MineLimitDlg();
    static bool isReached();
};
