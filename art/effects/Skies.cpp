#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/puppets/Element.h"

#include <algorithm>
#include <cmath>

// Blows that fill the battlefield, seen from the middle of the screen. The ground lies between 300 and -40
// below it. Damage falls at the end of "start". The white flash of a divine weapon comes with it: with another
// one here the field would flicker.
namespace {
constexpr double Wide = 1424, High = 852;

// The light of the stage changes while it lasts.
void veil(Stage& s, Colour colour) {
    s.picture("veil", {-Wide / 2, -High / 2, Wide, High}, 0.1, [=](Canvas& c) {
        c.fill(Path().rect(-Wide / 2, -High / 2, Wide, High),
               Paint::radial({0, 60}, 800, {{0, colour.with(colour.a * 0.55)}, {1, colour}}));
    });
}
void darken(Stage& s) {
    s.show("veil", [](double f) { return put(0, 0, 1, soft(f, 0, 10)); });
}
void clear(Stage& s) {
    s.show("veil", [](double f) { return put(0, 0, 1, 1 - soft(f, 10, 24)); });
}

void fire(Stage& s) {
    light::Tones t = light::tones("fire");
    veil(s, rgb(0x3a0c04).with(0.6));
    swarm::lights(s, rgb(0xffa040));
    auto wall = [&](const std::string& name, double late) {
        s.pages(name, 10, {-Wide / 2, -40, Wide, 470}, 0.34, [=](Canvas& c, double time) {
            double u = late + time;
            light::burn(
                c, time, t,
                [=](double x, double y) {
                    // Tongues as tall as a gate run over the ground and die in their own smoke.
                    double crest = 330 * ease(u, 0, 0.9) * (1 + 0.25 * std::sin(x / 120)) *
                                   (1 - 0.6 * rush(u, 1.1, 2)),
                           h = (426 - y) / std::max(1.0, crest);
                    return h > 1 ? 0 : 1.15 * (1 - h) * (1 - rush(u, 1.3, 2));
                },
                60, 3, 3);
        });
    };
    wall("rise", 0), wall("burn", 1);
    s.movement("start");
    darken(s);
    s.leaf("rise", 0, 12, 1, [](double) { return put(0, 0); });
    s.movement("hit");
    clear(s);
    s.leaf("burn", 0, 24, 1, [](double f) { return put(0, 0, 1, 1 - part(f, 21, 24)); });
    for (int i = 0; i < 4; i++)
        swarm::scatter(s, "mote", 12,
                       {.from = {-420 + i * 280.0, -160},
                        .reach = 320,
                        .start = 0,
                        .end = 24,
                        .fall = -60,
                        .size = 2.4,
                        .seed = unsigned(i + 1),
                        .spread = 160});
}

void ice(Stage& s) {
    veil(s, rgb(0x0c3454).with(0.55));
    for (int i = 0; i < 3; i++)
        s.picture("spike" + std::to_string(i), {-60, -270, 120, 280}, 1, [=](Canvas& c) {
            Random random(uint64_t(i + 3));
            for (int k = 0; k < 5; k++) {
                double x = (k - 2) * 18 + random.range(-4, 4), h = (k == 2 ? 255 : random.range(90, 190)),
                       w = k == 2 ? 34 : 22, tip = x + (k - 2) * h * 0.08;
                Path spike = Path().polygon({{x - w / 2, 0}, {tip, -h}, {x + w / 2, 0}, {x, 8}});
                c.fill(spike, Paint::vertical(-h, 6, rgb(0xeefaff), rgb(0x3f8fc0).with(0.94)));
                c.fill(Path().polygon({{x - w / 2, 0}, {tip, -h}, {x - 2, 2}}), palette::white.with(0.5));
                c.stroke(spike, rgb(0x174464), 2);
            }
        });
    s.picture("flake", {-20, -20, 40, 40}, [](Canvas& c) { element::mote(c, "ice"); });
    struct Spike {
        double x, y, late;
    };
    std::vector<Spike> spikes;
    Random random(8);
    for (int row = 0; row < 3; row++)
        for (int i = 0; i < 7; i++)
            spikes.push_back(
                {-600 + i * 190.0 + row * 60 + random.range(-30, 30), 10 - row * 130.0, i * 0.8 + row});
    auto snow = [&] {
        double n = s.length();
        for (int i = 0; i < 26; i++) {
            double y = random.range(-330, 330), x = random.range(-700, 700);
            s.show("flake", [=](double f) {
                return put(x + 22 * f, y - 12 * f, 1.2, 0.9 * swell(part(f, -4, n + 4)), 20 * f);
            });
        }
    };
    s.movement("start");
    darken(s);
    snow();
    s.movement("hit");
    clear(s);
    for (size_t i = 0; i < spikes.size(); i++)
        s.show("spike" + std::to_string(i % 3), [=, p = spikes[i]](double f) {
            return Key{0,
                       p.x,
                       p.y,
                       0,
                       0.75,
                       0.8 * over(f, p.late, p.late + 6),
                       (f < p.late ? 0 : 1) * (1 - soft(f, 15, 23))};
        });
    snow();
}

void thunder(Stage& s) {
    light::Tones t = light::tones("thunder");
    veil(s, rgb(0x0a0a2a).with(0.68));
    s.picture("cloud", {-200, -80, 400, 160}, 0.8,
              [](Canvas& c) { kit::cloud(c, 0, 20, 380, rgb(0x3c3c62), 5); });
    for (int i = 0; i < 5; i++)
        s.picture("bolt" + std::to_string(i), {-130, -560, 260, 566}, 0.8, [&](Canvas& c) {
            light::bolt(c, {(i % 3 - 1) * 50.0, -552}, {0, 0}, 16, t, unsigned(i + 21));
        });
    auto clouds = [&](bool gather) {
        for (int i = 0; i < 6; i++)
            s.show("cloud", [=](double f) {
                double in = gather ? ease(f, 0, 12) : 1, side = i % 2 ? 1 : -1;
                return put(-560 + i * 225 + side * 300 * (1 - in), 292 - (i % 2) * 34, 1,
                           (gather ? soft(f, 0, 8) : 1 - soft(f, 14, 24)));
            });
    };
    s.movement("start");
    darken(s), clouds(true);
    s.movement("hit");
    clear(s);
    const double at[][3] = {{-330, -180, 0}, {250, -90, 2}, {-60, -250, 5}, {440, -230, 8}, {-480, -60, 11}};
    for (int i = 0; i < 5; i++)
        s.show("bolt" + std::to_string(i), [=, x = at[i][0], y = at[i][1], from = at[i][2]](double f) {
            return put(x, y, 1, f < from ? 0 : 1 - soft(f, from + 3, from + 8));
        });
    clouds(false);
}

void arrows(Stage& s) {
    veil(s, rgb(0x2a1c0c).with(0.45));
    s.picture("shaft", {-90, -10, 130, 20}, 1.2, [](Canvas& c) {
        c.fill(Path().polygon({{-88, 0}, {0, -3}, {0, 3}}), rgb(0xfff6d0).with(0.4));
        c.stroke(Path().moveTo(-40, 0).lineTo(22, 0), palette::ink, 4);
        c.stroke(Path().moveTo(-40, 0).lineTo(22, 0), rgb(0x9a6a34), 2.2);
        Path head = Path().polygon({{20, -6}, {37, 0}, {20, 6}, {23, 0}}),
             feather = Path().polygon({{-38, 0}, {-50, -7}, {-34, -6}, {-26, 0}, {-34, 6}, {-50, 7}});
        c.fill(head, rgb(0xe4ecf0)), c.stroke(head, palette::ink, 1.3);
        c.fill(feather, rgb(0xc8331f)), c.stroke(feather, palette::ink, 1.1);
    });
    s.picture("puff", {-30, -24, 60, 48}, 1, [](Canvas& c) {
        light::puff(c, 22, {rgb(0xa08a60), rgb(0xcdb588), rgb(0xe8d8b0), palette::white}, 4);
    });
    Random random(12);
    struct Shaft {
        double x, y, late;
    };
    std::vector<Shaft> shafts;
    for (int i = 0; i < 46; i++)
        shafts.push_back({random.range(-640, 600), random.range(-280, 30), random.range(0, 9)});
    std::sort(shafts.begin(), shafts.end(), [](auto& a, auto& b) { return a.y > b.y; });
    auto flying = [=](const Shaft& a, double f) {
        return put(a.x - 520 * (1 - f), a.y + 640 * (1 - f), 1, f <= 0 ? 0 : 1, 51);
    };
    s.movement("start");
    darken(s);
    for (auto& a : shafts) s.show("shaft", [=](double f) { return flying(a, part(f, a.late, a.late + 14)); });
    s.movement("hit");
    clear(s);
    for (auto& a : shafts) {
        s.show("shaft", [=](double f) {
            double u = part(f + 12, a.late, a.late + 14);
            Key k = flying(a, u);
            if (u >= 1)
                k.rotation += 4 * std::sin(f * 2.2) * (1 - part(f, 0, 14)), k.opacity = 1 - soft(f, 16, 24);
            return k;
        });
        s.show("puff", [=](double f) {
            double landed = a.late + 2, u = part(f, landed, landed + 10);
            return put(a.x + 20, a.y - 22 + 8 * u, 0.4 + 0.7 * u, 0.8 * swell(u));
        });
    }
}

// One stroke of a giant's brush, and the world falls into two halves.
void slash(Stage& s) {
    light::Tones t = light::tones("slash");
    veil(s, rgb(0x140606).with(0.7));
    s.picture("stroke", {-760, -90, 1520, 180}, 0.7, [&](Canvas& c) {
        const std::vector<Point> line{{-740, 26}, {-300, -16}, {200, -10}, {740, 24}};
        kit::brush(c, line, 120, rgb(0x180a08).with(0.9), 6);
        c.fill(Path().brush(line, {0, 40, 62, 40, 0}), t.body);
        c.fill(Path().brush(line, {0, 22, 36, 20, 0}), t.bright);
        c.fill(Path().brush(line, {0, 8, 15, 7, 0}), t.core);
    });
    s.picture("drop", {-22, -22, 44, 44}, [](Canvas& c) { light::splash(c, 20, rgb(0x2a0c08), 3); });
    s.movement("start");
    darken(s);
    s.show("stroke", [](double f) {
        return Key{0,
                   -700 + 640 * rush(f, 4, 12),
                   -300 + 250 * rush(f, 4, 12),
                   -22,
                   0.05 + 0.9 * rush(f, 4, 12),
                   0.4,
                   f > 4 ? 1.0 : 0.0};
    });
    s.movement("hit");
    clear(s);
    for (int i = 0; i < 2; i++)
        s.show("stroke", [=](double f) {
            double from = i * 5, u = ease(f, from, from + 5);
            return Key{0,
                       (i ? 60 : -20) * (1 - u),
                       -40 + (i ? -50.0 : 0.0),
                       i ? 24.0 : -22.0,
                       (i ? -1 : 1) * (0.5 + 0.6 * u),
                       1.1 - 0.5 * soft(f, from + 5, from + 15),
                       (f < from ? 0 : 1) * (1 - soft(f, from + 7, from + 17))};
        });
    // Ink flies off the stroke all along its way.
    for (int i = 0; i < 7; i++)
        swarm::scatter(s, "drop", 5,
                       {.from = {-540 + i * 180.0, -260 + i * 66.0},
                        .reach = 190,
                        .start = 0,
                        .end = 24,
                        .fall = 130,
                        .size = 1.3,
                        .seed = unsigned(i + 3),
                        .light = false});
}

void dark(Stage& s) {
    veil(s, rgb(0x0c0416).with(0.8));
    // Ink runs in from the edges, violet where it meets the light.
    auto opening = [](double time) { return 1.05 - 0.75 * std::sin(pi * std::min(1.0, time * 1.02)); };
    s.pages("flood", 16, {-Wide / 2, -High / 2, Wide, High}, 0.4, [=](Canvas& c, double time) {
        double open = opening(time);
        light::burn(
            c, time, {rgb(0xa468e8), rgb(0x5a2a8c), rgb(0x2e144c), rgb(0x160922)},
            [=](double x, double y) {
                double d = std::hypot(x / 720, y / 430);
                return std::max(0.0, (d - open) * 1.3);
            },
            90, 2, 6);
    });
    for (unsigned i = 0; i < 3; i++)
        s.picture("puff" + std::to_string(i), {-130, -130, 260, 260}, 1, [=](Canvas& c) {
            light::puff(c, 112, {rgb(0x1a0a28), rgb(0x4c2278), rgb(0x8a52cc), rgb(0xc89af4)}, i + 3);
        });
    // Clouds roll before it; `time` counts as for the flood.
    auto clouds = [&](auto timeAt) {
        for (int i = 0; i < 21; i++)
            s.show("puff" + std::to_string(i % 3), [=](double f) {
                double time = timeAt(f), a = 2 * pi * (i + 0.3 * std::sin(i * 2.3)) / 21,
                       out = opening(time) + 0.2 + 0.07 * std::sin(i * 1.7);
                return put(720 * out * std::cos(a), 430 * out * std::sin(a), 0.8 + 0.25 * std::sin(i * 2.9), 1,
                           (i % 2 ? 70 : -70) * time);
            });
    };
    s.picture("mote", {-22, -22, 44, 44}, [](Canvas& c) { element::mote(c, "dark"); });
    s.movement("start");
    darken(s);
    clouds([](double f) { return f / 32; });
    for (int i = 0; i < 6; i++)
        s.show("flood" + std::to_string(i),
               [=](double f) { return put(0, 0, 1, int(f / 2) == i || (i == 5 && f >= 12) ? 1 : 0); });
    s.movement("hit");
    clear(s);
    for (int i = 6; i < 16; i++)
        s.show("flood" + std::to_string(i),
               [=](double f) { return put(0, 0, 1, 6 + int(f / 2.4) == i ? 1 : 0); });
    clouds([](double f) { return 0.375 + f / 38.4; });
    for (int i = 0; i < 3; i++)
        swarm::scatter(s, "mote", 9,
                       {.from = {-330 + i * 330.0, -120},
                        .reach = 260,
                        .start = 0,
                        .end = 24,
                        .fall = -50,
                        .size = 1.6,
                        .seed = unsigned(i + 4),
                        .light = false});
}

void wind(Stage& s) {
    light::Tones t = light::tones("wind");
    veil(s, rgb(0x103430).with(0.4));
    s.picture("streak", {-260, -14, 520, 28}, 0.8, [&](Canvas& c) {
        const std::vector<Point> line{{-250, 4}, {-80, -4}, {90, 3}, {250, -3}};
        c.fill(Path().brush(line, {0, 9, 13, 8, 0}), t.body.with(0.7));
        c.fill(Path().brush(line, {0, 3, 5, 3, 0}), t.core);
    });
    s.picture("gust", {-150, -46, 300, 92}, 1, [&](Canvas& c) {
        c.scale(1, 0.3);
        light::crescent(c, 140, 34, -20, 240, t);
    });
    s.picture("leaf", {-12, -8, 24, 16}, [](Canvas& c) {
        Path leaf = Path().moveTo(-11, 1).curveTo(-4, -8, 5, -7, 11, -1).curveTo(4, 5, -4, 7, -11, 1).close();
        c.fill(leaf, rgb(0x7aa850)), c.stroke(leaf, rgb(0x2c4420), 1.2);
    });
    Random random(3);
    auto streaks = [&](double fadeFrom) {
        for (int i = 0; i < 14; i++) {
            double y = random.range(-310, 300), late = random.range(-10, 8), speed = random.range(70, 120);
            s.light("streak", [=](double f) {
                return put(-900 + speed * (f - late), y, 1,
                           (f < late ? 0 : 0.9) * (1 - soft(f, fadeFrom, fadeFrom + 8)));
            });
        }
    };
    s.movement("start");
    darken(s), streaks(30);
    s.movement("hit");
    clear(s), streaks(14);
    // Three whirls cross the field.
    for (int whirl = 0; whirl < 3; whirl++)
        for (int i = 0; i < 7; i++)
            s.show("gust", [=](double f) {
                double spin = std::cos(pi * (f / 4 + i * 0.4)), size = 0.3 + i * 0.13,
                       x = -380 + whirl * 330 + 160 * ease(f, 0, 24);
                return Key{0,
                           x + 20 * std::sin(f * 0.4 + i * 0.5),
                           -250 + (whirl % 2) * 110.0 + i * 44,
                           5 * spin,
                           size * spin,
                           size,
                           soft(f, 0, 3) * (1 - soft(f, 13, 24))};
            });
    for (int i = 0; i < 3; i++)
        swarm::scatter(s, "leaf", 9,
                       {.from = {-320 + i * 330.0, -100},
                        .reach = 330,
                        .start = 0,
                        .end = 24,
                        .fall = -20,
                        .size = 1.3,
                        .seed = unsigned(i + 7),
                        .light = false});
}

const Family skies(__FILE__, [](Jobs& jobs) {
    const std::pair<const char*, void (*)(Stage&)> all[] = {
        {"fire", fire},   {"ice", ice},   {"thunder", thunder}, {"arrow", arrows},
        {"slash", slash}, {"dark", dark}, {"wind", wind}};
    for (auto& [name, make] : all)
        effect(jobs, std::string("skill/screen_") + name, std::string("screen_") + name,
               [make = make](Stage& s) {
                   s.size(1136, 640);
                   make(s);
               });
});
} // namespace
