#include "tasks/ActivityView.h"

#include "gamedata/Lord.h"
#include "kit/Follow.h"
#include "player/tasks/ActivityDM.h"
#include "player/tasks/GetDayActive.h"
#include "shell/Session.h"
#include "tables/Texts.h"

#include <algorithm>
#include <tuple>

ActivityView::ActivityView(int64_t firstId)
    : GoalBoard("ActivityView", "image/title/ui/title_daily.png", text("TaskText", 7)) {
    // Free power waits for its hour, and the VIP level tells how many tax orders there are.
    auto today = [firstId] {
        std::vector<DayActive> goals = GetDayActive::getShowList(firstId);
        auto done = std::ranges::count_if(goals, &DayActive::canReceive);
        return std::tuple(std::move(goals), done, session<Lord>().vip);
    };
    follow(this, today, [this](const auto& now) { showToday(std::get<0>(now)); });
}

void ActivityView::showToday(const std::vector<DayActive>& today) {
    std::vector<Goal> goals;
    for (const DayActive& goal : today) {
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
