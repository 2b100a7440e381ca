#include "server/rules/Letters.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/rules/Rules.h"

Value newLetter(const Value& key, Letter letter) {
    return Value::record({{"key", key}, {"type", static_cast<int>(letter)}, {"state", 0}})
        .set("time", Calendar::date(Clock::now()));
}

void sendLetter(World& world, Letter letter, const Value& awards, const Value& param) {
    constexpr int64_t Canned = 100;
    Value sent = newLetter(nextNumber(world, "letters", Canned), letter);
    listIn(world.answer("getMails"), "mails").push(sent.set("awards", awards).set("param", param));
}
