#pragma once

#include "kit/UIView.h"
#include "tasks/GoalCard.h"

template<class T>
class CardList;

/// The base of the boards that tell what there is to do and what it pays. A tap claims.
class GoalBoard : public UIView {
protected:
    GoalBoard(std::string_view name, const std::string& titlePicture, std::string_view emptyText);

    struct Goal {
        GoalCard card;
        std::function<void()> tapped;
    };
    /// Shows these, from the first on.
    void show(std::vector<Goal> goals);

private:
    CardList<Goal>* list_;
};
