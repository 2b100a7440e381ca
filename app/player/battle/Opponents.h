#pragma once

#include "player/battle/FightGameBO.h"

/// Who waits on the other side of a battle, and what is known of earlier fights there. Tables tell it, or the
/// answers that a battle's screens have asked for before.
namespace Opponents {

/// Fills in a prepared battle's enemies, and what else its mode has.
void enter(FightGame& game);

/// What an own hero has left from earlier fights of that kind; absent: unhurt.
std::optional<int64_t> getHeroHp(FormationPurpose purpose, int64_t heroId);

} // namespace Opponents
