#include "gangs/raids/GangRaidRankDlg.h"

#include "tables/Texts.h"

GangRaidRankDlg::GangRaidRankDlg(int chapter, const GangCombatBO::Ranking& ranking)
    : GangCombatRankDlg(fill(text("GangText", 135), {chapter}), ranking) {
    keepOutside();
    hasCloseButton();
}
