#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/lists/CardList.h"

/// Prizes side by side. They pop in one after another; then the player may look through them.
class PrizeListView : public CardList<Award> {
public:
    /// More than `visible` prizes reach beyond the right edge.
    PrizeListView(Rect place, size_t visible, std::vector<Award> prizes);

    /// `shown` is called when the last one is there.
    void startShow(std::function<void()> shown);

private:
    void showNext(size_t index);

    std::function<void()> shown_;
};
