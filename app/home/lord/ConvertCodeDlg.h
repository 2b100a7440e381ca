#pragma once

#include "kit/dialogs/InputDialog.h"

/// Redeems gift codes, one after another. What they bring comes by mail.
class ConvertCodeDlg : public InputDialog {
public:
    ConvertCodeDlg();

private:
    void modifyConfirm();
};
