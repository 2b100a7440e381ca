#pragma once

#include "kit/lists/CardList.h"
#include "player/tasks/ActivityBO.h"

/// The tasks of one kind on one day of the opening event, to claim or to go to.
class ActivityTaskListView : public CardList<SevenDayTask> {
public:
    ActivityTaskListView(Rect place, int day, int type);

private:
    void draw(Node* card, const SevenDayTask& task);
};
