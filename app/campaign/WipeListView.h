#pragma once

#include "kit/lists/ListView.h"
#include "player/campaign/CombatBO.h"

/// What sweeps brought: a row for each, a closing one, and what came for all of them together. The rows come
/// one by one; once the closing one is there, the list can be scrolled.
class WipeListView : public ListView {
public:
    WipeListView(Rect place, const CombatBO::Wipe& wipe);
    void start();

private:
    void showNext();
    void scrollToNewest();

    CombatBO::Wipe wipe_;
    size_t shown_ = 0;
};
