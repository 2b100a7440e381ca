#pragma once

#include "kit/dialogs/BaseDialog.h"

/// Worship of a member of higher level. It gives the worshipper power, a few times a day.
class KowtowDlg : public BaseDialog {
public:
    explicit KowtowDlg(int64_t lordId);

private:
    void kowtow(int type);

    int64_t lordId_;
};
