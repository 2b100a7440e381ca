#pragma once

/// The floors of the monster tower.
namespace TowerDM {

inline constexpr int Floors = 15;

/// What passing a floor brings a lord of some level, with the player's VIP privilege.
struct Gain {
    double coin = 0;
    double currency = 0; ///< tower coins
};
Gain getData(int floor, int lordLv);

} // namespace TowerDM
