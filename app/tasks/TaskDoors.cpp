#include "tasks/TaskDoors.h"

#include "shell/Doors.h"
#include "tasks/ActivityView.h"
#include "tasks/GetVip1AwardDlg.h"
#include "tasks/SignInView.h"
#include "tasks/TaskView.h"
#include "tasks/achievements/AchievementTop5Dlg.h"
#include "tasks/achievements/AchievementView.h"
#include "tasks/opening/Activity7DaysView.h"

using Doors::maker;

void setTaskDoors() {
    // With an id, that task or goal comes first.
    Doors::set("TaskView", [](const Value& taskId, const Doors::Answer&) {
        return Ref<Node>(make<TaskView>(taskId.toInt()));
    });
    Doors::set("ActivityView", [](const Value& activeId, const Doors::Answer&) {
        return Ref<Node>(make<ActivityView>(activeId.toInt()));
    });
    Doors::set("GetVip1AwardDlg", maker<GetVip1AwardDlg>());
    Doors::set("SignInView", maker<SignInView>());
    Doors::set("AchievementView", maker<AchievementView>());
    Doors::set("AchievementTop5Dlg", [](const Value& lords, const Doors::Answer&) {
        return Ref<Node>(make<AchievementTop5Dlg>(lords));
    });
    Doors::set("Activity7DaysView", maker<Activity7DaysView>());
}
