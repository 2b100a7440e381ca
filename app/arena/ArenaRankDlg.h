#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The best of the arena. A tap on one shows who defends him, a button what each rank is paid.
class ArenaRankDlg : public BaseDialog {
public:
    ArenaRankDlg();
};
