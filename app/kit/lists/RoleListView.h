#pragma once

#include "kit/lists/CardList.h"

/// The portraits that a lord can have, to choose one of them.
class RoleListView : public CardList<int> {
public:
    RoleListView(Rect place, size_t perRow, std::function<void(int portrait)> chosen);
};
