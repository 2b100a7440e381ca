#include "art/puppets/Head.h"

#include <cmath>

namespace head {
namespace {
using Line = std::vector<Point>;

// Outline from the nape over the crown down the profile to the throat.
Path profile(const std::string& shape) {
    Line front;
    if (shape == "lady")
        front = {{23, -67},   {30, -56},   {31.5, -46},   {31, -39},     {35, -32},
                 {39, -27.5}, {34.5, -23}, {35.5, -19.5}, {33.5, -16.5}, {34.5, -13.5},
                 {31, -9.5},  {29.5, -4},  {22, 1},       {12, 0},       {7, 4}};
    else if (shape == "strong")
        front = {{25, -67}, {32, -55},   {35, -47},   {32.5, -40},   {38, -32},
                 {44, -25}, {37, -20.5}, {39, -16.5}, {35.5, -13.5}, {38, -9.5},
                 {34, -6},  {35, 2},     {27, 7},     {13, 5},       {10, 9}};
    else if (shape == "heavy")
        front = {{25, -68},   {33, -56}, {37, -47}, {34, -41}, {39, -33}, {46, -26}, {39, -19.5}, {41, -15},
                 {37, -12.5}, {40, -8},  {36, -4},  {38, 4},   {30, 11},  {16, 12},  {12, 14}};
    else if (shape == "old")
        front = {{24, -67},     {32, -57},  {34, -47},  {31, -41}, {37, -32}, {43, -23.5}, {35, -20}, {36, -16},
                 {32.5, -13.5}, {36, -9.5}, {32.5, -6}, {35, 1},   {27, 4},   {13, 0},     {9, 6}};
    else if (shape == "gaunt")
        front = {{24, -68},    {31, -57}, {33, -47}, {30.5, -41},   {37, -32},
                 {45, -22},    {35, -20}, {36, -16}, {32.5, -13.5}, {35, -10},
                 {31.5, -6.5}, {34, 2},   {26, 5},   {11, -2},      {8, 6}};
    else
        front = {{24, -67},   {31, -55},     {32.5, -46}, {31, -40}, {36, -32},
                 {41.5, -26}, {35.5, -21.5}, {37, -17.8}, {34, -15}, {36, -11.5},
                 {32.5, -8},  {33, -1},      {25, 4},     {12, 1},   {8, 6}};
    Line all{{-15, 14}, {-17, -2}, {-30, -20}, {-34, -44}, {-22, -69}, {4, -77}};
    all.insert(all.end(), front.begin(), front.end());
    all.push_back({10, 16});
    return Path().spline(all, true);
}

void eye(Pen& p, const Hero& h) {
    const std::string& kind = h.face.eyes;
    Colour white = rgb(0xfff8e6);
    Colour iris = h.face.skin == "ghost" ? rgb(0x2f8f6a) : rgb(0x2a1510);
    double x = 17, y = -37;
    if (kind == "patch") {
        p.stroke({{32, -50}, {10, -48}, {-22, -36}}, 3.4);
        p.hide(Path().ellipse(20, -38, 9, 8), dye("black"), 1.6);
        p.line(Path().circle(20, -38, 4), 0.8, dye("gold"));
        return;
    }
    if (kind == "mask") { // gold over the upper face, light in the slit
        p.metal(
            Path().spline(
                {{34, -58}, {38, -44}, {41, -30}, {30, -27}, {14, -29}, {0, -34}, {-8, -46}, {4, -56}}, true),
            dye("gold"), 1.7);
        p.fill(Path().spline({{30, -39}, {18, -43}, {8, -41}, {18, -35}}, true), palette::ink);
        p.fill(Path().ellipse(20, -39.5, 4.5, 2.2), rgb(0xffd24a));
        p.curl(2, -45, 5);
        return;
    }
    if (kind == "thief") { // a dark cloth with a hole for the eye
        p.hide(
            Path().spline({{33, -50}, {36, -38}, {30, -28}, {8, -29}, {-14, -34}, {-16, -48}, {10, -52}}, true),
            dye("black"), 1.5);
        p.fill(Path().ellipse(18, -39, 7.5, 5.4), white);
        p.fill(Path().circle(21, -39, 3.2), iris);
        return;
    }
    if (kind == "round") {
        p.fill(Path().ellipse(x + 1, y, 8.2, 7.6), white);
        p.line(Path().ellipse(x + 1, y, 8.2, 7.6), 2.2);
        p.fill(Path().circle(x + 3, y + 0.4, 3.7), iris);
        p.fill(Path().circle(x + 4.2, y - 1, 1.2), white);
        return;
    }
    double open = kind == "narrow"   ? 4.2
                  : kind == "soft"   ? 9
                  : kind == "calm"   ? 6.4
                  : kind == "fierce" ? 7.4
                                     : 7;
    if (h.lady()) open += 1.8;
    double rise = kind == "soft" ? 1.5 : kind == "calm" ? 2.5 : 6; // how far the outer corner is drawn up
    Point in{28, y + 3}, out{6, y - rise + 1};
    Path almond = Path()
                      .moveTo(in.x, in.y)
                      .curveTo(x + 6, y - open, x - 4, y - open - rise * 0.4, out.x, out.y)
                      .curveTo(x - 4, y + open * 0.72 - 1, x + 5, y + open * 0.72 + 1.5, in.x, in.y)
                      .close();
    p.fill(almond, white);
    p.c.push();
    p.c.clip(almond);
    double r = kind == "narrow" ? 3.6 : h.lady() ? 5.2 : 4.3;
    p.fill(Path().circle(x + 2.5, y - 0.6, r), iris);
    p.fill(Path().circle(x + 4.2, y - 2.2, r * 0.3), white);
    p.c.pop();
    p.line(Path()
               .moveTo(in.x, in.y)
               .curveTo(x + 5, y + open * 0.72 + 1.5, x - 4, y + open * 0.72 - 1, out.x, out.y),
           1.1);
    // The upper lid is the line that gives the look.
    p.fill(Path().brush({{in.x + 1.5, in.y + 1.5},
                         {x + 5.5, y - open * 0.66},
                         {x - 4, y - open * 0.6 - rise * 0.35},
                         {out.x - 5, out.y - rise * 0.55 - 0.5}},
                        {1.2, 3.2, 3.4, 0.8}),
           palette::ink);
    if (h.lady()) p.stroke({{out.x + 2, out.y + 0.5}, {out.x - 3, out.y + 0.5}, {out.x - 6.5, out.y - 2}}, 1.5);
    if (kind == "fierce") p.stroke({{30, -42}, {27, -45}, {21, -46}}, 2);
}

void brow(Pen& p, const Hero& h) {
    Colour hair =
        dye(h.face.hair).mix(palette::ink, h.face.hair == "white" || h.face.hair == "grey" ? 0.05 : 0.75);
    const std::string& kind = h.face.brows;
    if (h.face.eyes == "mask" || h.face.eyes == "thief") return;
    bool stern = h.face.eyes == "fierce" || h.face.eyes == "round" || h.face.eyes == "phoenix";
    double dip = stern ? 2.5 : 0;
    if (kind == "thin")
        p.fill(Path().brush({{29, -46 + dip * 0.4}, {19, -51}, {5, -49}}, {1.2, 2.3, 0.5}), hair);
    else if (kind == "sword")
        p.fill(Path().brush({{31, -44 + dip * 0.6}, {18, -50}, {2, -56}}, {2.2, 5, 0.6}), hair);
    else if (kind == "thick")
        p.fill(Path().brush({{32, -44 + dip * 0.6}, {20, -50}, {8, -54}, {0, -52}}, {3.5, 6, 5.5, 0.6}), hair);
    else { // bushy: tufts along a heavy line
        Path tufts = Path().brush({{33, -44 + dip * 0.5}, {20, -50}, {4, -53}}, {5, 6.5, 2});
        p.fill(tufts, hair);
        for (int i = 0; i < 6; i++) {
            double x = 30 - i * 5, y = -47 - i * 1.3;
            p.stroke({{x, y + 1}, {x - 3, y - 4}, {x - 8, y - 7 - i * 0.5}}, 3, hair);
        }
        if (h.face.hair == "white" || h.face.hair == "grey")
            p.fill(Path().brush({{8, -53}, {-2, -48}, {-4, -38}}, {4, 3.6, 0.5}), hair);
    }
}

void faceDetails(Pen& p, const Hero& h) {
    Colour skin = dye(h.face.skin), shade = skin.mix(rgb(0x6a1d10), 0.55);
    const std::string& s = h.face.shape;
    // Cheek: rouge on the fair, shade on the others.
    Colour rouge = h.lady() ? rgb(0xe8493f) : rgb(0xc9402a);
    p.fill(Path().circle(14, -21, 13),
           Paint::radial({14, -21}, 12, {{0, rouge.with(h.lady() ? 0.5 : 0.3)}, {1, rouge.with(0)}}));
    double nose = s == "heavy" ? 39.5 : s == "strong" ? 38.5 : s == "lady" ? 34.8 : 36.5;
    p.stroke({{nose, -21.5}, {nose - 4, -22}, {nose - 4.5, -26}}, 1.8, shade.darker(0.35));
    // Mouth
    double mx = s == "heavy"    ? 38
                : s == "strong" ? 36.5
                                : 34,
           my = s == "heavy"  ? -12.5
                : s == "lady" ? -16.5
                              : -14;
    if (h.lady()) {
        p.fill(Path()
                   .moveTo(36, -19.5)
                   .curveTo(33, -21, 29, -18, 26.5, -16.3)
                   .curveTo(29, -12.5, 33, -11.5, 35.2, -13.6)
                   .close(),
               rgb(0xc4182a));
        p.stroke({{mx + 0.5, my}, {30, -16.4}, {26, -16.6}}, 1, rgb(0x5c0a12));
    } else {
        p.fill(Path().brush({{mx + 1.5, my - 1.2}, {mx - 5, my - 0.5}, {mx - 11, my + 0.5}}, {5, 3.8, 0.4}),
               rgb(0xa83524).with(0.75));
        p.stroke({{mx + 1, my}, {mx - 6, my + 0.2}, {mx - 13, my - 1 + (h.bearing == "fierce" ? 3.5 : 0)}},
                 1.7);
    }
    if (s == "old" || s == "gaunt") {
        p.stroke({{32, -25}, {25, -19}, {24, -11}}, 1.5, shade.darker(0.2));
        p.stroke({{8, -30}, {13, -20}, {10, -9}}, 1.3, shade.with(0.8));
    }
    if (s == "old") {
        p.stroke({{28, -60}, {18, -62}, {8, -60}}, 1, shade);
        p.stroke({{2, -37}, {-3, -36}, {-7, -38}}, 1.2, shade);
        p.stroke({{3, -34}, {-2, -31}, {-6, -31}}, 1.2, shade);
    }
    if (s == "heavy") p.stroke({{30, 6}, {20, 5}, {10, -3}}, 1.5, shade);
    if (h.face.skin == "red") p.stroke({{28, -58}, {24, -55}, {26, -52}}, 1.8, shade.darker(0.3));
}

void ear(Pen& p, const Hero& h) {
    bool lobes = h.hat.style == "crown" && h.face.eyes == "soft"; // long ears, the sign of a kind lord
    p.skin(
        Path().spline(
            {{-4, -43}, {-12, -46}, {-15, -36}, {-11, -25}, {-7, lobes ? -17.0 : -22.0}, {-3, -26}, {-4, -34}},
            true),
        dye(h.face.skin), 1.4);
    p.stroke({{-5, -40}, {-11, -40}, {-9, -29}}, 1.4);
    if (h.lady()) {
        p.metal(Path().circle(-6, -18, 2.4), dye("gold"), 0.8);
        p.fill(Path().spline({{-6, -16}, {-3.4, -9}, {-6, -6}, {-8.6, -9}}, true),
               dye(h.hat.trim == "gold" ? "jade" : h.hat.trim));
    } else if (h.dress.style == "furs" || h.dress.style == "bare")
        p.line(Path().circle(-7, -18, 4.5), 2, dye("gold"));
}

Colour hairColour(const Hero& h) {
    Colour c = dye(h.face.hair);
    return h.face.hair == "black" ? rgb(0x2c2129) : c;
}

// Strands scratched into the hair, through which a little light falls.
void strands(Pen& p, const std::vector<Line>& lines, const Hero& h) {
    bool light = h.face.hair == "white" || h.face.hair == "grey";
    for (auto& line : lines) p.stroke(line, 1.3, light ? palette::ink.with(0.55) : dye("amber").with(0.6));
}

void hair(Pen& p, const Hero& h) {
    Colour colour = hairColour(h);
    if (h.lady()) {
        p.hide(Path().spline({{25, -66},
                              {15, -63},
                              {8, -55},
                              {4, -46},
                              {1, -34},
                              {-1, -21},
                              {-5, -24},
                              {-7, -34},
                              {-14, -36},
                              {-15, -22},
                              {-20, -10},
                              {-31, -17},
                              {-37, -42},
                              {-25, -71},
                              {3, -81},
                              {19, -76}},
                             true),
               colour, 1.5);
        strands(p,
                {{{18, -70}, {0, -62}, {-16, -42}},
                 {{8, -75}, {-14, -66}, {-26, -40}},
                 {{1, -50}, {-2, -40}, {-3, -30}}},
                h);
        return;
    }
    if (h.hat.style == "bald") {
        p.hide(
            Path().spline(
                {{-8, -48}, {-14, -47}, {-16, -30}, {-18, -12}, {-28, -17}, {-35, -40}, {-29, -54}, {-16, -58}},
                true),
            colour.mix(dye(h.face.skin), 0.25), 1.3);
        return;
    }
    p.hide(Path().spline({{27, -65},
                          {17, -63},
                          {6, -58},
                          {2, -49},
                          {0, -36},
                          {-2, -22},
                          {-5, -33},
                          {-5, -45},
                          {-14, -47},
                          {-17, -32},
                          {-17, -10},
                          {-27, -14},
                          {-36, -41},
                          {-25, -70},
                          {3, -79},
                          {20, -75}},
                         true),
           colour, 1.4);
    strands(p,
            {{{16, -69}, {0, -62}, {-16, -46}},
             {{6, -74}, {-14, -66}, {-27, -40}},
             {{-20, -40}, {-24, -28}, {-22, -16}}},
            h);
}

void gem(Pen& p, double x, double y, double r, Colour colour) {
    p.fill(Path().circle(x, y, r),
           Paint::radial({x - r * 0.3, y - r * 0.3}, r * 1.1,
                         {{0, colour.lighter(0.75)}, {0.5, colour}, {1, colour.darker(0.4)}}));
    p.line(Path().circle(x, y, r), 1);
}

void tassel(Pen& p, double x, double y, double length, Colour colour) {
    p.hide(
        Path().spline(
            {{x - 2, y}, {x + 2, y}, {x + 4, y + length}, {x, y + length * 1.06}, {x - 4, y + length}}, true),
        colour, 1);
    p.line(Path().moveTo(x, y + 3).lineTo(x, y + length * 0.95), 0.7);
    gem(p, x, y, 2.4, dye("gold"));
}

// A flame-shaped plate over the brow, as generals and lords wear it.
void frontPlate(Pen& p, double x, double y, double size, Colour metal, Colour stone) {
    p.metal(Path().spline({{x, y + size * 0.5},
                           {x - size * 0.55, y + size * 0.15},
                           {x - size * 0.4, y - size * 0.35},
                           {x + size * 0.1, y - size * 1.05},
                           {x + size * 0.35, y - size * 0.3},
                           {x + size * 0.5, y + size * 0.15}},
                          true),
            metal);
    gem(p, x, y - size * 0.02, size * 0.24, stone);
}

void browBand(Pen& p, Colour colour, double width = 8) {
    p.border({{31, -60}, {12, -63}, {-14, -58}, {-36, -46}}, width, colour, 7);
}

void topknot(Pen& p, const Hero& h, double y = -84) {
    p.hide(Path().spline({{-14, y + 10}, {-19, y - 3}, {-8, y - 13}, {6, y - 9}, {8, y + 8}}, true),
           hairColour(h), 1.4);
    strands(p, {{{-12, y + 4}, {-7, y - 6}, {2, y - 5}}}, h);
}

void flower(Pen& p, double x, double y, double r, Colour colour) {
    for (int i = 0; i < 6; i++)
        p.hide(Path().ellipse(0, -r * 0.62, r * 0.36, r * 0.46).turned(i * 60 + 10).moved(x, y), colour, 0.8);
    gem(p, x, y, r * 0.28, dye("gold"));
}

void pin(Pen& p, Point from, Point to, Colour colour) {
    p.line(Path().moveTo(from.x, from.y).lineTo(to.x, to.y), 3);
    p.line(Path().moveTo(from.x, from.y).lineTo(to.x, to.y), 1.7, dye("gold"));
    gem(p, to.x, to.y, 3.2, colour);
}

void hat(Pen& p, const Hero& h) {
    const std::string& kind = h.hat.style;
    Colour a = dye(h.hat.colour), b = dye(h.hat.trim);
    if (kind == "crown") { // a board with strings of beads, as lords wear before their people
        p.metal(Path().spline({{28, -63}, {25, -82}, {0, -88}, {-27, -80}, {-32, -56}, {0, -65}}, true), a);
        p.waves(Path().polygon({{22, -68}, {20, -79}, {-20, -79}, {-24, -63}}), 6);
        browBand(p, b, 7);
        p.hide(Path().polygon({{-44, -84}, {46, -97}, {47, -90}, {-43, -77}}), b, 1.6);
        p.line(Path().moveTo(-42, -80).lineTo(45, -93), 1.4, dye("gold"));
        for (int side = 0; side < 2; side++)
            for (int i = 0; i < 3; i++) {
                double x = side ? -42 + i * 5.5 : 45 - i * 5.5, y = side ? -76 - i * 0.8 : -89 + i * 0.8;
                int beads = side ? 5 : 5;
                p.line(Path().moveTo(x, y).lineTo(x, y + beads * 4.6), 0.7);
                for (int k = 0; k < beads; k++) gem(p, x, y + 3 + k * 4.6, 1.9, k % 2 ? Lamp : b);
            }
        gem(p, 10, -75, 4, dye("vermilion"));
    } else if (kind == "royal") { // tall, leaning back, ribbed with gold
        p.hide(Path().spline({{29, -61},
                              {30, -74},
                              {24, -92},
                              {6, -108},
                              {-20, -110},
                              {-30, -98},
                              {-22, -84},
                              {-33, -66},
                              {-34, -52},
                              {0, -62}},
                             true),
               a, 1.7);
        for (int i = 0; i < 4; i++) {
            double d = i * 9;
            p.fill(Path().brush({{24.0 - d, -66.0 + i * 0.6},
                                 {20 - d, -84.0 + i * 1.4},
                                 {2 - d * 0.8, -102.0},
                                 {-16 - d * 0.3, -104 + i * 2.5}},
                                {1.6, 2.4, 2, 0.7}),
                   b);
        }
        p.rosette(-24, -68, 6);
        browBand(p, b, 8);
        frontPlate(p, 21, -70, 15, b, dye(h.hat.colour == "crimson" ? "jade" : "vermilion"));
        pin(p, {-12, -74}, {-44, -86}, dye("vermilion"));
    } else if (kind == "coronet") { // a small crown round the tied hair
        topknot(p, h, -88);
        p.metal(Path().spline({{13, -76},
                               {18, -92},
                               {9, -88},
                               {4, -101},
                               {-5, -90},
                               {-14, -97},
                               {-17, -86},
                               {-24, -88},
                               {-17, -74},
                               {-2, -79}},
                              true),
                a, 1.3);
        gem(p, 3, -86, 4, b);
        pin(p, {22, -87}, {-30, -79}, b);
        p.fill(Path().brush({{30, -60}, {12, -64}, {-14, -59}, {-35, -46}}, {4, 4.4, 4.4, 3}), b);
        p.line(Path().brush({{30, -60}, {12, -64}, {-14, -59}, {-35, -46}}, {4, 4.4, 4.4, 3}), 1);
        gem(p, 25, -61.5, 3.6, a);
    } else if (kind == "helmet" || kind == "cap") {
        bool plain = kind == "cap";
        // Neck guard of plates
        Path guard = Path().spline(
            {{-8, -52}, {-14, -30}, {-12, -8}, {-22, 2}, {-40, -2}, {-40, -28}, {-36, -54}}, true);
        p.hide(guard, plain ? dye("brown") : a.mix(b, 0.35), 1.4);
        p.scales(guard, 8.5, plain ? dye("brown") : a);
        p.metal(Path().spline(
                    {{31, -59}, {29, -74}, {14, -89}, {-4, -93}, {-23, -86}, {-36, -66}, {-37, -46}, {-8, -56}},
                    true),
                a, 1.7);
        if (plain) {
            p.line(Path().moveTo(-4, -92).curveTo(-14, -80, -16, -68, -13, -55), 1.3);
            p.line(Path().moveTo(4, -91).curveTo(10, -80, 12, -70, 10, -60), 1.3);
        } else {
            for (double x : {-20.0, -6.0, 8.0}) p.rosette(x, -73 - (x < 0 ? 0 : 1), 5.6, 6);
        }
        browBand(p, plain ? a.darker(0.25) : b, plain ? 7 : 8.5);
        if (!plain) {
            p.metal(Path().spline({{34, -58}, {24, -64}, {21, -56}, {29, -52}}, true), b);
            frontPlate(p, 23, -70, 17, dye("gold"), b);
            // Cheek guard
            p.metal(Path().spline({{0, -53}, {4, -38}, {1, -20}, {-6, -14}, {-12, -26}, {-12, -50}}, true), a,
                    1.2);
            p.rosette(-4, -36, 5, 5);
        }
        // Spike and horsehair
        p.metal(Path().polygon({{-7, -91}, {-1, -91}, {-3, -104}, {-5, -104}}), dye("gold"), 1);
        p.hide(Path().spline({{-4, -112},
                              {2, -104},
                              {-4, -99},
                              {-18, -94},
                              {-36, -84},
                              {-48, -66},
                              {-47, -84},
                              {-32, -102},
                              {-14, -110}},
                             true),
               b.mix(dye("vermilion"), plain ? 0.6 : 0), 1.3);
        p.stroke({{-6, -106}, {-24, -98}, {-40, -82}}, 1.4);
        p.stroke({{-6, -102}, {-22, -94}, {-32, -85}}, 1);
        gem(p, -4, -105, 4, dye("gold"));
    } else if (kind == "lion") { // a lion's head bites the brow, its mane falls back
        for (int i = 0; i < 9; i++) {
            double t = i / 8.0, x = 12 - t * 56, y = -98 + t * t * 74;
            p.hide(Path().spline({{x + 12, y + 6},
                                  {x + 4, y - 11},
                                  {x - 14, y - 9 + t * 10},
                                  {x - 9, y + 4},
                                  {x - 12, y + 13},
                                  {x + 6, y + 17}},
                                 true),
                   a, 1.2);
            p.stroke({{x + 5, y + 4}, {x - 3, y - 3}, {x - 9, y - 3 + t * 8}}, 1.1);
        }
        p.hide(Path().spline({{40, -64},
                              {42, -77},
                              {33, -84},
                              {25, -96},
                              {6, -101},
                              {-14, -94},
                              {-27, -76},
                              {-32, -50},
                              {-14, -53},
                              {6, -60},
                              {24, -59}},
                             true),
               a, 1.7);
        p.metal(Path().spline({{16, -97}, {9, -113}, {0, -112}, {-2, -97}}, true), b, 1.3); // ear
        p.fill(Path().ellipse(20, -82, 6.4, 5.4), Lamp);
        p.line(Path().ellipse(20, -82, 6.4, 5.4), 1.8);
        p.fill(Path().circle(22.5, -81.5, 2.8), palette::ink);
        p.fill(Path().brush({{30, -88}, {20, -92}, {8, -88}}, {3, 5, 1}), dye("gold"));
        p.fill(Path().ellipse(39, -77, 4.6, 3.6), dye("vermilion"));
        p.line(Path().ellipse(39, -77, 4.6, 3.6), 1.2);
        for (int i = 0; i < 5; i++)
            p.hide(Path().polygon({{37.0 - i * 7, -65.0 + i * 0.9},
                                   {32.0 - i * 7, -64.0 + i * 0.9},
                                   {34.5 - i * 7, -53.0 + i * 0.6}}),
                   dye("white"), 1);
        p.line(Path().moveTo(40, -66).curveTo(28, -68, 10, -64, -10, -58), 2);
        p.curl(-4, -78, 7);
        p.curl(-18, -66, 6);
        p.metal(Path().spline({{-2, -53}, {3, -38}, {0, -20}, {-7, -14}, {-13, -26}, {-13, -50}}, true), b,
                1.2);
        p.rosette(-5, -36, 5, 5);
    } else if (kind == "plumes") {
        // A golden crown round the knot of hair, the feathers rise from its sides; a band with a flame plate.
        topknot(p, h, -92);
        p.metal(Path().spline({{18, -73},
                               {25, -88},
                               {19, -100},
                               {10, -94},
                               {2, -110},
                               {-8, -95},
                               {-20, -101},
                               {-27, -88},
                               {-25, -72},
                               {-4, -77}},
                              true),
                a, 1.6);
        p.curl(10, -85, 6);
        p.curl(-14, -84, 6, true);
        gem(p, 0, -91, 5, b);
        p.border({{20, -74}, {-4, -78}, {-27, -72}}, 6, a, 5);
        browBand(p, b, 8);
        frontPlate(p, 24, -69, 17, a, b);
    } else if (kind == "hood") { // a soft cap whose ends fall on the back
        p.hide(Path().spline({{-24, -62}, {-16, -40}, {-20, -12}, {-34, 8}, {-50, 4}, {-46, -20}, {-42, -50}},
                             true),
               a, 1.5);
        p.stroke({{-28, -52}, {-30, -28}, {-38, -2}}, 1.5);
        p.stroke({{-34, -50}, {-39, -26}, {-45, -4}}, 1.2);
        p.hide(Path().spline(
                   {{31, -60}, {33, -76}, {20, -94}, {-4, -101}, {-28, -94}, {-41, -74}, {-40, -46}, {-8, -58}},
                   true),
               a, 1.7);
        p.stroke({{16, -92}, {-4, -84}, {-20, -62}}, 1.6);
        p.stroke({{-4, -99}, {-22, -86}, {-32, -62}}, 1.6);
        p.curl(6, -76, 8);
        p.curl(-24, -72, 6, true);
        browBand(p, b, 8);
        frontPlate(p, 22, -73, 17, b, dye("vermilion"));
    } else if (kind == "scarf") { // upright folds with a band, a scholar's cap
        p.hide(Path().spline({{29, -62},
                              {33, -88},
                              {30, -107},
                              {8, -113},
                              {-16, -110},
                              {-33, -101},
                              {-30, -78},
                              {-36, -50},
                              {-6, -61}},
                             true),
               a, 1.7);
        for (int i = 0; i < 5; i++) {
            double x = 23 - i * 11;
            p.fill(
                Path().brush({{x, -67 + i * 1.4}, {x + 1.5, -88}, {x - 0.5, -107 + i * 0.8}}, {1.2, 2.4, 1.4}),
                i % 2 ? b : b.mix(a, 0.25));
        }
        browBand(p, b, 8);
        gem(p, 24, -63, 4.6, dye("jade"));
        p.hide(Path().spline({{-30, -54}, {-25, -30}, {-32, -6}, {-41, -8}, {-37, -34}}, true), b, 1.2);
    } else if (kind == "official") { // black gauze with a step and a long wing
        p.hide(Path().spline({{28, -61},
                              {29, -78},
                              {16, -86},
                              {12, -102},
                              {-8, -110},
                              {-28, -102},
                              {-33, -76},
                              {-36, -48},
                              {-6, -60}},
                             true),
               a, 1.7);
        p.stroke({{26, -79}, {8, -84}, {-20, -82}}, 2, b);
        p.coins(Path().polygon({{8, -88}, {6, -101}, {-22, -101}, {-26, -87}}), 9);
        browBand(p, b, 7);
        p.hide(Path().spline({{-30, -74}, {-44, -84}, {-66, -84}, {-70, -77}, {-54, -72}, {-32, -66}}, true), a,
               1.4);
        p.stroke({{-34, -73}, {-48, -78}, {-64, -79}}, 1.6, b);
        p.rosette(18, -72, 5.5, 6);
    } else if (kind == "turban") {
        p.hide(Path().spline({{-26, -58}, {-26, -34}, {-36, -8}, {-50, -6}, {-44, -30}, {-42, -56}}, true), a,
               1.4);
        p.hide(Path().spline(
                   {{32, -58}, {35, -76}, {20, -95}, {-8, -101}, {-34, -88}, {-41, -64}, {-36, -46}, {-6, -56}},
                   true),
               a, 1.7);
        for (auto& fold : std::vector<Line>{{{33, -70}, {6, -70}, {-36, -54}},
                                            {{28, -84}, {2, -80}, {-40, -66}},
                                            {{14, -95}, {-10, -90}, {-38, -78}}})
            p.stroke(fold, 2.2, a.darker(0.5));
        p.hide(Path().spline(
                   {{-30, -72}, {-42, -88}, {-54, -82}, {-44, -68}, {-58, -62}, {-48, -52}, {-34, -60}}, true),
               b, 1.4);
        gem(p, 21, -76, 6, b);
        p.rosette(2, -88, 5, 6);
    } else if (kind == "wild") {
        // Tangled locks that nobody has tied, some over the face.
        for (int i = 0; i < 8; i++) {
            double x = 10 - i * 6.5, y = -76 + i * i * 0.75, far = 16 + i % 3 * 7;
            p.hide(
                Path().brush(
                    {{x + 8, y + 8}, {x - 6, y - 7}, {x - far - 4, y - 2 + i}, {x - far - 12, y + 22 + i * 3}},
                    {10, 13, 9, 1}),
                hairColour(h).lighter(i % 2 * 0.08), 1.2);
        }
        for (double x : {27.0, 19.0, 8.0})
            p.hide(
                Path().brush({{x - 14, -76}, {x, -66}, {x + 3, -50}, {x - 3, -32 - x * 0.3}}, {8, 7, 5, 0.8}),
                hairColour(h), 1);
    } else if (kind == "lotus") { // the small crown of those who study the Way, with a long pin
        topknot(p, h, -86);
        for (int i = 0; i < 5; i++) {
            double t = (i - 2) * 24.0;
            p.hide(
                Path().spline({{-6, 4}, {-8, -14}, {0, -27}, {8, -14}, {6, 4}}, true).turned(t).moved(-5, -80),
                i % 2 ? a : a.lighter(0.18), 1.2);
        }
        p.border({{16, -78}, {-4, -80}, {-25, -74}}, 7, b, 6);
        pin(p, {24, -92}, {-36, -80}, dye("vermilion"));
        p.fill(Path().brush({{30, -61}, {12, -65}, {-14, -60}, {-35, -47}}, {3, 3.4, 3.4, 2.4}), a);
        p.line(Path().brush({{30, -61}, {12, -65}, {-14, -60}, {-35, -47}}, {3, 3.4, 3.4, 2.4}), 0.9);
    } else if (kind == "bun") {
        p.hide(Path().spline({{-4, -78}, {6, -94}, {-4, -112}, {-26, -111}, {-38, -94}, {-30, -76}}, true),
               hairColour(h), 1.5);
        strands(p, {{{-8, -82}, {-4, -96}, {-18, -106}}, {{-20, -80}, {-14, -92}, {-26, -102}}}, h);
        p.border({{3, -80}, {-14, -82}, {-32, -76}}, 5.5, b, 5);
        flower(p, 2, -78, 12, a);
        flower(p, -14, -73, 8, b);
        pin(p, {-10, -94}, {-46, -106}, a);
        tassel(p, -45, -103, 15, a);
        p.stroke({{26, -66}, {13, -62}, {6, -52}}, 1.6, b);
    } else if (kind == "loops") { // two flying loops of hair
        for (double x : {-24.0, 2.0}) {
            Path loop = Path().spline(
                {{x - 6, -74}, {x - 19, -98}, {x - 8, -122}, {x + 10, -116}, {x + 12, -92}, {x + 6, -74}},
                true);
            loop.add(
                Path().spline({{x - 2, -84}, {x - 9, -99}, {x - 4, -112}, {x + 4, -107}, {x + 5, -92}}, true));
            p.hide(loop, hairColour(h), 1.5);
        }
        p.border({{12, -78}, {-8, -82}, {-34, -74}}, 6, b, 5.5);
        flower(p, 9, -76, 12, a);
        p.metal(Path().spline({{27, -66}, {23, -80}, {17, -72}, {12, -80}, {10, -67}, {18, -62}}, true),
                dye("gold"), 1);
        gem(p, 19, -69, 3, a);
        pin(p, {-26, -80}, {-48, -86}, a);
        tassel(p, -47, -83, 20, a);
    } else if (kind == "phoenix") { // a golden bird on the hair, beads from its beak
        p.hide(Path().spline({{0, -78}, {4, -96}, {-10, -108}, {-32, -100}, {-38, -82}, {-28, -72}}, true),
               hairColour(h), 1.5);
        for (int i = 0; i < 4; i++)
            p.metal(Path().spline({{-8.0, -88},
                                   {-20.0 - i * 8, -112.0 + i * 6},
                                   {-36.0 - i * 5, -124.0 + i * 13},
                                   {-40.0 - i * 4, -112.0 + i * 12},
                                   {-24, -92}},
                                  true),
                    i % 2 ? a : b, 1);
        p.metal(Path().spline({{-12, -80},
                               {4, -80},
                               {16, -86},
                               {20, -98},
                               {30, -95},
                               {23, -103},
                               {14, -103},
                               {8, -94},
                               {-6, -95},
                               {-18, -90}},
                              true),
                a, 1.3);
        gem(p, 18, -98, 1.7, palette::ink);
        p.border({{24, -68}, {0, -78}, {-32, -72}}, 6, a, 6);
        gem(p, 18, -71, 3.6, b);
        p.line(Path().moveTo(30, -94).lineTo(30, -72), 0.8);
        for (int i = 0; i < 4; i++) gem(p, 30, -90 + i * 5.2, 2.1, i % 2 ? b : Lamp);
        flower(p, -22, -72, 9, b);
    } else if (kind == "tail") {
        p.fill(Path().brush({{30, -61}, {12, -66}, {-14, -62}, {-36, -50}}, {5, 6, 6, 4}), a);
        p.line(Path().brush({{30, -61}, {12, -66}, {-14, -62}, {-36, -50}}, {5, 6, 6, 4}), 1.1);
        frontPlate(p, 23, -67, 12, b, a);
        p.metal(Path().spline({{-16, -76}, {-20, -92}, {-34, -90}, {-36, -76}, {-26, -70}}, true), b, 1.2);
        p.rosette(-26, -81, 5, 5);
    } else if (kind == "horns") {
        for (int i = 0; i < 7; i++) { // fur
            double x = 30 - i * 11, y = -66 - 22 * std::sin((i + 0.6) / 7.2 * 3.1);
            p.hide(
                Path().spline(
                    {{x + 8, y + 12}, {x + 5, y - 5}, {x - 3, y - 10}, {x - 9, y - 3}, {x - 9, y + 14}}, true),
                a, 1.2);
        }
        p.hide(Path().spline({{32, -58}, {30, -72}, {8, -84}, {-20, -80}, {-38, -62}, {-37, -46}, {-6, -56}},
                             true),
               a, 1.5);
        browBand(p, b, 9);
        p.hide(Path().spline({{8, -80}, {22, -96}, {22, -118}, {12, -130}, {35, -114}, {34, -92}, {20, -74}},
                             true),
               dye("white"), 1.6);
        p.hide(
            Path().spline(
                {{-22, -78}, {-38, -90}, {-44, -112}, {-38, -126}, {-56, -108}, {-52, -84}, {-34, -66}}, true),
            dye("white"), 1.6);
        for (int i = 0; i < 3; i++) {
            p.stroke({{20.0 - i * 1.5, -86.0 - i * 10}, {26, -88.0 - i * 10}, {33, -92.0 - i * 8}}, 1.4);
            p.stroke({{-36.0 - i * 3, -84.0 - i * 11}, {-42, -82.0 - i * 11}, {-51, -86.0 - i * 9}}, 1.4);
        }
        frontPlate(p, 19, -70, 14, dye("gold"), b);
    } else if (kind == "flames") { // feathers like tongues of fire
        for (int i = 0; i < 8; i++) {
            double t = i / 7.0, angle = 38 - t * 150;
            double size = 1.05 + 0.42 * std::sin(t * 3.1);
            Path tongue =
                Path()
                    .spline({{-7, 0}, {-9, -17}, {-1, -31}, {-4, -45}, {8, -27}, {8, -10}, {6, 0}}, true)
                    .scaled(size, size)
                    .turned(angle)
                    .moved(6 - t * 30, -66 + t * 8);
            p.hide(tongue, i % 2 ? a : b.mix(a, 0.35), 1.2);
            p.cut(
                Path().ellipse(0, -18, 1.6, 6).scaled(size, size).turned(angle).moved(6 - t * 30, -66 + t * 8));
        }
        p.border({{29, -62}, {10, -68}, {-16, -64}, {-36, -50}}, 8, b, 7);
        frontPlate(p, 21, -70, 14, b, dye("jade"));
    } else if (kind == "straw") {
        p.hide(Path().spline(
                   {{56, -48}, {40, -64}, {4, -104}, {-8, -104}, {-42, -62}, {-62, -38}, {-24, -52}, {16, -58}},
                   true),
               a, 1.7);
        for (int i = 0; i < 7; i++)
            p.line(Path().moveTo(-2, -101).lineTo(50 - i * 17,
                                                  -51 - (i > 1 && i < 5 ? 4 : 0) + (i > 4 ? (i - 4) * 5 : 0)),
                   0.9, a.darker(0.5));
        for (int i = 1; i < 4; i++)
            p.stroke({{5.0 + i * 11, -98.0 + i * 11}, {-2, -96.0 + i * 11.5}, {-10.0 - i * 12, -96.0 + i * 13}},
                     1.4, b);
        gem(p, -2, -104, 4.5, b);
        p.stroke({{2, -56}, {6, -30}, {18, 3}}, 1.8, b);
    } else if (kind == "band") {
        topknot(p, h, -86);
        p.fill(Path().brush({{32, -58}, {12, -63}, {-14, -58}, {-36, -46}}, {7, 8, 8, 6}), a);
        p.line(Path().brush({{32, -58}, {12, -63}, {-14, -58}, {-36, -46}}, {7, 8, 8, 6}), 1.3);
        p.hide(Path().spline({{-34, -50}, {-48, -42}, {-62, -46}, {-56, -34}, {-40, -36}}, true), a, 1.2);
        p.hide(Path().spline({{-34, -46}, {-46, -30}, {-56, -24}, {-46, -18}, {-36, -34}}, true), a, 1.2);
        p.border({{8, -77}, {-5, -79}, {-18, -75}}, 6, b, 5);
        gem(p, 20, -61, 4, b);
    } else if (kind == "bones") {
        for (int i = 0; i < 6; i++) {
            double t = i / 5.0;
            p.hide(Path()
                       .spline({{-6, 0}, {-7, -26}, {0, -48}, {7, -26}, {6, 0}}, true)
                       .turned(35 - t * 110)
                       .moved(14 - t * 40, -66),
                   i % 2 ? b : dye("vermilion"), 1.2);
            p.line(Path().moveTo(0, -4).lineTo(0, -40).turned(35 - t * 110).moved(14 - t * 40, -66), 0.9);
        }
        p.hide(Path().spline({{36, -60},
                              {36, -74},
                              {20, -84},
                              {2, -80},
                              {-2, -66},
                              {8, -58},
                              {20, -56},
                              {26, -52},
                              {34, -53}},
                             true),
               a, 1.6); // a beast's skull
        p.fill(Path().ellipse(19, -70, 5, 5.5), palette::ink);
        p.fill(Path().ellipse(33, -66, 2.2, 1.8), palette::ink);
        for (int i = 0; i < 4; i++) p.line(Path().moveTo(32 - i * 4, -55).lineTo(32 - i * 4, -60), 1.2);
        p.border({{4, -64}, {-14, -60}, {-36, -46}}, 7, b, 7);
    } else if (kind == "bald") {
        p.stroke({{16, -72}, {0, -75}, {-14, -70}}, 2, Lamp.with(0.8));
        p.border({{31, -57}, {12, -61}, {-14, -56}, {-36, -44}}, 6, b, 7);
        p.stroke({{10, -68}, {14, -60}, {12, -50}}, 1.6, dye("crimson").darker(0.3)); // a scar
    }
}
} // namespace

void back(Pen& p, const Hero& h) {
    const std::string& kind = h.hat.style;
    Colour a = dye(h.hat.colour), b = dye(h.hat.trim);
    Colour hairy = hairColour(h);
    if (kind == "plumes") { // two pheasant feathers, barred
        for (int i = 0; i < 2; i++) {
            Line spine = i ? Line{{-14, -90}, {-30, -111}, {-58, -113}, {-92, -92}, {-118, -52}, {-130, -16}}
                           : Line{{12, -92}, {26, -110}, {48, -112}, {72, -98}, {90, -70}, {98, -42}};
            Path feather = Path().brush(spine, {3, 9, 10, 8, 1});
            p.hide(feather, b.mix(dye("amber"), i ? 0.55 : 0.3), 1.2);
            Line fine = smooth(spine, 7);
            for (size_t k = 4; k + 2 < fine.size(); k += 2) {
                double dx = fine[k + 1].x - fine[k].x, dy = fine[k + 1].y - fine[k].y, n = std::hypot(dx, dy);
                p.line(Path()
                           .moveTo(fine[k].x - dy / n * 4, fine[k].y + dx / n * 4)
                           .lineTo(fine[k].x + dx / n * 2.5, fine[k].y + dy / n * 2.5)
                           .lineTo(fine[k].x + dy / n * 4, fine[k].y - dx / n * 4),
                       1.7);
            }
            p.line(Path().spline(spine), 0.8, Lamp);
        }
    } else if (kind == "tail") {
        p.hide(Path().spline({{-28, -86},
                              {-48, -94},
                              {-66, -76},
                              {-70, -44},
                              {-84, -16},
                              {-62, -24},
                              {-50, -50},
                              {-44, -72},
                              {-30, -74}},
                             true),
               hairy, 1.5);
        strands(p, {{{-34, -82}, {-56, -74}, {-64, -40}}, {{-34, -78}, {-50, -66}, {-58, -38}}}, h);
        p.hide(Path().spline({{-32, -80}, {-52, -60}, {-54, -30}, {-62, -8}, {-46, -24}, {-44, -54}}, true), a,
               1.2);
    } else if (h.lady()) {
        p.hide(Path().spline({{-8, -60},
                              {-36, -52},
                              {-42, -24},
                              {-38, 6},
                              {-44, 34},
                              {-30, 46},
                              {-18, 30},
                              {-14, 0},
                              {-10, -24}},
                             true),
               hairy, 1.5);
        strands(p,
                {{{-26, -30}, {-30, 2}, {-32, 34}},
                 {{-20, -28}, {-22, 2}, {-24, 30}},
                 {{-32, -34}, {-36, -8}, {-38, 24}}},
                h);
        p.border({{-15, 4}, {-26, 6}, {-39, 4}}, 6, b, 5);
    } else if (kind == "official" || kind == "royal" || kind == "crown" || kind == "scarf" ||
               kind == "coronet" || kind == "lotus") {
        Colour ribbon = kind == "crown" || kind == "royal" ? b : a;
        // Sages and idlers let it hang.
        bool loose = h.beard.style == "sage" || h.beard.colour == "white" || h.bearing == "light";
        if (loose) {
            p.hide(Path().spline(
                       {{-10, -50}, {-36, -46}, {-42, -16}, {-38, 12}, {-30, 34}, {-18, 14}, {-14, -10}}, true),
                   hairy, 1.5);
            strands(p, {{{-26, -30}, {-31, 0}, {-29, 26}}, {{-20, -26}, {-24, 0}, {-23, 18}}}, h);
        }
        p.hide(Path().spline({{-26, -58}, {-38, -40}, {-40, -12}, {-50, 12}, {-40, 16}, {-31, -8}, {-30, -36}},
                             true),
               ribbon, 1.2);
        p.hide(Path().spline({{-26, -58}, {-46, -44}, {-54, -18}, {-66, 0}, {-56, 6}, {-44, -14}, {-37, -36}},
                             true),
               ribbon.lighter(0.12), 1.2);
    } else if (kind == "flames" || kind == "horns" || kind == "bones" || kind == "wild" || kind == "turban") {
        p.hide(Path().spline({{-8, -54},
                              {-36, -50},
                              {-46, -24},
                              {-44, 4},
                              {-52, 28},
                              {-38, 24},
                              {-32, 36},
                              {-24, 18},
                              {-14, 24},
                              {-12, -10}},
                             true),
               hairy, 1.5);
        strands(p,
                {{{-28, -34}, {-35, -4}, {-42, 20}},
                 {{-22, -30}, {-28, -2}, {-32, 24}},
                 {{-16, -28}, {-19, -2}, {-18, 16}}},
                h);
    }
}

void front(Pen& p, const Hero& h) {
    p.skin(profile(h.face.shape), dye(h.face.skin), 1.8);
    faceDetails(p, h);
    hair(p, h);
    ear(p, h);
    eye(p, h);
    brow(p, h);
    hat(p, h);
}

void beard(Pen& p, const Hero& h) {
    const std::string& kind = h.beard.style;
    if (kind == "none") return;
    Colour colour = h.beard.colour == "black" ? rgb(0x2a2027) : dye(h.beard.colour);
    bool light = h.beard.colour == "white" || h.beard.colour == "grey";
    Colour scratch = light ? palette::ink.with(0.5) : dye("amber").with(0.6);
    double out = h.face.shape == "heavy" ? 3 : h.face.shape == "strong" ? 2 : 0;
    auto moustache = [&](double drop, double width) {
        p.fill(Path().brush({{36 + out, -18}, {28 + out, -17}, {21, -11}, {17, -11 + drop}},
                            {1.5, width, width * 0.9, 0.4}),
               colour);
        if (light)
            p.line(Path().brush({{36 + out, -18}, {28 + out, -17}, {21, -11}, {17, -11 + drop}},
                                {1.5, width, width * 0.9, 0.4}),
                   0.8);
    };
    if (kind == "moustache") return moustache(7, 3.6);
    if (kind == "stubble") {
        for (int i = 0; i < 26; i++) {
            double t = i / 25.0, x = 37 - t * 42 + out, y = 4 - std::pow(t * 1.35, 3) * 14 + (i % 3) * 3.2 - 4;
            p.line(Path().moveTo(x, y - 1.5).lineTo(x + 1, y + 2), 1.4, colour);
        }
        return moustache(8, 4.6);
    }
    if (kind == "goatee") {
        p.hide(Path().spline({{34, -6}, {38, 6}, {33, 26}, {28, 12}, {25, 2}, {29, -4}}, true), colour, 1);
        return moustache(9, 2.6);
    }
    if (kind == "short") {
        p.hide(Path().spline({{38 + out, -8},
                              {43 + out, 6},
                              {36, 17},
                              {24, 19},
                              {10, 9},
                              {0, -6},
                              {-3, -22},
                              {4, -16},
                              {14, -6},
                              {26, -4}},
                             true),
               colour, 1.3);
        for (int i = 0; i < 4; i++)
            p.stroke({{34.0 - i * 7, 0.0 - i}, {33.0 - i * 7, 6.0 - i * 2}, {31.0 - i * 7, 14.0 - i * 3}}, 1.2,
                     scratch);
        return moustache(8, 4.6);
    }
    if (kind == "full" || kind == "spiky") { // tiger whiskers stand out on all sides
        Line edge;
        int points = kind == "spiky" ? 9 : 8;
        double longest = kind == "spiky" ? 25 : 20;
        edge.push_back({37 + out, -9});
        for (int i = 0; i < points; i++) {
            double t = (i + 0.5) / points, angle = -0.35 + t * 2.65;
            double r = longest * (0.9 + 0.35 * (i % 2));
            Point root{38 + out - t * 44, -2 + std::sin(t * 3.1) * 9};
            edge.push_back({root.x + std::cos(angle) * r, root.y + std::sin(angle) * r});
            if (i + 1 < points) {
                double between = -0.35 + (i + 1.0) / points * 2.65;
                Point in{38 + out - (i + 1.0) / points * 44, -2 + std::sin((i + 1.0) / points * 3.1) * 9};
                edge.push_back({in.x + std::cos(between) * 9, in.y + std::sin(between) * 9});
            }
        }
        for (Point q : Line{{-6, -28}, {2, -22}, {14, -9}, {25, -5}}) edge.push_back(q);
        p.hide(Path().polygon(edge), colour, 1.4);
        for (int i = 0; i < 6; i++) {
            double t = (i + 0.5) / 6, angle = -0.3 + t * 2.5, x = 36 + out - t * 40,
                   y = -1 + std::sin(t * 3.1) * 9;
            p.stroke({{x, y},
                      {x + std::cos(angle) * 7, y + std::sin(angle) * 7},
                      {x + std::cos(angle) * 15, y + std::sin(angle) * 15}},
                     1.3, scratch);
        }
        return moustache(kind == "spiky" ? 2 : 8, 6);
    }
    // Long beards fall in three locks.
    double length = kind == "long" ? 76 : kind == "sage" ? 46 : 38;
    double width = kind == "long" ? 1.15 : kind == "sage" ? 0.62 : 0.9;
    p.hide(Path().spline({{8, -12},
                          {-1, -26},
                          {-2, -8},
                          {4, length * 0.34},
                          {10, length * 0.6},
                          {15, length * 0.36},
                          {17, 0}},
                         true),
           colour, 1.2);
    p.hide(Path().spline({{36 + out, -9},
                          {40 + out, 6},
                          {28 + 13 * width, length * 0.5},
                          {31, length * 0.94},
                          {26, length},
                          {20, length * 0.86},
                          {26 - 15 * width, length * 0.5},
                          {25 - 13 * width, 2},
                          {24, -6}},
                         true),
           colour, 1.4);
    for (int i = 0; i < 4; i++) {
        double x = 35 - i * 6.5 * width;
        p.stroke({{x, 2}, {x - 0.5 + i * 0.4, length * 0.42}, {28.5 - i * 1.4, length * 0.82}}, 1.4, scratch);
    }
    moustache(kind == "sage" ? 20 : 14, kind == "long" ? 4.4 : 3.6);
}
} // namespace head
