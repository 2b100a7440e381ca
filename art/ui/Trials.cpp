#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Trials of every kind: tower, eight trigrams, drill yards, rings, mines and manors.
namespace {
const std::string C = "image/common/";
const Colour Red = rgb(0xc23b2a);

// A storey of the tower: walls, pillars and a broad roof between it and the next. Its upper and lower edges are
// alike, so that storeys stand on each other without a seam.
void storey(Canvas& c, bool ground) {
    double w = c.width(), h = c.height();
    c.fill(c.whole(), Paint::vertical(0, h, rgb(0x2c3a5c), rgb(0x2c3a5c)));
    Random random{ground ? 3u : 7u};
    for (int i = 0; i < 60; i++)
        c.fill(Path().circle(random.range(0, w), random.range(0, h), random.range(0.6, 1.7)),
               rgb(0xffeccc).with(random.range(0.2, 0.8)));
    for (int i = 0; i < 7; i++)
        kit::cloud(c, random.range(0, w), random.range(60, h - 50), random.range(150, 300),
                   rgb(0x9fb0d0).with(0.3), uint64_t(i));
    if (ground)
        kit::ridge(c, h - 30, 220, rgb(0x44506f), 5),
            kit::mist(c, {0, h - 220, w, 150}, rgb(0xd0c8d0).with(0.7), 6);
    double left = 330, right = w - 330, eaves = 96;
    Path wall = Path().rect(left, 0, right - left, h);
    c.fill(wall, Paint::wood(100, 40));
    c.fill(wall, Paint::linear({left, 0}, {right, 0},
                               {{0, rgb(0x120605).with(0.75)},
                                {0.5, rgb(0x5a2a14).with(0.15)},
                                {1, rgb(0x120605).with(0.75)}}));
    for (int i = 0; i < 5; i++) {
        double x = left + (right - left) * (i + 0.5) / 5;
        Path window = Path().rect(x - 52, 210, 104, 232);
        c.glow(window, rgb(0xff9a3c).with(0.4), 16, 1);
        c.fill(window, Paint::vertical(210, 442, rgb(0xffe0a0), rgb(0xe08a34)));
        for (int k = 1; k < 4; k++)
            c.stroke(Path().moveTo(x - 52 + k * 26, 210).lineTo(x - 52 + k * 26, 442), rgb(0x4a1a10), 4);
        for (int k = 1; k < 8; k++)
            c.stroke(Path().moveTo(x - 52, 210 + k * 29).lineTo(x + 52, 210 + k * 29), rgb(0x4a1a10), 3);
        c.stroke(window, rgb(0x32100a), 8);
    }
    for (int i = 0; i <= 5; i++) {
        double x = left + (right - left) * i / 5;
        c.fill(Path().rect(x - 16, 0, 32, h),
               Paint::linear({x - 16, 0}, {x + 16, 0},
                             {{0, rgb(0x5a160d)}, {0.35, rgb(0xc8442c)}, {1, rgb(0x3a0c08)}}));
    }
    Path rail = Path().rect(left - 34, 470, right - left + 68, 20);
    c.fill(rail, Paint::metal(470, 490, rgb(0xb5301f)));
    for (double x = left - 24; x < right + 30; x += 31)
        c.fill(Path().rect(x, 488, 9, 44),
               Paint::linear({x, 0}, {x + 9, 0}, {{0, rgb(0xc8442c)}, {1, rgb(0x5a160d)}}));
    c.fill(Path().rect(left - 34, 530, right - left + 68, 14), Paint::metal(530, 544, rgb(0x8a5a34)));
    c.shadow(Path().rect(left - 60, eaves, right - left + 120, 60), 20, 18);
    kit::roof(c, w / 2, eaves + 60, right - left + 330, 132);
    for (double x : {left - 60, right + 60})
        emblem(c, x, eaves + 92, 70, [](Canvas& e) { things::lantern(e, Red); });
    if (ground) {
        Path terrace =
            Path().polygon({{left - 110, h - 30}, {right + 110, h - 30}, {right + 190, h}, {left - 190, h}});
        c.fill(terrace, Paint::vertical(h - 30, h, rgb(0xb8a890), rgb(0x6a5c50)));
    }
}

void element(Canvas& c, const std::string& sign, Colour colour, bool open) {
    double w = c.width(), h = c.height(), r = std::min(w, h) * 0.36;
    Path stone;
    std::vector<Point> corners;
    Random random{sign};
    for (int i = 0; i < 9; i++) {
        double a = i * 0.698 + 0.2;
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
    if (!open) c.grey(0.85), c.brighten(0.8);
}

const Family trials(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);

    jobs.picture(C + "bagua/bg.jpg", 1424, 852, [](Canvas& c) {
        c.fill(c.whole(),
               Paint::radial({712, 426}, 860, {{0, rgb(0x7a5a3a)}, {0.5, rgb(0x3a2a30)}, {1, rgb(0x100c18)}}));
        c.push();
        c.move(712, 440);
        c.scale(1, 0.66);
        c.fill(Path().circle(0, 0, 560),
               Paint::radial({0, 0}, 560, {{0, rgb(0xd8b070)}, {0.7, rgb(0x9a7448)}, {1, rgb(0x5a4030)}}));
        for (double r : {555.0, 430.0, 240.0})
            c.stroke(Path().circle(0, 0, r), rgb(0x3a2418), 9),
                c.stroke(Path().circle(0, 0, r), palette::gold, 4);
        const int lines[8] = {7, 6, 5, 4, 0, 1, 2, 3};
        for (int i = 0; i < 8; i++)
            for (int k = 0; k < 3; k++) {
                Path line = lines[i] >> k & 1
                                ? Path().rect(-88, -536 + k * 33.0, 176, 20)
                                : Path().rect(-88, -536 + k * 33.0, 74, 20).rect(14, -536 + k * 33.0, 74, 20);
                c.fill(line.turned(i * 45.0), rgb(0x32180f).with(0.9));
            }
        emblem(c, 0, 0, 470, [](Canvas& e) { things::taiji(e); });
        c.pop();
        kit::mist(c, {0, 640, 1424, 200}, rgb(0xc8b8d8).with(0.35), 4);
        c.innerShadow(c.whole(), 120, 0, palette::black.with(0.85));
        c.grain(0.05);
    });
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
            std::string sign = e.sign;
            Colour colour = e.colour;
            jobs.picture(C + "bagua/" + e.name + (open ? "" : "1"), e.w, e.h,
                         [=](Canvas& c) { element(c, sign, colour, open); });
        }

