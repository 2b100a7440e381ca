#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <optional>

class RichLabel;

/// What an item is, to stand on paper: its picture, its name, how many the player holds, and what one sells
/// for. It follows the bag. Its position is its upper left corner.
class ItemSummary : public Node {
public:
    /// `count` stands for one that is not in the bag, such as a gem that a hero wears.
    ItemSummary(BagKind kind, int64_t id, std::optional<double> count = {});

    /// Tells the price also when it is 0; or never, where nobody thinks of selling.
    void showPrice();
    void hidePrice();

    static constexpr Size Extent = {310, 112};

private:
    void show();

    BagKind kind_;
    int64_t id_;
    std::optional<double> count_;
    /// Absent: it is told of what is for sale.
    std::optional<bool> priced_;
    RichLabel* lines_ = nullptr;
};
