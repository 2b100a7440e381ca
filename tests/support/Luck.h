#pragma once

#include <cstdint>
#include <iterator>
#include <random>

/// Luck for whoever plays at random: the same seed gives the same throws everywhere.
class Luck {
public:
    explicit Luck(uint32_t seed)
        : source(seed) {}

    size_t below(size_t limit) { return source() % limit; }
    bool onceIn(size_t throws) { return below(throws) == 0; }
    /// One of them, both ends included.
    int number(int first, int last) {
        return first + static_cast<int>(below(static_cast<size_t>(last - first + 1)));
    }
    double between(double least, double most) {
        return least + (most - least) * static_cast<double>(below(1001)) / 1000;
    }
    template<class List>
    const auto& any(const List& list) {
        return std::begin(list)[below(std::size(list))];
    }

    std::mt19937 source;
};