    jobs.picture(C + "tower/bg_1", 1424, 568, [](Canvas& c) { storey(c, true); });
    jobs.picture(C + "tower/bg_2", 1424, 568, [](Canvas& c) { storey(c, false); });
    auto box = [&](const char* name, int w, int h, Colour wood, Colour metal, bool open) {
        jobs.picture(C + "tower/" + name, w, h, [=](Canvas& c) {
            if (open) kit::rays(c, w / 2.0, h * 0.42, w * 0.5, 18, rgb(0xffc84a).with(0.8));
            emblem(c, w / 2.0, h / 2.0, h * 0.98, [=](Canvas& e) { things::chest(e, wood, metal, open); });
        });
    };
    box("box_common", 90, 80, rgb(0x8a4a24), rgb(0xa8763c), false),
        box("box_coin", 90, 80, rgb(0x5a6a7a), rgb(0xdfe6ec), false),
        box("box_15", 90, 80, rgb(0xa8321f), palette::gold, false),
        box("box_2", 120, 100, rgb(0xa8321f), palette::gold, true);
    jobs.picture(C + "tower/stage_info_bg", 430, 600, [](Canvas& c) {
        Path sheet = Path().rect(10, 8, 430, 584);
        c.shadow(sheet, 6, 0, palette::black.with(0.85));
        litSilk(c, sheet);
        frame(c, {8, 6, 440, 588}, 13, 0);
        fitting(c, 8, 6, 44, 1, 1), fitting(c, 8, 594, 44, 1, -1);
    });

