#include "server/rules/tasks/OpeningRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "player/tasks/ActivityBO.h"
#include "server/Calendar.h"
#include "server/rules/Deeds.h"
#include "server/rules/Strength.h"
#include "server/rules/tasks/Progress.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

using namespace Progress;

/// Seven days to win, three more to claim. It began with the lord.
Value tellOpening(World& world, const Value&) {
    constexpr int64_t Days = 7, Claiming = 3;
    int64_t born = world.notes()["born"].toInt();
    if (born == 0) return {};
    int64_t passed = std::max<int64_t>(0, Clock::now() - Calendar::midnight(born));
    auto left = [passed](int64_t days) { return std::max<int64_t>(0, days * Calendar::Day - passed); };
    return Value::record({{"day", std::clamp<int64_t>(Calendar::daysBetween(born, Clock::now()) + 1, 1, Days)},
                          {"activityCD", left(Days)},
                          {"awardCD", left(Days + Claiming)}});
}

int64_t openingDay(World& world) {
    Value event = tellOpening(world, {});
    return (event ? event : world.answer("get7DaysActivity"))["day"].toInt();
}

int64_t skillsOf(World& world, int64_t level) {
    int64_t count = 0;
    for (const char* skill : {"skillLv1", "skillLv2", "skillLv3", "skillLv4"})
        count += heroesWith(world, skill, level);
    return count;
}

using enum SevenDayTask::Type;

double openingProgress(World& world, const Table::Row& task) {
    constexpr double LeftForSale = 50;
    int64_t least = Value::parse(task["params"].toText())[0].toInt();
    auto number = [](int64_t count) { return static_cast<double>(count); };
    switch (task["type"].toInt()) {
    case Login: return number(openingDay(world));
    case ChaptersWon: return number(chaptersWon(world));
    case Skills: return number(skillsOf(world, least));
    case ArenaRank: return world.answer("getJJC")["bestRank"].toReal();
    case Suits: return number(heroesWith(world, "equipQuality", least));
    case Stars: return number(heroesWith(world, "star", least));
    case HeroLevels: return number(heroesWith(world, "level", least));
    case TowerFloor: return world.notes()["towerFloor"].toReal();
    case LordLevel: return world.lord()["level"].toReal();
    case StageWon: return least <= world.lord()["combat"].toInt() ? 1 : 0;
    case Sale: return LeftForSale;
    case FightValue: return number(Strength::fightValue(world));
    case HeroCount: return number(heroesWith(world, "level", 0));
    case Weapons: return number(heroesWith(world, "spEqLv1", 1));
    case Destiny: return number(heroesWith(world, "destinyLevel", least));
    default: return openingCount(world, task["type"].toInt());
    }
}

bool wasTaken(World& world, const Value& id) {
    return contains(world.notes()["openingTaken"], id);
}

Value openingTask(World& world, const Table::Row& task) {
    Value awards = Value::list(), id = task["keyId"];
    for (const Value& award : Value::parse(task["awardList"].toText()).items())
        awards.push(Value::record({{"type", award[0]}, {"item", award[1]}, {"count", award[2]}}));
    bool taken = wasTaken(world, id);
    double progress = openingProgress(world, task) - (taken && task["type"] == Sale ? 1 : 0);
    return Value::record({{"id", id}, {"status", taken ? 1 : 0}, {"schedule", progress}, {"awards", awards}});
}

Value tellOpeningDay(World& world, const Value& param) {
    // On this machine nobody can pay.
    Value groups = Value::list();
    for (const Table::Row& task : DataBase::table("s_activity_task").all("showDay", param["day"])) {
        if (task["type"] == Payments) continue;
        Value group = findEntry(groups, "type", task["type"]);
        if (!group) groups.push(group = Value::record({{"type", task["type"]}}));
        listIn(group, "list").push(openingTask(world, task));
    }
    return Value::record({{"list", groups}});
}

bool isOpeningTaskDone(World& world, const Table::Row& task) {
    double progress = openingProgress(world, task), needed = task["finishValue"].toReal();
    switch (task["type"].toInt()) {
    case ArenaRank: return progress <= needed;
    case StageWon: return progress == 1;
    case Sale: return true;
    default: return progress >= needed;
    }
}

Value takeOpeningGift(World& world, const Value& param) {
    Table::Row task = row("s_activity_task", param["id"]);
    if (!task || wasTaken(world, param["id"]) || task["showDay"].toInt() > openingDay(world) ||
        !isOpeningTaskDone(world, task) || !world.pay(ITEM_TYPE_INGOT, 0, task["price"].toReal()))
        return result(0);
    listIn(world.notes(), "openingTaken").push(param["id"]);
    world.giveAll(Value::parse(task["awardList"].toText()));
    return result(1);
}

} // namespace

RuleTable openingRules() {
    return {
        {"get7DaysActivity", tellOpening},
        {"get7DaysActivityDetail", tellOpeningDay, {"day"}},
        {"get7DaysActivityReward", takeOpeningGift, {{"id", "s_activity_task"}}},
    };
}
