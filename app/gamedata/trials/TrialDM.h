#pragma once

#include "gamedata/battle/BattleMode.h"
#include "gamedata/battle/Wave.h"
#include "gamedata/items/BagKind.h"

#include <string>
#include <vector>

/// The fights of the trial grounds, by battle mode: `VIEW_FOR_YANWU_MUREN` and `VIEW_FOR_YANWU_MEIREN`, the
/// drills of the martial field against wooden men and beauties, and `VIEW_FOR_BAGUA_GOLD` to
/// `VIEW_FOR_BAGUA_EARTH`, the trials of the five elements.
namespace TrialDM {

bool isDrill(BattleMode mode);

/// One difficulty of a fight.
struct Trial {
    int64_t id = 0; ///< 0: there is no such trial
    std::string name;
    int lordLv = 0; ///< that opens it
    int powerCost = 0;
    int64_t buffer = 0; ///< works on the battlefield
    /// What it can bring: kinds and ids.
    std::vector<Award> awards = {};
};
/// The easiest first.
std::vector<Trial> getData(BattleMode mode);
Trial getById(BattleMode mode, int64_t id);
std::vector<Wave> getFighters(BattleMode mode, int64_t id);

/// How often a day it can be won, how many seconds a fight makes the player wait for the next, and on which
/// days it is open: Monday 1 to Sunday 7.
struct Rule {
    int times = 0;
    int64_t cdTime = 0;
    std::vector<int64_t> days;
};
Rule getOpenData(BattleMode mode);
/// "一 五 六 七 "
std::string getTip(const std::vector<int64_t>& days);

/// Until the ranking of the drills starts anew, next Monday.
std::string getResetTimeText();

} // namespace TrialDM
