#include "server/rules/tasks/SignInRules.h"

#include "engine/world/Clock.h"
#include "tables/DataBase.h"

#include <bit>

namespace {

/// The board keeps the days of its month as bits: "record" those of a signing, "doubling" those whose reward
/// came twice.
int64_t today() {
    return int64_t(1) << Clock::date(Clock::now()).day;
}

bool hasToday(const Value& board, const char* days) {
    return (board[days].toInt() & today()) != 0;
}

void addToday(Value board, const char* days) {
    board.set(days, board[days].toInt() | today());
}

size_t signings(const Value& board) {
    return static_cast<size_t>(std::popcount(static_cast<uint64_t>(board["record"].toInt())));
}

/// The n-th signing of the month takes the n-th reward; absent when there are fewer.
Table::Row latestReward(const Value& board) {
    std::vector<Table::Row> rewards = DataBase::table("s_sign").all("signMonth", board["month"]);
    size_t latest = signings(board);
    return 0 < latest && latest <= rewards.size() ? rewards[latest - 1] : Table::Row();
}

/// From some VIP level on, which not every reward has.
bool isDoubled(World& world, const Table::Row& reward) {
    int64_t vip = reward["vip"].toInt();
    return vip > 0 && world.lord()["vip"].toInt() >= vip;
}

void give(World& world, const Table::Row& reward, double times) {
    world.give(reward["itemType"].toInt(), reward["itemId"].toInt(), reward["itemCount"].toReal() * times);
}

Value signIn(World& world, const Value&) {
    Value& board = world.answer("getSign");
    if (hasToday(board, "record")) return TakenAlready;
    addToday(board, "record");
    Table::Row reward = latestReward(board);
    if (!reward) return {};
    bool doubled = isDoubled(world, reward);
    if (doubled) addToday(board, "doubling");
    give(world, reward, doubled ? 2 : 1);
    return {};
}

/// The second half of today's reward, for lords who have reached its VIP level since.
Value doubleSignIn(World& world, const Value& param) {
    Value& board = world.answer("getSign");
    if (!hasToday(board, "record") || hasToday(board, "doubling")) return TakenAlready;
    Table::Row reward = latestReward(board);
    if (param["dayth"] != signings(board) || !reward) return WrongParameter;
    if (!isDoubled(world, reward)) return TooLowVip;
    addToday(board, "doubling");
    give(world, reward, 1);
    return {};
}

} // namespace

RuleTable signInRules() {
    return {
        {"doSign", signIn},
        {"reSign", doubleSignIn, {{"dayth", 1, 31}}},
    };
}
