#include "gamedata/CostDM.h"

#include "tables/DataBase.h"

#include <algorithm>

namespace {

/// The n-th purchase of a type; an empty row when it has no price.
Table::Row priceRow(int type, int n) {
    for (const Table::Row& row : DataBase::table("s_cost").all("buyType", type))
        if (row["buyCount"] == n) return row;
    return {};
}

} // namespace

std::optional<double> CostDM::price(int type, int n, std::optional<int> last) {
    Table::Row row = priceRow(type, std::min(n, last.value_or(priced(type))));
    if (!row) return {};
    return row["cost"].toReal();
}

bool CostDM::isPaidInCoins(int type, int n) {
    constexpr int Coins = 1;
    return priceRow(type, n)["costType"] == Coins;
}

int CostDM::priced(int type) {
    return static_cast<int>(DataBase::table("s_cost").all("buyType", type).size());
}

std::optional<CostDM::CoinOffer> CostDM::coinOffer(int n) {
    Table::Row row = DataBase::table("s_coin").byId(n);
    if (!row) return {};
    return CoinOffer{.ingotCost = row["ingotCost"].toReal(), .coin = row["coin"].toReal()};
}
