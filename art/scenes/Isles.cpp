/*
 * Paints two floating isles and registers them as picture jobs. isle() lays down the hanging rock
 * and then the turf over its flat upper edge; plinth() and paving() go on top, so they must be
 * called after it. The Family object at the end is built during static initialisation, and its
 * lambda names the pictures, their sizes and the painters.
 */
#include "art/Art.h"
#include "art/Kit.h"
#include "art/scenes/Land.h"

#include <cmath>

// The isles of the dream realm, on which mines and their posts stand.
namespace {

// Its turf is an ellipse round x, y; below hangs what was torn out of the ground with it.
void isle(Canvas& c, double x, double y, double rx, double ry, double depth, uint64_t seed) {
    // The depth must exceed ry for the roots to hang down. The same seed gives the same isle, as
    // long as the order of the draws below stays unchanged.
    Random random(seed);
    std::vector<Point> edge{{x - rx, y}};
    const int roots = 7;
    for (int i = 1; i < 2 * roots; i++) {
        // u runs from -6/7 to 6/7, and body shrinks from 1 in the middle towards the rim. Odd i
        // make the tips, even i the notches at 0.8 to 0.9 of that length. With ry = 94 and depth =
        // 172 the middle tip hangs at most 75.2 + 78 = 153.2 below y.
        double u = double(i) / roots - 1, body = 1 - std::pow(std::abs(u), 1.3);
        double tip = i % 2 ? 1 : 0.8 + 0.1 * std::abs(u);
        edge.push_back({x + u * rx * 0.9, y + ry * 0.8 + (depth - ry) * body * tip * random.range(0.86, 1)});
    }
    edge.push_back({x + rx, y});
    Path rock = Path().polygon(edge);
    c.glow(rock, rgb(0xb090ff).with(0.5), depth * 0.16);
    c.fill(rock, Paint::vertical(y, y + depth, rgb(0x6a5c86), rgb(0x1c1638)));
    c.push();
    // The cracks run down to top + depth, past the rock's edge, so they need the clip.
    c.clip(rock);
    for (int i = 0; i < 3 * roots; i++) {
        double u = random.range(-0.95, 0.95), top = y + ry * random.range(0.4, 1.3);
        Point crack{x + u * rx, top};
        c.fill(
            Path().brush(
                {crack, {crack.x - u * rx * 0.06, top + depth * 0.4}, {crack.x - u * rx * 0.16, top + depth}},
                {1, depth * 0.05, 0.5}),
            (i % 3 ? rgb(0x120c26) : rgb(0xc0a8f0)).with(i % 3 ? 0.5 : 0.28));
    }
    c.pop();
    c.stroke(rock, palette::ink, 2);

    Path turf = Path().ellipse(x, y, rx, ry);
    // A darker copy, shifted down, shows below the turf as its thickness.
    c.fill(turf.moved(0, ry * 0.16), rgb(0x2a4a4a));
    c.fill(turf, Paint::radial({x, y - ry * 0.3}, rx,
                               {{0, rgb(0xb8e0b0)}, {0.55, rgb(0x78ac94)}, {1, rgb(0x456e78)}}));
    c.stroke(turf, palette::ink, 2);
    for (int i = 0; i < int(rx / 5); i++) {
        double a = random.range(0, 6.283), far = random.range(0.72, 0.97);
        land::grass(c, x + std::cos(a) * rx * far, y + std::sin(a) * ry * far, 6 + ry * 0.12, rgb(0x4c8a78),
                    random.bits());
    }
}

// Flagstones in a ring, worn by those who stood guard.
void paving(Canvas& c, double x, double y, double rx, double ry) {
    Path ring = Path().ellipse(x, y, rx, ry);
    c.fill(ring, Paint::vertical(y - ry, y + ry, rgb(0x9a94a8), rgb(0xd0c8d4)));
    c.push();
    c.clip(ring);
    // Twelve rays, a twelfth of a turn apart, overshoot the rim and are clipped to it. The inner
    // ellipse then covers their meeting point, leaving joints in the outer ring.
    for (int i = 0; i < 12; i++)
        c.stroke(Path().moveTo(x, y).lineTo(x + std::cos(i * 0.5236) * rx * 1.1,
                                            y + std::sin(i * 0.5236) * ry * 1.1),
                 rgb(0x4a4258).with(0.7), 1.4);
    c.pop();
    c.fill(Path().ellipse(x, y, rx * 0.62, ry * 0.62), rgb(0xb0a8bc));
    kit::goldLine(c, Path().ellipse(x, y, rx * 0.62, ry * 0.62), 1.6);
    c.stroke(ring, palette::ink, 1.8);
}

// Of two steps, for the mine's treasure; x, y: the middle of its upper face.
void plinth(Canvas& c, double x, double y, double r, double height) {
    land::haze(c, x, y + height + 8, r * 1.5, 26, rgb(0x102024).with(0.55));
    // The lower, wider step comes first so that the upper one stands on it. With r = 122 and
    // height = 36 it is about 141.5 wide to either side and its face lies 18 lower.
    for (double step : {1.0, 0.0}) {
        double wide = r * (1 + 0.16 * step), top = y + height * 0.5 * step, flat = wide * 0.2;
        Paint side = Paint::linear({x - wide, 0}, {x + wide, 0},
                                   {{0, rgb(0xc4bccc)}, {0.35, rgb(0x9a90a8)}, {1, rgb(0x4a4260)}});
        Path drum = Path()
                        .moveTo(x - wide, top)
                        .lineTo(x - wide, top + height * 0.5)
                        .curveTo(x - wide * 0.6, top + height * 0.5 + flat * 1.3, x + wide * 0.6,
                                 top + height * 0.5 + flat * 1.3, x + wide, top + height * 0.5)
                        .lineTo(x + wide, top)
                        .close();
        c.fill(drum, side);
        c.stroke(drum, palette::ink, 2);
        Path face = Path().ellipse(x, top, wide, flat);
        c.fill(face, Paint::vertical(top - flat, top + flat, rgb(0xa8a0b4), rgb(0xdcd4de)));
        c.stroke(face, palette::ink, 1.8);
        // The inset is fixed, so r has to be above 12 for flat - 2.4 to stay positive.
        kit::goldLine(c, Path().ellipse(x, top, wide - 9, flat - 2.4), 1.4);
    }
}

const Family isles(__FILE__, [](Jobs& jobs) {
    const std::string folder = "image/common/treasure/";
    jobs.picture(folder + "isle_1", 640, 300, [](Canvas& c) {
        isle(c, 320, 116, 306, 94, 172, 5);
        plinth(c, 320, 48, 122, 36);
        paving(c, 250, 134, 82, 25); // for the guard's fire
    });
    jobs.picture(folder + "isle_2", 210, 130, [](Canvas& c) {
        isle(c, 105, 40, 92, 26, 76, 8);
        paving(c, 105, 38, 62, 16);
    });
});
} // namespace
