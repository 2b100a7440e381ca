#pragma once

#include "gamedata/battle/Formation.h"

#include <array>
#include <vector>

/// What the battle simulator fights with: for each side every hero, set up at will, and a lineup of them. All
/// is kept on this device, apart from the player's own heroes.
namespace TestData {

enum Side : int { PLAYER_HERO = 1, ENEMY_HERO = 2 };

/// From here on they are figures of the enemy, without bonds.
inline constexpr int64_t FirstEnemy = 1000;

/// Reads what was kept. Each time that the simulator opens.
void init();

const std::vector<HeroTable>& getAllHeros(Side side);
/// Nothing for who takes no part.
const HeroTable* getHeroById(Side side, int64_t heroId);

/// The lineup, with the heroes as they are set up now.
FightList getFightList(Side side);
/// Slots count from 1; hero 0 empties one.
void setHeroAtIndex(Side side, int slot, int64_t heroId);
/// The first slot that the hero stands in, or 0.
int findHeroInList(Side side, int64_t heroId);
bool writeFightList();

/// How one hero is set up, in the order in which the files have it.
enum Column : size_t {
    Id,
    Level,
    Star,
    Skill, ///< the first of four
    GemSkill = Skill + 4,
    Equip,                    ///< the first of four
    ShenBing = Equip + 4,     ///< the divine weapon
    GemQuality,               ///< of the first of three gems; 0 for none
    GemStar = GemQuality + 3, ///< the same
    Destiny = GemStar + 3,
    Columns
};
using HeroCfg = std::array<int64_t, Columns>;
HeroCfg getHeroCfg(const HeroTable& hero);

/// As it was written last; empty when it never was.
std::vector<HeroCfg> readAllHeroCfg(Side side);
/// Sets up the heroes of a side, and keeps that.
bool writeAllHeroCfg(const std::vector<HeroCfg>& rows, Side side);

/// Whether bonds count. Like the strategy, as long as the program runs.
inline bool FIGHT_WITH_COOPERATE = false;

enum Strategy : int { FIGHT_STRATEGY_1 = 1, FIGHT_STRATEGY_2, FIGHT_STRATEGY_3 };
inline Strategy m_fightStrategy = FIGHT_STRATEGY_1;

} // namespace TestData
