#pragma once

#include "kit/dialogs/BaseDialog.h"

/// What a raid chapter may leave to the gang. A press beside it closes it.
class PartyCombatDropDlg : public BaseDialog {
public:
    explicit PartyCombatDropDlg(int chapter);
};
