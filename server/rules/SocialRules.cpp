#include "server/rules/SocialRules.h"

#include "engine/world/Clock.h"
#include "gamedata/items/BagKind.h"
#include "player/social/FameRankBo.h"
#include "server/Calendar.h"
#include "server/neighbours/Chatter.h"
#include "server/neighbours/Neighbours.h"
#include "server/rules/Strength.h"
#include "server/rules/fights/MineRules.h"
#include "server/rules/gangs/CaptureRules.h"
#include "server/rules/gangs/OwnGang.h"

#include <algorithm>
#include <iterator>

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
    if (hasNeighbours(world)) listenToOthers(world, messages);
    return Value::record({{"data", messages}});
}

void remember(World& world, const Value& message) {
    constexpr size_t Remembered = 60;
    Value said = world.answer("getChatList")["data"];
    said.push(message);
    if (said.size() > Remembered) said.removeItem(0);
}

Value speak(World& world, const Value& param) {
    const Value& lord = world.lord();
    Value message = param["data"].copy();
    message.set("lordId", lord["lordId"]).set("lordName", lord["nick"]).set("lordIcon", lord["portrait"]);
    message.set("lordLevel", lord["level"]).set("lordVip", lord["vip"]).set("time", Clock::now());
    remember(world, message);
    callToCapture(world, message["msg"]["captureData"]["captureBattleId"]);
    callToMine(world, message["msg"]["oreData"]["id"]);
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

/// The others as they stand, and the lord where he belongs among them.
Value board(World& world, size_t number) {
    const char* field = number == 0 ? "fightValue" : "lordLevel";
    Value::List rows = world.answer("fameRankAll")[number == 0 ? "fightRank" : "levelRank"].items();
    const Value &lord = world.lord(), &hall = world.answer("fameRankTop");
    Value own = Value::record({{"lordId", lord["lordId"]}, {"lordName", lord["nick"]}});
    own.set("lordIcon", lord["portrait"]).set("lordLevel", lord["level"]);
    own.set("fightValue", Strength::fightValue(world)).set("praise", hall["myPraise"][number]);
    own.set("message", hall["myMessage"][number]);
    auto place =
        std::ranges::find_if(rows, [&](const Value& row) { return row[field].toReal() < own[field].toReal(); });
    if (place != rows.end()) {
        rows.insert(place, own);
        rows.pop_back();
    }
    return Value::list(rows);
}

Value tellBoards(World& world, const Value&) {
    return Value::record({{"fightRank", board(world, 0)}, {"levelRank", board(world, 1)}});
}

/// The first six of each board have a place there.
Value tellHall(World& world, const Value&) {
    auto top = [](Value::List rows) {
        constexpr size_t Places = 6;
        rows.resize(std::min(rows.size(), Places));
        return Value::list(rows);
    };
    return world.answer("fameRankTop")
        .copy()
        .set("fightRank", top(board(world, 0).items()))
        .set("levelRank", top(board(world, 1).items()))
        .set("myFightValue", Strength::fightValue(world));
}

Value praise(World& world, const Value& param) {
    Value& hall = world.answer("fameRankTop");
    const char* board = param["type"] == FameRankBo::RANK_FIGHT ? "fightRank" : "levelRank";
    Value praised = findEntry(world.answer("fameRankAll")[board], "lordId", param["lordId"]);
    if (hall["praiseCount"].toInt() <= 0 || (!praised && param["lordId"] != world.lord()["lordId"]))
        return result(0);
    hall.set("praiseCount", hall["praiseCount"].toInt() - 1);
    size_t number = param["type"] == FameRankBo::RANK_FIGHT ? 0 : 1;
    if (praised)
        raise(praised, "praise");
    else
        Value(hall["myPraise"]).setItem(number, hall["myPraise"][number].toInt() + 1);
    world.give(ITEM_TYPE_COIN, 0, FameRankBo::praiseAward);
    return result(1);
}

Value leaveWord(World& world, const Value& param) {
    size_t number = param["type"] == FameRankBo::RANK_FIGHT ? 0 : 1;
    Value(world.answer("fameRankTop")["myMessage"]).setItem(number, param["message"]);
    return {};
}

/// The best drills of the week, the lord's own among them.
Value tellDrillRank(World& world, const Value& param) {
    // Ten points a kill, as many as a good team of that level makes.
    constexpr int64_t Shown = 10, AtLeast = 10, EachLevel = 6, Kill = 10;
    if (!hasNeighbours(world)) return {};
    Value::List rows;
    for (int64_t rank = 1; rank <= Shown; ++rank) {
        Lords::Lord lord = Lords::atRank(rank * 97 + param["groundId"].toInt() * 13);
        rows.push_back(
            Value::record({{"lordId", lord.id}, {"nick", lord.name}, {"icon", lord.icon}})
                .set("level", lord.level)
                .set("partyName", OwnGang::nameFor(world, lord))
                .set("score", (AtLeast + lord.level * EachLevel) / Kill * Kill + lord.rank % 4 * Kill));
    }
    const Value &own = world.notes()["drills"][param["groundId"].toText()], &lord = world.lord();
    if (own)
        rows.push_back(Value::record({{"lordId", lord["lordId"]}, {"nick", lord["nick"]}, {"score", own}})
                           .set("icon", lord["portrait"])
                           .set("level", lord["level"])
                           .set("partyName", lord["partyName"]));
    std::ranges::stable_sort(rows, std::greater(), [](const Value& row) { return row["score"].toInt(); });
    rows.resize(Shown);
    for (size_t i = 0; i < rows.size(); ++i) rows[i].set("rank", i + 1);
    return Value::record({{"rank", Value::list(rows)}});
}

Value tellDrillHeroes(World& world, const Value& param) {
    if (param["lordId"] == world.lord()["lordId"])
        return Value::record({{"fighting", Strength::fightValue(world)}, {"heros", Strength::lineup(world)}});
    if (!Lords::isOne(param["lordId"])) return {};
    Lords::Lord lord = Lords::find(param["lordId"]);
    return Value::record({{"fighting", Lords::fightValue(lord)}, {"heros", Lords::lineup(lord)}});
}

/// Who reached it first, long ago.
Value tellFirstFive(World& world, const Value& param) {
    if (!hasNeighbours(world)) return {};
    Value lords = Value::list();
    for (int64_t place = 1; place <= 5; ++place) {
        Lords::Lord lord = Lords::atRank(place * 11 + param["type"].toInt() % 37);
        lords.push(Value::record({{"lordIcon", lord.icon}, {"level", lord.level}, {"nick", lord.name}})
                       .set("vip", lord.rank % 6));
    }
    return Value::record({{"fristFinish", lords}});
}

} // namespace

