#pragma once

#include "kit/lists/CardList.h"
#include "player/gangs/Gang.h"
#include "protocol/Listener.h"

/// Who wants to join the player's gang. A tap leads to the decision.
class GangApplyListView : public CardList<GangApplicant> {
public:
    explicit GangApplyListView(Rect place);

    /// Asks the server for them.
    void load(Listener<> done = {});
};
