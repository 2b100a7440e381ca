#pragma once

#include "gamedata/battle/BattleMode.h"
#include "kit/dialogs/BaseDialog.h"

/// What a stage's chest holds, and how many stars are still missing.
class ShowCombatAwardDlg : public BaseDialog {
public:
    ShowCombatAwardDlg(BattleMode mode, int64_t combatId);
};
