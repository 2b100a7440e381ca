#pragma once

#include <cstdint>
#include <iterator>
#include <random>

/// The storm's luck: the same seed gives the same throws everywhere.
class Dice {
public:
    explicit Dice(uint32_t seed)
        : source(seed) {}

    size_t below(size_t limit) { return source() % limit; }
    bool onceIn(size_t throws) { return below(throws) == 0; }
    double between(double least, double most) { return least + (most - least) * static_cast<double>(below(1001)) / 1000; }
    template<class List>
    const auto& any(const List& list) {
        return std::begin(list)[below(std::size(list))];
    }

    std::mt19937 source;
};
