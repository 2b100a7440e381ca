#include "server/rules/gangs/OwnGang.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/bots/Gangs.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/social/ChatRules.h"

#include <algorithm>

namespace {

/// What only members are told of, as a gang begins.
constexpr std::pair<const char*, const char*> Beginnings[] = {
    {"getPartyTrends", R"({"list": []})"},
    {"getPartyApplyList", R"({"lordList": []})"},
    {"partyLordHero", R"({"partyLordHero": []})"},
    {"partyHeroList", R"({"partyHeroList": []})"},
    {"employHeroList", R"({"partyHeroList": []})"},
    {"getPartyCapture", R"({"time": 0, "status": [0, 0, 0], "lordId": 0})"},
    {"getPartyCaptureRecord", R"({"data": []})"},
    {"getCaptureHeroList", R"({"data": []})"},
    {"getCaptureBossAwardList", R"({"result": 0, "bossId": 201, "data": []})"},
    {"getPartyBossRank", R"({"data": []})"},
    {"getCaptureBoss", ""},
};

void begin(World& world) {
    for (const auto& [name, answer] : Beginnings) world.answer(name) = Value::parse(answer);
    world.notes().set("captures", Value::list());
    world.answer("getCaptureBoss") = sleepingBosses();
}

/// Somebody must lead them.
void findMaster(const Value& members) {
    if (findEntry(members, "official", OFFICIAL_MASTER)) return;
    Value first = members[0];
    for (const Value& member : members.items())
        if (member["official"].toInt() > first["official"].toInt()) first = member;
    if (first) first.set("official", OFFICIAL_MASTER);
}

} // namespace

Value OwnGang::record(World& world) {
    return world.answer("getPartyList")["partyInfo"];
}

Value OwnGang::member(World& world, const Value& lordId) {
    return findEntry(record(world)["lordList"], "lordId", lordId);
}

Value OwnGang::self(World& world) {
    return member(world, world.lord()["lordId"]);
}

int OwnGang::level(World& world) {
    return GangDM::getLevelObject(record(world)["partyExp"].toInt()).level;
}

bool OwnGang::isFull(World& world) {
    return record(world)["lordList"].size() >= GangDM::MAX_MEMBERS;
}

void OwnGang::enter(World& world, const Value& gang) {
    begin(world);
    Value left = world.notes()["gangs"][gang["partyId"].toText()], entered = gang;
    if (left) {
        for (const auto& [name, answer] : left.fields()) world.answer(name) = answer.copy();
        entered = record(world);
    }
    world.answer("getPartyList") = Value::record({{"partyInfo", entered}});
    world.lord().set("partyId", gang["partyId"]).set("partyName", gang["partyName"]).set("captureId", 0);
    world.notes().set("gangSince", Clock::now()).set("application", {});
    renewDay(world);
}

void OwnGang::renewDay(World& world) {
    Value gang = record(world);
    if (!gang) return;
    gang.set("kowtowCount", privilege(world, "kowtowLimit"));
    for (const char* count : {"contributeCount", "givePowerCount", "getPowerCount", "gangMyActive"})
        gang.set(count, 0);
    for (Value member : gang["lordList"].items()) member.set("givePowerStatus", 0);
}

void OwnGang::leave(World& world) {
    Value gang = record(world), members = gang["lordList"], left;
    removeEntry(members, "lordId", world.lord()["lordId"]);
    if (members.size() > 0) {
        findMaster(members);
        left = Value::record();
        for (const char* name : {"getPartyList", "getPartyTrends", "partyHeroList", "getCaptureBoss"})
            left.set(name, world.answer(name).copy());
    }
    recordIn(world.notes(), "gangs").set(gang["partyId"].toText(), left);
    emptyGangChannel(world);
    beAlone(world);
}

void OwnGang::beAlone(World& world) {
    begin(world);
    world.lord().set("partyId", 0).set("partyName", "").set("captureId", 0);
    world.answer("getPartyList") = Value::record({{"partyList", Value::list()}});
}

Value OwnGang::founded(World& world) {
    Value offers = Value::list();
    for (const auto& [id, left] : world.notes()["gangs"].fields()) {
        const Value& gang = left["getPartyList"]["partyInfo"];
        if (!Gangs::find(gang["partyId"])) offers.push(gang.copy().set("num", gang["lordList"].size()));
    }
    return offers;
}

std::string OwnGang::nameFor(World& world, const Lords::Lord& lord) {
    if (member(world, lord.id)) return world.lord()["partyName"].text();
    const Gangs::Gang* gang = Gangs::of(lord);
    return gang && world.lord()["partyId"] != gang->id ? gang->name : "";
}

Value OwnGang::asMember(const Lords::Lord& lord, int official, int64_t time) {
    Value member = Lords::asListed(lord).set("official", official).set("seen", time).set("since", time);
    return member.set("threeActive", 0).set("contribute", 0).set("power", 0).set("givePowerStatus", 0);
}

Value OwnGang::asMember(World& world, int official) {
    return world.lordAsListed().set("official", official);
}

void OwnGang::tell(World& world, News news, const Value& about, int64_t time) {
    constexpr size_t Remembered = 50;
    Value params = about.isList() ? about : Value::list({about});
    remember(world.answer("getPartyTrends")["list"],
             Value::record({{"type", news}, {"params", params}, {"time", Calendar::moment(time)}}), Remembered);
}

void OwnGang::earnExp(World& world, int64_t exp, int64_t time) {
    int before = level(world);
    Value gang = record(world);
    gang.set("partyExp", gang["partyExp"].toInt() + exp);
    if (level(world) > before) tell(world, LevelReached, level(world), time);
}

void OwnGang::earnActivity(World& world, Value member, int64_t points) {
    constexpr int64_t Most = 200000;
    Value gang = record(world);
    if (!gang) return;
    if (member["lordId"] == world.lord()["lordId"]) {
        int64_t today = gang["gangMyActive"].toInt();
        points = std::clamp<int64_t>(GangDM::ACTIVE_MAX_DAY - today, 0, points);
        gang.set("gangMyActive", today + points);
    }
    member.set("threeActive", member["threeActive"].toInt() + points);
    gang.set("gangAllActive", std::min(Most, gang["gangAllActive"].toInt() + points));
}
