#include "server/rules/Letters.h"

#include "engine/world/Clock.h"

std::string letterDate() {
    Clock::Date today = Clock::date(Clock::now());
    return std::to_string(today.year) + "-" + std::to_string(today.month) + "-" + std::to_string(today.day);
}

void sendLetter(World& world, int type, const Value& awards, const Value& param) {
    constexpr int64_t FirstKey = 100;
    int64_t number = world.notes()["letters"].toInt(FirstKey) + 1;
    world.notes().set("letters", number);
    Value letter = Value::record({{"key", number}, {"type", type}, {"state", 0}, {"time", letterDate()}});
    Value(world.answer("getMails")["mails"]).push(letter.set("awards", awards).set("param", param));
}
