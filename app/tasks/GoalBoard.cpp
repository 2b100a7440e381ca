#include "tasks/GoalBoard.h"

#include "kit/lists/CardList.h"

GoalBoard::GoalBoard(std::string_view name, const std::string& titlePicture, std::string_view emptyText)
    : UIView(name) {
    setTitle(titlePicture);
    addTitleView();
    list_ = getPanel()->add<CardList<Goal>>(Inside, 1, GoalCard::Height,
                                            [](Node* card, const Goal& goal) { goal.card.draw(card); });
    list_->whenTapped([](const Goal& goal) { goal.tapped(); });
    list_->setEmptyText(emptyText);
    list_->createSlider();
    list_->addShades();
}

void GoalBoard::show(std::vector<Goal> goals) {
    list_->fill(std::move(goals));
}
