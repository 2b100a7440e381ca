/*
 * Draws small props on a canvas out of filled and stroked paths, laid from back to front so that
 * later shapes hide the joints and ends of earlier ones. A prop commonly takes its foot point and
 * one size, and its measures are parts of that size, with heights subtracted from y because y
 * grows downward. Posts, legs and beams go through pole, while light comes from lampLight, lantern
 * and flame. The functions can be called in any order, which decides only what covers what. Beyond
 * the canvas they share the list flames, which flame appends to, also on behalf of campfire and
 * brazier. Variation comes from a seed, so a prop can be repeated.
 */
#include "art/scenes/Props.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"

#include <algorithm>
#include <cmath>

namespace props {
namespace {
const Colour Ink = rgb(0x1d120f), Timber = rgb(0x6a4228), Gold = rgb(0xe2b659);

// Lays three strokes on one line: a wide dark one, the colour, then a thin light streak. At width
// 10 the dark stroke is 17 wide and leaves a rim of 3.5 on either side, and the streak is 3 wide,
// 2.5 left of the middle. The shift is in x alone, so on a level beam the streak runs along the
// middle.
void pole(Canvas& c, Point a, Point b, double width, Colour colour = Timber) {
    c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), Ink, width * 1.7);
    c.stroke(Path().moveTo(a.x, a.y).lineTo(b.x, b.y), colour, width);
    c.stroke(Path().moveTo(a.x - width * 0.25, a.y).lineTo(b.x - width * 0.25, b.y), colour.lighter(0.3),
             width * 0.3);
}
} // namespace

// The cloth hangs from a staff whose foot is at x, y. Its width is 0.24 of h times wind, so a
// negative wind blows it to the left and a larger one stretches it.
void flag(Canvas& c, double x, double y, double h, Colour colour, const std::string& text, double wind) {
    // The local pole hides the function of that name, which is why the staff is stroked by hand
    // below. Its lower bound of 1 keeps the staff visible on small flags.
    double w = h * 0.24 * wind, l = h * 0.62, pole = std::max(1.0, h * 0.022), top = y - h, t = top + h * 0.04;
    c.stroke(Path().moveTo(x, y).lineTo(x, top), Ink, pole * 1.8);
    c.stroke(Path().moveTo(x, y).lineTo(x, top), rgb(0x9a6a34), pole);
    Path cloth = Path()
                     .moveTo(x, t)
                     .curveTo(x + w * 0.4, t - h * 0.025, x + w * 0.7, t + h * 0.03, x + w, t + h * 0.01)
                     .curveTo(x + w * 0.92, t + l * 0.3, x + w * 1.1, t + l * 0.6, x + w * 0.98, t + l)
                     .lineTo(x + w * 0.55, t + l * 0.9)
                     .lineTo(x + w * 0.1, t + l * 1.02)
                     .curveTo(x + w * 0.16, t + l * 0.6, x - w * 0.06, t + l * 0.3, x, t)
                     .close();
    // The gradient runs from the staff to the free edge, so its light and dark folds turn over
    // with the cloth when w is negative.
    c.fill(
        cloth,
        Paint::linear(
            {x, 0}, {x + w, 0},
            {{0, colour.darker(0.25)}, {0.3, colour.lighter(0.2)}, {0.6, colour}, {1, colour.darker(0.35)}}));
    c.stroke(cloth, Gold.with(0.9), std::max(0.6, h * 0.012));
    // Dividing the byte count by 3 gives the number of characters only for signs of three UTF-8
    // bytes, such as Chinese ones. The size is the smaller of what the width and the length allow:
    // at h 100 and wind 1, two characters get min(17.28, 24.8) = 17.28, and four get 12.4. The
    // fabs keeps the size positive when the cloth blows left.
    if (!text.empty())
        c.fill(Path::textDown(text, std::min(std::fabs(w) * 0.72, l * 0.8 / (double(text.size()) / 3)))
                   .moved(x + w * 0.52, t + l * 0.45),
               rgb(0xffeab4));
    c.fill(Path().circle(x, top, pole * 1.6), Gold);
}

