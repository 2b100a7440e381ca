#include "server/rules/fights/CampaignRules.h"

#include "gamedata/CostDM.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "server/rules/Deeds.h"
#include "server/rules/fights/Victory.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

using namespace Victory;

/// The three campaigns share their stages; each has its own list of what was won, and its own spoils.
struct Campaign {
    const char* begin; ///< the request that draws them
    const char* list;
    const char* member;
    const char* lastWon;
    int powerFactor;
    double coinFactor, heroExpFactor;
    bool limited; ///< to so many victories a day in each stage
    // Columns of the stage; none where the campaign has no such thing.
    const char *drops, *souls = "", *shown = "", *firstAward = "", *chest;
    Deed victory = {};
    int64_t powerSpent = 0; ///< the achievement that counts it, chapter by chapter
    bool bonds = false;     ///< Heroes who win certain stages together make one.
};
constexpr Campaign Chapter = {.begin = "beginCombat",
                              .list = "getCombats",
                              .member = "combats",
                              .lastWon = "combat",
                              .powerFactor = 1,
                              .coinFactor = 1,
                              .heroExpFactor = 1,
                              .limited = false,
                              .drops = "metaDrops",
                              .firstAward = "firstAward",
                              .chest = "passAward",
                              .victory = Deeds::ChapterStage,
                              .powerSpent = 201};
constexpr Campaign Elite = {.begin = "beginElite",
                            .list = "getElites",
                            .member = "elites",
                            .lastWon = "elite",
                            .powerFactor = 2,
                            .coinFactor = 2,
                            .heroExpFactor = 2,
                            .limited = true,
                            .drops = "eliteMetaDrops",
                            .souls = "heroDrops",
                            .shown = "eliteDropShow",
                            .chest = "elitePassAward",
                            .victory = Deeds::EliteStage,
                            .powerSpent = 202,
                            .bonds = true};
constexpr Campaign Purgatory = {.begin = "beginPurgatory",
                                .list = "getPurgatories",
                                .member = "purgatories",
                                .lastWon = "purgatory",
                                .powerFactor = 2,
                                .coinFactor = 3,
                                .heroExpFactor = 2.5,
                                .limited = true,
                                .drops = "purgatoryMetaDrops",
                                .souls = "purgatoryHeroDrops",
                                .shown = "purgatoryDropShow",
                                .chest = "purgatoryPassAward"};

int64_t stagePower(const Campaign& campaign, const Value& combatId) {
    return row("s_combat", combatId)["powerCost"].toInt() * campaign.powerFactor;
}

void giveDrops(World& world, const Value& metaIds) {
    for (const Value& id : metaIds.items()) {
        world.give(metaItemType(id), id.toInt(), 1);
    }
}

Value stageRecord(World& world, const Campaign& campaign, const Value& combatId) {
    Value stages = world.answer(campaign.list)[campaign.member];
    if (Value known = findEntry(stages, "combatId", combatId)) return known;
    Value stage = Value::record({{"combatId", combatId}, {"result", 0}, {"count", 3}});
    stages.push(stage);
    return stage;
}

/// Whether a piece of good luck that comes so often among ten times has come now.
bool lucky(World& world, int64_t amongTen) {
    return static_cast<int64_t>(world.random() % 10) < amongTen;
}

/// Each material that the stage shows drops every other time; the first victory brings them all.
Value drawDrops(World& world, const Campaign& campaign, const Table::Row& stage, bool all) {
    Value drops = Value::list();
    for (const Value& drop : Value::parse(stage[campaign.drops].toText()).items())
        if (all || lucky(world, 5)) drops.push(drop[0]);
    // Purgatory shows a piece of a divine weapon.
    Value shown = Value::parse(stage[campaign.shown].toText());
    if (shown[0] == ITEM_TYPE_PIECE && (all || lucky(world, 5))) drops.push(shown[1]);
    return drops;
}

/// The hero whose souls the stage holds; 0: none this time.
int64_t drawSouls(World& world, const Campaign& campaign, const Table::Row& stage, bool sure) {
    Value souls = Value::parse(stage[campaign.souls].toText());
    return sure || lucky(world, souls[1].toInt()) ? souls[0].toInt() : 0;
}

double coinsOf(const Campaign& campaign, const Table::Row& stage) {
    return stage["coinAward"].toReal() * campaign.coinFactor;
}

