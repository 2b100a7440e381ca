#pragma once

#include "kit/lists/CardList.h"
#include "tables/Table.h"

/// The game's systems, each with its emblem. A tap tells how it works.
class SystemIntroduceListView : public CardList<Table::Row> {
public:
    explicit SystemIntroduceListView(Rect place);
};
