#pragma once

#include <cstdint>
#include <vector>

/// What the rings pay, duel by duel.
namespace RingDM {

struct Prize {
    double coin = 0;
    double ingot = 0;
    int64_t exp = 0;
    int fosterNum = 0; ///< destiny stones
    int heroPieceNum = 0;
};
/// For each of a ring's five duels.
std::vector<Prize> getRingsById(int ringId);
/// For all of them together.
Prize getTotalPrizeById(int ringId);

} // namespace RingDM
