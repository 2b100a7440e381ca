#pragma once

#include "gamedata/battle/Wave.h"
#include "tables/Table.h"

#include <vector>

/// The game's own lineups, as its tables write them: lists of [slot, hero, star, attack, hit points], the last
/// two in percent, at the row's `monsterLv` and `equipQuality`.
namespace EnemyDM {

/// Of two entries for a slot the first counts. An unknown hero leaves its slot empty.
Wave readGroup(const Table::Row& row, const char* column);
/// All of a row's `group1` to `group3` that have an entry; `prefix` "s" reads `sgroup1` and so on.
std::vector<Wave> readGroups(const Table::Row& row, const std::string& prefix = "");

/// How well an enemy masters one of its skills.
int getSkillLevel(int quality, int index, int heroLv);

} // namespace EnemyDM
