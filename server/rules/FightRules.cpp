/*
 * Takes fights from their beginning to their spoils, along with the tower and the patrols of
 * manors. Beginning a stage draws its spoils and stores them under the name of the begin request;
 * ending it gives what lies there, so an end has to follow its own begin. Power is paid in two
 * parts along the same path, while a sweep does everything in one call. One set of functions
 * serves all three campaigns, told apart by a Campaign. The tower moves through its statuses, and
 * a patrol's events are drawn when it leaves and paid when its time is over.
 */
#include "server/rules/FightRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/trials/TowerDM.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>

namespace {

// Returned in place of an answer. A rule with nothing to object returns an empty value, which is
// why beginElement can test a refusal for truth.
enum Refusal : int {
    WrongParameter = 202,
    NoPower = 204,
    NoTriesLeft = 226,
    NeedsThreeStars = 227,
    TooFewIngots = 229,
    TakenAlready = 236,
    PatrolNotOver = 332,
};

/// The three campaigns share their stages; each has its own list of what was won, and its own spoils.
struct Campaign {
    // The stored answer, and within it the member that holds the stage records.
    const char* list;
    const char* member;
    // Field of the lord that keeps the highest stage won.
    const char* lastWon;
    // Multiplies power, the lord's experience and the pills of a sweep. It also decides on tries:
    // with 1 they are not counted, above 1 each stage has three until it is reset.
    int powerFactor;
    double coinFactor, heroExpFactor;
    const char *drops, *souls, *shown; ///< columns of the stage
};
// These three are told apart by address, as in &campaign == &Elite, so functions must be handed
// the objects themselves by reference. A copy would pass for none of them.
constexpr Campaign Chapter = {"getCombats", "combats", "combat", 1, 1, 1, "metaDrops", "", ""};
constexpr Campaign Elite = {"getElites",      "elites",    "elite",        2, 2, 2,
                            "eliteMetaDrops", "heroDrops", "eliteDropShow"};
constexpr Campaign Purgatory = {"getPurgatories",     "purgatories",        "purgatory",        2, 3, 2.5,
                                "purgatoryMetaDrops", "purgatoryHeroDrops", "purgatoryDropShow"};

Table::Row row(const char* table, const Value& key) {
    return DataBase::table(table).byId(key);
}

// A stage with a powerCost of 6 takes 6 in a chapter and 12 as elite or purgatory.
int64_t stagePower(const Campaign& campaign, const Value& combatId) {
    return row("s_combat", combatId)["powerCost"].toInt() * campaign.powerFactor;
}

/// A fifth is due at the beginning, the rest when the fight is won.
int64_t firstShare(int64_t power) {
    // Rounds to the nearest whole: of 6 power 1 is due at first, of 12 it is 2. The rest is always
    // reckoned as power minus this share, 5 and 10 here, so that nothing is lost or paid twice by
    // rounding.
    return (power + 2) / 5;
}

void giveDrops(World& world, const Value& metaIds) {
    for (const Value& id : metaIds.items()) {
        bool piece = row("s_meta", id)["metaType"].toInt() > 0;
        world.give(piece ? ITEM_TYPE_PIECE : ITEM_TYPE_MATERIAL, id.toInt(), 1);
    }
}

/// Equal shares for all who fought; those of hired heroes are lost.
void shareHeroExp(World& world, const Value& heroIds, int64_t exp) {
    // An id of 0 is an empty place and takes no share. With 100 experience and the ids 3, 0, 7, 9
    // there are three fighters who get 33 each; the remainder of the division is dropped.
    int64_t fighters = std::count_if(heroIds.items().begin(), heroIds.items().end(),
                                     [](const Value& id) { return id.toInt() != 0; });
    for (const Value& id : heroIds.items())
        if (Value hero = world.hero(id)) world.giveHeroExp(hero, exp / fighters);
}

// Finds the record of a stage or makes one, not yet won and with three tries. The new one is in
// the list before it is returned, so what callers set on it is kept.
Value stageRecord(World& world, const Campaign& campaign, const Value& combatId) {
    Value stages = world.answer(campaign.list)[campaign.member];
    if (Value known = findEntry(stages, "combatId", combatId)) return known;
    Value stage = Value::record({{"combatId", combatId}, {"result", 0}, {"count", 3}});
    stages.push(stage);
    return stage;
}

/// Whether a piece of good luck that comes so often among ten times has come now.
bool lucky(World& world, int64_t amongTen) {
    // With 5 the numbers 0 to 4 win, which is half of the time; 0 never wins and 10 always does.
    return static_cast<int64_t>(world.random() % 10) < amongTen;
}

/// Each material that the stage shows drops every other time; the first victory brings them all.
Value drawDrops(World& world, const Campaign& campaign, const Table::Row& stage, bool all) {
    Value drops = Value::list();
    // Each entry of the column is a list whose first item is the id of the material.
    for (const Value& drop : Value::parse(stage[campaign.drops].toText()).items())
        if (all || lucky(world, 5)) drops.push(drop[0]);
    // Purgatory shows a piece of a divine weapon.
    Value shown = Value::parse(stage[campaign.shown].toText());
    if (shown[0] == ITEM_TYPE_PIECE && (all || lucky(world, 5))) drops.push(shown[1]);
    return drops;
}

/// The hero whose souls the stage holds; 0: none this time.
int64_t drawSouls(World& world, const Campaign& campaign, const Table::Row& stage, bool sure) {
    // The column holds a hero's id and a chance among ten: with 8 and 3, the souls of hero 8 come
    // three times in ten. When it is sure, the chance is not asked.
    Value souls = Value::parse(stage[campaign.souls].toText());
    return sure || lucky(world, souls[1].toInt()) ? souls[0].toInt() : 0;
}

double coinsOf(const Campaign& campaign, const Table::Row& stage) {
    return stage["coinAward"].toReal() * campaign.coinFactor;
}

/// Power that is spent counts chapter by chapter.
void spendPower(World& world, const Campaign& campaign, const Value& combatId, int64_t power) {
    constexpr int64_t Counted = 8, ChapterPower = 201, ElitePower = 202;
    world.payPower(power);
    // The hundreds of a stage's id are its chapter: 305 lies in chapter 3. Power spent there goes
    // to achievement type 2013, or 2023 for elite. The power is already paid above, so returning
    // here skips only the counting.
    int64_t chapter = combatId.toInt() / 100;
    if (&campaign == &Purgatory || chapter > Counted) return;
    int64_t type = &campaign == &Elite ? ElitePower : ChapterPower;
    countAchievement(world, type * 10 + chapter, static_cast<double>(power));
}

Value beginStage(World& world, const Campaign& campaign, const char* begin, const Value& param) {
    Table::Row stage = row("s_combat", param["combatId"]);
    if (!stage) return WrongParameter;
    int64_t power = stagePower(campaign, param["combatId"]);
    // The whole power must be there although only a fifth is taken now, since endStage will ask
    // for the rest.
    if (world.lord()["power"].toInt() < power) return NoPower;
    Value record = stageRecord(world, campaign, param["combatId"]);
    // A record without a count stands for three tries left. The try itself is used up by endStage,
    // and only by a victory.
    if (campaign.powerFactor > 1 && record["count"].toInt(3) <= 0) return NoTriesLeft;
    spendPower(world, campaign, param["combatId"], firstShare(power));
    // Result 0 means never won. Until the first victory every attempt is drawn with all materials
    // and sure souls.
    bool first = record["result"] == 0;
    int64_t heroId = drawSouls(world, campaign, stage, first);
    // Drawn now and kept for endStage, which gives exactly this. Beginning another stage of the
    // same campaign overwrites it.
    world.answer(begin) =
        Value::record({{"coinAward", coinsOf(campaign, stage)},
                       {"expAward", stage["expAward"].toInt() * campaign.powerFactor},
                       {"heroExpAward", stage["heroExpAward"].toReal() * campaign.heroExpFactor},
                       {"items", drawDrops(world, campaign, stage, first)},
                       {"gifts", Value::list()},
                       {"heroId", heroId},
                       {"heroCount", heroId > 0 ? 1 : 0}});
    return {};
}

/// Elite stages that certain heroes win together make a bond.
void countBonds(World& world, const Campaign& campaign, const Value& combatId, const Value& heroIds) {
    constexpr int WinStage = 19;
    if (&campaign != &Elite) return;
    const Value::List& fought = heroIds.items();
    for (const Table::Row& bond : DataBase::table("s_achievement").all("dataType", WinStage)) {
        // Copied into a list of its own, because the parsed value is gone at the end of this line.
        const Value::List asked = Value::parse(bond["params"].toText()).items();
        // All the heroes asked for must have fought, in any order; others beside them do no harm.
        if (bond["finishValue"] == combatId && std::ranges::all_of(asked, [&fought](const Value& id) {
                return std::ranges::find(fought, id) != fought.end();
            }))
            countAchievement(world, bond["achievementId"].toInt(), combatId.toReal());
    }
}

Value endStage(World& world, const Campaign& campaign, const char* begin, const Value& param) {
    int64_t stars = param["star"].toInt(), power = stagePower(campaign, param["combatId"]);
    // A lost fight costs only the share that was paid at the beginning, and no try.
    if (stars <= 0) return {};
    // The client sends the heroes as text here, so they have to be parsed before they can be
    // counted.
    Value heroIds = Value::parse(param["heros"].toText());
    spendPower(world, campaign, param["combatId"], power - firstShare(power));
    if (&campaign != &Purgatory) world.count(&campaign == &Elite ? Deeds::EliteStage : Deeds::ChapterStage);
    countBonds(world, campaign, param["combatId"], heroIds);
    Value stage = stageRecord(world, campaign, param["combatId"]), first;
    // Must come before the result is set below, because a result of 0 is the only sign of a first
    // victory. Just the chapters, with a factor of 1, have a first award.
    if (campaign.powerFactor == 1 && stage["result"] == 0)
        first = Value::parse(row("s_combat", param["combatId"])["firstAward"].toText());
    // Keeps the best result, so winning again with one star does not take away the three that
    // sweeps and chests ask for.
    stage.set("result", std::max(stars, stage["result"].toInt()));
    if (campaign.powerFactor > 1) stage.set("count", stage["count"].toInt(3) - 1);
    int64_t lastWon = world.lord()[campaign.lastWon].toInt();
    // The highest stage stays, so playing an earlier one again does not set the lord back.
    world.lord().set(campaign.lastWon, std::max(lastWon, param["combatId"].toInt()));

    // What beginStage stored under the name of the begin request, factors included, so nothing is
    // multiplied again here.
    const Value& awards = world.answer(begin);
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
    constexpr int ResetPrice = 6;
    Value stage = stageRecord(world, campaign, param["combatId"]);
    double price = 0;
    // The price depends on how often this stage was reset before: after two resets the row with a
    // buyCount of 3 counts.
    for (const Table::Row& cost : DataBase::table("s_cost").all("buyType", ResetPrice))
        if (cost["buyCount"] == stage["reset"].toInt() + 1) price = cost["cost"].toReal();
    if (!world.pay(ITEM_TYPE_INGOT, 0, price)) return TooFewIngots;
    // Tries go back to three, and the next reset looks up the next price.
    stage.set("count", 3).set("reset", stage["reset"].toInt() + 1);
    return {};
}

/// Sweeps are paid with tax orders, or an ingot each.
Value sweepStage(World& world, const Campaign& campaign, const Value& param) {
    constexpr int64_t TaxOrder = 13;
    int64_t count = param["wipeCount"].toInt();
    Value stage = stageRecord(world, campaign, param["combatId"]);
    if (count < 1 || count > 10) return WrongParameter;
    if (stage["result"] != 3) return NeedsThreeStars;
    if (campaign.powerFactor > 1 && stage["count"].toInt(3) < count) return NoTriesLeft;
    double price = static_cast<double>(count);
    // Orders are used only when they cover all the sweeps, and the two are never mixed: ten sweeps
    // with nine orders cost ten ingots.
    bool payWithOrders = world.has(ITEM_TYPE_PROP, TaxOrder) >= price;
    if (!payWithOrders && world.has(ITEM_TYPE_INGOT) < price) return TooFewIngots;
    int64_t power = stagePower(campaign, param["combatId"]) * count;
    // The last of the checks. Nothing has been taken up to here, so a refusal costs nothing.
    if (world.lord()["power"].toInt() < power) return NoPower;
    // All the power at once, without the two shares of a fight.
    spendPower(world, campaign, param["combatId"], power);
    if (&campaign != &Purgatory)
        world.count(&campaign == &Elite ? Deeds::EliteStage : Deeds::ChapterStage, price);
    world.pay(payWithOrders ? ITEM_TYPE_PROP : ITEM_TYPE_INGOT, payWithOrders ? TaxOrder : 0, price);
    if (campaign.powerFactor > 1) stage.set("count", stage["count"].toInt(3) - count);

    constexpr int64_t Pill = 2;
    // The local variable hides the function of the same name from here on, even in its own
    // initializer, so the function needs the leading colons.
    Table::Row row = ::row("s_combat", param["combatId"]);
    Value drops = Value::list(), gifts = Value::list(), souls = Value::list();
    // One entry for each sweep in all three lists, with an empty list of gifts and a 0 where no
    // souls came, so that they stay equally long. Drops are left to luck, since a stage with three
    // stars has had its first victory.
    for (int64_t i = 0; i < count; ++i) {
        drops.push(drawDrops(world, campaign, row, false));
        gifts.push(Value::list());
        souls.push(drawSouls(world, campaign, row, false));
        giveDrops(world, drops[static_cast<size_t>(i)]);
        if (int64_t heroId = souls[static_cast<size_t>(i)].toInt()) world.give(ITEM_TYPE_YUANSHEN, heroId, 1);
    }
    int64_t exp = row["expAward"].toInt() * campaign.powerFactor;
    // Five elite sweeps bring ten pills. No heroes are named in a sweep, so none gain experience.
    world.give(ITEM_TYPE_PROP, Pill, price * campaign.powerFactor);
    world.give(ITEM_TYPE_COIN, 0, coinsOf(campaign, row) * price);
    world.giveExp(exp * count);
    // The answer tells coins, experience and pills for a single sweep, while the world was given
    // those of all of them.
    return Value::record({{"coinAward", coinsOf(campaign, row)},
                          {"expAward", exp},
                          {"items", drops},
                          {"gifts", gifts},
                          {"heros", souls},
                          {"expItems", Value::list({Value::list({Pill, campaign.powerFactor})})}});
}

Value openStageChest(World& world, const Value& param) {
    // Types count from 1, so place 0 is only a filler. The columns below follow the same order and
    // have to be changed together with this.
    constexpr std::array<const Campaign*, 4> Campaigns = {nullptr, &Chapter, &Elite, &Purgatory};
    int64_t type = param["type"].toInt();
    if (type < 1 || type > 3) return WrongParameter;
    Value stage = stageRecord(world, *Campaigns[static_cast<size_t>(type)], param["id"]);
    if (stage["result"] != 3) return NeedsThreeStars;
    // The mark lies in the campaign's own record of the stage, so the same stage has one chest in
    // each campaign.
    if (stage["pass"] == 1) return TakenAlready;
    stage.set("pass", 1);
    constexpr std::array<const char*, 4> Columns = {"", "passAward", "elitePassAward", "purgatoryPassAward"};
    const Value& awards = row("s_combat", param["id"])[Columns[static_cast<size_t>(type)]];
    Value answer = Value::record({{"awards", Value::parse(awards.toText())}});
    world.giveAll(answer["awards"]);
    return answer;
}

/// Trials and drills tell what is left of today's victories in lists of their own.
Value beginTrial(World& world, const char* table, const Value& id) {
    // The two tables name their id column differently. The name is made a std::string so that its
    // text is compared and not its address.
    Table::Row trial =
        DataBase::table(table).first(std::string(table) == "s_trial" ? "trialId" : "groundId", id);
    if (!trial) return WrongParameter;
    int64_t power = trial["powerCost"].toInt();
    if (world.lord()["power"].toInt() < power) return NoPower;
    // giveVictory takes the rest, after a victory only.
    world.payPower(firstShare(power));
    return {};
}

/// Two things among those that the trial shows.
Value beginElement(World& world, const Value& param) {
    if (Value refusal = beginTrial(world, "s_trial", param["trialId"])) return refusal;
    Table::Row trial = row("s_trial", param["trialId"]);
    Value shown = Value::parse(trial["dropDescrib"].toText()), items = Value::list();
    // Both draws are from the whole list, so the same thing can come twice, each time one or two
    // of it. An empty list gives no items.
    for (int i = 0; i < 2 && shown.size() > 0; ++i) {
        const Value& thing = shown[world.random() % shown.size()];
        items.push(Value::list({thing[0], thing[1], 1 + world.random() % 2}));
    }
    // Kept for endElement, which gives what is stored here.
    return world.answer("beginBagua") = Value::record({{"coinAward", 0},
                                                       {"expAward", trial["exp"]},
                                                       {"heroExpAward", trial["heroExp"]},
                                                       {"items", items}});
}

// The common end of trials and drills. The awards must hold heroExpAward, expAward and items; a
// trial has them stored since its beginning, a drill makes them from its score.
void giveVictory(World& world, const Table::Row& trial, const Value& heroIds, const Value& awards) {
    int64_t power = trial["powerCost"].toInt();
    world.payPower(power - firstShare(power));
    shareHeroExp(world, heroIds, awards["heroExpAward"].toInt());
    world.giveExp(awards["expAward"].toInt());
    world.giveAll(awards["items"]);
}

Value endElement(World& world, const Value& param) {
    Table::Row trial = row("s_trial", param["trialId"]);
    if (param["star"].toInt() <= 0) return {};
    // Trial types count from 1 and the list of counts from 0, so type 3 uses the third count, at
    // index 2.
    auto element = static_cast<size_t>(trial["trialType"].toInt() - 1);
    Value counts = world.answer("getBaguaData")["count"];
    // The tries left are looked at here and not at the beginning, before the victory is counted or
    // paid.
    if (counts[element].toInt() <= 0) return NoTriesLeft;
    counts.setItem(element, counts[element].toInt() - 1);
    world.count(Deeds::ElementTrial);
    // The heroes are passed on as they come, whereas endDrill gets them as text.
    giveVictory(world, trial, param["heros"], world.answer("beginBagua"));
    return {};
}

Value endDrill(World& world, const Value& param) {
    constexpr int Beauties = 2;
    Table::Row ground = DataBase::table("s_ground").first("groundId", param["groundId"]);
    // Each sort of ground has its own number of tries left.
    const char* count = ground["groundType"] == Beauties ? "beautyCnt" : "woodCnt";
    Value& grounds = world.answer("getGround");
    if (grounds[count].toInt() <= 0) return NoTriesLeft;
    grounds.set(count, grounds[count].toInt() - 1);
    world.count(Deeds::Drill);
    // Each point of the score brings 50 coins, and each full 50 points one of prop 2: a score of
    // 120 gives 6000 coins and two of the prop.
    Value items = Value::list({Value::list({ITEM_TYPE_COIN, 0, param["score"].toInt() * 50})});
    items.push(Value::list({ITEM_TYPE_PROP, 2, param["score"].toInt() / 50}));
    Value awards = Value::record({{"expAward", ground["lordExp"]}, {"heroExpAward", ground["heroExp"]}});
    // The items are set on the awards themselves, so the answer below tells them too.
    giveVictory(world, ground, Value::parse(param["heros"].toText()), awards.set("items", items));
    return awards;
}

// endFloor leads from ToFight to ToOpen, and openFloorBox on to ToFight of the next floor, or to
// Cleared after the last. resetTower starts again at floor 1.
enum TowerStatus : int { ToFight = 2, ToOpen = 3, Cleared = 4 };

/// A guard for each floor, made of the floor's number.
Value guardFloor(World&, const Value& param) {
    int64_t floor = param["towerId"].toInt();
    Value guards = Value::list();
    // Floor 7 gets heroes 2, 4, 6 and 10 at places 1, 2, 3 and 5, all of level 27.
    for (int64_t slot : {1, 2, 3, 5})
        guards.push(Value::record({{"heroId", slot * 2},
                                   {"level", 20 + floor},
                                   {"star", 1},
                                   {"hp", 4294967295},
                                   {"position", slot}}));
    return Value::record({{"towerId", floor}, {"evilName", "守将"}, {"evilLevel", 30}, {"heros", guards}});
}

Value endFloor(World& world, const Value& param) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["towerId"] != param["towerId"] || tower["status"] != ToFight) return WrongParameter;
    // After a defeat the status stays ToFight, so the floor can be tried again.
    if (param["star"].toInt() > 0) {
        tower.set("status", ToOpen);
        world.count(Deeds::TowerFloor);
        Value& notes = world.notes();
        // The highest floor ever won, which resetting the tower does not lower.
        notes.set("towerFloor", std::max(notes["towerFloor"].toInt(), param["towerId"].toInt()));
    }
    world.answer("towerRecord").set("fight", 1);
    world.answer("towerHero").set("heros", Value::parse(param["heros"].toText()));
    return {};
}

