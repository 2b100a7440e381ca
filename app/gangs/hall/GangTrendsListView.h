#pragma once

#include "kit/lists/CardList.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// What has happened in the player's gang, newest first.
class GangTrendsListView : public CardList<GangTrend> {
public:
    explicit GangTrendsListView(Rect place);

    /// Asks the server for it.
    void load(Listener<> done);
};
