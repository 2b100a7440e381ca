#include "gamedata/DataUtil.h"

#include "engine/world/Clock.h"

#include <cmath>

namespace {

// Every client and the server draw the same numbers only if they all reckon in doubles, as here.
std::optional<double> seed;

double clockSeed() {
    return static_cast<double>(Clock::now());
}

/// The remainder takes the sign of the divisor.
double modulo(double number, double divisor) {
    return number - std::floor(number / divisor) * divisor;
}

std::optional<double> draw(double min, double max) {
    constexpr double Multiplier = 16807, Modulus = 2147483647;
    seed = modulo(seed.value_or(clockSeed()) * Multiplier, Modulus);
    double range = max - min + 1;
    if (range == 0) return {};
    return max == min ? min : std::floor(modulo(*seed, range)) + min;
}

} // namespace

void DataUtil::setSeed(std::optional<double> start) {
    seed = start.value_or(clockSeed());
}

void DataUtil::clearSeed() {
    seed.reset();
}

std::optional<int64_t> DataUtil::randomInt(int64_t min, int64_t max) {
    std::optional<double> drawn = draw(static_cast<double>(min), static_cast<double>(max));
    if (!drawn) return {};
    return static_cast<int64_t>(*drawn);
}

double DataUtil::randomFloat(double min, double max, double accuracy) {
    return draw(min * accuracy, max * accuracy).value_or(0) / accuracy;
}

bool DataUtil::happens(double percent) {
    return percent >= 100 || *randomInt(1, 100) <= percent;
}
