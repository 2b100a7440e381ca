#include "server/rules/social/MailRules.h"

#include "server/rules/Mails.h"

namespace {

Value findMail(World& world, const Value& param) {
    return findEntry(world.answer("getMails")["mails"], "key", param["key"]);
}

Value readMail(World& world, const Value& param) {
    Value mail = findMail(world, param);
    if (mail && mail["state"].toInt() == 0) mail.set("state", 1);
    return Value::record({{"result", mail ? 1 : 3}});
}

Value takeMailGifts(World& world, const Value& param) {
    Value mail = findMail(world, param);
    bool first = mail && mail["state"].toInt() < 2;
    if (first) world.giveAll(mail["awards"]);
    if (first) mail.set("state", 2);
    return Value::record({{"result", first ? 1 : mail ? 2 : 4}});
}

Value deleteMail(World& world, const Value& param) {
    removeEntry(world.answer("getMails")["mails"], "key", param["key"]);
    return {};
}

/// Any code counts, but all are of one kind, of which a lord may use one. What it brings comes by mail.
Value redeemCode(World& world, const Value& param) {
    Value mails = world.answer("getMails")["mails"];
    const Value &code = param["code"], &used = world.notes()["code"];
    if (used == code || findEntry(mails, "key", code)) return Value::record({{"result", "2"}});
    if (used) return Value::record({{"result", "3"}});
    world.notes().set("code", code);
    Value mail = newMail(code, MailKind::CodeRedeemed);
    mails.push(mail.set("awards", Value::parse(R"([{"type":6,"item":0,"count":100}])")));
    return Value::record({{"result", "0"}});
}

} // namespace

RuleTable mailRules() {
    return {
        {"mailInfo", readMail, {{"key", Needed::Kept}}},
        {"mailAward", takeMailGifts, {{"key", Needed::Kept}}},
        {"mailDel", deleteMail, {{"key", Needed::Kept}}},
        {"convertCode", redeemCode, {{"code", Needed::Text}}},
    };
}
