/*
 * Paints a puppet's head in side view from the style names in its Hero, facing towards larger x,
 * with y growing downwards. The work is split into layers for a caller to stack: back() paints
 * hair, ribbons and feathers, front() the face from the skin up to the hat, lid() a closed eye and
 * beard() the whiskers. Nothing is kept between calls; the layers fit together because they repeat
 * the same coordinates, so moving a feature in one function means moving its partners in the
 * others. Styles are compared as plain strings, and a name that no branch knows gets a default or
 * no drawing, not an error.
 */
#include "art/puppets/Head.h"

#include "art/puppets/Hair.h"
#include "art/puppets/Hat.h"

#include <cmath>

namespace head {
namespace {
using Line = std::vector<Point>;

// Outline from the nape over the crown down the profile to the throat.
Path profile(const std::string& shape) {
    // Each list has to start at the hairline and end at the throat, because it is spliced between
    // the crown and the neck below. A name not listed takes the last set of points.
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
    // The back of the skull is the same for all shapes, so the hair outlines, which have fixed
    // coordinates, fit each head.
    Line all{{-15, 14}, {-17, -2}, {-30, -20}, {-34, -44}, {-22, -69}, {4, -77}};
    all.insert(all.end(), front.begin(), front.end());
    // A last point under the throat gives the neck some depth before the outline closes back to
    // the nape at {-15, 14}.
    all.push_back({10, 16});
    return Path().spline(all, true);
}

// Eyes that are covered or need their own outline are drawn and returned from early; the rest
// share one almond whose opening and slant come from the style. lid() later paints over the same
// spot, so a change of place or size here has to be carried over there.
void eye(Pen& p, const Hero& h) {
    const std::string& kind = h.face.eyes;
    Colour white = rgb(0xfff8e6);
    Colour iris = h.face.skin == "ghost" ? rgb(0x2f8f6a) : rgb(0x2a1510);
    // Centre for the round and almond eyes. The patch, mask and cloth have their own fixed points.
    double x = 17, y = -37;
    if (kind == "patch") {
        // The strap goes first so that the patch covers its middle.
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
        // Dark slit first, then the smaller light on top. lid() puts the light out with a 6 by 3
        // ellipse at this same centre, which has to stay larger than the 4.5 by 2.2 used here.
        p.fill(Path().spline({{30, -39}, {18, -43}, {8, -41}, {18, -35}}, true), palette::ink);
        p.fill(Path().ellipse(20, -39.5, 4.5, 2.2), rgb(0xffd24a));
        p.curl(2, -45, 5);
        return;
    }
    if (kind == "thief") { // a dark cloth with a hole for the eye
        p.hide(
            Path().spline({{33, -50}, {36, -38}, {30, -28}, {8, -29}, {-14, -34}, {-16, -48}, {10, -52}}, true),
            dye("black"), 1.5);
        // The hole is painted on the cloth as an eye white, not cut out of it, so it has to come
        // after the cloth.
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
    // How far the lids part. Styles without an entry get 7, among them "phoenix", which brow()
    // does know. The figure feeds the lid curves below, so the outline and the ink lines open
    // together.
    double open = kind == "narrow"   ? 4.2
                  : kind == "soft"   ? 9
                  : kind == "calm"   ? 6.4
                  : kind == "fierce" ? 7.4
                                     : 7;
    if (h.lady()) open += 1.8;
    double rise = kind == "soft" ? 1.5 : kind == "calm" ? 2.5 : 6; // how far the outer corner is drawn up
    // The inner corner lies towards the nose, the outer one towards the ear. With a rise of 6 the
    // outer corner sits at y -42 against -34 for the inner, a strong slant; "soft" puts it at
    // -37.5, nearly level.
    Point in{28, y + 3}, out{6, y - rise + 1};
    Path almond = Path()
                      .moveTo(in.x, in.y)
                      .curveTo(x + 6, y - open, x - 4, y - open - rise * 0.4, out.x, out.y)
                      .curveTo(x - 4, y + open * 0.72 - 1, x + 5, y + open * 0.72 + 1.5, in.x, in.y)
                      .close();
    p.fill(almond, white);
    // The iris can be taller than a narrow opening, so it is clipped to the almond. The pop has to
    // come before the lid lines, which run along and beyond that edge and would be cut off by the
    // clip.
    p.c.push();
    p.c.clip(almond);
    // "narrow" is tested first, so a lady with narrow eyes also gets the small iris.
    double r = kind == "narrow" ? 3.6 : h.lady() ? 5.2 : 4.3;
    p.fill(Path().circle(x + 2.5, y - 0.6, r), iris);
    p.fill(Path().circle(x + 4.2, y - 2.2, r * 0.3), white);
    p.c.pop();
    // The almond's lower curve run backwards, from inner to outer corner. Its control points
    // repeat those above in reverse order, so change both together or the line leaves the white.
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

// The styles differ in the brush's points and widths; a name other than the three tested gets the
// bushy brow. A patch does not stop the brow, but a mask or cloth covers that part of the face, so
// those return with nothing drawn.
void brow(Pen& p, const Hero& h) {
    // Pale hair keeps almost its own colour, while other hair is pulled three quarters of the way
    // to ink so that the brow reads against the skin.
    Colour hair =
        dye(h.face.hair).mix(palette::ink, h.face.hair == "white" || h.face.hair == "grey" ? 0.05 : 0.75);
    const std::string& kind = h.face.brows;
    if (h.face.eyes == "mask" || h.face.eyes == "thief") return;
    bool stern = h.face.eyes == "fierce" || h.face.eyes == "round" || h.face.eyes == "phoenix";
    // Lowers the inner end of the brow, since y grows downwards: a stern "sword" brow starts at
    // -44 + 2.5 * 0.6 = -42.5. The outer end stays put, so the slope steepens.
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
        // Six tufts step back from x 30 to 5 while climbing from y -47 to -53.5, following the
        // heavy line. Each leans away from the nose, and the later ones reach a little higher.
        for (int i = 0; i < 6; i++) {
            double x = 30 - i * 5, y = -47 - i * 1.3;
            p.stroke({{x, y + 1}, {x - 3, y - 4}, {x - 8, y - 7 - i * 0.5}}, 3, hair);
        }
        // Old men's brows get an extra lock that hangs past the outer corner of the eye.
        if (h.face.hair == "white" || h.face.hair == "grey")
            p.fill(Path().brush({{8, -53}, {-2, -48}, {-4, -38}}, {4, 3.6, 0.5}), hair);
    }
}

// Marks laid on the bare skin. The nose and mouth positions are picked to sit on the matching
// bumps and notches of profile(), so a new shape there needs its own numbers here, or it gets the
// default ones.
void faceDetails(Pen& p, const Hero& h) {
    Colour skin = dye(h.face.skin), shade = skin.mix(rgb(0x6a1d10), 0.55);
    const std::string& s = h.face.shape;
    // Cheek: rouge on the fair, shade on the others.
    Colour rouge = h.lady() ? rgb(0xe8493f) : rgb(0xc9402a);
    // The gradient reaches zero at radius 12, inside the circle of 13, so the rouge has no visible
    // rim.
    p.fill(Path().circle(14, -21, 13),
           Paint::radial({14, -21}, 12, {{0, rouge.with(h.lady() ? 0.5 : 0.3)}, {1, rouge.with(0)}}));
    double nose = s == "heavy" ? 39.5 : s == "strong" ? 38.5 : s == "lady" ? 34.8 : 36.5;
    // The wing of the nostril, set a few units behind the tip of the nose.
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
        // A fierce bearing pulls the corner of the mouth down: it ends at my + 2.5 instead of my -
        // 1.
        p.stroke({{mx + 1, my}, {mx - 6, my + 0.2}, {mx - 13, my - 1 + (h.bearing == "fierce" ? 3.5 : 0)}},
                 1.7);
    }
    // Sunken cheeks are shared by both shapes; the wrinkles on the forehead and beside the eye
    // that follow are for "old" alone.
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
    // The drop takes the hat's trim colour, but turns to jade when that is gold, so that it stands
    // out from the gold bead above it.
    if (h.lady()) {
        p.metal(Path().circle(-6, -18, 2.4), dye("gold"), 0.8);
        p.fill(Path().spline({{-6, -16}, {-3.4, -9}, {-6, -6}, {-8.6, -9}}, true),
               dye(h.hat.trim == "gold" ? "jade" : h.hat.trim));
    } else if (h.dress.style == "furs" || h.dress.style == "bare")
        p.line(Path().circle(-7, -18, 4.5), 2, dye("gold"));
}

// The outline runs down the hairline, round in front of and behind the ear, and back over the
// crown. It may pass close to the ear because front() draws the ear afterwards.
void drawHair(Pen& p, const Hero& h) {
    Colour colour = hair::colour(h);
    // Tested before "bald", so a lady has a full head of hair whatever her hat style.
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
        hair::strands(p,
                      {{{18, -70}, {0, -62}, {-16, -42}},
                       {{8, -75}, {-14, -66}, {-26, -40}},
                       {{1, -50}, {-2, -40}, {-3, -30}}},
                      h);
        return;
    }
    // A fringe from the temple round to the nape, leaving the crown as bare skin. A quarter of
    // skin colour makes it look thin.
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
    hair::strands(p,
                  {{{16, -69}, {0, -62}, {-16, -46}},
                   {{6, -74}, {-14, -66}, {-27, -40}},
                   {{-20, -40}, {-24, -28}, {-22, -16}}},
                  h);
}

} // namespace

