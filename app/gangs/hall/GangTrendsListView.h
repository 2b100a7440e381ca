#pragma once

#include "kit/lists/GridList.h"

/// What has happened in the player's gang, newest first.
class GangTrendsListView : public GridList {
public:
    explicit GangTrendsListView(Rect place);

    /// Asks the server for it.
    void load();
};
