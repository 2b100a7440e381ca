#pragma once

#include "kit/dialogs/BaseDialog.h"

class Label;

/// The player's advantage in raids, which can be drawn anew: a few times a day for nothing, then for ingots.
class GangBuffRefreshDlg : public BaseDialog {
public:
    /// `refreshed` is called after each draw.
    explicit GangBuffRefreshDlg(std::function<void()> refreshed);

private:
    void update();
    void refresh();
    void draw();

    Node* buff_;
    Label* free_;
    std::function<void()> refreshed_;
};
