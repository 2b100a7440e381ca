/*
 * Draws and animates the skill effects, and registers a job for each. A typical effect function
 * draws its pictures, begins "start" and says what moves there, then does the same for "hit"; a
 * picture has to exist before anything shows it. Strike bundles the Stage, the colours and the
 * parts that many blows share, with drawing and showing as separate calls. Pictures are drawn with
 * y down, while places on the stage count y upwards from the ground. Where "hit" carries on
 * something from "start", the last values of the one are chosen to meet the first values of the
 * other.
 */
#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Weapons.h"
#include "art/puppets/Element.h"
#include "art/puppets/Moves.h"
#include "art/puppets/Stance.h"

#include <cmath>

// What strikes a figure that stands at 0,0. It comes from the left; "start" draws near, "hit" begins with the
// blow.
namespace {
constexpr double Chest = 74; // height of the middle of a figure

// Effect functions take this by value, yet their copies fill the same Stage, as s is a reference.
// flash, ring and dust only draw; burst, ripple and clouds show those pictures, and Stage::place
// throws if the drawing call was left out.
struct Strike {
    Stage& s;
    std::string element;
    light::Tones tones;

    Strike(Stage& stage, const std::string& name)
        : s(stage)
        , element(name)
        , tones(light::tones(name)) {
        // Effects built on Strike show "halo", "star" and "rays" without drawing them, so these
        // have to come out of this call.
        swarm::lights(s, element::colour(name).lighter(0.15));
        s.picture("spark", {-22, -22, 44, 44}, [&](Canvas& c) { element::mote(c, name); });
        s.size(160, 180);
    }
    void flash() {
        s.picture("flash", {-86, -86, 172, 172}, 1, [&](Canvas& c) { light::flash(c, 70, tones, 13, 5); });
    }
    void ring() {
        // Squeezing the height to 0.3 makes the circle look as if it lay on the ground: 82 becomes
        // 24.6, well within the 34 that the box allows.
        s.picture("ring", {-100, -34, 200, 68}, 1, [&](Canvas& c) {
            c.scale(1, 0.3);
            light::ring(c, 82, 8, tones);
        });
    }
    void rocks() {
        for (int i = 0; i < 3; i++)
            s.picture("rock" + std::to_string(i), {-14, -14, 28, 28}, [&](Canvas& c) {
                // Each stone has its own seed, so the three outlines differ from one another.
                // Seven corners stand at even angles, 7 to 12 from the middle, which leaves room
                // in the box of 14 for the stroke.
                Random random(uint64_t(i + 4));
                std::vector<Point> rim;
                for (int k = 0; k < 7; k++) {
                    double a = 2 * pi * k / 7, r = random.range(7, 12);
                    rim.push_back({std::cos(a) * r, std::sin(a) * r * 0.8});
                }
                c.fill(Path().polygon(rim), Paint::vertical(-10, 10, rgb(0xb08c5c), rgb(0x5a4028)));
                c.stroke(Path().polygon(rim), palette::ink, 1.6);
            });
    }
    void dust() {
        s.picture("dust", {-62, -40, 124, 66}, 1.2,
                  [](Canvas& c) { kit::cloud(c, 0, 14, 112, rgb(0xd8c294), 2); });
    }

