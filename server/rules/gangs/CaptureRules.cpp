#include "server/rules/gangs/CaptureRules.h"

#include "engine/world/Clock.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

constexpr size_t Bands = 3;
enum State : int { Open = 0, Beaten = 2 };

Value thieves() {
    static const Value row = DataBase::table("s_party_monster").byId(101).record();
    return row;
}

/// One that is over, such as when companions beat the last thieves during the lord's fight, is as the world's
/// answer has it. What was noted about one of them doesn't count: it would for all that end like this later.
Value capture(World& world, const Value& id) {
    Value known = findEntry(world.notes()["captures"], "captureId", id);
    return known ? known : world.answer("getPartyCapture").copy().set("fights", {});
}

int64_t timeLeft(const Value& capture) {
    return capture["ends"] ? std::max<int64_t>(0, capture["ends"].toInt() - Clock::now())
                           : capture["time"].toInt();
}

bool hasFought(const Value& capture, const Value& lordId) {
    return bool(findEntry(capture["fights"], "lordId", lordId));
}

/// Beaten thieves fill the bar that calls a boss.
void writeFight(World& world, Value capture, size_t band, Value fighter, bool won) {
    listIn(capture, "fights").push(fighter.set("result", won ? 1 : 0));
    if (!won) return;
    Value states = capture["status"];
    states.setItem(band, Beaten);
    fillBossBar(world);
    if (std::ranges::count(states.items(), Value(Beaten)) < std::ptrdiff_t(Bands)) return;
    if (capture["lordId"] == world.lord()["lordId"]) world.lord().set("captureId", 0);
    removeEntry(world.notes()["captures"], "captureId", capture["captureId"]);
}

Value tellCapture(World& world, const Value& param) {
    Value told = capture(world, param["captureId"]).copy();
    return told.set("time", timeLeft(told));
}

Value tellFights(World& world, const Value& param) {
    Value known = findEntry(world.notes()["captures"], "captureId", param["captureId"]);
    if (!known) return {};
    return Value::record({{"data", known["fights"] ? known["fights"] : Value::list()}});
}

Value beginBand(World& world, const Value& param) {
    Value fought = capture(world, param["captureId"]);
    auto band = static_cast<size_t>(param["captureIndex"].toInt() - 1);
    if (band >= Bands || fought["status"][band] != Open || timeLeft(fought) == 0 ||
        hasFought(fought, world.lord()["lordId"]))
        return result(2);
    if (world.lord()["vigor"].toInt() <= 0) return NoVigor;
    world.lord().set("vigor", world.lord()["vigor"].toInt() - 1);
    return result(1);
}

/// A fight that outlasted the thieves still counts.
Value endBand(World& world, const Value& param) {
    Value fought = capture(world, param["captureId"]);
    auto band = static_cast<size_t>(param["captureIndex"].toInt() - 1);
    if (band >= Bands || hasFought(fought, world.lord()["lordId"])) return CaptureOver;
    bool won = param["star"].toInt() > 0;
    writeFight(world, fought, band, OwnGang::asMember(world, 0), won);
    if (!won) return result(0);
    Value awards = Value::parse(thieves()["passAward"].toText());
    world.giveAll(awards);
    return Value::record(
        {{"result", 1}, {"callBoss", world.answer("getCaptureBoss")["callBoss"]}, {"awardList", awards}});
}

} // namespace

RuleTable captureRules() {
    return {
        {"getPartyCapture", tellCapture, {"captureId"}},
        {"getPartyCaptureRecord", tellFights, {"captureId"}},
        {"beginPartyCapture", beginBand, {"captureId", {"captureIndex", 1, Bands}}},
        {"endPartyCapture", endBand, {"captureId", {"captureIndex", 1, Bands}, "star"}},
    };
}

int64_t robGrain(World& world, const Value& lordId, int64_t time) {
    constexpr int64_t Minute = 60;
    int64_t id = nextNumber(world, "captureCount");
    listIn(world.notes(), "captures")
        .push(Value::record({{"captureId", id},
                             {"lordId", lordId},
                             {"ends", time + thieves()["disappear"].toInt() * Minute},
                             {"status", Value::list({Open, Open, Open})}}));
    return id;
}

void callToCapture(World& world, const Value& captureId) {
    if (Value called = findEntry(world.notes()["captures"], "captureId", captureId)) called.set("called", 1);
}

void helpInCaptures(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr uint32_t WonAmongTen = 8;
    const Value::List captures = world.notes()["captures"].items();
    for (const Value& each : captures) {
        if (!each["called"] || each["ends"].toInt() <= time || hasFought(each, member["lordId"])) continue;
        const Value::List& states = each["status"].items();
        auto band = static_cast<size_t>(std::ranges::find(states, Value(Open)) - states.begin());
        if (band < Bands) writeFight(world, each, band, member.copy(), dice() % 10 < WonAmongTen);
        return;
    }
}

void endCaptures(World& world, int64_t time) {
    constexpr int64_t LongestFight = 900;
    removeEntries(world.notes()["captures"], [&world, time](const Value& capture) {
        int64_t over = time - capture["ends"].toInt();
        if (over >= 0 && world.lord()["captureId"] == capture["captureId"]) world.lord().set("captureId", 0);
        return over >= LongestFight;
    });
}
