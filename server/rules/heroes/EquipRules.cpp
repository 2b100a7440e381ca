#include "server/rules/heroes/EquipRules.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/items/EquipDM.h"
#include "gamedata/items/PropDM.h"
#include "server/rules/Deeds.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// The divine weapon; the others are the slots 1 to 4.
constexpr int64_t Weapon = 5;

/// A hero's equipment in a slot.
struct Piece {
    Value equipId;
    int64_t quality;
};
Piece pieceOf(const Value& hero, int64_t slot) {
    constexpr const char* Columns[] = {"equipA", "equipB", "equipC", "equipD", "spEquipA"};
    int64_t weapon = hero["spEqLv1"].toInt(), weaponQuality = 1 + (weapon > 2) + (weapon > 6) + (weapon > 12);
    return {row("s_hero", hero["heroId"])[Columns[slot - 1]],
            slot == Weapon ? weaponQuality : hero["equipQuality"].toInt(1)};
}

/// What a level of a piece of equipment is made into the next with, and half its worth in coins.
Value upgradeSlot(World& world, const Value& param, int64_t slot) {
    Value hero = world.hero(param["heroId"]);
    std::string field = slot == Weapon ? "spEqLv1" : "equipLv" + std::to_string(slot);
    Table::Row recipe;
    for (Table::Row each : DataBase::table("s_equip").all("equipId", pieceOf(hero, slot).equipId))
        if (each["equipLevel"].toInt() == hero[field].toInt(slot == Weapon ? 0 : 1)) recipe = each;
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
    hero.set(field, recipe["equipLevel"].toInt() + 1);
    world.count(Deeds::EquipmentRaised);
    if (slot == Weapon && hero[field] == 1) world.count(Deeds::WeaponMade);
    return {};
}

/// A better quality opens a skill.
Value promoteEquip(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    int64_t quality = hero["equipQuality"].toInt(1) + 1;
    if (quality > 4) return TopQuality;
    for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"})
        if (EquipDM::canEquitUpgrade(static_cast<int>(quality) - 1, static_cast<int>(hero[piece].toInt(1))))
            return WrongParameter;
    hero.set("equipQuality", quality).set("skillLv" + std::to_string(quality), 1);
    world.count(Deeds::EquipmentRaised);
    return {};
}

/// The fields of a slot's three imbued lines.
std::string lineField(int64_t slot, size_t line) {
    return (slot == Weapon ? "spImb1" : "ib" + std::to_string(slot)) + "abc"[line];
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

Value imbueSlot(World& world, const Value& param, int64_t slot) {
    constexpr double StoneIngots = 10, LockIngots = 80;
    Value hero = world.hero(param["heroId"]);
    Piece piece = pieceOf(hero, slot);
    int64_t lines = piece.quality - 1;
    const Value& locked = param["lockIndex"];
    double stones = static_cast<double>(std::min<int64_t>(lines, slot == Weapon ? 2 : 3)) -
                    static_cast<double>(locked.size());
    double missing = std::max(0.0, stones - world.has(ITEM_TYPE_PROP, PROP_ID_FUMO_STONE));
    double ingots = missing * StoneIngots + static_cast<double>(locked.size()) * LockIngots;
    if (missing > 0 && privilege(world, "unlockImbue") == 0) return TooFewItems;
    if (!world.pay(ITEM_TYPE_INGOT, 0, ingots)) return TooFewIngots;
    world.pay(ITEM_TYPE_PROP, PROP_ID_FUMO_STONE, stones - missing);

    std::vector<Table::Row> possible = DataBase::table("s_imbue_attr").all("equipId", piece.equipId);
    std::erase_if(possible, [&piece](const Table::Row& each) { return each["equipQuality"] != piece.quality; });
    Value proposal = Value::record();
    for (size_t line = 0; line < static_cast<size_t>(lines) && !possible.empty(); ++line) {
        const Value::List& kept = locked.items();
        if (std::find(kept.begin(), kept.end(), Value(line + 1)) != kept.end()) continue;
        const Table::Row& rolled = possible[world.random() % possible.size()];
        proposal.set(lineField(slot, line), rolled["attributeId"]);
        proposal.set(lineField(slot, line) + "v", rollValue(world, rolled));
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

Value refineSlot(World& world, const Value& param, int64_t slot) {
    Value hero = world.hero(param["heroId"]);
    Value stones = Value::list();
    double exp = 0;
    for (const Value& stone : param["items"].items()) {
        if (row("s_prop", stone[0])["propType"] != PROP_TYPE_PURIFY_STONE) return WrongParameter;
        stones.push(Value::list({ITEM_TYPE_PROP, stone[0], stone[1]}));
        exp += row("s_prop", stone[0])["effect"].toReal() * stone[1].toReal();
    }
    if (!payAll(world, stones)) return TooFewItems;
    std::string field = slot == Weapon ? "spRefine" : "refine" + std::to_string(slot);
    double total = hero[field].toReal() + exp;
    // A point short of the first level that asks for a better piece.
    Piece piece = pieceOf(hero, slot);
    for (Table::Row level : DataBase::table("s_refine").all("equipId", piece.equipId)) {
        if (level["quality"].toInt() > piece.quality) total = std::min(total, level["exp"].toReal() - 1);
        if (level["lv"] == 70) total = std::min(total, level["exp"].toReal());
    }
    hero.set(field, total);
    return Value::record();
}

} // namespace

RuleTable equipRules() {
    constexpr Needed::Form OwnHero = Needed::OwnHero, List = Needed::List;
    return {
        {"promoteEquip", promoteEquip, {{"heroId", OwnHero}}},
        {"upgradeEquip",
         [](World& w, const Value& p) { return upgradeSlot(w, p, p["index"].toInt()); },
         {{"heroId", OwnHero}, {"index", 1, 4}}},
        {"upgradeSuperEquip",
         [](World& w, const Value& p) { return upgradeSlot(w, p, Weapon); },
         {{"heroId", OwnHero}}},
        {"imbueEquip",
         [](World& w, const Value& p) { return imbueSlot(w, p, p["equipType"].toInt()); },
         {{"heroId", OwnHero}, {"equipType", 1, 4}, {"lockIndex", List}}},
        {"imbueSuperEquip",
         [](World& w, const Value& p) { return imbueSlot(w, p, Weapon); },
         {{"heroId", OwnHero}, {"lockIndex", List}}},
        {"acceptImbue", acceptImbue},
        {"acceptSuperEquipImbue", acceptImbue},
        {"refineEquip",
         [](World& w, const Value& p) { return refineSlot(w, p, p["equipType"].toInt()); },
         {{"heroId", OwnHero}, {"equipType", 1, 4}, {"items", List}}},
        {"refineSuperEquip",
         [](World& w, const Value& p) { return refineSlot(w, p, Weapon); },
         {{"heroId", OwnHero}, {"items", List}}},
    };
}
