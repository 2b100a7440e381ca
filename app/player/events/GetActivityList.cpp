#include "player/events/GetActivityList.h"

#include "gamedata/VipDM.h"
#include "gamedata/Within.h"
#include "protocol/requests/TaskRequests.h"
#include "shell/ManagerTimer.h"
#include "shell/NotificationData.h"
#include "shell/Session.h"

#include <algorithm>

namespace {

using Prize = ServerActivityPrize;

GetActivityList& activities() {
    return session<GetActivityList>();
}

void readOrders(ServerActivity& activity, const Value& content) {
    activity.orders.clear();
    for (const Value& key : content["orders"].items()) activity.orders.push_back(key.toInt());
    activity.status = amountOf(content["status"]);
    activity.prizes.clear();
}

Prize::Days daysOf(const std::string& param) {
    return param == "1" ? Prize::LoginDays : param == "2" ? Prize::EventDays : Prize::OtherDays;
}

void readPlans(Request& answer, int64_t id) {
    ServerActivity& activity = activities().known[id];
    const Value& content = answer.data;
    readOrders(activity, content);
    activity.plans.clear();
    for (const Value& plan : content["exchangeList"].items())
        if (activity.plans.size() < ServerActivityBO::Pots)
            activity.plans.push_back({amountOf(plan["price"]), VipDM::readLevel(plan["vip"])});
    activity.isPlan = true;
    activity.fundType = within(content["type"], 0, ServerActivityBO::Pots);
    // A purchase of nothing that could be bought is none.
    if (activity.fundType == 0 && activity.status == ServerActivity::Bought) activity.status = 0;
    activity.activityDay = amountOf(content["activityDay"]);
    activity.loginDay = amountOf(content["loginStatus"]);
    for (const Value& prize : content["reward"].items())
        activity.prizes.push_back({.key = prize[id == ACTIVITY_ID_FUND ? "fundId" : "id"].toInt(),
                                   .need = amountOf(prize[id == ACTIVITY_ID_FUND ? "level" : "day"]),
                                   .awards = parseServerOrDBBagData(prize["awardList"]),
                                   .desc = prize["desc"].toText(),
                                   .plan = within(prize["type"], 0, INT32_MAX),
                                   .days = daysOf(prize["param"].toText())});
    // Of a plan that has paid all, the server may not say which it was; what was claimed does.
    for (const Prize& prize : activity.prizes)
        if (activity.fundType == 0 && std::ranges::find(activity.orders, prize.key) != activity.orders.end())
            activity.fundType = std::min(prize.plan, ServerActivityBO::Pots);
    auto order = [](const Prize& prize) { return std::pair(prize.days, prize.need); };
    if (id == ACTIVITY_ID_CORNUCOPIA) std::ranges::stable_sort(activity.prizes, {}, order);
}

void readLoginDays(Request& answer) {
    ServerActivity& activity = activities().known[ACTIVITY_ID_SEVEN_LOGIN];
    readOrders(activity, answer.data);
    for (const Value& day : answer.data["content"].items())
        activity.prizes.push_back({.key = day["day"].toInt(),
                                   .need = amountOf(day["day"]),
                                   .awards = parseServerOrDBBagData(day["awardList"]),
                                   .desc = day["desc"].toText(),
                                   .display = parseServerOrDBBagData(Value::list({day["display"]}))});
}

void readFirstRecharge(Request& answer) {
    activities().known[ACTIVITY_ID_FIRST_RECHARGE] = {
        .activityId = ACTIVITY_ID_FIRST_RECHARGE,
        .prizes = {{.awards = parseServerOrDBBagData(answer.data["item2"]),
                    .display = parseServerOrDBBagData(answer.data["item1"])}}};
}

/// What these hold, `activityContent` can't tell, though a server may list them there.
bool hasOwnAnswer(int64_t id) {
    return id == ACTIVITY_ID_FUND || id == ACTIVITY_ID_SEVEN_LOGIN || id == ACTIVITY_ID_CORNUCOPIA;
}

void readContents(Request& answer) {
    for (const Value& content : answer.data["activityList"].items()) {
        int64_t id = content["activityId"].toInt();
        if (hasOwnAnswer(id)) continue;
        ServerActivity& activity = activities().known[id];
        readOrders(activity, content);
        for (const Value& step : content["awardList"].items()) {
            int64_t key = static_cast<int64_t>(activity.prizes.size()) + 1;
            activity.prizes.push_back(
                {.key = key, .need = amountOf(step["condValue"]), .awards = parseBagData(step["awards"])});
        }
    }
}

void readListing(ServerActivity& activity, const Value& entry, int64_t id) {
    constexpr int64_t Milliseconds = 1000;
    activity.activityId = id;
    activity.name = entry["name"].toText();
    activity.type = within(entry["type"], 0, INT32_MAX);
    auto left = within<int64_t>(entry["remain"], 0, INT32_MAX * Milliseconds);
    activities().running[id] = (left + Milliseconds - 1) / Milliseconds;
}

void readFestival(const Value& entry) {
    int64_t id = entry["festivalId"].toInt();
    ServerActivity& activity = activities().known[id] = {.isExtend = true};
    readListing(activity, entry, id);
    activity.status = amountOf(entry["finish"]);
    activity.itemId = entry["itemId"].toInt();
    for (int i = 0; i < 4; ++i)
        activity.reserve[static_cast<size_t>(i)] = amountOf(entry["reserve" + std::to_string(i + 1)]);
    if (id == ACTIVITY_ID_SCORE) activity.status = activity.reserve[0];
    // Only what is exchanged for score can be there without end.
    int64_t least = id == ACTIVITY_ID_SCORE ? -1 : 0;
    for (const Value& prize : entry["awardsInfo"].items())
        activity.prizes.push_back({.key = static_cast<int64_t>(activity.prizes.size()) + 1,
                                   .need = amountOf(prize["price"]),
                                   .awards = parseBagData(prize["awards"]),
                                   .desc = prize["reserve1"].toText(),
                                   .left = within<int64_t>(prize["count"], least, INT32_MAX)});
}

void readList(Request& answer) {
    activities().running.clear();
    for (const Value& entry : answer.data["activity"].items()) {
        int64_t id = entry["activityId"].toInt();
        ServerActivity& activity = activities().known[id];
        if (activity.isExtend) activity = {};
        readListing(activity, entry, id);
    }
    for (const Value& entry : answer.data["activityExtend"].items()) readFestival(entry);
}

void countDown(int64_t elapsed) {
    for (auto& [id, seconds] : activities().running) seconds = std::max<int64_t>(seconds - elapsed, 0);
}

} // namespace

void GetActivityList::connect() {
    ManagerTimer::addTickListener(Owner::program(), countDown);
    Request::onAnswer("getFundData", [](Request& answer) { readPlans(answer, ACTIVITY_ID_FUND); });
    Request::onAnswer("getCornucopiaData", [](Request& answer) { readPlans(answer, ACTIVITY_ID_CORNUCOPIA); });
    Request::onAnswer("getSevenData", readLoginDays);
    Request::onAnswer("getFirstTopup", readFirstRecharge);
    Request::onAnswer("activityContent", readContents);
    Request::onAnswer("getActivityInfo", readList);
    // An exchange asks for the events by itself.
    for (const char* request : {"getFundReward", "getSevenAward", "getCornucopiaAward", "getActivityAward",
                                "buyFund", "buyCornucopia"})
        Request::onRefusal(request, {{"getFundData"},
                                     {"getSevenData"},
                                     {"getCornucopiaData"},
                                     {"activityContent"},
                                     {"getActivityInfo"}});
    // Some events reward payments.
    NotificationData::bindUpdate(Owner::program(), RechargeEvent,
                                 [] { ManagerRequest::requestGetActivityList({}, false); });
}
