#pragma once

/// Coins, power and skill points bought with ingots: some times a day, each time dearer.
namespace IngotBuy {

/// Applies answers; once, at the start of the program.
void connect();

enum InfoType : int { INFO_TYPE_COIN = 1, INFO_TYPE_ACTION = 2, INFO_TYPE_SKILL_POINT = 3 };
struct Info {
    int times = 0;    ///< purchases left today
    int buyCount = 1; ///< the next one is the n-th of the day
    double cost = 0;  ///< of the next one, in ingots
    bool operator==(const Info&) const = default;
};
Info getInfo(InfoType type);
/// Whether the server has told of them.
bool isKnown(InfoType type);
/// How much the last purchase of coins or power brought.
double getDelta();

} // namespace IngotBuy
