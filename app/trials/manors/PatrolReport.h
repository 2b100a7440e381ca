#pragma once

#include "engine/world/Node.h"
#include "gamedata/items/BagKind.h"

#include <functional>
#include <vector>

template<class T>
class CardList;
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

    struct Event {
        int64_t patrolId;
        int64_t time; ///< seconds since midnight
    };
    void drawEvent(Node* card, const Event& event) const;

    int64_t manorId_;
    size_t reached_ = 0;
    CardList<Event>* history_;
    CardList<Award>* bag_;
    Label* next_;
    Label* left_;
    MenuButton* collect_;
};
