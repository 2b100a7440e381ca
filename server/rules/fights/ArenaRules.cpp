#include "server/rules/fights/ArenaRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/bots/Bots.h"
#include "server/rules/Deeds.h"
#include "server/rules/Strength.h"
#include "server/rules/gangs/OwnGang.h"

#include <algorithm>

namespace {

/// Who challenges others and has no defence yet is defended by those who attack.
Value beginChallenge(World& world, const Value& param) {
    constexpr int Vigor = 2;
    int64_t left = world.lord()["vigor"].toInt() - Vigor;
    if (left < 0) return NoVigor;
    world.lord().set("vigor", left);
    Value& standing = world.answer("getJJC");
    if (std::ranges::all_of(standing["jjcHero"].items(), [](const Value& id) { return id == 0; }))
        standing.set("jjcHero", param["heros"]);
    world.notes().set("arenaSeed", 1 + world.random() % 1000000000);
    return Value::record({{"uuid", world.notes()["arenaSeed"]}, {"seed", world.notes()["arenaSeed"]}});
}

Value setDefence(World& world, const Value& param) {
    world.answer("getJJC").set("jjcHero", param["jjcHero"]).set("tactic", param["tactic"]);
    return {};
}

Value tellStanding(World& world, const Value&) {
    return world.answer("getJJC").set("jjcCoin", world.has(ITEM_TYPE_ARENA_COIN));
}

Value asRival(World& world, const Lords::Lord& lord) {
    return Lords::asFighter(lord)
        .set("mold", 2)
        .set("rank", lord.rank)
        .set("partyName", OwnGang::nameFor(world, lord))
        .set("fighting", Lords::fightValue(lord))
        .set("wintimes", (Lords::Places - lord.rank) / 40 + lord.rank % 7);
}

/// The first of the arena. Who has taken a place there stands on it.
Value tellRanking(World& world) {
    constexpr int64_t Shown = 20;
    const Value &lord = world.lord(), &own = world.answer("getJJC")["rank"];
    Value rivals = Value::list();
    for (int64_t rank = 1; rank <= Shown; ++rank) {
        Value rival = asRival(world, Lords::atRank(rank));
        if (own == rank)
            rival.set("lordId", lord["lordId"])
                .set("nick", lord["nick"])
                .set("icon", lord["portrait"])
                .set("level", lord["level"])
                .set("partyName", lord["partyName"])
                .set("fighting", Strength::fightValue(world));
        rivals.push(rival);
    }
    return Value::record({{"rival", rivals}});
}

/// How far one looks around from a rank.
int64_t stepAt(int64_t rank) {
    return std::max<int64_t>(1, rank / 50);
}

/// Somebody behind a rank whose heroes are worth less than the lord's. If there is none, the last one.
Lords::Lord weakerBehind(World& world, int64_t rank) {
    int64_t strength = Strength::fightValue(world);
    Lords::Lord found = Lords::atRank(rank + 1);
    for (int64_t next = rank + 1 + world.random() % stepAt(rank); Lords::isOne(Lords::atRank(next).id);
         next += stepAt(next)) {
        found = Lords::atRank(next);
        if (Lords::fightValue(found) < strength) break;
    }
    return found;
}

/// Somebody higher, somebody a little above, and a weaker one, whom it brings no rank to beat. Near the top
/// there are more of those.
Value offerRivals(World& world, const Value& param) {
    constexpr int Ranking = 1;
    constexpr size_t Offered = 3;
    if (param["type"] == Ranking) return hasBots(world) ? tellRanking(world) : Value();
    int64_t last = world.answer("getJJC")["rank"].toInt(Lords::Places), step = stepAt(last);
    int64_t above = last - 1 - world.random() % step, higher = above - 1 - step - world.random() % step;
    Value rivals = Value::list();
    for (int64_t rank : {std::min(above - 1, std::max<int64_t>(higher, 1)), above})
        if (rank > 0) rivals.push(asRival(world, Lords::atRank(rank)));
    while (rivals.size() < Offered) {
        Lords::Lord weaker = weakerBehind(world, last);
        rivals.push(asRival(world, weaker));
        last = weaker.rank;
    }
    return world.answer("getJJCRival") = Value::record({{"rival", rivals}});
}

Value showRival(World& world, const Value& param) {
    if (param["rivalLordId"] == world.lord()["lordId"])
        return Value::record({{"rival", Strength::lineup(world)}});
    if (!Lords::isOne(param["rivalLordId"])) return {};
    return Value::record({{"rival", Lords::lineup(Lords::find(param["rivalLordId"]))}});
}

/// The latest fights can be watched again: `fight` is what the client needs for it.
void keepRecord(World& world, int64_t time, const Value& rival, bool won, int64_t places, const Value& fight) {
    constexpr size_t Most = 10, Watched = 4;
    Value& records = world.answer("JJCRecordList");
    Value old = records["recordList"], list = Value::list();
    int64_t key = nextNumber(world, "arenaFights");
    Value record = Value::record({{"keyId", key}, {"battleId", world.lord()["lordId"]}, {"win", won ? 1 : 0}});
    list.push(record.set("rank", places).set("icon", rival["icon"]).set("level", rival["level"]));
    record.set("nick", rival["nick"]).set("at", time).set("data", fight ? 1 : 0);
    if (fight) record.set("fight", Value::record({{"seed", world.notes()["arenaSeed"]}, {"data", fight}}));
    for (size_t i = 0; i < std::min(old.size(), Most - 1); ++i) {
        Value older = old[i];
        if (i + 1 >= Watched && older["fight"]) older.set("data", 0).set("fight", {});
        list.push(older);
    }
    records.set("recordList", list);
}

Value tellFight(World& world, const Value& param) {
    return findEntry(world.answer("JJCRecordList")["recordList"], "keyId", param["keyId"])["fight"];
}

/// Each tells how long ago it was.
Value tellRecords(World& world, const Value&) {
    world.answer("JJCRecord").set("jjc", 0);
    for (Value record : world.answer("JJCRecordList")["recordList"].items())
        if (record["at"]) record.set("time", Clock::now() - record["at"].toInt());
    return {};
}

/// The winner takes the better rank; a new best one is paid.
Value endChallenge(World& world, const Value& param) {
    Value rival = findEntry(world.answer("getJJCRival")["rival"], "lordId", param["rivalLordId"]);
    Value& standing = world.answer("getJJC");
    int64_t before = standing["rank"].toInt(), rank = before, best = standing["bestRank"].toInt();
    if (!rival) return WrongParameter;
    bool won = param["star"].toInt() > 0;
    if (won) rank = std::min(rank, rival["rank"].toInt());
    Value awards = Value::list({Value::list({ITEM_TYPE_ARENA_COIN, 0, won ? 10 : 2})});
    int64_t ingots = std::max<int64_t>(0, best - rank);
    world.giveAll(awards);
    world.give(ITEM_TYPE_INGOT, 0, static_cast<double>(ingots));
    world.count(Deeds::ArenaFight);
    world.count(won ? Deeds::ArenaVictory : Deeds::ArenaDefeat);
    keepRecord(world, Clock::now(), rival, won, before - rank, param["jjcData"]);
    standing.set("rank", rank).set("bestRank", std::min(best, rank));
    return Value::record({{"rank", rank}, {"oldRank", best}, {"ingot", ingots}, {"awardList", awards}});
}

} // namespace

