#include "tasks/ActivityView.h"

#include "kit/dialogs/Toast.h"
#include "kit/lists/GridList.h"
#include "kit/lists/ListSlider.h"
#include "player/events/ActivityDM.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"
#include "tasks/GoalCard.h"

ActivityView::ActivityView(int64_t firstId)
    : UIView("ActivityView")
    , firstId_(firstId) {
    setTitle("image/title/ui/title_daily.png");
    addTitleView();
    list_ = getPanel()->add<GridList>(Inside, 1, GoalCard::Height,
                                      [this](Node* card, size_t index) { drawGoal(card, goals_[index]); });
    list_->whenTapped([this](size_t index) { claim(goals_[index]); });
    list_->setEmptyText(text("TaskText", 7));
    list_->addSlider();
    list_->addShades();
    show();
    for (std::string_view event : {ActivityCanReceiveEvent, ActivityUpdateEvent})
        NotificationData::bindUpdate(this, event, [this] { show(); });
}

void ActivityView::show() {
    goals_ = GetDayActive::getShowList(firstId_);
    list_->fill(goals_.size());
}

void ActivityView::claim(const DayActive& goal) {
    if (goal.canReceive()) return GetDayActive::asynReceive(goal.activeId, {});
    Toast::unshow();
    Toast::show(text("TaskText", 4));
}

void ActivityView::drawGoal(Node* card, const DayActive& goal) {
    GoalCard row{.picture = "image/activity/activity_" + std::to_string(goal.activeId) + ".png",
                 .name = ActivityDM::getActivityName(goal),
                 .words = ActivityDM::getActivityDesc(goal),
                 .prize = ActivityDM::getActivityPrize(goal),
                 .canReceive = goal.canReceive()};
    if (ActivityDM::hasGotoButton(goal.type))
        row.goThere = [type = goal.type] { ActivityDM::directeGoto(type); };
    row.draw(card);
}
