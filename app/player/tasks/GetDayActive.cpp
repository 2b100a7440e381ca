#include "player/tasks/GetDayActive.h"

#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "gamedata/items/Prize.h"
#include "player/BagBO.h"
#include "player/UserInfo.h"
#include "player/tasks/AchievementBO.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

struct Board {
    std::vector<DayActive> goals;
};

int presentHour() {
    return ManagerTimer::getDate().hour;
}

/// The feature that a goal needs; 0: none.
int moduleOf(int type) {
    switch (type) {
    case TYPE_FIGHT_ARENA: return MODULE_AREAN;
    case TYPE_FIGHT_YANWUCHANG: return MODULE_JIGUANYING;
    case TYPE_FIGHT_TOWER: return MODULE_TOWER;
    case TYPE_FIGHT_BAGUA: return MODULE_BAGUAZHEN;
    case TYPE_SEARCH_ORE: return MODULE_ORE;
    case TYPE_PARTY_HERO_UP: return MODULE_GANG;
    case TYPE_FIGHT_RING: return MODULE_RING;
    case TYPE_HERO_TRAIN: return MODULE_TRAIN;
    case TYPE_FIGHT_MANOR: return MODULE_MANOR;
    default: return 0;
    }
}

bool isShown(const DayActive& goal) {
    if (goal.type != TYPE_PRIZE_POWER) return moduleOf(goal.type) == 0 || LordDM::isOpen(moduleOf(goal.type));
    // Free power is announced as long beforehand as it can be had.
    int hour = presentHour();
    return goal.startHour - goal.hours <= hour && hour < goal.startHour + goal.hours;
}

void readBoard(Request& answer) {
    Board& board = session<Board>();
    board.goals.clear();
    for (const Value& goal : answer.data.items()) {
        Table::Row row = DataBase::table("s_active").byId(goal["activeId"]);
        if (!row) continue;
        Value hours = Value::parse(row["params"].text());
        board.goals.push_back({.activeId = goal["activeId"].toInt(),
                               .type = row["activeType"].toInt32(),
                               .status = within<int64_t>(goal["status"], 0, INT32_MAX),
                               .finishValue = row["finishValue"].toInt(),
                               .startHour = hours[0].toInt32(),
                               .hours = hours[1].toInt32(),
                               .cardDays = goal["params"][0].toInt(),
                               .hasCard = goal["params"][1] == 1});
    }
}

void applyAward(Request& award) {
    constexpr int GoalsReached = 107;
    std::erase_if(session<Board>().goals,
                  [&award](const DayActive& goal) { return award.param["activeId"] == goal.activeId; });
    UserInfo::report("activityFinish", {{"activeId", award.param["activeId"]}});
    AchievementBO::setSchedule(1, AchievementBO::Regular, GoalsReached);
    std::vector<Award> prize = parsePrize(award.data);
    BagBO::reportGains(prize, text("TKText", 7));
    BagBO::show(BagBO::grant(prize));
}

} // namespace

bool DayActive::canReceive() const {
    switch (type) {
    case TYPE_PRIZE_POWER: return startHour <= presentHour() && presentHour() < startHour + hours;
    case TYPE_ZHENGSHOULING: return status == 1;
    default: return type >= TYPE_FIGHT_CHAPTER && type <= TYPE_TIANMING_STONE && status >= finishValue;
    }
}

void GetDayActive::connect() {
    Request::onAnswer("getDayActive", readBoard);
    Request::onAnswer("dayActiveAward", applyAward);
    Request::onRefusal("dayActiveAward", {{"getDayActive"}});
    // A month card may have ended, or be what was paid for: it pays from the same day on.
    for (std::string_view event : {CardEvent, RechargeEvent})
        NotificationData::bindUpdate(Owner::program(), event,
                                     [] { ManagerRequest::requestActivity({}, false); });
}

void GetDayActive::add(DayActiveType type, int64_t amount) {
    auto& goals = session<Board>().goals;
    auto goal =
        std::find_if(goals.begin(), goals.end(), [type](const DayActive& each) { return each.type == type; });
    if (goal == goals.end() || goal->status >= goal->finishValue) return;
    goal->status += amount;
}

std::vector<DayActive> GetDayActive::getShowList(int64_t firstId) {
    std::vector<DayActive> shown;
    std::copy_if(session<Board>().goals.begin(), session<Board>().goals.end(), std::back_inserter(shown),
                 isShown);
    auto rank = [firstId](const DayActive& goal) {
        return goal.activeId == firstId ? 0 : goal.canReceive() ? 1 : 2;
    };
    std::stable_sort(shown.begin(), shown.end(),
                     [rank](const DayActive& a, const DayActive& b) { return rank(a) < rank(b); });
    return shown;
}

bool GetDayActive::hasShowListNeedReceive() {
    const auto& goals = session<Board>().goals;
    return std::any_of(goals.begin(), goals.end(),
                       [](const DayActive& goal) { return isShown(goal) && goal.canReceive(); });
}

void GetDayActive::asynReceive(int64_t activeId, Listener<> done) {
    ManagerRequest::requestDayActivityAward(done, activeId);
}
