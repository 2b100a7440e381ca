#pragma once

#include "gamedata/campaign/CombatDM.h"
#include "protocol/Listener.h"

/// How the player has done in a stage.
struct CombatRecord {
    int64_t combatId = 0;
    int star = 0;      ///< the best result, up to 3
    int count = 3;     ///< tries left today; the chapters have no limit
    int reset = 0;     ///< how often tries were bought today
    bool pass = false; ///< its chest was opened
};

/// The campaign: how far the player has come, and what fighting there costs and brings.
///
/// It has three modes, `VIEW_FOR_CHAPTER`, `VIEW_FOR_ELITE` and `VIEW_FOR_PURGATORY`. Each has a frontier, the
/// stage to be won next, and the latter two open a stage only once it is won in the mode before.
namespace CombatBO {

inline constexpr int COMBAT_RESET_TOTLE_NUM = 3; ///< tries a day

/// Applies answers; once, at the start of the program.
void connect();

/// The frontier. When all is won, it stays at the last stage.
int64_t getProgressCombatId(BattleMode mode);
/// The chapter of the chapters' frontier, and the last one that the lord's level allows.
int getProgressChapterId();
int getCurCanFightChapter();
/// The furthest stage of a chapter that can be fought; 0: none.
int64_t getLastestOpenCombatId(int chapter);

/// Nothing when the stage has no record: ordinary stages of the chapters get none.
const CombatRecord* getFightCombat(BattleMode mode, int64_t combatId);
bool hasFighted(BattleMode mode, int64_t combatId);
/// Whether it is the frontier, and not won yet.
bool combatIsNewOpen(BattleMode mode, int64_t combatId);
bool canFight(BattleMode mode, int64_t combatId);
/// Call it when a list of stages is built: the frontier moves on if it waited for the mode before.
void checkCombat(BattleMode mode);

/// Power for one fight.
int64_t combatTakeAction(BattleMode mode, int64_t combatId);
/// Pays the first share of the power, then asks for the stage's awards.
void asynBeginCombat(BattleMode mode, int64_t combatId, Listener<> done);
/// Books a victory (1 to 3 stars); what it brought is in the battle's `result`.
void asynEndCombat(BattleMode mode, int64_t combatId, int star, Listener<> done);

/// What repeated victories brought, without a fight.
struct Wipe {
    int64_t expAward = 0; ///< each time
    double coinAward = 0;
    std::vector<std::vector<Award>> prizes; ///< for each time
    std::vector<Award> extraPrizes;         ///< for all together
    bool teamUpgrade = false;
};
/// Costs a tax order or an ingot each time.
void asynWipe(BattleMode mode, int64_t combatId, int count, bool withIngots, Listener<const Wipe&> done);

/// Opens a stage's chest.
void asynGetCombatAward(BattleMode mode, int64_t combatId, Listener<const std::vector<Award>&> done);

/// What new tries cost, in ingots. Nothing when they can't be bought any more today.
std::optional<double> getResetCost(BattleMode mode, int64_t combatId);
void asynResetCombat(BattleMode mode, int64_t combatId, Listener<> done);

} // namespace CombatBO
