#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Tells what the ways of training cost, and how well they work.
class TrainHelperDlg : public BaseDialog {
public:
    TrainHelperDlg();
    /// The best one is for some VIP levels only.
    static int offeredModes();
};
