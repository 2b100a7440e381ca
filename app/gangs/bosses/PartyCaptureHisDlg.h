#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Who has fought in a grain raid so far, and how it went.
class PartyCaptureHisDlg : public BaseDialog {
public:
    /// For the raid that was asked about last.
    PartyCaptureHisDlg();
};
