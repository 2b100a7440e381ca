#include "server/rules/gangs/BossRules.h"

#include "engine/services/Nth.h"
#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "gamedata/items/BagKind.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Mails.h"
#include "server/rules/gangs/BossRankRules.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

enum Status : int { Asleep = 1, Called = 2, Locked = 3 };
constexpr int64_t FullBar = 100, CoolDown = 60;
constexpr int64_t FirstHp = 200000; ///< of the first boss; each later one has twice as much

Value boss(World& world, const Value& bossId) {
    return findEntry(world.answer("getCaptureBoss")["data"], "bossId", bossId);
}

Value calledBoss(World& world) {
    return findEntry(world.answer("getCaptureBoss")["data"], "status", Called);
}

int64_t hpLeft(const Value& boss) {
    return boss["totalHp"].toInt() - boss["hp"].toInt();
}

/// Only one at a time; a companion takes a minute or two. Who asks has left his own fight, in whatever way.
bool isBusy(World& world, const Value& boss) {
    return boss["lordId"].toInt() != 0 && boss["lordId"] != world.lord()["lordId"] &&
           (!boss["busyUntil"] || boss["busyUntil"].toInt() > Clock::now());
}

int64_t secondsToRest(World& world) {
    int64_t rested = world.notes()["bossFought"].toInt() + CoolDown;
    return std::max(world.answer("getCaptureBoss")["battleCD"].toInt(), rested - Clock::now());
}

/// The gang must have reached a level first.
bool isOpen(World& world, const Value& bossId) {
    int64_t needed = DataBase::table("s_party_monster").byId(bossId)["openLevel"].toInt();
    return !hasBots(world) || OwnGang::level(world) >= needed;
}

Value tellBosses(World& world, const Value&) {
    Value told = world.answer("getCaptureBoss").copy();
    told.set("battleCD", std::max<int64_t>(0, secondsToRest(world)));
    for (Value each : told["data"].items()) {
        if (!isBusy(world, each)) each.set("lordId", 0);
        if (!isOpen(world, each["bossId"])) each.set("status", Locked);
    }
    return told;
}

void call(World& world, Value called, int64_t time) {
    constexpr int64_t Minute = 60;
    int64_t stays = DataBase::table("s_party_monster").byId(called["bossId"])["disappear"].toInt() * Minute;
    called.set("status", Called).set("hp", 0).set("lordId", 0).set("calledAt", time);
    world.answer("getCaptureBoss").set("callBoss", 0).set("remainTime", 0).set("bossDisapper", stays);
    world.answer("getCaptureHeroList").set("data", Value::list());
    dismissHired(world, PARTY_BOSS_EMPLOY);
    world.answer("getCaptureBossAwardList").set("result", 0).set("data", Value::list());
    if (hasBots(world)) world.answer("getPartyBossRank") = Value::record({{"data", Value::list()}});
}

bool canCall(World& world, const Value& wanted) {
    return world.answer("getCaptureBoss")["callBoss"].toInt() >= FullBar && !calledBoss(world) && wanted &&
           findEntry(tellBosses(world, {})["data"], "bossId", wanted["bossId"])["status"] == Asleep;
}

Value callBoss(World& world, const Value& param) {
    Value wanted = boss(world, param["bossId"]);
    if (OwnGang::self(world)["official"].toInt() < OFFICIAL_ELDER) return NoRights;
    if (!canCall(world, wanted)) return result(0);
    call(world, wanted, Clock::now());
    return result(1);
}

Value beginBoss(World& world, const Value& param) {
    Value called = boss(world, param["bossId"]);
    const Value& fought = world.answer("getCaptureHeroList")["data"];
    for (const Value& heroId : param["heros"].items())
        if (heroId.toInt() != 0 && contains(fought, heroId)) return HeroFoughtBoss;
    if (called["status"] != Called || hpLeft(called) <= 0 || isBusy(world, called) || secondsToRest(world) > 0)
        return result(0);
    constexpr int64_t LongestFight = 600;
    called.set("lordId", world.lord()["lordId"]).set("busyUntil", Clock::now() + LongestFight);
    return Value::record({{"result", 1}, {"bossHp", hpLeft(called)}});
}

/// Nobody knows what is in them.
void setOutBoxes(World& world, const Value& bossId, std::mt19937& dice) {
    Value::List boxes;
    Value awards = Value::parse(DataBase::table("s_party_monster").byId(bossId)["bossAward"].toText());
    for (const Value& award : awards.items()) {
        Value box = Value::record({{"type", award[0]}, {"id", award[1]}, {"count", award[2]}});
        boxes.push_back(box.set("lordId", 0).set("nick", ""));
    }
    for (size_t left = boxes.size(); left > 1; --left) std::swap(boxes[left - 1], boxes[dice() % left]);
    world.answer("getCaptureBossAwardList") =
        Value::record({{"result", 1}, {"bossId", bossId}, {"data", Value::list(boxes)}});
}

