#pragma once

#include "engine/Value.h"

#include <optional>
#include <string>
#include <vector>

/// Something that a guide shows or does.
struct GuideAction {
    char type = 'd'; ///< 'a' words, 'b' a place to tap, 'c' news, 'd' nothing, 'e' a choice, 'f' one to hold
    Value data = {}; ///< what the widget needs, in its order
    std::string act = {}; ///< what is done when the widget closes
    Value actParam = {};
    int time = 0;          ///< milliseconds until the next step
    bool skip = false;     ///< words with which the player may end the guide
    bool showOpen = false; ///< a place to tap where a building opens first
};

/// One lesson of the newbie guide.
struct GuideRecord {
    int id = 0;
    int prev = 0; ///< it follows that one
    std::vector<std::string> init = {};
    std::vector<std::vector<GuideAction>> process = {};
};

/// Something that the adviser says in a guided battle.
struct BattleTip {
    std::string id = {};
    int guideType = 1; ///< 1: words with a portrait; 0: a place to tap
    int picType = 0;   ///< the portrait
    int picPos = 1;    ///< 1: on the left
    std::string text = {};
    Value pos = {};    ///< {tx, ty, posType}
    Value effect = {}; ///< {xml, pic, x, y}
    std::string act = {};
    int time = 0; ///< milliseconds
    bool skip = false;
    int pt = 0; ///< for mana: lane, side, state and how much
    int direction = 0;
    std::string state = {};
    int addValue = 0;
};

/// The newbie guide's script, and which lesson is due.
///
/// The script is used up while it is played: whoever plays a lesson takes its steps out. It is whole again
/// after the next login.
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
/// Tells whoever plays the guide, by `ShowNewerEvent`.
void dispatchEvent(Trigger type, int64_t combatId = 0, int level = 0);
/// The lesson due now; nothing when there is none.
GuideRecord* choose(Trigger type, int64_t combatId = 0, int level = 0);

GuideRecord* getCon(int id);
/// The one that follows a lesson.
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
