#pragma once

#include <cstdint>
#include <optional>
#include <vector>

/// What the player has paid for with real money: `session<TopUp>()`. `player/shops/Recharge.h` keeps it.
struct TopUp {
    double paid = 0;                 ///< in ingots, as the server counts it
    std::vector<int64_t> records;    ///< the offers bought
    std::optional<int64_t> monthEnd; ///< the month card's last second; absent without one
};
