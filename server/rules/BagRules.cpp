#include "server/rules/BagRules.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "player/BagBO.h"
#include "server/rules/Boxes.h"
#include "server/rules/Deeds.h"

namespace {

/// An upper bound, for loops and products.
constexpr int64_t AtOnce = 999999;

Value openBoxes(World& world, const Value& param) {
    int64_t id = param["itemId"].toInt(), count = param["count"].toInt();
    if (row("s_prop", id)["propType"] != PROP_TYPE_PRIZE_BAG) return WrongParameter;
    if (!world.pay(ITEM_TYPE_PROP, id, static_cast<double>(count))) return TooFewItems;
    Value awards = Boxes::open(world, id, count);
    world.giveAll(awards);
    return Value::record({{"awards", awards}});
}

/// Whatever has a price is bought.
Value sellItems(World& world, const Value& param) {
    Value sold = Value::list();
    double coins = 0;
    for (const Value& item : param["sells"].items()) {
        Value goods = Value::list({item["itemType"], item["itemId"], item["itemCount"]});
        double worth = BagBO::getBagsPrice(parseServerOrDBBagData(Value::list({goods})));
        if (worth <= 0) return WrongParameter;
        sold.push(goods);
        coins += worth;
    }
    if (!payAll(world, sold)) return TooFewItems;
    world.give(ITEM_TYPE_COIN, 0, coins);
    world.count(Deeds::CoinsBySelling, coins);
    return {};
}

Value useItem(World& world, const Value& param) {
    int64_t count = param["itemCount"].toInt();
    Value hero = world.hero(param["heroId"]);
    Table::Row prop = row("s_prop", param["itemId"]);
    const Value& type = prop["propType"];
    if (type != PROP_TYPE_EXP_MEDIC && type != PROP_TYPE_SKILL_STONE && type != PROP_TYPE_VIGOR)
        return WrongParameter;
    if (type == PROP_TYPE_EXP_MEDIC && !hero) return NoSuchHero;
    if (!world.pay(ITEM_TYPE_PROP, param["itemId"].toInt(), static_cast<double>(count))) return TooFewItems;
    int64_t effect = prop["effect"].toInt() * count;
    if (type == PROP_TYPE_EXP_MEDIC) world.giveHeroExp(hero, effect);
    if (type == PROP_TYPE_SKILL_STONE) raise(world.lord(), "skillPt", static_cast<double>(count));
    if (type == PROP_TYPE_VIGOR) raise(world.lord(), "vigor", static_cast<double>(effect));
    return {};
}

Value usePowerItem(World& world, const Value& param) {
    if (row("s_prop", param["itemId"])["propType"] != PROP_TYPE_POWER_BAG) return WrongParameter;
    if (!world.pay(ITEM_TYPE_PROP, param["itemId"].toInt(), 1)) return TooFewItems;
    world.givePower(row("s_prop", param["itemId"])["effect"].toInt());
    return {};
}

/// For half of what its parts are worth.
Value mergeMaterials(World& world, const Value& param) {
    Table::Row made = row("s_meta", param["metaId"]);
    Value parts = Value::list();
    double worth = 0;
    for (const char* part : {"1", "2", "3", "4"}) {
        const Value &id = made[std::string("meta") + part], &count = made[std::string("count") + part];
        if (id.toInt() <= 0 || count.toInt() <= 0) continue;
        parts.push(Value::list({metaItemType(id), id, count}));
        worth += row("s_meta", id)["price"].toReal() * count.toReal();
    }
    if (parts.size() == 0) return WrongParameter;
    if (world.has(ITEM_TYPE_COIN) < worth / 2) return TooFewCoins;
    if (!payAll(world, parts)) return TooFewItems;
    world.pay(ITEM_TYPE_COIN, 0, worth / 2);
    world.give(ITEM_TYPE_MATERIAL, param["metaId"].toInt(), 1);
    return {};
}

} // namespace

RuleTable bagRules() {
    return {
        {"sellItem", sellItems, {{"sells", Needed::List}}},
        {"useBox", openBoxes, {{"itemId", "s_prop"}, {"count", 1, AtOnce}}},
        {"useItem", useItem, {"heroId", {"itemId", "s_prop"}, {"itemCount", 1, AtOnce}}},
        {"usePowerItem", usePowerItem, {{"itemId", "s_prop"}}},
        {"composeMeta", mergeMaterials, {{"metaId", "s_meta"}}},
    };
}
