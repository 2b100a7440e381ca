#pragma once

#include "gamedata/heroes/Hero.h"

#include <string>
#include <vector>

/// What skills do, in numbers: the tables tell from which formula each line of a skill is counted.
namespace SkillTip {

/// Skills 1 to 5 of a hero at their present levels. Closed ones tell nothing.
std::vector<std::string> getTipText(const HeroTable& hero, int index, bool open);
/// What the last level of a skill has brought; some lines may be empty.
std::vector<std::string> getGains(int64_t skillId, int index, int level);

} // namespace SkillTip
