#pragma once

#include "kit/dialogs/BaseDialog.h"

/// A mine is exhausted; what it brought waits in the mail. A press beside it closes it.
class MineCompletedDlg : public BaseDialog {
public:
    explicit MineCompletedDlg(std::function<void()> closed);
};
