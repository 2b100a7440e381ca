#include "server/rules/events/Events.h"

#include "engine/services/Files.h"
#include "engine/world/Clock.h"
#include "gamedata/ServerActivityDM.h"
#include "server/Calendar.h"

#include <algorithm>
#include <map>

namespace {

const Value::List& plans() {
    static const Value all = Value::parse(Files::read("home/events.json").value_or(""));
    return all.items();
}

const char* idField(const Value& entry) {
    return entry["festivalId"] ? "festivalId" : "activityId";
}

Value listOf(World& world, const Value& plan) {
    return world.answer("getActivityInfo")[plan["list"].text()];
}

Value runningAs(World& world, const Value& plan) {
    const char* id = idField(plan["entry"]);
    return findEntry(listOf(world, plan), id, plan["entry"][id]);
}

/// A month that is nearly over counts with the next one, so that everything can be reached.
int64_t secondsOf(const Value& plan) {
    constexpr int64_t Shortest = 12 * Calendar::Day;
    int64_t now = Clock::now();
    if (!plan["monthly"]) return plan["days"].toInt() * Calendar::Day;
    int64_t end = Calendar::nextMonth(now);
    return (end - now < Shortest ? Calendar::nextMonth(end) : end) - now;
}

void setRemaining(Value entry, int64_t seconds) {
    constexpr int64_t Milliseconds = 1000;
    entry.set("remain", seconds * Milliseconds);
}

void start(World& world, const Value& plan) {
    Value entry = plan["entry"].copy();
    setRemaining(entry, secondsOf(plan));
    listOf(world, plan).push(entry);
    for (const auto& [name, answer] : plan["answers"].fields()) world.answer(name) = answer.copy();
    if (!plan["steps"]) return;
    Value contents = world.answer("activityContent")["activityList"];
    if (!findEntry(contents, "activityId", plan["steps"]["activityId"])) contents.push(plan["steps"].copy());
}

/// Whether a prize waits that the lord has earned or paid for.
bool owes(World& world, const Value& entry) {
    switch (entry["activityId"].toInt()) {
    case ACTIVITY_ID_SEVEN_LOGIN: {
        const Value& logins = world.answer("getSevenData");
        return logins["orders"].size() < logins["content"].size();
    }
    case ACTIVITY_ID_CORNUCOPIA: return world.answer("getCornucopiaData")["status"] == 1;
    case ACTIVITY_ID_LEVEL: {
        Value steps =
            findEntry(world.answer("activityContent")["activityList"], "activityId", ACTIVITY_ID_LEVEL);
        int64_t level = world.lord()["level"].toInt();
        auto reached = std::ranges::count_if(steps["awardList"].items(), [level](const Value& step) {
            return step["condValue"].toInt() <= level;
        });
        return std::cmp_less(steps["orders"].size(), reached);
    }
    default:
        return std::ranges::any_of(entry["awardsInfo"].items(), [&entry](const Value& prize) {
            return prize["count"].toInt() > 0 && prize["price"].toInt() <= entry["finish"].toInt();
        });
    }
}

} // namespace

void Events::begin(World& world) {
    world.notes().set("events", 1);
    for (const Value& plan : plans()) start(world, plan);
}

void Events::restore(World& world) {
    if (world.notes()["events"]) return;
    world.notes().set("events", 1);
    for (const Value& plan : plans()) {
        std::map<std::string, Value> reached;
        for (const auto& [name, answer] : plan["answers"].fields()) reached[name] = world.answer(name);
        bool over = !runningAs(world, plan);
        if (over) start(world, plan);
        for (const auto& [name, answer] : reached)
            if (answer["status"].toInt() > 0) world.answer(name) = answer;
        // The first prize passed for taken. When all is over, nobody knows who has taken the others.
        bool first = true;
        for (Value prize : runningAs(world, plan)["awardsInfo"].items()) {
            if (first) prize.set("count", 1);
            if (!first && over && !plan["monthly"]) prize.set("count", 0);
            first = false;
        }
    }
}

void Events::turnDay(World& world) {
    auto isOver = [&world](const Value& entry) {
        if (entry["remain"].toInt() > 0) return false;
        if (!owes(world, entry)) return true;
        setRemaining(entry, Calendar::Day);
        return false;
    };
    for (const char* name : {"activity", "activityExtend"})
        removeEntries(world.answer("getActivityInfo")[name], isOver);
    if (!world.notes()["events"]) return;
    for (const Value& plan : plans())
        if (plan["monthly"] && !runningAs(world, plan)) start(world, plan);
}

Value Events::running(World& world, const Value& id) {
    for (const Value& plan : plans())
        if (plan["entry"][idField(plan["entry"])] == id) return runningAs(world, plan);
    return {};
}
