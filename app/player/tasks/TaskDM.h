#pragma once

#include "gamedata/items/BagKind.h"
#include "player/tasks/GetAllTask.h"

#include <string>

/// What the task screen tells of a main task.
namespace TaskDM {

std::string getName(const MainTask& task);
/// With how far the player is: "主公等级达到12/15级".
std::string getDesc(const MainTask& task);
std::vector<Award> getPrize(const MainTask& task);
/// Its picture.
std::string getView(const MainTask& task);

} // namespace TaskDM
