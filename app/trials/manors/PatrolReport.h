#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <functional>
#include <vector>

class GridList;
class Label;
class MenuButton;

/// What has happened on a patrol so far, what it has brought, and how long it lasts. Grows while it is looked
/// at.
class PatrolReport : public Node {
public:
    /// `collected`: the player wants what it has brought, which is possible at its end.
    PatrolReport(int64_t manorId, std::function<void()> collected);

private:
    void refresh();
    void showReached(size_t entries);
    void drawEvent(Node* card, size_t index) const;

    struct Event {
        int64_t patrolId;
        int64_t time; ///< seconds since midnight
    };
    int64_t manorId_;
    size_t reached_ = 0;
    std::vector<Event> events_;
    std::vector<Award> loot_;
    GridList* history_;
    GridList* bag_;
    Label* next_;
    Label* left_;
    MenuButton* collect_;
};
