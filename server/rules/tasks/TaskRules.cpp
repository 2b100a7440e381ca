#include "server/rules/tasks/TaskRules.h"

#include "server/rules/tasks/Progress.h"
#include "tables/DataBase.h"

namespace {

using namespace Progress;

int64_t taskProgress(World& world, const Table::Row& task) {
    enum Type { GreenSuits = 1, BlueSuits, PurpleSuits, StageWon, LordLevel, HeroCount };
    Value params = Value::parse(task["params"].toText());
    constexpr int Elite = 2;
    switch (task["taskType"].toInt()) {
    case GreenSuits:
    case BlueSuits:
    case PurpleSuits: return heroesWith(world, "equipQuality", params[0].toInt());
    case StageWon: return params[0].toInt() <= world.lord()[params[1] == Elite ? "elite" : "combat"].toInt();
    case LordLevel: return world.lord()["level"].toInt();
    case HeroCount: return heroesWith(world, "level", 0);
    default: return 0;
    }
}

Value tellTasks(World& world, const Value&) {
    for (Value task : world.answer("getAllTask")["taskInfos"].items())
        task.set("status", taskProgress(world, row("s_task", task["taskId"])));
    return {};
}

Value takeTaskAward(World& world, const Value& param) {
    Value tasks = world.answer("getAllTask")["taskInfos"];
    Table::Row task = row("s_task", param["taskId"]);
    if (!findEntry(tasks, "taskId", param["taskId"])) return TakenAlready;
    if (taskProgress(world, task) < task["finishValue"].toInt()) return TaskNotDone;
    removeEntry(tasks, "taskId", param["taskId"]);
    if (Table::Row next = DataBase::table("s_task").first("preTaskId", param["taskId"]))
        tasks.push(Value::record({{"taskId", next["taskId"]}, {"status", 0}}));
    return Value::record({{"taskAward", givePrize(world, task)}});
}

} // namespace

RuleTable taskRules() {
    return {
        {"getAllTask", tellTasks},
        {"taskAward", takeTaskAward, {{"taskId", "s_task"}}},
    };
}

Value givePrize(World& world, const Table::Row& row) {
    Value prize = Value::record();
    for (const char* amount : {"coin", "ingot", "power", "exp", "hero"}) prize.set(amount, row[amount]);
    for (const char* items : {"item", "meta1", "meta2", "heroPiece"})
        prize.set(items, Value::parse(row[items].toText()));
    world.givePrize(prize);
    return prize;
}