/// All who fought are thanked by mail, the first of them best.
void thank(World& world, int64_t time) {
    constexpr int64_t Coins[] = {300, 200, 150, 100};
    const Value::List rows = world.answer("getPartyBossRank")["data"].items();
    for (size_t place = 0; place < rows.size(); ++place)
        if (rows[place]["lordId"] == world.lord()["lordId"])
            sendMail(world, MailKind::BossBeaten,
                     Value::list({Value::list(
                         {ITEM_TYPE_PARTY_COIN, 0, Coins[std::min(place, std::size(Coins) - 1)]})}))
                .set("time", Calendar::date(time));
}

void hurt(World& world, Value called, const Value& lord, const Value& lineup, int64_t damage, int64_t time,
          std::mt19937& dice) {
    damage = std::clamp<int64_t>(damage, 0, hpLeft(called));
    called.set("hp", called["hp"].toInt() + damage);
    writeHurt(world, lord, lineup, damage);
    if (hpLeft(called) > 0) return;
    called.set("status", Asleep).set("lordId", 0);
    world.answer("getCaptureBoss").set("bossDisapper", 0);
    setOutBoxes(world, called["bossId"], dice);
    writeSpeed(world, called, time);
    thank(world, time);
}

/// Those who fought, slot by slot; a hired one by minus his number.
Value fighters(World& world, const Value& heroIds) {
    Value hired = world.notes()["hired"][std::to_string(PARTY_BOSS_EMPLOY)]["hero"], lineup = Value::list();
    int64_t slot = 0;
    for (const Value& heroId : heroIds.items()) {
        ++slot;
        Value hero = heroId.toInt() < 0 ? hired : world.hero(heroId);
        if (hero) lineup.push(hero.copy().set("position", slot));
    }
    return lineup;
}

/// Whoever has fought a boss can't do so again. The more he did, the more it pays.
Value endBoss(World& world, const Value& param) {
    constexpr double Coins = 100000, GangCoins = 100;
    Value called = boss(world, param["bossId"]);
    if (called["status"] != Called || called["lordId"] != world.lord()["lordId"]) return BossNotCalled;
    called.set("lordId", 0);
    Value fought = world.answer("getCaptureHeroList")["data"];
    for (const Value& heroId : param["heros"].items())
        if (heroId != 0) fought.push(heroId);
    int64_t damage = hpLeft(called) - std::clamp<int64_t>(param["bossHp"].toInt(), 0, hpLeft(called));
    double share = static_cast<double>(damage) / static_cast<double>(called["totalHp"].toInt(1));
    std::mt19937 dice(world.random());
    hurt(world, called, OwnGang::asMember(world, 0), fighters(world, param["heros"]), damage, Clock::now(),
         dice);
    world.notes().set("bossFought", Clock::now());
    Value awards = Value::list({Value::list({ITEM_TYPE_COIN, 0, 1000 + std::floor(Coins * share)}),
                                Value::list({ITEM_TYPE_PARTY_COIN, 0, 5 + std::floor(GangCoins * share)})});
    world.giveAll(awards);
    return Value::record({{"awardList", awards}});
}

/// Who came later has no share.
bool hasShare(World& world) {
    Value fallen = boss(world, world.answer("getCaptureBossAwardList")["bossId"]);
    return world.notes()["gangSince"].toInt() <= fallen["calledAt"].toInt(INT64_MAX);
}

Value tellPrizes(World& world, const Value&) {
    return hasShare(world) ? Value() : result(0);
}

Value takePrize(World& world, const Value& param) {
    Value boxes = world.answer("getCaptureBossAwardList")["data"], box = nth(boxes, param["index"].toInt());
    const Value& lord = world.lord();
    if (!box || !hasShare(world)) return NoShareInBoss;
    if (findEntry(boxes, "lordId", lord["lordId"])) return OnePrizeEach;
    if (box["lordId"] != 0) return PrizeTaken;
    box.set("lordId", lord["lordId"]).set("nick", lord["nick"]);
    Value award = Value::list({box["type"], box["id"], box["count"]});
    world.giveAll(Value::list({award}));
    return Value::record({{"awardList", Value::list({award})}});
}

