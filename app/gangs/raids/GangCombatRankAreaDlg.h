#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangCombatBO.h"

/// Who did most damage at a city on the whole server, in any gang, and who took it first. A press beside it
/// closes it.
class GangCombatRankAreaDlg : public BaseDialog {
public:
    GangCombatRankAreaDlg(const GangCombat& combat, const GangCombatBO::Ranking& ranking);
};
