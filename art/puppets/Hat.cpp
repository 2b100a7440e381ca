/*
 * Draws what a hero wears on the head. The draw function at the end looks up the hat's style in a
 * table, turns its two colour names into dyes and calls the function found there. Those functions
 * paint from back to front with fixed points in the head's own space, where negative y is up and
 * positive x is the face's side, so the order of their calls decides what covers what. Small
 * helpers for stones, pins, bands and hair knots are shared among them, and nothing is remembered
 * between calls.
 */
#include "art/puppets/Hat.h"

#include "art/puppets/Hair.h"

#include <cmath>
#include <map>
#include <stdexcept>

namespace hat {
namespace {
using Line = std::vector<Point>;

// The light spot sits up and to the left of the middle by 0.3 of the radius, and the gradient is
// measured from there. With r 4 it moves by 1.2 and reaches 4.4, so the lower right edge gets the
// darkest tone.
void gem(Pen& p, double x, double y, double r, Colour colour) {
    p.fill(Path().circle(x, y, r),
           Paint::radial({x - r * 0.3, y - r * 0.3}, r * 1.1,
                         {{0, colour.lighter(0.75)}, {0.5, colour}, {1, colour.darker(0.4)}}));
    p.line(Path().circle(x, y, r), 1);
}

// x, y is the point it hangs from. The hem's middle dips to 1.06 of the length: 20 long from y
// -83, the corners end at -63 and the middle at -61.8. The gem comes last to hide the gathered
// top.
void tassel(Pen& p, double x, double y, double length, Colour colour) {
    p.hide(
        Path().spline(
            {{x - 2, y}, {x + 2, y}, {x + 4, y + length}, {x, y + length * 1.06}, {x - 4, y + length}}, true),
        colour, 1);
    p.line(Path().moveTo(x, y + 3).lineTo(x, y + length * 0.95), 0.7);
    gem(p, x, y, 2.4, dye("gold"));
}

// A flame-shaped plate over the brow, as generals and lords wear it.
void frontPlate(Pen& p, double x, double y, double size, Colour metal, Colour stone) {
    // Everything scales with size round x, y, and the tip leans slightly forward. With y -70 and
    // size 15 the outline's points run from -85.75 at the tip to -62.5 at the foot, so the plate
    // reaches much further up than down.
    p.metal(Path().spline({{x, y + size * 0.5},
                           {x - size * 0.55, y + size * 0.15},
                           {x - size * 0.4, y - size * 0.35},
                           {x + size * 0.1, y - size * 1.05},
                           {x + size * 0.35, y - size * 0.3},
                           {x + size * 0.5, y + size * 0.15}},
                          true),
            metal);
    // The stone is about a quarter of the plate's size in radius, 3.6 for size 15, and so stays
    // inside its outline.
    gem(p, x, y - size * 0.02, size * 0.24, stone);
}

// Runs from the brow at the front to the lower back of the head. Hats call it after their body, so
// that it covers the lower edge there; a change of its points shifts it against all those edges.
void browBand(Pen& p, Colour colour, double width = 8) {
    p.border({{31, -60}, {12, -63}, {-14, -58}, {-36, -46}}, width, colour, 7);
}

// Every point hangs on y, so a hat can lift the whole knot to fit: y -88 puts it between about
// -101 and -78. Hats that use it call it first, and their crown or band then covers its foot.
void topknot(Pen& p, const Hero& h, double y = -84) {
    p.hide(Path().spline({{-14, y + 10}, {-19, y - 3}, {-8, y - 13}, {6, y - 9}, {8, y + 8}}, true),
           hair::colour(h), 1.4);
    hair::strands(p, {{{-12, y + 4}, {-7, y - 6}, {2, y - 5}}}, h);
}

void flower(Pen& p, double x, double y, double r, Colour colour) {
    // Six petals, 60 degrees apart and 10 off the upright. Each is built above 0,0, turned, and
    // only then moved to its place; moved first, it would swing round the head's origin instead of
    // the flower's middle.
    for (int i = 0; i < 6; i++)
        p.hide(Path().ellipse(0, -r * 0.62, r * 0.36, r * 0.46).turned(i * 60 + 10).moved(x, y), colour, 0.8);
    gem(p, x, y, r * 0.28, dye("gold"));
}

void pin(Pen& p, Point from, Point to, Colour colour) {
    // The wide line goes first, and the gold one of 1.7 on top leaves a rim of 0.65 on both sides.
    // The stone sits at the end given by `to`.
    p.line(Path().moveTo(from.x, from.y).lineTo(to.x, to.y), 3);
    p.line(Path().moveTo(from.x, from.y).lineTo(to.x, to.y), 1.7, dye("gold"));
    gem(p, to.x, to.y, 3.2, colour);
}

// One function for each name in the list of heroes. `a` is the hat's colour, `b` that of its trim.

// A board with strings of beads, as lords wear before their people.
void crown(Pen& p, const Hero&, Colour a, Colour b) {
    p.metal(Path().spline({{28, -63}, {25, -82}, {0, -88}, {-27, -80}, {-32, -56}, {0, -65}}, true), a);
    p.waves(Path().polygon({{22, -68}, {20, -79}, {-20, -79}, {-24, -63}}), 6);
    browBand(p, b, 7);
    // The board comes after the cap and its band and lies across the cap's top. It tilts up
    // towards the front, from -84 at the back to -97.
    p.hide(Path().polygon({{-44, -84}, {46, -97}, {47, -90}, {-43, -77}}), b, 1.6);
    p.line(Path().moveTo(-42, -80).lineTo(45, -93), 1.4, dye("gold"));
    for (int side = 0; side < 2; side++)
        for (int i = 0; i < 3; i++) {
            // Three strings at each end, stepping inwards by 5.5. The lower edge of the board
            // rises 13 over a length of 90, which makes 0.8 for each step, so the strings start
            // along that edge.
            double x = side ? -42 + i * 5.5 : 45 - i * 5.5, y = side ? -76 - i * 0.8 : -89 + i * 0.8;
            int beads = side ? 5 : 5;
            p.line(Path().moveTo(x, y).lineTo(x, y + beads * 4.6), 0.7);
            // The last bead sits at 3 + 4 * 4.6 = 21.4, just above the end of the thread at 23.
            // Beads take turns between trim and lamplight, starting with the trim.
            for (int k = 0; k < beads; k++) gem(p, x, y + 3 + k * 4.6, 1.9, k % 2 ? Lamp : b);
        }
    gem(p, 10, -75, 4, dye("vermilion"));
}

// Tall, leaning back, ribbed with gold.
void royal(Pen& p, const Hero& h, Colour a, Colour b) {
    p.hide(Path().spline({{29, -61},
                          {30, -74},
                          {24, -92},
                          {6, -108},
                          {-20, -110},
                          {-30, -98},
                          {-22, -84},
                          {-33, -66},
                          {-34, -52},
                          {0, -62}},
                         true),
           a, 1.7);
    for (int i = 0; i < 4; i++) {
        // Each rib starts 9 further back than the one before, but its top shifts by 2.7 only, so
        // the four draw together towards the tip that leans back. Their feet go from x 24 to -3,
        // their tops from -16 to -24.1.
        double d = i * 9;
        p.fill(Path().brush({{24.0 - d, -66.0 + i * 0.6},
                             {20 - d, -84.0 + i * 1.4},
                             {2 - d * 0.8, -102.0},
                             {-16 - d * 0.3, -104 + i * 2.5}},
                            {1.6, 2.4, 2, 0.7}),
               b);
    }
    p.rosette(-24, -68, 6);
    browBand(p, b, 8);
    // The stone turns to jade on a crimson hat, where a vermilion one would hardly stand out.
    frontPlate(p, 21, -70, 15, b, dye(h.hat.colour == "crimson" ? "jade" : "vermilion"));
    pin(p, {-12, -74}, {-44, -86}, dye("vermilion"));
}

// A small crown round the tied hair.
void coronet(Pen& p, const Hero& h, Colour a, Colour b) {
    // The knot goes first, so that the crown closes round it and the pin then runs across both.
    topknot(p, h, -88);
    p.metal(Path().spline({{13, -76},
                           {18, -92},
                           {9, -88},
                           {4, -101},
                           {-5, -90},
                           {-14, -97},
                           {-17, -86},
                           {-24, -88},
                           {-17, -74},
                           {-2, -79}},
                          true),
            a, 1.3);
    gem(p, 3, -86, 4, b);
    pin(p, {22, -87}, {-30, -79}, b);
    // A narrower, plain band in place of browBand. The fill and the outline below repeat the same
    // points and widths; change one without the other and the line leaves the edge.
    p.fill(Path().brush({{30, -60}, {12, -64}, {-14, -59}, {-35, -46}}, {4, 4.4, 4.4, 3}), b);
    p.line(Path().brush({{30, -60}, {12, -64}, {-14, -59}, {-35, -46}}, {4, 4.4, 4.4, 3}), 1);
    gem(p, 25, -61.5, 3.6, a);
}

// Serves two styles, the full helmet and the plain cap. Both have the neck guard, shell, spike and
// horsehair; the cap swaps rosettes for seams and goes without brow plate and cheek guard.
void helmet(Pen& p, const Hero& h, Colour a, Colour b) {
    bool plain = h.hat.style == "cap";
    // Neck guard of plates
    Path guard =
        Path().spline({{-8, -52}, {-14, -30}, {-12, -8}, {-22, 2}, {-40, -2}, {-40, -28}, {-36, -54}}, true);
    // The guard is painted before the shell, which then overlaps its upper end and makes it seem
    // to hang from inside.
    p.hide(guard, plain ? dye("brown") : a.mix(b, 0.35), 1.4);
    p.scales(guard, 8.5, plain ? dye("brown") : a);
    p.metal(
        Path().spline(
            {{31, -59}, {29, -74}, {14, -89}, {-4, -93}, {-23, -86}, {-36, -66}, {-37, -46}, {-8, -56}}, true),
        a, 1.7);
    if (plain) {
        p.line(Path().moveTo(-4, -92).curveTo(-14, -80, -16, -68, -13, -55), 1.3);
        p.line(Path().moveTo(4, -91).curveTo(10, -80, 12, -70, 10, -60), 1.3);
    } else {
        for (double x : {-20.0, -6.0, 8.0}) p.rosette(x, -73 - (x < 0 ? 0 : 1), 5.6, 6);
    }
    // The cap has no use for the trim here and takes a darker shade of its own colour, on a
    // slightly narrower band.
    browBand(p, plain ? a.darker(0.25) : b, plain ? 7 : 8.5);
    if (!plain) {
        p.metal(Path().spline({{34, -58}, {24, -64}, {21, -56}, {29, -52}}, true), b);
        frontPlate(p, 23, -70, 17, dye("gold"), b);
        // Cheek guard
        p.metal(Path().spline({{0, -53}, {4, -38}, {1, -20}, {-6, -14}, {-12, -26}, {-12, -50}}, true), a, 1.2);
        p.rosette(-4, -36, 5, 5);
    }
    // Spike and horsehair
    p.metal(Path().polygon({{-7, -91}, {-1, -91}, {-3, -104}, {-5, -104}}), dye("gold"), 1);
    // The horsehair streams backwards from the spike. A helmet's keeps the pure trim colour, since
    // it mixes in 0 of the vermilion, while a cap's is mixed with 0.6 of it.
    p.hide(Path().spline({{-4, -112},
                          {2, -104},
                          {-4, -99},
                          {-18, -94},
                          {-36, -84},
                          {-48, -66},
                          {-47, -84},
                          {-32, -102},
                          {-14, -110}},
                         true),
           b.mix(dye("vermilion"), plain ? 0.6 : 0), 1.3);
    p.stroke({{-6, -106}, {-24, -98}, {-40, -82}}, 1.4);
    p.stroke({{-6, -102}, {-22, -94}, {-32, -85}}, 1);
    // Covers the place where spike and horsehair meet.
    gem(p, -4, -105, 4, dye("gold"));
}

// A lion's head bites the brow, its mane falls back.
void lion(Pen& p, const Hero&, Colour a, Colour b) {
    for (int i = 0; i < 9; i++) {
        // The locks step evenly back from x 12 to -44, while y falls with the square of t: -98 at
        // the brow, -79.5 halfway, -24 at the last. So the mane stays on top of the head at first
        // and then drops down the neck. It is painted before the lion's face, which covers its
        // front.
        double t = i / 8.0, x = 12 - t * 56, y = -98 + t * t * 74;
        p.hide(Path().spline({{x + 12, y + 6},
                              {x + 4, y - 11},
                              {x - 14, y - 9 + t * 10},
                              {x - 9, y + 4},
                              {x - 12, y + 13},
                              {x + 6, y + 17}},
                             true),
               a, 1.2);
        p.stroke({{x + 5, y + 4}, {x - 3, y - 3}, {x - 9, y - 3 + t * 8}}, 1.1);
    }
    p.hide(Path().spline({{40, -64},
                          {42, -77},
                          {33, -84},
                          {25, -96},
                          {6, -101},
                          {-14, -94},
                          {-27, -76},
                          {-32, -50},
                          {-14, -53},
                          {6, -60},
                          {24, -59}},
                         true),
           a, 1.7);
    p.metal(Path().spline({{16, -97}, {9, -113}, {0, -112}, {-2, -97}}, true), b, 1.3); // ear
    p.fill(Path().ellipse(20, -82, 6.4, 5.4), Lamp);
    p.line(Path().ellipse(20, -82, 6.4, 5.4), 1.8);
    // The pupil sits 2.5 forward of the eye's middle, so the lion looks ahead.
    p.fill(Path().circle(22.5, -81.5, 2.8), palette::ink);
    p.fill(Path().brush({{30, -88}, {20, -92}, {8, -88}}, {3, 5, 1}), dye("gold"));
    p.fill(Path().ellipse(39, -77, 4.6, 3.6), dye("vermilion"));
    p.line(Path().ellipse(39, -77, 4.6, 3.6), 1.2);
    // Five teeth, each 7 further back, with points that rise a little from -53 to -50.6 in step
    // with the jaw's slope.
    for (int i = 0; i < 5; i++)
        p.hide(Path().polygon({{37.0 - i * 7, -65.0 + i * 0.9},
                               {32.0 - i * 7, -64.0 + i * 0.9},
                               {34.5 - i * 7, -53.0 + i * 0.6}}),
               dye("white"), 1);
    // The lip is drawn after the teeth and runs over their roots.
    p.line(Path().moveTo(40, -66).curveTo(28, -68, 10, -64, -10, -58), 2);
    p.curl(-4, -78, 7);
    p.curl(-18, -66, 6);
    p.metal(Path().spline({{-2, -53}, {3, -38}, {0, -20}, {-7, -14}, {-13, -26}, {-13, -50}}, true), b, 1.2);
    p.rosette(-5, -36, 5, 5);
}

void plumes(Pen& p, const Hero& h, Colour a, Colour b) {
    // A golden crown round the knot of hair, the feathers rise from its sides; a band with a flame plate.
    topknot(p, h, -92);
    // The crown covers the foot of the knot, and the narrow border below hides the crown's own
    // foot in turn. The brow band and the plate come last, as they lie in front.
    p.metal(Path().spline({{18, -73},
                           {25, -88},
                           {19, -100},
                           {10, -94},
                           {2, -110},
                           {-8, -95},
                           {-20, -101},
                           {-27, -88},
                           {-25, -72},
                           {-4, -77}},
                          true),
            a, 1.6);
    p.curl(10, -85, 6);
    p.curl(-14, -84, 6, true);
    gem(p, 0, -91, 5, b);
    p.border({{20, -74}, {-4, -78}, {-27, -72}}, 6, a, 5);
    browBand(p, b, 8);
    frontPlate(p, 24, -69, 17, a, b);
}

// A soft cap whose ends fall on the back.
void hood(Pen& p, const Hero&, Colour a, Colour b) {
    // The cloth down the back is painted first, so that the cap overlaps its top and the two read
    // as one piece.
    p.hide(
        Path().spline({{-24, -62}, {-16, -40}, {-20, -12}, {-34, 8}, {-50, 4}, {-46, -20}, {-42, -50}}, true),
        a, 1.5);
    p.stroke({{-28, -52}, {-30, -28}, {-38, -2}}, 1.5);
    p.stroke({{-34, -50}, {-39, -26}, {-45, -4}}, 1.2);
    p.hide(
        Path().spline(
            {{31, -60}, {33, -76}, {20, -94}, {-4, -101}, {-28, -94}, {-41, -74}, {-40, -46}, {-8, -58}}, true),
        a, 1.7);
    p.stroke({{16, -92}, {-4, -84}, {-20, -62}}, 1.6);
    p.stroke({{-4, -99}, {-22, -86}, {-32, -62}}, 1.6);
    p.curl(6, -76, 8);
    p.curl(-24, -72, 6, true);
    browBand(p, b, 8);
    frontPlate(p, 22, -73, 17, b, dye("vermilion"));
}

// Upright folds with a band, a scholar's cap.
void scarf(Pen& p, const Hero&, Colour a, Colour b) {
    p.hide(Path().spline({{29, -62},
                          {33, -88},
                          {30, -107},
                          {8, -113},
                          {-16, -110},
                          {-33, -101},
                          {-30, -78},
                          {-36, -50},
                          {-6, -61}},
                         true),
           a, 1.7);
    for (int i = 0; i < 5; i++) {
        // Folds stand at x 23, 12, 1, -10 and -21. The odd ones are in pure trim colour, the
        // others take a quarter of the hat's, which sets neighbours apart.
        double x = 23 - i * 11;
        p.fill(Path().brush({{x, -67 + i * 1.4}, {x + 1.5, -88}, {x - 0.5, -107 + i * 0.8}}, {1.2, 2.4, 1.4}),
               i % 2 ? b : b.mix(a, 0.25));
    }
    browBand(p, b, 8);
    gem(p, 24, -63, 4.6, dye("jade"));
    // The loose end hangs down behind and is drawn after the band, as if tied over it.
    p.hide(Path().spline({{-30, -54}, {-25, -30}, {-32, -6}, {-41, -8}, {-37, -34}}, true), b, 1.2);
}

// Black gauze with a step and a long wing.
void official(Pen& p, const Hero&, Colour a, Colour b) {
    p.hide(Path().spline({{28, -61},
                          {29, -78},
                          {16, -86},
                          {12, -102},
                          {-8, -110},
                          {-28, -102},
                          {-33, -76},
                          {-36, -48},
                          {-6, -60}},
                         true),
           a, 1.7);
    p.stroke({{26, -79}, {8, -84}, {-20, -82}}, 2, b);
    // The coin pattern is kept to the raised rear part, above the line that marks the step.
    p.coins(Path().polygon({{8, -88}, {6, -101}, {-22, -101}, {-26, -87}}), 9);
    browBand(p, b, 7);
    // The wing reaches back to x -70. It is painted over the body, so its root covers the rear
    // edge.
    p.hide(Path().spline({{-30, -74}, {-44, -84}, {-66, -84}, {-70, -77}, {-54, -72}, {-32, -66}}, true), a,
           1.4);
    p.stroke({{-34, -73}, {-48, -78}, {-64, -79}}, 1.6, b);
    p.rosette(18, -72, 5.5, 6);
}

void turban(Pen& p, const Hero&, Colour a, Colour b) {
    // The hanging end goes below the wound cloth, the knot further down on top of it.
    p.hide(Path().spline({{-26, -58}, {-26, -34}, {-36, -8}, {-50, -6}, {-44, -30}, {-42, -56}}, true), a, 1.4);
    p.hide(
        Path().spline(
            {{32, -58}, {35, -76}, {20, -95}, {-8, -101}, {-34, -88}, {-41, -64}, {-36, -46}, {-6, -56}}, true),
        a, 1.7);
    // Three folds run from the front down towards the back, where the knot in the trim colour is
    // then laid over their ends.
    for (auto& fold : std::vector<Line>{{{33, -70}, {6, -70}, {-36, -54}},
                                        {{28, -84}, {2, -80}, {-40, -66}},
                                        {{14, -95}, {-10, -90}, {-38, -78}}})
        p.stroke(fold, 2.2, a.darker(0.5));
    p.hide(Path().spline({{-30, -72}, {-42, -88}, {-54, -82}, {-44, -68}, {-58, -62}, {-48, -52}, {-34, -60}},
                         true),
           b, 1.4);
    gem(p, 21, -76, 6, b);
    p.rosette(2, -88, 5, 6);
}

// Takes its colour from the hero's hair and leaves both hat colours aside.
void wild(Pen& p, const Hero& h, Colour, Colour) {
    // Tangled locks that nobody has tied, some over the face.
    for (int i = 0; i < 8; i++) {
        // Locks step back along x and drop with the square of i, from -76 to -39.25 at the eighth.
        // `far` runs through 16, 23 and 30 again and again, so the lengths look uneven yet come
        // out the same each time. Every second lock is a little lighter, to part it from its
        // neighbours.
        double x = 10 - i * 6.5, y = -76 + i * i * 0.75, far = 16 + i % 3 * 7;
        p.hide(Path().brush(
                   {{x + 8, y + 8}, {x - 6, y - 7}, {x - far - 4, y - 2 + i}, {x - far - 12, y + 22 + i * 3}},
                   {10, 13, 9, 1}),
               hair::colour(h).lighter(i % 2 * 0.08), 1.2);
    }
    // These three fall over the brow. The further forward, the sooner they end: at x 27 the tip is
    // at y -40.1, at x 8 at -34.4, which leaves more of the face open in front.
    for (double x : {27.0, 19.0, 8.0})
        p.hide(Path().brush({{x - 14, -76}, {x, -66}, {x + 3, -50}, {x - 3, -32 - x * 0.3}}, {8, 7, 5, 0.8}),
               hair::colour(h), 1);
}

// The small crown of those who study the Way, with a long pin.
void lotus(Pen& p, const Hero& h, Colour a, Colour b) {
    topknot(p, h, -86);
    for (int i = 0; i < 5; i++) {
        // Petals stand at -48, -24, 0, 24 and 48 degrees. They are turned about their foot at 0,0
        // and then set down together at -5,-80, so they open like a fan; the border drawn next
        // covers the feet.
        double t = (i - 2) * 24.0;
        p.hide(Path().spline({{-6, 4}, {-8, -14}, {0, -27}, {8, -14}, {6, 4}}, true).turned(t).moved(-5, -80),
               i % 2 ? a : a.lighter(0.18), 1.2);
    }
    p.border({{16, -78}, {-4, -80}, {-25, -74}}, 7, b, 6);
    pin(p, {24, -92}, {-36, -80}, dye("vermilion"));
    p.fill(Path().brush({{30, -61}, {12, -65}, {-14, -60}, {-35, -47}}, {3, 3.4, 3.4, 2.4}), a);
    p.line(Path().brush({{30, -61}, {12, -65}, {-14, -60}, {-35, -47}}, {3, 3.4, 3.4, 2.4}), 0.9);
}

void bun(Pen& p, const Hero& h, Colour a, Colour b) {
    // Hair, band, flowers and pin go on in this order, each lying on the one before.
    p.hide(Path().spline({{-4, -78}, {6, -94}, {-4, -112}, {-26, -111}, {-38, -94}, {-30, -76}}, true),
           hair::colour(h), 1.5);
    hair::strands(p, {{{-8, -82}, {-4, -96}, {-18, -106}}, {{-20, -80}, {-14, -92}, {-26, -102}}}, h);
    p.border({{3, -80}, {-14, -82}, {-32, -76}}, 5.5, b, 5);
    flower(p, 2, -78, 12, a);
    flower(p, -14, -73, 8, b);
    pin(p, {-10, -94}, {-46, -106}, a);
    // The tassel starts 1 beside and 3 below the end of the pin, at the rim of its stone of radius
    // 3.2. Move the pin and the tassel has to move with it; loops and snake use the same offset.
    tassel(p, -45, -103, 15, a);
    p.stroke({{26, -66}, {13, -62}, {6, -52}}, 1.6, b);
}

// Two flying loops of hair.
void loops(Pen& p, const Hero& h, Colour a, Colour b) {
    for (double x : {-24.0, 2.0}) {
        Path loop = Path().spline(
            {{x - 6, -74}, {x - 19, -98}, {x - 8, -122}, {x + 10, -116}, {x + 12, -92}, {x + 6, -74}}, true);
        // The inner ring joins the same path, so hide gets the loop as one shape, with both edges,
        // and not as two layers.
        loop.add(Path().spline({{x - 2, -84}, {x - 9, -99}, {x - 4, -112}, {x + 4, -107}, {x + 5, -92}}, true));
        p.hide(loop, hair::colour(h), 1.5);
    }
    // Laid over the feet of both loops, which end at y -74.
    p.border({{12, -78}, {-8, -82}, {-34, -74}}, 6, b, 5.5);
    flower(p, 9, -76, 12, a);
    p.metal(Path().spline({{27, -66}, {23, -80}, {17, -72}, {12, -80}, {10, -67}, {18, -62}}, true),
            dye("gold"), 1);
    gem(p, 19, -69, 3, a);
    pin(p, {-26, -80}, {-48, -86}, a);
    tassel(p, -47, -83, 20, a);
}

// The hair winds up like a snake, held by a pin and a row of pearls.
void snake(Pen& p, const Hero& h, Colour a, Colour b) {
    // The hair is one long brush stroke, from the nape up, over the head and inwards. The eight
    // points go with the eight widths below, from 16 at the thickest to 3 at the tip, so a point
    // added here needs a width there.
    std::vector<Point> coil{{-33, -58}, {-39, -82}, {-24, -104}, {0, -103},
                            {9, -88},   {-4, -77},  {-15, -85},  {-8, -93}};
    p.hide(Path().brush(coil, {14, 16, 15, 13, 11, 9, 7, 3}), hair::colour(h), 1.5);
    hair::strands(p, {{{-34, -66}, {-37, -84}, {-20, -101}}, {{-14, -104}, {5, -98}, {6, -85}}}, h);
    pin(p, {2, -80}, {-48, -92}, a);
    tassel(p, -47, -89, 16, b);
    p.border({{25, -67}, {2, -78}, {-32, -68}}, 5, a, 6);
    // Pearls climb 4 for every 9 they go back, from 24,-67 to -3,-79, close to the line of the
    // border, and take turns between lamplight and trim.
    for (int i = 0; i < 4; i++) gem(p, 24 - i * 9, -67 - i * 4, 2.6, i % 2 ? b : Lamp);
    gem(p, 27, -60, 3.4, b);
}

// A golden bird on the hair, beads from its beak.
void phoenix(Pen& p, const Hero& h, Colour a, Colour b) {
    p.hide(Path().spline({{0, -78}, {4, -96}, {-10, -108}, {-32, -100}, {-38, -82}, {-28, -72}}, true),
           hair::colour(h), 1.5);
    // Four tail feathers share a root near the bird's body and fan out: the tip region of the
    // first lies about y -124, that of the last about -85 and further back. The body is painted
    // afterwards and covers the root.
    for (int i = 0; i < 4; i++)
        p.metal(Path().spline({{-8.0, -88},
                               {-20.0 - i * 8, -112.0 + i * 6},
                               {-36.0 - i * 5, -124.0 + i * 13},
                               {-40.0 - i * 4, -112.0 + i * 12},
                               {-24, -92}},
                              true),
                i % 2 ? a : b, 1);
    p.metal(Path().spline({{-12, -80},
                           {4, -80},
                           {16, -86},
                           {20, -98},
                           {30, -95},
                           {23, -103},
                           {14, -103},
                           {8, -94},
                           {-6, -95},
                           {-18, -90}},
                          true),
            a, 1.3);
    gem(p, 18, -98, 1.7, palette::ink);
    p.border({{24, -68}, {0, -78}, {-32, -72}}, 6, a, 6);
    gem(p, 18, -71, 3.6, b);
    p.line(Path().moveTo(30, -94).lineTo(30, -72), 0.8);
    // Beads hang from -90 to -74.4, inside the thread, which runs from the beak at -94 to -72.
    for (int i = 0; i < 4; i++) gem(p, 30, -90 + i * 5.2, 2.1, i % 2 ? b : Lamp);
    flower(p, -22, -72, 9, b);
}

void tail(Pen& p, const Hero&, Colour a, Colour b) {
    // Here there are just a band, a small plate and a clasp at the back; the hair itself is not
    // drawn by this function.
    p.fill(Path().brush({{30, -61}, {12, -66}, {-14, -62}, {-36, -50}}, {5, 6, 6, 4}), a);
    p.line(Path().brush({{30, -61}, {12, -66}, {-14, -62}, {-36, -50}}, {5, 6, 6, 4}), 1.1);
    frontPlate(p, 23, -67, 12, b, a);
    p.metal(Path().spline({{-16, -76}, {-20, -92}, {-34, -90}, {-36, -76}, {-26, -70}}, true), b, 1.2);
    p.rosette(-26, -81, 5, 5);
}

void horns(Pen& p, const Hero&, Colour a, Colour b) {
    for (int i = 0; i < 7; i++) { // fur
        // The tufts follow an arch: half a sine wave lifts them by up to 22. The first stands at y
        // -71.6, the fourth at -88, the last at -72.5. The cap painted next hides their lower
        // ends, so that the fur shows above its edge.
        double x = 30 - i * 11, y = -66 - 22 * std::sin((i + 0.6) / 7.2 * 3.1);
        p.hide(Path().spline(
                   {{x + 8, y + 12}, {x + 5, y - 5}, {x - 3, y - 10}, {x - 9, y - 3}, {x - 9, y + 14}}, true),
               a, 1.2);
    }
    p.hide(Path().spline({{32, -58}, {30, -72}, {8, -84}, {-20, -80}, {-38, -62}, {-37, -46}, {-6, -56}}, true),
           a, 1.5);
    browBand(p, b, 9);
    // The horns come after cap and band and so seem to stand before them. The second, at the back,
    // is a little lower.
    p.hide(Path().spline({{8, -80}, {22, -96}, {22, -118}, {12, -130}, {35, -114}, {34, -92}, {20, -74}}, true),
           dye("white"), 1.6);
    p.hide(Path().spline(
               {{-22, -78}, {-38, -90}, {-44, -112}, {-38, -126}, {-56, -108}, {-52, -84}, {-34, -66}}, true),
           dye("white"), 1.6);
    // Rings across both horns, one of each in a turn, following the horn upwards in steps of about
    // 10.
    for (int i = 0; i < 3; i++) {
        p.stroke({{20.0 - i * 1.5, -86.0 - i * 10}, {26, -88.0 - i * 10}, {33, -92.0 - i * 8}}, 1.4);
        p.stroke({{-36.0 - i * 3, -84.0 - i * 11}, {-42, -82.0 - i * 11}, {-51, -86.0 - i * 9}}, 1.4);
    }
    frontPlate(p, 19, -70, 14, dye("gold"), b);
}

// Feathers like tongues of fire.
void flames(Pen& p, const Hero&, Colour a, Colour b) {
    for (int i = 0; i < 8; i++) {
        // The tongues turn from 38 degrees at the brow to -112 at the back.
        double t = i / 7.0, angle = 38 - t * 150;
        // The sine makes the middle tongues the largest: about 1.05 at both ends and 1.46 at the
        // fourth.
        double size = 1.05 + 0.42 * std::sin(t * 3.1);
        Path tongue = Path()
                          .spline({{-7, 0}, {-9, -17}, {-1, -31}, {-4, -45}, {8, -27}, {8, -10}, {6, 0}}, true)
                          .scaled(size, size)
                          .turned(angle)
                          .moved(6 - t * 30, -66 + t * 8);
        p.hide(tongue, i % 2 ? a : b.mix(a, 0.35), 1.2);
        // The slit takes the same scaling, turning and moving as its tongue, in the same order,
        // and so stays in its middle. Change both together.
        p.cut(Path().ellipse(0, -18, 1.6, 6).scaled(size, size).turned(angle).moved(6 - t * 30, -66 + t * 8));
    }
    p.border({{29, -62}, {10, -68}, {-16, -64}, {-36, -50}}, 8, b, 7);
    frontPlate(p, 21, -70, 14, b, dye("jade"));
}

void straw(Pen& p, const Hero&, Colour a, Colour b) {
    p.hide(
        Path().spline(
            {{56, -48}, {40, -64}, {4, -104}, {-8, -104}, {-42, -62}, {-62, -38}, {-24, -52}, {16, -58}}, true),
        a, 1.7);
    // Straws run from the peak to seven points along the brim, from x 50 back to -52. The two
    // small terms follow the brim's curve: 4 higher for the third to fifth, then 5 and 10 lower
    // for the last two.
    for (int i = 0; i < 7; i++)
        p.line(Path().moveTo(-2, -101).lineTo(50 - i * 17,
                                              -51 - (i > 1 && i < 5 ? 4 : 0) + (i > 4 ? (i - 4) * 5 : 0)),
               0.9, a.darker(0.5));
    // Rings of the weave, wider and lower with each step: the first spans x 16 to -22, the third
    // 38 to -46.
    for (int i = 1; i < 4; i++)
        p.stroke({{5.0 + i * 11, -98.0 + i * 11}, {-2, -96.0 + i * 11.5}, {-10.0 - i * 12, -96.0 + i * 13}},
                 1.4, b);
    gem(p, -2, -104, 4.5, b);
    // The cord starts at the brim and hangs down past the chin, on top of everything else.
    p.stroke({{2, -56}, {6, -30}, {18, 3}}, 1.8, b);
}

void band(Pen& p, const Hero& h, Colour a, Colour b) {
    topknot(p, h, -86);
    // As on the coronet, fill and outline repeat one set of points and widths and must change
    // together.
    p.fill(Path().brush({{32, -58}, {12, -63}, {-14, -58}, {-36, -46}}, {7, 8, 8, 6}), a);
    p.line(Path().brush({{32, -58}, {12, -63}, {-14, -58}, {-36, -46}}, {7, 8, 8, 6}), 1.3);
    // The two loose ends of the knotted band start where it stops at the back of the head and blow
    // backwards.
    p.hide(Path().spline({{-34, -50}, {-48, -42}, {-62, -46}, {-56, -34}, {-40, -36}}, true), a, 1.2);
    p.hide(Path().spline({{-34, -46}, {-46, -30}, {-56, -24}, {-46, -18}, {-36, -34}}, true), a, 1.2);
    p.border({{8, -77}, {-5, -79}, {-18, -75}}, 6, b, 5);
    gem(p, 20, -61, 4, b);
}

void bones(Pen& p, const Hero&, Colour a, Colour b) {
    for (int i = 0; i < 6; i++) {
        // Six feathers fan from 35 degrees in front to -75 behind, their feet moving back from x
        // 14 to -26 at one height. Vermilion and trim take turns.
        double t = i / 5.0;
        p.hide(Path()
                   .spline({{-6, 0}, {-7, -26}, {0, -48}, {7, -26}, {6, 0}}, true)
                   .turned(35 - t * 110)
                   .moved(14 - t * 40, -66),
               i % 2 ? b : dye("vermilion"), 1.2);
        // The quill gets the same turn and move as its feather, which keeps it in the middle.
        p.line(Path().moveTo(0, -4).lineTo(0, -40).turned(35 - t * 110).moved(14 - t * 40, -66), 0.9);
    }
    // The skull comes after the feathers and hides the feet of the front ones.
    p.hide(
        Path().spline(
            {{36, -60}, {36, -74}, {20, -84}, {2, -80}, {-2, -66}, {8, -58}, {20, -56}, {26, -52}, {34, -53}},
            true),
        a, 1.6); // a beast's skull
    p.fill(Path().ellipse(19, -70, 5, 5.5), palette::ink);
    p.fill(Path().ellipse(33, -66, 2.2, 1.8), palette::ink);
    for (int i = 0; i < 4; i++) p.line(Path().moveTo(32 - i * 4, -55).lineTo(32 - i * 4, -60), 1.2);
    p.border({{4, -64}, {-14, -60}, {-36, -46}}, 7, b, 7);
}

// There is no hat to colour, so the first colour is left aside; the trim goes to the band. The
// light stroke above it is the gloss on the bare scalp.
void bald(Pen& p, const Hero&, Colour, Colour b) {
    p.stroke({{16, -72}, {0, -75}, {-14, -70}}, 2, Lamp.with(0.8));
    p.border({{31, -57}, {12, -61}, {-14, -56}, {-36, -44}}, 6, b, 7);
    // Drawn after the band, so the scar runs across it.
    p.stroke({{10, -68}, {14, -60}, {12, -50}}, 1.6, dye("crimson").darker(0.3)); // a scar
}

using Draw = void (*)(Pen&, const Hero&, Colour a, Colour b);
// The keys are the style names of the hero list; a new style needs a function above and an entry
// here. Helmet and cap lead to one function, which looks at the style again. The map is filled
// during static initialisation, so nothing may draw a hat before that.
const std::map<std::string, Draw> hats = {
    {"crown", crown},   {"royal", royal},     {"coronet", coronet}, {"helmet", helmet}, {"cap", helmet},
    {"lion", lion},     {"plumes", plumes},   {"hood", hood},       {"scarf", scarf},   {"official", official},
    {"turban", turban}, {"wild", wild},       {"lotus", lotus},     {"bun", bun},       {"loops", loops},
    {"snake", snake},   {"phoenix", phoenix}, {"tail", tail},       {"horns", horns},   {"flames", flames},
    {"straw", straw},   {"band", band},       {"bones", bones},     {"bald", bald}};
} // namespace

void draw(Pen& p, const Hero& h) {
    auto found = hats.find(h.hat.style);
    // An unknown style stops the work with its name in the message, so a slip in the hero list
    // does not pass as a bare head.
    if (found == hats.end()) throw std::runtime_error("no such hat: " + h.hat.style);
    // Both colours are looked up for every style, also for those that use one or neither.
    found->second(p, h, dye(h.hat.colour), dye(h.hat.trim));
}
} // namespace hat
