#pragma once

#include "kit/UIView.h"
#include "tasks/GoalCard.h"

class GridList;

/// The base of the boards that tell what there is to do and what it pays. A tap claims.
class GoalBoard : public UIView {
protected:
    GoalBoard(std::string_view name, const std::string& titlePicture, std::string_view emptyText);

    struct Goal {
        GoalCard card;
        std::function<void()> receive;
    };
    /// Shows these, from the first on.
    void show(std::vector<Goal> goals);

private:
    void claim(const Goal& goal);

    std::vector<Goal> goals_;
    GridList* list_;
};
