#pragma once

#include "protocol/Listener.h"

#include <string>
#include <vector>

/// A pack that Christmas coupons buy.
struct ChristmasGift {
    int64_t id = 0;
    double price = 0; ///< in coupons
    bool limited = false;
    int64_t stock =
        0; ///< of a limited one, when the event was asked for: how many the whole server may buy today
    int64_t left = 0; ///< of them since the last purchase
    bool operator==(const ChristmasGift&) const = default;
};

/// The Christmas event: coupons, which the player earns everywhere in the game, for packs of gifts.
namespace ChristmasBO {

/// Applies answers; once, at the start of the program.
void connect();

void asynGetChristmasData(Listener<> done);
/// Seconds.
int64_t getRemainTime();
double getCoupons();
const std::vector<ChristmasGift>& getGifts();
/// Who was lucky with a pack, and what was in it.
std::vector<std::string> getChristmasHistory();

/// Says why a pack can't be had, or buys it and then calls.
void asynBuyGift(int64_t id, Listener<> done);

} // namespace ChristmasBO
