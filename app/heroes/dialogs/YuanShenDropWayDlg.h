#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Where a hero's souls can be won, and the way there.
class YuanShenDropWayDlg : public BaseDialog {
public:
    explicit YuanShenDropWayDlg(int64_t heroId);
};
