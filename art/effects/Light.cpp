#include "art/effects/Light.h"
#include "art/Kit.h"
#include "art/Random.h"
#include "art/puppets/Element.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <numbers>

namespace light {
namespace {
using std::numbers::pi;

double step(double from, double to, double v) {
    double t = std::clamp((v - from) / (to - from), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

// Smooth noise that is the same again `px` and `py` further on, for movements without a seam.
double wrapped(double x, double y, int px, int py, unsigned seed) {
    double fx = std::floor(x), fy = std::floor(y), u = step(0, 1, x - fx), v = step(0, 1, y - fy);
    auto corner = [&](int dx, int dy) {
        auto inside = [](long n, int period) { return uint64_t(((n % period) + period) % period); };
        uint64_t h = inside(long(fx) + dx, px) * 0x9e3779b97f4a7c15u +
                     inside(long(fy) + dy, py) * 0xc2b2ae3d27d4eb4fu + seed;
        h = (h ^ (h >> 31)) * 0xbf58476d1ce4e5b9u;
        h = (h ^ (h >> 29)) * 0x94d049bb133111ebu;
        return double(h >> 40) / double(1 << 23) - 1;
    };
    double top = corner(0, 0) + (corner(1, 0) - corner(0, 0)) * u,
           low = corner(0, 1) + (corner(1, 1) - corner(0, 1)) * u;
    return top + (low - top) * v;
}
} // namespace

Tones tones(Colour c) {
    return {c.darker(0.45), c, c.lighter(0.35).mix(rgb(0xffe9a0), 0.3), rgb(0xfffbe4)};
}

Tones tones(const std::string& name) {
    if (name == "fire") return {rgb(0x9c1d0c), rgb(0xe2561c), rgb(0xffb038), rgb(0xfff3bc)};
    if (name == "gold") return {rgb(0x9a5a12), rgb(0xe0922f), rgb(0xffd873), rgb(0xfffbe0)};
    if (name == "ghost") return {rgb(0x14463a), rgb(0x2f9a78), rgb(0x9fe8c0), rgb(0xf4fff0)};
    Tones t = tones(element::colour(name));
    if (name == "dark") t.bright = rgb(0xb98ae0), t.core = rgb(0xf3e2ff);
    if (name == "ice" || name == "water") t.bright = rgb(0xbfe8f8), t.core = rgb(0xffffff);
    return t;
}

void flow(Canvas& c, double t, const Tones& tones, const std::function<double(double, double)>& heat,
          double size, int dx, int dy, unsigned seed) {
    cairo_matrix_t matrix;
    cairo_get_matrix(c.cairo(), &matrix);
    cairo_matrix_invert(&matrix);
    constexpr int Wide = 64; // tongues until the pattern repeats, more than any picture shows
    const double edge = 0.035;
    c.shade([&](int px, int py, Colour old) {
        double x = px + 0.5, y = py + 0.5;
        cairo_matrix_transform_point(&matrix, &x, &y);
        double h = heat(x, y);
        if (h <= 0) return old;
        double u = x / size - dx * t, v = y / size * 0.62 - dy * t, n = 0, weight = 0.5;
        int periodX = dx ? std::abs(dx) : Wide, periodY = dy ? std::abs(dy) : Wide;
        double bend = 0.35 * wrapped(u * 0.5 + 9, v, periodX, periodY, seed + 7);
        for (int octave = 0; octave < 3; octave++, weight *= 0.5) {
            double f = 1 << octave;
            n += weight * wrapped((u + bend) * f, v * f, periodX << octave, periodY << octave, seed + octave);
        }
        double value = h + n * 1.15 * (1 - 0.35 * h) * std::min(1.0, h * 4) - 0.32;
        double a = step(0, edge * 2, value);
        if (a <= 0) return old;
        Colour lit = tones.deep.mix(tones.body, step(0.09, 0.09 + edge, value))
                         .mix(tones.bright, step(0.34, 0.34 + edge, value))
                         .mix(tones.core, step(0.6, 0.6 + edge, value));
        return Colour{lit.r, lit.g, lit.b, a * lit.a};
    });
}

void burn(Canvas& c, double t, const Tones& tones, const std::function<double(double, double)>& heat,
          double size, int rise, unsigned seed) {
    flow(c, t, tones, heat, size, 0, -rise, seed);
}

void glow(Canvas& c, double r, Colour colour) {
    c.fill(Path().circle(0, 0, r), Paint::radial({0, 0}, r,
                                                 {{0, colour.lighter(0.4)},
                                                  {0.25, colour.with(colour.a * 0.62)},
                                                  {0.6, colour.with(colour.a * 0.18)},
                                                  {1, colour.with(0)}}));
}

void ring(Canvas& c, double r, double width, const Tones& t) {
    c.fill(Path().circle(0, 0, r + width * 2).circle(0, 0, std::max(0.0, r - width * 3)),
           Paint::radial({0, 0}, r + width * 2,
                         {{std::max(0.0, (r - width * 3) / (r + width * 2)), t.body.with(0)},
                          {r / (r + width * 2), t.body.with(0.75)},
                          {1, t.deep.with(0)}}));
    c.stroke(Path().circle(0, 0, r), t.bright, width);
    c.stroke(Path().circle(0, 0, r), t.core, width * 0.4);
}

void frame(Canvas& c, double w, double h, double corner, double line, const Tones& t) {
    Path box = Path().roundRect(-w / 2, -h / 2, w, h, corner);
    for (int i = 4; i > 0; i--) c.stroke(box, t.body.with(0.16), line * (1 + i * 1.3));
    c.stroke(box, t.bright, line);
    c.stroke(box, t.core, line * 0.4);
}

void flash(Canvas& c, double r, const Tones& t, int points, unsigned seed) {
    const Colour layers[] = {t.deep, t.body, t.bright, t.core};
    for (int i = 0; i < 4; i++) {
        Random random(seed);
        std::vector<Point> corners;
        double size = r * (1 - i * 0.17);
        for (int k = 0; k < points * 2; k++) {
            double angle = pi * (k + random.range(-0.35, 0.35)) / points,
                   reach = size * (k % 2 ? random.range(0.3, 0.42) : random.range(0.66, 1));
            corners.push_back({std::cos(angle) * reach, std::sin(angle) * reach});
        }
        Path shape = Path().polygon(corners);
        if (i == 0) c.glow(shape, t.body.with(0.6), r * 0.16, 1);
        c.fill(shape, layers[i]);
    }
}

void star(Canvas& c, double r, Colour colour) {
    kit::sparkle(c, 0, 0, r, colour);
}

void crescent(Canvas& c, double r, double thick, double from, double to, const Tones& t) {
    auto shape = [&](double part, double inset) {
        std::vector<Point> outer, inner;
        for (int i = 0; i <= 30; i++) {
            double u = i / 30.0, angle = (from + (to - from) * u) * pi / 180,
                   w = thick * part * std::sin(u * pi) * (0.4 + 0.6 * u);
            outer.push_back({std::cos(angle) * (r - inset), std::sin(angle) * (r - inset)});
            inner.push_back({std::cos(angle) * (r - inset - w), std::sin(angle) * (r - inset - w)});
        }
        outer.insert(outer.end(), inner.rbegin(), inner.rend());
        return Path().polygon(outer);
    };
    c.glow(shape(1, 0), t.body.with(0.7), thick * 0.4, 1);
    c.fill(shape(1, 0), t.deep.with(0.8));
    c.fill(shape(0.75, 0), t.body);
    c.fill(shape(0.45, 0.5), t.bright);
    c.fill(shape(0.2, 1), t.core);
}

void bolt(Canvas& c, Point from, Point to, double width, const Tones& t, unsigned seed) {
    Random random(seed);
    double dx = to.x - from.x, dy = to.y - from.y, length = std::hypot(dx, dy);
    int count = std::max(3, int(length / 16));
    std::vector<Point> line{from};
    Path twigs;
    for (int i = 1; i < count; i++) {
        double u = (i + random.range(-0.3, 0.3)) / count,
               off = random.range(-0.11, 0.11) * std::min(length, 160.0);
        Point p{from.x + dx * u - dy / length * off, from.y + dy * u + dx / length * off};
        line.push_back(p);
        if (random.unit() < 0.35) {
            double reach = random.range(0.1, 0.22) * length, side = random.unit() < 0.5 ? -1 : 1;
            Point mid{p.x + dx / length * reach * 0.6 - side * dy / length * reach * 0.5,
                      p.y + dy / length * reach * 0.6 + side * dx / length * reach * 0.5};
            twigs.polygon({p,
                           {mid.x + width * 0.2, mid.y},
                           {mid.x + side * reach * 0.3, mid.y + reach * 0.5},
                           {mid.x - width * 0.2, mid.y + width * 0.3}});
        }
    }
    line.push_back(to);
    auto shape = [&](double w) {
        std::vector<Point> left, right;
        for (size_t i = 0; i < line.size(); i++) {
            double half = w / 2 * (i == 0 || i + 1 == line.size() ? 0.15 : 1);
            left.push_back({line[i].x - dy / length * half, line[i].y + dx / length * half});
            right.push_back({line[i].x + dy / length * half, line[i].y - dx / length * half});
        }
        left.insert(left.end(), right.rbegin(), right.rend());
        return Path().polygon(left);
    };
    c.glow(shape(width * 1.6), t.body.with(0.8), width * 1.6, 1);
    c.fill(shape(width * 1.5).add(twigs), t.body);
    c.fill(shape(width * 0.9), t.bright);
    c.fill(shape(width * 0.45), t.core);
}

void puff(Canvas& c, double r, const Tones& t, unsigned seed) {
    Random random(seed);
    Path round;
    const int lobes = 6;
    std::vector<Point> at;
    for (int i = 0; i < lobes; i++) {
        double angle = 2 * pi * (i + random.range(-0.2, 0.2)) / lobes;
        at.push_back({std::cos(angle) * r * 0.5, std::sin(angle) * r * 0.42});
    }
    for (int layer = 0; layer < 3; layer++) {
        Colour colour = layer == 0 ? t.deep : layer == 1 ? t.body : t.bright;
        double grow = layer == 0 ? 1.08 : layer == 1 ? 1 : 0.66, lift = layer == 2 ? r * 0.1 : 0;
        for (Point p : at) c.fill(Path().circle(p.x * grow, p.y * grow - lift, r * 0.42 * grow), colour);
        c.fill(Path().circle(0, -lift, r * 0.5 * grow), colour);
    }
    for (int i = 0; i < 3; i++) {
        Point p = at[size_t(i * 2)];
        std::vector<Point> curl;
        for (int k = 0; k <= 12; k++) {
            double u = k / 12.0, a = pi * (0.3 + 2.2 * u) * (i % 2 ? 1 : -1), q = r * 0.34 * (1 - 0.75 * u);
            curl.push_back({p.x + std::cos(a) * q, p.y - std::sin(a) * q});
        }
        c.fill(Path().brush(curl, {r * 0.02, r * 0.07, r * 0.05, r * 0.01}), t.deep.with(t.deep.a * 0.7));
    }
}

void splash(Canvas& c, double r, Colour colour, unsigned seed) {
    Random random(seed);
    std::vector<Point> rim;
    const int count = 22;
    for (int i = 0; i < count; i++) {
        double angle = 2 * pi * i / count,
               reach = r * (i % 2 ? random.range(0.34, 0.42) : random.range(0.46, 0.95));
        rim.push_back({std::cos(angle) * reach, std::sin(angle) * reach});
    }
    c.fill(Path().spline(rim, true), colour);
    for (int i = 0; i < 12; i++) {
        double angle = random.range(0, 2 * pi), reach = r * random.range(0.7, 1),
               size = r * random.range(0.02, 0.07);
        c.fill(Path().circle(std::cos(angle) * reach, std::sin(angle) * reach, size), colour);
    }
}

void beam(Canvas& c, double w, double h, const Tones& t) {
    constexpr int Shafts = 9, Layers = 4; // a shaft is softer the further from its middle
    for (int i = 0; i < Shafts; i++) {
        double side = (i - Shafts / 2) / (Shafts / 2 + 0.5), far = std::abs(side);
        double tall = h * (1 - far * 0.42) * (i % 2 ? 0.82 : 1), strong = (1 - far * 0.62) * 0.8 / Layers;
        for (int layer = 1; layer <= Layers; layer++)
            c.fill(Path().ellipse(side * w / 2, -tall / 2, w * 0.11 * layer / Layers, tall / 2),
                   Paint::linear({0, -tall}, {0, 0},
                                 {{0, t.bright.with(0)}, {0.75, t.bright.with(strong)}, {1, t.body.with(0)}}));
    }
}

} // namespace light
