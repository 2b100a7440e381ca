#include "server/rules/Letters.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"

void sendLetter(World& world, int type, const Value& awards, const Value& param) {
    constexpr int64_t FirstKey = 100;
    int64_t number = world.notes()["letters"].toInt(FirstKey) + 1;
    world.notes().set("letters", number);
    Value letter =
        Value::record({{"key", number}, {"type", type}, {"state", 0}, {"time", Calendar::date(Clock::now())}});
    Value(world.answer("getMails")["mails"]).push(letter.set("awards", awards).set("param", param));
}
