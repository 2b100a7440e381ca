#pragma once

#include "kit/lists/GridList.h"

/// The game's systems, each with its emblem. A tap tells how it works.
class SystemIntroduceListView : public GridList {
public:
    explicit SystemIntroduceListView(Rect place);
};
