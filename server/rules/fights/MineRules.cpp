#include "server/rules/fights/MineRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/mines/TreasureDM.h"
#include "player/heroes/HeroRecord.h"
#include "player/mines/Mine.h"
#include "server/Calendar.h"
#include "server/neighbours/Neighbours.h"
#include "server/rules/Deeds.h"
#include "server/rules/Draws.h"
#include "server/rules/Letters.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "server/rules/social/ChatRules.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

// Mines stand as the client is told of them.

Value mines(World& world) {
    return world.answer("getMyTreasures")["treasures"];
}

Value mineOf(World& world, const Value& treasureId) {
    return findEntry(mines(world), "treasureId", treasureId);
}

/// Of coins, pills or ingots, by the mine's kind.
Value yieldOf(const Value& mine, double count) {
    constexpr int64_t Types[] = {ITEM_TYPE_COIN, ITEM_TYPE_PROP, ITEM_TYPE_INGOT}, Pill = 3;
    auto type = static_cast<size_t>(DataBase::table("s_ore").byId(mine["oreId"])["type"].toInt() - 1);
    return Value::list({Value::list({Types[type], type == 1 ? Pill : 0, std::floor(count)})});
}

/// What the heroes of a post dig in an hour.
double speedAt(const Value& oreId, const Value& post) {
    const Ore* ore = TreasureDM::getOreRecordByOreId(oreId.toInt());
    return ore ? TreasureDM::getFactSpeed(*ore, post["heros"].size()) : 0;
}

/// For how many seconds it has been held.
int64_t ageOf(const Value& mine) {
    return TreasureDM::MINING_TIME - mine["remainTime"].toInt();
}

/// What a post has dug by some age of the mine: what was there before its heroes changed, and what they have
/// added `since`.
double dugAt(const Value& mine, const Value& post, int64_t age) {
    int64_t worked = std::max<int64_t>(0, age - post["since"].toInt());
    return post["dug"].toReal() + speedAt(mine["oreId"], post) * static_cast<double>(worked) / Calendar::Hour;
}

Value ownPost(World& world, const Value& mine) {
    return findEntry(mine["defenders"], "lordId", world.lord()["lordId"]);
}

/// As the pages show it: each post with what was dug there so far, and the lord's heroes as they are now.
void bringUpToDate(World& world, const Value& mine) {
    if (mine["state"] != Mine::Held) return;
    // Posts show it to the last digit.
    for (Value post : mine["defenders"].items())
        post.set("topup", std::floor(dugAt(mine, post, ageOf(mine)) * 10) / 10);
    Value post = ownPost(world, mine), guards = Value::list();
    for (const Value& guard : post["heros"].items())
        if (Value hero = world.hero(guard["heroId"]))
            guards.push(hero.copy().set("position", guard["position"]));
    if (post) post.set("heros", guards);
}

/// What the page of a mine promises to whoever takes it.
double plunderOf(const Value& mine) {
    constexpr double Share = 0.4;
    double gathered = 0;
    for (const Value& post : mine["defenders"].items()) gathered += post["topup"].toReal();
    return mine["state"] == Mine::Hostile ? std::floor(gathered * Share + 0.5) : 0;
}

/// A lord of this world at a post, with the first of his heroes.
Value guardedBy(World& world, const Lords::Lord& lord, int64_t post) {
    constexpr size_t Guards = 3;
    Value guard = Lords::asFighter(lord).set("tradeUnionName", OwnGang::nameFor(world, lord)).set("zone", 1);
    return guard.set("position", post).set("heros", Lords::unhurt(lord, Guards));
}

Value findMine(World& world, const Value&) {
    constexpr int64_t Canned = 100;
    Value& all = world.answer("getMyTreasures");
    int64_t n = all["findCount"].toInt() + 1;
    if (n > TreasureDM::FIND_MAX_COUNT) return NoTriesLeft;
    if (!world.pay(ITEM_TYPE_COIN, 0, TreasureDM::getCost(static_cast<int>(n)))) return TooFewCoins;
    removeEntries(mines(world), [](const Value& mine) { return mine["state"] != Mine::Held; });

    Table::Row ore = Draws::byWeight(DataBase::table("s_ore").all(), "probability", world.random());
    const Value& kind = ore["oreId"];
    Value posts = Value::list();
    for (int64_t post = ore["guard"].toInt(); post > 0; --post) {
        constexpr int64_t Lower = 3;
        Lords::Lord lord = Lords::ofLevel(world.lord()["level"].toInt() - Lower, world.random());
        posts.push(guardedBy(world, lord, post));
    }
    Value mine = Value::record({{"treasureId", nextNumber(world, "mines", Canned)},
                                {"oreId", kind},
                                {"state", world.random() % 2 ? Mine::Hostile : Mine::Wild}});
    // Other lords have dug for some hours; the player finds what they have gathered.
    if (mine["state"] == Mine::Hostile)
        for (Value post : posts.items())
            post.set("topup", speedAt(kind, post) * static_cast<double>(1 + world.random() % 7));
    mine.set("defenders", posts);
    mines(world).push(mine);
    all.set("findCount", n);
    world.count(Deeds::MineSought);
    return mine.copy();
}

