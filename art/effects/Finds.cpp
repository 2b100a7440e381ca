/*
 * Animates finds that leap from a cloud, a burst of sparks, tower chests in three states, the glow
 * of dropped boxes and a shuffle of three chests, and registers them as jobs. Pictures are drawn
 * first and then moved by lambdas of the frame f; find() relies on finds() having drawn the cloud
 * and the thing it names. The bouncing things get their poses from squashed(), so they flatten and
 * stretch by one rule. Where a closed chest becomes an open one, two pictures change over on the
 * same frame, and rays, halo and sparks are timed around it.
 */
#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Things.h"
#include "art/ui/Look.h"

#include <algorithm>
#include <cmath>

// What turns up: encounters, chests that hop and open, shares of a booty.
namespace {
// Tall and thin when it leaps, flat when it lands.
Key squashed(double x, double y, double size, double stretch, double opacity = 1, double turn = 0) {
    // Width loses 0.6 of what height gains: a stretch of 0.18 gives 0.892 by 1.18, and -0.22 gives
    // 1.132 by 0.78. Mind the order: the Key takes the turn before the two scales and the opacity
    // last, unlike the parameters.
    return {0, x, y, turn, size * (1 - stretch * 0.6), size * (1 + stretch), opacity};
}

// A find leaps out of a cloud into the light, and stays to be carried off.
void find(Stage& s, const std::string& figure, const std::string& thing) {
    s.figure(figure);
    s.size(260, 260);
    s.movement("start");
    // The rays sink to a quarter of their 0.9 instead of going out, as the thing stays on show.
    s.light("rays", [](double f) {
        return put(0, 14, 0.5 + 1.3 * ease(f, 12, 30), 0.9 * soft(f, 12, 18) * (1 - 0.75 * soft(f, 44, 60)),
                   f * 0.9);
    });
    s.light("halo", [](double f) { return put(0, 14, 0.6 + 1.2 * ease(f, 12, 26), 0.8 * soft(f, 11, 16)); });
    s.show(thing, [](double f) {
        // Invisible until 10, while the cloud at nearly the same height swells to cover the place
        // where it will appear.
        if (f < 10) return put(0, -60, 0.01, 0);
        // One arch: up is 74 at u = 0.5 and back to 0 at u = 1, on frame 32.
        double u = part(f, 10, 32), up = std::sin(std::min(1.0, u * 1.0) * pi) * 74;
        // The wobble flattens first and rebounds more weakly: -0.165 a quarter of the way through,
        // 0.055 at three quarters, 0 at 44.
        double land = f < 32 ? 0 : -0.22 * std::sin(part(f, 32, 44) * pi * 2) * (1 - part(f, 32, 44));
        // In flight the stretch does not go below 0, because -0.6 turns round the negative cosine
        // of the way down: 0.18 at the start, 0 at the top, near 0.108 just before landing.
        double stretch = f < 32 ? 0.18 * std::cos(u * pi) * (u < 0.5 ? 1 : -0.6) : land;
        // The thing starts 56 low, inside the cloud, and makes that up by frame 20. Adding stretch
        // * 30 moves its middle along with its height, 4.95 down at a stretch of -0.165, so it
        // flattens towards its foot.
        return squashed(0, -56 * (1 - ease(f, 10, 20)) + up + stretch * 30, 0.3 + 0.7 * ease(f, 10, 20),
                        stretch, 1, 7 * wave(u) * (1 - u));
    });
    // The cloud swells, then tears in two that drift off.
    for (int side : {-1, 1})
        s.show("cloud", [=](double f) {
            // side also signs the width, so the halves mirror each other; the right one rides 5
            // higher. They are gone by 46, well after the thing has left them.
            double size = 0.3 + 0.7 * over(f, 0, 14), away = ease(f, 18, 48);
            return Key{0,
                       side * (20 * size + 66 * away),
                       -58 - 8 * away + (side > 0 ? 5 : 0),
                       0,
                       side * size * (1 - 0.3 * away),
                       size * (1 - 0.3 * away),
                       soft(f, 0, 5) * (1 - soft(f, 24, 46))};
        });
    swarm::scatter(s, "star", 14,
                   {.from = {0, 10}, .reach = 150, .start = 13, .end = 56, .fall = 70, .size = 0.9, .seed = 4});
}

void finds(Stage& s) {
    swarm::lights(s);
    s.picture("cloud", {-90, -50, 180, 90}, [](Canvas& c) { kit::cloud(c, 0, 16, 164, rgb(0xf4e6c8), 4); });
    s.emblem("chest", 118, [](Canvas& c) { things::chest(c, rgb(0xa8321f), palette::gold); });
    s.emblem("gift", 112, [](Canvas& c) { things::gift(c, rgb(0xc2341f)); });
    s.emblem("card", 124, [](Canvas& c) { things::card(c, rgb(0x8a2a1c), "将"); });
    find(s, "qiyu_baoxiangxxxi_mc", "chest");
    find(s, "qiyu_libaoxxxi_mc", "gift");
    find(s, "qiyu_zhaomuxxxi_mc", "card");
}

void sparks(Stage& s) {
    swarm::lights(s);
    swarm::ring(s, 62, light::tones("gold"), 4);
    s.movement("start");
    s.light("ring", [](double f) { return put(0, 0, 0.2 + 0.8 * ease(f, 0, 16), 1 - soft(f, 6, 18)); });
    s.light("halo", [](double f) { return put(0, 0, 1, 1 - soft(f, 2, 16)); });
    swarm::scatter(s, "star", 16, {.reach = 110, .start = 0, .end = 24, .fall = 24, .size = 0.9, .seed = 5});
}

// Three chests with three movements each: it hops to be opened, opens, stands open.
void towerBoxes(Stage& s) {
    swarm::lights(s);
    struct Kind {
        // Figure names for the three movements. They must match the registered ones letter for
        // letter, so the first kind's stlm has to stay the same in both places.
        std::string hop, opens, open;
        Colour wood, metal;
    };
    for (const Kind& k : {Kind{"sltmbaoxiang_tiao_mc", "sltmbaoxiang_kai_mc", "stlmbaoxiang_kai22_mc",
                               rgb(0x8a4a24), rgb(0xa8763c)},
                          Kind{"sltybaoxiang_tiao_mc", "sltybaoxiang_kai_mc", "sltybaoxiang_kai22_mc",
                               rgb(0x5a6a7a), rgb(0xdfe6ec)},
                          Kind{"sltjbaoxiang_tiao_mc", "sltjbaoxiang_kai_mc", "sltjbaoxiang_kai22_mc",
                               rgb(0xa8321f), palette::gold}}) {
        // The kind's own figure name goes in front, which keeps the chests of the three kinds
        // apart on the one stage.
        std::string shut = k.hop + "shut", wide = k.hop + "open";
        // The drawing borrows k by reference, so it can only be run while the loop is still going.
        s.emblem(shut, 78, [&](Canvas& c) { things::chest(c, k.wood, k.metal); });
        s.emblem(wide, 86, [&](Canvas& c) { things::chest(c, k.wood, k.metal, true); });

        s.figure(k.hop);
        s.size(90, 80);
        s.movement("start");
        s.light("halo", [](double f) { return put(0, 0, 1.1, 0.45 + 0.25 * wave(f / 60)); });
        s.show(shut, [](double f) {
            // Crouch, leap, land, shiver, rest.
            double crouch = swell(part(f, 2, 12)), air = swell(part(f, 12, 30)), land = swell(part(f, 30, 37));
            // The shiver begins with strength 4, since (48 - 37) / 11 is 1, and dies out at 48.
            double shiver = f > 37 && f < 48 ? 4 * std::sin(f * 1.9) * (48 - f) / 11 : 0;
            return squashed(0, 17 * air - 4 * crouch - 5 * land, 1, -0.12 * crouch + 0.08 * air - 0.14 * land,
                            1, shiver + 4 * wave(part(f, 12, 30)));
        });
        swarm::twinkle(s, "star", {{-24, 26}, {28, 18}}, 0.6, 24, 3);

        s.figure(k.opens);
        s.size(90, 80);
        s.movement("start");
        s.light("rays", [](double f) {
            return put(0, 12, 0.4 + 0.9 * ease(f, 14, 28), soft(f, 13, 17) * (1 - 0.6 * soft(f, 34, 48)),
                       f * 1.4);
        });
        s.show(shut, [](double f) {
            // The shut chest presses down and shakes harder, then goes out on the frame where the
            // open one comes in. Both tests must keep the same number, 14, or there would be two
            // chests or none for a while.
            return squashed(0, -3 * rush(f, 0, 13), 1, -0.16 * rush(f, 4, 14), f < 14 ? 1 : 0,
                            3.5 * std::sin(f * 2.1) * part(f, 0, 8));
        });
        s.show(wide, [](double f) {
            // Springs out at 1.2 of its height and comes to rest by 34 in the pose that the
            // standing-open figure holds, so the one can follow the other.
            return squashed(0, 10 * swell(part(f, 14, 26)), 1,
                            0.2 * std::cos(part(f, 14, 34) * pi * 2) * (1 - part(f, 14, 34)), f < 14 ? 0 : 1);
        });
        s.light("halo", [](double f) {
            return put(0, 14, 0.5 + 1.1 * ease(f, 14, 24), f < 14 ? 0 : 1 - 0.55 * soft(f, 20, 46));
        });
        swarm::scatter(s, "star", 12,
                       {.from = {0, 16},
                        .reach = 96,
                        .start = 14,
                        .end = 46,
                        .fall = 64,
                        .size = 0.75,
                        .seed = 7,
                        .spread = 150});

        s.figure(k.open);
        s.size(90, 80);
        s.movement("start");
        s.light("halo",
                [](double f) { return put(0, 14, 1.1 + 0.08 * wave(f / 60), 0.5 + 0.12 * wave(f / 60)); });
        s.show(wide, [](double) { return put(0, 0); });
        swarm::twinkle(s, "star", {{-18, 18}, {14, 24}, {2, 12}}, 0.6, 26, 4);
    }
}

// Dropped in battle: a glow behind the box, a sparkle at its corner.
void droppedBox(Jobs& jobs) {
    effect(jobs, "effect/fight_box_light_1", "baoxiangguang_mc", [](Stage& s) {
        swarm::lights(s);
        s.movement("start");
        // One breath takes 60 frames, so the loop closes without a jump when the movement's length
        // is a multiple of 60.
        s.light("halo", [](double f) { return put(0, 0, 1.1 + 0.12 * wave(f / 60), 0.8); });
        s.light("rays", [](double f) { return put(0, 0, 0.85, 0.8, 9 * wave(f / 60)); });
    });
    effect(jobs, "effect/fight_box_light_2", "baoxiangguang2_mc", [](Stage& s) {
        swarm::lights(s);
        s.movement("start");
        swarm::twinkle(s, "star", {{0, 0}, {-22, -14}}, 0.9, 30, 2);
    });
    effect(jobs, "effect/fight_box_light_3", "fight_box_light_3", [](Stage& s) {
        swarm::lights(s);
        s.movement("start");
        s.light("halo",
                [](double f) { return Key{0, 0, 0, 0, 0.5 + 0.7 * ease(f, 0, 10), 0.5, 1 - soft(f, 6, 20)}; });
        s.light("star", [](double f) { return put(0, 0, 1.8 * swell(f / 20), swell(f / 20), f * 6); });
        swarm::scatter(s, "mote", 7, {.reach = 46, .start = 2, .end = 20, .fall = 6, .size = 1.1});
    });
}

// Boxes change places before the eye, then all that was won flies up.
void shuffled(Stage& s) {
    swarm::lights(s);
    s.emblem("shut", 150, [](Canvas& c) { things::chest(c, rgb(0xa8321f), palette::gold); });
    s.emblem("open", 164, [](Canvas& c) { things::chest(c, rgb(0xa8321f), palette::gold, true); });
    s.emblem("coin", 40, [](Canvas& c) { things::coin(c, palette::gold); });
    s.size(700, 300);
    s.movement("start");
    constexpr double Pitch = 210, Swap = 11;
    // Which place each box has after each exchange.
    const int order[5][3] = {{0, 1, 2}, {1, 0, 2}, {1, 2, 0}, {0, 2, 1}, {2, 0, 1}};
    s.light("rays", [](double f) {
        return put(0, 10, 0.6 + 2.2 * ease(f, 64, 80), soft(f, 62, 68) * (1 - soft(f, 82, 90)), f);
    });
    for (int box = 0; box < 3; box++) {
        auto place = [=](double f) {
            // Four swaps of 11 frames run from 12 to 56. The limit of 3.999 keeps turn at 3 or
            // less, so turn + 1 stays within the five rows, and it holds the boxes in their last
            // places afterwards. Frame 40 gives 2.545, the third swap a little over half done.
            double at = std::clamp((f - 12) / Swap, 0.0, 3.999);
            int turn = int(at);
            // Places 0, 1 and 2 become -1, 0 and 1, which Pitch turns into -210, 0 and 210.
            double u = soft(at - turn, 0, 1), from = order[turn][box] - 1, to = order[turn + 1][box] - 1;
            // The box going right passes above and the one going left below, by 62 at most, so the
            // pair do not run through each other.
            double side = from == to ? 0 : to > from ? 1 : -1;
            return Point{Pitch * (from + (to - from) * u), side * 62 * std::sin(u * pi)};
        };
        auto motion = [=](double f, bool open) {
            Point p = place(f);
            // A raised box is drawn smaller, as if farther off: 0.897 at a height of 62, 1.103 at
            // -62.
            double fade = soft(f, 0, 8) * (1 - soft(f, 84, 90)), drop = 1 - over(f, 0, 12),
                   size = 1 - p.y / 600;
            double jump = f > 58 ? 0.14 * std::sin(part(f, 58, 74) * 2 * pi) * (1 - part(f, 58, 74)) : 0;
            // Both pictures use this one motion, and the comparison gives the fade to just one of
            // them: the shut box before 62, the open one from 62 on.
            return squashed(p.x, p.y + 140 * drop, size, jump, (f >= 62) == open ? fade : 0,
                            f > 56 && f < 62 ? 4 * std::sin(f * 2) : 0);
        };
        s.show("shut", [=](double f) { return motion(f, false); });
        s.show("open", [=](double f) { return motion(f, true); });
        // The coins have to start where the last row leaves each box: box 0 at 210, box 1 at -210,
        // box 2 at 0. The seed differs by box, so the three sprays are not alike.
        swarm::scatter(s, "coin", 9,
                       {.from = {Pitch * (order[4][box] - 1), 30},
                        .reach = 190,
                        .start = 62,
                        .end = 90,
                        .fall = 150,
                        .size = 0.9,
                        .seed = unsigned(box + 3),
                        .light = false,
                        .spread = 110});
    }
}

const Family family(__FILE__, [](Jobs& jobs) {
    effect(jobs, "effect/ui_qiyu_baoxiang_libao_zhaomu",
           {{"ui_qiyu_baoxiang", "qiyu_baoxiangxxxi_mc"},
            {"ui_qiyu_libao", "qiyu_libaoxxxi_mc"},
            {"ui_qiyu_zhaomu", "qiyu_zhaomuxxxi_mc"}},
           finds);
    effect(jobs, "effect/ui_qiyu_sadianzixin", "qiyu_sadianzixing_mc", sparks);
    effect(jobs, "effect/ui_box",
           {{"ui_tower_box_mu_1", "sltmbaoxiang_tiao_mc"},
            {"ui_tower_box_mu_2", "sltmbaoxiang_kai_mc"},
            {"ui_tower_box_mu_3", "stlmbaoxiang_kai22_mc"},
            {"ui_tower_box_yin_1", "sltybaoxiang_tiao_mc"},
            {"ui_tower_box_yin_2", "sltybaoxiang_kai_mc"},
            {"ui_tower_box_yin_3", "sltybaoxiang_kai22_mc"},
            {"ui_tower_box_gold_1", "sltjbaoxiang_tiao_mc"},
            {"ui_tower_box_gold_2", "sltjbaoxiang_kai_mc"},
            {"ui_tower_box_gold_3", "sltjbaoxiang_kai22_mc"}},
           towerBoxes);
    // Adds its three effects to the jobs by itself, each with a stage of its own.
    droppedBox(jobs);
    effect(jobs, "effect/ui_gang_get_prize", "juntuan_choujiang_mc", shuffled);
});
} // namespace