Value openFloorBox(World& world, const Value& param) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["towerId"] != param["towerId"] || tower["status"] != ToOpen) return WrongParameter;
    constexpr int Top = 15;
    int64_t next = param["towerId"].toInt() + 1;
    // The box of floor 15 makes next 16: the tower stays at 15 and is cleared, while the box still
    // tells 16.
    tower.set("towerId", std::min<int64_t>(next, Top)).set("status", next > Top ? Cleared : ToFight);
    // A copy, so that the floor set on it does not end up in the stored answer.
    Value box = world.answer("boxTower").copy().set("towerId", next);
    // What the floor's sheet promises.
    auto gain = TowerDM::getData(static_cast<int>(param["towerId"].toInt()),
                                 static_cast<int>(world.lord()["level"].toInt()));
    // Goes by the floor in the request, the one just won; the tower itself already stands at the
    // next.
    findEntry(box["awards"], "type", ITEM_TYPE_COIN).set("count", gain.coin);
    findEntry(box["awards"], "type", ITEM_TYPE_TOWER_COIN).set("count", gain.currency);
    world.giveAll(box["awards"]);
    return box;
}

Value resetTower(World& world, const Value&) {
    Value& tower = world.answer("getTowerInfo");
    if (tower["times"].toInt() <= 0) return NoTriesLeft;
    tower.set("times", tower["times"].toInt() - 1).set("towerId", 1).set("status", ToFight);
    return {};
}

