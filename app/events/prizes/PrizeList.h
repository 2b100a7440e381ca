#pragma once

#include "kit/lists/CardList.h"
#include "player/events/ServerActivityBO.h"

/// An event's prizes, each with what it takes, what it gives and the button that claims it: in rows, or in a
/// horizontal list on cards.
class PrizeList : public CardList<ServerActivityPrize> {
public:
    PrizeList(Rect place, const ServerActivity& event);

    /// The same event, with what has changed.
    void follow(const ServerActivity& event);

private:
    void draw(Node* card, const ServerActivityPrize& prize);
    void claim(int64_t key);

    ServerActivity event_;
};
