#pragma once

#include "kit/UIView.h"
#include "player/HomeBO.h"

/// The hub of the four daily trials: a card for each, with what it gives today.
class ShiLianView : public UIView {
public:
    ShiLianView();

private:
    Node* addCard(HomeTag tag);
};
