#include "tests/server/RivalRules.h"

#include "gamedata/BagKind.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

enum Refusal : int { WrongParameter = 202, TooFewCoins = 210, NoMine = 280, NoVigor = 341 };

Value beginChallenge(World& world, const Value&) {
    constexpr int Vigor = 2;
    int64_t left = world.lord()["vigor"].toInt() - Vigor;
    if (left < 0) return NoVigor;
    world.lord().set("vigor", left);
    return {};
}

Value tellStanding(World& world, const Value&) {
    return world.answer("getJJC").set("jjcCoin", world.has(ITEM_TYPE_ARENA_COIN));
}

/// The winner takes the better rank; a new best one is paid.
Value endChallenge(World& world, const Value& param) {
    Value rival = findEntry(world.answer("getJJCRival")["rival"], "lordId", param["rivalLordId"]);
    Value& standing = world.answer("getJJC");
    int64_t rank = standing["rank"].toInt(), best = standing["bestRank"].toInt();
    if (!rival) return WrongParameter;
    bool won = param["star"].toInt() > 0;
    if (won) rank = std::min(rank, rival["rank"].toInt());
    Value awards = Value::list({Value::list({ITEM_TYPE_ARENA_COIN, 0, won ? 10 : 2})});
    int64_t ingots = std::max<int64_t>(0, best - rank);
    world.giveAll(awards);
    world.give(ITEM_TYPE_INGOT, 0, static_cast<double>(ingots));
    standing.set("rank", rank).set("bestRank", std::min(best, rank));
    return Value::record({{"rank", rank}, {"oldRank", best}, {"ingot", ingots}, {"awardList", awards}});
}

constexpr int64_t Unhurt = 4294967295;

/// The ring stands in "ringPart" as the client asks for it when it comes back.
Value chooseRing(World& world, const Value& param) {
    Value& ring = world.answer("ringInfo");
    if (ring["count"].toInt() <= 0) return WrongParameter;
    Value enemies = Value::list(), own = Value::list();
    for (int64_t id : {2, 3, 4, 5, 6})
        enemies.push(Value::record({{"heroId", id}, {"level", 30}, {"star", 2}, {"hp", Unhurt}}));
    for (const Value& id : Value::parse(param["heros"].text()).items()) own.push(id).push(Unhurt);
    ring.set("count", ring["count"].toInt() - 1).set("ringId", param["ringId"]);
    world.answer("ringPart") = Value::record({{"heroList", own}, {"enemyHero", enemies}});
    world.answer("ringPart").set("enemyHeroBattleId", 2).set("history", Value::list());
    return Value::record({{"enemyHeroBattleId", 2}, {"enemyHero", enemies}});
}

/// Both keep their wounds and their energy.
void keepDuel(Value& part, const Value& param, bool won) {
    part.set("grid", param["grid"]).set("enemyGrid", param["enemyGrid"]);
    part.set("heroBattleId", won ? param["heroId"] : Value(0));
    findEntry(part["enemyHero"], "heroId", param["enemyHeroId"]).set("hp", param["enemyHp"]);
    Value own = part["heroList"];
    for (size_t i = 0; i + 1 < own.size(); i += 2)
        if (own[i] == param["heroId"]) own.setItem(i + 1, param["heroHp"]);
    Value history = part["history"];
    history.push(Value::list({param["heroId"], param["enemyHeroId"], won ? 1 : 0}));
}

bool anyLeft(const Value& heroList) {
    for (size_t i = 0; i + 1 < heroList.size(); i += 2)
        if (heroList[i].toInt() != 0 && heroList[i + 1].toInt() > 0) return true;
    return false;
}

/// The enemies come in the order of their ids.
Value endDuel(World& world, const Value& param) {
    constexpr int Last = 6;
    bool won = param["star"].toInt() > 0;
    Value& part = world.answer("ringPart");
    keepDuel(part, param, won);
    Value answer = Value::record({{"enemyHeroId", param["enemyHeroId"]}, {"history", part["history"]}});
    if (!won) {
        if (!anyLeft(part["heroList"])) world.answer("ringInfo").set("ringId", 0);
        return answer;
    }
    int64_t next = param["enemyHeroId"].toInt() + 1;
    if (next > Last) world.answer("ringInfo").set("ringId", 0);
    part.set("enemyHeroBattleId", next);
    Value prize = Value::record({{"coin", 4000}, {"exp", 30}, {"item", Value::list({14, 5, 2, 1})}});
    prize.set("meta1", "[1,2]").set("heroPiece", Value::list({9, 3}));
    for (const Value& item : {Value::list({ITEM_TYPE_COIN, 0, 4000}), Value::list({ITEM_TYPE_PROP, 14, 5}),
                              Value::list({ITEM_TYPE_PROP, 2, 1}), Value::list({ITEM_TYPE_MATERIAL, 1, 2}),
                              Value::list({ITEM_TYPE_YUANSHEN, 9, 3})})
        world.giveAll(Value::list({item}));
    world.giveExp(30);
    return answer.set("enemyHeroId", next > Last ? 0 : next).set("ringAward", prize);
}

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
void payYield(World& world, const Value& mine, int64_t count) {
    constexpr int64_t Types[] = {ITEM_TYPE_COIN, ITEM_TYPE_PROP, ITEM_TYPE_INGOT}, Pill = 3;
    auto type = static_cast<size_t>(DataBase::table("s_ore").byId(mine["oreId"])["type"].toInt() - 1);
    world.give(Types[type], type == 1 ? Pill : 0, static_cast<double>(count));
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
    return mine.copy();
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
    payYield(world, mine, 250);
    return Value::record({{"count", 250}});
}

Value writeGuards(const Value& heroIds) {
    Value heroes = Value::list(), ids = Value::parse(heroIds.toText());
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (ids[slot].toInt() > 0) heroes.push(Value::record({{"heroId", ids[slot]}, {"position", slot + 1}}));
    return heroes;
}

Value garrison(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]);
    if (!mine) return Value::record({{"isExist", 0}});
    const Value& lord = world.lord();
    Value post = Value::record({{"position", 1}, {"lordId", lord["lordId"]}, {"nick", lord["nick"]}});
    mine.set("defenders", Value::list({post.set("heros", writeGuards(param["heros"]))}));
    return Value::record({{"isExist", 1}, {"position", 1}});
}

Value changeGuards(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]),
          post = findEntry(mine["defenders"], "position", param["position"]);
    if (!post) return NoMine;
    post.set("heros", writeGuards(param["heros"]));
    return {};
}

Value retreat(World& world, const Value& param) {
    Value mine = findEntry(mines(world), "treasureId", param["treasureId"]);
    if (!mine) return NoMine;
    payYield(world, mine, 40);
    removeMine(world, param["treasureId"]);
    return Value::record({{"result", 1}, {"count", 40}});
}

} // namespace

const std::map<std::string_view, Rule>& rivalRules() {
    static const std::map<std::string_view, Rule> rules = {
        {"getJJC", tellStanding},
        {"beginJJC", beginChallenge},
        {"endJJC", endChallenge},
        {"ringChoose", chooseRing},
        {"endRing", endDuel},
        {"findTreasure", findMine},
        {"getTreasureHeroRecord", lookAtMine},
        {"beginTreasure", beginAttack},
        {"endTreasure", endAttack},
        {"garrison", garrison},
        {"changeTreasureLineup", changeGuards},
        {"retreatTreasure", retreat},
    };
    return rules;
}