/// A player who has a say may call it himself first.
void callAsOfficer(World& world, const Value& member, int64_t time) {
    constexpr int64_t LeftToPlayer = Calendar::Day / 2;
    if (member["official"].toInt() < OFFICIAL_ELDER) return;
    bool playerMay = OwnGang::self(world)["official"].toInt() >= OFFICIAL_ELDER;
    int64_t remains = world.answer("getCaptureBoss")["remainTime"].toInt();
    if (playerMay && remains >= Calendar::Day - LeftToPlayer) return;
    if (Value first = boss(world, FirstBoss); canCall(world, first)) call(world, first, time);
}

void strike(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr int64_t ShortFight = 60;
    Value called = calledBoss(world);
    bool playerFights = called["lordId"] == world.lord()["lordId"] && called["busyUntil"].toInt() > time;
    if (!called || playerFights) return;
    Lords::Lord lord = Lords::find(member["lordId"]);
    hurt(world, called, member, Lords::lineup(lord), companionsDamage(lord.level, 50 + dice() % 101), time,
         dice);
    if (called["status"] == Called)
        called.set("lordId", lord.id).set("busyUntil", time + ShortFight + dice() % ShortFight);
}

/// One of the boxes that the last beaten boss has left, if nobody was faster.
void choosePrize(World& world, const Value& member, std::mt19937& dice) {
    Value prizes = world.answer("getCaptureBossAwardList"), boxes = prizes["data"];
    bool shares = member["since"].toInt() <= boss(world, prizes["bossId"])["calledAt"].toInt();
    if (prizes["result"] != 1 || !shares || findEntry(boxes, "lordId", member["lordId"])) return;
    if (Value box = boxes[dice() % std::max<size_t>(1, boxes.size())]; box["lordId"] == 0)
        box.set("lordId", member["lordId"]).set("nick", member["lordName"]);
}

} // namespace

RuleTable bossRules() {
    return {
        {"getCaptureBoss", tellBosses},
        {"callCaptureBoss", callBoss, {"bossId"}},
        {"beginCaptureBoss", beginBoss, {"bossId", {"heros", Needed::List}}},
        {"endCaptureBoss", endBoss, {"bossId", "bossHp", {"heros", Needed::List}}},
        {"getCaptureBossAwardList", tellPrizes},
        {"getCaptureBossAward", takePrize, {"index"}},
    };
}

int64_t companionsDamage(int64_t level, int64_t luckInPercent) {
    constexpr int64_t LevelsForAll = 1200;
    return FirstHp * level / LevelsForAll * luckInPercent / 100;
}

Value sleepingBosses() {
    constexpr int BossRow = 2;
    Value bosses = Value::list();
    int64_t hp = FirstHp;
    for (const Table::Row& row : DataBase::table("s_party_monster").all("type", BossRow)) {
        Value boss = Value::record({{"bossId", row["captureId"]}, {"hp", 0}, {"totalHp", hp}, {"lordId", 0}});
        bosses.push(boss.set("status", row["captureId"] == FirstBoss ? Asleep : Locked).set("count", 0));
        hp *= 2;
    }
    return Value::record({{"data", bosses}, {"remainTime", 0}, {"bossDisapper", 0}, {"battleCD", 0}})
        .set("callBoss", 0);
}

void fillBossBar(World& world) {
    constexpr int64_t EachThief = 5;
    Value& bosses = world.answer("getCaptureBoss");
    int64_t before = bosses["callBoss"].toInt(), now = std::min(FullBar, before + EachThief);
    bosses.set("callBoss", now);
    // It lasts a day, but only once there is a boss to call.
    if (before < FullBar && now == FullBar && isOpen(world, FirstBoss)) bosses.set("remainTime", Calendar::Day);
}

void visitBoss(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    callAsOfficer(world, member, time);
    strike(world, member, time, dice);
    choosePrize(world, member, dice);
}

void passBossTime(World& world, int64_t seconds) {
    Value& bosses = world.answer("getCaptureBoss");
    auto runsOut = [&bosses, seconds](const char* wait) {
        int64_t left = bosses[wait].toInt();
        if (left > 0) bosses.set(wait, std::max<int64_t>(0, left - seconds));
        return left > 0 && left <= seconds;
    };
    runsOut("battleCD");
    if (runsOut("remainTime")) bosses.set("callBoss", 0);
    if (!runsOut("bossDisapper")) return;
    Value called = calledBoss(world);
    if (!called) return;
    // A fight that outlasts his stay still counts.
    if (called["lordId"] == world.lord()["lordId"] && called["busyUntil"].toInt() > Clock::now())
        bosses.set("bossDisapper", 1);
    else
        called.set("status", Asleep).set("hp", 0).set("lordId", 0);
}