// Here w is the full width at the ground, and the height follows from it as 0.62 w. The light
// comes from the left, as the gradient shows, and lit adds a glow within the cloth and a bright
// doorway.
void tent(Canvas& c, double x, double y, double w, Colour cloth, bool lit) {
    double h = w * 0.62, r = w / 2;
    land::haze(c, x, y, w * 0.62, w * 0.1, Ink.with(0.5));
    Path body = Path()
                    .moveTo(x - r, y)
                    .curveTo(x - r * 0.9, y - h * 0.3, x - r * 0.86, y - h * 0.36, x - r * 0.82, y - h * 0.42)
                    .curveTo(x - r * 0.4, y - h * 0.62, x - r * 0.16, y - h * 0.82, x, y - h)
                    .curveTo(x + r * 0.16, y - h * 0.82, x + r * 0.4, y - h * 0.62, x + r * 0.82, y - h * 0.42)
                    .curveTo(x + r * 0.86, y - h * 0.36, x + r * 0.9, y - h * 0.3, x + r, y)
                    .close();
    c.fill(body, Paint::linear({x - r, 0}, {x + r, 0},
                               {{0, cloth.darker(0.1)}, {0.35, cloth.lighter(0.28)}, {1, cloth.darker(0.5)}}));
    if (lit) {
        // The clip holds the lamp light inside the outline of the tent. The pop must follow at
        // once, or the seams, hem and knob drawn later would be cut to that outline too.
        c.push();
        c.clip(body);
        lampLight(c, x, y - h * 0.2, w * 0.6, 0.5);
        c.pop();
    }
    double line = std::max(0.7, w * 0.012);
    // Seams fan out from the peak. Their feet lie at 1.05 k r, so the inner two end at -0.21 r and
    // 0.252 r, just outside the doorway, which spans -0.2 r to 0.22 r. Widening the door means
    // moving them.
    for (double k : {-0.55, -0.2, 0.24, 0.58})
        c.stroke(Path().moveTo(x, y - h).curveTo(x + k * r * 0.5, y - h * 0.68, x + k * r * 0.95, y - h * 0.5,
                                                 x + k * r * 1.05, y),
                 Ink.with(0.3), line);
    // A hem over the wall, and the way in.
    c.fill(Path().brush({{x - r * 0.84, y - h * 0.41}, {x, y - h * 0.32}, {x + r * 0.84, y - h * 0.41}},
                        {h * 0.05, h * 0.075, h * 0.05}),
           cloth.darker(0.45));
    c.stroke(Path()
                 .moveTo(x - r * 0.84, y - h * 0.39)
                 .curveTo(x - r * 0.4, y - h * 0.27, x + r * 0.4, y - h * 0.27, x + r * 0.84, y - h * 0.39),
             Gold, line * 1.2);
    Path way = Path()
                   .moveTo(x - r * 0.2, y)
                   .lineTo(x - r * 0.05, y - h * 0.34)
                   .lineTo(x + r * 0.05, y - h * 0.34)
                   .lineTo(x + r * 0.22, y)
                   .close();
    // Filled after the seams and before the outline of the body, so the doorway stays clear of
    // seams and the ground edge is still drawn across it.
    c.fill(way, lit ? Paint::vertical(y - h * 0.34, y, rgb(0xffdf90), rgb(0xd87a2c)) : Paint(rgb(0x2a1812)));
    c.stroke(way, Ink.with(0.7), line);
    c.stroke(body, Ink.with(0.85), line * 1.3);
    c.fill(Path().circle(x, y - h - w * 0.015, w * 0.026), Gold);
}

// Sets logs side by side from x1 on, then ties them with two rails. The height h must be above 0,
// since the loop advances by a fifth of it.
void palisade(Canvas& c, double x1, double x2, double y, double h, uint64_t seed) {
    Random random(seed);
    double step = h * 0.2;
    // The last log starts before x2 but may reach past it. With h 50 the step is 10, so a fence
    // from 0 to 95 gets ten logs, the last from 90 to 99. A log takes one random number, so
    // lengthening the fence leaves the earlier logs as they were.
    for (double x = x1; x < x2; x += step) {
        double top = y - h * random.range(0.88, 1.05);
        Path log = Path().polygon({{x, y},
                                   {x, top + step * 0.6},
                                   {x + step * 0.45, top},
                                   {x + step * 0.9, top + step * 0.6},
                                   {x + step * 0.9, y}});
        c.fill(log, Paint::linear({x, 0}, {x + step, 0},
                                  {{0, Timber.lighter(0.25)}, {0.5, Timber}, {1, Timber.darker(0.5)}}));
        c.stroke(log, Ink.with(0.6), std::max(0.6, h * 0.012));
    }
    // The rails come after the logs so that they lie across the front, and they end exactly at x2.
    for (double at : {0.3, 0.72}) pole(c, {x1, y - h * at}, {x2, y - h * at}, h * 0.045, Timber.darker(0.2));
}

void watchtower(Canvas& c, double x, double y, double h) {
    double w = h * 0.32;
    // The legs lean inward, from 0.62 w off the middle at the ground to 0.36 w at a height of 0.66
    // h. The braces below repeat these three numbers and must change with them.
    for (double s : {-1.0, 1.0}) pole(c, {x + s * w * 0.62, y}, {x + s * w * 0.36, y - h * 0.66}, h * 0.028);
    for (double t : {0.12, 0.36}) {
        // Finds how far the legs stand from the middle at the two ends of a brace. For t 0.12 that
        // is 0.573 w below and 0.478 w above, at 0.36, so the ends meet the legs. The second pair
        // starts at 0.36, where the first one stops.
        double a = w * (0.62 - 0.26 * t / 0.66), b = w * (0.62 - 0.26 * (t + 0.24) / 0.66);
        pole(c, {x - a, y - h * t}, {x + b, y - h * (t + 0.24)}, h * 0.014);
        pole(c, {x + a, y - h * t}, {x - b, y - h * (t + 0.24)}, h * 0.014);
    }
    // The hut starts at 0.62 h, a little under the tops of the legs, so its floor hides them. The
    // levels stack by their first number: the floor ends at 5, and walls of 24 from there reach
    // 29, where the roof begins. Changing one level means shifting those above it.
    House hut(c, x, y - h * 0.62, h / 150, 16);
    hut.terrace(0, 62, 40, 5, false, Timber);
    hut.railing(5, 58, 36, 12, Timber.lighter(0.1));
    hut.walls(5, 44, 26, 24, {.bays = 2, .open = true, .column = Timber});
    hut.roof(29, 44, 26, 24, {.tiles = rgb(0x7a6238), .ridge = 0.3, .gable = 1});
    lampLight(c, x, y - h * 0.74, h * 0.2, 0.5);
}

