/*
 * Draws arms and armour on a Canvas by laying outlined and filled shapes over one another. Later
 * calls cover earlier ones, so the order within a function runs from back to front and hides the
 * rough joins. Coordinates have their zero in the middle of the square, with y growing downwards
 * and the drawing reaching about 50 units each way. The style number works through remainders and
 * thresholds: these choose the trim metal, switch between two shapes or add ornament. Shafted
 * weapons share the pole and tassel helpers, and the divine set reuses the ordinary weapons with
 * fixed high styles.
 */
#include "art/emblem/Weapons.h"

#include <cmath>

namespace weapons {
namespace {
constexpr Colour Steel = rgb(0xa9b4bd), Bronze = rgb(0xc08a3e), Pole = rgb(0x7a2c1c);

// The metal goes round in threes: style 3 is grey, 4 gold, 5 Bronze. Callers that pass style + 1
// get the next metal in the round, so two fittings of one piece differ.
Colour trim(int style) {
    return style % 3 == 0 ? rgb(0xb9c3cc) : style % 3 == 1 ? palette::gold : Bronze;
}

// The point x, y is the middle of the tied top. The skirt widens from 6 units there to 14 at the
// hem, and length stretches it downwards without changing its width.
void tassel(Canvas& c, double x, double y, double length, Colour colour) {
    form(c,
         Path()
             .moveTo(x - 3, y)
             .curveTo(x - 9, y + length * 0.5, x - 8, y + length * 0.8, x - 7, y + length)
             .lineTo(x + 7, y + length)
             .curveTo(x + 8, y + length * 0.8, x + 9, y + length * 0.5, x + 3, y)
             .close(),
         colour, 1.6);
    // Three threads start 2 units apart and end 4 apart, so they spread with the skirt, and they
    // stop one unit short of the hem.
    for (int i = -1; i <= 1; i++)
        mark(c, Path().moveTo(x + i * 2, y + 4).lineTo(x + i * 4, y + length - 1), colour.darker(0.4), 0.9);
    gem(c, x, y, 3.6, palette::gold);
}

// Both top and bottom are y values, top being the smaller.
void pole(Canvas& c, double top, double bottom, Colour colour = Pole) {
    form(c, Path().roundRect(-2.6, top, 5.2, bottom - top, 2), colour, 1.8);
    // Gold bands begin 12 below the top and repeat each 22 units while more than 6 remain. The
    // spear's pole from -9 to 50 gets them at 3 and 25, since 47 is past the limit of 44. A pole
    // of 18 units or less gets none.
    for (double y = top + 12; y < bottom - 6; y += 22)
        metal(c, Path().rect(-3.4, y, 6.8, 3.4), palette::gold, 0.8);
}

// Both halves come back as one path, so a pair of wings goes through a single drawing call.
Path mirrored(const Path& right) {
    return Path(right).add(right.scaled(-1, 1));
}
} // namespace

void sword(Canvas& c, int style, Colour colour) {
    // Half the width of the blade: 6.4, 7.1 or 7.8. Style 5 has remainder 2 and so a blade 15.6
    // wide.
    double w = 6.4 + style % 3 * 0.7;
    Path blade =
        Path().moveTo(0, -50).lineTo(w, -39).lineTo(w * 0.88, 19).lineTo(-w * 0.88, 19).lineTo(-w, -39).close();
    metal(c, blade, Steel);
    // Darkening the right half makes a ridge down the middle. The polygon stays inside the blade,
    // at 0.9 and 0.8 of w against 1 and 0.88, so the bright edge remains.
    c.fill(Path().polygon({{0, -48}, {w * 0.9, -39}, {w * 0.8, 19}, {0, 19}}), palette::black.with(0.24));
    // From style 5 on, five chevrons climb the blade, at y -26, -17, -8, 1 and 10.
    if (style > 4)
        for (double y = -26; y < 12; y += 9)
            mark(c, Path().moveTo(-2, y).lineTo(0, y - 4).lineTo(2, y), colour.with(0.9), 1.3);
    // The grip comes before guard and pommel because both cover its ends: the guard reaches down
    // to 27, the pommel starts at 40.
    form(c, Path().roundRect(-3.8, 24, 7.6, 18, 2), colour.darker(0.2));
    for (double y = 28; y < 40; y += 4)
        mark(c, Path().moveTo(-3.4, y + 2).lineTo(3.4, y), palette::gold.with(0.85), 1.1);
    // The guard is a small cloud, its curls towards the blade.
    metal(c,
          Path()
              .moveTo(0, 16)
              .curveTo(5, 18, 8, 18, 10, 14)
              .curveTo(14, 9, 17, 15, 14, 20)
              .curveTo(10, 25, 5, 25, 0, 27)
              .curveTo(-5, 25, -10, 25, -14, 20)
              .curveTo(-17, 15, -14, 9, -10, 14)
              .curveTo(-8, 18, -5, 18, 0, 16)
              .close()
              .scaled(0.8, 1),
          trim(style), 2.2);
    gem(c, 0, 21, 2.8, colour);
    metal(c, Path().moveTo(-5, 40).lineTo(5, 40).lineTo(6.5, 45).lineTo(0, 49).lineTo(-6.5, 45).close(),
          trim(style), 2);
}

void sabre(Canvas& c, int style, Colour colour) {
    // Cloth on the ring, as swordsmen tie it.
    for (double far : {0.0, 7.0})
        form(c,
             Path().brush({{-3, 44}, {9, 46 - far * 0.6}, {17, 36 - far * 0.5}, {24 + far, 32 - far}},
                          {2, 5, 6, 7}),
             colour.lighter(far * 0.02), 1.4);
    // The point lies left of the middle while the edge swells to the right, widest near y -14. The
    // cloth is already down, so blade, grip and ring all lie over it.
    Path blade = Path()
                     .moveTo(-4, 15)
                     .curveTo(-8, -8, -9, -28, -2, -50)
                     .curveTo(11, -44, 16, -30, 13, -14)
                     .curveTo(11, -2, 7, 6, 5, 15)
                     .close();
    metal(c, blade, Steel);
    mark(c, Path().moveTo(0, 12).curveTo(-3, -8, -4, -26, 1, -41), palette::black.with(0.35), 1.6);
    // From style 4 on, four rings hang along the edge. Their x shrinks with the distance from y
    // -14, where the blade is broadest: the ring at -28 sits at 8.5 - 14 * 0.06 = 7.66, the one at
    // -17 at 8.32. Move the blade's curve and this must follow.
    if (style > 3)
        for (double y = -28; y < 8; y += 11)
            c.stroke(Path().circle(8.5 - std::fabs(y + 14) * 0.06, y, 2.6), palette::gold, 1.5);
    // The guard hides the blade's flat end at y 15, and the grip then starts on top of it at 20.
    metal(c, Path().ellipse(0.5, 17, 12, 4), trim(style));
    form(c, Path().brush({{0, 20}, {1, 29}, {-2, 38}}, {7, 7, 6}), colour.darker(0.35));
    // The ring is stroked twice on the same circle. The dark line is 5.6 wide and the metal 2.6,
    // which leaves a dark rim of 1.5 on either side.
    c.stroke(Path().circle(-3, 43, 4.4), palette::ink, 5.6);
    c.stroke(Path().circle(-3, 43, 4.4), trim(style), 2.6);
}

void spear(Canvas& c, int style, Colour colour) {
    pole(c, -9, 50);
    // Enlarges a head about its base. A y becomes (y + 18) * 1.3 - 8, so the base at -18 lands at
    // -8, on the end of the pole, and the tip at -50 lands at -49.6, still inside the square. New
    // heads should therefore be drawn with their base at -18.
    auto large = [](const Path& head) { return head.moved(0, 18).scaled(1.3, 1.3).moved(0, -8); };
    // Odd styles have the plain leaf blade, even ones the winding blade.
    if (style % 2) {
        metal(c,
              large(Path()
                        .moveTo(0, -50)
                        .curveTo(11, -36, 8, -26, 3, -18)
                        .lineTo(-3, -18)
                        .curveTo(-8, -26, -11, -36, 0, -50)
                        .close()),
              Steel);
        // This groove is given in final coordinates, as it does not pass through large().
        mark(c, Path().moveTo(0, -44).lineTo(0, -11), palette::black.with(0.4), 1.5);
    } else {
        // A blade that winds like a snake and parts at its tip.
        metal(c,
              large(Path()
                        .moveTo(-4, -50)
                        .lineTo(0, -42)
                        .lineTo(4, -50)
                        .curveTo(12, -40, 2, -36, 7, -29)
                        .curveTo(10, -24, 4, -21, 3, -18)
                        .lineTo(-3, -18)
                        .curveTo(-10, -24, -1, -30, -6, -35)
                        .curveTo(-10, -41, -7, -46, -4, -50)
                        .close()),
              Steel);
    }
    // Drawn last to cover the place where head and pole meet.
    tassel(c, 0, -8, 18, colour);
}

void halberd(Canvas& c, int style, Colour colour) {
    pole(c, -22, 50);
    metal(c, Path().moveTo(0, -50).lineTo(6, -38).lineTo(3, -20).lineTo(-3, -20).lineTo(-6, -38).close(),
          Steel);
    // The crescent for the right side. It is rooted at x 7 between y -34 and -17, and its points
    // are at x 20.
    Path moon = Path()
                    .moveTo(7, -34)
                    .curveTo(16, -32, 20, -40, 20, -46)
                    .curveTo(29, -34, 29, -16, 20, -4)
                    .curveTo(20, -12, 15, -18, 7, -17)
                    .curveTo(12, -22, 12, -29, 7, -34)
                    .close();
    metal(c, moon, Steel);
    // Odd styles carry a second crescent, the first one reflected in the shaft.
    if (style % 2) metal(c, moon.scaled(-1, 1), Steel);
    // The two bars lie at the crescent's roots and reach to x 9 on both sides, past the root at 7,
    // so they seem to clamp the blades to the shaft.
    metal(c, Path().rect(-9, -33, 18, 3.5).rect(-9, -20, 18, 3.5), trim(style), 1.4);
    tassel(c, 0, -13, 17, colour);
}

void axe(Canvas& c, int style, Colour colour) {
    pole(c, -44, 50);
    Path head = Path()
                    .moveTo(3, -36)
                    .curveTo(14, -36, 22, -42, 27, -49)
                    .curveTo(37, -34, 37, -14, 27, 1)
                    .curveTo(22, -7, 14, -12, 3, -12)
                    .close();
    metal(c, head, Steel);
    mark(c, Path().moveTo(25, -42).curveTo(32, -32, 32, -16, 25, -6), palette::black.with(0.35), 1.5);
    // Odd styles are double-bladed; even ones have a short spike at the back instead.
    if (style % 2)
        metal(c, head.scaled(-1, 1), Steel);
    else
        metal(c, Path().moveTo(-3, -32).lineTo(-18, -24).lineTo(-3, -16).close(), Steel);
    // The socket is 12 wide and runs from -38 to -10. It covers the roots of blade and spike,
    // which start 3 units from the middle, so it must come after them.
    metal(c, Path().roundRect(-6, -38, 12, 28, 3), trim(style));
    gem(c, 0, -24, 4, colour);
}

void hammer(Canvas& c, int style, Colour colour) {
    pole(c, -10, 50);
    // A melon-shaped head with ribs.
    Path head = Path().ellipse(0, -26, 22, 22);
    // The head takes the next trim metal, so it stands out from the collar, which has the style's
    // own. The ball spans y -48 to -4 and hides the top of the pole at -10.
    metal(c, head, trim(style + 1));
    // Narrower ellipses about the same centre look like the meridians of a ball and make the flat
    // disc seem round.
    for (double w : {7.0, 16.0}) mark(c, Path().ellipse(0, -26, w, 21), palette::ink.with(0.55), 1.8);
    metal(c, Path().roundRect(-9, -8, 18, 6, 2), trim(style));
    gem(c, 0, -47, 4, colour);
}

void fan(Canvas& c, int style, Colour colour) {
    // An odd count puts one feather upright in the middle. At 15 degrees apart the nine run from
    // -60 to 60.
    const int count = 9;
    for (int i = 0; i < count; i++) {
        double angle = (i - (count - 1) / 2.0) * 15;
        // The feather is built with its quill at 0,0, turned there and only then moved to the
        // pivot at 0,18. Moving first would swing it about the wrong point.
        Path feather = Path()
                           .moveTo(0, 0)
                           .curveTo(-9, -28, -10, -52, 0, -62)
                           .curveTo(10, -52, 9, -28, 0, 0)
                           .close()
                           .turned(angle)
                           .moved(0, 18);
        // Two alternating tints keep neighbours apart where a feather overlaps the one before it.
        form(c, feather, i % 2 ? rgb(0xf3ead6) : rgb(0xdccfb4), 1.6);
        mark(c, Path().moveTo(0, -4).lineTo(0, -56).turned(angle).moved(0, 18), colour.darker(0.2).with(0.7),
             1.1);
        // The stone is a point, not a path, so its place is worked out by hand: 50 units from the
        // pivot, with 0.01745 turning degrees into radians. The last feather, at 60 degrees, has
        // its stone at about 43.3, -7.
        gem(c, std::sin(angle * 0.01745) * 50, 18 - std::cos(angle * 0.01745) * 50, 2.4, colour);
    }
    // The holder covers the pivot, where the quills crowd together. Its metal is the one thing
    // here that style changes.
    metal(c, Path().moveTo(-9, 12).curveTo(-4, 4, 4, 4, 9, 12).lineTo(4, 24).lineTo(-4, 24).close(),
          trim(style));
    form(c, Path().roundRect(-3, 22, 6, 24, 2.5), Pole);
}

void bow(Canvas& c, int style, Colour colour) {
    // The string goes first so that the limb covers its ends, near y -46 and 46.
    mark(c, Path().moveTo(8, -46).lineTo(8, 46), palette::paper, 1.6);
    Path limb = Path().brush({{13, -47}, {3, -44}, {-12, -24}, {-18, 0}, {-12, 24}, {3, 44}, {13, 47}},
                             {3, 6, 7, 9, 7, 6, 3});
    form(c, limb, trim(style).darker(0.3));
    form(c, Path().roundRect(-23, -10, 11, 20, 3), colour);
    // The arrow points left and lies over string, limb and grip. Head and feathers follow,
    // covering both ends of the shaft at x -34 and 32.
    metal(c, Path().rect(-34, -1.4, 66, 2.8), rgb(0xb08a58), 1.2);
    metal(c, Path().polygon({{-48, 0}, {-33, -6}, {-36, 0}, {-33, 6}}), Steel, 1.4);
    form(c, Path().polygon({{24, -1}, {30, -8}, {42, -8}, {36, 0}, {42, 8}, {30, 8}, {24, 1}}), colour, 1.4);
}

void helmet(Canvas& c, int style, Colour colour) {
    // Whatever the name says, this is the trim metal and may be gold or Bronze.
    Colour steel = trim(style);
    // What rises behind the bowl: pheasant plumes, or a tuft of horsehair.
    if (style % 4 == 0)
        for (int side : {-1, 1})
            form(c,
                 Path().brush({{side * 5.0, -26}, {side * 13.0, -47}, {side * 31.0, -49}, {side * 46.0, -36}},
                              {5, 7, 7, 1}),
                 colour.lighter(0.1), 1.8);
    else
        form(
            c,
            Path().moveTo(-3, -42).curveTo(10, -56, 34, -48, 40, -22).curveTo(30, -34, 18, -36, 4, -32).close(),
            colour.lighter(0.1), 1.8);
    // The lined inside, then the curtain of plates that hangs to both sides of the face.
    form(c, Path().moveTo(-28, 0).lineTo(28, 0).lineTo(25, 37).curveTo(10, 41, -10, 41, -25, 37).close(),
         palette::darkLacquer.lighter(0.06), 2);
    // One curtain is shaped for the right and scaled by side, -1 giving the left. The clip keeps
    // scales and hem inside the curtain, and each push needs its pop, or the second side would be
    // clipped by the first.
    for (int side : {-1, 1}) {
        Path curtain = Path()
                           .moveTo(17, 2)
                           .lineTo(34, 2)
                           .curveTo(36, 18, 39, 32, 46, 44)
                           .curveTo(38, 50, 26, 50, 17, 46)
                           .curveTo(22, 32, 21, 16, 17, 2)
                           .close()
                           .scaled(side, 1);
        form(c, curtain, colour.darker(0.15));
        c.push();
        c.clip(curtain);
        for (int row = 0; row < 4; row++)
            for (int i = 0; i < 5; i++) {
                // Odd rows shift by 4, half a scale's width, so the scales overlap like tiles. On
                // the left, row 1 and i 2 give x = -(16 + 16 + 4) = -36 and y = 19.
                double x = side * (16 + i * 8.0 + row % 2 * 4), y = 10 + row * 9.0;
                c.stroke(Path().moveTo(x - 4, y).curveTo(x - 4, y + 9, x + 4, y + 9, x + 4, y),
                         steel.lighter(0.25), 1.8);
            }
        // The gold hem is stroked before the pop, so the curtain's edge trims it.
        c.stroke(Path().moveTo(side * 15.0, 45).curveTo(side * 26.0, 50, side * 38.0, 49, side * 47.0, 43),
                 palette::gold, 4);
        c.pop();
    }
    // The bowl must follow lining and curtains, whose straight tops at y 0 and 2 it covers.
    metal(c, Path().moveTo(-34, 5).curveTo(-36, -22, -17, -34, 0, -37).curveTo(17, -34, 36, -22, 34, 5).close(),
          steel);
    for (double x : {-15.0, 15.0})
        mark(c, Path().moveTo(x * 1.1, 2).curveTo(x * 1.2, -16, x * 0.7, -28, 0, -35), palette::ink.with(0.5),
             1.7);
    metal(c, Path().brush({{-38, 7}, {-18, 0}, {0, -2}, {18, 0}, {38, 7}}, {8, 10, 10, 10, 8}), palette::gold);
    // The stones follow the bend of the brow band: those at 30 from the middle sit at y 4, those
    // at 20 at 4 - 10 * 0.26 = 1.4.
    for (double x : {-30.0, -20.0, 20.0, 30.0})
        gem(c, x, 4 - (30 - std::fabs(x)) * 0.26, 2, colour.lighter(0.2));
    if (style > 4) // wings of a phoenix at the temples
        metal(c,
              mirrored(Path()
                           .moveTo(22, 2)
                           .curveTo(36, -4, 44, -18, 47, -34)
                           .curveTo(40, -26, 36, -24, 34, -30)
                           .curveTo(32, -20, 27, -14, 22, -14)
                           .close()),
              palette::gold, 1.6);
    // A flame over the brow, and the spike.
    metal(c,
          Path()
              .moveTo(0, 4)
              .curveTo(-13, 2, -12, -11, -5, -14)
              .curveTo(-5, -19, -1, -21, 0, -27)
              .curveTo(1, -21, 5, -19, 5, -14)
              .curveTo(12, -11, 13, 2, 0, 4)
              .close(),
          palette::gold, 1.8);
    gem(c, 0, -6, 4.6, rgb(0xd8332a));
    metal(c, Path().moveTo(-4, -34).lineTo(0, -50).lineTo(4, -34).close(), palette::gold, 1.6);
    // The ball comes after the spike to hide its foot at y -34.
    metal(c, Path().circle(0, -36, 4.6), palette::gold, 1.6);
}

void armour(Canvas& c, int style, Colour colour) {
    // The plates take the next trim metal, not the one a helmet of the same style has.
    Colour steel = trim(style + 1);
    form(c, Path().moveTo(-24, 22).lineTo(-34, 48).lineTo(34, 48).lineTo(24, 22).close(), colour.darker(0.3));
    for (double y = 28; y < 46; y += 7)
        mark(c, Path().moveTo(-28, y).lineTo(28, y), palette::gold.with(0.55), 1.4);
    mark(c, Path().moveTo(0, 24).lineTo(0, 48), palette::ink.with(0.8), 2);
    Path chest = Path()
                     .moveTo(-13, -40)
                     .curveTo(-6, -32, 6, -32, 13, -40)
                     .lineTo(26, -34)
                     .curveTo(22, -14, 26, 8, 25, 22)
                     .lineTo(-25, 22)
                     .curveTo(-26, 8, -22, -14, -26, -34)
                     .close();
    metal(c, chest, steel.mix(colour, 0.25));
    c.push();
    c.clip(chest);
    // Odd styles are covered in scales 8 wide and 7 high, odd rows shifted by half a scale. The
    // grid runs from x -36 to 40, beyond the chest at 26, and relies on the clip to trim it.
    if (style % 2) {
        for (int row = 0; row < 8; row++)
            for (int i = -4; i <= 4; i++)
                mark(c,
                     Path()
                         .moveTo(i * 8.0 + (row % 2) * 4 - 4, -32 + row * 7)
                         .curveTo(i * 8.0 + (row % 2) * 4 - 3, -25 + row * 7, i * 8.0 + (row % 2) * 4 + 3,
                                  -25 + row * 7, i * 8.0 + (row % 2) * 4 + 4, -32 + row * 7),
                     palette::ink.with(0.5), 1.2);
    }
    c.pop();
    // Heart mirrors.
    for (double x : {-11.5, 11.5}) {
        metal(c, Path().circle(x, -12, 9), style % 2 ? palette::gold : steel.lighter(0.2), 1.6);
        c.stroke(Path().circle(x, -12, 5.5), palette::ink.with(0.5), 1.2);
    }
    metal(c, Path().roundRect(-27, 12, 54, 9, 3), palette::gold, 1.8);
    gem(c, 0, 16.5, 6, colour.lighter(0.15));
    // The shoulders come last so that they lie over the chest and its mirrors; as with the
    // helmet's curtain, side reflects a shape made for the right.
    for (int side : {-1, 1}) {
        Path shoulder = Path()
                            .moveTo(16, -39)
                            .curveTo(34, -46, 47, -32, 46, -8)
                            .curveTo(38, -14, 30, -14, 24, -10)
                            .close()
                            .scaled(side, 1);
        metal(c, shoulder, steel);
        mark(c, Path().moveTo(21, -27).curveTo(30, -30, 40, -26, 45, -18).scaled(side, 1),
             palette::ink.with(0.5), 1.5);
        if (style > 4) gem(c, side * 32.0, -33, 4, colour);
    }
}

void boots(Canvas& c, int style, Colour colour) {
    Colour leather = colour.darker(0.2);
    for (int i = 0; i < 2; i++) {
        c.push();
        // Both boots point right. The first stands higher and to the left, the second lower and in
        // front, overlapping it. Without push and pop the second move would be added to the first.
        c.move(i ? 10 : -14, i ? 5 : -5);
        Path boot = Path()
                        .moveTo(-13, -40)
                        .lineTo(11, -40)
                        .curveTo(9, -16, 8, -4, 12, 6)
                        .curveTo(22, 12, 34, 14, 36, 22)
                        .lineTo(36, 32)
                        .lineTo(-15, 32)
                        .curveTo(-18, 12, -14, -10, -13, -40)
                        .close();
        form(c, boot, leather);
        metal(c, Path().moveTo(-15, -44).lineTo(13, -44).lineTo(12, -32).lineTo(-14, -32).close(), trim(style),
              1.8);
        form(c, Path().roundRect(-17, 31, 54, 7, 2), palette::paper.darker(0.15), 1.8);
        mark(c, Path().moveTo(-14, 4).curveTo(-4, 10, 6, 10, 12, 6), palette::gold, 2);
        // Odd styles get a shin plate in the next trim metal, even ones crossed gold laces.
        if (style % 2)
            metal(c, Path().moveTo(-9, -26).lineTo(7, -26).lineTo(5, 0).lineTo(-9, 0).close(), trim(style + 1),
                  1.2);
        else
            mark(c, Path().moveTo(-10, -18).lineTo(6, -10).moveTo(6, -18).lineTo(-10, -10), palette::gold, 1.8);
        metal(c, Path().moveTo(22, 13).curveTo(36, 10, 42, 20, 37, 31).lineTo(24, 31).close(), trim(style),
              1.4);
        c.pop();
    }
}

void shield(Canvas& c, Colour colour, Colour rim) {
    // Tall, its head cut like a cloud, its sides drawn in at the waist.
    Path edge = Path()
                    .moveTo(0, -49)
                    .curveTo(9, -49, 13, -43, 14, -38)
                    .curveTo(24, -44, 36, -36, 34, -24)
                    .curveTo(33, -10, 27, -4, 29, 8)
                    .curveTo(32, 24, 30, 38, 20, 43)
                    .curveTo(12, 46, 6, 46, 0, 50)
                    .curveTo(-6, 46, -12, 46, -20, 43)
                    .curveTo(-30, 38, -32, 24, -29, 8)
                    .curveTo(-27, -4, -33, -10, -34, -24)
                    .curveTo(-36, -36, -24, -44, -14, -38)
                    .curveTo(-13, -43, -9, -49, 0, -49)
                    .close();
    metal(c, edge, rim, 2.6);
    // The two factors differ because the shield is taller than wide: 34 * 0.2 = 6.8 at the sides
    // and 49 * 0.14 = 6.9 at the head give a nearly even rim.
    Path field = edge.scaled(0.8, 0.86);
    c.stroke(field, palette::ink.with(0.7), 2.4);
    c.fill(field, Paint::hide(colour));
    c.innerShadow(field, 7, 3, palette::black.with(0.6));
    // Four reflections of one curl: side turns it left or right, and the lower pair is flipped so
    // that it mirrors the upper.
    for (int side : {-1, 1}) // clouds above and below the boss
        for (double y : {-24.0, 27.0})
            c.stroke(Path()
                         .spline({{1, 5}, {9, 6}, {15, 0}, {11, -5}, {7, -1}})
                         .scaled(side, y < 0 ? 1 : -1)
                         .moved(0, y),
                     rim.lighter(0.2), 2.4);
    metal(c, Path().star(0, 1, 19, 15, 8), rim, 2);
    metal(c, Path().circle(0, 1, 11), rim.lighter(0.1), 1.8);
    gem(c, 0, 1, 5, colour.lighter(0.3));
}

void divine(Canvas& c, int style, Colour colour) {
    // Style 8 leaves remainder 0 and falls to the hammer. The caller's style picks the weapon but
    // is not passed on. The fixed 7 and 8 are above the ornament thresholds; 7 also doubles the
    // blades of halberd and axe, while 8 gives the spear its winding blade.
    switch (style % 8) {
    case 1: sword(c, 7, colour); break;
    case 2: sabre(c, 7, colour); break;
    case 3: spear(c, 8, colour); break;
    case 4: halberd(c, 7, colour); break;
    case 5: fan(c, 7, colour); break;
    case 6: axe(c, 7, colour); break;
    case 7: bow(c, 7, colour); break;
    default: hammer(c, 8, colour); break;
    }
}
} // namespace weapons
