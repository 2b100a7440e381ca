#pragma once

#include "gamedata/items/BagKind.h"

/// What recruiting offers for a short time, as the server told it last.
namespace LotteryDM {

/// The hero of the week; 0: none.
int64_t getWeekHot();
std::vector<Award> getTodayHots();

} // namespace LotteryDM
