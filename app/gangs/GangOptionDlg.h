#pragma once

#include "kit/dialogs/BaseDialog.h"

class GangIcon;
class Stepper;

/// A gang's settings: its shield, and who may join.
class GangOptionDlg : public BaseDialog {
public:
    GangOptionDlg();

private:
    void choseIcon();
    void save();

    int64_t chosenIcon_;
    GangIcon* icon_;
    Stepper* limit_;
    Stepper* limitLevel_;
};
