#include "server/rules/social/ChatRules.h"

#include "engine/world/Clock.h"
#include "server/Calendar.h"
#include "server/bots/Bots.h"
#include "server/bots/Chatter.h"
#include "server/bots/Lords.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/mines/MineRules.h"

namespace {

constexpr int GangChannel = 3;

/// Now and then somebody says something in the world's channel.
void listenToOthers(World& world, Value messages) {
    constexpr int64_t Pause = 900, Remembered = 16, WorldChannel = 1;
    int64_t now = Clock::now();
    for (int64_t moment = now / Pause - Remembered; moment <= now / Pause; ++moment) {
        std::mt19937 dice = diceAt(world, moment);
        // All of them come once before one comes again, in another order each day.
        int64_t step = 2 * (moment / (Calendar::Day / Pause)) + 1;
        Chatter::Remark remark = Chatter::make(moment * step, dice);
        int64_t time = moment * Pause + dice() % Pause;
        if (time > now) continue;
        messages.push(Lords::asListed(remark.lord)
                          .set("type", WorldChannel)
                          .set("lordVip", 0)
                          .set("time", time)
                          .set("msg", Value::record({{"type", 1}, {"content", remark.words}})));
    }
}

Value tellChat(World& world, const Value&) {
    Value messages = world.answer("getChatList")["data"].copy();
    if (hasBots(world)) listenToOthers(world, messages);
    return Value::record({{"data", messages}});
}

/// Under the name of who says it.
void write(World& world, Value message, const Value& lord) {
    constexpr size_t Remembered = 60;
    for (const char* field : {"lordId", "lordName", "lordIcon", "lordLevel"}) message.set(field, lord[field]);
    remember(world.answer("getChatList")["data"], message, Remembered);
}

Value speak(World& world, const Value& param) {
    const Value &message = param["data"], &words = message["msg"];
    write(world, message.copy().set("lordVip", world.lord()["vip"]).set("time", Clock::now()),
          world.lordAsListed());
    callToCapture(world, words["captureData"]["captureBattleId"]);
    callToMine(world, words["oreData"]["id"]);
    return {};
}

Value changeBlackList(World& world, const Value& param) {
    constexpr int Block = 1;
    Value blocked = world.answer("getChatBlack")["data"], known = findEntry(blocked, "lordId", param["lordId"]);
    if (param["type"] != Block) return removeEntry(blocked, "lordId", param["lordId"]), Value();
    Value lord = Lords::isOne(param["lordId"])
                     ? Lords::asListed(Lords::find(param["lordId"]))
                     : findEntry(world.answer("getChatList")["data"], "lordId", param["lordId"]);
    if (lord && !known) blocked.push(lord);
    return {};
}

} // namespace

RuleTable chatRules() {
    return {
        {"getChatList", tellChat},
        {"sendChat", speak, {{"data", Needed::Record}}},
        {"setChatBlack", changeBlackList, {"lordId", "type"}},
    };
}

void sayInGang(World& world, const Value& member, const Value& words, int64_t time) {
    write(world, Value::record({{"type", GangChannel}, {"time", time}, {"msg", words}, {"lordVip", 0}}),
          member);
}

void emptyGangChannel(World& world) {
    removeEntries(world.answer("getChatList")["data"],
                  [](const Value& message) { return message["type"] == GangChannel; });
}
