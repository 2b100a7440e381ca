#include "art/emblem/Things.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/emblem/Weapons.h"

#include <array>
#include <cmath>

namespace things {
namespace {
constexpr double Pi = 3.14159265358979323846;
constexpr Colour Cream = rgb(0xf0dfb8);

void sign(Canvas& c, const std::string& text, double x, double y, double size, Colour colour = palette::ink) {
    if (text.empty()) return;
    c.fill(Path::text(text, size).moved(x, y), colour);
}

// Signs under one another, their middle at y.
void title(Canvas& c, const std::string& words, double x, double y, double size, Colour colour = palette::ink) {
    constexpr size_t Bytes = 3; // of a sign
    size_t count = words.size() / Bytes;
    for (size_t i = 0; i < count; i++)
        sign(c, words.substr(i * Bytes, Bytes), x, y + (double(i) - double(count - 1) / 2) * size * 1.27, size,
             colour);
}

} // namespace

void coin(Canvas& c, Colour colour, const std::string& text) {
    Path hole = Path().roundRect(-10, -10, 20, 20, 2);
    Path face = Path().circle(0, 0, 44);
    c.stroke(face, palette::ink, 5);
    metal(c, Path(face).add(hole), colour, 0);
    c.stroke(Path().circle(0, 0, 37), colour.darker(0.55), 2.4);
    c.stroke(Path().circle(0, 1.4, 37), colour.lighter(0.6).with(0.7), 1);
    c.stroke(hole, colour.darker(0.6), 3);
    const char* signs[] = {"天", "下", "太", "平"};
    const Point places[] = {{0, -23}, {0, 24}, {23, 0}, {-23, 0}};
    for (int i = 0; i < 4; i++) {
        std::string s = text.empty() ? signs[i] : i < 2 ? text : "";
        sign(c, s, places[i].x + 0.8, places[i].y + 1, 20, colour.lighter(0.6));
        sign(c, s, places[i].x, places[i].y, 20, colour.darker(0.7));
    }
}

void ingot(Canvas& c, Colour colour) {
    Path hull = Path()
                    .moveTo(-47, -14)
                    .curveTo(-36, 2, -20, 2, -17, -2)
                    .lineTo(17, -2)
                    .curveTo(20, 2, 36, 2, 47, -14)
                    .curveTo(46, 14, 34, 32, 22, 34)
                    .lineTo(-22, 34)
                    .curveTo(-34, 32, -46, 14, -47, -14)
                    .close();
    metal(c,
          Path()
              .moveTo(-47, -14)
              .curveTo(-40, -22, -28, -20, -20, -12)
              .lineTo(20, -12)
              .curveTo(28, -20, 40, -22, 47, -14)
              .curveTo(36, 6, 20, 4, 17, 2)
              .lineTo(-17, 2)
              .curveTo(-20, 4, -36, 6, -47, -14)
              .close(),
          colour.darker(0.18));
    metal(c, hull, colour);
    form(c, Path().moveTo(-21, -4).curveTo(-20, -34, 20, -34, 21, -4).curveTo(10, 6, -10, 6, -21, -4).close(),
         colour.lighter(0.18));
    c.fill(Path().ellipse(-7, -18, 6, 3.6).turned(-20), palette::white.with(0.85));
    c.stroke(Path().moveTo(-30, 12).curveTo(-14, 19, 14, 19, 30, 12), colour.darker(0.45).with(0.7), 2);
}

void diamond(Canvas& c) {
    // From the side: a flat table, a crown of facets, and the point below.
    const Colour ice = rgb(0x58c4f4);
    const double top = -34, girdle = -10, point = 42;
    const double table[] = {-25, -9, 9, 25}, wide[] = {-46, -21, 0, 21, 46};
    Path cut =
        Path().polygon({{table[0], top}, {table[3], top}, {wide[4], girdle}, {0, point}, {wide[0], girdle}});
    c.stroke(cut, palette::ink, 6);
    c.fill(cut, ice);
    const Colour crown[] = {ice.lighter(0.72), ice.lighter(0.45), ice.lighter(0.85), ice.lighter(0.3),
                            ice.lighter(0.62), ice.lighter(0.15), ice.darker(0.12)};
    for (int i = 0; i < 7; i++) // triangles that stand and hang in turn
        c.fill(i % 2 ? Path().polygon({{table[i / 2], top}, {table[i / 2 + 1], top}, {wide[i / 2 + 1], girdle}})
                     : Path().polygon({{wide[i / 2], girdle}, {wide[i / 2 + 1], girdle}, {table[i / 2], top}}),
               crown[i]);
    const Colour below[] = {ice.lighter(0.25), ice.lighter(0.68), ice.darker(0.2), ice.darker(0.5)};
    for (int i = 0; i < 4; i++)
        c.fill(Path().polygon({{wide[i], girdle}, {wide[i + 1], girdle}, {0, point}}), below[i]);
    c.stroke(Path().moveTo(wide[0], girdle).lineTo(wide[4], girdle), palette::white.with(0.8), 1.6);
    kit::sparkle(c, -20, -22, 20, palette::white);
}

void jade(Canvas& c, Colour colour) {
    mark(c, Path().moveTo(0, -26).curveTo(-9, -38, -5, -48, 0, -48).curveTo(5, -48, 9, -38, 0, -26),
         rgb(0xc23b2a), 3.4);
    Path ring = Path().circle(0, 4, 32);
    c.stroke(ring, palette::ink, 5);
    Path body = Path(ring).circle(0, 4, 11);
    form(c, body, colour, 0);
    c.stroke(Path().circle(0, 4, 11), palette::ink, 2.4);
    for (int i = 0; i < 6; i++) {
        double a = i * Pi / 3;
        c.stroke(Path().circle(21.5 * std::cos(a), 4 + 21.5 * std::sin(a), 4), colour.darker(0.5), 1.8);
    }
    c.fill(Path().brush({{-23, -12}, {-10, -23}, {8, -23}}, {1, 5, 1}), palette::white.with(0.6));
    for (int i = -1; i <= 1; i++) mark(c, Path().moveTo(i * 2.5, 36).lineTo(i * 4.5, 50), rgb(0xc23b2a), 2.6);
}

void sack(Canvas& c, Colour colour, const std::string& text) {
    form(c,
         Path()
             .moveTo(-16, -26)
             .curveTo(-26, -40, -18, -48, -8, -42)
             .curveTo(0, -50, 8, -48, 12, -42)
             .curveTo(22, -47, 24, -36, 16, -26)
             .close(),
         colour.lighter(0.1));
    form(c,
         Path()
             .moveTo(-15, -26)
             .curveTo(-40, -8, -50, 30, -36, 44)
             .curveTo(-20, 50, 20, 50, 36, 44)
             .curveTo(50, 30, 40, -8, 15, -26)
             .close(),
         colour);
    for (double x : {-9.0, 8.0})
        mark(c, Path().moveTo(x, -22).curveTo(x * 1.6, -14, x * 2.2, -8, x * 2.6, 0), colour.darker(0.5), 2);
    form(c, Path().brush({{-18, -25}, {0, -21}, {18, -25}}, {6, 7, 6}), rgb(0xa8321f), 1.8);
    Path plate = Path().polygon({{0, -8}, {19, 14}, {0, 36}, {-19, 14}});
    if (text.empty()) {
        for (int i = 0; i < 5; i++) {
            double a = (i - 2) * 0.42, x = std::sin(a) * 20, y = 34 - std::cos(a) * 30;
            c.fill(Path().ellipse(0, 0, 3.6, 7).turned(a * 57).moved(x, y), rgb(0xf6dc8c));
            mark(c, Path().moveTo(0, 34).lineTo(x * 0.8, y + 6), rgb(0x7d5320), 1.6);
        }
        return;
    }
    form(c, plate, rgb(0xa8321f), 1.4);
    sign(c, text, 0, 14, 22, palette::brightGold);
}

void pouch(Canvas& c, Colour colour) {
    form(c,
         Path()
             .moveTo(-13, -22)
             .curveTo(-30, -36, -24, -44, -12, -38)
             .curveTo(-4, -48, 4, -48, 12, -38)
             .curveTo(24, -44, 30, -36, 13, -22)
             .close(),
         colour.lighter(0.2));
    Path body = Path().moveTo(-14, -22).curveTo(-52, 4, -44, 46, 0, 46).curveTo(44, 46, 52, 4, 14, -22).close();
    form(c, body, colour);
    c.push();
    c.clip(body);
    for (int i = 0; i < 3; i++) c.stroke(Path().circle(0, 50, 14 + i * 9.0), palette::gold.with(0.8), 2.2);
    c.pop();
    c.stroke(Path::text("福", 27).moved(0, 9), colour.darker(0.75), 4);
    c.fill(Path::text("福", 27).moved(0, 9), palette::brightGold);
    form(c, Path().brush({{-17, -22}, {0, -18}, {17, -22}}, {5, 6, 5}), palette::gold, 1.6);
    for (int s : {-1, 1}) {
        mark(c, Path().moveTo(s * 12.0, -20).curveTo(s * 26.0, -18, s * 30.0, -8, s * 28.0, 2), palette::gold,
             2.6);
        gem(c, s * 28.0, 5, 4.5, rgb(0xd03a28));
    }
}

void flag(Canvas& c, Colour colour, const std::string& text) {
    form(c, Path().roundRect(-34, -46, 6, 96, 2), rgb(0x7a2c1c), 1.8);
    metal(c, Path().moveTo(-31, -50).lineTo(-24, -41).lineTo(-31, -34).lineTo(-38, -41).close(), palette::gold,
          1.6);
    Path cloth = Path()
                     .moveTo(-28, -36)
                     .curveTo(-12, -44, 8, -28, 42, -36)
                     .curveTo(36, -22, 42, -8, 38, 2)
                     .curveTo(42, 8, 36, 14, 44, 20)
                     .curveTo(12, 26, -10, 12, -28, 20)
                     .close();
    form(c, cloth, colour);
    c.push();
    c.clip(cloth);
    c.stroke(cloth, palette::gold, 7);
    for (double x : {-10.0, 14.0})
        c.fill(Path().brush({{x, -44}, {x + 5, -10}, {x - 2, 26}}, {3, 9, 3}), palette::black.with(0.17));
    c.pop();
    sign(c, text, 6, -7, 34, palette::brightGold);
}

void scroll(Canvas& c, Colour colour) {
    c.push();
    c.turn(-28);
    form(c, Path().rect(-30, -17, 60, 34), Cream);
    for (int i = 0; i < 4; i++)
        mark(c, Path().moveTo(-22 + i * 9.0, -11).lineTo(-22 + i * 9.0, 6 + i % 2 * 5), palette::ink.with(0.75),
             2.4);
    kit::seal(c, 19, 7, 11, "印");
    for (int s : {-1, 1}) {
        form(c, Path().roundRect(s * 34.0 - 7, -23, 14, 46, 6), colour);
        metal(c, Path().roundRect(s * 34.0 - 4, -32, 8, 10, 3).roundRect(s * 34.0 - 4, 22, 8, 10, 3),
              palette::gold, 1.8);
    }
    c.pop();
}

void book(Canvas& c, Colour colour, const std::string& words) {
    c.push();
    c.turn(8);
    form(c, Path().roundRect(-29, -38, 64, 84, 2), Cream.darker(0.12));
    for (double x : {31.0, 33.0}) mark(c, Path().moveTo(x, -36).lineTo(x, 44), palette::ink.with(0.5), 0.9);
    form(c, Path().roundRect(-34, -43, 62, 84, 2), colour);
    for (int i = 0; i < 5; i++)
        mark(c, Path().moveTo(-34, -34 + i * 17.0).lineTo(-25, -34 + i * 17.0), Cream, 2);
    mark(c, Path().moveTo(-25, -42).lineTo(-25, 40), Cream, 2);
    form(c, Path().rect(-10, -34, 17, 48), Cream, 1.2);
    title(c, words, -1.5, -12.5, 15);
    c.pop();
}

void letter(Canvas& c, bool open, Colour strip, const std::string& words) {
    // A long cover with a red strip for the name, written downwards.
    auto cover = [&](double top) {
        form(c, Path().roundRect(-25, top, 50, 46 - top, 2), rgb(0xe8cb94));
        form(c, Path().rect(-9, top + 6, 18, 34 - top), strip, 1.4);
    };
    c.push();
    c.turn(open ? 8 : 14);
    if (open) {
        form(c, Path().roundRect(-20, -47, 40, 60, 1), palette::paper);
        for (int i = 0; i < 4; i++)
            mark(c, Path().moveTo(13 - i * 8.6, -41).lineTo(13 - i * 8.6, -12 - i % 2 * 6),
                 palette::ink.with(0.75), 2.6);
        cover(-8);
    } else {
        cover(-46);
        form(c, Path().polygon({{-25, -46}, {25, -46}, {25, -35}, {-25, -35}}), rgb(0xcfa868), 1.6);
        title(c, words, 0, 1, 17, strip.r + strip.g + strip.b > 1.5 ? palette::ink : palette::brightGold);
        form(c, Path().circle(0, 33, 8), rgb(0x8a1f16), 1.8);
    }
    c.pop();
}

void chest(Canvas& c, Colour wood, Colour fittings, bool open) {
    // A lacquered coffer on carved feet, its lid cut like a hipped roof.
    auto corner = [&](double x, double y, double right, double down, double size) {
        metal(c,
              Path()
                  .moveTo(0, 0)
                  .lineTo(size, 0)
                  .curveTo(size, size * 0.35, size * 0.6, size * 0.3, size * 0.55, size * 0.55)
                  .curveTo(size * 0.3, size * 0.6, size * 0.35, size, 0, size)
                  .close()
                  .scaled(right, down)
                  .moved(x, y),
              fittings, 1.5);
    };
    if (open) {
        Path lid = Path().polygon({{-40, -6}, {-44, -30}, {-31, -46}, {31, -46}, {44, -30}, {40, -6}});
        form(c, lid, wood.darker(0.5));
        c.stroke(Path().moveTo(-43, -29).lineTo(-30, -44).lineTo(30, -44).lineTo(43, -29), fittings, 4);
        c.glow(Path().ellipse(0, -12, 34, 14), rgb(0xffe07a), 12, 2);
        for (auto& [x, y] : {Point{-2, -24}, Point{-21, -14}, Point{20, -14}}) {
            c.push();
            c.move(x, y);
            c.scale(0.4, 0.4);
            ingot(c, rgb(0xf2c14e));
            c.pop();
        }
        const Colour stones[] = {rgb(0xd8433a), rgb(0xfff0d0), rgb(0x4fae86), rgb(0x3f9fd8)};
        for (int i = 0; i < 8; i++) gem(c, -32 + i * 9.0, -8 - i % 2 * 3, 4.8, stones[i % 4]);
    } else {
        Path lid = Path().polygon({{-44, -4}, {-44, -14}, {-31, -37}, {31, -37}, {44, -14}, {44, -4}});
        form(c, lid, wood.lighter(0.1));
        c.fill(Path().polygon({{-43, -14}, {-31, -36}, {31, -36}, {43, -14}}), palette::white.with(0.1));
        c.stroke(Path().moveTo(-42, -14).lineTo(42, -14), fittings, 2.4);
        for (int side : {-1, 1})
            metal(c,
                  Path().polygon(
                      {{side * 44.0, -14}, {side * 31.0, -37}, {side * 22.0, -37}, {side * 33.0, -14}}),
                  fittings, 1.5);
    }
    form(c,
         Path()
             .moveTo(-45, 33)
             .lineTo(45, 33)
             .lineTo(45, 45)
             .lineTo(31, 45)
             .curveTo(27, 38, 12, 42, 0, 38)
             .curveTo(-12, 42, -27, 38, -31, 45)
             .lineTo(-45, 45)
             .close(),
         wood.darker(0.25));
    form(c, Path().rect(-41, -5, 82, 40), wood);
    c.stroke(Path().roundRect(-34, 2, 68, 26, 4), fittings.with(0.75), 1.8);
    for (int side : {-1, 1}) {
        corner(side * 41.0, -5, -side, 1, 14);
        corner(side * 41.0, 35, -side, -1, 14);
    }
    metal(c, Path().rect(-45, -8, 90, 6), fittings, 1.8);
    // A plate like a flower, with a bar lock.
    metal(c, Path().star(0, 5, 16.5, 13.5, 8), fittings.lighter(0.12), 2);
    form(c, Path().roundRect(-10, 3, 20, 8, 2), rgb(0x8a3a1c), 1.6);
    c.stroke(Path().moveTo(-7, 3).lineTo(-7, -2).lineTo(7, -2).lineTo(7, 3), palette::ink, 2.4);
}

void gourd(Canvas& c, Colour colour) {
    c.push();
    c.turn(12);
    Path body = Path()
                    .moveTo(-6, -36)
                    .curveTo(-26, -34, -25, -8, -11, -3)
                    .curveTo(-44, 4, -42, 47, 0, 47)
                    .curveTo(42, 47, 44, 4, 11, -3)
                    .curveTo(25, -8, 26, -34, 6, -36)
                    .close();
    form(c, body, colour);
    form(c, Path().roundRect(-6, -48, 12, 14, 3), rgb(0x6b3a1c));
    form(c, Path().brush({{-13, -4}, {0, 0}, {13, -4}}, {5, 7, 5}), rgb(0xc23b2a), 1.6);
    mark(c, Path().moveTo(12, -3).curveTo(26, 2, 20, 14, 28, 22), rgb(0xc23b2a), 3);
    c.fill(Path().brush({{-24, 12}, {-26, 26}, {-17, 37}}, {2, 7, 1}), palette::white.with(0.45));
    sign(c, "药", 3, 24, 24, colour.darker(0.75));
    c.pop();
}

void pill(Canvas& c, Colour colour) {
    c.glow(Path().circle(0, -4, 28), colour.lighter(0.3), 9, 1.6);
    Path ball = Path().circle(0, -6, 30);
    c.stroke(ball, palette::ink, 4.6);
    c.fill(ball,
           Paint::radial({-9, -16}, 46, {{0, colour.lighter(0.75)}, {0.35, colour}, {1, colour.darker(0.65)}}));
    // A cloud pattern pressed into it.
    c.push();
    c.clip(ball);
    kit::cloud(c, 2, 4, 44, colour.lighter(0.5).with(0.55), 3);
    c.pop();
    c.fill(Path().ellipse(-11, -20, 9, 5.5).turned(-12), palette::white.with(0.85));
    form(c, Path().moveTo(-38, 22).curveTo(-30, 48, 30, 48, 38, 22).curveTo(16, 32, -16, 32, -38, 22).close(),
         rgb(0xe9dcc2), 2.2);
    mark(c, Path().moveTo(-29, 33).curveTo(-12, 41, 12, 41, 29, 33), palette::indigo, 2.2);
}

void jar(Canvas& c, Colour colour, const std::string& text) {
    form(c,
         Path()
             .moveTo(-17, -26)
             .curveTo(-44, -18, -44, 22, -24, 45)
             .lineTo(24, 45)
             .curveTo(44, 22, 44, -18, 17, -26)
             .close(),
         colour);
    form(c,
         Path()
             .moveTo(-22, -24)
             .curveTo(-24, -36, -20, -46, 0, -46)
             .curveTo(20, -46, 24, -36, 22, -24)
             .curveTo(10, -18, -10, -18, -22, -24)
             .close(),
         rgb(0xc8331f));
    form(c, Path().brush({{-20, -25}, {0, -20}, {20, -25}}, {4, 5, 4}), palette::gold, 1.4);
    form(c, Path().polygon({{0, -12}, {22, 11}, {0, 34}, {-22, 11}}), rgb(0xd8432a), 1.6);
    sign(c, text.empty() ? "酒" : text, 0, 11, 26, palette::brightGold);
}

void crystal(Canvas& c, Colour colour, int style) {
    c.glow(Path().ellipse(0, 6, 32, 34), colour.with(0.8), 10, 1.3);
    auto prism = [&](double x, double h, double w, double lean, Colour tone) {
        Path whole = Path().polygon({{x - w, 38},
                                     {x - w + lean, 38 - h + w * 1.3},
                                     {x + lean * 1.2, 38 - h},
                                     {x + w + lean, 38 - h + w * 1.1},
                                     {x + w, 38},
                                     {x, 43}});
        c.stroke(whole, palette::ink, 4.6);
        c.fill(whole, tone);
        c.fill(Path().polygon({{x - w, 38},
                               {x - w + lean, 38 - h + w * 1.3},
                               {x + lean * 1.2, 38 - h},
                               {x + lean * 0.9, 38 - h + w * 1.8},
                               {x, 43}}),
               tone.lighter(0.5));
        c.fill(
            Path().polygon(
                {{x + w, 38}, {x + w + lean, 38 - h + w * 1.1}, {x + lean * 0.9, 38 - h + w * 1.8}, {x, 43}}),
            tone.darker(0.4));
        mark(c, Path().moveTo(x + lean * 1.2, 38 - h).lineTo(x + lean * 0.9, 38 - h + w * 1.8).lineTo(x, 43),
             palette::white.with(0.6), 1.3);
    };
    if (style == 0) {
        prism(-22, 44, 10, -8, colour), prism(23, 50, 10, 8, colour), prism(0, 82, 15, 2, colour);
    } else {
        form(c,
             Path()
                 .moveTo(-40, 14)
                 .curveTo(-44, -22, -14, -42, 10, -38)
                 .curveTo(40, -32, 48, 4, 34, 26)
                 .curveTo(18, 46, -32, 44, -40, 14)
                 .close(),
             colour);
        c.fill(Path().brush({{-26, -6}, {-14, -24}, {6, -29}}, {2, 8, 2}), palette::white.with(0.6));
        c.stroke(Path().star(4, 8, 18, 7, 4), colour.lighter(0.7), 2.2);
    }
    kit::sparkle(c, 18, -24, 14, palette::white);
}

void rawStone(Canvas& c, Colour colour, const std::string& text) {
    // As it came out of the rock: a dull rind, and where it broke open it shines.
    const Point rim[] = {{-26, -33}, {5, -44}, {36, -31}, {46, 4}, {34, 33}, {2, 42}, {-36, 37}, {-46, 2}};
    const Point gap[] = {{-13, -24}, {12, -27}, {28, -13}, {25, 12}, {13, 26}, {-12, 23}, {-28, 20}, {-25, -9}};
    const Colour rind = rgb(0x6a6058).mix(colour, 0.16);
    Path rock = Path().polygon({std::begin(rim), std::end(rim)}),
         face = Path().polygon({std::begin(gap), std::end(gap)});
    c.glow(rock, colour.with(0.7), 7, 1.2);
    c.stroke(rock, palette::ink, 5);
    constexpr double Light[] = {0.4, 0.25, 0, -0.25, -0.5, -0.45, -0.15, 0.25};
    for (int i = 0; i < 8; i++)
        c.fill(Path().polygon({rim[i], rim[(i + 1) % 8], gap[(i + 1) % 8], gap[i]}),
               Light[i] > 0 ? rind.lighter(Light[i]) : rind.darker(-Light[i]));
    c.fill(face,
           Paint::radial({-5, -6}, 38, {{0, colour.lighter(0.6)}, {0.5, colour}, {1, colour.darker(0.45)}}));
    c.innerShadow(face, 4, 2, palette::black.with(0.7));
    c.stroke(face, rind.darker(0.65), 1.8);
    if (text.empty()) {
        for (auto [x, y, r] : {std::array{-8.0, -8.0, 9.0}, {11.0, 6.0, 7.0}, {-7.0, 15.0, 5.0}})
            kit::sparkle(c, x, y, r, palette::white);
        return;
    }
    c.stroke(Path::text(text, 34), colour.darker(0.8), 5);
    sign(c, text, 0, 0, 34, rgb(0xfffbe8));
}

void ore(Canvas& c, Colour colour, int style) {
    Random random{uint64_t(style) + 11};
    auto rock = [&](double x, double y, double r) {
        std::vector<Point> p;
        int n = 8;
        for (int i = 0; i < n; i++) {
            double a = i * 2 * Pi / n, q = r * random.range(0.82, 1.1);
            p.push_back({x + q * std::cos(a), y + q * 0.82 * std::sin(a)});
        }
        Path outline = Path().polygon(p);
        c.stroke(outline, palette::ink, 4.6);
        c.fill(outline, colour.darker(0.45));
        Point top{x - r * 0.12, y - r * 0.2};
        for (int i = 0; i < n; i++) {
            double light = 0.5 - 0.5 * std::sin(i * 2 * Pi / n + 0.9);
            Colour tone = colour.darker(0.5).mix(colour.lighter(0.45), light);
            c.fill(Path().polygon({top, p[i], p[(i + 1) % n]}), tone);
        }
        for (int i = 0; i < 4; i++) {
            double dy = random.range(-0.5, 0.4) * r, dx = random.range(-0.5, 0.5) * r;
            kit::sparkle(c, x + dx, y + dy, r * 0.2, colour.lighter(0.8));
        }
    };
    rock(-20, 18, 24), rock(22, 20, 22), rock(2, -10, 29);
}

void bar(Canvas& c, Colour colour) {
    auto one = [&](double x, double y) {
        c.push();
        c.move(x, y);
        metal(c, Path().polygon({{-30, 12}, {-22, -8}, {22, -8}, {30, 12}, {26, 20}, {-26, 20}}), colour);
        c.fill(Path().polygon({{-21, -7}, {21, -7}, {17, -1}, {-17, -1}}), colour.lighter(0.6));
        c.stroke(Path().roundRect(-13, 3, 26, 10, 2), colour.darker(0.5), 1.8);
        c.pop();
    };
    one(-19, 20), one(20, 20), one(0, -8);
}

void sheet(Canvas& c, Colour colour, const std::string& text) {
    c.push();
    c.turn(-9);
    form(c, Path().roundRect(-31, -45, 62, 90, 2), colour);
    c.stroke(Path().rect(-25, -39, 50, 78), colour.darker(0.55), 1.8);
    c.stroke(Path().rect(-22, -36, 44, 72), colour.darker(0.4), 0.8);
    bool one = text.size() <= 3;
    if (!text.empty())
        c.fill((one ? Path::text(text, 30) : Path::textDown(text, 22, 1)).moved(0, -9), colour.darker(0.8));
    kit::seal(c, 8, 24, 19, "印");
    c.pop();
}

void tablet(Canvas& c, Colour colour, const std::string& text) {
    mark(c, Path().moveTo(0, -34).curveTo(-9, -46, -4, -50, 0, -50).curveTo(4, -50, 9, -46, 0, -34),
         rgb(0xc23b2a), 3);
    Path plate = Path()
                     .moveTo(-14, -38)
                     .lineTo(14, -38)
                     .curveTo(18, -28, 28, -26, 29, -18)
                     .lineTo(27, 34)
                     .curveTo(16, 38, 12, 46, 0, 48)
                     .curveTo(-12, 46, -16, 38, -27, 34)
                     .lineTo(-29, -18)
                     .curveTo(-28, -26, -18, -28, -14, -38)
                     .close();
    metal(c, plate, colour);
    c.stroke(plate.scaled(0.8, 0.84).moved(0, 1), colour.darker(0.6), 2);
    sign(c, text.empty() ? "令" : text, 0.9, 7.2, 34, colour.lighter(0.7));
    sign(c, text.empty() ? "令" : text, 0, 6, 34, colour.darker(0.8));
    c.fill(Path().circle(0, -31, 3), palette::ink);
}

void lantern(Canvas& c, Colour colour) {
    c.glow(Path().ellipse(0, -2, 32, 28), rgb(0xffb04a), 12, 1.6);
    form(c, Path().ellipse(0, -2, 36, 30), colour);
    for (double w : {10.0, 23.0}) mark(c, Path().ellipse(0, -2, w, 29), palette::gold.with(0.8), 1.8);
    c.fill(Path().ellipse(0, 0, 16, 17),
           Paint::radial({0, 0}, 17, {{0, rgb(0xfff2b0).with(0.9)}, {1, rgb(0xffc050).with(0)}}));
    metal(c, Path().roundRect(-15, -38, 30, 9, 3).roundRect(-15, 24, 30, 9, 3), palette::gold, 1.8);
    mark(c, Path().moveTo(0, -38).lineTo(0, -49), palette::gold, 2.6);
    for (int i = -2; i <= 2; i++) mark(c, Path().moveTo(i * 3.0, 33).lineTo(i * 4.0, 48), rgb(0xd8432a), 2.4);
}

void drum(Canvas& c, bool silent) {
    form(c,
         Path()
             .moveTo(-34, -20)
             .curveTo(-46, -4, -46, 16, -34, 32)
             .curveTo(-14, 44, 14, 44, 34, 32)
             .curveTo(46, 16, 46, -4, 34, -20)
             .close(),
         rgb(0xb5301f));
    for (int i = -3; i <= 3; i++)
        gem(c, i * 11.0, 31 - i * i * 0.7, 2.4, palette::gold),
            gem(c, i * 11.6, -5 + (9 - i * i) * 0.75, 2.4, palette::gold);
    form(c, Path().ellipse(0, -20, 36, 14), Cream);
    c.stroke(Path().ellipse(0, -20, 24, 8.5), rgb(0xb5301f).with(0.7), 2.2);
    for (int s : {-1, 1}) {
        form(c, Path().brush({{s * 40.0, -46}, {s * 12.0, -26}}, {5, 4}), rgb(0x8b5a2a), 1.6);
        gem(c, s * 10.0, -25, 5, rgb(0xd8432a));
    }
    if (silent) {
        c.stroke(Path().moveTo(-38, -38).lineTo(38, 40), palette::ink, 13);
        c.stroke(Path().moveTo(-38, -38).lineTo(38, 40), rgb(0xe0452c), 8);
    }
}

void bell(Canvas& c) {
    metal(c,
          Path()
              .moveTo(-10, -36)
              .curveTo(-34, -30, -30, 10, -40, 32)
              .lineTo(40, 32)
              .curveTo(30, 10, 34, -30, 10, -36)
              .close(),
          rgb(0xd69a3c));
    c.stroke(Path().circle(0, -40, 7), palette::ink, 7);
    c.stroke(Path().circle(0, -40, 7), palette::gold, 4);
    mark(c, Path().moveTo(-30, 4).lineTo(30, 4).moveTo(-33, 14).lineTo(33, 14), palette::ink.with(0.5), 1.8);
    gem(c, 0, 38, 7, rgb(0x8a5320));
}

void anvil(Canvas& c) {
    metal(c,
          Path()
              .moveTo(-46, -6)
              .lineTo(-18, -6)
              .lineTo(-18, -14)
              .lineTo(36, -14)
              .lineTo(36, 0)
              .curveTo(20, 4, 14, 12, 14, 22)
              .lineTo(26, 34)
              .lineTo(26, 42)
              .lineTo(-26, 42)
              .lineTo(-26, 34)
              .lineTo(-12, 22)
              .curveTo(-12, 10, -30, 8, -46, -6)
              .close(),
          rgb(0x7d8791));
    c.push();
    c.move(8, -22);
    c.turn(-48);
    form(c, Path().roundRect(-3, -4, 6, 42, 2).moved(0, -38), rgb(0x7a4422), 1.8);
    metal(c, Path().roundRect(-14, -12, 28, 15, 3), rgb(0xc4ccd2), 2);
    c.pop();
    kit::sparkle(c, 4, -18, 20, rgb(0xffc24a));
}

void clock(Canvas& c) {
    // A sundial: twelve double hours, a needle and its shadow.
    metal(c, Path().star(0, 0, 47, 43, 12), palette::gold, 2.8);
    form(c, Path().circle(0, 0, 35), Cream, 1.8);
    for (int i = 0; i < 12; i++)
        mark(c, Path().moveTo(0, -31).lineTo(0, i % 3 ? -26 : -21).turned(i * 30.0), palette::ink,
             i % 3 ? 2.4 : 4.6);
    c.fill(Path().polygon({{-4, 3}, {26, 12}, {3, -5}}), palette::ink.with(0.75));
    form(c, Path().polygon({{-7, 4}, {6, 4}, {2, -27}}), rgb(0xb5301f), 1.6);
    gem(c, 0, 3, 5, palette::gold);
}

void dice(Canvas& c) {
    c.push();
    c.turn(-6);
    Path top = Path().polygon({{0, -45}, {42, -24}, {0, -2}, {-42, -24}}),
         left = Path().polygon({{-42, -24}, {0, -2}, {0, 46}, {-38, 24}}),
         right = Path().polygon({{42, -24}, {0, -2}, {0, 46}, {38, 24}});
    for (auto& p : {top, left, right}) c.stroke(p, palette::ink, 6);
    c.fill(top, rgb(0xfff7e4)), c.fill(left, rgb(0xe8d6b2)), c.fill(right, rgb(0xc9b084));
    c.fill(Path().ellipse(0, -24, 9, 5), rgb(0xd0311f));
    for (auto& [x, y] : {Point{-29, 0}, Point{-20, 13}, Point{-11, 26}})
        c.fill(Path().ellipse(x, y, 4, 5.6), palette::ink);
    for (auto& [x, y] : {Point{11, 8}, Point{29, -2}, Point{11, 30}, Point{29, 20}})
        c.fill(Path().ellipse(x, y, 4, 5.6), rgb(0xd0311f));
    c.pop();
}

void padlock(Canvas& c, Colour colour) {
    Path bow = Path().moveTo(-20, -4).lineTo(-20, -20).curveTo(-20, -48, 20, -48, 20, -20).lineTo(20, -4);
    c.stroke(bow, palette::ink, 15);
    c.stroke(bow, colour.darker(0.25), 10);
    c.stroke(bow.moved(-1.4, -1), colour.lighter(0.5), 3.4);
    metal(c, Path().roundRect(-34, -8, 68, 52, 9), colour);
    c.stroke(Path().roundRect(-28, -2, 56, 40, 6), colour.darker(0.55), 2);
    c.fill(Path().circle(0, 13, 7), palette::ink);
    c.fill(Path().polygon({{-3.4, 15}, {3.4, 15}, {6, 31}, {-6, 31}}), palette::ink);
}

void door(Canvas& c) {
    form(c, Path().roundRect(-36, -46, 72, 92, 4), rgb(0x6b2e1c));
    c.fill(Path().rect(-28, -38, 56, 84), Paint::vertical(-38, 46, rgb(0xffe9a8), rgb(0xe09a3c)));
    form(c, Path().polygon({{-28, -38}, {2, -28}, {2, 48}, {-28, 46}}), rgb(0xb5301f), 1.8);
    for (int r = 0; r < 5; r++)
        for (int i = 0; i < 2; i++) gem(c, -21 + i * 10.0, -24 + r * 14.0 + i * 2.5, 2.6, palette::gold);
    Path arrow = Path().polygon({{8, -4}, {22, -4}, {22, -15}, {44, 3}, {22, 21}, {22, 10}, {8, 10}});
    form(c, arrow, rgb(0x3f9a58), 2.6);
}

void thumb(Canvas& c) {
    form(c,
         Path()
             .moveTo(-12, -2)
             .curveTo(-2, -14, -2, -30, 2, -42)
             .curveTo(8, -50, 20, -44, 17, -30)
             .curveTo(16, -20, 14, -14, 13, -10)
             .lineTo(34, -10)
             .curveTo(46, -8, 44, 4, 37, 6)
             .curveTo(44, 10, 41, 20, 34, 21)
             .curveTo(38, 27, 34, 34, 28, 34)
             .curveTo(29, 42, 22, 44, 16, 44)
             .lineTo(-2, 44)
             .curveTo(-8, 42, -10, 40, -12, 38)
             .close(),
         palette::flesh);
    mark(c, Path().moveTo(16, 6).lineTo(36, 6).moveTo(16, 21).lineTo(34, 21).moveTo(15, 34).lineTo(28, 34),
         rgb(0x8a5a30), 2);
    form(c, Path().roundRect(-40, -8, 26, 54, 4), rgb(0xb5301f));
    metal(c, Path().rect(-19, -8, 6, 54), palette::gold, 1.6);
}

void magnifier(Canvas& c) {
    c.stroke(Path().moveTo(14, 14).lineTo(38, 38), palette::ink, 18);
    c.stroke(Path().moveTo(14, 14).lineTo(38, 38), rgb(0x9b4a24), 11);
    c.fill(Path().circle(-9, -9, 29), Paint::radial({-18, -18}, 46, {{0, rgb(0xf4fbff)}, {1, rgb(0x6fa7c4)}}));
    c.stroke(Path().circle(-9, -9, 29), palette::ink, 13);
    c.stroke(Path().circle(-9, -9, 29), palette::gold, 7.5);
}

void crown(Canvas& c, Colour colour) {
    // Worn round the tied hair: a flame between two curled clouds, a long pin, silk cords.
    for (int side : {-1, 1}) {
        form(c, Path().brush({{side * 31.0, 26}, {side * 39.0, 36}, {side * 36.0, 50}}, {4, 5, 9}),
             palette::vermilion, 1.8);
        metal(c,
              Path()
                  .moveTo(0, 24)
                  .lineTo(33, 24)
                  .curveTo(40, 8, 50, 0, 45, -15)
                  .curveTo(40, -28, 22, -24, 26, -8)
                  .curveTo(20, -24, 8, -22, 0, -20)
                  .close()
                  .scaled(side, 1),
              palette::gold);
        mark(c, Path().spline({{17, 2}, {26, 6}, {36, 0}, {39, -10}, {33, -15}, {30, -9}}).scaled(side, 1),
             palette::darkGold, 2.2);
    }
    metal(c, Path().roundRect(-46, 8, 92, 6, 3), palette::gold.lighter(0.1), 1.8);
    for (int side : {-1, 1}) gem(c, side * 46.0, 11, 4.5, colour);
    metal(c,
          Path()
              .moveTo(0, 26)
              .curveTo(-25, 21, -22, -8, -10, -16)
              .curveTo(-11, -30, -3, -34, 0, -48)
              .curveTo(3, -34, 11, -30, 10, -16)
              .curveTo(22, -8, 25, 21, 0, 26)
              .close(),
          palette::gold.lighter(0.1));
    gem(c, 0, 2, 9, colour);
    gem(c, 0, -20, 4, rgb(0x4fae86));
    metal(c, Path().brush({{-35, 26}, {-14, 33}, {14, 33}, {35, 26}}, {10, 12, 12, 10}), palette::gold, 2.2);
    for (int i = -2; i <= 2; i++) gem(c, i * 13.0, 33 - i * i * 0.9, 2.6, i % 2 ? rgb(0x4fae86) : colour);
}

void stamp(Canvas& c, Colour colour) {
    // A crouching beast for a knob.
    form(c,
         Path()
             .moveTo(-24, -2)
             .curveTo(-30, -24, -16, -36, -4, -30)
             .curveTo(2, -46, 22, -44, 24, -28)
             .curveTo(32, -22, 26, -12, 22, -2)
             .close(),
         colour.lighter(0.1));
    c.fill(Path().circle(14, -29, 2.8), palette::ink);
    mark(c,
         Path()
             .moveTo(-14, -4)
             .curveTo(-16, -16, -8, -20, -4, -10)
             .moveTo(-22, -16)
             .curveTo(-36, -24, -34, -36, -26, -36),
         colour.darker(0.6), 3);
    form(c, Path().polygon({{-38, -2}, {30, -2}, {40, 10}, {-28, 10}}).moved(-1, 0), colour.lighter(0.25));
    form(c, Path().rect(-34, 6, 68, 32), colour);
    mark(c, Path().moveTo(-34, 16).lineTo(34, 16), palette::gold, 2.6);
    form(c, Path().rect(-34, 38, 68, 8), palette::vermilion);
}

void arena(Canvas& c, Colour colour) {
    form(c, Path().polygon({{-46, 18}, {-26, 0}, {26, 0}, {46, 18}, {46, 34}, {-46, 34}}), colour);
    c.fill(Path().polygon({{-40, 17}, {-24, 3}, {24, 3}, {40, 17}}), colour.lighter(0.45));
    for (int s : {-1, 1}) {
        c.push();
        c.move(0, -14);
        c.turn(s * 42.0);
        c.scale(0.68, 0.68);
        weapons::sword(c, s + 3, rgb(0xc23b2a));
        c.pop();
    }
}

void tower(Canvas& c, Colour colour) {
    kit::house(c, 0, 46, 78, 80, 4, colour);
}

void tent(Canvas& c, Colour colour) {
    form(c,
         Path()
             .moveTo(0, -34)
             .curveTo(12, -10, 30, 0, 46, 8)
             .lineTo(40, 40)
             .lineTo(-40, 40)
             .lineTo(-46, 8)
             .curveTo(-30, 0, -12, -10, 0, -34)
             .close(),
         colour);
    for (double x : {-22.0, 22.0})
        mark(c, Path().moveTo(0, -32).curveTo(x * 0.3, -6, x, 4, x * 1.1, 40), colour.darker(0.5), 2);
    form(c, Path().moveTo(0, -2).lineTo(13, 40).lineTo(-13, 40).close(), rgb(0x2a1410), 1.8);
    c.stroke(Path().moveTo(-45, 9).curveTo(-24, 16, 24, 16, 45, 9), palette::gold, 3.4);
    mark(c, Path().moveTo(0, -34).lineTo(0, -50), rgb(0x7a2c1c), 3);
    form(c, Path().polygon({{1, -50}, {22, -44}, {1, -37}}), rgb(0xd8432a), 1.6);
}

void moneyTree(Canvas& c) {
    for (int s : {-1, 1})
        form(c,
             Path().brush({{0, 16.0 - s * 6}, {s * 14.0, 6.0 - s * 5}, {s * 28.0, -11.0 - s * 2}}, {6, 4.5, 2}),
             rgb(0x8a5524), 1.8);
    form(c, Path().brush({{0, 42}, {-7, 22}, {5, 4}, {-1, -34}}, {14, 10, 8, 5}), rgb(0x8a5524));
    // Leaves like clouds, coins on red threads below them.
    auto leaves = [&](double x, double y, double w) {
        form(c,
             Path()
                 .spline({{-w, 5},
                          {-w * 0.9, -5},
                          {-w * 0.45, -7},
                          {0, -15},
                          {w * 0.45, -8},
                          {w * 0.9, -6},
                          {w, 5},
                          {0, 8}},
                         true)
                 .moved(x, y),
             rgb(0x4f9a5c), 2);
        mark(c, Path().spline({{-w * 0.5, 0}, {0, -7}, {w * 0.5, -1}}).moved(x, y), rgb(0xd8e88a), 1.8);
    };
    leaves(0, -33, 24);
    leaves(-29, -10, 19);
    leaves(29, -14, 19);
    const Point places[] = {{-40, 8}, {-22, 12}, {39, 5}, {21, 9}, {-12, -13}, {12, -14}};
    for (auto& [x, y] : places) {
        mark(c, Path().moveTo(x, y - 14).lineTo(x, y - 6), palette::vermilion, 1.8);
        metal(c, Path().circle(x, y, 8.6), rgb(0xf2c14e), 2);
        c.fill(Path().rect(x - 2.4, y - 2.4, 4.8, 4.8), palette::ink);
    }
    form(c,
         Path()
             .moveTo(-26, 35)
             .lineTo(26, 35)
             .curveTo(25, 44, 20, 48, 15, 50)
             .lineTo(-15, 50)
             .curveTo(-20, 48, -25, 44, -26, 35)
             .close(),
         rgb(0x2f6f8f), 2);
    metal(c, Path().roundRect(-29, 32, 58, 6, 3), palette::gold, 1.6);
}

void furnace(Canvas& c) {
    // An alchemist's: a ribbed belly with trigrams on three feet, a lid like a tower with a gourd on top.
    for (double x : {-22.0, 22.0})
        form(c, Path().brush({{x, 26}, {x * 1.35, 38}, {x * 1.2, 50}}, {11, 8, 9}), rgb(0x8a5a2a), 2);
    for (int s : {-1, 1}) {
        Path handle = Path().spline({{s * 31.0, -6}, {s * 43.0, -14}, {s * 46.0, -2}, {s * 38.0, 10}});
        c.stroke(handle, palette::ink, 9);
        c.stroke(handle, Paint::metal(-14, 10, palette::gold), 5);
    }
    metal(c,
          Path()
              .moveTo(-31, -11)
              .curveTo(-46, 6, -38, 34, -16, 35)
              .lineTo(16, 35)
              .curveTo(38, 34, 46, 6, 31, -11)
              .close(),
          rgb(0xb8783a));
    form(c, Path().moveTo(-12, 24).curveTo(-14, 0, 14, 0, 12, 24).close(), rgb(0x2a100a), 2);
    kit::flame(c, 0, 24, 17, 21, 3);
    for (int s : {-1, 1})
        for (int i = 0; i < 3; i++) {
            double x = s * 24.0, y = 4 + i * 6.0;
            if (i == 1)
                mark(c, Path().moveTo(x - 6, y).lineTo(x - 3, y).moveTo(x + 3, y).lineTo(x + 6, y),
                     palette::brightGold, 2.8);
            else
                mark(c, Path().moveTo(x - 6, y).lineTo(x + 6, y), palette::brightGold, 2.8);
        }
    metal(c, Path().roundRect(-36, -16, 72, 8, 3), palette::gold, 2);
    metal(c,
          Path()
              .moveTo(-30, -16)
              .curveTo(-22, -22, -16, -28, -13, -33)
              .lineTo(13, -33)
              .curveTo(16, -28, 22, -22, 30, -16)
              .close(),
          rgb(0xb8783a), 2);
    for (double x : {-12.0, 0.0, 12.0}) c.fill(Path().circle(x, -21.5, 2.4), palette::ink);
    metal(c, Path().circle(0, -36, 6.5), palette::gold, 1.8);
    metal(c, Path().circle(0, -45, 4), palette::gold, 1.8);
}

void bowl(Canvas& c) {
    for (int i = 0; i < 7; i++) {
        c.push();
        c.move(-27 + i * 9.0, -10 - (i % 2) * 9.0 - (i == 3 ? 8 : 0));
        c.scale(0.26, 0.26);
        diamond(c);
        c.pop();
    }
    metal(c,
          Path()
              .moveTo(-46, -6)
              .curveTo(-42, 30, -22, 38, 0, 38)
              .curveTo(22, 38, 42, 30, 46, -6)
              .curveTo(20, 4, -20, 4, -46, -6)
              .close(),
          rgb(0xc9902f));
    c.fill(Path::text("宝", 24).moved(0, 18), rgb(0x7a2413));
    metal(c, Path().roundRect(-20, 37, 40, 9, 3), rgb(0xb87a34), 2);
}

void cauldron(Canvas& c, Colour colour) {
    for (int s : {-1, 1}) {
        form(c, Path().brush({{s * 22.0, 20}, {s * 26.0, 47}}, {11, 7}), colour.darker(0.2));
        c.stroke(Path().roundRect(s * 27.0 - 7, -44, 14, 22, 3), palette::ink, 9);
        c.stroke(Path().roundRect(s * 27.0 - 7, -44, 14, 22, 3), colour, 5);
    }
    metal(c, Path().moveTo(-42, -20).curveTo(-44, 22, -26, 30, 0, 30).curveTo(26, 30, 44, 22, 42, -20).close(),
          colour);
    metal(c, Path().roundRect(-46, -26, 92, 10, 3), colour.lighter(0.15));
    c.stroke(Path()
                 .moveTo(-16, 0)
                 .lineTo(-16, 12)
                 .lineTo(-6, 12)
                 .lineTo(-6, 4)
                 .moveTo(16, 0)
                 .lineTo(16, 12)
                 .lineTo(6, 12)
                 .lineTo(6, 4)
                 .moveTo(-28, -6)
                 .lineTo(28, -6),
             colour.darker(0.65), 2.8);
}

void taiji(Canvas& c, double turn) {
    c.push();
    c.turn(turn);
    c.stroke(Path().circle(0, 0, 44), palette::ink, 6);
    c.fill(Path().circle(0, 0, 44), rgb(0xf4e8cc));
    c.fill(Path()
               .moveTo(0, -44)
               .curveTo(58.5, -44, 58.5, 44, 0, 44)
               .curveTo(-29, 44, -29, 0, 0, 0)
               .curveTo(29, 0, 29, -44, 0, -44)
               .close(),
           rgb(0x2a1814));
    c.fill(Path().circle(0, -22, 6.5), rgb(0x2a1814));
    c.fill(Path().circle(0, 22, 6.5), rgb(0xf4e8cc));
    c.stroke(Path().circle(0, 0, 44), palette::gold, 3.6);
    c.pop();
}

void trigrams(Canvas& c) {
    form(c, Path().star(0, 0, 50, 46, 8, 22.5), rgb(0x6b2e1c));
    const int lines[8] = {7, 6, 5, 4, 0, 1, 2, 3};
    for (int i = 0; i < 8; i++)
        for (int k = 0; k < 3; k++) {
            Path line = lines[i] >> k & 1
                            ? Path().rect(-11, -45 + k * 6.0, 22, 3.6)
                            : Path().rect(-11, -45 + k * 6.0, 9, 3.6).rect(2, -45 + k * 6.0, 9, 3.6);
            c.fill(line.turned(-i * 45.0), palette::brightGold);
        }
    c.push();
    c.scale(0.5, 0.5);
    taiji(c);
    c.pop();
}

void lotus(Canvas& c, Colour colour) {
    form(c, Path().ellipse(0, 34, 46, 11), rgb(0x3f7f56));
    for (int i = 0; i < 7; i++) {
        // The outer petals first, left and right in turn.
        double angle = (3 - i / 2.0) * (i % 2 ? -24 : 24);
        form(c,
             Path()
                 .moveTo(0, 0)
                 .curveTo(-17, -24, -10, -52, 0, -62)
                 .curveTo(10, -52, 17, -24, 0, 0)
                 .close()
                 .turned(angle)
                 .moved(0, 30),
             colour.lighter(0.1 * (i % 3)), 1.9);
    }
    gem(c, 0, 20, 7, rgb(0xf4c84e));
}

void root(Canvas& c) {
    Colour skin = rgb(0xe2b878);
    for (int s : {-1, 1}) {
        form(c, Path().brush({{s * 6.0, 6}, {s * 18.0, 26}, {s * 14.0, 48}}, {15, 9, 2}), skin);
        form(c, Path().brush({{s * 9.0, -10}, {s * 28.0, 0}, {s * 42.0, 16}}, {10, 6, 1}), skin);
    }
    form(c, Path().moveTo(-7, -28).curveTo(-22, -20, -20, 12, 0, 16).curveTo(20, 12, 22, -20, 7, -28).close(),
         skin);
    for (double y : {-16.0, -7.0, 3.0})
        mark(c, Path().moveTo(-9, y).curveTo(-3, y + 2, 3, y + 2, 8, y), rgb(0x8a5a2a), 1.6);
    for (int i = -2; i <= 2; i++)
        form(c,
             Path()
                 .moveTo(0, 0)
                 .curveTo(-8, -9, -5, -18, 0, -22)
                 .curveTo(5, -18, 8, -9, 0, 0)
                 .close()
                 .turned(i * 38.0)
                 .moved(0, -28),
             rgb(0x4f9a4a), 1.7);
    for (int i = -1; i <= 1; i++) gem(c, i * 6.0, -31 - (i ? 0 : 4), 3.6, rgb(0xd8332a));
}

void waves(Canvas& c) {
    for (int i = 0; i < 2; i++) {
        double y = 24 + i * 12;
        form(c,
             Path()
                 .moveTo(-48, y)
                 .curveTo(-40, y - 10, -28, y - 10, -22, y)
                 .curveTo(-14, y - 10, -2, y - 10, 4, y)
                 .curveTo(12, y - 10, 24, y - 10, 30, y)
                 .curveTo(36, y - 8, 44, y - 8, 48, y)
                 .lineTo(44, 46)
                 .lineTo(-44, 46)
                 .close(),
             i ? rgb(0x2f6f9f) : rgb(0x5fa8cc), 2);
    }
}

void bottle(Canvas& c) {
    c.push();
    c.move(3, -8);
    c.turn(22);
    // Celadon, with a slip of paper at its neck.
    form(c,
         Path()
             .moveTo(-6, -36)
             .curveTo(-5, -26, -8, -20, -14, -14)
             .curveTo(-32, 2, -28, 32, -12, 36)
             .lineTo(12, 36)
             .curveTo(28, 32, 32, 2, 14, -14)
             .curveTo(8, -20, 5, -26, 6, -36)
             .close(),
         rgb(0x7fc4a8));
    c.stroke(Path().spline({{-14, 12}, {-6, 16}, {2, 10}, {-1, 3}, {-7, 6}}), rgb(0x2f6f8a), 2.4);
    c.stroke(Path().spline({{16, 2}, {9, 0}, {7, 7}, {13, 10}}), rgb(0x2f6f8a), 2);
    c.fill(Path().brush({{-16, -4}, {-21, 10}, {-17, 24}}, {1, 5, 1}), palette::white.with(0.65));
    metal(c, Path().roundRect(-10, -39, 20, 6, 3), palette::gold, 1.8);
    form(c, Path().moveTo(-8, -39).curveTo(-13, -50, 13, -50, 8, -39).close(), palette::vermilion, 2);
    form(c, Path().moveTo(5, -22).lineTo(20, -27).lineTo(25, -2).lineTo(12, 1).close(), Cream, 1.6);
    mark(c, Path().moveTo(12, -19).lineTo(15, -5).moveTo(17, -21).lineTo(19, -11), rgb(0xa8261a), 2);
    c.pop();
    waves(c);
}

void ring(Canvas& c, Colour colour) {
    // A thumb ring of jade between bands of gold, seen a little from above.
    Path outer = Path()
                     .moveTo(-36, -16)
                     .curveTo(-36, -44, 36, -44, 36, -16)
                     .lineTo(34, 24)
                     .curveTo(32, 46, -32, 46, -34, 24)
                     .close();
    form(c, outer, colour);
    c.push();
    c.clip(outer);
    for (double y : {-2.0, 30.0})
        c.stroke(Path().moveTo(-37, y - 12).curveTo(-30, y + 12, 30, y + 12, 37, y - 12),
                 Paint::metal(y - 12, y + 12, palette::gold), 7);
    mark(c, Path().brush({{-18, 20}, {-6, 22}, {2, 16}, {-4, 12}, {-8, 16}}, {1, 3, 3, 2, 1}).moved(4, 2),
         palette::brightGold, 1.6);
    c.pop();
    metal(c, Path().ellipse(0, -17, 36, 20), palette::gold, 1.8);
    c.fill(Path().ellipse(0, -16, 27, 13), Paint::vertical(-29, -3, palette::ink, colour.darker(0.45)));
}

void mask(Canvas& c, bool smiling) {
    // A child's face from the theatre, its hair in two knots.
    const Colour hair = rgb(0x2c2129), skin = smiling ? rgb(0xfbe0b8) : rgb(0xe4dfd0);
    for (int s : {-1, 1}) {
        form(c, Path().circle(s * 27.0, -34, 12), hair);
        form(c, Path().brush({{s * 20.0, -27}, {s * 29.0, -23}, {s * 36.0, -27}}, {4, 5, 4}),
             palette::vermilion, 1.6);
        form(c, Path().ellipse(s * 39.0, 8, 6, 9), skin, 2);
    }
    Path face = Path()
                    .moveTo(0, -36)
                    .curveTo(32, -36, 41, -10, 38, 10)
                    .curveTo(34, 34, 16, 45, 0, 45)
                    .curveTo(-16, 45, -34, 34, -38, 10)
                    .curveTo(-41, -10, -32, -36, 0, -36)
                    .close();
    form(c, face, skin);
    c.push();
    c.clip(face);
    form(c,
         Path()
             .moveTo(-45, -2)
             .curveTo(-30, -6, -16, -16, 0, -25)
             .curveTo(16, -16, 30, -6, 45, -2)
             .lineTo(45, -45)
             .lineTo(-45, -45)
             .close(),
         hair, 1);
    for (int s : {-1, 1})
        c.fill(Path().circle(s * 25.0, 17, 12),
               Paint::radial({s * 25.0, 17}, 12,
                             {{0, rgb(0xe8392c).with(smiling ? 0.85 : 0.4)}, {1, rgb(0xe8392c).with(0)}}));
    c.pop();
    gem(c, 0, -10, 3.6, rgb(0xd8332a));
    for (int s : {-1, 1}) {
        if (smiling)
            mark(c, Path().brush({{s * 7.0, 8}, {s * 16.0, -1}, {s * 26.0, 8}}, {2, 5, 2}), palette::ink, 1.6);
        else {
            c.fill(Path().ellipse(s * 16.0, 6, 5, 6), palette::ink);
            c.fill(Path().circle(s * 16.0 + 1.6, 3.6, 1.7), palette::white);
            mark(c, Path().moveTo(s * 9.0, -6).lineTo(s * 24.0, -1), palette::ink, 3.6);
        }
    }
    if (smiling) {
        form(c, Path().moveTo(-14, 20).curveTo(-6, 23, 6, 23, 14, 20).curveTo(12, 38, -12, 38, -14, 20).close(),
             rgb(0xa81f1c), 1.8);
        return;
    }
    mark(c, Path().spline({{-12, 29}, {-6, 25}, {0, 29}, {6, 25}, {12, 29}}), palette::ink, 3.8);
    form(c, Path().moveTo(36, -30).curveTo(46, -15, 45, -6, 36, -6).curveTo(27, -6, 26, -15, 36, -30).close(),
         rgb(0x5fb4e0), 2);
}

void dummy(Canvas& c) {
    const Colour wood = rgb(0xb98a50), dark = rgb(0x8a5a30);
    auto arm = [&](double x, double y, double turn) {
        c.push();
        c.move(x, y);
        c.turn(turn);
        form(c, Path().moveTo(0, -5).lineTo(26, -3.5).lineTo(26, 3.5).lineTo(0, 5).close(), dark, 2);
        form(c, Path().ellipse(26, 0, 2, 3.6), wood.lighter(0.25), 1.4);
        for (double band : {17.0, 20.0}) mark(c, Path().moveTo(band, -4).lineTo(band, 4), rgb(0xe6cf98), 1.6);
        c.pop();
    };
    arm(13, -16, -14), arm(13, 12, 8), arm(-13, -16, 194), arm(-13, 12, 172);
    form(c, Path().moveTo(-29, 39).lineTo(29, 39).lineTo(35, 47).lineTo(-35, 47).close(), dark.darker(0.2));
    Path trunk =
        Path().moveTo(-15, 42).lineTo(-16, -20).curveTo(-14, -26, 14, -26, 16, -20).lineTo(15, 42).close();
    form(c, trunk, wood);
    c.push();
    c.clip(trunk);
    for (int i = 0; i < 6; i++) // the grain
        mark(c,
             Path().spline({{-13.0 + i * 5, -24}, {-11.0 + i * 4.6, 4.0 + i % 3 * 6}, {-13.0 + i * 5.2, 42}}),
             dark.with(0.6), 1.1);
    for (double y : {-15.0, -11.0, 31.0, 35.0}) // bound with rope
        mark(c, Path().moveTo(-17, y - 1).curveTo(-8, y + 3, 8, y + 3, 17, y - 1), rgb(0xe6cf98), 3);
    c.pop();
    for (double r : {10.0, 5.0}) c.stroke(Path().circle(0, 10, r), rgb(0xc4331f), 2.6);
    c.fill(Path().circle(0, 10, 2), rgb(0xc4331f));
    // A head turned from one piece, with a painted face.
    form(c, Path().ellipse(0, -36, 13.5, 13), wood.lighter(0.1));
    mark(c, Path().spline({{-8, -46}, {0, -49}, {8, -46}}), dark.with(0.7), 1.2);
    for (int s : {-1, 1}) {
        c.fill(Path().brush({{s * 2.0, -35}, {s * 6.0, -38}, {s * 10.0, -39}}, {1.5, 2.6, 0.6}), palette::ink);
        c.fill(Path().ellipse(s * 5.4, -32.5, 2.2, 1.8), palette::ink);
    }
    mark(c, Path().moveTo(-4, -27).lineTo(4, -27), palette::ink, 1.6);
    c.stroke(Path().spline({{-13, -41}, {0, -43}, {13, -41}}), palette::ink, 6);
    c.stroke(Path().spline({{-13, -41}, {0, -43}, {13, -41}}), palette::vermilion, 3.8);
}

void gift(Canvas& c, Colour colour) {
    // A brocade box tied with a silk cord: a knot of good luck above, its tassels before the lid.
    form(c, Path().rect(-37, -6, 74, 50), colour);
    for (int s : {-1, 1})
        for (double y : {12.0, 31.0})
            c.stroke(Path().spline({{9, 3}, {17, 5}, {26, 1}, {23, -5}, {17, -2}}).scaled(s, 1).moved(0, y),
                     palette::gold.with(0.85), 2);
    form(c, Path().roundRect(-42, -22, 84, 18, 3), colour.lighter(0.12));
    mark(c, Path().moveTo(-39, -8).lineTo(39, -8), palette::gold, 2);
    metal(c, Path().rect(-5, -22, 10, 66), palette::gold, 1.8);
    for (int s : {-1, 1}) {
        form(c, Path().brush({{s * 4.0, -24}, {s * 14.0, -12}, {s * 13.0, 10}}, {4, 4, 8}), palette::vermilion,
             1.6);
        for (double y : {-38.0, -24.0}) {
            Path loop = Path().ellipse(s * 19.0, y, 10, 6.5);
            c.stroke(loop, palette::ink, 7.4);
            c.stroke(loop, Paint::metal(y - 8, y + 8, palette::gold), 4);
        }
    }
    Path knot = Path().polygon({{0, -49}, {18, -31}, {0, -13}, {-18, -31}});
    metal(c, knot, palette::gold, 2.2);
    for (int i = -1; i <= 1; i++)
        mark(c, Path().moveTo(i * 4.5 - 8, -39 - i * 4.5).lineTo(i * 4.5 + 8, -23 - i * 4.5), palette::darkGold,
             1.6);
    gem(c, 0, -31, 5, rgb(0xd8332a));
}

void card(Canvas& c, Colour colour, const std::string& text) {
    c.push();
    c.turn(-8);
    metal(c, Path().roundRect(-32, -46, 64, 92, 6), palette::gold);
    form(c, Path().roundRect(-26, -40, 52, 80, 4), colour, 1.6);
    c.stroke(Path().roundRect(-22, -36, 44, 72, 3), palette::gold.with(0.8), 1.4);
    bool one = text.size() <= 3;
    c.fill(one ? Path::text(text, 38) : Path::textDown(text, 27, 1), palette::brightGold);
    c.pop();
}

void medal(Canvas& c, Colour colour, const std::string& text) {
    // A mirror of honour on a knotted cord, with a tassel.
    c.stroke(Path().spline({{-3, -30}, {-11, -42}, {0, -49}, {11, -42}, {3, -30}}), palette::ink, 7);
    c.stroke(Path().spline({{-3, -30}, {-11, -42}, {0, -49}, {11, -42}, {3, -30}}), palette::vermilion, 3.6);
    for (int s : {-1, 1})
        form(c, Path().brush({{s * 5.0, 32}, {s * 12.0, 42}, {s * 11.0, 50}}, {5, 6, 8}), palette::vermilion,
             1.8);
    metal(c, Path().star(0, 3, 37, 33, 12), colour, 2.6);
    c.fill(Path().circle(0, 3, 26),
           Paint::radial({-8, -7}, 38, {{0, colour.lighter(0.4)}, {1, colour.darker(0.35)}}));
    c.stroke(Path().circle(0, 3, 26), colour.darker(0.6), 2);
    sign(c, text, 1, 4.4, 36, colour.lighter(0.75));
    sign(c, text, 0, 3, 36, colour.darker(0.82));
    gem(c, 0, -33, 4.5, rgb(0x4fae86));
}

void star(Canvas& c, Colour colour) {
    Path five = Path().star(0, 3, 48, 21.5, 5);
    c.stroke(five, colour.darker(0.78), 7);
    c.fill(five, Paint::linear({-20, -44}, {16, 44},
                               {{0, colour.lighter(0.7)}, {0.45, colour}, {1, colour.darker(0.35)}}));
    // Each arm has a lit and a shaded half.
    for (int i = 0; i < 5; i++) {
        double a = (i * 72.0 - 90) * Pi / 180, b = a + 36 * Pi / 180;
        c.fill(Path().polygon({{0, 3},
                               {48 * std::cos(a), 3 + 48 * std::sin(a)},
                               {21.5 * std::cos(b), 3 + 21.5 * std::sin(b)}}),
               colour.darker(0.6).with(0.32));
        double d = a - 36 * Pi / 180;
        c.fill(Path().polygon({{0, 3},
                               {48 * std::cos(a), 3 + 48 * std::sin(a)},
                               {21.5 * std::cos(d), 3 + 21.5 * std::sin(d)}}),
               palette::white.with(0.2));
    }
}

void soul(Canvas& c, Colour colour) {
    c.glow(Path().ellipse(0, 8, 28, 32), colour, 12, 1.8);
    Path wisp = Path()
                    .moveTo(2, -48)
                    .curveTo(8, -28, 36, -14, 34, 16)
                    .curveTo(33, 38, 14, 46, 0, 46)
                    .curveTo(-14, 46, -33, 38, -34, 16)
                    .curveTo(-35, -2, -22, -10, -20, -26)
                    .curveTo(-12, -22, -8, -14, -8, -8)
                    .curveTo(2, -20, 4, -34, 2, -48)
                    .close();
    c.stroke(wisp, palette::ink, 4.4);
    c.fill(wisp, Paint::vertical(-48, 46, colour.lighter(0.15), colour.darker(0.25)));
    c.fill(wisp.scaled(0.62, 0.62).moved(0, 15), colour.lighter(0.5));
    c.fill(Path().ellipse(0, 26, 11, 13), colour.lighter(0.88));
}

void bolt(Canvas& c, Colour colour) {
    form(c, Path().polygon({{10, -48}, {-26, 6}, {-3, 6}, {-12, 48}, {28, -12}, {5, -12}, {22, -48}}), colour);
}

void heart(Canvas& c) {
    form(c,
         Path()
             .moveTo(0, 42)
             .curveTo(-58, 4, -44, -40, -20, -38)
             .curveTo(-8, -38, -2, -28, 0, -20)
             .curveTo(2, -28, 8, -38, 20, -38)
             .curveTo(44, -40, 58, 4, 0, 42)
             .close(),
         rgb(0xe0453c));
    c.fill(Path().ellipse(-20, -20, 8, 5).turned(-20), palette::white.with(0.7));
}

void feather(Canvas& c, Colour colour) {
    c.push();
    c.turn(28);
    form(c, Path().moveTo(0, 30).curveTo(-20, 16, -18, -26, 0, -48).curveTo(18, -26, 20, 16, 0, 30).close(),
         colour);
    mark(c, Path().moveTo(0, 48).lineTo(0, -42), colour.darker(0.55), 2.6);
    for (int i = 0; i < 7; i++)
        for (int s : {-1, 1})
            mark(c, Path().moveTo(0, 22 - i * 9.0).lineTo(s * 13.0, 12 - i * 9.0), colour.darker(0.4).with(0.7),
                 1.4);
    c.pop();
}
} // namespace things
