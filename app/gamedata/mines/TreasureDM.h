#pragma once

#include "gamedata/items/BagKind.h"

#include <string>

/// A kind of treasure mine.
struct Ore {
    enum Type : int { Coin = 1, Exp = 2, Ingot = 3 };
    int64_t oreId = 0;
    int type = Coin;
    std::string name;
    int guard = 1;      ///< posts to defend, up to 3
    Award perHour = {}; ///< with six heroes on a post
};

/// The rules of the treasure mines that need nobody's state.
namespace TreasureDM {

inline constexpr int MAX_DEFEND_COUNT = 3;
inline constexpr int FIND_MAX_COUNT = 42;  ///< searches a day
inline constexpr int64_t FIGHT_TIME = 600; ///< seconds to take a mine, from the first attack
inline constexpr int64_t MINING_TIME = 28800;
inline constexpr int64_t PROTECT_TIME = 600; ///< in which a taken mine must be garrisoned

/// Nothing for an unknown kind.
const Ore* getOreRecordByOreId(int64_t oreId);
/// What so many heroes on a post bring in an hour.
double getFactSpeed(const Ore& ore, size_t heroes);
/// What is kept of a yield when its post is given up.
double getMyRetreatTopup(double topup);
/// Coins for the n-th search of the day.
double getCost(int n);

/// "约7小时30分钟后开采完"
std::string getRemainTimeDesp(int64_t seconds);
/// "9分钟59秒后结束战斗"
std::string getFightRemainTimeDesp(int64_t seconds);
/// The name of a server, without its number.
std::string getZoneName(int64_t serverId);

// Pictures.
std::string getInfo(const Ore& ore);
std::string getChatIcon(const Ore& ore);
/// In the row of all mines, larger when selected.
std::string getFileName(const Ore& ore, bool selected);
/// Marks a mine there that isn't taken yet.
std::string getSearchMark(bool selected);
/// Of what it yields, with the scale that suits it.
struct Icon {
    std::string path;
    double scale;
};
Icon getYieldIcon(const Ore& ore);

/// What the analytics service calls a kind.
const char* getTKGameType(const Ore& ore);

} // namespace TreasureDM
