#pragma once

#include "engine/world/Node.h"

class BitmapLabel;
class ScrollPage;

/// What each VIP level brings, a level a page; it opens at the player's own.
class VipView : public Node {
public:
    explicit VipView(Size size);

private:
    void showTitle(int level);
    void turn(int way);

    ScrollPage* pages_;
    BitmapLabel* title_;
    Node* back_;
    Node* on_;
};
