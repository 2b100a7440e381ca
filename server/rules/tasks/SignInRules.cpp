#include "server/rules/tasks/SignInRules.h"

#include "engine/world/Clock.h"
#include "tables/DataBase.h"

#include <bit>

namespace {

/// The n-th signing of the month takes the n-th reward.
Value signIn(World& world, const Value&) {
    Value& board = world.answer("getSign");
    int64_t days = board["record"].toInt(), today = int64_t(1) << Clock::date(Clock::now()).day;
    if (days & today) return TakenAlready;
    std::vector<Table::Row> rows = DataBase::table("s_sign").all("signMonth", board["month"]);
    size_t signings = static_cast<size_t>(std::popcount(static_cast<uint64_t>(days)));
    board.set("record", days | today);
    if (signings >= rows.size()) return {};
    const Table::Row& reward = rows[signings];
    int64_t vip = reward["vip"].toInt();
    double times = vip > 0 && world.lord()["vip"].toInt() >= vip ? 2 : 1;
    if (times == 2) board.set("doubling", board["doubling"].toInt() | today);
    world.give(reward["itemType"].toInt(), reward["itemId"].toInt(), reward["itemCount"].toReal() * times);
    return {};
}

/// The second half of today's reward, for lords who have reached its VIP level since.
Value doubleSignIn(World& world, const Value& param) {
    Value& board = world.answer("getSign");
    int64_t days = board["record"].toInt(), today = int64_t(1) << Clock::date(Clock::now()).day;
    if (!(days & today) || board["doubling"].toInt() & today) return TakenAlready;
    std::vector<Table::Row> rows = DataBase::table("s_sign").all("signMonth", board["month"]);
    auto signings = static_cast<size_t>(std::popcount(static_cast<uint64_t>(days)));
    if (param["dayth"] != signings || signings > rows.size()) return WrongParameter;
    const Table::Row& reward = rows[signings - 1];
    if (int64_t vip = reward["vip"].toInt(); vip == 0 || world.lord()["vip"].toInt() < vip) return TooLowVip;
    board.set("doubling", board["doubling"].toInt() | today);
    world.give(reward["itemType"].toInt(), reward["itemId"].toInt(), reward["itemCount"].toReal());
    return {};
}

} // namespace

RuleTable signInRules() {
    return {
        {"doSign", signIn},
        {"reSign", doubleSignIn, {{"dayth", 1, 31}}},
    };
}
