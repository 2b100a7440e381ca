#pragma once

#include "kit/lists/GridList.h"

#include <string>
#include <vector>

/// Tabs in a column or a row, that scroll when there are more than fit. A tap only tells; whoever hears it
/// marks the tab with `choose`, or refuses:
///
///     days_ = getPanel()->add<TabList>(Rect{42, 42, 150, 440}, names);
///     days_->whenTapped([this](size_t day) { openDay(day); });
class TabList : public GridList {
public:
    TabList(Rect place, std::vector<std::string> names, Direction direction = DIRECTION_VERTICAL);

    using GridList::count;
    using GridList::whenTapped;
    void choose(size_t index);
    size_t chosen() const { return chosen_; }
    /// Something waits behind that tab.
    void setDot(size_t index, bool shown);

private:
    void draw(Node* card, size_t index);

    std::vector<std::string> names_;
    std::vector<bool> dots_;
    size_t chosen_ = 0;
};
