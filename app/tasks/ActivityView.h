#pragma once

#include "kit/UIView.h"
#include "player/events/GetDayActive.h"

class GridList;

/// The daily board: what there is to do today, with the way there, and what it pays. A tap claims.
class ActivityView : public UIView {
public:
    /// The goal with that id heads the board, whatever its state.
    explicit ActivityView(int64_t firstId = 0);

private:
    void show();
    void claim(const DayActive& goal);
    void drawGoal(Node* card, const DayActive& goal);

    int64_t firstId_;
    std::vector<DayActive> goals_;
    GridList* list_;
};
