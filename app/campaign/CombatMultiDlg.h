#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/campaign/CombatBO.h"

class WipeListView;

/// What sweeps of a stage brought, one after another. Closing it lets encounters turn up.
class CombatMultiDlg : public BaseDialog {
public:
    explicit CombatMultiDlg(const CombatBO::Wipe& wipe);

protected:
    void onShowEnd() override;

private:
    int sweeps_;
    Granted news_;
    WipeListView* list_;
};
