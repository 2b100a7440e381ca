#include "server/rules/heroes/HeroRules.h"

#include "gamedata/battle/SkillDM.h"
#include "gamedata/heroes/DestinyDM.h"
#include "gamedata/heroes/HeroDM.h"
#include "gamedata/heroes/TrainDM.h"
#include "gamedata/items/BagKind.h"
#include "gamedata/items/PropDM.h"
#include "player/heroes/HeroBO.h"
#include "player/heroes/HeroRecord.h"
#include "server/rules/Deeds.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int64_t AtOnce = 9999; ///< drops of energy, far more than any level takes

Value upgradeSkill(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    std::string field = "skillLv" + param["index"].toText();
    int64_t level = hero[field].toInt(), points = world.lord()["skillPt"].toInt();
    if (points <= 0) return NoSkillPoint;
    if (level == 0) return WrongParameter;
    if (level >= hero["level"].toInt()) return HeroLevelTooLow;
    double cost = SkillDM::getSkillUpCost(param["index"].toInt32(), static_cast<int>(level));
    if (!world.pay(ITEM_TYPE_COIN, 0, cost)) return TooFewCoins;
    hero.set(field, level + 1);
    world.lord().set("skillPt", points - 1);
    world.count(Deeds::SkillRaised);
    return Value::record({{"skillPt", points - 1}, {"skillTime", world.lord()["skillTime"]}});
}

Value promoteHero(World& world, const Value& param) {
    constexpr int64_t Top = HeroDM::heroMaxStar;
    Value hero = world.hero(param["heroId"]);
    int64_t star = std::clamp<int64_t>(hero["star"].toInt(1), 1, Top);
    int64_t steps = param["starStep"].toInt(), step = hero["starStep"].toInt() + steps;
    if (star == Top) return TopStar;
    HeroDM::StepCost each = HeroDM::getStarStepCost(static_cast<int>(star));
    double coins = each.coins * static_cast<double>(steps), souls = each.souls * static_cast<double>(steps);
    if (world.has(ITEM_TYPE_COIN) < coins) return TooFewCoins;
    if (!world.pay(ITEM_TYPE_YUANSHEN, param["heroId"].toInt(), souls)) return TooFewSouls;
    world.pay(ITEM_TYPE_COIN, 0, coins);
    bool risen = step >= HeroDM::heroStarStep;
    hero.set("star", star + risen).set("starStep", risen ? 0 : step);
    return {};
}

Value composeHero(World& world, const Value& param) {
    int64_t heroId = param["heroId"].toInt();
    int star = row("s_hero", heroId)["defaltStar"].toInt32();
    auto souls = static_cast<double>(HeroDM::getUpgradeYuanshenNum(0, star));
    double coins = HeroDM::getHeroRecruitCost(star);
    if (souls <= 0) return NoSuchHero;
    if (world.hero(heroId)) return HeroOwned;
    if (world.has(ITEM_TYPE_COIN) < coins) return TooFewCoins;
    if (!world.pay(ITEM_TYPE_YUANSHEN, heroId, souls)) return TooFewSouls;
    world.pay(ITEM_TYPE_COIN, 0, coins);
    world.give(ITEM_TYPE_HERO, heroId, 1);
    return {};
}

/// One of five attributes, by pills and, for better luck, ingots.
Value trainHero(World& world, const Value& param) {
    constexpr const char* Fields[] = {"addHp", "attack", "hurtDr", "magAttack", "magDef"};
    // Low, quite high and very high, as the page tells of the three types.
    constexpr uint32_t SuccessInPercent[] = {50, 80, 95};
    constexpr int64_t Gain = 12, Loss = 5;
    Value hero = world.hero(param["heroId"]);
    int trained = param["fosterId"].toInt32();
    const char* field = Fields[trained - 1];
    int64_t before = hero[field].toInt();
    int64_t room = std::llround(TrainDM::getHeroTrainLimit(HeroRecord::parseHeroTable(hero), trained)) - before;
    if (room <= 0) return TrainedFully;
    int type = param["type"].toInt32();
    auto [pills, ingots] = HeroBO::getTrainCost(type);
    if (world.has(ITEM_TYPE_INGOT) < ingots) return TooFewIngots;
    if (!world.pay(ITEM_TYPE_PROP, HeroBO::getTrainPill(trained), pills)) return TooFewItems;
    world.pay(ITEM_TYPE_INGOT, 0, ingots);
    bool success = world.random() % 100 < SuccessInPercent[type - 1];
    int64_t change = success ? std::min(Gain, room) : -std::min(Loss, before);
    hero.set(field, before + change);
    world.count(Deeds::HeroTrained);
    return Value::record({{"result", success ? 1 : 0}, {"attribute", change}});
}

/// Repeats what the client drew, by the same seed. The uses of one request are all made at one level.
Value fillDestiny(World& world, const Value& param) {
    Value hero = world.hero(param["heroId"]);
    Dice dice(world.answer("destinySeed")["seed"].toReal());
    int64_t level = hero["destinyLevel"].toInt(1), energy = hero["destinyEnergy"].toInt();
    int64_t uses = param["count"].toInt(), need = row("s_destiny", level)["energy"].toInt();
    int64_t source = row("s_destiny", level)["source"].toInt();
    if (need <= 0) return WrongParameter;
    if (!world.pay(ITEM_TYPE_PROP, PROP_ID_DESTINY_STONE, static_cast<double>(uses * source)))
        return TooFewItems;
    world.count(Deeds::DestinyStone, static_cast<double>(uses * source));
    for (; uses > 0; --uses) {
        int chance = DestinyDM::getDataBySection(static_cast<int>(energy * 100 / need));
        energy += source * DestinyDM::drawMultiplier(dice, chance);
    }
    // A bar that was filled when the hero had too few stars waits for the next use.
    bool mayRise =
        param["count"].toInt() > 0 && row("s_destiny", level + 1)["openStar"].toInt(99) <= hero["star"].toInt();
    if (energy >= need && mayRise) {
        energy -= need;
        ++level;
    }
    hero.set("destinyLevel", level).set("destinyEnergy", mayRise ? energy : std::min(energy, need));
    auto seed = static_cast<int64_t>(dice.seed());
    world.answer("destinySeed").set("seed", seed);
    return Value::record({{"destinyLevel", level}, {"destinyEnergy", hero["destinyEnergy"]}, {"seed", seed}});
}

} // namespace

RuleTable heroRules() {
    return {
        {"upgradeSkill", upgradeSkill, {{"heroId", Needed::OwnHero}, {"index", 1, 4}}},
        {"promoteHero", promoteHero, {{"heroId", Needed::OwnHero}, {"starStep", 1, HeroDM::heroStarStep}}},
        {"composeHero", composeHero, {{"heroId", "s_hero"}}},
        {"fosterHero", trainHero, {{"heroId", Needed::OwnHero}, {"fosterId", 1, 5}, {"type", 1, 3}}},
        {"destinyHero", fillDestiny, {{"heroId", Needed::OwnHero}, {"count", 0, AtOnce}}},
    };
}
