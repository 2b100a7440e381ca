#include "tasks/GoalBoard.h"

#include "kit/dialogs/Toast.h"
#include "kit/lists/GridList.h"
#include "tables/Texts.h"

GoalBoard::GoalBoard(std::string_view name, const std::string& titlePicture, std::string_view emptyText)
    : UIView(name) {
    setTitle(titlePicture);
    addTitleView();
    list_ = getPanel()->add<GridList>(Inside, 1, GoalCard::Height,
                                      [this](Node* card, size_t index) { goals_[index].card.draw(card); });
    list_->whenTapped([this](size_t index) { claim(goals_[index]); });
    list_->setEmptyText(emptyText);
    list_->addSlider();
    list_->addShades();
}

void GoalBoard::show(std::vector<Goal> goals) {
    goals_ = std::move(goals);
    list_->fill(goals_.size());
}

void GoalBoard::claim(const Goal& goal) {
    if (goal.card.canReceive) return goal.receive();
    Toast::unshow();
    Toast::show(text("TaskText", 4));
}
