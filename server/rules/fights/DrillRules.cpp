#include "server/rules/fights/DrillRules.h"

#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "server/bots/Bots.h"
#include "server/rules/Deeds.h"
#include "server/rules/Strength.h"
#include "server/rules/fights/Victory.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/OwnGang.h"

#include <algorithm>

namespace {

using namespace Victory;

constexpr int Beauties = 2;

/// What the rules of the drills promise: more with every 200 points, and nothing below them.
Value drillReward(const Table::Row& ground, int64_t score) {
    constexpr int64_t Step = 200, Shares[] = {0, 1, 2, 3, 4, 6}, Best = 5;
    // For a share, by difficulty: pills of experience from the men of wood, coins from the beauties.
    constexpr std::pair<int64_t, int64_t> Pills[] = {{2, 2}, {3, 2}, {4, 2}, {4, 6}};
    constexpr int64_t Coins[] = {5000, 10000, 20000, 40000};
    auto step = std::clamp<int64_t>(score / Step, 0, Best), difficulty = ground["difficulty"].toInt();
    Value items = Value::list();
    if (step == 0) return items;
    if (ground["groundType"] != Beauties) {
        const auto& [pill, count] = Pills[difficulty - 1];
        items.push(Value::list({ITEM_TYPE_PROP, pill, Shares[step] * count}));
        return items;
    }
    items.push(Value::list({ITEM_TYPE_COIN, 0, Shares[step] * Coins[difficulty - 1]}));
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
    winTrial(world, ground, param["heros"], awards);
    return awards;
}

/// The best drills of the week, the lord's own among them.
Value tellDrillRank(World& world, const Value& param) {
    // Ten points a kill, as many as a good team of that level makes.
    constexpr int64_t Shown = 10, AtLeast = 10, EachLevel = 6, Kill = 10;
    if (!hasBots(world)) return {};
    Value::List rows;
    for (int64_t rank = 1; rank <= Shown; ++rank) {
        // Others on each ground.
        Lords::Lord lord = Lords::atRank(rank * 97 + param["groundId"].toInt() * 13);
        rows.push_back(
            Lords::asFighter(lord)
                .set("partyName", OwnGang::nameFor(world, lord))
                .set("score", (AtLeast + lord.level * EachLevel) / Kill * Kill + lord.rank % 4 * Kill));
    }
    const Value &own = world.notes()["drills"][param["groundId"].toText()], &lord = world.lord();
    if (own)
        rows.push_back(Value::record({{"lordId", lord["lordId"]}, {"nick", lord["nick"]}, {"score", own}})
                           .set("icon", lord["portrait"])
                           .set("level", lord["level"])
                           .set("partyName", lord["partyName"]));
    std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["score"].toInt(); });
    rows.resize(Shown);
    for (size_t i = 0; i < rows.size(); ++i) rows[i].set("rank", i + 1);
    return Value::record({{"rank", Value::list(rows)}});
}

Value tellDrillHeroes(World& world, const Value& param) {
    if (param["lordId"] == world.lord()["lordId"])
        return Value::record({{"fighting", Strength::fightValue(world)}, {"heros", Strength::lineup(world)}});
    if (!Lords::isOne(param["lordId"])) return {};
    Lords::Lord lord = Lords::find(param["lordId"]);
    return Value::record({{"fighting", Lords::fightValue(lord)}, {"heros", Lords::lineup(lord)}});
}

} // namespace

RuleTable drillRules() {
    return {
        {"beginGround",
         [](World& w, const Value& p) { return beginTrial(w, row("s_ground", p["groundId"])); },
         {{"groundId", "s_ground"}}},
        {"endGround", endDrill, {{"groundId", "s_ground"}, "score", {"heros", Needed::List}}},
        {"getGroundRank", tellDrillRank, {{"groundId", "s_ground"}}},
        {"getGroundHeros", tellDrillHeroes, {"lordId"}},
    };
}