/// Power that is spent counts chapter by chapter.
void spendPower(World& world, const Campaign& campaign, const Value& combatId, int64_t power) {
    constexpr int64_t Counted = 8;
    world.payPower(power);
    int64_t chapter = combatId.toInt() / 100;
    if (campaign.powerSpent == 0 || chapter > Counted) return;
    countAchievement(world, campaign.powerSpent * 10 + chapter, static_cast<double>(power));
}

Value beginStage(World& world, const Campaign& campaign, const Value& param) {
    Table::Row stage = row("s_combat", param["combatId"]);
    int64_t power = stagePower(campaign, param["combatId"]);
    if (world.lord()["power"].toInt() < power) return NoPower;
    Value record = stageRecord(world, campaign, param["combatId"]);
    if (campaign.limited && record["count"].toInt(3) <= 0) return NoEliteTriesLeft;
    spendPower(world, campaign, param["combatId"], firstShare(power));
    if (wasLeft(world, campaign.begin, param)) return {};
    bool first = record["result"] == 0;
    int64_t heroId = drawSouls(world, campaign, stage, first);
    world.answer(campaign.begin) =
        Value::record({{"coinAward", coinsOf(campaign, stage)},
                       {"expAward", stage["expAward"].toInt() * campaign.powerFactor},
                       {"heroExpAward", stage["heroExpAward"].toReal() * campaign.heroExpFactor},
                       {"items", drawDrops(world, campaign, stage, first)},
                       {"gifts", Value::list()},
                       {"heroId", heroId},
                       {"heroCount", heroId > 0 ? 1 : 0}});
    return {};
}

void countBonds(World& world, const Value& combatId, const Value& heroIds) {
    constexpr int WinStage = 19;
    for (const Table::Row& bond : DataBase::table("s_achievement").all("dataType", WinStage)) {
        const Value::List asked = Value::parse(bond["params"].toText()).items();
        auto fought = [&heroIds](const Value& id) { return contains(heroIds, id); };
        if (bond["finishValue"] == combatId && std::ranges::all_of(asked, fought))
            countAchievement(world, bond["achievementId"].toInt(), combatId.toReal());
    }
}

Value endStage(World& world, const Campaign& campaign, const Value& param) {
    int64_t stars = param["star"].toInt(), power = stagePower(campaign, param["combatId"]);
    if (stars <= 0) return {};
    const Value& heroIds = param["heros"];
    spendPower(world, campaign, param["combatId"], power - firstShare(power));
    world.count(campaign.victory);
    if (campaign.bonds) countBonds(world, param["combatId"], heroIds);
    Value stage = stageRecord(world, campaign, param["combatId"]), first;
    if (stage["result"] == 0)
        first = Value::parse(row("s_combat", param["combatId"])[campaign.firstAward].toText());
    stage.set("result", std::max(stars, stage["result"].toInt()));
    if (campaign.limited) stage.set("count", stage["count"].toInt(3) - 1);
    int64_t lastWon = world.lord()[campaign.lastWon].toInt();
    world.lord().set(campaign.lastWon, std::max(lastWon, param["combatId"].toInt()));

    const Value& awards = world.answer(campaign.begin);
    world.give(ITEM_TYPE_COIN, 0, awards["coinAward"].toReal());
    giveDrops(world, awards["items"]);
    world.giveAll(awards["gifts"]);
    if (awards["heroId"].toInt() > 0)
        world.give(ITEM_TYPE_YUANSHEN, awards["heroId"].toInt(), awards["heroCount"].toReal());
    shareHeroExp(world, heroIds, awards["heroExpAward"].toInt());
    world.giveExp(awards["expAward"].toInt());
    world.giveAll(first);
    return Value::record({{"firstAwards", first}});
}

Value resetStage(World& world, const Campaign& campaign, const Value& param) {
    Value stage = stageRecord(world, campaign, param["combatId"]);
    std::optional<double> price = CostDM::price(COST_TYPE_RESET_ELITE, stage["reset"].toInt32() + 1);
    if (!price) return NoTriesLeft;
    if (!world.pay(ITEM_TYPE_INGOT, 0, *price)) return TooFewIngots;
    stage.set("count", 3).set("reset", stage["reset"].toInt() + 1);
    return {};
}

