#include "server/rules/fights/TowerRules.h"

#include "engine/services/Nth.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/trials/TowerDM.h"
#include "server/rules/Deeds.h"
#include "server/rules/Draws.h"
#include "server/rules/Strength.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

enum TowerStatus : int { ToFight = 2, ToOpen = 3, Cleared = 4 };

/// For the whole run the guards are chosen by how strong the lord was when it began.
Value towerRun(World& world) {
    constexpr uint32_t Runs = 1000;
    Value& notes = world.notes();
    if (!notes["towerRun"]) {
        Value run =
            Value::record({{"fightValue", Strength::fightValue(world)}, {"level", world.lord()["level"]}});
        notes.set("towerRun", run.set("number", world.random() % Runs)).set("towerFight", {});
    }
    return notes["towerRun"];
}

Lords::Lord guardOf(World& world, const Value& floor) {
    constexpr int64_t Floors = 15;
    Table::Row row = DataBase::table("s_tower").byId(floor);
    Value run = towerRun(world);
    int64_t strength = run["fightValue"].toInt(), level = run["level"].toInt();
    return Lords::ofStrength(
        {strength * row["minFight"].toInt() / 100, strength * row["maxFight"].toInt() / 100},
        {level + row["minLevel"].toInt(), level + row["maxLevel"].toInt()},
        static_cast<uint64_t>(run["number"].toInt() * Floors + floor.toInt()));
}

/// On each floor another lord waits, mostly a stronger one. He keeps his wounds.
Value guardFloor(World& world, const Value& param) {
    Lords::Lord lord = guardOf(world, param["towerId"]);
    Value guards = Lords::unhurt(lord), fought = world.notes()["towerFight"];
    Value told =
        Value::record({{"towerId", param["towerId"]}, {"evilName", lord.name}, {"evilLevel", lord.level}});
    told.set("evilIcon", lord.icon).set("evilGang", OwnGang::nameFor(world, lord)).set("heros", guards);
    if (fought["towerId"] != param["towerId"]) return told;
    for (Value guard : guards.items()) guard.set("hp", nth(fought["enemy"], guard["position"].toInt())[1]);
    return told.set("grids", fought["enemyGrids"]);
}

/// Who has fallen earlier on this run, or sat out, stays as he was.
void keepLives(Value lives, const Value& fought) {
    for (const Value& life : fought.items()) {
        if (life[0].toInt() <= 0) continue;
        auto known = std::ranges::find(lives.items(), life[0], [](const Value& each) { return each[0]; });
        if (known == lives.items().end())
            lives.push(life);
        else
            Value(*known).setItem(1, life[1]);
    }
}

Value endFloor(World& world, const Value& param) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["towerId"] != param["towerId"] || tower["status"] != ToFight) return WrongParameter;
    if (param["star"].toInt() > 0) {
        tower.set("status", ToOpen);
        world.count(Deeds::TowerFloor);
        Value& notes = world.notes();
        notes.set("towerFloor", std::max(notes["towerFloor"].toInt(), param["towerId"].toInt()));
    }
    world.answer("towerRecord").set("fight", 1);
    keepLives(world.answer("towerHero").set("grids", param["grids"])["heros"], param["heros"]);
    keepHired(world, TOWER_EMPLOY, param["employ"]);
    world.notes().set("towerFight", Value::record({{"towerId", param["towerId"]},
                                                   {"enemy", param["enemy"]},
                                                   {"enemyGrids", param["enemyGrids"]}}));
    return {};
}

/// Better things the higher the floor, and one more on each fifth.
Value drawTreasures(World& world, int64_t floor) {
    using namespace Draws;
    constexpr size_t Kinds = 4;
    constexpr struct {
        int type;
        int64_t id, count;
    } Treasures[][Kinds] = {{{ITEM_TYPE_MATERIAL, AnyIron, 3},
                             {ITEM_TYPE_PROP, AnyPill, 3},
                             {ITEM_TYPE_PROP, 2, 5},
                             {ITEM_TYPE_PROP, 13, 2}},
                            {{ITEM_TYPE_MATERIAL, FineIron, 2},
                             {ITEM_TYPE_PROP, AnyPill, 5},
                             {ITEM_TYPE_PROP, 3, 3},
                             {ITEM_TYPE_PROP, 14, 4}},
                            {{ITEM_TYPE_MATERIAL, RareIron, 1},
                             {ITEM_TYPE_PIECE, AnyWeapon, 1},
                             {ITEM_TYPE_YUANSHEN, AnyHero, 2},
                             {ITEM_TYPE_PROP, 14, 8}}};
    constexpr int64_t FloorsEach = 5;
    Value drawn = Value::list();
    auto height =
        static_cast<size_t>(std::clamp<int64_t>((floor - 1) / FloorsEach, 0, std::size(Treasures) - 1));
    for (int64_t left = floor % FloorsEach == 0 ? 2 : 1; left > 0; --left) {
        const auto& [type, id, count] = Treasures[height][world.random() % Kinds];
        drawn.push(Value::record({{"type", type}, {"item", draw(world, id)}, {"count", count}}));
    }
    return drawn;
}

Value openFloorBox(World& world, const Value& param) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["towerId"] != param["towerId"] || tower["status"] != ToOpen) return WrongParameter;
    constexpr int Top = 15;
    int64_t next = param["towerId"].toInt() + 1;
    tower.set("towerId", std::min<int64_t>(next, Top)).set("status", next > Top ? Cleared : ToFight);
    // What the floor's sheet promises.
    auto gain = TowerDM::getData(param["towerId"].toInt32(), world.lord()["level"].toInt32(),
                                 privilege(world, "towerGain"));
    Value awards = drawTreasures(world, param["towerId"].toInt());
    awards.push(Value::record({{"type", ITEM_TYPE_COIN}, {"item", 0}, {"count", gain.coin}}));
    if (gain.currency > 0)
        awards.push(Value::record({{"type", ITEM_TYPE_TOWER_COIN}, {"item", 0}, {"count", gain.currency}}));
    world.giveAll(awards);
    return Value::record({{"towerId", next}, {"awards", awards}});
}

Value resetTower(World& world, const Value&) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["times"].toInt() <= 0) return NoTriesLeft;
    // A run in which nobody has fought isn't taken.
    const Value& notes = world.notes();
    bool fought = tower["towerId"].toInt() > 1 || (notes["towerRun"] && notes["towerFight"]);
    tower.set("times", tower["times"].toInt() - (fought ? 1 : 0)).set("towerId", 1).set("status", ToFight);
    world.answer("towerHero") = Value::record({{"heros", Value::list()}, {"grids", Value::list({0, 0, 0})}});
    world.notes().set("towerRun", {});
    dismissHired(world, TOWER_EMPLOY);
    return {};
}

} // namespace

RuleTable towerRules() {
    return {
        {"battleTower", guardFloor, {{"towerId", "s_tower"}}},
        {"endTower",
         endFloor,
         {{"towerId", "s_tower"},
          "star",
          {"employ", Needed::List},
          {"grids", Needed::List},
          {"enemyGrids", Needed::List},
          {"heros", Needed::List},
          {"enemy", Needed::List}}},
        {"boxTower", openFloorBox, {{"towerId", "s_tower"}}},
        {"resetTower", resetTower},
    };
}
