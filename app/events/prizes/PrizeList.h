#pragma once

#include "kit/lists/CardList.h"
#include "player/events/ServerActivityBO.h"

/// An event's prizes, each with what it takes, what it gives and the button that claims it: in rows, or in a
/// horizontal list on cards.
class PrizeList : public CardList<ServerActivityPrize> {
public:
    PrizeList(Rect place, int64_t activityId);
    void show(const ServerActivity& event);

private:
    void draw(Node* card, const ServerActivityPrize& prize);

    ServerActivity event_;
};
