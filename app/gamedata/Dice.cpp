#include "gamedata/Dice.h"

#include "engine/world/Clock.h"

#include <cmath>

namespace {

/// The remainder takes the sign of the divisor.
double modulo(double number, double divisor) {
    return number - std::floor(number / divisor) * divisor;
}

} // namespace

Dice::Dice()
    : seed_(static_cast<double>(Clock::now())) {}

std::optional<double> Dice::draw(double min, double max) {
    constexpr double Multiplier = 16807, Modulus = 2147483647;
    seed_ = modulo(seed_ * Multiplier, Modulus);
    double range = max - min + 1;
    if (range == 0) return {};
    return max == min ? min : std::floor(modulo(seed_, range)) + min;
}

std::optional<int64_t> Dice::randomInt(int64_t min, int64_t max) {
    std::optional<double> drawn = draw(static_cast<double>(min), static_cast<double>(max));
    if (!drawn) return {};
    return static_cast<int64_t>(*drawn);
}

double Dice::randomFloat(double min, double max, double accuracy) {
    return draw(min * accuracy, max * accuracy).value_or(0) / accuracy;
}

bool Dice::happens(double percent) {
    return percent >= 100 || static_cast<double>(*randomInt(1, 100)) <= percent;
}
