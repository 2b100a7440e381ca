#include "server/rules/fights/ManorRules.h"

#include "engine/world/Clock.h"
#include "gamedata/battle/BattleMode.h"
#include "server/Calendar.h"
#include "server/rules/Deeds.h"
#include "server/rules/Draws.h"
#include "server/rules/fights/EncounterRules.h"
#include "server/rules/gangs/CampRules.h"
#include "tables/DataBase.h"

namespace {

/// The one that a request names; absent when the lord hasn't won it.
Value ownManor(World& world, const Value& param) {
    return findEntry(world.answer("getManors")["manors"], "manorId", param["manorId"]);
}

Value endManor(World& world, const Value& param) {
    dismissHired(world, MANOR_EMPLOY);
    if (param["star"].toInt() <= 0) return {};
    Value manors = world.answer("getManors")["manors"];
    if (param["manorId"] != manors.size() + 1) return WrongParameter;
    manors.push(Value::record({{"manorId", param["manorId"]}}));
    Value awards =
        Value::parse(DataBase::table("s_manor").first("manorId", param["manorId"])["passAward"].toText());
    world.giveAll(awards);
    return Value::record({{"passAwards", awards}});
}

constexpr int64_t PatrolHours = 4;

Value sendPatrol(World& world, const Value& param) {
    constexpr int EachHour = 2;
    int64_t period = param["patrolPeriod"].toInt();
    Value manor = ownManor(world, param), history = Value::list();
    if (!manor) return WrongParameter;
    if (manor["patrol"]) return PatrolNotOver;
    std::vector<Table::Row> events = DataBase::table("s_patrol").all("groupId", param["manorId"]);
    for (int64_t i = period * PatrolHours * EachHour; i > 0; --i)
        history.push(Value::list({Draws::byWeight(events, "prob", world.random())["patrolId"].toInt()}));
    Value patrol = Value::record({{"heroId", param["heroId"]}, {"begin", Clock::now()}, {"histroty", history}});
    manor.set("patrol", patrol.set("period", period).set("type", param["patrolType"]));
    world.count(Deeds::Patrol);
    return Value::record({{"begin", Clock::now()}, {"histroty", history}});
}

Value tellPatrol(World& world, const Value& param) {
    const Value& patrol = ownManor(world, param)["patrol"];
    return patrol ? Value::record({{"histroty", patrol["histroty"]}}) : WrongParameter;
}

Value payPatrol(World& world, const Value& param) {
    Value manor = ownManor(world, param), awards = Value::list();
    const Value& patrol = manor["patrol"];
    if (!patrol) return WrongParameter;
    int64_t hours = patrol["period"].toInt() * PatrolHours;
    if (Clock::now() < patrol["begin"].toInt() + hours * Calendar::Hour) return PatrolNotOver;
    for (const Value& entry : patrol["histroty"].items()) {
        Table::Row event = DataBase::table("s_patrol").first("patrolId", entry[0]);
        awards.push(Value::list({event["type"], event["awardId"], event["count"]}));
    }
    manor.set("patrol", {});
    world.count(Deeds::PatrolHour, static_cast<double>(hours));
    world.giveAll(awards);
    return Value::record({{"awards", awards}, {"triggerId", meetSomebody(world, 1)}});
}

} // namespace

RuleTable manorRules() {
    return {
        {"endManor", endManor, {{"manorId", "s_manor"}, "star"}},
        {"manorPatrol",
         sendPatrol,
         {{"manorId", "s_manor"}, {"heroId", Needed::OwnHero}, {"patrolPeriod", 1, 3}, "patrolType"}},
        {"getPatrol", tellPatrol, {{"manorId", "s_manor"}}},
        {"patrolAward", payPatrol, {{"manorId", "s_manor"}}},
    };
}
