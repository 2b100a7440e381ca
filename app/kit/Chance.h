#pragma once

#include "engine/world/Clock.h"

#include <random>

/// Chance for ornaments: who speaks, what falls where. What counts has `Dice` of its own.
namespace Chance {

inline std::mt19937& generator() {
    static std::mt19937 theGenerator{static_cast<uint32_t>(Clock::now())};
    return theGenerator;
}

/// From `min` to `max`.
inline int pick(int min, int max) {
    return std::uniform_int_distribution(min, max)(generator());
}

} // namespace Chance
