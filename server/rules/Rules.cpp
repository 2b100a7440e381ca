#include "server/rules/Rules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/EquipDM.h"
#include "server/neighbours/Names.h"
#include "server/rules/Boxes.h"
#include "server/rules/Deeds.h"
#include "server/rules/EventRules.h"
#include "server/rules/GoalRules.h"
#include "server/rules/GrowthRules.h"
#include "server/rules/SocialRules.h"
#include "server/rules/fights/CampaignRules.h"
#include "server/rules/fights/EncounterRules.h"
#include "server/rules/fights/MineRules.h"
#include "server/rules/fights/RivalRules.h"
#include "server/rules/fights/TrialRules.h"
#include "server/rules/gangs/BossRules.h"
#include "server/rules/gangs/CampRules.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/gangs/GangRules.h"
#include "server/rules/gangs/LootRules.h"
#include "server/rules/gangs/RaidRules.h"
#include "server/rules/shops/ShopRules.h"
#include "tables/DataBase.h"

#include <algorithm>
#include <array>
#include <map>

namespace {

/// Souls from nothing to a star, and coins to recruit a hero and to rise from a star, by star.
constexpr std::array<int, 8> Souls = {0, 10, 20, 50, 100, 180, 300, 500};
constexpr std::array<int, 8> RecruitCoins = {0, 50000, 80000, 150000, 300000, 500000, 800000, 1200000};
constexpr std::array<int, 8> StarCoins = {0, 30000, 70000, 150000, 200000, 300000, 400000, 0};
constexpr int StarSteps = 10, TopStarLevel = 7;

Table::Row row(const char* table, const Value& key) {
    return DataBase::table(table).byId(key);
}

Value upgradeSkill(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    if (!hero) return NoSuchHero;
    std::string field = "skillLv" + param["index"].toText();
    int64_t level = hero[field].toInt(), points = world.lord()["skillPt"].toInt();
    if (points <= 0) return NoSkillPoint;
    if (level >= hero["level"].toInt()) return HeroLevelTooLow;
    double cost = 0;
    for (Table::Row price : DataBase::table("s_skill_up").all("skillType", param["index"]))
        if (price["skillLv"] == level) cost = price["cost"].toReal();
    if (!world.pay(ITEM_TYPE_COIN, 0, cost)) return TooFewCoins;
    hero.set(field, level + 1);
    world.lord().set("skillPt", points - 1);
    world.count(Deeds::SkillRaised);
    return Value::record({{"skillPt", points - 1}, {"skillTime", world.lord()["skillTime"]}});
}

Value promoteHero(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    if (!hero) return NoSuchHero;
    auto star = static_cast<size_t>(std::clamp<int64_t>(hero["star"].toInt(1), 1, TopStarLevel));
    int64_t steps = param["starStep"].toInt(), step = hero["starStep"].toInt() + steps;
    if (star == TopStarLevel) return TopStar;
    if (steps <= 0) return WrongParameter;
    int64_t souls = (Souls[star + 1] - Souls[star]) / StarSteps * steps;
    double coins = static_cast<double>(StarCoins[star]) / StarSteps * static_cast<double>(steps);
    if (world.has(ITEM_TYPE_COIN) < coins) return TooFewCoins;
    if (!world.pay(ITEM_TYPE_YUANSHEN, param["heroId"].toInt(), static_cast<double>(souls))) return TooFewSouls;
    world.pay(ITEM_TYPE_COIN, 0, coins);
    hero.set("star", static_cast<int64_t>(star) + (step >= StarSteps));
    hero.set("starStep", step >= StarSteps ? 0 : step);
    return {};
}

Value composeHero(World& world, const Value& param) {
    int64_t heroId = param["heroId"].toInt();
    auto star = static_cast<size_t>(row("s_hero", heroId)["defaltStar"].toInt());
    if (star < 1 || star > TopStarLevel) return NoSuchHero;
    if (world.hero(heroId)) return HeroOwned;
    if (world.has(ITEM_TYPE_COIN) < RecruitCoins[star]) return TooFewCoins;
    if (!world.pay(ITEM_TYPE_YUANSHEN, heroId, Souls[star])) return TooFewSouls;
    world.pay(ITEM_TYPE_COIN, 0, RecruitCoins[star]);
    world.give(ITEM_TYPE_HERO, heroId, 1);
    return {};
}

double itemPrice(int64_t itemType, const Value& id) {
    if (itemType == ITEM_TYPE_YUANSHEN) return 4000;
    if (itemType == ITEM_TYPE_PROP) return row("s_prop", id)["sellPrice"].toReal();
    return row("s_meta", id)["price"].toReal();
}

/// What a level of a piece of equipment is made into the next with, and half its worth in coins.
Value upgradeEquipSlot(World& world, const Value& heroId, int64_t slot) {
    constexpr std::array<const char*, 6> Pieces = {"", "equipA", "equipB", "equipC", "equipD", "spEquipA"};
    constexpr std::array<const char*, 6> Levels = {"",         "equipLv1", "equipLv2",
                                                   "equipLv3", "equipLv4", "spEqLv1"};
    Value hero = world.hero(heroId);
    if (!hero) return NoSuchHero;
    if (slot < 1 || slot > 5) return WrongParameter;
    const char* level = Levels[static_cast<size_t>(slot)];
    Table::Row recipe;
    for (Table::Row each :
         DataBase::table("s_equip").all("equipId", row("s_hero", heroId)[Pieces[static_cast<size_t>(slot)]]))
        if (each["equipLevel"].toInt() == hero[level].toInt(slot < 5 ? 1 : 0)) recipe = each;
    if (!recipe) return WrongParameter;

    struct Part {
        int64_t type, id;
        double count;
    };
    std::vector<Part> parts;
    double coins = 0;
    for (const char* number : {"1", "2", "3", "4"}) {
        int64_t id = recipe[std::string("meta") + number].toInt();
        if (id <= 0) continue;
        Table::Row meta = row("s_meta", id);
        double count = std::max(recipe[std::string("count") + number].toReal(), 1.0);
        parts.push_back({meta["metaType"].toInt() > 0 ? ITEM_TYPE_PIECE : ITEM_TYPE_MATERIAL, id, count});
        coins += meta["price"].toReal() * count / 2;
    }
    for (const Part& part : parts)
        if (world.has(part.type, part.id) < part.count) return TooFewMaterials;
    if (!world.pay(ITEM_TYPE_COIN, 0, coins)) return TooFewCoins;
    for (const Part& part : parts) world.pay(part.type, part.id, part.count);
    hero.set(level, recipe["equipLevel"].toInt() + 1);
    world.count(Deeds::EquipmentRaised);
    if (slot == 5 && hero[level] == 1) world.count(Deeds::WeaponMade);
    return {};
}

/// A better quality opens a skill.
Value promoteEquip(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    if (!hero) return NoSuchHero;
    int64_t quality = hero["equipQuality"].toInt(1) + 1;
    if (quality > 4) return TopQuality;
    for (const char* piece : {"equipLv1", "equipLv2", "equipLv3", "equipLv4"})
        if (EquipDM::canEquitUpgrade(static_cast<int>(quality) - 1, static_cast<int>(hero[piece].toInt(1))))
            return WrongParameter;
    hero.set("equipQuality", quality).set("skillLv" + std::to_string(quality), 1);
    return {};
}

Value openBoxes(World& world, const Value& param) {
    constexpr int Box = 5, AtOnce = 999;
    int64_t id = param["itemId"].toInt(), count = param["count"].toInt();
    if (count <= 0 || count > AtOnce || row("s_prop", id)["propType"] != Box) return WrongParameter;
    if (!world.pay(ITEM_TYPE_PROP, id, static_cast<double>(count))) return TooFewItems;
    Value awards = Boxes::open(world, id, count);
    world.giveAll(awards);
    return Value::record({{"awards", awards}});
}

Value sellItem(World& world, const Value& param) {
    for (const Value& item : param["sells"].items())
        if (world.has(item["itemType"].toInt(), item["itemId"].toInt()) < item["itemCount"].toReal())
            return TooFewItems;
    for (const Value& item : param["sells"].items()) {
        double price = itemPrice(item["itemType"].toInt(), item["itemId"]);
        world.pay(item["itemType"].toInt(), item["itemId"].toInt(), item["itemCount"].toReal());
        world.give(ITEM_TYPE_COIN, 0, price * item["itemCount"].toReal());
        world.count(Deeds::CoinsBySelling, price * item["itemCount"].toReal());
    }
    return {};
}

Value useItem(World& world, const Value& param) {
    int64_t count = param["itemCount"].toInt();
    if (count <= 0) return WrongParameter;
    Value hero = world.hero(param["heroId"]);
    if (param["heroId"].toInt() > 0 && !hero) return NoSuchHero;
    if (!world.pay(ITEM_TYPE_PROP, param["itemId"].toInt(), static_cast<double>(count))) return TooFewItems;
    constexpr int SkillStone = 11, VigorItem = 20;
    Table::Row prop = row("s_prop", param["itemId"]);
    int64_t effect = prop["effect"].toInt() * count;
    if (hero) world.giveHeroExp(hero, effect);
    if (prop["propType"] == SkillStone) world.lord().set("skillPt", world.lord()["skillPt"].toInt() + count);
    if (prop["propType"] == VigorItem) world.lord().set("vigor", world.lord()["vigor"].toInt() + effect);
    return {};
}

Value composeMeta(World& world, const Value& param) {
    Table::Row made = row("s_meta", param["metaId"]);
    std::vector<Value> parts;
    double worth = 0;
    for (const char* part : {"1", "2", "3", "4"}) {
        Value id = made[std::string("meta") + part], count = made[std::string("count") + part];
        if (id.toInt() <= 0 || count.toInt() <= 0) continue;
        bool piece = row("s_meta", id)["metaType"].toInt() > 0;
        parts.push_back(Value::list({piece ? ITEM_TYPE_PIECE : ITEM_TYPE_MATERIAL, id, count}));
        worth += row("s_meta", id)["price"].toReal() * count.toReal();
    }
    if (parts.empty()) return WrongParameter;
    for (const Value& part : parts)
        if (world.has(part[0].toInt(), part[1].toInt()) < part[2].toReal()) return TooFewItems;
    if (!world.pay(ITEM_TYPE_COIN, 0, worth / 2)) return TooFewCoins;
    for (const Value& part : parts) world.pay(part[0].toInt(), part[1].toInt(), part[2].toReal());
    world.give(ITEM_TYPE_MATERIAL, param["metaId"].toInt(), 1);
    return {};
}

Value usePowerItem(World& world, const Value& param) {
    if (!world.pay(ITEM_TYPE_PROP, param["itemId"].toInt(), 1)) return TooFewItems;
    world.givePower(row("s_prop", param["itemId"])["effect"].toInt());
    return {};
}

/// Coins (1) and power (2) for ingots; skill points are 3.
Value buyWithIngots(World& world, int64_t type) {
    Value info = findEntry(world.answer("getIngotBuyInfo")["ingotBuyInfo"], "type", type);
    if (info["times"].toInt() <= 0) return NoTriesLeft;
    int64_t n = info["buyCount"].toInt(1);
    Table::Row offer = row("s_coin", n);
    double price = offer["ingotCost"].toReal();
    if (type != 1)
        for (Table::Row cost : DataBase::table("s_cost").all("buyType", type == 2 ? 5 : 1))
            if (cost["buyCount"] == n) price = cost["cost"].toReal();
    if (!world.pay(ITEM_TYPE_INGOT, 0, price)) return TooFewIngots;
    double gain = type == 1 ? offer["coin"].toReal() : 120;
    if (type == 1) world.give(ITEM_TYPE_COIN, 0, gain);
    if (type == 2) world.givePower(120);
    if (type != 3) world.count(type == 1 ? Deeds::CoinsBought : Deeds::PowerBought);
    info.set("times", info["times"].toInt() - 1).set("buyCount", n + 1);
    return info.copy().set("current", gain);
}

Value ingotBuy(World& world, const Value& param) {
    Value bought = buyWithIngots(world, param["type"].toInt());
    return bought.isRecord() ? Value::record({{"ingotBuyInfo", bought}}) : bought;
}

Value buySkillPt(World& world, const Value&) {
    Value bought = buyWithIngots(world, 3);
    if (!bought.isRecord()) return bought;
    int64_t limit = privilege(world, "skillPointLimit");
    world.lord().set("skillPt", world.lord()["skillPt"].toInt() + limit);
    return {};
}

/// The lesson in the shop is rewarded with what is bought there.
Value reachLesson(World& world, const Value& param) {
    constexpr int64_t Horsehair = 49;
    auto hasShopped = [](const std::string& lessons) {
        return lessons.size() > 9 && lessons.substr(3, 3) >= "271";
    };
    if (!hasShopped(world.lord()["newState"].toText()) && hasShopped(param["newState"].toText()))
        world.give(ITEM_TYPE_MATERIAL, Horsehair, 1);
    world.lord().set("newState", param["newState"]);
    return {};
}

Value rename(World& world, const Value& param) {
    if (!world.pay(ITEM_TYPE_INGOT, 0, 100)) return TooFewIngots;
    world.lord().set("nick", param["nick"]);
    return {};
}

const std::map<std::string_view, Rule> rules = {
    {"getTime",
     [](World&, const Value&) {
         return Value::record({{"time", Clock::now()}, {"openPay", false}});
     }},
    {"getNames",
     [](World& w, const Value&) {
         return Value::record({{"names", Names::offer(w)}});
     }},
    {"newState", reachLesson},
    {"updateNick", rename},
    {"updatePortrait",
     [](World& w, const Value& p) { return w.lord().set("portrait", p["portrait"]), Value(); }},

    {"upgradeSkill", upgradeSkill},
    {"promoteHero", promoteHero},
    {"composeHero", composeHero},
    {"upgradeEquip",
     [](World& w, const Value& p) { return upgradeEquipSlot(w, p["heroId"], p["index"].toInt()); }},
    {"upgradeSuperEquip", [](World& w, const Value& p) { return upgradeEquipSlot(w, p["heroId"], 5); }},
    {"promoteEquip", promoteEquip},
    {"fosterHero", trainHero},
    {"destinyHero", fillDestiny},
    {"imbueEquip", [](World& w, const Value& p) { return imbueSlot(w, p, p["equipType"].toInt()); }},
    {"imbueSuperEquip", [](World& w, const Value& p) { return imbueSlot(w, p, 5); }},
    {"acceptImbue", acceptImbue},
    {"acceptSuperEquipImbue", acceptImbue},
    {"refineEquip", [](World& w, const Value& p) { return refineSlot(w, p, p["equipType"].toInt()); }},
    {"refineSuperEquip", [](World& w, const Value& p) { return refineSlot(w, p, 5); }},
    {"gemNpcSeek", seekSeer},
    {"gemConvert", convertMaterials},
    {"gemMade", makeGem},
    {"gemEquiped", equipGem},
    {"gemUpgradeStar", upgradeGem},
    {"gemUpgradeQuality", upgradeGem},
    {"sellItem", sellItem},
    {"useBox", openBoxes},
    {"useItem", useItem},
    {"usePowerItem", usePowerItem},
    {"composeMeta", composeMeta},
    {"ingotBuy", ingotBuy},
    {"buySkillPt", buySkillPt},
};

} // namespace

Value answerAs(World& world, const std::string& name, const Value& param) {
    Value answer;
    for (const auto* table :
         {&rules, &campaignRules(), &trialRules(), &encounterRules(), &rivalRules(), &mineRules(), &gangRules(),
          &campRules(), &captureRules(), &bossRules(), &raidRules(), &lootRules(), &goalRules(), &eventRules(),
          &socialRules(), &shopRules()})
        if (auto rule = table->find(name); rule != table->end()) answer = rule->second(world, param);
    return answer.isAbsent() ? world.answer(name, param) : answer;
}

Value result(int number) {
    return Value::record({{"result", number}});
}

int64_t privilege(World& world, const char* name) {
    return DataBase::table("s_vip").byId(world.lord()["vip"].toInt() + 1)[name].toInt();
}

bool removeEntry(Value list, const char* field, const Value& value) {
    for (size_t i = 0; i < list.size(); ++i)
        if (list[i][field] == value) return list.removeItem(i), true;
    return false;
}
