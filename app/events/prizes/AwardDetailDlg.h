#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

/// All that a prize holds. The next tap closes it, wherever it falls.
class AwardDetailDlg : public BaseDialog {
public:
    explicit AwardDetailDlg(const std::vector<Award>& awards);
};
