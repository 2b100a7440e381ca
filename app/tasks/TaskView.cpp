#include "tasks/TaskView.h"

#include "kit/dialogs/Toast.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/TaskDM.h"
#include "tables/Texts.h"

TaskView::TaskView(int64_t firstId)
    : GoalBoard("TaskView", "image/title/ui/title_task.png", text("TaskText", 6))
    , firstId_(firstId) {
    showTasks();
}

void TaskView::showTasks() {
    std::vector<Goal> goals;
    for (const MainTask& task : GetAllTask::getShowList(firstId_))
        goals.push_back({{.picture = TaskDM::getView(task),
                          .name = TaskDM::getName(task),
                          .words = TaskDM::getDesc(task),
                          .prize = TaskDM::getPrize(task),
                          .canReceive = task.canReceive()},
                         [this, task] { receive(task); }});
    show(std::move(goals));
}

void TaskView::receive(const MainTask& task) {
    if (task.canReceive()) return GetAllTask::asynReceive(task.taskId, {this, [this] { showTasks(); }});
    Toast::unshow();
    Toast::show(text("TaskText", 4));
}
