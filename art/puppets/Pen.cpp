/*
 * Paints the parts of a puppet on a canvas, layer upon layer. The shading methods fill an outline,
 * model it with gradients or with strokes held inside a clip, and lay the ink contour on last. The
 * patterns walk a grid over the bounds of an area, clip to its outline and set a motif at each
 * step, some of them through the cut-out methods. Each clip sits between a push and a pop, so it
 * ends with the method that set it.
 */
#include "art/puppets/Pen.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

// The table is built on the first call and kept. An unknown name throws, so a misspelt one
// surfaces here.
Colour dye(const std::string& name) {
    static const std::map<std::string, Colour> dyes = {
        {"amber", rgb(0xe39a2e)},  {"vermilion", rgb(0xcf3a22)}, {"jade", rgb(0x3f9a5f)},
        {"indigo", rgb(0x2f5aa0)}, {"gold", rgb(0xeeb73c)},      {"black", rgb(0x3a2f38)},
        {"white", rgb(0xf3ead6)},  {"snow", rgb(0xeaf0f4)},      {"silver", rgb(0xc3cfd6)},
        {"grey", rgb(0x8d8a88)},   {"plum", rgb(0x7d3a78)},      {"rose", rgb(0xe87f8e)},
        {"brown", rgb(0x8a5130)},  {"teal", rgb(0x2b8c8c)},      {"sky", rgb(0x7fb9dd)},
        {"ochre", rgb(0xd9a93a)},  {"crimson", rgb(0x9c1f2b)},   {"moss", rgb(0x6f8a3a)},
        {"violet", rgb(0x8d6cc0)}, {"pale", rgb(0xf8e0b6)},      {"fair", rgb(0xf4cd98)},
        {"warm", rgb(0xe8ad70)},   {"tan", rgb(0xc98649)},       {"red", rgb(0xcc4a2c)},
        {"dark", rgb(0x7c4a38)},   {"ghost", rgb(0xa9cfae)},     {"wood", rgb(0xc58a4a)},
        {"straw", rgb(0xd8b867)},  {"bronze", rgb(0xb9823b)},    {"iron", rgb(0x6d7680)},
        {"orange", rgb(0xee7d2b)}, {"umber", rgb(0x5b3524)},     {"wine", rgb(0x54233a)},
    };
    auto found = dyes.find(name);
    if (found == dyes.end()) throw std::runtime_error("no such colour: " + name);
    return found->second;
}

void Pen::hide(const Path& path, Colour colour, double contour) {
    Box b = path.bounds();
    double size = std::max(b.w, b.h);
    // Pale means that the weakest channel is above 0.72: white has 0xd6, or 0.84, and counts,
    // while the dye called pale has 0xb6, or 0.71, and does not. Pale hide gets a whiter glow and
    // a bluish edge.
    bool pale = std::min({colour.r, colour.g, colour.b}) > 0.72;
    c.fill(path, Paint::hide(colour, b.x * 3 + 40, b.y * 3 + 90));
    // The lamp stands behind the middle; hide is thicker and darker towards its edges.
    c.push();
    c.clip(path);
    Point lamp{b.x + b.w * 0.52, b.y + b.h * 0.4};
    Colour glow = colour.mix(pale ? rgb(0xfffdf4) : Lamp, 0.55);
    c.fill(Path().rect(b.x, b.y, b.w, b.h),
           Paint::radial(lamp, size * 0.62, {{0, glow.with(0.62)}, {0.6, glow.with(0.2)}, {1, glow.with(0)}}));
    Colour edge =
        pale ? colour.darker(0.42).mix(rgb(0x3d5578), 0.3) : colour.darker(0.55).mix(rgb(0x501408), 0.3);
    // A stroke lies half on each side of its path, and the clip leaves the inner half. With a
    // contour of 1.3 this one is 7.15 wide and darkens about 3.6 units inwards; the next deepens
    // the outer part of that.
    c.stroke(path, edge.with(0.28), contour * 5.5);
    c.stroke(path, edge.with(0.34), contour * 3.4);
    c.pop();
    if (contour > 0) c.stroke(path, palette::ink, contour * ink_);
}

// Works as hide() does, but on a flat fill and with one slanting gradient: warm at the lower left,
// the bare colour just past the middle, lamplight at the upper right.
void Pen::skin(const Path& path, Colour colour, double contour) {
    Box b = path.bounds();
    c.fill(path, colour);
    c.push();
    c.clip(path);
    Colour warm = colour.mix(rgb(0xb4431c), 0.45);
    c.fill(Path().rect(b.x, b.y, b.w, b.h),
           Paint::linear({b.x, b.y + b.h * 0.7}, {b.x + b.w * 0.8, b.y + b.h * 0.2},
                         {{0, warm.with(0.45)}, {0.55, colour.with(0)}, {1, colour.mix(Lamp, 0.7).with(0.5)}}));
    c.stroke(path, warm.with(0.22), contour * 4.6);
    c.stroke(path, warm.with(0.3), contour * 3);
    c.pop();
    if (contour > 0) c.stroke(path, palette::ink, contour * ink_);
}

// The width is multiplied by `ink_`, as the contours are; stroke() leaves its widths as given.
void Pen::line(const Path& path, double width, Colour colour) {
    c.stroke(path, colour, width * ink_);
}

void Pen::stroke(const std::vector<Point>& points, double width, Colour colour) {
    c.fill(Path().brush(points, {width * 0.25, width, width * 0.8, width * 0.15}), colour);
}

