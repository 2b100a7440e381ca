/*
 * Answers requests by working on the stored answers that the world keeps under their names: a rule
 * finds its entry there, checks it and changes it. A Value taken out of an answer still refers to
 * the same record, so setting a field on a local one changes the stored state. Steps, login days
 * and bought plans meet in claim, which notes what was taken in the event's own list. buyPlan has
 * to come before takeShare, which reads the status, type and days that it sets. The map at the end
 * leads from a request's name to its rule.
 */
#include "server/rules/EventRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/neighbours/Neighbours.h"
#include "server/rules/Days.h"
#include "server/rules/Deeds.h"
#include "server/rules/Letters.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>

namespace {

/// Mostly souls, now and then a hero; one that is owned already comes as souls. Who has few heroes gets new
/// ones.
Value drawHeroes(World& world, int64_t draws) {
    constexpr std::array<int, 8> Heroes = {1, 3, 8, 9, 11, 21, 24, 26};
    Value awards = Value::list(), converted = Value::list();
    world.count(Deeds::Recruited, static_cast<double>(draws));
    for (int64_t i = 0; i < draws; ++i) {
        int64_t heroId = Heroes[world.random() % Heroes.size()];
        // Asked anew for each draw, as earlier draws may have brought heroes. With fewer than
        // three heroes at most two of the eight are owned, so drawing again until a new one comes
        // does end.
        bool beginner = world.answer("getHeroList")["heroList"].size() < 3;
        while (beginner && world.hero(heroId)) heroId = Heroes[world.random() % Heroes.size()];
        // Others than beginners get a whole hero once in eight draws.
        bool whole = beginner || world.random() % 8 == 0, owned = bool(world.hero(heroId));
        if (whole && owned) converted.push(heroId);
        // Souls are left without a count here, which is how the line below knows them: ten for a
        // hero owned already, otherwise one to three.
        Value award = whole && !owned
                          ? Value::record({{"type", ITEM_TYPE_HERO}, {"item", heroId}, {"count", 1}})
                          : Value::record({{"type", ITEM_TYPE_YUANSHEN}, {"item", heroId}});
        if (!award["count"]) award.set("count", whole ? 10 : 1 + world.random() % 3);
        // Given within the loop, not after it: a hero that comes twice among ten draws is owned by
        // the second time and turns into souls.
        world.giveAll(Value::list({award}));
        awards.push(award);
    }
    return Value::record({{"awards", awards}, {"convert", converted}});
}

// Kind 1 costs coins and kind 2 ingots; type 1 is a single draw and type 2 is ten. So kind 2 with
// type 2 costs Prices[1][1], 2580 ingots.
Value recruit(World& world, const Value& param) {
    int64_t kind = param["kind"].toInt(), type = param["type"].toInt();
    if (kind < 1 || kind > 2 || type < 1 || type > 2) return WrongParameter;
    constexpr int Prices[2][2] = {{10000, 90000}, {288, 2580}};
    Value state;
    for (const Value& each : world.answer("getLotteryInfo")["lotteryInfo"].items())
        if (each["kind"] == kind && each["type"] == type) state = each;
    // Only a single draw can be free, and only when its waiting time has run out. Kind 1 also
    // needs a free time left.
    bool free = type == 1 && state["cdt"].toInt() <= 0 && (kind == 2 || state["freeTimes"].toInt() > 0);
    if (free)
        state.set("freeTimes", state["freeTimes"].toInt() - 1).set("cdt", kind == 1 ? 600 : 86400);
    else if (!world.pay(kind == 1 ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, Prices[kind - 1][type - 1]))
        return kind == 1 ? TooFewCoins : TooFewIngots;
    state.set("isFrist", 0);
    return drawHeroes(world, type == 1 ? 1 : 10);
}

/// One hero for the week, and souls of some others for the day.
Value tellHotHeroes(World& world, const Value&) {
    constexpr size_t ADay = 4;
    if (!hasNeighbours(world)) return {};
    int64_t today = Calendar::midnight(Clock::now());
    // The dice come from the number of the week and from midnight, not from the world's own, so
    // that asking again on the same day starts from the same numbers.
    std::mt19937 week = diceAt(world, today / (7 * Calendar::Day)), day = diceAt(world, today);
    auto ofStar = [](int star) {
        std::vector<Table::Row> heroes = DataBase::table("s_hero").all("canGet", 0);
        std::erase_if(heroes, [star](const Table::Row& hero) { return hero["defaltStar"] != star; });
        return heroes;
    };
    std::vector<Table::Row> great = ofStar(3), good = ofStar(2);
    Value souls = Value::list();
    // Takes neighbours in the list from a random start, wrapping at its end, so no hero comes
    // twice. With ten heroes and a first of 18 these are places 8, 9, 0 and 1. The smaller of the
    // two sizes ends the loop when there are fewer than four, or none.
    for (size_t first = day(); souls.size() < std::min(ADay, good.size());)
        souls.push(Value::list({ITEM_TYPE_YUANSHEN, good[(first + souls.size()) % good.size()]["heroId"], 5}));
    return world.answer("hotHero") =
               Value::record({{"weekHot", great[week() % great.size()]["heroId"]}, {"dayHot", souls}});
}

/// Sometimes the week's hero; one that is owned already comes as souls.
Value recruitHotHero(World& world, const Value&) {
    constexpr double Price = 400, SoulsOfOwned = 10;
    constexpr uint32_t HeroOnceIn = 5;
    if (!world.pay(ITEM_TYPE_INGOT, 0, Price)) return TooFewIngots;
    world.count(Deeds::Recruited);
    // Brings the stored offer up to this day before it is read, in case the client has not asked
    // for it since midnight.
    tellHotHeroes(world, {});
    const Value &hot = world.answer("hotHero"), &heroId = hot["weekHot"], &souls = hot["dayHot"];
    Value award = Value::record({{"type", ITEM_TYPE_HERO}, {"item", heroId}, {"count", 1}});
    Value converted = Value::list();
    // Four times in five it is souls, twice the number the day's list names: 5 there gives 10.
    // Without any souls in the list the week's hero is what remains.
    if (world.random() % HeroOnceIn > 0 && souls.size() > 0) {
        const Value& drawn = souls[world.random() % souls.size()];
        award = Value::record({{"type", drawn[0]}, {"item", drawn[1]}, {"count", 2 * drawn[2].toInt()}});
    } else if (world.hero(heroId)) {
        award.set("type", ITEM_TYPE_YUANSHEN).set("count", SoulsOfOwned);
        converted.push(heroId);
    }
    world.giveAll(Value::list({award}));
    return Value::record({{"awards", Value::list({award})}, {"convert", converted}});
}

Value mail(World& world, const Value& param) {
    return findEntry(world.answer("getMails")["mails"], "key", param["key"]);
}

// Only an unread letter, state 0, becomes read. One with state 2, whose gifts were taken, must not
// fall back to 1, or takeMailGifts would pay it again.
Value readMail(World& world, const Value& param) {
    Value letter = mail(world, param);
    if (letter && letter["state"].toInt() == 0) letter.set("state", 1);
    return Value::record({{"result", letter ? 1 : 3}});
}

// Result 1 means given, 2 that the gifts were taken before, 4 that there is no such letter. A
// letter need not have been read first.
Value takeMailGifts(World& world, const Value& param) {
    Value letter = mail(world, param);
    bool first = letter && letter["state"].toInt() < 2;
    if (first) world.giveAll(letter["awards"]);
    if (first) letter.set("state", 2);
    return Value::record({{"result", first ? 1 : letter ? 2 : 4}});
}

Value deleteMail(World& world, const Value& param) {
    removeEntry(world.answer("getMails")["mails"], "key", param["key"]);
    return {};
}

bool has(const Value& list, const Value& item) {
    return std::find(list.items().begin(), list.items().end(), item) != list.items().end();
}

/// Claims an entry of an event's list once.
Value claim(World& world, Value event, const Value& entry, const Value& key) {
    // The keys already taken lie in the event itself, so the push below is what makes a second
    // claim fail. A missing entry is refused with the same code.
    Value orders = event["orders"];
    if (!entry || has(orders, key)) return TakenAlready;
    orders.push(key);
    // Entries name their gifts in one of two fields, depending on the event they belong to.
    world.giveAll(entry["awardList"] ? entry["awardList"] : entry["awards"]);
    return result(1);
}

Value takeStep(World& world, const Value& param) {
    constexpr int DailyRecharge = 2, LevelRush = 5;
    Value id = param["activityId"];
    Value event = findEntry(world.answer("activityContent")["activityList"], "activityId", id);
    Value step = event["awardList"][static_cast<size_t>(param["order"].toInt() - 1)];
    // Orders count from 1. For the daily recharge the order itself is the goal, so step 3 needs a
    // status of 3; other events name it in condValue. The level rush measures the lord's level
    // instead of the event's status.
    Value need = id == DailyRecharge ? param["order"] : step["condValue"];
    Value reached = id == LevelRush ? world.lord()["level"] : event["status"];
    if (reached.toReal() < need.toReal()) return EventNotDone;
    return claim(world, event, step, param["order"]);
}

Value exchange(World& world, const Value& param) {
    constexpr int YearEnd = 9;
    Value festival =
        findEntry(world.answer("getActivityInfo")["activityExtend"], "festivalId", param["festivalId"]);
    Value prize = festival["awardsInfo"][static_cast<size_t>(param["id"].toInt() - 1)];
    bool forScore = param["festivalId"] == YearEnd;
    int64_t price = prize["price"].toInt(), count = prize["count"].toInt();
    // A count of 0 is sold out, a positive one goes down with each exchange, and a negative one
    // stays as it is, without a limit.
    if (count == 0 || festival[forScore ? "reserve1" : "finish"].toInt() < price) return result(0);
    if (count > 0) prize.set("count", count - 1);
    // Only this festival spends its score: a price of 200 takes 200 from reserve1 and adds 200 to
    // reserve2 and reserve4. The others just need "finish" to have reached the price, and keep it.
    if (forScore) {
        festival.set("reserve1", festival["reserve1"].toInt() - price);
        for (const char* spent : {"reserve2", "reserve4"}) festival.set(spent, festival[spent].toInt() + price);
    }
    world.giveAll(prize["awards"]);
    return result(1).set("finish", festival["finish"]);
}

Value buyPlan(World& world, const char* event, const Value& plan) {
    Value& data = world.answer(event);
    Value offer = data["exchangeList"][static_cast<size_t>(plan.toInt() - 1)];
    if (!offer || data["status"].toInt() > 0) return BoughtAlready;
    // Compared as a std::string, because two char pointers would compare addresses and not the
    // text.
    if (event == std::string("getFundData") && world.lord()["vip"].toInt() < offer["vip"].toInt())
        return TooLowVip;
    if (!world.pay(ITEM_TYPE_INGOT, 0, offer["price"].toReal())) return TooFewIngots;
    // Both counters start at 1, so the day of buying is the first day. takeShare pays only shares
    // of the type noted here.
    data.set("status", 1).set("type", plan).set("activityDay", 1).set("loginStatus", 1);
    return result(1);
}

/// Of what was bought, a part that pays from a level or a day on.
Value takeShare(World& world, const char* event, const char* key, const Value& id) {
    Value& data = world.answer(event);
    Value share = findEntry(data["reward"], key, id);
    if (!share || data["status"].toInt() == 0 || share["type"] != data["type"]) return WrongParameter;
    // A share with a level waits for the lord's level. The others wait for a day: param "2" counts
    // in activityDay, anything else in loginStatus.
    int64_t reached = share["level"]          ? world.lord()["level"].toInt()
                      : share["param"] == "2" ? data["activityDay"].toInt()
                                              : data["loginStatus"].toInt();
    if (reached < (share["level"] ? share["level"] : share["day"]).toInt()) return EventNotDone;
    return claim(world, data, share, id);
}

Value buyChristmasGift(World& world, const Value& param) {
    constexpr int64_t Coupon = 999, Pack = 601;
    Value& event = world.answer("christmasData");
    Value gifts = event["giftRewards"], gift = findEntry(gifts, "id", param["id"]);
    // The third gift has no limit, which is why its count is neither checked nor lowered, and the
    // answer tells only the counts of the first two.
    bool limited = gift != gifts[2];
    if (!gift || (limited && gift["count"].toInt() <= 0) || event["giftRemain"].toInt() < gift["price"].toInt())
        return result(0);
    // What remains is kept both in the event and as coupons in the bag, so both go down by the
    // same price.
    event.set("giftRemain", event["giftRemain"].toInt() - gift["price"].toInt());
    world.pay(ITEM_TYPE_PROP, Coupon, gift["price"].toReal());
    if (limited) gift.set("count", gift["count"].toInt() - 1);
    world.give(ITEM_TYPE_PROP, Pack, 1);
    return result(1).set("propId", Pack).set("count", Value::list({gifts[0]["count"], gifts[1]["count"]}));
}

Value giveFirstVip(World& world, const Value&) {
    constexpr int TaxOrders = 16;
    if (world.lord()["vip"].toInt() > 0) return result(0);
    world.lord().set("vip", 1);
    // Comes after the new vip level is set, so that the renewal finds the lord at level 1.
    renewPurchases(world);
    findEntry(world.answer("getDayActive")["dayActives"], "activeId", TaxOrders).set("status", 1);
    return result(1);
}

/// Any code counts, once. What it brings comes by mail.
Value redeemCode(World& world, const Value& param) {
    Value mails = world.answer("getMails")["mails"];
    // The letter's key is the code, so the letter itself shows that the code was used.
    if (findEntry(mails, "key", param["code"])) return Value::record({{"result", "2"}});
    Value letter = Value::record(
        {{"key", param["code"]}, {"type", 7}, {"state", 0}, {"time", Calendar::date(Clock::now())}});
    // The letter starts with state 0, so takeMailGifts will still pay what is put in here.
    mails.push(letter.set("awards", Value::parse(R"([{"type":6,"item":0,"count":100}])")));
    return Value::record({{"result", "0"}});
}

} // namespace

