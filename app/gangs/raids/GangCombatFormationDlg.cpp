#include "gangs/raids/GangCombatFormationDlg.h"
#include "gamedata/battle/Fighter.h"

GangCombatFormationDlg::GangCombatFormationDlg(const GangLord& lord, const Wave& lineup)
    : RivalDlg(
          Rival{.portrait = lord.lordIcon, .name = lord.lordName, .level = lord.lordLevel, .lineup = lineup}) {}