    // The moment of the blow.
    void burst(double size = 1, double y = Chest) {
        // The halo swells from 1.1 to 1.8 of its size by frame 8 and is gone at 14. The flash is
        // shorter: full size at 5, gone at 10. An effect that hasn't called flash() must show the
        // halo by itself instead.
        s.light("halo",
                [=](double f) { return put(0, y, size * (1.1 + 0.7 * ease(f, 0, 8)), 1 - soft(f, 1, 14)); });
        s.show("flash", [=](double f) {
            return put(0, y, size * (0.5 + 0.5 * ease(f, 0, 5)), 1 - soft(f, 3, 10), 20 * ease(f, 0, 10));
        });
    }
    // `late` holds the ring back, so that a second one can follow the first. Before that frame the
    // opacity is set to 0 by hand, because 1 - soft would still give 1 there. With late = 5 the
    // ring appears at frame 5 and has faded at 23.
    void ripple(double size = 1, double late = 0) {
        s.show("ring", [=](double f) {
            return put(0, 4, size * (0.3 + 0.9 * ease(f, late, late + 18)),
                       f < late ? 0 : 1 - soft(f, late + 6, late + 18));
        });
    }
    void debris(int count, double reach, unsigned seed = 3, double y = Chest) {
        swarm::scatter(s, "spark", count,
                       {.from = {0, y},
                        .reach = reach,
                        .start = 0,
                        .end = 24,
                        .fall = 50,
                        .size = 0.8,
                        .seed = seed,
                        .light = false});
    }
    // The count is for each of the three stones, so clods(4) asks for 12 pieces. The seed changes
    // with the stone; with one seed for all, the three sets would get the same random numbers.
    void clods(int count) {
        for (int i = 0; i < 3; i++)
            swarm::scatter(s, "rock" + std::to_string(i), count,
                           {.from = {0, 8},
                            .reach = 120,
                            .start = 0,
                            .end = 24,
                            .fall = 95,
                            .size = 1,
                            .seed = unsigned(i + 2),
                            .light = false,
                            .spread = 130});
    }
    // One rises, two roll away over the ground.
    void clouds(double rise) {
        // side is 0 for the middle cloud, -1 and 1 for the outer two. The outer ones travel from
        // 20 to 72 sideways but get a fifth of the rise: with rise = 26 the middle one ends at
        // height 30, the others at 9.2. A negative width mirrors the left cloud.
        for (int side : {0, -1, 1})
            s.show("dust", [=](double f) {
                double out = ease(f, 0, 22), size = 0.45 + 0.5 * out;
                return Key{0,
                           side * (20 + 52 * out),
                           4 + (side ? 0.2 : 1) * rise * out,
                           0,
                           side < 0 ? -size : size,
                           size,
                           0.9 * (1 - soft(f, 6, 24))};
            });
    }
    // What burns or flows; the last of it fades.
    void leaf(const std::string& pages) {
        // Meant for "hit": it spans frames 0 to 24, whatever the number of pages. 16 pages get 1.5
        // frames each, 14 pages about 1.7. The fade over the last 6 frames lies on top of what the
        // pages themselves draw.
        s.leaf(pages, 0, 24, 1, [](double f) { return put(0, 0, 1, 1 - part(f, 18, 24)); });
    }
};

void fire(Strike k) {
    k.flash(), k.ring();
    k.s.pages("pillar", 16, {-66, -170, 132, 176}, [&](Canvas& c, double t) {
        // It shoots up, then burns away from below.
        double top = 60 + 120 * ease(t, 0, 0.35), foot = 120 * rush(t, 0.45, 1);
        light::burn(
            c, t, k.tones,
            [=](double x, double y) {
                // y runs down, so -y is the height and u goes from 0 on the ground to 1 at the
                // tip. w is half the width: on the first page 52 at the ground and 26 at the top.
                double u = -y / top, w = 52 * (1 - 0.5 * u) * (1 - 0.5 * t);
                // Below foot - 30 there is nothing, and up to foot the fire comes in gradually.
                // foot stays 0 until t = 0.45; on the last of the 16 pages, t = 0.9375, it is
                // about 84, so the lowest 54 are already empty.
                return u > 1 || -y < foot - 30
                           ? 0
                           : (1.25 - u) * (1 - 0.45 * t) * std::max(0.0, 1 - x * x / (w * w)) *
                                 part(-y, foot - 30, foot);
            },
            20, 3, 2);
    });
    k.s.pages("ball", 6, {-34, -34, 96, 68}, [&](Canvas& c, double t) {
        light::flow(
            c, t, k.tones,
            [](double x, double y) {
                // To the right, distance counts 2.6 times less, which draws the ball out into a
                // tail. It ends where d = 24: at x = -24 in front and about 62 behind, which is as
                // far as the box reaches.
                double d = x > 0 ? std::hypot(x / 2.6, y) : std::hypot(x, y);
                return 1.3 * std::max(0.0, 1 - d / 24);
            },
            14, 2, 0, 3);
    });
    k.s.movement("start");
    // Six pages in two rounds over 12 frames change once a frame. The ball drops 120 while it goes
    // 150 to the right, a slope of about 39 degrees; another 180 turns the tail, drawn to the
    // right, to trail behind it. Hence 219.
    k.s.leaf("ball", 0, 12, 2, [](double f) {
        return put(-150 * (1 - rush(f, 0, 12)), Chest + 120 * (1 - rush(f, 0, 12)), 0.7 + 0.5 * part(f, 0, 12),
                   soft(f, 0, 3), 219);
    });
    k.s.movement("hit");
    k.ripple();
    k.leaf("pillar");
    k.burst(0.9);
    k.debris(10, 110);
}

void ice(Strike k) {
    k.ring();
    k.s.picture("spikes", {-70, -150, 140, 156}, [&](Canvas& c) {
        // Each row holds the place along the ground, height, width and lean. Later rows are
        // painted over earlier ones, so the tallest spike covers its neighbours and the small
        // outer ones stand in front.
        const double at[][4] = {{-40, 62, 15, -0.5}, {38, 70, 16, 0.45}, {-20, 112, 19, -0.2},
                                {20, 124, 19, 0.2},  {0, 142, 22, 0},    {-54, 34, 11, -0.8},
                                {54, 38, 11, 0.8}};
        for (auto& [x, h, w, lean] : at) {
            // The lean moves the tip in proportion to the height: for the first row -40 - 0.5 * 62
            // * 0.32 puts it at about -50, leaning outwards.
            double tip = x + lean * h * 0.32;
            // The lit part shares the left edge and the tip with the whole spike, so the light
            // seems to come from the left. The outline goes on last, to cover the seams.
            Path whole = Path().polygon({{x - w / 2, 0}, {tip - 1, -h}, {x + w / 2, 0}, {x, 6}}),
                 lit = Path().polygon({{x - w / 2, 0}, {tip - 1, -h}, {x - w * 0.05, 2}});
            c.fill(whole, Paint::vertical(-h, 4, rgb(0xe8f8ff), rgb(0x4a9ac8).with(0.92)));
            c.fill(lit, palette::white.with(0.55));
            c.stroke(whole, rgb(0x1c4a6c), 1.6);
        }
    });
    k.s.movement("start");
    swarm::gather(
        k.s, "spark", 10,
        {.from = {0, 30}, .reach = 120, .start = 0, .end = 12, .light = false, .middle = 90, .spread = 200});
    k.s.movement("hit");
    k.ripple();
    // The pivot is on the ground line, so scaling the height makes the spikes shoot up from there.
    // They start at a tenth of their height and pass it by about 9 percent before they settle.
    k.s.show("spikes", [](double f) {
        return Key{0, 0, 0, 0, 0.8 + 0.2 * over(f, 0, 6), 0.1 + 0.9 * over(f, 0, 6), 1 - soft(f, 15, 23)};
    });
    // This effect draws no "flash", so burst can't be used and the halo is shown alone.
    k.s.light("halo", [](double f) { return put(0, Chest, 1.4, 1 - soft(f, 1, 12)); });
    k.debris(12, 120, 5);
}

void thunder(Strike k) {
    k.flash(), k.ring();
    // Bolts 0 to 2 are for the blow; bolt 3 is thinner and serves "start". They all end at 0,0 but
    // begin on alternate sides, and each has its own seed for its shape.
    for (int i = 0; i < 4; i++)
        k.s.picture("bolt" + std::to_string(i), {-70, -330, 140, 336}, 1, [&](Canvas& c) {
            light::bolt(c, {i % 2 ? 26.0 : -20.0, -322}, {0, 0}, i < 3 ? 9 : 5, k.tones, unsigned(i + 11));
        });
    k.s.picture("cloud", {-80, -40, 160, 80}, 1,
                [](Canvas& c) { kit::cloud(c, 0, 10, 150, rgb(0x4a4a72), 3); });
    // Used once to bring the clouds in and once to take them away. The direction picks the pace: 8
    // frames when the opacity rises, 24 when it falls. Since "start" ends at 1 and "hit" begins at
    // 1, the clouds don't blink between the movements.
    auto cloud = [&](double from, double to) {
        for (int i = 0; i < 2; i++)
            k.s.show("cloud", [=](double f) {
                return put(i ? 34 : -30, 292 - i * 14, 0.8 + 0.2 * part(f, 0, 12),
                           from + (to - from) * soft(f, 0, from < to ? 8 : 24));
            });
    };
    k.s.movement("start");
    cloud(0, 1);
    // The bolt hangs by its lower end. While that end sinks from 280 to 0, the height grows from a
    // tenth to the whole, so the upper end stays between about 312 and 322 and the bolt seems to
    // reach down from the clouds.
    k.s.light("bolt3", [](double f) {
        return Key{0, 0, 280 - 280 * part(f, 6, 12), 0, 0.5, 0.1 + 0.9 * part(f, 6, 12), f > 6 ? 0.8 : 0};
    });
    k.s.movement("hit");
    // First frame and the frame after the last. The one-frame gaps, at 4 and 9, make the strokes
    // flicker apart.
    cloud(1, 0);
    // It strikes three times, each time another way.
    const int stroke[][2] = {{0, 4}, {5, 9}, {10, 16}};
    // A stroke is at full strength for two frames, then weakens: the first is at 1, 1, 0.77 and
    // 0.53 in frames 0 to 3 and dark at 4.
    for (int i = 0; i < 3; i++)
        k.s.show("bolt" + std::to_string(i), [=, from = stroke[i][0], to = stroke[i][1]](double f) {
            return put(0, 0, 1, f >= from && f < to ? 1 - 0.7 * part(f, from + 1, to) : 0);
        });
    k.ripple();
    // Burst and sparks sit lower than the chest, nearer to where the bolts meet the ground.
    k.burst(0.85, 40);
    k.debris(10, 120, 4, 30);
}

void water(Strike k) {
    k.ring();
    k.s.pages("surge", 14, {-90, -190, 180, 198}, [&](Canvas& c, double t) {
        // A column that opens into a crown, thins and falls back.
        double top = 185 * std::sin(pi * std::min(0.66, 0.14 + t * 0.9));
        light::burn(
            c, t, {rgb(0x1f5f94), rgb(0x3f94cc), rgb(0xa8dcf2), palette::white},
            [=](double x, double y) {
                // The square of u keeps the column narrow below and flares it near the top, which
                // makes the crown: on the first page half the width is 30 at the ground and 64 at
                // the rim.
                double u = -y / top, wide = 30 + 30 * t + 34 * u * u, side = std::abs(x) / wide;
                // The bounds of the last factor run backwards on purpose: it is 1 from the ground
                // upwards and drops to 0 at 6 below, so that the foot has no hard edge.
                return u > 1 || side > 1 ? 0
                                         : (1.02 - 0.3 * t) * (1 - u * u * u) * (1 - side * side * side) *
                                               (1 - rush(t, 0.35, 1)) * part(y, 6, 0);
            },
            15, 2, 5);
    });
    k.s.movement("start");
    // The ring closes from 1.1 to 0.4 as if the water were drawn in; the ripples of "hit" then run
    // the other way.
    k.s.show("ring", [](double f) { return put(0, 2, 1.1 - 0.7 * soft(f, 0, 12), soft(f, 0, 6)); });
    swarm::gather(
        k.s, "spark", 8,
        {.from = {0, 6}, .reach = 90, .start = 0, .end = 12, .light = false, .middle = 90, .spread = 180});
    k.s.movement("hit");
    k.ripple(1.1), k.ripple(1, 5);
    k.leaf("surge");
    swarm::scatter(k.s, "spark", 14,
                   {.from = {0, 70},
                    .reach = 120,
                    .start = 1,
                    .end = 24,
                    .fall = 110,
                    .size = 0.7,
                    .seed = 4,
                    .light = false,
                    .spread = 160});
}

void wind(Strike k) {
    for (int i = 0; i < 2; i++)
        k.s.picture("gust" + std::to_string(i), {-90, -34, 180, 68}, [&](Canvas& c) {
            c.scale(1, 0.34);
            light::crescent(c, 82 - i * 16, 22, i ? 160 : -20, i ? 400 : 230, k.tones);
        });
    k.s.movement("start");
    // Three gusts come from two pictures, taken in turn, at heights 20, 62 and 104.
    for (int i = 0; i < 3; i++)
        k.s.show("gust" + std::to_string(i % 2), [=](double f) {
            return Key{0,
                       -120 * (1 - soft(f, 0, 12)),
                       20 + i * 42.0,
                       8,
                       0.5 + 0.3 * part(f, 0, 12),
                       0.6,
                       soft(f, 0, 7)};
        });
    k.s.movement("hit");
    for (int i = 0; i < 6; i++)
        k.s.show("gust" + std::to_string(i % 2), [=](double f) {
            // Seen from the side, what turns seems to swing from edge to edge.
            double spin = std::cos(pi * (f / 5 + i * 0.45)), size = 0.45 + i * 0.12;
            // spin drives the shift, the tilt and the width together. A turn takes 10 frames, and
            // where the cosine is negative the width is too, which mirrors the gust as if its back
            // were seen. Each layer is 0.45 of a half turn ahead of the one below, so they never
            // narrow all at once.
            return Key{0,
                       8 * spin,
                       8 + i * 27 + 20 * ease(f, 0, 24),
                       6 * spin,
                       size * spin * 1.1,
                       size,
                       soft(f, 0, 2) * (1 - soft(f, 12, 24))};
        });
    k.debris(14, 130, 3);
    k.s.light("halo", [](double f) { return put(0, Chest, 1.3, 0.7 * (1 - soft(f, 0, 14))); });
}

void earth(Strike k) {
    k.rocks(), k.dust(), k.ring();
    k.s.picture("peaks", {-78, -124, 156, 130}, [](Canvas& c) {
        // Each row holds place, height and width. The two big peaks come last and so stand in
        // front of the outer ones.
        const double at[][3] = {{-46, 60, 34}, {44, 70, 36}, {-18, 104, 42}, {20, 118, 44}};
        for (auto& [x, h, w] : at) {
            Path rock = Path().polygon({{x - w / 2, 4},
                                        {x - w * 0.3, -h * 0.6},
                                        {x - w * 0.05, -h},
                                        {x + w * 0.2, -h * 0.72},
                                        {x + w / 2, 4}});
            // The paint runs across each rock from light to dark, so all of them are lit from the
            // left.
            c.fill(rock, Paint::linear({x - w / 2, 0}, {x + w / 2, 0},
                                       {{0, rgb(0xc8a468)}, {0.45, rgb(0x9a7444)}, {1, rgb(0x523820)}}));
            c.stroke(rock, palette::ink, 1.8);
            c.stroke(Path().moveTo(x - w * 0.05, -h).lineTo(x - w * 0.02, -h * 0.4).lineTo(x + w * 0.1, 0),
                     rgb(0x3c2816).with(0.8), 1.4);
        }
    });
    k.s.movement("start");
    // "rock0" comes from rocks(), so that call must stay ahead of this one.
    swarm::scatter(k.s, "rock0", 6,
                   {.from = {0, 4},
                    .reach = 36,
                    .start = 0,
                    .end = 12,
                    .fall = 30,
                    .size = 0.6,
                    .light = false,
                    .spread = 120});
    k.s.show("dust",
             [](double f) { return Key{0, 0, 4, 0, 0.4 + 0.5 * part(f, 0, 12), 0.3, 0.7 * soft(f, 0, 8)}; });
    k.s.movement("hit");
    // Three things overlap: the peaks jump up from a twentieth of their height within 6 frames,
    // tremble sideways by up to 2.5 until frame 10, and from 14 on sink 30 into the ground while
    // they fade.
    k.s.show("peaks", [](double f) {
        return Key{0,
                   2.5 * std::sin(f * 2.6) * (1 - part(f, 0, 10)),
                   -30 * rush(f, 14, 24),
                   0,
                   1,
                   0.05 + 0.95 * over(f, 0, 6),
                   1 - soft(f, 16, 24)};
    });
    k.clouds(26);
    k.clods(4);
}

void holy(Strike k) {
    k.flash(), k.ring();
    // Soft light needs few pixels, so a detail of 0.7 is enough for this tall picture.
    k.s.picture("beam", {-60, -330, 120, 336}, 0.7, [&](Canvas& c) { light::beam(c, 100, 326, k.tones); });
    k.s.movement("start");
    swarm::gather(k.s, "mote", 12, {.from = {0, 200}, .reach = 110, .start = 0, .end = 12, .size = 1.6});
    k.s.light("beam", [](double f) { return Key{0, 0, 0, 0, 0.12, 1, 0.8 * soft(f, 2, 12)}; });
    k.s.movement("hit");
    k.ripple();
    // Only the width changes. It opens to about 1.4, and from frame 10 the last term takes 1.2
    // away again, which leaves a thread of 0.2 at frame 24, when the fade has finished too.
    k.s.light("beam", [](double f) {
        return Key{0, 0, 0, 0, 0.3 + 1.1 * over(f, 0, 6) - 1.2 * rush(f, 10, 24), 1, 1 - soft(f, 12, 24)};
    });
    k.s.light("rays",
              [](double f) { return put(0, Chest, 0.8 + 0.8 * ease(f, 0, 12), 1 - soft(f, 6, 22), f * 3); });
    k.burst(0.9);
    k.debris(10, 120);
}

void dark(Strike k) {
    k.ring();
    k.s.picture("ink", {-90, -90, 180, 180}, 1, [](Canvas& c) {
        // The larger, darker blot is painted first; the other way round it would cover the small
        // one.
        light::splash(c, 86, rgb(0x1c0e26).with(0.92), 6);
        light::splash(c, 54, rgb(0x4a2468), 9);
    });
    k.s.pages("shade", 14, {-70, -180, 140, 186}, [&](Canvas& c, double t) {
        light::burn(
            c, t, k.tones,
            [=](double x, double y) {
                // Half the width shrinks from 58 at the ground to about 38 at the top. Unlike the
                // fire, the shade thins everywhere at once, beginning at t = 0.2.
                double u = -y / 172, w = 58 * (1 - 0.35 * u);
                return u > 1 ? 0 : 1.15 * (1 - u) * std::max(0.0, 1 - x * x / (w * w)) * (1 - rush(t, 0.2, 1));
            },
            24, 3, 7);
    });
    k.s.movement("start");
    swarm::gather(k.s, "spark", 12, {.from = {0, Chest}, .reach = 130, .start = 0, .end = 12, .light = false});
    // The blot grows to 0.38 here and "hit" takes it up at 0.4, so it seems to burst open from the
    // same size.
    k.s.show("ink", [](double f) {
        return put(0, Chest, 0.08 + 0.3 * rush(f, 0, 12), soft(f, 2, 8), -40 * part(f, 0, 12));
    });
    k.s.movement("hit");
    k.s.show("ink", [](double f) {
        return put(0, Chest, 0.4 + 0.75 * ease(f, 0, 7), 1 - soft(f, 8, 20), 14 * ease(f, 0, 20));
    });
    k.leaf("shade");
    k.ripple();
    k.debris(8, 110);
}

void heal(Strike k) {
    k.ring();
    k.s.picture("beam", {-70, -170, 140, 176}, 0.7, [&](Canvas& c) { light::beam(c, 124, 165, k.tones); });
    k.s.movement("start");
    swarm::gather(k.s, "spark", 9,
                  {.from = {0, 10},
                   .reach = 100,
                   .start = 0,
                   .end = 12,
                   .size = 0.7,
                   .light = false,
                   .middle = 90,
                   .spread = 190});
    k.s.show("ring", [](double f) { return put(0, 4, 0.4 + 0.5 * ease(f, 0, 12), soft(f, 0, 8)); });
    k.s.movement("hit");
    k.ripple(), k.ripple(0.8, 6);
    // The beam stands on the ground line, so changing the height alone makes it rise from there,
    // to 1.1 of its size.
    k.s.light("beam",
              [](double f) { return Key{0, 0, 0, 0, 1, 0.3 + 0.8 * ease(f, 0, 10), 1 - soft(f, 8, 24)}; });
    for (int i = 0; i < 10; i++)
        k.s.show("spark", [=](double f) {
            // The sparks climb in a spiral. They stand 2.4 radians apart, about 137 degrees, which
            // spreads them round the body without rows. Each starts half a frame after the one
            // before; the last runs from 4.5 to 23.6, just inside 24 frames.
            double a = i * 2.4 + f * 0.16, u = part(f, i * 0.5, 20 + i * 0.4);
            // The sine in the height makes the circle look tilted. swell is 0 at both ends of the
            // climb, so no spark pops in or out.
            return put(46 * std::cos(a), 10 + 150 * u + 8 * std::sin(a), 0.75, swell(u), 30 * std::sin(a));
        });
}

void poison(Strike k) {
    k.s.pages("fumes", 14, {-100, -130, 200, 138}, [&](Canvas& c, double t) {
        // They well up, spread over the ground and thin out.
        double top = 60 + 66 * ease(t, 0, 0.5), wide = 46 + 50 * ease(t, 0, 0.7);
        light::burn(
            c, t, k.tones,
            [=](double x, double y) {
                double u = -y / top;
                return u > 1 ? 0
                             : 0.92 * (1 - u) * std::max(0.0, 1 - x * x / (wide * wide)) *
                                   (1 - rush(t, 0.35, 1)) * part(y, 8, 0);
            },
            24, 2, 9);
    });
    k.s.picture("bubble", {-14, -14, 28, 28}, [&](Canvas& c) {
        c.fill(Path().circle(0, 0, 12),
               Paint::radial({0, 0}, 12,
                             {{0.3, k.tones.body.with(0.5)}, {0.85, k.tones.bright}, {1, k.tones.deep}}));
        c.fill(Path().ellipse(-4, -5, 3, 2), palette::white.with(0.9));
    });
    k.s.movement("start");
    // The sine starts past a third of its half wave, so the bubble leaves at height 154, rises to
    // 164 and comes down to Chest as the sine reaches 0. It arrives just where a throw at the
    // middle of the body should end.
    k.s.show("bubble", [](double f) {
        return put(-130 * (1 - part(f, 0, 12)), Chest + 90 * std::sin(pi * (0.35 + 0.65 * part(f, 0, 12))), 1.3,
                   soft(f, 0, 3), 300 * part(f, 0, 12));
    });
    k.s.movement("hit");
    k.leaf("fumes");
    swarm::scatter(k.s, "bubble", 10,
                   {.from = {0, 50},
                    .reach = 100,
                    .start = 0,
                    .end = 24,
                    .fall = -30,
                    .size = 0.8,
                    .seed = 6,
                    .light = false});
    k.debris(8, 110);
}

// Draws nothing of its own: the "spark" and the halo that the Strike constructor provides are
// enough.
void charm(Strike k) {
    k.s.movement("start");
    for (int i = 0; i < 8; i++)
        k.s.show("spark", [=](double f) {
            // Eight sparks stand 45 degrees apart and turn by 3 radians while the radius shrinks
            // from 100 to 38. Upwards it goes from 60 to 24, the same 0.6 or so of the width, so
            // the path stays a flattened circle.
            double u = part(f, 0, 12), a = i * pi / 4 + 3 * u;
            return put(std::cos(a) * (100 - 62 * u), Chest + std::sin(a) * (60 - 36 * u), 0.8, soft(f, 0, 5),
                       40 * std::sin(a));
        });
    k.s.movement("hit");
    k.s.light("halo", [](double f) { return put(0, Chest, 1.2 + 0.7 * ease(f, 0, 14), 1 - soft(f, 4, 22)); });
    // One spark is blown up to about 4.5 times its size, then settles at 4.2 and fades.
    k.s.show("spark", [](double f) {
        return put(0, Chest + 14 * ease(f, 0, 24), 1 + 3.2 * over(f, 0, 9), 0.95 * (1 - soft(f, 11, 22)));
    });
    swarm::scatter(k.s, "spark", 14,
                   {.from = {0, Chest},
                    .reach = 130,
                    .start = 0,
                    .end = 24,
                    .fall = 24,
                    .size = 0.9,
                    .seed = 5,
                    .light = false});
}

void slash(Strike k) {
    k.flash();
    k.s.picture("cut", {-110, -110, 220, 220}, 1,
                [&](Canvas& c) { light::crescent(c, 104, 34, -150, -20, k.tones); });
    k.s.movement("start");
    // swell makes the glint come and go within 12 frames: brightest at frame 6, with a size of
    // 1.6, and unseen at 0 and 12.
    k.s.light("star", [](double f) {
        return put(-70 + 50 * part(f, 0, 12), Chest + 66, 0.4 + 1.2 * swell(f / 12), swell(f / 12), f * 10);
    });
    k.s.movement("hit");
    for (int i = 0; i < 2; i++)
        k.s.show("cut", [=](double f) {
            // The second cut follows 5 frames later. side turns its swing round and mirrors the
            // picture, so the two cross. Before its time u is 0, and the factor for f < from keeps
            // it from standing there at full opacity.
            double from = i * 5, u = ease(f, from, from + 7), side = i ? -1 : 1;
            return Key{0,
                       0,
                       Chest - 22,
                       side * (-56 + 110 * u),
                       side * (0.9 + 0.2 * u),
                       0.9 + 0.2 * u,
                       (f < from ? 0 : 1) * (1 - soft(f, from + 4, from + 13))};
        });
    k.burst(0.7);
    k.debris(10, 120, 4);
}

void pierce(Strike k) {
    k.flash();
    k.s.picture("lance", {-170, -16, 340, 32}, 1, [&](Canvas& c) {
        const Colour layers[] = {k.tones.deep.with(0.8), k.tones.body, k.tones.bright, k.tones.core};
        // Four layers lie on one another, from deep to core. Each is thinner by 3.4 and begins 24
        // further along, so the tail stays dark and the light gathers towards the tip.
        for (int i = 0; i < 4; i++) {
            double w = 14 - i * 3.4;
            c.fill(Path()
                       .moveTo(-160 + i * 24, 0)
                       .curveTo(-60, -w, 90, -w, 160 - i * 3, 0)
                       .curveTo(90, w, -60, w, -160 + i * 24, 0)
                       .close(),
                   layers[i]);
        }
    });
    k.s.picture("hoop", {-30, -70, 60, 140}, 1, [&](Canvas& c) {
        // Squeezed sideways this time, not flattened: the ring stands upright, seen nearly edge
        // on, as if the lance went through it.
        c.scale(0.34, 1);
        light::ring(c, 56, 7, k.tones);
    });
    k.s.movement("start");
    k.s.show("lance", [](double f) {
        return Key{0, -300 + 180 * rush(f, 0, 12), Chest, 0, 0.3 + 0.5 * part(f, 0, 12), 0.6, soft(f, 4, 9)};
    });
    k.s.movement("hit");
    // Three thrusts, 4 frames apart, 17 above one another and each tilted 4 degrees from the next.
    // Every one runs from -120 to 70 within 6 frames and gets thinner as it fades.
    for (int i = 0; i < 3; i++)
        k.s.show("lance", [=](double f) {
            double from = i * 4, u = ease(f, from, from + 6);
            return Key{0,
                       -120 + 190 * u,
                       Chest + (i - 1) * 17.0,
                       (i - 1) * -4.0,
                       1.1 - i * 0.1,
                       1 - 0.6 * part(f, from + 4, from + 12),
                       (f < from ? 0 : 1) * (1 - soft(f, from + 5, from + 12))};
        });
    // The first hoop stays at 20; the second starts 3 frames later, stays smaller and moves on to
    // 60.
    for (int i = 0; i < 2; i++)
        k.s.show("hoop", [=](double f) {
            return put(20 + i * 40 * ease(f, 0, 16), Chest, 0.4 + (0.8 - i * 0.2) * ease(f, i * 3, 14 + i * 3),
                       f < i * 3 ? 0 : 1 - soft(f, 6, 18));
        });
    k.burst(0.6);
    k.debris(9, 130, 7);
}

void smash(Strike k) {
    k.flash(), k.ring(), k.rocks(), k.dust();
    k.s.picture("hammer", {-70, -70, 140, 140}, [&](Canvas& c) {
        // The hammer is drawn on a canvas of its own so that the tint covers it as a whole. 210
        // pixels are the box of 140 at the default detail of 1.5, and 1 / 1.5 brings them back to
        // that size; a change of detail or box has to be made here as well.
        Canvas lit(210, 210);
        lit.move(105, 105);
        lit.scale(2, -2);
        weapons::hammer(lit, 4, palette::vermilion);
        lit.tint(k.tones.bright, 0.4);
        c.draw(lit, -70, -70, 1 / 1.5);
    });
    k.s.movement("start");
    k.s.show("dust",
             [](double f) { return Key{0, 0, 4, 0, 1.1 - 0.3 * part(f, 0, 12), 0.25, 0.5 * soft(f, 0, 12)}; });
    // The fall begins at frame 2 and ends at height 60, upright. "hit" starts at the same height
    // and angle and presses the hammer about 6 further down.
    k.s.show("hammer", [](double f) {
        return put(-10, 250 - 190 * rush(f, 2, 12), 1.2, soft(f, 0, 4), -30 + 30 * part(f, 0, 12));
    });
    k.s.movement("hit");
    k.clouds(18);
    k.s.show("hammer", [](double f) { return put(-10, 60 - 6 * over(f, 0, 5), 1.2, 1 - soft(f, 8, 18)); });
    k.ripple(1.25), k.ripple(1, 4);
    k.burst(1.15, 20);
    k.clods(4);
}

void arrow(Strike k) {
    k.flash();
    k.s.picture("shaft", {-60, -9, 90, 18}, [](Canvas& c) {
        c.fill(Path().polygon({{-56, 0}, {0, -3}, {0, 3}}), rgb(0xfff6d0).with(0.5));
        c.stroke(Path().moveTo(-34, 0).lineTo(14, 0), palette::ink, 3.6);
        c.stroke(Path().moveTo(-34, 0).lineTo(14, 0), rgb(0x9a6a34), 2);
        Path head = Path().polygon({{12, -5}, {28, 0}, {12, 5}, {15, 0}}),
             feather = Path().polygon({{-32, 0}, {-42, -6}, {-28, -5}, {-22, 0}, {-28, 5}, {-42, 6}});
        c.fill(head, rgb(0xe4ecf0)), c.stroke(head, palette::ink, 1.2);
        c.fill(feather, rgb(0xc8331f)), c.stroke(feather, palette::ink, 1);
    });
    Random random(5);
    // x and y are where the arrow ends up; late is the frame at which it sets out.
    struct Shaft {
        double x, y, late;
    };
    std::vector<Shaft> shafts;
    // The places are drawn once, before both movements, so that each arrow sticks where it flew
    // to. The last one sets out at 5.4 and still arrives at frame 12, so later arrows are faster.
    for (int i = 0; i < 7; i++) shafts.push_back({random.range(-34, 26), random.range(6, 118), i * 0.9});
    k.s.movement("start");
    for (auto& a : shafts)
        k.s.show("shaft", [=](double f) {
            // The way in is 190 across and 130 down, a slope of about 34 degrees, which is also
            // the angle of the shaft. Change one and the other must follow.
            return put(a.x - 190 * (1 - part(f, a.late, 12)), a.y + 130 * (1 - part(f, a.late, 12)), 0.9,
                       f < a.late ? 0 : 1, 34);
        });
    k.s.movement("hit");
    for (auto& a : shafts)
        k.s.show("shaft", [=](double f) {
            // The arrow quivers by up to 5 degrees round its angle of flight, and is still by
            // frame 10.
            return put(a.x, a.y, 0.9, 1 - soft(f, 15, 24), 34 + 5 * std::sin(f * 2.4) * (1 - part(f, 0, 10)));
        });
    k.burst(0.75);
    k.debris(8, 100, 2);
}

void plain(Strike k) {
    k.flash();
    k.s.movement("start");
    k.s.light("star",
              [](double f) { return put(-20, Chest, 0.4 + part(f, 0, 12), 0.8 * soft(f, 4, 12), f * 8); });
    k.s.movement("hit");
    k.burst(0.85);
    k.debris(9, 100, 2);
}

// A ring of signs opens under the caster's feet.
void cast(Strike k) {
    k.s.picture("sigil", {-104, -34, 208, 68}, 1.2, [&](Canvas& c) {
        c.scale(1, 0.31);
        light::ring(c, 92, 5, k.tones), light::ring(c, 66, 3, k.tones);
        const char* signs[] = {"天", "地", "风", "雷", "水", "火", "山", "泽"};
        // A sign is moved up by 79, midway between the rings of 66 and 92, and then turned about
        // the middle. Eight steps of 45 degrees close the circle, so the number of signs and the
        // angle belong together.
        for (int i = 0; i < 8; i++) c.fill(Path::text(signs[i], 22).moved(0, -79).turned(i * 45), k.tones.core);
        // Two triangles, one upside down, make a six-pointed star. Their corners are about 62 from
        // the middle, inside the smaller ring.
        c.stroke(Path().polygon({{0, -62}, {54, 31}, {-54, 31}}).polygon({{0, 62}, {54, -31}, {-54, -31}}),
                 k.tones.bright, 2.4);
    });
    k.s.picture("beam", {-70, -150, 140, 156}, 0.7, [&](Canvas& c) { light::beam(c, 130, 145, k.tones); });
    k.s.movement("start");
    k.s.show("sigil", [](double f) { return put(0, 2, 0.3 + 0.7 * over(f, 0, 12), soft(f, 0, 6)); });
    k.s.movement("hit");
    // Begins at size 1, where the opening in "start" settled, and grows again from frame 8 on.
    k.s.show("sigil", [](double f) { return put(0, 2, 1 + 0.25 * ease(f, 8, 24), 1 - soft(f, 12, 24)); });
    k.s.light("beam",
              [](double f) { return Key{0, 0, 0, 0, 1, 0.2 + ease(f, 0, 12), 0.9 * (1 - soft(f, 8, 24))}; });
    swarm::scatter(k.s, "star", 9,
                   {.from = {0, 20},
                    .reach = 130,
                    .start = 0,
                    .end = 24,
                    .fall = -20,
                    .size = 0.7,
                    .seed = 4,
                    .spread = 120});
}

// A divine weapon's blow: a blade of light comes down on top of all else.
void divine(Strike k) {
    k.flash(), k.ring();
    k.s.picture("blade", {-34, -260, 68, 266}, 1, [&](Canvas& c) {
        // The point of the blade is at 0,0, so the height given when it is shown is that of the
        // point: it falls from 230 to the ground, and in "hit" sinks about 8 deeper.
        Path blade = Path().polygon({{0, 0}, {13, -34}, {11, -190}, {-11, -190}, {-13, -34}}),
             guard = Path().roundRect(-30, -202, 60, 13, 5), grip = Path().rect(-5, -246, 10, 46);
        c.glow(Path().add(blade).add(guard), k.tones.body, 10, 1.5);
        // Two stops close together, at 0.48 and 0.52, make a sharp change of colour along the
        // middle, which reads as the ridge of the blade.
        c.fill(blade,
               Paint::linear(
                   {-13, 0}, {13, 0},
                   {{0, k.tones.bright}, {0.48, k.tones.core}, {0.52, k.tones.body}, {1, k.tones.bright}}));
        c.fill(guard, k.tones.bright), c.fill(grip, k.tones.body),
            c.fill(Path().circle(0, -250, 8), k.tones.core);
    });
    k.s.movement("start");
    k.s.light("blade", [](double f) { return put(0, 230 - 230 * rush(f, 2, 12), 1, soft(f, 0, 4)); });
    k.s.movement("hit");
    k.s.light("blade", [](double f) { return put(0, -8 * over(f, 0, 5), 1, 1 - soft(f, 6, 18)); });
    k.ripple(1.3), k.ripple(1, 5);
    k.burst(1.2, 50);
    k.s.light("rays", [](double f) { return put(0, 50, 1 + 0.9 * ease(f, 0, 12), 1 - soft(f, 5, 22), f * 3); });
    k.debris(14, 150, 8, 50);
}

// Works on the Stage directly, so it has to draw its own "mote" and set its own size. It begins
// one movement only, and Stage::save throws unless that is all that its table lists.
void chain(Stage& s) {
    light::Tones t = light::tones("dark");
    s.picture("mote", {-7, -7, 14, 14}, 2, [&](Canvas& c) { light::glow(c, 7, t.bright); });
    s.picture("line", {0, -14, 200, 28}, [&](Canvas& c) {
        for (int i = 0; i < 11; i++) {
            double x = 10 + i * 18;
            // Odd links are nearly flat, as if seen from the edge, even ones open. A link is 22
            // long and the next begins 18 further on, so they overlap by 4 and look joined.
            Path link = i % 2 ? Path().ellipse(x, 0, 11, 2.6) : Path().ellipse(x, 0, 11, 6);
            c.stroke(link, t.body.with(0.4), 8);
            c.stroke(link, t.deep, 5);
            c.stroke(link, t.bright, 2.4);
        }
    });
    s.size(200, 28);
    s.movement("start");
    // Both the pulse and the motes repeat after 30 frames, so the movement loops without a jump if
    // its length is a multiple of that.
    s.show("line", [](double f) { return put(0, 0, 1, 0.85 + 0.15 * wave(f / 30)); });
    for (int i = 0; i < 4; i++)
        s.light("mote", [=](double f) {
            // The motes run a quarter of the way apart. swell is 0 at both ends, which hides the
            // leap from 200 back to 0; the factor 4 with the limit of 1 keeps them fully bright
            // for most of the way.
            double u = cycle(f / 30 + i / 4.0);
            return put(200 * u, 5 * wave(u * 2), 1.3, std::min(1.0, 4 * swell(u)));
        });
}

void ghost(Stage& s) {
    light::Tones t = light::tones("ghost");
    s.pages("smoke", 18, {-70, -170, 140, 178}, [&](Canvas& c, double time) {
        // The fire is full grown at t = 0.5 and starts to vanish there. With 18 pages that is page
        // 9, the first one of "hit".
        double grown = std::min(1.0, time * 2), gone = rush(time, 0.5, 1);
        light::burn(
            c, time, t,
            [=](double x, double y) {
                double u = -y / (50 + 118 * grown), w = 54 * (1 - 0.4 * u);
                return u > 1 ? 0
                             : 1.9 * (1 - u) * std::max(0.0, 1 - x * x / (w * w)) * (1 - gone) * part(y, 8, 0);
            },
            22, 3, 11);
    });
    swarm::floor(s, 72, t, 7);
    s.size(140, 170);
    // One fire over both movements: the ghost stands in it when the second begins.
    s.movement("start");
    s.show("floor", [](double f) { return put(0, 0, 0.3 + 0.7 * ease(f, 0, 18), soft(f, 0, 8)); });
    // Pages are shown by hand, as one run of them is split over two movements. Page i has frames
    // 2i and 2i + 1; at frame 18 the division gives 9, so page 8 is kept on for it and the fire
    // doesn't go out before "hit".
    for (int i = 0; i < 9; i++)
        s.show("smoke" + std::to_string(i),
               [=](double f) { return put(0, 0, 1, int(f / 2) == i || (i == 8 && f == 18) ? 1 : 0); });
    s.movement("hit");
    s.show("floor", [](double f) { return put(0, 0, 1 + 0.2 * part(f, 0, 18), 1 - soft(f, 4, 18)); });
    // Here the count starts at page 9 on frame 0. At frame 18 it gives 18, which is no page, so
    // the fire ends dark.
    for (int i = 9; i < 18; i++)
        s.show("smoke" + std::to_string(i),
               [=](double f) { return put(0, 0, 1, int(f / 2) + 9 == i ? 1 : 0); });
}

void revive(Strike k) {
    k.ring();
    k.s.picture("beam", {-70, -330, 140, 336}, 0.6, [&](Canvas& c) { light::beam(c, 124, 326, k.tones); });
    k.s.picture("feather", {-14, -30, 28, 60}, [](Canvas& c) {
        Path vane = Path().spline({{0, -27}, {8, -8}, {5, 14}, {0, 22}, {-6, 12}, {-8, -8}}, true);
        c.glow(vane, rgb(0xff9a3c), 5);
        c.fill(vane, Paint::vertical(-27, 22, rgb(0xfff2b0), rgb(0xe8642a)));
        c.stroke(Path().moveTo(0, -22).lineTo(0, 28), rgb(0x8a2a12), 1.4);
    });
    k.s.movement("start");
    // The beam widens to 0.75 by frame 60, and "hit" takes it up at that width.
    k.s.light("beam",
              [](double f) { return Key{0, 0, 0, 0, 0.15 + 0.6 * soft(f, 0, 60), 1, 0.85 * soft(f, 0, 20)}; });
    k.s.show("ring", [](double f) { return put(0, 2, 0.7 + 0.1 * wave(f / 30), soft(f, 8, 30)); });
    for (int i = 0; i < 7; i++)
        k.s.show("feather", [=](double f) {
            // Each feather falls for 30 frames and sets out 5 after the one before; the seventh
            // goes from 30 to 60.
            double u = part(f, i * 5, 30 + i * 5);
            // Sway and tilt use the same wave, the tilt a quarter turn ahead. So a feather leans
            // most as it sweeps through the middle and hangs straight at the ends of its swing.
            return put((i - 3) * 17 + 16 * wave(u * 1.3 + i * 0.3), 230 - 220 * u, 0.8,
                       std::min(1.0, 3 * swell(u)), 50 * wave(u * 1.3 + i * 0.3 + 0.25));
        });
    k.s.movement("hit");
    k.s.light("beam",
              [](double f) { return Key{0, 0, 0, 0, 0.75 + 0.7 * over(f, 0, 8), 1, 1 - soft(f, 8, 30)}; });
    k.s.light("rays", [](double f) { return put(0, Chest, 0.8 + ease(f, 0, 14), 1 - soft(f, 10, 28), f * 2); });
    k.ripple(1.2), k.ripple(1, 6);
    swarm::scatter(k.s, "feather", 10,
                   {.from = {0, Chest},
                    .reach = 150,
                    .start = 0,
                    .end = 30,
                    .fall = 20,
                    .size = 0.8,
                    .seed = 4,
                    .light = false});
}

// A giant's shade with a halberd stands behind the target and strikes.
void phantom(Strike k, const Hero& hero) {
    k.flash(), k.ring();
    auto figure = [&](const std::string& name, const body::Pose& pose) {
        k.s.picture(name, {-190, -300, 400, 320}, 1, [&](Canvas& c) {
            // The hero is drawn whole on a canvas of his own and then tinted and faded, so that
            // parts that overlap don't show through one another. Its size and its move by 190 and
            // 300 match the box only because the detail is 1.
            Canvas shade(c.width(), c.height());
            shade.move(190, 300);
            shade.scale(1.35, 1.35);
            body::draw(shade, hero, pose);
            shade.tint(rgb(0x9a4ae0), 0.62);
            shade.fade(0.8);
            c.draw(shade, -190, -300);
        });
    };
    body::Pose raised = stance(hero);
    // Starts from the usual stance and changes the lean and the near arm's values, which gives the
    // pose before the blow.
    raised.lean -= 12, raised.nearX -= 8, raised.nearY -= 26, raised.nearAngle -= 40;
    figure("raised", raised);
    figure("struck", striking(hero));
    k.s.picture("cut", {-150, -150, 300, 300}, 1,
                [&](Canvas& c) { light::crescent(c, 142, 46, -120, 40, k.tones); });
    k.s.movement("start");
    k.s.light("halo", [](double f) { return put(-90, 110, 2, 0.6 * soft(f, 0, 14)); });
    // Two still pictures make the strike. The raised one creeps forward and vanishes at frame 33,
    // exactly when "struck" appears at -86; that one lunges to -66 in the last three frames, where
    // "hit" picks it up.
    k.s.show("raised", [](double f) {
        return put(-100 + 14 * rush(f, 22, 36), 10 * (1 - soft(f, 0, 14)), 0.94 + 0.06 * soft(f, 0, 20),
                   soft(f, 0, 14) * (f < 33 ? 1 : 0), -5 * soft(f, 12, 28));
    });
    k.s.show("struck", [](double f) { return put(-86 + 20 * part(f, 33, 36), 0, 1, f < 33 ? 0 : 1); });
    k.s.movement("hit");
    k.s.show("struck", [](double f) { return put(-66, 0, 1, 1 - soft(f, 10, 28)); });
    // The arc turns by 90 degrees in 8 frames, from -50 to 40, and begins to fade at 5, before the
    // swing is over.
    k.s.show("cut", [](double f) {
        return put(-40, Chest + 10, 0.9 + 0.2 * ease(f, 0, 8), 1 - soft(f, 5, 15), -50 + 90 * ease(f, 0, 8));
    });
    k.ripple(1.2);
    k.burst(1.1);
    k.debris(12, 140, 6);
}

const Family strikes(__FILE__, [](Jobs& jobs) {
    // The name chooses the files as well as the colours: "fire" gives the atlas skill/skill_fire,
    // the figure skill_fire and the tones of "fire". Function and name can differ: "light" is made
    // by holy and "hit" by plain.
    const std::pair<const char*, void (*)(Strike)> elements[] = {
        {"fire", fire},     {"ice", ice},       {"thunder", thunder}, {"water", water},
        {"wind", wind},     {"earth", earth},   {"light", holy},      {"dark", dark},
        {"heal", heal},     {"poison", poison}, {"charm", charm},     {"slash", slash},
        {"pierce", pierce}, {"smash", smash},   {"arrow", arrow},     {"hit", plain}};
    // The lambda keeps its own copies of name and function, so it doesn't depend on the loop's
    // variables when the job calls it.
    for (auto& [name, make] : elements)
        effect(jobs, std::string("skill/skill_") + name, std::string("skill_") + name,
               [=, name = std::string(name), make = make](Stage& s) { make(Strike(s, name)); });
    // These have no element of their own and borrow the colours of "light".
    effect(jobs, "skill/skill_cast", "skill_cast", [](Stage& s) { cast(Strike(s, "light")); });
    effect(jobs, "skill/skill_sb", "skill_sb", [](Stage& s) { divine(Strike(s, "light")); });
    // chain and ghost already take a Stage, so they are passed as they are.
    effect(jobs, "skill/skill_chain", "skill_chain", chain);
    effect(jobs, "skill/skill_ghost", "skill_ghost", ghost);
    effect(jobs, "skill/revive", "revive", [](Stage& s) { revive(Strike(s, "light")); });
    // The phantom needs the hero's data for its figure, so it is registered only if the table has
    // him. His line goes along as inputs and so becomes part of the text given to the job.
    for (const Hero& h : readHeroes(jobs.resources()))
        if (h.name == "lvbu")
            effect(
                jobs, "skill/skill_lvbu_zskw", "skill_lvbu_zskw",
                [h](Stage& s) { phantom(Strike(s, "dark"), h); }, h.line);
});
} // namespace
