#pragma once

#include <cstdint>
#include <optional>

/// A random sequence that its seed repeats. Who draws, and when, is part of every battle; so each has dice of
/// its own, and what is only for the eyes keeps away from them.
class Dice {
public:
    /// Seeded by the device's clock.
    Dice();
    explicit Dice(double seed)
        : seed_(seed) {}
    /// With which the sequence goes on.
    double seed() const { return seed_; }

    /// From `min` to `max`; nothing from an empty range, though that is a draw as well.
    std::optional<int64_t> randomInt(int64_t min, int64_t max);
    /// From `min` to `max` in steps of 1 / `accuracy`.
    double randomFloat(double min, double max, double accuracy = 100);
    /// Draws only for a chance below 100 percent.
    bool happens(double percent);

private:
    std::optional<double> draw(double min, double max);

    // Every client and the server draw the same numbers only if they all reckon in doubles, as here.
    double seed_;
};
