/*
 * Gives each kind of strike a tone and draws one glowing piece of it. A single name drives both
 * steps: mote asks colour for the tone, then picks an outline by the same name and lights it from
 * within. A name that matches nothing still gets a fallback tone and a plain sliver, so it yields
 * a picture too.
 */
#include "art/puppets/Element.h"

#include <map>

namespace element {
Colour colour(const std::string& name) {
    static const std::map<std::string, Colour> colours = {
        {"fire", rgb(0xe2561c)},    {"heal", rgb(0x4fae62)},  {"slash", rgb(0xc2402e)},
        {"pierce", rgb(0x3d76b8)},  {"dark", rgb(0x6a3a8c)},  {"smash", rgb(0xa8632a)},
        {"arrow", rgb(0x8f9a3a)},   {"hit", rgb(0x8a5a3a)},   {"wind", rgb(0x4aa89a)},
        {"thunder", rgb(0x5a66c8)}, {"light", rgb(0xd9a03a)}, {"water", rgb(0x2f7fb8)},
        {"poison", rgb(0x6c9a2e)},  {"earth", rgb(0x94703a)}, {"ice", rgb(0x6fb4dc)},
        {"charm", rgb(0xd45f8a)}};
    auto found = colours.find(name);
    // A name outside the table gives this tone instead of an error.
    return found == colours.end() ? rgb(0x9a6a2c) : found->second;
}

void mote(Canvas& c, const std::string& name) {
    Colour tone = colour(name), bright = tone.lighter(0.6), white = rgb(0xfffbe6);
    // The glow goes down before the fill, so that it shows round the edge and not on top of the
    // body.
    auto lit = [&](const Path& path) {
        c.glow(path, tone.lighter(0.2).with(0.8), 4);
        Box b = path.bounds();
        // The gradient is sized by the outline's own height. The ice splinter runs from y -16 to
        // 16, so the radius is 19.2 and its tips, 0.83 of the way out, lie between bright and
        // tone.
        c.fill(path, Paint::radial(b.centre(), b.h * 0.6, {{0, white}, {0.5, bright}, {1, tone}}));
    };
    if (name == "fire")
        lit(Path().spline({{0, 14}, {-8, 8}, {-7, -2}, {-2, -6}, {-1, -16}, {6, -6}, {8, 4}, {6, 11}}, true));
    else if (name == "ice")
        lit(Path().polygon({{0, -16}, {5, -3}, {3, 12}, {0, 16}, {-4, 11}, {-5, -4}}));
    else if (name == "thunder")
        lit(Path().polygon({{3, -17}, {-7, 2}, {-1, 2}, {-4, 17}, {8, -4}, {2, -4}, {7, -17}}));
    else if (name == "water" || name == "poison")
        lit(Path().spline({{0, -15}, {7, 1}, {5, 11}, {-5, 11}, {-7, 1}}, true));
    else if (name == "heal")
        lit(Path().spline({{0, -15}, {6, -3}, {0, 15}, {-6, -3}}, true));
    else if (name == "charm")
        lit(Path().spline({{0, 12}, {-11, 0}, {-7, -10}, {0, -4}, {7, -10}, {11, 0}}, true));
    else if (name == "wind")
        lit(Path().brush({{-15, 6}, {0, 8}, {12, 0}, {6, -9}, {-1, -4}}, {1, 4, 5, 4, 1}));
    else if (name == "earth" || name == "smash" || name == "hit")
        lit(Path().polygon({{-10, 2}, {-4, -9}, {7, -8}, {11, 3}, {2, 10}}));
    else if (name == "dark")
        lit(Path().spline({{-3, -15}, {9, -5}, {8, 10}, {-6, 14}, {3, 5}, {4, -4}}, true));
    else if (name == "light")
        lit(Path().star(0, 0, 16, 4, 4));
    else // blades: a sliver of steel
        lit(Path().spline({{0, -17}, {3, 0}, {0, 17}, {-3, 0}}, true));
}
} // namespace element
