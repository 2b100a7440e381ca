#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Announces the gift of the first VIP level.
class GetVip1AwardDlg : public BaseDialog {
public:
    GetVip1AwardDlg();
};
