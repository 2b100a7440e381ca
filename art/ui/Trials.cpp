/*
 * Draws the pictures of the trial screens, from element stones and tower chests to entrance cards,
 * difficulty seals, flags, mines and ring stages. One callback reads the cast of heroes, then
 * hands Jobs a path, a size and a drawing lambda for each picture. Variants come from loops whose
 * index or flag both chooses the look and forms the file name, so tables and loop bounds must
 * change together. The lambdas given to Jobs capture by value and so do not depend on the
 * callback's locals. Within a drawing, things are painted from back to front.
 */
#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Land.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Trials of every kind: tower, eight trigrams, drill yards, rings, mines and manors.
namespace {
// Stands above trials because objects in one file are initialised from top to bottom, so the
// prefix is ready whenever the callback runs.
const std::string C = "image/common/";

// Paints an element's stone and its sign, lit when open and greyed when not. Outline, relief and
// lettering scale with r: a canvas of 140 by 170 gives r = 50.4 and a sign of size 56.4.
void element(Canvas& c, const std::string& sign, Colour colour, bool open) {
    double w = c.width(), h = c.height(), r = std::min(w, h) * 0.36;
    Path stone;
    std::vector<Point> corners;
    // Seeded with the sign and not with open, so both states of an element draw the same numbers
    // and share one outline.
    Random random{sign};
    for (int i = 0; i < 9; i++) {
        // The step of 0.698 is about 2π / 9, so nine corners go round exactly once. Another number
        // of corners needs another step.
        double a = i * 0.698 + 0.2;
        // Items in braces are evaluated from left to right, so x takes its random number before y;
        // swapping the calls would reshape the stones. A corner lies at most 1.06 * 1.08 * r from
        // the middle, about 0.41 of the shorter side, and so stays on the canvas.
        corners.push_back({w / 2 + r * 1.06 * random.range(0.9, 1.08) * std::cos(a),
                           h / 2 + r * random.range(0.9, 1.08) * std::sin(a)});
    }
    stone.polygon(corners);
    if (open) c.glow(stone, colour.lighter(0.2), r * 0.35, 2);
    c.shadow(stone, 4, 5);
    c.fill(stone, Paint::radial({w * 0.42, h * 0.36}, r * 1.5,
                                {{0, colour.lighter(0.55)}, {0.5, colour}, {1, colour.darker(0.7)}}));
    c.relief(stone, r * 0.09, 0.6);
    c.text(sign, w / 2, h / 2,
           {.size = r * 1.12,
            .fill = open ? rgb(0xfff6d0) : rgb(0x9a9088),
            .rim = colour.darker(0.8),
            .rimWidth = r * 0.1,
            .glow = open ? colour.lighter(0.5) : palette::clear});
    // The comma keeps both calls under the if. They name no shape, so they come last, when stone
    // and sign are both painted.
    if (!open) c.grey(0.85), c.brighten(0.8);
}

const Family trials(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);

    jobs.picture(C + "bagua/bg.jpg", 1424, 852, places::trigramField);
    struct Element {
        const char *name, *sign;
        int w, h;
        Colour colour;
    };
    for (const Element& e :
         {Element{"jin", "金", 120, 120, rgb(0xe0b040)}, Element{"mu", "木", 140, 170, rgb(0x4f9a4a)},
          Element{"shui", "水", 160, 180, rgb(0x3f86c8)}, Element{"huo", "火", 194, 170, rgb(0xd8482a)},
          Element{"tu", "土", 174, 170, rgb(0xa87a48)}})
        for (bool open : {true, false}) {
            // The lambda gets its own string and colour. The path is put together right here: the
            // closed picture of shui is bagua/shui1, as large as the open one.
            std::string sign = e.sign;
            Colour colour = e.colour;
            jobs.picture(C + "bagua/" + e.name + (open ? "" : "1"), e.w, e.h,
                         [=](Canvas& c) { element(c, sign, colour, open); });
        }

