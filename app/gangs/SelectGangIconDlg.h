#pragma once

#include "kit/dialogs/BaseDialog.h"

/// All shields that a gang can bear. The one that is tapped goes to whoever asked; closing keeps the old one.
class SelectGangIconDlg : public BaseDialog {
public:
    explicit SelectGangIconDlg(std::function<void(int64_t icon)> chosen);
};
