#pragma once

#include "gamedata/battle/Wave.h"
#include "kit/dialogs/RivalDlg.h"
#include "player/gangs/Gang.h"

/// With whom a lord of another gang has besieged a city.
class GangCombatFormationDlg : public RivalDlg {
public:
    GangCombatFormationDlg(const GangLord& lord, const Wave& lineup);
};
