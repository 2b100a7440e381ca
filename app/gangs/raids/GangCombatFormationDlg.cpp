#include "gangs/raids/GangCombatFormationDlg.h"

#include "tables/Texts.h"

GangCombatFormationDlg::GangCombatFormationDlg(const GangLord& lord, const Wave& lineup)
    : RivalDlg(Rival{.portrait = lord.lordIcon,
                     .name = lord.lordName,
                     .level = lord.lordLevel,
                     .lines = {fill("Lv.%d", {lord.lordLevel})},
                     .lineup = lineup}) {}
