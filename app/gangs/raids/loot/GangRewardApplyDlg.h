#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"

class GridList;

/// What a raid chapter has left to the gang: each member may apply for one thing, the master hands it out.
class GangRewardApplyDlg : public BaseDialog {
public:
    GangRewardApplyDlg();

private:
    void drawItem(Node* card, size_t index);
    void updateList();
    void apply(const Award& item);

    GridList* list_;
};
