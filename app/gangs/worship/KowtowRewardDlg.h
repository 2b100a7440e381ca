#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The rules of worship, and the coins that wait for whoever was worshipped.
class KowtowRewardDlg : public BaseDialog {
public:
    KowtowRewardDlg();

private:
    void receive();
};
