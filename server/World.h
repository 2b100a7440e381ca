#pragma once

#include "engine/services/Value.h"

#include <map>
#include <random>
#include <string>

/// One lord's world as the server holds it. It begins as the canned answers tell it and changes with every
/// request that is accepted.
class World {
public:
    /// What the server answers to a question now. Change it in place: `world.answer("getMails")["mails"]`.
    Value& answer(const std::string& name, const Value& param = {});
    /// Starts a lord who owns next to nothing.
    void newLord(const Value& nick, const Value& portrait);

    Value& lord() { return answer("lordData"); }
    /// The lord's own record of a hero; absent when the hero isn't owned.
    Value hero(const Value& heroId);

    /// Of items, money and heroes alike, by the server's item types.
    double has(int64_t itemType, int64_t id = 0);
    void give(int64_t itemType, int64_t id, double count);
    /// Takes nothing when there is too little.
    bool pay(int64_t itemType, int64_t id, double count);
    void givePower(int64_t power);
    bool payPower(int64_t power);
    /// A list of [itemType, id, count] or of {type, item, count}.
    void giveAll(const Value& awards);
    /// Prizes as tasks give them: {coin, ingot, power, exp, item, meta1, meta2, heroPiece, hero}.
    void givePrize(const Value& prize);
    void giveExp(int64_t exp);
    void giveHeroExp(Value hero, int64_t exp);

    /// The same draws in every run.
    uint32_t random() { return static_cast<uint32_t>(random_()); }

private:
    std::mt19937 random_;
    std::map<std::string, Value> answers_;
};

/// The entry of a list whose field has a value; absent when there is none.
Value findEntry(const Value& list, const char* field, const Value& value);
