#include "art/Art.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"

#include <algorithm>

// Grounds of whole screens. What matters lies in the middle 1136 x 640; the rest is for wider and higher
// windows.
namespace {
const std::string S = "image/scene/";
constexpr int Width = 1424, Height = 852;
using namespace land;

// A city gate over its moat, the first thing that a player sees.
void login(Canvas& c) {
    const Hour& h = dawn;
    Point sun{905, 352};
    sky(c, h, sun, 44, 560, 5);
    mountains(c, h, 540, 230, 0.66, 14, 1.1);
    mist(c, {0, 400, Width, 170}, h.air.with(0.75), 2);
    mountains(c, h, 590, 170, 0.42, 23, 1.5);
    mist(c, {0, 480, Width, 130}, h.air.with(0.9), 3);
    mountain(c, h, 1330, 640, 420, 190, 0.25, 8);
    mist(c, {700, 560, 724, 90}, h.air.with(0.9), 4);

    // The wall runs from the gate into the distance.
    House wall(c, 350, 640, 2, -13, 20);
    wall.at(340, -12);
    wall.rampart(0, 540, 26, 42, 0, rgb(0x6a5c60));
    for (double x : {150.0, 290.0, 415.0, 540.0}) {
        wall.at(x, -12);
        wall.walls(42, 30, 20, 14, {.bays = 3, .door = false});
        wall.roof(56, 30, 20, 18, {.tiles = rgb(0x3c4a62)});
    }
    haze(c, 1000, 560, 420, 60, h.air.with(0.9));
    wall.at(0, 0);
    wall.rampart(0, 210, 58, 62, 44, rgb(0x75666a));
    wall.railing(62, 150, 48, 8);
    wall.walls(62, 132, 42, 32, {.bays = 7, .door = false});
    wall.roof(94, 132, 42, 26, {.tiles = rgb(0x33506a)});
    wall.walls(112, 92, 28, 20, {.bays = 5, .door = false});
    wall.roof(132, 92, 28, 36, {.tiles = rgb(0x33506a)});
    wall.sign("洛阳", 124, 26, 17);
    for (double x : {-58.0, -36.0, 36.0, 58.0}) wall.lantern(x, 84, 32, 6);
    wall.lantern(-32, 42, 31, 7), wall.lantern(32, 42, 31, 7);
    wall.banner(-88, 62, 22, 86, rgb(0xb8321f), "", -1), wall.banner(88, 62, 22, 86, rgb(0xb8321f), "汉");
    // The bank between wall and water.
    Path bank = Path().polygon({{-10, 640},
                                wall.place(-105, 0, 29),
                                wall.place(105, 0, 29),
                                wall.place(105, 0, 1),
                                wall.place(610, 0, 1),
                                {1440, 660},
                                {1440, 668},
                                {-10, 668}});
    c.fill(bank,
           Paint::linear({200, 0}, {1300, 0}, {{0, rgb(0x5a5a48)}, {0.5, rgb(0x8a7c58)}, {1, rgb(0xc8a47c)}}));
    Random random(8);
    for (int i = 0; i < 46; i++) {
        double x = random.range(0, 1420), y = 662 - (x > 570 ? (x - 570) * 0.1 * random.unit() : 0),
               far = std::clamp((x - 500) / 1300, 0.0, 0.6);
        if (x > 250 && x < 480) continue;
        if (i % 3)
            bush(c, x, y, random.range(24, 44) * (1 - far * 0.6), rgb(0x4f6a48).mix(h.air, far), random.bits());
        else
            tree(c, x, y, random.range(50, 84) * (1 - far * 0.7),
                 (i % 2 ? rgb(0xe0a8a4) : rgb(0x56745a)).mix(h.air, far), random.bits());
    }
    haze(c, 1000, 650, 460, 30, h.air.with(0.6));

    lake(c, h, 656, Height, 4);
    // A stone bridge leads to the gate, and the near bank frames the water.
    Path road = Path().polygon({{318, 664}, {412, 658}, {640, 852}, {340, 852}});
    c.fill(road, Paint::vertical(650, 852, rgb(0xe8c8a0), rgb(0x6a5048)));
    for (int i = 0; i < 9; i++) {
        double t = i * i / 64.0, y = 655 + 200 * t;
        c.stroke(Path().moveTo(319 + 20 * t, y + 8).lineTo(413 + 226 * t, y + 1 + 4 * t), h.ink.with(0.3),
                 0.8 + t);
    }
    for (int side = 0; side < 2; side++)
        for (int i = 0; i < 8; i++) {
            double t = i * i / 49.0, x = side ? 413 + 225 * t : 319 + 20 * t, y = 660 + 192 * t,
                   s = 1 + 2.6 * t;
            c.fill(Path().roundRect(x - 3 * s, y - 15 * s, 6 * s, 17 * s, 2 * s),
                   Paint::linear({x - 3 * s, 0}, {x + 3 * s, 0}, {{0, rgb(0xf0d8b8)}, {1, rgb(0x5a4a4c)}}));
            c.stroke(Path().roundRect(x - 3 * s, y - 15 * s, 6 * s, 17 * s, 2 * s), h.ink.with(0.6), 0.9);
            if (i == 7) continue;
            double u = (i + 1) * (i + 1) / 49.0, nx = side ? 413 + 225 * u : 319 + 20 * u, ny = 660 + 192 * u,
                   ns = 1 + 2.6 * u;
            c.fill(Path().polygon({{x, y - 11 * s}, {nx, ny - 11 * ns}, {nx, ny - 7 * ns}, {x, y - 7 * s}}),
                   rgb(0xcbb09a));
        }
    rock(c, 1290, 850, 260, 90, rgb(0x4a4450), 4), rock(c, 1130, 852, 140, 46, rgb(0x56505a), 9);
    pine(c, 1270, 792, 420, 12, rgb(0x27504c));
    rock(c, 60, 860, 220, 60, rgb(0x4a4450), 2);
    willow(c, 70, 830, 300, 4, rgb(0x8a9448));
    for (double x : {180.0, 215.0, 1050.0, 1085.0, 1200.0}) grass(c, x, 852, 52, rgb(0x5a6a40), uint64_t(x));
    cranes(c, 610, 260, 15, 5, 3);
    finish(c, sun, h.light, 0.3, 0.5);
}

const Family screens(__FILE__, [](Jobs& jobs) { jobs.picture(S + "bj_login.jpg", Width, Height, login); });
} // namespace
