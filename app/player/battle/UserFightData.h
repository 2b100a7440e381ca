#pragma once

#include "engine/services/Value.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/battle/Wave.h"
#include "protocol/Lineup.h"

#include <vector>

struct FightGame;

/// Turns lineups into the fighters of a battle.
namespace UserFightData {

/// The player's side; of a replay, whoever attacked then.
std::vector<Fighter> getPlayerFighters(const FightGame& game);
SkillOrder getMySkillOrder(const FightGame& game);

using ::Wounds;
/// First the fronts of the three lanes, then the rears. A rear hero takes the place of a missing front.
std::vector<Fighter> parseFighters(const Wave& wave, Wounds wounds = Wounds::None);
/// Each is stronger beside some others.
void addBonds(Wave& wave);

/// In which order their lord lets them cast; nothing unless it is told for all three lanes.
std::optional<SkillOrder> readSkillOrder(const Value& tactic);
/// The same when they have no plan of their own.
SkillOrder getEnemySkillOrder(const Wave& wave);

/// Three waves as a gang's battle sends them: lists of 17 numbers.
std::vector<Wave> parseGangEnemyHeros(const Value& enemies);

/// The ids in a lineup, as the server wants them: a hired hero as its negative id, 0 for an empty slot.
Lineup lineupIds(FormationPurpose purpose);
/// Takes the hired hero out of what is left of a lineup; servers want it told apart.
HeroLife takeHired(FormationPurpose purpose, Lives& lives);

} // namespace UserFightData
