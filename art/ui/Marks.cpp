/*
 * Registers the small pictures of the image/common folder: grades, badges, currencies, locks,
 * arrows, light effects, stamps and the loading animation. The helpers at the top paint onto a
 * canvas of whatever size they are given. The function held by marks then gives jobs one entry
 * after another, each a path, a size and a function that paints it. Those functions run apart from
 * the loops that made them, so they capture loop values by copy. Many drawings are made in the
 * square from -50 to 50 and brought to size by emblem, which lets one drawing serve several
 * pictures. File names are often built from a loop index plus an offset, so the order of the
 * arrays decides which picture gets which name.
 */
#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Small signs and larger symbols that stand beside, on or above other pictures.
namespace {
// Stands above marks on purpose: objects at this level are set up in the order they are written,
// and the function in marks builds its paths from this.
const std::string C = "image/common/";
const Colour Red = rgb(0xc23b2a);

using Sign = std::function<void(Canvas&)>;

// The light of the disc sits up and to the left of its middle, which makes it look domed.
void badge(Canvas& c, Colour colour, const std::string& text, double size) {
    double w = c.width(), h = c.height();
    Path disc = Path().ellipse(w / 2, h / 2 - 0.5, w / 2 - 2.5, h / 2 - 2.5);
    c.fill(disc, Paint::radial({w * 0.4, h * 0.3}, w * 0.75,
                               {{0, colour.lighter(0.4)}, {0.5, colour}, {1, colour.darker(0.55)}}));
    // Both strokes follow the same outline. The gold one is narrower by 1.3 pixels, so 0.65 of the
    // dark one shows on either side of it. The disc is inset by 2.5 to keep them inside the
    // canvas.
    c.stroke(disc, rgb(0x1a0c08), 3);
    c.stroke(disc, palette::gold, 1.7);
    c.text(text, w / 2, h / 2 - 0.5,
           {.size = size, .fill = rgb(0xfff3cf), .rim = colour.darker(0.8), .rimWidth = 2.6});
}

// Piles up count copies of one in rows, the back row first, so nearer ones cover those behind.
// Nothing but the glow and the sparkle appears for a count of zero.
void heap(Canvas& c, int count, const Sign& one, double size, Colour light) {
    double w = c.width(), h = c.height();
    c.glow(Path().ellipse(w / 2, h * 0.6, w * 0.3, h * 0.22), light.with(0.8), w * 0.1, 1.2);
    // Seeded with the count, so the same count scatters the same way each time. The order of the
    // draws, first the shift and then the turn, is part of the result: changing it changes the
    // pictures.
    Random random{uint64_t(count)};
    // Rows from the back, each wider than the one above it.
    int rows = count <= 1 ? 1 : count <= 3 ? 2 : count <= 6 ? 3 : count <= 10 ? 4 : 5;
    int left = count;
    for (int r = 0; r < rows; r++) {
        // Row r takes r + 1 pieces and the last row whatever is left. Six gives 1, 2, 3; thirteen
        // gives 1, 2, 3, 4 and then 3. Above fifteen the fifth row just grows longer.
        int n = r + 1 < rows ? r + 1 : left;
        left -= n;
        for (int i = 0; i < n; i++) {
            // The row is centred on the picture: three pieces stand at -1, 0 and 1 steps of 0.72
            // of the size. As a step is less than a whole size, neighbours overlap.
            double x = w / 2 + (i - (n - 1) / 2.0) * size * 0.72 + random.range(-1, 1) * size * 0.04;
            double y = h * 0.56 + (r - (rows - 1) / 2.0) * size * 0.42;
            emblem(c, x, y, size, one, random.range(-7, 7));
        }
    }
    kit::sparkle(c, w * 0.66, h * 0.3, w * 0.09);
}

// Fills the canvas but for 2.5 to 3 pixels at the edges, enough for the 2 pixels by which the
// outline stands out. The fill comes second and hides the inner half of that outline.
void arrowUp(Canvas& c, Colour colour) {
    double w = c.width(), h = c.height();
    Path arrow = Path().polygon({{w / 2, 2.5},
                                 {w - 3, h * 0.5},
                                 {w * 0.7, h * 0.5},
                                 {w * 0.7, h - 3},
                                 {w * 0.3, h - 3},
                                 {w * 0.3, h * 0.5},
                                 {3, h * 0.5}});
    c.stroke(arrow, rgb(0x140806), 4);
    c.fill(arrow, Paint::vertical(0, h, colour.lighter(0.5), colour.darker(0.15)));
}

// Paints upright on a second canvas and lays it down turned round the centre. For a quarter turn
// that canvas has width and height swapped: a picture of 70 by 50 is first drawn 50 by 70, and
// then fits exactly. Just 90 and -90 count as quarter turns.
void turned(Canvas& c, double degrees, const std::function<void(Canvas&)>& draw) {
    bool side = std::fabs(degrees) == 90;
    Canvas straight(side ? c.height() : c.width(), side ? c.width() : c.height());
    draw(straight);
    c.push();
    c.move(c.width() / 2.0, c.height() / 2.0);
    c.turn(degrees);
    c.draw(straight, -straight.width() / 2.0, -straight.height() / 2.0);
    c.pop();
}

const Family marks(__FILE__, [](Jobs& jobs) {
    // The usual way in for a picture that is a single emblem in the middle. The size is given
    // apart from width and height, mostly a little under them to leave a margin.
    auto sign = [&](const std::string& name, int w, int h, double size, Sign draw, double turn = 0) {
        jobs.picture(C + name, w, h, [=](Canvas& c) { emblem(c, w / 2.0, h / 2.0, size, draw, turn); });
    };

    const char* grades[] = {"C", "B", "A", "S", "SS"};
    const Colour gradeColours[] = {rgb(0xc9c4b8), rgb(0x74cf62), rgb(0x62b0f5), rgb(0xd080f5), rgb(0xffb03a)};
    // Numbers rise with the grade: C is 1 and SS is 5. SS is set at 36 instead of 40, as two
    // letters share the same 52 pixels.
    for (int i = 0; i < 5; i++)
        jobs.picture(C + "icon_grade_" + std::to_string(i + 1), 52, 40, [=](Canvas& c) {
            Colour k = gradeColours[i];
            word(c,
                 {.text = grades[i],
                  .size = i == 4 ? 36.0 : 40.0,
                  .top = k.lighter(0.45),
                  .bottom = k.darker(0.15),
                  .rim = k.darker(0.88),
                  .glow = k.with(0.6)},
                 26, 19);
        });
    const char* classNames[] = {"聚", "均", "强"};
    const Colour classes[] = {rgb(0x7a4bb5), rgb(0x2f8a6a), rgb(0xc8502a)};
    for (int i = 0; i < 3; i++)
        jobs.picture(C + "hero_vocation_" + std::to_string(i + 1), 40, 40,
                     [=](Canvas& c) { badge(c, classes[i], classNames[i], 25); });
    const char* camps[] = {"魏", "蜀", "吴", "群"};
    // The camp number is the index plus one, both in the file name and in the call for the
    // kingdom's colour, so the order of camps has to match palette::kingdom.
    for (int i = 0; i < 4; i++) {
        jobs.picture(C + "icon_camp_" + std::to_string(i + 1), 44, 44,
                     [=](Canvas& c) { kit::seal(c, 22, 22, 38, camps[i], palette::kingdom(i + 1)); });
        // These numbered badges have only the count of four in common with the camps.
        jobs.picture(C + "icon_" + std::to_string(i + 1), 40, 40,
                     [=](Canvas& c) { badge(c, rgb(0x6b2e1c), std::to_string(i + 1), 30); });
    }

    sign("icon_piece", 36, 36, 34, [](Canvas& c) {
        form(c, Path().polygon({{-34, -30}, {8, -44}, {40, -12}, {12, 4}, {26, 40}, {-18, 34}, {-6, 4}}),
             rgb(0x5fb4e8), 4);
        mark(c, Path().moveTo(8, -42).lineTo(-6, 4).lineTo(12, 4), palette::white.with(0.8), 3);
    });
    // The star is filled dark and then shaded from within, so it looks like a hole cut in the
    // block.
    sign("icon_model", 36, 36, 34, [](Canvas& c) {
        form(c, Path().roundRect(-40, -38, 80, 76, 9), rgb(0x9a7a50), 4);
        Path hollow = Path().star(0, 0, 30, 13, 4);
        c.fill(hollow, rgb(0x2a160c));
        c.innerShadow(hollow, 5, 3, palette::black);
        c.stroke(hollow, palette::gold, 3);
    });
    sign("icon_yuanshen_normal", 36, 36, 36, [](Canvas& c) { things::soul(c, rgb(0x4fb0f5)); });
    jobs.picture(C + "icon_mark", 100, 110, [](Canvas& c) { word(c, {.text = "?", .size = 104}, 50, 55); });
    jobs.picture(C + "icon_tip", 28, 28, [](Canvas& c) {
        Path dot = Path().circle(14, 13.5, 9.5);
        c.shadow(dot, 2, 1.5);
        c.stroke(dot, rgb(0xfff0d0), 3.4);
        c.fill(dot,
               Paint::radial({11, 9}, 14, {{0, rgb(0xff8a70)}, {0.45, rgb(0xe02c1a)}, {1, rgb(0x8f1208)}}));
    });
    jobs.picture(C + "icon_vip", 84, 34, [](Canvas& c) {
        plate(c, {0, 1, 84, 33}, Tone::Vermilion, 6);
        // The word is centred on 27, not on the plate's middle at 42, which leaves the right part
        // of the plate bare.
        word(c, {.text = "VIP", .size = 23}, 27, 15.5);
    });
    sign(
        "icon_shenbing", 32, 32, 32, [](Canvas& c) { weapons::sword(c, 7, rgb(0x4fb0f5)); }, 40);
    jobs.picture(C + "icon_employ_1", 44, 28, [](Canvas& c) {
        plate(c, {0, 0, 44, 28}, Tone::Jade, 5);
        c.text("援", 22, 12.5, {.size = 19, .fill = rgb(0xfff0c4), .rimWidth = 2});
    });
    // One tick for both sizes. Its outline of 10 units becomes 3 pixels in the picture of 30 and 6
    // in that of 60.
    for (auto& [name, size] : {std::pair{"chose_1", 30}, std::pair{"chose_3", 60}}) {
        int s = size;
        sign(name, s, s, s, [](Canvas& c) {
            Path tick = Path().brush({{-34, 0}, {-10, 28}, {38, -34}}, {10, 21, 7});
            c.stroke(tick, rgb(0x0f260b), 10);
            c.fill(tick, Paint::vertical(-34, 36, rgb(0xb8f08a), rgb(0x3f9a2c)));
        });
    }
    sign("icon_lock", 40, 48, 44, [](Canvas& c) { things::padlock(c, rgb(0xc08a3e)); });
    sign("icon_lock_2", 26, 32, 29, [](Canvas& c) { things::padlock(c, rgb(0xc08a3e)); });
    sign("icon_lock_4", 48, 56, 52, [](Canvas& c) { things::padlock(c, rgb(0x98a4ae)); });

    // One currency: the name its files start with, its emblem, and the colour behind the heap.
    struct Money {
        const char* name;
        Sign draw;
        Colour ground;
    };
    const std::vector<Money> money{
        {"icon_coin", [](Canvas& c) { things::coin(c, rgb(0xe0a040)); }, rgb(0x6a3a1c)},
        {"icon_ingot", [](Canvas& c) { things::diamond(c); }, rgb(0x1f4468)},
        {"icon_coin_tower", [](Canvas& c) { things::jade(c); }, rgb(0x1c4a3a)},
        {"icon_coin_party", [](Canvas& c) { things::coin(c, rgb(0x6aa8d8), "军团"); }, rgb(0x1c3350)},
        {"icon_coin_arena", [](Canvas& c) { things::coin(c, rgb(0xe07a50), "武功"); }, rgb(0x4a1c1c)}};
    // Each currency gives two pictures, such as icon_coin, a single emblem, and icon_coin_0.jpg, a
    // heap of six.
    for (const Money& m : money) {
        sign(m.name, 44, 44, 41, m.draw);
        Sign draw = m.draw;
        Colour ground = m.ground;
        jobs.picture(C + m.name + "_0.jpg", 106, 106, [=](Canvas& c) {
            // The ground covers the whole canvas before the heap goes on, since a JPEG can't hold
            // transparency.
            c.fill(c.whole(),
                   Paint::radial({53, 46}, 84,
                                 {{0, ground.lighter(0.45)}, {0.5, ground}, {1, ground.darker(0.7)}}));
            heap(c, 6, draw, 42, rgb(0xffc860));
        });
    }
    sign("icon_action", 44, 44, 42, [](Canvas& c) { things::sack(c); });
    sign("icon_vigor", 44, 44, 42, [](Canvas& c) { things::flag(c, Red, "令"); });
    jobs.picture(C + "label_exp", 44, 44, [](Canvas& c) {
        c.fill(Path().circle(22, 22, 21), Paint::radial({22, 22}, 21,
                                                        {{0, rgb(0x5fd07a).with(0.75)},
                                                         {0.7, rgb(0x2f8a4a).with(0.35)},
                                                         {1, rgb(0x2f8a4a).with(0)}}));
        word(c,
             {.text = "EXP", .size = 22, .top = rgb(0xeaffc8), .bottom = rgb(0x7fd05a), .rim = rgb(0x0f3014)},
             22, 22);
    });
    // The numbers in the names start at 3, so a single diamond is icon_ingot_3 and fifteen are
    // icon_ingot_8.
    const int diamonds[] = {1, 3, 6, 10, 13, 15};
    for (int i = 0; i < 6; i++)
        jobs.picture(C + "icon_ingot_" + std::to_string(i + 3), 130, 100, [=](Canvas& c) {
            heap(
                c, diamonds[i], [](Canvas& e) { things::diamond(e); },
                i == 0  ? 70
                : i < 3 ? 46
                        : 31,
                rgb(0xffc860));
        });
    sign("icon_card", 130, 100, 94, [](Canvas& c) { things::card(c, Red, "月卡"); });

    sign("icon_clock", 40, 40, 38, [](Canvas& c) { things::clock(c); });
    sign("icon_box", 62, 56, 54, [](Canvas& c) { things::chest(c, rgb(0x9a4a22), palette::gold); });
    sign("icon_letter_unread", 76, 60, 57, [](Canvas& c) { things::letter(c, false); });
    sign("icon_letter_read", 76, 60, 57, [](Canvas& c) { things::letter(c, true); });
    sign("icon_good", 50, 50, 48, [](Canvas& c) { things::thumb(c); });
    sign("icon_dice", 70, 70, 68, [](Canvas& c) { things::dice(c); });
    for (auto& [name, text, colour] :
         {std::tuple{"icon_success", "胜", palette::vermilion}, std::tuple{"icon_fail", "败", rgb(0x55606a)}}) {
        std::string letter = text;
        Colour ink = colour;
        jobs.picture(C + name, 70, 60, [=](Canvas& c) {
            // Moving to the middle first makes the seal tilt about its own centre. Nothing is
            // painted afterwards, so the canvas needn't be restored.
            c.move(35, 30);
            c.turn(-8);
            kit::seal(c, 0, 0, 48, letter, ink);
        });
    }
    sign("icon_face_smile", 90, 90, 86, [](Canvas& c) { things::mask(c, true); });
    sign("icon_jiong", 90, 90, 86, [](Canvas& c) { things::mask(c, false); });
    const Colour medals[] = {rgb(0xf5c04a), rgb(0xc8d2da), rgb(0xd08a4a)};
    const char* places[] = {"壹", "贰", "叁"};
    for (int i = 0; i < 3; i++)
        sign("icon_rank_" + std::to_string(i + 1), 66, 76, 72,
             [=](Canvas& c) { things::medal(c, medals[i], places[i]); });
    for (const char* name : {"icon_ore_blue", "icon_ore_green", "icon_fire"})
        jobs.picture(C + name, 120, 120,
                     [](Canvas& c) { c.fill(Path().circle(60, 60, 40), rgb(0xffffff).with(0.01)); });

    // Each of the three drawings is used at two sizes. For the stoves, even numbers are the larger
    // pictures and odd ones the smaller: 2 and 3 show the furnace, 4 and 5 the bowl.
    const Sign shops[] = {[](Canvas& c) { things::moneyTree(c); }, [](Canvas& c) { things::furnace(c); },
                          [](Canvas& c) { things::bowl(c); }};
    sign("icon_money_tree_2", 48, 46, 45, shops[0]), sign("icon_stove_2", 48, 46, 45, shops[1]),
        sign("icon_stove_4", 48, 46, 45, shops[2]);
    sign("icon_money_tree_3", 36, 34, 33, shops[0]), sign("icon_stove_3", 36, 34, 33, shops[1]),
        sign("icon_stove_5", 36, 34, 33, shops[2]);
    sign("icon_search_1", 22, 22, 21, [](Canvas& c) { things::magnifier(c); });
    sign("icon_search_2", 22, 22, 21, [](Canvas& c) { things::magnifier(c); });

    // Both states share the gate itself. The open one gains a glow behind it, a burning mouth and
    // flames.
    for (bool open : {true, false})
        jobs.picture(C + "icon_purgatory_" + (open ? "open" : "close"), 90, 90, [=](Canvas& c) {
            if (open) c.glow(Path().circle(45, 48, 26), rgb(0xff6a1c), 12, 1.6);
            emblem(c, 45, 44, 84, [=](Canvas& e) {
                // A gate of dark stone under a heavy roof, its name on a board.
                const Colour stone = rgb(0x5f4540);
                Path mouth = Path().rect(-25, -8, 50, 55);
                // The plain colour is wrapped in Paint because both branches of the choice need
                // the same type.
                e.fill(mouth,
                       open ? Paint::vertical(-8, 46, rgb(0x3a0a06), rgb(0xe8541c)) : Paint(rgb(0x120a08)));
                e.innerShadow(mouth, 7, 3, palette::black);
                if (open)
                    for (int i = -1; i <= 1; i++) kit::flame(e, i * 14.0, 46, 22, i ? 34 : 50, uint64_t(i + 5));
                // The pillars go from 25 to 37 on either side and so start right where the mouth
                // ends. They are painted after the flames and cover what licks past the opening.
                for (int s : {-1, 1}) {
                    form(e, Path().rect(s * 31.0 - 6, -18, 12, 62), stone, 2);
                    form(e, Path().rect(s * 31.0 - 9, 38, 18, 9), stone.darker(0.2), 2);
                }
                form(e, Path().rect(-42, -20, 84, 12), stone.lighter(0.05), 2);
                kit::roof(e, 0, -18, 92, 26, rgb(0x3a2a30));
                form(e, Path().roundRect(-12, -25, 24, 20, 2), rgb(0x7a1c14), 1.8);
                e.fill(Path::text("狱", 17).moved(0, -15), palette::brightGold);
            });
            // Greying comes after the emblem, so the roof and the golden name fade along with the
            // stone.
            if (!open) c.grey(0.9);
        });
    // The position decides the file name: the sword is icon_buff_1 and the drum icon_buff_9. A new
    // entry needs the 9 in the loop below raised too, and one put in the middle renumbers those
    // after it.
    const Sign buffs[] = {[](Canvas& c) { weapons::sword(c, 2, Red); },
                          [](Canvas& c) { weapons::shield(c, rgb(0x3f8fe0), palette::gold); },
                          [](Canvas& c) { things::heart(c); },
                          [](Canvas& c) { things::bolt(c, rgb(0xffc23a)); },
                          [](Canvas& c) { things::feather(c, rgb(0x6fc0f0)); },
                          [](Canvas& c) { things::soul(c, rgb(0xf06a2a)); },
                          [](Canvas& c) { things::taiji(c); },
                          [](Canvas& c) { weapons::bow(c, 1, Red); },
                          [](Canvas& c) { things::drum(c); }};
    for (int i = 0; i < 9; i++)
        sign("icon_buff_" + std::to_string(i + 1), 40, 40, 37, buffs[i], i == 0 ? 40 : 0);

    jobs.picture(C + "hot", 56, 56, [](Canvas& c) {
        kit::flame(c, 28, 54, 46, 52, 4);
        c.text("热", 28, 36, {.size = 23, .fill = rgb(0xfff6d0), .rim = rgb(0x7a1208), .rimWidth = 4});
    });
    jobs.picture(C + "discountBg", 56, 56, [](Canvas& c) {
        Path burst = Path().star(28, 28, 27, 22.5, 14);
        c.fill(burst, Paint::vertical(0, 56, rgb(0xf0553a), rgb(0x9a1a0e)));
        c.stroke(Path().circle(28, 28, 19.5), palette::brightGold, 1.4);
    });

    // Sideways arrows are the upright one after a quarter turn, so light and dark run along the
    // arrow and not across it.
    auto right = [&](const char* name, int w, int h) {
        jobs.picture(C + name, w, h,
                     [](Canvas& c) { turned(c, 90, [](Canvas& s) { arrowUp(s, rgb(0xf5bc3e)); }); });
    };
    right("arrow_1", 36, 30), right("arrow_4", 70, 50);
    jobs.picture(C + "arrow_3", 28, 34, [](Canvas& c) { arrowUp(c, rgb(0x62c84a)); });
    jobs.picture(C + "arrow_7", 28, 34, [](Canvas& c) { arrowUp(c, rgb(0xf5c23e)); });
    // A half turn keeps width and height as they are, and the arrow points down.
    jobs.picture(C + "arrow_8", 46, 56,
                 [](Canvas& c) { turned(c, 180, [](Canvas& s) { arrowUp(s, rgb(0xf07a2e)); }); });
    // The two triangles mirror each other about the middle of the 26 pixel height: the base at 5
    // answers to 21, and the tip at 22 to 4. The shading isn't mirrored, so the light stays on top
    // in both.
    auto fold = [](Canvas& c, bool down) {
        Path mark =
            down ? Path().polygon({{3, 5}, {31, 5}, {17, 22}}) : Path().polygon({{3, 21}, {31, 21}, {17, 4}});
        c.stroke(mark, rgb(0x140806), 3);
        c.fill(mark, Paint::vertical(2, 24, palette::brightGold, rgb(0xc98a32)));
    };
    jobs.picture(C + "arrow_11", 34, 26, [=](Canvas& c) { fold(c, true); });
    jobs.picture(C + "arrow_12", 34, 26, [=](Canvas& c) { fold(c, false); });

    jobs.picture(C + "light_1", 320, 320,
                 [](Canvas& c) { kit::rays(c, 160, 160, 158, 26, rgb(0xffc24a).with(0.8), 1); });
    jobs.picture(C + "light_2", 150, 150,
                 [](Canvas& c) { kit::rays(c, 75, 75, 74, 18, rgb(0xffdc7a).with(0.9), 2); });
    jobs.picture(C + "light_3", 320, 320, [](Canvas& c) {
        // Two sets of rays with different counts, 16 long and 22 short ones, so that they don't
        // fall on top of each other all the way round.
        kit::rays(c, 160, 160, 158, 16, rgb(0xffa83a).with(0.85), 3);
        kit::rays(c, 160, 160, 120, 22, rgb(0xfff0b8).with(0.6), 4);
    });
    jobs.picture(C + "light_4", 260, 160, [](Canvas& c) {
        c.move(130, 80);
        // Squashes the circle to an ellipse about 77 high on either side of the centre, which fits
        // the 80 there are. The last colour stop is fully clear, so no edge shows.
        c.scale(1, 0.6);
        c.fill(Path().circle(0, 0, 129), Paint::radial({0, 0}, 129,
                                                       {{0, rgb(0xfff2c0)},
                                                        {0.2, rgb(0xffc050).with(0.75)},
                                                        {0.6, rgb(0xd0601c).with(0.2)},
                                                        {1, rgb(0xd0601c).with(0)}}));
    });

    struct Stamp {
        const char *name, *text;
        Colour colour;
    };
    // The names get signet_ in front. received and received_green carry the same words and differ
    // only in ink.
    for (const Stamp& s :
         {Stamp{"battled", "上阵", rgb(0xc8281a)}, Stamp{"bought", "售罄", rgb(0x9a2a1c)},
          Stamp{"double", "双倍", rgb(0xd0461a)}, Stamp{"receive", "可领取", rgb(0xc8281a)},
          Stamp{"received", "已领取", rgb(0x8a5040)}, Stamp{"received_green", "已领取", rgb(0x2f8a3a)}}) {
        std::string text = s.text;
        Colour colour = s.colour;
        jobs.picture(C + "signet_" + s.name, 90, 70, [=](Canvas& c) { stampWord(c, text, colour, -12); });
    }

    // One job writes both files, the sheet and its list, so they are declared together.
    jobs.files({C + "loading.png", C + "loading.plist"}, [](const std::string& folder) {
        Atlas atlas;
        // Each frame is 30 further on than the last, from 0 to 330. Twelve steps make the full
        // 360, so the last frame runs into the first without a jump.
        for (int i = 0; i < 12; i++) {
            Canvas c(100, 100);
            c.glow(Path().circle(50, 50, 36), rgb(0xffb04a), 8, 1.3);
            emblem(c, 50, 50, 84, [=](Canvas& e) { things::taiji(e, i * 30.0); });
            char name[16];
            // Numbers start at 01 and have two digits, which keeps the names in order when sorted.
            // With its closing zero a name takes 14 of the 16 characters.
            std::snprintf(name, sizeof name, "loading%02d.png", i + 1);
            // The atlas takes the canvas over, and c isn't used again in this round.
            atlas.add(name, std::move(c));
        }
        // The path goes in without an ending; with .png and .plist added it matches the two names
        // declared above.
        atlas.saveSheet(folder + C + "loading");
    });
});
} // namespace
