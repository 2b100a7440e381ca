#include "server/rules/MineRules.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/mines/TreasureDM.h"
#include "server/rules/Deeds.h"
#include "server/rules/Letters.h"
#include "tables/DataBase.h"

#include <cmath>

namespace {

enum Refusal : int { WrongParameter = 202, TooFewCoins = 210, NoMine = 281 };

// Mines stand as the client is told of them.

Value mines(World& world) {
    return world.answer("getMyTreasures")["treasures"];
}

void removeMine(World& world, const Value& treasureId) {
    Value list = mines(world);
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i]["treasureId"] == treasureId) return list.removeItem(i);
}

/// Of coins, pills or ingots, by the mine's kind.
Value yieldOf(const Value& mine, double count) {
    constexpr int64_t Types[] = {ITEM_TYPE_COIN, ITEM_TYPE_PROP, ITEM_TYPE_INGOT}, Pill = 3;
    auto type = static_cast<size_t>(DataBase::table("s_ore").byId(mine["oreId"])["type"].toInt() - 1);
    return Value::list({Value::list({Types[type], type == 1 ? Pill : 0, std::floor(count)})});
}

/// What the lord's heroes have dug in so many seconds.
double dug(World& world, const Value& mine, int64_t seconds) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(mine["oreId"].toInt());
    Value post = findEntry(mine["defenders"], "lordId", world.lord()["lordId"]);
    return ore ? TreasureDM::getFactSpeed(*ore, post["heros"].size()) * static_cast<double>(seconds) / 3600 : 0;
}

Value findMine(World& world, const Value&) {
    Value& all = world.answer("getMyTreasures");
    int64_t n = all["findCount"].toInt() + 1;
    double price = 0;
    for (const Table::Row& cost : DataBase::table("s_cost").all("buyType", 20))
        if (cost["buyCount"] == n) price = cost["cost"].toReal();
    if (!world.pay(ITEM_TYPE_COIN, 0, price)) return TooFewCoins;
    for (const Value& mine : mines(world).items())
        if (mine["state"] != 3) removeMine(world, mine["treasureId"]);

    int64_t kind = world.random() % 9 + 1;
    Value posts = Value::list();
    for (int64_t post = DataBase::table("s_ore").byId(kind)["guard"].toInt(); post > 0; --post) {
        Value heroes = Value::list();
        for (int64_t slot : {1, 2, 3})
            heroes.push(
                Value::record({{"heroId", slot}, {"position", slot}, {"level", 30}, {"hp", 4294967295}}));
        Value guard = Value::record({{"position", post}, {"lordId", 9000 + post}, {"heros", heroes}});
        posts.push(guard.set("nick", "东方朔月").set("icon", 3).set("level", 35).set("zone", 1));
    }
    Value mine = Value::record({{"treasureId", 100 + n}, {"oreId", kind}, {"state", 1 + world.random() % 2}});
    mine.set("defenders", posts);
    mines(world).push(mine);
    all.set("findCount", n);
    world.count(Deeds::MineSought);
    return mine.copy();
}

/// What wasn't taken in time is gone. Whoever still fights there may end the fight.
Value tellMines(World& world, const Value&) {
    const Value::List all = mines(world).items();
    for (const Value& mine : all)
        if (mine["status"] == 1 && mine["cdTime"] == 0) removeMine(world, mine["treasureId"]);
    return {};
}

/// The attack is on the mine that was asked about last.
Value lookAtMine(World& world, const Value& param) {
    if (!findEntry(mines(world), "treasureId", param["treasureId"])) return NoMine;
    world.answer("getTreasureHeroRecord").set("treasureId", param["treasureId"]);
    return {};
}

Value attackedMine(World& world) {
    return findEntry(mines(world), "treasureId", world.answer("getTreasureHeroRecord")["treasureId"]);
}

Value beginAttack(World& world, const Value&) {
    Value mine = attackedMine(world);
    if (!mine) return NoMine;
    if (mine["status"] != 1) mine.set("status", 1).set("cdTime", 600);
    return {};
}

