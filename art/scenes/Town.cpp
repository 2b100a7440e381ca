#include "art/scenes/Town.h"
#include "art/Art.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"
#include "art/ui/Look.h"

#include <cmath>
#include <map>

// The houses of the home town. They stand on the ground of home_land.
namespace {
const Colour Teal = rgb(0x2b5a66), Jade = rgb(0x2f6a50), Amber = rgb(0xb0742a), Slate = rgb(0x414a58),
             Violet = rgb(0x4a3f6a), Brick = rgb(0x8a3d28);
struct Point3 {
    double x, y, z;
};
const Colour Leaf = rgb(0x4f7a46), Gold = rgb(0xb8983c), Maple = rgb(0xc2512c), Blossom = rgb(0xe0a0a0);

// A soft shadow on the ground, so that nothing seems pasted on.
void ground(Canvas& c, double x, double y, double w, double h) {
    c.push();
    c.move(x, y);
    c.scale(w / 2, h / 2);
    c.fill(Path().circle(0, 0, 1),
           Paint::radial(
               {0, 0}, 1,
               {{0, rgb(0x141812).with(0.6)}, {0.6, rgb(0x141812).with(0.4)}, {1, rgb(0x141812).with(0)}}));
    c.pop();
}

void gangHall(Canvas& c) {
    ground(c, 66, 150, 130, 36);
    House h(c, 64, 144, 1, 18);
    h.rampart(0, 92, 46, 34, 22);
    h.walls(34, 74, 34, 24, {.bays = 3, .door = false});
    h.roof(58, 74, 34, 22, {.tiles = Brick});
    h.walls(74, 46, 22, 18, {.bays = 3, .door = false});
    h.roof(92, 46, 22, 24, {.tiles = Brick});
    h.lantern(-20, 22, 26, 5), h.lantern(20, 22, 26, 5);
    land::bush(c, 16, 158, 26, Leaf, 3), land::bush(c, 115, 164, 24, Gold, 4);
}

void floatingIsle(Canvas& c) {
    const land::Hour& hour = land::evening;
    // A rock that hangs in the air, its roots trailing off.
    Path rock = Path().polygon({{24, 66},
                                {50, 60},
                                {96, 57},
                                {150, 60},
                                {178, 67},
                                {160, 80},
                                {146, 84},
                                {136, 98},
                                {122, 100},
                                {112, 118},
                                {101, 127},
                                {92, 112},
                                {80, 104},
                                {70, 92},
                                {52, 88},
                                {40, 76}});
    c.glow(rock, rgb(0x9fe0e8).with(0.5), 9, 1.2);
    c.fill(rock, Paint::linear(
                     {0, 58}, {0, 126},
                     {{0, rgb(0x6a8a5a)}, {0.14, rgb(0x8a7a5c)}, {0.6, rgb(0x4a5a68)}, {1, rgb(0x2c3c54)}}));
    c.push();
    c.clip(rock);
    Random random(5);
    for (int i = 0; i < 26; i++) {
        double x = random.range(30, 172), y = random.range(64, 84), l = random.range(14, 40),
               in = (101 - x) * 0.25;
        c.fill(Path().brush({{x, y}, {x + in * 0.4, y + l * 0.5}, {x + in, y + l}}, {0.5, 2.4, 0}),
               (i % 3 ? hour.ink : rgb(0xbfe0e0)).with(0.4));
    }
    c.fill(Path().polygon({{20, 55}, {182, 55}, {176, 70}, {130, 73}, {90, 70}, {30, 74}}), rgb(0x5c8a56));
    c.pop();
    c.stroke(rock, hour.ink.with(0.85), 1.4);
    // Water falls off the edge and turns to spray.
    c.fill(Path().brush({{146, 66}, {150, 84}, {151, 118}}, {6, 5, 9}),
           Paint::vertical(64, 118, rgb(0xe8fbff).with(0.95), rgb(0xd0f0ff).with(0)));
    props::crystals(c, 44, 68, 13, {rgb(0x60d0ff), rgb(0xa0e8ff)}, 3),
        props::crystals(c, 164, 70, 11, {rgb(0x60d0ff), rgb(0xa0e8ff)}, 4);
    land::pine(c, 128, 66, 40, 8);
    House h(c, 94, 62, 1, 18);
    h.terrace(0, 50, 26, 4, false);
    h.walls(4, 38, 18, 15, {.bays = 3});
    h.roof(19, 38, 18, 12, {.tiles = Violet});
    h.walls(27, 20, 10, 10, {.bays = 1, .door = false});
    h.roof(37, 20, 10, 14, {.tiles = Violet});
    for (auto [x, y, r] : {Point3{70, 112, 52}, {128, 118, 46}, {100, 104, 34}}) {
        land::haze(c, x, y, r, r * 0.2, rgb(0xfff0d0).with(0.7));
    }
}

void trialTowers(Canvas& c) {
    ground(c, 80, 138, 150, 40);
    auto pagoda = [&](double x, double y, double size, int floors, Colour tiles) {
        House h(c, x, y, size, 20);
        h.terrace(0, 58, 48, 7);
        double at = 7, w = 42;
        for (int i = 0; i < floors; i++) {
            h.walls(at, w, w * 0.8, 13, {.bays = 3, .door = i == 0});
            h.roof(at + 13, w, w * 0.8, i + 1 < floors ? 9 : 20,
                   {.tiles = tiles, .ridge = i + 1 < floors ? 0.7 : 0.12, .gable = 1});
            at += 19, w *= 0.89;
        }
        Point top = h.place(0, at + 10, 0);
        c.fill(Path().brush({{top.x, top.y + 4}, {top.x, top.y - 12 * size}}, {3 * size, 1}), rgb(0xe2b659));
        c.fill(Path().circle(top.x, top.y - 5 * size, 2.6 * size), rgb(0xffe2a0));
    };
    pagoda(130, 108, 0.62, 4, Teal);
    pagoda(34, 118, 0.62, 4, Teal);
    pagoda(82, 130, 0.92, 5, Slate.mix(Teal, 0.4));
    land::pine(c, 24, 158, 42, 7);
    land::bush(c, 141, 156, 30, Leaf, 8);
}

void recruitHall(Canvas& c) {
    ground(c, 132, 172, 252, 48);
    land::tree(c, 48, 146, 92, Maple, 4);
    House h(c, 128, 148, 1, 18);
    h.terrace(0, 196, 86, 12);
    h.at(-74, 6);
    h.walls(12, 34, 44, 30, {.bays = 1});
    h.roof(42, 34, 44, 20, {.tiles = Teal});
    h.at(74, 6);
    h.walls(12, 34, 44, 30, {.bays = 1});
    h.roof(42, 34, 44, 20, {.tiles = Teal});
    h.at(0, 0);
    h.walls(12, 112, 58, 42, {.bays = 5});
    h.roof(54, 112, 58, 30, {.tiles = Teal});
    h.railing(72, 84, 42, 8);
    h.walls(74, 74, 34, 26, {.bays = 3, .door = false});
    h.roof(100, 74, 34, 36, {.tiles = Teal});
    h.sign("聚贤", 68, 46, 15);
    for (double x : {-52.0, -30.0, 30.0, 52.0}) h.lantern(x, 42, 42, 6.5);
    h.lantern(-80, 30, 34, 5), h.lantern(80, 30, 34, 5);
    land::willow(c, 226, 184, 60, 6);
    land::bush(c, 25, 176, 40, Leaf, 5), land::bush(c, 206, 190, 34, Gold, 6);
}

void hallOfFame(Canvas& c) {
    ground(c, 72, 122, 140, 34);
    House h(c, 71, 112, 1, 18);
    h.terrace(0, 110, 58, 8);
    h.terrace(8, 88, 46, 7);
    h.walls(15, 70, 34, 27, {.bays = 5, .plaster = rgb(0x8a3a24)});
    h.roof(42, 70, 34, 18, {.tiles = Amber});
    h.walls(57, 44, 20, 12, {.bays = 3, .door = false});
    h.roof(69, 44, 20, 24, {.tiles = Amber});
    h.lantern(-30, 32, 26, 5), h.lantern(30, 32, 26, 5);
    // Steles of the famous.
    for (double x : {-49.0, 49.0}) {
        Point p = h.place(x, 8, 24);
        props::stele(c, p.x, p.y, 25, "", rgb(0xc8bca0));
    }
    land::bush(c, 14, 128, 22, Leaf, 3), land::bush(c, 128, 130, 22, Leaf, 4);
}

void shop(Canvas& c) {
    ground(c, 104, 112, 200, 36);
    House h(c, 108, 100, 1, -18);
    h.terrace(0, 156, 52, 6, false);
    h.at(40, 0);
    h.walls(6, 66, 40, 27, {.bays = 3});
    h.roof(33, 66, 40, 26, {.tiles = Jade});
    h.at(-38, 0);
    h.walls(6, 76, 40, 31, {.bays = 3});
    h.roof(37, 76, 40, 17, {.tiles = Jade});
    h.walls(50, 46, 22, 13, {.bays = 3, .door = false});
    h.roof(63, 46, 22, 20, {.tiles = Jade});
    h.at(0, 0);
    // A striped awning over the goods.
    for (int i = 0; i < 8; i++) {
        double x = 8 + i * 8;
        c.fill(Path().polygon(
                   {h.place(x, 28, 22), h.place(x + 8, 28, 22), h.place(x + 8, 20, 38), h.place(x, 20, 38)}),
               i % 2 ? rgb(0xf0dcae) : rgb(0xc23b2a));
    }
    Random random(4);
    for (int i = 0; i < 9; i++) {
        Point p = h.place(12 + i * 7.0, 6, 32);
        Colour colour = std::vector<Colour>{rgb(0xe8a23a), rgb(0xd0503a), rgb(0x5a9a8a),
                                            rgb(0xa8703c)}[size_t(random.integer(0, 3))];
        Path jar = Path().ellipse(p.x, p.y - 3, 3.6, 4.2);
        c.fill(jar, Paint::vertical(p.y - 8, p.y, colour.lighter(0.3), colour.darker(0.3)));
        c.stroke(jar, palette::ink.with(0.8), 0.8);
    }
    for (double x : {-70.0, -38.0, -8.0, 74.0}) h.lantern(x, 29, 28, 5.5, rgb(0xe88a2a));
    land::bush(c, 18, 118, 30, Leaf, 2), land::bush(c, 193, 114, 24, Blossom.mix(Leaf, 0.3), 6);
}

void fort(Canvas& c) {
    ground(c, 90, 168, 176, 44);
    House h(c, 90, 152, 1, 18);
    auto turret = [&](double x, double z) {
        h.at(x, z);
        h.rampart(0, 26, 24, 44);
        h.walls(44, 20, 18, 11, {.bays = 1, .door = false});
        h.roof(55, 20, 18, 15, {.tiles = Slate, .ridge = 0.3, .gable = 1});
        h.at(0, 0);
    };
    turret(-58, -26), turret(58, -26);
    h.at(0, -6);
    h.rampart(0, 56, 40, 46);
    h.walls(46, 50, 32, 20, {.bays = 3, .door = false});
    h.roof(66, 50, 32, 14, {.tiles = Slate});
    h.walls(77, 32, 20, 13, {.bays = 3, .door = false});
    h.roof(90, 32, 20, 20, {.tiles = Slate});
    h.at(0, 26);
    h.rampart(0, 116, 12, 30, 22);
    h.at(0, 0);
    turret(-60, 26), turret(60, 26);
    h.lantern(-16, 22, 34, 5), h.lantern(16, 22, 34, 5);
    land::pine(c, 155, 180, 44, 3);
    land::bush(c, 18, 176, 30, Leaf, 3);
}

void doveLoft(Canvas& c) {
    ground(c, 82, 92, 150, 34);
    House h(c, 62, 80, 1, 18);
    h.terrace(0, 84, 42, 5);
    h.walls(5, 62, 30, 23, {.bays = 3});
    h.roof(28, 62, 30, 22, {.tiles = Teal});
    h.lantern(-24, 20, 22, 5), h.lantern(24, 20, 22, 5);
    // The loft on its post, with round doors.
    House loft(c, 132, 92, 1, 18);
    loft.post(-9, 0, 0, 40, 3.4, rgb(0x6a3c26)), loft.post(9, 0, 0, 40, 3.4, rgb(0x6a3c26));
    loft.walls(38, 30, 22, 22, {.bays = 1, .door = false, .lit = 0.3});
    loft.onFront(-15, 60, 11, [](Canvas& f) {
        f.fill(Path().rect(1, 4, 28, 17), Paint::vertical(0, 22, rgb(0x6a4028), rgb(0xa8703c)));
        for (int i = 0; i < 6; i++)
            f.fill(Path().circle(6 + (i % 3) * 9.0, 9 + (i / 3) * 8.0, 2.7), rgb(0x2a140c));
    });
    loft.roof(60, 30, 22, 18, {.tiles = Brick, .ridge = 0.2, .gable = 1});
    land::bush(c, 149, 108, 24, Blossom, 4), land::bush(c, 16, 108, 26, Leaf, 2);
}

void drillTower(Canvas& c) {
    ground(c, 60, 160, 118, 32);
    House h(c, 60, 150, 1, -18);
    h.terrace(0, 88, 52, 8);
    h.rampart(8, 60, 36, 30, 18, rgb(0x7a6a5c));
    h.walls(38, 54, 30, 20, {.bays = 3, .open = true});
    // The great drum stands between the open columns.
    Point drum = h.place(0, 48, 0);
    c.fill(Path().ellipse(drum.x, drum.y, 10, 10), rgb(0x8a2418));
    c.fill(Path().ellipse(drum.x, drum.y, 7.6, 7.6), rgb(0xf2dfb0));
    h.roof(58, 54, 30, 17, {.tiles = Brick});
    h.walls(72, 36, 20, 14, {.bays = 3, .door = false});
    h.roof(86, 36, 20, 26, {.tiles = Brick});
    for (double x : {-40.0, 40.0}) {
        Point p = h.place(x, 8, 22);
        c.push();
        c.move(p.x, p.y - 17);
        c.scale(0.42, 0.42);
        weapons::halberd(c, 2, rgb(0xc23b2a));
        c.pop();
    }
    h.lantern(-16, 34, 26, 5), h.lantern(16, 34, 26, 5);
    land::bush(c, 14, 168, 22, Leaf, 3), land::bush(c, 106, 168, 22, Maple, 4);
}

void summitArena(Canvas& c) {
    ground(c, 152, 140, 300, 56);
    // Round steps, pillars in a ring, and a great blade in the middle.
    const double x = 152, y = 101;
    auto ring = [&](double r, double top, double height, Colour stone) {
        c.fill(Path().ellipse(x, top + height, r, r * 0.34),
               Paint::linear({x - r, 0}, {x + r, 0},
                             {{0, stone.darker(0.2)}, {0.4, stone.darker(0.3)}, {1, stone.darker(0.62)}}));
        c.fill(Path().rect(x - r, top, 2 * r, height),
               Paint::linear({x - r, 0}, {x + r, 0},
                             {{0, stone.darker(0.2)}, {0.4, stone.darker(0.3)}, {1, stone.darker(0.62)}}));
        Path upper = Path().ellipse(x, top, r, r * 0.34);
        c.fill(upper, Paint::vertical(top - r * 0.34, top + r * 0.34, stone.darker(0.12), stone.lighter(0.22)));
        c.stroke(upper, palette::ink.with(0.7), 1.1);
        c.stroke(Path().ellipse(x, top, r * 0.93, r * 0.335), rgb(0xe2b659).with(0.8), 1.3);
    };
    ring(142, y + 5, 11, rgb(0xa09080));
    ring(122, y - 8, 11, rgb(0xac9a86));
    auto pillar = [&](double angle) {
        double px = x + std::cos(angle) * 110, py = y - 8 + std::sin(angle) * 35;
        c.fill(Path().rect(px - 4.5, py - 42, 9, 42),
               Paint::linear({px - 5, 0}, {px + 5, 0},
                             {{0, rgb(0xe0694a)}, {0.4, rgb(0xa63320)}, {1, rgb(0x4a140c)}}));
        for (double k : {0.0, 40.0}) c.fill(Path().rect(px - 6.5, py - 3 - k, 13, 4), rgb(0xd9a648));
        c.stroke(Path().rect(px - 4.5, py - 42, 9, 42), palette::ink.with(0.7), 1);
        c.fill(Path().ellipse(px, py - 48, 7, 3), rgb(0x3a241a));
        lampLight(c, px, py - 52, 22, 0.5);
        kit::flame(c, px, py - 47, 10, 15, uint64_t(px));
    };
    for (double a : {-2.6, -2.0, -1.14, -0.54}) pillar(a);
    c.fill(Path().ellipse(x, y - 8, 60, 21),
           Paint::radial({x, y - 8}, 60, {{0, rgb(0xffe0a0).with(0.8)}, {1, rgb(0xffb04a).with(0)}}));
    c.stroke(Path().ellipse(x, y - 8, 62, 21.5), rgb(0x8a2418), 2);
    c.push();
    c.move(x, y - 52);
    c.scale(0.95, -0.95);
    weapons::sword(c, 5, rgb(0xc23b2a));
    c.pop();
    land::rock(c, x, y - 2, 34, 14, rgb(0x7a746a), 3);
    for (double a : {2.86, 0.28}) pillar(a);
    // Stairs at the front.
    for (int i = 0; i < 7; i++) {
        double w = 46 + i * 2.4, sy = y + 32 + i * 4;
        c.fill(Path().rect(x - w / 2, sy, w, 4.4), Paint::vertical(sy, sy + 4.4, rgb(0xd6c6a8), rgb(0x746452)));
    }
    land::pine(c, 30, 156, 56, 4), land::pine(c, 276, 158, 46, 9);
    land::bush(c, 52, 162, 34, Leaf, 3), land::bush(c, 248, 164, 36, Gold, 5);
}

void blackMarket(Canvas& c) {
    ground(c, 64, 104, 122, 30);
    land::tree(c, 84, 92, 70, rgb(0x3c5a4a), 7);
    House h(c, 58, 96, 1, 18);
    h.terrace(0, 84, 40, 4, false, rgb(0x6a5a50));
    h.walls(4, 68, 30, 25, {.bays = 3, .lit = 0.55, .plaster = rgb(0x3a2c30), .column = rgb(0x4a2a3a)});
    h.roof(29, 68, 30, 14, {.tiles = Violet.darker(0.3)});
    h.walls(41, 42, 20, 14,
            {.bays = 3, .door = false, .lit = 0.8, .plaster = rgb(0x3a2c30), .column = rgb(0x4a2a3a)});
    h.roof(55, 42, 20, 20, {.tiles = Violet.darker(0.3)});
    h.lantern(-26, 22, 22, 5.5, rgb(0x7a3cc0)), h.lantern(27, 22, 22, 5.5, rgb(0x7a3cc0));
    for (double x : {96.0, 108.0, 101.0}) {
        double y = x == 101 ? 90 : 100;
        Path crate = Path().rect(x - 6, y - 10, 12, 11);
        c.fill(crate, Paint::vertical(y - 10, y, rgb(0x9a6a3c), rgb(0x5a3820)));
        c.stroke(crate.add(Path().moveTo(x - 6, y - 10).lineTo(x + 6, y + 1)), palette::ink, 0.9);
    }
    land::bush(c, 14, 110, 22, Leaf.darker(0.2), 3);
}

void starAltar(Canvas& c) {
    ground(c, 45, 106, 88, 26);
    const double x = 45;
    for (auto [r, y, h] : {Point3{40, 98, 8}, {31, 89, 8}, {22, 80, 8}}) {
        Colour stone = rgb(0x9a94a0);
        Paint side = Paint::linear({x - r, 0}, {x + r, 0}, {{0, stone.darker(0.1)}, {1, stone.darker(0.6)}});
        c.fill(Path().ellipse(x, y + h, r, r * 0.34), side);
        c.fill(Path().rect(x - r, y, 2 * r, h), side);
        c.fill(Path().ellipse(x, y, r, r * 0.34),
               Paint::vertical(y - r * 0.3, y + r * 0.3, stone, stone.lighter(0.35)));
        c.stroke(Path().ellipse(x, y, r, r * 0.34), palette::ink.with(0.6), 0.9);
    }
    lampLight(c, x, 44, 44, 0.55, rgb(0x8a9aff));
    // Rings of the heavens round a shining stone.
    c.fill(Path().brush({{x, 82}, {x, 64}}, {9, 5}), rgb(0x7a5424));
    for (auto [rx, ry, turn] : {Point3{26, 9, -24}, {26, 9, 32}, {25, 25, 0}}) {
        Path ring = Path().ellipse(0, 0, rx, ry).turned(turn).moved(x, 42);
        c.stroke(ring, rgb(0x3a200e), 4);
        c.stroke(ring, rgb(0xf0c468), 2.2);
    }
    Path stone = Path().star(x, 42, 13, 8, 4, 45);
    c.glow(stone, rgb(0xa0b4ff), 7, 2);
    c.fill(stone, Paint::vertical(28, 56, rgb(0xffffff), rgb(0x7a8aff)));
    c.stroke(stone, rgb(0x2c2a6a), 1);
    land::bush(c, 11, 112, 18, Leaf, 3), land::bush(c, 79, 114, 18, Blossom, 4);
}

const Family town(__FILE__, [](Jobs& jobs) {
    const std::map<std::string, void (*)(Canvas&)> painters{
        {"qyh", gangHall},         {"ore", floatingIsle}, {"tower", trialTowers},
        {"zxg", recruitHall},      {"fame", hallOfFame},  {"zhp", shop},
        {"manor", fort},           {"mail", doveLoft},    {"arena", drillTower},
        {"dianfeng", summitArena}, {"hs", blackMarket},   {"bw", starAltar}};
    for (const Plot& plot : Plots) {
        auto painter = painters.find(plot.key);
        if (painter == painters.end()) throw std::runtime_error(std::string("nobody has drawn ") + plot.name);
        jobs.picture(std::string("image/scene/btn_") + plot.key, plot.width, plot.height, painter->second);
    }
});
} // namespace
