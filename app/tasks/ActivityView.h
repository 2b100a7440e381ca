#pragma once

#include "tasks/GoalBoard.h"

struct DayActive;

/// The daily board: what there is to do today, with the way there.
class ActivityView : public GoalBoard {
public:
    /// The goal with that id heads the board, whatever its state.
    explicit ActivityView(int64_t firstId = 0);

private:
    void showToday(const std::vector<DayActive>& goals);
};
