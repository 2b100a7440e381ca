#pragma once

#include "kit/UIView.h"

class ItemPages;
struct Gem;

/// The collection: models, creams, and the gems that heroes wear or that wait in the bag, with a sheet beside
/// them that tells about the chosen one and leads to what can be done with it.
class GemView : public UIView {
public:
    GemView();

private:
    void refreshSoon();
    void showChosen();
    void tellOwner(const Gem& gem, bool isModel);
    void addActions(int64_t id);

    ItemPages* pages_;
    Node* sheet_;
    bool stale_ = false;
};
