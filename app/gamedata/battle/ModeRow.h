#pragma once

#include "gamedata/battle/BattleMode.h"

/// What the modes have in common and where they differ: one row for each. What their rules do for them stands
/// in `ModeRules`.
struct ModeRow {
    BattleMode mode = VIEW_FOR_NONE;
    FormationPurpose purpose = HERO_FIGHT_FOR_NONE;
    EmployType employ = NO_EMPLOY; ///< no hired hero may fight
    int module = 0; ///< whose `ModuleOpen` tells the level from which heroes may take part; 0: all may

    const char* battle = ""; ///< the door to its screen
    /// The door through which one leaves it; "": the screen beneath is the right one. It gets the mode, or the
    /// id of what was fought.
    const char* home = "";
    bool homeByFought = false;

    /// The last wave is the one to fear; where wounds stay, it is the one that is met first.
    enum class Shown { First, Last, Reached } shown = Shown::First; ///< before the battle
    Wounds wounds = Wounds::None;
    bool carriesHp = false;  ///< own heroes keep their wounds, and the fallen can't stand in the lineup
    bool showsHp = false;    ///< the list of the own heroes tells how they fare
    bool amongLords = false; ///< grade and star weigh more
    bool byPlan = true;      ///< the player's order of main skills holds, else what suits each lane
    bool again = false;      ///< its result offers to try again
    bool reports = false;    ///< and to see who did how much damage
};
/// The row of a mode; an unknown mode gives an empty one.
const ModeRow& modeRow(BattleMode mode);
/// Who may be hired for a lineup.
EmployType employTypeOf(FormationPurpose purpose);