// Draws the fire and notes its place and size in flames. Fires should be drawn through this
// function and not kit::flame directly, or they will be absent from the list. The numbers are
// stored as passed, without any move or scale set on the canvas, and drawing the same fire twice
// stores it twice.
void flame(Canvas& c, double x, double y, double w, double h, uint64_t seed) {
    kit::flame(c, x, y, w, h, seed);
    flames.push_back({x, y, w, h});
}

// The order is glow, two crossed logs, then the fire over them. The unqualified call to flame
// reaches the one in this namespace, so the fire is also recorded.
void campfire(Canvas& c, double x, double y, double s, uint64_t seed) {
    lampLight(c, x, y - s * 0.3, s * 3.4, 0.5);
    for (double k : {-0.5, 0.5})
        pole(c, {x - k * s, y + s * 0.08}, {x + k * s * 0.7, y - s * 0.14}, s * 0.13, rgb(0x3a2014));
    flame(c, x, y - s * 0.04, s * 0.8, s * 1.2, seed);
}

void brazier(Canvas& c, double x, double y, double h) {
    // The outer legs cross, since a foot at 0.2 h on one side has its top at 0.06 h on the other.
    // The tops at 0.62 h end up behind the bowl, which covers about 0.56 h to 0.74 h.
    for (double k : {-1.0, 0.0, 1.0})
        pole(c, {x + k * h * 0.2, y}, {x - k * h * 0.06, y - h * 0.62}, h * 0.035, rgb(0x4a3a34));
    lampLight(c, x, y - h * 0.9, h * 1.3, 0.5);
    // The fire starts at 0.72 h, under the rim at 0.74 h, and is drawn before the bowl so that the
    // bowl hides its lower edge. The whole part of x serves as seed, so braziers in different
    // places burn differently, while 100.2 and 100.9 give the same shape.
    flame(c, x, y - h * 0.72, h * 0.34, h * 0.46, uint64_t(x));
    Path bowl = Path()
                    .moveTo(x - h * 0.24, y - h * 0.74)
                    .curveTo(x - h * 0.18, y - h * 0.5, x + h * 0.18, y - h * 0.5, x + h * 0.24, y - h * 0.74)
                    .close();
    c.fill(bowl, Paint::metal(y - h * 0.74, y - h * 0.54, rgb(0x8a5a30)));
    c.stroke(bowl, Ink, std::max(0.8, h * 0.02));
}