/// What wasn't taken in time is gone. Whoever still fights there may end the fight.
Value tellMines(World& world, const Value&) {
    removeEntries(mines(world), [](const Value& mine) { return mine["status"] == 1 && mine["cdTime"] == 0; });
    for (const Value& mine : mines(world).items()) bringUpToDate(world, mine);
    return {};
}

/// The attack is on the mine that was asked about last. Both sides begin it as the one before has left them.
Value lookAtMine(World& world, const Value& param) {
    // Who guards a mine has some energy already: a third of what a lane can hold.
    constexpr const char* Unfought = R"({"heros": [], "grids": [0, 0, 0], "enemyGrids": [
        [300, 300, 300], [300, 300, 300], [300, 300, 300]]})";
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) return NoMine;
    Value& record = world.answer("getTreasureHeroRecord");
    if (record["treasureId"] != param["treasureId"])
        record = Value::parse(Unfought).set("treasureId", param["treasureId"]);
    Value lives = Value::list({0, 0, 0, 0, 0, 0});
    for (const Value& hero : findEntry(mine["defenders"], "position", param["position"])["heros"].items())
        lives.setItem(static_cast<size_t>(hero["position"].toInt() - 1), hero["hp"]);
    record.set("enemyHp", lives);
    return {};
}

/// For the next attack on the same mine.
void keepAttack(Value record, const Value& param) {
    Value heroes = record["heros"], energies = record["enemyGrids"];
    record.set("grids", param["grids"]);
    energies.setItem(static_cast<size_t>(param["position"].toInt() - 1), param["enemyGrids"]);
    for (const Value& life : param["heros"].items()) {
        if (life[0].toInt() <= 0) continue;
        removeEntry(heroes, "heroId", life[0]);
        heroes.push(Value::record({{"heroId", life[0]}, {"hp", life[1]}}));
    }
}

Value attackedMine(World& world) {
    return mineOf(world, world.answer("getTreasureHeroRecord")["treasureId"]);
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
    keepHired(world, CAIHUANG_EMPLOY, param["employ"]);
    keepAttack(world.answer("getTreasureHeroRecord"), param);
    bool won = param["star"].toInt() > 0;
    const Value& left = param["enemy"];
    for (Value hero : post["heros"].items())
        hero.set("hp", won ? Value(0) : nth(left, hero["position"].toInt())[1]);
    bool fallen = true;
    for (const Value& each : mine["defenders"].items())
        for (const Value& hero : each["heros"].items()) fallen = fallen && hero["hp"] == 0;
    if ((param["isLast"] == 1) != fallen) return WrongParameter;
    if (!fallen) return {};
    dismissHired(world, CAIHUANG_EMPLOY);
    double plunder = plunderOf(mine);
    mine.set("state", Mine::Held).set("status", 0).set("defenders", Value::list());
    mine.set("remainTime", TreasureDM::MINING_TIME).set("noDispatchTime", 600);
    mine.set("ends", Clock::now() + TreasureDM::MINING_TIME);
    if (plunder > 0) world.giveAll(yieldOf(mine, plunder));
    return Value::record({{"count", plunder}});
}

Value writeGuards(const Value& ids) {
    Value heroes = Value::list();
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (ids[slot].toInt() > 0) heroes.push(Value::record({{"heroId", ids[slot]}, {"position", slot + 1}}));
    return heroes;
}

/// The lord's own mines, and those to which he was invited.
Value tellMine(World& world, const Value& param) {
    if (Value mine = mineOf(world, param["treasureId"])) return bringUpToDate(world, mine), mine.copy();
    Value invitation = findEntry(world.notes()["invitations"], "treasureId", param["treasureId"]);
    if (int64_t left = invitation["ends"].toInt() - Clock::now(); left > 0)
        return invitation.copy().set("remainTime", left);
    const Value& standing = world.answer("getTreasureById");
    return standing["treasureId"] == param["treasureId"] ? standing.copy() : Value::record({{"treasureId", 0}});
}