Value endAttack(World& world, const Value& param) {
    Value mine = attackedMine(world), post = findEntry(mine["defenders"], "position", param["position"]);
    if (!post) return NoMine;
    bool won = param["star"].toInt() > 0;
    Value left = Value::parse(param["enemy"].toText());
    for (Value hero : post["heros"].items())
        hero.set("hp", won ? Value(0) : left[static_cast<size_t>(hero["position"].toInt() - 1)][1]);
    bool fallen = true;
    for (const Value& each : mine["defenders"].items())
        for (const Value& hero : each["heros"].items()) fallen = fallen && hero["hp"] == 0;
    if ((param["isLast"] == 1) != fallen) return WrongParameter;
    if (!fallen) return {};
    mine.set("state", 3).set("status", 0).set("defenders", Value::list());
    mine.set("remainTime", 28800).set("noDispatchTime", 600);
    world.giveAll(yieldOf(mine, 250));
    return Value::record({{"count", 250}});
}

Value writeGuards(const Value& heroIds) {
    Value heroes = Value::list(), ids = Value::parse(heroIds.toText());
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (ids[slot].toInt() > 0) heroes.push(Value::record({{"heroId", ids[slot]}, {"position", slot + 1}}));
    return heroes;
}

/// The player's own mines, and the one of a companion that stands in the world's answer.
Value tellMine(World& world, const Value& param) {
    if (Value mine = findEntry(mines(world), "treasureId", param["treasureId"])) return mine.copy();
    const Value& companions = world.answer("getTreasureById");
    return companions["treasureId"] == param["treasureId"] ? companions.copy()
                                                           : Value::record({{"treasureId", 0}});
}

/// At the first free post.
Value garrison(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]);
    if (!mine) {
        mine = tellMine(world, param);
        if (mine["treasureId"] == 0) return Value::record({{"isExist", 0}});
        mines(world).push(mine);
    }
    int64_t position = 1;
    while (findEntry(mine["defenders"], "position", position)["heros"].size() > 0) ++position;
    if (position > DataBase::table("s_ore").byId(mine["oreId"])["guard"].toInt())
        return Value::record({{"isExist", 1}, {"position", 0}, {"defenders", mine["defenders"]}});
    const Value& lord = world.lord();
    Value post = Value::record({{"position", position}, {"lordId", lord["lordId"]}, {"nick", lord["nick"]}});
    Value posts = mine["defenders"];
    posts.push(post.set("heros", writeGuards(param["heros"])));
    return Value::record({{"isExist", 1}, {"position", position}});
}

Value changeGuards(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]),
          post = findEntry(mine["defenders"], "position", param["position"]);
    if (!post) return NoMine;
    post.set("heros", writeGuards(param["heros"]));
    return {};
}

/// A minute more or less is the clocks'.
bool isExhausted(const Value& mine) {
    constexpr int Own = 3;
    constexpr int64_t Tolerance = 60;
    return mine["state"] == Own && mine["remainTime"].toInt() <= Tolerance;
}

Value exhaust(World& world, const Value&) {
    endMines(world);
    return Value::record({{"result", 1}, {"remainTime", 0}});
}

Value retreat(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]);
    if (!mine) return NoMine;
    int64_t seconds = TreasureDM::MINING_TIME - mine["remainTime"].toInt();
    double kept = TreasureDM::getMyRetreatTopup(dug(world, mine, seconds));
    if (kept > 0) world.giveAll(yieldOf(mine, kept));
    removeMine(world, param["treasureId"]);
    return Value::record({{"result", 1}, {"count", kept}});
}

} // namespace

const std::map<std::string_view, Rule>& mineRules() {
    static const std::map<std::string_view, Rule> rules = {
        {"getMyTreasures", tellMines},
        {"findTreasure", findMine},
        {"getTreasureById", tellMine},
        {"getTreasureHeroRecord", lookAtMine},
        {"beginTreasure", beginAttack},
        {"endTreasure", endAttack},
        {"garrison", garrison},
        {"changeTreasureLineup", changeGuards},
        {"retreatTreasure", retreat},
        {"noteOre", exhaust},
    };
    return rules;
}

void endMines(World& world) {
    constexpr int Exhausted = 6;
    const Value::List all = mines(world).items();
    for (const Value& mine : all) {
        if (!isExhausted(mine)) continue;
        double yield = dug(world, mine, TreasureDM::MINING_TIME);
        sendLetter(world, Exhausted, yield >= 1 ? yieldOf(mine, yield) : Value::list());
        world.count(Deeds::MineExhausted);
        removeMine(world, mine["treasureId"]);
    }
}
