#include "server/rules/Days.h"

#include "engine/world/Clock.h"
#include "gamedata/CostDM.h"
#include "gamedata/ServerActivityDM.h"
#include "player/tasks/GetDayActive.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Mails.h"
#include "server/rules/events/Events.h"
#include "server/rules/fights/ArenaRules.h"
#include "server/rules/gangs/GangLife.h"
#include "server/rules/gangs/OwnGang.h"
#include "server/rules/mines/MineRules.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// As the client counts: from the cap on the time to the next point stands still.
void growBack(Value lord, std::string_view points, std::string_view time, int64_t cycle, int64_t cap,
              int64_t seconds) {
    int64_t have = lord[points].toInt(), left = lord[time].toInt(cycle);
    if (have >= cap) return void(lord.set(time, cycle));
    for (left -= seconds; left <= 0 && have < cap; left += cycle) ++have;
    lord.set(points, have).set(time, have < cap ? left : cycle);
}

/// Fields that count down: in each entry of an answer's list or, without one, in the answer itself.
struct Wait {
    const char *answer, *list, *field;
    int64_t unitsASecond = 1;
};
constexpr Wait Waits[] = {
    {"getLotteryInfo", "lotteryInfo", "cdt"},        {"triggerList", "triggerList", "disappear"},
    {"getMyTreasures", "treasures", "remainTime"},   {"getMyTreasures", "treasures", "noDispatchTime"},
    {"getMyTreasures", "treasures", "cdTime"},       {"getPartyCapture", nullptr, "time"},
    {"getActivityInfo", "activity", "remain", 1000}, {"getActivityInfo", "activityExtend", "remain", 1000},
};

void countDown(Value record, const Wait& wait, int64_t seconds) {
    constexpr int64_t Stays = -1;
    if (int64_t left = record[wait.field].toInt(Stays); left != Stays)
        record.set(wait.field, std::max<int64_t>(0, left - seconds * wait.unitsASecond));
}

void growPoints(World& world, int64_t seconds) {
    constexpr int64_t PowerCycle = 360, SkillCycle = 300, VigorCycle = 1800, MostVigor = 24;
    Value& lord = world.lord();
    int64_t mostPower = DataBase::table("s_lord_level").byId(lord["level"])["maxPower"].toInt();
    growBack(lord, "power", "powerTime", PowerCycle, mostPower, seconds);
    growBack(lord, "skillPt", "skillTime", SkillCycle, privilege(world, "skillPointLimit"), seconds);
    growBack(lord, "vigor", "vigorTime", VigorCycle, MostVigor, seconds);
}

void shortenWaits(World& world, int64_t seconds) {
    for (const Wait& wait : Waits) {
        Value& answer = world.answer(wait.answer);
        if (wait.list)
            for (const Value& entry : answer[wait.list].items()) countDown(entry, wait, seconds);
        else
            countDown(answer, wait, seconds);
    }
}

void renewPurchases(World& world) {
    Value offers = Value::list();
    for (int type : {1, 2, 3}) offers.push(Value::record({{"type", type}, {"buyCount", 1}}));
    world.answer("getIngotBuyInfo").set("ingotBuyInfo", offers);
    limitPurchases(world);
}

void renewGoals(World& world) {
    // Nobody can pay here, so no month is paid for.
    constexpr int PaidMonth = 12;
    Value goals = Value::list();
    for (const Table::Row& goal : DataBase::table("s_active").all()) {
        if (goal["activeType"] == PaidMonth) continue;
        bool orders = goal["activeType"] == TYPE_ZHENGSHOULING && privilege(world, "zhengshouling") > 0;
        goals.push(Value::record({{"activeId", goal["activeId"]}, {"status", orders ? 1 : 0}}));
    }
    world.answer("getDayActive").set("dayActives", goals);
}

void renewFights(World& world) {
    for (const auto& [name, list] :
         {std::pair("getElites", "elites"), std::pair("getPurgatories", "purgatories")})
        for (Value stage : world.answer(name)[list].items()) stage.set("count", 3).set("reset", 0);
    world.answer("getGround").set("woodCnt", 2).set("beautyCnt", 2);
    world.answer("getBaguaData").set("count", Value::list({3, 3, 3, 3, 3}));
    world.answer("getTowerInfo").set("times", privilege(world, "towerLimit"));
    world.answer("towerRecord").set("fight", 0);
    world.answer("ringInfo").set("count", 2);
    world.answer("getMyTreasures").set("findCount", 0);
    world.answer("getRaidData").set("times", 2);
    world.answer("getBuff", Value::record({{"type", 1}})).set("free", 2).set("refreshCount", 0);
}

void renewCompany(World& world, int64_t days) {
    world.answer("fameRankTop")
        .set("praiseCount", privilege(world, "praise"))
        .set("myPraise", Value::list({0, 0}));
    world.notes().set("lenders", Value::list());
    OwnGang::renewDay(world);
    // Each day takes its third along. Companions' own days begin when they come.
    if (Value self = OwnGang::self(world))
        self.set("threeActive", self["threeActive"].toInt() * std::max<int64_t>(0, 3 - days) / 3);
}