void Pen::metal(const Path& path, Colour colour, double contour) {
    Box b = path.bounds();
    c.fill(path, Paint::linear({b.x, b.y}, {b.right(), b.bottom()},
                               {{0, colour.lighter(0.45)},
                                {0.35, colour},
                                {0.5, colour.lighter(0.6)},
                                {0.62, colour.darker(0.1)},
                                {1, colour.darker(0.42)}}));
    if (contour > 0) c.stroke(path, palette::ink, contour * ink_);
}

// Lays the lamp's colour over the hide and erases nothing, so what lies behind the part does not
// show through the hole.
void Pen::cut(const Path& path, double strength) {
    c.fill(path, Lamp.with(strength));
}

// A petal is centred 0.66 of the radius out and reaches 0.34 further, so its tip ends on the
// radius. Petals are turned about the origin and only then moved; six of them stand 60 degrees
// apart.
void Pen::rosette(double x, double y, double radius, int petals) {
    Path flower;
    for (int i = 0; i < petals; i++)
        flower.add(Path()
                       .ellipse(0, -radius * 0.66, radius * 0.24, radius * 0.34)
                       .turned(i * 360.0 / petals)
                       .moved(x, y));
    flower.circle(x, y, radius * 0.2);
    cut(flower);
}

void Pen::curl(double x, double y, double size, bool mirrored) {
    double s = size, m = mirrored ? -1 : 1;
    c.fill(Path().brush({{x - m * s, y + s * 0.35},
                         {x - m * s * 0.1, y + s * 0.4},
                         {x + m * s * 0.5, y - s * 0.1},
                         {x + m * s * 0.05, y - s * 0.5},
                         {x - m * s * 0.3, y - s * 0.12}},
                        {s * 0.08, s * 0.3, s * 0.28, s * 0.22, s * 0.12}),
           Lamp.with(0.9));
}

// Rows start a full `size` above the area and run past its other sides, so the clip leaves no bare
// rim. Odd rows shift by half a plate. `size` has to be above zero, being the step across.
void Pen::scales(const Path& area, double size, Colour colour) {
    Box b = area.bounds();
    c.push();
    c.clip(area);
    int row = 0;
    for (double y = b.y - size; y < b.bottom() + size; y += size * 0.72, row++)
        for (double x = b.x - size + (row % 2) * size / 2; x < b.right() + size; x += size) {
            Path plate = Path()
                             .moveTo(x - size / 2, y)
                             .curveTo(x - size / 2, y + size, x + size / 2, y + size, x + size / 2, y);
            c.stroke(plate, colour.darker(0.55), size * 0.17);
            c.fill(Path().ellipse(x, y + size * 0.42, size * 0.17, size * 0.1), Lamp.with(0.75));
        }
    c.pop();
}

void Pen::waves(const Path& area, double size) {
    Box b = area.bounds();
    c.push();
    c.clip(area);
    int row = 0;
    for (double y = b.y; y < b.bottom() + size; y += size * 0.8, row++)
        for (double x = b.x - size + (row % 2) * size; x < b.right() + size * 2; x += size * 2) {
            Path arcs;
            arcs.moveTo(x - size * 0.8, y)
                .curveTo(x - size * 0.7, y - size, x + size * 0.7, y - size, x + size * 0.8, y);
            c.stroke(arcs, Lamp.with(0.8), size * 0.16);
            c.fill(Path().circle(x, y - size * 0.18, size * 0.2), Lamp.with(0.8));
        }
    c.pop();
}

void Pen::coins(const Path& area, double size) {
    Box b = area.bounds();
    c.push();
    c.clip(area);
    int row = 0;
    for (double y = b.y + size * 0.5; y < b.bottom() + size; y += size * 0.9, row++)
        for (double x = b.x + (row % 2) * size * 0.75; x < b.right() + size; x += size * 1.5)
            rosette(x, y, size * 0.42, 5);
    c.pop();
}

void Pen::clouds(const Path& area, double size) {
    Box b = area.bounds();
    c.push();
    c.clip(area);
    int row = 0;
    for (double y = b.y + size * 0.5; y < b.bottom() + size; y += size * 1.25, row++)
        for (double x = b.x + (row % 2) * size; x < b.right() + size; x += size * 2)
            curl(x, y, size * 0.62, row % 2);
    c.pop();
}

void Pen::border(const std::vector<Point>& points, double width, Colour colour, double holes) {
    Path band = Path().brush(points, {width, width});
    c.fill(band, colour);
    c.fill(band, Paint::vertical(band.bounds().y, band.bounds().bottom(), Lamp.with(0.25), Lamp.with(0)));
    line(band, 0.8);
    if (holes <= 0) return;
    std::vector<Point> fine = smooth(points, 24);
    // Starts at half a gap: with `holes` at 5 the first hole falls after about 2.5 units and the
    // next ones about 5 apart, each at a point of the smoothed line.
    double walked = holes * 0.5;
    for (size_t i = 1; i < fine.size(); i++) {
        walked += std::hypot(fine[i].x - fine[i - 1].x, fine[i].y - fine[i - 1].y);
        if (walked < holes) continue;
        // The remainder is carried over; setting it to zero would let every hole slip a little
        // further along.
        walked -= holes;
        cut(Path().circle(fine[i].x, fine[i].y, width * 0.24));
    }
}
