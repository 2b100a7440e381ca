#include "server/rules/tasks/Progress.h"

#include "tables/DataBase.h"

#include <algorithm>

int64_t Progress::heroesWith(World& world, const char* field, int64_t least) {
    const Value::List heroes = world.answer("getHeroList")["heroList"].items();
    return std::ranges::count_if(heroes, [=](const Value& hero) { return hero[field].toInt(1) >= least; });
}

int64_t Progress::chaptersWon(World& world) {
    int64_t chapters = 0, lastWon = world.lord()["combat"].toInt();
    const std::vector<Table::Row>& stages = DataBase::table("s_combat").all();
    for (size_t i = 0; i < stages.size() && stages[i]["combatId"].toInt() <= lastWon; ++i)
        if (i + 1 == stages.size() || stages[i + 1]["sectionId"] != stages[i]["sectionId"])
            chapters = stages[i]["sectionId"].toInt();
    return chapters;
}
