#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Heroes' screens: lineup, recruiting, gems.
namespace {
const std::string C = "image/common/", H = C + "hero/", R = C + "recruit/", B = C + "bw/";

void footplate(Canvas& c, double x, double y, double w, double h, Colour colour) {
    Path side = Path().ellipse(x, y + h * 0.12, w / 2, h / 2), top = Path().ellipse(x, y, w / 2, h / 2);
    c.shadow(side, 4, 3, palette::black.with(0.7));
    c.fill(side, colour.darker(0.6));
    c.fill(top,
           Paint::radial({x, y}, w / 2, {{0, colour.lighter(0.25)}, {0.7, colour}, {1, colour.darker(0.35)}}));
    c.stroke(top, palette::gold, 1.6);
    c.stroke(Path().ellipse(x, y, w * 0.36, h * 0.36), palette::gold.with(0.6), 1.2);
}

void veilWord(Canvas& c, const std::string& text, Colour colour) {
    c.fill(Path().roundRect(3, 3, 113, 113, 8), palette::black.with(0.6));
    c.text(text, 59.5, 59,
           {.size = text.size() > 9 ? 25.0 : 30.0, .fill = colour, .rim = rgb(0x120605), .rimWidth = 4});
}

const Family heroes(__FILE__, [](Jobs& jobs) {
    Cast cast = readCast(jobs);

    jobs.picture(H + "hero_stand_front", 100, 44,
                 [](Canvas& c) { footplate(c, 50, 19, 92, 32, rgb(0x8a3220)); });
    jobs.picture(H + "hero_stand_rear", 100, 44,
                 [](Canvas& c) { footplate(c, 50, 19, 92, 32, rgb(0x2c4a6f)); });
    jobs.picture(H + "hero_stand_ring", 100, 60,
                 [](Canvas& c) { footplate(c, 50, 28, 94, 42, rgb(0x5a3a70)); });
    jobs.picture(H + "hero_stand_ring_2", 100, 150, [](Canvas& c) {
        footplate(c, 50, 130, 90, 30, rgb(0x5a3a70));
        Path cloak = Path()
                         .moveTo(50, 14)
                         .curveTo(66, 14, 70, 34, 66, 46)
                         .curveTo(84, 62, 84, 108, 88, 130)
                         .curveTo(66, 138, 34, 138, 12, 130)
                         .curveTo(16, 108, 16, 62, 34, 46)
                         .curveTo(30, 34, 34, 14, 50, 14)
                         .close();
        c.fill(cloak, Paint::vertical(14, 136, rgb(0x4a3a60), rgb(0x140c1c)));
        c.relief(cloak, 2, 0.4);
        c.text("?", 50, 78, {.size = 56, .fill = palette::gold, .rimWidth = 4});
    });
    jobs.picture(H + "hero_chose", 130, 60, [](Canvas& c) {
        c.move(65, 30);
        c.scale(1, 0.44);
        c.fill(Path().circle(0, 0, 64), Paint::radial({0, 0}, 64,
                                                      {{0, rgb(0xfff0b0).with(0.75)},
                                                       {0.5, rgb(0xffb03a).with(0.5)},
                                                       {0.8, rgb(0xff8a1c).with(0.35)},
                                                       {1, rgb(0xff8a1c).with(0)}}));
        c.stroke(Path().circle(0, 0, 46), rgb(0xfff2b8), 4);
    });
    jobs.picture(H + "fight_wheel", 420, 420, [](Canvas& c) {
        c.fill(Path().circle(210, 210, 208),
               Paint::radial({210, 210}, 208,
                             {{0, rgb(0x6a2a1a)}, {0.85, rgb(0x2a0f0a)}, {1, rgb(0x2a0f0a).with(0)}}));
        c.push();
        c.clip(Path().circle(210, 210, 196));
        emblem(c, 210, 210, 400, [](Canvas& e) { things::trigrams(e); });
        c.pop();
        for (double r : {196.0, 110.0}) kit::goldLine(c, Path().circle(210, 210, r), 3);
        c.fade(0.64);
    });
    jobs.picture(H + "title", 200, 50, [](Canvas& c) { word(c, {.text = "布阵", .size = 40}, 100, 25); });
    for (const char* card : {"hero_npc_bg", "hero_npc_bg_2"})
        jobs.picture(H + card, 410, 440, [](Canvas& c) {
            Path box = Path().roundRect(8, 8, 394, 422, 9);
            c.shadow(box, 5, 2);
            litSilk(c, Path().roundRect(20, 20, 370, 398, 4));
            kit::rays(c, 205, 210, 190, 24, rgb(0xffb84a).with(0.22), 6);
            kit::ridge(c, 412, 90, rgb(0x3a1a14), 5);
            frame(c, {8, 8, 394, 422}, 13, 42);
        });
    jobs.picture(H + "hero_npc_bg_3", 413, 300, [](Canvas& c) {
        // Ten sockets on an arch; measured from the lower left corner.
        const Point sockets[] = {{60, 228}, {70, 194}, {83, 154}, {106, 126}, {132, 102}};
        Path arch = Path().spline({{52, 250},
                                   {60, 228},
                                   {70, 194},
                                   {83, 154},
                                   {106, 126},
                                   {132, 102},
                                   {206, 76},
                                   {281, 102},
                                   {307, 126},
                                   {330, 154},
                                   {343, 194},
                                   {353, 228},
                                   {361, 250}});
        Path up = arch.moved(0, -300).scaled(1, -1);
        c.stroke(up, rgb(0x2a0d08).with(0.8), 30);
        c.stroke(up, Paint::vertical(40, 230, rgb(0x7a2a1a).with(0.9), rgb(0x3a120c).with(0.9)), 25);
        kit::goldLine(c, up, 1.6);
        for (auto& p : sockets)
            for (double x : {p.x, 413 - p.x}) {
                double y = 300 - p.y;
                c.fill(Path().circle(x, y, 14), rgb(0x140806));
                kit::goldLine(c, Path().circle(x, y, 13), 1.8);
                c.fill(Path().star(x, y + 0.5, 9, 4), rgb(0x5a3a20));
            }
    });
    jobs.picture(H + "desc_star", 300, 46,
                 [](Canvas& c) { word(c, {.text = "集齐十星升一星", .size = 31}, 150, 23); });
    const char* kingdoms[] = {"魏", "蜀", "吴", "群"};
    for (int i = 0; i < 4; i++) {
        std::string kingdom = kingdoms[i];
        Colour colour = palette::kingdom(i + 1);
        jobs.picture(H + "camp_bg_" + std::to_string(i + 1), 300, 46, [=](Canvas& c) {
            c.fill(Path().rect(0, 3, 300, 40),
                   Paint::linear(
                       {0, 0}, {300, 0},
                       {{0, colour.darker(0.25)}, {0.6, colour.darker(0.4).with(0.8)}, {1, colour.with(0)}}));
            c.stroke(Path().moveTo(0, 3).lineTo(300, 3).moveTo(0, 43).lineTo(300, 43),
                     Paint::linear({0, 0}, {300, 0}, {{0, palette::gold}, {1, palette::gold.with(0)}}), 1.6);
            kit::seal(c, 24, 23, 31, kingdom, colour.darker(0.1));
        });
        jobs.picture(R + "camp_bg_" + std::to_string(i + 1) + ".jpg", 1424, 852,
                     [=](Canvas& c) { places::kingdomHall(c, i + 1); });
    }
    jobs.picture(R + "recruit_bg.jpg", 1424, 852, places::tavern);
    jobs.picture(R + "camp_bg_5", 1424, 852, [](Canvas& c) { c.fill(c.whole(), rgb(0x0c0403).with(0.72)); });

    const Colour lime = rgb(0xc8ff8a), pale = rgb(0xd8cfc0), rose = rgb(0xff9a80);
    struct Veil {
        const char *name, *text;
        Colour colour;
    };
    for (const Veil& v :
         {Veil{"shenbing_shade_merge", "可合成", lime}, Veil{"shenbing_shade_none", "未拥有", pale},
          Veil{"gem_shade_equip", "可装备", lime}, Veil{"gem_shade_none", "未拥有", pale},
          Veil{"gem_shade_made_1", "可合成", lime}, Veil{"gem_shade_made_2", "精华不足", rose}}) {
        std::string text = v.text;
        Colour colour = v.colour;
        jobs.picture(H + v.name, 119, 119, [=](Canvas& c) { veilWord(c, text, colour); });
    }
    jobs.picture(H + "fabao_lock", 119, 119, [](Canvas& c) {
        c.fill(Path().roundRect(4, 4, 111, 111, 8), rgb(0x241410));
        c.innerShadow(Path().roundRect(4, 4, 111, 111, 8), 8, 2);
        kit::goldLine(c, Path().roundRect(5, 5, 109, 109, 8), 2);
        emblem(c, 59.5, 59, 72, [](Canvas& e) { things::padlock(e, rgb(0x98a4ae)); });
    });
    jobs.picture(H + "fabao_show_bg", 119, 119, [](Canvas& c) {
        Path disc = Path().circle(59.5, 59.5, 54);
        c.fill(disc, Paint::radial({59, 50}, 60, {{0, rgb(0x7a3a22)}, {1, rgb(0x1c0a07)}}));
        kit::goldLine(c, disc, 4);
    });

    // Recruiting
    struct Kind {
        const char *name, *words, *hero;
        Colour colour;
    };
    for (const Kind& k :
         {Kind{"common", "良将", "squire", rgb(0x2f6f8a)}, Kind{"high", "名将", "noblelady", rgb(0x8a3a90)},
          Kind{"mystery", "热点", "masked", rgb(0xc0501c)}}) {
        std::string words = k.words;
        Colour colour = k.colour;
        Hero hero = cast.at(k.hero);
        jobs.picture(
            R + k.name + "_sel", 170, 130,
            [=](Canvas& c) {
                Path card = Path().roundRect(4, 4, 162, 120, 10);
                c.shadow(card, 3, 2);
                c.fill(card, Paint::vertical(4, 124, colour.lighter(0.15), colour.darker(0.65)));
                c.push();
                c.clip(card);
                kit::rays(c, 85, 56, 100, 18, colour.lighter(0.6).with(0.35));
                body::drawBust(c, hero, 86, 68, 0.82);
                c.fill(Path().rect(0, 92, 170, 40), rgb(0x140605).with(0.75));
                c.pop();
                kit::goldLine(c, card, 2.4);
                word(c, {.text = words, .size = 29}, 85, 106);
            },
            hero.line);
        jobs.picture(R + k.name + "_name", 240, 60,
                     [=](Canvas& c) { word(c, {.text = words + "招募", .size = 46}, 120, 30); });
    }
    for (auto& [name, text, colour] : {std::tuple{"a_star_hero", "武将", rgb(0xc8331f)},
                                       std::tuple{"2_star_hero", "二星武将", rgb(0x2f6fb0)},
                                       std::tuple{"3_star_hero", "三星武将", rgb(0x8a3ab0)},
                                       std::tuple{"hero_yuanshen", "元神", rgb(0x2f8a7a)}}) {
        std::string label = text;
        Colour k = colour;
        jobs.picture(R + name, 120, 60, [=](Canvas& c) {
            Path tag = Path().polygon({{4, 6}, {116, 6}, {106, 29}, {116, 52}, {4, 52}});
            c.shadow(tag, 2, 2);
            c.fill(tag, Paint::vertical(6, 52, k.lighter(0.2), k.darker(0.45)));
            kit::goldLine(c, tag, 1.8);
            c.text(label, 56, 28.5,
                   {.size = label.size() > 6 ? 23.0 : 28.0, .fill = rgb(0xfff0c4), .rimWidth = 3});
        });
    }
    jobs.picture(R + "get_hero_title", 420, 90,
                 [](Canvas& c) { word(c, {.text = "获得武将", .size = 78}, 210, 45); });
    jobs.picture(R + "get_prop_title", 420, 90,
                 [](Canvas& c) { word(c, {.text = "获得物品", .size = 78}, 210, 45); });
    jobs.picture(R + "juanzhou", 380, 440, [](Canvas& c) {
        Path sheet = Path().rect(34, 28, 312, 384);
        c.shadow(sheet, 8, 4);
        kit::paperPanel(c, sheet, 400, 20);
        c.stroke(Path().rect(48, 42, 284, 356), rgb(0xa8402c).with(0.6), 2);
        c.push();
        c.clip(sheet);
        kit::ridge(c, 396, 70, rgb(0x8a7a60).with(0.5), 5);
        c.pop();
        for (double y : {20.0, 420.0}) {
            Path rod = Path().roundRect(14, y - 14, 352, 28, 13);
            c.shadow(rod, 4, 3);
            c.fill(rod, Paint::metal(y - 14, y + 14, rgb(0x9a3a22)));
            for (double x : {2.0, 352.0}) {
                Path knob = Path().roundRect(x, y - 10, 26, 20, 7);
                c.fill(knob, Paint::metal(y - 10, y + 10, palette::gold));
                c.stroke(knob, rgb(0x3a1c0a), 1.4);
            }
        }
    });
    jobs.picture(R + "light", 260, 260,
                 [](Canvas& c) { kit::rays(c, 130, 130, 129, 24, rgb(0xffc04a).with(0.85), 9); });

    for (int times : {2, 3, 4, 5, 10})
        jobs.picture(C + "exchange/bj_" + std::to_string(times), 190, 80, [=](Canvas& c) {
            word(c,
                 {.text = "暴击 x" + std::to_string(times),
                  .size = times == 10 ? 41.0 : 45.0,
                  .top = rgb(0xffe07a),
                  .bottom = rgb(0xf04a1c),
                  .rim = rgb(0x3a0804),
                  .glow = rgb(0xff7a1c).with(0.6)},
                 95, 40);
        });

    // Gems
    const char* sages[] = {"daoshi", "zuoci", "yuji", "zhugeliang", "zhenji"};
    for (int i = 0; i < 5; i++) {
        Hero hero = cast.at(sages[i]);
        jobs.picture(
            B + "gem_npc" + (i ? "_" + std::to_string(i + 1) : ""), 260, 360,
            [=](Canvas& c) {
                for (int k = 0; k <= i; k++)
                    kit::rays(c, 130, 160, 120 + k * 2.0, 14 + k * 4,
                              palette::quality(std::min(5, i + 1)).lighter(0.35).with(0.2 + 0.05 * i),
                              uint64_t(k));
                c.push();
                c.move(126, 318);
                c.scale(1.72, 1.72);
                body::draw(c, hero, stance(hero));
                c.pop();
                kit::cloud(c, 130, 340, 230, rgb(0xf4e6c8), uint64_t(i));
                kit::cloud(c, 70, 350, 120, rgb(0xfff6e0), uint64_t(i + 3));
            },
            hero.line);
    }
    for (bool coins : {true, false})
        jobs.picture(B + (coins ? "desc_coin" : "desc_ingot"), 300, 110, [=](Canvas& c) {
            plate(c, {4, 8, 292, 96}, coins ? Tone::Jade : Tone::Vermilion, 14);
            emblem(c, 52, 54, 62,
                   [=](Canvas& e) { coins ? things::coin(e, rgb(0xe0a040)) : things::diamond(e); });
            word(c, {.text = coins ? "铜币寻仙" : "钻石寻仙", .size = 43}, 182, 53);
        });
    jobs.picture(B + "btn_tip_normal", 200, 40, [](Canvas& c) {
        Path box = Path().roundRect(5, 5, 29, 29, 5);
        c.fill(box, rgb(0x1c0a07));
        kit::goldLine(c, box, 2);
        c.text("不再提示", 116, 20, {.size = 27, .fill = rgb(0xffeec4), .rimWidth = 3});
    });
    for (bool star : {true, false}) {
        Hero hero = cast.at(star ? "zhugeliang" : "zuoci");
        jobs.picture(
            B + (star ? "enter_star" : "enter_gem"), 400, 420,
            [=](Canvas& c) {
                Path card = Path().roundRect(8, 8, 384, 400, 12);
                c.shadow(card, 6, 3);
                c.push();
                c.clip(card);
                places::card(c, star ? "stars" : "treasure", 300);
                kit::rays(c, 276, 122, 170, 26, (star ? rgb(0x6fa0ff) : rgb(0xd080ff)).with(0.4), 5);
                emblem(c, 276, 122, 116, [=](Canvas& e) {
                    if (star)
                        things::star(e, rgb(0xf5bc3e));
                    else
                        things::crystal(e, rgb(0xc070f0));
                });
                figure(c, hero, 138, 326, 236);
                c.pop();
                frame(c, {8, 8, 384, 400}, 12, 40);
                plate(c, {90, 338, 220, 62}, Tone::Vermilion, 11);
                word(c, {.text = star ? "占星台" : "宝物阁", .size = 38}, 200, 367);
            },
            hero.line);
    }
});
} // namespace
