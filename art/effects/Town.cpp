/*
 * Draws the moving parts of the town view and sets them on the stage. The small painters work
 * around the origin of a Canvas, where y grows downwards, while motions have y upwards. The
 * functions that take a Stage register those paintings under names, open a figure and its
 * movement, and add motions that refer to the names. Some names are shared: glints() uses the
 * "shine" made in lamps(), for instance. Waves taken over f / length have whole-number factors,
 * which brings them back to their starting phase when the movement ends.
 */
#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/scenes/Props.h"

#include <cmath>

// The living things of the home town. Each figure's origin is a fixed place of its building's picture, so the
// numbers here are distances from there to the roofs, poles and lamps that it belongs to.
namespace {
void star(Stage& s, const std::string& name = "star", Colour colour = palette::brightGold) {
    s.picture(name, {-20, -20, 40, 40}, [=](Canvas& c) { light::star(c, 19, colour); });
}

// A flag in the wind: pole and cloth, the pole's foot at 0,0.
void flag(Canvas& c, double t, double height, Colour colour) {
    // All measures follow from the height: for 58 the cloth is about 20.9 wide and 33.6 long, and
    // its upper edge lies 2 below the pole's tip.
    double w = height * 0.36, l = height * 0.58, top = 2 - height;
    // A point on the cloth, with u from 0 at the pole to 1 at the free end. The bend is multiplied
    // by u, so the cloth stays fixed to the pole and swings most at its end. t enters only as a
    // whole turn of the sine, so t = 1 would look like t = 0 and the pages loop.
    auto edge = [&](double u, double y) {
        double bend = std::sin(2 * pi * (u * 0.9 - t));
        return Point{w * u * (0.94 + 0.06 * bend), y + (0.16 * bend * u + 0.05 * u) * w};
    };
    constexpr int Strips = 14;
    std::vector<Point> rim, foot;
    for (int i = 0; i < Strips; i++) {
        double u = double(i) / Strips, v = double(i + 1) / Strips, tail = u > 0.5 ? u - 0.5 : 0.5 - u;
        // tail is the distance from the middle of the width, which makes the lower edge curve up:
        // 0.88 of the length in the middle, the full length at the pole.
        Point a = edge(u, top), b = edge(v, top), d = edge(v, top + l * (0.88 + 0.24 * tail)),
              e = edge(u, top + l * (0.88 + 0.24 * tail));
        // Follows the steepness of the wave at u and grows towards the free end. Its sign picks
        // light or shade, and the minus in darker() keeps that amount positive.
        double slope = std::cos(2 * pi * (u * 0.9 - t)) * (0.3 + u);
        // The right side reaches 0.4 into the next strip, so that no gap shows between the two.
        c.fill(Path().polygon({a, {b.x + 0.4, b.y}, {d.x + 0.4, d.y}, e}),
               slope > 0 ? colour.lighter(0.28 * slope) : colour.darker(-0.42 * slope));
        rim.push_back(a), foot.push_back(e);
    }
    // The loop stores only the left side of each strip, so the free end is added here. At u = 1
    // the tail would be 0.5 and the factor 0.88 + 0.12 = 1, hence the plain l.
    rim.push_back(edge(1, top)), foot.push_back(edge(1, top + l));
    // The lower edge is appended backwards, so the outline runs round the cloth instead of
    // crossing itself.
    rim.insert(rim.end(), foot.rbegin(), foot.rend());
    c.stroke(Path().polygon(rim), palette::gold, 0.9);
    // The dark stroke is wider than the wooden one over it and remains as an outline of 0.55 on
    // either side.
    c.stroke(Path().moveTo(0, 0).lineTo(0, -height), palette::ink, 2.4);
    c.stroke(Path().moveTo(0, 0).lineTo(0, -height), rgb(0x9a6a34), 1.3);
    c.fill(Path().circle(0, -height, 2), palette::gold);
}

// A streamer from a roof's tip.
void pennant(Canvas& c, double t, double length, Colour colour) {
    std::vector<Point> line;
    for (int i = 0; i <= 8; i++) {
        double u = i / 8.0;
        // Both terms are zero at u = 0, which holds the streamer to the roof. The first waves with
        // t, the second lets the end sag by up to 0.12 of the length.
        line.push_back({length * u, length * (0.13 * u * std::sin(2 * pi * (u * 1.2 - t)) + 0.12 * u * u)});
    }
    // The same line is brushed three times, each time narrower: the ink is left as a rim, the last
    // stroke as a light along the middle.
    c.fill(Path().brush(line, {6.5, 5.5, 4, 2, 0.4}), palette::ink.with(0.8));
    c.fill(Path().brush(line, {5, 4, 2.6, 1, 0}), colour);
    c.fill(Path().brush(line, {1.6, 1.2, 0.6, 0}), colour.lighter(0.4));
}

// The origin is the point it hangs from, and everything lies below it: the cord to 5, the body
// from 5 to 17, the tassel down to 23. lamps() puts that point at the eaves.
void lantern(Canvas& c) {
    c.glow(Path().circle(0, 12, 6), rgb(0xffa040).with(0.7), 7, 1);
    c.stroke(Path().moveTo(0, 0).lineTo(0, 5), palette::ink, 0.9);
    Path body = Path().ellipse(0, 11, 5.4, 6);
    c.fill(body, Paint::radial({0, 11}, 7, {{0, rgb(0xfff0b0)}, {0.45, rgb(0xff9a3c)}, {1, rgb(0xc2301a)}}));
    c.stroke(body, palette::ink.with(0.7), 0.7);
    for (double y : {5.0, 17.0}) c.fill(Path().roundRect(-2.6, y - 0.9, 5.2, 1.8, 0.8), palette::gold);
    c.stroke(Path().moveTo(0, 18).lineTo(0, 23), rgb(0xd0402a), 1.4);
}

void dove(Canvas& c, double t) {
    // Scales the height of both wings: they are raised at t = 0.25, level at 0.5 and lowered at
    // 0.75. A full sine over t closes the wingbeat.
    double lift = std::sin(2 * pi * t);
    Path far = Path()
                   .moveTo(-2, 0)
                   .curveTo(-3, -5 * lift, -6, -10 * lift, -10, -11 * lift)
                   .curveTo(-4, -9 * lift, 2, -5 * lift, 3, -1)
                   .close();
    Path body = Path()
                    .moveTo(-10, 1)
                    .curveTo(-4, -3, 3, -4, 7, -3)
                    .lineTo(10.5, -1.6)
                    .lineTo(7.5, -0.8)
                    .curveTo(4, 4, -3, 4, -10, 3)
                    .close();
    Path near = Path()
                    .moveTo(-3, 0)
                    .curveTo(-3, -7 * lift, -5, -12 * lift, -8, -15 * lift)
                    .curveTo(0, -12 * lift, 4, -6 * lift, 4, 0)
                    .close();
    // Painted from back to front, so the near wing covers the body and the body covers the root of
    // the far wing.
    for (const Path& p : {far, body, near}) {
        c.fill(p, &p == &far ? rgb(0xe4dccb) : rgb(0xfffaf0));
        c.stroke(p, rgb(0x5a4a42), 0.8);
    }
}

void cloud(Canvas& c, double width, unsigned seed) {
    c.push();
    // Squashes the round puffs to 40% of their height. At width 100 the middle one is 34 in radius
    // across but only 13.6 upwards.
    c.scale(width / 100, width / 100 * 0.4);
    for (int i = 0; i < 5; i++) {
        double x = (i - 2) * 18 + 5 * noise(i * 3.1, 0.5, seed);
        // Radii go 20, 27, 34, 27, 20 from left to right. The puffs overlap and are translucent,
        // so the cloud is densest in the middle and thin at its rim.
        c.fill(Path().circle(x, 0, 34 - std::abs(i - 2) * 7), Paint::radial({x, 0}, 34 - std::abs(i - 2) * 7.0,
                                                                            {{0, rgb(0xfff4dc).with(0.55)},
                                                                             {0.5, rgb(0xfff0d4).with(0.28)},
                                                                             {1, rgb(0xfff0d4).with(0)}}));
    }
    c.pop();
}

// Glitter on running water: short strokes that catch the sun, the nearer the larger.
void glitter(Stage& s, const std::vector<Point>& places, double size) {
    double length = s.length() / 2; // twice in the movement
    // The seed comes from the size, so the two rivers, with 0.8 and 1, get the seeds 80 and 100
    // and do not glitter alike. Two calls of the same size would share their series.
    Random random(uint64_t(size * 100));
    for (Point p : places) {
        double start = random.range(0, length), frames = random.range(40, 80),
               own = size * random.range(0.5, 1);
        bool point = random.unit() < 0.3;
        if (point) own *= 0.65;
        s.light(point ? "star" : "stroke", [=](double f) {
            // length is half the movement here, so u restarts twice in it. It counts in units of
            // this place's own frames, 40 to 80, and goes past 1 where length is longer than that.
            double u = cycle((f - start) / length) * length / frames, up = swell(u);
            // A star keeps its place and grows evenly. A stroke glides to the right and changes
            // only its length, since its vertical scale stays at own.
            return Key{0,       p.x + (point ? 0 : 10 * u), p.y,
                       0,       own * (0.5 + 0.5 * up),     own * (point ? 0.5 + 0.5 * up : 1),
                       0.9 * up};
        });
    }
}

void flags(Stage& s) {
    s.pages("red", 20, {-4, -62, 34, 66}, 1.5, [](Canvas& c, double t) { flag(c, t, 58, rgb(0xc23b2a)); });
    s.pages("blue", 20, {-4, -52, 30, 56}, 1.5, [](Canvas& c, double t) { flag(c, t, 48, rgb(0x3c6fb0)); });
    s.pages("pennant", 20, {-4, -10, 44, 24}, 1.5,
            [](Canvas& c, double t) { pennant(c, t, 34, rgb(0xd0402a)); });

    s.figure("ttx_juntuan_qizhi_mc");
    s.movement("start");
    s.leaf("red", 0, s.length(), 2, [](double) { return put(-12, -74); });
    // The negative horizontal scale mirrors the flag, so its cloth flies to the left of the pole.
    s.leaf("red", 0, s.length(), 2, [](double) { return Key{0, -99, -63, 0, -1, 1, 1}; });

    s.figure("ttx_lingdi_qizhi_mc");
    s.movement("start");
    s.leaf("blue", 0, s.length(), 2, [](double) { return Key{0, 20, -86, 0, -1, 1, 1}; });
    s.leaf("red", 0, s.length(), 2, [](double) { return put(56, -3, 0.62); });

    s.figure("txx_shilian_qizipiao_mc");
    s.movement("start");
    // The first tip is recognised by its x of -66 and gets the full size. Whoever moves that
    // streamer must change the comparison too, or it shrinks to 0.75 like the others.
    for (Point tip : {Point{-66, 93}, {-114, 60}, {-19, 70}})
        s.leaf("pennant", 0, s.length(), 3, [=](double) { return put(tip.x, tip.y, tip.x == -66 ? 1 : 0.75); });
}

void lamps(Stage& s) {
    s.picture("lantern", {-16, -3, 32, 34}, 2, lantern);
    s.picture("shine", {-24, -24, 48, 48}, 0.7, [](Canvas& c) { light::glow(c, 24, rgb(0xff9a3c).with(0.6)); });
    s.figure("ttx_zhaoxianguan_mc");
    double length = s.movement("start");
    const Point eaves[] = {{-39, -35}, {-8, -26}, {17, 22}, {117, 30}, {146, -9}};
    for (int i = 0; i < 5; i++)
        s.show("lantern", [=, p = eaves[i]](double f) {
            // Two waves of different rate make the swing uneven, and i shifts the phases so that
            // the lanterns do not move in step.
            double sway = wave(2 * f / length + i * 0.17) + 0.4 * wave(3 * f / length + i * 0.31);
            // Only the second lantern, i = 1, is shown at full size.
            return put(p.x, p.y, i == 0 || i > 1 ? 0.8 : 1, 1, 7 * sway);
        });
    // The lamps along the front breathe.
    const Point front[] = {{-20, -47}, {4, -44}, {25, -47}, {82, -54}, {103, -57}, {131, -69}};
    for (int i = 0; i < 6; i++)
        s.light("shine", [=, p = front[i]](double f) {
            // The two swings add up to 0.42, less than the base of 0.45, so for waves between -1
            // and 1 the opacity stays between 0.03 and 0.87.
            return put(p.x, p.y, 1,
                       0.45 + 0.3 * wave(2 * f / length + i * 0.29) + 0.12 * wave(5 * f / length + i * 0.4));
        });
}

void birds(Stage& s) {
    // The wing tips reach 15 up and 15 down during the beat; the box leaves 2 more for the
    // outline.
    s.pages("dove", 10, {-13, -17, 26, 34}, 1.5, dove);
    s.figure("ttx_feigechuanshu_mc");
    double length = s.movement("start");
    // They circle the loft; those that fly to the left are seen from the other side.
    for (int i = 0; i < 3; i++)
        s.leaf("dove", 0, length, 9 + i, [=](double f) {
            // The birds keep a third of a turn between them, each on a wider and higher ring than
            // the one before: 44, 54 and 64 to either side.
            double a = 2 * pi * (f / length + i / 3.0), wide = 44 + 10 * i;
            // sin(a + pi) is -sin(a), the same sign as the height below, so a bird is largest at
            // the top of its ring, by 16%, and smallest at the bottom.
            double size = (0.62 + 0.1 * i) * (1 + 0.16 * std::sin(a + pi));
            // x changes with -sin(a). Where that is positive the bird flies right, the way the
            // picture faces; otherwise it is mirrored.
            return Key{0, 40 + wide * std::cos(a),         106 + i * 9 - 13 * std::sin(a),
                       0, -std::sin(a) > 0 ? size : -size, size,
                       1};
        });
}

void glints(Stage& s) {
    // A light that runs down the sword's blade.
    s.pages("blade", 14, {-12, -34, 24, 68}, 1.5, [](Canvas& c, double t) {
        Path blade = Path()
                         .moveTo(-7, -32)
                         .lineTo(7, -32)
                         .lineTo(8, 20)
                         .lineTo(5, 32)
                         .lineTo(-5, 32)
                         .lineTo(-8, 20)
                         .close();
        // The slanted band starts wholly above the blade and ends wholly below it: at t = 0 its
        // lowest corner is at -34 while the blade begins at -32, and at t = 1 its highest is at
        // 50, past the end at 32. So the light enters and leaves without a jump.
        double y = -60 + 120 * t;
        // Must come before the fill, as the band is wider than the blade.
        c.clip(blade);
        c.fill(
            Path().polygon({{-12, y + 6}, {12, y - 10}, {12, y + 10}, {-12, y + 26}}),
            Paint::linear(
                {0, y - 4}, {0, y + 20},
                {{0, palette::white.with(0)}, {0.5, rgb(0xfffbe0).with(0.95)}, {1, palette::white.with(0)}}));
    });
    s.figure("ttx_tfjjc_daoguang_mc");
    double length = s.movement("start");
    s.leafLight("blade", 10, 38, 1, [](double) { return put(-2, 72); });
    swarm::twinkle(s, "star", {{-2, 112}, {-2, 48}}, 0.9, 34, 3);
    s.light("shine", [=](double f) { return Key{0, -2, 42, 0, 3.4, 1.3, 0.32 + 0.14 * wave(f / length)}; });

    s.figure("ttx_jjc_shangguang_mc");
    // length is reused for one figure after another. The motions above captured it by value and
    // keep the length of their own movement.
    length = s.movement("start");
    swarm::twinkle(s, "star", {{0, -9}}, 1, 40, 1);

    s.figure("ttx_heishi_xingxing_mc");
    length = s.movement("start");
    swarm::twinkle(s, "star", {{74, 3}, {100, 4}, {87, 2}, {116, 7}, {4, 12}, {26, 14}}, 0.6, 36, 5);
    s.figure("ttx_heishi_shangguang_mc");
    length = s.movement("start");
    s.light("shine", [=](double f) { return put(56, 21, 1.2, 0.5 + 0.3 * wave(f / length)); });
    swarm::twinkle(s, "star", {{56, 23}, {36, 62}}, 0.8, 40, 6);
}

void gems(Stage& s) {
    s.picture("halo", {-60, -60, 120, 120}, 0.5,
              [](Canvas& c) { light::glow(c, 60, rgb(0xffc860).with(0.75)); });
    s.picture("rays", {-80, -80, 160, 160}, 0.7,
              [](Canvas& c) { kit::rays(c, 0, 0, 78, 14, rgb(0xffd070).with(0.5), 5); });
    s.picture("violet", {-40, -40, 80, 80}, 0.6,
              [](Canvas& c) { light::glow(c, 40, rgb(0x8a9cff).with(0.8)); });
    s.picture("mote", {-5, -5, 10, 10}, 2, [](Canvas& c) { light::glow(c, 5, rgb(0xffd880)); });

    s.figure("ttx_mrt_guang_mc"); // behind the hall of fame
    double length = s.movement("start");
    s.light("rays",
            [=](double f) { return put(12, -12, 1.1, 0.55 + 0.15 * wave(f / length), 8 * wave(f / length)); });
    s.light("halo", [=](double f) { return put(12, -10, 1.25 + 0.06 * wave(f / length), 0.7); });
    // The area runs from x = -40 to 64, so its middle is 12, the same x as the rays and the halo.
    // Fields not named here keep the defaults of Drift.
    swarm::drift(s, "mote", 14, {.area = {-40, -30, 104, 20}, .dy = 74, .size = 0.7, .seed = 4});

    s.figure("ttx_baowu_mc");
    length = s.movement("start");
    s.light("violet", [=](double f) {
        return put(-8, 11, 0.9 + 0.14 * wave(f / length), 0.6 + 0.25 * wave(f / length));
    });
    for (int i = 0; i < 5; i++)
        s.light("mote", [=](double f) {
            // Five motes share a flat ellipse, 33 to each side and 12 up and down, a fifth of a
            // turn apart.
            double a = 2 * pi * (f / length + i / 5.0);
            // The opacity runs from 0.15 to 0.95 and lags 0.6 radians behind the height, so a mote
            // is brightest shortly after the top.
            return put(-8 + 33 * std::cos(a), 11 + 12 * std::sin(a), 0.75, 0.55 + 0.4 * std::sin(a - 0.6));
        });
    swarm::twinkle(s, "star", {{-8, 14}, {14, 27}, {-30, -4}}, 0.9, 44, 2);

    // A single page, shown further down as a still picture under its page name "sign0". Like the
    // lantern it hangs from its origin.
    s.pages("sign", 1, {-14, -2, 28, 46}, 2, [](Canvas& c, double) {
        for (double x : {-6.0, 6.0}) c.stroke(Path().moveTo(x, 0).lineTo(x, 9), rgb(0x2a1a12), 1);
        Path board = Path().roundRect(-10, 8, 20, 31, 2);
        c.fill(board, Paint::wood(40, 60));
        c.stroke(board, palette::gold, 1.3);
        // 23.5 is the middle of the board, which begins at 8 and is 31 high.
        c.fill(Path::textDown("黑市", 13).moved(0, 23.5), palette::brightGold);
    });
    s.figure("ttx_zahuopu_diaopai_mc"); // hangs from the black market's eaves
    length = s.movement("start");
    s.show("sign0", [=](double f) {
        return put(-21, -33, 0.82, 1, 6 * wave(2 * f / length) + 2 * wave(3 * f / length + 0.2));
    });

    s.picture("cloud", {-52, -18, 104, 36}, 0.8, [](Canvas& c) { cloud(c, 100, 1); });
    s.figure("ttx_xlhj_mc"); // beneath the floating isle
    length = s.movement("start");
    for (int i = 0; i < 5; i++)
        s.show("cloud", [=](double f) {
            // The clouds follow each other a fifth of the way apart, over 185 units from x = -70
            // to 115.
            double u = cycle(f / length + i / 5.0);
            // (i * 3) % 5 - 2 gives -2, 1, -1, 2, 0, so clouds that follow each other travel at
            // different heights: offsets of -9, 4.5, -4.5, 9 and 0.
            return put(-70 + 185 * u, 13 + 9 * ((i * 3) % 5 - 2) / 2.0 + 3 * wave(u + i * 0.3), 0.7 + 0.12 * i,
                       0.85 * std::min(1.0, 3 * swell(u)));
        });
    swarm::twinkle(s, "star", {{-37, 74}, {90, 70}, {-15, 66}}, 0.8, 50, 8);
}

// Places of the town's picture, seen from a figure's origin there.
Point from(Point origin, double x, double y) {
    // The picture's y grows downwards and the figure's upwards, hence the swapped subtraction.
    // With the origin 141, 218 the place 60, 420 becomes -81, -202.
    return {x - origin.x, origin.y - y};
}

void boat(Stage& s, Point at, double width, double way) {
    double n = s.length();
    s.show("boat", [=](double f) {
        // The boat's place shifts its phase, so boats at different x do not rock together. The
        // factors 1, 2 and 3 on u keep the loop closed.
        double u = f / n + at.x * 0.013;
        // The picture is drawn 68 wide, so width / 68 gives the wanted width on the stage.
        return put(at.x + way * wave(u), at.y + 0.9 * wave(3 * u), width / 68, 1, 1.4 * wave(2 * u));
    });
}

// Strolls up and down; `rise`: how much higher the middle of the way is than its ends.
void stroller(Stage& s, const std::string& who, Point at, double size, double way, double rise = 0) {
    double n = s.length();
    s.show(who, [=](double f) {
        // Starts at the left end and reaches the right one at half the movement. side has the sign
        // of the speed, so the figure turns round at the ends, where it stands still.
        double u = f / n, x = -std::cos(2 * pi * u), side = std::sin(2 * pi * u) >= 0 ? size : -size;
        // 1 - x * x is 0 at both ends and 1 in the middle: with a rise of 12, a walker halfway to
        // an end is 9 up. The last term is the bob of the steps.
        return Key{0, at.x + way * x, at.y + rise * (1 - x * x) + 0.7 * std::abs(wave(6 * u)), 0, side, size,
                   1};
    });
}

void nature(Stage& s) {
    s.picture("boat", {-40, -20, 80, 34}, 1.5, [](Canvas& c) { props::boat(c, 0, 0, 68); });
    for (unsigned i = 0; i < 3; i++)
        s.picture("walker" + std::to_string(i), {-12, -26, 24, 30}, 2,
                  [=](Canvas& c) { props::walker(c, 0, 0, 21, i * 5 + 2); });
    s.picture("crossing", {-12, -26, 24, 30}, 2, [](Canvas& c) { // behind the rail of a bridge
        props::walker(c, 0, 0, 21, 9);
        // Cuts away everything from 7 above to 7 below the origin, across the whole picture. The
        // gap belongs to the picture and so moves with the walker.
        c.erase(Path().rect(-12, -7, 24, 14));
    });
    s.picture("stroke", {-15, -2, 30, 4}, [](Canvas& c) {
        c.fill(Path().brush({{-14, 0.5}, {-4, -0.6}, {5, 0.5}, {14, 0}}, {0, 1.8, 1.5, 0}), rgb(0xfff2c8));
    });
    s.figure("ttx_heshui_xingxingshan_mc");
    s.movement("start");
    // Where the origins of the two river figures lie in the town's picture; from() needs them to
    // convert places.
    const Point west{141, 218}, east{1600, 102};
    std::vector<Point> left, right;
    // One series serves both rivers and the falling leaves. An extra draw anywhere changes
    // everything that is drawn after it.
    Random random(7);
    for (int i = 0; i < 34; i++) {
        double y = random.range(-360, -6);
        // The water narrows downwards: its right limit is 30 as far as y = -90 and has moved to
        // about -83 at y = -360, while the left limit stays at -138.
        left.push_back({random.range(-138, 30 - std::max(0.0, -y - 90) * 0.42), y});
    }
    glitter(s, left, 0.8);
    boat(s, from(west, 60, 420), 42, 13), boat(s, from(west, 46, 560), 68, 18);
    stroller(s, "walker0", from(west, 500, 524), 1, 22);
    s.figure("ttx_heshui_ddaaxingxingshan_mc");
    s.movement("start");
    for (int i = 0; i < 44; i++) {
        double y = random.range(-520, -40), near = part(-y, 60, 190);
        // The banks close in from -130 and 390 at near = 0 to 75 and 280 at near = 1. Within this
        // loop `from` is a number and hides the function of that name.
        double from = -130 + 205 * near, to = 390 - 110 * near;
        // Skipping leaves fewer than 44 places, and no x is drawn for those left out.
        if (y < -290 && y > -350) continue; // the bridge
        // The margin is wider on the right, the side to which the strokes glide.
        right.push_back({random.range(from + 12, to - 22), y});
    }
    glitter(s, right, 1);
    boat(s, from(east, 1800, 250), 34, 14), boat(s, from(east, 1790, 560), 64, 20);
    // The way begins at y = -350 and rises to -338 in its middle, inside the strip that was kept
    // free of glitter.
    stroller(s, "crossing", from(east, 1795, 452), 1, 56, 12);
    stroller(s, "walker1", from(east, 1600, 474), 1, 30);

    const Colour greens[] = {rgb(0x6f9a4e), rgb(0xc89a3a), rgb(0xd98a92)};
    for (int i = 0; i < 3; i++)
        s.picture("leaf" + std::to_string(i), {-7, -5, 14, 10}, [&](Canvas& c) {
            Path leaf = Path().moveTo(-6, 1).curveTo(-2, -5, 3, -4, 6, -1).curveTo(2, 3, -2, 4, -6, 1).close();
            c.fill(leaf, greens[i]);
            c.stroke(leaf, greens[i].darker(0.5), 0.7);
            c.stroke(Path().moveTo(-5, 1).lineTo(4, -1), greens[i].lighter(0.35), 0.6);
        });
    s.figure("ttx_shuye_mc");
    double length = s.movement("start");
    for (int i = 0; i < 11; i++) {
        double x = random.range(-130, 60), y = random.range(20, 100), sway = random.range(14, 30),
               size = random.range(0.7, 1.15);
        // The leaves take the three pictures in turn and are spaced an eleventh of the fall apart.
        // Halfway, at u = 0.5, a leaf is 215 to the right and 165 down, before the swing is added.
        s.show("leaf" + std::to_string(i % 3), [=](double f) {
            double u = cycle(f / length + i / 11.0), swing = wave(u * 2.5 + i * 0.37);
            return Key{0,
                       x + 430 * u + sway * swing,
                       y - 330 * u + 8 * std::abs(swing),
                       60 * swing + 220 * u,
                       size,
                       size * (0.35 + 0.65 * std::abs(wave(u * 2 + i * 0.21))),
                       std::min(1.0, 4 * swell(u))};
        });
    }
}

// A constant at namespace scope, so it registers itself when the program starts and nothing has to
// call it by name.
const Family town(__FILE__, [](Jobs& jobs) {
    // Pairs each name in the view with a figure. The second name must match a figure() call above
    // letter for letter, including the one that begins with txx.
    effect(jobs, "effect/ui_home_view",
           {{"ui_home_view_gang", "ttx_juntuan_qizhi_mc"},
            {"ui_home_view_ore", "ttx_xlhj_mc"},
            {"ui_home_view_shilian", "txx_shilian_qizipiao_mc"},
            {"ui_home_view_recruit", "ttx_zhaoxianguan_mc"},
            {"ui_home_view_fame", "ttx_mrt_guang_mc"},
            {"ui_home_view_heishi1", "ttx_heishi_xingxing_mc"},
            {"ui_home_view_heishi2", "ttx_heishi_shangguang_mc"},
            {"ui_home_view_manor", "ttx_lingdi_qizhi_mc"},
            {"ui_home_view_mail", "ttx_feigechuanshu_mc"},
            {"ui_home_view_yanwuchang", "ttx_jjc_shangguang_mc"},
            {"ui_home_view_dianfeng", "ttx_tfjjc_daoguang_mc"},
            {"ui_home_view_zhp", "ttx_zahuopu_diaopai_mc"},
            {"ui_home_view_baowu", "ttx_baowu_mc"},
            {"ui_home_view_river1", "ttx_heshui_xingxingshan_mc"},
            {"ui_home_view_river2", "ttx_heshui_ddaaxingxingshan_mc"},
            {"ui_home_view_tree", "ttx_shuye_mc"}},
           [](Stage& s) {
               // "star" is used by glints(), gems() and nature(), and "shine" from lamps() by
               // glints(), so the makers stand before their users.
               star(s);
               flags(s);
               lamps(s);
               birds(s);
               glints(s);
               gems(s);
               nature(s);
           });
});
} // namespace
