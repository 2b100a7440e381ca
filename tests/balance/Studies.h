#pragma once

#include "gamedata/battle/BattleMode.h"

#include <cstdint>

/// What the balance program can tell. Each prints a page of figures.
namespace Studies {

/// Each hero's share of victories in lineups drawn at random, all equally grown.
void weighHeroes(int level);
/// What order, bonds and jobs do for a lineup.
void weighTeams(int level);
/// What each stage asks of the model player.
void playCampaign(BattleMode mode);
/// From which level he wins the manors, the element trials and what he scores in the drills.
void tryTrials();
/// How an honest lord fares day by day, from his first on.
void liveAMonth(int days, uint32_t seed);
/// Writes the table of stages anew, with enemies as strong as the course of the campaign wants them; of one
/// chapter, or with 0 of all.
void settleCampaign(BattleMode mode, int chapter);

} // namespace Studies
