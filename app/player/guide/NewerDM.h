#pragma once

#include "player/guide/GuideScript.h"

/// Which lesson of the newbie guide is due, and what the first stages open.
///
/// The script (`GuideScript`) is used up while it is played: whoever plays a lesson takes its steps out. It is
/// whole again after the next login.
namespace NewerDM {

/// What may start a lesson.
enum Trigger : int {
    TRIGGER_TYPE_GAMESTART = 1,
    TRIGGER_TYPE_LEVELUP = 2,
    TRIGGER_TYPE_UPGRADESTAR = 3,
    TRIGGER_TYPE_COMBATEND = 4,
    TRIGGER_TYPE_PROMOTEEQUIP = 5,
    TRIGGER_TYPE_DAYACTIVE = 6,
    TRIGGER_TYPE_CAPTURE = 8,
};
/// Makes the script whole, for an opening that is entered twice: the login's answer may come twice.
void beginAnew();
/// Tells whoever plays the guide, by `ShowNewerEvent`.
void dispatchEvent(Trigger type, int64_t combatId = 0, int level = 0);
/// The lesson due now; nothing when there is none.
GuideRecord* choose(Trigger type, int64_t combatId = 0, int level = 0);

/// Whether the player is so new that the story opens before he comes to the town.
bool isOpeningDue();

GuideRecord* getCon(int id);
/// The next due of those that follow a lesson.
GuideRecord* getNow(int id);

/// The steps of a guided battle's phase, counted from 1; nothing when the battle has no such phase.
std::vector<BattleTip>* getPhase(int battle, int phase);

/// What the first stages open, one after another.
bool isPositionOpen(int slot); ///< of a lineup, 1 to 6
bool autoCombat();
bool showBattlePause();
bool combatTaxOpen(); ///< sweeping
bool eliteisOpen();
/// Whether a stage's result offers to fight again: not while a lesson waits there.
bool showReturnBtn(int64_t combatId);

/// What this device remembers: markers such as "dayNewer400".
bool hasMarker(const std::string& marker);
void writefile(const std::string& prefix, int id);

} // namespace NewerDM
