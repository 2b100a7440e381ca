#pragma once

#include "kit/lists/ItemPagesView.h"

/// The bag: materials, souls, consumables and pieces, to be used, put together and sold.
class BagView : public ItemPagesView {
public:
    BagView();

private:
    void tellAbout(const Award& item) override;
    void addActions(const Award& item);
    void act(const Award& item);
};
