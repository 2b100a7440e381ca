#include "server/rules/fights/TrialRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "gamedata/trials/TowerDM.h"
#include "server/rules/Deeds.h"
#include "server/rules/Draws.h"
#include "server/rules/Strength.h"
#include "server/rules/fights/EncounterRules.h"
#include "server/rules/fights/Victory.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

using namespace Victory;

/// Trials and drills tell what is left of today's victories in lists of their own.
Value beginTrial(World& world, const char* table, const Value& id) {
    int64_t power = row(table, id)["powerCost"].toInt();
    if (world.lord()["power"].toInt() < power) return NoPower;
    world.payPower(firstShare(power));
    return {};
}

/// The box that the hall of trials promises, and two things among those that the trial shows.
Value beginElement(World& world, const Value& param) {
    constexpr int64_t ElementBox = 9004;
    if (Value refusal = beginTrial(world, "s_trial", param["trialId"])) return refusal;
    if (wasLeft(world, "beginBagua", param)) return {};
    Table::Row trial = row("s_trial", param["trialId"]);
    Value shown = Value::parse(trial["dropDescrib"].toText()), items = Value::list();
    for (int i = 0; i < 2 && shown.size() > 0; ++i) {
        const Value& thing = shown[world.random() % shown.size()];
        items.push(Value::list({thing[0], thing[1], 1 + world.random() % 2}));
    }
    items.push(Value::list({ITEM_TYPE_PROP, ElementBox, 1}));
    return world.answer("beginBagua") = Value::record({{"coinAward", 0},
                                                       {"expAward", trial["exp"]},
                                                       {"heroExpAward", trial["heroExp"]},
                                                       {"items", items}});
}

void giveVictory(World& world, const Table::Row& trial, const Value& heroIds, const Value& awards) {
    int64_t power = trial["powerCost"].toInt();
    world.payPower(power - firstShare(power));
    shareHeroExp(world, heroIds, awards["heroExpAward"].toInt());
    world.giveExp(awards["expAward"].toInt());
    world.giveAll(awards["items"]);
}

Value endElement(World& world, const Value& param) {
    Table::Row trial = row("s_trial", param["trialId"]);
    dismissHired(world, BAGUA_GOLD_EMPLOY + trial["trialType"].toInt() - 1);
    if (param["star"].toInt() <= 0) return {};
    auto element = static_cast<size_t>(trial["trialType"].toInt() - 1);
    Value counts = world.answer("getBaguaData")["count"];
    if (counts[element].toInt() <= 0) return NoTriesLeft;
    counts.setItem(element, counts[element].toInt() - 1);
    world.count(Deeds::ElementTrial);
    giveVictory(world, trial, param["heros"], world.answer("beginBagua"));
    return {};
}

constexpr int Beauties = 2;

/// What the rules of the drills promise: more with every 200 points, and nothing below them.
Value drillReward(const Table::Row& ground, int64_t score) {
    constexpr int64_t Step = 200, Pills[] = {2, 3, 4, 4}, Coins = 5000;
    constexpr int64_t Shares[] = {0, 1, 2, 3, 4, 6}, Best = 5;
    auto step = std::clamp<int64_t>(score / Step, 0, Best), difficulty = ground["difficulty"].toInt();
    Value items = Value::list();
    if (step == 0) return items;
    if (ground["groundType"] != Beauties) {
        int64_t each = difficulty == 4 ? 6 : 2;
        items.push(Value::list({ITEM_TYPE_PROP, Pills[difficulty - 1], Shares[step] * each}));
        return items;
    }
    items.push(Value::list({ITEM_TYPE_COIN, 0, Shares[step] * Coins << (difficulty - 1)}));
    if (step >= 2)
        items.push(Value::list({ITEM_TYPE_PROP, PROP_ID_FUMO_STONE, difficulty * (step == Best ? 10 : 5)}));
    return items;
}

