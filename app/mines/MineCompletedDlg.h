#pragma once

#include "kit/dialogs/BaseDialog.h"

struct Ore;

/// A mine is exhausted; what it brought waits in the mail. A press beside it closes it.
class MineCompletedDlg : public BaseDialog {
public:
    MineCompletedDlg(const Ore& ore, std::function<void()> closed);
};
