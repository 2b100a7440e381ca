#include "server/rules/gangs/RaidRules.h"

#include "engine/services/Nth.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/gangs/GangCombatDM.h"
#include "gamedata/items/BagKind.h"
#include "server/rules/gangs/CampRules.h"

#include <algorithm>

namespace {

enum Field : size_t { Position = 0, Hp = 14, MaxHp = 15, Group = 16 }; // of an enemy

/// Each city has its own defenders, who begin as the standing answer has them.
Value city(World& world, const Value& param) {
    Value cities = listIn(world.answer("getRaidData"), "combats"), id = param["combatId"];
    if (!findEntry(cities, "combatId", id)) cities.push(Value::record({{"combatId", id}, {"progress", 0}}));
    Value found = findEntry(cities, "combatId", id);
    if (found["enemyList"]) return found;
    const Value& siege = world.answer("getCombatData", param);
    return found.set("enemyList", siege["enemyList"].copy()).set("group", siege["group"]);
}

Value tellSiege(World& world, const Value& param) {
    Value there = city(world, param), told = world.answer("getCombatData", param).copy();
    return told.set("process", there["progress"])
        .set("group", there["group"])
        .set("enemyList", there["enemyList"]);
}

Value beginFight(World& world, const Value& param) {
    Value raid = world.answer("getRaidData"), there = city(world, param);
    if (raid["times"].toInt() <= 0) return NoTriesLeft;
    raise(raid, "times", -1);
    return Value::record({{"group", there["group"]}, {"enemyList", there["enemyList"]}});
}

/// What a wave has left, by places; those who aren't told of have fallen.
void wound(Value there, const Value& group, const Value& lives) {
    double left = 0, all = 0;
    for (Value enemy : there["enemyList"].items()) {
        int64_t hp = enemy[Hp].toInt();
        if (enemy[Group] == group)
            enemy.setItem(Hp, std::clamp<int64_t>(nth(lives, enemy[Position].toInt())[1].toInt(), 0, hp));
        left += enemy[Hp].toReal();
        all += enemy[MaxHp].toReal();
    }
    there.set("progress", all > 0 ? 1 - left / all : 1);
}

Value goOn(World& world, const Value& param) {
    Value there = city(world, param);
    wound(there, param["group"], Value::list());
    there.set("group", param["group"].toInt() + 1);
    return Value::record();
}

Value endFight(World& world, const Value& param) {
    dismissHired(world, GANG_COMBAT_EMPLOY);
    wound(city(world, param), param["group"], param["enemy"]);
    return Value::record();
}

/// After two free draws a day each one is dearer. Rings have other ones.
Value drawBuff(World& world, const Value& param) {
    constexpr int64_t FirstBuff = 999901, Buffs = 8;
    constexpr int OfRaids = 1;
    if (param["type"] != OfRaids) return {};
    Value& buff = world.answer("getBuff", param);
    if (buff["free"].toInt() > 0) {
        raise(buff, "free", -1);
    } else {
        int n = buff["refreshCount"].toInt32() + 1;
        if (!world.pay(ITEM_TYPE_INGOT, 0, GangCombatDM::refreshBuffNeed(n))) return TooFewIngots;
        raise(buff, "refreshCount");
    }
    return buff.set("buffer", Value::list({Value::list({FirstBuff + world.random() % Buffs})})).copy();
}

} // namespace

RuleTable raidRules() {
    return {
        {"getCombatData", tellSiege, {"combatId"}},
        {"beginGangCombat", beginFight, {"combatId"}},
        {"combatHp", goOn, {"combatId", "group"}},
        {"endGangCombat", endFight, {"combatId", "group", {"enemy", Needed::List}}},
        {"getNewBuff", drawBuff, {"type"}},
    };
}
