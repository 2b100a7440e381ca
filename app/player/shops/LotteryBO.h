#pragma once

#include "gamedata/items/BagKind.h"
#include "protocol/Listener.h"

/// Recruiting by luck. How many draws are free is in `player/shops/RecruitInfo.h`, the heroes of the week and
/// of the day are in `gamedata/LotteryDM.h`.
namespace LotteryBO {

/// Applies answers; once, at the start of the program.
void connect();

enum class Kind : int { Coin = 1, Ingot = 2, HotHero = 3 };

struct Drawn {
    std::vector<Award> awards = {};
    std::vector<int64_t> convert = {}; ///< heroes whom the player had already: they came as souls
};

/// What one or ten draws cost when they aren't free.
double getPrice(Kind kind, int times);
/// What they cost now; 0: free.
double getCost(Kind kind, int times);
BagKind getCurrency(Kind kind);
/// Pays for one or ten draws and books what came. The hot hero is drawn one at a time.
void asynDoLottery(Kind kind, int times, Listener<const Drawn&> done);

} // namespace LotteryBO
