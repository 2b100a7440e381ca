#pragma once

#include "engine/world/Node.h"

/// Three packs of gifts that Christmas coupons buy.
class ChristmasGiftView : public Node {
public:
    static constexpr Size Extent = {756, 440};
    ChristmasGiftView();

private:
    void show();
    void addGift(size_t index);

    Node* content_;
};
