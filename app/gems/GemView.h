#pragma once

#include "kit/lists/ItemPagesView.h"

struct Gem;

/// The collection: models, creams, and the gems that heroes wear or that wait in the bag.
class GemView : public ItemPagesView {
public:
    GemView();

private:
    void tellAbout(const Award& item) override;
    void tellOwner(const Gem& gem, bool isModel);
    void addActions(int64_t id);
};
