#pragma once

#include <cstdint>
#include <optional>

/// The one random sequence of battles and of destiny, which a seed repeats: who draws, and when, is part of
/// every battle.
namespace DataUtil {

/// Without a seed, one from the device's clock.
void setSeed(std::optional<double> seed = {});
/// The next draw takes a seed from the clock.
void clearSeed();

/// From `min` to `max`; nothing from an empty range, though that is a draw as well.
std::optional<int64_t> randomInt(int64_t min, int64_t max);
/// From `min` to `max` in steps of 1 / `accuracy`.
double randomFloat(double min, double max, double accuracy = 100);
/// Draws only for a chance below 100 percent.
bool happens(double percent);

} // namespace DataUtil
