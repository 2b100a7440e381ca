#pragma once

#include "gamedata/items/BagKind.h"
#include "player/tasks/GetDayActive.h"

#include <string>

/// What the daily board tells of a goal, and the way to where it is worked on.
namespace ActivityDM {

std::string getActivityName(const DayActive& goal);
/// With how far the player is: "完成普通副本3/10次".
std::string getActivityDesc(const DayActive& goal);
std::vector<Award> getActivityPrize(const DayActive& goal);

bool hasGotoButton(int type);
void directeGoto(int type);

} // namespace ActivityDM
