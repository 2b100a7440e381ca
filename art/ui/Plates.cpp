#include "art/emblem/Beasts.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/ui/Look.h"

#include <cmath>

using namespace look;

// Name plates, badges, cards and ornaments that hold the game's own writing.
namespace {
const std::string C = "image/common/";
const Colour Red = rgb(0xc23b2a), Cherry = rgb(0x7a2416);

// A strip that fades at both ends.
void band(Canvas& c, Colour colour) {
    double w = c.width(), h = c.height();
    c.fill(Path().rect(0, 2, w, h - 4),
           Paint::linear({0, 0}, {w, 0},
                         {{0, colour.with(0)}, {0.22, colour}, {0.78, colour}, {1, colour.with(0)}}));
    for (double y : {2.0, h - 2.0})
        c.stroke(Path().moveTo(0, y).lineTo(w, y),
                 Paint::linear({0, 0}, {w, 0},
                               {{0, palette::gold.with(0)},
                                {0.3, palette::gold},
                                {0.7, palette::gold},
                                {1, palette::gold.with(0)}}),
                 1.4);
}

// A dark plate with pointed ends.
void tag(Canvas& c, Colour colour, double line = 0.85) {
    double w = c.width(), h = c.height(), k = h * 0.3;
    Path edge = Path().polygon(
        {{2 + k, 2}, {w - 2 - k, 2}, {w - 2, h / 2 - 1}, {w - 2 - k, h - 4}, {2 + k, h - 4}, {2, h / 2 - 1}});
    c.shadow(edge, 2, 1.5, palette::black.with(0.6));
    c.fill(edge, Paint::vertical(0, h, colour.lighter(0.12), colour.darker(0.35)));
    c.relief(edge, 1.4, 0.35);
    c.stroke(edge, palette::gold.with(line), 1.4);
}

void card(Canvas& c, bool paper, double radius = 9) {
    double w = c.width(), h = c.height();
    Path edge = Path().roundRect(3, 2, w - 6, h - 7, radius),
         inner = Path().roundRect(9, 8, w - 18, h - 19, radius * 0.6);
    c.shadow(edge, 3, 2.5, palette::black.with(0.7));
    kit::woodPanel(c, edge, w, h);
    if (paper)
        kit::paperPanel(c, inner, w, h * 2);
    else
        litSilk(c, inner);
    kit::goldLine(c, edge, 1.6);
    kit::goldLine(c, inner, 1.1);
}

void header(Canvas& c, double height, Colour colour) {
    // A coloured head on a card, for its title.
    Path top = Path().rect(10, 9, c.width() - 20.0, height);
    c.fill(top, Paint::vertical(9, 9 + height, colour.lighter(0.12), colour.darker(0.3)));
    c.stroke(Path().moveTo(10, 9 + height).lineTo(c.width() - 10.0, 9 + height), palette::gold, 1.4);
}

const Family plates(__FILE__, [](Jobs& jobs) {
    auto tags = [&](const char* name, int w, int h, Colour colour) {
        jobs.picture(C + name, w, h, [=](Canvas& c) { tag(c, colour); });
    };
    const Colour dark = rgb(0x32130d);
    tags("info_bg_2", 260, 36, dark), tags("info_bg_26", 260, 36, Cherry), tags("info_bg_27", 330, 34, dark),
        tags("info_bg_28", 165, 34, dark);
    tags("info_bg_67", 300, 44, Cherry), tags("info_bg_81", 120, 32, dark), tags("info_bg_89", 320, 50, Cherry),
        tags("section_name_bg", 98, 34, dark);
    tags("info_bg_65", 150, 34, dark), tags("info_bg_88", 270, 40, dark), tags("info_bg_29", 165, 60, dark);
    jobs.picture(C + "info_bg_17", 200, 42, [](Canvas& c) {
        // The currency's icon stands at the left end, over the rim.
        Path edge = Path().roundRect(10, 5, 186, 30, 15);
        c.shadow(edge, 2, 2);
        c.fill(edge, Paint::vertical(5, 35, rgb(0x1a0a08).with(0.92), rgb(0x42190f).with(0.92)));
        c.innerShadow(edge, 4, 2, palette::black.with(0.8));
        kit::goldLine(c, edge, 1.7);
        c.fill(Path().ellipse(178, 12, 12, 2.2), palette::white.with(0.12));
    });
    jobs.picture(C + "info_bg_50", 46, 40, [](Canvas& c) {
        Path edge = Path().polygon({{23, 1.5}, {43, 11}, {43, 28}, {23, 37.5}, {3, 28}, {3, 11}});
        c.fill(edge, Paint::vertical(0, 40, rgb(0x9a3420), rgb(0x3a100a)));
        kit::goldLine(c, edge, 2);
    });

    jobs.picture(C + "info_bg_3", 1136, 530, [](Canvas& c) { frame(c, {4, 4, 1128, 522}, 18, 54); });
    jobs.picture(C + "manor_frame", 500, 290, [](Canvas& c) { frame(c, {2, 2, 496, 286}, 11, 36); });
    jobs.picture(C + "info_bg_6", 490, 282, [](Canvas& c) {
        Path bed = Path().roundRect(2, 2, 486, 276, 8);
        c.fill(bed, rgb(0x1a0a08));
        frame(c, {2, 2, 486, 276}, 9, 34);
    });
    jobs.picture(C + "info_bg_4", 480, 150, [](Canvas& c) {
        // Blue against red, parted by a blade of light.
        Path left = Path().polygon({{4, 4}, {262, 4}, {218, 146}, {4, 146}}),
             right = Path().polygon({{262, 4}, {476, 4}, {476, 146}, {218, 146}});
        c.fill(left,
               Paint::linear({0, 0}, {240, 0}, {{0, rgb(0x0e1c30).with(0.9)}, {1, rgb(0x35609a).with(0.95)}}));
        c.fill(right, Paint::linear({240, 0}, {480, 0},
                                    {{0, rgb(0xb0341c).with(0.95)}, {1, rgb(0x300a08).with(0.9)}}));
        Path blade = Path().polygon({{266, 0}, {258, 76}, {214, 150}, {222, 74}});
        c.glow(blade, rgb(0xffb040), 10, 2);
        c.fill(blade, rgb(0xfff2c4));
        kit::goldLine(c, Path().roundRect(3, 3, 474, 144, 6), 1.8);
    });

    jobs.picture(C + "info_bg_10", 200, 218, [](Canvas& c) { card(c, true); });
    jobs.picture(C + "info_bg_39", 175, 364, [](Canvas& c) {
        c.fill(Path().roundRect(5, 4, 165, 354, 9),
               Paint::vertical(0, 364, rgb(0xb0200f).with(0.2), rgb(0x5a0806).with(0.78)));
        for (int i = 0; i < 6; i++) kit::flame(c, 22 + i * 26.0, 356, 30, 44 + (i * 37) % 34, uint64_t(i));
    });
    jobs.picture(C + "info_bg_66", 205, 235, [](Canvas& c) { card(c, false), header(c, 38, Cherry); });
    jobs.picture(C + "info_bg_83", 148, 182, [](Canvas& c) { card(c, false, 7); });
    jobs.picture(C + "info_bg_116", 190, 194, [](Canvas& c) { card(c, false), header(c, 32, Cherry); });
    jobs.picture(C + "info_bg_12", 119, 119,
                 [](Canvas& c) { c.fill(Path().roundRect(3, 3, 113, 113, 8), rgb(0x2a2624).with(0.72)); });
    jobs.picture(C + "info_bg_40", 205, 250, [](Canvas& c) {
        card(c, false);
        c.fill(Path().roundRect(10, 9, 185, 230, 5), Paint::wood(700, 300));
        c.innerShadow(Path().roundRect(10, 9, 185, 230, 5), 12, 3, palette::black.with(0.8));
        c.push();
        c.clip(Path().roundRect(10, 9, 185, 230, 5));
        emblem(c, 102, 150, 150, [](Canvas& e) { things::dummy(e); });
        c.pop();
        c.fill(Path().roundRect(10, 9, 185, 230, 5), rgb(0x1c0a07).with(0.45));
    });
    jobs.picture(C + "info_bg_41", 205, 250, [](Canvas& c) {
        card(c, false);
        Path inner = Path().roundRect(10, 9, 185, 230, 5);
        c.fill(inner, Paint::vertical(0, 250, rgb(0x9a3a55), rgb(0x42121f)));
        c.push();
        c.clip(inner);
        for (int i = 0; i < 5; i++)
            c.fill(Path().brush({{30 + i * 38.0, 0}, {20 + i * 40.0, 120}, {34 + i * 38.0, 250}}, {5, 16, 7}),
                   rgb(0xffb0b8).with(0.1));
        emblem(c, 102, 178, 130, [](Canvas& e) { things::lotus(e, rgb(0xe88a9a)); });
        c.pop();
        c.fill(inner, rgb(0x2c0812).with(0.4));
        c.innerShadow(inner, 12, 3, palette::black.with(0.6));
    });
    jobs.picture(C + "info_bg_49", 424, 130, [](Canvas& c) { card(c, false); });

    jobs.picture(C + "info_bg_16", 260, 92, [](Canvas& c) {
        Path board = Path()
                         .moveTo(44, 12)
                         .lineTo(236, 12)
                         .curveTo(238, 22, 246, 28, 255, 30)
                         .lineTo(255, 60)
                         .curveTo(246, 62, 238, 68, 236, 78)
                         .lineTo(44, 78)
                         .close();
        c.shadow(board, 3, 2);
        c.fill(board, Paint::vertical(12, 78, rgb(0x6a2a1a).with(0.96), rgb(0x2a0f0a).with(0.96)));
        c.relief(board, 1.6, 0.4);
        kit::goldLine(c, board, 1.7);
        c.stroke(Path().moveTo(92, 45).lineTo(244, 45), palette::gold.with(0.35), 1);
        Path rim = Path().circle(46, 45, 42);
        c.shadow(rim, 3, 2);
        c.fill(rim, Paint::metal(3, 87, palette::gold));
        c.stroke(rim, rgb(0x2a0d08), 1.4);
        c.fill(Path().circle(46, 45, 36),
               Paint::radial({46, 38}, 40, {{0, rgb(0xa8582a)}, {1, rgb(0x2a0f0a)}}));
        c.innerShadow(Path().circle(46, 45, 36), 5, 2);
    });
    jobs.picture(C + "info_bg_37", 36, 36, [](Canvas& c) {
        Path disc = Path().circle(18, 17.5, 15);
        c.shadow(disc, 2, 1.5);
        c.fill(disc, Paint::radial({14, 12}, 22, {{0, rgb(0xd8502f)}, {1, rgb(0x5a100a)}}));
        kit::goldLine(c, disc, 2);
    });

    for (bool month : {true, false})
        jobs.picture(C + (month ? "info_bg_43" : "info_bg_44"), 200, 190, [=](Canvas& c) {
            card(c, false);
            header(c, 34, month ? rgb(0xb5301f) : rgb(0x6a3018));
            if (month) kit::rays(c, 100, 104, 84, 20, rgb(0xffb43c).with(0.5));
            c.fill(Path().rect(12, 144, 176, 34), rgb(0x120605).with(0.6));
        });

    // Sign-in days: past, still to come, today.
    struct Day {
        const char* name;
        bool paper;
        double dim;
        bool glow;
    };
    for (const Day& d : {Day{"info_bg_59", true, 0.22, false}, Day{"info_bg_60", true, 0, false},
                         Day{"info_bg_61", true, 0, true}}) {
        Day day = d;
        jobs.picture(C + d.name, 171, 191, [=](Canvas& c) {
            if (day.glow) c.glow(Path().roundRect(7, 7, 157, 174, 9), rgb(0xffa22c), 7, 2);
            card(c, day.paper);
            header(c, 32, day.glow ? rgb(0xc8331f) : rgb(0x7a4526));
            if (day.dim > 0) c.fill(Path().roundRect(3, 2, 165, 184, 9), rgb(0x1c0a07).with(day.dim));
        });
    }
    jobs.picture(C + "info_bg_58", 171, 191,
                 [](Canvas& c) { c.fill(Path().roundRect(3, 2, 165, 184, 9), rgb(0x241c18).with(0.6)); });
    jobs.picture(C + "info_bg_87", 171, 191, [](Canvas& c) {
        c.move(85, 100);
        c.fill(Path().circle(0, 0, 84), Paint::radial({0, 0}, 84,
                                                      {{0, rgb(0xffdc7a).with(0.85)},
                                                       {0.5, rgb(0xff9a2c).with(0.4)},
                                                       {1, rgb(0xff9a2c).with(0)}}));
    });

    auto strip = [&](const char* name, int w, int h, Colour colour) {
        jobs.picture(C + name, w, h, [=](Canvas& c) { band(c, colour); });
    };
    strip("info_bg_104", 760, 50, rgb(0x5a2014).with(0.9)),
        strip("info_bg_106", 750, 38, rgb(0x7a2416).with(0.9)),
        strip("info_bg_117", 320, 34, rgb(0x2a0f0a).with(0.85));
    jobs.picture(C + "info_bg_108", 745, 62, [](Canvas& c) { plate(c, {0, 0, 745, 62}, Tone::Wood, 8); });
    jobs.picture(C + "info_bg_109", 750, 40, [](Canvas& c) { band(c, rgb(0x1c0a07).with(0.85)); });

    jobs.picture(C + "info_bg_107", 140, 140, [](Canvas& c) {
        kit::rays(c, 70, 70, 68, 20, rgb(0xffb43c).with(0.6));
        c.fill(Path().circle(70, 70, 69),
               Paint::radial(
                   {70, 70}, 69,
                   {{0, rgb(0xffe08a).with(0.7)}, {0.6, rgb(0xff962a).with(0.3)}, {1, rgb(0xff962a).with(0)}}));
    });
    jobs.picture(C + "info_bg_110", 620, 400, [](Canvas& c) {
        Box b{6, 6, 608, 388};
        c.shadow(Path().roundRect(6, 6, 608, 388, 9), 5, 2, palette::black.with(0.8));
        litSilk(c, Path().roundRect(18, 18, 584, 364, 4));
        frame(c, b, 14, 44);
    });
    jobs.picture(C + "info_bg_115", 320, 240, [](Canvas& c) {
        Path box = Path().roundRect(3, 3, 314, 234, 8);
        c.fill(box, rgb(0x1a0907).with(0.7));
        c.innerShadow(box, 8, 2);
        c.stroke(box, palette::gold.with(0.6), 1.3);
    });
    jobs.picture(C + "info_bg_113", 300, 58, [](Canvas& c) {
        Path box = Path().roundRect(3, 3, 294, 50, 12);
        c.fill(box, rgb(0x1c0a07).with(0.92));
        c.innerShadow(box, 6, 2);
        kit::goldLine(c, box, 1.7);
    });
    jobs.picture(C + "info_bg_114", 150, 52, [](Canvas& c) { plate(c, {0, 1, 150, 52}, Tone::Vermilion, 8); });
    jobs.picture(C + "info_bg_d_2", 96, 96, [](Canvas& c) {
        Path edge = Path().roundRect(8, 8, 80, 80, 9);
        c.glow(edge, rgb(0xffa22c), 7, 2);
        c.fill(edge, rgb(0xffe9a8));
        c.fill(Path().roundRect(11, 11, 74, 74, 7), rgb(0x5a2414));
    });
    jobs.picture(C + "info_bg_d_4", 275, 400, [](Canvas& c) { card(c, false); });
    jobs.picture(C + "info_bg_d_5", 280, 60, [](Canvas& c) {
        Path bubble = Path()
                          .moveTo(12, 3)
                          .lineTo(268, 3)
                          .curveTo(274, 3, 277, 7, 277, 12)
                          .lineTo(277, 38)
                          .curveTo(277, 43, 274, 46, 268, 46)
                          .lineTo(152, 46)
                          .lineTo(140, 57)
                          .lineTo(128, 46)
                          .lineTo(12, 46)
                          .curveTo(6, 46, 3, 43, 3, 38)
                          .lineTo(3, 12)
                          .curveTo(3, 7, 6, 3, 12, 3)
                          .close();
        c.fill(bubble, Paint::paper(90, 90));
        c.innerShadow(bubble, 5, 0, rgb(0x8a5a2a).with(0.6));
        c.stroke(bubble, rgb(0x7a4a20), 1.8);
    });

    jobs.picture(C + "style_10", 40, 16, [](Canvas& c) { kit::cloud(c, 20, 12, 38, palette::gold, 2); });
    jobs.picture(C + "style_14", 700, 6, [](Canvas& c) {
        c.fill(Path().polygon({{0, 3}, {350, 1.6}, {700, 3}, {350, 4.4}}),
               Paint::linear(
                   {0, 0}, {700, 0},
                   {{0, palette::gold.with(0)}, {0.5, palette::brightGold}, {1, palette::gold.with(0)}}));
    });
    jobs.picture(C + "style_11", 300, 90, [](Canvas& c) {
        Path lid =
            Path().moveTo(14, 78).curveTo(24, 26, 90, 6, 150, 6).curveTo(210, 6, 276, 26, 286, 78).close();
        c.shadow(lid, 4, 3);
        c.fill(lid, Paint::vertical(6, 78, rgb(0x9a8f86), rgb(0x4a4340)));
        c.relief(lid, 3, 0.5);
        for (double x : {80.0, 150.0, 220.0})
            c.stroke(Path().circle(x, 50 - (x == 150 ? 10 : 0), 14), palette::gold.with(0.8), 3);
        c.grain(0.07);
    });
    for (int i : {18, 19})
        jobs.picture(C + "style_" + std::to_string(i), 170, 150, [=](Canvas& c) {
            std::vector<Point> stone;
            Random random{uint64_t(i)};
            for (int k = 0; k < 11; k++) {
                double a = k * 0.571;
                stone.push_back({85 + 74 * random.range(0.86, 1) * std::cos(a),
                                 80 + 62 * random.range(0.84, 1) * std::sin(a)});
            }
            Path rock = Path().polygon(stone);
            c.shadow(rock, 4, 4);
            c.fill(rock, Paint::linear({40, 20}, {130, 140},
                                       {{0, rgb(0xb8ada0)}, {0.5, rgb(0x77706a)}, {1, rgb(0x3a3532)}}));
            c.relief(rock, 4, 0.5);
            c.grain(0.08, uint64_t(i));
            c.push();
            c.move(85, 78);
            c.turn(i == 18 ? -7 : 9);
            Path paper = Path().rect(-22, -50, 44, 100);
            c.shadow(paper, 2, 2);
            c.fill(paper, rgb(0xf0d060));
            c.innerShadow(paper, 4, 0, rgb(0x9a6a1c).with(0.6));
            c.fill(Path::textDown("敕令", 30, 1.1).moved(0, -10), rgb(0xb01c10));
            kit::brush(c, {{-12, 30}, {8, 28}, {-8, 38}, {13, 42}}, 4, rgb(0xb01c10), 4);
            c.pop();
        });
    for (int parts = 2; parts <= 4; parts++)
        jobs.picture(C + "merge_" + std::to_string(parts), 280, 70, [=](Canvas& c) {
            Path lines = Path().moveTo(140, 4).lineTo(140, 32);
            double first = 140 - 250 * 0.5 + 250 * 0.5 / parts, last = 280 - first;
            lines.moveTo(first, 32).lineTo(last, 32);
            for (int i = 0; i < parts; i++) {
                double x = first + (last - first) * i / (parts - 1);
                lines.moveTo(x, 32).lineTo(x, 62);
            }
            c.stroke(lines, rgb(0x2a0d08), 7);
            c.stroke(lines, palette::gold, 3.6);
            c.stroke(lines.moved(-0.6, -0.8), palette::brightGold, 1.2);
            gem(c, 140, 32, 7, Red);
        });
});
} // namespace
