#pragma once
#include "art/Canvas.h"

#include <cstdint>
#include <functional>

// Landscapes in ink and mineral colours on silk, lit from behind. A place is painted from far to near: sky,
// mountains with mist between them, water or ground, what stands there, and `finish` at the end.
namespace land {

// The light and the weather of a place.
struct Hour {
    Colour top, middle, low; // the sky from above to the horizon
    Colour light;            // sun or moon, and the edges that it touches
    Colour air;              // mist, and what distance fades into
    Colour crown, slope;     // near mountains: their heads, and what lies below
    Colour ink;              // contours, and all that stands against the light
    Colour field;            // open ground
};

inline constexpr Hour dawn{rgb(0x3b4a66), rgb(0xc98f7c), rgb(0xffd79a), rgb(0xffe9b8), rgb(0xf0c8a0),
                           rgb(0x2f5a6e), rgb(0x8a6f62), rgb(0x231a26), rgb(0x8f7a56)};
inline constexpr Hour day{rgb(0x9db5a8), rgb(0xdccb9a), rgb(0xf6e6bd), rgb(0xfff6d8), rgb(0xf0e2bf),
                          rgb(0x2c7a74), rgb(0xb09a62), rgb(0x2a2a22), rgb(0xa89a62)};
inline constexpr Hour evening{rgb(0x2d5666), rgb(0xc7a478), rgb(0xffcf85), rgb(0xffe2a0), rgb(0xf2cf98),
                              rgb(0x1f6a72), rgb(0xa6864e), rgb(0x1e1c20), rgb(0x8a8a52)};
inline constexpr Hour dusk{rgb(0x3a2848), rgb(0xa8503c), rgb(0xf5a04c), rgb(0xffd890), rgb(0xd98a5a),
                           rgb(0x4a3a5a), rgb(0x8a4a3c), rgb(0x1c1016), rgb(0x7a5a42)};
inline constexpr Hour night{rgb(0x0e1830), rgb(0x24406a), rgb(0x5a86a8), rgb(0xe6f2ff), rgb(0x6a92b0),
                            rgb(0x1c3a5c), rgb(0x3a5a72), rgb(0x080c18), rgb(0x4a5450)};
inline constexpr Hour fire{rgb(0x200c10), rgb(0x7a1e12), rgb(0xf0701e), rgb(0xffd070), rgb(0xb04a20),
                           rgb(0x3a1a1c), rgb(0x74301c), rgb(0x12080a), rgb(0x6a3a26)};
inline constexpr Hour snow{rgb(0x6a86a0), rgb(0xb4c4cc), rgb(0xe8e6da), rgb(0xfffaf0), rgb(0xe4ebee),
                           rgb(0xeef4f6), rgb(0x93a9b8), rgb(0x2a3240), rgb(0xd5dde0)};
inline constexpr Hour jungle{rgb(0x2a4a3c), rgb(0x7fa070), rgb(0xe2dc98), rgb(0xfff2b0), rgb(0xb8c890),
                             rgb(0x1e5a3c), rgb(0x5a7a42), rgb(0x10201a), rgb(0x6a7a42)};

Hour tinted(Hour hour, Colour colour, double part); // all but light and ink

void sky(Canvas& c, const Hour& hour, Point sun, double sunSize, double horizon, uint64_t seed = 1);

void stars(Canvas& c, double bottom, uint64_t seed = 1);

// A mountain of many rounded heads, in the old blue and green manner. `far` 0 to 1: how much air lies before
// it.
void mountain(Canvas& c, const Hour& hour, double x, double foot, double width, double height, double far,
              uint64_t seed);
// Mountains across the whole width, with gaps.
void mountains(Canvas& c, const Hour& hour, double foot, double height, double far, uint64_t seed,
               double spacing = 1);
// Steep single peaks, as in the south.
void pinnacles(Canvas& c, const Hour& hour, double foot, double height, double far, uint64_t seed);

void mist(Canvas& c, const Box& box, Colour colour, uint64_t seed = 1);
// Still water that mirrors what is painted above `top`.
void lake(Canvas& c, const Hour& hour, double top, double bottom, uint64_t seed = 1);
// A plain that runs towards the viewer.
void plain(Canvas& c, const Hour& hour, double top, uint64_t seed = 1);

// A paved square whose slabs run towards the middle of its far edge.
void square(Canvas& c, const Hour& hour, double top, Colour stone);
// The long shadow of what stands against the light, falling towards the viewer.
void shadow(Canvas& c, double x, double y, double width, double length, Point sun);

// Plants. x, y: middle of the foot.
void tree(Canvas& c, double x, double y, double height, Colour leaves, uint64_t seed = 1);
void pine(Canvas& c, double x, double y, double height, uint64_t seed = 1, Colour needles = rgb(0x2c5a48));
void willow(Canvas& c, double x, double y, double height, uint64_t seed = 1, Colour leaves = rgb(0x8a9a4a));
void bamboo(Canvas& c, double x, double y, double height, uint64_t seed = 1);
void bush(Canvas& c, double x, double y, double width, Colour leaves, uint64_t seed = 1);
void grass(Canvas& c, double x, double y, double height, Colour colour, uint64_t seed = 1);
void rock(Canvas& c, double x, double y, double width, double height, Colour colour, uint64_t seed = 1);

void waterfall(Canvas& c, double x, double top, double bottom, double width, uint64_t seed = 1);
void cranes(Canvas& c, double x, double y, double size, int count, uint64_t seed = 1);
// A soft round patch of light, mist or shade.
void haze(Canvas& c, double x, double y, double rx, double ry, Colour colour);

// Silk threads, age, the glow of the lamp behind the screen, and darker edges.
void finish(Canvas& c, Point lamp, Colour glow, double strength = 0.25, double edges = 0.35, uint64_t seed = 1);

// Colours a part of the canvas by a function of the place, seen every `step` pixels and softened between.
void soft(Canvas& c, const Box& box, int step, const std::function<Colour(double x, double y)>& colour);
} // namespace land
