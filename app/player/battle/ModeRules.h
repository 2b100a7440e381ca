#pragma once

#include "gamedata/battle/BattleMode.h"
#include "player/battle/Fight.h"
#include "protocol/Listener.h"

/// What is particular to each kind of battle, a row each: how it is prepared, what it costs, how it begins.
namespace ModeRules {

/// Fills in a new battle's enemies, and what else its mode has. Tables tell it, or the answers that a battle's
/// screens have asked for before.
void enter(FightGame& game);
/// Power for one fight.
int64_t getPowerCost(const FightGame& game);
/// Asks the server to let it begin. `refused` hears when others were faster.
void begin(const Fight& game, Listener<> done, Listener<> refused);

/// What an own hero has left from earlier fights of that kind; absent: unhurt.
std::optional<int64_t> getHeroHp(FormationPurpose purpose, int64_t heroId);

} // namespace ModeRules
