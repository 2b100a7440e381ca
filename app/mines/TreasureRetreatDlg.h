#pragma once

#include "kit/dialogs/ConfirmDialog.h"

struct Mine;

/// Asks whether to give up a mine, and tells how much of what was mined that leaves.
class TreasureRetreatDlg : public ConfirmDialog {
public:
    TreasureRetreatDlg(const Mine& mine, Answered retreat);
};
