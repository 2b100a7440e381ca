#include "art/puppets/Weapon.h"

#include <cmath>
#include <map>
#include <stdexcept>

namespace weapon {
namespace {
using Line = std::vector<Point>;
constexpr Colour Steel = rgb(0xcdd6dc);

void shaft(Pen& p, double top, double bottom, Colour colour, double width = 3) {
    Path rod = Path().roundRect(-width / 2, top, width, bottom - top, 1);
    p.fill(rod,
           Paint::linear({-width / 2, 0}, {width / 2, 0},
                         {{0, colour.darker(0.3)}, {0.4, colour.lighter(0.35)}, {1, colour.darker(0.35)}}));
    p.line(rod, 0.9);
    for (double y = top + 18; y < bottom - 6; y += 22)
        p.fill(Path().rect(-width / 2, y, width, 2.2), dye("gold"));
}

void tassel(Pen& p, double y, Colour colour) {
    p.hide(
        Path().spline({{-2, y}, {2, y}, {6, y + 11}, {2, y + 9}, {0, y + 13}, {-3, y + 9}, {-6, y + 11}}, true),
        colour, 0.9);
}

void hilt(Pen& p, Colour colour, bool ring = false) {
    p.metal(Path().roundRect(-1.6, -3, 3.2, 10, 1), dye("umber"), 0.8);
    p.metal(Path().spline({{-6, -5}, {0, -7}, {6, -5}, {4, -2.5}, {-4, -2.5}}, true), dye("gold"), 0.8);
    if (ring)
        p.line(Path().circle(0, 9.5, 2.6), 1.2, dye("gold"));
    else
        p.metal(Path().circle(0, 8, 2.2), dye("gold"), 0.7);
    p.stroke({{0, 9}, {-3, 14}, {-2, 20}}, 2.4, colour);
}

void fanRibs(Pen& p, Colour leaf, Colour rim) {
    Path fan = Path().spline(
        {{0, -2}, {-17, -15}, {-19, -27}, {-9, -36}, {3, -38}, {14, -33}, {20, -23}, {15, -13}}, true);
    p.hide(fan, leaf, 1.1);
    for (int i = -3; i <= 3; i++)
        p.line(Path().moveTo(0, -2).lineTo(i * 5.5, -34 + std::abs(i) * 3.2), 0.7, rim.darker(0.3));
    p.rosette(0, -24, 6);
    p.line(fan, 1);
}

void feathers(Pen& p, Colour feather, Colour tip) {
    for (int i = -3; i <= 3; i++) {
        double angle = i * 15, size = 1 - std::abs(i) * 0.05;
        Path plume =
            Path()
                .spline({{-1, -8}, {-5, -24}, {-3.4, -38}, {0, -43}, {3.4, -38}, {5, -24}, {1, -8}}, true)
                .scaled(size, size)
                .turned(angle);
        p.hide(plume, feather, 0.9);
        p.fill(Path().spline({{-3, -36}, {0, -42}, {3, -36}, {0, -31}}, true).scaled(size, size).turned(angle),
               tip);
        p.line(Path().moveTo(0, -9).lineTo(0, -36).scaled(size, size).turned(angle), 0.6, tip.with(0.7));
    }
    p.metal(Path().spline({{-5, -8}, {0, -16}, {5, -8}, {2, -3}, {-2, -3}}, true), dye("jade"), 0.9);
    p.metal(Path().roundRect(-1.5, -5, 3, 14, 1.4), dye("gold"), 0.8);
}

void straightSword(Pen& p, const Hero& h, bool fire) {
    Path blade = Path().polygon({{-2.7, -6}, {-2.5, -46}, {0, -53}, {2.5, -46}, {2.7, -6}});
    if (fire) {
        for (int i = 0; i < 6; i++) {
            double y = -12 - i * 7.5, s = i % 2 ? -1 : 1;
            p.fill(Path().spline({{0, y + 4}, {s * 7, y}, {s * 8, y - 11}, {s * 3, y - 6}, {0, y - 8}}, true),
                   dye("orange").with(0.95));
            p.fill(Path().spline({{0, y + 3}, {s * 4, y}, {s * 5, y - 6}, {0, y - 5}}, true), Lamp);
        }
    }
    p.metal(blade, fire ? dye("orange") : Steel, 1);
    p.line(Path().moveTo(0, -8).lineTo(0, -46), 0.6);
    hilt(p, h.dress.main == "vermilion" ? dye("indigo") : dye("vermilion"));
}

void sword(Pen& p, const Hero& h) {
    straightSword(p, h, false);
}

void flamesword(Pen& p, const Hero& h) {
    straightSword(p, h, true);
}

void broadsword(Pen& p, const Hero&) {
    p.metal(Path().spline({{-2.5, -5}, {-3, -34}, {-7, -54}, {3, -50}, {9, -36}, {7, -16}, {3, -5}}, true),
            Steel, 1.1);
    for (int i = 0; i < 4; i++) p.line(Path().circle(-3.2 - i * 0.5, -17 - i * 8, 2), 1, dye("gold"));
    hilt(p, dye("vermilion"), true);
}

void sabre(Pen& p, const Hero&) {
    p.metal(Path().moveTo(-2, -5).curveTo(-3, -25, -4, -38, -9, -52).curveTo(4, -44, 6.5, -22, 3, -5).close(),
            Steel, 1.1);
    p.line(Path().moveTo(0, -8).curveTo(0, -24, -1, -36, -5, -46), 0.6);
    hilt(p, dye("vermilion"), true);
}

void sickle(Pen& p, const Hero&) {
    shaft(p, -26, 14, dye("umber"), 2.6);
    p.metal(Path().moveTo(-2, -25).curveTo(6, -44, 24, -42, 32, -24).curveTo(22, -34, 10, -34, 3, -21).close(),
            dye("ghost"), 1.1);
}

void glaive(Pen& p, const Hero&) {
    shaft(p, -62, 60, dye("umber").lighter(0.1), 3.2);
    p.metal(Path()
                .moveTo(-3, -60)
                .curveTo(-6, -76, -5, -92, 5, -108)
                .curveTo(6, -98, 17, -92, 16, -76)
                .curveTo(15, -67, 9, -62, 3, -59)
                .close(),
            Steel, 1.2);
    p.metal(Path().polygon({{-4, -76}, {-13, -84}, {-5, -83}}), Steel, 0.9);
    p.fill(Path().brush({{0, -63}, {5, -76}, {3, -90}, {6, -100}}, {3, 4.5, 3.5, 0.6}),
           dye("jade").mix(dye("gold"), 0.15)); // the dragon on the blade
    p.cut(Path().circle(3.5, -80, 1.3));
    p.metal(Path().spline({{-5, -60}, {0, -66}, {6, -60}, {0, -55}}, true), dye("gold"), 0.9);
    tassel(p, -56, dye("vermilion"));
    p.metal(Path().polygon({{-2, 59}, {2, 59}, {0, 67}}), Steel, 0.8);
}

void moonSpear(Pen& p, bool small) {
    double top = small ? -30 : -72, s = small ? 0.8 : 1;
    shaft(p, top, small ? 16 : 60, small ? dye("umber") : dye("crimson"), 3);
    p.metal(
        Path().spline({{-2.6, 0}, {-4, -12}, {0, -30}, {4, -12}, {2.6, 0}}, true).scaled(s, s).moved(0, top),
        Steel, 1);
    for (int side : {1, -1}) {
        if (small && side < 0) continue;
        Path moon = Path()
                        .moveTo(side * 5, 6)
                        .curveTo(side * 14, 8, side * 21, 4, side * 17, -16)
                        .curveTo(side * 13, -4, side * 9, -2, side * 5, -3)
                        .close();
        p.metal(moon.scaled(s, s).moved(0, top + 2), Steel, 1);
        p.line(Path().moveTo(side * 1.5, 2).lineTo(side * 6, 2).scaled(s, s).moved(0, top + 2), 2, dye("gold"));
    }
    if (!small) tassel(p, top + 9, dye("vermilion"));
}

void halberd(Pen& p, const Hero&) {
    moonSpear(p, false);
}

void halberdlet(Pen& p, const Hero&) {
    moonSpear(p, true);
}

void tasselledSpear(Pen& p, const Hero& h, bool small) {
    double top = small ? -44 : -74;
    shaft(p, top, small ? 26 : 58, h.dress.main == "snow" ? dye("silver") : dye("umber").lighter(0.12), 2.8);
    p.metal(Path().spline({{-2, 0}, {-4.6, -9}, {0, -27}, {4.6, -9}, {2, 0}}, true).moved(0, top + 1), Steel,
            1);
    p.line(Path().moveTo(0, top - 2).lineTo(0, top - 20), 0.6);
    tassel(p, top + 1, dye("vermilion"));
}

void spear(Pen& p, const Hero& h) {
    tasselledSpear(p, h, false);
}

void shortspear(Pen& p, const Hero& h) {
    tasselledSpear(p, h, true);
}

void snakespear(Pen& p, const Hero&) {
    shaft(p, -70, 60, dye("black").lighter(0.1), 3.2);
    p.metal(Path()
                .moveTo(-3, -70)
                .curveTo(-10, -80, 5, -84, -3, -94)
                .curveTo(-8, -101, 0, -104, -2, -114)
                .curveTo(8, -104, 2, -100, 6, -92)
                .curveTo(14, -82, 0, -80, 3, -70)
                .close(),
            Steel, 1.1);
    p.metal(Path().spline({{-5, -70}, {0, -75}, {5, -70}, {0, -65}}, true), dye("gold"), 0.9);
    tassel(p, -66, dye("vermilion"));
}

void axe(Pen& p, const Hero&) {
    shaft(p, -58, 58, dye("umber").lighter(0.1), 3.6);
    p.metal(Path()
                .moveTo(1, -66)
                .curveTo(12, -68, 20, -76, 26, -82)
                .curveTo(32, -66, 31, -48, 23, -36)
                .curveTo(18, -44, 10, -48, 1, -48)
                .close(),
            Steel, 1.2);
    p.waves(Path().polygon({{4, -64}, {16, -68}, {17, -46}, {4, -50}}), 5);
    p.metal(Path().polygon({{-2, -64}, {-14, -70}, {-14, -46}, {-2, -50}}), dye("iron"), 1);
    tassel(p, -46, dye("vermilion"));
}

void hammer(Pen& p, const Hero&) {
    shaft(p, -30, 14, dye("umber").lighter(0.1), 3.6);
    Path ball =
        Path().spline({{-14, -34}, {-12, -47}, {0, -53}, {12, -47}, {14, -34}, {10, -24}, {-10, -24}}, true);
    p.metal(ball, dye("bronze"), 1.3);
    for (int i = -1; i <= 1; i++)
        p.line(Path().moveTo(i * 4, -25).curveTo(i * 8, -33, i * 8, -44, i * 4, -52), 0.9);
    p.line(Path().moveTo(-13, -38).curveTo(-4, -34, 4, -34, 13, -38), 1.2, dye("gold"));
}

void club(Pen& p, const Hero&) {
    p.hide(
        Path().spline(
            {{-2.5, 12}, {-4, -14}, {-11, -40}, {-9, -56}, {0, -61}, {10, -55}, {11, -40}, {4, -14}, {2.5, 12}},
            true),
        dye("brown"), 1.3);
    for (auto q : Line{{-10, -32}, {10, -32}, {-12, -45}, {12, -45}, {-7, -58}, {7, -58}})
        p.metal(Path().polygon({{q.x * 0.7, q.y - 3}, {q.x * 1.55, q.y}, {q.x * 0.7, q.y + 3}}), dye("white"),
                0.9);
}

// An iron rod of many joints.
void whip(Pen& p, const Hero&) {
    for (int i = 0; i < 8; i++)
        p.metal(Path().roundRect(-2.8 + i * 0.14, -12 - i * 5.4, 5.6 - i * 0.28, 5, 1.2),
                i % 2 ? dye("gold") : dye("iron"), 0.8);
    p.metal(Path().polygon({{-1.8, -50}, {1.8, -50}, {0, -58}}), dye("iron"), 0.8);
    hilt(p, dye("vermilion"));
}

void bentBow(Pen& p, const Hero& h, double drawn) {
    double tip = -10 - 5 * drawn, reach = 34 - 4 * drawn;
    Path wood = Path().brush({{tip, -reach},
                              {-3 - 3 * drawn, 3 - reach},
                              {4 - drawn, -16},
                              {1.5, 0},
                              {4 - drawn, 16},
                              {-3 - 3 * drawn, reach - 3},
                              {tip, reach}},
                             {1.4, 3.4, 4.4, 4.4, 4.4, 3.4, 1.4});
    p.fill(wood, dye(h.lady() ? "vermilion" : "brown"));
    p.line(wood, 0.9);
    p.line(Path().moveTo(tip, -reach).lineTo(stringAt(drawn), 0).lineTo(tip, reach), 0.8, Lamp);
    for (double y : {-15.0, 15.0}) p.fill(Path().roundRect(1 - drawn, y - 2, 5, 4, 1), dye("gold"));
}

void bow(Pen& p, const Hero& h) {
    bentBow(p, h, 0);
}

void staff(Pen& p, const Hero&) {
    p.fill(Path().brush({{1, 56}, {-2, 20}, {1, -20}, {-2, -56}, {8, -70}, {14, -60}, {7, -54}},
                        {3, 3.5, 3.5, 4, 4.5, 4, 2}),
           dye("brown"));
    p.line(Path().brush({{1, 56}, {-2, 20}, {1, -20}, {-2, -56}, {8, -70}, {14, -60}, {7, -54}},
                        {3, 3.5, 3.5, 4, 4.5, 4, 2}),
           0.9);
    p.hide(Path().spline({{5, -50}, {13, -44}, {11, -32}, {4, -32}, {2, -43}}, true), dye("jade"), 0.9);
}

void gourdstaff(Pen& p, const Hero&) {
    shaft(p, -62, 56, dye("umber").lighter(0.15), 3);
    p.line(Path().moveTo(0, -60).lineTo(9, -54), 1.2, dye("vermilion"));
    p.hide(Path().spline({{9, -56}, {14, -50}, {11, -45}, {17, -36}, {9, -28}, {1, -36}, {7, -45}, {4, -50}},
                         true),
           dye("amber"), 1);
    p.stroke({{5, -44}, {9, -43}, {13, -44}}, 1.4, dye("vermilion"));
}

void ringstaff(Pen& p, const Hero&) {
    shaft(p, -56, 58, dye("umber"), 3);
    Path ring = Path().circle(0, -70, 13).circle(0, -70, 9);
    p.metal(ring, dye("gold"), 1);
    p.hide(Path().circle(0, -70, 6), dye("vermilion"), 1);
    for (double a : {-0.9, 0.0, 0.9})
        p.line(Path().circle(std::sin(a) * 14, -70 + std::cos(a) * 14 + 1, 3), 1.1, dye("gold"));
    p.hide(Path().spline({{3, -56}, {13, -46}, {9, -30}, {4, -40}, {0, -54}}, true), dye("ochre"), 0.9);
}

void cranestaff(Pen& p, const Hero&) {
    shaft(p, -56, 58, dye("umber").lighter(0.2), 3);
    p.hide(Path().spline({{-3, -55},
                          {-13, -60},
                          {-13, -72},
                          {-2, -74},
                          {3, -83},
                          {10, -85},
                          {11, -79},
                          {6, -74},
                          {8, -64},
                          {3, -55}},
                         true),
           dye("white"), 1.1);
    p.fill(Path().polygon({{10, -84}, {23, -80}, {10, -79}}), dye("umber"));
    p.fill(Path().ellipse(7, -85, 3.4, 1.8), dye("vermilion"));
    p.fill(Path().circle(8, -81.5, 0.9), palette::ink);
    p.stroke({{-12, -64}, {-4, -64}, {2, -60}}, 2.4, palette::ink.with(0.8));
}

void whisk(Pen& p, const Hero&) {
    p.metal(Path().roundRect(-1.5, -22, 3, 32, 1.2), dye("umber"), 0.8);
    p.hide(
        Path().spline(
            {{-2, -22}, {4, -34}, {20, -34}, {30, -18}, {32, 6}, {24, -2}, {20, 4}, {15, -14}, {6, -22}}, true),
        dye("white"), 1);
    for (int i = 0; i < 3; i++)
        p.stroke({{3, -27.0 + i * 2}, {17.0 - i * 2, -26.0 + i * 4}, {25.0 - i * 2, -4}}, 0.9,
                 palette::ink.with(0.5));
    p.metal(Path().circle(0, -22, 2.6), dye("gold"), 0.8);
}

void fan(Pen& p, const Hero& h) {
    fanRibs(p, dye(h.dress.second), dye("gold")),
        p.metal(Path().roundRect(-1.4, -3, 2.8, 12, 1.2), dye("gold"), 0.7);
}

void roundfan(Pen& p, const Hero& h) {
    p.metal(Path().roundRect(-1.3, -10, 2.6, 22, 1.2), dye("umber"), 0.8);
    p.hide(Path().circle(0, -23, 14.5), dye("white"), 1.3);
    p.line(Path().circle(0, -23, 13), 0.9, dye(h.dress.trim));
    p.fill(Path().brush({{-9, -16}, {0, -22}, {8, -31}}, {1.4, 1.6, 0.6}), dye("umber"));
    for (auto q : Line{{-4, -20}, {2, -24}, {6, -30}, {-1, -27}})
        p.fill(Path().circle(q.x, q.y, 2.2), dye("rose"));
    p.stroke({{0, 12}, {-2, 18}, {1, 24}}, 2, dye(h.dress.trim));
}

void featherfan(Pen& p, const Hero&) {
    feathers(p, dye("white"), rgb(0x3a3f4a));
}

void darkfan(Pen& p, const Hero&) {
    feathers(p, rgb(0x4a3f52), dye("crimson"));
}

void lute(Pen& p, const Hero&) {
    p.hide(Path().spline({{-3, -20}, {-12, -2}, {-14, 12}, {0, 21}, {14, 12}, {12, -2}, {3, -20}}, true),
           dye("amber"), 1.2);
    p.metal(Path().polygon({{-2.4, -18}, {-1.8, -44}, {1.8, -44}, {2.4, -18}}), dye("umber"), 0.9);
    p.metal(Path().spline({{-3, -43}, {-6, -53}, {2, -57}, {5, -50}, {3, -43}}, true), dye("umber"), 0.9);
    for (double x : {-1.6, 0.0, 1.6}) p.line(Path().moveTo(x, -42).lineTo(x * 1.8, 14), 0.45, Lamp);
    p.line(Path().moveTo(-6, 13).lineTo(6, 13), 1.6);
    p.rosette(-6, 3, 3.4), p.rosette(6, 3, 3.4);
}

void flute(Pen& p, const Hero&) {
    p.fill(Path().roundRect(-1.8, -34, 3.6, 52, 1.6),
           Paint::linear(
               {-2, 0}, {2, 0},
               {{0, dye("jade").darker(0.2)}, {0.4, dye("jade").lighter(0.6)}, {1, dye("jade").darker(0.3)}}));
    p.line(Path().roundRect(-1.8, -34, 3.6, 52, 1.6), 0.9);
    for (int i = 0; i < 5; i++) p.fill(Path().circle(0, -24 + i * 6, 0.9), palette::ink);
    p.stroke({{0, 17}, {-4, 24}, {-1, 33}}, 2.4, dye("sky"));
}

void scroll(Pen& p, const Hero&) {
    p.hide(Path().polygon({{-9, -16}, {9, -16}, {9, 12}, {-9, 12}}), dye("white"), 1);
    for (int i = 0; i < 4; i++)
        p.line(Path().moveTo(-5.5 + i * 3.7, -11).lineTo(-5.5 + i * 3.7, 7 - (i == 3 ? 7 : 0)), 1.1);
    for (double y : {-18.0, 14.0}) p.metal(Path().roundRect(-12, y - 2.5, 24, 5, 2.2), dye("brown"), 0.9);
}

void ledger(Pen& p, const Hero&) {
    p.hide(Path().polygon({{-2, -18}, {17, -22}, {17, 4}, {-2, 8}}), dye("indigo"), 1.1);
    p.fill(Path().polygon({{2, -14}, {7, -15}, {7, -1}, {2, 0}}), dye("white"));
    p.line(Path().moveTo(14, -21).lineTo(14, 4), 0.9, Lamp);
}

void tablet(Pen& p, const Hero&) {
    p.hide(Path().spline({{-3, 6}, {-4.5, -14}, {-4, -34}, {0, -37}, {5, -34}, {5.5, -14}, {3.4, 6}}, true),
           dye("white"), 1.1);
}

void talisman(Pen& p, const Hero&) {
    p.hide(Path().polygon({{-5.5, -32}, {5.5, -32}, {5.5, 0}, {-5.5, 0}}), dye("ochre").lighter(0.2), 1);
    p.stroke({{0, -29}, {-3, -22}, {3, -17}, {-2, -11}, {1, -4}}, 2.2, dye("vermilion"));
    p.line(Path().moveTo(-3, -27).lineTo(3, -27), 1.2, dye("vermilion"));
    p.line(Path().circle(0, -15, 3), 0.9, dye("vermilion"));
}

void gourd(Pen& p, const Hero&) {
    p.c.move(9, -30); // lifted, or the sleeve would hide it
    p.line(Path().moveTo(0, -2).lineTo(3, 6), 1.2, dye("vermilion"));
    p.hide(Path().spline({{3, 3}, {9, 9}, {6, 14}, {14, 24}, {4, 33}, {-7, 25}, {0, 14}, {-2, 9}}, true),
           dye("amber"), 1.1);
    p.stroke({{-2, 14}, {3, 15.5}, {8, 14}}, 2, dye("vermilion"));
    p.rosette(4, 23, 4.5);
}

void lantern(Pen& p, const Hero&) {
    p.fill(Path().brush({{-2, 8}, {0, -14}, {12, -22}}, {2.4, 2.4, 1.6}), dye("umber"));
    p.line(Path().moveTo(12, -22).lineTo(12, -16), 0.9);
    p.c.glow(Path().circle(12, -5, 9), rgb(0x8ff0a8).with(0.55), 5);
    p.hide(Path().spline({{6, -16}, {18, -16}, {21, -5}, {17, 5}, {7, 5}, {3, -5}}, true), rgb(0x6fd08a), 1);
    for (double x : {8.5, 12.0, 15.5}) p.line(Path().moveTo(x, -15).lineTo(x, 5), 0.5);
    p.fill(Path().spline({{12, -12}, {15, -4}, {12, 1}, {9, -4}}, true), Lamp);
    p.stroke({{12, 5}, {11, 11}, {13, 18}}, 2, dye("plum"));
}

void censer(Pen& p, const Hero&) {
    p.metal(Path().spline({{-8, -8}, {8, -8}, {10, 0}, {5, 7}, {-5, 7}, {-10, 0}}, true), dye("bronze"), 1);
    p.metal(Path().spline({{-7, -9}, {0, -18}, {7, -9}}, true), dye("bronze"), 1);
    p.rosette(0, -1, 4.5);
    p.fill(Path().brush({{0, -18}, {6, -26}, {-3, -35}, {5, -47}, {1, -56}}, {1.5, 3.5, 4, 3, 0.4}),
           Lamp.with(0.55));
}

void brush(Pen& p, const Hero&) {
    p.metal(Path().roundRect(-1.5, -22, 3, 30, 1.2), dye("bronze"), 0.8);
    p.hide(Path().spline({{-2.4, -22}, {-3.6, -30}, {0, -40}, {3.6, -30}, {2.4, -22}}, true), dye("black"),
           0.9);
}

void knives(Pen& p, const Hero&) {
    for (double a : {-24.0, 0.0, 24.0}) {
        p.metal(Path().polygon({{-2.2, -7}, {-2.8, -16}, {0, -32}, {2.8, -16}, {2.2, -7}}).turned(a), Steel,
                0.9);
        p.fill(Path().circle(std::sin(a / 57.3) * 8, -std::cos(a / 57.3) * 8, 1.8), dye("vermilion"));
    }
}

void ribbon(Pen& p, const Hero& h) {
    Line wave{{0, 0}, {8, -16}, {22, -14}, {27, 2}, {21, 18}, {30, 32}, {44, 28}, {48, 18}};
    p.hide(Path().brush(wave, {2, 5, 7, 7, 7, 6, 5, 1}), dye(h.dress.second), 1);
    p.line(Path().spline(wave), 0.9, Lamp.with(0.8));
}

// Over the shoulder.
void sack(Pen& p, const Hero&) {
    p.hide(
        Path().spline({{-3, -3}, {-16, 2}, {-34, 4}, {-41, 20}, {-30, 34}, {-12, 33}, {-5, 18}, {3, 3}}, true),
        dye("straw"), 1.3);
    p.stroke({{-8, 2}, {-14, 14}, {-13, 27}}, 1.2, dye("brown"));
    p.stroke({{-16, 5}, {-26, 14}, {-27, 27}}, 1.2, dye("brown"));
    p.line(Path().moveTo(-6, -2).lineTo(-4, 7), 2.4, dye("vermilion"));
    p.c.push(), p.c.move(-25, 19), p.c.turn(-12);
    p.fill(Path::text("粮", 13), dye("umber"));
    p.c.pop();
}

void roundShield(Pen& p, const Hero& h, bool rattan) {
    p.hide(Path().circle(0, 0, 18), rattan ? dye("straw") : dye(h.dress.main), 1.5);
    for (double r : {5.0, 9.0, 13.0})
        p.line(Path().circle(0, 0, r), rattan ? 1.1 : 0.7, rattan ? dye("umber") : dye("gold"));
    if (rattan) {
        for (int i = 0; i < 8; i++)
            p.line(Path().moveTo(0, -3).lineTo(0, -17).turned(i * 45), 0.7, dye("umber"));
    } else {
        p.rosette(0, 0, 12, 8);
        p.line(Path().circle(0, 0, 16), 2, dye("gold"));
    }
    p.metal(Path().circle(0, 0, 4), dye("gold"), 0.9);
}

void shield(Pen& p, const Hero& h) {
    roundShield(p, h, false);
}

void rattan(Pen& p, const Hero& h) {
    roundShield(p, h, true);
}

struct Kind {
    void (*draw)(Pen&, const Hero&);
    Use use = Use::Cast;
    bool longShaft = false;
};
const std::map<std::string, Kind> kinds = {
    {"sword", {sword, Use::Slash}},
    {"flamesword", {flamesword, Use::Slash}},
    {"broadsword", {broadsword, Use::Slash}},
    {"sabre", {sabre, Use::Slash}},
    {"sickle", {sickle, Use::Slash}},
    {"glaive", {glaive, Use::Slash, true}},
    {"halberd", {halberd, Use::Slash, true}},
    {"halberdlet", {halberdlet, Use::Slash}},
    {"spear", {spear, Use::Thrust, true}},
    {"shortspear", {shortspear, Use::Thrust}},
    {"snakespear", {snakespear, Use::Thrust, true}},
    {"axe", {axe, Use::Smash, true}},
    {"hammer", {hammer, Use::Smash}},
    {"club", {club, Use::Smash}},
    {"whip", {whip, Use::Smash}},
    {"bow", {bow, Use::Shoot}},
    {"staff", {staff, Use::Cast, true}},
    {"gourdstaff", {gourdstaff, Use::Cast, true}},
    {"ringstaff", {ringstaff, Use::Cast, true}},
    {"cranestaff", {cranestaff, Use::Cast, true}},
    {"whisk", {whisk}},
    {"fan", {fan, Use::Dance}},
    {"roundfan", {roundfan, Use::Dance}},
    {"featherfan", {featherfan}},
    {"darkfan", {darkfan}},
    {"lute", {lute}},
    {"flute", {flute}},
    {"scroll", {scroll}},
    {"ledger", {ledger}},
    {"tablet", {tablet}},
    {"talisman", {talisman}},
    {"gourd", {gourd}},
    {"lantern", {lantern}},
    {"censer", {censer}},
    {"brush", {brush}},
    {"knives", {knives, Use::Throw}},
    {"ribbon", {ribbon, Use::Dance}},
    {"sack", {sack}},
    {"shield", {shield}},
    {"rattan", {rattan}},
};

const Kind* find(const std::string& name) {
    if (name == "-") return nullptr;
    auto found = kinds.find(name);
    if (found == kinds.end()) throw std::runtime_error("no such weapon: " + name);
    return &found->second;
}
} // namespace

Use use(const std::string& name) {
    const Kind* kind = find(name);
    return kind ? kind->use : Use::None;
}

bool longShaft(const std::string& name) {
    const Kind* kind = find(name);
    return kind && kind->longShaft;
}

void drawnBow(Pen& p, const Hero& h, double drawn) {
    bentBow(p, h, drawn);
    double nock = stringAt(drawn);
    p.fill(Path().rect(nock, -0.9, 42, 1.8), dye("umber"));
    p.metal(Path().polygon({{nock + 41, -3}, {nock + 51, 0}, {nock + 41, 3}}), Steel, 0.8);
    p.hide(
        Path().polygon(
            {{nock, 0}, {nock - 3, -3.4}, {nock + 7, -3.4}, {nock + 11, 0}, {nock + 7, 3.4}, {nock - 3, 3.4}}),
        dye("vermilion"), 0.7);
}

void draw(Pen& p, const std::string& name, const Hero& hero) {
    if (const Kind* kind = find(name)) kind->draw(p, hero);
}
} // namespace weapon
