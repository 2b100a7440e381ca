#pragma once

#include "engine/services/Value.h"
#include "kit/lists/GridList.h"

/// Saved accounts to pick from, each with a button to forget it.
class AccountListView : public GridList {
public:
    using Picked = std::function<void(const Value& account)>;
    AccountListView(Rect place, std::vector<Value> accounts, Picked picked, Picked forgotten);
};
