#include "server/rules/gangs/CampRules.h"

#include "engine/world/Clock.h"
#include "gamedata/heroes/HeroValueDM.h"
#include "gamedata/items/BagKind.h"
#include "player/heroes/HeroRecord.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/rules/Deeds.h"
#include "server/rules/gangs/OwnGang.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int64_t ShortestGuard = 30; ///< minutes

Value slots(World& world) {
    return world.answer("partyLordHero")["partyLordHero"];
}

Value pool(World& world) {
    return world.answer("partyHeroList")["partyHeroList"];
}

/// By what the hero is worth in a fight.
double hirePrice(const Value& hero) {
    constexpr double Rounded = 100;
    auto value = static_cast<double>(HeroValueDM::getHeroFightValue(HeroRecord::parseHeroTable(hero)));
    return std::max(1.0, std::round(value / Rounded)) * Rounded;
}

int64_t minutes(const Value& slot) {
    return slot["since"] ? (Clock::now() - slot["since"].toInt()) / 60 : slot["rentDate"].toInt();
}

/// The camp pays by the hour, and half of what others pay for the hero.
double earned(World& world, const Value& slot) {
    constexpr double EachLevel = 20;
    double hours = static_cast<double>(minutes(slot)) / 60;
    return std::floor(hours * EachLevel * world.hero(slot["heroId"])["level"].toReal(1)) +
           slot["hired"].toReal();
}

Value tellSlots(World& world, const Value&) {
    Value told = Value::list();
    for (const Value& slot : slots(world).items())
        told.push(slot.copy().set("coin", earned(world, slot)).set("rentDate", minutes(slot)));
    return Value::record({{"partyLordHero", told}});
}

void leavePool(World& world, const Value& lordId, const Value& heroId) {
    removeEntries(pool(world),
                  [&](const Value& guard) { return guard["lordId"] == lordId && guard["heroId"] == heroId; });
}

void enterPool(World& world, const Value& hero, const Value& lordId, const Value& lordName) {
    pool(world).push(
        hero.copy().set("heroLevel", hero["level"]).set("lordId", lordId).set("lordName", lordName));
}

Value callBack(World& world, const Value& heroId) {
    Value slot = findEntry(slots(world), "heroId", heroId);
    if (!slot) return GuardGone;
    if (minutes(slot) < ShortestGuard) return GuardTooShort;
    double coins = earned(world, slot);
    removeEntry(slots(world), "heroId", heroId);
    leavePool(world, world.lord()["lordId"], heroId);
    world.give(ITEM_TYPE_COIN, 0, coins);
    return Value::record({{"coin", coins}});
}

Value changeCamp(World& world, const Value& param) {
    if (param["postion"] == 0) return callBack(world, param["heroId"]);
    Value hero = world.hero(param["heroId"]);
    int64_t position = param["postion"].toInt();
    if (!hero || position < 1 || position > privilege(world, "rentLimit") ||
        findEntry(slots(world), "postion", position) || findEntry(slots(world), "heroId", param["heroId"]))
        return WrongParameter;
    world.count(Deeds::HeroCamped);
    slots(world).push(
        Value::record({{"postion", position}, {"heroId", param["heroId"]}, {"since", Clock::now()}}));
    enterPool(world, hero, world.lord()["lordId"], world.lord()["nick"]);
    return Value::record({{"coin", 0}});
}

/// Another lord's hero in the camp, or one of the player's own.
Value showGuard(World& world, const Value& param) {
    for (const Value& guard : pool(world).items()) {
        if (guard["lordId"] != param["partyLordId"] || guard["heroId"] != param["heroId"]) continue;
        Value owner = OwnGang::member(world, guard["lordId"]);
        return Value::record({{"hero", guard.copy().set("level", guard["heroLevel"])},
                              {"partyLordId", guard["lordId"]},
                              {"partyLordIcon", owner["lordIcon"]},
                              {"partyLordLevel", owner["lordLevel"]},
                              {"partyLordName", guard["lordName"]}});
    }
    return WrongParameter;
}

