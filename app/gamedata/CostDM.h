#pragma once

#include <optional>

/// What can be bought several times a day, each time at a price of its own.
enum CostType : int {
    COST_TYPE_BUY_SKILL_POINT = 1,
    COST_TYPE_BLACK_SHOP = 3, ///< refreshing a shop's goods
    COST_TYPE_MYSTICAL_SHOP = 4,
    COST_TYPE_BUY_POWER = 5,
    COST_TYPE_RESET_ELITE = 6,
    COST_TYPE_TOWER_SHOP = 7,
    COST_TYPE_ARENA_SHOP = 8,
    COST_TYPE_GANG_SHOP = 9,
    COST_TYPE_ARENA_BUY = 10,
    COST_TYPE_ARENA_RESET = 11,
    COST_TYPE_GANG_BUFF = 12,
    COST_TYPE_FIND_ORE = 20,
};

/// Prices that rise with each purchase of the day.
namespace CostDM {

/// Of the n-th purchase, from 1, in the currency of that purchase. Those after the `last`-th cost the same;
/// without one, the last that has a price. Nothing when there is no such price.
std::optional<double> price(int type, int n, std::optional<int> last = {});
/// Whether that purchase is paid with coins; gang contributions ask.
bool isPaidInCoins(int type, int n);
/// How many purchases have a price.
int priced(int type);

struct CoinOffer {
    double ingotCost = 0;
    double coin = 0; ///< at least; the server may give several times as much
};
/// Buying coins for the n-th time today; nothing after the last.
std::optional<CoinOffer> coinOffer(int n);

} // namespace CostDM