constexpr int64_t PayHour = 21 * Calendar::Hour;

/// At nine in the evening each rank is paid, by mail.
void payArena(World& world, int64_t evenings) {
    constexpr int64_t OpensAt = 15, Most = 7;
    if (world.lord()["level"].toInt() < OpensAt) return;
    int64_t last = Calendar::midnight(Clock::now() - PayHour) + PayHour;
    for (evenings = std::min(evenings, Most); evenings > 0; --evenings) {
        int64_t evening = last - (evenings - 1) * Calendar::Day;
        if (hasBots(world)) defendRank(world, evening);
        Value rank = world.answer("getJJC")["rank"];
        for (const Table::Row& award : DataBase::table("s_arena_award").all())
            if (award["rankBegin"].toInt() <= rank.toInt() && rank.toInt() <= award["rankEnd"].toInt())
                sendMail(world, MailKind::ArenaPaid, Value::parse(award["awards"].toText()),
                         Value::list({rank}))
                    .set("time", Calendar::date(evening));
    }
}

/// A new month has a board of its own, and so has the drills' new week.
void turnCalendar(World& world, int64_t days) {
    constexpr int64_t LongestMonth = 31;
    Value& board = world.answer("getSign");
    int64_t now = Clock::now();
    int month = Clock::date(now).month;
    if (board["month"] != month || days > LongestMonth)
        board.set("month", month).set("record", 0).set("doubling", 0);
    if (days > Calendar::daysBetween(Calendar::monday(now), now)) world.notes().set("drills", {});
}

/// Events that count the days on which somebody came, or that went by.
void countDays(World& world, int64_t days) {
    raise(world.answer("getSevenData"), "status", 1);
    Value festival =
        findEntry(world.answer("getActivityInfo")["activityExtend"], "festivalId", ACTIVITY_ID_LOGINS);
    if (festival) raise(festival, "finish", 1);
    Value& savings = world.answer("getCornucopiaData");
    if (savings["status"].toInt() == 0) return;
    raise(savings, "loginStatus", 1);
    raise(savings, "activityDay", static_cast<double>(days));
}

/// The clock was set back: what began in days that are yet to come begins now.
void turnBack(World& world, int64_t now) {
    auto begin = [now](Value record, const char* field) {
        if (record[field].toInt() > now) record.set(field, now);
    };
    for (const char* moment : {"gangLeft", "bossFought"}) begin(world.notes(), moment);
    begin(world.notes()["application"], "time");
    for (const Value& manor : world.answer("getManors")["manors"].items()) begin(manor["patrol"], "begin");
    for (const Value& slot : world.answer("partyLordHero")["partyLordHero"].items()) begin(slot, "since");
    for (const Value& member : OwnGang::record(world)["lordList"].items()) begin(member, "seen");
}

} // namespace

void passTime(World& world, int64_t now) {
    int64_t seen = world.notes()["seen"].toInt(now), seconds = std::max<int64_t>(0, now - seen);
    world.notes().set("seen", now);
    if (now < seen) turnBack(world, now);
    if (world.notes()["born"] && !hasBots(world)) addBots(world);
    if (world.notes()["born"]) Events::restore(world);
    if (seconds == 0) return;
    constexpr int64_t LongestTale = 60 * Calendar::Day; // What companions did before has no trace left.
    growPoints(world, seconds);
    shortenWaits(world, seconds);
    passGangTime(world, std::max(seen, now - LongestTale), now);
    // Companions who were called there stand by the lord also while he is away.
    endMines(world);
    payArena(world, Calendar::daysBetween(seen - PayHour, now - PayHour));
    removeEntries(world.answer("triggerList")["triggerList"],
                  [](const Value& encounter) { return encounter["disappear"] == 0; });
    int64_t days = Calendar::daysBetween(seen, now);
    if (days > 0) beginDay(world, days);
}

void limitPurchases(World& world) {
    const int64_t limits[] = {privilege(world, "buyCoinLimit"), privilege(world, "buyPowerLimit"),
                              CostDM::priced(COST_TYPE_BUY_SKILL_POINT)};
    for (Value offer : world.answer("getIngotBuyInfo")["ingotBuyInfo"].items())
        offer.set("times", limits[offer["type"].toInt() - 1] + 1 - offer["buyCount"].toInt());
}

void beginDay(World& world, int64_t days) {
    for (Value draw : world.answer("getLotteryInfo")["lotteryInfo"].items())
        if (draw["type"] == 1) draw.set("freeTimes", draw["kind"] == 1 ? 5 : 1);
    Events::turnDay(world);
    renewPurchases(world);
    renewGoals(world);
    renewFights(world);
    renewCompany(world, days);
    turnCalendar(world, days);
    countDays(world, days);
}
