#include "player/trials/ManorBO.h"

#include "gamedata/Within.h"
#include "gamedata/trials/ManorDM.h"
#include "player/BagBO.h"
#include "player/battle/FightGameBO.h"
#include "player/battle/UserFightData.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/requests/TrialRequests.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"

#include <algorithm>

namespace {

constexpr int64_t PeriodTime = 14400, Day = 86400;

struct Conquest {
    int64_t manorId = 0;
    std::optional<ManorPatrol> patrol = {};
};
struct Manors {
    std::vector<Conquest> conquered;
};

Conquest* find(int64_t manorId) {
    for (Conquest& each : session<Manors>().conquered)
        if (each.manorId == manorId) return &each;
    return nullptr;
}

int64_t cycle(const ManorPatrol& patrol) {
    switch (patrol.type) {
    case 2: return 1200;
    case 3: return 600;
    default: return 1800;
    }
}

std::vector<std::vector<int64_t>> readHistory(const Value& list) {
    std::vector<std::vector<int64_t>> history;
    for (const Value& entry : list.items()) {
        history.emplace_back();
        for (const Value& id : entry.items()) history.back().push_back(id.toInt());
    }
    return history;
}

/// Within the years that a calendar knows.
int64_t readTime(const Value& time) {
    return std::clamp<int64_t>(time.toInt(), 0, 100'000'000'000);
}

int readStep(const Value& value) {
    return static_cast<int>(std::clamp<int64_t>(value.toInt(), 1, 3));
}

/// The list of all manors leaves out what their patrols have found: a report that is there stays.
void keepHistory(ManorPatrol& patrol, const ManorPatrol& before) {
    if (patrol.heroId == before.heroId && patrol.begin == before.begin) patrol.history = before.history;
}

void readManors(Request& answer) {
    auto& conquered = session<Manors>().conquered;
    const std::vector<Conquest> before = std::exchange(conquered, {});
    for (const Value& manor : answer.data["manors"].items()) {
        int64_t id = manor["manorId"].toInt();
        if (!ManorDM::getManorById(id) || find(id)) continue;
        conquered.push_back({id});
        const Value& patrol = manor["patrol"];
        if (patrol["heroId"].toInt() <= 0) continue;
        conquered.back().patrol = {.heroId = patrol["heroId"].toInt(),
                                   .begin = readTime(patrol["begin"]),
                                   .type = within(patrol["type"], 0, INT32_MAX),
                                   .period = readStep(patrol["period"]),
                                   .history = readHistory(patrol["histroty"])};
        auto known = std::ranges::find(before, id, &Conquest::manorId);
        if (!patrol["histroty"] && known != before.end() && known->patrol)
            keepHistory(*conquered.back().patrol, *known->patrol);
    }
}

void conquer(Request& end) {
    int64_t manorId = end.param["manorId"].toInt();
    if (end.param["star"].toInt() <= 0) return;
    if (ManorDM::getManorById(manorId) && !find(manorId)) session<Manors>().conquered.push_back({manorId});
    FightGameBO::bookVictory(end.about<FightGame>(), parseServerOrDBBagData(end.data["passAwards"]));
}

void beginPatrol(Request& request) {
    const Value& param = request.param;
    Conquest* manor = find(param["manorId"].toInt());
    if (!manor) return;
    manor->patrol = {.heroId = param["heroId"].toInt(),
                     .begin = request.data["begin"] ? readTime(request.data["begin"])
                                                    : ManagerTimer::getCurGameTIme(),
                     .type = within(param["patrolType"], 0, INT32_MAX),
                     .period = readStep(param["patrolPeriod"]),
                     .history = readHistory(request.data["histroty"])};
    GetDayActive::add(TYPE_FIGHT_MANOR);
    TKGame::onEvnt("ManorPatrol");
}

void refreshPatrol(Request& request) {
    Conquest* manor = find(request.param["manorId"].toInt());
    if (manor && manor->patrol) manor->patrol->history = readHistory(request.data["histroty"]);
}

/// What the last patrol brought, for whoever shows it.
struct LastPatrol {
    ManorBO::PatrolAward award;
};

void endPatrol(Request& request) {
    Conquest* manor = find(request.param["manorId"].toInt());
    ManorBO::PatrolAward& award = session<LastPatrol>().award;
    award = {BagBO::grant(parseServerOrDBBagData(request.data["awards"])), request.data["triggerId"].toInt()};
    if (manor) manor->patrol.reset();
}

} // namespace

int64_t ManorPatrol::getLeftTime() const {
    // A patrol can't have begun later than now, whatever the clocks say.
    int64_t passed = std::max<int64_t>(0, ManagerTimer::getCurGameTIme() - begin);
    return std::max<int64_t>(0, period * PeriodTime - passed);
}

int64_t ManorPatrol::getPatrolAwardLeftTime() const {
    return getLeftTime() % cycle(*this);
}

size_t ManorPatrol::getCurShowHistory() const {
    int64_t passed = period * PeriodTime - getLeftTime();
    return std::min(history.size(), static_cast<size_t>(passed / cycle(*this)) + 1);
}

int64_t ManorPatrol::getPatrolTimeAtHistoryId(size_t entry) const {
    Clock::Date start = Clock::date(begin);
    int64_t time = start.hour * 3600 + start.minute * 60 + start.second;
    return (time + cycle(*this) * static_cast<int64_t>(entry)) % Day;
}

void ManorBO::connect() {
    Request::onAnswer("getManors", readManors);
    Request::onAnswer("endManor", conquer);
    Request::onAnswer("manorPatrol", beginPatrol);
    Request::onAnswer("getPatrol", refreshPatrol);
    Request::onAnswer("patrolAward", endPatrol);
}

ManorBO::Status ManorBO::getManorStatus(int64_t manorId) {
    const Conquest* manor = find(manorId);
    if (!manor) return Status::NotPassed;
    if (!manor->patrol) return Status::Idle;
    return manor->patrol->getLeftTime() > 0 ? Status::Patrol : Status::AwardWaits;
}

int64_t ManorBO::getNextFightIndex() {
    size_t conquered = session<Manors>().conquered.size();
    const auto& all = ManorDM::getAllManors();
    return conquered < all.size() ? all[conquered].manorId : 0;
}

const ManorPatrol* ManorBO::getManorPatrol(int64_t manorId) {
    const Conquest* manor = find(manorId);
    return manor && manor->patrol ? &*manor->patrol : nullptr;
}

bool ManorBO::hasManorCanReceive() {
    const auto& conquered = session<Manors>().conquered;
    return std::any_of(conquered.begin(), conquered.end(),
                       [](const Conquest& each) { return each.patrol && each.patrol->getLeftTime() == 0; });
}

bool ManorBO::isHeroInPatrol(int64_t heroId) {
    const auto& conquered = session<Manors>().conquered;
    return std::any_of(conquered.begin(), conquered.end(),
                       [heroId](const Conquest& each) { return each.patrol && each.patrol->heroId == heroId; });
}

std::vector<Award> ManorBO::getBagsByHistory(const ManorPatrol& patrol, size_t entries) {
    std::vector<Award> awards;
    for (size_t entry = 0; entry < std::min(entries, patrol.history.size()); ++entry)
        for (int64_t id : patrol.history[entry])
            if (Award award = ManorDM::getPatrolById(id).award; award.kind != BAG_KIND_NONE)
                awards.push_back(award);
    return mergeAwards(awards);
}

void ManorBO::asynBeginManor(const Fight& game, Listener<> done) {
    ManagerRequest::requestBeginManor(about(game, std::move(done)), game->combatId);
    TKGame::onEvnt("battleManor");
}

void ManorBO::asynEndManor(const Fight& game, int star, Listener<> done) {
    ManagerRequest::requestEndManor(about(game, std::move(done)), ManagerUI::addCombatErrorDialog,
                                    game->combatId, star, UserFightData::lineupIds(HERO_FIGHT_FOR_MANOR));
}

void ManorBO::asynManorPatrol(int64_t manorId, int64_t heroId, int period, Listener<> done) {
    constexpr int EveryHalfHour = 1;
    ManagerRequest::requestManorPatrol(done, manorId, heroId, period, EveryHalfHour);
}

void ManorBO::asynGetPatrol(int64_t manorId, Listener<> done) {
    ManagerRequest::requestGetPatrol(done, manorId);
}

void ManorBO::asynPatrolAward(int64_t manorId, Listener<const PatrolAward&> done) {
    ManagerRequest::requestPatrolAward([done] { done(session<LastPatrol>().award); }, manorId);
}
