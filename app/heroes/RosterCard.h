#pragma once

#include "engine/world/Node.h"

/// A hero on the roster: with equipment and gems when it is the player's own, with its souls when it is still
/// to be won. A red dot tells that something can be done for it now.
class RosterCard : public Node {
public:
    explicit RosterCard(int64_t heroId);

    static constexpr Size Extent = {423, 136};

private:
    void refresh();
    void showOwn();
    void showMissing();
    void addEquipment();
    void addGems();

    int64_t heroId_;
};

/// The bed of every card, with the hero's name and kingdom; for the feeding of heroes too.
void addCardBed(Node* card, int64_t heroId);
