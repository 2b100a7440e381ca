#include "server/rules/Deeds.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// All stages of the achievements that a test holds true for.
template<class Match>
void moveOn(World& world, double times, const Match& matches) {
    for (int kind = 1; kind <= 3; ++kind)
        for (const Value& type :
             world.answer("getAchievement", Value::record({{"kind", kind}}))["list"].items()) {
            for (const Value& stage : type["list"].items())
                if (matches(type, stage)) raise(stage, "schedule", times);
            noteFinish(type);
        }
}

} // namespace

void countDeed(World& world, const Deed& deed, double times) {
    if (deed.goal > 0)
        for (const Value& goal : world.answer("getDayActive")["dayActives"].items()) {
            Table::Row row = DataBase::table("s_active").byId(goal["activeId"]);
            // What is reached counts no further.
            if (row["activeType"] == deed.goal && goal["status"].toInt() < row["finishValue"].toInt())
                raise(goal, "status", times);
        }
    if (deed.achievement > 0)
        moveOn(world, times,
               [&deed](const Value& type, const Value&) { return type["type"] == deed.achievement; });
    if (deed.opening == 0) return;
    raise(recordIn(world.notes(), "opening"), std::to_string(deed.opening), times);
}

void countAchievement(World& world, int64_t id, double times) {
    moveOn(world, times, [id](const Value&, const Value& stage) { return stage["id"] == id; });
}

double openingCount(World& world, int64_t type) {
    return world.notes()["opening"][std::to_string(type)].toReal();
}

bool isFinished(const Value& stage) {
    return stage["schedule"].toReal() >=
           DataBase::table("s_achievement").byId(stage["id"])["finishValue"].toReal();
}

void noteFinish(Value type) {
    constexpr size_t DateLength = 10;
    if (!type["finishDate"] && std::ranges::all_of(type["list"].items(), isFinished))
        type.set("finishDate", Calendar::moment(Clock::now()).substr(0, DateLength));
}
