#pragma once

#include "kit/dialogs/BaseDialog.h"

/// The rules of the arena, with what the player's rank and the best ones are paid. A press beside it closes it.
class ArenaRuleDescDlg : public BaseDialog {
public:
    ArenaRuleDescDlg();
};
