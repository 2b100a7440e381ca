#include "server/rules/gangs/GiftRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "server/rules/Deeds.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/gangs/OwnGang.h"

namespace {

/// Of those who are higher; ingots are for some VIP levels only.
Value worship(World& world, const Value& param) {
    constexpr int ForIngots = 3;
    int type = param["type"].toInt32();
    Value gang = OwnGang::record(world), other = OwnGang::member(world, param["partyLordId"]);
    GangDM::Worship kind = GangDM::getWorship(type);
    if (kind.power == 0 || other["lordLevel"].toInt() <= world.lord()["level"].toInt()) return WrongParameter;
    if (gang["kowtowCount"].toInt() <= 0) return NoWorshipLeft;
    if (type == ForIngots && privilege(world, "unlockKowtow") == 0) return TooLowVip;
    if (!world.pay(ITEM_TYPE_COIN, 0, kind.coin)) return TooFewCoins;
    if (!world.pay(ITEM_TYPE_INGOT, 0, kind.ingot)) return TooFewIngots;
    raise(gang, "kowtowCount", -1);
    world.givePower(kind.power);
    return {};
}

Value collectWorship(World& world, const Value&) {
    Value gang = OwnGang::record(world), coins = gang["kowtowCoin"];
    if (!gang) return NoGang;
    world.give(ITEM_TYPE_COIN, 0, coins.toReal());
    gang.set("kowtowCoin", 0);
    return Value::record({{"coin", coins}});
}

/// Thieves may come for the lord's grain, unless they are about already.
Value mayBeRobbed(World& world, Value answer, uint32_t onceIn) {
    bool robbed = world.lord()["captureId"].toInt() == 0 && world.random() % onceIn == 0;
    if (robbed) world.lord().set("captureId", robGrain(world, world.lord()["lordId"], Clock::now()));
    return answer.set("captureId", robbed ? world.lord()["captureId"] : Value(0));
}

Value contribute(World& world, const Value& param) {
    Value gang = OwnGang::record(world), me = OwnGang::self(world);
    GangDM::Contribute kind = GangDM::getContribute(param["type"].toInt32());
    if (!gang || kind.partyExp == 0) return WrongParameter;
    if (gang["contributeCount"].toInt() > 0) return result(2);
    if (!world.pay(kind.inCoins ? ITEM_TYPE_COIN : ITEM_TYPE_INGOT, 0, kind.cost))
        return kind.inCoins ? TooFewCoins : TooFewIngots;
    world.count(Deeds::GangContribution);
    raise(gang, "contributeCount");
    raise(me, "contribute", static_cast<double>(kind.partyExp));
    OwnGang::tell(world, OwnGang::Contributed, world.lord()["nick"], Clock::now());
    OwnGang::earnExp(world, kind.partyExp, Clock::now());
    world.givePower(kind.power);
    for (const Award& award : kind.awards) world.give(award.kind, award.id, award.count);
    constexpr uint32_t Always = 1;
    return mayBeRobbed(world, Value::record({{"result", 1}, {"partyExp", gang["partyExp"]}}), Always);
}

constexpr int64_t GiftPower = 2; ///< for either side

Value givePower(World& world, const Value& param) {
    constexpr uint32_t RobbedOnceIn = 6;
    Value gang = OwnGang::record(world), other = OwnGang::member(world, param["lordId"]);
    if (!other || other["givePowerStatus"] == 1 || other["lordId"] == world.lord()["lordId"]) return result(2);
    if (gang["givePowerCount"].toInt() >= privilege(world, "givePower")) return NoTriesLeft;
    other.set("givePowerStatus", 1);
    raise(gang, "givePowerCount");
    world.givePower(GiftPower);
    return mayBeRobbed(world, result(1), RobbedOnceIn);
}

Value takePower(World& world, const Value& param) {
    Value gang = OwnGang::record(world), other = OwnGang::member(world, param["lordId"]);
    if (other["power"].toInt() <= 0) return NoGift;
    if (gang["getPowerCount"].toInt() >= privilege(world, "getPower")) return NoTriesLeft;
    other.set("power", 0);
    raise(gang, "getPowerCount");
    world.givePower(GiftPower);
    return result(1);
}

} // namespace

RuleTable giftRules() {
    return {
        {"kowtow", worship, {"partyLordId", {"type", 1, 3}}},
        {"getKowtowCoin", collectWorship},
        {"partyContribute", contribute, {{"type", 1, 3}}},
        {"givePartyPower", givePower, {"lordId"}},
        {"getPartyPower", takePower, {"lordId"}},
    };
}
