#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "protocol/Listener.h"

/// All shields that a gang can bear. The one that is tapped goes to whoever asked; closing keeps the old one.
class SelectGangIconDlg : public BaseDialog {
public:
    explicit SelectGangIconDlg(Listener<int64_t> chosen);
};