Value endManor(World& world, const Value& param) {
    if (param["star"].toInt() <= 0) return {};
    Value manors = world.answer("getManors")["manors"];
    // Manors are won in order and once each: with three in the list only number 4 is accepted.
    if (param["manorId"] != manors.size() + 1) return WrongParameter;
    manors.push(Value::record({{"manorId", param["manorId"]}}));
    Value awards =
        Value::parse(DataBase::table("s_manor").first("manorId", param["manorId"])["passAward"].toText());
    world.giveAll(awards);
    return Value::record({{"passAwards", awards}});
}

/// One of the things that can happen there, each as often as the table says.
Value drawEvent(World& world, const Value& manorId) {
    std::vector<Table::Row> events = DataBase::table("s_patrol").all("groupId", manorId);
    int64_t all = 0;
    for (const Table::Row& event : events) all += event["prob"].toInt();
    // A number below the sum of all weights, from which the weights are taken one by one until it
    // falls below zero. With 50, 30 and 20 a 60 becomes 10 and then -20, so the second event is
    // drawn. A weight of 0 is never drawn, and without any rows the result is 0.
    int64_t drawn = all > 0 ? static_cast<int64_t>(world.random()) % all : 0;
    for (const Table::Row& event : events)
        if ((drawn -= event["prob"].toInt()) < 0) return event["patrolId"];
    return 0;
}

