#include "art/ui/Look.h"

#include <algorithm>

using namespace look;

// Progress bars: a fill and the bed that it lies on, 2 pixels larger on every side. Their right edges lie on
// each other, so the fill keeps clear of the rim there.
namespace {
const std::string C = "image/common/", F = C + "fight/";
const Colour Green = rgb(0x5cc040), Red = rgb(0xe03a24), Gold = rgb(0xf2b436), Blue = rgb(0x3f9fe8),
             Amber = rgb(0xf0902a);

void filling(Canvas& c, Colour colour, bool upright = false) {
    double w = c.width(), h = c.height(), r = std::min(w, h) / 2;
    Path bar = Path().roundRect(0, 0, w, h, r);
    Point end = upright ? Point{w, 0} : Point{0, h};
    c.fill(bar, Paint::linear({0, 0}, end,
                              {{0, colour.lighter(0.35)},
                               {0.28, colour.lighter(0.55)},
                               {0.42, colour},
                               {1, colour.darker(0.45)}}));
    c.stroke(Path().roundRect(0.5, 0.5, w - 1, h - 1, r), colour.darker(0.6).with(0.8), 1);
}

void bed(Canvas& c, double line = 0.85) {
    double w = c.width(), h = c.height(), r = std::min(w, h) / 2;
    Path bar = Path().roundRect(0.8, 0.8, w - 1.6, h - 1.6, r);
    c.fill(bar, rgb(0x140806).with(0.92));
    c.innerShadow(bar, 3, 1, palette::black);
    c.stroke(bar, palette::gold.mix(palette::darkGold, 0.35).with(line), 1.4);
}

void ticks(Canvas& c) {
    for (int i : {1, 2})
        c.stroke(Path().moveTo(c.width() * i / 3.0, 1).lineTo(c.width() * i / 3.0, c.height() - 1.0),
                 palette::brightGold, 1.6);
}

const Family bars(__FILE__, [](Jobs& jobs) {
    auto fill = [&](const std::string& path, int w, int h, Colour colour, int rim = 2) {
        jobs.picture(path, w + rim, h, [=](Canvas& c) {
            Canvas bar(w, h);
            filling(bar, colour, h > w * 2);
            c.draw(bar, 0, 0);
        });
    };
    auto ground = [&](const std::string& path, int w, int h) {
        jobs.picture(path, w, h, [](Canvas& c) { bed(c); });
    };

    fill(C + "bar_6", 90, 10, Green), fill(C + "bar_7", 90, 10, Red), fill(C + "bar_8", 90, 10, Gold);
    ground(C + "bar_bg_5", 94, 14), ground(C + "bar_bg_6", 94, 14);
    fill(C + "bar_11", 50, 7, Green), fill(C + "bar_12", 120, 12, Blue);
    ground(C + "bar_bg_11", 54, 11);
    jobs.picture(C + "bar_bg_12", 124, 16, [](Canvas& c) { bed(c), ticks(c); });
    jobs.picture(C + "bar_13", 8, 8, [](Canvas& c) {
        c.fill(Path().circle(4, 4, 3.8), Paint::radial({3, 3}, 5, {{0, rgb(0xffffd0)}, {1, rgb(0x8ae02a)}}));
    });
    jobs.picture(C + "bar_bg_13", 10, 10, [](Canvas& c) {
        c.fill(Path().circle(5, 5, 4.6), rgb(0x140806));
        c.stroke(Path().circle(5, 5, 4.2), rgb(0x9a7040), 1);
    });
    fill(C + "bar_10", 300, 20, Amber), fill(C + "bar_20", 300, 20, rgb(0xb05ae0)),
        fill(C + "bar_14", 288, 18, Gold);
    ground(C + "bar_bg_10", 304, 24), ground(C + "bar_bg_20", 304, 24), ground(C + "bar_bg_14", 292, 22);
    fill(C + "hero/max_hp", 200, 16, Red, 0), fill(C + "hero/attack", 200, 16, rgb(0xf07a24), 0),
        fill(C + "hero/hurt_dr", 200, 16, rgb(0xf0c830), 0), fill(C + "hero/mag_att", 200, 16, Blue, 0),
        fill(C + "hero/mag_def", 200, 16, rgb(0x9a5ae0), 0);
    ground(C + "hero/bag_bg", 200, 16);
    fill(C + "gang/bar_1", 330, 22, Amber), fill(C + "gang/bar_2", 420, 24, Red);
    ground(C + "gang/bar_bg_1", 334, 26), ground(C + "gang/bar_bg_2", 424, 28);
    jobs.picture(C + "login/upbar_bg", 440, 20, [](Canvas& c) { bed(c); });
    jobs.picture(C + "login/upbar", 440, 20, [](Canvas& c) {
        // The fill has the size of its bed, so it keeps clear of the rim.
        Canvas f(434, 14);
        filling(f, Amber);
        c.draw(f, 3, 3);
    });

    fill(F + "fight_hp", 14, 100, Green), fill(F + "fight_hp2", 14, 100, rgb(0xf2cf36)),
        fill(F + "fight_hp3", 14, 100, rgb(0xf08a2a)), fill(F + "fight_hp4", 14, 100, Red);
    ground(F + "fight_hpbg", 18, 104);
    fill(F + "fight_mp", 120, 14, Blue);
    jobs.picture(F + "fight_mpbg", 124, 18, [](Canvas& c) { bed(c), ticks(c); });
    fill(F + "fight_boss_bar", 480, 24, Red, 7);
    jobs.picture(F + "fight_boss_hpb", 500, 40, [](Canvas& c) {
        Path edge = Path().notched(1, 1, 498, 37, 8);
        kit::woodPanel(c, edge);
        kit::goldLine(c, edge, 1.8);
        // The fill ends 7 pixels short of the right end.
        Path hollow = Path().roundRect(11, 6, 484, 28, 13);
        c.fill(hollow, rgb(0x140806));
        c.innerShadow(hollow, 4, 2, palette::black);
    });
    jobs.picture(F + "fight_hp_bg", 21, 12, [](Canvas& c) {
        Path bar = Path().roundRect(0.5, 0.5, 20, 11, 4);
        c.fill(bar, rgb(0x100605).with(0.9));
        c.stroke(bar, rgb(0xc9a060).with(0.85), 1);
    });
    for (auto& [name, colour] : {std::pair{"golden", Gold}, std::pair{"green", Green}, std::pair{"red", Red}}) {
        Colour k = colour;
        jobs.picture(F + "fight_hp_" + name, 21, 12, [=](Canvas& c) {
            c.fill(Path().roundRect(2, 2, 17, 8, 3),
                   Paint::linear({0, 2}, {0, 10},
                                 {{0, k.lighter(0.3)}, {0.3, k.lighter(0.5)}, {0.5, k}, {1, k.darker(0.4)}}));
        });
    }

    for (bool flat : {false, true}) {
        int w = flat ? 30 : 10, h = flat ? 10 : 30;
        std::string end = flat ? "_h" : "";
        jobs.picture(C + "scroll_bar" + end, w, h, [=](Canvas& c) { filling(c, rgb(0xd09a48), !flat); });
        jobs.picture(C + "scroll_bar_bg" + end, w, h, [=](Canvas& c) {
            c.fill(Path().roundRect(flat ? 0 : 2, flat ? 2 : 0, w - (flat ? 0 : 4), h - (flat ? 4 : 0), 3),
                   rgb(0x100605).with(0.6));
        });
    }
    jobs.picture(C + "scroll_page_bg", 18, 18, [](Canvas& c) {
        c.fill(Path().circle(9, 9, 6), rgb(0x140806).with(0.8));
        c.stroke(Path().circle(9, 9, 6), rgb(0xa87c46), 1.4);
    });
    jobs.picture(C + "scroll_page_bar", 18, 18, [](Canvas& c) {
        c.glow(Path().circle(9, 9, 5), Amber, 4, 1);
        c.fill(Path().circle(9, 9, 5.6), Paint::radial({7, 7}, 9, {{0, rgb(0xfff6cc)}, {1, rgb(0xe09a2c)}}));
    });
    jobs.picture(C + "slider_bg", 300, 14, [](Canvas& c) { bed(c); });
    jobs.picture(C + "slider_knob", 36, 40, [](Canvas& c) {
        Path knob = Path().roundRect(4, 3, 28, 32, 8);
        c.shadow(knob, 2, 2);
        c.fill(knob, Paint::metal(2, 36, palette::gold));
        c.stroke(knob, rgb(0x3a1c0a), 1.4);
        for (double x : {13.0, 18.0, 23.0}) c.stroke(Path().moveTo(x, 12).lineTo(x, 26), rgb(0x5a3312), 1.6);
    });
});
} // namespace
