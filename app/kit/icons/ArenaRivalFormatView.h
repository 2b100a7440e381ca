#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/Formation.h"

/// A lineup as six heads: the fronts of the three lanes at the right, their rears at the left. 300 units wide
/// and 290 high, it stands on its centre.
class ArenaRivalFormatView : public Node {
public:
    explicit ArenaRivalFormatView(const FightList& heroes);
};
