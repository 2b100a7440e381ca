#include "server/rules/heroes/EquipRules.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/PropDM.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// Where a hero's record tells of a piece of equipment, and how it begins.
struct Slot {
    const char* equipId; ///< a column of the heroes' table
    const char *level, *refined;
    const char* imbued; ///< so begin the fields of its three lines
    int64_t firstLevel, mostStones;
};
constexpr Slot Weapon = {"spEquipA", "spEqLv1", "spRefine", "spImb1", 0, 2};
constexpr Slot Suit[] = {{"equipA", "equipLv1", "refine1", "ib1", 1, 3},
                         {"equipB", "equipLv2", "refine2", "ib2", 1, 3},
                         {"equipC", "equipLv3", "refine3", "ib3", 1, 3},
                         {"equipD", "equipLv4", "refine4", "ib4", 1, 3}};

/// Requests about the divine weapon name no slot.
const Slot& slotOf(const Value& number) {
    return number ? Suit[number.toInt() - 1] : Weapon;
}

Value equipId(const Value& hero, const Slot& slot) {
    return row("s_hero", hero["heroId"])[slot.equipId];
}

int64_t qualityOf(const Value& hero, const Slot& slot) {
    if (&slot != &Weapon) return hero["equipQuality"].toInt(1);
    int64_t level = hero[slot.level].toInt();
    return 1 + (level > 2) + (level > 6) + (level > 12);
}

/// What a level of a piece of equipment is made into the next with, and half its worth in coins.
Value upgradePiece(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    const Slot& slot = slotOf(param["index"]);
    int64_t level = hero[slot.level].toInt(slot.firstLevel);
    Table::Row recipe;
    for (Table::Row each : DataBase::table("s_equip").all("equipId", equipId(hero, slot)))
        if (each["equipLevel"].toInt() == level) recipe = each;
    if (!recipe) return WrongParameter;

    Value parts = Value::list();
    double coins = 0;
    for (const char* number : {"1", "2", "3", "4"}) {
        Value id = recipe[std::string("meta") + number];
        if (id.toInt() <= 0) continue;
        double count = std::max(recipe[std::string("count") + number].toReal(), 1.0);
        parts.push(Value::list({metaItemType(id), id, count}));
        coins += row("s_meta", id)["price"].toReal() * count / 2;
    }
    if (world.has(ITEM_TYPE_COIN) < coins) return TooFewCoins;
    if (!payAll(world, parts)) return TooFewMaterials;
    world.pay(ITEM_TYPE_COIN, 0, coins);
    hero.set(slot.level, level + 1);
    world.count(Deeds::EquipmentRaised);
    if (level == 0) world.count(Deeds::WeaponMade);
    return {};
}

/// A better quality opens a skill.
Value promoteEquip(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    int64_t quality = hero["equipQuality"].toInt(1) + 1;
    if (quality > 4) return TopQuality;
    for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"})
        if (EquipDM::canEquitUpgrade(static_cast<int>(quality) - 1, hero[piece].toInt32(1)))
            return WrongParameter;
    hero.set("equipQuality", quality).set("skillLv" + std::to_string(quality), 1);
    world.count(Deeds::EquipmentRaised);
    return {};
}

/// The colours have weights: the best are rare.
int64_t rollValue(World& world, const Table::Row& line) {
    std::vector<int64_t> bounds = DataBase::numbers(line["stage"]);
    Value colours = Value::parse(line["gradeProb"].text());
    int64_t luck = 0;
    for (const Value& each : colours.items()) luck += each[1].toInt();
    luck = world.random() % luck;
    size_t colour = 0;
    for (; luck >= colours[colour][1].toInt(); ++colour) luck -= colours[colour][1].toInt();
    return bounds[colour] + world.random() % (bounds[colour + 1] - bounds[colour]);
}

