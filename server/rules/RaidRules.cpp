#include "server/rules/RaidRules.h"

#include "tables/DataBase.h"

#include <algorithm>

namespace {

constexpr int Master = 3, Elder = 2;
enum Field : size_t { Position = 0, Hp = 14, MaxHp = 15, Group = 16 }; // of an enemy

Value result(int number) {
    return Value::record({{"result", number}});
}

Value asApplicant(World& world) {
    const Value& lord = world.lord();
    return Value::record({{"lordId", lord["lordId"]},
                          {"lordName", lord["nick"]},
                          {"lordIcon", lord["portrait"]},
                          {"lordLevel", lord["level"]}});
}

Value openRaid(World& world, const Value& param) {
    Value gang = world.answer("getPartyList")["partyInfo"];
    Value me = findEntry(gang["lordList"], "lordId", world.lord()["lordId"]);
    Value chapter = findEntry(world.answer("getRaidStatus")["data"], "raidId", param["raidId"]);
    Table::Row section = DataBase::table("s_party_section").first("sectionId", param["raidId"]);
    bool anew = chapter["status"] != 0;
    int64_t cost = section[anew ? "refreshNeed" : "openNeed"].toInt();
    if (me["official"].toInt() < Elder || gang["gangAllActive"].toInt() < cost || param["type"] != int(anew))
        return result(0);
    gang.set("gangAllActive", gang["gangAllActive"].toInt() - cost);
    chapter.set("status", 1).set("progress", 0);
    return result(1);
}

/// Each city has its own defenders, of whom the answer for all cities tells at first.
Value city(World& world, const Value& combatId) {
    Value cities = world.answer("getRaidData")["combats"];
    if (!findEntry(cities, "combatId", combatId))
        cities.push(Value::record({{"combatId", combatId}, {"progress", 0}}));
    Value found = findEntry(cities, "combatId", combatId);
    if (!found["enemyList"]) {
        const Value& siege = world.answer("getCombatData", Value::record({{"combatId", combatId}}));
        found.set("enemyList", siege["enemyList"].copy()).set("group", siege["group"]);
    }
    return found;
}

Value tellSiege(World& world, const Value& param) {
    Value there = city(world, param["combatId"]);
    return world.answer("getCombatData", param)
        .copy()
        .set("process", there["progress"])
        .set("group", there["group"])
        .set("enemyList", there["enemyList"]);
}

Value prepareFight(World& world, const Value& param) {
    if (world.answer("getCombatData", param)["state"] != 0) return result(2);
    return result(world.answer("getRaidData")["times"].toInt() > 0 ? 1 : 3);
}

Value beginFight(World& world, const Value& param) {
    Value& raid = world.answer("getRaidData");
    raid.set("times", std::max<int64_t>(0, raid["times"].toInt() - 1));
    Value there = city(world, param["combatId"]);
    return Value::record({{"group", there["group"]}, {"enemyList", there["enemyList"]}});
}

void wound(Value there, const Value& group, const Value& lives) {
    double hp = 0, all = 0;
    for (Value enemy : there["enemyList"].items()) {
        if (enemy[Group] == group)
            enemy.setItem(Hp, lives[static_cast<size_t>(enemy[Position].toInt() - 1)][1].toInt());
        hp += enemy[Hp].toReal();
        all += enemy[MaxHp].toReal();
    }
    there.set("progress", all > 0 ? 1 - hp / all : 1);
}

Value goOn(World& world, const Value& param) {
    Value there = city(world, param["combatId"]);
    wound(there, param["group"], Value::list());
    there.set("group", param["group"].toInt() + 1);
    return Value::record();
}

Value endFight(World& world, const Value& param) {
    wound(city(world, param["combatId"]), param["group"], param["enemy"]);
    return Value::record();
}

Value findLoot(World& world, const Value& param) {
    for (Value item : world.answer("getRewardApply")["data"].items())
        if (item["type"] == param["type"] && item["item"] == param["item"]) return item;
    return {};
}

void strike(Value item, const Value& lordId) {
    Value lords = item["applyRank"];
    for (size_t i = lords.size(); i > 0; --i)
        if (lords[i - 1]["lordId"] == lordId) lords.removeItem(i - 1);
}

Value apply(World& world, const Value& param) {
    Value wished = findLoot(world, param);
    if (!wished) return result(0);
    for (const Value& item : world.answer("getRewardApply")["data"].items())
        strike(item, world.lord()["lordId"]);
    if (param["state"] == 1) Value(wished["applyRank"]).push(asApplicant(world));
    return result(1);
}

Value allot(World& world, const Value& param) {
    Value item = findLoot(world, param), lord = findEntry(item["applyRank"], "lordId", param["lordId"]);
    if (world.answer("getRewardApply")["gangOfficial"] != Master || !lord || item["count"].toInt() <= 0)
        return result(0);
    Value prop = Value::record({{"type", param["type"]}, {"item", param["item"]}});
    Value(world.answer("getRaidAllotHis")["data"])
        .push(Value::record({{"prop", prop}, {"toName", lord["lordName"]}, {"type", 2}, {"time", 1783126800}}));
    item.set("count", item["count"].toInt() - 1);
    strike(item, param["lordId"]);
    return result(1);
}

} // namespace

const std::map<std::string_view, Rule>& raidRules() {
    static const std::map<std::string_view, Rule> rules = {
        {"openGangRaid", openRaid},      {"getCombatData", tellSiege}, {"prepareGangCombat", prepareFight},
        {"beginGangCombat", beginFight}, {"combatHp", goOn},           {"endGangCombat", endFight},
        {"rewardApply", apply},          {"masterAllotReward", allot},
    };
    return rules;
}