// The hull almost touches y at its lowest point, and its higher end is on the right. The seed
// affects only the height of the main mast.
void ship(Canvas& c, double x, double y, double w, Colour sail, uint64_t seed) {
    Random random(seed);
    double line = std::max(0.7, w * 0.007), d = w * 0.12;
    Path hull = Path()
                    .moveTo(x - w * 0.5, y - d * 1.5)
                    .curveTo(x - w * 0.4, y + d * 0.4, x + w * 0.34, y + d * 0.4, x + w * 0.52, y - d * 1.9)
                    .lineTo(x + w * 0.4, y - d * 1.05)
                    .lineTo(x - w * 0.42, y - d * 0.95)
                    .close();
    // Draws one mast with its sail and pennant. Here at is the place along the ship as a part of
    // w, measured from the middle, and wide is the breadth of the sail. Both edges of the cloth
    // bow to the right, the way the pennant flies.
    auto mast = [&](double at, double height, double wide) {
        double mx = x + at * w, top = y - height;
        pole(c, {mx, y - d}, {mx, top}, w * 0.014);
        Path cloth = Path()
                         .moveTo(mx - wide * 0.42, top + height * 0.06)
                         .curveTo(mx, top - height * 0.02, mx + wide * 0.3, top + height * 0.03,
                                  mx + wide * 0.56, top + height * 0.1)
                         .curveTo(mx + wide * 0.72, top + height * 0.4, mx + wide * 0.66, top + height * 0.6,
                                  mx + wide * 0.52, top + height * 0.74)
                         .lineTo(mx - wide * 0.46, top + height * 0.7)
                         .curveTo(mx - wide * 0.36, top + height * 0.4, mx - wide * 0.36, top + height * 0.3,
                                  mx - wide * 0.42, top + height * 0.06)
                         .close();
        c.fill(cloth, Paint::linear({mx - wide / 2, 0}, {mx + wide * 0.7, 0},
                                    {{0, sail.darker(0.2)}, {0.5, sail.lighter(0.25)}, {1, sail.darker(0.3)}}));
        // Five battens at 0.172 to 0.62 of the mast height, between the head of the sail at 0.06
        // and its foot at about 0.7. The sine is largest at the third one, which reaches 0.66
        // wide, and so the ends follow the bulge of the cloth.
        for (int i = 1; i < 6; i++) {
            double t = top + height * (0.06 + 0.112 * i);
            c.stroke(Path()
                         .moveTo(mx - wide * 0.4, t)
                         .lineTo(mx + wide * (0.6 + 0.06 * std::sin(i / 2.0)), t + height * 0.02),
                     Ink.with(0.45), line);
        }
        c.stroke(cloth, Ink.with(0.8), line * 1.2);
        c.fill(Path().polygon({{mx, top}, {mx + w * 0.09, top + w * 0.015}, {mx, top + w * 0.035}}),
               rgb(0xc8331f));
    };
    // The cabin and both masts come before the hull because they start slightly below the deck
    // line, and the hull then covers their feet.
    House cabin(c, x - w * 0.22, y - d * 0.8, w / 260, 10, 14);
    cabin.walls(0, 66, 24, 18, {.bays = 3, .door = false});
    cabin.roof(18, 66, 24, 14, {.tiles = rgb(0x4a4a44)});
    mast(0.1, w * random.range(0.7, 0.8), w * 0.34);
    mast(0.36, w * 0.5, w * 0.2);
    c.fill(hull, Paint::vertical(y - d * 1.8, y + d * 0.3, rgb(0x8a4a2a), rgb(0x2c140e)));
    c.stroke(hull, Ink, line * 1.4);
    c.stroke(Path()
                 .moveTo(x - w * 0.46, y - d * 0.82)
                 .curveTo(x - w * 0.2, y - d * 0.5, x + w * 0.2, y - d * 0.5, x + w * 0.44, y - d),
             Gold, line * 1.3);
    for (int i = 0; i < 9; i++)
        c.fill(Path().circle(x - w * 0.34 + i * w * 0.083, y - d * 0.36, w * 0.009), rgb(0xffcf70));
}

// Drawn in units of its own, about 68 across with the origin at x, y, and scaled to w. Line widths
// scale as well: at w 136 the outlines are 2 wide and the lamp hangs 38 to the right and 16 up.
// The pop puts the caller's coordinates back.
void boat(Canvas& c, double x, double y, double w) {
    double s = w / 68;
    c.push();
    c.move(x, y);
    c.scale(s, s);
    c.fill(Path().ellipse(2, 5, 34, 4), Ink.with(0.35));
    Path hull = Path().moveTo(-32, -4).curveTo(-18, 8, 18, 8, 34, -7).curveTo(18, 0, -16, 0, -32, -4).close();
    c.fill(hull, rgb(0x3a2218));
    c.stroke(hull, Ink, 1);
    Path cover = Path().moveTo(-13, -1).curveTo(-12, -15, 12, -15, 13, -2).close();
    c.fill(cover, Paint::vertical(-14, 0, rgb(0xb08a50), rgb(0x5a4024)));
    c.stroke(cover, Ink, 1);
    lampLight(c, 19, -8, 16, 0.7);
    c.fill(Path().circle(19, -8, 2.2), rgb(0xfff0b0));
    c.pop();
}

void cart(Canvas& c, double x, double y, double w) {
    double h = w * 0.5;
    land::haze(c, x, y, w * 0.6, w * 0.09, Ink.with(0.5));
    // The lower three sacks come first and the upper two overlap them. A sack reaches from dy -
    // 0.1 to dy + 0.32 in parts of h, so the lower ones end near 0.5 h, behind the bed that is
    // drawn next with its top at 0.62 h. Only the first entry names Point, which gives the whole
    // list its type.
    for (auto [dx, dy] : {Point{-0.26, 0.62}, {0.0, 0.6}, {0.26, 0.62}, {-0.14, 0.92}, {0.14, 0.9}}) {
        Path sack = Path().roundRect(x + (dx - 0.15) * w, y - h * (dy + 0.32), w * 0.3, h * 0.42, w * 0.09);
        c.fill(sack, Paint::vertical(y - h * (dy + 0.32), y - h * (dy - 0.1), rgb(0xe8cf98), rgb(0x8a6a3c)));
        c.stroke(sack, Ink.with(0.8), w * 0.011);
        c.fill(Path::text("粮", w * 0.11).moved(x + dx * w, y - h * (dy + 0.1)), rgb(0x8a2418));
    }
    Path bed = Path().polygon({{x - w * 0.46, y - h * 0.62},
                               {x + w * 0.46, y - h * 0.62},
                               {x + w * 0.4, y - h * 0.4},
                               {x - w * 0.4, y - h * 0.4}});
    c.fill(bed, Paint::vertical(y - h * 0.62, y - h * 0.4, Timber.lighter(0.2), Timber.darker(0.3)));
    c.stroke(bed, Ink, w * 0.014);
    pole(c, {x + w * 0.4, y - h * 0.5}, {x + w * 0.74, y - h * 0.3}, w * 0.03);
    // The centre lies one radius above y, so the wheel stands on the ground. It is drawn after the
    // bed and thus in front of it.
    double r = w * 0.2;
    Path rim = Path().circle(x, y - r, r);
    for (int i = 0; i < 6; i++) {
        // Half a turn in six steps of 30 degrees, 0.5236 in radians. A pole runs right across the
        // wheel, so six of them make twelve spokes, and the rim drawn afterwards covers their
        // ends.
        double a = i * 0.5236;
        pole(c, {x - r * std::cos(a), y - r - r * std::sin(a)}, {x + r * std::cos(a), y - r + r * std::sin(a)},
             w * 0.013);
    }
    c.stroke(rim, Ink, w * 0.06);
    c.stroke(rim, Timber.lighter(0.1), w * 0.036);
    c.fill(Path().circle(x, y - r, w * 0.035), Gold.darker(0.2));
}

