#include "player/events/ServerActivityBO.h"

#include "gamedata/Lord.h"
#include "gamedata/Within.h"
#include "player/BagBO.h"
#include "player/events/GetActivityList.h"
#include "protocol/ManagerData.h"
#include "protocol/requests/ManagerRequest.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/Doors.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <algorithm>
#include <set>

namespace {

using ManagerRequest::send;
using Prize = ServerActivityPrize;

GetActivityList& activities() {
    return session<GetActivityList>();
}

std::set<int64_t>& clicked() {
    static std::set<int64_t> events;
    return events;
}

Prize* findPrize(ServerActivity& activity, int64_t key) {
    auto prize = std::ranges::find(activity.prizes, key, &Prize::key);
    return prize == activity.prizes.end() ? nullptr : &*prize;
}

/// Until the server's next word on it.
void exchange(ServerActivity& activity, Prize& prize) {
    if (prize.left > 0) --prize.left;
    if (activity.activityId != ACTIVITY_ID_SCORE) return;
    auto& [score, ofServer, goal, spent] = activity.reserve;
    activity.status = score = std::max(score - prize.need, 0.0);
    ofServer += prize.need;
    spent += prize.need;
}

void receive(int64_t id, int64_t key) {
    ServerActivity& activity = activities().known[id];
    Prize* prize = findPrize(activity, key);
    if (!prize) return;
    std::vector<Award> awards = prize->awards;
    if (activity.isExtend)
        exchange(activity, *prize);
    else
        activity.orders.push_back(key);
    if (activity.isPlan && activity.orders.size() >= activity.getPrizes().size())
        activity.status = ServerActivity::PaidOut;
    if (id == ACTIVITY_ID_FUND && !awards.empty() && awards[0].kind == BAG_KIND_INGOT)
        TKGame::onReward(awards[0].count, text("TKText", 48));

    Granted granted = BagBO::grant(awards);
    if (activity.isPlan) {
        // These pay a little every day: a word is enough.
        Doors::open("Toast", textItem("FundText", 19, 1));
        granted.items.clear();
    }
    BagBO::show(granted);
}

/// By then the festival has been told of anew; only how much is left of what it collects, the exchange tells.
Listener<> whenExchanged(int64_t id, Listener<> done) {
    return [id, done = std::move(done)] {
        const Request& exchange = ManagerData::getCacheData("exchangeGift");
        if (!exchange.granted()) return;
        const Value& left = exchange.data["finish"];
        if (left && id != ACTIVITY_ID_SCORE) activities().known[id].status = amountOf(left);
        done();
    };
}

/// Where the answer itself says whether it was granted.
void receiveIfGranted(const Request& answer, const char* id, const char* key) {
    if (BagBO::isClaimed(answer)) receive(answer.param[id].toInt(), answer.param[key].toInt());
}

void buyPlan(int64_t id, const Value& type) {
    ServerActivity& activity = activities().known[id];
    size_t plan = within<size_t>(type, 0, INT32_MAX);
    if (plan < 1 || plan > activity.plans.size()) return;
    activity.status = ServerActivity::Bought;
    activity.fundType = static_cast<int>(plan);
    activity.activityDay = activity.loginDay = 1;
    activities().running[id] = 0;
    double price = activity.plans[plan - 1].price;
    BagBO::addBag(BAG_KIND_INGOT, 0, -price);
    if (id == ACTIVITY_ID_FUND) TKGame::onPurchase(text("TKText", 49), 1, price);
}

double progress(const ServerActivity& activity, const Prize& prize) {
    switch (activity.activityId) {
    case ACTIVITY_ID_FUND:
    case ACTIVITY_ID_LEVEL: return session<Lord>().level;
    case ACTIVITY_ID_CORNUCOPIA:
        return prize.days == Prize::EventDays ? activity.activityDay : activity.loginDay;
    default: return activity.status;
    }
}

/// Each day of recharging opens one more.
double need(const ServerActivity& activity, const Prize& prize) {
    return activity.activityId == ACTIVITY_ID_RECHARGE_DAILY ? static_cast<double>(prize.key) : prize.need;
}

/// As far as the server has counted.
bool isEarned(const ServerActivity& activity, const Prize& prize) {
    using enum ServerActivityBO::PrizeState;
    if (activity.isPlan) return ServerActivityBO::getPrizeState(activity, prize) == CanReceive;
    bool taken = activity.isExtend ? prize.left == 0
                                   : std::ranges::find(activity.orders, prize.key) != activity.orders.end();
    return !taken && activity.status >= prize.need;
}

} // namespace

std::vector<Prize> ServerActivity::getPrizes() const {
    std::vector<Prize> all = prizes;
    if (fundType > 0) std::erase_if(all, [this](const Prize& prize) { return prize.plan != fundType; });
    return all;
}

