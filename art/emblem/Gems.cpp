#include "art/emblem/Gems.h"
#include "art/Art.h"
#include "art/emblem/Beasts.h"
#include "art/emblem/Stuffs.h"
#include "art/emblem/Things.h"
#include "art/emblem/Weapons.h"
#include "art/puppets/Pen.h"

#include <fstream>
#include <sstream>
#include <stdexcept>

// The gems that heroes own: each is one thing in one colour, told by res/gems.txt.
namespace {
using Line = std::vector<Point>;

void horse(Pen& p, Colour coat) {
    Colour mane = coat.r + coat.g + coat.b > 1.7 ? dye("silver").darker(0.15) : coat.darker(0.55);
    for (int i = 0; i < 6; i++)
        p.hide(Path().spline({{-4.0 - i * 5, -36.0 + i * 10},
                              {-18.0 - i * 4, -42.0 + i * 11},
                              {-32.0 - i * 2, -27.0 + i * 13},
                              {-20.0 - i * 3, -26.0 + i * 12},
                              {-8.0 - i * 3, -18.0 + i * 11}},
                             true),
               mane, 1.5);
    p.hide(Path().spline({{-2, -36}, {-4, -48}, {6, -46}, {10, -35}}, true), coat, 2);
    p.hide(Path().spline({{-30, 46},
                          {-26, 10},
                          {-12, -24},
                          {2, -38},
                          {14, -35},
                          {24, -18},
                          {38, 4},
                          {43, 16},
                          {36, 26},
                          {25, 24},
                          {14, 12},
                          {6, 10},
                          {8, 28},
                          {18, 46}},
                         true),
           coat, 2.4);
    p.fill(Path().ellipse(12, -16, 4.6, 3.8), palette::ink);
    p.fill(Path().circle(13.5, -17, 1.3), Lamp);
    p.fill(Path().ellipse(38, 14, 1.9, 2.8), palette::ink);
    p.line(Path().moveTo(40, 22).curveTo(34, 20, 30, 18, 26, 18), 1.6);
    for (const Line& strap : {Line{{4, -33}, {14, -12}, {14, 12}}, Line{{22, -20}, {26, 0}, {22, 20}},
                              Line{{14, 12}, {22, 6}, {28, 4}}})
        p.border(strap, 4.2, dye("vermilion"), 6);
    p.metal(Path().circle(16, -2, 4), dye("gold"), 1.2);
    p.curl(-14, 14, 7);
}

void ox(Pen& p, Colour colour) {
    p.hide(Path().spline({{-40, -12}, {-20, -24}, {16, -22}, {30, -8}, {28, 10}, {-36, 12}}, true), colour,
           2.4);
    for (double x : {-32.0, -16.0, 10.0, 22.0})
        p.hide(Path().polygon({{x, 6}, {x + 8, 6}, {x + 7, 36}, {x + 1, 36}}), colour.darker(0.15), 2);
    p.hide(Path().spline({{18, -22}, {36, -28}, {46, -12}, {42, 2}, {26, 2}}, true), colour.lighter(0.1), 2.2);
    p.hide(Path().spline({{26, -26}, {24, -42}, {38, -46}, {32, -38}, {34, -28}}, true), dye("white"), 1.8);
    p.fill(Path().circle(36, -14, 2.6), palette::ink);
    p.border({{-38, -2}, {0, -4}, {28, 0}}, 6, dye("vermilion"), 7);
}

void mirror(Pen& p, Colour colour) {
    p.hide(Path().spline({{-4, 28}, {4, 28}, {9, 48}, {0, 44}, {-9, 48}}, true), colour, 1.8);
    p.metal(Path().circle(0, -6, 36), dye("bronze"), 2.6);
    p.fill(Path().circle(0, -6, 27),
           Paint::linear({-20, -30}, {20, 20},
                         {{0, rgb(0xf4fbff)}, {0.45, dye("silver")}, {0.55, rgb(0xffffff)}, {1, dye("iron")}}));
    p.line(Path().circle(0, -6, 27), 1.8);
    for (int i = 0; i < 8; i++) p.fill(Path().circle(0, -31.5, 2.4).turned(i * 45).moved(0, -6), colour);
}

void cloth(Pen& p, Colour colour) {
    p.hide(Path().spline({{-38, -20},
                          {-14, -34},
                          {10, -26},
                          {38, -34},
                          {36, 0},
                          {40, 28},
                          {8, 22},
                          {-20, 34},
                          {-40, 18},
                          {-34, 0}},
                         true),
           colour, 2.4);
    for (const Line& fold : {Line{{-26, -24}, {-20, 0}, {-26, 26}}, Line{{0, -28}, {6, -2}, {-2, 24}},
                             Line{{24, -30}, {20, 0}, {26, 24}}})
        p.stroke(fold, 2, colour.darker(0.45));
    p.rosette(-9, 0, 9), p.rosette(14, -4, 9);
    p.border({{-39, 20}, {-18, 32}, {8, 22}, {39, 28}}, 5, dye("gold"), 7);
}

void belt(Pen& p, Colour colour) {
    p.border({{-46, -4}, {-20, 12}, {20, 12}, {46, -4}}, 18, colour, 13);
    p.metal(Path().circle(0, 10, 19), dye("gold"), 2.4);
    p.c.push(), p.c.move(0, 10), p.c.scale(0.36, 0.36);
    beasts::head(p.c, "lion");
    p.c.pop();
}

void coil(Pen& p, Colour colour) {
    for (double r : {34.0, 26.0, 18.0}) {
        p.line(Path().ellipse(0, 0, r, r * 0.86), 8.5);
        p.line(Path().ellipse(0, 0, r, r * 0.86), 5.5, colour);
        for (int i = 0; i < int(r); i++)
            p.line(Path().moveTo(-2, -r * 0.86 - 2).lineTo(2, -r * 0.86 + 2).turned(i * 360.0 / int(r)), 0.8,
                   colour.darker(0.5));
    }
    p.fill(Path().brush({{10, 30}, {28, 42}, {44, 34}}, {6, 6, 4}), colour),
        p.line(Path().brush({{10, 30}, {28, 42}, {44, 34}}, {6, 6, 4}), 1.5);
}

void tassel(Pen& p, Colour colour) {
    p.line(Path().moveTo(0, -48).lineTo(0, -20), 3, dye("gold"));
    p.metal(Path().circle(0, -22, 9), dye("jade"), 2);
    for (int i = -3; i <= 3; i++)
        p.hide(
            Path().spline({{i * 2.0 - 2, -12}, {i * 2.0 + 2, -12}, {i * 7.0 + 4, 42}, {i * 7.0 - 4, 44}}, true),
            colour, 1.4);
    p.metal(Path().roundRect(-9, -16, 18, 9, 3), dye("gold"), 1.8);
}

void staff(Pen& p, Colour colour) {
    for (double turn : {-40.0, 40.0}) {
        Path rod = Path().roundRect(-4.5, -46, 9, 92, 4).turned(turn);
        p.hide(rod, colour, 2.2);
        for (double y : {-34.0, 30.0})
            p.metal(Path().roundRect(-5.5, y, 11, 7, 2).turned(turn), dye("gold"), 1.4);
    }
}

void boat(Pen& p, Colour colour) {
    p.hide(Path().spline({{4, -46}, {30, -30}, {32, 0}, {4, 4}}, true), dye("white"), 2);
    for (int i = 0; i < 3; i++) p.line(Path().moveTo(5, -32 + i * 13).lineTo(30, -26 + i * 11), 1.4);
    p.line(Path().moveTo(2, -48).lineTo(2, 12), 4, dye("umber"));
    p.hide(Path().spline({{-46, -2}, {-26, 10}, {20, 10}, {46, -4}, {34, 28}, {-30, 28}}, true), colour, 2.4);
    p.waves(Path().rect(-46, 24, 92, 18), 9);
}

void wheel(Pen& p, Colour colour) {
    for (int i = 0; i < 4; i++) p.hide(Path().roundRect(-4, -46, 8, 92, 3).turned(i * 45), colour, 1.6);
    p.hide(Path().circle(0, 0, 34).circle(0, 0, 24), colour, 2.2);
    p.metal(Path().circle(0, 0, 9), dye("bronze"), 2);
}

void fence(Pen& p, Colour colour) {
    for (double x : {-36.0, -12.0, 12.0, 36.0})
        p.hide(Path().roundRect(x - 5, -30, 10, 68, 3), colour, 2),
            p.metal(Path().circle(x, -34, 6), dye("gold"), 1.5);
    for (double y : {-18.0, 16.0}) p.hide(Path().roundRect(-44, y, 88, 8, 2), colour.lighter(0.12), 1.8);
    p.rosette(-24, 2, 10), p.rosette(0, 2, 10), p.rosette(24, 2, 10);
}

void snake(Pen& p, Colour colour) {
    Line body{{-30, 36}, {16, 40}, {34, 20}, {6, 10}, {-26, 6}, {-30, -18}, {-4, -26}, {18, -30}};
    p.hide(Path().brush(body, {3, 13, 15, 15, 14, 14, 13, 13}), colour, 2.2);
    p.hide(Path().spline({{10, -38}, {28, -44}, {42, -34}, {34, -24}, {14, -22}}, true), colour.lighter(0.1),
           2.2);
    p.fill(Path().circle(29, -36, 2.8), dye("vermilion"));
    p.line(Path().moveTo(40, -32).lineTo(50, -32).lineTo(54, -36).moveTo(50, -32).lineTo(54, -28), 1.6,
           dye("vermilion"));
}

void skull(Pen& p, Colour colour) {
    p.hide(Path().spline({{-28, 10},
                          {-34, -18},
                          {-16, -42},
                          {16, -42},
                          {34, -18},
                          {28, 10},
                          {16, 18},
                          {14, 36},
                          {-14, 36},
                          {-16, 18}},
                         true),
           dye("white"), 2.4);
    for (int side : {-1, 1}) {
        p.fill(Path().ellipse(side * 14, -8, 9, 10), colour), p.cut(Path().circle(side * 14, -7, 2.6));
        p.hide(Path().spline({{side * 22.0, -34}, {side * 44.0, -44}, {side * 42.0, -20}, {side * 32.0, -16}},
                             true),
               colour, 2);
    }
    p.fill(Path().polygon({{0, 4}, {-5, 14}, {5, 14}}), colour);
    for (double x : {-7.0, 0.0, 7.0}) p.line(Path().moveTo(x, 22).lineTo(x, 36), 2);
}

void flame(Pen& p, Colour colour) {
    p.metal(Path().spline({{-24, 22}, {24, 22}, {14, 44}, {-14, 44}}, true), dye("bronze"), 2.2);
    kit::flame(p.c, 0, 26, 56, 76, 3);
    (void)colour;
}

void altar(Pen& p, Colour colour) {
    for (int i = 0; i < 3; i++)
        p.hide(Path().roundRect(-44 + i * 9, 24 - i * 14, 88 - i * 18, 15, 2), i % 2 ? colour : dye("silver"),
               2);
    p.metal(Path().spline({{-14, -20}, {14, -20}, {9, -4}, {-9, -4}}, true), dye("bronze"), 2);
    for (double x : {-6.0, 0.0, 6.0})
        p.line(Path().moveTo(x, -20).lineTo(x, -42), 2.2, dye("crimson")),
            p.fill(Path().circle(x, -43, 2.4), dye("orange"));
}

void arrow(Pen& p, Colour colour) {
    p.c.push(), p.c.turn(45);
    p.line(Path().moveTo(0, -34).lineTo(0, 44), 6),
        p.line(Path().moveTo(0, -34).lineTo(0, 44), 3.4, dye("wood"));
    p.metal(Path().polygon({{-10, -26}, {0, -52}, {10, -26}, {0, -32}}), dye("silver"), 2);
    for (int side : {-1, 1})
        p.hide(Path().polygon({{0, 22}, {side * 13.0, 32}, {side * 13.0, 54}, {0, 44}}), colour, 1.8);
    p.c.pop();
}

void eyePatch(Pen& p, Colour colour) {
    p.fill(Path().brush({{-48, -30}, {0, -10}, {48, -34}}, {6, 7, 6}), dye("umber"));
    p.hide(Path().spline({{-28, -14}, {0, -26}, {28, -14}, {22, 18}, {0, 34}, {-22, 18}}, true), colour, 2.6);
    p.line(Path().circle(0, 2, 13), 2.4, dye("gold"));
    p.rosette(0, 2, 10);
}

void fish(Pen& p, Colour colour) {
    p.metal(Path().ellipse(0, 18, 46, 20), dye("gold"), 2.2);
    p.hide(Path().spline({{-28, 0}, {-44, -14}, {-42, 16}}, true), colour, 1.8);
    p.hide(Path().spline({{-30, 2}, {-4, -18}, {26, -12}, {40, 2}, {24, 14}, {-6, 16}}, true), dye("silver"),
           2.2);
    p.scales(Path().spline({{-24, 2}, {-4, -13}, {14, -9}, {14, 10}, {-6, 12}}, true), 9, dye("silver"));
    p.fill(Path().circle(28, -2, 2.8), palette::ink);
}

void clogs(Pen& p, Colour colour) {
    for (double y : {-16.0, 14.0}) {
        p.hide(Path().roundRect(-40, y, 78, 12, 5), colour, 2.2);
        for (double x : {-24.0, 14.0}) p.hide(Path().rect(x, y + 12, 9, 11), colour.darker(0.2), 1.8);
        p.fill(Path().brush({{-8, y}, {8, y - 13}, {26, y}}, {5, 6, 5}), dye("vermilion")),
            p.line(Path().brush({{-8, y}, {8, y - 13}, {26, y}}, {5, 6, 5}), 1.4);
    }
}

void thing(Canvas& c, const std::string& name, Colour colour, const std::string& sign) {
    using Own = void (*)(Pen&, Colour);
    using Plain = void (*)(Canvas&, Colour);
    using Written = void (*)(Canvas&, Colour, const std::string&);
    using Styled = void (*)(Canvas&, int, Colour);
    static const std::map<std::string, Own> own = {
        {"horse", horse}, {"ox", ox},         {"mirror", mirror}, {"cloth", cloth}, {"belt", belt},
        {"coil", coil},   {"tassel", tassel}, {"staff", staff},   {"boat", boat},   {"wheel", wheel},
        {"fence", fence}, {"snake", snake},   {"skull", skull},   {"flame", flame}, {"altar", altar},
        {"arrow", arrow}, {"mask", eyePatch}, {"fish", fish},     {"clogs", clogs}};
    static const std::map<std::string, Plain> plain = {
        {"stamp", things::stamp},     {"scroll", things::scroll},     {"jade", things::jade},
        {"lantern", things::lantern}, {"bar", things::bar},           {"pouch", things::pouch},
        {"pearl", things::pill},      {"padlock", things::padlock},   {"feather", things::feather},
        {"gourd", things::gourd},     {"cauldron", things::cauldron}, {"ring", things::ring},
        {"cup", stuffs::cup}};
    static const std::map<std::string, Written> written = {{"tablet", things::tablet},
                                                           {"flag", things::flag},
                                                           {"sheet", things::sheet},
                                                           {"jar", things::jar},
                                                           {"book", things::book}};
    static const std::map<std::string, Styled> styled = {{"sword", weapons::sword},
                                                         {"sabre", weapons::sabre},
                                                         {"bow", weapons::bow},
                                                         {"halberd", weapons::halberd}};
    Pen pen(c);
    if (auto f = own.find(name); f != own.end()) return f->second(pen, colour);
    if (auto f = plain.find(name); f != plain.end()) return f->second(c, colour);
    if (auto f = written.find(name); f != written.end()) return f->second(c, colour, sign);
    if (auto f = styled.find(name); f != styled.end()) return f->second(c, 3, colour);
    if (name == "letter") return things::letter(c, false, colour, sign);
    if (name == "chest") return things::chest(c, colour, dye("gold"));
    if (name == "crown") return things::crown(c, colour);
    if (name == "gown") return stuffs::robe(c, colour, dye("gold"), true);
    if (name == "crystal") return things::rawStone(c, colour);
    if (name == "shield") return weapons::shield(c, colour, dye("gold"));
    throw std::runtime_error("gems.txt: no such thing: " + name);
}

} // namespace

void Gem::draw(Canvas& c) const {
    ::thing(c, thing, dye(colour), sign);
}

std::vector<Gem> readGems(const std::string& resources) {
    std::ifstream in(resources + "/gems.txt");
    if (!in) throw std::runtime_error("cannot open " + resources + "/gems.txt");
    std::vector<Gem> gems;
    for (std::string line; std::getline(in, line);) {
        std::istringstream words(line.substr(0, line.find('#')));
        Gem t;
        if (!(words >> t.id >> t.thing >> t.colour)) continue;
        words >> t.sign;
        gems.push_back(t);
    }
    return gems;
}
