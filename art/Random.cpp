#include "art/Random.h"

#include <cmath>

namespace {
double corner(int64_t x, int64_t y, uint64_t seed) {
    uint64_t h = uint64_t(x) * 0x9e3779b97f4a7c15u ^ uint64_t(y) * 0xc2b2ae3d27d4eb4fu ^
                 (seed + 1) * 0x165667b19e3779f9u;
    h = (h ^ (h >> 29)) * 0xbf58476d1ce4e5b9u;
    h ^= h >> 32;
    return double(h & 0xffffffff) / 2147483647.5 - 1;
}
} // namespace

double noise(double x, double y, uint64_t seed, int octaves) {
    double sum = 0, weight = 1, total = 0;
    for (int i = 0; i < octaves; i++) {
        double fx = std::floor(x), fy = std::floor(y), u = x - fx, v = y - fy;
        u = u * u * (3 - 2 * u), v = v * v * (3 - 2 * v);
        auto ix = int64_t(fx), iy = int64_t(fy);
        double top = corner(ix, iy, seed + i) * (1 - u) + corner(ix + 1, iy, seed + i) * u;
        double low = corner(ix, iy + 1, seed + i) * (1 - u) + corner(ix + 1, iy + 1, seed + i) * u;
        sum += weight * (top * (1 - v) + low * v);
        total += weight;
        weight /= 2, x *= 2, y *= 2;
    }
    return sum / total;
}
