#include "art/emblem/Gems.h"
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/scenes/Places.h"
#include "art/ui/Cast.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Events, sign-in, VIP and achievements.
namespace {
const std::string C = "image/common/", A = C + "activity/";
const Colour Red = rgb(0xc23b2a);
using Sign = std::function<void(Canvas&)>;

// A wide banner: a scene on the right, its title in the middle, room for a countdown at the upper left.
void banner(Canvas& c, Colour colour, const std::string& title, const std::string& line, const Sign& sign,
            uint64_t seed) {
    double w = c.width(), h = c.height();
    Path box = Path().roundRect(4, 3, w - 8, h - 9, 9);
    c.shadow(box, 3, 2);
    c.fill(box,
           Paint::linear(
               {0, 0}, {w, 0},
               {{0, colour.darker(0.6)}, {0.55, colour}, {1, colour.lighter(0.3).mix(rgb(0xf0b050), 0.4)}}));
    c.push();
    c.clip(box);
    kit::rays(c, w * 0.84, h * 0.48, h * 1.5, 24, rgb(0xffe0a0).with(0.32), seed);
    kit::ridge(c, h, h * 0.42, colour.darker(0.55), seed);
    for (int i = 0; i < 3; i++)
        kit::cloud(c, w * (0.12 + i * 0.27), h * 0.84, 120, palette::gold.with(0.3), seed + uint64_t(i));
    emblem(c, w * 0.85, h * 0.47, h * 0.86, sign);
    c.pop();
    word(c, {.text = title, .size = 43}, w * 0.5, h * 0.4);
    c.text(line, w * 0.5, h * 0.73, {.size = 20, .fill = rgb(0xfff0cc), .rimWidth = 3});
    kit::goldLine(c, box, 2);
}

void card(Canvas& c, bool paper, Colour head) {
    double w = c.width(), h = c.height();
    Path edge = Path().roundRect(3, 2, w - 6, h - 7, 9), inner = Path().roundRect(10, 9, w - 20, h - 21, 5);
    c.shadow(edge, 3, 2);
    kit::woodPanel(c, edge, w, 200);
    if (paper)
        kit::paperPanel(c, inner, 300, h);
    else
        litSilk(c, inner);
    c.fill(Path().rect(10, 9, w - 20, 46), Paint::vertical(9, 55, head.lighter(0.12), head.darker(0.3)));
    c.stroke(Path().moveTo(10, 55).lineTo(w - 10, 55), palette::gold, 1.4);
    kit::goldLine(c, edge, 1.7);
}

void ribbon(Canvas& c, const std::string& text, Colour colour) {
    // Across the upper left corner.
    double w = c.width();
    Path band = Path().polygon({{0, w * 0.66}, {w * 0.66, 0}, {w, 0}, {0, w}});
    c.fill(band, Paint::linear({w * 0.33, w * 0.33}, {w * 0.5, w * 0.5},
                               {{0, colour.lighter(0.25)}, {1, colour.darker(0.25)}}));
    c.stroke(Path().moveTo(0, w * 0.69).lineTo(w * 0.69, 0).moveTo(0, w * 0.96).lineTo(w * 0.96, 0),
             palette::gold, 1.5);
    Path letters = Path::text(text, w * (text.size() > 8   ? 0.19
                                         : text.size() > 7 ? 0.2
                                                           : 0.23))
                       .turned(-45)
                       .moved(w * 0.415, w * 0.415);
    c.stroke(letters, colour.darker(0.7), 2.6);
    c.fill(letters, rgb(0xfff2c8));
}

const Family events(__FILE__, [](Jobs& jobs) {
    for (int i = 1; i <= 15; i++) {
        std::string level = "V" + std::to_string(i);
        jobs.picture(C + "sign/vip/" + std::to_string(i), 80, 80,
                     [=](Canvas& c) { ribbon(c, level + "双倍", rgb(0xc8331f)); });
        jobs.picture(C + "achievement/v" + std::to_string(i), 44, 30, [=](Canvas& c) {
            plate(c, {0, 0, 44, 30}, i < 6 ? Tone::Bronze : i < 11 ? Tone::Vermilion : Tone::Indigo, 5);
            c.text(level, 22, 13.5, {.size = 18, .fill = rgb(0xfff2c8), .rimWidth = 2.4});
        });
    }
    jobs.picture(C + "vip/label_vip_lv_1", 260, 100,
                 [](Canvas& c) { word(c, {.text = "VIP1", .size = 92}, 130, 50); });
    jobs.picture(C + "vip/text_recommend", 70, 70, [](Canvas& c) { ribbon(c, "推荐", rgb(0xc8331f)); });
    for (int i = 5; i <= 9; i++)
        jobs.picture(C + "vip/text_" + std::to_string(i), 70, 70,
                     [=](Canvas& c) { ribbon(c, std::to_string(i) + "折", rgb(0x2f7a54)); });
    button(jobs, C + "achievement/btn_top5", 70, 44, [](Canvas& c) {
        plate(c, {0, 0, 70, 44}, Tone::Vermilion, 6);
        c.text("前五", 35, 20.5, {.size = 22, .fill = rgb(0xfff2c8), .rimWidth = 2.6});
    });

    struct Banner {
        const char *file, *title, *line;
        int h;
        Colour colour;
        Sign sign;
    };
    const Colour lacquer = rgb(0x9a3420), ink = rgb(0x2c4a7f), moss = rgb(0x2f6a48), plum = rgb(0x6a3a80),
                 bronze = rgb(0x8a6030);
    for (const Banner& b :
         std::vector<Banner>{{"recharge_prize", "卧龙钱庄", "一次投资，步步回报", 112, lacquer,
                              [](Canvas& c) { things::moneyTree(c); }},
                             {"banner_recharge_total", "累计充值", "充值越多，好礼越多", 112, plum,
                              [](Canvas& c) { things::diamond(c); }},
                             {"banner_30_duanwu", "累计登录", "日日相伴，好礼相随", 112, moss,
                              [](Canvas& c) { stuffs::boat(c); }},
                             {"banner_7_duanwu", "集珍换礼", "多多收集，换取珍宝", 112, moss,
                              [](Canvas& c) { things::lotus(c, rgb(0xe88a9a)); }},
                             {"banner_6_duanwu", "佳节充值", "佳节同庆，充值有礼", 112, moss,
                              [](Canvas& c) { things::gift(c, Red); }},
                             {"banner_score", "年终积分", "积分换红包，全服齐开怀", 112, bronze,
                              [](Canvas& c) { things::medal(c, palette::gold, "功"); }},
                             {"christmas_desc_5", "聚宝盆", "投入钻石，加倍取回", 112, lacquer,
                              [](Canvas& c) { things::bowl(c); }},
                             {"christmas_desc_6", "节日任务", "完成任务，领取奖励", 112, ink,
                              [](Canvas& c) { things::scroll(c, Red); }},
                             {"chongji_bg_1", "冲级有礼", "等级达标，豪礼相送", 112, ink,
                              [](Canvas& c) { things::star(c, rgb(0xf5bc3e)); }},
                             {"recharge_day_bg_1", "每日充值", "每日一充，日日有礼", 112, plum,
                              [](Canvas& c) { things::chest(c, rgb(0xa8321f), palette::gold, true); }},
                             {"seven_day_bg", "七日盛典", "开服七日，天天惊喜", 130, lacquer,
                              [](Canvas& c) { things::drum(c); }}}) {
        Banner show = b;
        jobs.picture(A + b.file, 770, b.h, [=](Canvas& c) {
            banner(c, show.colour, show.title, show.line, show.sign, Random::hash(show.file) % 100);
        });
    }

    static const char* days[] = {"一", "二", "三", "四", "五", "六", "七"};
    jobs.picture(A + "7_day_award.jpg", 1424, 852, places::palaceCourt);
    Cast cast = readCast(jobs);
    Hero guest = cast.at("diaochan");
    jobs.picture(
        A + "first_recharge_bg.jpg", 860, 520,
        [=](Canvas& c) {
            Path box = c.whole();
            c.fill(box, Paint::vertical(8, 508, rgb(0xa8301c), rgb(0x3a0f0a)));
            c.push();
            c.clip(box);
            kit::rays(c, 190, 250, 560, 30, rgb(0xffc860).with(0.35), 4);
            for (int i = 0; i < 6; i++)
                kit::cloud(c, 80 + i * 150.0, 490, 190, palette::gold.with(0.35), uint64_t(i));
            figure(c, guest, 180, 480, 400);
            c.pop();
            Path bed = Path().roundRect(350, 180, 470, 210, 9);
            c.fill(bed, rgb(0x1c0a07).with(0.6));
            c.innerShadow(bed, 8, 2);
            c.stroke(bed, palette::gold.with(0.7), 1.5);
            word(c, {.text = "首充大礼", .size = 68}, 585, 88);
            c.text("任意充值，即得名将元神与厚礼", 585, 148,
                   {.size = 22, .fill = rgb(0xfff0cc), .rimWidth = 3});
            frame(c, {0, 0, 860, 520}, 16, 52);
        },
        guest.line);

    const Sign gifts[] = {[](Canvas& c) { things::pouch(c, Red); },
                          [](Canvas& c) { things::pill(c, rgb(0x3f8fe0)); },
                          [](Canvas& c) { weapons::helmet(c, 5, Red); },
                          [](Canvas& c) { things::crystal(c, rgb(0xb86af0)); },
                          [](Canvas& c) { things::diamond(c); },
                          [](Canvas& c) {
                              emblem(
                                  c, 0, 0, 110, [](Canvas& e) { weapons::sword(e, 7, Red); }, 40);
                          },
                          [](Canvas& c) { things::card(c, rgb(0x8a3ab0), "名将"); }};
    for (int i = 0; i < 7; i++) {
        jobs.picture(A + std::to_string(i + 1) + "_day", 210, 50, [=](Canvas& c) {
            word(c, {.text = std::string("第") + days[i] + "天", .size = 39}, 105, 25);
        });
        jobs.picture(A + std::to_string(i + 1) + "_day_award", 200, 180, [=](Canvas& c) {
            kit::rays(c, 100, 90, 89, 20, rgb(0xffc04a).with(0.7), uint64_t(i));
            emblem(c, 100, 90, 130, gifts[i]);
        });
    }

    jobs.picture(A + "cell_bg_2", 213, 311, [=](Canvas& c) { card(c, true, lacquer); });
    jobs.picture(A + "cell_bg_6", 213, 311, [=](Canvas& c) { card(c, true, moss); });
    jobs.picture(A + "cell_bg_7", 213, 311,
                 [](Canvas& c) { c.fill(Path().roundRect(3, 2, 207, 304, 9), rgb(0x1c120e).with(0.62)); });
    jobs.picture(A + "cell_bg_9", 130, 300, [=](Canvas& c) { card(c, false, lacquer); });
    jobs.picture(A + "cell_bg_10", 130, 300, [](Canvas& c) {
        c.fill(Path().roundRect(3, 2, 124, 293, 9), rgb(0x1c120e).with(0.62));
        c.move(65, 150);
        c.turn(-10);
        kit::seal(c, 0, 0, 78, "已领", rgb(0xb02a1a));
    });
    static const char* packets[] = {"尊享", "典藏", "发财"};
    for (int i = 1; i <= 4; i++)
        jobs.picture(A + (i == 4 ? "yead_end_bg_4" : "year_end_bg_" + std::to_string(i)), 190, 290,
                     [=](Canvas& c) {
                         if (i == 4) return card(c, true, lacquer);
                         // A red packet with its flap and seal.
                         Path packet = Path().roundRect(6, 4, 178, 278, 12);
                         c.shadow(packet, 4, 3);
                         c.fill(packet, Paint::vertical(4, 282, rgb(0xe8452c), rgb(0x9a160c)));
                         c.push();
                         c.clip(packet);
                         for (int k = 0; k < 4; k++)
                             kit::cloud(c, 50 + k % 2 * 90.0, 200 + k / 2 * 56.0, 100, palette::gold.with(0.4),
                                        uint64_t(k + i));
                         c.fill(Path()
                                    .moveTo(0, 0)
                                    .lineTo(190, 0)
                                    .lineTo(190, 60)
                                    .curveTo(140, 118, 50, 118, 0, 60)
                                    .close(),
                                Paint::vertical(0, 110, rgb(0xd0301c), rgb(0xf06040)));
                         c.stroke(Path().moveTo(0, 60).curveTo(50, 118, 140, 118, 190, 60), palette::gold, 3);
                         c.pop();
                         emblem(c, 95, 102, 62, [](Canvas& e) { things::coin(e, rgb(0xf0b83a), ""); });
                         word(c, {.text = packets[i - 1], .size = 36}, 95, 42);
                         kit::goldLine(c, packet, 2.4);
                     });
    jobs.picture(A + "award_1", 150, 130,
                 [](Canvas& c) { emblem(c, 75, 66, 122, [](Canvas& e) { things::gift(e, Red); }); });
    jobs.picture(A + "got_award", 110, 70, [](Canvas& c) {
        c.move(55, 35);
        c.turn(-9);
        Path edge = Path().roundRect(-48, -19, 96, 38, 6);
        c.fill(edge, rgb(0xfff2d8).with(0.9));
        c.stroke(edge, rgb(0xb02a1a), 3.4);
        c.fill(Path::text("已领取", 28), rgb(0xb02a1a));
    });
    jobs.picture(A + "red_bias", 110, 12, [](Canvas& c) {
        Path slash = Path().brush({{3, 9}, {50, 6}, {107, 3}}, {2, 4, 1.5});
        c.fill(slash, rgb(0xf0301c));
    });
    auto words = [&](const char* name, const char* text) {
        jobs.picture(A + name, 400, 40,
                     [text = std::string(text)](Canvas& c) { word(c, {.text = text, .size = 32}, 200, 20); });
    };
    words("label_1", "选择聚宝盆"), words("label_wlqz_desc", "投资回报");
    jobs.picture(A + "lover_day_bg_2", 400, 40, [](Canvas& c) {
        c.fill(Path().rect(0, 2, 400, 36), Paint::linear({0, 0}, {400, 0},
                                                         {{0, rgb(0x4a1020).with(0)},
                                                          {0.25, rgb(0x4a1020)},
                                                          {0.75, rgb(0x4a1020)},
                                                          {1, rgb(0x4a1020).with(0)}}));
    });
    const Colour pots[] = {rgb(0xb87a3c), rgb(0xb8c4ce), rgb(0xf0b83a)};
    const char *potNames[] = {"tong_pen", "yin_pen", "jin_pen"}, *potWords[] = {"铜盆", "银盆", "金盆"};
    for (int i = 0; i < 3; i++) {
        jobs.picture(A + potNames[i], 210, 190, [=](Canvas& c) {
            kit::rays(c, 105, 90, 94, 20, pots[i].lighter(0.4).with(0.5), uint64_t(i));
            emblem(c, 105, 98, 168, [=](Canvas& e) {
                for (int k = 0; k < 5; k++)
                    emblem(e, -24 + k * 12.0, -14 - k % 2 * 10.0, 30, [](Canvas& x) { things::diamond(x); });
                metal(e,
                      Path()
                          .moveTo(-46, -6)
                          .curveTo(-42, 30, -22, 38, 0, 38)
                          .curveTo(22, 38, 42, 30, 46, -6)
                          .curveTo(20, 4, -20, 4, -46, -6)
                          .close(),
                      pots[i]);
                e.fill(Path::text("宝", 26).moved(0, 18), pots[i].darker(0.8));
                metal(e, Path().roundRect(-20, 37, 40, 9, 3), pots[i].darker(0.15), 2);
            });
        });
        jobs.picture(A + potNames[i] + "_text", 90, 36, [=](Canvas& c) {
            word(c, {.text = potWords[i], .size = 30, .top = pots[i].lighter(0.6), .bottom = pots[i]}, 45, 18);
        });
    }
    for (int i : {1, 2})
        jobs.picture(A + "christmas_desc_" + std::to_string(i), 760, 110, [=](Canvas& c) {
            banner(
                c, i == 1 ? rgb(0x2c5a8a) : rgb(0x2f6a58), i == 1 ? "圣诞礼券" : "圣诞充值",
                i == 1 ? "瑞雪迎新，礼券换好礼" : "任意充值，即得神驹",
                [](Canvas& e) { things::lantern(e, Red); }, uint64_t(i + 20));
            Random random{uint64_t(i)};
            for (int k = 0; k < 90; k++) {
                double r = random.range(0.8, 2.6), y = random.range(6, 100), x = random.range(8, 752);
                c.fill(Path().circle(x, y, r), palette::white.with(0.8));
            }
        });
    for (int i = 1; i <= 3; i++)
        jobs.picture(A + "christmas_prize_" + std::to_string(i), 220, 230, [=](Canvas& c) {
            kit::rays(c, 110, 115, 108, 20, rgb(0xffe0a0).with(0.6), uint64_t(i));
            emblem(c, 110, 118, 172, [=](Canvas& e) { things::gift(e, palette::quality(5 - i).darker(0.15)); });
        });
    jobs.picture(A + "christmas_prizes", 700, 300, [](Canvas& c) {
        kit::rays(c, 350, 150, 149, 30, rgb(0xffc860).with(0.6), 3);
        emblem(c, 350, 146, 260, [](Canvas& e) { Gem{0, "horse", "vermilion", ""}.draw(e); });
        for (int s : {-1, 1})
            emblem(c, 350 + s * 220, 190, 150,
                   [=](Canvas& e) { things::gift(e, s > 0 ? Red : rgb(0x2f7a54)); });
    });
    for (auto& [name, text] :
         {std::pair{"balance", "收益"}, std::pair{"drop", "掉落"}, std::pair{"prize", "奖励"}})
        jobs.picture(A + "icon_double_" + name, 70, 60, [text = std::string(text)](Canvas& c) {
            Path burst = Path().star(35, 30, 33, 27, 16).scaled(1, 0.88).moved(0, 3.5);
            c.fill(burst, Paint::vertical(2, 58, rgb(0xf86a3a), rgb(0xa01c0e)));
            c.stroke(burst, palette::gold, 1.5);
            c.text("双倍\n" + text, 35, 29,
                   {.size = 19, .fill = rgb(0xfff6d0), .rim = rgb(0x5a0f08), .rimWidth = 3});
        });
});
} // namespace