int64_t firstFreePost(const Value& mine) {
    int64_t position = 1;
    while (findEntry(mine["defenders"], "position", position)["heros"].size() > 0) ++position;
    return position <= DataBase::table("s_ore").byId(mine["oreId"])["guard"].toInt() ? position : 0;
}

/// At the first free post.
Value garrison(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) {
        mine = tellMine(world, param);
        if (mine["treasureId"] == 0) return Value::record({{"isExist", 0}});
        mines(world).push(mine);
    }
    int64_t position = firstFreePost(mine);
    if (position == 0)
        return Value::record({{"isExist", 1}, {"position", 0}, {"defenders", mine["defenders"]}});
    const Value& lord = world.lord();
    Value post = Value::record({{"position", position}, {"lordId", lord["lordId"]}, {"nick", lord["nick"]}});
    Value posts = mine["defenders"];
    post.set("heros", writeGuards(param["heros"])).set("tactic", param["tactic"]).set("since", ageOf(mine));
    posts.push(post);
    return Value::record({{"isExist", 1}, {"position", position}});
}

Value changeGuards(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]),
          post = findEntry(mine["defenders"], "position", param["position"]);
    if (!post) return NoMine;
    post.set("dug", dugAt(mine, post, ageOf(mine))).set("since", ageOf(mine));
    post.set("heros", writeGuards(param["heros"])).set("tactic", param["tactic"]);
    return {};
}

/// A minute more or less is the clocks'.
bool isExhausted(const Value& mine) {
    constexpr int64_t Tolerance = 60;
    return mine["state"] == Mine::Held && mine["remainTime"].toInt() <= Tolerance;
}

/// A client that takes a mine for exhausted hears how long it will last.
Value tellEnd(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    return result(0).set("remainTime", mine["remainTime"].toInt());
}

Value retreat(World& world, const Value& param) {
    Value mine = mineOf(world, param["treasureId"]);
    if (!mine) return NoMine;
    double kept = TreasureDM::getMyRetreatTopup(dugAt(mine, ownPost(world, mine), ageOf(mine)));
    if (kept > 0) world.giveAll(yieldOf(mine, kept));
    removeEntry(mines(world), "treasureId", param["treasureId"]);
    return Value::record({{"result", 1}, {"count", kept}});
}

/// The lord's own heroes there, and half of what companions could send.
int64_t strengthOf(World& world, const Value& mine) {
    int64_t all = 0;
    for (const Value& post : mine["defenders"].items()) {
        if (Lords::isOne(post["lordId"])) all += Lords::fightValue(Lords::find(post["lordId"])) / 2;
        if (post["lordId"] != world.lord()["lordId"]) continue;
        for (const Value& guard : post["heros"].items())
            if (Value hero = world.hero(guard["heroId"]))
                all += HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero));
    }
    return all;
}

void keepDefence(World& world, const Value& mine, const Lords::Lord& attacker, bool held, int64_t time) {
    constexpr size_t Remembered = 20;
    constexpr int Held = 1, Lost = 2;
    int64_t id = nextNumber(world, "defences");
    Value record = Value::record({{"recordId", id}, {"battleId", attacker.id}, {"data", 0}});
    record.set("icon", attacker.icon).set("level", attacker.level).set("lordName", attacker.name);
    record.set("result", held ? Held : Lost).set("oreId", mine["oreId"]).set("at", time);
    remember(world.answer("getTreasureDefendRecords")["records"], record, Remembered);
    world.answer("hasNewDefend").set("hasNewDefend", 1);
}

/// Each tells how long ago it was.
Value tellDefences(World& world, const Value&) {
    for (Value record : world.answer("getTreasureDefendRecords")["records"].items())
        if (record["at"]) record.set("time", Clock::now() - record["at"].toInt());
    world.answer("hasNewDefend").set("hasNewDefend", 0);
    return {};
}

