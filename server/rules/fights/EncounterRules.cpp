#include "server/rules/fights/EncounterRules.h"

#include "gamedata/items/BagKind.h"
#include "player/campaign/TriggerBo.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>

namespace {

using namespace TriggerBo;

Value encounters(World& world) {
    return world.answer("triggerList")["triggerList"];
}

/// [type, id, count, currency, 0, price]; what has no price of its own costs what the encounter does.
Value offersOf(const Table::Row& encounter) {
    Value offers = Value::list();
    for (const Value& offer : Value::parse(encounter["awardList"].toText()).items())
        offers.push(Value::record({{"type", offer[0]}, {"item", offer[1]}, {"count", offer[2]}})
                        .set("priceCount", offer[5] ? offer[5] : encounter["cost"])
                        .set("status", 0));
    return offers;
}

/// Who suits the lord's level. A hero who fights for him already doesn't offer himself again.
bool mayCome(World& world, const Table::Row& encounter) {
    int64_t level = world.lord()["level"].toInt();
    Value levels = Value::parse(encounter["level"].toText()),
          first = Value::parse(encounter["awardList"].toText())[0];
    return levels[0].toInt() <= level && level <= levels[1].toInt() &&
           !(first[0] == ITEM_TYPE_HERO && world.hero(first[1]));
}

Value meet(World& world, const Value& param) {
    int64_t who = meetSomebody(world, param["param"].toInt());
    return Value::record({{"result", who > 0 ? 1 : 0}, {"triggerId", who}});
}

/// Its own, or those of the standing answer.
Value offers(World& world, const Value& keyId) {
    Value own = findEntry(encounters(world), "keyId", keyId)["offers"];
    return own ? own : world.answer("triggerDetail")["list"];
}

Value tellOffers(World& world, const Value& param) {
    return Value::record({{"list", offers(world, param["keyId"])}});
}

double price(int64_t type, const Value& offers, const Value& offer, const Value& choice) {
    // The first silver chest is free, the others are dearer one by one.
    constexpr std::array<double, 3> ByOpened = {0, 40, 180};
    if (type == TRIGGER_TYPE_BAOXIANG) return choice == TRIGGER_ACCEPT_DOUBLE ? openChestDoubleNeed : 0;
    if (type != TRIGGER_TYPE_3BAOXIANG) return offer["priceCount"].toReal();
    const Value::List& all = offers.items();
    auto opened = std::ranges::count_if(all, [](const Value& each) { return each["status"] == 1; });
    return ByOpened[std::min<size_t>(static_cast<size_t>(opened), 2)];
}

Value choose(World& world, const Value& param) {
    Value encounter = findEntry(encounters(world), "keyId", param["keyId"]),
          all = offers(world, param["keyId"]), offer = all[static_cast<size_t>(param["index"].toInt())];
    if (!encounter) return EncounterGone;
    if (!offer || offer["status"] == 1) return TakenAlready;
    int64_t type = DataBase::table("s_trigger").byId(encounter["triggerId"])["type"].toInt();
    Value awards = Value::list();
    if (param["accept"] == TRIGGER_IGNORE) {
        world.give(ITEM_TYPE_COIN, 0, ingnoreCoin);
    } else {
        if (!world.pay(ITEM_TYPE_INGOT, 0, price(type, all, offer, param["accept"]))) return TooFewIngots;
        double times = param["accept"] == TRIGGER_ACCEPT_DOUBLE ? 2 : 1;
        awards.push(Value::record({{"type", offer["type"]}, {"item", offer["item"]}})
                        .set("count", offer["count"].toReal() * times));
        world.giveAll(awards);
        if (type == TRIGGER_TYPE_BAOXIANG || type == TRIGGER_TYPE_3BAOXIANG) world.count(Deeds::ChestFound);
    }
    offer.set("status", 1);
    const Value::List& left = all.items();
    if (std::ranges::all_of(left, [](const Value& each) { return each["status"] == 1; }))
        encounter.set("disappear", 0);
    return Value::record({{"awardList", awards}});
}

} // namespace

RuleTable encounterRules() {
    return {
        {"triggerEvent", meet, {"param"}},
        {"triggerDetail", tellOffers, {"keyId"}},
        {"triggerAccept", choose, {"keyId", {"accept", TRIGGER_ACCEPT, TRIGGER_IGNORE}, "index"}},
    };
}

int64_t meetSomebody(World& world, int64_t times) {
    constexpr int64_t Canned = 100;
    constexpr size_t AtATime = 4;
    constexpr uint32_t Rarity = 6;
    bool met = false;
    for (times = std::clamp<int64_t>(times, 0, 10); times > 0; --times)
        met = met || world.random() % Rarity == 0;
    std::vector<Table::Row> possible = DataBase::table("s_trigger").all();
    std::erase_if(possible, [&world](const Table::Row& each) { return !mayCome(world, each); });
    if (!met || possible.empty() || encounters(world).size() >= AtATime) return 0;
    const Table::Row& encounter = possible[world.random() % possible.size()];
    encounters(world).push(Value::record({{"keyId", nextNumber(world, "encounters", Canned)},
                                          {"triggerId", encounter["triggerId"]},
                                          {"disappear", encounter["disappear"]},
                                          {"offers", offersOf(encounter)}}));
    return encounter["triggerId"].toInt();
}
