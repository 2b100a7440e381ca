#pragma once

#include "kit/lists/GridList.h"

/// The portraits that a lord can have, to choose one of them.
class RoleListView : public GridList {
public:
    RoleListView(Rect place, size_t perRow, std::function<void(int portrait)> chosen);
};
