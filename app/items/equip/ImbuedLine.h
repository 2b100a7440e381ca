#pragma once

#include "gamedata/items/EquipDM.h"

#include <string>

/// "+124 (180)": what an imbued line gives, and the most that one of its colour can.
std::string describeImbued(const EquipDM::Imbued& line);
Color imbuedColor(const EquipDM::Imbued& line);
