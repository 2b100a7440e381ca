#pragma once

#include "kit/lists/ListView.h"
#include "player/BagBO.h"

#include <utility>

/// The tower from its foot up: a chest on each floor, and its guard as long as he stands. A few floors above
/// the present one the clouds begin.
class MosterTowerListView : public ListView {
public:
    /// `chosen` is told the floor that was tapped; 0: a tap on none.
    MosterTowerListView(Rect area, std::function<void(int floor)> chosen);
    /// Whether the player has come elsewhere since it was drawn.
    bool isOutdated() const;

private:
    /// So many floors above the present one can be seen.
    void build(int ahead);
    void addFloor(int floor, int status);
    void addMark(int floor);
    void tap(int floor);
    void openBox(int floor, const Granted& content);
    /// Brings a floor into sight, with more of what lies above it than beneath.
    void showFloor(int floor, bool animated);
    Vec2 pointOf(int floor) const;

    std::function<void(int)> chosen_;
    std::pair<int, int> drawn_; ///< the floor, and what is on it
    Cell* tower_ = nullptr;
    std::vector<Node*> boxes_;
    Node* mark_ = nullptr;
};