/// Heroes of companions who haven't lent one today.
Value tellOffers(World& world, const Value&) {
    if (!hasBots(world)) return {};
    const Value& lenders = world.notes()["lenders"];
    Value offers = Value::list();
    for (const Value& guard : pool(world).items())
        if (guard["lordId"] != world.lord()["lordId"] && !contains(lenders, guard["lordId"]))
            offers.push(guard.copy().set("price", hirePrice(guard)));
    return world.answer("employHeroList") = Value::record({{"partyHeroList", offers}});
}

Value hireHero(World& world, const Value& param) {
    constexpr int64_t Unhurt = 4294967295;
    // Who hires him again on the same day hasn't heard the answer.
    const Value& hired = world.notes()["hired"][param["type"].toText()]["hero"];
    if (hired["lordId"] == param["partyLordId"] && hired["heroId"] == param["heroId"] &&
        contains(world.notes()["lenders"], hired["lordId"]))
        return {};
    for (const Value& offer : world.answer("employHeroList")["partyHeroList"].items()) {
        if (offer["lordId"] != param["partyLordId"] || offer["heroId"] != param["heroId"]) continue;
        if (offer["heroLevel"].toInt() > world.lord()["level"].toInt()) return HigherThanLord;
        if (!world.pay(ITEM_TYPE_COIN, 0, offer["price"].toReal())) return TooFewCoins;
        listIn(world.notes(), "lenders").push(offer["lordId"]);
        Value hero = offer.copy().set("level", offer["heroLevel"]);
        recordIn(world.notes(), "hired")
            .set(param["type"].toText(),
                 Value::record({{"hero", hero}, {"hp", Unhurt}, {"owner", offer["lordName"]}}));
        return {};
    }
    return HiredFromToday;
}

Value tellHired(World& world, const Value& param) {
    return world.notes()["hired"][param["type"].toText()];
}

} // namespace

RuleTable campRules() {
    return {
        {"partyLordHero", tellSlots},
        {"partyHeroUp", changeCamp, {"postion", {"heroId", Needed::OwnHero}}},
        {"partyHeroSkill", showGuard, {"partyLordId", "heroId"}},
        {"employHeroList", tellOffers},
        {"employHero", hireHero, {"partyLordId", "heroId", "type"}},
        {"getEmployHero", tellHired, {"type"}},
    };
}

void visitCamp(World& world, const Value& member, int64_t time, std::mt19937& dice) {
    constexpr uint32_t Hires = 4;
    Value lineup = Lords::lineup(Lords::find(member["lordId"]));
    if (!findEntry(pool(world), "lordId", member["lordId"]))
        enterPool(world, lineup[dice() % lineup.size()], member["lordId"], member["lordName"]);
    const Value::List own = slots(world).items();
    if (own.empty() || dice() % Hires > 0) return;
    Value slot = own[dice() % own.size()], hero = world.hero(slot["heroId"]);
    if (hero["level"].toInt() > member["lordLevel"].toInt()) return;
    slot.set("hired", slot["hired"].toReal() + std::floor(hirePrice(hero) / 2));
    const Value& name = DataBase::table("s_hero").byId(slot["heroId"])["heroName"];
    OwnGang::tell(world, OwnGang::HeroHired, Value::list({name, member["lordName"]}), time);
}

void leaveCamp(World& world, const Value& lordId) {
    removeEntries(pool(world), [&lordId](const Value& guard) { return guard["lordId"] == lordId; });
}

double closeCamp(World& world) {
    double coins = 0;
    for (const Value& slot : slots(world).items()) coins += earned(world, slot);
    leaveCamp(world, world.lord()["lordId"]);
    world.answer("partyLordHero") = Value::record({{"partyLordHero", Value::list()}});
    return coins;
}

void dismissHired(World& world, int64_t type) {
    if (Value hired = world.notes()["hired"]) hired.set(std::to_string(type), {});
}

void keepHired(World& world, int64_t type, const Value& life) {
    Value hired = world.notes()["hired"][std::to_string(type)];
    if (hired && hired["hero"]["heroId"] == life[0]) hired.set("hp", life[1]);
}
