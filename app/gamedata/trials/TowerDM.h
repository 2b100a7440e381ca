#pragma once

#include "gamedata/VipDM.h"

/// The floors of the monster tower.
namespace TowerDM {

inline constexpr int Floors = 15;

/// What passing a floor brings a lord of some level. VIP lords get some percent more; by default the player's.
struct Gain {
    double coin = 0;
    double currency = 0; ///< tower coins
};
Gain getData(int floor, int lordLv, int64_t towerGain = VipDM::privilege("towerGain"));

} // namespace TowerDM
