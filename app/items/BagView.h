#pragma once

#include "gamedata/BagKind.h"
#include "kit/UIView.h"

#include <array>
#include <vector>

class GridList;
class MultiPageView;

/// The bag: materials, souls, consumables and pieces, with a sheet beside them that tells about the chosen one
/// and leads to what can be done with it.
class BagView : public UIView {
public:
    BagView();

private:
    enum Tab { All, Materials, Souls, Consumables, Pieces, Tabs };
    using Items = std::vector<Award>;

    static std::array<Items, Tabs> readBag();
    void fillPage(Node* page, size_t tab);
    /// Many stacks may change at once; they are shown together.
    void refreshSoon();
    void refresh();
    void showChosen();
    const Award* chosen() const;
    void addActions(const Award& item);
    void act(const Award& item);

    std::array<Items, Tabs> items_;
    std::array<GridList*, Tabs> grids_ = {};
    MultiPageView* pages_;
    Node* sheet_;
    bool stale_ = false;
};
