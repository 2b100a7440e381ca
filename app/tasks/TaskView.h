#pragma once

#include "tasks/GoalBoard.h"

struct MainTask;

/// The main tasks, those that can be claimed first.
class TaskView : public GoalBoard {
public:
    /// The task with that id heads the list, whatever its state.
    explicit TaskView(int64_t firstId = 0);

private:
    void showTasks(const std::vector<MainTask>& tasks);
};
