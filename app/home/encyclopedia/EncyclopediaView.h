#pragma once

#include "kit/UIView.h"

class GridList;

/// The game's own guide: articles for players, its heroes, its systems. A menu at the left leads to each.
class EncyclopediaView : public UIView {
public:
    EncyclopediaView();

private:
    void choseItem(size_t index);

    GridList* menu_;
    size_t chosen_ = 0;
    Node* page_ = nullptr;
};