    // Cards that lead to the trials.
    struct Door {
        int number;
        const char* name;
        Colour colour;
        std::function<void(Canvas&)> sign;
        const char* hero;
    };
    for (const Door& d :
         {Door{13, "机关营", rgb(0x8a5a2a), [](Canvas& e) { things::dummy(e); }, "huangzhong"},
          Door{14, "擂台", rgb(0xa83a24), [](Canvas& e) { things::arena(e, rgb(0xa89a88)); }, "lvbu"},
          Door{15, "八卦阵", rgb(0x3a5a8a), [](Canvas& e) { things::trigrams(e); }, "zhugeliang"},
          Door{16, "试炼塔", rgb(0x4a3a78), [](Canvas& e) { things::tower(e, rgb(0x34404a)); }, "zhaoyun"}}) {
        Door door = d;
        Hero hero = cast.at(d.hero);
        jobs.picture(
            C + "shilian_" + std::to_string(d.number), 290, 560,
            [=](Canvas& c) {
                Path card = Path().roundRect(8, 8, 274, 540, 9);
                c.shadow(card, 6, 3);
                c.fill(card, Paint::vertical(8, 548, door.colour.lighter(0.3).mix(rgb(0xf0b060), 0.35),
                                             door.colour.darker(0.72)));
                c.push();
                c.clip(card);
                kit::rays(c, 145, 210, 300, 24, rgb(0xffe0a0).with(0.28), uint64_t(door.number));
                emblem(c, 145, 210, 220, door.sign);
                kit::ridge(c, 470, 130, door.colour.darker(0.6), uint64_t(door.number));
                kit::mist(c, {0, 330, 290, 100}, rgb(0xffe8c0).with(0.6), 5);
                figure(c, hero, 138, 526, 232);
                c.pop();
                frame(c, {8, 8, 274, 540}, 11, 38);
                plate(c, {35, 20, 220, 62}, Tone::Vermilion, 11);
                word(c, {.text = door.name, .size = 37}, 145, 49);
            },
            hero.line);
    }
    const char* degrees[] = {"普通", "挑战", "疯狂", "梦魇"};
    const Colour heat[] = {rgb(0x3f8a54), rgb(0x2f6fb0), rgb(0xb5401f), rgb(0x6a2a90)};
    for (int i = 0; i < 4; i++)
        jobs.picture(C + "degree_" + std::to_string(i + 1), 170, 150, [=](Canvas& c) {
            kit::rays(c, 85, 75, 74, 18, heat[i].lighter(0.4).with(0.5), uint64_t(i));
            c.push();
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
    for (int kind = 1; kind <= 3; kind++)
        for (int size = 1; size <= 3; size++)
            jobs.picture(C + "treasure/stove_" + std::to_string(kind) + "_" + std::to_string(size), 470, 420,
                         [=](Canvas& c) {
                             double s = (260 + size * 46.0) * (kind == 3 ? 0.93 : 1);
                             kit::rays(c, 235, 200, 208, 24, rgb(0xffb84a).with(0.2 + 0.15 * size),
                                       uint64_t(kind * 3 + size));
                             c.fill(Path().ellipse(235, 382, 150, 22), palette::black.with(0.4));
                             emblem(c, 235, 394 - s * 0.48, s, mines[kind - 1]);
                             for (int i = 0; i < size * 3; i++)
                                 kit::sparkle(c, 120 + (i * 97) % 240, 60 + (i * 71) % 230, 14 + i % 3 * 5);
                         });
    const Colour metals[] = {rgb(0xb87a3c), rgb(0xb8c2cc), rgb(0xf0b83a)};
    const char* ranks[] = {"铜", "银", "金"};
    for (int i = 0; i < 3; i++)
        jobs.picture(C + "ring/btn_" + std::to_string(i + 1), 300, 330, [=](Canvas& c) {
            // An eight-sided stage with flags at its corners.
            for (int s : {-1, 1})
                emblem(c, 150 + s * 96, 128, 128,
                       [=](Canvas& e) { e.scale(-s, 1), things::flag(e, metals[i].darker(0.25)); });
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
            for (int k = 0; k < 3; k++) {
                Path side = deck(246 - k * 20.0, 142 - k * 14.0);
                c.shadow(side, 4, 5);
                c.fill(side.moved(0, 14), metals[i].darker(0.7));
                c.fill(side, Paint::linear({10, 0}, {290, 0},
                                           {{0, metals[i].lighter(0.4)},
                                            {0.4, metals[i]},
                                            {0.7, metals[i].darker(0.35)},
                                            {1, metals[i].lighter(0.1)}}));
                c.stroke(side, rgb(0x2a1408), 2);
            }
            c.fill(deck(204, 88), Paint::radial({150, 198}, 90, {{0, rgb(0xc8442c)}, {1, rgb(0x6a160d)}}));
            c.text(ranks[i], 150, 203,
                   {.size = 54, .fill = palette::brightGold, .rim = rgb(0x3a0c08), .rimWidth = 5});
        });
});
} // namespace
