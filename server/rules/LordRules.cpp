#include "server/rules/LordRules.h"

#include "engine/world/Clock.h"
#include "gamedata/CostDM.h"
#include "gamedata/items/BagKind.h"
#include "player/LordName.h"
#include "server/bots/Lords.h"
#include "server/bots/Names.h"
#include "server/rules/Deeds.h"

namespace {

Value create(World& world, const Value& param) {
    if (world.hasLord) return LordExists;
    if (Lords::isNameOfOne(param["nick"])) return NameTaken;
    world.newLord(param["nick"], param["portrait"]);
    return {};
}

enum Purchase : int { Coins = 1, Power = 2, SkillPoints = 3 };

/// In ingots, of the day's n-th purchase; nothing after the last.
std::optional<double> priceOf(Purchase type, int n) {
    if (type == Power) return CostDM::price(COST_TYPE_BUY_POWER, n);
    if (type == SkillPoints) return CostDM::price(COST_TYPE_BUY_SKILL_POINT, n);
    std::optional<CostDM::CoinOffer> offer = CostDM::coinOffer(n);
    return offer ? std::optional(offer->ingotCost) : std::nullopt;
}

/// A refusal, or what there is to buy after this purchase.
Value buyWithIngots(World& world, Purchase type) {
    constexpr double PowerAtOnce = 120;
    Value info = findEntry(world.answer("getIngotBuyInfo")["ingotBuyInfo"], "type", type);
    if (info["times"].toInt() <= 0) return NoTriesLeft;
    int n = info["buyCount"].toInt32(1);
    std::optional<double> price = priceOf(type, n);
    if (!price) return NoTriesLeft;
    if (!world.pay(ITEM_TYPE_INGOT, 0, *price)) return TooFewIngots;
    double gain = type == Coins ? CostDM::coinOffer(n)->coin : PowerAtOnce;
    if (type == Coins) world.give(ITEM_TYPE_COIN, 0, gain);
    if (type == Power) raise(world.lord(), "power", gain);
    if (type != SkillPoints) world.count(type == Coins ? Deeds::CoinsBought : Deeds::PowerBought);
    info.set("times", info["times"].toInt() - 1).set("buyCount", n + 1);
    if (info["cost"]) info.set("cost", priceOf(type, n + 1).value_or(0));
    return info.copy().set("current", gain);
}

Value buyCoinsOrPower(World& world, const Value& param) {
    Value bought = buyWithIngots(world, param["type"] == Coins ? Coins : Power);
    return bought.isRecord() ? Value::record({{"ingotBuyInfo", bought}}) : bought;
}

Value buySkillPoints(World& world, const Value&) {
    Value bought = buyWithIngots(world, SkillPoints);
    if (!bought.isRecord()) return bought;
    raise(world.lord(), "skillPt", static_cast<double>(privilege(world, "skillPointLimit")));
    return {};
}

/// The lesson in the shop is rewarded with what is bought there.
Value reachLesson(World& world, const Value& param) {
    constexpr int64_t Horsehair = 49;
    // Three digits for each guide's last lesson; the second guide is that of the stages, which leads to the
    // shop. In the short texts of old it may be a single 0.
    auto hasShopped = [](const std::string& lessons) {
        constexpr const char* ShopLesson = "271";
        return lessons.size() > 9 && lessons.substr(3, 3) >= ShopLesson;
    };
    if (!hasShopped(world.lord()["newState"].toText()) && hasShopped(param["newState"].toText()))
        world.give(ITEM_TYPE_MATERIAL, Horsehair, 1);
    world.lord().set("newState", param["newState"]);
    return {};
}

Value rename(World& world, const Value& param) {
    if (Lords::isNameOfOne(param["nick"])) return NameTaken;
    if (!world.pay(ITEM_TYPE_INGOT, 0, LordName::modifyNickNeed)) return TooFewIngots;
    world.lord().set("nick", param["nick"]);
    return {};
}

} // namespace

RuleTable lordRules() {
    return {
        {"getTime",
         [](World&, const Value&) {
             return Value::record({{"time", Clock::now()}, {"openPay", false}});
         }},
        {"getNames",
         [](World& w, const Value&) {
             return Value::record({{"names", Names::offer(w)}});
         }},
        {"createRole", create, {{"nick", Needed::Text}, "portrait"}},
        {"newState", reachLesson, {{"newState", Needed::Text}}},
        {"updateNick", rename, {{"nick", Needed::Text}}},
        {"updatePortrait",
         [](World& w, const Value& p) { return w.lord().set("portrait", p["portrait"]), Value(); },
         {"portrait"}},
        {"ingotBuy", buyCoinsOrPower, {{"type", Coins, Power}}},
        {"buySkillPt", buySkillPoints},
    };
}
