/*
 * Draws the front view of a beast's head from a table of colours, sizes and letter codes. The
 * entry is looked up by name, then mane, ears and horns are painted first, and skull, markings,
 * eyes and nose follow over them. Depth comes only from the order of the calls, so moving a step
 * changes what covers what. Many measures are multiples of the skull's width and height around the
 * origin, with y growing downwards, and a few features hang on the beast's name instead of a code.
 */
#include "art/emblem/Beasts.h"

#include <cmath>
#include <map>

namespace beasts {
namespace {
// The table fills this by position, so a new or moved field means changing each row. A letter
// without a case in the drawing code simply draws nothing.
struct Beast {
    Colour fur, muzzle;
    // Measured from the origin, so these are half sizes: the skull spans -width to width, and runs
    // from -height at the crown to 1.22 height at the chin.
    double width, height; // of the skull
    // R is a larger round ear set at the side of the head.
    char ears;            // r round, p pointed, l long, f flopped, s small, - none
    char horns;           // - none, o ox, a antlers, r ram
    // s gives two slits, a wide mouth and a forked tongue.
    char nose;            // m muzzle, b beak, p pig, n long, t teeth, d dragon's
    // h is a shell behind the head. Code k is drawn in two places: fins behind the skull and
    // scales on the brow.
    char mane;            // - none, m mane, s stripes, c comb, w feathers, k scales, b forelock and bridle
    Colour maneColour;
};

// The map is built on the first call and kept for the whole run, so references to its entries stay
// valid.
const std::map<std::string, Beast>& all() {
    constexpr Colour cream = rgb(0xf2dfb5);
    static const std::map<std::string, Beast> list{
        {"tiger", {rgb(0xe0872a), cream, 31, 28, 'r', '-', 't', 's', palette::ink}},
        {"dragon", {rgb(0x3f9a6c), rgb(0xe8c766), 28, 27, 's', 'a', 'd', 'k', rgb(0xd9572b)}},
        {"lion", {rgb(0xd79a3c), cream, 25, 25, 'r', '-', 't', 'm', rgb(0x9c3b1c)}},
        {"eagle", {rgb(0x7a4a2a), rgb(0xf0b53a), 23, 25, '-', '-', 'b', 'w', rgb(0xf4ead2)}},
        {"phoenix", {rgb(0xd8432a), rgb(0xf5c04a), 20, 24, '-', '-', 'b', 'w', rgb(0xf09030)}},
        {"chicken", {rgb(0xf0e0c0), rgb(0xf0a030), 21, 26, '-', '-', 'b', 'c', rgb(0xd02f22)}},
        {"wolf", {rgb(0x6f7d8c), rgb(0xdfe3e6), 27, 26, 'p', '-', 't', '-', palette::ink}},
        {"dog", {rgb(0xb5763a), cream, 26, 27, 'f', '-', 'm', '-', palette::ink}},
        {"bear", {rgb(0x5d3a26), rgb(0xc79a68), 31, 28, 'r', '-', 'm', '-', palette::ink}},
        {"horse", {rgb(0xb8683c), rgb(0xd9a878), 22, 31, 'p', '-', 'n', 'b', rgb(0x3a1f16)}},
        {"cow", {rgb(0x8b5a3a), rgb(0xe0bd94), 25, 30, 's', 'o', 'n', '-', palette::ink}},
        {"sheep", {rgb(0xf0e6d0), rgb(0xd8b894), 20, 28, 'f', 'r', 'm', 'm', rgb(0xfaf3e2)}},
        {"mouse", {rgb(0x8d8a92), rgb(0xe9c9c0), 23, 24, 'R', '-', 'm', '-', palette::ink}},
        {"rabbit", {rgb(0xf2ebe0), rgb(0xf5cfc4), 23, 24, 'l', '-', 'm', '-', palette::ink}},
        {"monkey", {rgb(0x8a5428), rgb(0xf0c59a), 25, 26, 'R', '-', 'm', '-', palette::ink}},
        {"pig", {rgb(0xe7a896), rgb(0xf3c3b4), 30, 27, 'f', '-', 'p', '-', palette::ink}},
        {"snake", {rgb(0x5c9a42), rgb(0xd9d37a), 25, 25, '-', '-', 's', 'k', rgb(0x2d5e30)}},
        {"turtle", {rgb(0x5a7f6e), rgb(0xbfc590), 22, 24, '-', '-', 's', 'h', rgb(0x38524c)}},
        {"qilin", {rgb(0x4a7fb5), rgb(0xf0d48a), 26, 26, 'p', 'a', 'd', 'm', rgb(0xe0a030)}},
    };
    return list;
}

// Mirrors the path, not the canvas. The shading in form is worked out from each path's own bounds,
// so both sides are lit from the upper left instead of the light being mirrored too.
void both(Canvas& c, const Path& right, Colour colour, double ink = 2.2) {
    form(c, right, colour, ink);
    form(c, right.scaled(-1, 1), colour, ink);
}

// Must run before the skull is painted, which then hides the roots of all these parts. Within it
// the mane lies lowest, then the ears, then the horns.
void behind(Canvas& c, const Beast& b) {
    double w = b.width, h = b.height;
    // Eighteen locks at 20 degree steps close the full circle. Each is turned about the origin
    // first and moved afterwards, so the ring is centred at (0, 2). The tips reach 1.62 w, about
    // 40 for the lion's 25.
    if (b.mane == 'm')
        for (int i = 0; i < 18; i++) {
            double a = i * 20.0;
            form(c,
                 Path()
                     .moveTo(-8, 0)
                     .curveTo(-10, -w * 0.9, 2, -w * 1.3, 9, -w * 1.62)
                     .curveTo(12, -w * 1.1, 10, -w * 0.6, 8, 0)
                     .close()
                     .turned(a)
                     .moved(0, 2),
                 b.maneColour.mix(palette::gold, i % 2 * 0.16), 1.6);
        }
    // Nine feathers fan out from -96 to 96 degrees, leaving the space under the chin free. The
    // share of fur colour grows from 0 at the top to 0.72 at the outermost ones.
    if (b.mane == 'w')
        for (int i = -4; i <= 4; i++)
            form(c,
                 Path()
                     .moveTo(-7, 0)
                     .curveTo(-10, -24, -5, -40, 0, -48)
                     .curveTo(5, -40, 10, -24, 7, 0)
                     .close()
                     .turned(i * 24.0)
                     .moved(0, 4),
                 b.maneColour.mix(b.fur, std::abs(i) * 0.18), 1.6);
    // The middle lobe stands highest and each step outwards drops by 4: with h = 26 the centres
    // lie at -32, -28 and -24.
    if (b.mane == 'c')
        for (int i = -2; i <= 2; i++)
            form(c, Path().ellipse(i * 7.5, -h - 6 + std::abs(i) * 4, 6.5, 11), b.maneColour, 1.8);
    if (b.mane == 'h') {
        form(c, Path().ellipse(0, 0, 44, 44), b.maneColour);
        for (int i = 0; i < 6; i++)
            mark(c, Path().moveTo(0, -24).lineTo(0, -43).turned(i * 60.0 + 30), palette::gold.with(0.8), 2);
        // The inner radius of 22.5 is close to 26 times cos 30°, so the sides of the star are
        // almost straight and it reads as a hexagon.
        c.stroke(Path().star(0, 0, 26, 22.5, 6), palette::gold.with(0.8), 2);
    }
    // The roots are 11 apart but the tips 14, so the three fins spread. Tips lie at w + 19, which
    // is 47 for the dragon and still inside the square's 50.
    if (b.mane == 'k') // whiskers and fins of scaled beasts
        for (int i = 0; i < 3; i++)
            both(c,
                 Path()
                     .moveTo(w * 0.7, -6 + i * 11.0)
                     .curveTo(w + 8, -16 + i * 11.0, w + 16, -14 + i * 12.0, w + 19, -20 + i * 14.0)
                     .curveTo(w + 17, i * 11.0, w + 6, 6 + i * 10.0, w * 0.6, 6 + i * 9.0)
                     .close(),
                 b.maneColour, 1.8);

    switch (b.ears) {
    case 'r':
    case 'R': {
        // The large ear sits at a fixed height beside the skull, the small one on its upper
        // corner. For the bear (31, 28) that corner is about (24, -22).
        double r = b.ears == 'R' ? 15 : 10.5, x = w * (b.ears == 'R' ? 0.98 : 0.78),
               y = b.ears == 'R' ? -10 : -h * 0.78;
        both(c, Path().circle(x, y, r), b.fur);
        // An ink of 0 makes form leave out the contour, so the inner ear is only shaded. The other
        // inner ears do the same.
        both(c, Path().circle(x, y, r * 0.56), b.muzzle.darker(0.15), 0);
        break;
    }
    // The tip lies 19 above the crown. With the horse's h of 31 that is -50, the top edge of the
    // square, so these ears leave no room for a taller skull.
    case 'p':
        both(c,
             Path()
                 .moveTo(w * 0.25, -h * 0.7)
                 .lineTo(w * 0.8, -h - 19)
                 .curveTo(w * 1.1, -h, w * 1.05, -h * 0.6, w * 0.9, -h * 0.3)
                 .close(),
             b.fur);
        both(c, Path().moveTo(w * 0.48, -h * 0.8).lineTo(w * 0.76, -h - 10).lineTo(w * 0.88, -h * 0.55).close(),
             b.muzzle.darker(0.3), 0);
        break;
    // The control points pass the edge, at -54 for h = 24, but the curve itself turns back near
    // -47. The x values are fixed and don't follow w.
    case 'l':
        both(c,
             Path()
                 .moveTo(3, -h * 0.7)
                 .curveTo(-2, -h - 26, 14, -h - 30, 18, -h - 12)
                 .curveTo(19, -h, 17, -h * 0.7, 15, -h * 0.5)
                 .close(),
             b.fur);
        both(c,
             Path()
                 .moveTo(7, -h * 0.8)
                 .curveTo(5, -h - 18, 13, -h - 20, 14, -h - 8)
                 .lineTo(12, -h * 0.7)
                 .close(),
             b.muzzle, 0);
        break;
    case 'f':
        both(c,
             Path()
                 .moveTo(w * 0.5, -h * 0.85)
                 .curveTo(w * 1.2, -h * 1.2, w * 1.75, -h * 0.5, w * 1.5, h * 0.15)
                 .curveTo(w * 1.2, h * 0.1, w * 1.0, -h * 0.2, w * 0.85, -h * 0.3)
                 .close(),
             b.fur.darker(0.25));
        break;
    // The tip is at 1.75 w, which is 49 for the dragon's 28, so a wider skull would push it out of
    // the square.
    case 's':
        both(c,
             Path()
                 .moveTo(w * 0.7, -h * 0.5)
                 .curveTo(w * 1.1, -h * 0.95, w * 1.6, -h * 0.8, w * 1.75, -h * 0.5)
                 .curveTo(w * 1.5, -h * 0.2, w * 1.2, -h * 0.15, w * 0.8, -h * 0.15)
                 .close(),
             b.fur.darker(0.15));
        break;
    }
    // Each brush takes one width per point, so the two lists must keep the same length. The last
    // width is small to end the horn in a point.
    switch (b.horns) {
    case 'o':
        both(c, Path().brush({{w * 0.5, -h * 0.75}, {w * 1.3, -h * 0.95}, {w * 1.55, -h * 1.65}}, {11, 9, 1}),
             rgb(0xe6d6b0));
        break;
    case 'a':
        both(c, Path().brush({{w * 0.35, -h * 0.8}, {w * 0.6, -h * 1.3}, {w * 1.25, -h * 1.6}}, {7, 6, 1}),
             palette::gold, 1.8);
        // The side branch starts close to the main beam and is painted after it, so it overlaps
        // the beam.
        both(c, Path().brush({{w * 0.52, -h * 1.16}, {w * 0.4, -h * 1.5}, {w * 0.62, -h * 1.72}}, {5, 4, 1}),
             palette::gold, 1.8);
        break;
    // The five points go up over the ear, outwards, down and back in, which makes the curl.
    case 'r':
        both(c,
             Path().brush({{w * 0.4, -h * 0.8},
                           {w * 1.3, -h * 1.05},
                           {w * 1.85, -h * 0.3},
                           {w * 1.4, h * 0.2},
                           {w * 1.15, -h * 0.2}},
                          {12, 13, 11, 7, 2}),
             rgb(0xc9a066));
        break;
    }
}
} // namespace

// A beast needs a row in the table to be drawn at all. Extras tied to a name, such as whiskers or
// a tongue, have to be added in the code below.
void head(Canvas& c, const std::string& name) {
    // at throws std::out_of_range for an unknown name, before anything has been painted.
    const Beast& b = all().at(name);
    double w = b.width, h = b.height;
    behind(c, b);

    Path skull = Path()
                     .moveTo(0, -h)
                     .curveTo(w * 0.7, -h * 1.02, w * 1.08, -h * 0.55, w, 0)
                     .curveTo(w * 0.98, h * 0.5, w * 0.62, h * 1.2, 0, h * 1.22)
                     .curveTo(-w * 0.62, h * 1.2, -w * 0.98, h * 0.5, -w, 0)
                     .curveTo(-w * 1.08, -h * 0.55, -w * 0.7, -h * 1.02, 0, -h)
                     .close();
    form(c, skull, b.fur);
    if (b.mane == 's') {
        // The ends of each stripe lie higher than its middle. With h = 28 and y = -0.92 the ends
        // are at about -27.3 and the middle at -22.8, a shallow V.
        for (double y : {-0.92, -0.7, -0.48})
            mark(c,
                 Path().brush(
                     {{-w * 0.3, -h * 0.1 + y * h * 0.95}, {0, y * h + 3}, {w * 0.3, -h * 0.1 + y * h * 0.95}},
                     {0.5, 4, 0.5}),
                 b.maneColour, 0.8);
        // These taper from 5 at the edge of the cheek to 0.5 further in.
        for (int side : {-1, 1})
            for (double y : {0.02, 0.28, 0.52})
                c.fill(Path().brush({{side * w * 1.0, y * h}, {side * w * 0.62, y * h + 4}}, {5, 0.5}),
                       b.maneColour);
    }
    // Rows hold 1, 3 and 5 scales, 8 apart and each row 6 lower, so they form a triangle that
    // widens down the brow.
    if (b.mane == 'k')
        for (int row = 0; row < 3; row++)
            for (int i = -row; i <= row; i++)
                mark(c,
                     Path()
                         .moveTo(i * 8.0 - 4, -h * 0.88 + row * 6)
                         .curveTo(i * 8.0 - 2, -h * 0.88 + row * 6 + 5, i * 8.0 + 2, -h * 0.88 + row * 6 + 5,
                                  i * 8.0 + 4, -h * 0.88 + row * 6),
                     b.maneColour.with(0.8), 1.3);

    // The commas join the three fills into one statement, so all of them depend on the if. With
    // semicolons the second and third would be painted on every beast. They come before the eyes,
    // which must lie on top.
    if (name == "monkey") // a bare face
        c.fill(Path().ellipse(-w * 0.42, -h * 0.12, w * 0.46, h * 0.44), b.muzzle),
            c.fill(Path().ellipse(w * 0.42, -h * 0.12, w * 0.46, h * 0.44), b.muzzle),
            c.fill(Path().ellipse(0, h * 0.56, w * 0.7, h * 0.52), b.muzzle);
    // One patch only, around the eye on the viewer's right.
    if (name == "dog") c.fill(Path().ellipse(w * 0.46, -h * 0.16, w * 0.42, h * 0.42), b.muzzle);
    if (b.mane == 'b') {
        // The blaze goes down first, so that the forelock falls over its upper end.
        c.fill(Path().brush({{0, -h * 0.55}, {0, 0}, {0, h * 0.5}}, {9, 6, 9}), rgb(0xfbf0da));
        for (int i = -1; i <= 1; i++)
            form(c, Path().brush({{i * 5.0, -h - 7}, {i * 8.0, -h * 0.75}, {i * 5.0 + 2, -h * 0.3}}, {5, 9, 1}),
                 b.maneColour.lighter(0.08), 1.6);
    }

    // Eyes under a stern brow.
    for (int side : {-1, 1}) {
        // Offsets multiplied by side are mirrored, pointing outwards when added and towards the
        // nose when subtracted.
        double x = side * w * 0.46, y = -h * 0.14;
        form(c,
             Path()
                 .moveTo(x - side * w * 0.26, y + 3)
                 .curveTo(x - side * w * 0.05, y - 8, x + side * w * 0.2, y - 9, x + side * w * 0.32, y - 7)
                 .curveTo(x + side * w * 0.3, y + 5, x, y + 8, x - side * w * 0.26, y + 3)
                 .close(),
             rgb(0xfff0b8), 1.8);
        c.fill(Path().circle(x + side * 0.6, y - 1.5, 4), palette::ink);
        // Not multiplied by side: the glint sits left of centre in both eyes, as from a single
        // light.
        c.fill(Path().circle(x - 0.8, y - 3, 1.3), palette::white);
        // The inner end is at y - 1 and the outer at y - 12. This slope towards the nose gives the
        // stern look.
        c.fill(Path().brush({{x - side * w * 0.32, y - 1}, {x, y - 10}, {x + side * w * 0.44, y - 12}},
                            {5, 5.5, 1}),
               b.fur.darker(0.7));
    }

    // The height from which most noses are set out. The beak has fixed coordinates and the long
    // muzzle uses h directly.
    double ny = h * 0.5;
    switch (b.nose) {
    // Both codes share this muzzle, and t adds fangs at the end.
    case 't':
    case 'm': {
        form(c,
             Path().ellipse(-w * 0.24, ny + 4, w * 0.34, h * 0.3).ellipse(w * 0.24, ny + 4, w * 0.34, h * 0.3),
             b.muzzle, 0);
        // The two cheeks overlap around the middle. This plain fill, 0.24 h high against about
        // 0.21 h for the overlap, covers the seam.
        c.fill(Path().ellipse(0, ny + 4, w * 0.3, h * 0.24), b.muzzle);
        form(c,
             Path()
                 .moveTo(-7.5, ny - 7)
                 .curveTo(-3, -10 + ny, 3, -10 + ny, 7.5, ny - 7)
                 .curveTo(6, ny, 2, ny + 2, 0, ny + 3)
                 .curveTo(-2, ny + 2, -6, ny, -7.5, ny - 7)
                 .close(),
             rgb(0x3a2018), 1);
        mark(c,
             Path()
                 .moveTo(0, ny + 3)
                 .lineTo(0, ny + 8)
                 .moveTo(-w * 0.4, ny + 9)
                 .curveTo(-w * 0.2, ny + 15, -2, ny + 12, 0, ny + 8)
                 .curveTo(2, ny + 12, w * 0.2, ny + 15, w * 0.4, ny + 9),
             palette::ink, 2.2);
        // Drawn after the mouth line, so that the front teeth hang over it.
        if (name == "mouse" || name == "rabbit") {
            for (double x : {-3.4, 3.4})
                form(c, Path().roundRect(x - 3.2, ny + 9, 6.4, 10, 1.5), palette::white, 1.2);
            for (int side : {-1, 1})
                for (int i = 0; i < 3; i++)
                    mark(c,
                         Path().moveTo(side * w * 0.4, ny + i * 4.0).lineTo(side * w * 1.35, ny - 7 + i * 8.0),
                         palette::ink.with(0.75), 1.3);
        }
        if (name == "dog")
            form(c,
                 Path()
                     .moveTo(-5, ny + 11)
                     .lineTo(5, ny + 11)
                     .curveTo(6, ny + 24, -6, ny + 24, -5, ny + 11)
                     .close(),
                 rgb(0xe0596a), 1.4);
        if (b.nose == 't')
            for (int side : {-1, 1})
                form(c,
                     Path()
                         .moveTo(side * w * 0.16, ny + 12)
                         .lineTo(side * w * 0.25, ny + 21)
                         .lineTo(side * w * 0.33, ny + 11)
                         .close(),
                     palette::white, 1.2);
        break;
    }
    case 'd': { // broad nostrils, long feelers, a beard below the fangs
        // The middle lock is the longest and each step outwards loses 4: for h = 27 the tips are
        // at about 46, 42 and 38.
        for (int i = -2; i <= 2; i++)
            form(c,
                 Path()
                     .moveTo(i * 7.0 - 6, h * 0.95)
                     .curveTo(i * 8.0 - 5, h * 1.3, i * 9.0, h * 1.45, i * 10.0, h * 1.7 - std::abs(i) * 4)
                     .curveTo(i * 9.0 + 4, h * 1.35, i * 7.0 + 6, h * 1.2, i * 7.0 + 6, h * 0.95)
                     .close(),
                 b.maneColour, 1.6);
        form(c,
             Path()
                 .moveTo(-w * 0.74, ny + 4)
                 .curveTo(-w * 0.6, ny + 20, w * 0.6, ny + 20, w * 0.74, ny + 4)
                 .close(),
             rgb(0x8a1a14), 2);
        // The teeth must come between mouth and snout: the snout painted next hides their upper
        // edge, and the points stand out against the dark mouth.
        for (double x : {-0.5, -0.17, 0.17, 0.5})
            form(c, Path().polygon({{x * w - 3.4, ny + 5}, {x * w + 3.4, ny + 5}, {x * w, ny + 14}}),
                 palette::white, 1.1);
        form(c,
             Path()
                 .moveTo(-w * 0.82, ny + 6)
                 .curveTo(-w * 0.86, ny - 9, -w * 0.3, ny - 13, 0, ny - 7)
                 .curveTo(w * 0.3, ny - 13, w * 0.86, ny - 9, w * 0.82, ny + 6)
                 .curveTo(w * 0.4, ny + 9, -w * 0.4, ny + 9, -w * 0.82, ny + 6)
                 .close(),
             b.muzzle, 2);
        for (int side : {-1, 1}) {
            c.fill(Path().ellipse(side * w * 0.36, ny - 2, 4, 3), palette::ink);
            form(c,
                 Path().brush({{side * w * 0.7, ny + 1},
                               {side * w * 1.2, ny + 10},
                               {side * w * 1.5, ny + 2},
                               {side * w * 1.66, ny + 12}},
                              {5, 4, 3, 1}),
                 palette::gold, 1.5);
        }
        break;
    }
    // The beak doesn't scale with the skull. It runs from -2 to 31 whatever the bird's size.
    case 'b':
        form(c, Path().moveTo(0, -2).curveTo(13, 2, 13, 16, 0, 31).curveTo(-13, 16, -13, 2, 0, -2).close(),
             b.muzzle);
        mark(c, Path().moveTo(-9, 13).curveTo(-3, 17, 3, 17, 9, 13), palette::ink.with(0.8), 1.8);
        // Centred 5 from the middle with a radius of 5.5, the two wattles just overlap.
        if (name == "chicken") both(c, Path().ellipse(5, 38, 5.5, 9), rgb(0xd02f22), 1.8);
        break;
    case 'p':
        form(c, Path().ellipse(0, ny, 16, 11.5), b.muzzle);
        for (int side : {-1, 1}) c.fill(Path().ellipse(side * 5.5, ny, 2.6, 4.4), palette::ink);
        mark(c, Path().moveTo(-10, ny + 16).curveTo(-4, ny + 20, 4, ny + 20, 10, ny + 16), palette::ink, 2);
        break;
    case 'n':
        form(c, Path().ellipse(0, h * 0.86, w * 0.74, h * 0.42), b.muzzle, 1.6);
        for (int side : {-1, 1}) c.fill(Path().ellipse(side * w * 0.34, h * 0.78, 3, 4.6), palette::ink);
        // The cow has the same nose without the bridle, hence the test.
        if (b.mane == 'b') {
            form(c, Path().brush({{-w * 0.95, h * 0.3}, {0, h * 0.46}, {w * 0.95, h * 0.3}}, {5, 6, 5}),
                 palette::vermilion, 1.4);
            // The studs follow the sag of the strap: with h = 31 they sit at about 14.3 in the
            // middle and 10.8 at the sides.
            for (double x : {-0.8, 0.0, 0.8}) gem(c, x * w, h * (0.46 - std::fabs(x) * 0.14), 3, palette::gold);
        }
        mark(c, Path().moveTo(-w * 0.4, h * 1.08).curveTo(-4, h * 1.16, 4, h * 1.16, w * 0.4, h * 1.08),
             palette::ink, 2);
        break;
    case 's':
        for (int side : {-1, 1}) c.fill(Path().ellipse(side * 4.0, ny, 1.5, 2.6), palette::ink);
        mark(c, Path().moveTo(-w * 0.7, ny + 4).curveTo(-w * 0.3, ny + 14, w * 0.3, ny + 14, w * 0.7, ny + 4),
             palette::ink, 2.4);
        // The mouth line is lowest at ny + 11.5, so the tongue starts right on it.
        c.stroke(Path()
                     .moveTo(0, ny + 11)
                     .lineTo(0, ny + 22)
                     .lineTo(-5, ny + 28)
                     .moveTo(0, ny + 22)
                     .lineTo(5, ny + 28),
                 rgb(0xd02f22), 2.6);
        break;
    }
}
} // namespace beasts
