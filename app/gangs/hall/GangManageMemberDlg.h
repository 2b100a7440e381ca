#pragma once

#include "kit/dialogs/BaseDialog.h"

/// All members, for who has a say in what becomes of them.
class GangManageMemberDlg : public BaseDialog {
public:
    GangManageMemberDlg();
};
