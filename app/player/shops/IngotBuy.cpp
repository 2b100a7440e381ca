#include "player/shops/IngotBuy.h"

#include "gamedata/CostDM.h"
#include "gamedata/LordDM.h"
#include "gamedata/Within.h"
#include "player/UserInfo.h"
#include "player/tasks/GetDayActive.h"
#include "protocol/Request.h"
#include "shell/ManagerTimer.h"
#include "shell/Session.h"
#include "shell/phone/TKGame.h"
#include "tables/Texts.h"

#include <map>

using namespace IngotBuy;

namespace {

struct Purchases {
    std::map<int64_t, Info> byType;
    int day = 0; ///< of the year, when the server told of them last
    double delta = 0;
};

double price(int64_t type, int n) {
    switch (type) {
    case INFO_TYPE_COIN: return CostDM::coinOffer(n).value_or(CostDM::CoinOffer{}).ingotCost;
    case INFO_TYPE_ACTION: return CostDM::price(COST_TYPE_BUY_POWER, n).value_or(0);
    default: return CostDM::price(COST_TYPE_BUY_SKILL_POINT, n).value_or(0);
    }
}

void readInfo(const Value& told) {
    Info& info = session<Purchases>().byType[told["type"].toInt()];
    constexpr int ADay = 10000;
    info.times = within(told["times"], 0, ADay);
    info.buyCount = within(told["buyCount"], 1, ADay);
    // Of skill points the server names it.
    info.cost = told["cost"] ? amountOf(told["cost"]) : price(told["type"].toInt(), info.buyCount);
}

void pay(InfoType type, int label) {
    double ingots = getInfo(type).cost;
    UserInfo::reduceIngot(ingots);
    TKGame::onPurchase(text("TKText", label), 1, ingots);
}

void applyPurchase(Request& purchase) {
    const Value& bought = purchase.data;
    double delta = session<Purchases>().delta = amountOf(bought["current"]);
    if (bought["type"] == INFO_TYPE_COIN) {
        pay(INFO_TYPE_COIN, 9);
        UserInfo::addCoin(delta);
        UserInfo::report("getCoin", {{"type", text("TKText", 9)}, {"count", delta}});
        GetDayActive::add(TYPE_EXCHANGE_COIN);
    } else {
        pay(INFO_TYPE_ACTION, 28);
        UserInfo::addPower(static_cast<int64_t>(delta), true);
        UserInfo::report("addPower", {{"type", text("TKText", 21)}, {"count", delta}});
        GetDayActive::add(TYPE_EXCHANGE_ACTION);
    }
    readInfo(bought);
}

/// The answer tells nothing: a purchase gives as many points as can grow back.
void applySkillPoints(Request&) {
    Info info = getInfo(INFO_TYPE_SKILL_POINT);
    pay(INFO_TYPE_SKILL_POINT, 29);
    UserInfo::addSkillPoint(LordDM::getMaxSkillPoint(), true);
    readInfo(Value::record(
        {{"type", INFO_TYPE_SKILL_POINT}, {"times", info.times - 1}, {"buyCount", info.buyCount + 1}}));
}

} // namespace

void IngotBuy::connect() {
    Request::onAnswer("getIngotBuyInfo", [](Request& answer) {
        auto& [byType, day, delta] = session<Purchases>();
        // It may leave out the skill points: then what was bought today still counts.
        int today = ManagerTimer::getDate().yearDay;
        if (std::exchange(day, today) != today) byType.erase(INFO_TYPE_SKILL_POINT);
        for (InfoType type : {INFO_TYPE_COIN, INFO_TYPE_ACTION}) byType.erase(type);
        for (const Value& told : answer.data.items()) readInfo(told);
    });
    Request::onAnswer("ingotBuy", applyPurchase);
    Request::onAnswer("buySkillPt", applySkillPoints);
}

Info IngotBuy::getInfo(InfoType type) {
    auto& byType = session<Purchases>().byType;
    auto known = byType.find(type);
    return known == byType.end() ? Info{.cost = price(type, 1)} : known->second;
}

bool IngotBuy::isKnown(InfoType type) {
    return session<Purchases>().byType.contains(type);
}

double IngotBuy::getDelta() {
    return session<Purchases>().delta;
}
