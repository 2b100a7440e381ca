#pragma once

#include "kit/lists/GridList.h"
#include "player/tasks/ActivityBO.h"

/// The tasks of one kind on one day of the opening event, to claim or to go to.
class ActivityTaskListView : public GridList {
public:
    ActivityTaskListView(Rect place, std::vector<SevenDayTask> tasks);

private:
    void draw(Node* card, size_t index);
    void claim(size_t index);

    std::vector<SevenDayTask> tasks_;
};
