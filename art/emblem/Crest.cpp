/*
 * Paints the ground of a crest from the outside in: metal rim, dark ring with curls, then the lit
 * field with faint rays. The same outline is built at three radii, so the bands keep one shape.
 * Each layer covers the middle of the one before.
 */
#include "art/emblem/Crest.h"
#include "art/Kit.h"

#include <cmath>

namespace {
constexpr double Pi = 3.14159265358979323846;

Path outline(int shape, double radius) {
    if (shape == 0) return Path().circle(0, 0, radius);
    int petals = shape == 1 ? 8 : 4;
    double depth = shape == 1 ? 0.1 : 0.17;
    std::vector<Point> points;
    for (int i = 0; i < 144; i++) {
        // The radius is full at the middle of a petal and falls to 1 - depth between two: 48
        // becomes 39.84 for four petals.
        double a = i * Pi / 72, r = radius * (1 - depth + depth * std::fabs(std::cos(a * petals / 2)));
        points.push_back({r * std::sin(a), -r * std::cos(a)});
    }
    return Path().polygon(points);
}
} // namespace

void crest(Canvas& c, int shape, Colour field, Colour rim) {
    metal(c, outline(shape, 48), rim, 2);
    Path ring = outline(shape, 43.5), inner = outline(shape, 35);
    c.fill(ring, field.darker(0.55));
    c.innerShadow(ring, 3, 1.5);
    // With four petals the ring's edge dips to about 36 on the diagonals, so the curls there move
    // in from 38.5 to 33.5.
    for (int i = 0; i < 16; i++)
        c.stroke(Path()
                     .spline({{-6.5, 1.8}, {-2, 2.4}, {2.6, 0.6}, {1.4, -2.4}, {-1.2, -1.2}})
                     .moved(0, shape == 2 && i % 4 == 2 ? -33.5 : -38.5)
                     .turned(i * 22.5),
                 rim.lighter(0.25), 1.5);
    c.stroke(inner, palette::ink, 4.4);
    c.fill(inner,
           Paint::radial({-6, -10}, 46, {{0, field.lighter(0.3)}, {0.6, field}, {1, field.darker(0.5)}}));
    c.push();
    c.clip(inner);
    kit::rays(c, 0, 0, 40, 16, field.lighter(0.6).with(0.2), 3);
    c.pop();
    c.innerShadow(inner, 5, 2);
    c.stroke(inner, Paint::metal(-35, 35, rim), 2);
}
