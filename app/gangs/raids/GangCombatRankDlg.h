#pragma once

#include "kit/dialogs/BaseDialog.h"
#include "player/gangs/GangCombatBO.h"

/// Which members of the gang did how much damage at a city. A press beside it closes it.
class GangCombatRankDlg : public BaseDialog {
public:
    GangCombatRankDlg(const std::string& battleName, const GangCombatBO::Ranking& ranking);
};
