#include "server/rules/GoalRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "player/tasks/ActivityBO.h"
#include "player/tasks/GetDayActive.h"
#include "server/Calendar.h"
#include "server/rules/Deeds.h"
#include "server/rules/Strength.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <bit>

namespace {

/// How many of the lord's heroes have a field that reaches so much.
int64_t heroesWith(World& world, const char* field, int64_t least) {
    const Value::List heroes = world.answer("getHeroList")["heroList"].items();
    return std::ranges::count_if(heroes, [=](const Value& hero) { return hero[field].toInt(1) >= least; });
}

/// As the tables of goals and tasks write it.
Value givePrize(World& world, const Table::Row& row) {
    Value prize = Value::record();
    for (const char* amount : {"coin", "ingot", "power", "exp", "hero"}) prize.set(amount, row[amount]);
    for (const char* items : {"item", "meta1", "meta2", "heroPiece"})
        prize.set(items, Value::parse(row[items].toText()));
    world.givePrize(prize);
    return prize;
}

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

/// Bonds of heroes count who is there, and VIP levels are the lord's own; the rest was counted as it was done.
Value achievementKind(World& world, int kind) {
    constexpr int VipLevel = 14, HeroesTogether = 17;
    Value types = world.answer("getAchievement", Value::record({{"kind", kind}}))["list"];
    for (const Value& type : types.items()) {
        for (Value stage : type["list"].items()) {
            Table::Row terms = row("s_achievement", stage["id"]);
            if (terms["dataType"] == VipLevel) stage.set("schedule", world.lord()["vip"]);
            if (terms["dataType"] != HeroesTogether) continue;
            const Value::List heroIds = Value::parse(terms["params"].toText()).items();
            stage.set("schedule", std::ranges::count_if(
                                      heroIds, [&world](const Value& id) { return bool(world.hero(id)); }));
        }
        noteFinish(type);
    }
    return types;
}

Value tellAchievements(World& world, const Value& param) {
    achievementKind(world, param["kind"].toInt32());
    return {};
}

/// One number for all stages of a type.
Value tellSchedules(World& world, const Value& param) {
    Value schedules = Value::list();
    for (const Value& asked : param["type"].items()) {
        Value schedule = 0;
        for (int kind = 1; kind <= 3; ++kind)
            if (Value type = findEntry(achievementKind(world, kind), "type", asked))
                schedule = type["list"][0]["schedule"];
        schedules.push(schedule);
    }
    return Value::record({{"schedule", schedules}});
}

bool canTake(World& world, const Value& stage, const Value& award) {
    return isFinished(stage) && award["status"] != 1 && award["vip"].toInt() <= world.lord()["vip"].toInt();
}

Value tellClaims(World& world, const Value&) {
    Value claims = Value::list();
    for (int kind = 1; kind <= 3; ++kind) {
        bool any = false;
        for (const Value& type : achievementKind(world, kind).items())
            for (const Value& stage : type["list"].items())
                for (const Value& award : stage["awards"].items()) any = any || canTake(world, stage, award);
        claims.push(any ? 1 : 0);
    }
    return Value::record({{"status", claims}});
}

Value takeAchievement(World& world, const Value& param) {
    for (int kind = 1; kind <= 3; ++kind) {
        for (const Value& type : achievementKind(world, kind).items()) {
            Value stage = findEntry(type["list"], "id", param["id"]);
            Value award = nth(stage["awards"], param["index"].toInt());
            if (!award || !canTake(world, stage, award)) continue;
            award.set("status", 1);
            world.giveAll(Value::list({award}));
            return result(1);
        }
    }
    return result(0);
}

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

/// The last chapter of which every stage was won.
int64_t chaptersWon(World& world) {
    int64_t chapters = 0, lastWon = world.lord()["combat"].toInt();
    const std::vector<Table::Row>& stages = DataBase::table("s_combat").all();
    for (size_t i = 0; i < stages.size() && stages[i]["combatId"].toInt() <= lastWon; ++i)
        if (i + 1 == stages.size() || stages[i + 1]["sectionId"] != stages[i]["sectionId"])
            chapters = stages[i]["sectionId"].toInt();
    return chapters;
}

/// One festival rewards the chapters that were won.
Value tellFestivals(World& world, const Value&) {
    constexpr int Chapters = 10;
    Value festival = findEntry(world.answer("getActivityInfo")["activityExtend"], "festivalId", Chapters);
    if (festival && world.notes()["born"]) festival.set("finish", chaptersWon(world));
    return {};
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

/// The n-th signing of the month takes the n-th reward.
Value signIn(World& world, const Value&) {
    Value& board = world.answer("getSign");
    int64_t days = board["record"].toInt(), today = int64_t(1) << Clock::date(Clock::now()).day;
    if (days & today) return TakenAlready;
    std::vector<Table::Row> rows = DataBase::table("s_sign").all("signMonth", board["month"]);
    size_t signings = static_cast<size_t>(std::popcount(static_cast<uint64_t>(days)));
    board.set("record", days | today);
    if (signings >= rows.size()) return {};
    const Table::Row& reward = rows[signings];
    int64_t vip = reward["vip"].toInt();
    double times = vip > 0 && world.lord()["vip"].toInt() >= vip ? 2 : 1;
    if (times == 2) board.set("doubling", board["doubling"].toInt() | today);
    world.give(reward["itemType"].toInt(), reward["itemId"].toInt(), reward["itemCount"].toReal() * times);
    return {};
}

/// The second half of today's reward, for lords who have reached its VIP level since.
Value doubleSignIn(World& world, const Value& param) {
    Value& board = world.answer("getSign");
    int64_t days = board["record"].toInt(), today = int64_t(1) << Clock::date(Clock::now()).day;
    if (!(days & today) || board["doubling"].toInt() & today) return TakenAlready;
    std::vector<Table::Row> rows = DataBase::table("s_sign").all("signMonth", board["month"]);
    auto signings = static_cast<size_t>(std::popcount(static_cast<uint64_t>(days)));
    if (param["dayth"] != signings || signings > rows.size()) return WrongParameter;
    const Table::Row& reward = rows[signings - 1];
    if (int64_t vip = reward["vip"].toInt(); vip == 0 || world.lord()["vip"].toInt() < vip) return TooLowVip;
    board.set("doubling", board["doubling"].toInt() | today);
    world.give(reward["itemType"].toInt(), reward["itemId"].toInt(), reward["itemCount"].toReal());
    return {};
}

} // namespace

RuleTable goalRules() {
    return {
        {"getActivityInfo", tellFestivals},
        {"getAllTask", tellTasks},
        {"taskAward", takeTaskAward, {{"taskId", "s_task"}}},
        {"dayActiveAward", takeGoalAward, {{"activeId", "s_active"}}},
        {"getAchievement", tellAchievements, {{"kind", 1, 3}}},
        {"getAchievementSchedule", tellSchedules, {{"type", Needed::List}}},
        {"getAchievementStatus", tellClaims},
        {"getAchievementReward", takeAchievement, {{"id", "s_achievement"}, "index"}},
        {"get7DaysActivity", tellOpening},
        {"get7DaysActivityDetail", tellOpeningDay, {"day"}},
        {"get7DaysActivityReward", takeOpeningGift, {{"id", "s_activity_task"}}},
        {"doSign", signIn},
        {"reSign", doubleSignIn, {{"dayth", 1, 31}}},
    };
}