Value imbuePiece(World& world, const Value& param) {
    constexpr double StoneIngots = 10, LockIngots = 80;
    Value hero = world.hero(param["heroId"]);
    const Slot& slot = slotOf(param["equipType"]);
    int64_t quality = qualityOf(hero, slot), lines = quality - 1;
    const Value& locked = param["lockIndex"];
    double stones = static_cast<double>(std::min(lines, slot.mostStones)) - static_cast<double>(locked.size());
    double missing = std::max(0.0, stones - world.has(ITEM_TYPE_PROP, PROP_ID_FUMO_STONE));
    double ingots = missing * StoneIngots + static_cast<double>(locked.size()) * LockIngots;
    if (missing > 0 && privilege(world, "unlockImbue") == 0) return TooFewItems;
    if (!world.pay(ITEM_TYPE_INGOT, 0, ingots)) return TooFewIngots;
    world.pay(ITEM_TYPE_PROP, PROP_ID_FUMO_STONE, stones - missing);

    std::vector<Table::Row> possible = DataBase::table("s_imbue_attr").all("equipId", equipId(hero, slot));
    std::erase_if(possible, [quality](const Table::Row& each) { return each["equipQuality"] != quality; });
    Value proposal = Value::record();
    for (size_t line = 0; line < static_cast<size_t>(lines) && !possible.empty(); ++line) {
        if (contains(locked, line + 1)) continue;
        const Table::Row& rolled = possible[world.random() % possible.size()];
        std::string field = std::string(slot.imbued) + "abc"[line];
        proposal.set(field, rolled["attributeId"]).set(field + "v", rollValue(world, rolled));
    }
    world.answer("acceptImbue") = Value::record({{"heroId", param["heroId"]}, {"lines", proposal}});
    return Value::record({{"imbue", proposal}, {"cost", ingots}});
}

Value acceptImbue(World& world, const Value&) {
    Value pending = world.answer("acceptImbue"), hero = world.hero(pending["heroId"]);
    for (const auto& [field, value] : pending["lines"].fields())
        if (hero) hero.set(field, value);
    return Value::record();
}

Value refinePiece(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    const Slot& slot = slotOf(param["equipType"]);
    Value stones = Value::list();
    double exp = 0;
    for (const Value& stone : param["items"].items()) {
        if (row("s_prop", stone[0])["propType"] != PROP_TYPE_PURIFY_STONE) return WrongParameter;
        stones.push(Value::list({ITEM_TYPE_PROP, stone[0], stone[1]}));
        exp += row("s_prop", stone[0])["effect"].toReal() * stone[1].toReal();
    }
    if (!payAll(world, stones)) return TooFewItems;
    double total = hero[slot.refined].toReal() + exp;
    // A point short of the first level that asks for a better piece.
    int64_t quality = qualityOf(hero, slot);
    for (Table::Row level : DataBase::table("s_refine").all("equipId", equipId(hero, slot))) {
        if (level["quality"].toInt() > quality) total = std::min(total, level["exp"].toReal() - 1);
        if (level["lv"] == 70) total = std::min(total, level["exp"].toReal());
    }
    hero.set(slot.refined, total);
    return Value::record();
}

} // namespace

RuleTable equipRules() {
    constexpr Needed::Form OwnHero = Needed::OwnHero, List = Needed::List;
    return {
        {"promoteEquip", promoteEquip, {{"heroId", OwnHero}}},
        {"upgradeEquip", upgradePiece, {{"heroId", OwnHero}, {"index", 1, 4}}},
        {"upgradeSuperEquip", upgradePiece, {{"heroId", OwnHero}}},
        {"imbueEquip", imbuePiece, {{"heroId", OwnHero}, {"equipType", 1, 4}, {"lockIndex", List}}},
        {"imbueSuperEquip", imbuePiece, {{"heroId", OwnHero}, {"lockIndex", List}}},
        {"acceptImbue", acceptImbue},
        {"acceptSuperEquipImbue", acceptImbue},
        {"refineEquip", refinePiece, {{"heroId", OwnHero}, {"equipType", 1, 4}, {"items", List}}},
        {"refineSuperEquip", refinePiece, {{"heroId", OwnHero}, {"items", List}}},
    };
}
