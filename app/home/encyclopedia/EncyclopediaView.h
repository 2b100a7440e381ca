#pragma once

#include "kit/UIView.h"

class TabList;

/// The game's own guide: articles for players, its heroes, its systems. A menu at the left leads to each.
class EncyclopediaView : public UIView {
public:
    EncyclopediaView();

private:
    void choseItem(size_t index);
    void addStrategies();

    TabList* menu_;
    Node* page_ = nullptr;
};
