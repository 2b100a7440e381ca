#include "server/rules/Mails.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/rules/Rules.h"

Value newMail(const Value& key, MailKind kind) {
    return Value::record({{"key", key}, {"type", static_cast<int>(kind)}, {"state", 0}})
        .set("time", Calendar::date(Clock::now()));
}

Value sendMail(World& world, MailKind kind, const Value& awards, const Value& param) {
    constexpr int64_t Canned = 100;
    Value sent = newMail(nextNumber(world, "letters", Canned), kind);
    listIn(world.answer("getMails"), "mails").push(sent.set("awards", awards).set("param", param));
    return sent;
}
