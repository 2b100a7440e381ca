#include "art/Kit.h"
#include "art/Random.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

namespace kit {
namespace {
constexpr double Pi = 3.14159265358979323846;
}

void goldLine(Canvas& c, const Path& path, double width) {
    Box b = path.bounds();
    c.stroke(path.moved(0, 0.8), palette::black.with(0.55), width + 1.6);
    c.stroke(path,
             Paint::linear({b.x, b.y}, {b.right(), b.bottom()},
                           {{0, palette::brightGold},
                            {0.22, palette::gold},
                            {0.45, palette::darkGold},
                            {0.6, palette::gold},
                            {0.74, palette::brightGold},
                            {0.88, palette::gold},
                            {1, palette::darkGold}}),
             width);
}

void woodPanel(Canvas& c, const Path& path, double x, double y) {
    Box b = path.bounds();
    c.fill(path, Paint::wood(x, y));
    // Lacquer: light pools at the top, depth at the foot.
    c.fill(path, Paint::linear({0, b.y}, {0, b.bottom()},
                               {{0, Colour{1, 0.7, 0.45, 0.2}},
                                {0.35, Colour{1, 0.6, 0.4, 0.03}},
                                {1, Colour{0.06, 0, 0, 0.42}}}));
    c.relief(path, 2, 0.45);
}

void paperPanel(Canvas& c, const Path& path, double x, double y) {
    c.fill(path, Paint::paper(x, y));
    c.innerShadow(path, 14, 0, Colour{0.42, 0.24, 0.08, 0.5});
    c.innerShadow(path, 3, 1.5, Colour{0.2, 0.08, 0.02, 0.6});
}

void seal(Canvas& c, double x, double y, double size, const std::string& text, Colour colour) {
    Canvas stamp(int(size * 1.2), int(size * 1.2));
    double m = size * 0.6, h = size / 2;
    Path edge = Path().roundRect(m - h, m - h, size, size, size * 0.14);
    stamp.fill(edge, Paint::vertical(m - h, m + h, colour.lighter(0.1), colour.darker(0.16)));
    stamp.stroke(Path().roundRect(m - h * 0.85, m - h * 0.85, size * 0.85, size * 0.85, size * 0.09),
                 palette::paper.with(0.9), std::max(1.0, size * 0.035));
    bool one = text.size() <= 3;
    Path letters = one ? Path::text(text, size * 0.72) : Path::textDown(text, size * 0.4, 0.98);
    stamp.fill(letters.moved(m, m), palette::paper);
    // Worn where the stone did not touch.
    uint64_t seed = Random::hash(text);
    stamp.shade([&](int px, int py, Colour old) {
        double wear = noise(px / (size * 0.05), py / (size * 0.05), seed, 3);
        return old.with(old.a * std::clamp(1.0 - (wear - 0.42) * 3, 0.35, 1.0));
    });
    c.draw(stamp, x - m, y - m);
}

void rays(Canvas& c, double x, double y, double radius, int count, Colour colour, uint64_t seed) {
    Random random(seed);
    for (int i = 0; i < count; i++) {
        double angle = 2 * Pi * i / count + random.range(-0.3, 0.3) * Pi / count;
        double half = Pi / count * random.range(0.25, 0.75), r = radius * random.range(0.68, 1);
        Path ray = Path()
                       .moveTo(x, y)
                       .lineTo(x + r * std::cos(angle - half), y + r * std::sin(angle - half))
                       .lineTo(x + r * std::cos(angle + half), y + r * std::sin(angle + half))
                       .close();
        double a = colour.a * random.range(0.45, 1);
        c.fill(ray,
               Paint::radial(
                   {x, y}, r,
                   {{0, colour.lighter(0.5).with(a)}, {0.45, colour.with(a * 0.55)}, {1, colour.with(0)}}));
    }
    c.fill(Path().circle(x, y, radius * 0.6), Paint::radial({x, y}, radius * 0.6,
                                                            {{0, colour.lighter(0.7).with(colour.a * 0.9)},
                                                             {0.4, colour.with(colour.a * 0.4)},
                                                             {1, colour.with(0)}}));
}

void sparkle(Canvas& c, double x, double y, double r, Colour colour) {
    c.fill(Path().circle(x, y, r),
           Paint::radial(
               {x, y}, r,
               {{0, colour.with(colour.a * 0.7)}, {0.3, colour.with(colour.a * 0.25)}, {1, colour.with(0)}}));
    for (int i = 0; i < 2; i++) {
        double dx = i ? 0 : r, dy = i ? r : 0, w = r * 0.07;
        c.fill(Path().polygon({{x - dx, y - dy},
                               {x + (i ? w : 0), y - (i ? 0 : w)},
                               {x + dx, y + dy},
                               {x - (i ? w : 0), y + (i ? 0 : w)}}),
               colour.lighter(0.6).with(colour.a));
    }
}

void brush(Canvas& c, const std::vector<Point>& points, double width, Colour colour, uint64_t seed) {
    Random random(seed);
    std::vector<double> widths{width * 0.55};
    for (int i = 0; i < 5; i++) widths.push_back(width * random.range(0.75, 1.05) * (1 - i * 0.07));
    widths.push_back(width * 0.12);
    c.fill(Path().brush(points, widths), colour);
    // Hairs that have run dry leave the paper bare towards the end.
    std::vector<Point> line = smooth(points, 6);
    int n = int(line.size());
    for (int i = 0; i < int(width / 3); i++) {
        double off = random.range(-0.5, 0.5) * width;
        int from = int(n * random.range(0.1, 0.8)),
            to = std::min(n, from + int(n * random.range(0.15, 0.5)) + 2);
        Path hair;
        for (int k = from; k < to; k++) {
            Point a = line[std::max(0, k - 1)], b = line[std::min(n - 1, k + 1)];
            double length = std::max(1e-6, std::hypot(b.x - a.x, b.y - a.y));
            double px = line[k].x - (b.y - a.y) / length * off, py = line[k].y + (b.x - a.x) / length * off;
            k == from ? hair.moveTo(px, py) : hair.lineTo(px, py);
        }
        c.stroke(hair, colour.with(colour.a * 0.5), random.range(0.4, 1.2));
    }
}

void cloud(Canvas& c, double x, double y, double width, Colour colour, uint64_t seed) {
    if (colour.a < 1) {
        // Its parts overlap, so it fades as a whole.
        cairo_push_group(c.cairo());
        cloud(c, x, y, width, colour.with(1), seed);
        cairo_pop_group_to_source(c.cairo());
        cairo_paint_with_alpha(c.cairo(), colour.a);
        return;
    }
    Random random(seed);
    double w = width, h = w * 0.34;
    struct Puff {
        double x, y, r;
    };
    std::vector<Puff> puffs{{-0.3, 0.1, 0.13}, {-0.12, -0.08, 0.17}, {0.1, -0.02, 0.19}, {0.3, 0.12, 0.12}};
    for (Puff& p : puffs) p.x += random.range(-0.03, 0.03), p.r *= random.range(0.9, 1.1);
    c.fill(Path().brush({{x - w / 2, y},
                         {x - w * 0.2, y - h * 0.16},
                         {x + w * 0.2, y - h * 0.1},
                         {x + w / 2, y + h * 0.02}},
                        {0, h * 0.34, h * 0.36, 0}),
           colour);
    for (Puff& p : puffs) {
        double px = x + p.x * w, py = y + p.y * h - h * 0.25, r = p.r * w * 0.72;
        c.fill(Path().circle(px, py, r), Paint::vertical(py - r, py + r, colour.lighter(0.25), colour));
        // The curl: a line that winds inwards.
        std::vector<Point> curl;
        for (int i = 0; i <= 14; i++) {
            double t = i / 14.0, a = Pi * (0.2 + 2.4 * t) * (p.x < 0 ? 1 : -1) + (p.x < 0 ? 0 : Pi),
                   q = r * (0.92 - 0.72 * t);
            curl.push_back({px + q * std::cos(a), py - q * std::sin(a)});
        }
        c.fill(Path().brush(curl, {r * 0.04, r * 0.13, r * 0.1, r * 0.03}),
               colour.darker(0.45).with(colour.a * 0.75));
    }
}

void ridge(Canvas& c, double foot, double height, Colour colour, uint64_t seed, double roughness) {
    std::vector<Point> crest;
    for (int x = -4; x <= c.width() + 4; x += 2) {
        double broad = noise(x / (height * 2.4), 0.5, seed, 2),
               fine = noise(x / (height * 0.5), 1.5, seed + 5, 4) * 0.3 * roughness;
        crest.push_back({double(x), foot - height * std::clamp(0.56 + 0.6 * broad + fine, 0.04, 1.3)});
    }
    std::vector<Point> body = crest;
    body.push_back({c.width() + 4.0, foot});
    body.push_back({-4, foot});
    double top = foot - height * 1.1;
    c.fill(Path().polygon(body),
           Paint::linear({0, top}, {0, foot},
                         {{0, colour}, {0.45, colour.with(colour.a * 0.8)}, {1, colour.with(0)}}));
    // Folds of the rock, drawn with a dry brush down from the crest.
    Random random(seed);
    for (size_t i = 8; i + 8 < crest.size(); i += size_t(random.integer(5, 16))) {
        Point p = crest[i];
        double length = (foot - p.y) * random.range(0.12, 0.4),
               lean = (crest[i + 6].y - crest[i - 6].y) > 0 ? 1 : -1;
        c.fill(Path().brush({p,
                             {p.x + lean * length * 0.3, p.y + length * 0.5},
                             {p.x + lean * length * 0.45, p.y + length}},
                            {1.5, height * 0.022, 0}),
               colour.darker(0.4).with(colour.a * 0.25));
    }
    Path line;
    for (size_t i = 0; i < crest.size(); i++)
        i ? line.lineTo(crest[i].x, crest[i].y) : line.moveTo(crest[i].x, crest[i].y);
    c.stroke(line, colour.darker(0.35).with(colour.a * 0.5), std::max(0.8, height * 0.008));
}

void roof(Canvas& c, double x, double y, double w, double h, Colour tiles) {
    // Eaves that sweep up to horns at both ends.
    double top = w * 0.3, e = w / 2;
    Path body = Path()
                    .moveTo(x - top, y - h)
                    .lineTo(x + top, y - h)
                    .curveTo(x + top + w * 0.04, y - h * 0.45, x + e * 0.8, y - h * 0.14, x + e, y - h * 0.3)
                    .curveTo(x + e * 0.88, y + h * 0.06, x + e * 0.6, y, x, y)
                    .curveTo(x - e * 0.6, y, x - e * 0.88, y + h * 0.06, x - e, y - h * 0.3)
                    .curveTo(x - e * 0.8, y - h * 0.14, x - top - w * 0.04, y - h * 0.45, x - top, y - h)
                    .close();
    c.fill(body, Paint::vertical(y - h, y, tiles.lighter(0.18), tiles.darker(0.35)));
    c.push();
    c.clip(body);
    int count = std::max(5, int(w / 9));
    for (int i = 0; i <= count; i++) {
        double t = 2.0 * i / count - 1;
        Path rib =
            Path()
                .moveTo(x + t * top, y - h)
                .curveTo(x + t * (top + w * 0.04), y - h * 0.5, x + t * e * 0.8, y - h * 0.2, x + t * e, y + 2);
        c.stroke(rib, tiles.darker(0.55).with(0.7), std::max(0.7, w * 0.009));
        c.stroke(rib.moved(std::max(0.8, w * 0.008), 0), tiles.lighter(0.35).with(0.35),
                 std::max(0.5, w * 0.005));
    }
    c.pop();
    double line = std::max(1.0, h * 0.07);
    c.stroke(Path()
                 .moveTo(x - e, y - h * 0.3)
                 .curveTo(x - e * 0.88, y + h * 0.06, x - e * 0.6, y, x, y)
                 .curveTo(x + e * 0.6, y, x + e * 0.88, y + h * 0.06, x + e, y - h * 0.3),
             palette::darkGold.mix(palette::gold, 0.5), line);
    // Ridge beam with a fish tail at either end.
    c.fill(Path().brush({{x - top - w * 0.05, y - h * 1.22},
                         {x - top, y - h * 1.02},
                         {x, y - h},
                         {x + top, y - h * 1.02},
                         {x + top + w * 0.05, y - h * 1.22}},
                        {line * 0.6, line * 2.4, line * 1.7, line * 2.4, line * 0.6}),
           tiles.darker(0.5));
}

void house(Canvas& c, double x, double y, double w, double h, int floors, Colour tiles) {
    double each = h / floors;
    for (int f = 0; f < floors; f++) {
        double size = 1 - 0.17 * f, fw = w * size, foot = y - each * f, wall = each * 0.52, body = fw * 0.72;
        Path front = Path().rect(x - body / 2, foot - wall, body, wall);
        c.fill(front, Paint::vertical(foot - wall, foot, palette::wood.darker(0.5), palette::wood));
        int bays = std::max(3, int(body / 16) | 1);
        for (int i = 0; i < bays; i++) {
            double bx = x - body / 2 + body * (i + 0.16) / bays, bw = body * 0.68 / bays;
            c.fill(Path().rect(bx, foot - wall * 0.78, bw, wall * 0.78),
                   Paint::vertical(foot - wall, foot, rgb(0xffd27a), palette::amber.darker(0.25)));
            c.stroke(Path()
                         .moveTo(bx + bw / 2, foot - wall * 0.78)
                         .lineTo(bx + bw / 2, foot)
                         .moveTo(bx, foot - wall * 0.4)
                         .lineTo(bx + bw, foot - wall * 0.4),
                     palette::lacquer, std::max(0.6, w * 0.006));
        }
        for (int i = 0; i <= bays; i++) {
            double px = x - body / 2 + body * i / bays;
            c.stroke(Path().moveTo(px, foot).lineTo(px, foot - wall), palette::vermilion.darker(0.3),
                     std::max(1.2, w * 0.02));
        }
        roof(c, x, foot - wall * 0.9, fw, each * 0.55, tiles);
    }
}

void pine(Canvas& c, double x, double y, double h, uint64_t seed) {
    Random random(seed);
    double lean = random.range(-0.2, 0.2) * h;
    std::vector<Point> trunk{
        {x, y}, {x + lean * 0.7, y - h * 0.35}, {x + lean * 0.3, y - h * 0.66}, {x + lean, y - h * 0.93}};
    c.fill(Path().brush(trunk, {h * 0.075, h * 0.05, h * 0.035, h * 0.015}), rgb(0x2c1c14));
    std::vector<Point> line = smooth(trunk, 6);
    for (int i = 5; i < int(line.size()); i += 2) {
        double reach = h * 0.34 * (1.15 - double(i) / double(line.size())) * random.range(0.7, 1.1),
               side = i % 4 == 1 ? 1 : -1;
        Point p = line[i], tip{p.x + side * reach, p.y - h * 0.02};
        c.fill(Path().brush({p, {(p.x + tip.x) / 2, p.y + h * 0.01}, tip}, {h * 0.02, h * 0.012, h * 0.004}),
               rgb(0x2c1c14));
        // Needles lie in flat fans.
        for (int k = 0; k < 3; k++) {
            double fx = p.x + side * reach * (0.45 + 0.3 * k), fw = reach * 0.55, fh = fw * 0.42;
            Colour green = rgb(0x24463a).mix(rgb(0x4f7a52), random.unit());
            c.fill(
                Path()
                    .moveTo(fx - fw / 2, p.y)
                    .curveTo(fx - fw * 0.4, p.y - fh, fx + fw * 0.4, p.y - fh, fx + fw / 2, p.y)
                    .curveTo(fx + fw * 0.2, p.y + fh * 0.14, fx - fw * 0.2, p.y + fh * 0.14, fx - fw / 2, p.y)
                    .close(),
                green);
            for (int n = -3; n <= 3; n++)
                c.stroke(
                    Path().moveTo(fx, p.y).lineTo(fx + n * fw * 0.14, p.y - fh * (0.8 - std::abs(n) * 0.14)),
                    green.darker(0.45).with(0.6), std::max(0.4, h * 0.004));
        }
    }
}

void flame(Canvas& c, double x, double y, double w, double h, uint64_t seed) {
    Random random(seed);
    const Colour layers[] = {rgb(0xb3240f), rgb(0xe8641b), rgb(0xffb038), rgb(0xfff0b0)};
    for (int i = 0; i < 4; i++) {
        double s = 1 - i * 0.23, fw = w * s / 2, fh = h * s, bend = random.range(-0.2, 0.2) * w * s;
        Path tongue =
            Path()
                .moveTo(x, y)
                .curveTo(x - fw * 1.3, y - fh * 0.05, x - fw * 1.1, y - fh * 0.42, x - fw * 0.5, y - fh * 0.6)
                .curveTo(x - fw * 0.45, y - fh * 0.45, x - fw * 0.25, y - fh * 0.4, x - fw * 0.16,
                         y - fh * 0.46)
                .curveTo(x - fw * 0.4, y - fh * 0.72, x + bend * 0.5, y - fh * 0.84, x + bend, y - fh)
                .curveTo(x + fw * 0.2 + bend, y - fh * 0.78, x + fw * 0.62, y - fh * 0.62, x + fw * 0.5,
                         y - fh * 0.4)
                .curveTo(x + fw * 0.66, y - fh * 0.42, x + fw * 0.78, y - fh * 0.52, x + fw * 0.76,
                         y - fh * 0.6)
                .curveTo(x + fw * 1.25, y - fh * 0.32, x + fw * 1.1, y - fh * 0.02, x, y)
                .close();
        if (i == 0) c.glow(tongue, rgb(0xff7a1c).with(0.5), w * 0.25, 1);
        c.fill(tongue, Paint::vertical(y - fh, y, layers[i].darker(i ? 0 : 0.1), layers[i].lighter(0.12)));
    }
}

} // namespace kit