/// Every other mine that the lord guards is found by somebody before it is exhausted, but none while it is new.
/// False when he takes it: of what was dug by then a part is lost with it.
bool defend(World& world, Value mine) {
    constexpr int64_t Nearby = 10, LeastLuck = 50, MoreLuck = 60;
    constexpr int Lost = 16;
    constexpr double Kept = 0.6;
    std::mt19937 dice = diceAt(world, mine["treasureId"].toInt());
    int64_t hidden = DataBase::table("s_ore").byId(mine["oreId"])["protectTime"].toInt(),
            open = TreasureDM::MINING_TIME - hidden, left = mine["remainTime"].toInt();
    auto foundAt = static_cast<int64_t>(dice() % static_cast<uint64_t>(2 * open));
    if (mine["found"] || foundAt >= open || left > foundAt || strengthOf(world, mine) == 0) return true;
    mine.set("found", 1);
    int64_t level = world.lord()["level"].toInt() - Nearby + static_cast<int64_t>(dice() % Nearby);
    Lords::Lord attacker = Lords::ofLevel(level, dice());
    int64_t luck = LeastLuck + static_cast<int64_t>(dice() % MoreLuck);
    bool held = strengthOf(world, mine) * 100 >= Lords::fightValue(attacker) * luck;
    int64_t now = Clock::now(), moment = mine["ends"].toInt(now + foundAt) - foundAt;
    keepDefence(world, mine, attacker, held, std::min(now, moment));
    if (held) return true;
    double dug = dugAt(mine, ownPost(world, mine), TreasureDM::MINING_TIME - foundAt);
    double kept = std::floor(dug * Kept);
    sendLetter(world, Lost, kept >= 1 ? yieldOf(mine, kept) : Value::list());
    return false;
}

} // namespace

RuleTable mineRules() {
    return {
        {"getMyTreasures", tellMines},
        {"findTreasure", findMine},
        {"getTreasureById", tellMine, {"treasureId"}},
        {"getTreasureHeroRecord", lookAtMine, {"treasureId", {"position", 1, TreasureDM::MAX_DEFEND_COUNT}}},
        {"beginTreasure", beginAttack},
        {"endTreasure",
         endAttack,
         {{"position", 1, TreasureDM::MAX_DEFEND_COUNT},
          "isLast",
          "star",
          {"employ", Needed::List},
          {"grids", Needed::List},
          {"enemyGrids", Needed::List},
          {"heros", Needed::List},
          {"enemy", Needed::List}}},
        {"garrison", garrison, {"treasureId", {"heros", Needed::List}, {"tactic", Needed::List}}},
        {"changeTreasureLineup",
         changeGuards,
         {"treasureId", "position", {"heros", Needed::List}, {"tactic", Needed::List}}},
        {"retreatTreasure", retreat, {"treasureId"}},
        {"noteOre", tellEnd, {"treasureId"}},
        {"getTreasureDefendRecords", tellDefences},
    };
}

void endMines(World& world) {
    constexpr int Exhausted = 6;
    removeEntries(mines(world), [&world](const Value& mine) {
        return hasNeighbours(world) && mine["state"] == Mine::Held && !defend(world, mine);
    });
    removeEntries(mines(world), [&world](const Value& mine) {
        if (!isExhausted(mine)) return false;
        double yield = dugAt(mine, ownPost(world, mine), TreasureDM::MINING_TIME);
        sendLetter(world, Exhausted, yield >= 1 ? yieldOf(mine, yield) : Value::list());
        world.count(Deeds::MineExhausted);
        return true;
    });
}

void inviteToMine(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr int Ore = 2;
    constexpr size_t Remembered = 5;
    constexpr int64_t FirstId = 50000;
    Value guard = guardedBy(world, Lords::find(member["lordId"]), 1);
    // The smallest of each sort has no room for anybody else.
    std::vector<Table::Row> ores = DataBase::table("s_ore").all();
    std::erase_if(ores, [](const Table::Row& ore) { return ore["guard"] == 1; });
    Value kind = Draws::byWeight(ores, "probability", dice())["oreId"];
    int64_t id = FirstId + time / 600;
    Value mine = Value::record({{"treasureId", id}, {"oreId", kind}, {"state", Mine::Held}});
    mine.set("ends", time + TreasureDM::MINING_TIME).set("defenders", Value::list({guard}));
    remember(listIn(world.notes(), "invitations"), mine, Remembered);
    Value words = Value::record({{"type", Ore}, {"content", ""}});
    words.set("oreData", Value::record({{"id", id}, {"oreId", kind}}));
    sayInGang(world, member, words, time);
}

void callToMine(World& world, const Value& treasureId) {
    if (Value mine = mineOf(world, treasureId)) mine.set("called", 1);
}

void helpInMines(World& world, const Value& member) {
    for (const Value& mine : mines(world).items()) {
        int64_t post = firstFreePost(mine);
        if (!mine["called"] || post == 0 || findEntry(mine["defenders"], "lordId", member["lordId"])) continue;
        Value guard = guardedBy(world, Lords::find(member["lordId"]), post);
        listIn(mine, "defenders").push(guard.set("since", ageOf(mine)));
        return;
    }
}
