#pragma once

#include "gamedata/items/BagKind.h"
#include "kit/UIView.h"

class ItemPages;

/// The bag: materials, souls, consumables and pieces, with a sheet beside them that tells about the chosen one
/// and leads to what can be done with it.
class BagView : public UIView {
public:
    BagView();

private:
    /// Many stacks may change at once; they are shown together.
    void refreshSoon();
    void showChosen();
    void addActions(const Award& item);
    void act(const Award& item);

    ItemPages* pages_;
    Node* sheet_;
    bool stale_ = false;
};
