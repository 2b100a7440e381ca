#pragma once

#include "gangs/raids/GangCombatRankDlg.h"

/// The same for a whole chapter. Only its button closes it.
class GangRaidRankDlg : public GangCombatRankDlg {
public:
    GangRaidRankDlg(int chapter, const GangCombatBO::Ranking& ranking);
};