// Five spears stand behind a rack. The blades rise 0.13 h above the shafts, so the tallest point
// is at 1.13 h and not at h.
void spears(Canvas& c, double x, double y, double h) {
    double w = h * 0.6;
    for (int i = 0; i < 5; i++) {
        // The second and fourth spears are shorter, 0.94 h against h, which keeps the row of
        // blades from being level.
        double px = x + (i - 2) * w * 0.2, top = y - h * (i % 2 ? 0.94 : 1);
        pole(c, {px, y - h * 0.04}, {px, top}, h * 0.018);
        c.fill(Path().polygon(
                   {{px, top - h * 0.13}, {px + h * 0.024, top}, {px, top + h * 0.02}, {px - h * 0.024, top}}),
               rgb(0xe0e6ea));
        c.fill(Path().ellipse(px, top + h * 0.04, h * 0.022, h * 0.035), rgb(0xc8331f));
    }
    for (double t : {0.2, 0.58}) pole(c, {x - w * 0.56, y - h * t}, {x + w * 0.56, y - h * t}, h * 0.03);
    for (double s : {-1.0, 1.0}) pole(c, {x + s * w * 0.52, y}, {x + s * w * 0.52, y - h * 0.64}, h * 0.04);
}

void drum(Canvas& c, double x, double y, double h) {
    // The value top is the centre of the drum, not its upper edge: the discs around it have radii
    // of up to 1.08 r, so the drum hangs from about 0.32 h to 0.96 h above the ground, just under
    // the crossbeam.
    double r = h * 0.3, top = y - h * 0.64;
    for (double s : {-1.0, 1.0})
        pole(c, {x + s * r * 1.2, y}, {x + s * r * 1.05, y - h}, h * 0.045, rgb(0x8a2418));
    pole(c, {x - r * 1.25, y - h * 0.97}, {x + r * 1.25, y - h * 0.97}, h * 0.045, rgb(0x8a2418));
    c.fill(Path().circle(x, top, r * 1.08), Ink);
    c.fill(Path().circle(x, top, r), rgb(0xa82c1c));
    c.fill(Path().circle(x, top, r * 0.82),
           Paint::radial({x - r * 0.2, top - r * 0.2}, r * 1.1, {{0, rgb(0xfff2d0)}, {1, rgb(0xcfa868)}}));
    // Sixteen studs at 22.5 degrees, 0.3927 in radians. Their circle of 0.91 r runs along the
    // middle of the red ring between the skin at 0.82 r and the edge at r.
    for (int i = 0; i < 16; i++)
        c.fill(Path().circle(x + r * 0.91 * std::cos(i * 0.3927), top + r * 0.91 * std::sin(i * 0.3927),
                             r * 0.045),
               Gold);
}

void dummy(Canvas& c, double x, double y, double h) {
    Colour wood = rgb(0xa8743c);
    land::haze(c, x, y, h * 0.34, h * 0.07, Ink.with(0.5));
    // Lengths are parts of h measured from the middle of the post, which hides the first 0.08 on
    // either side because it is drawn later. The upper arm, 0.3 and 0.1, thus shows a long left
    // end and a mere stub on the right; the lower one is the other way round.
    auto arm = [&](double at, double l, double r) {
        pole(c, {x - l * h, y - h * at}, {x + r * h, y - h * (at + 0.03)}, h * 0.05, wood.darker(0.1));
    };
    arm(0.62, 0.3, 0.1), arm(0.5, 0.12, 0.32);
    Path post = Path().roundRect(x - h * 0.08, y - h * 0.84, h * 0.16, h * 0.84, h * 0.05);
    c.fill(post, Paint::linear({x - h * 0.08, 0}, {x + h * 0.08, 0},
                               {{0, wood.lighter(0.3)}, {0.5, wood}, {1, wood.darker(0.5)}}));
    c.stroke(post, Ink, h * 0.014);
    Path head = Path().circle(x, y - h * 0.88, h * 0.1);
    c.fill(head, Paint::radial({x - h * 0.03, y - h * 0.92}, h * 0.14,
                               {{0, wood.lighter(0.35)}, {1, wood.darker(0.2)}}));
    c.stroke(head, Ink, h * 0.014);
    for (double t : {0.34, 0.72})
        c.fill(Path().rect(x - h * 0.085, y - h * t, h * 0.17, h * 0.035), rgb(0xb8321f));
}