const std::map<std::string_view, Rule>& eventRules() {
    // Built once, at the first call. The keys are views of literals, which live as long as the
    // program.
    static const std::map<std::string_view, Rule> rules = {
        {"doLottery", recruit},
        {"hotHero", tellHotHeroes},
        {"doHotHero", recruitHotHero},
        {"mailInfo", readMail},
        {"mailAward", takeMailGifts},
        {"mailDel", deleteMail},
        {"getActivityAward", takeStep},
        {"exchangeGift", exchange},
        {"getSevenAward",
         [](World& w, const Value& p) {
             // The day both finds the entry and marks it as taken in "orders".
             Value login = w.answer("getSevenData");
             return claim(w, login, findEntry(login["content"], "day", p["day"]), p["day"]);
         }},
        {"buyFund", [](World& w, const Value& p) { return buyPlan(w, "getFundData", p["type"]); }},
        {"buyCornucopia", [](World& w, const Value& p) { return buyPlan(w, "getCornucopiaData", p["type"]); }},
        {"getFundReward",
         [](World& w, const Value& p) { return takeShare(w, "getFundData", "fundId", p["fundId"]); }},
        {"getCornucopiaAward",
         [](World& w, const Value& p) { return takeShare(w, "getCornucopiaData", "id", p["id"]); }},
        {"buyChristmasGift", buyChristmasGift},
        {"getVipAward", giveFirstVip},
        {"convertCode", redeemCode},
    };
    return rules;
}
