#include "gamedata/arena/ArenaDM.h"

#include "tables/DataBase.h"

namespace {

ArenaDM::RankAward read(const Table::Row& row) {
    return {.rankBegin = row["rankBegin"].toInt(),
            .rankEnd = row["rankEnd"].toInt(),
            .awards = parseServerOrDBBagData(Value::parse(row["awards"].text()))};
}

} // namespace

std::optional<ArenaDM::RankAward> ArenaDM::getAwardByRank(int64_t rank) {
    for (const Table::Row& row : DataBase::table("s_arena_award").all())
        if (row["rankBegin"].toInt() <= rank && rank <= row["rankEnd"].toInt()) return read(row);
    return {};
}

std::vector<ArenaDM::RankAward> ArenaDM::getRankAwards() {
    constexpr int64_t Shown = 6;
    std::vector<RankAward> awards;
    for (int64_t rank = 1; rank <= Shown; ++rank)
        if (auto award = getAwardByRank(rank); award && award->rankBegin == rank) awards.push_back(*award);
    return awards;
}
