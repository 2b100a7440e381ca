#pragma once

#include "kit/lists/CardList.h"
#include "player/events/ServerActivityBO.h"

/// An event's prizes, each with what it takes, what it gives and the button that claims it: in rows, or in a
/// horizontal list on cards.
class PrizeList : public CardList<ServerActivityPrize> {
public:
    explicit PrizeList(Rect place, Direction direction = DIRECTION_VERTICAL);

    /// At first it opens at the prize that can be claimed, then it stays where it was scrolled to.
    void show(const ServerActivity& event);
    /// Only what a plan brings, with nothing to claim.
    void showPlan(const ServerActivity& event, int plan);

private:
    void draw(Node* card, const ServerActivityPrize& prize);

    ServerActivity event_;
    bool claims_ = false;
};
