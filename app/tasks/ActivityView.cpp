#include "tasks/ActivityView.h"

#include "player/tasks/ActivityDM.h"
#include "player/tasks/GetDayActive.h"
#include "shell/NotificationData.h"
#include "tables/Texts.h"

ActivityView::ActivityView(int64_t firstId)
    : GoalBoard("ActivityView", "image/title/ui/title_daily.png", text("TaskText", 7))
    , firstId_(firstId) {
    showToday();
    // A new level opens buildings, and the goals that belong to them.
    for (std::string_view event : {ActivityCanReceiveEvent, ActivityUpdateEvent, TeamLevelEvent})
        NotificationData::bindUpdate(this, event, [this] { showToday(); });
}

void ActivityView::showToday() {
    std::vector<Goal> goals;
    for (const DayActive& goal : GetDayActive::getShowList(firstId_)) {
        GoalCard card{.picture = "image/activity/activity_" + std::to_string(goal.activeId) + ".png",
                      .name = ActivityDM::getActivityName(goal),
                      .words = ActivityDM::getActivityDesc(goal),
                      .prize = ActivityDM::getActivityPrize(goal),
                      .canReceive = goal.canReceive()};
        if (ActivityDM::hasGotoButton(goal.type))
            card.goThere = [type = goal.type] { ActivityDM::directeGoto(type); };
        auto tapped = [id = goal.activeId, can = card.canReceive] {
            if (can) GetDayActive::asynReceive(id, {});
        };
        goals.push_back({std::move(card), tapped});
    }
    show(std::move(goals));
}
