#pragma once

#include "gamedata/battle/Wave.h"
#include "lineup/ground/FormatView.h"

/// The five opponents in the ring. Who they are shows only when they come to fight.
class RingEnemyShowView : public FormatView {
public:
    explicit RingEnemyShowView(const Wave& enemies);
};

namespace RingEnemies {

/// The one who fights next; nothing when there is none.
const HeroTable* current(const Wave& enemies);
/// The first one stays hidden until the duel.
bool isCurrentKnown(const Wave& enemies);

} // namespace RingEnemies