// The alpha of glow picks between two looks. At 0 the stone is plain and the sign is darker than
// it, as if cut in; above 0 the stone and the sign get a halo and the letters turn bright.
void stele(Canvas& c, double x, double y, double h, const std::string& sign, Colour stone, Colour glow) {
    double w = h * 0.36;
    land::haze(c, x, y, w * 1.1, w * 0.24, Ink.with(0.55));
    Path side = Path().polygon({{x + w / 2, y},
                                {x + w * 0.68, y - w * 0.12},
                                {x + w * 0.6, y - h * 0.93},
                                {x + w * 0.36, y - h}}),
         face = Path().polygon({{x - w / 2, y},
                                {x - w * 0.44, y - h * 0.9},
                                {x - w * 0.2, y - h},
                                {x + w * 0.36, y - h},
                                {x + w * 0.46, y - h * 0.9},
                                {x + w / 2, y}});
    if (glow.a > 0) c.glow(face, glow.with(0.6), h * 0.1, 1.4);
    c.fill(side, stone.darker(0.6));
    c.fill(face, Paint::vertical(y - h, y, stone.lighter(0.2), stone.darker(0.45)));
    c.stroke(face, Ink.with(0.8), std::max(0.8, h * 0.008));
    // The size of the letters depends on w alone and does not shrink for a longer sign, unlike the
    // text of a flag.
    Path letters = Path::text(sign, w * 0.62).moved(x, y - h * 0.55);
    if (glow.a > 0) c.glow(letters, glow, h * 0.05, 2);
    c.fill(letters, glow.a > 0 ? glow.lighter(0.6) : stone.darker(0.65));
}

// The seed settles the whole figure through a fixed order of draws: robe, side, kind and, for an
// umbrella, its paper. A new draw put between them would change the figures of existing seeds.
void walker(Canvas& c, double x, double y, double h, uint64_t seed) {
    Random random(seed);
    const Colour robes[] = {rgb(0xb8402a), rgb(0x2f6a7a), rgb(0xd0a040), rgb(0x5a7a4a),
                            rgb(0xe0d0b0), rgb(0x6a4a7a), rgb(0x8a5a3a)};
    // The 6 is the last index of robes and has to grow with the array.
    Colour robe = robes[random.integer(0, 6)];
    // The side is the way the figure faces: the feet, face and umbrella shift toward it, the hair
    // away from it. The lower bound on the line keeps small figures readable.
    double side = random.unit() < 0.5 ? 1 : -1, line = std::max(0.5, h * 0.045);
    c.fill(Path().ellipse(x + h * 0.1, y, h * 0.28, h * 0.07), Ink.with(0.35));
    for (double k : {-0.07, 0.09})
        c.stroke(Path().moveTo(x + k * h, y - h * 0.2).lineTo(x + (k + side * 0.04) * h, y), Ink, line * 1.6);
    Path body = Path()
                    .moveTo(x - h * 0.09, y - h * 0.7)
                    .lineTo(x + h * 0.1, y - h * 0.7)
                    .curveTo(x + h * 0.16, y - h * 0.5, x + h * 0.18, y - h * 0.3, x + h * 0.2, y - h * 0.14)
                    .lineTo(x - h * 0.19, y - h * 0.14)
                    .curveTo(x - h * 0.17, y - h * 0.3, x - h * 0.14, y - h * 0.5, x - h * 0.09, y - h * 0.7)
                    .close();
    c.fill(body, Paint::linear({x - h * 0.2, 0}, {x + h * 0.2, 0},
                               {{0, robe.lighter(0.25)}, {1, robe.darker(0.35)}}));
    c.stroke(body, Ink.with(0.8), line);
    c.stroke(Path().moveTo(x - h * 0.13, y - h * 0.45).lineTo(x + h * 0.15, y - h * 0.45), robe.darker(0.5),
             line * 1.4);
    c.fill(Path().circle(x + side * h * 0.02, y - h * 0.8, h * 0.1), rgb(0xf0cf9c));
    // Kind 0 wears a hat and carries baskets, 1 has the hat only, 2 goes bareheaded and 3 holds an
    // umbrella.
    int kind = random.integer(0, 3);
    if (kind < 2) { // a pointed hat of straw, now and then with two baskets on a pole
        Path hat =
            Path().polygon({{x - h * 0.2, y - h * 0.82}, {x, y - h * 1.02}, {x + h * 0.2, y - h * 0.82}});
        c.fill(hat,
               Paint::linear({x - h * 0.2, 0}, {x + h * 0.2, 0}, {{0, rgb(0xf0d890)}, {1, rgb(0xa87c3c)}}));
        c.stroke(hat, Ink.with(0.8), line);
        // Kind 1 is finished here, so only kind 0 goes on to the carrying pole.
        if (kind) return;
        c.stroke(Path()
                     .moveTo(x - h * 0.5, y - h * 0.62)
                     .curveTo(x - h * 0.2, y - h * 0.7, x + h * 0.2, y - h * 0.7, x + h * 0.5, y - h * 0.62),
                 Timber, line * 1.6);
        for (double k : {-0.5, 0.5}) {
            c.stroke(Path().moveTo(x + k * h, y - h * 0.62).lineTo(x + k * h, y - h * 0.3), Ink, line * 0.7);
            Path basket = Path().roundRect(x + k * h - h * 0.11, y - h * 0.32, h * 0.22, h * 0.16, h * 0.04);
            c.fill(basket, rgb(0xc89850)), c.stroke(basket, Ink.with(0.8), line);
        }
        // Leaves before the hair is drawn, which would otherwise cover the hat.
        return;
    }
    c.fill(Path().ellipse(x - side * h * 0.02, y - h * 0.86, h * 0.11, h * 0.08), Ink);
    c.fill(Path().circle(x - side * h * 0.03, y - h * 0.95, h * 0.05), Ink);
    if (kind == 3) { // a paper umbrella
        // Picks from the first three robe colours only, and may hit the colour of the robe itself.
        Colour paper = robes[random.integer(0, 2)];
        c.stroke(Path().moveTo(x + side * h * 0.16, y - h * 0.5).lineTo(x + side * h * 0.12, y - h * 1.16),
                 Timber, line * 1.2);
        // Drawn after the stick, whose top at 1.16 h disappears behind the paper. The canopy peaks
        // near 1.22 h, so a figure can stand taller than h.
        Path top = Path()
                       .moveTo(x + side * h * 0.12 - h * 0.34, y - h * 1.02)
                       .curveTo(x - h * 0.1, y - h * 1.28, x + side * h * 0.12 + h * 0.1, y - h * 1.28,
                                x + side * h * 0.12 + h * 0.34, y - h * 1.02)
                       .close();
        c.fill(top, Paint::vertical(y - h * 1.26, y - h * 1.02, paper.lighter(0.4), paper));
        c.stroke(top, Ink.with(0.8), line);
    }
}

