/*
 * Paints whole scenes, from a night omen to the small cards of the buildings. Most begin with an
 * hour of the day, whose colours run through sky, mountains, mist and ground, and go on from far
 * to near, as each call covers what was painted before it. Buildings are stacked from below, each
 * part starting at or a little under the top of the last. Seeds are fixed or come from the
 * arguments, so a scene looks the same whenever it is painted. The large scenes count in fixed
 * pixels, while the cards are scaled to their canvas.
 */
#include "art/scenes/Places.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/emblem/Things.h"
#include "art/scenes/Hall.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

namespace places {
namespace {
using namespace land;

} // namespace

// The tailed star is the middle of everything: the sky takes it for its sun, the tail and the rays
// start from it, and the lamp behind the silk shines there.
void omen(Canvas& c) {
    Hour h = night;
    // Works on a copy, as the hour itself is a shared constant. Four colours move 62 parts in a
    // hundred towards red; the top of the sky, the light and the ink stay those of the night.
    for (Colour* one : {&h.middle, &h.low, &h.air, &h.slope}) *one = one->mix(rgb(0xa03c20), 0.62);
    Point star{1040, 190};
    sky(c, h, star, 0, 640, 3);
    stars(c, 480, 4);
    // Three tails over one another, each shorter, narrower and brighter than the one before, so
    // that the glow seems to gather towards a hot core.
    c.fill(Path().brush({star, {760, 250}, {380, 420}}, {58, 36, 1}), rgb(0xff9a3c).with(0.24));
    c.fill(Path().brush({star, {780, 240}, {450, 372}}, {34, 20, 1}), rgb(0xffc46a).with(0.4));
    c.fill(Path().brush({star, {800, 232}, {520, 330}}, {20, 11, 0}), rgb(0xfff0c0).with(0.85));
    kit::rays(c, star.x, star.y, 210, 26, rgb(0xffb04a).with(0.85), 5);
    mountains(c, h, 640, 210, 0.5, 5);
    mist(c, {0, 470, 1424, 190}, h.air.with(0.8), 3);
    House town(c, 712, 706, 1.7, 10, 18);
    // The side houses are painted first and set back, so that the rampart and the gate tower stand
    // before them.
    for (double x : {-250.0, 250.0}) {
        town.at(x, -30);
        town.walls(20, 110, 40, 30, {.bays = 5, .lit = 0.7});
        town.roof(50, 110, 40, 34, {.tiles = rgb(0x2a2c40)});
    }
    // Back to the middle; without this the rampart would stand where the last side house did, 250
    // to the right.
    town.at(0, 0);
    // The rampart ends at 46, the walls at 80, and the roof reaches 104. The upper walls begin at
    // 98, inside that roof, so that no gap shows between the storeys.
    town.rampart(0, 700, 40, 46, 44, rgb(0x4a3a44));
    town.walls(46, 150, 34, 34, {.bays = 7, .door = false});
    town.roof(80, 150, 34, 24, {.tiles = rgb(0x2a2c40)}),
        town.walls(98, 104, 24, 22, {.bays = 5, .door = false}),
        town.roof(120, 104, 24, 38, {.tiles = rgb(0x2a2c40)});
    mist(c, {0, 640, 1424, 150}, h.air.darker(0.3).with(0.9), 6);
    // Ink without opacity at 700 thickens to full ink at the foot. The pines come after it and
    // stay clear of the fade.
    c.fill(Path().rect(0, 700, 1424, 152), Paint::vertical(700, 852, h.ink.with(0), h.ink));
    pine(c, 216, 760, 330, 7, rgb(0x1c2a30)), pine(c, 1216, 764, 280, 9, rgb(0x1c2a30));
    finish(c, star, rgb(0xff9a50), 0.24, 0.55);
}

void peachGarden(Canvas& c) {
    const Hour& h = evening;
    Point sun{712, 250};
    sky(c, h, sun, 58, 560, 13);
    mountains(c, h, 560, 240, 0.62, 15);
    mist(c, {0, 410, 1424, 180}, h.air.with(0.85), 3);
    // The distant row is paled by a third of air and painted before the plain, which begins at 610
    // and so covers the feet at 622 and 632.
    for (int i = 0; i < 16; i++)
        tree(c, 20 + i * 94.0, 622 + (i % 2) * 10, 150 + i % 3 * 24.0, rgb(0xe8a8ac).mix(h.air, 0.35),
             uint64_t(i));
    plain(c, h, 610, 9);
    // Four trees on each side, at 20 to 374 and at 1050 to 1404, leave the middle open for the
    // sun. The shadow goes first so that the trunk stands on it.
    for (int i = 0; i < 8; i++) {
        double x = i < 4 ? 20 + i * 118.0 : 1050 + (i - 4) * 118.0, y = 676 + (i % 2) * 22;
        shadow(c, x, y, 110, 150, sun);
        tree(c, x, y, 300 + i % 3 * 34.0, i % 3 ? rgb(0xe88a9a) : rgb(0xf2b4b8), uint64_t(i + 30));
    }
    Random random(8);
    for (int i = 0; i < 420; i++) {
        // Petals lower down count as nearer and grow: 0.75 of the size at 90, about twice the size
        // at 850.
        double y = random.range(90, 850), s = 0.6 + y / 600;
        // The draws stand in a declaration, where their order is fixed. Inside a call C++ leaves
        // open which argument is worked out first, and the petals could then fall differently with
        // another compiler.
        double alpha = random.range(0.5, 0.95), turn = random.range(0, 180), x = random.range(0, 1424);
        // Shaped and turned around the origin, and moved after that; the other way round the turn
        // would swing the petal about the corner of the canvas.
        c.fill(Path().ellipse(0, 0, 3.4 * s, 1.9 * s).turned(turn).moved(x, y), rgb(0xffb0b8).with(alpha));
    }
    finish(c, sun, h.light, 0.24, 0.42);
}

void loneRoad(Canvas& c) {
    Hour h = dusk;
    h.top = rgb(0x263a58), h.field = rgb(0x6a5448);
    Point sun{930, 300};
    sky(c, h, sun, 110, 620, 23);
    // Two ranges with mist after each: the far one has more air before it, the near one stands 80
    // lower, with wider gaps. The mist hides the feet of the range before it.
    mountains(c, h, 610, 280, 0.55, 25);
    mist(c, {0, 440, 1424, 200}, h.air.with(0.85), 3);
    mountains(c, h, 690, 170, 0.2, 27, 1.4);
    mist(c, {0, 570, 1424, 120}, h.air.with(0.8), 4);
    plain(c, h, 640, 11);
    haze(c, 760, 676, 560, 46, h.light.with(0.4));
    // A rise in the foreground, dark against the light.
    Path crest = Path()
                     .moveTo(-10, 600)
                     .curveTo(140, 560, 300, 520, 440, 519)
                     .curveTo(560, 518, 640, 530, 760, 596)
                     .curveTo(900, 664, 1020, 704, 1440, 716);
    // Closes a copy of the crest below the canvas. The crest itself stays an open line, so that
    // the stroke of light follows the ridge alone and not the sides and the bottom.
    c.fill(Path(crest).lineTo(1440, 860).lineTo(-10, 860).close(),
           Paint::vertical(516, 780, rgb(0x8a6a50), rgb(0x4a3430)));
    c.stroke(crest, h.light.with(0.55), 2.4);
    for (int i = 0; i < 26; i++) {
        double x = 60 + i * 27.0;
        // The feet lie on a parabola with its top at x 480: 524 there, and 584 at x 190, which is
        // 290 away.
        grass(c, x, 524 + std::pow((x - 480) / 290, 2) * 60, 16, rgb(0x5a4a38), uint64_t(i));
    }
    pine(c, 232, 574, 330, 14, rgb(0x2a4440));
    rock(c, 250, 592, 96, 36, rgb(0x5a4a4c), 5);
    for (double x : {90.0, 380.0, 1190.0}) rock(c, x, 736, 150, 56, rgb(0x5a4a4c), uint64_t(x));
    // Five birds, each a bent stroke whose middle point hangs lowest. Each is 34 further right and
    // 12 lower than the last.
    for (int i = 0; i < 5; i++)
        c.fill(Path().brush({{1080 + i * 34.0, 180 + i * 12.0},
                             {1092 + i * 34.0, 188 + i * 12.0},
                             {1106 + i * 34.0, 178 + i * 12.0}},
                            {0.5, 3, 0.5}),
               h.ink);
    finish(c, sun, h.light, 0.24, 0.5);
}

void palaceCourt(Canvas& c) {
    const Hour& h = dawn;
    Point sun{712, 150};
    // The line where the court begins. Sky, mountains, wall, palace and paving are measured from
    // it, so the background can be moved by this one number; the trees and the mist above keep
    // their own heights.
    const double foot = 318;
    sky(c, h, sun, 60, foot, 33);
    mountains(c, h, foot, 150, 0.6, 35);
    mist(c, {0, 210, 1424, 110}, h.air.with(0.85), 3);
    const Colour tiles = rgb(0xb0742a);
    c.fill(Path().rect(0, foot - 34, 1424, 48),
           Paint::vertical(foot - 34, foot + 14, rgb(0x9a3a28), rgb(0x5a1c14)));
    // The coping ends 2 pixels below the top of the wall, so no seam can show between them.
    c.fill(Path().rect(0, foot - 40, 1424, 8),
           Paint::vertical(foot - 40, foot - 32, tiles.lighter(0.3), tiles));
    House palace(c, 712, foot + 8, 1.25, 8, 16);
    // The terrace is 14 high, and the walls on it begin there. In the middle the first roof runs
    // from 52 to 76, and the upper walls start at 70, within it.
    palace.terrace(0, 520, 60, 14, false);
    for (double x : {-200.0, 200.0}) {
        palace.at(x, 0);
        palace.walls(14, 104, 40, 30, {.bays = 5});
        palace.roof(44, 104, 40, 30, {.tiles = tiles});
    }
    palace.at(0, 0);
    palace.walls(14, 190, 46, 38, {.bays = 9});
    palace.roof(52, 190, 46, 24, {.tiles = tiles});
    palace.walls(70, 130, 32, 22, {.bays = 7, .door = false});
    palace.roof(92, 130, 32, 34, {.tiles = tiles});
    // Veils the foot of the palace. The paving starts at 330 and comes next, so the mist stays
    // behind its edge.
    mist(c, {0, foot - 24, 1424, 50}, h.air.with(0.5), 5);
    square(c, h, foot + 12, rgb(0xa08478));
    haze(c, 712, foot + 60, 620, 70, h.light.with(0.35));
    for (double x : {190.0, 1234.0}) {
        haze(c, x, 562, 110, 14, h.ink.with(0.5));
        tree(c, x, 560, 250, rgb(0xe8a8ac), uint64_t(x));
    }
    finish(c, sun, h.light, 0.22, 0.5);
}

void trigramField(Canvas& c) {
    Hour h = night;
    for (Colour* one : {&h.middle, &h.low, &h.air, &h.slope, &h.field}) *one = one->mix(rgb(0xa07a50), 0.4);
    sky(c, h, {712, 120}, 0, 200, 43);
    stars(c, 160, 5);
    pinnacles(c, h, 216, 190, 0.4, 45);
    mist(c, {0, 80, 1424, 150}, h.air.with(0.8), 3);
    plain(c, h, 180, 17);
    c.push();
    // From here to the matching pop, places are counted from the middle of the field. The uneven
    // scale lays the circles flat on the ground: the outermost, of radius 574, becomes 643 wide
    // and 367 high to each side.
    c.move(712, 512);
    c.scale(1.12, 0.64);
    // Stone rings with the eight figures cut into them, filled with light.
    c.fill(Path().circle(0, 0, 574), rgb(0x0c0a10).with(0.5));
    c.fill(Path().circle(0, 0, 560),
           Paint::radial({0, 0}, 560, {{0, rgb(0xd8b880)}, {0.6, rgb(0x94785c)}, {1, rgb(0x4f4550)}}));
    Random random(9);
    for (int i = 0; i < 48; i++) {
        // 0.1309 is a forty-eighth of a full turn in radians, so the joints go once round. They
        // run from the inner ring at 208 to the outer at 556.
        double a = i * 0.1309;
        c.stroke(
            Path().moveTo(std::cos(a) * 208, std::sin(a) * 208).lineTo(std::cos(a) * 556, std::sin(a) * 556),
            rgb(0x1c1418).with(0.25), 2);
    }
    for (double r : {556.0, 438.0, 208.0}) {
        // A dark line of 10 under a golden one of 4 leaves a rim of 3 on both sides.
        c.stroke(Path().circle(0, 0, r), rgb(0x2a1a18), 10);
        c.stroke(Path().circle(0, 0, r), rgb(0xf0c868), 4);
    }
    // Three bits for each figure, the lowest for the outermost line. A set bit is a whole line, a
    // cleared one a line with a gap of 28: 7 gives three whole lines, 0 three broken ones, and 6
    // is broken on the outside only.
    const int lines[8] = {7, 6, 5, 4, 0, 1, 2, 3};
    for (int i = 0; i < 8; i++)
        for (int k = 0; k < 3; k++) {
            // The lines lie between the rings at 556 and 438: they start at 532 from the centre
            // and end at 446. All are built at the top and then turned into place by eighths of a
            // circle.
            double y = -532 + k * 33.0;
            Path line = (lines[i] >> k & 1 ? Path().rect(-84, y, 168, 20)
                                           : Path().rect(-84, y, 70, 20).rect(14, y, 70, 20))
                            .turned(-i * 45.0);
            c.glow(line, rgb(0xffb850).with(0.6), 10, 1);
            c.fill(line, rgb(0xffe6a8));
            c.stroke(line, rgb(0x4a2410), 2.4);
        }
    c.push();
    // Enlarges the sign in the middle alone. It works on top of the flattening, so the sign lies
    // on the ground like the rings; the two pops then give back first the scale of the field, then
    // plain canvas pixels.
    c.scale(3.9, 3.9);
    things::taiji(c);
    c.pop();
    c.pop();
    // Beds for the stones of the five elements.
    for (auto [x, y, r] : std::vector<std::array<double, 3>>{
             {-12, -112, 66}, {290, 22, 78}, {215, 272, 90}, {-245, 272, 104}, {-310, 22, 92}}) {
        // Outside the scaled part, so each bed is flattened by hand: a radius of 66 gives a height
        // of 22 to each side. The places are measured from 712, 426, which is above the centre of
        // the rings.
        Path bed = Path().ellipse(712 + x, 426 + y, r, r * 0.34);
        c.fill(bed, rgb(0x140e14).with(0.7));
        c.stroke(bed, rgb(0xf0c868), 3);
    }
    const char* corners[] = {"乾", "坤", "离", "坎"};
    const Point spots[] = {{110, 270}, {1314, 270}, {60, 800}, {1364, 800}};
    // The first two stones stand far off at 270 and are 170 high, the other two near the viewer at
    // 800 and 260 high.
    for (int i = 0; i < 4; i++)
        props::stele(c, spots[i].x, spots[i].y, i < 2 ? 170 : 260, corners[i], rgb(0x7a7078), rgb(0xffc060));
    finish(c, {712, 440}, rgb(0xffd890), 0.12, 0.55);
}

void tavern(Canvas& c) {
    // The landscape is painted on the canvas that the hall hands to the function, with its own
    // small coordinates, and not on `c`.
    drawHall(c, {.cloth = rgb(0xa82c1c), .banner = "贤", .picture = [](Canvas& wall) {
                     const Hour& h = day;
                     sky(wall, h, {300, 70}, 22, 160, 3);
                     mountains(wall, h, 180, 110, 0.3, 14);
                     mist(wall, {0, 110, 420, 80}, h.air.with(0.8), 3);
                     pine(wall, 70, 216, 150, 4);
                     cranes(wall, 190, 70, 11, 3, 4);
                 }});
}

// `kingdom` runs from 1 to 4 and is not checked; any other number would read outside the two
// lists, whose orders must agree.
void kingdomHall(Canvas& c, int kingdom) {
    static const char* signs[] = {"魏", "蜀", "吴", "群"};
    const Hour hours[] = {snow, jungle, dusk, evening};
    const Hour h = hours[kingdom - 1];
    drawHall(c, {.cloth = palette::kingdom(kingdom).darker(0.12),
                 .banner = signs[kingdom - 1],
                 .picture = [=](Canvas& wall) {
                     sky(wall, h, {210, 70}, 24, 150, uint64_t(kingdom));
                     if (kingdom == 2)
                         pinnacles(wall, h, 190, 150, 0.25, 4);
                     else
                         mountains(wall, h, 190, 120, 0.25, uint64_t(kingdom * 7));
                     mist(wall, {0, 110, 420, 80}, h.air.with(0.8), 3);
                     // Just the third kingdom has water. The lake comes after mountains and mist
                     // because it mirrors what is already there, and the ships come after the lake
                     // so that they are not mirrored.
                     if (kingdom != 3) return;
                     lake(wall, h, 160, 220, 3);
                     for (double x : {110.0, 300.0}) props::ship(wall, x, 186, 84, rgb(0xb8402a), uint64_t(x));
                 }});
}

// Paints one storey of a tower, with its walls and posts running through from edge to edge. The
// walls stand at fixed columns, 330 to 1094, while the height follows the canvas.
void towerStorey(Canvas& c, bool ground) {
    const double w = c.width(), h = c.height(), left = 330, right = 1094, eaves = 176;
    // The upper and the lower edge must look alike: sky of one colour, and the same walls and posts.
    const Colour air = rgb(0x2b3f66);
    c.fill(c.whole(), air);
    // 0 at both edges, a half at 45 pixels and full from 90 inwards. Clouds fade out by it, so the
    // edges keep the plain colour of the air.
    auto fade = [&](double y) { return std::clamp(std::min(y, h - y) / 90, 0.0, 1.0); };
    soft(c, {0, 0, w, h}, 4, [&](double x, double y) {
        // One noise bends the place at which the other is read, which draws the clouds into wisps.
        // Negative values are cut to nothing, and the strongest cloud is half opaque.
        double n = noise(x / 300 + noise(x / 170, y / 60, 4, 2) * 0.6, y / 50, ground ? 5 : 8, 4);
        return rgb(0x9ab4e0).with(std::clamp(n, 0.0, 1.0) * 0.5 * fade(y));
    });
    Random random{ground ? 3u : 7u};
    for (int i = 0; i < 90; i++) {
        double alpha = random.range(0.3, 0.9), r = random.range(0.6, 1.8);
        double y = random.range(0, h), x = random.range(0, w);
        c.fill(Path().circle(x, y, r), rgb(0xffeccc).with(alpha));
    }
    for (int i = 0; i < 6; i++) {
        // By turns to the right and to the left of the wall, and at least 90 pixels from either
        // edge in height, so that no cloud's middle sits where two storeys meet.
        double x = i % 2 ? random.range(1130, 1400) : random.range(20, 290), y = random.range(110, h - 90);
        kit::cloud(c, x, y, random.range(170, 290), rgb(0xc8d4ee).with(0.35), uint64_t(i + (ground ? 0 : 9)));
    }
    // Land is seen from the ground storey alone, where the tower stands on it.
    if (ground) {
        Hour hour = night;
        hour.air = air.lighter(0.2);
        for (double x : {90.0, 1340.0}) mountain(c, hour, x, h, 420, 300, 0.35, uint64_t(x));
        haze(c, 120, h - 30, 300, 50, rgb(0xa8bcdc).with(0.7)),
            haze(c, 1300, h - 30, 300, 50, rgb(0xa8bcdc).with(0.7));
    }
    // The wall with its lit windows runs through from edge to edge.
    c.fill(
        Path().rect(left, 0, right - left, h),
        Paint::linear({left, 0}, {right, 0}, {{0, rgb(0x3a160e)}, {0.5, rgb(0x7a3a20)}, {1, rgb(0x3a160e)}}));
    // Five bays of 152.8 pixels. A window takes 26 less on either side, which leaves room for the
    // posts of 30 that stand on the borders of the bays.
    double bay = (right - left) / 5;
    for (int i = 0; i < 5; i++) {
        double x = left + bay * i + 26, pw = bay - 52, top = eaves + 66, foot = h - 84;
        Path pane = Path().rect(x, top, pw, foot - top);
        c.fill(pane, Paint::radial({x + pw / 2, (top + foot) / 2}, 170,
                                   {{0, rgb(0xffecb4)}, {0.5, rgb(0xf4b45c)}, {1, rgb(0xb8642a)}}));
        // Four bars make five columns and six bars make seven rows; the fifth bar down is thicker,
        // as the rail of the window.
        for (int k = 1; k < 5; k++)
            c.stroke(Path().moveTo(x + pw * k / 5, top).lineTo(x + pw * k / 5, foot), rgb(0x4a1c10), 3);
        for (int k = 1; k < 7; k++)
            c.stroke(Path().moveTo(x, top + (foot - top) * k / 7).lineTo(x + pw, top + (foot - top) * k / 7),
                     rgb(0x4a1c10), k == 5 ? 8 : 3);
        c.stroke(pane, rgb(0x2c0f08), 7);
        c.stroke(pane, rgb(0xe2b659).with(0.6), 1.5);
    }
    // Six posts for five bays. The outer two are centred on the ends of the wall and stand out by
    // 15, which is why the shade below starts 15 further left.
    for (int i = 0; i <= 5; i++) {
        double x = left + bay * i;
        c.fill(Path().rect(x - 15, 0, 30, h),
               Paint::linear(
                   {x - 15, 0}, {x + 15, 0},
                   {{0, rgb(0x6a160d)}, {0.35, rgb(0xd8482e)}, {0.6, rgb(0xa82c1c)}, {1, rgb(0x4a0f0a)}}));
    }
    // Shade under the eaves, painted brackets, and the roof of this storey.
    c.fill(Path().rect(left - 15, eaves + 20, right - left + 30, 90),
           Paint::vertical(eaves + 20, eaves + 110, rgb(0x120806).with(0.85), rgb(0x120806).with(0)));
    // Set in the middle of 25 equal parts. As the number is odd, both ends have the same colour.
    for (int i = 0; i < 25; i++) {
        double x = left + (right - left) * (i + 0.5) / 25;
        Path bracket = Path().polygon(
            {{x - 13, eaves + 22}, {x + 13, eaves + 22}, {x + 6, eaves + 50}, {x - 6, eaves + 50}});
        c.fill(bracket, i % 2 ? rgb(0x2f7a66) : rgb(0xd9a648));
        c.stroke(bracket, rgb(0x1c0c08), 1.5);
    }
    House roof(c, w / 2, 226, 3.2, 1, 24);
    roof.roof(0, 244, 24, 44, {.tiles = rgb(0x2f5a70), .eaves = 1.2, .ridge = 0.95, .gable = 1, .sweep = 0.16});
    // What stands above the roof goes on as it began.
    c.fill(
        Path().rect(left - 2, 0, right - left + 4, 58),
        Paint::linear({left, 0}, {right, 0}, {{0, rgb(0x3a160e)}, {0.5, rgb(0x7a3a20)}, {1, rgb(0x3a160e)}}));
    // The roof has covered the tops of the posts, so wall and posts are painted again over the
    // upper 58 pixels. Places and colours have to match those above, or the joint with the storey
    // on top would show.
    for (int i = 0; i <= 5; i++) {
        double x = left + bay * i;
        c.fill(Path().rect(x - 15, 0, 30, 58),
               Paint::linear(
                   {x - 15, 0}, {x + 15, 0},
                   {{0, rgb(0x6a160d)}, {0.35, rgb(0xd8482e)}, {0.6, rgb(0xa82c1c)}, {1, rgb(0x4a0f0a)}}));
    }
    // This band reaches from 44 to 60 and hides the lower end of the strip at 58.
    c.fill(Path().rect(left - 30, 44, right - left + 60, 16),
           Paint::vertical(44, 60, rgb(0x3f7488), rgb(0x16323e)));
    for (double x : {left - 70, right + 70}) props::lantern(c, x, eaves + 84, 26);
    // The gallery with its rail.
    c.fill(Path().rect(left - 60, h - 36, right - left + 120, 20),
           Paint::vertical(h - 36, h - 16, rgb(0xb8805a), rgb(0x4a2416)));
    c.stroke(Path().moveTo(left - 60, h - 36).lineTo(right + 60, h - 36), rgb(0xe2b659), 2.4);
    // The posts reach 2 pixels into the floor of the gallery, and the two rails are painted over
    // them afterwards.
    for (int i = 0; i <= 22; i++) {
        double x = left - 54 + (right - left + 108) * i / 22;
        c.fill(Path().rect(x - 4, h - 84, 8, 50),
               Paint::linear({x - 4, 0}, {x + 4, 0}, {{0, rgb(0xe0603e)}, {1, rgb(0x5a160d)}}));
    }
    for (double y : {h - 80, h - 58}) {
        c.fill(Path().rect(left - 60, y, right - left + 120, 8),
               Paint::vertical(y, y + 8, rgb(0xe86a48), rgb(0x7a2014)));
    }
    // The upper storey ends here, with the wall running on to the lower edge; the steps would
    // break the joint.
    if (!ground) return;
    for (int i = 0; i < 3; i++) {
        // Each step is 6 lower and 50 wider on both sides than the last, and the third ends
        // exactly at the lower edge.
        double y = h - 18 + i * 6.0, in = 150 + i * 50.0;
        c.fill(Path().rect(left - in, y, right - left + 2 * in, 6),
               Paint::vertical(y, y + 6, rgb(0xe0d4bc), rgb(0x8a7c68)));
    }
}

void inn(Canvas& c) {
    const Hour& h = dusk;
    Point sun{600, 110};
    sky(c, h, sun, 34, 300, 53);
    mountains(c, h, 300, 130, 0.5, 55);
    mist(c, {0, 200, 800, 110}, h.air.with(0.8), 3);
    plain(c, h, 292, 6);
    // Shadow before the house, which then stands on it.
    shadow(c, 250, 330, 300, 70, sun);
    tree(c, 40, 330, 170, rgb(0xc2603a), 4);
    House house(c, 250, 322, 1.5, 14, 18);
    // Heights add up from the terrace: walls from 8 to 48, a roof to 70, and upper walls from 64,
    // sunk 6 into it.
    house.terrace(0, 180, 60, 8);
    house.walls(8, 140, 46, 40, {.bays = 5});
    house.roof(48, 140, 46, 22, {.tiles = rgb(0x3a5a5a)}),
        house.walls(64, 96, 32, 26, {.bays = 3, .door = false}),
        house.roof(90, 96, 32, 36, {.tiles = rgb(0x3a5a5a)});
    house.sign("客栈", 60, 34, 17);
    for (double x : {-56.0, 56.0}) house.lantern(x, 38, 32, 8);
    props::flag(c, 452, 336, 150, rgb(0xb8321f), "酒");
    pine(c, 750, 350, 190, 5);
    finish(c, sun, h.light, 0.2, 0.4);
}

void marketRoad(Canvas& c) {
    const Hour& h = day;
    Point sun{300, 90};
    sky(c, h, sun, 28, 300, 63);
    mountains(c, h, 300, 150, 0.5, 65);
    mist(c, {0, 200, 800, 110}, h.air.with(0.8), 3);
    plain(c, h, 292, 8);
    for (int i = 0; i < 4; i++) {
        // Four huts 205 pixels apart, turned by turns to one side and the other, with two colours
        // of tiles.
        House hut(c, 90 + i * 205.0, 306, 1.05, i % 2 ? 16 : -16);
        hut.walls(0, 90, 34, 26, {.bays = 3});
        hut.roof(26, 90, 34, 28, {.tiles = i % 2 ? rgb(0x4a5a54) : rgb(0x7a5a3c)});
        // An awning of eight strips of 10, from -40 to 40 across the front. `place` turns points
        // of the hut into points of the canvas, so the strips follow its turn. The odd ones are
        // cream, the even ones red or green by the hut.
        for (int k = 0; k < 8; k++)
            c.fill(Path().polygon({hut.place(-40 + k * 10, 26, 22), hut.place(-30 + k * 10, 26, 22),
                                   hut.place(-30 + k * 10, 17, 40), hut.place(-40 + k * 10, 17, 40)}),
                   k % 2   ? rgb(0xf0dcae)
                   : i % 2 ? rgb(0x3f7a6a)
                           : rgb(0xc23b2a));
    }
    haze(c, 400, 350, 420, 40, rgb(0xf0dcae).with(0.6));
    pine(c, 60, 350, 200, 9), tree(c, 740, 344, 150, rgb(0xe0a8a4), 4);
    finish(c, sun, h.light, 0.2, 0.4);
}

// Sizes are written for a card 200 wide and multiplied by `s`, so 300 gives 1.5. `foot` is where
// the ground begins, in canvas pixels, and is not scaled.
void card(Canvas& c, const std::string& name, double foot) {
    const double w = c.width(), s = w / 200, x = w / 2;
    struct View {
        Hour hour;
        bool paved;
        std::function<void()> things;
    };
    // Stacks storeys that shrink as they rise. With `tall` 30 the walls go from 8 to 38 and the
    // roof to 56; the next storey begins at 50.6, inside that roof. Width and height shrink after
    // `y` has moved on, so the step uses the height just built.
    auto house = [&](double dx, double size, Colour tiles, int floors, double turn = 14) {
        House h(c, x + dx * s, foot + 4 * s, size * s, turn, 18);
        h.terrace(0, 120, 44, 8);
        double y = 8, width = 96, tall = 30;
        for (int i = 0; i < floors; i++, width *= 0.72, tall *= 0.78) {
            // Five bays below and three on any storey above; a door on the lowest alone.
            h.walls(y, width, width * 0.36, tall, {.bays = 5 - i * 2 > 2 ? 5 - i * 2 : 3, .door = i == 0});
            h.roof(y + tall, width, width * 0.36, i + 1 < floors ? tall * 0.6 : tall * 1.1, {.tiles = tiles});
            y += tall * 1.42;
        }
        for (double k : {-40.0, 40.0}) h.lantern(k, 28, 24, 6);
    };
    auto pagoda = [&](double dx, double size, int floors, Colour tiles) {
        House h(c, x + dx * s, foot + 4 * s, size * s, 16, 18);
        double y = 0, width = 62;
        // A storey takes 24 while its walls and roof make 28, so each stands 4 deep in the roof
        // beneath. The topmost has a high roof instead.
        for (int i = 0; i < floors; i++, width *= 0.88, y += 24) {
            h.walls(y, width, width * 0.7, 17, {.bays = 3, .door = i == 0});
            h.roof(y + 17, width, width * 0.7, i + 1 < floors ? 11 : 28,
                   {.tiles = tiles, .ridge = i + 1 < floors ? 0.7 : 0.12, .gable = 1});
        }
    };
    const Colour teal = rgb(0x2f5a66), brick = rgb(0x8a3d28), gold = rgb(0xb8802c);
    // Built anew at each call, since the functions hold references to this call's canvas, measures
    // and helpers. They must not be kept beyond it. Nothing here is painted until `things` is
    // called further down.
    const std::map<std::string, View> views{
        {"drill",
         {day, false,
          [&] {
              house(0, 1.35, teal, 2);
              for (double k : {-76.0, 78.0}) props::dummy(c, x + k * s, foot + 26 * s, 74 * s);
          }}},
        {"ring",
         {dusk, true,
          [&] {
              house(0, 1.25, brick, 1);
              for (double k : {-76.0, 80.0})
                  props::flag(c, x + k * s, foot + 16 * s, 130 * s, rgb(0xb8321f), "擂", k < 0 ? 1 : -1);
              props::drum(c, x - 46 * s, foot + 26 * s, 56 * s),
                  props::drum(c, x + 48 * s, foot + 26 * s, 56 * s);
          }}},
        {"trigrams",
         {night, false,
          [&] {
              const char* signs[] = {"乾", "坎", "离", "坤"};
              for (int i = 0; i < 4; i++) {
                  // The outer two of the four stand nearer: larger and lower on the card, which
                  // sets the stones in a curve.
                  bool near = i % 3 == 0;
                  props::stele(c, x + (i - 1.5) * 48 * s, foot + (near ? 24 : 8) * s, (near ? 118 : 90) * s,
                               signs[i], rgb(0x7a80a0), rgb(0x80c0ff));
              }
          }}},
        {"tower", {dawn, false, [&] { pagoda(0, 1.5, 6, teal); }}},
        {"hall", {evening, true, [&] { house(0, 1.3, gold, 2); }}},
        {"temple",
         {dawn, true,
          [&] {
              house(0, 1.2, brick, 1);
              props::brazier(c, x, foot + 40 * s, 60 * s);
          }}},
        {"festival",
         {dusk, true,
          [&] {
              house(0, 1.2, teal, 1);
              props::drum(c, x, foot + 36 * s, 74 * s);
          }}},
        {"shop", {evening, true, [&] { house(0, 1.3, rgb(0x2f6a50), 2, -14); }}},
        {"camp",
         {night, false,
          [&] {
              props::palisade(c, 0, w, foot + 2 * s, 34 * s);
              props::tent(c, x, foot + 14 * s, 130 * s, rgb(0xa83a28));
              props::flag(c, x + 66 * s, foot + 18 * s, 110 * s, rgb(0x3c6fb0), "", 1);
          }}},
        {"raid",
         {fire, false,
          [&] {
              mountain(c, fire, x, foot + 10 * s, 230 * s, 150 * s, 0.1, 5);
              House h(c, x, foot + 6 * s, 1.2 * s, 14, 18);
              h.rampart(0, 130, 34, 42, 28, rgb(0x5a4644));
              h.walls(42, 70, 26, 24, {.bays = 3, .door = false});
              h.roof(66, 70, 26, 34, {.tiles = rgb(0x3c3034)});
              // Adding 90 keeps the seed positive, as turning a negative double into an unsigned
              // number is undefined.
              for (double k : {-70.0, 74.0})
                  kit::flame(c, x + k * s, foot + 12 * s, 26 * s, 46 * s, uint64_t(k + 90));
          }}},
        {"lair",
         {jungle, false,
          [&] {
              Path mouth =
                  Path()
                      .moveTo(x - 70 * s, foot + 6 * s)
                      .curveTo(x - 64 * s, foot - 110 * s, x + 64 * s, foot - 110 * s, x + 70 * s, foot + 6 * s)
                      .close();
              // The rim is stroked first at 22, and the filling then covers its inner half, so
              // that 11 remain as rock around the mouth.
              c.stroke(mouth, rgb(0x3c4436), 22 * s);
              c.fill(mouth, Paint::radial({x, foot}, 90 * s,
                                          {{0, rgb(0xc8501c)}, {0.5, rgb(0x4a1a10)}, {1, rgb(0x0c0a0a)}}));
              for (double k : {-1.0, 1.0})
                  tree(c, x + k * 92 * s, foot + 8 * s, 150 * s, rgb(0x3c7040), uint64_t(k + 3));
          }}},
        {"grain",
         {dusk, false,
          [&] {
              tree(c, x - 70 * s, foot + 4 * s, 110 * s, rgb(0xb8642c), 4);
              props::cart(c, x + 4 * s, foot + 22 * s, 120 * s);
          }}},
        {"offering",
         {evening, true,
          [&] {
              house(0, 1.3, gold, 1);
              // Comes after the house and lies over it, dimming the building.
              haze(c, x, foot - 60 * s, 120 * s, 110 * s, rgb(0x2a140c).with(0.75));
          }}},
        {"stars",
         {night, true,
          [&] {
              stars(c, foot * 0.9, 5);
              props::balustrade(c, 0, w, foot + 4 * s, 20 * s, rgb(0x9ab0cc));
          }}},
        {"treasure", {dawn, false, [&] { pagoda(0, 1.2, 3, rgb(0x5a4a8a)); }}}};
    // A name that is not in the list keeps this: open ground by day with nothing on it.
    View view{day, false, [] {}};
    // A copy, because the chapters may still change it below.
    if (auto found = views.find(name); found != views.end()) view = found->second;
    uint64_t seed = Random::hash(name);
    if (name.starts_with("chapter_")) {
        const Hour hours[] = {day, dusk, evening, dusk, jungle, dawn, jungle, fire, evening, snow};
        // The number follows the eight characters of the prefix and must be 1 or more; stoi throws
        // if there are no digits. The hours repeat after ten: chapter 13 has the same one as
        // chapter 3.
        int n = std::stoi(name.substr(8));
        view.hour = hours[(n - 1) % 10];
        // `n` is taken by value because it ends with this block, while the function runs later.
        // Every third chapter gets a pagoda; of the others, the odd ones have a brick house to the
        // right and the even ones a teal house to the left.
        view.things = [&, n] {
            n % 3 == 0 ? pagoda(30, 1.1, 4, teal)
                       : house(n % 2 ? 26 : -26, 1.15, n % 2 ? brick : teal, 2, n % 2 ? 14 : -14);
        };
    }
    const Hour& h = view.hour;
    Point sun{w * 0.68, foot * 0.36};
    sky(c, h, sun, w * 0.09, foot, seed % 90);
    mountains(c, h, foot, foot * 0.5, 0.5, seed % 100);
    mist(c, {0, foot * 0.62, w, foot * 0.4}, h.air.with(0.8), 3);
    if (view.paved)
        square(c, h, foot, h.field.mix(rgb(0x9a8478), 0.6));
    else
        plain(c, h, foot - 4, seed % 50);
    // After the ground, so that what stands there covers it, and before the haze, which darkens
    // its foot.
    view.things();
    // Centred on the lower edge, so just the upper half of the patch falls on the card.
    haze(c, x, c.height(), w * 0.8, (c.height() - foot) * 0.5, h.ink.with(0.55));
}
} // namespace places
