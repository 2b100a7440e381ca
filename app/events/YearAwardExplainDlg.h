#pragma once

#include "kit/dialogs/BaseDialog.h"

/// What luck may bring in one of the year-end packets, 1 to 3.
class YearAwardExplainDlg : public BaseDialog {
public:
    explicit YearAwardExplainDlg(int packet);
};
