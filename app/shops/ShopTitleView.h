#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

/// How much the player has of a currency that only some shops take, at the top of the screen.
class ShopTitleView : public Node {
public:
    explicit ShopTitleView(BagKind currency);
};
