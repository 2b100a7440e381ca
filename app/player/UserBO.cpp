#include "player/UserBO.h"

#include "engine/world/Node.h"
#include "gamedata/Lord.h"
#include "player/RecoveringPoints.h"
#include "player/UserData.h"
#include "player/UserInfo.h"
#include "player/campaign/CombatProgress.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/HeroRequests.h"
#include "protocol/requests/ManagerRequest.h"
#include "shell/Doors.h"
#include "shell/Global.h"
#include "shell/ManagerTimer.h"
#include "shell/ManagerUI.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"
#include "shell/start/GameConfig.h"
#include "tables/Texts.h"

#include <utility>

namespace {

using ManagerRequest::ask;
using ManagerRequest::OwnHeroes;
using ManagerRequest::send;

constexpr int BlackMarket = 3, GangBuff = 1;

struct Vigor {
    RecoveringPoints points{{UserInfo::VIGOR_RECOVERY_TIME, [] { return int64_t(UserBO::MAX_VIGOR); }}};
};

RecoveringPoints& vigor() {
    return session<Vigor>().points;
}

/// The lord's answer tells of vigor, too, but only a whole load believes it.
void readVigor() {
    const Value& lord = ManagerData::getCacheData("lordData").data;
    vigor().load(lord["vigor"].toInt(), lord["vigorTime"].toInt(-1));
}

struct NewDay {
    std::optional<int64_t> awaited; ///< the clock's listener; none until all was loaded once
    int loaded = 0;                 ///< the day of the year of which all was told last
    /// Held by the request for the new day's data: there as long as it waits for its answer or a new try.
    std::weak_ptr<void> question;
    Handle<Node> battle;
};

bool coversScreen() {
    const Handle<Node>& battle = session<NewDay>().battle;
    return !battle || !battle->running();
}

void load(const Listener<>& done, bool mask);

void renew(bool mask) {
    std::weak_ptr<void>& question = session<NewDay>().question;
    // Without a connection it waits until the player tries again.
    if (!question.expired()) return;
    auto held = std::make_shared<bool>();
    question = held;
    load([held] { NotificationData::notify(ReloadedEvent); }, mask);
}

void awaitNewDay(int hour) {
    std::optional<int64_t>& awaited = session<NewDay>().awaited;
    if (awaited) ManagerTimer::removeClockListener(*awaited);
    auto begin = [](int) {
        // A server that rests at midnight is asked again an hour later, until it tells all.
        awaitNewDay((ManagerTimer::getDate().hour + 1) % 24);
        renew(coversScreen());
    };
    awaited = ManagerTimer::addClockListener(begin, hour);
}

/// `day` is the day of the year on which it began.
void finishLoading(const Listener<>& done, bool mask, int day) {
    // Midnight went by meanwhile: some of it is yesterday's, and would be until the next.
    if (ManagerTimer::getDate().yearDay != day) return load(done, mask);
    // Two loads may run at once, and the login's own is no news.
    bool isNew = std::exchange(session<NewDay>().loaded, day) != day && session<NewDay>().awaited;
    CombatProgress::findFrontiers();
    UserData::readFightList();
    awaitNewDay(GAME_UPDATE_TIME);
    done();
    if (isNew) NotificationData::notify(NewDayEvent);
}

void loadTheRest(const Listener<>& done, bool mask, int day) {
    const std::vector<Request> rest = {
        {"getMails"},          {"ringInfo"},
        {"gemNpcInfo"},        {"getBuff", {GangBuff}},
        {"getFundData"},       {"getSevenData"},
        {"getCornucopiaData"}, {"getFirstTopup"},
        {"activityContent"},   {"getActivityInfo"},
        {"christmasData"},     {"get7DaysActivity"},
        {"fameRankTop"},       {"getAchievementStatus"},
        {"getNames"},          {"getChatBlack"},
        {"towerRecord"},       {"getDoubleFunc"},
    };
    ask([=] { finishLoading(done, mask, day); }, rest, mask);
}

void load(const Listener<>& done, bool mask) {
    const std::vector<Request> first = {
        {"lordData"},
        // After the first refresh it carries the version, too.
        {"getTime", ManagerData::getCacheData("getTime").param},
        {"getHeroList", {OwnHeroes}},
        {"getBag"},
        {"getCombats"},
        {"getElites"},
        {"getPurgatories"},
        {"getIngotBuyInfo"},
        {"getDayActive"},
        {"getAllTask"},
        {"getLotteryInfo"},
        {"hotHero"},
        {"getSign"},
        {"getMyTreasures"},
        {"getRecharge"},
        {"getGround"},
        {"getBaguaData"},
        {"getShop", {BlackMarket}},
        {"JJCRecord"},
        {"getManors"},
        {"getAchievement", {1}},
        {"getAchievement", {2}},
        {"getAchievement", {3}},
    };
    auto loaded = [done, mask, day = ManagerTimer::getDate().yearDay] {
        // The canned answers always tell of the first minute: without a server they count only once.
        bool first = !session<NewDay>().awaited;
        if (GLOBAL_NETWORK_ON || first) readVigor();
        loadTheRest(done, mask, day);
    };
    ask(loaded, first, mask);
}

/// The game clock asks for it; the answer is the server's time. The clock also runs while nobody is logged in.
Ref<Node> refreshForClock(const Value&, const Doors::Answer& answer) {
    if (!session<Lord>().loaded) return {};
    UserBO::asynRefreshGame([answer] {
        if (answer) answer(ManagerData::getCacheData("getTime").data["time"]);
    });
    return {};
}

/// What was asked for again may have been done twice, or refused for having been done: only the server knows
/// what has become of the lord.
Ref<Node> renewAfterLoss(const Value& refused, const Doors::Answer&) {
    constexpr bool Mask = false;
    if (!session<NewDay>().awaited) return {};
    if (refused) ManagerUI::tellMayBeDone();
    // What is just being loaded may have been asked for before that.
    session<NewDay>().question.reset();
    renew(Mask);
    return {};
}

Ref<Node> reloadAfterBattle(const Value&, const Doors::Answer& answer) {
    UserBO::asynCombatError([answer] {
        if (answer) answer({});
    });
    return {};
}

} // namespace

