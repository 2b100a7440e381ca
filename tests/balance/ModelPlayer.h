#pragma once

#include "gamedata/campaign/CombatDM.h"
#include "gamedata/heroes/HeroKind.h"
#include "tests/battle/Lineups.h"

#include <random>

/// An ordinary player, who comes every day and spends little money. All that fights in the game is weighed
/// against what he has when it comes up.
namespace ModelPlayer {

/// By slot: three fronts, then their rears.
using Slots = std::array<int64_t, 6>;
/// Any six heroes, each in the row that it is made for. Those asked for are among them.
Slots drawTeam(std::mt19937& random, const std::vector<int64_t>& wanted = {});

/// How far his heroes have come at their level.
Grown grownAt(int level);

/// Whom he leads into a battle: the seed decides what he has drawn. He knows where each hero belongs, and
/// leaves at home whom a battle doesn't suit.
std::vector<Fighter> lineup(
    int level, uint32_t seed,
    const std::function<bool(const HeroKind&)>& suits = [](const HeroKind&) { return true; });
/// The same while he conquers the first chapter: he has few heroes, and not all slots of the lineup.
std::vector<Fighter> beginnersLineup(int stagesWon, int level, uint32_t seed);

/// His heroes' level when he first meets a stage. Elite stages wait for the chapter's, purgatory for both.
int levelAt(BattleMode mode, const Combat& stage);
/// A stage against him, at that level or some levels before it. When he loses, that counts as all hit points
/// lost.
Lineups::Outcome fightStage(BattleMode mode, const Combat& stage, uint32_t seed, int early = 0);
/// With other enemies than the stage has.
Lineups::Outcome fight(BattleMode mode, const Combat& stage, const std::vector<Wave>& enemies, uint32_t seed,
                       int early = 0);

} // namespace ModelPlayer