/// Sweeps are paid with tax orders, or an ingot each.
Value sweepStage(World& world, const Campaign& campaign, const Value& param) {
    int64_t count = param["wipeCount"].toInt();
    Value stage = stageRecord(world, campaign, param["combatId"]);
    if (stage["result"] != 3) return NeedsThreeStars;
    if (campaign.limited && stage["count"].toInt(3) < count) return NoEliteTriesLeft;
    double price = static_cast<double>(count);
    bool payWithOrders = world.has(ITEM_TYPE_PROP, PROP_ID_TAX) >= price;
    if (!payWithOrders && world.has(ITEM_TYPE_INGOT) < price) return TooFewIngots;
    int64_t power = stagePower(campaign, param["combatId"]) * count;
    if (world.lord()["power"].toInt() < power) return NoPower;
    spendPower(world, campaign, param["combatId"], power);
    world.count(campaign.victory, price);
    world.pay(payWithOrders ? ITEM_TYPE_PROP : ITEM_TYPE_INGOT, payWithOrders ? PROP_ID_TAX : 0, price);
    if (campaign.limited) stage.set("count", stage["count"].toInt(3) - count);

    constexpr int64_t Pill = 2;
    Table::Row swept = row("s_combat", param["combatId"]);
    Value drops = Value::list(), gifts = Value::list(), souls = Value::list();
    for (int64_t i = 0; i < count; ++i) {
        drops.push(drawDrops(world, campaign, swept, false));
        gifts.push(Value::list());
        souls.push(drawSouls(world, campaign, swept, false));
        giveDrops(world, drops[static_cast<size_t>(i)]);
        if (int64_t heroId = souls[static_cast<size_t>(i)].toInt()) world.give(ITEM_TYPE_YUANSHEN, heroId, 1);
    }
    int64_t exp = swept["expAward"].toInt() * campaign.powerFactor;
    world.give(ITEM_TYPE_PROP, Pill, price * campaign.powerFactor);
    world.give(ITEM_TYPE_COIN, 0, coinsOf(campaign, swept) * price);
    world.giveExp(exp * count);
    return Value::record({{"coinAward", coinsOf(campaign, swept)},
                          {"expAward", exp},
                          {"items", drops},
                          {"gifts", gifts},
                          {"heros", souls},
                          {"expItems", Value::list({Value::list({Pill, campaign.powerFactor})})}});
}

Value openStageChest(World& world, const Value& param) {
    constexpr const Campaign* Campaigns[] = {&Chapter, &Elite, &Purgatory};
    const Campaign& campaign = *Campaigns[param["type"].toInt() - 1];
    Value stage = stageRecord(world, campaign, param["id"]);
    if (stage["result"] != 3) return NeedsThreeStars;
    if (stage["pass"] == 1) return TakenAlready;
    stage.set("pass", 1);
    Value awards = Value::parse(row("s_combat", param["id"])[campaign.chest].toText());
    world.giveAll(awards);
    return Value::record({{"awards", awards}});
}

/// A rule that the campaigns share, for one of them.
template<const Campaign& campaign, Value (*rule)(World&, const Campaign&, const Value&)>
Value in(World& world, const Value& param) {
    return rule(world, campaign, param);
}

} // namespace

RuleTable campaignRules() {
    const std::vector<Needed> stage = {{"combatId", "s_combat"}},
                              end = {{"combatId", "s_combat"}, {"star", 0, 3}, {"heros", Needed::List}},
                              sweep = {{"combatId", "s_combat"}, {"wipeCount", 1, 10}};
    return {
        {"beginCombat", in<Chapter, beginStage>, stage},
        {"endCombat", in<Chapter, endStage>, end},
        {"wipeCombat", in<Chapter, sweepStage>, sweep},
        {"beginElite", in<Elite, beginStage>, stage},
        {"endElite", in<Elite, endStage>, end},
        {"wipeElite", in<Elite, sweepStage>, sweep},
        {"resetElite", in<Elite, resetStage>, stage},
        {"beginPurgatory", in<Purgatory, beginStage>, stage},
        {"endPurgatory", in<Purgatory, endStage>, end},
        {"wipePurgatory", in<Purgatory, sweepStage>, sweep},
        {"resetPurgatory", in<Purgatory, resetStage>, stage},
        {"getCombatAward", openStageChest, {{"type", 1, 3}, {"id", "s_combat"}}},
    };
}
