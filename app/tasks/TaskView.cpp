#include "tasks/TaskView.h"

#include "kit/Follow.h"
#include "kit/dialogs/Toast.h"
#include "player/tasks/GetAllTask.h"
#include "player/tasks/TaskDM.h"
#include "tables/Texts.h"

namespace {

void receive(const MainTask& task) {
    if (task.canReceive()) return GetAllTask::asynReceive(task.taskId, {});
    Toast::unshow();
    Toast::show(text("TaskText", 4));
}

} // namespace

TaskView::TaskView(int64_t firstId)
    : GoalBoard("TaskView", "image/title/ui/title_task.png", text("TaskText", 6)) {
    follow(
        this, [firstId] { return GetAllTask::getShowList(firstId); },
        [this](const std::vector<MainTask>& tasks) { showTasks(tasks); });
}

void TaskView::showTasks(const std::vector<MainTask>& tasks) {
    std::vector<Goal> goals;
    for (const MainTask& task : tasks)
        goals.push_back({{.picture = TaskDM::getView(task),
                          .name = TaskDM::getName(task),
                          .words = TaskDM::getDesc(task),
                          .prize = TaskDM::getPrize(task),
                          .canReceive = task.canReceive()},
                         [task] { receive(task); }});
    show(std::move(goals));
}
