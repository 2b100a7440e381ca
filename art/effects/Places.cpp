#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <cmath>

// What moves on single screens: rings, mines, manors, shops, the trigram field, the hall of fame, results.
namespace {
void rings(Stage& s) {
    struct Ring {
        const char *light, *bottom;
        Colour colour;
    };
    for (const Ring& r :
         {Ring{"qint_xg_mc", "hj_leitai03_mc", rgb(0xd8864a)}, Ring{"yin_mc", "hj_leitai02_mc", rgb(0xa8bcd8)},
          Ring{"jin_xg_mc", "hj_leitai01_mc", rgb(0xf0b840)}}) {
        std::string mark = r.light;
        s.picture(mark + "star", {-20, -20, 40, 40},
                  [&](Canvas& c) { light::star(c, 19, r.colour.lighter(0.4)); });
        s.picture(mark + "mote", {-6, -6, 12, 12}, 2,
                  [&](Canvas& c) { light::glow(c, 6, r.colour.lighter(0.3)); });
        s.picture(mark + "band", {-130, -36, 260, 72}, 0.5, [&](Canvas& c) {
            c.scale(3.6, 1);
            light::glow(c, 36, r.colour.with(0.6));
        });
        s.picture(mark + "rays", {-190, -190, 380, 380}, 0.6,
                  [&](Canvas& c) { kit::rays(c, 0, 0, 186, 20, r.colour.with(0.9), 3); });
        s.figure(r.light);
        double n = s.movement("start");
        s.light(mark + "band", [=](double f) { return put(0, 0, 1, 0.35 + 0.2 * wave(f / n)); });
        swarm::drift(s, mark + "mote", 10, {.area = {-120, -40, 240, 16}, .dy = 76, .sway = 5, .seed = 3});
        swarm::twinkle(s, mark + "star", {{-104, 20}, {-36, -24}, {46, 26}, {110, -10}}, 0.8, 34, 2);
        s.figure(r.bottom);
        s.movement("start");
        s.light(mark + "rays",
                [=](double f) { return put(0, 0, 1.1 + 0.04 * wave(f / n), 0.85, 7 * wave(f / n)); });
        s.light(mark + "rays",
                [=](double f) { return put(0, 0, 0.8, 0.5 + 0.2 * wave(f / n), -7 * wave(f / n)); });
    }
}

void manor(Stage& s) {
    swarm::lights(s);
    s.emblem("sword", 130, [](Canvas& c) { weapons::sword(c, 5, rgb(0xc2341f)); });
    s.emblem("chest", 110, [](Canvas& c) { things::chest(c, rgb(0xa8321f), palette::gold); });
    s.picture("plus", {-46, -46, 92, 92}, [](Canvas& c) {
        Path disc = Path().circle(0, 0, 38), cross = Path().polygon({{-7, -24},
                                                                     {7, -24},
                                                                     {7, -7},
                                                                     {24, -7},
                                                                     {24, 7},
                                                                     {7, 7},
                                                                     {7, 24},
                                                                     {-7, 24},
                                                                     {-7, 7},
                                                                     {-24, 7},
                                                                     {-24, -7},
                                                                     {-7, -7}});
        c.shadow(disc);
        c.fill(disc, Paint::vertical(-38, 38, rgb(0x6cc25a), rgb(0x2a6a34)));
        kit::goldLine(c, Path().circle(0, 0, 36), 4);
        c.stroke(cross, rgb(0x143a1c), 4);
        c.fill(cross, Paint::vertical(-24, 24, palette::white, palette::brightGold));
    });
    // Swings above the fort that is to be fought next.
    s.figure("lingdi_dabaojian_mc");
    s.movement("start");
    s.light("halo", [](double f) { return put(0, 0, 1.3, 0.5 + 0.2 * wave(f / 60)); });
    s.show("sword",
           [](double f) { return put(0, 10 * std::abs(std::sin(f / 60 * pi)), 1, 1, 180 + 7 * wave(f / 60)); });
    swarm::twinkle(s, "star", {{0, -44}, {12, 30}}, 1, 26, 2);
    s.figure("lingdi_jiahao_mc");
    s.movement("start");
    s.light("halo", [](double f) { return put(0, 0, 0.9 + 0.2 * wave(f / 60), 0.6); });
    s.show("plus", [](double f) { return put(0, 0, 1 + 0.07 * wave(f / 60)); });
    s.figure("lingdi_xiangzi_mc");
    s.movement("start");
    s.light("rays", [](double f) { return put(0, 0, 1.15, 0.8, 9 * wave(f / 60)); });
    s.show("chest", [](double f) {
        double hop = swell(part(f, 8, 26)), land = swell(part(f, 26, 34));
        return Key{0,
                   0,
                   13 * hop - 4 * land,
                   4 * wave(part(f, 8, 26)),
                   1 - 0.05 * hop + 0.07 * land,
                   1 + 0.08 * hop - 0.11 * land,
                   1};
    });
    swarm::twinkle(s, "star", {{-34, 30}, {38, 18}}, 0.9, 26, 5);
}

// A post of the mines: a crystal that floats over its light.
void crystalPost(Jobs& jobs, const std::string& file, const std::string& figure, Colour colour) {
    effect(jobs, "effect/" + file, figure, [=](Stage& s) {
        swarm::lights(s, colour.lighter(0.2));
        s.emblem("crystal", 104, [=](Canvas& c) { things::crystal(c, colour); });
        swarm::floor(s, 54, light::tones(colour), 5);
        double n = s.movement("start");
        s.light("halo", [=](double f) { return put(0, 4, 1.15 + 0.08 * wave(f / n), 0.75); });
        s.light("floor", [=](double f) { return put(0, -48, 0.95 - 0.06 * wave(f / n), 0.8); });
        s.show("crystal", [=](double f) { return put(0, 8 + 6 * wave(f / n), 1, 1, 2 * wave(f / n + 0.25)); });
        swarm::drift(s, "mote", 8, {.area = {-44, -46, 88, 10}, .dy = 96, .seed = 2});
        swarm::twinkle(s, "star", {{-18, 34}, {20, 12}}, 0.8, 34, 6);
    });
}

void mirror(Stage& s) {
    swarm::lights(s, rgb(0xb8c8ff));
    // An old bronze mirror as large as the screen is high; the mines shine out of its depth.
    s.picture("rim", {-270, -270, 540, 540}, 1, [](Canvas& c) {
        Path band = Path().circle(0, 0, 262).circle(0, 0, 226);
        c.fill(band, Paint::metal(-262, 262, rgb(0xb8863c)));
        c.fill(band, palette::black.with(0.22));
        for (double r : {262.0, 226.0, 250.0, 238.0})
            c.stroke(Path().circle(0, 0, r), r == 262 || r == 226 ? palette::gold : palette::darkGold,
                     r == 262 || r == 226 ? 3 : 1.2);
        for (int i = 0; i < 24; i++) {
            c.push();
            c.turn(i * 15);
            c.move(0, -244);
            c.stroke(Path()
                         .moveTo(-16, 5)
                         .curveTo(-12, -7, 0, -7, 0, 0)
                         .curveTo(0, 5, -7, 4, -6, 0)
                         .moveTo(0, 5)
                         .lineTo(14, 5),
                     palette::brightGold.with(0.8), 1.8);
            c.pop();
        }
    });
    s.picture("depth", {-230, -230, 460, 460}, 0.5, [](Canvas& c) {
        c.fill(Path().circle(0, 0, 228), Paint::radial({0, 0}, 228,
                                                       {{0, rgb(0x8a9cf0).with(0.5)},
                                                        {0.6, rgb(0x46509a).with(0.42)},
                                                        {1, rgb(0x1c1c4a).with(0.8)}}));
    });
    s.pages("mist", 24, {-226, -226, 452, 452}, 0.3, [](Canvas& c, double t) {
        light::flow(
            c, t,
            {rgb(0x6a78c8).with(0.2), rgb(0x8c9ae8).with(0.26), rgb(0xc0ccff).with(0.32),
             palette::white.with(0.4)},
            [](double x, double y) { return 0.72 * std::max(0.0, 1 - std::hypot(x, y) / 226); }, 70, 2, 0, 4);
    });
    s.size(540, 540);
    double n = s.movement("start");
    s.show("depth", [](double) { return put(0, 0); });
    s.leaf("mist", 0, n, 1, [](double) { return put(0, 0); });
    s.show("rim", [](double) { return put(0, 0, 1); });
    swarm::twinkle(s, "star", {{-90, 110}, {120, 60}, {40, -130}, {-150, -40}, {10, 20}}, 1, 40, 3);
}

// A whirl that draws the eye in, turn after turn, while something is sought.
void portal(Stage& s) {
    swarm::lights(s, rgb(0xffd890));
    s.picture("dark", {-712, -426, 1424, 852}, 0.15, [](Canvas& c) {
        c.fill(Path().rect(-712, -426, 1424, 852),
               Paint::radial(
                   {0, 0}, 760,
                   {{0, rgb(0x3a1c4c)}, {0.5, rgb(0x1c0e2c).with(0.95)}, {1, rgb(0x0c0610).with(0.85)}}));
    });
    auto arms = [&](const std::string& name, Colour colour, int count, double bend) {
        s.picture(name, {-300, -300, 600, 600}, 0.75, [=](Canvas& c) {
            light::Tones t = light::tones(colour);
            for (int i = 0; i < count; i++) {
                std::vector<Point> line;
                for (int k = 0; k <= 12; k++) {
                    double u = k / 12.0, a = 2 * pi * i / count + bend * u, r = 24 + 268 * u;
                    line.push_back({std::cos(a) * r, std::sin(a) * r});
                }
                c.fill(Path().brush(line, {3, 26, 44, 34, 0}), t.deep.with(0.4));
                c.fill(Path().brush(line, {2, 15, 25, 17, 0}), t.body.with(0.75));
                c.fill(Path().brush(line, {1, 6, 10, 5, 0}), t.bright);
            }
        });
    };
    arms("outer", rgb(0x8a5ad0), 6, 2.2);
    arms("inner", rgb(0xe8963a), 5, 2.9);
    s.size(1136, 640);
    double n = s.movement("start");
    s.show("dark", [](double) { return put(0, 0, 1); });
    for (int i = 0; i < 3; i++)
        s.light(i % 2 ? "inner" : "outer", [=](double f) {
            double u = cycle(f / n + i / 3.0);
            return Key{
                0, 0, 0, -200 * u, 3 - 2.7 * u, (3 - 2.7 * u) * 0.72, 0.85 * std::min(1.0, 2.6 * swell(u))};
        });
    s.light("halo", [=](double f) { return put(0, 0, 2 + 0.5 * wave(2 * f / n)); });
    for (int i = 0; i < 36; i++)
        s.light(i % 3 ? "mote" : "star", [=](double f) {
            double u = cycle(2 * f / n + i * 0.7549), a = i * 2.4 - 3.2 * u, r = 620 * std::pow(1 - u, 1.4);
            return put(std::cos(a) * r, std::sin(a) * r * 0.62, 2.2 - 1.6 * u, std::min(1.0, 3 * swell(u)),
                       200 * u);
        });
}

// The light that walks over the trigrams; the field's rim is painted 627 wide and 358 high, its middle below
// the screen's.
void trigramLight(Stage& s) {
    constexpr double Wide = 615, High = 345, Below = 86;
    swarm::lights(s, rgb(0xffd27a));
    s.picture("ellipse", {-650, -380, 1300, 760}, 0.6, [](Canvas& c) {
        for (double r : {1.0, 0.76}) {
            Path line = Path().ellipse(0, 0, Wide * r, High * r);
            for (int i = 3; i > 0; i--) c.stroke(line, rgb(0xffb040).with(0.14), i * 7.0);
            c.stroke(line, rgb(0xffe9b0), 2);
        }
    });
    s.size(1300, 760);
    double n = s.movement("start");
    const Point signs[] = {{0, 314},  {383, 222},   {547, 0},  {383, -219},
                           {0, -314}, {-385, -219}, {-547, 0}, {-383, 222}};
    s.light("ellipse", [=](double f) { return put(0, -Below, 1, 0.42 + 0.2 * wave(4 * f / n)); });
    for (int i = 0; i < 8; i++)
        s.light("halo", [=, p = signs[i]](double f) {
            double u = cycle(f / n - i / 8.0) * 4;
            return Key{0, p.x, p.y - Below, 0, 1.5, 0.95, 0.12 + 0.78 * swell(u)};
        });
    s.light("halo", [=](double f) { return Key{0, 0, -Below, 0, 2.6, 1.5, 0.24 + 0.12 * wave(6 * f / n)}; });
    for (int way : {1, -1})
        for (int k = 0; k < 7; k++)
            s.light(k ? "mote" : "star", [=](double f) {
                double a = way * 2 * pi * (2 * (f - k * 1.6) / n) + (way > 0 ? 0 : pi), r = way > 0 ? 1 : 0.76;
                return put(std::cos(a) * Wide * r, std::sin(a) * High * r - Below, k ? 2.4 - k * 0.25 : 1.3,
                           0.95 - k * 0.12);
            });
}

void versus(Stage& s) {
    s.pages("fall", 20, {-34, -4, 68, 224}, [](Canvas& c, double t) {
        c.scale(1, 5); // water falls in long threads
        light::flow(
            c, t, {rgb(0x4f86a4).with(0.8), rgb(0x8fbccf).with(0.9), rgb(0xcfe6ec), palette::white},
            [](double x, double y) {
                double wide = 19 + y * 0.2, side = std::abs(x) / wide;
                return side > 1 ? 0 : (0.98 - 0.5 * side * side * side) * part(y, 0, 2) * part(y, 43, 33);
            },
            7, 0, 5, 3);
    });
    s.picture("spray", {-60, -30, 120, 60}, 0.6, [](Canvas& c) {
        c.scale(1.9, 0.9);
        light::glow(c, 30, rgb(0xe4f2f4).with(0.6));
    });
    s.picture("fog", {-320, -70, 640, 140}, 0.5, [](Canvas& c) {
        Random random(4);
        for (int i = 0; i < 22; i++) {
            double x = random.range(-210, 210), y = random.range(-22, 22),
                   r = random.range(50, 100) * (1 - std::abs(x) / 460);
            c.push();
            c.move(x, y);
            c.scale(1, 0.42);
            c.fill(Path().circle(0, 0, r),
                   Paint::radial({0, 0}, r, {{0, rgb(0xf2dcc0).with(0.2)}, {1, rgb(0xf2dcc0).with(0)}}));
            c.pop();
        }
    });
    s.figure("dz_liushui_mc"); // falls from its origin
    s.size(68, 220);
    s.movement("start");
    s.leaf("fall", 0, 60, 1, [](double) { return put(0, 0); });
    for (int i = 0; i < 3; i++)
        s.show("spray", [=](double f) {
            double u = cycle(f / 60 + i / 3.0);
            return put(-12 + i * 12, -204 + 12 * u, 0.5 + 0.6 * u, 0.9 * swell(u));
        });
    s.figure("dz_wuuu_mc"); // drifts over the whole width
    s.size(1136, 140);
    double n = s.movement("start");
    for (int i = 0; i < 6; i++)
        s.show("fog", [=](double f) {
            double u = cycle(f / n + i / 6.0);
            return put(-860 + 1720 * u, 14 * wave(u + i * 0.37), 1 + 0.3 * wave(i * 0.23),
                       std::min(1.0, 4 * swell(u)));
        });
}

void shop(Stage& s) {
    swarm::lights(s);
    s.picture("stamp", {-60, -46, 120, 92}, 2, [](Canvas& c) {
        Canvas ink(180, 140);
        look::stampWord(ink, "售罄", rgb(0x9a2a1c), -12);
        c.draw(ink, -45, -35, 0.5);
    });
    s.picture("dust", {-30, -30, 60, 60}, [](Canvas& c) { light::splash(c, 28, rgb(0x9a2a1c).with(0.8), 4); });
    s.emblem("coin", 34, [](Canvas& c) { things::coin(c, palette::gold); });
    s.picture("violet", {-20, -20, 40, 40}, [](Canvas& c) { light::star(c, 19, rgb(0xd0a8ff)); });
    s.figure("shouqing_mc"); // stamped on, and stays
    s.movement("start");
    s.show("dust", [](double f) {
        return Key{0,
                   0,
                   0,
                   0,
                   1 + 1.6 * ease(f, 9, 18),
                   0.7 + ease(f, 9, 18),
                   f < 9 ? 0 : 0.7 * (1 - soft(f, 11, 22))};
    });
    s.show("stamp", [](double f) {
        return put(0, 0,
                   1 + 1.5 * (1 - rush(f, 0, 9)) -
                       0.08 * std::sin(part(f, 9, 18) * 2 * pi) * (1 - part(f, 9, 18)),
                   soft(f, 0, 5));
    });
    // The merchant throws his coins from hand to hand.
    s.figure("ppp_mc");
    double n = s.movement("start");
    for (int i = 0; i < 3; i++)
        s.show("coin", [=](double f) {
            double u = cycle(2 * f / n + i / 3.0), side = cycle(f / n + i / 6.0) < 0.5 ? 1 : -1;
            return Key{0,
                       44 + side * (30 - 60 * u),
                       12 + 38 * 4 * u * (1 - u),
                       0,
                       0.25 + 0.75 * std::abs(std::cos(3 * pi * u)),
                       1,
                       1};
        });
    swarm::twinkle(s, "star", {{-50, 110}, {60, 70}, {-30, -40}, {40, -110}}, 0.9, 30, 2);
    s.figure("xingxingshanxxx11_mc");
    s.movement("start");
    swarm::twinkle(s, "violet", {{-62, 130}, {48, 150}, {76, 40}, {-70, 0}, {30, -60}, {-36, -130}, {66, -120}},
                   1.1, 34, 3);
    swarm::drift(s, "mote", 8, {.area = {-70, -150, 140, 40}, .dy = 240, .sway = 10, .seed = 4});
}

void praise(Stage& s) {
    swarm::lights(s, rgb(0xffb070));
    s.emblem("thumb", 74, things::thumb);
    s.emblem("heart", 34, things::heart);
    s.movement("start");
    s.light("rays", [](double f) {
        return put(0, 6, 0.4 + 0.6 * ease(f, 4, 16), soft(f, 4, 8) * (1 - soft(f, 24, 38)), f);
    });
    s.show("thumb", [](double f) {
        return put(0, 16 * over(f, 0, 14) + 8 * rush(f, 28, 40), 0.3 + 0.7 * over(f, 0, 13),
                   soft(f, 0, 4) * (1 - soft(f, 30, 40)), -14 * swell(part(f, 6, 24)));
    });
    swarm::scatter(s, "heart", 7,
                   {.from = {0, 14},
                    .reach = 84,
                    .start = 8,
                    .end = 40,
                    .fall = -34,
                    .size = 0.9,
                    .seed = 3,
                    .light = false,
                    .spread = 160});
}

// The three ways in which heroes use their energy.
void heroTypes(Stage& s) {
    swarm::lights(s);
    struct Type {
        const char *sign, *name;
        Colour colour;
    };
    const Type types[] = {
        {"聚", "聚气型", rgb(0x7a4bb5)}, {"均", "均衡型", rgb(0x2f8a6a)}, {"强", "强攻型", rgb(0xc8502a)}};
    for (int i = 0; i < 3; i++) {
        const Type& t = types[i];
        std::string mark = std::to_string(i + 1);
        s.picture("disc" + mark, {-80, -80, 160, 160}, [&](Canvas& c) {
            Path disc = Path().circle(0, 0, 66);
            c.glow(disc, t.colour.lighter(0.3), 12, 1.2);
            c.fill(disc,
                   Paint::radial({-16, -20}, 90,
                                 {{0, t.colour.lighter(0.35)}, {0.6, t.colour}, {1, t.colour.darker(0.55)}}));
            kit::goldLine(c, Path().circle(0, 0, 63), 5);
            c.text(t.sign, 0, 0,
                   {.size = 82, .fill = rgb(0xfff3cf), .rim = t.colour.darker(0.8), .rimWidth = 7});
        });
        s.picture("name" + mark, {-130, -34, 260, 68}, [&](Canvas& c) {
            look::plate(c, {-116, -25, 232, 50}, look::Tone::Lacquer);
            look::word(c, {.text = t.name, .size = 34}, 0, 0);
        });
        s.picture("ring" + mark, {-100, -100, 200, 200}, 1,
                  [&](Canvas& c) { light::ring(c, 84, 5, light::tones(t.colour)); });
        s.figure("hero_type_" + mark + "_mc");
        s.size(300, 260);
        s.movement("start");
        s.light("rays", [](double f) {
            return put(0, 30, 0.5 + 1.3 * ease(f, 6, 24), soft(f, 6, 12) * (1 - soft(f, 104, 120)), f * 0.5);
        });
        s.light("ring" + mark, [](double f) {
            return put(0, 30, 0.4 + 1.2 * ease(f, 8, 30), f < 8 ? 0 : 1 - soft(f, 12, 32));
        });
        s.show("disc" + mark, [](double f) {
            return put(0, 30, 2 - over(f, 0, 12), soft(f, 0, 6) * (1 - soft(f, 106, 120)));
        });
        s.show("name" + mark, [](double f) {
            return Key{0, 0, -72, 0, over(f, 14, 28), 1, soft(f, 14, 20) * (1 - soft(f, 106, 120))};
        });
        swarm::scatter(s, "star", 12,
                       {.from = {0, 30}, .reach = 140, .start = 9, .end = 54, .seed = unsigned(i + 2)});
    }
}

const Family places(__FILE__, [](Jobs& jobs) {
    effect(jobs, "effect/ui_ring_effect",
           {{"ui_ring_qint_light", "qint_xg_mc"},
            {"ui_ring_baiy_light", "yin_mc"},
            {"ui_ring_huangj_light", "jin_xg_mc"},
            {"ui_ring_qint_bottom", "hj_leitai03_mc"},
            {"ui_ring_baiy_bottom", "hj_leitai02_mc"},
            {"ui_ring_huangj_bottom", "hj_leitai01_mc"}},
           rings);
    effect(jobs, "effect/ui_manor",
           {{"ui_manor_fight", "lingdi_dabaojian_mc"},
            {"ui_manor_go_patrol", "lingdi_jiahao_mc"},
            {"ui_manor_box", "lingdi_xiangzi_mc"}},
           manor);
    crystalPost(jobs, "ui_ore_blue_stone", "baoshilan_mc", rgb(0x3f8fe0));
    crystalPost(jobs, "ui_ore_green_stone", "baoshilv_mc", rgb(0x4fb05a));
    effect(jobs, "effect/ui_ore_fire", "fire_mc", [](Stage& s) {
        swarm::lights(s, rgb(0xff9a40));
        s.pages("fire", 24, {-56, -100, 112, 150}, 1.2, [](Canvas& c, double t) {
            light::burn(
                c, t, light::tones("fire"),
                [](double x, double y) {
                    double u = (44 - y) / 130, w = 44 * (1 - 0.62 * u);
                    return u < 0 || u > 1 ? 0 : (1 - u) * 1.15 * std::max(0.0, 1 - x * x / (w * w));
                },
                18, 5);
        });
        s.movement("start");
        s.light("halo", [n = s.length()](double f) { return put(0, 0, 1.3 + 0.1 * wave(2 * f / n), 0.6); });
        s.leaf("fire", 0, s.length(), 1, [](double) { return put(0, 0); });
        swarm::drift(s, "mote", 9, {.area = {-30, -20, 60, 20}, .dy = 120, .sway = 9, .seed = 3});
    });
    effect(jobs, "effect/ui_ore_mirror", "jingzi_mc", mirror);
    effect(jobs, "effect/ui_ore_find", "ui_ore_find", portal);
    effect(jobs, "effect/bgz_effect", "bgz_effect", trigramLight);
    effect(jobs, "effect/ui_bgz_light", "baguazhen_mc", [](Stage& s) {
        swarm::lights(s, rgb(0xffd890));
        double n = s.movement("start");
        s.light("halo",
                [=](double f) { return put(0, 0, 1.5 + 0.15 * wave(f / n), 0.55 + 0.2 * wave(f / n)); });
        s.light("rays", [=](double f) { return put(0, 0, 1.2, 0.5, 9 * wave(f / n)); });
        swarm::chase(s, swarm::circle(62), 2, 1, 6);
    });
    effect(jobs, "effect/ui_tower_curr_stage", "shilianxg_mc", [](Stage& s) {
        swarm::lights(s);
        swarm::floor(s, 72, light::tones("gold"), 7);
        s.picture("beam", {-64, -124, 128, 130}, 0.7,
                  [](Canvas& c) { light::beam(c, 116, 120, light::tones("gold")); });
        s.movement("start");
        for (int i = 0; i < 2; i++)
            s.light("floor", [=](double f) {
                double u = cycle(f / 60 + i * 0.5);
                return put(0, 0, 0.55 + 0.6 * u, swell(u));
            });
        s.light("beam", [](double f) { return put(0, 0, 1, 0.45 + 0.15 * wave(f / 60)); });
        swarm::drift(s, "mote", 10, {.area = {-56, -8, 112, 16}, .dy = 90, .seed = 5});
    });
    effect(jobs, "effect/ui_fight_vs",
           {{"ui_fight_vs_fog", "dz_wuuu_mc"}, {"ui_fight_vs_falls", "dz_liushui_mc"}}, versus);
    effect(jobs, "effect/star_particle", "shengli_xxshan_mc", [](Stage& s) {
        swarm::lights(s);
        swarm::ring(s, 74, light::tones("gold"));
        s.movement("start");
        s.light("halo", [](double f) { return put(0, 0, 0.8 + 0.7 * ease(f, 0, 10), 1 - soft(f, 3, 16)); });
        s.light("ring", [](double f) { return put(0, 0, 0.5 + 0.8 * ease(f, 0, 20), 1 - soft(f, 6, 22)); });
        swarm::scatter(s, "star", 14, {.reach = 130, .start = 0, .end = 24, .fall = 34, .seed = 3});
    });
    effect(jobs, "effect/ui_arena_balance_light", "shengli_fb_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("twice", {-50, -34, 100, 68},
                  [](Canvas& c) { look::word(c, {.text = "x2", .size = 52}, 0, 0); });
        s.movement("start");
        s.light("rays", [](double f) {
            return put(0, 0, 0.4 + 0.8 * ease(f, 4, 18), soft(f, 3, 8) * (1 - soft(f, 22, 36)), f * 1.5);
        });
        s.light("halo",
                [](double f) { return put(0, 0, 0.5 + 0.7 * ease(f, 6, 14), f < 6 ? 0 : 1 - soft(f, 9, 24)); });
        s.show("twice", [](double f) {
            return put(0, 0, 2.6 - 1.6 * over(f, 0, 12), soft(f, 0, 5) * (1 - soft(f, 28, 36)));
        });
        swarm::scatter(s, "star", 9, {.reach = 84, .start = 8, .end = 34, .size = 0.7, .seed = 2});
    });
    effect(jobs, "effect/ui_chenjiu_receive", "chengjiu_faguang_q_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("frame", {-52, -52, 104, 104},
                  [](Canvas& c) { light::frame(c, 68, 68, 8, 3, light::tones("gold")); });
        s.movement("start");
        s.light("frame", [](double f) { return put(0, 0, 1, 0.55 + 0.35 * wave(f / 60)); });
        swarm::chase(s, swarm::box(68, 68), 2, 0.8);
    });
    effect(jobs, "effect/ui_signin", "today_qd_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("frame", {-106, -116, 212, 232}, 1.2,
                  [](Canvas& c) { light::frame(c, 164, 184, 12, 4, light::tones("gold")); });
        s.movement("start");
        s.light("frame", [](double f) { return put(0, 0, 1, 0.65 + 0.3 * wave(f / 60)); });
        swarm::chase(s, swarm::box(164, 184), 2, 1.1, 7);
    });
    effect(jobs, "effect/ui_shop",
           {{"ui_shop_over", "shouqing_mc"},
            {"ui_shop_zhakuopu", "ppp_mc"},
            {"ui_shop_heishi", "xingxingshanxxx11_mc"}},
           shop);
    effect(jobs, "effect/ui_mrt_good", "mingrentang_dianzan_mc", praise);
    effect(jobs, "effect/ui_fight_hero_type",
           {{"ui_fight_hero_type_1", "hero_type_1_mc"},
            {"ui_fight_hero_type_2", "hero_type_2_mc"},
            {"ui_fight_hero_type_3", "hero_type_3_mc"}},
           heroTypes);
});
} // namespace
