#pragma once

#include "kit/lists/GridList.h"

/// Who wants to join the player's gang. A tap leads to the decision.
class GangApplyListView : public GridList {
public:
    explicit GangApplyListView(Rect place);

    /// Asks the server for them.
    void load();

private:
    void show();
    static void openApplicant(size_t index);
};
