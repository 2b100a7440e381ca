#include "player/tasks/ActivityBO.h"

#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/HomeBO.h"
#include "player/UserInfo.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/Countdown.h"
#include "shell/Doors.h"
#include "shell/Session.h"
#include "shell/UIDirector.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

#include <algorithm>
#include <map>

namespace {

constexpr int Days = 7;
constexpr int VipGiftLevel = 12;

struct OpeningEvent {
    int day = 0;
    Countdown end;
    Countdown claiming;
    std::map<int, std::vector<SevenDayGroup>> days;
};

OpeningEvent& event() {
    return session<OpeningEvent>();
}

void readEvent(Request& answer) {
    event().day = within(answer.data["day"], 0, INT32_MAX);
    event().end.start(within<int64_t>(answer.data["activityCD"], 0, INT32_MAX));
    event().claiming.start(within<int64_t>(answer.data["awardCD"], 0, INT32_MAX));
}

SevenDayTask readTask(const Value& record, int type) {
    return {.id = record["id"].toInt(),
            .type = type,
            .schedule = amountOf(record["schedule"]),
            .taken = record["status"] == 1,
            .awards = parseServerOrDBBagData(record["awards"])};
}

void readDay(Request& answer) {
    std::vector<SevenDayGroup>& groups = event().days[within(answer.param["day"], 0, INT32_MAX)];
    groups.clear();
    for (const Value& record : answer.data["list"].items()) {
        SevenDayGroup group{.type = within(record["type"], 0, INT32_MAX)};
        for (const Value& each : record["list"].items())
            if (SevenDayTask task = readTask(each, group.type); task.row())
                group.list.push_back(std::move(task));
        if (group.list.empty()) continue;
        group.name = group.list[0].row()["name"].toText();
        groups.push_back(std::move(group));
    }
}

SevenDayTask* findTask(const Value& id) {
    for (auto& [day, groups] : event().days)
        for (SevenDayGroup& group : groups)
            for (SevenDayTask& task : group.list)
                if (id == task.id) return &task;
    return nullptr;
}

void applyReward(Request& reward) {
    SevenDayTask* task = findTask(reward.param["id"]);
    if (!task) return;
    bool onSale = task->type == SevenDayTask::Sale;
    if (onSale && !reward.granted() && !reward.mayBeDone) {
        // Others were faster.
        task->schedule = 0;
        return void(Doors::open("Toast", text("Activity7DaysText", 19)));
    }
    if (!BagBO::isClaimed(reward)) return;
    task->taken = true;
    if (onSale && task->schedule > 0) --task->schedule;
    BagBO::addBag(BAG_KIND_INGOT, 0, -task->row()["price"].toReal());
    BagBO::show(BagBO::grant(task->awards));
}

void applyVipGift(Request& gift) {
    if (!BagBO::isClaimed(gift)) return;
    if (session<Lord>().vip < 1) UserInfo::setVIP(1);
    // It comes with tax orders for today.
    ManagerRequest::requestRefreshVIP({}, false);
    Doors::openOverAll("GetVip1AwardDlg");
}

/// The building in which tasks of a type are done.
std::optional<HomeTag> buildingOf(int type) {
    switch (type) {
    case SevenDayTask::ChaptersWon:
    case SevenDayTask::StageWon:
    case SevenDayTask::EliteStages: return HOME_TAG_FIGHT;
    case SevenDayTask::ArenaRank: return HOME_TAG_ARENA;
    case SevenDayTask::Duels: return HOME_TAG_RING;
    case SevenDayTask::Seers: return HOME_TAG_BAOWU;
    case SevenDayTask::TowerFloor: return HOME_TAG_TOWER;
    case SevenDayTask::Patrols: return HOME_TAG_MANOR;
    case SevenDayTask::Draws: return HOME_TAG_ZHAOXIANGUAN;
    default: return {};
    }
}

} // namespace

Table::Row SevenDayTask::row() const {
    return DataBase::table("s_activity_task").byId(id);
}

double SevenDayTask::finishValue() const {
    return type == StageWon ? 1 : row()["finishValue"].toReal();
}

bool SevenDayTask::isFinished() const {
    // The first rank is the best; 0 is none.
    if (type == ArenaRank) return schedule > 0 && schedule <= finishValue();
    return schedule >= finishValue();
}

void ActivityBO::connect() {
    Request::onAnswer("get7DaysActivity", readEvent);
    Request::onAnswer("get7DaysActivityDetail", readDay);
    Request::onAnswer("get7DaysActivityReward", applyReward);
    std::vector<Request> days;
    for (int day = 1; day <= Days; ++day) days.push_back({"get7DaysActivityDetail", {day}});
    Request::onRefusal("get7DaysActivityReward", days);
    Request::onAnswer("getVipAward", applyVipGift);
}

int ActivityBO::getDay() {
    return event().day;
}

int64_t ActivityBO::getActivityTime() {
    return event().end.left();
}

int64_t ActivityBO::getAwardTime() {
    return event().claiming.left();
}

std::string ActivityBO::getCd(int64_t seconds) {
    if (seconds <= 0) return text("Activity7DaysText", 3);
    constexpr int64_t Hour = 3600, Day = 24 * Hour;
    return fill(text("Activity7DaysText", 20), {seconds / Day, seconds % Day / Hour});
}

void ActivityBO::asynGet7DaysActivity(Listener<> done) {
    ManagerRequest::requestGet7DaysActivity(done, std::clamp(getDay(), 1, Days));
}

void ActivityBO::Get7DaysActivityDetail(int day, Listener<> done, bool mask) {
    ManagerRequest::requestGet7DaysActivityDetail(done, day, mask);
}

const std::vector<SevenDayGroup>& ActivityBO::getGroups(int day) {
    return event().days[day];
}

const SevenDayTask* ActivityBO::find(int64_t id) {
    return findTask(id);
}

void ActivityBO::getRewards(int64_t taskId, Listener<> done) {
    ManagerRequest::requestGet7DaysActivityReward(done, taskId);
}

void ActivityBO::goToTask(int type) {
    using namespace UIDirector;
    clearLevelUI(UI_LEVEL_MIN);
    clearLevelUI(UI_LEVEL_SECOND);
    if (auto building = buildingOf(type)) return HomeBO::gotoBuild(*building);
    switch (type) {
    case SevenDayTask::Payments: pushUI(Doors::make("VipFrameView"), UI_LEVEL_MIN); break;
    case SevenDayTask::Skills:
    case SevenDayTask::Suits:
    case SevenDayTask::Stars:
    case SevenDayTask::HeroLevels:
    case SevenDayTask::Trainings:
    case SevenDayTask::Weapons:
    case SevenDayTask::Destiny: pushUI(Doors::make("HeroView"), UI_LEVEL_MIN, true); break;
    default: break;
    }
}

void ActivityBO::getVip1Award() {
    if (session<Lord>().level < VipGiftLevel)
        Doors::open("Toast", text("HomeText", 55));
    else
        ManagerRequest::requestGetVipAward({});
}
