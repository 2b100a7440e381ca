#pragma once

#include "engine/services/Value.h"
#include "kit/lists/CardList.h"

/// Saved accounts to pick from, each with a button to forget it.
class AccountListView : public CardList<Value> {
public:
    using Picked = std::function<void(const Value& account)>;
    AccountListView(Rect place, std::vector<Value> accounts, Picked picked, Picked forgotten);
};
