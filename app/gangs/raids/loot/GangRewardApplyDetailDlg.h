#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

struct GangLord;

/// Who waits for a thing that a raid has left, in their order.
class GangRewardApplyDetailDlg : public BaseDialog {
public:
    /// With `allotted` the master gives a piece to whom he taps: it is told, and the dialog closes.
    explicit GangRewardApplyDetailDlg(const Award& item, Listener<> allotted = {});

private:
    void addLords(const std::vector<GangLord>& lords);
    void addItem();
    void allot(const GangLord& lord);

    Award item_;
    Listener<> allotted_;
};