    jobs.picture(C + "tower/bg_1", 1424, 568, [](Canvas& c) { places::towerStorey(c, true); });
    jobs.picture(C + "tower/bg_2", 1424, 568, [](Canvas& c) { places::towerStorey(c, false); });
    jobs.picture(C + "tower/cloud", 240, 110, [](Canvas& c) {
        land::haze(c, 120, 70, 110, 30, rgb(0x0c1428).with(0.5));
        kit::cloud(c, 120, 70, 190, rgb(0xf2e6d0).with(0.94), 4);
    });
    // Holds jobs by reference, which is enough because it is called only inside this callback. The
    // drawing within copies its values, as it may run after box has returned.
    auto box = [&](const char* name, int w, int h, Colour wood, Colour metal, bool open) {
        jobs.picture(C + "tower/" + name, w, h, [=](Canvas& c) {
            // Painted before the chest, so the rays show only around it.
            if (open) kit::rays(c, w / 2.0, h * 0.42, w * 0.5, 18, rgb(0xffc84a).with(0.8));
            emblem(c, w / 2.0, h / 2.0, h * 0.98, [=](Canvas& e) { things::chest(e, wood, metal, open); });
        });
    };
    box("box_common", 90, 80, rgb(0x8a4a24), rgb(0xa8763c), false),
        box("box_coin", 90, 80, rgb(0x5a6a7a), rgb(0xdfe6ec), false),
        box("box_15", 90, 80, rgb(0xa8321f), palette::gold, false),
        box("box_2", 120, 100, rgb(0xa8321f), palette::gold, true);
    jobs.picture(C + "tower/stage_info_bg", 430, 600, [](Canvas& c) {
        // Sheet and frame run over the right edge of the canvas: 10 + 430 is 440 and 8 + 440 is
        // 448, on a width of 430. The frame's right side falls outside, and only the left corners
        // get fittings.
        Path sheet = Path().rect(10, 8, 430, 584);
        c.shadow(sheet, 6, 0, palette::black.with(0.85));
        litSilk(c, sheet);
        frame(c, {8, 6, 440, 588}, 13, 0);
        fitting(c, 8, 6, 44, 1, 1), fitting(c, 8, 594, 44, 1, -1);
    });

