#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

/// What leaving a mine has brought.
class TreasureGainResDlg : public BaseDialog {
public:
    explicit TreasureGainResDlg(const Award& gain);
};
