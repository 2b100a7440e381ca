#pragma once

#include "engine/world/Node.h"
#include "gamedata/battle/Formation.h"

#include <map>

/// Who has dealt how much damage: both lineups side by side, with a bar for each place.
class BalanceReportView : public Node {
public:
    /// Damage by slot, from 1; all bars share one scale.
    using Damage = std::map<int, double>;
    struct Side {
        FightList heroes;
        Damage damage;
    };
    /// `attacked` tells that the player is the one on the right.
    BalanceReportView(const Side& left, const Side& right, bool attacked = false);

private:
    void addSide(const Side& side, bool onLeft, bool mine, double most);
};
