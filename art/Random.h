#pragma once
#include <cstdint>
#include <string_view>

// Chance that falls the same way each time: seed it with a number or a name.
//
// Draw once in a call's arguments: the compiler chooses their order, and another one would draw other hills.
class Random {
public:
    explicit Random(uint64_t seed = 1)
        : state_(seed * 0x9e3779b97f4a7c15u + 0x632be59bd9b4e019u) {}
    explicit Random(std::string_view name)
        : Random(hash(name)) {}

    static uint64_t hash(std::string_view text) {
        uint64_t h = 0xcbf29ce484222325u;
        for (unsigned char c : text) h = (h ^ c) * 0x100000001b3u;
        return h;
    }

    uint64_t bits() {
        uint64_t z = (state_ += 0x9e3779b97f4a7c15u);
        z = (z ^ (z >> 30)) * 0xbf58476d1ce4e5b9u;
        z = (z ^ (z >> 27)) * 0x94d049bb133111ebu;
        return z ^ (z >> 31);
    }
    double unit() { return double(bits() >> 11) / 9007199254740992.0; }
    double range(double low, double high) { return low + (high - low) * unit(); }
    // Both ends can come.
    int integer(int low, int high) { return low + int(bits() % uint64_t(high - low + 1)); }

private:
    uint64_t state_;
};

// Smooth noise between -1 and 1; `octaves` adds ever finer detail.
double noise(double x, double y, uint64_t seed = 0, int octaves = 1);