void UserBO::connect() {
    Doors::set("asynRefreshGame", refreshForClock);
    Doors::set("asynCombatError", reloadAfterBattle);
    Doors::set("renewAfterLoss", renewAfterLoss);
}

void UserBO::asynLordData(Listener<> done) {
    load(done, coversScreen());
}

void UserBO::leaveUncovered(Node* battle) {
    session<NewDay>().battle = battle;
}

void UserBO::asynCombatError(Listener<> done) {
    send(
        [done] {
            CombatProgress::findFrontiers();
            done();
        },
        {{"lordData"},
         {"getHeroList", {OwnHeroes}},
         {"getBag"},
         {"getCombats"},
         {"getElites"},
         {"getDayActive"},
         {"getAllTask"},
         {"getMyTreasures"},
         {"getGround"},
         {"getBaguaData"}},
        [done](int64_t code) {
            Doors::open("Toast", errorText(code));
            done();
        });
}

void UserBO::asynRefreshGame(Listener<> done) {
    send(done, {{"getTime", {gameConfig().ver}}, {"getMails"}, {"JJCRecord"}, {"doQuartz"}, {"getDoubleFunc"}},
         {}, false);
}

int64_t UserBO::getVigor() {
    return vigor().get();
}

bool UserBO::addVigor(int64_t points, bool beyondCap) {
    return vigor().add(points, beyondCap);
}

bool UserBO::reduceVigor(int64_t points) {
    return vigor().reduce(points);
}

std::string UserBO::getVigorTime() {
    return vigor().timeText();
}

int64_t UserBO::getVigorRecoveryTotalTime() {
    return vigor().secondsToFull();
}
