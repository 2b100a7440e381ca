#include "art/Art.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"

#include <array>
#include <functional>

// What stands on the maps: camps, towns and forts, open or hidden in clouds. Stars lie across their foot.
namespace {
using namespace land;
const Colour Teal = rgb(0x2b5a66), Jade = rgb(0x2f6a50), Amber = rgb(0xb0742a), Slate = rgb(0x414a58),
             Brick = rgb(0x8a3d28), Violet = rgb(0x4a3f6a);
const Colour Leaf = rgb(0x4f7a46), Maple = rgb(0xc2512c), Blossom = rgb(0xe0a0a0), Dry = rgb(0xb8983c);

void mound(Canvas& c, double w, double foot, Colour grass = rgb(0x7a9450)) {
    double x = c.width() / 2.0, h = w * 0.2;
    haze(c, x, foot + 2, w * 0.56, h * 0.9, rgb(0x141812).with(0.7));
    Path hill = Path()
                    .moveTo(x - w / 2, foot)
                    .curveTo(x - w * 0.46, foot - h * 0.9, x - w * 0.3, foot - h * 1.3, x, foot - h * 1.3)
                    .curveTo(x + w * 0.3, foot - h * 1.3, x + w * 0.46, foot - h * 0.9, x + w / 2, foot)
                    .curveTo(x + w * 0.3, foot + h * 0.5, x - w * 0.3, foot + h * 0.5, x - w / 2, foot)
                    .close();
    c.fill(hill,
           Paint::linear({0, foot - h * 1.3}, {0, foot + h * 0.4},
                         {{0, grass.lighter(0.25)}, {0.5, grass}, {0.75, rgb(0x8a7048)}, {1, rgb(0x4a3826)}}));
    c.stroke(hill, palette::ink.with(0.75), 1.3);
}

// One hall of the usual kind.
void hall(House& h, double X, double Z, double y, double w, double d, double tall, Colour tiles,
          double roof = 0) {
    h.at(X, Z);
    h.walls(y, w, d, tall, {.bays = w > 40 ? 5 : 3});
    h.roof(y + tall, w, d, roof > 0 ? roof : tall * 1.05, {.tiles = tiles});
    h.at(0, 0);
}

void tower(House& h, double X, double Z, double y, double w, int floors, double tall, Colour tiles) {
    h.at(X, Z);
    for (int i = 0; i < floors; i++, w *= 0.86) {
        h.walls(y, w, w * 0.75, tall, {.bays = 3, .door = i == 0});
        h.roof(y + tall, w, w * 0.75, i + 1 < floors ? tall * 0.65 : tall * 1.5,
               {.tiles = tiles, .ridge = i + 1 < floors ? 0.7 : 0.2, .gable = 1});
        y += tall * 1.42;
    }
    h.at(0, 0);
}

void wallRound(House& h, double w, double d, double tall, Colour stone, double gate = 14) {
    h.at(0, d / 2);
    h.rampart(0, w, 8, tall, gate, stone);
    h.at(0, 0);
}

const std::function<void(Canvas&)> Towns[] = {
    [](Canvas& c) { // walled town
        mound(c, 142, 104);
        House h(c, 75, 90, 1, 18);
        hall(h, -26, -12, 4, 30, 18, 14, Teal), hall(h, 24, -14, 4, 30, 18, 14, Teal);
        tower(h, 0, -4, 4, 34, 2, 15, Teal);
        wallRound(h, 100, 38, 18, rgb(0x8a7a6c));
    },
    [](Canvas& c) { // pagoda
        mound(c, 136, 104);
        pine(c, 118, 94, 62, 4), tree(c, 28, 96, 44, Maple, 3);
        House h(c, 72, 92, 1, 18);
        h.terrace(0, 54, 40, 6);
        tower(h, 0, 0, 6, 34, 4, 11, Jade);
    },
    [](Canvas& c) { // camp
        mound(c, 142, 104, rgb(0xa08a50));
        props::palisade(c, 18, 132, 78, 24, 3);
        props::tent(c, 44, 88, 46, rgb(0xb08a58)), props::tent(c, 108, 88, 46, rgb(0xb08a58)),
            props::tent(c, 76, 98, 62, rgb(0xa83a28));
        props::flag(c, 112, 98, 66, rgb(0xb8321f)), props::flag(c, 34, 98, 60, rgb(0xd0a030));
    },
    [](Canvas& c) { // pass between cliffs
        mound(c, 146, 106, rgb(0x9a8450));
        Hour h = dusk;
        h.crown = rgb(0x6a5a54);
        mountain(c, h, 24, 106, 78, 92, 0, 5), mountain(c, h, 128, 106, 74, 84, 0, 8);
        House g(c, 76, 94, 1, 14);
        g.rampart(0, 62, 20, 30, 18, rgb(0x8a7464));
        hall(g, 0, 0, 30, 42, 14, 13, Slate);
    },
    [](Canvas& c) { // harbour
        c.fill(Path().ellipse(75, 104, 70, 17), Paint::vertical(88, 120, rgb(0xa0c8c0), rgb(0x2f6a7a)));
        c.stroke(Path().ellipse(75, 104, 70, 17), palette::ink.with(0.6), 1.2);
        House h(c, 54, 92, 1, 18);
        h.terrace(0, 76, 32, 8, false, rgb(0x9a7450));
        hall(h, -6, 0, 8, 44, 20, 17, Teal);
        props::ship(c, 106, 104, 66, rgb(0xc04a30), 4);
    },
    [](Canvas& c) { // palace
        mound(c, 142, 104);
        House h(c, 75, 92, 1, 18);
        h.terrace(0, 104, 46, 9);
        hall(h, -38, 2, 9, 24, 22, 14, Amber), hall(h, 38, 2, 9, 24, 22, 14, Amber);
        hall(h, 0, 0, 9, 52, 26, 21, Amber, 14), hall(h, 0, 0, 41, 34, 16, 10, Amber, 19);
    },
    [](Canvas& c) { // village among fields
        mound(c, 144, 104);
        for (int i = 0; i < 4; i++)
            c.fill(Path().polygon({{90 + i * 4.0, 78 + i * 6.0},
                                   {126 + i * 1.0, 80 + i * 6.0},
                                   {127 + i * 1.0, 84 + i * 6.0},
                                   {91 + i * 4.0, 82 + i * 6.0}}),
                   i % 2 ? rgb(0xe0c060) : rgb(0xa8c070));
        House h(c, 62, 88, 1, 18);
        hall(h, -22, -14, 0, 32, 20, 13, rgb(0x8a7444)), hall(h, 22, -16, 0, 30, 20, 13, rgb(0x8a7444)),
            hall(h, -4, 10, 0, 38, 22, 15, rgb(0x8a7444));
        tree(c, 18, 92, 54, Blossom, 3), tree(c, 116, 74, 44, Leaf, 5);
    },
    [](Canvas& c) { // twin towers
        mound(c, 140, 104);
        House h(c, 75, 92, 1, 18);
        h.rampart(0, 88, 30, 26, 16, rgb(0x7a7478));
        tower(h, -28, 0, 26, 24, 2, 13, Slate), tower(h, 28, 0, 26, 24, 2, 13, Slate);
        h.banner(0, 26, 12, 46, rgb(0x3c6fb0));
    },
    [](Canvas& c) { // temple under pines
        mound(c, 142, 104);
        pine(c, 24, 92, 76, 6), pine(c, 126, 90, 66, 3);
        House h(c, 74, 92, 1, 18);
        h.terrace(0, 76, 40, 12);
        hall(h, 0, 0, 12, 56, 26, 20, rgb(0xa0522c), 27);
        h.lantern(-18, 26, 18, 5), h.lantern(18, 26, 18, 5);
    },
    [](Canvas& c) { // stockade
        mound(c, 142, 104, rgb(0x8a8a50));
        props::palisade(c, 20, 130, 78, 28, 5);
        props::watchtower(c, 42, 88, 78), props::watchtower(c, 112, 88, 70);
        House h(c, 76, 92, 1, 18);
        hall(h, 0, 0, 0, 44, 24, 17, rgb(0x7a6238));
        props::flag(c, 86, 100, 50, rgb(0x3f9455));
    },
    [](Canvas& c) { // fortress on a rock
        mountain(c, evening, 75, 112, 146, 74, 0, 12);
        House h(c, 76, 58, 0.9, 18);
        h.rampart(0, 60, 30, 18, 12, rgb(0x8a7a70));
        tower(h, 0, 0, 18, 34, 2, 13, Brick);
        haze(c, 75, 108, 74, 12, evening.air.with(0.8));
    },
    [](Canvas& c) { // drum tower
        mound(c, 136, 104);
        House h(c, 75, 94, 1, -18);
        h.rampart(0, 62, 36, 28, 18, rgb(0x9a7a5c));
        hall(h, 0, 0, 28, 52, 28, 16, Brick, 11), hall(h, 0, 0, 51, 34, 18, 11, Brick, 20);
        tree(c, 22, 98, 40, Dry, 3), tree(c, 128, 98, 42, Leaf, 4);
    },
    [](Canvas& c) { // granary
        mound(c, 142, 104, rgb(0xa89850));
        for (auto [x, y] : {Point{36, 88}, {112, 86}, {74, 78}}) {
            c.fill(Path().rect(x - 15, y - 26, 30, 26),
                   Paint::linear({x - 15, 0}, {x + 15, 0}, {{0, rgb(0xe8cf98)}, {1, rgb(0x7a5a34)}}));
            c.stroke(Path().rect(x - 15, y - 26, 30, 26), palette::ink.with(0.7), 1.1);
            Path lid = Path().polygon({{x - 20, y - 25}, {x, y - 46}, {x + 20, y - 25}});
            c.fill(lid, Paint::linear({x - 20, 0}, {x + 20, 0}, {{0, rgb(0xd8b060)}, {1, rgb(0x7a5424)}}));
            c.stroke(lid, palette::ink.with(0.8), 1.2);
        }
        props::cart(c, 74, 102, 50);
    },
    [](Canvas& c) { // fort in the jungle
        mound(c, 144, 104, rgb(0x4f8a48));
        for (double x : {18.0, 46.0, 104.0, 132.0}) tree(c, x, 84, 62, rgb(0x3f7a44), uint64_t(x));
        House h(c, 75, 92, 1, 18);
        for (double k : {-22.0, 0.0, 22.0}) h.post(k, 0, 12, 14, 4, rgb(0x5a3c24));
        hall(h, 0, 0, 13, 54, 26, 17, rgb(0x6a7a3c), 30);
        props::flag(c, 122, 102, 48, rgb(0x8a5a2a)), props::flag(c, 28, 102, 48, rgb(0x8a5a2a));
    },
    [](Canvas& c) { // burning town
        mound(c, 142, 104, rgb(0x8a6040));
        House h(c, 75, 92, 1, 18);
        hall(h, -24, -10, 0, 34, 20, 15, rgb(0x3c3034)), hall(h, 24, -12, 0, 34, 20, 15, rgb(0x3c3034));
        wallRound(h, 98, 36, 18, rgb(0x6a5450));
        for (auto [x, y, s] : std::vector<std::array<double, 3>>{{38, 58, 20}, {104, 52, 24}, {74, 70, 16}})
            lampLight(c, x, y - 8, s * 2, 0.5), kit::flame(c, x, y, s, s * 1.6, uint64_t(x));
    },
    [](Canvas& c) { // pavilion on a lake
        c.fill(Path().ellipse(75, 100, 70, 20), Paint::vertical(80, 120, rgb(0xb8d8c8), rgb(0x3a7a80)));
        c.stroke(Path().ellipse(75, 100, 70, 20), rgb(0x5a7a48), 4);
        House h(c, 75, 98, 1, 18);
        h.terrace(0, 62, 42, 7, false);
        h.railing(7, 56, 38, 8);
        h.walls(7, 42, 28, 22, {.bays = 3, .open = true});
        h.roof(29, 42, 28, 14, {.tiles = Jade}), h.walls(39, 26, 17, 10, {.bays = 3, .door = false}),
            h.roof(49, 26, 17, 20, {.tiles = Jade, .ridge = 0.2, .gable = 1});
        willow(c, 18, 102, 64, 4), willow(c, 134, 102, 56, 8);
    },
    [](Canvas& c) { // capital gate
        mound(c, 146, 106);
        House h(c, 75, 94, 1, 14);
        h.rampart(0, 112, 28, 32, 20, rgb(0x80787a));
        hall(h, 0, 0, 32, 72, 20, 15, Teal, 11), hall(h, 0, 0, 54, 48, 13, 10, Teal, 18);
        h.banner(-46, 32, 10, 44, rgb(0xb8321f), "", -1), h.banner(46, 32, 10, 44, rgb(0xb8321f));
    },
    [](Canvas& c) { // stone keep
        mound(c, 138, 104, rgb(0x8a8c70));
        House h(c, 75, 92, 1, 18);
        h.rampart(0, 84, 44, 22, 0, rgb(0x8a8e98));
        h.rampart(22, 52, 30, 24, 14, rgb(0x9a9ea8));
        hall(h, 0, 0, 46, 36, 20, 12, Slate, 18);
        rock(c, 20, 106, 34, 18, rgb(0x80807c), 4), rock(c, 130, 106, 30, 16, rgb(0x80807c), 6);
    },
    [](Canvas& c) { // golden court
        mound(c, 144, 104);
        tree(c, 20, 96, 44, Blossom, 5), tree(c, 130, 96, 44, Blossom, 8);
        House h(c, 75, 92, 1, 18);
        h.terrace(0, 94, 50, 6), h.terrace(6, 76, 40, 6, false);
        hall(h, 0, 0, 12, 58, 28, 18, rgb(0xd09a34), 12), hall(h, 0, 0, 39, 42, 18, 11, rgb(0xd09a34), 9),
            hall(h, 0, 0, 57, 26, 12, 8, rgb(0xd09a34), 16);
    },
    [](Canvas& c) { // dark fort
        mound(c, 142, 104, rgb(0x6a6450));
        House h(c, 75, 92, 1, -18);
        tower(h, -40, -14, 0, 22, 3, 12, Violet), tower(h, 40, -14, 0, 22, 3, 12, Violet);
        h.rampart(0, 86, 34, 28, 18, rgb(0x5a525c));
        hall(h, 0, 0, 28, 50, 22, 15, Violet, 22);
        for (double x : {-32.0, 32.0}) h.banner(x, 28, 16, 44, rgb(0x5a2a6a));
    }};

const std::function<void(Canvas&)> Manors[] = {
    [](Canvas& c) { // Wancheng
        mound(c, 170, 118);
        tree(c, 22, 108, 60, Maple, 3);
        House h(c, 90, 104, 1.2, 18);
        hall(h, -30, -12, 4, 34, 20, 15, Brick), hall(h, 28, -14, 4, 34, 20, 15, Brick);
        tower(h, 0, -4, 4, 36, 2, 16, Brick);
        wallRound(h, 108, 40, 20, rgb(0x8a7a6c));
    },
    [](Canvas& c) { // Hulao pass
        Hour h = dusk;
        h.crown = rgb(0x6a5a54);
        mound(c, 174, 120, rgb(0x9a8450));
        mountain(c, h, 28, 120, 96, 116, 0, 15), mountain(c, h, 154, 120, 92, 104, 0, 18);
        House g(c, 91, 106, 1.2, 14);
        g.rampart(0, 68, 22, 32, 20, rgb(0x8a7464));
        hall(g, 0, 0, 32, 52, 16, 13, Slate, 10), hall(g, 0, 0, 51, 34, 11, 9, Slate, 16);
    },
    [](Canvas& c) { // Guandu
        mound(c, 172, 118, rgb(0xa89850));
        props::palisade(c, 24, 156, 90, 32, 3);
        props::watchtower(c, 36, 100, 92), props::watchtower(c, 146, 100, 86);
        props::tent(c, 64, 104, 56, rgb(0xb08a58)), props::tent(c, 114, 110, 70, rgb(0x3c6090));
        props::flag(c, 86, 114, 84, rgb(0x3c6fb0), "曹");
    },
    [](Canvas& c) { // Red cliffs
        c.fill(Path().ellipse(90, 114, 84, 22), Paint::vertical(92, 136, rgb(0xa0c8c0), rgb(0x2f6a7a)));
        c.stroke(Path().ellipse(90, 114, 84, 22), palette::ink.with(0.6), 1.2);
        Hour h = dusk;
        h.crown = rgb(0xa8442c), h.slope = rgb(0xb86a48);
        mountain(c, h, 50, 112, 110, 86, 0, 5);
        House keep(c, 52, 52, 0.8, 18);
        hall(keep, 0, 0, 0, 44, 22, 16, Brick, 22);
        props::ship(c, 124, 114, 84, rgb(0xc04a30), 4), props::ship(c, 70, 126, 60, rgb(0xe0c48c), 7);
    },
    [](Canvas& c) { // Jiameng pass
        mound(c, 172, 118, rgb(0x6a9450));
        mountain(c, jungle, 138, 116, 100, 104, 0, 9);
        House h(c, 78, 104, 1.2, 18);
        h.rampart(0, 84, 30, 28, 18, rgb(0x8a8470));
        tower(h, 0, 0, 28, 40, 2, 15, Jade);
        pine(c, 20, 114, 70, 5);
        h.banner(36, 28, 12, 46, rgb(0x3f9455), "");
    }};

// Grey and wrapped in clouds until the way there is open.
void hidden(Canvas& c, const std::function<void(Canvas&)>& draw, uint64_t seed) {
    Canvas place(c.width(), c.height());
    draw(place);
    place.grey(0.9), place.tint(rgb(0xb4b2aa), 0.34);
    c.draw(place, 0, 0);
    double w = c.width(), foot = c.height() * 0.82;
    for (auto [x, y, size] : std::vector<std::array<double, 3>>{
             {0.3, -0.24, 0.5}, {0.74, -0.12, 0.46}, {0.26, 0.04, 0.5}, {0.62, 0.1, 0.62}})
        kit::cloud(c, w * x, foot + y * w * 0.5, w * size, rgb(0xd8d4cc).with(0.9), seed++);
}

const Family stages(__FILE__, [](Jobs& jobs) {
    auto both = [&](const std::string& name, int w, int h, const std::function<void(Canvas&)>& draw,
                    uint64_t seed) {
        jobs.picture(name + "_open", w, h, draw);
        jobs.picture(name + "_close", w, h, [=](Canvas& c) { hidden(c, draw, seed); });
    };
    for (uint64_t i = 0; i < 20; i++)
        both("image/level/level_" + std::to_string(i + 1), 150, 125, Towns[i], i * 5);
    for (uint64_t i = 0; i < 5; i++)
        both("image/level/manor_" + std::to_string(i + 1), 180, 140, Manors[i], i * 7 + 3);
    auto small = [](Canvas& c, bool lit) {
        Canvas camp(60, 56);
        haze(camp, 30, 48, 30, 8, rgb(0x141812).with(0.7));
        props::tent(camp, 26, 48, 42, rgb(0xb04430), lit);
        props::flag(camp, 44, 50, 44, rgb(0xd0a030));
        if (!lit) camp.grey(0.92), camp.tint(rgb(0xb4b2aa), 0.25);
        c.draw(camp, 0, 0);
    };
    jobs.picture("image/level/level_n_open", 60, 56, [=](Canvas& c) { small(c, true); });
    jobs.picture("image/level/level_n_close", 60, 56, [=](Canvas& c) { small(c, false); });
});
} // namespace