void ServerActivityBO::connect() {
    Request::onAnswer("getFundReward",
                      [](Request& answer) { receive(ACTIVITY_ID_FUND, answer.param["fundId"].toInt()); });
    Request::onAnswer("getSevenAward",
                      [](Request& answer) { receive(ACTIVITY_ID_SEVEN_LOGIN, answer.param["day"].toInt()); });
    Request::onAnswer("getCornucopiaAward",
                      [](Request& answer) { receive(ACTIVITY_ID_CORNUCOPIA, answer.param["id"].toInt()); });
    Request::onAnswer("getActivityAward",
                      [](Request& answer) { receiveIfGranted(answer, "activityId", "order"); });
    Request::onAnswer("exchangeGift", [](Request& answer) { receiveIfGranted(answer, "festivalId", "id"); });
    Request::onAnswer("buyFund", [](Request& answer) { buyPlan(ACTIVITY_ID_FUND, answer.param["type"]); });
    Request::onAnswer("buyCornucopia",
                      [](Request& answer) { buyPlan(ACTIVITY_ID_CORNUCOPIA, answer.param["type"]); });
}

void ServerActivityBO::asynGetActivityList(Listener<> done) {
    ManagerRequest::requestGetActivityList(done);
}

std::vector<const ServerActivity*> ServerActivityBO::getMenu(ServerActivityType type) {
    std::vector<const ServerActivity*> menu;
    for (const auto& [id, countdown] : activities().running)
        if (const ServerActivity* activity = getActivityById(id);
            activity->type == type && id > 0 && id != ACTIVITY_ID_SEVEN_LOGIN)
            menu.push_back(activity);
    return menu;
}

const ServerActivity* ServerActivityBO::getActivityById(int64_t activityId) {
    const auto& [known, running] = activities();
    auto activity = known.find(activityId);
    bool on = running.contains(activityId) || activityId == ACTIVITY_ID_FIRST_RECHARGE;
    return on && activity != known.end() ? &activity->second : nullptr;
}

int64_t ServerActivityBO::getActivityRemainTime(int64_t activityId) {
    auto countdown = activities().running.find(activityId);
    return countdown == activities().running.end() ? 0 : countdown->second;
}

std::string ServerActivityBO::getFundCd(int64_t seconds) {
    if (seconds <= 0) return text("FundText", 20);
    ManagerTimer::Time left = ManagerTimer::date(seconds);
    return fill(text("FundText", 7), {left.day, left.hour, left.minute, left.second});
}

ServerActivityBO::PrizeState ServerActivityBO::getPrizeState(const ServerActivity& activity,
                                                             const Prize& prize) {
    bool gone = activity.isExtend ? prize.left == 0
                                  : std::ranges::find(activity.orders, prize.key) != activity.orders.end();
    if (gone) return PrizeState::Received;
    if (activity.isPlan && activity.status == ServerActivity::PaidOut) return PrizeState::Received;
    bool bought =
        !activity.isPlan || (activity.status == ServerActivity::Bought && prize.plan == activity.fundType);
    return bought && progress(activity, prize) >= need(activity, prize) ? PrizeState::CanReceive
                                                                        : PrizeState::Locked;
}

bool ServerActivityBO::isActivityCanGetAward(int64_t activityId) {
    const ServerActivity* activity = getActivityById(activityId);
    if (!activity) return true;
    if (activityId == ACTIVITY_ID_SEVEN_LOGIN) return false;
    return std::ranges::any_of(activity->prizes,
                               [activity](const Prize& prize) { return isEarned(*activity, prize); });
}

bool ServerActivityBO::isGetLoginAward() {
    const ServerActivity* logins = getActivityById(ACTIVITY_ID_SEVEN_LOGIN);
    return !logins || std::ranges::none_of(logins->prizes, [logins](const Prize& day) {
        return getPrizeState(*logins, day) == PrizeState::CanReceive;
    });
}

bool ServerActivityBO::getActivityClick(int64_t activityId) {
    return clicked().contains(activityId);
}

void ServerActivityBO::updateActivityClick(int64_t activityId) {
    clicked().insert(activityId);
}

int ServerActivityBO::getFirstCanGetAward(int64_t activityId) {
    const ServerActivity* activity = getActivityById(activityId);
    if (!activity) return 0;
    std::vector<Prize> prizes = activity->getPrizes();
    for (size_t i = 0; i < prizes.size(); ++i)
        if (isEarned(*activity, prizes[i])) return static_cast<int>(i);
    return 0;
}

void ServerActivityBO::asynReceiveActivity(int64_t activityId, int64_t key, Listener<> done) {
    // Whether it is still on, the server knows best.
    if (activities().known[activityId].isExtend)
        return ManagerRequest::requestExchangeAward(whenExchanged(activityId, done), activityId, key);
    switch (activityId) {
    case ACTIVITY_ID_FUND: return send(done, {{"getFundReward", {key}}});
    case ACTIVITY_ID_SEVEN_LOGIN: return send(done, {{"getSevenAward", {key}}});
    case ACTIVITY_ID_CORNUCOPIA: return send(done, {{"getCornucopiaAward", {key}}});
    default: return ManagerRequest::requestGetActivityAward(whenGranted(done), activityId, key);
    }
}

void ServerActivityBO::asynBuyPlan(int64_t activityId, int plan, Listener<> done) {
    send(done, {{activityId == ACTIVITY_ID_FUND ? "buyFund" : "buyCornucopia", {plan}}});
}
