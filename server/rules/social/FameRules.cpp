#include "server/rules/social/FameRules.h"

#include "gamedata/items/BagKind.h"
#include "player/social/FameRankBo.h"
#include "server/bots/Lords.h"
#include "server/rules/Strength.h"

#include <algorithm>
#include <iterator>

namespace {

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

} // namespace

RuleTable fameRules() {
    return {
        {"fameRankTop", tellHall},
        {"fameRankAll", tellBoards},
        {"fameRankPraise", praise, {"type", "lordId"}},
        {"fameRankMessage", leaveWord, {"type", {"message", Needed::Text}}},
    };
}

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