void lampPost(Canvas& c, double x, double y, double h) {
    c.fill(Path().ellipse(x + 2, y, h * 0.14, h * 0.04), Ink.with(0.4));
    pole(c, {x, y}, {x, y - h}, std::max(0.9, h * 0.035));
    pole(c, {x - h * 0.04, y - h * 0.95}, {x + h * 0.24, y - h * 0.95}, std::max(0.7, h * 0.025));
    // The cord of a lantern rises 1.3 times its size above its middle. Here that is 0.195 h over
    // 0.78 h, or 0.975 h, so it just passes the arm at 0.95 h and the lantern seems to hang from
    // it.
    lantern(c, x + h * 0.2, y - h * 0.78, h * 0.15);
}

// Five crystals, with the middle one exactly at x and the outer ones 0.8 to 1.12 of size away. The
// list of colours needs at least one entry because its length is the divisor below; with two
// colours they alternate.
void crystals(Canvas& c, double x, double y, double size, const std::vector<Colour>& colours, uint64_t seed) {
    Random random(seed);
    for (size_t i = 0; i < 5; i++) {
        // Takes two random numbers for a crystal, first for its place and then for its scale. The
        // height is 1.6 s, so it lies between 0.8 and 1.6 of size.
        double px = x + (double(i) - 2) * size * random.range(0.4, 0.56), s = size * random.range(0.5, 1);
        Colour colour = colours[i % colours.size()];
        Path body = Path().polygon({{px - s * 0.28, y},
                                    {px - s * 0.32, y - s},
                                    {px, y - s * 1.6},
                                    {px + s * 0.3, y - s * 0.85},
                                    {px + s * 0.26, y}}),
             facet = Path().polygon({{px, y},
                                     {px + s * 0.02, y - s * 0.8},
                                     {px, y - s * 1.6},
                                     {px + s * 0.3, y - s * 0.85},
                                     {px + s * 0.26, y}});
        c.glow(body, colour.with(0.5), s * 0.2);
        c.fill(body, Paint::vertical(y - s * 1.6, y, colour.lighter(0.7), colour.darker(0.25)));
        // A translucent dark layer over the right part of the body, which makes one flat shape
        // look like two faces with the light from the left.
        c.fill(facet, colour.darker(0.6).with(0.35));
        c.stroke(body, Ink.with(0.85), std::max(0.8, s * 0.02));
    }
}

