#include "art/Art.h"
#include "art/effects/Stage.h"
#include "art/scenes/House.h"
#include "art/scenes/Land.h"
#include "art/scenes/Props.h"

#include <algorithm>
#include <cmath>

// Battlefields. Figures stand on flat ground between 20 and 360 pixels above the lower edge; all that rises
// stands behind it, and colours stay calm there.
namespace {
using namespace land;
const std::string S = "image/scene/";
constexpr double Horizon = 272, Height = 640;

// Evenly laid slabs, each row higher than the one behind it.
void paving(Canvas& c, const Hour& hour, double top, Colour stone, uint64_t seed) {
    Random random(seed);
    double w = c.width(), h = c.height() - top;
    c.fill(Path().rect(0, top, w, h),
           Paint::linear({0, top}, {0, top + h},
                         {{0, stone.mix(hour.light, 0.45)}, {0.3, stone}, {1, stone.darker(0.45)}}));
    int row = 0;
    for (double y = top, size = 7; y < top + h; y += size, size *= 1.17, row++) {
        double slab = size * 3.4, t = (y - top) / h;
        for (double x = -random.range(0, slab); x < w; x += slab) {
            double tone = random.range(-1, 1);
            c.fill(Path().rect(x, y, slab, size),
                   (tone > 0 ? hour.light : hour.ink).with(0.1 * std::fabs(tone)));
            c.stroke(Path().moveTo(x, y).lineTo(x - size * 0.14, y + size), hour.ink.with(0.14 + 0.1 * t),
                     0.7 + t);
        }
        c.stroke(Path().moveTo(0, y).lineTo(w, y), hour.ink.with(0.16 + 0.12 * t), 0.7 + 1.1 * t);
        c.stroke(Path().moveTo(0, y + 1.2 + t).lineTo(w, y + 1.2 + t), hour.light.with(0.12), 0.7 + t);
    }
    soft(c, {0, top, w, h}, 4, [&](double x, double y) {
        double n = noise(x / 170, y / 50, seed, 3);
        return (n > 0 ? hour.light : hour.ink).with(std::fabs(n) * 0.16);
    });
}

// Things in a row along the horizon, as places where `put` draws: x, and a seed.
void along(Canvas& c, double from, double pitch, uint64_t seed,
           const std::function<void(double, uint64_t)>& put) {
    Random random(seed);
    for (double x = from; x < c.width() + pitch * 0.4; x += pitch * random.range(0.75, 1.25))
        put(x, random.bits());
}

// A few trees together, the tallest in the middle, with bushes at their feet.
void grove(Canvas& c, double x, double y, double height, uint64_t seed, Point sun,
           const std::function<void(double x, double y, double height, uint64_t seed)>& one) {
    Random random(seed);
    int count = random.integer(2, 5);
    for (int i = 0; i < count; i++) {
        double side = (i % 2 ? 1 : -1) * ((i + 1) / 2) * height * random.range(0.5, 0.75),
               h = height * (1.05 - 0.13 * i) * random.range(0.9, 1.1), foot = y + random.range(-5, 5);
        shadow(c, x + side, foot, h * 0.5, 90, sun);
        one(x + side, foot, h, random.bits());
    }
}

// The near edge: dark tufts against the light, below the feet of the nearest figure.
void fringe(Canvas& c, Colour colour, uint64_t seed) {
    Random random(seed);
    for (double x = 0; x < c.width(); x += random.range(8, 34)) {
        uint64_t tuft = random.bits();
        grass(c, x, c.height() + 6, random.range(12, 26), colour, tuft);
    }
}

void plains(Canvas& c) {
    const Hour& h = day;
    Point sun{1500, 130};
    sky(c, h, sun, 0, Horizon, 3);
    mountains(c, h, 262, 180, 0.66, 5);
    mist(c, {0, 170, double(c.width()), 90}, h.air.with(0.8), 2);
    mountains(c, h, 280, 110, 0.32, 15, 1.5);
    mist(c, {0, 215, double(c.width()), 70}, h.air.with(0.8), 4);
    along(c, 0, 24, 11, [&](double x, uint64_t seed) {
        tree(c, x, 276, 20 + double(seed % 20), rgb(0x6a8a58).mix(h.air, 0.35), seed);
    });
    plain(c, h, Horizon - 6, 3);
    along(c, 160, 560, 16, [&](double x, uint64_t seed) {
        for (int i = 0; i < 3; i++) {
            House hut(c, x + i * 62.0 - 30, 284 + i * 3.0, 0.8, i % 2 ? 16 : -16);
            hut.walls(0, 54, 30, 18,
                      {.bays = 3, .lit = 0.5, .plaster = rgb(0xa8885c), .column = rgb(0x6a4a30)});
            hut.roof(18, 54, 30, 20, {.tiles = rgb(0x8a7444), .ridge = 0.9, .gable = 0.3, .sweep = 0.08});
        }
        grove(c, x + 220, 290, 92, seed, sun, [&](double tx, double ty, double th, uint64_t s) {
            s % 3 == 0 ? pine(c, tx, ty, th * 1.3, s)
                       : tree(c, tx, ty, th, s % 3 == 1 ? rgb(0x6a8a4a) : rgb(0xc08a3a), s);
        });
    });
    along(c, 480, 1150, 8, [&](double x, uint64_t seed) {
        shadow(c, x, 296, 60, 120, sun);
        props::watchtower(c, x, 296, 170);
        for (int i = 0; i < 3; i++)
            props::flag(c, x + 62 + i * 34, 294 + i * 5, 120, i % 2 ? rgb(0xb8321f) : rgb(0xd0a030),
                        seed % 2 || i ? "将" : "");
    });
    fringe(c, rgb(0x3c4426), 4);
    finish(c, sun, h.light, 0.2, 0.3);
}

void palace(Canvas& c) {
    const Hour& h = dusk;
    sky(c, h, {2300, 150}, 40, Horizon, 6);
    mountains(c, h, 262, 130, 0.66, 9);
    mist(c, {0, 190, double(c.width()), 80}, h.air.with(0.7), 4);
    Colour tiles = rgb(0xa8702c), wallRed = rgb(0x7a2418);
    c.fill(Path().rect(0, 214, c.width(), 62),
           Paint::vertical(214, 276, wallRed.lighter(0.12), wallRed.darker(0.35)));
    c.fill(Path().rect(0, 206, c.width(), 11),
           Paint::vertical(206, 217, tiles.lighter(0.3), tiles.darker(0.4)));
    along(c, 250, 700, 12, [&](double x, uint64_t seed) {
        House house(c, x, 270, 1.15, seed % 2 ? 12 : -12, 16);
        house.terrace(0, 330, 60, 16, false, rgb(0xcabfa8));
        house.railing(16, 320, 56, 10, rgb(0xd8ccb4));
        house.walls(16, 250, 44, 52, {.bays = 9});
        house.roof(68, 250, 44, 30, {.tiles = tiles});
        house.walls(90, 170, 30, 26, {.bays = 7, .door = false});
        house.roof(116, 170, 30, 42, {.tiles = tiles});
        for (double k : {-110.0, -70.0, 70.0, 110.0}) house.lantern(k, 56, 34, 7);
    });
    paving(c, h, Horizon, rgb(0x9a7868), 4);
    props::balustrade(c, 0, c.width(), 288, 26, rgb(0xd8c8ac));
    along(c, 120, 460, 3, [&](double x, uint64_t) { props::brazier(c, x, 300, 62); });
    finish(c, {2300, 150}, h.light, 0.22, 0.35);
}

void camp(Canvas& c) {
    const Hour& h = night;
    Point moon{900, 96};
    sky(c, h, moon, 30, Horizon, 9);
    mountains(c, h, 266, 160, 0.45, 12);
    mist(c, {0, 190, double(c.width()), 80}, h.air.with(0.5), 4);
    props::palisade(c, 0, c.width(), 268, 50, 4);
    plain(c, h, Horizon - 8, 8);
    along(c, 30, 120, 5, [&](double x, uint64_t seed) {
        props::tent(c, x, 278 + double(seed % 6), 84 + double(seed % 24), rgb(0x7a6a5c), seed % 3 != 0);
    });
    along(c, 120, 520, 25, [&](double x, uint64_t seed) {
        bool chief = seed % 3 == 0;
        shadow(c, x, 298, 170, 110, moon), shadow(c, x + 150, 304, 130, 100, moon);
        props::tent(c, x, 298, chief ? 210 : 170, chief ? rgb(0x9a3a2a) : rgb(0xa08058));
        props::flag(c, x + 116, 300, 170, rgb(0x3c6fb0), "帅");
        props::tent(c, x + 190, 304, 140, rgb(0x9a7a54));
        if (seed % 2)
            props::watchtower(c, x + 320, 296, 180);
        else
            props::flag(c, x + 300, 298, 140, rgb(0x3c6fb0)), props::flag(c, x + 334, 302, 140, rgb(0x3c6fb0));
    });
    along(c, 250, 520, 7, [&](double x, uint64_t seed) {
        haze(c, x, 322, 240, 40, rgb(0xff9a40).with(0.28));
        props::campfire(c, x, 316, 30, seed);
        props::spears(c, x + 84, 314, 76);
    });
    fringe(c, rgb(0x141c26), 4);
    finish(c, moon, rgb(0xffb060), 0.1, 0.42);
}

void river(Canvas& c) {
    const Hour& h = evening;
    sky(c, h, {2700, 120}, 38, 230, 15);
    mountains(c, h, 196, 150, 0.7, 22);
    mist(c, {0, 110, double(c.width()), 90}, h.air.with(0.8), 4);
    mountains(c, h, 206, 90, 0.35, 25, 2);
    mist(c, {0, 160, double(c.width()), 50}, h.air.with(0.8), 5);
    along(c, 120, 430, 5, [&](double x, uint64_t seed) {
        props::ship(c, x, 202 + double(seed % 9), 150 + double(seed % 90),
                    seed % 2 ? rgb(0xb8402a) : rgb(0xd0b07a), seed);
    });
    lake(c, h, 206, 300, 4);
    along(c, 280, 620, 6, [&](double x, uint64_t seed) {
        props::ship(c, x, 262, 250, seed % 2 ? rgb(0xd8b884) : rgb(0xa83424), seed);
    });
    Hour bank = h;
    bank.field = rgb(0xa08a5c);
    plain(c, bank, 280, 12);
    along(c, 10, 130, 9, [&](double x, uint64_t seed) {
        if (seed % 3 == 0) return willow(c, x, 300, 120, seed);
        rock(c, x, 300, 40 + double(seed % 40), 20, rgb(0x7a7060), seed);
        for (int i = 0; i < 4; i++)
            grass(c, x + 34 + i * 13, 300 + i % 2 * 4, 34, rgb(0x8a9448), seed + uint64_t(i));
    });
    fringe(c, rgb(0x3c3c24), 4);
    finish(c, {2700, 120}, h.light, 0.2, 0.3);
}

void pass(Canvas& c) {
    Hour h = dusk;
    h.crown = rgb(0x6a4a44), h.slope = rgb(0xa87850), h.field = rgb(0x9a7450), h.air = rgb(0xe0a878);
    sky(c, h, {1100, 120}, 34, Horizon, 25);
    pinnacles(c, h, 276, 260, 0.55, 4);
    mist(c, {0, 160, double(c.width()), 110}, h.air.with(0.7), 4);
    mountains(c, h, 284, 210, 0.14, 9, 1.1);
    along(c, 640, 1420, 5, [&](double x, uint64_t seed) {
        for (double side : {-1.0, 1.0})
            mountain(c, h, x + side * 400, 292, 420, 230, 0.08, seed + uint64_t(side + 2));
        House wall(c, x, 282, 1.5, 10, 16);
        wall.rampart(0, 400, 40, 60, 40, rgb(0x7a6450));
        wall.walls(60, 120, 32, 28, {.bays = 5, .door = false});
        wall.roof(84, 120, 32, 18, {.tiles = rgb(0x4a4440)});
        wall.walls(98, 80, 22, 16, {.bays = 5, .door = false});
        wall.roof(114, 80, 22, 26, {.tiles = rgb(0x4a4440)});
        wall.sign("雄关", 102, 20, 15);
        for (double k : {-130.0, -90.0, 90.0, 130.0})
            wall.banner(k, 56, 16, 62, rgb(0x4a2a5a), k < 0 ? "帅" : "", 1);
    });
    mist(c, {0, 230, double(c.width()), 60}, h.air.with(0.7), 8);
    plain(c, h, Horizon, 22);
    along(c, 80, 430, 2, [&](double x, uint64_t seed) {
        for (int i = 0; i < 3; i++) {
            double w = 46 + double((seed >> i * 4) % 50);
            shadow(c, x + i * 52.0, 296 + i * 4.0, w, 70, {1100, 120});
            rock(c, x + i * 52.0, 296 + i * 4.0, w, w * 0.6, rgb(0x7a5c48), seed + uint64_t(i));
        }
        if (seed % 2) pine(c, x + 40, 294, 110, seed, rgb(0x4a5a44));
    });
    fringe(c, rgb(0x3a2418), 4);
    finish(c, {1100, 120}, h.light, 0.2, 0.35);
}

void valley(Canvas& c) {
    Hour h = dawn;
    h.field = rgb(0x7a8456), h.crown = rgb(0x3a7068);
    sky(c, h, {3000, 130}, 36, Horizon, 31);
    pinnacles(c, h, 270, 250, 0.7, 14);
    mist(c, {0, 120, double(c.width()), 130}, h.air.with(0.8), 4);
    pinnacles(c, h, 286, 200, 0.25, 34);
    // Waterfalls between the rocks.
    along(c, 360, 900, 3, [&](double x, uint64_t seed) {
        mountain(c, h, x, 290, 340, 230, 0.16, seed);
        waterfall(c, x + 26, 96, 276, 26, seed);
    });
    mist(c, {0, 215, double(c.width()), 74}, h.air.with(0.85), 8);
    plain(c, h, Horizon - 4, 32);
    along(c, 60, 420, 2, [&](double x, uint64_t seed) {
        grove(c, x, 292, 110, seed, {3000, 130}, [&](double tx, double ty, double th, uint64_t s) {
            if (seed % 3 == 0) return bamboo(c, tx, ty, th * 1.3, s);
            if (seed % 3 == 1) return pine(c, tx, ty, th * 1.25, s);
            tree(c, tx, ty, th * 0.8, s % 2 ? rgb(0xe0a8a4) : rgb(0x6a8a5a), s);
        });
        for (int i = 0; i < 4; i++)
            bush(c, x + 130 + i * 30, 294 + i % 2 * 5, 34, i % 2 ? rgb(0x6a8a5a) : rgb(0xb89a50),
                 seed + uint64_t(i));
    });
    fringe(c, rgb(0x343c2a), 4);
    finish(c, {3000, 130}, h.light, 0.2, 0.3);
}

// Higher than the picture, on spread roots; `w` is its width halfway up.
void trunk(Canvas& c, double x, double w, Colour bark, Random& random) {
    double bend = x + random.range(-14, 14), top = x + random.range(-20, 20), foot = 302;
    shadow(c, x, foot + 2, w * 1.6, 60, {x, 0});
    Path wood = Path()
                    .moveTo(x - w * 1.35, foot + 3)
                    .curveTo(x - w * 0.8, foot - 8, x - w * 0.66, foot - 50, bend - w * 0.5, 150)
                    .curveTo(bend - w * 0.45, 90, top - w * 0.5, 40, top - w * 0.6, -20)
                    .lineTo(top + w * 0.6, -20)
                    .curveTo(top + w * 0.5, 40, bend + w * 0.45, 90, bend + w * 0.5, 150)
                    .curveTo(x + w * 0.66, foot - 50, x + w * 0.8, foot - 8, x + w * 1.35, foot + 3)
                    .curveTo(x + w * 0.9, foot, x + w * 0.7, foot - 1, x + w * 0.5, foot + 8)
                    .curveTo(x + w * 0.3, foot - 2, x, foot - 2, x - w * 0.15, foot + 10)
                    .curveTo(x - w * 0.35, foot, x - w * 0.8, foot, x - w * 1.35, foot + 3)
                    .close();
    c.fill(wood, Paint::linear({x - w, 0}, {x + w, 0},
                               {{0, bark.lighter(0.2)}, {0.5, bark}, {1, bark.darker(0.55)}}));
    for (double k : {-0.3, -0.05, 0.22})
        c.fill(
            Path().brush({{x + w * k * 1.7, foot - 4}, {bend + w * k, 170}, {top + w * k, 10}}, {3, 1.6, 0.4}),
            bark.darker(0.6).with(0.6));
}

// Great trunks and hanging roots; broad leaves close in from above.
void jungleTrees(Canvas& c, double from, double pitch, uint64_t seed, const Hour& h) {
    along(c, from, pitch, seed, [&](double x, uint64_t s) {
        Random random(s);
        double w = random.range(26, 48);
        Colour bark = rgb(0x3a4434).mix(rgb(0x4a3a28), random.unit());
        trunk(c, x, w, bark, random);
        for (int i = 0; i < 5; i++) {
            double rx = x + random.range(-70, 70);
            c.fill(Path().brush({{rx, -10},
                                 {rx + random.range(-9, 9), 90},
                                 {rx + random.range(-12, 12), random.range(130, 220)}},
                                {3, 2, 0.6}),
                   rgb(0x2c4a30));
        }
        for (int i = 0; i < 6; i++) {
            uint64_t leaves = random.bits();
            double dy = random.range(-34, 14), dx = random.range(-12, 12);
            bush(c, x + (i - 2.5) * 52 + dx, 62 + dy, 130, rgb(0x3c7040).mix(h.air, 0.1), leaves);
        }
    });
}

void jungleField(Canvas& c) {
    const Hour& h = jungle;
    sky(c, h, {1900, 110}, 0, Horizon, 33);
    mountains(c, h, 270, 190, 0.55, 44);
    mist(c, {0, 140, double(c.width()), 130}, h.air.with(0.8), 4);
    along(c, 20, 70, 4, [&](double x, uint64_t seed) {
        tree(c, x, 282, 110 + double(seed % 60), rgb(0x4a7a4a).mix(h.air, 0.35), seed);
    });
    mist(c, {0, 190, double(c.width()), 90}, h.air.with(0.7), 5);
    plain(c, h, Horizon - 6, 41);
    jungleTrees(c, 90, 420, 7, h);
    along(c, 40, 90, 12, [&](double x, uint64_t seed) {
        Random random(seed);
        // Fans of broad leaves.
        for (int i = 0; i < 7; i++) {
            double a = -2.8 + i * 0.42 + random.range(-0.1, 0.1), l = random.range(34, 62);
            Point tip{x + std::cos(a) * l, 298 + std::sin(a) * l * 0.85};
            c.fill(Path().brush({{x, 298}, {(x + tip.x) / 2, (298 + tip.y) / 2 - 8}, tip}, {2, 13, 0}),
                   rgb(0x2f6a3c).mix(rgb(0x8aa84a), random.unit() * 0.6));
        }
    });
    fringe(c, rgb(0x16281a), 4);
    finish(c, {1900, 110}, h.light, 0.22, 0.42);
}

void snowfall(Canvas& c, uint64_t seed) {
    Random random(seed);
    for (int i = 0; i < c.width() * c.height() / 3800; i++) {
        double s = random.range(0.8, 2.6), alpha = random.range(0.4, 0.9);
        double y = random.range(0, c.height()), x = random.range(0, c.width());
        c.fill(Path().circle(x, y, s), palette::white.with(alpha));
    }
}

void snowField(Canvas& c) {
    const Hour& h = snow;
    sky(c, h, {2100, 130}, 30, Horizon, 35);
    mountains(c, h, 270, 200, 0.6, 54);
    mist(c, {0, 160, double(c.width()), 100}, h.air.with(0.8), 4);
    mountains(c, h, 286, 130, 0.1, 58, 1.4);
    mist(c, {0, 220, double(c.width()), 66}, h.air.with(0.85), 5);
    plain(c, h, Horizon - 4, 43);
    along(c, 0, 30, 17,
          [&](double x, uint64_t seed) { pine(c, x, 278, 34 + double(seed % 26), seed, rgb(0x9ab0b8)); });
    along(c, 50, 410, 7, [&](double x, uint64_t seed) {
        grove(c, x, 292, 120, seed, {2100, 130}, [&](double tx, double ty, double th, uint64_t s) {
            pine(c, tx, ty, th * 1.2, s, rgb(0x7a98a0));
        });
        if (seed % 2) props::tent(c, x + 190, 300, 140, rgb(0xaab4bc));
    });
    along(c, 600, 1100, 9, [&](double x, uint64_t) {
        props::watchtower(c, x, 294, 160);
        props::flag(c, x + 80, 296, 130, rgb(0x3f9455), "军");
        props::campfire(c, x + 150, 302, 24, 4);
    });
    snowfall(c, 5);
    finish(c, {2100, 130}, h.light, 0.16, 0.26);
}

// The five arrays: steles with glowing signs round a field of one element.
struct Element {
    const char* sign;
    Hour hour;
    Colour glow, stone;
    void (*things)(Canvas&, double x, uint64_t seed);
};

void array(Canvas& c, const Element& e) {
    const Hour& h = e.hour;
    double w = c.width();
    sky(c, h, {w * 0.5, 120}, 0, Horizon, 41);
    pinnacles(c, h, 280, 210, 0.45, Random::hash(e.sign));
    mist(c, {0, 150, w, 120}, h.air.with(0.7), 4);
    plain(c, h, Horizon - 4, 7);
    along(c, 70, 260, 4, [&](double x, uint64_t seed) { e.things(c, x, seed); });
    const char* trigrams[] = {"乾", "坤", "震", "巽", "坎", "离", "艮", "兑"};
    int n = 0;
    along(c, 180, 520, 5, [&](double x, uint64_t) {
        props::stele(c, x, 298, 150, n % 3 == 1 ? e.sign : trigrams[n % 8], e.stone, e.glow), n++;
    });
    // Lines of the great figure shine through the ground.
    for (double x = w / 8; x < w; x += w / 4) {
        for (double r : {430.0, 392.0, 200.0}) {
            Path ring = Path().ellipse(x, 470, r, r * 0.27);
            c.stroke(ring, e.glow.with(0.1), 9);
            c.stroke(ring, e.glow.lighter(0.3).with(0.3), 1.8);
        }
        for (int i = 0; i < 8; i++) {
            double a = i * 0.7854, cx = x + std::cos(a) * 296, cy = 470 + std::sin(a) * 80;
            for (int k = -1; k <= 1; k++) {
                bool broken = (i >> (k + 1)) & 1;
                double y = cy + k * 8;
                for (double part : broken ? std::vector<double>{-14, 14} : std::vector<double>{0})
                    c.stroke(Path()
                                 .moveTo(cx + part - (broken ? 9 : 24), y)
                                 .lineTo(cx + part + (broken ? 9 : 24), y),
                             e.glow.lighter(0.3).with(0.3), 3);
            }
        }
    }
    fringe(c, h.ink.mix(h.field, 0.2), 4);
    finish(c, {w / 2, 130}, e.glow, 0.14, 0.4);
}

const Element Elements[] = {
    {"金", tinted(dusk, rgb(0xc8a050), 0.35), rgb(0xffd060), rgb(0x8a7448),
     [](Canvas& c, double x, uint64_t seed) {
         // Bells and blades of metal.
         if (seed % 2) return props::spears(c, x, 298, 110);
         c.push();
         c.move(x, 262);
         props::drum(c, 0, 36, 80);
         c.pop();
     }},
    {"木", tinted(jungle, rgb(0x6ab060), 0.2), rgb(0xa0f080), rgb(0x5a7a54),
     [](Canvas& c, double x, uint64_t seed) {
         seed % 2 ? tree(c, x, 296, 190, rgb(0x5a9a4a), seed) : bamboo(c, x, 296, 160, seed);
     }},
    {"水", tinted(night, rgb(0x3a8ac0), 0.22), rgb(0x80e0ff), rgb(0x5a7a94),
     [](Canvas& c, double x, uint64_t seed) {
         props::crystals(c, x, 298, 60, {rgb(0x60d0ff), rgb(0xa0e8ff)}, seed);
     }},
    {"火", fire, rgb(0xff9a40), rgb(0x6a4034),
     [](Canvas& c, double x, uint64_t seed) {
         rock(c, x, 300, 90, 50, rgb(0x4a2a24), seed);
         props::flame(c, x, 272, 50, 84, seed);
         lampLight(c, x, 250, 130, 0.4);
     }},
    {"土", tinted(dusk, rgb(0xb08050), 0.4), rgb(0xffc070), rgb(0x9a7a54),
     [](Canvas& c, double x, uint64_t seed) {
         rock(c, x, 300, 110, 90 + double(seed % 60), rgb(0x9a7450), seed);
     }},
};

void mine(Canvas& c) {
    Hour h = tinted(night, rgb(0x8a5ac0), 0.3);
    sky(c, h, {712, 120}, 44, Horizon, 4);
    pinnacles(c, h, 280, 220, 0.5, 41);
    mist(c, {0, 150, 1424, 130}, h.air.with(0.7), 4);
    plain(c, h, Horizon - 4, 9);
    for (double x : {90.0, 330.0, 700.0, 1060.0, 1330.0}) {
        shadow(c, x, 298, 110, 90, {712, 120});
        props::crystals(c, x, 298, 56, {rgb(0x60d0ff), rgb(0x80f0a0), rgb(0xe08aff)}, uint64_t(x));
    }
    fringe(c, rgb(0x1a1430), 4);
    finish(c, {712, 120}, rgb(0xc0a0ff), 0.16, 0.42);
}

void towerTop(Canvas& c) {
    const Hour& h = dawn;
    sky(c, h, {1000, 170}, 44, 330, 14);
    pinnacles(c, h, 300, 150, 0.6, 8);
    // High above the clouds.
    mist(c, {0, 150, 1424, 170}, h.air.with(0.95), 4);
    for (int i = 0; i < 7; i++)
        kit::cloud(c, 90 + i * 210.0, 262 + (i % 2) * 14, 220, rgb(0xfff0dc).with(0.8), uint64_t(i));
    paving(c, h, Horizon + 14, rgb(0xa08c84), 9);
    props::balustrade(c, 0, 1424, 300, 40, rgb(0xe0cfb8));
    for (double x : {70.0, 500.0, 930.0, 1360.0})
        props::column(c, x, 20, 306, 34), props::lantern(c, x + 44, 90, 16);
    c.fill(Path().rect(0, 0, 1424, 30), Paint::vertical(0, 30, rgb(0x24483f), rgb(0x3a7a68)));
    for (int i = 0; i < 48; i++) c.fill(Path().rect(i * 30.0 + 4, 12, 22, 10), rgb(0xd9a648).with(0.8));
    finish(c, {1000, 170}, h.light, 0.22, 0.35);
}

void drillYard(Canvas& c) {
    double w = c.width();
    const Hour& h = day;
    sky(c, h, {w * 0.6, 110}, 0, Horizon, 24);
    mountains(c, h, 262, 130, 0.66, 61);
    mist(c, {0, 170, w, 90}, h.air.with(0.7), 4);
    House hall(c, w * 0.5, 276, 1.2, 10, 16);
    hall.terrace(0, 260, 50, 10, false);
    hall.walls(10, 210, 40, 44, {.bays = 7});
    hall.roof(54, 210, 40, 44, {.tiles = rgb(0x3a5a5a)});
    hall.sign("机关营", 62, 34, 18);
    props::palisade(c, 0, w * 0.5 - 170, 282, 60, 3), props::palisade(c, w * 0.5 + 170, w, 282, 60, 4);
    Hour sand = h;
    sand.field = rgb(0xb89a68);
    plain(c, sand, Horizon, 14);
    for (double t : {0.06, 0.16, 0.27, 0.72, 0.83, 0.94}) shadow(c, w * t, 304, 30, 110, {w * 0.6, 110});
    for (double t : {0.06, 0.16, 0.27, 0.72, 0.83, 0.94}) props::dummy(c, w * t, 304, 92);
    for (double t : {0.34, 0.66}) props::spears(c, w * t, 300, 84);
    finish(c, {w * 0.6, 110}, h.light, 0.2, 0.32);
}

void garden(Canvas& c) {
    const Hour& h = evening;
    sky(c, h, {420, 120}, 34, Horizon, 27);
    mountains(c, h, 262, 130, 0.66, 71);
    mist(c, {0, 170, 1424, 90}, h.air.with(0.7), 4);
    House pavilion(c, 980, 276, 1.5, 14, 16);
    pavilion.terrace(0, 130, 60, 9, false);
    pavilion.railing(9, 122, 56, 12);
    pavilion.walls(9, 100, 48, 46, {.bays = 3, .open = true});
    pavilion.roof(55, 100, 48, 46, {.tiles = rgb(0x3f7a5a), .ridge = 0.2, .gable = 1});
    for (double k : {-44.0, 44.0}) pavilion.lantern(k, 46, 30, 7, rgb(0xe87aa0));
    plain(c, h, Horizon, 19);
    Random random(5);
    double x = 20;
    for (int i = 0; i < 15; i++, x += random.range(50, 150)) {
        double y = random.range(292, 306), h = random.range(90, 150);
        if (std::fabs(x - 980) < 100) continue; // the pavilion stays in view
        shadow(c, x, y, h * 0.6, 120, {420, 120});
        i % 4 == 1 ? willow(c, x, y, h * 1.4, uint64_t(i))
                   : tree(c, x, y, h, i % 2 ? rgb(0xe8a0ac) : rgb(0xf0c4c0), uint64_t(i));
    }
    for (int i = 0; i < 260; i++) {
        double py = random.range(290, 640), px = random.range(0, 1424);
        c.fill(Path().ellipse(px, py, 2.4, 1.4), rgb(0xf6b8c0).with(0.8));
    }
    finish(c, {420, 120}, h.light, 0.2, 0.32);
}

void grainRoad(Canvas& c) {
    const Hour& h = dusk;
    sky(c, h, {1050, 140}, 38, Horizon, 37);
    mountains(c, h, 270, 170, 0.5, 81);
    mist(c, {0, 170, 1424, 100}, h.air.with(0.7), 4);
    plain(c, h, Horizon - 4, 24);
    for (int i = 0; i < 9; i++)
        tree(c, 30 + i * 175.0, 290, 96, i % 2 ? rgb(0xb8642c) : rgb(0xa8863a), uint64_t(i + 4));
    for (double x : {170.0, 520.0, 880.0, 1230.0})
        shadow(c, x, 304, 100, 100, {1050, 140}), props::cart(c, x, 306, 110);
    for (double x : {340.0, 1050.0}) shadow(c, x + 14, 300, 36, 140, {1050, 140});
    for (double x : {340.0, 1050.0}) props::flag(c, x, 300, 130, rgb(0xb8321f), "粮");
    fringe(c, rgb(0x2a1812), 4);
    finish(c, {1050, 140}, h.light, 0.2, 0.38);
}

void lair(Canvas& c) {
    const Hour h = tinted(jungle, rgb(0x1a2c20), 0.35);
    sky(c, h, {712, 100}, 0, Horizon, 39);
    mountains(c, h, 280, 200, 0.5, 91);
    mist(c, {0, 130, 1424, 130}, h.air.with(0.6), 4);
    // A cave in a mossy cliff, with fire inside and tusks at its mouth.
    Hour cliff = h;
    cliff.crown = rgb(0x3f6a48), cliff.slope = rgb(0x5a5e4c), cliff.air = rgb(0x4a5444);
    mountain(c, cliff, 712, 300, 900, 270, 0, 12);
    std::vector<Point> edge{{560, 292}, {568, 232}, {590, 190}, {622, 150}, {668, 128}, {714, 134},
                            {760, 122}, {806, 146}, {836, 188}, {852, 238}, {866, 292}};
    Path mouth;
    mouth.spline(edge).close();
    c.stroke(mouth, rgb(0x1c241c), 16);
    c.fill(mouth,
           Paint::radial({712, 276}, 180,
                         {{0, rgb(0xf08a34)}, {0.3, rgb(0xa83c18)}, {0.7, rgb(0x3a1410)}, {1, rgb(0x0c0a0a)}}));
    // Teeth of stone that grow from the edge.
    c.push();
    c.clip(mouth);
    for (const Point& p : edge) {
        if (p.y > 200) continue;
        double foot = p.y - 14, tip = p.y + 34 + double(int(p.x) % 22);
        c.fill(Path().polygon({{p.x - 13, foot}, {p.x + 13, foot}, {p.x, tip}}), rgb(0x1c241c));
    }
    c.pop();
    for (double s : {-1.0, 1.0}) {
        std::vector<Point> tusk{{712 + s * 186, 300}, {712 + s * 208, 210}, {712 + s * 130, 118}};
        c.fill(Path().brush(tusk, {34, 26, 1}), rgb(0x1c120c));
        c.fill(Path().brush(tusk, {29, 21, 0}),
               Paint::linear({712 + s * 210, 0}, {712 + s * 130, 0}, {{0, rgb(0xa89468)}, {1, rgb(0xf6ecd0)}}));
    }
    plain(c, h, Horizon + 6, 44);
    haze(c, 712, 312, 330, 60, rgb(0xff8a3a).with(0.4));
    for (double x : {120.0, 330.0, 1096.0, 1300.0}) {
        Random random{uint64_t(x)};
        trunk(c, x, 38, rgb(0x3a4434), random);
        for (int i = 0; i < 7; i++) {
            uint64_t leaves = random.bits();
            double dy = random.range(-34, 14), dx = random.range(-12, 12);
            bush(c, x + (i - 3) * 44 + dx, 60 + dy, 130, rgb(0x3c7040), leaves);
        }
    }
    for (double x : {470.0, 954.0}) props::brazier(c, x, 312, 100);
    for (double x : {400.0, 1024.0}) props::flag(c, x, 310, 160, rgb(0x8a5a2a), "蛮", x < 700 ? 1 : -1);
    fringe(c, rgb(0x0e1a10), 4);
    finish(c, {712, 230}, rgb(0xff8040), 0.1, 0.46);
}

void arenaField(Canvas& c, const Hour& h, bool ring) {
    sky(c, h, {712, 120}, ring ? 0 : 36, Horizon, 47);
    mountains(c, h, 262, 120, 0.7, 99);
    mist(c, {0, 170, 1424, 90}, h.air.with(0.7), 4);
    if (ring) {
        for (double x : {210.0, 712.0, 1214.0}) {
            House stand(c, x, 280, 1.1, x < 700 ? 12 : x > 720 ? -12 : 8, 16);
            stand.terrace(0, 230, 50, 18, false, rgb(0x8a7a70));
            stand.walls(18, 200, 40, 40, {.bays = 7, .open = true});
            stand.roof(58, 200, 40, 36, {.tiles = rgb(0x7a3426)});
        }
    } else {
        House gate(c, 712, 278, 1.3, 0.5, 16);
        gate.rampart(0, 1140, 30, 40, 0, rgb(0x9a8478));
        gate.rampart(0, 260, 42, 54, 44, rgb(0x8a7468));
        gate.walls(54, 150, 32, 30, {.bays = 7, .door = false});
        gate.roof(84, 150, 32, 38, {.tiles = rgb(0x8a3d28)});
        gate.sign("演武场", 90, 26, 20);
    }
    paving(c, h, Horizon + 4, ring ? rgb(0x94706a) : rgb(0xa89078), ring ? 8 : 6);
    if (ring) {
        for (double r : {660.0, 630.0})
            c.stroke(Path().ellipse(712, 470, r, r * 0.24), rgb(0xe2b659).with(0.5), r > 650 ? 6 : 2);
    }
    for (double x : {120.0, 420.0, 1004.0, 1304.0})
        shadow(c, x, 304, 70, 110, {712, 120}), props::drum(c, x, 304, 92);
    for (double x : {40.0, 270.0, 560.0, 870.0, 1154.0, 1390.0}) shadow(c, x + 12, 300, 40, 150, {712, 120});
    for (double x : {40.0, 270.0, 560.0, 870.0, 1154.0, 1390.0})
        props::flag(c, x, 300, 160, ring ? rgb(0xb8321f) : rgb(0x31517f), ring ? "擂" : "武");
    finish(c, {712, 120}, h.light, 0.2, 0.36);
}

void burning(Canvas& c) {
    const Hour& h = fire;
    const double top = 392;
    Point glow{760, 340};
    sky(c, h, glow, 0, top, 51);
    mountains(c, h, top - 6, 230, 0.4, 7);
    mist(c, {0, 230, 1424, 180}, rgb(0xd0601c).with(0.5), 4);
    Random random(6);
    auto burn = [&](double x, double y, double s) {
        lampLight(c, x, y - s * 0.5, s * 1.7, 0.36);
        props::flame(c, x, y, s * 0.6, s * 1.3, random.bits());
    };
    for (double x = 10; x < 1424; x += random.range(18, 46)) burn(x, top - 2, random.range(22, 54));
    for (double x : {270.0, 1140.0}) {
        House ruin(c, x, top + 4, 1.7, x < 700 ? 14 : -14, 16);
        ruin.rampart(0, 150, 40, 50, 34, rgb(0x4a3430));
        ruin.walls(50, 100, 30, 28, {.bays = 5, .door = false});
        ruin.roof(78, 100, 30, 34, {.tiles = rgb(0x2c2428)});
        for (int i = 0; i < 6; i++) {
            double size = random.range(40, 90), dy = random.range(-60, 50), dx = random.range(-110, 110);
            burn(x + dx, top - 90 + dy, size);
        }
    }
    plain(c, h, top, 3);
    haze(c, 740, top + 30, 700, 90, rgb(0xff9a3c).with(0.42));
    for (double x : {470.0, 980.0}) {
        shadow(c, x, top + 34, 40, 190, glow);
        props::flag(c, x, top + 34, 210, rgb(0x8a1c14), "", x > 700 ? 1 : -1);
    }
    for (double x : {340.0, 880.0, 1110.0})
        shadow(c, x, top + 40, 60, 120, glow), props::spears(c, x, top + 40, 104);
    props::cart(c, 620, top + 34, 110);
    burn(612, top - 26, 60);
    for (int i = 0; i < 300; i++) {
        double x = random.range(0, 1424), y = random.range(30, 700), s = random.range(0.8, 3);
        c.fill(Path().ellipse(x, y, s, s * 0.7), rgb(0xffc060).with(random.range(0.4, 1)));
    }
    finish(c, glow, rgb(0xff7a20), 0.26, 0.55);
}

// The flames of a place once more, moving: an animation that lies over the picture, its origin at the middle of
// the left edge.
std::string flickerName(const std::string& place) {
    return "image/animation/effect/fire_" + place;
}

void addFlicker(std::vector<std::string>& files, const std::string& place) {
    for (const char* ending : {".pvr.ccz", ".plist", ".xml"}) files.push_back(flickerName(place) + ending);
}

void saveFlicker(const std::string& out, const std::string& place, double height = Height) {
    constexpr double Smallest = 24; // the rest only glow
    const std::string figure = "fire_" + place;
    Stage s({{"effect/" + figure, figure, {{"start", 90}}}});
    // As many pixels as most are shown with; more would make their edges jagged.
    double sum = 0, seen = 0;
    for (const props::Flame& f : props::flames)
        if (f.height >= Smallest) sum += f.height, seen++;
    for (unsigned i = 0; i < 3; i++)
        s.picture("tongue" + std::to_string(i), {-34, -70, 68, 76}, std::min(1.5, 1.2 * sum / seen / 62),
                  [=](Canvas& c) { kit::flame(c, 0, 0, 40, 62, i * 7 + 2); });
    double n = s.movement("start");
    int count = 0;
    for (const props::Flame& f : props::flames) {
        if (f.height < Smallest) continue;
        // A large tongue and a small one before it, never in step.
        for (int front : {0, 1}) {
            double late = count * 0.37 + front * 0.5, size = front ? 0.62 : 1.04;
            s.show("tongue" + std::to_string((count + front) % 3), [=](double t) {
                double u = t / n + late, lick = 0.6 * wave(2 * u) + 0.4 * wave(5 * u + 0.3);
                return Key{0,
                           f.x + (front ? 0.12 * f.width * wave(3 * u) : 0),
                           height / 2 - f.y,
                           (front ? 9 : 5) * wave(3 * u + 0.2),
                           f.width / 40 * size * (1 - 0.1 * lick),
                           f.height / 62 * size * (1 + 0.2 * lick),
                           1};
            });
        }
        count++;
    }
    s.save(out, flickerName(place));
}

const Family fields(__FILE__, [](Jobs& jobs) {
    // Two halves of one long field, for battles that move on.
    auto halves = [&](const std::string& name, const std::function<void(Canvas&)>& draw) {
        std::string base = S + name + "/" + name;
        std::vector<std::string> files{base + "_1.jpg", base + "_2.jpg"};
        bool fires = name == "bj2" || name == "bj3" || name == "bj8" || name == "be4";
        if (fires) addFlicker(files, name);
        jobs.files(files, [=](const std::string& folder) {
            Canvas whole(4272, int(Height)), half(2136, int(Height));
            props::flames.clear();
            draw(whole);
            if (fires) saveFlicker(folder, name);
            for (int i = 0; i < 2; i++) {
                half.draw(whole, -2136.0 * i, 0);
                half.save(folder + base + (i ? "_2.jpg" : "_1.jpg"));
            }
        });
    };
    void (*const campaign[])(Canvas&) = {plains, palace, camp, river, pass, valley, jungleField, snowField};
    for (int i = 0; i < 8; i++) halves("bj" + std::to_string(i + 1), campaign[i]);
    for (int i = 0; i < 5; i++) halves("be" + std::to_string(i + 1), [i](Canvas& c) { array(c, Elements[i]); });

    const std::pair<const char*, void (*)(Canvas&)> single[] = {
        {"bj_mine", mine},
        {"bj_tower", towerTop},
        {"bj_mrz1", drillYard},
        {"bj_mrz2", garden},
        {"bj_capture", grainRoad},
        {"bjw", [](Canvas& c) { arenaField(c, day, false); }},
        {"bjc", [](Canvas& c) { arenaField(c, dusk, true); }}};
    for (auto& [name, draw] : single) jobs.picture(S + name + ".jpg", 1424, int(Height), draw);
    // One picture of its own size, and its flames.
    auto lit = [&](const std::string& name, int height, void (*draw)(Canvas&)) {
        std::vector<std::string> files{S + name + ".jpg"};
        addFlicker(files, name);
        jobs.files(files, [=](const std::string& folder) {
            Canvas c(1424, height);
            props::flames.clear();
            draw(c);
            c.save(folder + S + name + ".jpg");
            saveFlicker(folder, name, height);
        });
    };
    lit("bj_captureBoss", int(Height), lair), lit("bja", 852, burning);
});
} // namespace