// Hours in one period. Sending and paying a patrol both reckon with it, so the number of events
// and the waiting time change together.
constexpr int64_t PatrolHours = 4;

Value sendPatrol(World& world, const Value& param) {
    constexpr int EachHour = 2;
    int64_t period = std::clamp<int64_t>(param["patrolPeriod"].toInt(), 1, 3);
    Value manor = findEntry(world.answer("getManors")["manors"], "manorId", param["manorId"]),
          history = Value::list();
    if (!manor || !world.hero(param["heroId"])) return WrongParameter;
    // A manor has one patrol at a time, which stays until payPatrol clears it, even when its time
    // is over.
    if (manor["patrol"]) return PatrolNotOver;
    // Two events for each hour, all drawn at once: a period of 2 is eight hours and 16 events.
    for (int64_t i = period * PatrolHours * EachHour; i > 0; --i)
        history.push(Value::list({drawEvent(world, param["manorId"])}));
    // The spelling of "histroty" has to stay the same here, in tellPatrol and in payPatrol, or the
    // events are not found.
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
    // The clock counts in seconds: a period of 2 is over 28800 seconds after it began.
    if (Clock::now() < patrol["begin"].toInt() + hours * 3600) return PatrolNotOver;
    for (const Value& entry : patrol["histroty"].items()) {
        Table::Row event = DataBase::table("s_patrol").first("patrolId", entry[0]);
        awards.push(Value::list({event["type"], event["awardId"], event["count"]}));
    }
    // Frees the manor and keeps the patrol from being paid twice. The hours and events were read
    // before, as nothing of the patrol is left after this.
    manor.set("patrol", {});
    world.count(Deeds::PatrolHour, static_cast<double>(hours));
    world.giveAll(awards);
    return Value::record({{"awards", awards}, {"triggerId", 0}});
}

} // namespace

