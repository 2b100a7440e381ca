#pragma once

#include "gamedata/battle/BattleMode.h"
#include "player/BagBO.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

#include <optional>
#include <vector>

/// What fighting in the campaign costs and brings, in the modes `VIEW_FOR_CHAPTER`, `VIEW_FOR_ELITE` and
/// `VIEW_FOR_PURGATORY`. How far the player has come is in `CombatProgress.h`.
namespace CombatBO {

/// Applies answers; once, at the start of the program.
void connect();

/// Power for one fight.
int64_t combatTakeAction(BattleMode mode, int64_t combatId);
/// Begins a prepared battle, which takes the first share of the power, and learns what the stage will bring.
void asynBeginCombat(const Fight& game, Listener<> done);
/// Reports it with its stars; 0: lost. What a victory brought is in the battle's `result`.
void asynEndCombat(const Fight& game, int star, Listener<> done);

/// What victories brought that were repeated without a fight.
struct Wipe {
    int64_t expAward = 0; ///< each time
    double coinAward = 0;
    std::vector<std::vector<Award>> prizes = {}; ///< for each time
    std::vector<Award> extraPrizes = {};         ///< for all together
    Granted news = {}; ///< the heroes among them, and whether the lord has reached a new level
};
/// Costs power and as many tax orders, or ingots when there are too few orders; ask the player first.
void asynWipe(BattleMode mode, int64_t combatId, int count, Listener<const Wipe&> done);

/// Opens a stage's chest.
void asynGetCombatAward(BattleMode mode, int64_t combatId, Listener<const Granted&> done);

/// What new tries cost, in ingots.
double getResetCost(BattleMode mode, int64_t combatId);
void asynResetCombat(BattleMode mode, int64_t combatId, Listener<> done);

} // namespace CombatBO
