#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Who wants to join, and how much room there is.
class GangManageApplyDlg : public BaseDialog {
public:
    GangManageApplyDlg();
};