// Unlike the standing props, this takes the middle of the lantern as x, y. With its cord and tail
// it reaches from 1.3 s above to 1.5 s below. The cord is one line, and the body drawn over it
// hides its middle.
void lantern(Canvas& c, double x, double y, double s, Colour colour) {
    lampLight(c, x, y, s * 4.2, 0.42);
    c.stroke(Path().moveTo(x, y - s * 1.3).lineTo(x, y + s * 1.5), Ink, std::max(0.6, s * 0.1));
    Path body = Path().ellipse(x, y, s * 0.62, s * 0.74);
    c.fill(body, Paint::radial({x, y}, s * 0.85,
                               {{0, rgb(0xfff2b8)}, {0.45, colour.mix(rgb(0xffb040), 0.55)}, {1, colour}}));
    c.stroke(body, rgb(0x5a140c), std::max(0.5, s * 0.08));
    for (double e : {-0.72, 0.72})
        c.fill(Path().rect(x - s * 0.3, y + e * s - s * 0.08, s * 0.6, s * 0.16), rgb(0xd9a648));
}

void column(Canvas& c, double x, double top, double bottom, double w, Colour colour) {
    c.fill(Path().rect(x - w / 2, top, w, bottom - top),
           Paint::linear(
               {x - w / 2, 0}, {x + w / 2, 0},
               {{0, colour.darker(0.3)}, {0.3, colour.lighter(0.25)}, {0.6, colour}, {1, colour.darker(0.6)}}));
    // Base and capital lie within the length of the shaft, one ending at bottom and the other
    // starting at top, so the column never exceeds the given span. They are 1.28 w wide and stick
    // out 0.14 w on either side.
    for (double y : {bottom - w * 0.42, top}) {
        Path ring = Path().roundRect(x - w * 0.64, y, w * 1.28, w * 0.42, w * 0.1);
        c.fill(ring, Paint::metal(y, y + w * 0.42, rgb(0xb8883c)));
        c.stroke(ring, Ink.with(0.7), 1);
    }
    c.stroke(Path().rect(x - w / 2, top, w, bottom - top), Ink.with(0.7), 1.2);
}

void curtain(Canvas& c, double x, double y, double w, double h, Colour colour) {
    // Gathered to the side: w below 0 hangs to the left.
    Path cloth = Path()
                     .moveTo(x, y)
                     .lineTo(x + w, y)
                     .curveTo(x + w * 0.86, y + h * 0.3, x + w * 0.3, y + h * 0.5, x + w * 0.26, y + h * 0.6)
                     .curveTo(x + w * 0.3, y + h * 0.8, x + w * 0.34, y + h * 0.9, x + w * 0.32, y + h)
                     .lineTo(x, y + h)
                     .close();
    // Alternating dark and light stops stand for folds. They are placed from x toward x + w, so a
    // curtain with negative w gets the mirrored picture.
    c.fill(cloth, Paint::linear({x, 0}, {x + w, 0},
                                {{0, colour.darker(0.5)},
                                 {0.2, colour},
                                 {0.34, colour.darker(0.4)},
                                 {0.5, colour.lighter(0.15)},
                                 {0.7, colour.darker(0.3)},
                                 {1, colour}}));
    c.stroke(cloth, Gold.with(0.8), 2);
    // The tie sits where the cloth is narrowest, about 0.26 w at 0.6 h, and reaches slightly past
    // it to 0.28 w. Its thickness of 6 to 9 is fixed and does not follow the size of the curtain.
    c.fill(Path().brush({{x, y + h * 0.58}, {x + w * 0.14, y + h * 0.61}, {x + w * 0.28, y + h * 0.585}},
                        {6, 9, 6}),
           Gold);
}

// A top rail, an open gap from 0.5 h to 0.62 h, and a solid lower band run the full length, with
// posts in front. The height h must be above 0, as it sets the step between posts.
void balustrade(Canvas& c, double x1, double x2, double y, double h, Colour stone) {
    c.fill(Path().rect(x1, y - h * 0.78, x2 - x1, h * 0.16),
           Paint::vertical(y - h * 0.78, y - h * 0.62, stone.lighter(0.35), stone.darker(0.2)));
    c.fill(Path().rect(x1, y - h * 0.5, x2 - x1, h * 0.5),
           Paint::vertical(y - h * 0.5, y, stone.darker(0.05), stone.darker(0.45)));
    // Posts stand 1.6 h apart, counted from x1, so one falls on x2 only if the length is a
    // multiple of that. With h 50, a run of 400 has six posts, while one of 300 has four, the last
    // at 240, with the rail going on to the end.
    for (double x = x1; x <= x2; x += h * 1.6) {
        Path post = Path().roundRect(x - h * 0.13, y - h, h * 0.26, h, h * 0.08);
        c.fill(post, Paint::linear({x - h * 0.13, 0}, {x + h * 0.13, 0},
                                   {{0, stone.lighter(0.3)}, {1, stone.darker(0.45)}}));
        c.stroke(post, Ink.with(0.5), std::max(0.7, h * 0.02));
        // A panel is drawn only when the next post still fits, so none is left open at the right
        // end.
        if (x + h * 1.6 <= x2)
            c.stroke(Path().roundRect(x + h * 0.3, y - h * 0.42, h, h * 0.32, h * 0.06), Ink.with(0.3),
                     std::max(0.7, h * 0.02));
    }
}
} // namespace props
