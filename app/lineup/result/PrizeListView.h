#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/lists/GridList.h"

/// Prizes side by side. They pop in one after another; then the player may look through them.
class PrizeListView : public GridList {
public:
    /// More than `visible` prizes reach beyond the right edge.
    PrizeListView(Rect place, size_t visible, std::vector<Award> prizes);

    /// `shown` is called when the last one is there.
    void startShow(std::function<void()> shown);

private:
    void draw(Node* card, size_t index);
    void showNext(size_t index);

    std::vector<Award> prizes_;
    std::vector<Node*> views_;
    std::function<void()> shown_;
};
