#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The player's advantage in raids, which can be drawn anew: a few times a day for nothing, then for ingots.
class GangBuffRefreshDlg : public BaseDialog {
public:
    GangBuffRefreshDlg();

private:
    void showBuff(int64_t id);
    void refresh();

    Node* buff_;
};