const std::map<std::string_view, Rule>& fightRules() {
    // An end rule is given the name of its begin request, because the spoils are stored under that
    // name.
    static const std::map<std::string_view, Rule> rules = {
        {"beginCombat", [](World& w, const Value& p) { return beginStage(w, Chapter, "beginCombat", p); }},
        {"endCombat", [](World& w, const Value& p) { return endStage(w, Chapter, "beginCombat", p); }},
        {"wipeCombat", [](World& w, const Value& p) { return sweepStage(w, Chapter, p); }},
        {"getCombatAward", openStageChest},
        {"beginElite", [](World& w, const Value& p) { return beginStage(w, Elite, "beginElite", p); }},
        {"endElite", [](World& w, const Value& p) { return endStage(w, Elite, "beginElite", p); }},
        {"wipeElite", [](World& w, const Value& p) { return sweepStage(w, Elite, p); }},
        {"resetElite", [](World& w, const Value& p) { return resetStage(w, Elite, p); }},
        {"beginPurgatory",
         [](World& w, const Value& p) { return beginStage(w, Purgatory, "beginPurgatory", p); }},
        {"endPurgatory", [](World& w, const Value& p) { return endStage(w, Purgatory, "beginPurgatory", p); }},
        {"wipePurgatory", [](World& w, const Value& p) { return sweepStage(w, Purgatory, p); }},
        {"resetPurgatory", [](World& w, const Value& p) { return resetStage(w, Purgatory, p); }},

        {"beginBagua", beginElement},
        {"endBagua", endElement},
        {"beginGround", [](World& w, const Value& p) { return beginTrial(w, "s_ground", p["groundId"]); }},
        {"endGround", endDrill},
        {"battleTower", guardFloor},
        {"endTower", endFloor},
        {"boxTower", openFloorBox},
        {"resetTower", resetTower},
        {"endManor", endManor},
        {"manorPatrol", sendPatrol},
        {"getPatrol", tellPatrol},
        {"patrolAward", payPatrol},
    };
    return rules;
}