RuleTable arenaRules() {
    return {
        {"getJJC", tellStanding},
        {"JJCRecordList", tellRecords},
        {"getJJCRival", offerRivals, {"type"}},
        {"getRivalHeros", showRival, {"rivalLordId"}},
        {"beginJJC", beginChallenge, {{"heros", Needed::List}}},
        {"JJCHero", setDefence, {{"jjcHero", Needed::List}, {"tactic", Needed::List}}},
        {"battleData", tellFight, {"keyId"}},
        {"endJJC", endChallenge, {"rivalLordId", "star", {"jjcData", Needed::Kept}}},
    };
}

void defendRank(World& world, int64_t evening) {
    constexpr int64_t LeastLuck = 60, MoreLuck = 60;
    std::mt19937 dice = diceAt(world, evening);
    Value& standing = world.answer("getJJC");
    int64_t rank = standing["rank"].toInt(), behind = rank + 1 + static_cast<int64_t>(dice() % (rank / 50 + 2));
    if (behind > Lords::Places) return;
    Lords::Lord challenger = Lords::atRank(behind);
    int64_t luck = LeastLuck + static_cast<int64_t>(dice() % MoreLuck);
    bool held = Strength::fightValue(world) * 100 >= Lords::fightValue(challenger) * luck;
    if (!held) standing.set("rank", behind);
    keepRecord(world, evening, asRival(world, challenger), held, held ? 0 : rank - behind, {});
    world.answer("JJCRecord").set("jjc", 1);
}
