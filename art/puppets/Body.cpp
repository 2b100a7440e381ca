#include "art/puppets/Body.h"
#include "art/puppets/Beast.h"
#include "art/puppets/Head.h"
#include "art/puppets/Weapon.h"

#include <algorithm>
#include <cmath>

namespace body {
namespace {
constexpr double Pi = 3.14159265358979323846;

Point turned(Point p, double degrees) {
    double s = std::sin(degrees * Pi / 180), c = std::cos(degrees * Pi / 180);
    return {p.x * c - p.y * s, p.x * s + p.y * c};
}

// Angles of two limbs, hanging at 0, that reach from a joint to a target; `bend` 1 puts the joint between them
// behind, -1 before the line.
void reach(Point from, Point& to, double first, double second, double bend, double& a, double& b) {
    double dx = to.x - from.x, dy = to.y - from.y, d = std::max(0.01, std::hypot(dx, dy));
    double far = first + second - 0.05, near = std::abs(first - second) + 0.5;
    double fit = std::clamp(d, near, far);
    to = {from.x + dx / d * fit, from.y + dy / d * fit};
    double line = std::atan2(-dx, dy);
    double open =
        std::acos(std::clamp((first * first + fit * fit - second * second) / (2 * first * fit), -1.0, 1.0));
    double upper = line + bend * open;
    Point joint{from.x - std::sin(upper) * first, from.y + std::cos(upper) * first};
    a = upper * 180 / Pi;
    b = std::atan2(-(to.x - joint.x), to.y - joint.y) * 180 / Pi;
}

// What a figure wears, taken apart for its limbs.
struct Cloth {
    Colour main, second, trim, skin;
    bool robe, gown, armour, mantle, bare, furs, rags;
    explicit Cloth(const Hero& h)
        : main(dye(h.dress.main))
        , second(dye(h.dress.second))
        , trim(dye(h.dress.trim))
        , skin(dye(h.face.skin)) {
        auto& s = h.dress.style;
        robe = s == "robe", gown = s == "gown", armour = s == "armour", mantle = s == "mantle",
        bare = s == "bare", furs = s == "furs", rags = s == "rags";
    }
    bool longSkirt() const { return robe || gown || mantle || rags; }
    bool wideSleeve() const { return robe || gown; }
    void shade() { // the far side gets less of the lamp
        for (Colour* c : {&main, &second, &trim, &skin}) *c = c->darker(0.22);
    }
};

void torso(Pen& p, const Hero& h, const Build& b) {
    Cloth k(h);
    double w = b.width, n = -b.torso;
    bool stout = h.build == "stout" || h.build == "huge" || h.build == "fat";
    Path chest = h.lady() ? Path().spline({{-6, 3},
                                           {-6.5, -9},
                                           {-10, -25},
                                           {-6, n + 1},
                                           {3, n - 1},
                                           {8, n + 4},
                                           {12.5, -24},
                                           {8.5, -12},
                                           {7, 3}},
                                          true)
                 : stout  ? Path().spline({{-9 * w, 3},
                                           {-12 * w, -12},
                                           {-12.5 * w, -27},
                                           {-7 * w, n},
                                           {4, n - 2},
                                           {11 * w, n + 5},
                                           {14 * w, -22},
                                           {15.5 * w, -10},
                                           {11 * w, 3}},
                                          true)
                          : Path().spline({{-8 * w, 3},
                                           {-9.5 * w, -10},
                                           {-12.5 * w, -27},
                                           {-7 * w, n + 1},
                                           {3, n - 2},
                                           {11 * w, n + 5},
                                           {13.5 * w, -24},
                                           {11 * w, -10},
                                           {9 * w, 3}},
                                          true);
    bool bareChest = k.bare;
    if (bareChest)
        p.skin(chest, k.skin, 1.2);
    else
        p.hide(chest, k.main, 1.2);
    p.c.push();
    p.c.clip(chest);
    if (k.armour || k.mantle) {
        Path plates = k.mantle ? Path().polygon({{-2, 4}, {-6, n - 4}, {20 * w, n}, {20 * w, 4}})
                               : Path().rect(-18 * w, n + 4, 38 * w, 44);
        p.fill(plates, k.mantle ? k.second : k.main);
        p.scales(plates, 6, k.mantle ? k.second : k.main);
        if (k.armour) { // a polished plate guards the heart
            p.metal(Path().circle(4 * w, -21, 7), k.trim, 1);
            p.rosette(4 * w, -21, 5.4, 6);
            p.line(Path().moveTo(-12 * w, -31).lineTo(4 * w, -21).lineTo(15 * w, -31), 1.6, k.second);
        } else {
            p.border({{-7 * w, n - 2}, {-3, -20}, {-2, 6}}, 3.4, k.trim, 4);
            p.metal(Path().circle(8 * w, -22, 5), k.trim, 0.9);
        }
    } else if (k.robe || k.gown || k.rags) {
        Path lapel = Path().polygon({{8, n - 6}, {13, n}, {-4 * w, -6}, {-9 * w, -12}, {-2, -22}});
        p.fill(lapel, k.second);
        p.border({{11, n - 2}, {3, -22}, {-9 * w, -8}}, 3.4, k.trim, 4);
        p.border({{-7 * w, n - 1}, {0, -27}, {4, -21}}, 3, k.trim, 4);
        if (!k.rags) p.curl(8 * w, -15, 4.4), p.curl(-6 * w, -22, 3.6, true);
        if (k.gown)
            p.fill(Path().rect(-12, -13, 26, 7), k.second),
                p.line(Path().moveTo(-12, -13).lineTo(14, -13), 0.8);
    } else if (bareChest || k.furs) {
        if (k.furs)
            p.hide(Path().polygon({{-16 * w, n - 4}, {4, n - 4}, {8, -20}, {2, 6}, {-16 * w, 6}}), k.second,
                   0.9);
        if (bareChest) { // muscles, and signs pricked into the skin
            p.stroke({{14 * w, -21}, {7, -16}, {0, -19}}, 1.3, k.skin.darker(0.5));
            p.stroke({{5, -16}, {6, -8}, {4, 0}}, 1, k.skin.darker(0.5));
            p.curl(6 * w, -26, 4), p.curl(-4 * w, -14, 3.6, true);
        }
        p.border({{-11 * w, n + 4}, {0, -20}, {12 * w, -6}}, 4.6, k.second.darker(0.15), 5);
    }
    p.c.pop();
    p.line(chest, 1.2);
    if (k.furs) // a fur about the shoulders
        for (int i = 0; i < 7; i++) {
            double x = -13 * w + i * 4.4 * w, y = n + 5 - 5 * std::sin(i / 6.0 * Pi);
            p.hide(Path().spline({{x - 3, y - 3}, {x + 3, y - 3}, {x + 3, y + 5}, {x, y + 9}, {x - 3, y + 5}},
                                 true),
                   k.main.lighter(0.08), 0.8);
        }
    if (k.robe || k.mantle || k.gown) { // collar
        p.fill(Path().brush({{-7 * w, n + 2}, {0, n - 2}, {9, n + 3}}, {3, 4, 3}), k.trim);
        p.line(Path().brush({{-7 * w, n + 2}, {0, n - 2}, {9, n + 3}}, {3, 4, 3}), 0.8);
    } else if (k.armour) {
        p.hide(Path().brush({{-8 * w, n + 3}, {1, n - 1}, {10 * w, n + 4}}, {4, 6, 4}), k.second, 0.9);
    }
    // Belt with a buckle
    double belt = stout ? 1.15 : 1;
    p.border({{-9.4 * w, 1}, {1, 3.2}, {10 * w * belt, 0.5}}, h.lady() ? 4.6 : 5.4,
             k.trim.mix(k.second, k.armour ? 0.0 : 0.25), 4.4);
    p.metal(Path().circle(6 * w, 2, 3.4), dye("gold"), 0.9);
    p.fill(Path().circle(6 * w, 2, 1.5), dye("vermilion"));
}

void skirt(Pen& p, const Hero& h, const Build& b, bool front) {
    Cloth k(h);
    if (!front) k.shade();
    double w = b.width, length = k.longSkirt() ? b.hip() - 7 : k.armour ? 25 : 21;
    if (k.gown) length = b.hip() - 3;
    double flare = k.gown ? 1.35 : k.longSkirt() ? 1.15 : 1;
    Path panel = front ? Path().spline({{-4 * w, -2},
                                        {9 * w, -2},
                                        {13 * w * flare, length * 0.5},
                                        {15 * w * flare, length},
                                        {6, length + 1.5},
                                        {-4 * w * flare, length - 1},
                                        {-5 * w, length * 0.5}},
                                       true)
                       : Path().spline({{-9 * w, -2},
                                        {5 * w, -2},
                                        {8 * w, length * 0.5},
                                        {9 * w, length - 1},
                                        {-4, length + 1.5},
                                        {(k.gown ? -13 : -16) * w * flare, length},
                                        {(k.gown ? -9 : -13) * w * flare, length * 0.5}},
                                       true);
    if (k.gown && front) // it hides the legs, whatever they do
        panel = Path().spline({{-9 * w, -2},
                               {9 * w, -2},
                               {13 * w, length * 0.45},
                               {20 * w, length - 1},
                               {0, length + 2},
                               {-21 * w, length - 1},
                               {-13 * w, length * 0.45}},
                              true);
    if (k.rags) {
        std::vector<Point> torn{{front ? -4.0 : -9, -2}, {front ? 9.0 : 5, -2}};
        for (int i = 0; i <= 8; i++) torn.push_back({(front ? 14 : 9) - i * 2.6, length - (i % 2) * 9.0});
        panel = Path().polygon(torn);
    }
    Colour cloth = k.bare || k.furs ? k.second : k.main;
    p.hide(panel, cloth, 1.2);
    p.c.push();
    p.c.clip(panel);
    if (k.armour || k.furs || k.bare) {
        if (k.armour) p.scales(Path().rect(-20 * w, 4, 42 * w, length - 9), 6, cloth);
        if (k.furs || k.bare)
            for (int i = 0; i < 6; i++)
                p.stroke({{-13.0 + i * 5, 5}, {-12.5 + i * 5, 11}, {-14.0 + i * 5, length - 5}}, 1.1,
                         cloth.darker(0.5));
        p.border({{-20 * w, length - 2}, {0, length}, {20 * w, length - 2}}, 5, k.trim, 4.4);
    } else {
        // Folds fall from the belt, a wave border runs along the hem.
        for (int i = k.gown && front ? -1 : 0; i < 3; i++)
            p.stroke({{-6.0 + i * 5.5, 6}, {-7.0 + i * 6.5, length * 0.45}, {-9.0 + i * 8, length - 10}}, 1.1,
                     cloth.darker(0.45));
        if (!k.rags) {
            p.fill(Path().rect(-26 * w, length - 9, 52 * w, 12), k.second);
            p.waves(Path().rect(-26 * w, length - 8, 52 * w, 7), 4.4);
            p.border({{-26 * w, length - 9.5}, {0, length - 8}, {26 * w, length - 9.5}}, 2, k.trim, 0);
            if (k.gown)
                p.rosette(front ? 6 : -7, length * 0.45, 4.6, 6),
                    p.rosette(front ? 1 : -10, length * 0.66, 3.4, 5);
            else
                p.curl(front ? 5 : -7, length * 0.5, 5, !front);
        }
    }
    p.c.pop();
    p.line(panel, 1.2);
    if (front && !k.rags) { // sash ends
        Path sash = Path().spline(
            {{3, 0}, {8, 0}, {9.5, length * 0.55}, {8, length * 0.74}, {3.5, length * 0.7}, {4, length * 0.4}},
            true);
        p.hide(sash, k.armour ? dye("vermilion").mix(k.second, 0.4) : k.trim, 0.9);
        p.rosette(6, length * 0.6, 2.6, 5);
    }
}

void arm(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    if (!near) k.shade();
    double w = 4.6 * std::sqrt(b.width) * (h.lady() ? 0.84 : 1), l = b.arm;
    bool skin = k.bare || k.furs;
    Path limb = Path().spline({{-w, -2},
                               {0, -w},
                               {w, -2},
                               {w * 1.02, l * 0.5},
                               {w * 0.85, l},
                               {0, l + w * 0.8},
                               {-w * 0.85, l},
                               {-w * 1.05, l * 0.5}},
                              true);
    if (skin)
        p.skin(limb, k.skin, 1.1);
    else
        p.hide(limb, k.mantle && !near ? k.second : k.armour ? k.second : k.main, 1.1);
    if (skin) {
        p.border({{-w - 0.5, l * 0.5}, {w + 0.5, l * 0.5}}, 3, dye("gold"), 0);
        if (k.bare) p.curl(0, l * 0.2, 3);
    }
    if (k.armour || (k.mantle && near)) { // shoulder guard
        Colour guard = k.armour ? k.main : k.second;
        Path plate = Path().spline({{-w * 1.5, 1},
                                    {-w, -w * 1.35},
                                    {w * 0.6, -w * 1.45},
                                    {w * 1.7, -1},
                                    {w * 1.5, l * 0.62},
                                    {0, l * 0.75},
                                    {-w * 1.6, l * 0.58}},
                                   true);
        p.hide(plate, guard, 1.1);
        p.scales(
            Path().spline(
                {{-w * 1.2, 3}, {w * 1.3, 2}, {w * 1.2, l * 0.55}, {0, l * 0.62}, {-w * 1.2, l * 0.5}}, true),
            5, guard);
        p.fill(Path().brush({{-w * 1.5, l * 0.58}, {0, l * 0.74}, {w * 1.5, l * 0.6}}, {2.2, 2.6, 2.2}),
               k.trim);
        p.metal(Path().circle(0, -w * 0.5, 2.8), k.trim, 0.8);
    } else if (!skin) {
        p.curl(0, l * 0.35, 3);
    }
}

void hand(Pen& p, Colour skin, double y, double size) {
    p.skin(Path().spline({{-3.4 * size, y - 3},
                          {3 * size, y - 3.4},
                          {4.4 * size, y + 1},
                          {2.6 * size, y + 4.6},
                          {-2.4 * size, y + 4.6},
                          {-4 * size, y + 1}},
                         true),
           skin, 1);
    p.line(Path().moveTo(0.4 * size, y + 1.4).lineTo(3.6 * size, y + 0.8), 0.7);
}

void fore(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    if (!near) k.shade();
    double w = 4 * std::sqrt(b.width) * (h.lady() ? 0.8 : 1), l = b.fore;
    bool skin = k.bare || k.furs;
    hand(p, k.skin, l, h.lady() ? 0.82 : b.width > 1.2 ? 1.25 : 1.02);
    Path limb = Path().spline({{-w, 0},
                               {0, -w},
                               {w, 0},
                               {w * 0.95, l * 0.5},
                               {w * 0.72, l - 3},
                               {-w * 0.72, l - 3},
                               {-w * 0.98, l * 0.5}},
                              true);
    if (skin)
        p.skin(limb, k.skin, 1.1);
    else
        p.hide(limb, k.armour ? k.second : k.main, 1.1);
    if (!k.wideSleeve()) { // bracer
        Path guard =
            Path().polygon({{-w * 1.08, l * 0.4}, {w * 1.08, l * 0.4}, {w * 0.9, l - 3}, {-w * 0.9, l - 3}});
        p.metal(guard, skin ? dye("umber").lighter(0.1) : k.trim, 1);
        p.cut(Path().circle(0, l * 0.62, 1.3));
    }
}

void sleeve(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    if (!k.wideSleeve()) return;
    if (!near) k.shade();
    double l = h.lady() ? 31 : 25, w = h.lady() ? 9 : 11;
    (void)b;
    Path cloth = Path().spline({{-5, -7},
                                {3, -5},
                                {5.5, 3},
                                {w, l * 0.72},
                                {w * 0.7, l},
                                {-w * 0.5, l * 0.98},
                                {-w, l * 0.74},
                                {-7, 2}},
                               true);
    p.hide(cloth, k.main, 1.1);
    p.c.push();
    p.c.clip(cloth);
    p.fill(Path().brush({{-16, l * 0.84}, {0, l * 0.94}, {16, l * 0.82}}, {7, 8, 7}), k.second);
    p.fill(Path().brush({{-16, l * 0.7}, {0, l * 0.8}, {16, l * 0.68}}, {1.6, 1.8, 1.6}), k.trim);
    p.curl(0, l * 0.42, 4.4, !near);
    p.c.pop();
    p.line(cloth, 1.1);
}

void leg(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    if (!near) k.shade();
    double w = 6.2 * std::sqrt(b.width) * (h.lady() ? 0.82 : 1), l = b.thigh;
    Colour trousers = k.bare || k.furs ? k.main.mix(k.second, 0.5) : k.second.mix(k.main, 0.25);
    p.hide(Path().spline({{-w, -2},
                          {w, -2},
                          {w * 1.02, l * 0.5},
                          {w * 0.78, l},
                          {0, l + w * 0.7},
                          {-w * 0.78, l},
                          {-w * 1.05, l * 0.5}},
                         true),
           trousers, 1.1);
}

Colour footwear(const Cloth& k, bool near) {
    Colour boot = k.gown ? k.second.mix(k.main, 0.3) : k.robe || k.mantle ? rgb(0x3c2b30) : dye("umber");
    return near ? boot : boot.darker(0.2);
}

void shin(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    if (!near) k.shade();
    double w = 5 * std::sqrt(b.width) * (h.lady() ? 0.8 : 1), l = b.shin;
    Colour boot = footwear(k, near);
    p.hide(Path().spline({{-w, 0},
                          {0, -w * 0.9},
                          {w, 0},
                          {w * 1.02, l * 0.4},
                          {w * 0.72, l + 1},
                          {-w * 0.72, l + 1},
                          {-w * 1.1, l * 0.4}},
                         true),
           boot, 1.1);
    if (k.armour) {
        p.metal(Path().spline({{0, -3}, {w * 1.2, 0}, {w * 1.15, l * 0.45}, {w * 0.6, l * 0.8}, {-1, l * 0.6}},
                              true),
                k.trim, 0.9);
        p.cut(Path().circle(w * 0.5, l * 0.2, 1.3));
    } else
        p.fill(Path().rect(-w, 2, w * 2, 2.4), k.trim);
}

void foot(Pen& p, const Hero& h, const Build& b, bool near) {
    Cloth k(h);
    double w = std::sqrt(b.width) * (h.lady() ? 0.8 : 1), l = b.foot;
    Colour boot = footwear(k, near);
    p.hide(Path().spline({{-5 * w, -3},
                          {3 * w, -3.4},
                          {7 * w, -0.5},
                          {11.5 * w, -2.5},
                          {11 * w, l - 1},
                          {6 * w, l},
                          {-5 * w, l},
                          {-6 * w, l * 0.4}},
                         true),
           boot, 1.1);
    p.line(Path().moveTo(-5 * w, l - 0.8).lineTo(10.4 * w, l - 0.7), 1.2,
           dye("white").mix(boot, near ? 0.5 : 0.65));
}

void cape(Pen& p, const Hero& h) {
    if (h.cape == "-") return;
    Colour colour = dye(h.cape);
    Path cloth = Path().spline(
        {{-6, -3}, {7, -3}, {5, 20}, {4, 48}, {0, 70}, {-12, 74}, {-27, 69}, {-24, 44}, {-13, 18}}, true);
    p.hide(cloth, colour, 1.2);
    p.c.push();
    p.c.clip(cloth);
    p.stroke({{-3, 6}, {-8, 34}, {-16, 62}}, 1.3, colour.darker(0.45));
    p.stroke({{2, 6}, {-1, 34}, {-6, 62}}, 1.3, colour.darker(0.45));
    p.clouds(Path().rect(-26, 38, 32, 18), 9);
    p.border({{-30, 66}, {-12, 71}, {8, 66}}, 5, dye("gold"), 5);
    p.c.pop();
    p.line(cloth, 1.2);
}
} // namespace

const char* name(Joint joint) {
    static const char* names[] = {
        "cape",       "back",    "farWeapon",  "farArm",   "farSleeve", "farFore",   "farFoot",
        "farShin",    "farLeg",  "nearFoot",   "nearShin", "nearLeg",   "skirtBack", "skirtFront",
        "torso",      "head",    "lid",        "beard",    "bow1",      "bow2",      "bow3",
        "nearWeapon", "nearArm", "nearSleeve", "nearFore", "hip"};
    return names[joint];
}

Joint parent(Joint joint) {
    switch (joint) {
    case Cape:
    case Head:
    case NearArm:
    case FarArm: return Torso;
    case Back:
    case Lid:
    case Beard: return Head;
    case NearFore: return NearArm;
    case FarFore: return FarArm;
    case NearWeapon:
    case NearSleeve: return NearFore;
    case FarWeapon:
    case Bow1:
    case Bow2:
    case Bow3:
    case FarSleeve: return FarFore;
    case NearShin: return NearLeg;
    case FarShin: return FarLeg;
    case NearFoot: return NearShin;
    case FarFoot: return FarShin;
    default: return Hip;
    }
}

Build build(const Hero& h) {
    Build b;
    if (h.beast()) {
        bool bear = h.face.shape == "bear";
        b.fourLegs = true, b.thigh = 18, b.shin = 15, b.torso = 50, b.arm = 17, b.fore = 16, b.head = 0.62;
        b.width = bear ? 1.22 : 1, b.size = bear ? 1.3 : 1.2;
        return b;
    }
    if (h.cart()) {
        b.wheels = true, b.size = 1;
        return b;
    }
    if (h.lady()) b.width = 0.86, b.head = 0.48, b.arm = 15, b.fore = 16;
    if (h.build == "slim" && !h.lady()) b.width = 0.92;
    if (h.build == "stout") b.width = 1.32, b.arm = 17, b.head = 0.52;
    if (h.build == "fat") b.width = 1.62, b.arm = 19, b.fore = 18, b.head = 0.55, b.torso = 38, b.size = 1.14;
    if (h.build == "huge") b.width = 1.3, b.arm = 18, b.fore = 18, b.head = 0.5, b.size = 1.2;
    return b;
}

Places place(const Build& b, const Pose& q) {
    Places at{};
    if (b.wheels) {
        for (Place& place : at) place = {q.x + q.moveX, q.y + q.moveY, q.lean};
        Point left = turned({-27, -13}, q.lean), right = turned({27, -13}, q.lean),
              log = turned({q.nearX, -44}, q.lean);
        at[NearArm] = {q.moveX + q.x + left.x, q.moveY + q.y + left.y, q.nearFootTurn};
        at[NearFore] = {q.moveX + q.x + right.x, q.moveY + q.y + right.y, q.nearFootTurn};
        at[FarArm] = {q.moveX + q.x + left.x + 8, q.moveY + q.y + left.y - 4, q.nearFootTurn};
        at[FarFore] = {q.moveX + q.x + right.x + 8, q.moveY + q.y + right.y - 4, q.nearFootTurn};
        at[Head] = {q.moveX + q.x + log.x, q.moveY + q.y + log.y, q.lean + q.nod};
        return at;
    }
    double w = b.width;
    Point hip{q.x, -b.hip() + q.y};
    at[Hip] = {hip.x, hip.y, 0};
    at[Torso] = {hip.x, hip.y, q.lean};
    auto onTorso = [&](double x, double y) {
        Point t = turned({x, y}, q.lean);
        return Point{hip.x + t.x, hip.y + t.y};
    };
    Point neck = onTorso(1, -b.torso);
    double head = q.lean * 0.35 + q.nod;
    at[Head] = at[Lid] = {neck.x, neck.y, head};
    Point nape = turned({head::Nape.x * b.head, head::Nape.y * b.head}, head),
          chin = turned({head::Chin.x * b.head, head::Chin.y * b.head}, head);
    at[Back] = {neck.x + nape.x, neck.y + nape.y, head * 0.5};
    at[Beard] = {neck.x + chin.x, neck.y + chin.y, b.fourLegs ? head + q.nearAngle : head * 0.4};
    Point back = b.fourLegs ? onTorso(-9 * w, 3) : onTorso(-6 * w, -b.torso + 4);
    at[Cape] = {back.x, back.y, b.fourLegs ? q.farAngle : q.lean * 0.4 + 4};

    auto arm = [&](Point shoulder, Point hand, Joint upper, Joint lower, Joint sleeve, Joint held,
                   double angle) {
        double a, f;
        reach(shoulder, hand, b.arm, b.fore, 1, a, f);
        Point elbow{shoulder.x - std::sin(a * Pi / 180) * b.arm, shoulder.y + std::cos(a * Pi / 180) * b.arm};
        at[upper] = {shoulder.x, shoulder.y, a};
        at[lower] = {elbow.x, elbow.y, f};
        Point wrist{elbow.x + (hand.x - elbow.x) * 0.55, elbow.y + (hand.y - elbow.y) * 0.55};
        at[sleeve] = {wrist.x, wrist.y, f * 0.2};
        at[held] = {hand.x, hand.y, angle};
        return hand;
    };
    Point near = onTorso(b.fourLegs ? 3 : -5 * w, -b.torso + 9),
          far = onTorso(b.fourLegs ? 4 : 7 * w, -b.torso + (b.fourLegs ? 4 : 9));
    Point hand =
        arm(near, {near.x + q.nearX, near.y + q.nearY}, NearArm, NearFore, NearSleeve, NearWeapon, q.nearAngle);
    Point other{far.x + q.farX, far.y + q.farY};
    Point up = turned({0, -17}, q.nearAngle);
    other = {other.x + (hand.x + up.x - other.x) * q.hold, other.y + (hand.y + up.y - other.y) * q.hold};
    arm(far, other, FarArm, FarFore, FarSleeve, FarWeapon, q.farAngle);
    at[Bow1] = at[Bow2] = at[Bow3] = at[FarWeapon];

    auto leg = [&](double side, double x, double y, double turn, Joint upper, Joint lower, Joint foot) {
        Point from{hip.x + side, hip.y + 1}, to{x, y - b.foot};
        double a, f;
        reach(from, to, b.thigh, b.shin, -1, a, f);
        at[upper] = {from.x, from.y, a};
        at[lower] = {from.x - std::sin(a * Pi / 180) * b.thigh, from.y + std::cos(a * Pi / 180) * b.thigh, f};
        at[foot] = {to.x, to.y, turn};
        return a;
    };
    double n = leg(-2.5 * w, q.nearFootX, q.nearFootY, q.nearFootTurn, NearLeg, NearShin, NearFoot);
    double f = leg(2.5 * w, q.farFootX, q.farFootY, q.farFootTurn, FarLeg, FarShin, FarFoot);
    at[SkirtFront] = {hip.x, hip.y, std::min({n, f, 0.0}) * 0.55};
    at[SkirtBack] = {hip.x, hip.y, std::max({n, f, 0.0}) * 0.55};
    if (!b.fourLegs) at[Cape].turn += q.turn * 0.28; // it does not sink into the ground with its wearer
    if (q.turn != 0)
        for (Place& place : at) {
            Point t = turned({place.x - hip.x, place.y - hip.y}, q.turn);
            place = {hip.x + t.x, hip.y + t.y, place.turn + q.turn};
        }
    for (Place& place : at) place.x = place.x * b.size + q.moveX, place.y = place.y * b.size + q.moveY;
    return at;
}

void part(Pen& p, const Hero& h, Joint joint) {
    Build b = build(h);
    p.c.push();
    p.c.scale(b.size, b.size);
    if (!h.person()) {
        beast::part(p, h, b, joint);
        p.c.pop();
        return;
    }
    bool archer = weapon::use(h.weapon) == weapon::Use::Shoot;
    auto onHead = [&](Point at, void (*draw)(Pen&, const Hero&)) {
        p.c.scale(b.head, b.head);
        p.c.move(-at.x, -at.y);
        draw(p, h);
    };
    switch (joint) {
    case Cape: cape(p, h); break;
    case Back: onHead(head::Nape, head::back); break;
    case Head: onHead({0, 0}, head::front); break;
    case Lid: onHead({0, 0}, head::lid); break;
    case Beard: onHead(head::Chin, head::beard); break;
    // The far hand holds the bow, the near one draws it.
    case NearWeapon: weapon::draw(p, archer ? h.other : h.weapon, h); break;
    case FarWeapon: weapon::draw(p, archer ? h.weapon : h.other, h); break;
    case Bow1:
    case Bow2:
    case Bow3:
        if (archer) weapon::drawnBow(p, h, (joint - Bow1 + 1) / 3.0);
        break;
    case NearArm:
    case FarArm: arm(p, h, b, joint == NearArm); break;
    case NearFore:
    case FarFore: fore(p, h, b, joint == NearFore); break;
    case NearSleeve:
    case FarSleeve: sleeve(p, h, b, joint == NearSleeve); break;
    case NearLeg:
    case FarLeg: leg(p, h, b, joint == NearLeg); break;
    case NearShin:
    case FarShin: shin(p, h, b, joint == NearShin); break;
    case NearFoot:
    case FarFoot: foot(p, h, b, joint == NearFoot); break;
    case SkirtBack:
    case SkirtFront: skirt(p, h, b, joint == SkirtFront); break;
    case Torso: torso(p, h, b); break;
    default: break;
    }
    p.c.pop();
}

bool shows(const Hero& h, const Pose& pose, Joint joint) {
    int bow = weapon::use(h.weapon) == weapon::Use::Shoot ? int(std::lround(pose.drawn * 3)) : 0;
    switch (joint) {
    case Lid: return pose.asleep > 0.5;
    case FarWeapon: return bow == 0;
    case Bow1:
    case Bow2:
    case Bow3: return bow == joint - Bow1 + 1;
    default: return true;
    }
}

void drawBust(Canvas& c, const Hero& h, double faceX, double faceY, double size) {
    Build b = build(h);
    Pose upright;
    upright.nearX = -2, upright.nearY = 40, upright.farX = 2, upright.farY = 40;
    Places at = place(b, upright);
    double scale = size / b.head / b.size * (h.cart() ? 0.92 : 1);
    c.push();
    c.move(faceX, faceY);
    c.scale(scale, scale);
    c.move(-at[Head].x - 6 * b.head * b.size, -at[Head].y + 38 * b.head * b.size);
    if (h.cart()) c.move(-42, -10); // the beam's bronze head is its face
    Pen pen(c);
    for (Joint j : {Cape, Back, FarArm, Torso, Head, Beard, NearArm}) {
        if (!h.person() && j != Torso && j != Head && j != Beard) continue;
        c.push();
        c.move(at[j].x, at[j].y);
        c.turn(at[j].turn);
        part(pen, h, j);
        c.pop();
    }
    c.pop();
}

void drawFitted(Canvas& c, const Hero& h, Pose pose, bool half) {
    Build b = build(h);
    if (half && weapon::longShaft(h.weapon))
        pose.nearX = 31, pose.nearY = 12, pose.nearAngle = 20; // off the face
    // As large as its own height allows, then smaller and aside until nothing is cut but the lower edge.
    double foot = half ? -(b.hip() - 9) * b.size : 2, tall = half ? (b.torso + 114 * b.head + 11) * b.size
                                                             : weapon::longShaft(h.weapon) ? 182
                                                                                           : 158;
    Canvas probe(700, 400);
    probe.move(350, 300);
    draw(probe, h, pose, half);
    probe.erase(Path().rect(-350, foot, 700, 400));
    Box seen = probe.drawn();
    double margin = 2, left = seen.x - 350 - margin, right = seen.right() - 350 + margin,
           top = seen.y - 300 - margin;
    double scale = std::min({c.height() / tall, c.height() / (foot - top), c.width() / (right - left)});
    // Not clamped: where it fills the whole width, rounding may put the last place before the first.
    double x = std::min(std::max(c.width() * 0.44, -left * scale), c.width() - right * scale);
    c.push();
    c.move(x, c.height() - foot * scale);
    c.scale(scale, scale);
    draw(c, h, pose, half);
    c.pop();
}

void draw(Canvas& c, const Hero& h, const Pose& pose, bool shortGrip) {
    Places at = place(build(h), pose);
    Pen pen(c);
    for (int j = 0; j < Hip; j++) {
        if (!shows(h, pose, Joint(j))) continue;
        c.push();
        c.move(at[j].x, at[j].y);
        c.turn(at[j].turn);
        if (shortGrip && j == NearWeapon && weapon::longShaft(h.weapon)) c.move(0, 36 * build(h).size);
        part(pen, h, Joint(j));
        c.pop();
    }
}
} // namespace body
