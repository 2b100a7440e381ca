#pragma once

#include "kit/dialogs/BaseDialog.h"

/// What the first payment brings, and the way to it. The server gives the gift by itself.
class FirstRechargeActivityView : public BaseDialog {
public:
    FirstRechargeActivityView();

private:
    void showUI();
    void gotoRecharge();
};
