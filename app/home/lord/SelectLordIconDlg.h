#pragma once

#include "kit/dialogs/BaseDialog.h"

/// All portraits that a lord can have. A tap takes one.
class SelectLordIconDlg : public BaseDialog {
public:
    SelectLordIconDlg();
};
