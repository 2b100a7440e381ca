#pragma once

#include "gamedata/battle/BattleMode.h"

#include <cstdint>

/// How the player has done in a stage.
struct CombatRecord {
    int64_t combatId = 0;
    int star = 0;      ///< the best result, up to 3
    int count = 3;     ///< tries left today; the chapters have no limit
    int reset = 0;     ///< how often tries were bought today
    bool pass = false; ///< its chest was opened
};

/// How far the player has come in the campaign.
///
/// It has three modes, `VIEW_FOR_CHAPTER`, `VIEW_FOR_ELITE` and `VIEW_FOR_PURGATORY`. Each has a frontier, the
/// stage to be won next; the latter two reach a stage only once it is won in the mode before.
namespace CombatProgress {

inline constexpr int COMBAT_RESET_TOTLE_NUM = 3; ///< tries a day

/// Applies answers; once, at the start of the program.
void connect();
/// Once the account was loaded, which knows the last stage won in each mode: the frontier is the one after it.
void findFrontiers();

/// The frontier. When all is won, it stays at the last stage.
int64_t getProgressCombatId(BattleMode mode);
/// The chapter in which the chapters' frontier lies, and the last one that the lord's level allows.
int getProgressChapterId();
int getCurCanFightChapter();
/// The furthest stage of a chapter that can be fought; 0: none.
int64_t getLastestOpenCombatId(int chapter);

/// Nothing for a stage without a record: the ordinary stages of the chapters get none.
const CombatRecord* getFightCombat(BattleMode mode, int64_t combatId);
bool hasFighted(BattleMode mode, int64_t combatId);
/// Whether it is the frontier, and not won yet.
bool combatIsNewOpen(BattleMode mode, int64_t combatId);
bool canFight(BattleMode mode, int64_t combatId);
/// For whoever builds a list of stages: moves the frontier on if it has waited for the mode before.
void checkCombat(BattleMode mode);
/// For a stage's dialog: the record, which a new elite stage gets here.
const CombatRecord* openNewFight(BattleMode mode, int64_t combatId);

// For the rules of fights. Without a record, the last three change nothing.

/// With 1 to 3 stars.
void passCombat(BattleMode mode, int64_t combatId, int star);
void spendTries(BattleMode mode, int64_t combatId, int count);
void resetFightCombat(BattleMode mode, int64_t combatId);
void receiveCombatAward(BattleMode mode, int64_t combatId);

} // namespace CombatProgress
