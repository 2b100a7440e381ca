#include "server/rules/GrowthRules.h"

#include "gamedata/items/BagKind.h"
#include "server/rules/Deeds.h"
#include "server/rules/Rules.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <cmath>

namespace {

Table::Row row(const char* table, const Value& key) {
    return DataBase::table(table).byId(key);
}

/// The fields of a slot's three imbued lines.
std::string lineField(int64_t slot, size_t line) {
    return (slot == 5 ? "spImb1" : "ib" + std::to_string(slot)) + "abc"[line];
}

/// A hero's equipment in a slot from 1; the fifth is the divine weapon.
struct Piece {
    Value equipId;
    int64_t quality;
};
Piece pieceOf(const Value& hero, const Value& heroId, int64_t slot) {
    constexpr const char* Columns[] = {"equipA", "equipB", "equipC", "equipD", "spEquipA"};
    int64_t weapon = hero["spEqLv1"].toInt(), weaponQuality = 1 + (weapon > 2) + (weapon > 6) + (weapon > 12);
    return {row("s_hero", heroId)[Columns[slot - 1]],
            slot == 5 ? weaponQuality : hero["equipQuality"].toInt(1)};
}

/// Materials or items, all or none.
bool payAll(World& world, int64_t itemType, const std::vector<std::pair<int64_t, double>>& items) {
    for (auto [id, count] : items)
        if (count < 0 || world.has(itemType, id) < count) return false;
    for (auto [id, count] : items) world.pay(itemType, id, count);
    return true;
}

/// Of white quality; those of the others follow.
constexpr int64_t FirstCream = 3001;

std::pair<int64_t, double> cream(const Table::Row& model) {
    constexpr const char* Creams[] = {"whiteCream", "greenCream", "blueCream", "purpleCream"};
    for (size_t quality = 0; quality < 4; ++quality)
        if (double count = model[Creams[quality]].toReal(); count > 0)
            return {FirstCream + static_cast<int64_t>(quality), count};
    return {FirstCream, 0};
}

std::string slotField(const Table::Row& gem) {
    return "gemKey" + gem["pos"].toText();
}

} // namespace

Value trainHero(World& world, const Value& param) {
    constexpr const char* Fields[] = {"addHp", "attack", "hurtDr", "magAttack", "magDef"};
    constexpr int Pills[] = {0, 10, 8, 5}, Ingots[] = {0, 0, 10, 100};
    Value hero = world.hero(param["heroId"]);
    int64_t type = param["type"].toInt(), trained = param["fosterId"].toInt();
    if (!hero) return NoSuchHero;
    if (type < 1 || type > 3 || trained < 1 || trained > 5) return WrongParameter;
    if (world.has(ITEM_TYPE_INGOT) < Ingots[type]) return TooFewIngots;
    if (!world.pay(ITEM_TYPE_PROP, 1000 + trained, Pills[type])) return TooFewItems;
    world.pay(ITEM_TYPE_INGOT, 0, Ingots[type]);
    bool success = world.random() % 3 > 0;
    int64_t change = success ? 12 : -5, before = hero[Fields[trained - 1]].toInt();
    hero.set(Fields[trained - 1], std::max<int64_t>(0, before + change));
    world.count(Deeds::HeroTrained);
    return Value::record({{"result", success ? 1 : 0}, {"attribute", change}});
}

/// Repeats what the client drew, by the same seed.
Value fillDestiny(World& world, const Value& param) {
    constexpr int64_t DestinyStone = 14;
    Value hero = world.hero(param["heroId"]);
    if (!hero) return NoSuchHero;
    int64_t seed = world.answer("destinySeed")["seed"].toInt();
    int64_t level = hero["destinyLevel"].toInt(1), energy = hero["destinyEnergy"].toInt();
    int64_t uses = param["count"].toInt(), need = row("s_destiny", level)["energy"].toInt();
    int64_t source = row("s_destiny", level)["source"].toInt();
    if (!world.pay(ITEM_TYPE_PROP, DestinyStone, static_cast<double>(uses * source))) return TooFewItems;
    world.count(Deeds::DestinyStone, static_cast<double>(uses * source));
    auto draw = [&seed] { return (seed = seed * 16807 % 2147483647) % 100 + 1; };
    for (; uses > 0; --uses) {
        int64_t section = energy * 100 / need / 5 * 5, times = 1;
        if (draw() <= row("s_destiny_section", std::min<int64_t>(section, 95))["probability"].toInt()) {
            int64_t luck = draw();
            times = 2 + (luck > 40) + (luck > 70) + (luck > 90);
        }
        energy += source * times;
    }
    bool mayRise = row("s_destiny", level + 1)["openStar"].toInt(99) <= hero["star"].toInt();
    if (energy >= need && mayRise) {
        energy -= need;
        ++level;
    }
    hero.set("destinyLevel", level).set("destinyEnergy", mayRise ? energy : std::min(energy, need));
    world.answer("destinySeed").set("seed", seed);
    return Value::record({{"destinyLevel", level}, {"destinyEnergy", hero["destinyEnergy"]}, {"seed", seed}});
}

