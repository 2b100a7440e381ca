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

/// The hall of fame has two. What is the lord's own stands there in lists, with a place for each board.
struct Board {
    const char *name, *order; ///< the field by which it is sorted
    size_t number;
};
constexpr Board ByFight = {"fightRank", "fightValue", 0}, ByLevel = {"levelRank", "lordLevel", 1};

const Board& boardOf(const Value& type) {
    return type == FameRankBo::RANK_FIGHT ? ByFight : ByLevel;
}

/// The others as they stand, and the lord where he belongs among them.
Value rowsOf(World& world, const Board& board) {
    Value::List rows = world.answer("fameRankAll")[board.name].items();
    const Value& hall = world.answer("fameRankTop");
    Value own = world.lordAsListed().set("fightValue", Strength::fightValue(world));
    own.set("praise", hall["myPraise"][board.number]).set("message", hall["myMessage"][board.number]);
    auto place = std::ranges::find_if(
        rows, [&](const Value& row) { return row[board.order].toReal() < own[board.order].toReal(); });
    if (place != rows.end()) {
        rows.insert(place, own);
        rows.pop_back();
    }
    return Value::list(rows);
}

Value tellBoards(World& world, const Value&) {
    return Value::record({{ByFight.name, rowsOf(world, ByFight)}, {ByLevel.name, rowsOf(world, ByLevel)}});
}

/// The first six of each board have a place there.
Value tellHall(World& world, const Value&) {
    constexpr size_t Places = 6;
    Value hall = world.answer("fameRankTop").copy();
    for (const Board& board : {ByFight, ByLevel}) {
        Value::List rows = rowsOf(world, board).items();
        rows.resize(std::min(rows.size(), Places));
        hall.set(board.name, Value::list(rows));
    }
    return hall.set("myFightValue", Strength::fightValue(world));
}

Value praise(World& world, const Value& param) {
    Value& hall = world.answer("fameRankTop");
    const Board& board = boardOf(param["type"]);
    Value praised = findEntry(world.answer("fameRankAll")[board.name], "lordId", param["lordId"]);
    if (hall["praiseCount"].toInt() <= 0 || (!praised && param["lordId"] != world.lord()["lordId"]))
        return result(0);
    hall.set("praiseCount", hall["praiseCount"].toInt() - 1);
    if (praised)
        raise(praised, "praise");
    else
        listIn(hall, "myPraise").setItem(board.number, hall["myPraise"][board.number].toInt() + 1);
    world.give(ITEM_TYPE_COIN, 0, FameRankBo::praiseAward);
    return result(1);
}

Value leaveWord(World& world, const Value& param) {
    listIn(world.answer("fameRankTop"), "myMessage").setItem(boardOf(param["type"]).number, param["message"]);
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
            Lords::asFighter(lord)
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
    Value boards = Value::record();
    for (const Board& board : {ByFight, ByLevel}) {
        std::ranges::stable_sort(rows, std::greater(),
                                 [&board](const Value& row) { return row[board.order].toInt(); });
        boards.set(board.name, Value::list(rows).copy());
    }
    return boards;
}

void sayInGang(World& world, const Value& member, const Value& words, int64_t time) {
    write(world, Value::record({{"type", GangChannel}, {"time", time}, {"msg", words}, {"lordVip", 0}}),
          member);
}

void emptyGangChannel(World& world) {
    removeEntries(world.answer("getChatList")["data"],
                  [](const Value& message) { return message["type"] == GangChannel; });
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
