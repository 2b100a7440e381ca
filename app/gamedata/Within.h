#pragma once

#include "engine/services/Value.h"

#include <algorithm>
#include <cmath>

/// Reads a number from an answer and holds it within what is possible; what isn't there counts as the least,
/// and so does all when the most comes from an empty table.
template<class Number = int>
Number within(const Value& number, int64_t least, int64_t most) {
    return static_cast<Number>(std::clamp(number.toInt(least), least, std::max(least, most)));
}

/// How often, how many: with room to count on.
inline int countOf(const Value& number) {
    return within<int>(number, 0, 1'000'000'000);
}

/// More of anything than a player will ever have: sums of it stay exact.
inline constexpr double Plenty = 1e12;
/// The same for money and other amounts, which may have a fraction.
inline double amountOf(const Value& number, double least = 0) {
    double amount = number.toReal(least);
    return std::isnan(amount) ? least : std::clamp(amount, least, Plenty);
}
