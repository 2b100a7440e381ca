#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/lists/CardList.h"

#include <vector>

/// Stacks of the bag to take from, one by one, while nothing is settled yet. What is used up leaves the list
/// until something is put back.
class StockList : public CardList<Award> {
public:
    StockList(Rect place, std::vector<Award> stacks, std::function<void(const Award& stack)> tapped);

    /// Puts so many back; takes them with a negative count.
    void add(int64_t id, double count);
    /// All of them, with what is left of each.
    const std::vector<Award>& stacks() const { return stacks_; }

private:
    void showLeft();

    std::vector<Award> stacks_;
    /// Whose count has just changed.
    int64_t changed_ = 0;
};

/// A sheet of gems to choose from, under its heading.
StockList* addStock(Node* sheet, std::vector<Award> gems, std::function<void(const Award& gem)> tapped);