// Things that hang or rise behind the head, chosen mainly by hat style. The order of the tests
// matters: plumes and the tail come before the lady's long hair, so a lady wearing either does not
// get it. A man whose style is in none of the lists, such as "bald", gets nothing here.
void back(Pen& p, const Hero& h) {
    const std::string& kind = h.hat.style;
    Colour a = dye(h.hat.colour), b = dye(h.hat.trim);
    Colour hairy = hair::colour(h);
    if (kind == "plumes") { // two pheasant feathers, barred
        for (int i = 0; i < 2; i++) {
            // The first feather arches forward over the face, the second sweeps back and hangs
            // lower. Both lists run from the hat to the tip, which sets the way the bars point.
            Line spine = i ? Line{{-14, -90}, {-30, -111}, {-58, -113}, {-92, -92}, {-118, -52}, {-130, -16}}
                           : Line{{12, -92}, {26, -110}, {48, -112}, {72, -98}, {90, -70}, {98, -42}};
            Path feather = Path().brush(spine, {3, 9, 10, 8, 1});
            p.hide(feather, b.mix(dye("amber"), i ? 0.55 : 0.3), 1.2);
            Line fine = smooth(spine, 7);
            // Starting at 4 leaves the quill near the hat plain. Writing k + 2 < size, not k <
            // size - 2, avoids wrapping the unsigned size when there are few points, and keeps
            // fine[k + 1] in range.
            for (size_t k = 4; k + 2 < fine.size(); k += 2) {
                // The step to the next point, divided by its length n, gives the direction of the
                // feather; {-dy, dx} is the same turned by a right angle. Each bar goes from 4
                // units on one side, through a point 2.5 further on, to 4 units on the other: a
                // chevron aimed at the tip. Neighbouring points must differ, or n is zero.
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
        hair::strands(p, {{{-34, -82}, {-56, -74}, {-64, -40}}, {{-34, -78}, {-50, -66}, {-58, -38}}}, h);
        // The ribbon follows the tail of hair and is drawn over it.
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
        hair::strands(p,
                      {{{-26, -30}, {-30, 2}, {-32, 34}},
                       {{-20, -28}, {-22, 2}, {-24, 30}},
                       {{-32, -34}, {-36, -8}, {-38, 24}}},
                      h);
        // A band across the hair at about y 5, its ends matched to the outline's width at that
        // height.
        p.border({{-15, 4}, {-26, 6}, {-39, 4}}, 6, b, 5);
    } else if (kind == "official" || kind == "royal" || kind == "crown" || kind == "scarf" ||
               kind == "coronet" || kind == "lotus") {
        Colour ribbon = kind == "crown" || kind == "royal" ? b : a;
        // Sages and idlers let it hang.
        bool loose = h.beard.style == "sage" || h.beard.colour == "white" || h.bearing == "light";
        // Any one of the three signs is enough. The hair goes down first so that the ribbons fall
        // over it.
        if (loose) {
            p.hide(Path().spline(
                       {{-10, -50}, {-36, -46}, {-42, -16}, {-38, 12}, {-30, 34}, {-18, 14}, {-14, -10}}, true),
                   hairy, 1.5);
            hair::strands(p, {{{-26, -30}, {-31, 0}, {-29, 26}}, {{-20, -26}, {-24, 0}, {-23, 18}}}, h);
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
        hair::strands(p,
                      {{{-28, -34}, {-35, -4}, {-42, 20}},
                       {{-22, -30}, {-28, -2}, {-32, 24}},
                       {{-16, -28}, {-19, -2}, {-18, 16}}},
                      h);
    }
}

// Painted from the skin outwards, each layer covering part of the one before: hair over the edge
// of the forehead, the ear over the hair, the brow over a patch's strap, and the hat over the
// crown. Reordering these calls changes what is hidden.
void front(Pen& p, const Hero& h) {
    p.skin(profile(h.face.shape), dye(h.face.skin), 1.8);
    faceDetails(p, h);
    drawHair(p, h);
    ear(p, h);
    eye(p, h);
    brow(p, h);
    hat::draw(p, h);
}

// Closes the eye by painting over the open one, so it has to come after front(). A patch needs
// nothing, as no eye shows.
void lid(Pen& p, const Hero& h) {
    const std::string& kind = h.face.eyes;
    if (kind == "patch") return;
    if (kind == "mask") { // its slit goes dark
        p.fill(Path().ellipse(20, -39.5, 6, 3), palette::ink);
        return;
    }
    Colour skin = dye(h.face.skin);
    // Sized to cover the eye beneath: 13 by 9.5 spans x 4.5 to 30.5, past the almond's corners at
    // 6 and 28.
    Path cover = Path().ellipse(17.5, -38, kind == "round" ? 11 : 13, kind == "round" ? 10 : 9.5);
    // Solid skin up to 0.75 of the radius, about 11 units, then fading out so that the patch melts
    // into the cheek. In the thief's cloth the lid must fill the hole to its edge, so there it
    // stays opaque.
    p.fill(kind == "thief" ? Path().ellipse(18, -39, 8.3, 6.2) : cover,
           Paint::radial({18, -41}, 15, {{0, skin}, {0.75, skin}, {1, skin.with(kind == "thief" ? 1 : 0)}}));
    p.fill(Path().brush({{29, -35.5}, {21, -31.5}, {12, -32.5}, {4, -38}}, {1, 3, 3.2, 0.8}), palette::ink);
    if (h.lady())
        for (Point lash : {Point{9, -33}, {14, -31.5}, {19, -31}})
            p.stroke({lash, {lash.x - 1.5, lash.y + 2.5}, {lash.x - 3.5, lash.y + 4}}, 1.4);
}

// Each style draws its beard first and ends with the moustache, so that the moustache lies on top.
// Names that match no test end up at the long beard with middling length and width.
void beard(Pen& p, const Hero& h) {
    const std::string& kind = h.beard.style;
    if (kind == "none") return;
    Colour colour = h.beard.colour == "black" ? rgb(0x2a2027) : dye(h.beard.colour);
    bool light = h.beard.colour == "white" || h.beard.colour == "grey";
    // Single hairs are drawn in a contrasting tone: ink on a pale beard, amber on a dark one.
    Colour scratch = light ? palette::ink.with(0.5) : dye("amber").with(0.6);
    // Pushes the front of the beard forward to meet the fuller jaws of these two shapes in
    // profile().
    double out = h.face.shape == "heavy" ? 3 : h.face.shape == "strong" ? 2 : 0;
    // The drop sets how far the tip hangs below y -11, so 7 ends it at -4; the width is the
    // brush's thickness at its fullest. Pale hair also gets a thin outline along the same brush
    // shape, so both copies of the points must stay equal.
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
            // t runs from 0 at the chin to 1 by the ear. The cubic term keeps the hairs low along
            // the jaw and then lifts them steeply: the first is at y 0, the last at about -31. i %
            // 3 spreads them over three rows, 3.2 apart.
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
    // Builds a star-like edge along the jaw, a tip and then a valley for each point, with angles
    // fanning from slightly above straight ahead to down and back.
    if (kind == "full" || kind == "spiky") { // tiger whiskers stand out on all sides
        Line edge;
        int points = kind == "spiky" ? 9 : 8;
        double longest = kind == "spiky" ? 25 : 20;
        edge.push_back({37 + out, -9});
        for (int i = 0; i < points; i++) {
            double t = (i + 0.5) / points, angle = -0.35 + t * 2.65;
            // Tips alternate between 0.9 and 1.25 times the length, so "full" has 18 and 25.
            // Valleys sit 9 from the jaw, well inside both.
            double r = longest * (0.9 + 0.35 * (i % 2));
            // The root slides from the chin back to x -6, and the sine lets it sag by up to 9 in
            // the middle, as the jaw does.
            Point root{38 + out - t * 44, -2 + std::sin(t * 3.1) * 9};
            edge.push_back({root.x + std::cos(angle) * r, root.y + std::sin(angle) * r});
            // No valley after the last tip, since the outline turns there into the cheek line
            // added after the loop. The 1.0 in the sums below keeps the division from being done
            // in integers.
            if (i + 1 < points) {
                double between = -0.35 + (i + 1.0) / points * 2.65;
                Point in{38 + out - (i + 1.0) / points * 44, -2 + std::sin((i + 1.0) / points * 3.1) * 9};
                edge.push_back({in.x + std::cos(between) * 9, in.y + std::sin(between) * 9});
            }
        }
        // Closes the shape along the cheek, from the ear back to the corner of the mouth.
        for (Point q : Line{{-6, -28}, {2, -22}, {14, -9}, {25, -5}}) edge.push_back(q);
        p.hide(Path().polygon(edge), colour, 1.4);
        // Loose hairs on the same fan, slightly narrower and 15 long, which keeps them shorter
        // than the tips.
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
    // The main lock overlaps the cheek lock drawn before it. Halfway down it is 2 + 28 * width
    // across: about 34 for "long" and 19 for "sage".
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
    // Four hairs start spread by the width and draw together towards the tip, ending between x
    // 28.5 and 24.3.
    for (int i = 0; i < 4; i++) {
        double x = 35 - i * 6.5 * width;
        p.stroke({{x, 2}, {x - 0.5 + i * 0.4, length * 0.42}, {28.5 - i * 1.4, length * 0.82}}, 1.4, scratch);
    }
    moustache(kind == "sage" ? 20 : 14, kind == "long" ? 4.4 : 3.6);
}
} // namespace head
