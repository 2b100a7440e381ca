#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/puppets/Element.h"
#include "art/ui/Look.h"

#include <cmath>

// What stays round a figure that stands at 0,0, about 150 tall: gentle, for it is seen for long.
namespace {
void mote(Stage& s, const std::string& element) {
    s.picture("mote", {-22, -22, 44, 44}, [&](Canvas& c) { element::mote(c, element); });
}
void floorRing(Stage& s, Colour colour, double radius = 50) {
    swarm::floor(s, radius, light::tones(colour), 5);
}
void breathe(Stage& s, const std::string& picture, Point at, double size = 1, double opacity = 0.85) {
    s.show(picture, [=, n = s.length()](double f) {
        return put(at.x, at.y, size * (1 + 0.05 * wave(f / n)), opacity * (0.85 + 0.15 * wave(f / n)));
    });
}
// A thing that goes round the figure; behind it, it is fainter.
void orbit(Stage& s, const std::string& picture, int count, double radius, double y, double size = 1,
           bool upright = true) {
    for (int i = 0; i < count; i++)
        s.show(picture, [=, n = s.length()](double f) {
            double a = 2 * pi * (f / n / count + double(i) / count), near = 0.5 - 0.5 * std::sin(a);
            return Key{0,
                       radius * std::cos(a),
                       y - radius * 0.25 * (near - 0.5) * 2,
                       upright ? 0 : a * 180 / pi,
                       size * (0.75 + 0.3 * near),
                       size * (0.75 + 0.3 * near),
                       0.45 + 0.55 * near};
        });
}
// Flames that leave the middle open, so that the figure is seen.
void cloak(Stage& s, const light::Tones& tones, double height, double strength = 1) {
    s.pages("flame", 20, {-62, -height - 10, 124, height + 16}, [=](Canvas& c, double t) {
        light::burn(
            c, t, tones,
            [=](double x, double y) {
                double u = -y / height, wide = 44 * (1 - 0.45 * u * u), d = std::abs(x) / wide;
                return u > 1 ? 0
                             : strength * 1.2 * (1 - u) * std::max(0.0, 1 - std::abs(d - 0.8) / 0.6) *
                                   part(y, 6, 0);
            },
            13, 4, 5);
    });
    s.movement("start");
    s.leaf("flame", 0, s.length(), 1, [](double) { return put(0, 0); });
}

void bubble(Stage& s, Colour colour) {
    s.picture("bubble", {-64, -92, 128, 184}, 1, [=](Canvas& c) {
        c.scale(0.68, 1);
        c.fill(Path().circle(0, 0, 86), Paint::radial({0, 0}, 86,
                                                      {{0, colour.with(0.08)},
                                                       {0.72, colour.with(0.2)},
                                                       {0.94, colour.with(0.62)},
                                                       {1, colour.lighter(0.5).with(0.95)}}));
        c.fill(Path().brush({{-58, -30}, {-44, -56}, {-18, -70}}, {1, 9, 1}), palette::white.with(0.75));
        c.fill(Path().brush({{40, 58}, {54, 40}, {60, 18}}, {1, 5, 1}), palette::white.with(0.45));
    });
    s.picture("glint", {-20, -20, 40, 40}, [=](Canvas& c) { light::star(c, 19, colour.lighter(0.6)); });
    s.movement("start");
    s.show("bubble", [n = s.length()](double f) {
        return Key{0, 0, 80, 0, 1 + 0.025 * wave(f / n), 1 - 0.025 * wave(f / n), 0.92};
    });
    swarm::twinkle(s, "glint", {{-34, 128}, {38, 42}}, 0.8, 34, 2);
}

void fusu(Stage& s) {
    mote(s, "heal");
    floorRing(s, rgb(0x4fae62));
    s.movement("start");
    breathe(s, "floor", {0, 2});
    swarm::drift(
        s, "mote", 8,
        {.area = {-42, 0, 84, 12}, .dy = 130, .sway = 7, .turn = 30, .size = 0.6, .seed = 3, .light = false});
}
void huichun(Stage& s) {
    mote(s, "heal");
    s.movement("start");
    for (int i = 0; i < 9; i++)
        s.show("mote", [=, n = s.length()](double f) {
            double u = cycle(f / n + i / 9.0), a = 2 * pi * (u * 1.4 + i * 0.37);
            return put(46 * std::cos(a), 8 + 136 * u, 0.62,
                       std::min(1.0, 3 * swell(u)) * (0.6 - 0.4 * std::sin(a)), 90 * std::cos(a));
        });
}
void strong(Stage& s) {
    s.emblem("shield", 58, [](Canvas& c) { weapons::shield(c, rgb(0x9a6a34), rgb(0xd8a850)); });
    s.movement("start");
    orbit(s, "shield", 2, 42, 66, 0.85);
}
void kill(Stage& s) {
    s.picture("edge", {-60, -60, 120, 120},
              [](Canvas& c) { light::crescent(c, 52, 12, -70, 60, light::tones(rgb(0xd8321f))); });
    floorRing(s, rgb(0xd8321f));
    s.movement("start");
    breathe(s, "floor", {0, 2}, 1, 0.7);
    for (int i = 0; i < 2; i++)
        s.show("edge", [=, n = s.length()](double f) {
            double u = cycle(f / n + i * 0.5);
            return put(0, 74, 0.85 + 0.2 * u, 0.9 * swell(u), -60 + 150 * u + i * 180);
        });
}
void wumian(Stage& s) {
    s.picture("rock", {-16, -16, 32, 32}, [](Canvas& c) {
        Path rock = Path().polygon({{-12, 3}, {-7, -10}, {5, -12}, {13, -2}, {8, 10}, {-5, 11}});
        form(c, rock, rgb(0xa89a84), 1.8);
        mark(c, Path().moveTo(-6, -8).lineTo(0, 0).lineTo(-3, 10), rgb(0x5c5040), 1.2);
    });
    s.movement("start");
    orbit(s, "rock", 4, 46, 50, 0.9, false);
    orbit(s, "rock", 3, 36, 104, 0.65, false);
}
void wudi(Stage& s) {
    s.picture("bell", {-74, -176, 148, 186}, 1.2, [](Canvas& c) {
        Path bell = Path()
                        .moveTo(-62, 0)
                        .curveTo(-54, -30, -56, -90, -44, -124)
                        .curveTo(-34, -148, -16, -156, 0, -156)
                        .curveTo(16, -156, 34, -148, 44, -124)
                        .curveTo(56, -90, 54, -30, 62, 0)
                        .curveTo(30, 9, -30, 9, -62, 0)
                        .close();
        c.glow(bell, rgb(0xffc040).with(0.5), 8);
        c.fill(bell, Paint::linear({-62, 0}, {62, 0},
                                   {{0, rgb(0xffd060).with(0.75)},
                                    {0.25, rgb(0xffe9a0).with(0.3)},
                                    {0.6, rgb(0xffc850).with(0.16)},
                                    {1, rgb(0xe89a20).with(0.7)}}));
        c.stroke(bell, rgb(0xfff0b0), 2.2);
        for (double y : {-22.0, -112.0})
            c.stroke(Path().moveTo(y < -50 ? -47 : -58, y).curveTo(-20, y + 8, 20, y + 8, y < -50 ? 47 : 58, y),
                     rgb(0xfff0b0).with(0.85), 1.8);
        c.fill(Path::text("金 钟 罩", 20).moved(0, -64), rgb(0xfff0b0).with(0.8));
        c.stroke(Path().circle(0, -163, 8), rgb(0xffd870), 4);
    });
    s.picture("glint", {-20, -20, 40, 40}, [](Canvas& c) { light::star(c, 19, palette::brightGold); });
    s.movement("start");
    s.show("bell", [n = s.length()](double f) {
        return put(0, 0, 1 + 0.012 * wave(f / n), 0.88 + 0.08 * wave(f / n), 0.9 * wave(f / n + 0.2));
    });
    swarm::twinkle(s, "glint", {{-36, 118}, {44, 70}, {-50, 30}}, 0.9, 30, 4);
}
void jianms(Stage& s) {
    s.picture("plate", {-20, -22, 40, 44}, [](Canvas& c) {
        Path hex = Path().polygon({{0, -18}, {15, -9}, {15, 9}, {0, 18}, {-15, 9}, {-15, -9}});
        c.glow(hex, rgb(0x4fa0e8).with(0.6), 4);
        c.fill(hex, rgb(0x5fb0f0).with(0.35)), c.stroke(hex, rgb(0xd4f0ff), 1.8);
    });
    s.movement("start");
    const Point at[] = {{38, 36}, {52, 62}, {38, 88}, {52, 114}, {38, 140}, {24, 62}, {24, 114}};
    for (int i = 0; i < 7; i++)
        s.show("plate", [=, n = s.length()](double f) {
            return put(at[i].x, at[i].y, 1, 0.55 + 0.4 * wave(f / n - i * 0.15));
        });
}
void falling(Stage& s, const std::string& element, Colour colour) {
    mote(s, element);
    s.picture("drop", {-8, -12, 16, 24}, [=](Canvas& c) {
        Path drop = Path()
                        .moveTo(0, -10)
                        .curveTo(2, -4, 6, 0, 5, 5)
                        .curveTo(4, 10, -4, 10, -5, 5)
                        .curveTo(-6, 0, -2, -4, 0, -10)
                        .close();
        c.fill(drop, Paint::vertical(-10, 9, colour.lighter(0.35), colour.darker(0.2)));
        c.stroke(drop, colour.darker(0.65), 1);
    });
    s.movement("start");
    swarm::drift(s, "drop", 9,
                 {.area = {-26, 78, 52, 40}, .dy = -82, .sway = 0, .size = 1, .seed = 4, .light = false});
}
void zhongdu(Stage& s) {
    s.picture("fume", {-30, -30, 60, 60}, [](Canvas& c) {
        light::puff(
            c, 26, {rgb(0x4a7020).with(0.7), rgb(0x7ca23a).with(0.75), rgb(0xb4d470).with(0.8), palette::white},
            3);
    });
    mote(s, "poison");
    s.movement("start");
    swarm::drift(s, "fume", 6,
                 {.area = {-30, 40, 60, 30},
                  .dy = 84,
                  .sway = 10,
                  .turn = 50,
                  .size = 0.75,
                  .opacity = 0.8,
                  .seed = 2,
                  .light = false});
    swarm::drift(s, "mote", 4, {.area = {-34, 20, 68, 40}, .dy = 80, .size = 0.45, .seed = 6, .light = false});
}
void dizzy(Stage& s) {
    s.emblem("star", 26, [](Canvas& c) { things::star(c, rgb(0xf8cc48)); });
    s.picture("trail", {-48, -16, 96, 32}, [](Canvas& c) {
        c.scale(1, 0.28);
        c.stroke(Path().circle(0, 0, 34), rgb(0xffe9a0).with(0.7), 3);
    });
    s.movement("start");
    s.light("trail", [](double) { return put(0, 152); });
    orbit(s, "star", 4, 34, 152, 0.9);
}
void forzen(Stage& s) {
    s.picture("block", {-66, -172, 132, 180}, 1.2, [](Canvas& c) {
        Path block = Path().polygon({{-52, 2},
                                     {-60, -60},
                                     {-48, -138},
                                     {-14, -166},
                                     {32, -158},
                                     {56, -112},
                                     {60, -40},
                                     {46, 4},
                                     {0, 7}});
        c.fill(block, Paint::linear({-60, -160}, {60, 0},
                                    {{0, rgb(0xeefaff).with(0.72)},
                                     {0.4, rgb(0x9ad8f4).with(0.42)},
                                     {1, rgb(0x3f90c4).with(0.66)}}));
        for (auto& facet : {std::vector<Point>{{-48, -138}, {-14, -166}, {-6, -96}, {-34, -70}},
                            {{56, -112}, {60, -40}, {24, -30}, {18, -100}},
                            {{-52, 2}, {-60, -60}, {-34, -70}, {-20, 0}}})
            c.fill(Path().polygon(facet), palette::white.with(0.22)),
                c.stroke(Path().polygon(facet), palette::white.with(0.55), 1);
        c.stroke(block, rgb(0x1f5f88), 2.2);
    });
    s.picture("glint", {-20, -20, 40, 40}, [](Canvas& c) { light::star(c, 19, rgb(0xdff4ff)); });
    s.movement("start");
    s.show("block", [](double) { return put(0, 0); });
    swarm::twinkle(s, "glint", {{-30, 126}, {34, 64}, {-12, 28}}, 0.9, 30, 3);
}
void jiansu(Stage& s) {
    s.picture("chain", {-58, -20, 116, 40}, [](Canvas& c) {
        for (int i = 0; i < 12; i++) {
            double a = pi * (0.04 + 0.92 * i / 11), x = -50 * std::cos(a), y = 13 * std::sin(a);
            Path link = (i % 2 ? Path().ellipse(0, 0, 6.4, 2.2) : Path().ellipse(0, 0, 6.4, 4.4))
                            .turned(26 * std::cos(a))
                            .moved(x, y);
            c.stroke(link, palette::ink, 4.4), c.stroke(link, rgb(0xa8b0b8), 2.2);
        }
    });
    s.movement("start");
    for (int i = 0; i < 3; i++)
        s.show("chain", [=, n = s.length()](double f) {
            return put(1.5 * wave(f / n + i * 0.3), 28 + i * 34, 1 - i * 0.1, 0.95,
                       (i % 2 ? 8 : -8) + 2 * wave(f / n + i * 0.3));
        });
}
void zuzhou(Stage& s) {
    s.picture("skull", {-26, -26, 52, 52}, [](Canvas& c) {
        Path head = Path()
                        .moveTo(-18, -2)
                        .curveTo(-20, -26, 20, -26, 18, -2)
                        .curveTo(17, 6, 12, 8, 10, 10)
                        .lineTo(9, 19)
                        .lineTo(-9, 19)
                        .lineTo(-10, 10)
                        .curveTo(-12, 8, -17, 6, -18, -2)
                        .close();
        c.glow(head, rgb(0x9a4ae0), 6, 1.2);
        form(c, head, rgb(0xd8c8e8), 2);
        for (double x : {-7.5, 7.5})
            c.fill(Path().ellipse(x, 0, 4.8, 5.6), rgb(0x2a0c40)),
                c.fill(Path().circle(x, 1, 1.6), rgb(0xd070ff));
        for (double x : {-4.0, 0.0, 4.0}) c.stroke(Path().moveTo(x, 12).lineTo(x, 18), rgb(0x2a0c40), 1.4);
    });
    mote(s, "dark");
    s.movement("start");
    s.show("skull", [n = s.length()](double f) {
        return put(0, 158 + 4 * wave(f / n), 0.95, 0.95, 5 * wave(f / n + 0.25));
    });
    swarm::drift(s, "mote", 6,
                 {.area = {-36, 20, 72, 40}, .dy = 74, .turn = 90, .size = 0.5, .seed = 4, .light = false});
}
void qushan(Stage& s) {
    s.picture("band", {-58, -20, 116, 40}, [](Canvas& c) {
        c.scale(1, 0.3);
        light::ring(c, 44, 7, {rgb(0xb8c8d8), rgb(0xe8f0f8), palette::white, palette::white});
    });
    s.picture("glint", {-20, -20, 40, 40}, [](Canvas& c) { light::star(c, 19, palette::white); });
    s.movement("start");
    for (int i = 0; i < 2; i++)
        s.light("band", [=, n = s.length()](double f) {
            double u = cycle(f / n + i * 0.5);
            return put(0, 6 + 140 * u, 1, swell(u));
        });
    swarm::drift(s, "glint", 5, {.area = {-40, 10, 80, 20}, .dy = 110, .size = 0.5, .seed = 5});
}
void guwu(Stage& s) {
    s.emblem("drum", 46, [](Canvas& c) { things::drum(c); });
    s.picture("sound", {-34, -34, 68, 68}, [](Canvas& c) { light::ring(c, 25, 3, light::tones("gold")); });
    s.movement("start");
    for (int i = 0; i < 2; i++)
        s.light("sound", [=, n = s.length()](double f) {
            double u = cycle(f / n * 2 + i * 0.5);
            return put(0, 164, 0.6 + 0.9 * u, 0.8 * swell(u));
        });
    s.show("drum", [n = s.length()](double f) {
        double beat = std::pow(std::abs(wave(f / n)), 6);
        return Key{0, 0, 164, 0, 1 + 0.1 * beat, 1 - 0.12 * beat, 1};
    });
}
void steal(Stage& s) {
    s.emblem("pouch", 40, [](Canvas& c) { things::pouch(c, rgb(0x6a3a8c)); });
    s.picture("spark", {-8, -8, 16, 16}, 2, [](Canvas& c) { light::glow(c, 8, rgb(0x7ac0ff)); });
    s.movement("start");
    for (int i = 0; i < 6; i++)
        s.light("spark", [=, n = s.length()](double f) {
            double u = cycle(f / n + i / 6.0);
            return put((i % 3 - 1) * 22 * (1 - u) + 12 * wave(u * 0.5), 50 + 108 * u * u, 1.2 - 0.5 * u,
                       std::min(1.0, 3 * swell(u)));
        });
    s.show("pouch", [n = s.length()](double f) {
        return put(0, 166, 0.95 + 0.07 * wave(3 * f / n), 1, 6 * wave(f / n));
    });
}
void lms(Stage& s) {
    for (int i = 0; i < 5; i++)
        s.picture("arc" + std::to_string(i), {-34, -44, 68, 88}, [=](Canvas& c) {
            light::bolt(c, {i % 2 ? 22.0 : -20.0, -38}, {i % 2 ? -14.0 : 20.0, 36}, 3.4,
                        light::tones("thunder"), unsigned(i + 31));
        });
    s.movement("start");
    const Point at[] = {{-26, 50}, {28, 100}, {0, 70}, {30, 40}, {-24, 116}};
    for (int i = 0; i < 5; i++)
        s.light("arc" + std::to_string(i), [=, n = s.length()](double f) {
            double u = cycle(f / n - i * 0.2 - 0.1) * n;
            return put(at[i].x, at[i].y, 0.85, u < 12 ? (int(u / 3) % 2 ? 0.45 : 1) : 0);
        });
}
void minjie(Stage& s) {
    s.picture("gust", {-66, -22, 132, 44}, [](Canvas& c) {
        c.scale(1, 0.3);
        light::crescent(c, 58, 16, -30, 210, light::tones("wind"));
    });
    s.movement("start");
    for (int i = 0; i < 3; i++)
        s.show("gust", [=, n = s.length()](double f) {
            double u = cycle(f / n + i / 3.0), spin = std::cos(2 * pi * (f / n * 2 + i * 0.3));
            return Key{0, 0, 4 + 46 * u, 0, (0.7 + 0.3 * u) * spin, 0.7 + 0.3 * u, 0.85 * swell(u)};
        });
}
void rings(Stage& s, Colour colour, const std::function<void(Canvas&, const light::Tones&)>& mark) {
    s.picture("ring", {-78, -28, 156, 56}, 1.3, [&](Canvas& c) {
        light::Tones t = light::tones(colour);
        c.scale(1, 0.32);
        light::ring(c, 60, 5, t);
        for (int i = 0; i < 8; i++) {
            c.push();
            c.turn(i * 45);
            c.move(0, -60);
            mark(c, t);
            c.pop();
        }
    });
    s.movement("start");
    breathe(s, "ring", {0, 2}, 1, 1);
}

void linking(Stage& s) {
    s.picture("link", {-44, -30, 88, 60}, [](Canvas& c) {
        light::Tones t = light::tones("dark");
        for (double x : {-15.0, 15.0}) {
            Path link = Path().ellipse(x, 0, 21, 13);
            c.stroke(link, t.deep, 10), c.stroke(link, t.body, 7), c.stroke(link, t.bright, 3);
        }
    });
    swarm::lights(s, rgb(0xb07ae8));
    s.movement("start");
    s.show("link", [](double f) { return put(0, 80, 2.2 - 1.2 * over(f, 0, 18), soft(f, 0, 8)); });
    s.movement("hit");
    s.light("halo", [](double f) { return put(0, 80, 0.8 + 0.6 * ease(f, 0, 10), 1 - soft(f, 2, 14)); });
    s.show("link", [](double f) { return put(0, 80, 1 + 0.12 * std::sin(f), 1 - soft(f, 8, 18)); });
    swarm::scatter(s, "star", 8, {.from = {0, 80}, .reach = 80, .start = 0, .end = 18, .size = 0.6});
}
void yizhi(Stage& s) {
    s.picture("banner", {-36, -6, 72, 112}, [](Canvas& c) {
        Path cloth = Path().moveTo(-26, 4).lineTo(26, 4).lineTo(26, 84).lineTo(0, 98).lineTo(-26, 84).close();
        form(c, cloth, rgb(0xc2341f), 2.2);
        kit::goldLine(
            c, Path().moveTo(-21, 9).lineTo(21, 9).lineTo(21, 81).lineTo(0, 91).lineTo(-21, 81).close(), 1.6);
        c.text("志", 0, 46, {.size = 40, .fill = palette::brightGold, .rim = rgb(0x3a0e08), .rimWidth = 4});
        form(c, Path().roundRect(-32, -2, 64, 8, 4), palette::gold, 1.6);
    });
    swarm::lights(s);
    s.movement("start");
    s.light("rays", [](double f) {
        return put(0, 180, 0.4 + 0.7 * ease(f, 4, 18), soft(f, 3, 8) * (1 - soft(f, 24, 40)), f);
    });
    s.show("banner", [](double f) {
        return Key{0, 0, 232, 0, 1, 0.05 + 0.95 * over(f, 0, 14), soft(f, 0, 4) * (1 - soft(f, 30, 40))};
    });
    swarm::scatter(s, "star", 8, {.from = {0, 180}, .reach = 84, .start = 6, .end = 36, .size = 0.7});
}

const Family auras(__FILE__, [](Jobs& jobs) {
    auto add = [&](const std::string& name, const std::function<void(Stage&)>& make) {
        effect(jobs, "buff/" + name, name, [=](Stage& s) {
            s.size(120, 170);
            make(s);
        });
    };
    add("fusu", fusu), add("huichun", huichun), add("strong", strong), add("kill", kill), add("wumian", wumian),
        add("wudi", wudi);
    add("jianms", jianms), add("zhongdu", zhongdu), add("dizzy", dizzy), add("forzen", forzen),
        add("jiansu", jiansu), add("zuzhou", zuzhou);
    add("qushan", qushan), add("guwu", guwu), add("steal", steal), add("lms", lms), add("minjie", minjie),
        add("linking", linking), add("buff_yizhi", yizhi);
    add("kuangbao", [](Stage& s) {
        cloak(s, {rgb(0x6a0c08), rgb(0xc8281a), rgb(0xf0603a), rgb(0xffc890)}, 140);
    });
    add("yongm", [](Stage& s) { cloak(s, light::tones("gold"), 88, 1.05); });
    add("zhuoshao", [](Stage& s) {
        cloak(s, light::tones("fire"), 116, 1.1);
        mote(s, "fire");
        swarm::drift(s, "mote", 5,
                     {.area = {-34, 30, 68, 30}, .dy = 96, .size = 0.4, .seed = 3, .light = false});
    });
    add("p_dun", [](Stage& s) { bubble(s, rgb(0xe0523a)); });
    add("m_dun", [](Stage& s) { bubble(s, rgb(0x4a90e8)); });
    add("a_dun", [](Stage& s) { bubble(s, rgb(0xf0b030)); });
    add("liuxue", [](Stage& s) { falling(s, "slash", rgb(0xc8201a)); });
    add("meihuo", [](Stage& s) {
        mote(s, "charm");
        s.movement("start");
        swarm::drift(s, "mote", 7,
                     {.area = {-38, 60, 76, 30},
                      .dy = 96,
                      .sway = 10,
                      .turn = 20,
                      .size = 0.75,
                      .seed = 3,
                      .light = false});
    });
    add("jiaqi", [](Stage& s) {
        s.picture("streak", {-6, -30, 12, 60}, [](Canvas& c) {
            c.scale(0.2, 1);
            light::glow(c, 29, rgb(0x5ab0ff));
        });
        floorRing(s, rgb(0x3f8fe0));
        s.movement("start");
        breathe(s, "floor", {0, 2});
        swarm::drift(s, "streak", 10, {.area = {-46, 4, 92, 16}, .dy = 120, .sway = 0, .seed = 4});
    });
    add("wusm", [](Stage& s) {
        rings(s, rgb(0x3d86d8), [](Canvas& c, const light::Tones& t) {
            c.fill(Path().polygon({{0, -18}, {7, 2}, {0, -3}, {-7, 2}}), t.core);
        });
    });
    add("fanshang", [](Stage& s) {
        rings(s, rgb(0xa8632a), [](Canvas& c, const light::Tones& t) {
            for (double a : {-24.0, 0.0, 24.0})
                c.fill(Path().polygon({{-4, 0}, {0, -20}, {4, 0}}).turned(a), t.bright);
        });
    });
    add("momian", [](Stage& s) {
        rings(s, rgb(0x8a4ad0),
              [](Canvas& c, const light::Tones& t) { c.fill(Path().star(0, 0, 11, 4, 4), t.core); });
    });
});
} // namespace
