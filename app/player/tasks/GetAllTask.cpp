#include "player/tasks/GetAllTask.h"

#include "gamedata/Lord.h"
#include "gamedata/heroes/Roster.h"
#include "gamedata/items/Prize.h"
#include "player/BagBO.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "protocol/requests/LordRequests.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>

namespace {

struct Tasks {
    std::vector<MainTask> open;
};

Table::Row row(const MainTask& task) {
    return DataBase::table("s_task").byId(task.taskId);
}

int typeOf(const MainTask& task) {
    return row(task)["taskType"].toInt32();
}

bool isShown(const MainTask& task) {
    return row(task) && row(task)["acceptLevel"].toInt() <= session<Lord>().level;
}

bool asksFor(const MainTask& task, CombatFor mode, int64_t combatId) {
    Value stage = Value::parse(row(task)["params"].text());
    return typeOf(task) == TYPE_PASS_COMBAT && stage[0] == combatId && stage[1] == mode;
}

bool wasWon(const MainTask& task) {
    const Lord& lord = session<Lord>();
    int64_t combatId = Value::parse(row(task)["params"].text())[0].toInt();
    return combatId <= (asksFor(task, COMBAT_FOR_ELITE, combatId) ? lord.elite : lord.combat);
}

/// What the player has of what a task counts.
int64_t progress(const MainTask& task) {
    switch (typeOf(task)) {
    case TYPE_SUIT_UPGRADE_2: return UserData::getHeroNumByEquipQuality(2);
    case TYPE_SUIT_UPGRADE_3: return UserData::getHeroNumByEquipQuality(3);
    case TYPE_SUIT_UPGRADE_4: return UserData::getHeroNumByEquipQuality(4);
    case TYPE_PASS_COMBAT: return wasWon(task);
    case TYPE_TEAM_LEVEL: return session<Lord>().level;
    case TYPE_HERO_NUM: return static_cast<int64_t>(session<Roster>().heroes.size());
    default: return task.status;
    }
}

/// Counts anew what the game knows by itself.
void countAgain() {
    for (MainTask& task : session<Tasks>().open)
        if (typeOf(task) != TYPE_PASS_COMBAT) task.status = progress(task);
}

/// The server is ahead of this client's tables; its makers should know.
void reportUnknown() {
    for (const MainTask& task : session<Tasks>().open)
        if (!row(task)) ManagerRequest::requestSendClientMsg({}, "[任务] " + std::to_string(task.taskId));
}

void readTasks(Request& answer) {
    auto& open = session<Tasks>().open;
    open.clear();
    for (const Value& task : answer.data.items())
        open.push_back({task["taskId"].toInt(), task["status"].toInt()});
}

void moveOn(int64_t taskId) {
    auto& open = session<Tasks>().open;
    auto task = std::ranges::find(open, taskId, &MainTask::taskId);
    if (task == open.end()) return;
    Table::Row next = DataBase::table("s_task").first("preTaskId", taskId);
    if (!next) {
        open.erase(task);
        return;
    }
    task->taskId = next["taskId"].toInt();
    task->status = progress(*task);
}

void applyAward(Request& award) {
    int64_t taskId = award.param["taskId"].toInt();
    UserInfo::report("taskFinish", {{"taskId", taskId}});
    moveOn(taskId);
    std::vector<Award> prize = parsePrize(award.data);
    BagBO::reportGains(prize, text("TKText", 8));
    BagBO::show(BagBO::grant(prize));
}

} // namespace

bool MainTask::canReceive() const {
    int type = typeOf(*this);
    if (type == TYPE_PASS_COMBAT) return status == 1;
    // Of a kind that this client doesn't know, only the server could tell.
    return type >= TYPE_SUIT_UPGRADE_2 && type <= TYPE_HERO_NUM && status >= row(*this)["finishValue"].toInt();
}

void GetAllTask::connect() {
    Request::onAnswer("getAllTask", readTasks);
    Request::onAnswer("taskAward", applyAward);
    Request::onRefusal("taskAward", {{"getAllTask"}});
    NotificationData::bindUpdate(Owner::program(), TeamLevelEvent, reportUnknown);
    for (std::string_view event : {TeamLevelEvent, HeroJoinedEvent, EquipShenJieEvent})
        NotificationData::bindUpdate(Owner::program(), event, countAgain);
}

void GetAllTask::addCombat(CombatFor mode, int64_t combatId) {
    for (MainTask& task : session<Tasks>().open)
        if (asksFor(task, mode, combatId)) task.status = 1;
}

std::vector<MainTask> GetAllTask::getShowList(int64_t firstId) {
    std::vector<MainTask> shown;
    std::copy_if(session<Tasks>().open.begin(), session<Tasks>().open.end(), std::back_inserter(shown),
                 isShown);
    auto rank = [firstId](const MainTask& task) {
        return std::pair(task.taskId == firstId ? 0 : task.canReceive() ? 1 : 2, task.taskId);
    };
    std::sort(shown.begin(), shown.end(),
              [rank](const MainTask& a, const MainTask& b) { return rank(a) < rank(b); });
    return shown;
}

bool GetAllTask::hasShowListNeedReceive() {
    const auto& open = session<Tasks>().open;
    return std::any_of(open.begin(), open.end(),
                       [](const MainTask& task) { return isShown(task) && task.canReceive(); });
}

void GetAllTask::asynReceive(int64_t taskId, Listener<> done) {
    ManagerRequest::requestTaskAward(done, taskId);
}
