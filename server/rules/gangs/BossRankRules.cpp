#include "server/rules/gangs/BossRankRules.h"

#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/bots/Gangs.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/gangs/OwnGang.h"

#include <algorithm>

namespace {

Value ranked(Value::List rows) {
    Value lineups = Value::list(), list = Value::list();
    for (const Value& row : rows) {
        list.push(row.copy().set("rank", list.size() + 1));
        if (row["heroList"])
            lineups.push(Value::record({{"rank", list.size()}, {"heroList", row["heroList"]}}));
    }
    return Value::record({{"data", list}, {"heros", lineups}});
}

Value tellGangRank(World& world, const Value& param) {
    if (!hasBots(world)) return {};
    return ranked(param["bossId"] == FirstBoss ? world.answer("getPartyBossRank")["data"].items()
                                               : Value::List());
}

/// The strongest of all gangs, and those of the lord's own.
Value tellServerRank(World& world, const Value& param) {
    constexpr size_t Shown = 20;
    if (!hasBots(world)) return {};
    if (param["bossId"] != FirstBoss) return ranked({});
    Value::List rows = world.answer("getPartyBossRank")["data"].items();
    for (int64_t rank = 1; rank <= 400; ++rank) {
        Lords::Lord lord = Lords::atRank(rank);
        if (!Gangs::of(lord) || OwnGang::member(world, lord.id)) continue;
        rows.push_back(Lords::asFighter(lord)
                           .set("hurt", companionsDamage(lord.level, 60 + lord.rank * 37 % 80))
                           .set("heroList", Lords::lineup(lord)));
    }
    std::ranges::stable_sort(rows, std::greater(), [](const Value& each) { return each["hurt"].toInt(); });
    rows.resize(std::min(rows.size(), Shown));
    return ranked(rows);
}

Value tellSpeedRank(World& world, const Value& param) {
    if (!hasBots(world)) return {};
    if (param["bossId"] != FirstBoss) return ranked({});
    Value::List rows;
    const Value& own = world.notes()["bossSpeed"];
    for (const Gangs::Gang& gang : Gangs::all()) {
        if (own["partyName"] == gang.name) continue;
        int level = GangDM::getLevelObject(gang.exp).level;
        int64_t killed = world.notes()["born"].toInt() - gang.id % 7 * Calendar::Day - gang.id * 613 % 40000;
        rows.push_back(Value::record({{"partyName", gang.name}, {"partyLevel", level}})
                           .set("passDate", Calendar::moment(killed))
                           .set("speed", 27000 - level * 1700 + gang.id % 13 * 61));
    }
    if (own) rows.push_back(own);
    std::ranges::stable_sort(rows, std::less(), [](const Value& each) { return each["speed"].toInt(); });
    return ranked(rows);
}

} // namespace

RuleTable bossRankRules() {
    return {
        {"getPartyBossRank", tellGangRank, {"bossId"}},
        {"getServerBossRank", tellServerRank, {"bossId"}},
        {"getPartySpeedRank", tellSpeedRank, {"bossId"}},
    };
}

void writeHurt(World& world, const Value& lord, const Value& lineup, int64_t hurt) {
    Value& ranking = world.answer("getPartyBossRank");
    Value::List rows = ranking["data"].items();
    auto row =
        std::ranges::find_if(rows, [&lord](const Value& each) { return each["lordId"] == lord["lordId"]; });
    if (row == rows.end()) {
        rows.push_back(Value::record({{"lordId", lord["lordId"]}, {"nick", lord["lordName"]}})
                           .set("icon", lord["lordIcon"])
                           .set("level", lord["lordLevel"]));
        row = rows.end() - 1;
    }
    row->set("hurt", (*row)["hurt"].toInt() + hurt).set("heroList", lineup);
    std::ranges::stable_sort(rows, std::greater(), [](const Value& each) { return each["hurt"].toInt(); });
    ranking.set("data", Value::list(rows));
}

void writeSpeed(World& world, const Value& fallen, int64_t time) {
    Value gang = OwnGang::record(world), best = world.notes()["bossSpeed"];
    int64_t seconds = time - fallen["calledAt"].toInt(time);
    if (best && best["speed"].toInt() <= seconds) return;
    world.notes().set("bossSpeed", Value::record({{"partyName", gang["partyName"]},
                                                  {"partyLevel", OwnGang::level(world)},
                                                  {"passDate", Calendar::moment(time)},
                                                  {"speed", seconds}}));
}
