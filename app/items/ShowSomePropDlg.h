#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

/// Offers to sell several stacks of the bag at once; shops open it for what is good for nothing else.
class ShowSomePropDlg : public BaseDialog {
public:
    explicit ShowSomePropDlg(const std::vector<Award>& items);

    /// Sells them all; for a guide that does it, too.
    void okBtnClicked();

private:
    std::vector<Award> items_;
};
