#include "server/RivalRules.h"

#include "gamedata/arena/RingDM.h"
#include "gamedata/items/BagKind.h"
#include "player/arena/RingInfo.h"

#include <algorithm>

namespace {

enum Refusal : int { WrongParameter = 202, NoVigor = 341 };

Value beginChallenge(World& world, const Value&) {
    constexpr int Vigor = 2;
    int64_t left = world.lord()["vigor"].toInt() - Vigor;
    if (left < 0) return NoVigor;
    world.lord().set("vigor", left);
    return {};
}

Value tellStanding(World& world, const Value&) {
    return world.answer("getJJC").set("jjcCoin", world.has(ITEM_TYPE_ARENA_COIN));
}

/// The winner takes the better rank; a new best one is paid.
Value endChallenge(World& world, const Value& param) {
    Value rival = findEntry(world.answer("getJJCRival")["rival"], "lordId", param["rivalLordId"]);
    Value& standing = world.answer("getJJC");
    int64_t rank = standing["rank"].toInt(), best = standing["bestRank"].toInt();
    if (!rival) return WrongParameter;
    bool won = param["star"].toInt() > 0;
    if (won) rank = std::min(rank, rival["rank"].toInt());
    Value awards = Value::list({Value::list({ITEM_TYPE_ARENA_COIN, 0, won ? 10 : 2})});
    int64_t ingots = std::max<int64_t>(0, best - rank);
    world.giveAll(awards);
    world.give(ITEM_TYPE_INGOT, 0, static_cast<double>(ingots));
    standing.set("rank", rank).set("bestRank", std::min(best, rank));
    return Value::record({{"rank", rank}, {"oldRank", best}, {"ingot", ingots}, {"awardList", awards}});
}

constexpr int64_t Unhurt = 4294967295;

/// The ring stands in "ringPart" as the client asks for it when it comes back.
Value chooseRing(World& world, const Value& param) {
    Value& ring = world.answer("ringInfo");
    if (ring["count"].toInt() <= 0) return WrongParameter;
    Value enemies = Value::list(), own = Value::list();
    for (int64_t id : {2, 3, 4, 5, 6})
        enemies.push(Value::record({{"heroId", id}, {"level", 30}, {"star", 2}, {"hp", Unhurt}}));
    for (const Value& id : Value::parse(param["heros"].text()).items()) own.push(id).push(Unhurt);
    ring.set("count", ring["count"].toInt() - 1).set("ringId", param["ringId"]);
    world.answer("ringPart") = Value::record({{"heroList", own}, {"enemyHero", enemies}});
    world.answer("ringPart").set("enemyHeroBattleId", 2).set("history", Value::list());
    return Value::record({{"enemyHeroBattleId", 2}, {"enemyHero", enemies}});
}

/// Both keep their wounds and their energy.
void keepDuel(Value& part, const Value& param, bool won) {
    part.set("grid", param["grid"]).set("enemyGrid", param["enemyGrid"]);
    part.set("heroBattleId", won ? param["heroId"] : Value(0));
    findEntry(part["enemyHero"], "heroId", param["enemyHeroId"]).set("hp", param["enemyHp"]);
    Value own = part["heroList"];
    for (size_t i = 0; i + 1 < own.size(); i += 2)
        if (own[i] == param["heroId"]) own.setItem(i + 1, param["heroHp"]);
    Value history = part["history"];
    history.push(Value::list({param["heroId"], param["enemyHeroId"], won ? 1 : 0}));
}

bool anyLeft(const Value& heroList) {
    for (size_t i = 0; i + 1 < heroList.size(); i += 2)
        if (heroList[i].toInt() != 0 && heroList[i + 1].toInt() > 0) return true;
    return false;
}

/// The enemies come in the order of their ids.
Value endDuel(World& world, const Value& param) {
    constexpr int First = 2, Last = 6;
    bool won = param["star"].toInt() > 0;
    Value& part = world.answer("ringPart");
    keepDuel(part, param, won);
    Value answer = Value::record({{"enemyHeroId", param["enemyHeroId"]}, {"history", part["history"]}});
    if (!won) {
        if (!anyLeft(part["heroList"])) world.answer("ringInfo").set("ringId", 0);
        return answer;
    }
    auto duel = static_cast<size_t>(std::clamp<int64_t>(param["enemyHeroId"].toInt(), First, Last) - First);
    int ringId = static_cast<int>(world.answer("ringInfo")["ringId"].toInt());
    RingDM::Prize own = RingDM::getRingsById(std::clamp<int>(ringId, RING_BRONZE, RING_GLODEN))[duel];
    int64_t next = param["enemyHeroId"].toInt() + 1;
    if (next > Last) world.answer("ringInfo").set("ringId", 0);
    part.set("enemyHeroBattleId", next);
    Value prize =
        Value::record({{"coin", own.coin}, {"exp", 30}, {"item", Value::list({14, own.fosterNum, 2, 1})}});
    prize.set("meta1", "[1,2]").set("heroPiece", Value::list({9, 3}));
    for (const Value& item :
         {Value::list({ITEM_TYPE_COIN, 0, own.coin}), Value::list({ITEM_TYPE_PROP, 14, own.fosterNum}),
          Value::list({ITEM_TYPE_PROP, 2, 1}), Value::list({ITEM_TYPE_MATERIAL, 1, 2}),
          Value::list({ITEM_TYPE_YUANSHEN, 9, 3})})
        world.giveAll(Value::list({item}));
    world.giveExp(30);
    return answer.set("enemyHeroId", next > Last ? 0 : next).set("ringAward", prize);
}

} // namespace

const std::map<std::string_view, Rule>& rivalRules() {
    static const std::map<std::string_view, Rule> rules = {
        {"getJJC", tellStanding},   {"beginJJC", beginChallenge}, {"endJJC", endChallenge},
        {"ringChoose", chooseRing}, {"endRing", endDuel},
    };
    return rules;
}
