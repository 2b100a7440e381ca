#pragma once

#include "kit/dialogs/ConfirmDialog.h"

/// Power for ingots: asks once, buys once.
class ExchangeActionDlg : public ConfirmDialog {
public:
    ExchangeActionDlg();

protected:
    void onOk() override;
};
