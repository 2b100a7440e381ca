#include "art/Art.h"
#include "art/scenes/Hall.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Places.h"
#include "art/scenes/Props.h"

#include <algorithm>
#include <array>
#include <cmath>

// Grounds of whole screens. What matters lies in the middle 1136 x 640; the rest is for wider and higher
// windows.
namespace {
const std::string S = "image/scene/";
constexpr int Width = 1424, Height = 852;
using namespace land;

// A city gate over its moat, the first thing that a player sees.
void login(Canvas& c) {
    const Hour& h = dawn;
    Point sun{935, 330};
    const double shore = 612;
    sky(c, h, sun, 44, 530, 5);
    mountains(c, h, 500, 230, 0.62, 14, 1.1);
    mist(c, {0, 360, Width, 170}, h.air.with(0.75), 2);
    mountains(c, h, 548, 170, 0.4, 23, 1.5);
    mist(c, {0, 440, Width, 130}, h.air.with(0.9), 3);

    // The wall runs past the gate, from near the viewer into the distance.
    House wall(c, 440, 586, 2, -13, 20);
    wall.at(-320, -12);
    wall.rampart(0, 460, 26, 42, 0, rgb(0x6a5c60));
    wall.at(340, -12);
    wall.rampart(0, 540, 26, 42, 0, rgb(0x6a5c60));
    for (double x : {150.0, 280.0, 400.0, 520.0}) {
        wall.at(x, -12);
        wall.walls(42, 30, 20, 14, {.bays = 3, .door = false});
        wall.roof(56, 30, 20, 18, {.tiles = rgb(0x3c4a62)});
    }
    haze(c, 1080, 510, 420, 60, h.air.with(0.9));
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
    Point gate = wall.place(-105, 0, 29), corner = wall.place(105, 0, 29), turn = wall.place(105, 0, 1),
          far = wall.place(600, 0, 1);
    Path bank = Path()
                    .moveTo(-10, shore + 8)
                    .lineTo(wall.place(-330, 0, 1).x, wall.place(-330, 0, 1).y)
                    .lineTo(wall.place(-105, 0, 1).x, wall.place(-105, 0, 1).y)
                    .lineTo(gate.x, gate.y)
                    .lineTo(corner.x, corner.y)
                    .lineTo(turn.x, turn.y)
                    .lineTo(far.x, far.y)
                    .lineTo(Width + 10, shore + 8)
                    .close();
    c.fill(bank,
           Paint::linear({600, 0}, {1300, 0}, {{0, rgb(0x7a7450)}, {0.5, rgb(0x9a8a60)}, {1, rgb(0xc8a47c)}}));
    Random random(8);
    for (int i = 0; i < 60; i++) {
        double x = random.range(corner.x + 20, Width),
               top = corner.y + (far.y - corner.y) * (x - corner.x) / (far.x - corner.x),
               y = random.range(top + 8, shore + 2);
        double air = std::clamp((x - 600) / 1200, 0.0, 0.6), size = 1 - air * 0.6;
        uint64_t leaves = random.bits();
        if (i % 3)
            bush(c, x, y, random.range(24, 44) * size, rgb(0x4f6a48).mix(h.air, air), leaves);
        else
            tree(c, x, y, random.range(56, 92) * size, (i % 2 ? rgb(0xe0a8a4) : rgb(0x56745a)).mix(h.air, air),
                 leaves);
    }
    haze(c, 1050, shore - 6, 460, 26, h.air.with(0.5));
    lake(c, h, shore, Height, 4);

    // A stone bridge leads to the gate; it widens towards the viewer.
    auto left = [](double t) { return Point{406 - 30 * t, 620 + 232 * t}; };
    auto right = [](double t) { return Point{500 + 230 * t, 614 + 238 * t}; };
    Path road = Path().polygon({left(0), right(0), right(1), left(1)});
    c.fill(road, Paint::vertical(614, 852, rgb(0xe8c8a0), rgb(0x6a5048)));
    for (int i = 0; i < 10; i++) {
        double t = i * i / 81.0;
        c.stroke(Path().moveTo(left(t).x, left(t).y).lineTo(right(t).x, right(t).y), h.ink.with(0.3), 0.8 + t);
    }
    for (int side = 0; side < 2; side++)
        for (int i = 0; i < 8; i++) {
            auto edge = [&](double t) { return side ? right(t) : left(t); };
            double t = i * i / 49.0, u = (i + 1) * (i + 1) / 49.0, s = 1 + 2.6 * t, n = 1 + 2.6 * u;
            Point p = edge(t), q = edge(u);
            c.fill(Path().polygon(
                       {{p.x, p.y - 11 * s}, {q.x, q.y - 11 * n}, {q.x, q.y - 7 * n}, {p.x, p.y - 7 * s}}),
                   rgb(0xcbb09a));
            Path post = Path().roundRect(p.x - 3 * s, p.y - 15 * s, 6 * s, 17 * s, 2 * s);
            c.fill(post,
                   Paint::linear({p.x - 3 * s, 0}, {p.x + 3 * s, 0}, {{0, rgb(0xf0d8b8)}, {1, rgb(0x5a4a4c)}}));
            c.stroke(post, h.ink.with(0.6), 0.9);
        }
    for (auto [x, y, size] : std::vector<std::array<double, 3>>{{432, 640, 30}, {470, 652, 34}, {520, 690, 44}})
        props::walker(c, x, y, size, uint64_t(x) + 2);
    props::boat(c, 830, 672, 74), props::boat(c, 1030, 640, 46);

    // The near banks frame the water.
    rock(c, 1240, 790, 330, 100, rgb(0x4a4450), 4), rock(c, 1090, 780, 130, 44, rgb(0x56505a), 9);
    pine(c, 1190, 724, 390, 12, rgb(0x27504c));
    rock(c, 170, 790, 240, 70, rgb(0x4a4450), 2);
    willow(c, 190, 742, 270, 4, rgb(0x8a9448));
    c.fill(Path().rect(0, 770, 300, 90).rect(1020, 770, 420, 90),
           Paint::vertical(760, 852, rgb(0x3a3440).with(0), rgb(0x2a2430)));
    for (double x : {262.0, 290.0, 1040.0, 1070.0, 1130.0}) grass(c, x, 768, 48, rgb(0x5a6a40), uint64_t(x));
    cranes(c, 640, 236, 15, 5, 3);
    finish(c, sun, h.light, 0.3, 0.5);
}

// The lit cloth of the theatre itself: dark hills in one colour, a wooden frame and drawn curtains.
constexpr Hour lampLit(Colour glow) {
    Colour black = rgb(0x120a0a);
    return {black.mix(glow, 0.07), black.mix(glow, 0.2),  black.mix(glow, 0.42), glow,
            black.mix(glow, 0.3),  black.mix(glow, 0.15), black.mix(glow, 0.24), black,
            black.mix(glow, 0.2)};
}

void stage(Canvas& c, Colour glow, Colour cloth, bool rays) {
    const Hour h = lampLit(glow);
    Point lamp{712, 400};
    sky(c, h, lamp, 0, 660, 7);
    if (rays) kit::rays(c, lamp.x, lamp.y, 760, 30, glow.with(0.16), 4);
    mountains(c, h, 690, 230, 0.35, 31, 1.2);
    mist(c, {0, 520, Width, 190}, h.air.with(0.6), 3);
    mountains(c, h, 780, 200, 0, 37, 1.4);
    mist(c, {0, 640, Width, 180}, h.air.with(0.7), 5);
    c.fill(Path().rect(0, 700, Width, 152), Paint::vertical(700, 852, h.top.with(0), h.top));
    for (int i = 0; i < 5; i++)
        kit::cloud(c, 150 + i * 280.0, 806 + (i % 2) * 18, 260, glow.with(0.12), uint64_t(i + 3));
    props::curtain(c, -6, -6, 170, Height + 12, cloth);
    props::curtain(c, Width + 6, -6, -170, Height + 12, cloth);
    finish(c, lamp, glow, 0.12, 0.65);
}

void cloth(Canvas& c) {
    c.fill(c.whole(), Paint::silk());
    haze(c, 712, 400, 720, 420, rgb(0x6a3420).with(0.5));
    const Hour h = lampLit(rgb(0x8a4a28));
    mountains(c, h, 800, 150, 0.1, 5, 1.4);
    mist(c, {0, 660, Width, 160}, h.top.with(0.8), 3);
    finish(c, {712, 400}, rgb(0x8a4a28), 0.06, 0.8);
}

// Where the lineup is drawn up: a paved square under cliffs.
void parade(Canvas& c) {
    const Hour& h = dusk;
    sky(c, h, {712, 180}, 0, 330, 12);
    mountains(c, h, 330, 170, 0.5, 3);
    mist(c, {0, 190, Width, 170}, h.air.with(0.8), 4);
    square(c, h, 318, rgb(0x8a5c48));
    haze(c, 712, 360, 640, 120, h.light.with(0.4));
    for (double x : {190.0, 1234.0}) {
        shadow(c, x, 610, 60, 150, {712, 180});
        props::flag(c, x, 610, 220, rgb(0xb8321f), "战", x < 700 ? 1 : -1);
    }
    finish(c, {712, 340}, h.light, 0.16, 0.5);
}

void cliffs(Canvas& c) {
    Hour h = dusk;
    h.crown = rgb(0x4a4a58), h.slope = rgb(0x8a6450), h.air = rgb(0xd99a70);
    for (auto [x, w, t] : std::vector<std::array<double, 3>>{{60, 420, 280},
                                                             {1364, 430, 284},
                                                             {330, 330, 250},
                                                             {1090, 340, 254},
                                                             {560, 260, 150},
                                                             {870, 270, 156}})
        mountain(c, h, x, 296, w, t, 0.06, uint64_t(x));
    // What is below dissolves, so that the square shows.
    c.shade([](int, int y, Colour old) { return old.with(old.a * std::clamp((296.0 - y) / 90, 0.0, 1.0)); });
}

void warTable(Canvas& c) {
    c.fill(c.whole(), Paint::wood());
    c.fill(c.whole(),
           Paint::radial(
               {712, 400}, 820,
               {{0, rgb(0xffb060).with(0.22)}, {0.6, rgb(0x3a140a).with(0.3)}, {1, rgb(0x0c0404).with(0.85)}}));
    // The maps of the campaign, 1136 x 500, lie on this sheet. Round it is nothing that could be taken for a
    // button.
    Path sheet = Path().roundRect(138, 155, 1148, 501, 5);
    c.shadow(sheet, 14, 8);
    c.fill(sheet, Paint::paper());
    c.fill(sheet,
           Paint::radial({712, 420}, 760, {{0, rgb(0xffe0a0).with(0.12)}, {1, rgb(0x4a2410).with(0.62)}}));
    c.push();
    c.clip(sheet);
    for (auto [x, y] : {Point{200, 270},
                        {360, 240},
                        {1070, 240},
                        {1220, 280},
                        {200, 670},
                        {430, 676},
                        {980, 676},
                        {1220, 668}}) {
        Hour ink = day;
        ink.crown = rgb(0x6a4a2c), ink.slope = rgb(0xa88450), ink.air = rgb(0xc8a870);
        mountain(c, ink, x, y, 190, 80, 0.25, uint64_t(x + y));
    }
    c.pop();
    for (double x : {118.0, 1306.0}) {
        Path rod = Path().roundRect(x - 17, 135, 34, 540, 14);
        c.shadow(rod, 8, 5);
        c.fill(rod, Paint::linear({x - 17, 0}, {x + 17, 0},
                                  {{0, rgb(0x8a3a22)}, {0.35, rgb(0xc86a40)}, {1, rgb(0x3a140c)}}));
        for (double y : {123.0, 673.0}) c.fill(Path().roundRect(x - 21, y, 42, 18, 6), Paint::metal(y, y + 18));
    }
    for (double x : {172.0, 1252.0}) {
        double y = 120;
        c.fill(Path().ellipse(x, y + 22, 30, 9), Paint::metal(y + 12, y + 32, rgb(0xb07a34)));
        c.fill(Path().rect(x - 9, y - 26, 18, 48),
               Paint::linear({x - 9, 0}, {x + 9, 0}, {{0, rgb(0xd85a40)}, {1, rgb(0x6a1a10)}}));
        lampLight(c, x, y - 40, 190, 0.42);
        kit::flame(c, x, y - 24, 13, 30, uint64_t(x));
    }
    finish(c, {712, 380}, rgb(0xffb060), 0.1, 0.5);
}

void riverBank(Canvas& c) {
    const Hour& h = day;
    Point sun{980, 210};
    sky(c, h, sun, 40, 440, 23);
    mountains(c, h, 430, 210, 0.66, 41);
    mist(c, {0, 300, Width, 150}, h.air.with(0.8), 2);
    mountains(c, h, 470, 150, 0.3, 46, 1.6);
    mist(c, {0, 380, Width, 110}, h.air.with(0.85), 3);
    lake(c, h, 466, 720, 8);
    for (auto [x, y, w] : std::vector<std::array<double, 3>>{{930, 520, 60}, {420, 560, 84}})
        props::boat(c, x, y, w);
    Path bank = Path()
                    .moveTo(-10, 640)
                    .curveTo(260, 620, 520, 710, 760, 696)
                    .curveTo(1020, 680, 1180, 600, 1440, 620)
                    .lineTo(1440, 860)
                    .lineTo(-10, 860)
                    .close();
    c.fill(bank, Paint::vertical(620, 800, rgb(0xa8a860), rgb(0x3f5a3a)));
    c.stroke(bank, rgb(0xf0e4b0).with(0.6), 3);
    willow(c, 235, 690, 400, 4, rgb(0x8fa04a)), willow(c, 1215, 676, 350, 9, rgb(0x8fa04a));
    for (int i = 0; i < 24; i++) grass(c, 150 + i * 48.0, 716 + (i % 3) * 14, 34, rgb(0x6a8a44), uint64_t(i));
    for (double x : {360.0, 1080.0}) rock(c, x, 724, 100, 48, rgb(0x7a7a6c), uint64_t(x));
    cranes(c, 520, 180, 14, 4, 8);
    finish(c, sun, h.light, 0.22, 0.42);
}

// The foot of the monster tower, which is built up over it as soon as the server has told how far the player
// is.
void towerFoot(Canvas& c) {
    constexpr int Storey = 568, Overlap = 2;
    constexpr double Ground = (Height + 640) / 2.0;
    c.fill(c.whole(), rgb(0x8a7c68));
    double foot = Ground;
    for (bool ground : {true, false}) {
        Canvas storey(Width, Storey);
        places::towerStorey(storey, ground);
        c.draw(storey, 0, foot - Storey);
        foot -= Storey - Overlap;
    }
}

void starTerrace(Canvas& c) {
    const Hour& h = night;
    Point moon{712, 190};
    sky(c, h, moon, 62, 640, 43);
    stars(c, 520, 4);
    // Constellations joined by fine lines.
    Random random(12);
    for (int g = 0; g < 7; g++) {
        double x = 90 + g * 205.0, y = random.range(70, 300);
        Path line;
        for (int i = 0; i < 5; i++) {
            if (std::hypot(x - moon.x, y - moon.y) > 120) {
                line.empty() ? line.moveTo(x, y) : line.lineTo(x, y);
                c.fill(Path().circle(x, y, 3.2), rgb(0xfff4d0));
                lampLight(c, x, y, 16, 0.5, rgb(0xa0c4ff));
            }
            x += random.range(20, 60), y += random.range(-50, 50);
        }
        if (!line.empty()) c.stroke(line, rgb(0xcfe0ff).with(0.5), 1.1);
    }
    mountains(c, h, 620, 190, 0.45, 51);
    mist(c, {0, 470, Width, 180}, h.air.with(0.7), 2);
    square(c, h, 612, rgb(0x52698c));
    for (double r : {690.0, 640.0, 420.0})
        c.stroke(Path().ellipse(712, 850, r, r * 0.34), rgb(0xffe0a0).with(0.4), r == 640 ? 1.5 : 4);
    props::balustrade(c, -10, Width + 10, 632, 56, rgb(0x9ab0cc));
    for (double x : {216.0, 1208.0}) props::brazier(c, x, 690, 130);
    finish(c, moon, rgb(0xbcd4ff), 0.16, 0.5);
}

// Each stage sets up flags of its own here.
void duelSquare(Canvas& c) {
    const Hour& h = dusk;
    Point sun{712, 250};
    sky(c, h, sun, 54, 460, 53);
    mountains(c, h, 440, 200, 0.55, 61);
    mist(c, {0, 320, Width, 140}, h.air.with(0.8), 2);
    House gate(c, 712, 470, 1.9, 8, 16);
    gate.rampart(0, 230, 40, 46, 40, rgb(0x7a5c54));
    gate.walls(46, 130, 30, 28, {.bays = 7, .door = false});
    gate.roof(74, 130, 30, 36, {.tiles = rgb(0x7a3426)});
    for (double side : {-1.0, 1.0})
        for (int i = 0; i < 3; i++) {
            House stand(c, 712 + side * (390 + i * 190.0), 476, 1, side * -12, 16);
            stand.terrace(0, 170, 44, 14, false, rgb(0x8a7068));
            stand.walls(14, 150, 34, 36, {.bays = 5, .open = true});
            stand.roof(50, 150, 34, 34, {.tiles = rgb(0x4a3a44)});
        }
    square(c, h, 470, rgb(0x8a5a4a));
    haze(c, 712, 500, 620, 90, h.light.with(0.45));
    finish(c, sun, h.light, 0.2, 0.48);
}

void dreamRealm(Canvas& c) {
    const Hour h = tinted(night, rgb(0x9a6ad0), 0.36);

    // What is found there stands before the moon.
    Point moon{712, 386};
    sky(c, h, moon, 150, 760, 63);
    stars(c, 420, 9);
    pinnacles(c, h, 820, 330, 0.6, 71);
    mist(c, {0, 480, Width, 260}, h.air.with(0.8), 2);
    // Isles that float, each with its house or its tree.
    for (auto [x, y, w] : std::vector<std::array<double, 3>>{
             {222, 420, 210}, {1196, 226, 150}, {560, 196, 96}, {90, 610, 150}, {1290, 560, 220}}) {
        Path isle = Path().polygon({{x - w / 2, y},
                                    {x - w * 0.3, y - 8},
                                    {x + w * 0.28, y - 9},
                                    {x + w / 2, y},
                                    {x + w * 0.3, y + w * 0.16},
                                    {x + w * 0.18, y + w * 0.2},
                                    {x + w * 0.04, y + w * 0.42},
                                    {x - w * 0.1, y + w * 0.22},
                                    {x - w * 0.3, y + w * 0.14}});
        c.glow(isle, rgb(0xb090ff).with(0.4), 12);
        c.fill(isle, Paint::vertical(y - 10, y + w * 0.4, rgb(0x7aa08a), rgb(0x2a2450)));
        c.stroke(isle, h.ink, 1.6);
        c.fill(Path().ellipse(x, y - 3, w * 0.48, 8), rgb(0x8fc09a));
        if (w > 200) {
            House house(c, x - 10, y, w / 190, 16);
            house.terrace(0, 66, 34, 5, false);
            house.walls(5, 50, 24, 20, {.bays = 3});
            house.roof(25, 50, 24, 14, {.tiles = rgb(0x5a4a8a)});
            house.walls(35, 30, 14, 11, {.bays = 3, .door = false});
            house.roof(46, 30, 14, 19, {.tiles = rgb(0x5a4a8a)});
        }
        pine(c, x + w * 0.32, y, w * 0.3 + 30, uint64_t(x), rgb(0x3f6a72));
        waterfall(c, x - w * 0.34, y + 2, y + w * 0.62, w * 0.045 + 3, uint64_t(x));
    }
    mist(c, {0, 600, Width, 250}, h.air.with(0.95), 4);
    for (int i = 0; i < 7; i++)
        kit::cloud(c, 60 + i * 220.0, 716 + (i % 2) * 26, 300, rgb(0xe0d0ff).with(0.5), uint64_t(i + 2));
    finish(c, moon, rgb(0xd8c0ff), 0.18, 0.5);
}

void hallOfFame(Canvas& c) {
    drawHall(c, {.cloth = rgb(0x8a2418), .sign = "名人堂", .carpet = false, .picture = [](Canvas& wall) {
                     sky(wall, evening, {210, 80}, 24, 170, 3);
                     mountains(wall, evening, 190, 110, 0.3, 4);
                     mist(wall, {0, 120, 420, 80}, evening.air.with(0.8), 3);
                 }});
    // Six plinths: three behind, three before.
    auto plinth = [&](double x, double y, double w, double h, Colour metal) {
        haze(c, x, y + h, w * 0.62, w * 0.12, rgb(0x0c0404).with(0.8));
        Paint side =
            Paint::linear({x - w / 2, 0}, {x + w / 2, 0},
                          {{0, metal.darker(0.1)}, {0.35, metal.darker(0.3)}, {1, metal.darker(0.75)}});
        c.fill(Path().ellipse(x, y + h, w / 2, w * 0.13), side);
        c.fill(Path().rect(x - w / 2, y, w, h), side);
        for (double at : {0.22, 0.86})
            c.stroke(Path()
                         .moveTo(x - w / 2, y + h * at)
                         .curveTo(x - w * 0.3, y + h * at + w * 0.15, x + w * 0.3, y + h * at + w * 0.15,
                                  x + w / 2, y + h * at),
                     rgb(0xf0c868).with(0.7), 2);
        Path top = Path().ellipse(x, y, w / 2, w * 0.13);
        c.fill(top, Paint::vertical(y - w * 0.13, y + w * 0.13, metal, metal.lighter(0.35)));
        kit::goldLine(c, top, 2.6);
        lampLight(c, x, y, w * 0.7, 0.16);
    };
    plinth(402, 400, 190, 142, rgb(0xb4bcc4));
    plinth(1022, 400, 190, 142, rgb(0xb8784a));
    plinth(712, 388, 200, 154, rgb(0xe8b84c));
    for (double x : {372.0, 712.0, 1052.0}) plinth(x, 612, 200, 84, rgb(0x7a4a34));
}

const Family screens(__FILE__, [](Jobs& jobs) {
    const std::pair<const char*, void (*)(Canvas&)> all[] = {
        {"bj0.jpg", cloth},
        {"bj_login.jpg", login},
        {"bg_general.jpg", [](Canvas& c) { stage(c, rgb(0xc4783a), rgb(0x5a1a14), false); }},
        {"bg_light_gold", [](Canvas& c) { stage(c, rgb(0xe8a840), rgb(0x7a2a14), true); }},
        {"bg_light_purple", [](Canvas& c) { stage(c, rgb(0xa070d8), rgb(0x3a1a4a), true); }},
        {"bg_fight_1", parade},
        {"bj_combat.jpg", warTable},
        {"bg_trigger.jpg", riverBank},
        {"bg_zyt.jpg", towerFoot},
        {"bg_zxt.jpg", starTerrace},
        {"bj_ring.jpg", duelSquare},
        {"bj_dx.jpg", dreamRealm},
        {"bg_mrt.jpg", hallOfFame}};
    for (auto& [name, draw] : all) jobs.picture(S + name, Width, Height, draw);
    jobs.picture(S + "bg_fight_2", Width, 300, cliffs);
});
} // namespace
