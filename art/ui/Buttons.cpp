#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <algorithm>

using namespace look;

namespace {
const std::string C = "image/common/";

// The plate lies on a foot, so that its middle is where a button's words are.
void plateButton(Jobs& jobs, const char* name, int w, int h, Tone tone, const char* states = "ns",
                 double foot = 7) {
    button(
        jobs, C + name, w, h,
        [=](Canvas& c) {
            Path side = Path().notched(2, foot + 1, w - 4, h - foot - 4, h * 0.16);
            c.shadow(side, 2.5, 2, palette::black.with(0.65));
            c.fill(side, Paint::vertical(h - 2 * foot, h, rgb(0x8a5a24), rgb(0x3a1c0c)));
            plate(c, {0, 0, double(w), h - foot}, tone, h * 0.16);
        },
        states);
}

// A round lacquer button with a sign.
void knob(Canvas& c, Tone tone, const std::function<void(Canvas&)>& sign) {
    double w = c.width(), r = w / 2 - 3;
    Path rim = Path().circle(w / 2, w / 2 - 1, r), face = Path().circle(w / 2, w / 2 - 1, r * 0.84);
    c.shadow(rim, 2, 2);
    c.fill(rim, Paint::metal(0, w, palette::gold));
    c.stroke(rim, rgb(0x2a0d08), 1.4);
    Colour colour = tone == Tone::Vermilion ? rgb(0xb32a18)
                    : tone == Tone::Jade    ? rgb(0x33704e)
                                            : rgb(0x4a1a12);
    c.fill(face, Paint::radial({w * 0.4, w * 0.3}, w * 0.7,
                               {{0, colour.lighter(0.35)}, {0.5, colour}, {1, colour.darker(0.5)}}));
    c.innerShadow(face, w * 0.05, 1, palette::black.with(0.6));
    emblem(c, w / 2, w / 2 - 1, w * 0.8, sign);
    c.push();
    c.clip(face);
    c.fill(Path().ellipse(w / 2, w * 0.2, r * 0.72, r * 0.38), palette::white.with(0.14));
    c.pop();
}

// A lacquer disc lit from within: icons on it stand out from any landscape.
void lampDisc(Canvas& c, double x, double y, double r) {
    Path rim = Path().circle(x, y, r), face = Path().circle(x, y, r * 0.9);
    c.shadow(rim, r * 0.12, r * 0.08, palette::black.with(0.8));
    c.fill(rim, Paint::metal(y - r, y + r, palette::gold));
    c.stroke(rim, rgb(0x2a0d08), 1.2);
    c.fill(face,
           Paint::radial({x, y - r * 0.1}, r, {{0, rgb(0xd8823a)}, {0.5, rgb(0x8a3420)}, {1, rgb(0x3a100b)}}));
    c.innerShadow(face, r * 0.14, 1, palette::black.with(0.6));
}

Colour cream() {
    return rgb(0xfff0c4);
}

void bold(Canvas& c, const Path& path) {
    c.stroke(path, rgb(0x2a0d08), 7);
    c.fill(path, Paint::vertical(-34, 34, cream(), rgb(0xe8ac48)));
}

// Tabs: the chosen one is lit paper, the others dark wood.
void tab(Jobs& jobs, const char* name, int w, int h, bool upright) {
    for (bool chosen : {false, true}) {
        jobs.picture(C + name + (chosen ? "_selected" : "_normal"), w, h, [=](Canvas& c) {
            Path shape;
            double W = w, H = h;
            if (upright)
                shape = Path()
                            .moveTo(W + 4, 3)
                            .lineTo(14, 3)
                            .curveTo(8, 3, 3, 8, 3, 14)
                            .lineTo(3, H - 16)
                            .curveTo(3, H - 9, 8, H - 5, 14, H - 5)
                            .lineTo(W + 4, H - 5)
                            .close();
            else
                shape = Path()
                            .moveTo(3, H + 4)
                            .lineTo(3, 14)
                            .curveTo(3, 7, 8, 3, 15, 3)
                            .lineTo(W - 15, 3)
                            .curveTo(W - 8, 3, W - 3, 7, W - 3, 14)
                            .lineTo(W - 3, H + 4)
                            .close();
            c.shadow(shape, 2.5, 1.5, palette::black.with(0.7));
            if (chosen) {
                c.fill(shape, Paint::vertical(0, H, rgb(0xfff3d0), rgb(0xdcb670)));
                c.innerShadow(shape, 4, 0, rgb(0x9a5a20).with(0.6));
            } else {
                c.fill(shape, Paint::wood(W * 3, 60));
                c.fill(shape, Paint::vertical(0, H, Colour{0.1, 0, 0, 0.15}, Colour{0.05, 0, 0, 0.55}));
                c.relief(shape, 1.5, 0.4);
            }
            kit::goldLine(c, shape, 1.7);
        });
    }
}

const Family buttons(__FILE__, [](Jobs& jobs) {
    plateButton(jobs, "btn_1", 138, 56, Tone::Lacquer, "nsd");
    plateButton(jobs, "btn_2", 168, 64, Tone::Vermilion, "nsd");
    plateButton(jobs, "btn_13", 200, 90, Tone::Gold, "nsd");

    for (bool chosen : {false, true})
        jobs.picture(C + "btn_14" + (chosen ? "_selected" : "_normal"), 143, 64, [=](Canvas& c) {
            plate(c, {0, 0, 143, 64}, chosen ? Tone::Paper : Tone::Wood, 8);
        });
    plateButton(jobs, "btn_18", 365, 92, Tone::Wood, "ns", 0);
    plateButton(jobs, "btn_21", 150, 92, Tone::Lacquer, "n");
    jobs.picture(C + "btn_21_selected", 150, 92, [](Canvas& c) {
        Path rim = Path().notched(5, 4, 140, 78, 14);
        c.glow(rim, rgb(0xffd45a), 5, 2);
        plate(c, {3, 3, 144, 82}, Tone::Vermilion, 14);
        c.stroke(rim, Paint::metal(4, 82, palette::brightGold), 4);
    });
    tab(jobs, "btn_page_h", 142, 56, false);
    tab(jobs, "btn_page_h_2", 95, 52, false);
    tab(jobs, "btn_page", 62, 101, true);

    auto round = [&](const char* name, int size, Tone tone, std::function<void(Canvas&)> sign,
                     const char* states = "ns") {
        button(
            jobs, C + name, size, size, [=](Canvas& c) { knob(c, tone, sign); }, states, true);
    };
    round("btn_15", 54, Tone::Lacquer, [](Canvas& c) { bold(c, Path::text("?", 76)); });
    round(
        "btn_add_3", 44, Tone::Jade,
        [](Canvas& c) { bold(c, Path().rect(-7, -29, 14, 22).rect(-29, -7, 58, 14).rect(-7, 7, 14, 22)); },
        "n");
    round(
        "btn_minus", 44, Tone::Vermilion, [](Canvas& c) { bold(c, Path().rect(-28, -7, 56, 14)); }, "n");
    round("btn_pause", 64, Tone::Lacquer,
          [](Canvas& c) { bold(c, Path().roundRect(-22, -26, 16, 52, 3).roundRect(6, -26, 16, 52, 3)); });
    jobs.picture(C + "btn_close", 62, 62, [](Canvas& c) {
        knob(c, Tone::Vermilion, [](Canvas& s) {
            bold(s, Path().polygon({{-28, -19},
                                    {-19, -28},
                                    {0, -9},
                                    {19, -28},
                                    {28, -19},
                                    {9, 0},
                                    {28, 19},
                                    {19, 28},
                                    {0, 9},
                                    {-19, 28},
                                    {-28, 19},
                                    {-9, 0}}));
        });
    });

    button(
        jobs, C + "btn_return", 92, 72,
        [](Canvas& c) {
            plate(c, {2, 3, 88, 66}, Tone::Lacquer, 10);
            // An arrow that turns back.
            Path arrow = Path()
                             .moveTo(24, 33)
                             .lineTo(43, 17)
                             .lineTo(43, 27)
                             .curveTo(62, 26, 70, 36, 66, 52)
                             .curveTo(61, 43, 54, 40, 43, 40)
                             .lineTo(43, 49)
                             .close();
            c.stroke(arrow, rgb(0x2a0d08), 4.5);
            c.fill(arrow, Paint::vertical(16, 52, cream(), rgb(0xe0a040)));
        },
        "ns", true);
    button(
        jobs, C + "btn_prev", 56, 84,
        [](Canvas& c) {
            Path arrow = Path().polygon({{8, 41}, {42, 6}, {50, 14}, {32, 41}, {50, 68}, {42, 76}});
            c.glow(arrow, rgb(0xff9a3c).with(0.4), 6, 1);
            c.stroke(arrow, rgb(0x2a0d08), 6);
            c.fill(arrow, Paint::metal(4, 78, palette::gold));
            c.relief(arrow, 1.5, 0.4);
        },
        "n");

    for (bool on : {false, true}) {
        jobs.picture(C + "btn_20_" + (on ? "checked" : "unchecked"), 36, 36, [=](Canvas& c) {
            Path box = Path().roundRect(4, 4, 28, 28, 5);
            c.fill(box, rgb(0x1c0a07));
            c.innerShadow(box, 4, 2, palette::black);
            kit::goldLine(c, box, 2);
            if (!on) return;
            Path tick = Path().brush({{9, 17}, {15, 26}, {31, 5}}, {4, 7, 2});
            c.stroke(tick, rgb(0x10240c), 3);
            c.fill(tick, rgb(0x7fd05a));
        });
    }

    // Large pictures that are buttons themselves.
    for (bool lit : {true, false})
        jobs.picture(C + (lit ? "btn_16_normal" : "btn_17_normal"), 62, 56, [=](Canvas& c) {
            if (lit) kit::rays(c, 31, 27, 30, 14, rgb(0xffc84a).with(0.9));
            emblem(c, 31, 28, 48, [](Canvas& e) { things::chest(e, rgb(0x9a4a22), palette::gold); });
            if (lit) kit::sparkle(c, 46, 14, 10);
        });
    button(
        jobs, C + "btn_upgrade_star", 120, 110,
        [](Canvas& c) {
            c.glow(Path().circle(60, 48, 34), rgb(0xffb43c).with(0.7), 12, 1.4);
            emblem(c, 60, 48, 92, [](Canvas& e) { things::star(e, rgb(0xf5bc3e)); });
            word(c, {.text = "升星", .size = 31}, 60, 88);
        },
        "n");
    button(
        jobs, C + "btn_continue", 146, 146,
        [](Canvas& c) {
            knob(c, Tone::Vermilion, [](Canvas& s) {
                for (int side : {-1, 1})
                    emblem(
                        s, 0, 1, 84, [=](Canvas& e) { weapons::sword(e, 2, rgb(0xc23b2a)); }, side * 42.0);
            });
        },
        "ns", true);
    button(
        jobs, C + "btn_again", 146, 146,
        [](Canvas& c) {
            knob(c, Tone::Jade, [](Canvas& s) {
                Path bow =
                    Path().brush({{21, -19}, {0, -28}, {-22, -18}, {-28, 3}, {-16, 24}, {6, 27}, {24, 14}},
                                 {15, 13, 13, 13, 13, 12, 5});
                Path head = Path().polygon({{8, -38}, {34, -17}, {9, -3}});
                s.stroke(bow, rgb(0x2a0d08), 7), s.stroke(head, rgb(0x2a0d08), 7);
                s.fill(bow, Paint::vertical(-34, 34, cream(), rgb(0xe8ac48)));
                s.fill(head, Paint::vertical(-34, 34, cream(), rgb(0xe8ac48)));
            });
        },
        "ns", true);
    auto medallion = [&](const std::string& name, std::function<void(Canvas&)> sign) {
        button(
            jobs, C + name, 110, 110,
            [=](Canvas& c) { knob(c, Tone::Lacquer, [&](Canvas& s) { emblem(s, 0, 0, 66, sign); }); }, "ns",
            true);
    };
    medallion("btn_exit", [](Canvas& c) { things::door(c); });
    medallion("btn_sound_on", [](Canvas& c) { things::drum(c); });
    medallion("btn_sound_off", [](Canvas& c) { things::drum(c, true); });
    medallion("btn_chat_black", [](Canvas& c) { things::padlock(c, rgb(0xb9c0c6)); });
    medallion("btn_feedback", [](Canvas& c) { things::feather(c, rgb(0xf2e6c8)); });
    medallion("btn_gift_code", [](Canvas& c) { things::gift(c, rgb(0xc23b2a)); });
    for (int speed : {1, 2})
        button(
            jobs, C + "btn_fight_" + std::to_string(speed), 80, 80,
            [=](Canvas& c) {
                knob(c, speed == 1 ? Tone::Lacquer : Tone::Vermilion,
                     [=](Canvas& s) { bold(s, Path::text("x" + std::to_string(speed), 58)); });
            },
            "ns", true);
    button(
        jobs, C + "btn_qiyu", 87, 86,
        [](Canvas& c) { emblem(c, 43.5, 43, 82, [](Canvas& e) { things::bottle(e); }); }, "ns", true);
    for (auto& [name, text, colour] :
         {std::tuple{"btn_invite", "邀请", rgb(0x2f7a54)}, std::tuple{"btn_garrison", "派驻", rgb(0xb5301f)}}) {
        std::string label = text;
        Colour cloth = colour;
        button(
            jobs, C + name, 96, 96,
            [=](Canvas& c) {
                emblem(c, 48, 40, 78, [=](Canvas& e) { things::flag(e, cloth); });
                word(c, {.text = label, .size = 27}, 48, 80);
            },
            "n");
    }

    // The home screen's icons: an emblem over its name.
    auto icon = [&](const std::string& path, int w, int h, const std::string& text, double size,
                    std::function<void(Canvas&)> sign, const char* states, double letters = 23) {
        button(
            jobs, path, w, h,
            [=](Canvas& c) {
                lampDisc(c, w / 2.0, h * 0.43, std::min(w, h) * 0.41);
                emblem(c, w / 2.0, h * 0.41, size, sign);
                word(c, {.text = text, .size = letters, .glow = palette::black.with(0.7)}, w / 2.0,
                     h - letters * 0.62);
            },
            states, true);
    };
    const Colour red = rgb(0xc23b2a);
    icon(
        C + "btn_signin", 90, 90, "签到", 58, [](Canvas& c) { things::scroll(c, rgb(0x2f6fb0)); }, "n");
    icon(
        C + "btn_encyclo", 90, 90, "百科", 56, [](Canvas& c) { things::book(c, rgb(0x2f5f9f)); }, "n");
    icon(
        C + "btn_recharge", 90, 90, "充值", 60, [](Canvas& c) { things::diamond(c); }, "n");
    icon(
        C + "btn_activity", 90, 90, "活动", 58, [=](Canvas& c) { things::lantern(c, red); }, "n");
    icon(
        C + "btn_7_login", 90, 90, "七日", 56, [=](Canvas& c) { things::gift(c, red); }, "n");
    icon(
        C + "btn_server", 90, 90, "开服", 58, [=](Canvas& c) { things::drum(c); }, "n");
    icon(
        C + "btn_first_recharge", 90, 90, "首充", 58,
        [](Canvas& c) { things::chest(c, rgb(0xb5301f), palette::gold, true); }, "n");
    jobs.picture(C + "vip/icon_vip_1", 90, 90, [](Canvas& c) {
        lampDisc(c, 45, 38.7, 36.9);
        emblem(c, 45, 37, 62, [](Canvas& e) { things::crown(e); });
        word(c, {.text = "VIP1", .size = 24, .glow = palette::black.with(0.7)}, 45, 75);
    });
    icon(
        C + "btn_bag", 86, 86, "背包", 56, [](Canvas& c) { things::pouch(c, rgb(0x2f8a86)); }, "ns");
    icon(
        C + "btn_everyday", 86, 86, "日常", 56, [](Canvas& c) { things::tablet(c, palette::gold); }, "ns");
    icon(
        C + "btn_task", 86, 86, "任务", 56, [](Canvas& c) { things::scroll(c, rgb(0x2f7a54)); }, "ns");
    icon(
        C + "btn_achieve", 86, 86, "成就", 56, [](Canvas& c) { things::medal(c, palette::gold, "功"); }, "ns");
    icon(
        C + "btn_hero", 150, 130, "武将", 90, [=](Canvas& c) { weapons::helmet(c, 4, red); }, "ns", 34);
    icon(
        C + "btn_fight", 160, 150, "出征", 104,
        [=](Canvas& c) {
            emblem(
                c, 0, 0, 112, [=](Canvas& e) { weapons::sword(e, 5, red); }, 44);
            emblem(
                c, 0, 0, 112, [=](Canvas& e) { weapons::halberd(e, 2, red); }, -44);
        },
        "ns", 38);
    button(jobs, C + "btn_7", 46, 130, [](Canvas& c) {
        Path tongue = Path()
                          .moveTo(-6, 4)
                          .lineTo(28, 4)
                          .curveTo(38, 6, 43, 16, 43, 26)
                          .lineTo(43, 104)
                          .curveTo(43, 114, 38, 124, 28, 126)
                          .lineTo(-6, 126)
                          .close();
        c.shadow(tongue, 3, 1);
        kit::woodPanel(c, tongue, 300, 40);
        kit::goldLine(c, tongue, 1.8);
        c.fill(Path::textDown("聊天", 27, 1.15).moved(20, 65),
               Paint::vertical(30, 100, cream(), rgb(0xe8ac48)));
    });
});
} // namespace