    // Cards that lead to the trials.
    struct Door {
        // Becomes the end of the file name, as in shilian_13, so it must be unique.
        int number;
        const char *name, *place, *hero;
    };
    for (const Door& d :
         {Door{13, "机关营", "drill", "huangzhong"}, Door{14, "擂台", "ring", "lvbu"},
          Door{15, "八卦阵", "trigrams", "zhugeliang"}, Door{16, "试炼塔", "tower", "zhaoyun"}}) {
        // d refers into a list that ends with the loop, so the lambda keeps a Door and a Hero of
        // its own.
        Door door = d;
        Hero hero = cast.at(d.hero);
        jobs.picture(
            C + "shilian_" + std::to_string(d.number), 290, 560,
            [=](Canvas& c) {
                Path card = Path().roundRect(8, 8, 274, 540, 9);
                c.shadow(card, 6, 3);
                // The clip holds place and figure inside the rounded card. The shadow comes before
                // it, or it would be cut off, and the frame, plate and name come after pop.
                c.push();
                c.clip(card);
                places::card(c, door.place, 322);
                figure(c, hero, 138, 526, 232);
                c.pop();
                frame(c, {8, 8, 274, 540}, 11, 38);
                plate(c, {35, 20, 220, 62}, Tone::Vermilion, 11);
                word(c, {.text = door.name, .size = 37}, 145, 49);
            },
            hero.line);
    }
    const char* degrees[] = {"普通", "挑战", "疯狂", "梦魇"};
    // Runs parallel to degrees: index 0 gives 普通 in green as degree_1.
    const Colour heat[] = {rgb(0x3f8a54), rgb(0x2f6fb0), rgb(0xb5401f), rgb(0x6a2a90)};
    for (int i = 0; i < 4; i++)
        jobs.picture(C + "degree_" + std::to_string(i + 1), 170, 150, [=](Canvas& c) {
            kit::rays(c, 85, 75, 74, 18, heat[i].lighter(0.4).with(0.5), uint64_t(i));
            c.push();
            // The origin moves to the seal's place before the turn, so the seal tilts about its
            // own middle. Turned first, it would swing around the canvas's corner and land
            // elsewhere.
            c.move(85, 74);
            c.turn(-5);
            kit::seal(c, 0, 0, 104, degrees[i], heat[i]);
            c.pop();
        });
    jobs.picture(C + "martialField/muren", 330, 280,
                 [](Canvas& c) { emblem(c, 165, 140, 268, [](Canvas& e) { things::dummy(e); }); });
    Hero dancer = cast.at("meinv");
    jobs.picture(
        C + "martialField/meiren", 330, 280, [=](Canvas& c) { figure(c, dancer, 160, 272, 262); }, dancer.line);
    for (bool open : {true, false})
        jobs.picture(C + (open ? "manor_flag_open" : "manor_flag_close"), 60, 140, [=](Canvas& c) {
            // The pole covers x 5 to 10 and the cloth begins at 9, so no gap opens between them.
            // The knob's x of 7.5 is the middle of the pole.
            Path pole = Path().roundRect(5, 8, 5, 130, 2);
            Path cloth =
                Path().moveTo(9, 16).lineTo(56, 16).lineTo(56, 104).lineTo(33, 120).lineTo(9, 104).close();
            c.shadow(cloth, 3, 2);
            c.fill(pole, Paint::metal(8, 138, rgb(0x9a5a2a)));
            c.fill(cloth, Paint::vertical(16, 120, rgb(0xd8432a), rgb(0x7a160c)));
            c.relief(cloth, 1.5, 0.4);
            c.stroke(cloth, palette::gold, 2.4);
            c.fill(Path().circle(7.5, 7, 5), Paint::metal(2, 12, palette::gold));
            if (!open) c.grey(1), c.brighten(0.8);
        });

