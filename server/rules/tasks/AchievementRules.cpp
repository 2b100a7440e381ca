#include "server/rules/tasks/AchievementRules.h"

#include "engine/services/Nth.h"
#include "server/bots/Bots.h"
#include "server/bots/Lords.h"
#include "server/rules/Deeds.h"

#include <algorithm>

namespace {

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

/// Who reached it first, long ago.
Value tellFirstFive(World& world, const Value& param) {
    if (!hasBots(world)) return {};
    Value lords = Value::list();
    for (int64_t place = 1; place <= 5; ++place) {
        Lords::Lord lord = Lords::atRank(place * 11 + param["type"].toInt() % 37);
        lords.push(Value::record({{"lordIcon", lord.icon}, {"level", lord.level}, {"nick", lord.name}})
                       .set("vip", lord.rank % 6));
    }
    return Value::record({{"fristFinish", lords}});
}

} // namespace

RuleTable achievementRules() {
    return {
        {"getAchievement", tellAchievements, {{"kind", 1, 3}}},
        {"getAchievementSchedule", tellSchedules, {{"type", Needed::List}}},
        {"getAchievementStatus", tellClaims},
        {"getAchievementReward", takeAchievement, {{"id", "s_achievement"}, "index"}},
        {"getAchievementFifth", tellFirstFive, {"type"}},
    };
}
