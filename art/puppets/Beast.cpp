/*
 * Draws the bodies that are not human, one joint per call: a tiger or bear, a battering ram on
 * wheels, or a wooden training dummy. The hero decides which of the three is used, and a switch on
 * the joint then draws that piece in the joint's own coordinates, with the joint at 0,0 and limbs
 * running down along y. Nothing is kept between calls; colours are worked out afresh from the
 * hero's dress. Animal and dummy take their limb lengths from the Build, while the ram has fixed
 * measures. Joints without a piece draw nothing.
 */
#include "art/puppets/Beast.h"
#include "art/puppets/Head.h"

#include <cmath>

namespace beast {
namespace {
using namespace body;

// Colours and kind of one animal, made anew for each part. A face shape other than "tiger" gives
// the bear's markings throughout.
struct Fur {
    Colour coat, belly, mark;
    bool striped;
    explicit Fur(const Hero& h)
        : coat(dye(h.dress.main))
        , belly(dye(h.dress.second))
        , mark(rgb(0x33201c))
        , striped(h.face.shape == "tiger") {}
};

// On the side away from the viewer, where things are darker.
bool isFar(Joint joint) {
    return joint == FarArm || joint == FarFore || joint == FarLeg || joint == FarShin || joint == FarFoot;
}

// Draws a single tooth with its base centred on x, y. With way 1 it hangs down, with -1 it stands
// up: size 9 at 50, -25 has a base 7.2 wide and its tip at 50.9, -16.
void fangs(Pen& p, double x, double y, double size, double way) {
    p.hide(Path().polygon({{x - size * 0.4, y}, {x + size * 0.4, y}, {x + size * 0.1, y + size * way}}),
           dye("white"), 1);
}

// The closed eye, laid over the open one. It shares the centre 23, -50 with the eye in face() and
// is one unit larger each way than the tiger's, so it covers either animal's eye. Move one and the
// other must follow.
void lid(Pen& p, const Fur& fur) {
    p.fill(Path().ellipse(23, -50, 10, 8), fur.coat);
    p.stroke({{33, -47}, {23, -43}, {13, -48}}, 3.2);
}

// Head units: the neck's joint at 0,0, the muzzle to the right.
void face(Pen& p, const Fur& fur) {
    if (fur.striped) // ruff
        for (int i = 0; i < 7; i++) {
            // Seven tufts fan out around -4, -36, from -200 to -2 degrees, which runs from the
            // back of the head over the top to the front. Dividing by 57.3 gives radians. Each tip
            // is 47 units out, its shoulders are 34 out and 9 to either side, and the roots meet
            // behind the skull, which is drawn later and hides them.
            double a = (-200 + i * 33) / 57.3;
            p.hide(Path().spline(
                       {{-2, -16},
                        {-4 + std::cos(a) * 34 + std::sin(a) * 9, -36 + std::sin(a) * 34 - std::cos(a) * 9},
                        {-4 + std::cos(a) * 47, -36 + std::sin(a) * 47},
                        {-4 + std::cos(a) * 34 - std::sin(a) * 9, -36 + std::sin(a) * 34 + std::cos(a) * 9}},
                       true),
                   fur.belly, 1.2);
        }
    // The ear goes before the skull, so that the skull covers its base.
    p.hide(Path().spline({{-22, -70}, {-27, -88}, {-12, -90}, {-4, -74}}, true), fur.coat, 1.7);
    p.hide(Path().spline({{-18, -74}, {-21, -83}, {-12, -84}, {-8, -74}}, true), dye("rose"), 0.8);
    p.hide(Path().spline({{-18, 4},
                          {-34, -18},
                          {-35, -48},
                          {-20, -73},
                          {6, -78},
                          {25, -66},
                          {34, -50},
                          {52, -44},
                          {60, -34},
                          {58, -24},
                          {44, -19},
                          {24, -16},
                          {14, -2}},
                         true),
           fur.coat, 2);
    p.fill(Path().spline({{30, -42}, {50, -40}, {57, -32}, {55, -25}, {40, -21}, {24, -22}, {20, -32}}, true),
           fur.striped ? fur.belly : fur.coat.mix(fur.belly, 0.35));
    if (fur.striped)
        p.fill(Path().spline({{50, -45}, {61, -40}, {61, -33}, {54, -35}}, true), rgb(0x3a1c18));
    else { // a bear's broad wet nose
        p.fill(Path().spline({{45, -46}, {56, -45}, {60, -38}, {57, -30}, {50, -33}}, true), palette::ink);
        p.fill(Path().ellipse(53, -41.5, 3, 1.8), dye("white").with(0.6));
    }
    p.stroke({{57, -30}, {44, -22}, {24, -18}}, 2.6);
    // Scales the eye: 9 by 7 for a tiger, about 5.9 by 4.6 for a bear. The pupil moves back by (1
    // - 0.66) * 4 = 1.36 on the bear, or it would touch the edge of the smaller eye.
    double open = fur.striped ? 1 : 0.66; // bears have small eyes
    p.fill(Path().ellipse(23, -50, 9 * open, 7 * open), rgb(0xffe58a));
    p.line(Path().ellipse(23, -50, 9 * open, 7 * open), 2);
    p.fill(Path().ellipse(26 - (1 - open) * 4, -49.5, 3, 4.6 * open), palette::ink);
    p.fill(Path().circle(27.5, -51.5, 1.3), dye("white"));
    p.fill(Path().brush({{34, -57}, {22, -63}, {8, -60}}, {3, 6.5, 1}), fur.mark);
    if (fur.striped) {
        // The numbers with .0 make these sums doubles; inside braces C++ refuses to narrow an int
        // variable.
        for (int i = 0; i < 3; i++)
            p.stroke({{2.0 + i * 1.5, -75.0 + i * 6}, {10, -72.0 + i * 6}, {18, -70.0 + i * 5}}, 2.8, fur.mark);
        p.stroke({{10, -77}, {11, -68}, {12, -60}}, 2.4, fur.mark);
        for (int i = 0; i < 4; i++)
            p.stroke({{-33, -54.0 + i * 11}, {-20, -50.0 + i * 10}, {-7, -51.0 + i * 9}}, 4, fur.mark);
        for (int i = 0; i < 3; i++) p.fill(Path().circle(38 + i * 5, -31 + (i % 2) * 4, 1.2), fur.mark);
    } else {
        p.curl(-12, -44, 10);
        p.curl(-16, -22, 8, true);
        p.fill(Path().spline({{-16, 2}, {-2, -9}, {12, -2}, {4, 6}}, true),
               fur.belly.with(0.8)); // the pale moon on a bear's chest
    }
    // The upper teeth come last so that they lie over the line of the mouth.
    fangs(p, 50, -25, 9, 1);
    fangs(p, 42, -21, 6, 1);
}

// Uses the same head units as face(), but is drawn for a joint at the chin, so the mouth can open
// by turning that joint. Its tooth stands up, with its tip at y -23 between the two upper ones.
void jaw(Pen& p, const Fur& fur) {
    p.hide(Path().spline({{10, -16}, {28, -17}, {46, -18}, {51, -13}, {44, -5}, {26, 1}, {10, -2}}, true),
           fur.coat, 1.6);
    p.fill(Path().spline({{18, -15}, {34, -16}, {45, -17}, {38, -11}, {22, -10}}, true), rgb(0xb02a22));
    fangs(p, 45, -16, 7, -1);
}

void fourLegged(Pen& p, const Hero& h, const Build& b, Joint joint) {
    Fur fur(h);
    double w = b.width;
    // Just the coat is darkened; belly and stripes keep their colour on the far side.
    if (isFar(joint)) fur.coat = fur.coat.darker(0.25);
    // Puts the head point given as at on the joint's origin. The scale comes first, so the move is
    // counted in head units. Neither is undone here, so they remain on the canvas after the part
    // is drawn.
    auto onHead = [&](Point at, void (*draw)(Pen&, const Fur&)) {
        p.c.scale(b.head, b.head);
        p.c.move(-at.x, -at.y);
        draw(p, fur);
    };
    // A tapering limb, width being half its thickness at the joint and end half of that at the far
    // end. It starts above the joint and runs one unit past its length, so that neighbouring
    // pieces overlap when they bend. The callers match the ends: an upper arm ends at 5.5 * w and
    // the forearm starts at 5.6 * w.
    auto limb = [&](double width, double length, double end) {
        p.hide(Path().spline({{-width, -2},
                              {0, -width},
                              {width, -2},
                              {width * 0.95, length * 0.5},
                              {end, length + 1},
                              {-end, length + 1},
                              {-width * 0.95, length * 0.5}},
                             true),
               fur.coat, 1.2);
        // Two slanting stripes, starting at 0.25 and 0.55 of the length, so they keep their places
        // on longer limbs.
        if (fur.striped)
            for (int i = 0; i < 2; i++)
                p.stroke({{-width, length * (0.25 + i * 0.3)},
                          {-width * 0.3, length * (0.32 + i * 0.3)},
                          {width * 0.4, length * (0.28 + i * 0.3)}},
                         2, fur.mark);
    };
    auto paw = [&](double x, double y) {
        p.hide(Path().spline(
                   {{x - 5, y - 4}, {x + 3, y - 5}, {x + 9, y - 1}, {x + 9, y + 4}, {x - 4, y + 4}, {x - 6, y}},
                   true),
               fur.coat, 1.2);
        // The claws go from the front backwards, 3.6 units apart, and point to the right as the
        // muzzle does.
        for (int i = 0; i < 3; i++)
            p.fill(Path().polygon(
                       {{x + 9.5 - i * 3.6, y + 1}, {x + 12.5 - i * 3.6, y + 4.2}, {x + 8 - i * 3.6, y + 4}}),
                   dye("white"));
    };
    switch (joint) {
    case Cape: // tail, hanging at 0
        if (fur.striped) {
            std::vector<Point> tail{{0, -2}, {2, 14}, {-3, 30}, {-13, 42}, {-25, 42}, {-30, 34}};
            p.hide(Path().brush(tail, {7, 6.5, 6, 6, 5.5, 2}), fur.coat, 1.1);
            std::vector<Point> fine = smooth(tail, 4);
            // The rings sit on points that smooth() gives for the same line as the tail. Starting
            // at index 4 leaves the root plain.
            for (size_t i = 4; i < fine.size(); i += 3)
                p.fill(Path().circle(fine[i].x, fine[i].y, 2.7), fur.mark);
        } else
            p.hide(Path().ellipse(0, 5, 5, 8), fur.coat, 1.1);
        break;
    case Torso: {
        // The Build's width stretches the trunk sideways; its height stays the same.
        Path trunk = Path().spline({{-13 * w, 5},
                                    {-16 * w, -10},
                                    {-14 * w, -32},
                                    {-12 * w, -52},
                                    {2, -60},
                                    {13 * w, -50},
                                    {15 * w, -32},
                                    {10 * w, -14},
                                    {12 * w, 2},
                                    {0, 11}},
                                   true);
        p.hide(trunk, fur.coat, 1.4);
        // Belly and markings run past the body's edge, and the clip cuts them to the trunk.
        p.c.push();
        p.c.clip(trunk);
        p.fill(Path().brush({{14 * w, 6}, {13 * w, -20}, {17 * w, -36}, {12 * w, -58}}, {5, 6, 8, 6}),
               fur.belly.with(0.85));
        if (fur.striped)
            for (int i = 0; i < 7; i++)
                p.stroke({{-18, 2.0 - i * 8.5}, {-5, -1.0 - i * 8.2}, {5.0 - (i % 2) * 4, 2.0 - i * 8.6}}, 3.6,
                         fur.mark);
        else
            for (int i = 0; i < 8; i++)
                p.stroke({{-12.0 + (i % 3) * 8, 2.0 - i * 7},
                          {-9.0 + (i % 3) * 8, -2.0 - i * 7},
                          {-8.0 + (i % 3) * 8, -8.0 - i * 7}},
                         1.6, fur.mark.with(0.7));
        p.c.pop();
        // The outline is drawn again after the pop, because belly and markings have painted over
        // its inner half.
        p.line(trunk, 1.4);
        // A war harness
        p.border({{-17 * w, -39}, {0, -42}, {16 * w, -38}}, 4.6, dye("vermilion"), 5);
        break;
    }
    case Head: onHead({0, 0}, face); break;
    case Lid: onHead({0, 0}, lid); break;
    // The jaw hangs on the chin's joint, so that point is moved to the origin instead of the neck.
    case Beard: onHead(head::Chin, jaw); break;
    case NearArm:
    case FarArm: limb(7.5 * w, b.arm, 5.5 * w); break;
    case NearFore:
    case FarFore:
        // The forearm stops 2 units short to make room for the paw, which belongs to this same
        // joint. The hind leg differs: its paw has a joint of its own.
        limb(5.6 * w, b.fore - 2, 4 * w);
        paw(1, b.fore);
        break;
    case NearLeg:
    case FarLeg: limb(10 * w, b.thigh, 5.5 * w); break;
    case NearShin:
    case FarShin: limb(5.6 * w, b.shin, 3.6 * w); break;
    case NearFoot:
    case FarFoot: paw(0, 1); break;
    default: break;
    }
}

void ram(Pen& p, const Hero& h, Joint joint) {
    Colour wood = dye(h.dress.main).lighter(0.12), iron = dye("iron");
    // Four joints each carry one wheel about their origin, so turning the joint rolls the wheel.
    auto wheel = [&](Colour colour) {
        p.hide(Path().circle(0, 0, 13), colour, 1.5);
        p.cut(Path().circle(0, 0, 9.4), 0.55);
        // Four full diameters, 45 degrees apart, give eight spokes.
        for (int i = 0; i < 4; i++)
            p.line(Path().moveTo(0, -10).lineTo(0, 10).turned(i * 45), 3, colour.darker(0.2));
        p.line(Path().circle(0, 0, 13), 2.4, iron.darker(0.3));
        p.metal(Path().circle(0, 0, 4), dye("bronze"), 1);
    };
    switch (joint) {
    case NearArm:
    case NearFore: wheel(wood); break;
    case FarArm:
    case FarFore: wheel(wood.darker(0.35)); break;
    case Torso: {
        // Posts and ropes reach up to y -72 and -74, above the eaves at -64. The roof is drawn
        // after them and hides their upper ends.
        for (double x : {-34.0, 30.0}) p.hide(Path().rect(x, -72, 6, 56), wood, 1.2);
        p.hide(Path().roundRect(-44, -24, 88, 9, 2), wood, 1.4);
        for (int i = 0; i < 5; i++) p.metal(Path().circle(-36 + i * 18, -19.5, 2), iron, 0.7);
        for (double x : {-22.0, 20.0}) p.line(Path().moveTo(x, -74).lineTo(x, -46), 1.6, dye("straw"));
        Path roof = Path().polygon({{-52, -64}, {-28, -96}, {30, -96}, {52, -64}});
        p.hide(roof, dye("crimson").mix(dye("brown"), 0.35), 1.6);
        p.scales(Path().polygon({{-47, -67}, {-26, -92}, {28, -92}, {47, -67}}), 9, dye("crimson"));
        p.border({{-53, -65}, {0, -63}, {53, -65}}, 5, dye("gold"), 6);
        p.hide(Path().roundRect(-33, -100, 68, 6, 3), wood, 1.2);
        p.line(Path().moveTo(-30, -100).lineTo(-30, -120), 1.8);
        p.hide(Path().spline({{-30, -120}, {-48, -118}, {-62, -111}, {-48, -107}, {-30, -106}}, true),
               dye("vermilion"), 1.1);
        break;
    }
    case Head: { // the beam, swinging on its ropes
        // The beam is a part of its own, so it can swing apart from the frame. It runs from x -50
        // to 38, and the bronze head starting at 36 covers its front end.
        p.hide(Path().roundRect(-50, -6.5, 88, 13, 5), wood.lighter(0.1), 1.4);
        for (double x : {-36.0, -20.0, 20.0, 30.0}) p.fill(Path().rect(x, -6.5, 3.4, 13), iron);
        p.metal(Path().spline({{36, -10}, {50, -14}, {64, -10}, {72, -2}, {66, 3}, {70, 8}, {56, 11}, {38, 9}},
                              true),
                dye("bronze"), 1.5);
        p.metal(Path().spline({{42, -11}, {36, -21}, {50, -19}, {54, -12}}, true), dye("bronze"), 1.1);
        p.fill(Path().circle(56, -5, 3), Lamp);
        p.line(Path().circle(56, -5, 3), 1.1);
        p.line(Path().moveTo(70, 2).lineTo(52, 4), 1.5);
        break;
    }
    default: break;
    }
}

void dummy(Pen& p, const Hero& h, const Build& b, Joint joint) {
    Colour wood = dye(h.dress.main), dark = dye(h.dress.second), red = dye(h.dress.trim);
    // Only the wood darkens on the far side; grain and red bands stay as they are.
    if (isFar(joint)) wood = wood.darker(0.25);
    // A stick with round ends, reaching w beyond the joint at 0 and beyond the length l, so two
    // sticks overlap at a joint. The red band starts at 0.4 of the length, and the bronze pin
    // marks the point about which the stick turns.
    auto pole = [&](double w, double l) {
        Path stick = Path().roundRect(-w, -w, w * 2, l + w * 2, w);
        p.hide(stick, wood, 1.2);
        p.stroke({{-w * 0.3, 0}, {0, l * 0.5}, {-w * 0.2, l}}, 0.9, dark);
        p.fill(Path().rect(-w, l * 0.4, w * 2, 2.4), red);
        p.metal(Path().circle(0, 0, 2), dye("bronze"), 0.7);
    };
    switch (joint) {
    case Torso: {
        Path barrel = Path().spline(
            {{-10, 4}, {-14, -14}, {-11, -33}, {0, -36}, {12, -33}, {15, -14}, {11, 4}, {0, 6}}, true);
        p.hide(barrel, wood, 1.4);
        for (int i = 0; i < 4; i++)
            p.stroke({{-7.0 + i * 5, -32}, {-9.0 + i * 6, -14}, {-6.0 + i * 5, 3}}, 0.9, dark);
        p.border({{-12, -27}, {0, -25}, {13, -27}}, 4, dark, 5);
        p.border({{-11, -2}, {0, 0}, {12, -2}}, 4, dark, 5);
        p.line(Path().circle(2, -14, 7), 1.8, red); // where to strike
        p.fill(Path().circle(2, -14, 3), red);
        break;
    }
    case Head: {
        // As with the animals, the head's scale stays on the canvas after the call.
        p.c.scale(b.head, b.head);
        // The neck is drawn first and reaches up to -10, so that the block hides its top.
        p.hide(Path().roundRect(-8, -10, 16, 22, 4), wood.darker(0.2), 1.6);
        Path block = Path().spline(
            {{-26, -8}, {-31, -40}, {-24, -72}, {2, -80}, {27, -71}, {33, -40}, {27, -8}, {0, -2}}, true);
        p.hide(block, wood, 2);
        // Three growing ovals about one centre, 5 by 8, 10 by 15 and 15 by 22, look like the rings
        // of cut wood.
        for (int i = 0; i < 3; i++) p.line(Path().ellipse(-9, -42, 5 + i * 5, 8 + i * 7), 1, dark.with(0.7));
        p.fill(Path().brush({{-27, -62}, {0, -66}, {29, -61}}, {7, 8, 7}), red);
        p.line(Path().brush({{-27, -62}, {0, -66}, {29, -61}}, {7, 8, 7}), 1.1);
        p.fill(Path().ellipse(17, -44, 5.4, 6.4), palette::ink);
        p.cut(Path().ellipse(18.5, -45.5, 2.2, 2.8));
        p.fill(Path().brush({{27, -52}, {17, -56}, {6, -53}}, {1.5, 4, 1}), palette::ink);
        p.hide(Path().polygon({{31, -40}, {44, -28}, {31, -25}}), wood.lighter(0.15), 1.3);
        p.line(Path().moveTo(30, -17).lineTo(15, -16), 2.4);
        for (int i = 0; i < 3; i++) p.line(Path().moveTo(18 + i * 5, -20).lineTo(18 + i * 5, -13), 1.2);
        p.metal(Path().circle(2, -80, 5), dye("bronze"), 1.1);
        break;
    }
    case NearArm:
    case FarArm: pole(3.6, b.arm); break;
    case NearFore:
    case FarFore:
        pole(3.2, b.fore);
        // The fist belongs to the forearm's joint; its centre lies 2 units past the end of the
        // stick.
        p.hide(Path().circle(0, b.fore + 2, 5.4), wood.lighter(0.1), 1.2);
        break;
    case NearLeg:
    case FarLeg: pole(4.4, b.thigh); break;
    case NearShin:
    case FarShin: pole(3.8, b.shin); break;
    case NearFoot:
    // The foot reaches 7 units back and 12 forward, so the dummy faces right like the others.
    case FarFoot: p.hide(Path().roundRect(-7, -1, 19, 6, 2), wood, 1.2); break;
    default: break;
    }
}
} // namespace

void part(Pen& p, const Hero& h, const Build& b, Joint joint) {
    // The order matters: beast is asked before cart, and a hero that is neither becomes the dummy.
    if (h.beast()) return fourLegged(p, h, b, joint);
    if (h.cart()) return ram(p, h, joint);
    dummy(p, h, b, joint);
}
} // namespace beast
