#pragma once

#include "engine/services/Nth.h"
#include "engine/world/Node.h"
#include "gamedata/battle/Formation.h"

class StandingHero;

/// One side of the parade ground: six footplates in three rows, the fronts towards the other side, and who
/// stands on them. Slots 1 to 3 are the fronts of the three lanes, from the far one to the near one, 4 to 6
/// their rears. In the ring there are five, side by side.
class FormatView : public Node {
public:
    enum Direction { FORMAT_DIRECTION_RIGHT = 1, FORMAT_DIRECTION_LEFT = 2 }; ///< where they look
    enum class Ground { Parade, Ring };
    explicit FormatView(Direction direction, Ground ground = Ground::Parade);
    int slotCount() const { return ground_ == Ground::Parade ? SLOTS : 5; }

    bool hasMember() const { return getFightMemberNum() > 0; }
    int getFightMemberNum() const;

    /// The energy of the three lanes, beside their fronts.
    void showPositionMp(const ByLane<int64_t>& energies);
    /// Chains and a lock on a slot that the player can't use yet.
    void showLock(int slot);

protected:
    /// Where a slot's hero puts its feet, how large it is from here, and what it hides.
    struct Spot {
        Vec2 foot;
        double scale;
        int order;
    };
    Spot spotOf(int slot) const;
    StandingHero* putHero(int slot, const HeroTable& hero);
    /// Nothing in an empty slot.
    StandingHero* getPositionHeadAtIndex(int slot) const { return nth(heroes_, slot); }
    /// What stands in one slot is said to stand in the other. Nobody moves by it.
    void exchangePositionTable(int slot, int other);
    /// Empties a slot. Who stood there is given back, still in sight.
    StandingHero* clearPositionTable(int slot);
    /// Whether a slot is touched, at its hero or else at its plate. One who is carried about stands in no slot.
    bool isAt(int slot, Vec2 screenPoint, int carried = 0) const;
    /// The slot that is touched; 0 for none.
    int slotAt(Vec2 screenPoint, int carried = 0) const;
    Node* getPositionBgAtIndex(int slot) const { return nth(plates_, slot); }

private:
    Direction direction_;
    Ground ground_;
    BySlot<Node*> plates_ = {};
    BySlot<StandingHero*> heroes_ = {};
};
