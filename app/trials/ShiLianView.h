#pragma once

#include "kit/UIView.h"
#include "player/HomeBO.h"

#include <utility>
#include <vector>

/// The hub of the four daily trials: a card for each, with what it gives today.
class ShiLianView : public UIView {
public:
    ShiLianView();

private:
    Node* addCard(HomeTag tag);
    void showDoubles();

    std::vector<std::pair<DoubleReward, Node*>> doubles_;
};
