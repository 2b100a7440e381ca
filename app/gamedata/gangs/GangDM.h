#pragma once

#include "engine/services/Value.h"
#include "gamedata/battle/Wave.h"
#include "gamedata/items/BagKind.h"

#include <string>
#include <vector>

/// Who has a say in a gang.
enum GangOffice : int { OFFICIAL_NONE = 0, OFFICIAL_MEMBER = 1, OFFICIAL_ELDER = 2, OFFICIAL_MASTER = 3 };

/// What the game's tables tell of gangs.
namespace GangDM {

inline constexpr double creatCost = 1000; ///< ingots for a new gang
inline constexpr int MAX_MEMBERS = 50;
inline constexpr int ACTIVE_MAX_DAY = 600; ///< points that a member can earn the gang in a day

struct Level {
    int level = 1;
    std::string name;   ///< the number; the last level says so
    int64_t exp = 0;    ///< within the level
    int64_t maxExp = 0; ///< that end it; 0: it is the last
};
Level getLevelObject(int64_t partyExp);

/// Paying respect to a higher lord.
struct Worship {
    double coin = 0;
    double ingot = 0;
    int64_t power = 0; ///< for the player
};
/// There are three types.
Worship getWorship(int type);

/// A gift to the whole gang.
struct Contribute {
    double cost = 0;
    bool inCoins = false; ///< else in ingots
    int64_t partyExp = 0; ///< for the gang
    int64_t power = 0;    ///< for the player, as are the awards
    std::vector<Award> awards = {};
};
/// There are three types.
Contribute getContribute(int type);

/// A line of the gang's news.
std::string getTrends(int type, const Value::List& params);

/// Who makes off with grain, and the bosses that a gang can call.
struct Monster {
    enum Type : int { Thief = 1, Boss = 2 };
    int64_t captureId = 0;
    int type = 0;
    std::string name;
    std::vector<Award> passAward; ///< for beating a thief
    std::vector<Award> bossAward; ///< shared out when a boss has fallen
    int openLevel = 0;            ///< of the gang
    int64_t disappear = 0;        ///< seconds that a called boss stays
};
/// Nothing for an unknown one.
const Monster* getCaptureById(int64_t captureId);
/// In the order of their ids.
std::vector<const Monster*> getCaptureByType(Monster::Type type);
std::vector<Wave> getFighters(int64_t captureId);

} // namespace GangDM