Value endDrill(World& world, const Value& param) {
    Table::Row ground = row("s_ground", param["groundId"]);
    const char* count = ground["groundType"] == Beauties ? "beautyCnt" : "woodCnt";
    Value& grounds = world.answer("getGround");
    dismissHired(world, ground["groundType"] == Beauties ? YANWU_MEIREN_EMPLOY : YANWU_MUREN_EMPLOY);
    if (grounds[count].toInt() <= 0) return NoTriesLeft;
    grounds.set(count, grounds[count].toInt() - 1);
    world.count(Deeds::Drill);
    Value best = recordIn(world.notes(), "drills");
    std::string key = param["groundId"].toText();
    best.set(key, std::max(best[key].toInt(), param["score"].toInt()));
    Value awards = Value::record({{"expAward", ground["lordExp"]}, {"heroExpAward", ground["heroExp"]}});
    awards.set("items", drillReward(ground, param["score"].toInt()));
    giveVictory(world, ground, param["heros"], awards);
    return awards;
}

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
    auto gain = TowerDM::getData(param["towerId"].toInt32(), world.lord()["level"].toInt32());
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
    tower.set("times", tower["times"].toInt() - 1).set("towerId", 1).set("status", ToFight);
    world.answer("towerHero") = Value::record({{"heros", Value::list()}, {"grids", Value::list({0, 0, 0})}});
    world.answer("towerRecord").set("fight", 0);
    world.notes().set("towerRun", {});
    dismissHired(world, TOWER_EMPLOY);
    return {};
}

Value endManor(World& world, const Value& param) {
    dismissHired(world, MANOR_EMPLOY);
    if (param["star"].toInt() <= 0) return {};
    Value manors = world.answer("getManors")["manors"];
    if (param["manorId"] != manors.size() + 1) return WrongParameter;
    manors.push(Value::record({{"manorId", param["manorId"]}}));
    Value awards =
        Value::parse(DataBase::table("s_manor").first("manorId", param["manorId"])["passAward"].toText());
    world.giveAll(awards);
    return Value::record({{"passAwards", awards}});
}

constexpr int64_t PatrolHours = 4;

Value sendPatrol(World& world, const Value& param) {
    constexpr int EachHour = 2;
    int64_t period = std::clamp<int64_t>(param["patrolPeriod"].toInt(), 1, 3);
    Value manor = findEntry(world.answer("getManors")["manors"], "manorId", param["manorId"]),
          history = Value::list();
    if (!manor || !world.hero(param["heroId"])) return WrongParameter;
    if (manor["patrol"]) return PatrolNotOver;
    std::vector<Table::Row> events = DataBase::table("s_patrol").all("groupId", param["manorId"]);
    for (int64_t i = period * PatrolHours * EachHour; i > 0; --i)
        history.push(Value::list({Draws::byWeight(events, "prob", world.random())["patrolId"].toInt()}));
    Value patrol = Value::record({{"heroId", param["heroId"]}, {"begin", Clock::now()}, {"histroty", history}});
    manor.set("patrol", patrol.set("period", period).set("type", param["patrolType"]));
    world.count(Deeds::Patrol);
    return Value::record({{"begin", Clock::now()}, {"histroty", history}});
}

Value tellPatrol(World& world, const Value& param) {
    Value manor = findEntry(world.answer("getManors")["manors"], "manorId", param["manorId"]);
    if (!manor["patrol"]) return WrongParameter;
    return Value::record({{"histroty", manor["patrol"]["histroty"]}});
}

Value payPatrol(World& world, const Value& param) {
    Value manor = findEntry(world.answer("getManors")["manors"], "manorId", param["manorId"]),
          awards = Value::list();
    const Value& patrol = manor["patrol"];
    if (!patrol) return WrongParameter;
    int64_t hours = patrol["period"].toInt() * PatrolHours;
    if (Clock::now() < patrol["begin"].toInt() + hours * 3600) return PatrolNotOver;
    for (const Value& entry : patrol["histroty"].items()) {
        Table::Row event = DataBase::table("s_patrol").first("patrolId", entry[0]);
        awards.push(Value::list({event["type"], event["awardId"], event["count"]}));
    }
    manor.set("patrol", {});
    world.count(Deeds::PatrolHour, static_cast<double>(hours));
    world.giveAll(awards);
    return Value::record({{"awards", awards}, {"triggerId", meetSomebody(world, 1)}});
}

} // namespace

RuleTable trialRules() {
    return {
        {"beginBagua", beginElement, {{"trialId", "s_trial"}}},
        {"endBagua", endElement, {{"trialId", "s_trial"}, "star", {"heros", Needed::List}}},
        {"beginGround",
         [](World& w, const Value& p) { return beginTrial(w, "s_ground", p["groundId"]); },
         {{"groundId", "s_ground"}}},
        {"endGround", endDrill, {{"groundId", "s_ground"}, "score", {"heros", Needed::List}}},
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
        {"endManor", endManor, {{"manorId", "s_manor"}, "star"}},
        {"manorPatrol",
         sendPatrol,
         {{"manorId", "s_manor"}, {"heroId", Needed::OwnHero}, {"patrolPeriod", 1, 3}, "patrolType"}},
        {"getPatrol", tellPatrol, {{"manorId", "s_manor"}}},
        {"patrolAward", payPatrol, {{"manorId", "s_manor"}}},
    };
}
