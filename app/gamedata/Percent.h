#pragma once

#include <algorithm>

/// How many whole percent a part has reached: 100 is for all of it. What is left, rounded up, is the rest to
/// 100.
inline int percentOf(double part, double whole) {
    constexpr double Imprecision = 1e-9; // 0.29 * 100 is a little less than 29
    if (whole <= 0) return 0;
    if (part >= whole) return 100;
    return std::clamp(static_cast<int>(part * 100 / whole + Imprecision), 0, 99);
}