Value fameBoards() {
    constexpr int64_t Shown = 50;
    constexpr const char* Words[] = {"三国我最强", "天下英雄谁敌手", "", "义字当头", "", "风起云涌", ""};
    Value::List rows;
    for (int64_t rank = 1; rank <= Shown; ++rank) {
        Lords::Lord lord = Lords::atRank(rank);
        rows.push_back(Lords::asListed(lord)
                           .set("fightValue", Lords::fightValue(lord))
                           .set("praise", (Shown - rank) * 3 + rank % 5)
                           .set("message", Words[static_cast<size_t>(rank) % std::size(Words)]));
    }
    auto sorted = [&rows](const char* field) {
        std::ranges::stable_sort(rows, std::greater(),
                                 [field](const Value& row) { return row[field].toInt(); });
        return Value::list(rows).copy();
    };
    return Value::record({{"fightRank", sorted("fightValue")}, {"levelRank", sorted("lordLevel")}});
}

void sayInGang(World& world, const Value& member, const Value& words, int64_t time) {
    Value message = Value::record({{"type", GangChannel}, {"time", time}, {"msg", words}, {"lordVip", 0}});
    for (const char* field : {"lordId", "lordName", "lordIcon", "lordLevel"}) message.set(field, member[field]);
    remember(world, message);
}

void emptyGangChannel(World& world) {
    while (removeEntry(world.answer("getChatList")["data"], "type", GangChannel)) continue;
}

RuleTable socialRules() {
    return {
        {"getChatList", tellChat},
        {"sendChat", speak, {{"data", Needed::Record}}},
        {"setChatBlack", changeBlackList, {"lordId", "type"}},
        {"fameRankTop", tellHall},
        {"fameRankAll", tellBoards},
        {"fameRankPraise", praise, {"type", "lordId"}},
        {"fameRankMessage", leaveWord, {"type", {"message", Needed::Text}}},
        {"getGroundRank", tellDrillRank, {{"groundId", "s_ground"}}},
        {"getGroundHeros", tellDrillHeroes, {"lordId"}},
        {"getAchievementFifth", tellFirstFive, {"type"}},
    };
}
