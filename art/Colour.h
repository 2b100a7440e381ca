#pragma once

// A colour with opacity, all parts 0 to 1.
struct Colour {
    double r = 0, g = 0, b = 0, a = 1;

    constexpr Colour with(double alpha) const { return {r, g, b, alpha}; }
    constexpr Colour mix(Colour other, double part) const {
        return {r + (other.r - r) * part, g + (other.g - g) * part, b + (other.b - b) * part,
                a + (other.a - a) * part};
    }
    constexpr Colour lighter(double part) const { return mix({1, 1, 1, a}, part); }
    constexpr Colour darker(double part) const { return mix({0, 0, 0, a}, part); }
};

constexpr Colour rgb(unsigned hex) {
    return {(hex >> 16 & 255) / 255.0, (hex >> 8 & 255) / 255.0, (hex & 255) / 255.0, 1};
}

// The house colours. Hide colours are for what is lit from behind, the rest for what lies in the light.
namespace palette {
inline constexpr Colour amber = rgb(0xe0922f), vermilion = rgb(0xc8331f), jade = rgb(0x4f9a6b),
                        indigo = rgb(0x31517f), ink = rgb(0x1a1311), gold = rgb(0xe2b659),
                        brightGold = rgb(0xffe9a8), darkGold = rgb(0x7d5320), lacquer = rgb(0x4a1a12),
                        darkLacquer = rgb(0x240c09), wood = rgb(0x6b2e1c), paper = rgb(0xecdcb8),
                        agedPaper = rgb(0xcfb686), silk = rgb(0xd9c79c), mist = rgb(0xe6dcc6),
                        flesh = rgb(0xf0cf9c), white = rgb(0xffffff), black = rgb(0x000000),
                        clear = {0, 0, 0, 0};

// 1 white, 2 green, 3 blue, 4 purple, 5 orange.
constexpr Colour quality(int n) {
    constexpr Colour colours[] = {rgb(0x8a8077), rgb(0xd8d2c4), rgb(0x58b34a),
                                  rgb(0x3f8fe0), rgb(0xa957dc), rgb(0xf08a24)};
    return colours[n < 0 || n > 5 ? 0 : n];
}

// 1 Wei blue, 2 Shu green, 3 Wu red, 4 others yellow.
constexpr Colour kingdom(int n) {
    constexpr Colour colours[] = {rgb(0x8a8077), rgb(0x3c6fb0), rgb(0x3f9455), rgb(0xc23b2a), rgb(0xd39a2c)};
    return colours[n < 0 || n > 4 ? 0 : n];
}
} // namespace palette
