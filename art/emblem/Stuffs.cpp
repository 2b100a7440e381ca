#include "art/emblem/Stuffs.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"

#include <cmath>

namespace stuffs {
namespace {
constexpr double Pi = 3.14159265358979323846;
}

void cloth(Canvas& c, Colour colour, bool brocade) {
    c.push();
    c.turn(-18);
    Path hanging = Path()
                       .moveTo(-34, -8)
                       .curveTo(-36, 14, -28, 26, -34, 44)
                       .curveTo(-12, 36, 8, 50, 30, 42)
                       .curveTo(26, 24, 34, 12, 32, -8)
                       .close();
    form(c, hanging, colour.darker(0.12));
    c.push();
    c.clip(hanging);
    for (double x : {-20.0, -2.0, 17.0})
        c.fill(Path().brush({{x, -6}, {x + 4, 18}, {x - 2, 46}}, {3, 8, 4}), palette::black.with(0.16));
    if (brocade)
        for (int i = 0; i < 3; i++)
            kit::cloud(c, -20 + i * 20.0, 22 + i % 2 * 14.0, 24, palette::gold, uint64_t(i));
    c.pop();
    form(c, Path().roundRect(-42, -34, 80, 30, 15), colour);
    form(c, Path().ellipse(38, -19, 9, 15), colour.lighter(0.25), 2);
    c.stroke(Path().ellipse(38, -19, 5, 9).ellipse(38, -19, 1.8, 4), colour.darker(0.5), 1.6);
    if (brocade)
        c.stroke(Path().moveTo(-34, -28).lineTo(24, -28).moveTo(-34, -10).lineTo(24, -10), palette::gold, 2);
    c.pop();
}

void log(Canvas& c, Colour colour, bool struck) {
    auto one = [&](double x, double y) {
        form(c,
             Path()
                 .moveTo(x - 32, y - 12)
                 .lineTo(x + 28, y - 12)
                 .curveTo(x + 36, y - 8, x + 36, y + 8, x + 28, y + 12)
                 .lineTo(x - 32, y + 12)
                 .close(),
             colour);
        for (double k : {-5.0, 3.0})
            mark(c, Path().moveTo(x - 18, y + k).curveTo(x, y + k - 2, x + 12, y + k + 2, x + 30, y + k),
                 colour.darker(0.5), 1.5);
        form(c, Path().ellipse(x - 32, y, 8, 12), colour.lighter(0.45), 2);
        c.stroke(Path().ellipse(x - 32, y, 5, 8).ellipse(x - 32, y, 2, 3.6), colour.darker(0.25), 1.4);
    };
    c.push();
    c.turn(-16);
    one(-6, 22), one(12, 22 - 1), one(3, -3);
    c.pop();
    if (struck) {
        Path bolt =
            Path().polygon({{12, -50}, {-10, -16}, {4, -16}, {-8, 16}, {26, -24}, {10, -24}, {24, -50}});
        c.glow(bolt, rgb(0x6fc0ff), 8, 2);
        form(c, bolt, rgb(0xd8f0ff), 1.8);
    }
}

void hide(Canvas& c, Colour colour) {
    Path skin = Path().spline({{0, -44},
                               {16, -34},
                               {40, -42},
                               {34, -18},
                               {26, 0},
                               {32, 20},
                               {44, 40},
                               {20, 32},
                               {0, 46},
                               {-20, 32},
                               {-44, 40},
                               {-32, 20},
                               {-26, 0},
                               {-34, -18},
                               {-40, -42},
                               {-16, -34}},
                              true);
    form(c, skin, colour);
    c.push();
    c.clip(skin);
    Random random{5};
    for (int i = 0; i < 34; i++) {
        double x = random.range(-36, 36), y = random.range(-36, 38);
        mark(c, Path().moveTo(x, y).lineTo(x + random.range(-2, 2), y + 6), colour.darker(0.4).with(0.7), 1.3);
    }
    c.pop();
    c.stroke(skin.scaled(0.86, 0.86), colour.lighter(0.5).with(0.5), 1.5);
}

void coil(Canvas& c, Colour colour) {
    for (int i = 0; i < 5; i++) {
        Path ring = Path().ellipse(0, 22 - i * 10.0, 38 - i * 1.5, 14);
        c.stroke(ring, palette::ink, 12);
        c.stroke(ring, colour.darker(0.15), 8);
        c.stroke(ring.moved(-0.5, -1.4), colour.lighter(0.45), 2.6);
    }
    form(c, Path().brush({{30, -16}, {44, -2}, {38, 26}, {46, 42}}, {7, 7, 7, 4}), colour, 2);
}

void hank(Canvas& c, Colour colour) {
    Path hair = Path()
                    .moveTo(-9, -32)
                    .curveTo(-40, -20, -18, 14, -34, 46)
                    .curveTo(-20, 38, -14, 42, -8, 49)
                    .curveTo(0, 38, 8, 40, 14, 47)
                    .curveTo(20, 36, 30, 36, 40, 38)
                    .curveTo(24, 12, 38, -20, 9, -32)
                    .close();
    form(c, hair, colour);
    c.push();
    c.clip(hair);
    for (int i = -5; i <= 5; i++)
        mark(c, Path().spline({{i * 1.6, -34}, {i * 4.6, -8}, {i * 4.0 + 3, 18}, {i * 7.0 + 2, 50}}),
             i % 2 ? colour.lighter(0.35) : colour.darker(0.6), 1.8);
    c.pop();
    form(c, Path().brush({{-9, -34}, {-13, -44}, {0, -47}, {13, -44}, {9, -34}}, {7, 8, 6, 8, 7}), colour, 2);
    form(c, Path().roundRect(-13, -37, 26, 13, 4), palette::vermilion, 2);
    mark(c, Path().moveTo(-12, -31).lineTo(12, -31), palette::gold, 2);
}

void blossom(Canvas& c, double x, double y, double radius) {
    c.push();
    c.move(x, y);
    for (int i = 0; i < 5; i++)
        form(c, Path().ellipse(0, -radius * 0.6, radius * 0.42, radius * 0.55).turned(i * 72.0), rgb(0xf4a0b0),
             1.4);
    c.fill(Path().circle(0, 0, radius * 0.26), rgb(0xffe08a));
    c.pop();
}

void pearl(Canvas& c, Colour colour, bool shining) {
    if (shining) kit::rays(c, 0, -4, 49, 20, colour.lighter(0.4).with(0.75));
    form(c,
         Path()
             .moveTo(-44, 14)
             .curveTo(-34, 48, 34, 48, 44, 14)
             .curveTo(30, 26, 18, 20, 0, 28)
             .curveTo(-18, 20, -30, 26, -44, 14)
             .close(),
         rgb(0xd98f8a));
    for (int i = -2; i <= 2; i++) mark(c, Path().moveTo(i * 6.0, 42).lineTo(i * 15.0, 24), rgb(0x8f4a48), 1.6);
    Path ball = Path().circle(0, -4, 27);
    c.glow(ball, colour.lighter(0.3), 7, 1.2);
    c.stroke(ball, palette::ink, 4.6);
    c.fill(ball,
           Paint::radial({-9, -14}, 42,
                         {{0, colour.lighter(0.9)}, {0.4, colour.lighter(0.25)}, {1, colour.darker(0.5)}}));
    c.fill(Path().ellipse(-9, -15, 8, 5), palette::white.with(0.9));
}

void powder(Canvas& c, Colour colour) {
    form(c, Path().moveTo(-46, 12).curveTo(-40, 42, -24, 46, 0, 46).curveTo(24, 46, 40, 42, 46, 12).close(),
         rgb(0xe6dcc8));
    mark(c, Path().moveTo(-38, 28).curveTo(-16, 36, 16, 36, 38, 28), palette::indigo, 2.4);
    Path heap = Path()
                    .moveTo(-42, 13)
                    .curveTo(-26, 4, -14, -32, 0, -34)
                    .curveTo(14, -32, 26, 4, 42, 13)
                    .curveTo(18, 22, -18, 22, -42, 13)
                    .close();
    form(c, heap, colour);
    Random random{9};
    for (int i = 0; i < 26; i++) {
        double t = random.unit(), x = random.range(-34, 34) * t, y = -28 + 40 * t;
        Colour grain = random.unit() < 0.5 ? colour.lighter(0.6) : colour.darker(0.4);
        c.fill(Path().circle(x, y, random.range(0.8, 2)), grain);
    }
    kit::sparkle(c, 10, -20, 13, colour.lighter(0.8));
}

void fang(Canvas& c, Colour colour) {
    for (int s : {-1, 1}) {
        c.push();
        c.scale(s, 1);
        form(c,
             Path()
                 .moveTo(6, -38)
                 .curveTo(26, -42, 40, -28, 38, 4)
                 .curveTo(36, 24, 24, 38, 8, 46)
                 .curveTo(18, 26, 20, 2, 6, -16)
                 .close(),
             colour);
        mark(c, Path().moveTo(22, -28).curveTo(32, -14, 32, 10, 20, 30), colour.darker(0.35), 1.8);
        metal(c, Path().roundRect(4, -44, 24, 12, 3), palette::gold, 1.8);
        c.pop();
    }
}

void bone(Canvas& c, Colour colour) {
    for (int s : {-1, 1}) {
        c.push();
        c.turn(s * 45);
        form(c,
             Path()
                 .moveTo(-6, -26)
                 .curveTo(-22, -28, -20, -48, -6, -44)
                 .curveTo(-2, -50, 8, -48, 8, -40)
                 .curveTo(22, -42, 20, -26, 6, -26)
                 .lineTo(6, 26)
                 .curveTo(20, 26, 22, 42, 8, 40)
                 .curveTo(8, 48, -2, 50, -6, 44)
                 .curveTo(-20, 48, -22, 28, -6, 26)
                 .close(),
             colour);
        c.pop();
    }
}

void horn(Canvas& c, Colour colour) {
    form(c, Path().brush({{-30, 40}, {-4, 22}, {14, -8}, {30, -46}}, {34, 29, 18, 1}), colour);
    for (int i = 0; i < 5; i++)
        mark(c,
             Path()
                 .moveTo(-30 + i * 9.0, 12 - i * 9.5)
                 .curveTo(-20 + i * 8.0, 18 - i * 9.0, -8 + i * 7.0, 30 - i * 10.0, 0 + i * 5.4, 38 - i * 11.0),
             colour.darker(0.45), 2.2);
    metal(c, Path().ellipse(0, 0, 20, 8).turned(34).moved(-29, 39), palette::gold, 2);
}

void scale(Canvas& c, Colour colour) {
    for (int row = 0; row < 3; row++)
        for (int i = 0; i <= row; i++) {
            double x = (i - row / 2.0) * 30, y = 24 - (2 - row) * 22;
            form(c,
                 Path()
                     .moveTo(x, y + 24)
                     .curveTo(x - 20, y + 12, x - 19, y - 14, x, y - 20)
                     .curveTo(x + 19, y - 14, x + 20, y + 12, x, y + 24)
                     .close(),
                 colour.lighter(row * 0.08));
            mark(c, Path().moveTo(x, y + 16).lineTo(x, y - 8), colour.lighter(0.6), 1.8);
        }
}

void plumes(Canvas& c, Colour colour, Colour eye) {
    for (int i = -2; i <= 2; i++) {
        double a = i * 21.0;
        form(c,
             Path()
                 .moveTo(0, 0)
                 .curveTo(-15, -30, -14, -66, 0, -82)
                 .curveTo(14, -66, 15, -30, 0, 0)
                 .close()
                 .turned(a)
                 .moved(0, 42),
             colour.lighter(std::abs(i) * 0.1), 2);
        mark(c, Path().moveTo(0, 0).lineTo(0, -70).turned(a).moved(0, 42), colour.darker(0.5), 1.8);
        Point p{std::sin(a * Pi / 180) * 64, 42 - std::cos(a * Pi / 180) * 64};
        c.fill(Path().circle(p.x, p.y, 7.5), eye);
        c.fill(Path().circle(p.x, p.y, 3.6), eye.darker(0.6));
    }
    metal(c, Path().roundRect(-7, 32, 14, 16, 4), palette::gold, 2);
}

void talisman(Canvas& c) {
    c.push();
    c.turn(7);
    form(c, Path().rect(-22, -47, 44, 94), rgb(0xf2cf58));
    c.stroke(Path().rect(-18, -43, 36, 86), rgb(0xb01c10), 1.8);
    Colour red = rgb(0xb01c10);
    c.fill(Path::text("敕", 27).moved(0, -26), red);
    c.stroke(Path()
                 .moveTo(-10, -6)
                 .lineTo(10, -6)
                 .moveTo(0, -12)
                 .lineTo(0, 4)
                 .moveTo(-11, 6)
                 .curveTo(12, 2, 12, 14, -8, 14)
                 .curveTo(-12, 24, 14, 18, 10, 27)
                 .curveTo(4, 34, -8, 26, -10, 36),
             red, 2.8);
    c.pop();
}

void cup(Canvas& c, Colour colour) {
    // A three-legged bronze cup with a beak.
    for (int s : {-1, 0, 1})
        form(c, Path().brush({{s * 12.0, 14}, {s * 22.0, 47}}, {8, 3}), colour.darker(0.2), 2);
    metal(c,
          Path()
              .moveTo(-48, -32)
              .curveTo(-30, -24, -22, -22, -20, -22)
              .lineTo(22, -22)
              .curveTo(30, -26, 40, -34, 46, -42)
              .curveTo(40, -10, 26, 22, 0, 22)
              .curveTo(-20, 22, -24, 0, -26, -12)
              .curveTo(-34, -16, -42, -22, -48, -32)
              .close(),
          colour);
    for (double x : {-8.0, 10.0})
        form(c, Path().brush({{x, -22}, {x, -40}}, {4, 5}), colour, 1.8), gem(c, x, -42, 5, palette::gold);
    c.stroke(Path().moveTo(-20, -6).lineTo(26, -6).moveTo(-15, 4).lineTo(22, 4), colour.darker(0.6), 2.2);
}

void pendant(Canvas& c, Colour colour) {
    mark(c, Path().moveTo(0, -20).curveTo(-22, -34, -14, -49, 0, -49).curveTo(14, -49, 22, -34, 0, -20),
         rgb(0xc23b2a), 3.4);
    Path plate = Path().spline(
        {{0, -24}, {14, -20}, {27, -8}, {24, 8}, {12, 22}, {0, 26}, {-12, 22}, {-24, 8}, {-27, -8}, {-14, -20}},
        true);
    form(c, plate, colour);
    c.stroke(plate.scaled(0.72, 0.72), colour.darker(0.5), 2);
    kit::cloud(c, 0, 6, 32, colour.lighter(0.6), 3);
    gem(c, 0, 30, 4, palette::gold);
    for (int i = -2; i <= 2; i++) mark(c, Path().moveTo(i * 1.6, 33).lineTo(i * 3.4, 50), rgb(0xc23b2a), 2.4);
}

void lamp(Canvas& c) {
    metal(c, Path().moveTo(-5, 2).lineTo(5, 2).lineTo(8, 34).lineTo(-8, 34).close(), rgb(0xc08a3e));
    metal(c, Path().ellipse(0, 38, 26, 8), rgb(0xc08a3e));
    metal(c, Path().moveTo(-34, -6).curveTo(-24, 10, 24, 10, 34, -6).close(), rgb(0xc08a3e));
    for (int i = -3; i <= 3; i++)
        kit::flame(c, i * 10.0, -4 - (3 - std::abs(i)) * 2.0, 10, 20 + (3 - std::abs(i)) * 6.0,
                   uint64_t(i + 5));
}

void boat(Canvas& c) {
    form(c, Path().rect(-2.5, -46, 5, 70), rgb(0x7a4422), 1.8);
    Path sail = Path().moveTo(4, -42).curveTo(34, -30, 36, -4, 26, 12).lineTo(4, 12).close();
    form(c, sail, rgb(0xe9d3a0));
    for (double y : {-26.0, -12.0, 1.0}) mark(c, Path().moveTo(4, y).lineTo(31, y + 2), rgb(0x8a5a2a), 1.8);
    form(c,
         Path()
             .moveTo(-46, 10)
             .curveTo(-30, 20, 26, 20, 46, 6)
             .curveTo(42, 30, 30, 38, 20, 38)
             .lineTo(-26, 38)
             .curveTo(-38, 34, -44, 22, -46, 10)
             .close(),
         rgb(0x9b4a24));
    form(c,
         Path()
             .moveTo(-48, 36)
             .curveTo(-36, 28, -24, 28, -14, 36)
             .curveTo(-4, 28, 8, 28, 16, 36)
             .curveTo(26, 28, 38, 28, 48, 36)
             .lineTo(40, 48)
             .lineTo(-40, 48)
             .close(),
         rgb(0x3f86b8), 2);
}

void staff(Canvas& c, Colour colour) {
    form(c, Path().brush({{-3, 50}, {3, 10}, {-2, -14}}, {7, 6, 8}), rgb(0x8a5524));
    for (int s : {-1, 1})
        form(c, Path().brush({{0, -12}, {s * 18.0, -20}, {s * 19.0, -40}, {s * 7.0, -47}}, {7, 6, 5, 2}),
             rgb(0x8a5524), 2);
    c.glow(Path().circle(0, -29, 10), colour, 7, 1.6);
    gem(c, 0, -29, 10, colour);
    for (double y : {0.0, 24.0}) metal(c, Path().rect(-5, y, 11, 5), palette::gold, 1.4);
    mark(c, Path().moveTo(5, -6).curveTo(18, 0, 12, 12, 20, 20), rgb(0xc23b2a), 3);
}

void flute(Canvas& c, Colour colour) {
    c.push();
    c.turn(-38);
    form(c, Path().roundRect(-50, -6, 100, 12, 4), colour);
    for (double x : {-50.0, 40.0}) metal(c, Path().roundRect(x, -7.5, 11, 15, 2), palette::gold, 1.6);
    for (int i = 0; i < 6; i++) c.fill(Path().ellipse(-2 + i * 7.0, -1, 2, 2.4), palette::ink);
    c.fill(Path().ellipse(-26, -1, 3.4, 2.6), palette::ink);
    mark(c, Path().moveTo(44, 6).curveTo(40, 18, 50, 24, 44, 36), rgb(0xc23b2a), 3.4);
    c.pop();
}

void lute(Canvas& c, Colour colour) {
    c.push();
    c.turn(26);
    form(c, Path().roundRect(-4.5, -46, 9, 36, 2), rgb(0x5a2a16));
    for (int i = 0; i < 2; i++)
        for (int s : {-1, 1})
            form(c, Path().roundRect(s > 0 ? 4 : -14, -42 + i * 8.0, 10, 4, 2), palette::gold, 1.4);
    form(c,
         Path()
             .moveTo(0, -18)
             .curveTo(10, -6, 29, 8, 29, 26)
             .curveTo(28, 46, 12, 50, 0, 50)
             .curveTo(-12, 50, -28, 46, -29, 26)
             .curveTo(-29, 8, -10, -6, 0, -18)
             .close(),
         colour);
    for (double x : {-9.0, 9.0})
        c.fill(Path().brush({{x, 10}, {x * 1.5, 18}, {x, 24}}, {0.6, 3, 0.6}), palette::ink);
    metal(c, Path().roundRect(-13, 34, 26, 5, 2), palette::gold, 1.4);
    for (double x : {-3.0, -1.0, 1.0, 3.0})
        mark(c, Path().moveTo(x, -40).lineTo(x * 1.6, 36), rgb(0xfff2d0), 0.9);
    c.pop();
}

void ribbon(Canvas& c, Colour colour) {
    form(c,
         Path().brush({{-44, 40}, {-10, 20}, {20, 34}, {30, 10}, {-6, -6}, {-34, -24}, {-6, -44}, {40, -34}},
                      {5, 14, 12, 13, 12, 14, 12, 3}),
         colour);
    c.stroke(
        Path().spline({{-40, 38}, {-10, 20}, {20, 32}, {29, 10}, {-6, -6}, {-32, -24}, {-6, -43}, {36, -35}}),
        colour.lighter(0.6), 2);
    gem(c, -44, 41, 5, palette::gold), gem(c, 43, -34, 5, palette::gold);
}

void whip(Canvas& c, Colour colour) {
    // An iron rod of joints.
    c.push();
    c.turn(38);
    for (int i = 0; i < 8; i++)
        metal(c, Path().roundRect(-5.5 + i * 0.25, 10 - i * 8.2, 11 - i * 0.5, 7.6, 2), rgb(0x98a4ae), 1.6);
    metal(c, Path().ellipse(0, 20, 13, 4.5), palette::gold, 2);
    form(c, Path().roundRect(-4, 23, 8, 20, 2), colour);
    metal(c, Path().circle(0, 45, 5), palette::gold, 2);
    c.pop();
}

void censer(Canvas& c, Colour colour) {
    for (int i = -1; i <= 1; i++)
        c.fill(Path().brush({{i * 8.0, -24}, {i * 12.0 + 7, -34}, {i * 10.0 - 5, -42}, {i * 14.0 + 2, -50}},
                            {1, 5, 5, 1}),
               palette::mist.with(0.75));
    for (int s : {-1, 1}) {
        form(c, Path().brush({{s * 18.0, 22}, {s * 25.0, 46}}, {10, 6}), colour.darker(0.2), 2);
        form(c, Path().brush({{s * 32.0, 4}, {s * 46.0, -4}, {s * 42.0, -18}}, {7, 6, 5}), colour, 2);
    }
    metal(c, Path().moveTo(-36, -4).curveTo(-38, 26, -20, 32, 0, 32).curveTo(20, 32, 38, 26, 36, -4).close(),
          colour);
    metal(c, Path().moveTo(-30, -6).curveTo(-26, -26, 26, -26, 30, -6).close(), colour.lighter(0.1));
    metal(c, Path().roundRect(-38, -9, 76, 7, 3), palette::gold, 1.8);
    gem(c, 0, -25, 6, rgb(0xd8332a));
    for (double x : {-13.0, 0.0, 13.0}) c.fill(Path().ellipse(x, -14, 3.6, 2.4), palette::ink);
    c.stroke(Path().moveTo(-20, 10).curveTo(-10, 20, -6, 4, 0, 12).curveTo(6, 20, 10, 4, 20, 12),
             colour.darker(0.6), 2.4);
}

void knives(Canvas& c, Colour colour) {
    for (int i = -1; i <= 1; i++) {
        c.push();
        c.move(0, 44);
        c.turn(i * 30.0);
        metal(
            c,
            Path().moveTo(0, -90).lineTo(7.5, -62).lineTo(4.5, -40).lineTo(-4.5, -40).lineTo(-7.5, -62).close(),
            rgb(0xb8c2ca));
        metal(c, Path().ellipse(0, -39, 9, 3.4), palette::gold, 1.6);
        form(c, Path().roundRect(-3.4, -36, 6.8, 26, 2), colour, 1.8);
        c.pop();
    }
    c.stroke(Path().circle(0, 40, 6), palette::ink, 6);
    c.stroke(Path().circle(0, 40, 6), palette::gold, 3.4);
}

void hairpin(Canvas& c, Colour colour, bool phoenix) {
    c.push();
    c.turn(38);
    metal(c, Path().polygon({{-3, -18}, {3, -18}, {1, 50}, {-1, 50}}), palette::gold, 2);
    if (phoenix) {
        c.push();
        c.move(0, -20);
        c.scale(0.62, 0.62);
        for (int i = -2; i <= 2; i++)
            form(c,
                 Path()
                     .moveTo(0, 8)
                     .curveTo(-10, -16, -7, -38, 0, -48)
                     .curveTo(7, -38, 10, -16, 0, 8)
                     .close()
                     .turned(i * 30.0),
                 i % 2 ? palette::gold : colour, 2.4);
        gem(c, 0, 2, 11, colour.lighter(0.3));
        c.pop();
        for (int i = 0; i < 3; i++)
            mark(c, Path().moveTo(16 + i * 6.0, -20).lineTo(14 + i * 7.0, 2 + i * 4.0), palette::gold, 1.8),
                gem(c, 14 + i * 7.0, 5 + i * 4.0, 3.4, colour);
    } else {
        for (int i = 0; i < 5; i++)
            form(c, Path().ellipse(0, -12, 9, 12).turned(i * 72.0).moved(0, -26), colour, 2);
        gem(c, 0, -26, 6, palette::gold);
        form(c, Path().moveTo(4, -8).curveTo(20, -10, 24, 2, 22, 8).curveTo(10, 8, 4, 2, 4, -8).close(),
             rgb(0x4f9a5c), 1.8);
    }
    c.pop();
}

void robe(Canvas& c, Colour colour, Colour trim, bool skirt) {
    for (int s : {-1, 1}) {
        Path sleeve = Path()
                          .moveTo(10, -40)
                          .lineTo(26, -36)
                          .curveTo(38, -18, 46, 4, 48, 22)
                          .lineTo(26, 28)
                          .curveTo(24, 8, 20, -4, 14, -10)
                          .close()
                          .scaled(s, 1);
        form(c, sleeve, colour.darker(0.1));
        form(c, Path().moveTo(48, 15).lineTo(49, 24).lineTo(26, 30).lineTo(25, 21).close().scaled(s, 1), trim,
             1.8);
    }
    Path body = skirt ? Path()
                            .moveTo(-15, -42)
                            .lineTo(15, -42)
                            .curveTo(18, -20, 14, -8, 12, -2)
                            .curveTo(24, 16, 34, 32, 38, 48)
                            .lineTo(-38, 48)
                            .curveTo(-34, 32, -24, 16, -12, -2)
                            .curveTo(-14, -8, -18, -20, -15, -42)
                            .close()
                      : Path()
                            .moveTo(-16, -42)
                            .lineTo(16, -42)
                            .curveTo(24, -10, 24, 20, 29, 48)
                            .lineTo(-29, 48)
                            .curveTo(-24, 20, -24, -10, -16, -42)
                            .close();
    form(c, body, colour);
    c.push();
    c.clip(body);
    for (double x : {-15.0, -5.0, 7.0, 17.0})
        c.fill(Path().brush({{x * 0.7, 4}, {x, 28}, {x * 1.3, 50}}, {1, 4, 5}), palette::black.with(0.2));
    c.fill(Path().rect(-50, 41, 100, 10), trim);
    if (!skirt) kit::cloud(c, 0, 28, 30, trim.with(0.9), 4);
    c.pop();
    // Crossed collar.
    form(c, Path().brush({{14, -43}, {2, -22}, {-12, 0}}, {6, 7, 6}), trim, 1.6);
    form(c, Path().brush({{-14, -43}, {0, -22}}, {6, 7}), trim, 1.6);
    metal(c, Path().roundRect(skirt ? -14 : -23, -4, skirt ? 28 : 46, 9, 2), trim.lighter(0.15), 1.8);
    gem(c, 0, 0.5, 4.6, colour.lighter(0.4));
}

void cap(Canvas& c, Colour colour, Colour trim, int style) {
    switch (style) {
    case 0: // folded cloth with bands behind
        for (int s : {-1, 1})
            form(c, Path().brush({{s * 22.0, 6}, {s * 36.0, 22}, {s * 34.0, 46}}, {8, 9, 6}),
                 colour.darker(0.3), 2);
        form(c,
             Path()
                 .moveTo(-32, 20)
                 .curveTo(-36, -20, -26, -42, 0, -42)
                 .curveTo(26, -42, 36, -20, 32, 20)
                 .close(),
             colour);
        for (int i = -2; i <= 2; i++)
            mark(c, Path().moveTo(i * 11.0, 16).curveTo(i * 12.0, -10, i * 9.0, -28, i * 5.0, -40),
                 colour.darker(0.45), 2.2);
        form(c, Path().roundRect(-35, 12, 70, 14, 4), trim);
        gem(c, 0, 19, 6, rgb(0x6fc0a0));
        break;
    case 1: things::crown(c, colour); break;
    case 2: // a lotus crown on a knot of hair
        for (int i = -2; i <= 2; i++)
            form(c,
                 Path()
                     .moveTo(0, 8)
                     .curveTo(-14, -14, -9, -42, 0, -50)
                     .curveTo(9, -42, 14, -14, 0, 8)
                     .close()
                     .turned(i * 27.0)
                     .moved(0, 14),
                 i % 2 ? trim : colour, 2);
        metal(c, Path().rect(-46, 6, 92, 5), palette::gold, 1.8);
        form(c, Path().roundRect(-28, 16, 56, 20, 6), colour.darker(0.3));
        c.push();
        c.move(0, 26);
        c.scale(0.17, 0.17);
        c.fill(Path().circle(0, 0, 44), palette::paper);
        c.fill(Path()
                   .moveTo(0, -44)
                   .curveTo(58.5, -44, 58.5, 44, 0, 44)
                   .curveTo(-29, 44, -29, 0, 0, 0)
                   .curveTo(29, 0, 29, -44, 0, -44)
                   .close(),
               palette::ink);
        c.pop();
        break;
    default:
        c.push();
        c.move(0, -4);
        c.scale(0.94, 0.94);
        beasts::head(c, "wolf");
        c.pop();
        form(c,
             Path()
                 .moveTo(-34, 26)
                 .curveTo(-16, 36, 16, 36, 34, 26)
                 .lineTo(38, 46)
                 .curveTo(16, 50, -16, 50, -38, 46)
                 .close(),
             colour);
        for (int i = -3; i <= 3; i++)
            form(c, Path().polygon({{i * 10.0 - 4, 32}, {i * 10.0 + 4, 32}, {i * 10.0, 45}}), palette::paper,
                 1.3);
    }
}

void shoes(Canvas& c, Colour colour, Colour trim, bool straw) {
    for (int i = 0; i < 2; i++) {
        c.push();
        c.move(i ? 6 : -8, i ? 17 : -14);
        if (!straw) {
            form(c,
                 Path()
                     .moveTo(-34, -8)
                     .curveTo(-30, -18, -12, -18, -4, -6)
                     .curveTo(8, 2, 20, 0, 32, -16)
                     .curveTo(44, -18, 46, 4, 38, 14)
                     .lineTo(-34, 14)
                     .curveTo(-40, 8, -38, -2, -34, -8)
                     .close(),
                 colour);
            c.fill(Path().ellipse(-19, -8, 13, 5), colour.darker(0.7));
            mark(c, Path().moveTo(-2, 2).curveTo(12, 10, 26, 4, 36, -8), trim, 2.6);
            form(c, Path().roundRect(-38, 12, 78, 8, 3), palette::paper.darker(0.1), 2);
            gem(c, 33, -12, 5, trim);
        } else {
            form(c, Path().ellipse(0, 4, 42, 13), colour);
            for (int k = -4; k <= 4; k++)
                mark(c, Path().moveTo(k * 9.0, -7).lineTo(k * 9.0 + 3, 15), colour.darker(0.4), 1.6);
            mark(c,
                 Path()
                     .moveTo(34, 2)
                     .curveTo(16, -18, 0, -14, -16, -8)
                     .moveTo(-16, 12)
                     .curveTo(0, 2, 16, -8, 18, -10),
                 trim, 4);
        }
        c.pop();
    }
}
} // namespace stuffs
