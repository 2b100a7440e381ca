#include "tasks/TaskView.h"

#include "player/tasks/GetAllTask.h"
#include "player/tasks/TaskDM.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

TaskView::TaskView(int64_t firstId)
    : GoalBoard("TaskView", "image/title/ui/title_task.png", text("TaskText", 6))
    , firstId_(firstId) {
    showTasks();
    // Told after each claim, too.
    NotificationData::bindUpdate(this, TaskCanReceiveEvent, [this] { showTasks(); });
}

void TaskView::showTasks() {
    std::vector<Goal> goals;
    for (const MainTask& task : GetAllTask::getShowList(firstId_))
        goals.push_back({{.picture = TaskDM::getView(task),
                          .name = TaskDM::getName(task),
                          .words = TaskDM::getDesc(task),
                          .prize = TaskDM::getPrize(task),
                          .canReceive = task.canReceive()},
                         [id = task.taskId] { GetAllTask::asynReceive(id, {}); }});
    show(std::move(goals));
}
