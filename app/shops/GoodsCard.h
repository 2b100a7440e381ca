#pragma once

#include "engine/world/Node.h"

struct ShopSlot;

/// Something on sale: its name, its picture with count and tip, and its price. Sold out, it is stamped so. It
/// is 190 wide and 194 high; a foot adds room beneath the price. It stands on its centre.
class GoodsCard : public Node {
public:
    explicit GoodsCard(const ShopSlot& slot, double foot = 0);

    /// Stamps it as sold, this very moment.
    void sell();

private:
    void cover();

    Node* item_;
};
