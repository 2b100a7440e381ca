#include "server/rules/tasks/GoalRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "player/tasks/GetDayActive.h"
#include "server/rules/Deeds.h"
#include "server/rules/tasks/TaskRules.h"

namespace {

bool isReached(const Table::Row& goal, const Value& entry) {
    if (goal["activeType"] == TYPE_ZHENGSHOULING) return entry["status"] == 1;
    if (goal["activeType"] != TYPE_PRIZE_POWER) return entry["status"].toReal() >= goal["finishValue"].toReal();
    Value hours = Value::parse(goal["params"].toText());
    int64_t hour = Clock::date(Clock::now()).hour;
    return hours[0].toInt() <= hour && hour < hours[0].toInt() + hours[1].toInt();
}

Value takeGoalAward(World& world, const Value& param) {
    Value goals = world.answer("getDayActive")["dayActives"],
          entry = findEntry(goals, "activeId", param["activeId"]);
    Table::Row goal = row("s_active", param["activeId"]);
    if (!entry) return TakenAlready;
    if (!isReached(goal, entry)) return TaskNotDone;
    removeEntry(goals, "activeId", param["activeId"]);
    world.count(Deeds::GoalReached);
    Value prize = givePrize(world, goal);
    if (goal["activeType"].toInt() != TYPE_ZHENGSHOULING) return prize;
    Value orders = privilege(world, "zhengshouling");
    world.giveAll(Value::list({Value::list({ITEM_TYPE_PROP, PROP_ID_TAX, orders})}));
    return prize.set("item", Value::list({PROP_ID_TAX, orders}));
}

} // namespace

RuleTable goalRules() {
    return {
        {"dayActiveAward", takeGoalAward, {{"activeId", "s_active"}}},
    };
}
