#pragma once

#include "server/Lists.h"

#include <map>
#include <random>
#include <string>

/// What the goals of the day, the achievements and the opening event count, as their tables number it.
struct Deed {
    int goal = 0;
    int achievement = 0;
    int opening = 0;
};

/// One lord's world as the server holds it. It begins as `home/newlord.json` tells it and changes with every
/// request that is accepted. A test's world without a birth has the canned answers' lord, who has played for
/// some days.
class World {
public:
    World() = default;
    /// Goes on where `state` was asked for; without one nobody lives here yet.
    explicit World(const Value& state);
    Value state() const;
    /// One that goes its own way from here.
    World copy() const;

    bool hasLord = false;
    /// What the server answers to a question now. Change it in place: `world.answer("getMails")["mails"]`.
    Value& answer(const std::string& name, const Value& param = {});
    /// Starts a lord who owns next to nothing.
    void newLord(const Value& nick, const Value& portrait);
    /// Gives the lord another number, in his gang and wherever else he stands.
    void renumber(const Value& lordId);
    /// What the server alone knows of the lord.
    Value& notes() { return notes_; }
    void count(const Deed& deed, double times = 1);

    Value& lord() { return answer("lordData"); }
    /// As gangs and rankings list him: {lordId, lordName, lordIcon, lordLevel}.
    Value lordAsListed();
    /// The lord's own record of a hero; absent when the hero isn't owned.
    Value hero(const Value& heroId);

    /// Of items, money and heroes alike, by the server's item types.
    double has(int64_t itemType, int64_t id = 0);
    void give(int64_t itemType, int64_t id, double count);
    /// Takes nothing when there is too little. Money that is spent counts for the achievements.
    bool pay(int64_t itemType, int64_t id, double count);
    void givePower(int64_t power);
    bool payPower(int64_t power);
    /// A list of [itemType, id, count] or of {type, item, count}.
    void giveAll(const Value& awards);
    /// As the client reads what tasks give.
    void givePrize(const Value& prize);
    void giveExp(int64_t exp);
    void giveHeroExp(Value hero, int64_t exp);

    /// The same draws in every run.
    uint32_t random() { return static_cast<uint32_t>(random_()); }

private:
    std::mt19937 random_;
    std::map<std::string, Value> answers_;
    Value notes_ = Value::record();
};

/// Materials and pieces of equipment share a table: which of the two item types one has.
int64_t metaItemType(const Value& metaId);
