#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

class GangIcon;
class Stepper;

/// A gang's settings: its shield, and who may join.
class GangOptionDlg : public BaseDialog {
public:
    explicit GangOptionDlg(Listener<> changed);

private:
    void choseIcon();
    void save();

    int64_t chosenIcon_;
    GangIcon* icon_;
    Stepper* limit_;
    Stepper* limitLevel_;
    Listener<> changed_;
};
