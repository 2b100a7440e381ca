#include "server/rules/events/EventRules.h"

#include "engine/services/Nth.h"
#include "gamedata/ServerActivityDM.h"
#include "gamedata/items/BagKind.h"
#include "player/tasks/GetDayActive.h"
#include "server/rules/Days.h"
#include "server/rules/events/Events.h"
#include "server/rules/tasks/Progress.h"

#include <algorithm>
#include <array>

namespace {

constexpr int PaidOut = 2;

/// Claims an entry of an event's list once.
Value claim(World& world, Value event, const Value& entry, const Value& key) {
    Value orders = event["orders"];
    if (!entry || contains(orders, key)) return TakenAlready;
    orders.push(key);
    world.giveAll(entry["awardList"] ? entry["awardList"] : entry["awards"]);
    return result(1);
}

Value tellContents(World& world, const Value&) {
    Value rush = findEntry(world.answer("activityContent")["activityList"], "activityId", ACTIVITY_ID_LEVEL);
    if (rush) rush.set("status", world.lord()["level"]);
    return {};
}

Value takeStep(World& world, const Value& param) {
    Value id = param["activityId"];
    tellContents(world, {});
    Value event = findEntry(world.answer("activityContent")["activityList"], "activityId", id);
    Value step = nth(event["awardList"], param["order"].toInt());
    Value need = id == ACTIVITY_ID_RECHARGE_DAILY ? param["order"] : step["condValue"];
    if (event["status"].toReal() < need.toReal()) return EventNotDone;
    return claim(world, event, step, param["order"]);
}

/// One festival rewards the chapters that were won.
Value tellFestivals(World& world, const Value&) {
    Value festival =
        findEntry(world.answer("getActivityInfo")["activityExtend"], "festivalId", ACTIVITY_ID_CHAPTERS);
    if (festival && world.notes()["born"]) festival.set("finish", Progress::chaptersWon(world));
    return {};
}

Value exchange(World& world, const Value& param) {
    Value festival =
        findEntry(world.answer("getActivityInfo")["activityExtend"], "festivalId", param["festivalId"]);
    Value prize = nth(festival["awardsInfo"], param["id"].toInt());
    bool forScore = param["festivalId"] == ACTIVITY_ID_SCORE;
    int64_t price = prize["price"].toInt(), count = prize["count"].toInt();
    if (count == 0 || festival[forScore ? "reserve1" : "finish"].toInt() < price) return result(0);
    if (count > 0) prize.set("count", count - 1);
    if (forScore) {
        festival.set("reserve1", festival["reserve1"].toInt() - price);
        for (const char* spent : {"reserve2", "reserve4"}) festival.set(spent, festival[spent].toInt() + price);
    }
    world.giveAll(prize["awards"]);
    return result(1).set("finish", festival["finish"]);
}

/// The fund or the pot.
Value buyPlan(World& world, int id, const char* event, const Value& plan) {
    Value& data = world.answer(event);
    if (id == ACTIVITY_ID_CORNUCOPIA && !Events::running(world, id)) return OfferOver;
    Value offer = nth(data["exchangeList"], plan.toInt());
    if (!offer || data["status"].toInt() > 0) return BoughtAlready;
    if (id == ACTIVITY_ID_FUND && world.lord()["vip"].toInt() < offer["vip"].toInt()) return TooLowVip;
    if (!world.pay(ITEM_TYPE_INGOT, 0, offer["price"].toReal())) return TooFewIngots;
    data.set("status", 1).set("type", plan).set("activityDay", 1).set("loginStatus", 1);
    return result(1);
}

/// Of what was bought, a part that pays from a level or a day on.
Value takeShare(World& world, const char* event, const char* key, const Value& id) {
    Value& data = world.answer(event);
    Value share = findEntry(data["reward"], key, id);
    if (!share || data["status"].toInt() == 0 || share["type"] != data["type"]) return WrongParameter;
    int64_t reached = share["level"]          ? world.lord()["level"].toInt()
                      : share["param"] == "2" ? data["activityDay"].toInt()
                                              : data["loginStatus"].toInt();
    if (reached < (share["level"] ? share["level"] : share["day"]).toInt()) return EventNotDone;
    Value claimed = claim(world, data, share, id);
    const Value::List shares = data["reward"].items();
    auto bought =
        std::ranges::count_if(shares, [&data](const Value& each) { return each["type"] == data["type"]; });
    if (std::cmp_equal(data["orders"].size(), bought)) data.set("status", PaidOut);
    return claimed;
}

Value takeLoginGift(World& world, const Value& param) {
    Value logins = world.answer("getSevenData");
    if (logins["status"].toInt() < param["day"].toInt()) return EventNotDone;
    return claim(world, logins, findEntry(logins["content"], "day", param["day"]), param["day"]);
}

Value buyChristmasGift(World& world, const Value& param) {
    constexpr int64_t Coupon = 999, Pack = 601;
    Value& event = world.answer("christmasData");
    Value gifts = event["giftRewards"], gift = findEntry(gifts, "id", param["id"]);
    bool limited = gift != gifts[2];
    if (!gift || (limited && gift["count"].toInt() <= 0) || event["giftRemain"].toInt() < gift["price"].toInt())
        return result(0);
    event.set("giftRemain", event["giftRemain"].toInt() - gift["price"].toInt());
    world.pay(ITEM_TYPE_PROP, Coupon, gift["price"].toReal());
    if (limited) gift.set("count", gift["count"].toInt() - 1);
    world.give(ITEM_TYPE_PROP, Pack, 1);
    return result(1).set("propId", Pack).set("count", Value::list({gifts[0]["count"], gifts[1]["count"]}));
}

Value giveFirstVip(World& world, const Value&) {
    if (world.lord()["vip"].toInt() > 0) return result(0);
    world.lord().set("vip", 1);
    limitPurchases(world);
    world.count({.goal = TYPE_ZHENGSHOULING});
    return result(1);
}

} // namespace

RuleTable eventRules() {
    return {
        {"activityContent", tellContents},
        {"getActivityInfo", tellFestivals},
        {"getActivityAward", takeStep, {"activityId", "order"}},
        {"exchangeGift", exchange, {"festivalId", "id"}},
        {"getSevenAward", takeLoginGift, {"day"}},
        {"buyFund",
         [](World& w, const Value& p) { return buyPlan(w, ACTIVITY_ID_FUND, "getFundData", p["type"]); },
         {"type"}},
        {"buyCornucopia",
         [](World& w, const Value& p) {
             return buyPlan(w, ACTIVITY_ID_CORNUCOPIA, "getCornucopiaData", p["type"]);
         },
         {"type"}},
        {"getFundReward",
         [](World& w, const Value& p) { return takeShare(w, "getFundData", "fundId", p["fundId"]); },
         {"fundId"}},
        {"getCornucopiaAward",
         [](World& w, const Value& p) { return takeShare(w, "getCornucopiaData", "id", p["id"]); },
         {"id"}},
        {"buyChristmasGift", buyChristmasGift, {"id"}},
        {"getVipAward", giveFirstVip},
    };
}
