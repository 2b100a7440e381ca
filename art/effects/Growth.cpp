/*
 * Draws and times the lights for heroes, suits, stars, skills, destiny, refining and merging, and
 * registers them as jobs. Stage functions draw their named pictures, open a movement and then add
 * lambdas that map a frame f to a Key; those with several figures repeat the last two steps after
 * each s.figure(). burst() is the shared beginning for several of them: it opens the movement
 * itself, and what its caller adds afterwards plays in that same movement. Lasting glows divide f
 * by the movement's length to loop, while the short bursts are mostly set in fixed frames.
 */
#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Things.h"
#include "art/ui/Look.h"

#include <cmath>

// Lights of what grows: heroes, their stars, skills, destiny and gear.
namespace {
// Begins a movement with a flash that opens into rays and a ring.
void burst(Stage& s, const light::Tones& tones, double radius) {
    // Ring and flash are drawn here, but the rays are not, so callers run swarm::lights() first.
    // Where a stage has several figures, s.figure() also has to come before this call.
    swarm::ring(s, 76, tones);
    // tones is a reference, yet [=] copies what it refers to, so the drawing does not lean on the
    // caller's object.
    s.picture("flash", {-90, -90, 180, 180}, 1, [=](Canvas& c) { light::flash(c, 74, tones, 13, 4); });
    // The ring is drawn at radius 76, so the division turns a wished radius into a scale: 120
    // gives 1.58, and the ring, which grows to 1.1 of that, ends at a radius of 132.
    double end = s.movement("start"), size = radius / 76;
    // Rays and ring stretch with the movement: with an end of 60 the rays grow until 30 and are
    // out at 60. The flash below keeps to its first 14 frames whatever the length.
    s.light("rays", [=](double f) {
        return put(0, 0, size * (0.5 + 0.7 * ease(f, 0, end * 0.5)),
                   soft(f, 0, 5) * (1 - soft(f, end * 0.5, end)), f * 1.5);
    });
    s.light("flash",
            [=](double f) { return put(0, 0, size * (0.3 + 0.6 * ease(f, 0, 8)), 1 - soft(f, 3, 14), 10); });
    s.light("ring", [=](double f) {
        return put(0, 0, size * (0.25 + 0.85 * ease(f, 1, end * 0.6)), 1 - soft(f, end * 0.3, end * 0.7));
    });
}

// The aura of a kingdom, behind a hero that stands at 0,0.
void aura(Jobs& jobs, const std::string& name, const std::string& figure, Colour colour) {
    // The lambda is handed on to the job, so it takes its own copy of the colour instead of a
    // reference to the parameter.
    effect(jobs, "effect/ui_hero_" + name, figure, [=](Stage& s) {
        swarm::lights(s, colour);
        light::Tones t = light::tones(colour);
        light::Tones deep = t;
        // Only the copy loses its brightest tone, for the shafts; the floor still uses t
        // unchanged.
        deep.bright = t.body;
        s.picture("shafts", {-115, -290, 230, 300}, 0.8, [=](Canvas& c) { light::beam(c, 210, 280, deep); });
        s.picture("floor", {-130, -40, 260, 80}, 1, [=](Canvas& c) {
            // Squeezing the height makes the circles lie like a floor: a radius of 108 becomes
            // 30.24 high, within the 40 the box allows. The scale must be set before the drawing
            // calls, which then work in plain circles.
            c.scale(1, 0.28);
            light::ring(c, 108, 7, t);
            light::ring(c, 84, 3, t);
            // 24 wedges turned by 15 each close the circle. Their bases at 104 and points at 88
            // keep them between the two rings, at 108 and 84.
            for (int i = 0; i < 24; i++)
                c.fill(Path().polygon({{-4, -104}, {4, -104}, {0, -88}}).turned(i * 15), t.bright);
        });
        s.size(240, 280);
        double length = s.movement("start");
        s.light("halo", [=](double f) { return put(0, 110, 2.3 + 0.12 * wave(f / length), 0.55); });
        s.light("floor", [=](double f) { return put(0, 0, 1 + 0.02 * wave(f / length), 0.85); });
        // Two curtains of light that cross as they sway.
        s.light("shafts", [=](double f) { return put(9 * wave(f / length), 4, 1, 1); });
        // The opposite sign makes this curtain sway against the first, and the shift of 0.2 keeps
        // the two from being exact mirror images. A shift does not change the period, so the loop
        // still closes.
        s.light("shafts", [=](double f) { return put(-9 * wave(f / length + 0.2), 4, 0.86, 0.9); });
        swarm::drift(s, "mote", 16, {.area = {-100, 0, 200, 30}, .dy = 230, .sway = 9, .size = 1.2, .seed = 3});
    });
}

void suit(Stage& s) {
    swarm::lights(s);
    light::Tones gold = light::tones("gold");
    // The pictures for the three figures are drawn together here; the movements below fetch them
    // by name.
    s.picture("button", {-92, -40, 184, 80}, [=](Canvas& c) { light::frame(c, 152, 54, 12, 3.5, gold); });
    s.picture("slot", {-70, -70, 140, 140}, [=](Canvas& c) { light::frame(c, 108, 108, 10, 4, gold); });
    s.picture("flash", {-80, -80, 160, 160}, 1, [=](Canvas& c) { light::flash(c, 70, gold, 12, 2); });
    s.picture("beam", {-70, -290, 140, 300}, 0.6, [=](Canvas& c) { light::beam(c, 120, 280, gold); });
    swarm::floor(s, 84, gold, 7);

    s.figure("SJ_anniu_mc");
    s.movement("start");
    // n is read once, as the lambda is made, so this has to stay after movement(), whose length it
    // needs.
    s.light("button", [&, n = s.length()](double f) {
        return put(0, 0, 1 + 0.015 * wave(f / n), 0.6 + 0.35 * wave(f / n));
    });
    // The spark's track has the measures of the button's frame, 152 by 54; change both together or
    // the spark leaves the edge.
    swarm::chase(s, swarm::box(152, 54), 2);

    s.figure("SJ_anniuxg_mc");
    s.movement("start");
    // The frame closes in from 1.5 to its own size, is fully lit at 8 and holds until 22. The
    // flash below waits for that same frame 8.
    s.light("slot", [](double f) {
        return put(0, 0, 1.5 - 0.5 * over(f, 0, 14), soft(f, 0, 8) * (1 - soft(f, 22, 40)));
    });
    s.light("flash",
            [](double f) { return put(0, 0, 0.3 + 0.8 * ease(f, 8, 18), f < 8 ? 0 : 1 - soft(f, 11, 24), 8); });
    swarm::scatter(s, "star", 8, {.reach = 84, .start = 10, .end = 38, .fall = 26, .size = 0.7, .seed = 4});

    s.figure("SX_renguang_mc");
    s.movement("start");
    // The steps overlap so that one seems to cause the next: motes gather until 18, the floor
    // lights up from 8, the beam rises from 14, the flash comes at 18 and the stars fly from 19.
    swarm::gather(s, "mote", 16,
                  {.from = {0, 10},
                   .reach = 130,
                   .start = 0,
                   .end = 18,
                   .size = 1.5,
                   .seed = 5,
                   .middle = 90,
                   .spread = 200});
    s.light("floor", [](double f) {
        return put(0, 0, 0.5 + 0.6 * ease(f, 10, 34), soft(f, 8, 16) * (1 - soft(f, 42, 60)));
    });
    s.light("beam", [](double f) {
        // The height grows from 0 while the width goes only from 0.5 to 1.1. As the beam is drawn
        // with its foot at the origin, it shoots up from the floor instead of swelling from its
        // middle.
        return Key{
            0, 0, 0, 0, 0.5 + 0.6 * ease(f, 14, 26), ease(f, 14, 24), (f < 14 ? 0 : 1) * (1 - soft(f, 40, 60))};
    });
    s.light("flash", [](double f) {
        return put(0, 90, 0.4 + 1.2 * ease(f, 18, 30), f < 18 ? 0 : 1 - soft(f, 21, 36), 12);
    });
    swarm::scatter(s, "star", 14,
                   {.from = {0, 90}, .reach = 150, .start = 19, .end = 58, .fall = 50, .seed = 6});
}

void stars(Stage& s) {
    swarm::lights(s);
    light::Tones gold = light::tones("gold");
    s.picture("gold", {-24, -24, 48, 48},
              [](Canvas& c) { look::emblem(c, 0, 0, 40, [](Canvas& e) { things::star(e, rgb(0xf4c24a)); }); });
    s.picture("white", {-24, -24, 48, 48}, [](Canvas& c) {
        Path star = Path().star(0, 0, 18, 8);
        c.glow(star, rgb(0xffe9a0), 5, 1.4);
        c.fill(star, rgb(0xfffbe8));
    });
    s.picture("line", {-200, -12, 400, 24}, 0.7, [](Canvas& c) {
        // A round glow of radius 20, stretched by 10 and 0.6, becomes a streak reaching 200
        // sideways and 12 up and down, just what the box holds. A larger factor would need a
        // larger box.
        c.scale(10, 0.6);
        light::glow(c, 20, rgb(0xffe09a));
    });

    s.figure("shengxing_shuguangshanguang_mc");
    // burst() opens the movement, so the line and the stars that follow belong to it and no
    // movement() is called here.
    burst(s, gold, 120);
    s.light("line", [](double f) {
        // The line widens from 0.2 to 1.2 while it thins from 1.4 to 0.4, so it seems to be drawn
        // out before it fades.
        return Key{0, 0, 0, 0, 0.2 + ease(f, 0, 14), 1.4 - ease(f, 4, 26), 1 - soft(f, 12, 30)};
    });
    swarm::scatter(s, "star", 12, {.reach = 150, .start = 3, .end = 36, .size = 0.9, .seed = 2});

    s.figure("shengxing_xxshan_mc");
    s.movement("start");
    s.light("halo", [](double f) { return put(0, 0, 0.3 + 0.4 * ease(f, 0, 8), 1 - soft(f, 6, 18)); });
    s.light("star", [](double f) { return put(0, 0, 0.4 + 1.5 * swell(f / 18), swell(f / 18), f * 5); });
    swarm::scatter(s, "mote", 7, {.reach = 34, .start = 2, .end = 18, .fall = 8, .seed = 3});

    s.figure("shengxing_xiaoxx_fanbai_mc");
    s.movement("start");
    // The gold star fades from 5 to 11 while the white one comes in from 3 to 10, so a single star
    // seems to change colour without a gap.
    s.show("gold", [](double f) { return put(0, 0, 1, 1 - soft(f, 5, 11)); });
    s.show("white", [](double f) {
        // The swelling is over at 18, and the shrinking that began at 16 brings the size down to
        // 0.1 at 30. The opacity reaches 0 on that frame too, so the star is not cut off in
        // mid-flight.
        return put(0, 6 * rush(f, 14, 30), 1 + 0.5 * swell(part(f, 4, 18)) - 0.9 * rush(f, 16, 30),
                   soft(f, 3, 10) * (1 - soft(f, 22, 30)), 180 * rush(f, 10, 30));
    });
    swarm::scatter(s, "mote", 8, {.reach = 40, .start = 14, .end = 30, .fall = -26, .size = 1.2, .seed = 5});
}

void skill(Stage& s) {
    swarm::lights(s);
    light::Tones gold = light::tones("gold");
    s.picture("frame", {-66, -66, 132, 132}, [=](Canvas& c) { light::frame(c, 98, 98, 10, 4, gold); });
    s.picture("arrow", {-20, -24, 40, 48}, [=](Canvas& c) {
        // The tip is at -20, the top on the canvas, so the arrow points up; the fill thins out
        // towards the tail at 18.
        Path arrow = Path().polygon({{0, -20}, {16, -2}, {7, -2}, {7, 18}, {-7, 18}, {-7, -2}, {-16, -2}});
        c.glow(arrow, gold.body, 5);
        c.fill(arrow, Paint::vertical(-20, 18, gold.core, gold.body.with(0.1)));
    });
    burst(s, gold, 62);
    s.light("frame", [](double f) {
        return put(0, 0, 1.25 - 0.25 * over(f, 0, 12), soft(f, 0, 6) * (1 - soft(f, 24, 40)));
    });
    for (int i = 0; i < 3; i++)
        s.light("arrow", [=](double f) {
            // The arrows start at frames 4, 9 and 14, at -26, 0 and 26 across, and climb from -40
            // to 44 in 22 frames. swell() runs over the same window, so they fade in and out where
            // they start and stop.
            double start = 4 + i * 5, u = part(f, start, start + 22);
            return put((i - 1) * 26, -40 + 84 * ease(f, start, start + 22), 0.9, 1.0 * swell(u));
        });
}

void experience(Stage& s) {
    light::Tones green = light::tones(rgb(0x68c84a));
    swarm::lights(s, rgb(0x9ae060));
    swarm::ring(s, 62, green);
    s.movement("start");
    // Stars are drawn in until 15, the halo lights up from 8, the ring opens at 11 and the motes
    // leave from 12. The overlap turns the inward pull into an outward burst without a pause.
    swarm::gather(s, "star", 10, {.reach = 96, .start = 0, .end = 15, .size = 0.7, .seed = 2});
    s.light("halo", [](double f) {
        return put(0, 0, 0.5 + 0.6 * ease(f, 10, 20), soft(f, 8, 13) * (1 - soft(f, 14, 30)));
    });
    s.light("ring",
            [](double f) { return put(0, 0, 0.4 + 0.7 * ease(f, 11, 26), f < 11 ? 0 : 1 - soft(f, 14, 28)); });
    // The fall is negative, so these motes rise.
    swarm::scatter(s, "mote", 10, {.reach = 70, .start = 12, .end = 30, .fall = -30, .size = 1.4, .seed = 3});
}

void levelUp(Stage& s) {
    swarm::lights(s);
    s.picture("word", {-80, -36, 160, 72}, [](Canvas& c) {
        // The metal's span of -25 to 25 is half the size of 50 to either side of the middle; a new
        // size needs a new span, or the shine no longer fits the letters.
        c.text("升级", 0, 0,
               {.size = 50,
                .fill = Paint::metal(-25, 25, rgb(0xf6c860)),
                .rim = rgb(0x3a0e08),
                .rimWidth = 8,
                .glow = rgb(0xff9a3c),
                .glowRadius = 9});
    });
    s.picture("beam", {-60, -170, 120, 176}, 0.7,
              [](Canvas& c) { light::beam(c, 100, 165, light::tones("gold")); });
    s.movement("start");
    s.light("beam", [](double f) {
        // The foot stands at -46 and the height scale goes from 0 to 1, so the beam grows upwards,
        // to about 165 - 46 = 119.
        return Key{0, 0, -46, 0, 0.6 + 0.5 * ease(f, 0, 12), ease(f, 0, 12), 1 - soft(f, 26, 50)};
    });
    s.light("rays", [](double f) {
        return put(0, 14, 0.3 + 0.8 * ease(f, 6, 20), soft(f, 6, 10) * (1 - soft(f, 34, 56)), f);
    });
    s.show("word", [](double f) {
        // The word climbs 34, from -18 to 16, rests there, and goes another 10 up while it fades,
        // so that it leaves in the direction it came.
        return put(0, -18 + 34 * over(f, 4, 18) + 10 * rush(f, 44, 60), 0.4 + 0.6 * over(f, 4, 16),
                   soft(f, 4, 9) * (1 - soft(f, 46, 60)));
    });
    swarm::scatter(s, "star", 10,
                   {.from = {0, 16}, .reach = 90, .start = 10, .end = 48, .fall = 34, .size = 0.7, .seed = 8});
}

// The stone of destiny floats on its cloud; it is pressed like a button.
void stone(Stage& s) {
    swarm::lights(s, rgb(0x8ad0ff));
    light::Tones blue = light::tones(rgb(0x4f9ade));
    s.picture("stone", {-80, -88, 160, 176}, [](Canvas& c) {
        // The outline's corners come back in the faces below, so a corner that moves here has to
        // move there as well.
        Path rock = Path().polygon(
            {{-18, -78}, {26, -72}, {58, -34}, {64, 14}, {40, 58}, {2, 80}, {-38, 60}, {-64, 18}, {-56, -36}});
        c.glow(rock, rgb(0x4fb0ff).with(0.6), 9);
        form(c, rock, rgb(0x3c6a94), 3);
        // Eight faces stand around a middle one that is not listed: the four-sided patch between
        // -22, -26 and 30, 20 keeps the rock's own colour, and the letter is set on it. Neighbours
        // repeat each other's corners exactly, which leaves no gaps.
        const std::vector<std::vector<Point>> faces{{{-18, -78}, {26, -72}, {14, -30}, {-22, -26}},
                                                    {{26, -72}, {58, -34}, {14, -30}},
                                                    {{-18, -78}, {-56, -36}, {-22, -26}},
                                                    {{-56, -36}, {-64, 18}, {-30, 22}, {-22, -26}},
                                                    {{58, -34}, {64, 14}, {30, 20}, {14, -30}},
                                                    {{-64, 18}, {-38, 60}, {-30, 22}},
                                                    {{64, 14}, {40, 58}, {30, 20}},
                                                    {{-30, 22}, {30, 20}, {40, 58}, {2, 80}, {-38, 60}}};
        // One value for each face, in the same order. The loop counts faces only, so a new face
        // needs its value here too, or the read would run past the end. Above 0 it is the opacity
        // of white; otherwise its negative is that of black, so -0.42 lays black at 0.42 over the
        // lowest face.
        const double shine[] = {0.5, 0.25, 0.32, 0.1, -0.12, -0.1, -0.3, -0.42};
        for (size_t i = 0; i < faces.size(); i++)
            c.fill(Path().polygon(faces[i]),
                   shine[i] > 0 ? palette::white.with(shine[i]) : palette::black.with(-shine[i]));
        // The edges wait for a loop of their own, because the fill of a later face would cover
        // half of a line it shares with an earlier one.
        for (auto& face : faces) c.stroke(Path().polygon(face), rgb(0xbfe4ff).with(0.5), 1);
        c.text("命", 0, -2,
               {.size = 54,
                .fill = rgb(0xfff2c0),
                .rim = rgb(0x10283c),
                .rimWidth = 6,
                .glow = rgb(0x7ad0ff),
                .glowRadius = 8});
    });
    s.picture("cloud", {-70, -30, 140, 60}, [](Canvas& c) { kit::cloud(c, 0, 8, 130, rgb(0xd8e8f4), 4); });
    s.picture("ring", {-110, -36, 220, 72}, 1, [=](Canvas& c) {
        // Flattened as the hero's floor is: a radius of 92 becomes 27.6 high, inside the box's 36.
        c.scale(1, 0.3);
        light::ring(c, 92, 6, blue);
    });
    s.size(220, 220);
    // The parts below go through one full wave in n frames and differ only in phase, so they do
    // not move in step and yet all come round together when the movement repeats.
    double n = s.movement("start");
    s.light("halo", [=](double f) { return put(0, 6, 1.8 + 0.14 * wave(f / n), 0.6); });
    s.light("ring", [=](double f) { return put(0, -72, 0.95 + 0.05 * wave(f / n + 0.3), 0.7); });
    // The tilt is a quarter of a wave ahead of the bobbing, so the stone leans most as it passes
    // its middle height and stands straight at the top and bottom.
    s.show("stone", [=](double f) { return put(0, 12 + 7 * wave(f / n), 1, 1, 1.6 * wave(f / n + 0.25)); });
    for (int i = 0; i < 2; i++)
        s.show("cloud", [=](double f) {
            // The second cloud is smaller and hangs 8 lower; its phase of 0.4 keeps the two from
            // drifting as one.
            return put((i ? 42 : -44) + 6 * wave(f / n + i * 0.4), -80 - i * 8 + 2 * wave(f / n),
                       i ? 0.8 : 0.95, 0.95);
        });
    swarm::drift(s, "mote", 10, {.area = {-80, -80, 160, 20}, .dy = 170, .size = 1.3, .seed = 2});
}

void destiny(Jobs& jobs) {
    const Colour Blue = rgb(0x8ad0ff);
    effect(jobs, "effect/ui_tianming_stone", "tianming_shitoupiao_mc", stone);
    effect(jobs, "effect/ui_tianming_bubble", "tianming_didi_mc", [=](Stage& s) {
        // The bubble is the one picture this stage shows, so swarm::lights() is not called here;
        // the scatter also turns .light off for it.
        s.picture("bubble", {-12, -12, 24, 24}, [=](Canvas& c) {
            // Nearly clear out to 0.4 of the radius, dense at 0.9 and white at the rim, which
            // makes the disc look hollow.
            c.fill(
                Path().circle(0, 0, 10),
                Paint::radial({0, 0}, 10,
                              {{0.4, Blue.with(0.1)}, {0.9, Blue.with(0.7)}, {1, palette::white.with(0.9)}}));
            c.fill(Path().ellipse(-3.5, -4, 2.6, 1.8), palette::white);
        });
        s.movement("start");
        swarm::scatter(
            s, "bubble", 11,
            {.from = {0, 10}, .reach = 110, .start = 0, .end = 24, .fall = -24, .seed = 3, .light = false});
    });
    effect(jobs, "effect/ui_tianming_icon_light", "tianming_dianjiguang_mc", [=](Stage& s) {
        swarm::lights(s, Blue);
        swarm::ring(s, 84, light::tones(rgb(0x4f9ade)), 6);
        s.movement("start");
        s.light("halo", [](double f) { return put(0, 10, 1.4 + 0.4 * ease(f, 0, 10), 1 - soft(f, 4, 18)); });
        s.light("ring", [](double f) { return put(0, 10, 0.6 + 0.55 * ease(f, 0, 16), 1 - soft(f, 5, 18)); });
    });
    effect(jobs, "effect/ui_tianming_bar_light", "tianming_hengguang_mc", [=](Stage& s) {
        swarm::lights(s);
        s.picture("streak", {-90, -20, 180, 40}, 0.8, [](Canvas& c) {
            // Radius 20 becomes 88 by 18, which just fits the box of 90 by 20.
            c.scale(4.4, 0.9);
            light::glow(c, 20, rgb(0xffe6a0));
        });
        s.movement("start");
        for (int i = 0; i < 3; i++)
            s.light("streak", [=](double f) {
                // The streaks follow each other by 3 frames at sizes 1, 0.8 and 0.6, so they read
                // as a head with a tail. Each covers 340 in 24 frames, and its fade lasts 2 frames
                // longer, so it is still faintly lit on arrival.
                return put(-170 + 340 * soft(f, i * 3, 24 + i * 3), 0, 1 - i * 0.2,
                           swell(part(f, i * 3, 26 + i * 3)));
            });
        // The rays open at 20, as the first streak nears the right end, which it reaches at 24;
        // the stars leave from there on the same frame.
        s.light("rays", [](double f) {
            return put(150, 0, 0.3 + 0.8 * ease(f, 20, 32), f < 20 ? 0 : 1 - soft(f, 26, 40), f * 2);
        });
        swarm::scatter(s, "star", 10,
                       {.from = {140, 0}, .reach = 80, .start = 20, .end = 40, .size = 0.8, .seed = 4});
    });
}

void refinement(Stage& s) {
    swarm::lights(s);
    light::Tones gold = light::tones("gold");
    // Two figures use this frame: it flashes once for the one and breathes for the other.
    s.picture("frame", {-70, -70, 140, 140}, [=](Canvas& c) { light::frame(c, 104, 104, 12, 4, gold); });
    s.picture("beam", {-60, -150, 120, 156}, 0.8, [=](Canvas& c) { light::beam(c, 104, 145, gold); });
    s.picture("streak", {-60, -16, 120, 32}, 0.8, [](Canvas& c) {
        // Radius 16 becomes 57.6 by 12.8, within the box of 60 by 16.
        c.scale(3.6, 0.8);
        light::glow(c, 16, rgb(0xffe6a0));
    });
    s.figure("shengji_xiachuguang_mc"); // light wells up from below the piece
    s.movement("start");
    s.light("beam", [](double f) {
        // The foot is at -58, just under the frame, whose lower edge is at -104 / 2 = -52.
        return Key{0, 0, -58, 0, 0.7 + 0.4 * ease(f, 0, 14), ease(f, 0, 16), 1 - soft(f, 24, 48)};
    });
    s.light("frame", [](double f) {
        return put(0, 0, 1.2 - 0.2 * over(f, 8, 20), soft(f, 8, 14) * (1 - soft(f, 26, 46)));
    });
    swarm::drift(s, "star", 8, {.area = {-46, -56, 92, 10}, .dy = 110, .size = 0.6, .seed = 2});
    s.figure("jinglian_fkk_mc");
    s.movement("start");
    // As in suit(), the length is taken when the lambda is made, after movement() has opened the
    // movement.
    s.light("frame", [n = s.length()](double f) {
        return put(0, 0, 1 + 0.02 * wave(f / n), 0.72 + 0.25 * wave(f / n));
    });
    swarm::chase(s, swarm::box(104, 104), 2, 1, 6);
    s.figure("jinglian_jingdutiao_mc");
    s.movement("start");
    // The streak crosses from -130 to 130 in 22 frames while its light lasts 24, so it goes out at
    // the far end and not on the way.
    s.light("streak", [](double f) { return put(-130 + 260 * soft(f, 0, 22), 0, 1, swell(part(f, 0, 24))); });
    // Each name serves twice, as the picture and as the figure, so it must also stand in the list
    // at the end, spelt the same way.
    const std::pair<const char*, Colour> grades[] = {{"jinglina_lvdiandian_mc", palette::quality(2)},
                                                     {"jinglina_landiandian_mc", palette::quality(3)},
                                                     {"jinglina_zidiandian_mc", palette::quality(4)},
                                                     {"jinglina_chengdiandian_mc", palette::quality(5)}};
    for (auto& [name, colour] : grades) {
        // The drawing gets its own copy of the colour, so it does not depend on the loop's
        // binding.
        s.picture(name, {-8, -8, 16, 16}, 2,
                  [colour = colour](Canvas& c) { light::glow(c, 8, colour.lighter(0.2)); });
        s.figure(name);
        s.movement("start");
        swarm::drift(s, name, 12, {.area = {-46, -46, 92, 30}, .dy = 84, .sway = 4, .seed = 6});
    }
}

// The object hands its lambda over during static initialisation; the effects are added when the
// lambda is called with the jobs. aura() and destiny() add theirs from inside it.
const Family growth(__FILE__, [](Jobs& jobs) {
    aura(jobs, "blue", "SX_lanse_mc", rgb(0x4f8fe0));
    aura(jobs, "green", "SX_lvse_mc", rgb(0x58b34a));
    aura(jobs, "red", "SX_hongse_mc", rgb(0xe0503a));
    aura(jobs, "yellow", "SX_huangse_mc", rgb(0xe8ac34));
    // Each pair gives a skeleton's name and the figure it is made from; suit() has to pass the
    // second of them to s.figure().
    effect(jobs, "effect/ui_suit_upgrade",
           {{"ui_suit_upgrade_button", "SJ_anniu_mc"},
            {"ui_suit_upgrade_frame", "SJ_anniuxg_mc"},
            {"ui_suit_upgrade_hero", "SX_renguang_mc"}},
           suit);
    effect(jobs, "effect/ui_upgrade_star",
           {{"ui_upgrade_star_flash", "shengxing_shuguangshanguang_mc"},
            {"ui_upgrade_star_ani", "shengxing_xxshan_mc"},
            {"ui_upgrade_star_light", "shengxing_xiaoxx_fanbai_mc"}},
           stars);
    effect(jobs, "effect/ui_skill_upgrade", "skill_shengji_mc", skill);
    effect(jobs, "effect/ui_use_exp_effect", "skill_wujiang_mc", experience);
    effect(jobs, "effect/hero_upgrade", "shengli_shengji_mc", levelUp);
    destiny(jobs);
    effect(jobs, "effect/zhaomu_wujian", "xingxingzhuans_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("gold", {-30, -30, 60, 60}, [](Canvas& c) {
            look::emblem(c, 0, 0, 50, [](Canvas& e) { things::star(e, rgb(0xf4c24a)); });
        });
        // The gold star is drawn before this call and shown after it, since burst() opens the
        // movement that the spiral plays in.
        burst(s, light::tones("gold"), 150);
        // Stars wind outwards in a spiral.
        for (int i = 0; i < 12; i++)
            s.show("gold", [=](double f) {
                // Stars set off at 3, 5 or 7 by i % 3, and each turns 0.45 of a circle from its
                // own twelfth. Even ones end at a radius of 170, odd ones at 220: star 0 finishes
                // at 162 degrees, 170 out.
                double u = ease(f, 3 + i % 3 * 2, 54), a = 2 * pi * (i / 12.0 + 0.45 * u),
                       r = 30 + (i % 2 ? 190 : 140) * u;
                // The argument of swell() stays between 0.1 and 0.9, so the size does not drop to
                // its lowest at either end of the path.
                return put(std::cos(a) * r, std::sin(a) * r, 0.4 + 0.6 * swell(u * 0.8 + 0.1),
                           soft(f, 3, 8) * (1 - soft(f, 38, 58)), 400 * u);
            });
        swarm::scatter(s, "star", 16, {.reach = 220, .start = 4, .end = 58, .fall = 30, .seed = 2});
    });
    effect(jobs, "effect/ui_equip_merge", "zhuangbei_shengji_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("frame", {-70, -70, 140, 140},
                  [](Canvas& c) { light::frame(c, 108, 108, 10, 4, light::tones("gold")); });
        burst(s, light::tones("gold"), 78);
        s.light("frame", [](double f) {
            return put(0, 0, 1.3 - 0.3 * over(f, 0, 14), soft(f, 0, 6) * (1 - soft(f, 28, 48)));
        });
        swarm::scatter(s, "star", 10, {.reach = 96, .start = 4, .end = 44, .fall = 40, .size = 0.8, .seed = 3});
    });
    effect(jobs, "effect/ui_material_merge", "cailiao_mc", [](Stage& s) {
        swarm::lights(s, rgb(0xffb860));
        // The burst's radius of 70 lies inside the motes' reach of 84, so they fly out past its
        // edge.
        burst(s, light::tones("gold"), 70);
        swarm::scatter(s, "mote", 14, {.reach = 84, .start = 2, .end = 34, .fall = 20, .size = 1.3, .seed = 5});
    });
    effect(jobs, "effect/ui_fumo_shuguang", "fumo_shuguang_mc", [](Stage& s) {
        swarm::lights(s, rgb(0xb48aff));
        light::Tones violet = light::tones("dark");
        s.picture("beam", {-110, -230, 220, 240}, 0.6, [=](Canvas& c) { light::beam(c, 200, 225, violet); });
        s.movement("start");
        s.light("beam", [](double f) {
            // The foot stands at -110 and the height opens from 0, so the light rises out of the
            // ground as it does in levelUp().
            return Key{0, 0, -110, 0, 0.5 + 0.6 * ease(f, 0, 14), ease(f, 0, 12), 1 - soft(f, 18, 40)};
        });
        s.light("rays", [](double f) {
            return put(0, 0, 0.6 + 0.9 * ease(f, 4, 20), soft(f, 4, 8) * (1 - soft(f, 16, 38)), f * 2);
        });
        swarm::scatter(s, "star", 14, {.reach = 150, .start = 6, .end = 40, .seed = 4});
    });
    effect(jobs, "effect/ui_fumo_hengguang", "fumo_jinguang_mc", [](Stage& s) {
        swarm::lights(s);
        s.picture("streak", {-130, -20, 260, 40}, 0.7, [](Canvas& c) {
            // Radius 20 becomes 128 by 18, within the box of 130 by 20.
            c.scale(6.4, 0.9);
            light::glow(c, 20, rgb(0xffe6a0));
        });
        s.movement("start");
        // The way is done at 20 and the light at 23, so the streak dies at the right-hand end. The
        // sparks there begin at 10, while it is still coming.
        s.light("streak",
                [](double f) { return put(-150 + 300 * soft(f, 0, 20), 0, 1, swell(part(f, 0, 23))); });
        swarm::scatter(s, "star", 5,
                       {.from = {90, 0}, .reach = 40, .start = 10, .end = 24, .fall = 6, .size = 0.6});
    });
    // Here seven figures share one skeleton name, where the pairs above give each figure its own.
    // The names must be those that refinement() passes to s.figure(), four of them by way of its
    // grades.
    std::vector<SkeletonOf> all;
    for (const char* name :
         {"shengji_xiachuguang_mc", "jinglian_fkk_mc", "jinglina_lvdiandian_mc", "jinglina_landiandian_mc",
          "jinglina_zidiandian_mc", "jinglina_chengdiandian_mc", "jinglian_jingdutiao_mc"})
        all.push_back({"ui_purify_upgrade", name});
    effect(jobs, "effect/ui_purify_upgrade", all, refinement);
});
} // namespace
