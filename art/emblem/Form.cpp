/*
 * Holds the shared painting style of the emblem parts. Solid shapes are stroked in ink first and
 * then filled with a gradient, so the fill hides the inner half of the stroke. Edge shadows come
 * last, on top of the fill.
 */
#include "art/emblem/Form.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

namespace {
// Large pictures would get coarse contours if these grew with the rest.
double contour(const Canvas& c, double ink) {
    cairo_matrix_t m;
    cairo_get_matrix(c.cairo(), &m);
    // The length of the transformed x unit, which turning the canvas doesn't change.
    double scale = std::hypot(m.xx, m.yx);
    // Doubled because only the outer half of the stroke stays visible. Up to a scale of 1.3 the
    // contour grows with the picture, beyond that with the square root: at 5.2 the factor is 0.5,
    // so four times the scale gives twice the width.
    return ink * 2 * std::min(1.0, std::pow(1.3 / scale, 0.5));
}
} // namespace

void form(Canvas& c, const Path& path, Colour colour, double ink) {
    if (ink > 0) c.stroke(path, palette::ink, contour(c, ink));
    Box b = path.bounds();
    c.fill(path, Paint::linear({b.x, b.y}, {b.x + b.w * 0.45, b.bottom()},
                               {{0, colour.lighter(0.38)}, {0.42, colour}, {1, colour.darker(0.42)}}));
    c.innerShadow(path, 5, -3, colour.darker(0.75).with(0.6));
    c.innerShadow(path, 2, 1.6, Colour{1, 0.95, 0.8, 0.55});
}

void metal(Canvas& c, const Path& path, Colour colour, double ink) {
    if (ink > 0) c.stroke(path, palette::ink, contour(c, ink));
    Box b = path.bounds();
    c.fill(path, Paint::linear({b.x, b.y}, {b.right(), b.bottom()},
                               {{0, colour.lighter(0.3)},
                                {0.22, colour.lighter(0.75)},
                                {0.38, colour},
                                {0.62, colour.darker(0.45)},
                                {0.78, colour.lighter(0.25)},
                                {1, colour.darker(0.55)}}));
    c.innerShadow(path, 2, 1.4, Colour{1, 1, 0.9, 0.6});
    c.innerShadow(path, 3, -1.6, palette::black.with(0.4));
}

void mark(Canvas& c, const Path& line, Colour colour, double width) {
    c.stroke(line, colour, width);
}

void gem(Canvas& c, double x, double y, double r, Colour colour) {
    Path stone = Path().circle(x, y, r);
    c.stroke(stone, palette::ink, contour(c, 1.2));
    // The glow sits low on the left, below the glint, as if light passed through the stone.
    c.fill(stone, Paint::radial({x - r * 0.3, y + r * 0.35}, r * 1.4,
                                {{0, colour.lighter(0.55)}, {0.5, colour}, {1, colour.darker(0.6)}}));
    c.fill(Path().ellipse(x - r * 0.25, y - r * 0.42, r * 0.42, r * 0.24), palette::white.with(0.8));
}
