/*
 * Draws the logo, the gleams on the home buttons, the guiding hand, the opening burst and the
 * comet, and registers them as effect jobs. A job hands its function a Stage; the function draws
 * named pictures or pages, opens a movement, and then adds lambdas that turn a frame f into a Key.
 * Names join the two halves, so a picture has to be drawn under the very name that show, light or
 * leafLight asks for. Canvas y grows downwards and stage y upwards, which is why heights change
 * sign between drawing and placing.
 */
#include "art/effects/Light.h"
#include "art/effects/Swarm.h"
#include "art/emblem/Form.h"

#include <cairo.h>
#include <cmath>

// What a player meets on the way in: the game's emblem, the gleams on the home buttons, the guide's hand.
namespace {
constexpr Colour Sheen = rgb(0xfffbe4);

// A band of light that passes from left to right over what is cut out by `shape`.
void sweep(Canvas& c, double t, const Path& shape, double strength = 0.85) {
    Box b = shape.bounds();
    // At t = 0 the band's top right corner just touches the left edge of the bounds; at t = 1 its
    // foot is one band width past the right edge. For a disc 64 across, centred on 0, wide is
    // 23.68 and lean 22.4, so x runs from -78.08 to 55.68.
    double wide = 16 + b.w * 0.12, lean = b.h * 0.35, x = b.x - lean - wide + (b.w + lean + wide * 2) * t;
    c.clip(shape);
    // The gradient's axis (wide, wide * lean / b.h) is square to the slanted edge (lean, -b.h), as
    // their dot product is 0; otherwise the sheen would run askew to the band. The shape must have
    // some height, because b.h divides here.
    c.fill(Path().polygon({{x, b.bottom()}, {x + lean, b.y}, {x + lean + wide, b.y}, {x + wide, b.bottom()}}),
           Paint::linear({x + lean / 2, b.y + b.h / 2},
                         {x + lean / 2 + wide, b.y + b.h / 2 + wide * lean / b.h},
                         {{0, Sheen.with(0)}, {0.5, Sheen.with(strength)}, {1, Sheen.with(0)}}));
}

void emblem(Canvas& c) {
    // Size and offset have to equal those in logo(), where the same letters cut out the sweep;
    // change one alone and the light misses the gold.
    Path letters = Path::text("三国", 104).moved(-134, 60);
    // One stroke of a broad brush, on which the name shines before any sky.
    for (int i = 0; i < 3; i++)
        kit::brush(c, {{-246, 74.0 + i * 8}, {-180, 60.0 + i * 14}, {-90, 66.0 + i * 10}, {-14, 52.0 + i * 12}},
                   58 - i * 12, rgb(0x1e0d0a).with(0.62), 5 + i);
    c.glow(letters, rgb(0xff8a2c).with(0.55), 12, 1.4);
    // Each stroke is narrower than the one under it, 10, then 4.5, then 2, so the earlier colours
    // stay visible as outer rims. In the reverse order the widest would cover the rest.
    c.stroke(letters, rgb(0x240a06), 10);
    c.stroke(letters, palette::darkGold, 4.5);
    c.stroke(letters, rgb(0x3a100a), 2);
    // Under the winding rule, overlapping contours that turn the same way fill solid; the even-odd
    // rule would leave holes where they cross.
    cairo_set_fill_rule(c.cairo(), CAIRO_FILL_RULE_WINDING);
    c.text("三国", -134, 60, {.size = 104, .fill = Paint::metal(8, 112, rgb(0xf0bb4e)), .rimWidth = 0});
    kit::seal(c, -22, 98, 34, "影戏");
}

void logo(Stage& s) {
    swarm::lights(s);
    s.picture("emblem", {-250, 0, 250, 132}, 1.5, emblem);
    Path letters = Path::text("三国", 104).moved(-134, 60);
    s.pages("sweep", 16, {-244, 4, 220, 114}, [&](Canvas& c, double t) { sweep(c, t, letters, 0.95); });
    s.size(250, 132);
    s.movement("start");
    s.show("emblem", [](double) { return put(0, 0); });
    s.leafLight("sweep", 20, 68, 1, [](double) { return put(0, 0); });
    // The emblem hangs below the stage's origin, so canvas rows 4 to 118 lie at -4 to -118 here
    // and the stars need negative heights.
    swarm::twinkle(s, "star", {{-228, -34}, {-76, -18}, {-40, -92}, {-150, -98}}, 0.9, 40, 4);
}

// Gleams on a round button: a band of light over its disc, a spark that runs along its rim.
struct Medal {
    // The defaults fit the smaller buttons; y lifts both the disc of light and the spark's track
    // above the origin.
    double radius = 36, y = 7;
    int sparks = 1;
};
void gleam(Stage& s, const Medal& m) {
    // Pages of this name must already be drawn: a radius of 36 asks for "sweep36". The fraction is
    // cut off, so two radii with the same whole number would share their pages.
    std::string name = "sweep" + std::to_string(int(m.radius));
    s.movement("start");
    swarm::chase(s, swarm::circle(m.radius, 0, m.y), m.sparks);
    s.leafLight(name, 8, 32, 1, [=](double) { return put(0, m.y); });
}

void homeButtons(Stage& s) {
    swarm::lights(s);
    // Drawn once for the six figures below. The disc is 4 smaller than the radius, 32 and 56, so
    // the band stays inside the track of the spark.
    for (double r : {36.0, 60.0})
        s.pages("sweep" + std::to_string(int(r)), 12, {-r, -r, 2 * r, 2 * r},
                [=](Canvas& c, double t) { sweep(c, t, Path().circle(0, 0, r - 4), 0.6); });
    for (const char* plain : {"chongzhi_zuanshi_mc", "7risongli_mc", "kaifu_kuanghuang_mc"}) {
        s.figure(plain);
        gleam(s, {});
    }
    s.figure("shouchong_libao_mc");
    gleam(s, {.sparks = 2});
    swarm::twinkle(s, "star", {{-14, 18}, {15, 10}, {2, 26}}, 0.7, 26, 2);
    s.figure("vip1_libao_mc");
    gleam(s, {.sparks = 2});
    s.figure("chuzheng_shangguangxx_mc");
    gleam(s, {.radius = 60, .y = 12, .sparks = 2});
    swarm::twinkle(s, "star", {{-34, 44}, {36, 46}}, 1.1, 30, 3);
}

// A hand that points up, the finger's tip at 0,0.
void hand(Canvas& c) {
    const Colour skin = rgb(0xf3cfa0);
    Path cuff = Path().roundRect(-16, 62, 40, 24, 5),
         sleeve = Path().moveTo(-20, 82).lineTo(28, 82).lineTo(36, 112).lineTo(-28, 112).close();
    // The crest of the curve is at 0.25 * 8 + 0.75 * -2 = 0.5, so the tip sits almost on the
    // origin, the point that pointer() places.
    Path finger = Path().moveTo(-7, 44).lineTo(-6.4, 8).curveTo(-6, -2, 6, -2, 6.4, 8).lineTo(8, 44).close();
    Path palm = Path()
                    .moveTo(-12, 40)
                    .curveTo(-16, 52, -14, 62, -8, 68)
                    .lineTo(16, 68)
                    .curveTo(26, 62, 28, 50, 27, 40)
                    .curveTo(20, 32, -4, 32, -12, 40)
                    .close();
    form(c, sleeve, rgb(0xc2341f));
    form(c, finger, skin);
    form(c, palm, skin);
    // Folded fingers 7 apart and 9 wide, so each laps 2 over the one before.
    for (int i = 0; i < 3; i++)
        form(c, Path().roundRect(5.0 + i * 7, 32.0 + i * 2.5, 9, 21.0 - i * 2, 4.5), skin, 1.8);
    form(c,
         Path()
             .moveTo(-12, 58)
             .curveTo(-18, 50, -12, 40, -4, 44)
             .curveTo(4, 48, 12, 50, 11, 55)
             .curveTo(8, 60, -2, 56, -4, 62)
             .close(),
         skin, 1.8);
    // The cuff spans 62 to 86 and is painted late to hide two joins: the palm ends at 68 and the
    // sleeve begins at 82.
    form(c, cuff, palette::gold);
    mark(c, Path().moveTo(-10, 74).lineTo(18, 74), palette::darkGold, 1.6);
    mark(c, Path().moveTo(-3, 5).curveTo(-2, 1.5, 2, 1.5, 3, 5), rgb(0xfff0dc), 2);
}

void pointer(Stage& s) {
    s.picture("hand", {-34, -6, 76, 122}, 1.5, hand);
    swarm::ring(s, 32, light::tones("gold"), 4);
    s.picture("halo", {-40, -40, 80, 80}, 0.6, [](Canvas& c) { light::glow(c, 40, rgb(0xffd070).with(0.9)); });
    s.movement("start");
    // What it points at lies 40 to the left and 20 above the origin.
    for (int i = 0; i < 2; i++)
        s.light("ring", [=](double f) {
            // The two rings run 9 frames apart and repeat every 40. Before frame 14 the argument
            // is negative and relies on cycle() to fold it: -0.35 at frame 0 becomes 0.65, the end
            // of the ring before. Past 0.8 the ring is dark, which hides its jump back to small.
            double u = cycle((f - 14 - i * 9) / 40);
            Key k = put(-40, 20, 0.2 + 1.1 * ease(u, 0, 0.8), u > 0.8 ? 0 : 0.95 * (1 - u / 0.8));
            return k;
        });
    s.light("halo", [](double f) { return put(-40, 20, 1, 0.3 + 0.5 * swell(part(f, 9, 24))); });
    s.show("hand", [](double f) {
        // Lifts slowly, taps fast, rests a little.
        double away = f < 8 ? 1 - rush(f, 0, 8) : f < 14 ? 0 : soft(f, 14, 40);
        return put(-38 + 15 * away, 17 - 19 * away, 0.92 + 0.06 * away, 1, -38 + 5 * away);
    });
}

void opening(Stage& s) {
    swarm::lights(s);
    swarm::ring(s, 76, light::tones("gold"));
    s.picture("flash", {-90, -90, 180, 180}, 1,
              [](Canvas& c) { light::flash(c, 74, light::tones("gold"), 14, 3); });
    s.picture("cloud", {-50, -30, 100, 60}, [](Canvas& c) { kit::cloud(c, 0, 8, 92, rgb(0xf3dfae), 2); });
    s.picture("word", {-80, -44, 160, 88}, [](Canvas& c) {
        c.text("开启", 0, 0,
               {.size = 62,
                .fill = Paint::metal(-30, 30, rgb(0xf6c860)),
                .rim = rgb(0x3a0e08),
                .rimWidth = 9,
                .glow = rgb(0xff9a3c),
                .glowRadius = 12});
    });
    s.movement("start");
    swarm::gather(s, "mote", 18, {.from = {0, 0}, .reach = 120, .start = 0, .end = 16, .size = 1.6});
    s.light("rays", [](double f) {
        return put(0, 0, 0.4 + 1.3 * ease(f, 12, 26), soft(f, 12, 16) * (1 - soft(f, 38, 58)), f * 1.2);
    });
    s.light("flash", [](double f) {
        // 1 - soft() is already 1 before its fade begins, so the test is what keeps the flash dark
        // until 13. The ring below does the same at 14.
        return put(0, 0, 0.3 + 0.9 * ease(f, 13, 22), f < 13 ? 0 : 1 - soft(f, 15, 24), 12);
    });
    s.light("ring",
            [](double f) { return put(0, 0, 0.2 + 1.2 * ease(f, 14, 34), f < 14 ? 0 : 1 - soft(f, 18, 34)); });
    for (int i = 0; i < 4; i++)
        s.show("cloud", [=](double f) {
            // Even clouds go left, odd ones right, and the whole-number i / 2 gives rows at -22
            // and 4. The width scale carries the sign of side and so mirrors the left ones. Cloud
            // 3 ends at 18 + 112 = 130.
            double side = i % 2 ? 1 : -1, out = ease(f, 14, 44);
            return Key{0,
                       side * (18 + (70 + i * 14) * out),
                       -22 + (i / 2) * 26.0,
                       0,
                       side * (0.7 + 0.3 * out),
                       0.7 + 0.3 * out,
                       soft(f, 13, 18) * (1 - soft(f, 36, 56)) * 0.95};
        });
    s.show("word", [](double f) {
        // The size leaps from 0.1 to 1.9 at frame 14, unseen because the opacity only starts from
        // 0 there, and then settles at 1.
        return put(0, 4 * soft(f, 20, 60), f < 14 ? 0.1 : 1.9 - 0.9 * over(f, 14, 23),
                   soft(f, 14, 18) * (1 - soft(f, 48, 60)));
    });
    swarm::scatter(s, "star", 12,
                   {.from = {0, 0}, .reach = 130, .start = 15, .end = 52, .fall = 40, .size = 0.8, .seed = 6});
}

// The omen in the opening's sky: the comet sheds sparks, the stars flicker.
void omen(Stage& s) {
    swarm::lights(s, rgb(0xffb45a));
    double length = s.movement("start");
    s.light("rays", [=](double f) {
        return put(325, 239, 1.9 + 0.12 * wave(f / length), 0.5 + 0.2 * wave(2 * f / length),
                   9 * wave(f / length));
    });
    s.light("halo", [=](double f) { return put(325, 239, 1.6 + 0.3 * wave(2 * f / length), 0.8); });
    for (int i = 0; i < 16; i++)
        s.light("mote", [=](double f) {
            // Sixteen sparks share one path, spaced a sixteenth of the loop apart. Halfway along,
            // u = 0.5 puts the middle of the trail at 5, 176.5; the fade at both ends hides the
            // jump from the tail back to the comet.
            double u = cycle(f / length + i / 16.0);
            return put(325 - 640 * u, 239 - 190 * u * u - 30 * u + 16 * std::sin(i * 2.3) * u, 1.5 - u,
                       std::min(1.0, 3 * swell(u)));
        });
    std::vector<Point> stars;
    // The fixed seed makes the same sky each time, and the braces below make sure x is drawn
    // before y.
    Random random(9);
    for (int i = 0; i < 14; i++) stars.push_back({random.range(-560, 560), random.range(60, 310)});
    swarm::twinkle(s, "star", stars, 0.8, 36, 3);
}

// A function that serves several figures has to pass these same names to s.figure(); those with a
// single figure leave that call out.
const Family entry(__FILE__, [](Jobs& jobs) {
    effect(jobs, "effect/ui_logo", {{"ui_logo_light", "talvorn_logo_guang_mc"}}, logo);
    effect(jobs, "effect/ui_home_btn",
           {{"ui_home_btn_recharge", "chongzhi_zuanshi_mc"},
            {"ui_home_btn_7days", "7risongli_mc"},
            {"ui_home_btn_fight", "chuzheng_shangguangxx_mc"},
            {"ui_home_btn_server", "kaifu_kuanghuang_mc"},
            {"ui_home_btn_recharge_first", "shouchong_libao_mc"},
            {"ui_home_btn_vip1_reward", "vip1_libao_mc"}},
           homeButtons);
    effect(jobs, "effect/ui_activity_effect", "huodongtishi_mc", [](Stage& s) {
        swarm::lights(s);
        // gleam() looks for this name with its default radius of 36, so this stage must draw the
        // pages itself.
        s.pages("sweep36", 12, {-36, -36, 72, 72},
                [](Canvas& c, double t) { sweep(c, t, Path().circle(0, 0, 32), 0.6); });
        gleam(s, {.sparks = 3});
    });
    effect(jobs, "effect/ui_guide_hand", "xsyd_shouzhi_mc", pointer);
    effect(jobs, "effect/ui_build_open", "kaiqi_mc", opening);
    effect(jobs, "effect/xinshouyindao3", "chenshouX_mc", omen);
});
} // namespace
