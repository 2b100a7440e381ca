#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Things.h"
#include "art/ui/Look.h"

#include <cmath>

// The great moments of a battle: divine weapons, heads ready to cast, landings, deaths.
namespace {
constexpr double Wide = 1424, High = 852;

// The words of a divine weapon's blow on a stroke of ink across the screen.
void finalBlow(Stage& s) {
    s.picture("ink", {-Wide / 2, -150, Wide, 300}, 0.8, [](Canvas& c) {
        const std::vector<Point> line{{-720, 40}, {-300, -10}, {240, 8}, {720, -34}};
        for (int i = 0; i < 3; i++)
            kit::brush(c, line, 210 - i * 24, rgb(0x140706).with(i ? 0.6 : 0.92), 5 + i);
        kit::brush(c, {{-700, 116}, {-200, 76}, {300, 92}, {700, 48}}, 13, rgb(0xc8281a), 4);
        kit::brush(c, {{-700, -66}, {-260, -100}, {300, -84}, {700, -120}}, 9, rgb(0xe8a83a), 8);
    });
    const char* signs[] = {"必", "杀"};
    for (int i = 0; i < 2; i++)
        s.picture("sign" + std::to_string(i), {-120, -120, 240, 240}, 1.4, [=](Canvas& c) {
            c.text(signs[i], 0, 0,
                   {.size = 186,
                    .fill = Paint::vertical(-90, 90, rgb(0xfff2b8), rgb(0xe0561c)),
                    .rim = rgb(0x2a0805),
                    .rimWidth = 16,
                    .glow = rgb(0xff6a20),
                    .glowRadius = 16});
        });
    s.picture("drop", {-30, -30, 60, 60}, [](Canvas& c) { light::splash(c, 28, rgb(0x140706), 5); });
    swarm::lights(s, rgb(0xff9a4a));
    s.size(1136, 300);
    s.movement("start");
    s.show("ink", [](double f) {
        return Key{0, -700 * (1 - ease(f, 0, 9)), 0, 0, 0.05 + 0.95 * ease(f, 0, 9), 1, 1};
    });
    for (int i = 0; i < 2; i++) {
        double hit = 10 + i * 7.0, x = i ? 118.0 : -118.0;
        s.light("halo", [=](double f) {
            return put(x, 0, 1.5 + 1.4 * ease(f, hit, hit + 8), f < hit ? 0 : 1 - soft(f, hit + 1, hit + 11));
        });
        s.show("sign" + std::to_string(i), [=](double f) {
            return put(x, 0,
                       3.4 - 2.4 * rush(f, hit - 7, hit) -
                           0.07 * std::sin(part(f, hit, hit + 9) * 2 * pi) * (1 - part(f, hit, hit + 9)),
                       soft(f, hit - 7, hit - 2), (i ? 5 : -5) * rush(f, hit - 7, hit));
        });
        swarm::scatter(s, "drop", 9,
                       {.from = {x, 0},
                        .reach = 240,
                        .start = hit,
                        .end = 30,
                        .fall = 50,
                        .seed = unsigned(i + 2),
                        .light = false});
    }
    auto held = [&](const std::function<Key(double, double)>& way) {
        s.show("ink", [=](double f) { return way(f, 0); });
        for (int i = 0; i < 2; i++)
            s.show("sign" + std::to_string(i), [=](double f) {
                Key k = way(f, i ? 1 : -1);
                k.x += i ? 118 : -118, k.rotation += i ? 5 : -5;
                return k;
            });
    };
    s.movement("middle");
    held([](double f, double side) { return put(side * 10 * part(f, 0, 45), 0, 1 + 0.04 * part(f, 0, 45)); });
    swarm::twinkle(s, "star", {{-190, 70}, {60, 80}, {196, -50}, {-60, -70}}, 1.7, 26, 3);
    s.movement("end");
    held([](double f, double side) {
        return Key{0,
                   side * 10 + (side == 0 ? 900 : 620) * rush(f, 0, 15),
                   0,
                   0,
                   1.04 + 0.5 * rush(f, 0, 15),
                   1.04 - 0.8 * rush(f, 3, 15),
                   1 - soft(f, 7, 15)};
    });
}

void speedLines(Stage& s) {
    for (int page = 0; page < 4; page++)
        s.picture("lines" + std::to_string(page), {-Wide / 2, -High / 2, Wide, High}, 0.45, [=](Canvas& c) {
            Random random(uint64_t(page + 40));
            for (int i = 0; i < 64; i++) {
                double a = 2 * pi * (i + random.range(-0.4, 0.4)) / 64, from = random.range(270, 470),
                       half = random.range(0.005, 0.021);
                auto at = [&](double angle, double r) {
                    return Point{std::cos(angle) * r * 1.25, std::sin(angle) * r * 0.8};
                };
                c.fill(Path().polygon({at(a, from), at(a - half, 900), at(a + half, 900)}),
                       (i % 3 ? rgb(0xfff6dc) : rgb(0xffb45a)).with(random.range(0.35, 0.8)));
            }
        });
    s.size(1136, 640);
    s.movement("start");
    for (int page = 0; page < 4; page++)
        s.show("lines" + std::to_string(page),
               [=](double f) { return put(0, 0, 1 + 0.05 * cycle(f / 5), int(f / 5) % 4 == page ? 1 : 0); });
}

// Flames round a head whose frame reaches 73 from its middle: it waits to be tapped.
void corona(Stage& s, const light::Tones& tones, double height) {
    s.pages("fire", 24, {-114, -140, 228, 250}, 0.9, [=](Canvas& c, double t) {
        light::burn(
            c, t, tones,
            [=](double x, double y) {
                double d = std::hypot(x, y), up = std::max(0.0, -y / std::max(1.0, d));
                return d < 71 ? 0.95 * part(d, 62, 71)
                              : 1.25 * std::max(0.0, 1 - (d - 71) / (height * (0.55 + 0.75 * up)));
            },
            15, 4, 3);
    });
    s.movement("start");
    s.leaf("fire", 0, s.length(), 1, [](double) { return put(0, 0); });
}

void headFire(Stage& s) {
    corona(s, light::tones("fire"), 46);
    swarm::lights(s, rgb(0xffa040));
    swarm::drift(s, "mote", 8, {.area = {-70, 0, 140, 30}, .dy = 116, .sway = 8, .size = 1.4, .seed = 4});
}

void headLight(Stage& s, Colour colour) {
    corona(s, light::tones(colour), 26);
    swarm::lights(s, colour);
    swarm::chase(s, swarm::circle(79), 3, 1.3, 8);
}

void landing(Stage& s) {
    s.picture("dust", {-50, -30, 100, 50}, [](Canvas& c) { kit::cloud(c, 0, 8, 88, rgb(0xd8c294), 3); });
    s.picture("clod", {-11, -11, 22, 22}, [](Canvas& c) { light::splash(c, 9, rgb(0x6e5433), 3); });
    s.size(160, 50);
    s.movement("start");
    // Dust rolls away to both sides, low over the ground, and clods of earth fly before it.
    for (int side : {-1, 1}) {
        s.show("dust", [=](double f) {
            double out = ease(f, 0, 16), size = 0.35 + 0.5 * out;
            return Key{0,    side * (12 + 46 * out),     4 + 6 * out, 0, side * size,
                       size, 0.95 * (1 - soft(f, 6, 18))};
        });
        for (int i = 0; i < 3; i++)
            s.show("clod", [=](double f) {
                double u = part(f, 0, 11 + i * 2.0);
                return put(side * (10 + (50 + i * 16) * u), 6 + (130 - i * 24) * u * (1 - u), 1 - 0.25 * i,
                           1 - rush(u, 0, 1), side * 200 * u);
            });
    }
}

void slain(Stage& s) {
    light::Tones t = light::tones("dark");
    swarm::lights(s, rgb(0xc080ff));
    s.picture("cut", {-100, -100, 200, 200}, [&](Canvas& c) { light::crescent(c, 94, 30, -150, -20, t); });
    s.picture("flash", {-86, -86, 172, 172}, 1, [&](Canvas& c) { light::flash(c, 70, t, 13, 5); });
    s.movement("start");
    for (int i = 0; i < 4; i++)
        s.show("cut", [=](double f) {
            double from = i * 5.5, u = ease(f, from, from + 5);
            return put(0, 66, 0.8 + 0.3 * u, (f < from ? 0 : 1) * (1 - soft(f, from + 4, from + 10)),
                       i * 100 - 40 + 90 * u);
        });
    for (int i = 0; i < 2; i++)
        s.show("flash", [=](double f) {
            return put(i ? 12 : -10, i ? 90 : 60, 0.5 + 0.5 * ease(f, i * 11, i * 11 + 6),
                       f < i * 11 ? 0 : 1 - soft(f, i * 11 + 3, i * 11 + 11), i * 40);
        });
    swarm::scatter(s, "star", 10, {.from = {0, 74}, .reach = 120, .start = 4, .end = 30, .seed = 3});
}

// The demon lord wipes the field clean: all light is drawn in, then it breaks out.
void doom(Stage& s) {
    light::Tones t = light::tones("dark");
    s.picture("veil", {-Wide / 2, -High / 2, Wide, High}, 0.1, [](Canvas& c) {
        c.fill(Path().rect(-Wide / 2, -High / 2, Wide, High),
               Paint::radial({0, 0}, 800, {{0, rgb(0x2a0c44).with(0.5)}, {1, rgb(0x08020e).with(0.94)}}));
    });
    s.picture("white", {-Wide / 2, -High / 2, Wide, High}, 0.05,
              [](Canvas& c) { c.fill(Path().rect(-Wide / 2, -High / 2, Wide, High), rgb(0xf6ecff)); });
    s.picture("orb", {-150, -150, 300, 300}, 1, [&](Canvas& c) {
        light::flash(c, 146, t, 19, 8);
        c.fill(Path().circle(0, 0, 60),
               Paint::radial({0, 0}, 60, {{0, rgb(0x0c0414)}, {0.75, rgb(0x1c0a2c)}, {1, t.body}}));
    });
    s.picture("wave", {-220, -220, 440, 440}, 0.8, [&](Canvas& c) { light::ring(c, 180, 16, t); });
    swarm::lights(s, rgb(0xb880ff));
    s.size(1136, 640);
    s.movement("start");
    s.show("veil", [](double f) { return put(0, 0, 1, soft(f, 0, 14) * (1 - soft(f, 44, 60))); });
    for (int i = 0; i < 3; i++)
        swarm::gather(
            s, i ? "mote" : "star", 16,
            {.reach = 680, .start = i * 5.0, .end = 28.0 + i * 2, .size = 2.6, .seed = unsigned(i + 3)});
    s.show("orb", [](double f) {
        return put(0, 0, 0.15 + 0.75 * soft(f, 4, 26) - 0.45 * swell(part(f, 24, 32)) + 3.4 * rush(f, 30, 38),
                   soft(f, 3, 10) * (1 - soft(f, 33, 40)), f * 5);
    });
    s.show("white",
           [](double f) { return put(0, 0, 1, f < 32 ? 0.9 * rush(f, 28, 32) : 0.9 * (1 - soft(f, 33, 46))); });
    for (int i = 0; i < 3; i++)
        s.light("wave", [=](double f) {
            return Key{0,
                       0,
                       0,
                       0,
                       0.3 + 4.6 * ease(f, 32 + i * 4, 56 + i * 2),
                       (0.3 + 4.6 * ease(f, 32 + i * 4, 56 + i * 2)) * 0.62,
                       f < 32 + i * 4 ? 0 : 1 - soft(f, 40 + i * 3, 58)};
        });
}

void soul(Stage& s) {
    s.picture("soul", {-44, -44, 88, 88},
              [](Canvas& c) { look::emblem(c, 0, 0, 74, [](Canvas& e) { things::soul(e, rgb(0x7ac8f0)); }); });
    swarm::lights(s, rgb(0x9ad8ff));
    s.movement("start");
    s.light("halo", [](double f) {
        return put(10 * wave(f / 44), 40 + 150 * soft(f, 6, 60), 0.9,
                   0.7 * soft(f, 0, 10) * (1 - soft(f, 42, 60)));
    });
    s.show("soul", [](double f) {
        return put(12 * wave(f / 44), 34 + 160 * soft(f, 6, 60), 0.3 + 0.7 * over(f, 0, 14),
                   0.95 * soft(f, 0, 8) * (1 - soft(f, 42, 60)), 10 * wave(f / 44 + 0.2));
    });
    swarm::scatter(s, "mote", 9,
                   {.from = {0, 20},
                    .reach = 70,
                    .start = 0,
                    .end = 58,
                    .fall = -110,
                    .size = 1.2,
                    .seed = 4,
                    .spread = 120});
}

const Family blades(__FILE__, [](Jobs& jobs) {
    effect(jobs, "sb/sb_bishaziti", "sb_bishaziti", finalBlow);
    effect(jobs, "sb/sb_suduxian", "sb_suduxian", speedLines);
    effect(jobs, "sb/sb_shanbai", "sb_shanbai", [](Stage& s) {
        s.picture("white", {-Wide / 2, -High / 2, Wide, High}, 0.05,
                  [](Canvas& c) { c.fill(Path().rect(-Wide / 2, -High / 2, Wide, High), rgb(0xfffaf0)); });
        s.size(1136, 640);
        s.movement("start");
        s.show("white", [](double f) { return put(0, 0, 1, 0.92 * (1 - soft(f, 1, 12))); });
    });
    effect(jobs, "sb/sb_huoyan", "sb_huoyan", headFire);
    effect(jobs, "effect/fullmp1", "fullmp1", [](Stage& s) { headLight(s, rgb(0xf0b840)); });
    effect(jobs, "effect/fullmp2", "fullmp2", [](Stage& s) { headLight(s, rgb(0x5ab0f0)); });
    effect(jobs, "effect/shake", "shake", landing);
    effect(jobs, "effect/miaosha_xg", "miaosha_xg", slain);
    effect(jobs, "effect/boss_miaosha", "boss_miaosha", doom);
    effect(jobs, "effect/hunshi", "hunshi", soul);
});
} // namespace