    // Mines: money tree, furnace and bowl in three sizes.
    const std::function<void(Canvas&)> mines[] = {[](Canvas& e) { things::bowl(e); },
                                                  [](Canvas& e) { things::furnace(e); },
                                                  [](Canvas& e) { things::moneyTree(e); }};
    // kind counts from 1 and the array from 0, so stove_1 is the bowl, stove_2 the furnace and
    // stove_3 the money tree.
    for (int kind = 1; kind <= 3; kind++)
        for (int size = 1; size <= 3; size++)
            jobs.picture(C + "treasure/stove_" + std::to_string(kind) + "_" + std::to_string(size), 470, 420,
                         [=](Canvas& c) {
                             // The sizes come to 306, 352 and 398; the tree is 7 percent smaller,
                             // about 285 at size 1.
                             double s = (260 + size * 46.0) * (kind == 3 ? 0.93 : 1);
                             kit::rays(c, 235, 200, 208, 24, rgb(0xffb84a).with(0.2 + 0.15 * size),
                                       uint64_t(kind * 3 + size));
                             c.fill(Path().ellipse(235, 382, 150, 22), palette::black.with(0.4));
                             // The middle rises by 0.48 of the size, so the lower edge hardly
                             // moves: about 400 for 306 and 402 for 398. All sizes stand on the
                             // same shadow.
                             emblem(c, 235, 394 - s * 0.48, s, mines[kind - 1]);
                             // Three, six or nine sparkles. The remainders scatter them without a
                             // random source, x from 120 to 359 and y from 60 to 289, so a larger
                             // size keeps the smaller one's sparkles and adds more.
                             for (int i = 0; i < size * 3; i++)
                                 kit::sparkle(c, 120 + (i * 97) % 240, 60 + (i * 71) % 230, 14 + i % 3 * 5);
                         });
    // Metals, banners and ranks share one index and must keep the same order and length.
    const Colour metals[] = {rgb(0xb87a3c), rgb(0xb8c2cc), rgb(0xf0b83a)};
    const Colour banners[] = {rgb(0x2f7a54), rgb(0x2f5f9f), rgb(0xc23b2a)};
    const char* ranks[] = {"铜", "银", "金"};
    for (int i = 0; i < 3; i++)
        jobs.picture(C + "ring/btn_" + std::to_string(i + 1), 300, 330, [=](Canvas& c) {
            // An eight-sided stage with flags at its corners.
            for (int s : {-1, 1})
                emblem(c, 150 + s * 96, 128, 128,
                       [=](Canvas& e) { e.scale(-s, 1), things::flag(e, banners[i]); });
            // Gives an octagon around 150, y that reaches r sideways and 0.42 r up and down,
            // flattened as if seen at a slant.
            auto deck = [&](double y, double r) {
                return Path().polygon({{150 - r, y - r * 0.16},
                                       {150 - r * 0.45, y - r * 0.42},
                                       {150 + r * 0.45, y - r * 0.42},
                                       {150 + r, y - r * 0.16},
                                       {150 + r, y + r * 0.16},
                                       {150 + r * 0.45, y + r * 0.42},
                                       {150 - r * 0.45, y + r * 0.42},
                                       {150 - r, y + r * 0.16}});
            };
            // Three steps from the bottom up, each 20 higher and 14 narrower, so each leaves a rim
            // of the one below. The lowest reaches y 305.6, and its wall, 15 further down, still
            // fits the height of 330.
            for (int k = 0; k < 3; k++) {
                Path side = deck(246 - k * 20.0, 142 - k * 14.0);
                c.shadow(side, 4, 5);
                // The wall below the deck, of upright stones.
                Path wall = side.moved(0, 15);
                c.fill(wall, Paint::linear({10, 0}, {290, 0},
                                           {{0, metals[i].darker(0.45)},
                                            {0.35, metals[i].darker(0.25)},
                                            {1, metals[i].darker(0.75)}}));
                c.push();
                // The joints are drawn far too long and cut to the wall. The deck is painted over
                // it afterwards, leaving just the lower strip in sight.
                c.clip(wall);
                for (int x = 12; x < 300; x += 14)
                    c.stroke(Path().moveTo(x, 150).lineTo(x, 330), palette::ink.with(0.45), 1.4);
                c.pop();
                c.stroke(wall, rgb(0x2a1408), 2);
                c.fill(side, Paint::linear({10, 0}, {290, 0},
                                           {{0, metals[i].lighter(0.4)},
                                            {0.4, metals[i]},
                                            {0.7, metals[i].darker(0.35)},
                                            {1, metals[i].lighter(0.1)}}));
                c.stroke(side, rgb(0x2a1408), 2);
                c.stroke(deck(246 - k * 20.0, 136 - k * 14.0), metals[i].lighter(0.6).with(0.7), 1.3);
            }
            c.fill(deck(204, 88), Paint::radial({150, 198}, 90, {{0, rgb(0xc8442c)}, {1, rgb(0x6a160d)}}));
            c.stroke(deck(204, 88), rgb(0x2a1408), 5);
            // Gold 3 wide over dark 5 wide leaves a dark edge of 1 on both sides. The range 166 to
            // 242 spans the octagon's height, 204 give or take 37.
            c.stroke(deck(204, 88), Paint::metal(166, 242, palette::gold), 3);
            c.stroke(deck(204, 78), palette::gold.with(0.6), 1.3);
            for (int s : {-1, 1}) // lanterns on the near corners
                emblem(c, 150 + s * 66, 278, 56, [](Canvas& e) { things::lantern(e, rgb(0xd8432a)); });
            c.text(ranks[i], 150, 203,
                   {.size = 54, .fill = palette::brightGold, .rim = rgb(0x3a0c08), .rimWidth = 5});
        });
});
} // namespace
