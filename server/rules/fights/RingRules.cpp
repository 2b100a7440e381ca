#include "server/rules/fights/RingRules.h"

#include "gamedata/arena/RingDM.h"
#include "gamedata/items/PropDM.h"
#include "player/arena/RingInfo.h"
#include "server/bots/Lords.h"
#include "server/rules/Deeds.h"
#include "server/rules/Strength.h"
#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// Five as other lords have them: in bronze lords some levels younger, in gold older ones. The best comes last,
/// where it pays most.
Value ringEnemies(World& world, int64_t ringId) {
    constexpr size_t Enemies = 5;
    constexpr int64_t EachRing = 10;
    int64_t level = world.lord()["level"].toInt() + EachRing * (ringId - RING_SILVER);
    Value::List enemies;
    while (enemies.size() < Enemies) {
        Value heroes = Lords::unhurt(Lords::ofLevel(level, world.random())),
              hero = heroes[world.random() % heroes.size()];
        if (!findEntry(Value::list(enemies), "heroId", hero["heroId"])) enemies.push_back(hero);
    }
    std::ranges::sort(enemies, {}, &Strength::ofHero);
    return Value::list(enemies);
}

/// The ring stands in "ringPart" as the client asks for it when it comes back.
Value chooseRing(World& world, const Value& param) {
    constexpr int64_t Unhurt = 4294967295;
    Value& ring = world.answer("ringInfo");
    int64_t ringId = param["ringId"].toInt();
    // Who chooses again hasn't heard the answer: it costs one try.
    if (const Value& part = world.answer("ringPart"); ring["ringId"] == ringId)
        return Value::record(
            {{"enemyHeroBattleId", part["enemyHeroBattleId"]}, {"enemyHero", part["enemyHero"].copy()}});
    if (ring["count"].toInt() <= 0) return WrongParameter;
    Value enemies = ringEnemies(world, ringId), own = Value::list();
    for (const Value& id : param["heros"].items()) own.push(id).push(Unhurt);
    ring.set("count", ring["count"].toInt() - 1).set("ringId", ringId);
    Value first = enemies[0]["heroId"];
    world.answer("ringPart") = Value::record({{"heroList", own}, {"enemyHero", enemies}});
    world.answer("ringPart").set("enemyHeroBattleId", first).set("history", Value::list());
    return Value::record({{"enemyHeroBattleId", first}, {"enemyHero", enemies}});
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

/// Some heroes are to be sent into rings again and again.
Value beginDuel(World& world, const Value& param) {
    constexpr int FightRing = 20;
    for (const Table::Row& bond : DataBase::table("s_achievement").all("dataType", FightRing))
        if (Value::parse(bond["params"].toText())[0] == param["heroId"])
            countAchievement(world, bond["achievementId"].toInt(), 1);
    return {};
}

void endRing(World& world) {
    world.answer("ringInfo").set("ringId", RING_INVALID);
    world.count(Deeds::RingFought);
}

/// What the ring's table promises for beating the enemy of a place.
Value payDuel(World& world, size_t place) {
    int ringId = world.answer("ringInfo")["ringId"].toInt32();
    RingDM::Prize own = RingDM::getRingsById(std::clamp<int>(ringId, RING_BRONZE, RING_GLODEN))[place];
    Value prize = Value::record({{"coin", own.coin}, {"ingot", own.ingot}, {"exp", own.exp}});
    world.givePrize(prize.set("item", Value::list({PROP_ID_DESTINY_STONE, own.fosterNum})));
    return prize;
}

/// The enemies come one after another.
Value endDuel(World& world, const Value& param) {
    bool won = param["star"].toInt() > 0;
    Value &part = world.answer("ringPart"), enemies = part["enemyHero"];
    size_t place = 0;
    while (place < enemies.size() && enemies[place]["heroId"] != param["enemyHeroId"]) ++place;
    if (place == enemies.size()) return WrongParameter;
    keepDuel(part, param, won);
    Value answer = Value::record({{"enemyHeroId", param["enemyHeroId"]}, {"history", part["history"]}});
    if (!won) {
        if (!anyLeft(part["heroList"])) endRing(world);
        return answer;
    }
    world.count(Deeds::DuelWon);
    answer.set("ringAward", payDuel(world, place));
    const Value& next = enemies[place + 1]["heroId"];
    if (!next) endRing(world);
    part.set("enemyHeroBattleId", next.toInt());
    return answer.set("enemyHeroId", next.toInt());
}

} // namespace

RuleTable ringRules() {
    return {
        {"ringChoose", chooseRing, {{"ringId", 1, 3}, {"heros", Needed::List}}},
        {"beginRing", beginDuel, {"heroId"}},
        {"endRing", endDuel, {"star", "grid", "heroId", "heroHp", "enemyGrid", "enemyHeroId", "enemyHp"}},
    };
}
