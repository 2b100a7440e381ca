#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The three classes of heroes and what each is good for.
class HeroExlpainDlg : public BaseDialog {
public:
    HeroExlpainDlg();
};
