#pragma once

#include "kit/UIView.h"
#include "player/events/GetAllTask.h"

class GridList;

/// The main tasks, those that can be claimed first. A tap claims.
class TaskView : public UIView {
public:
    /// The task with that id heads the list, whatever its state.
    explicit TaskView(int64_t firstId = 0);

private:
    void show();
    void claim(const MainTask& task);

    int64_t firstId_;
    std::vector<MainTask> tasks_;
    GridList* list_;
};
