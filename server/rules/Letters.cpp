#include "server/rules/Letters.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/rules/Rules.h"

void sendLetter(World& world, int type, const Value& awards, const Value& param) {
    constexpr int64_t Canned = 100;
    Value letter = Value::record({{"key", nextNumber(world, "letters", Canned)}, {"type", type}, {"state", 0}});
    letter.set("time", Calendar::date(Clock::now())).set("awards", awards).set("param", param);
    listIn(world.answer("getMails"), "mails").push(letter);
}
