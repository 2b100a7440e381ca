#include "tasks/TaskView.h"

#include "kit/dialogs/Toast.h"
#include "kit/lists/GridList.h"
#include "kit/lists/ListSlider.h"
#include "player/events/TaskDM.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"
#include "tasks/GoalCard.h"

TaskView::TaskView(int64_t firstId)
    : UIView("TaskView")
    , firstId_(firstId) {
    setTitle("image/title/ui/title_task.png");
    addTitleView();
    auto draw = [this](Node* card, size_t index) {
        const MainTask& task = tasks_[index];
        GoalCard{.picture = TaskDM::getView(task),
                 .name = TaskDM::getName(task),
                 .words = TaskDM::getDesc(task),
                 .prize = TaskDM::getPrize(task),
                 .canReceive = task.canReceive()}
            .draw(card);
    };
    list_ = getPanel()->add<GridList>(Inside, 1, GoalCard::Height, draw);
    list_->whenTapped([this](size_t index) { claim(tasks_[index]); });
    list_->setEmptyText(text("TaskText", 6));
    list_->addSlider();
    list_->addShades();
    show();
    // Told after each claim, too.
    NotificationData::bindUpdate(this, TaskCanReceiveEvent, [this] { show(); });
}

void TaskView::show() {
    tasks_ = GetAllTask::getShowList(firstId_);
    list_->fill(tasks_.size());
}

void TaskView::claim(const MainTask& task) {
    if (task.canReceive()) return GetAllTask::asynReceive(task.taskId, {});
    Toast::unshow();
    Toast::show(text("TaskText", 4));
}
