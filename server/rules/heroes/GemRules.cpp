#include "server/rules/heroes/GemRules.h"

#include "gamedata/items/BagKind.h"
#include "gamedata/items/GemDM.h"
#include "server/rules/Draws.h"
#include "tables/DataBase.h"

#include <utility>

namespace {

/// Of white quality; those of the others follow.
constexpr int64_t FirstCream = 3001;

/// What a gem is made with, as a cost.
Value creamFor(const Table::Row& model) {
    constexpr const char* Creams[] = {"whiteCream", "greenCream", "blueCream", "purpleCream"};
    for (int64_t quality = 0; quality < 4; ++quality)
        if (const Value& count = model[Creams[quality]]; count.toReal() > 0)
            return Value::list({ITEM_TYPE_GEM_CREAM, FirstCream + quality, count});
    return Value::list({ITEM_TYPE_GEM_CREAM, FirstCream, 0});
}

std::string slotField(const Table::Row& gem) {
    return "gemKey" + gem["pos"].toText();
}

bool happens(World& world, const Value& percent) {
    return world.random() % 100 < percent.toInt();
}

Value seekSeer(World& world, const Value& param) {
    bool forCoins = param["type"] == 1;
    if (!world.pay(forCoins ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, forCoins ? 10000 : 100))
        return forCoins ? TooFewCoins : TooFewIngots;
    std::vector<Table::Row> seers = DataBase::table("s_gem_npc").all("costType", forCoins ? 1 : 2);
    Value& seer = world.answer("gemNpcInfo");
    seer.set("curNpcId", Draws::byWeight(seers, "probability", world.random())["npcId"]).set("leftCnt", 50);
    return seer.copy();
}

Value convertMaterials(World& world, const Value& param) {
    Value materials = Value::list();
    double units = 0;
    for (size_t i = 0; i + 1 < param["meta"].size(); i += 2) {
        materials.push(Value::list({ITEM_TYPE_MATERIAL, param["meta"][i], param["meta"][i + 1]}));
        units += param["meta"][i + 1].toReal();
    }
    auto conversions = static_cast<int64_t>(units) / 5;
    Value& seer = world.answer("gemNpcInfo");
    if (seer["leftCnt"].toInt() < conversions) return NoTriesLeft;
    if (!payAll(world, materials)) return TooFewMaterials;
    seer.set("leftCnt", seer["leftCnt"].toInt() - conversions);
    Table::Row who = row("s_gem_npc", seer["curNpcId"]);
    int64_t quality = row("s_meta", materials[0][1])["quality"].toInt(1);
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
    if (!model) return WrongParameter;
    Value mold = Value::list({ITEM_TYPE_GEM_HANDBOOK, param["moldId"], 1});
    if (!payAll(world, Value::list({mold, creamFor(model)}))) return TooFewMaterials;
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

/// For the next quality, it swallows others of its own.
Value upgradeGem(World& world, const Value& param) {
    const Gem* gem = GemDM::getGemByKeyId(param["keyId"].toInt());
    const Gem* next = gem ? GemDM::getUpgradeGemData(*gem) : nullptr;
    std::optional<GemDM::Cost> step = next ? GemDM::getUpgradeCost(*next) : std::nullopt;
    const Value::List& swallowed = param["gemIds"].items();
    if (!step || !std::cmp_equal(swallowed.size(), step->gems)) return WrongParameter;
    std::string slot = slotField(row("s_gem", param["keyId"]));
    Value wearer = param["equiped"] == 1 ? world.hero(gem->heroId) : Value();
    if (param["equiped"] == 1 && wearer[slot] != gem->keyId) return WrongParameter;
    Value cost = Value::list({Value::list({ITEM_TYPE_GEM_CREAM, step->cream.id, step->cream.count})});
    for (const Value& id : swallowed) {
        if (row("s_gem", id)["quality"] != gem->quality) return WrongParameter;
        cost.push(Value::list({ITEM_TYPE_GEM, id, 1}));
    }
    if (!wearer) cost.push(Value::list({ITEM_TYPE_GEM, gem->keyId, 1}));
    if (!payAll(world, cost)) return TooFewMaterials;
    if (wearer)
        wearer.set(slot, next->keyId);
    else
        world.give(ITEM_TYPE_GEM, next->keyId, 1);
    return Value::record({{"keyId", next->keyId}});
}

} // namespace

RuleTable gemRules() {
    return {
        {"gemNpcSeek", seekSeer, {"type"}},
        {"gemConvert", convertMaterials, {{"meta", Needed::List}}},
        {"gemMade", makeGem, {"moldId"}},
        {"gemEquiped", equipGem, {{"keyId", "s_gem"}}},
        {"gemUpgradeStar", upgradeGem, {{"keyId", "s_gem"}, "equiped"}},
        {"gemUpgradeQuality", upgradeGem, {{"keyId", "s_gem"}, "equiped", {"gemIds", Needed::List}}},
    };
}
