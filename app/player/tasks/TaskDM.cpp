#include "player/tasks/TaskDM.h"

#include "gamedata/items/Prize.h"
#include "tables/DataBase.h"
#include "tables/Texts.h"

namespace {

Table::Row rowOf(const MainTask& task) {
    return DataBase::table("s_task").byId(task.taskId);
}

} // namespace

std::string TaskDM::getName(const MainTask& task) {
    return rowOf(task)["taskName"].toText();
}

std::string TaskDM::getDesc(const MainTask& task) {
    Table::Row row = rowOf(task);
    if (row["taskType"] != TYPE_PASS_COMBAT)
        return fill(row["descs"].toText(), {std::to_string(task.status) + "/" + row["finishValue"].toText()});
    int64_t stage = Value::parse(row["params"].text())[0].toInt();
    return fill(row["descs"].toText(), {DataBase::table("s_combat").byId(stage)["combatName"]});
}

std::vector<Award> TaskDM::getPrize(const MainTask& task) {
    Value prize = rowOf(task).record(), items = Value::parse(prize["item"].text());
    // The screen has room for one.
    prize.set("item", Value::list({items[0], items[1]}));
    return parsePrize(prize);
}

std::string TaskDM::getView(const MainTask& task) {
    return "image/task/" + rowOf(task)["asset"].toText() + ".png";
}
