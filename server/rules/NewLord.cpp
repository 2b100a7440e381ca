#include "server/rules/NewLord.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/neighbours/Neighbours.h"
#include "server/rules/Days.h"
#include "tables/DataBase.h"

#include <map>

namespace {

/// Where the standing answers tell of a lord who has played for some days.
constexpr std::pair<const char*, const char*> Beginnings[] = {
    {"getHeroList", R"({"heroList": []})"},
    {"getBag", R"({"bag": []})"},
    {"getCombats", R"({"combats": []})"},
    {"getElites", R"({"elites": []})"},
    {"getPurgatories", R"({"purgatories": []})"},
    {"getManors", R"({"manors": []})"},
    {"getMyTreasures", R"({"findCount": 0, "treasures": []})"},
    {"getRecharge", R"({"topup": 0, "records": []})"},
    {"getSign", R"({"month": 1, "record": 0, "doubling": 0})"},
    {"triggerList", R"({"triggerList": []})"},
    {"JJCRecordList", R"({"recordList": []})"},
    {"hasNewDefend", R"({"hasNewDefend": 0})"},
    {"getTreasureDefendRecords", R"({"records": []})"},
    {"getAchievementStatus", R"({"status": [0, 0, 0]})"},
    {"getLotteryInfo", R"({"lotteryInfo": [
        {"kind": 1, "type": 1, "freeTimes": 5, "cdt": 0, "isFrist": 1},
        {"kind": 1, "type": 2, "freeTimes": 0, "cdt": 0, "isFrist": 1},
        {"kind": 2, "type": 1, "freeTimes": 1, "cdt": 0, "isFrist": 1},
        {"kind": 2, "type": 2, "freeTimes": 0, "cdt": 0, "isFrist": 1}]})"},
    {"getJJC", R"({"jjcCoin": 0, "jjcHero": [], "tactic": [], "rank": 5000, "bestRank": 5000})"},
};

/// The first of each chain.
Value firstTasks() {
    Value tasks = Value::list();
    for (const Table::Row& task : DataBase::table("s_task").all("preTaskId", 0))
        tasks.push(Value::record({{"taskId", task["taskId"]}, {"status", 0}}));
    return Value::record({{"taskInfos", tasks}});
}

/// All stages of a kind, none of them begun.
Value achievements(int kind) {
    std::map<int64_t, Value> types;
    for (const Table::Row& row : DataBase::table("s_achievement").all("kind", kind)) {
        Value awards = Value::list();
        for (const Value& award : Value::parse(row["awardList"].toText()).items())
            awards.push(Value::record({{"vip", award[0]}, {"type", award[1]}, {"item", award[2]}})
                            .set("count", award[3])
                            .set("status", 0));
        Value& stages = types.try_emplace(row["type"].toInt(), Value::list()).first->second;
        stages.push(Value::record({{"id", row["achievementId"]}, {"schedule", 0}, {"awards", awards}}));
    }
    Value list = Value::list();
    for (const auto& [type, stages] : types) list.push(Value::record({{"type", type}, {"list", stages}}));
    return Value::record({{"list", list}});
}

Value welcome() {
    Value letter =
        Value::record({{"key", 1}, {"type", 8}, {"state", 0}, {"time", Calendar::date(Clock::now())}});
    letter.set("title", "主公驾到").set("con", "恭迎主公！\n一点薄礼，望主公早日一统天下。");
    letter.set("awards", Value::parse(R"([{"type": 5, "item": 0, "count": 20000},
        {"type": 6, "item": 0, "count": 100}, {"type": 2, "item": 504, "count": 1}])"));
    return Value::record({{"mails", Value::list({letter})}});
}

void removeAll(Value list, const char* field, std::initializer_list<int> ids) {
    for (int id : ids)
        for (size_t i = list.size(); i > 0; --i)
            if (list[i - 1][field] == id) list.removeItem(i - 1);
}

/// Nothing was claimed in any of the events. Those that are for payments or for things that nobody can win here
/// don't take place.
void clearEvents(World& world) {
    enum Event { Bank = 1, DailyPayment = 2, Payments = 3, DragonBoats = 7, YearEnd = 9, VipPayments = 31 };
    world.answer("getSevenData").set("orders", Value::list()).set("status", 0);
    for (Value event : world.answer("activityContent")["activityList"].items())
        event.set("orders", Value::list()).set("status", 0);
    Value& running = world.answer("getActivityInfo");
    removeAll(running["activity"], "activityId", {Bank, DailyPayment, Payments, VipPayments});
    removeAll(running["activityExtend"], "festivalId", {DragonBoats, YearEnd});
    for (Value festival : running["activityExtend"].items()) festival.set("finish", 0);
    world.answer("christmasData").set("cd", 0).set("giftRemain", 0);
}

} // namespace

void beginLord(World& world) {
    constexpr int LiuBei = 1;
    for (const auto& [name, answer] : Beginnings) world.answer(name) = Value::parse(answer);
    for (int kind = 1; kind <= 3; ++kind)
        world.answer("getAchievement", Value::record({{"kind", kind}})) = achievements(kind);
    world.answer("getAllTask") = firstTasks();
    world.answer("getMails") = welcome();
    clearEvents(world);

    Value& lord = world.lord();
    lord.set("newState", "0000").set("level", 1).set("coin", 5000).set("ingot", 100).set("power", 50);
    lord.set("skillPt", 12).set("vigor", 24);
    for (const char* field : {"vip", "exp", "combat", "elite", "purgatory", "partyId", "payGift", "arenaCoin"})
        lord.set(field, 0);
    world.give(ITEM_TYPE_HERO, LiuBei, 1);
    world.notes().set("born", Clock::now());
    meetNeighbours(world);
    beginDay(world, 1);
}