Value imbueSlot(World& world, const Value& param, int64_t slot) {
    constexpr int64_t Stone = 12;
    constexpr double StoneIngots = 10, LockIngots = 80;
    Value hero = world.hero(param["heroId"]);
    if (!hero) return NoSuchHero;
    if (slot < 1 || slot > 5) return WrongParameter;
    Piece piece = pieceOf(hero, param["heroId"], slot);
    int64_t lines = piece.quality - 1;
    Value locked = Value::parse(param["lockIndex"].toText());
    double stones =
        static_cast<double>(std::min<int64_t>(lines, slot == 5 ? 2 : 3)) - static_cast<double>(locked.size());
    double missing = std::max(0.0, stones - world.has(ITEM_TYPE_PROP, Stone));
    double ingots = missing * StoneIngots + static_cast<double>(locked.size()) * LockIngots;
    if (missing > 0 && privilege(world, "unlockImbue") == 0) return TooFewItems;
    if (!world.pay(ITEM_TYPE_INGOT, 0, ingots)) return TooFewIngots;
    world.pay(ITEM_TYPE_PROP, Stone, stones - missing);

    std::vector<Table::Row> possible = DataBase::table("s_imbue_attr").all("equipId", piece.equipId);
    std::erase_if(possible, [&piece](const Table::Row& each) { return each["equipQuality"] != piece.quality; });
    Value proposal = Value::record();
    for (size_t line = 0; line < static_cast<size_t>(lines) && !possible.empty(); ++line) {
        const Value::List& kept = locked.items();
        if (std::find(kept.begin(), kept.end(), Value(line + 1)) != kept.end()) continue;
        const Table::Row& rolled = possible[world.random() % possible.size()];
        int64_t best = DataBase::numbers(rolled["stage"]).back();
        proposal.set(lineField(slot, line), rolled["attributeId"]);
        proposal.set(lineField(slot, line) + "v", 1 + world.random() % best);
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
    if (!hero) return NoSuchHero;
    std::vector<std::pair<int64_t, double>> stones;
    double exp = 0;
    for (const Value& stone : Value::parse(param["items"].toText()).items()) {
        stones.emplace_back(stone[0].toInt(), stone[1].toReal());
        exp += row("s_prop", stone[0])["effect"].toReal() * stone[1].toReal();
    }
    if (!payAll(world, ITEM_TYPE_PROP, stones)) return TooFewItems;
    std::string field = slot == 5 ? "spRefine" : "refine" + std::to_string(slot);
    double total = hero[field].toReal() + exp;
    // A point short of the first level that asks for a better piece.
    Piece piece = pieceOf(hero, param["heroId"], slot);
    for (Table::Row level : DataBase::table("s_refine").all("equipId", piece.equipId)) {
        if (level["quality"].toInt() > piece.quality) total = std::min(total, level["exp"].toReal() - 1);
        if (level["lv"] == 70) total = std::min(total, level["exp"].toReal());
    }
    hero.set(field, total);
    return Value::record();
}

bool happens(World& world, const Value& percent) {
    return world.random() % 100 < percent.toInt();
}

/// One of those who come for such a price, each as often as the table says.
int64_t drawSeer(World& world, const Value& costType) {
    std::vector<Table::Row> seers = DataBase::table("s_gem_npc").all("costType", costType);
    int64_t drawn = world.random() % 100;
    for (const Table::Row& seer : seers)
        if ((drawn -= seer["probability"].toInt()) < 0) return seer["npcId"].toInt();
    return seers.front()["npcId"].toInt();
}

Value seekSeer(World& world, const Value& param) {
    bool forCoins = param["type"] == 1;
    if (!world.pay(forCoins ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, forCoins ? 10000 : 100))
        return forCoins ? TooFewCoins : TooFewIngots;
    world.count(Deeds::SeerSought);
    Value& seer = world.answer("gemNpcInfo");
    seer.set("curNpcId", drawSeer(world, forCoins ? 1 : 2)).set("leftCnt", 50);
    return seer.copy();
}

Value convertMaterials(World& world, const Value& param) {
    std::vector<std::pair<int64_t, double>> materials;
    double units = 0;
    for (size_t i = 0; i + 1 < param["meta"].size(); i += 2) {
        materials.emplace_back(param["meta"][i].toInt(), param["meta"][i + 1].toReal());
        units += materials.back().second;
    }
    auto conversions = static_cast<int64_t>(units) / 5;
    Value& seer = world.answer("gemNpcInfo");
    if (seer["leftCnt"].toInt() < conversions) return NoTriesLeft;
    if (!payAll(world, ITEM_TYPE_MATERIAL, materials)) return TooFewMaterials;
    seer.set("leftCnt", seer["leftCnt"].toInt() - conversions);
    Table::Row who = row("s_gem_npc", seer["curNpcId"]);
    int64_t quality = materials.empty() ? 1 : row("s_meta", materials[0].first)["quality"].toInt();
    std::vector<Table::Row> models = DataBase::table("s_gem_model").all("type", 1);
    Value list = Value::list();
    for (; conversions > 0; --conversions) {
        Value brought = Value::record({{"result", happens(world, who["success"]) ? 1 : 0}, {"moldId", 0}});
        brought.set("cream", Value::list({FirstCream + quality - 1, 2 + world.random() % 3}));
        if (happens(world, who["modelSuccess"]))
            brought.set("moldId", models[world.random() % models.size()]["gemModelId"]);
        list.push(brought);
        if (brought["result"] != 1) continue;
        world.give(ITEM_TYPE_GEM_CREAM, brought["cream"][0].toInt(), brought["cream"][1].toReal());
        if (int64_t model = brought["moldId"].toInt(); model > 0) world.give(ITEM_TYPE_GEM_HANDBOOK, model, 1);
    }
    return Value::record({{"list", list}});
}

Value makeGem(World& world, const Value& param) {
    Table::Row model = DataBase::table("s_gem_model").first("gemModelId", param["moldId"]);
    if (!model || world.has(ITEM_TYPE_GEM_HANDBOOK, param["moldId"].toInt()) < 1) return TooFewItems;
    if (!payAll(world, ITEM_TYPE_GEM_CREAM, {cream(model)})) return TooFewMaterials;
    world.pay(ITEM_TYPE_GEM_HANDBOOK, param["moldId"].toInt(), 1);
    int64_t key = model["gemId"].toInt() * 100 + model["quality"].toInt() * 10 + model["star"].toInt();
    world.give(ITEM_TYPE_GEM, key, 1);
    return result(1);
}

Value equipGem(World& world, const Value& param) {
    Table::Row gem = row("s_gem", param["keyId"]);
    Value hero = world.hero(gem["heroId"]);
    if (!hero || hero[slotField(gem)].toInt() > 0) return NoSuchHero;
    if (!world.pay(ITEM_TYPE_GEM, param["keyId"].toInt(), 1)) return TooFewItems;
    hero.set(slotField(gem), param["keyId"]);
    return Value::record();
}

Value upgradeGem(World& world, const Value& param) {
    Table::Row gem = row("s_gem", param["keyId"]);
    if (!gem) return WrongParameter;
    bool toStar = gem["star"].toInt() < 3;
    int64_t key = param["keyId"].toInt(), next = toStar ? key + 1 : key + 8;
    int64_t quality = gem["quality"].toInt() + (toStar ? 0 : 1);
    for (Table::Row model : DataBase::table("s_gem_model").all("type", toStar ? 2 : 3)) {
        if (model["quality"] != quality || (toStar && model["star"] != gem["star"].toInt() + 1)) continue;
        std::vector<std::pair<int64_t, double>> swallowed;
        for (const Value& id : param["gemIds"].items()) swallowed.emplace_back(id.toInt(), 1);
        if (!payAll(world, ITEM_TYPE_GEM_CREAM, {cream(model)})) return TooFewMaterials;
        payAll(world, ITEM_TYPE_GEM, swallowed);
        if (param["equiped"] == 1) {
            world.hero(gem["heroId"]).set(slotField(gem), next);
        } else {
            world.pay(ITEM_TYPE_GEM, key, 1);
            world.give(ITEM_TYPE_GEM, next, 1);
        }
        return Value::record({{"keyId", next}});
    }
    return WrongParameter;
}
