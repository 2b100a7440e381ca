/*
 * Paints buildings in parallel projection on a cairo canvas. The constructor turns two angles into
 * factors, and place() uses them, with the centre set by at(), to find the pixel for a point in
 * building units. Flat faces go through onFront() and onSide(), which tilt the canvas so that
 * dress(), bricks() and the callers' lambdas can draw as if straight before the wall; roofs and
 * steps work out their pixels point by point. There is no depth test: later paint covers earlier
 * paint, so the order of calls decides what is seen.
 */
#include "art/scenes/House.h"
#include "art/Random.h"
#include "art/scenes/Props.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

namespace {
constexpr double Pi = 3.14159265358979323846;
const Colour Ink = rgb(0x1d120f), Beam = rgb(0x2a5a58);

// One wall as seen from straight before it, its upper left corner at 0,0.
void dress(Canvas& c, double w, double h, const Wall& wall, int bays, bool door) {
    // Needs at least one bay, since the column places divide by it. A wall 100 wide and 40 high
    // gets columns of min(3.4, 4) = 3.4; the floor of 1.2 keeps them from vanishing on small
    // walls.
    double beam = h * 0.2, column = std::max(1.2, std::min(h * 0.085, w * 0.04));
    if (!wall.open) {
        c.fill(Path().rect(0, 0, w, h), Paint::vertical(0, h, wall.plaster.darker(0.55), wall.plaster));
        for (int i = 0; i < bays; i++) {
            double each = w / bays, x = i * each + column, bw = each - 2 * column;
            // Integer division: of three bays it takes number 1, the middle; of four it takes
            // number 2, just right of the middle.
            bool way = door && i == bays / 2;
            double top = beam + h * 0.05, foot = way ? h : h * 0.8;
            Path pane = Path().rect(x, top, bw, foot - top);
            Colour dark = rgb(0x3a1d12), low = dark.mix(rgb(0xe8862c), wall.lit),
                   high = dark.mix(rgb(0xffe6a4), wall.lit);
            c.fill(pane, Paint::radial({x + bw / 2, top + (foot - top) * 0.45}, std::max(bw, foot - top) * 0.75,
                                       {{0, high}, {0.5, high.mix(low, 0.4)}, {1, low}}));
            double line = std::max(0.5, h * 0.014);
            // A pane 26.5 wide gives int(6.6) = 6 parts and so five bars. When the number is even,
            // the bar with k * 2 == parts stands in the middle and is drawn twice as thick; an odd
            // number has no such bar.
            int parts = std::clamp(int(bw / 4), 2, 6), rows = way ? 3 : 3;
            for (int k = 1; k < parts; k++)
                c.stroke(Path().moveTo(x + bw * k / parts, top).lineTo(x + bw * k / parts, foot),
                         rgb(0x4a1a10).with(0.85), k * 2 == parts ? line * 2 : line);
            for (int k = 1; k < rows; k++)
                c.stroke(Path()
                             .moveTo(x, top + (foot - top) * k / rows)
                             .lineTo(x + bw, top + (foot - top) * k / rows),
                         rgb(0x4a1a10).with(0.85), line);
            c.stroke(pane, rgb(0x3a120b), line * 2);
        }
    }
    for (int i = 0; i <= bays; i++) {
        // Without the clamp the first and last columns would stand half outside the wall. It needs
        // w to be no less than column, as std::clamp is undefined when its bounds cross.
        double x = std::clamp(w * i / bays, column / 2, w - column / 2);
        c.fill(
            Path().rect(x - column / 2, 0, column, h),
            Paint::linear({x - column / 2, 0}, {x + column / 2, 0},
                          {{0, wall.column.lighter(0.15)}, {0.4, wall.column}, {1, wall.column.darker(0.55)}}));
    }
    // The painted beam beneath the eaves, and their shade.
    c.fill(Path().rect(0, 0, w, beam), Paint::vertical(0, beam, Beam.darker(0.6), Beam));
    int ticks = std::max(4, int(w / 5));
    for (int i = 0; i < ticks; i++)
        c.fill(Path().rect((i + 0.25) * w / ticks, beam * 0.5, w / ticks * 0.5, beam * 0.42),
               rgb(0xd9a648).with(0.8));
    // Comes last so that the shade falls on beam, columns and panes alike.
    c.fill(Path().rect(0, 0, w, h * 0.42), Paint::vertical(0, h * 0.42, Ink.with(0.75), Ink.with(0)));
}

void bricks(Canvas& c, double w, double h, Colour stone, uint64_t seed) {
    c.fill(Path().rect(0, 0, w, h), Paint::vertical(0, h, stone.lighter(0.12), stone.darker(0.35)));
    // A fixed seed repeats the same joints at each drawing; callers give front and side different
    // ones so that the faces do not match.
    Random random(seed);
    // h = 45 gives rows of 5, a ninth of the height. The clamp changes the number of courses
    // instead of the stone size on very low or high walls: h = 180 gets rows of 9, not 20.
    double row = std::clamp(h / 9, 3.0, 9.0);
    for (double y = row; y < h; y += row) {
        c.stroke(Path().moveTo(0, y).lineTo(w, y), Ink.with(0.28), 0.7);
        // The random start within two rows keeps upright joints of neighbouring courses from
        // lining up.
        for (double x = random.range(0, row * 2); x < w; x += row * random.range(1.8, 2.8)) {
            c.stroke(Path().moveTo(x, y - row).lineTo(x, y), Ink.with(0.22), 0.6);
            if (random.unit() < 0.3)
                c.fill(Path().rect(x, y - row, row * 2, row),
                       (random.unit() < 0.5 ? palette::black : palette::white).with(random.range(0.03, 0.12)));
        }
    }
}
} // namespace

void lampLight(Canvas& c, double x, double y, double r, double strength, Colour colour) {
    cairo_save(c.cairo());
    // ADD sums the light with the pixels beneath instead of covering them, so overlapping lamps
    // brighten each other. The restore below keeps this operator from reaching later drawing.
    cairo_set_operator(c.cairo(), CAIRO_OPERATOR_ADD);
    c.fill(Path().circle(x, y, r), Paint::radial({x, y}, r,
                                                 {{0, colour.with(strength)},
                                                  {0.25, colour.with(strength * 0.42)},
                                                  {0.6, colour.with(strength * 0.1)},
                                                  {1, colour.with(0)}}));
    cairo_restore(c.cairo());
}

// The eye's angle splits into lift_, which scales heights, and fall_, which scales depth on the
// ground: about 0.90 and 0.44 at 26 degrees. An eye at 0 would flatten the ground to a line. A
// turn of exactly 0 counts as the right side.
House::House(Canvas& canvas, double x, double y, double size, double turn, double eye)
    : c_(canvas)
    , x_(x)
    , y_(y)
    , size_(size)
    , sin_(std::sin(turn * Pi / 180))
    , cos_(std::cos(turn * Pi / 180))
    , lift_(std::cos(eye * Pi / 180))
    , fall_(std::sin(eye * Pi / 180))
    , side_(turn < 0 ? -1 : 1) {}

// Replaces the former centre rather than adding to it, and holds until the next call.
void House::at(double X, double Z) {
    X_ = X, Z_ = Z;
}

// Leaves out X_, Z_ and the origin, so it serves for directions as well as places. At the default
// angles ground(1, 0) is about (0.93, 0.16) times size_: the front runs right and slightly down.
Point House::ground(double X, double Z) const {
    return {(X * cos_ - Z * sin_) * size_, (X * sin_ + Z * cos_) * fall_ * size_};
}

Point House::place(double X, double Y, double Z) const {
    Point p = ground(X + X_, Z + Z_);
    return {x_ + p.x, y_ + p.y - Y * lift_ * size_};
}

// The plane's x axis follows the wall's foot, its y axis falls straight down by lift_ * size_
// pixels a unit. Strokes made inside draw are scaled with it, so their widths are in building
// units, unlike those made on c_ directly.
void House::upright(Point corner, Point along, const std::function<void(Canvas&)>& draw) const {
    cairo_matrix_t plane;
    cairo_matrix_init(&plane, along.x, along.y, 0, lift_ * size_, corner.x, corner.y);
    c_.push();
    cairo_transform(c_.cairo(), &plane);
    draw(c_);
    c_.pop();
}

void House::onFront(double left, double top, double z, const std::function<void(Canvas&)>& draw) const {
    upright(place(left, top, z), ground(1, 0), draw);
}

// Callers pass positive half measures for x and z, and side_ mirrors them, so one call paints
// whichever side is in view.
void House::onSide(double top, double x, double z, const std::function<void(Canvas&)>& draw) const {
    // As seen from outside, the right side begins at the front corner, the left one at the back corner.
    Point back = ground(0, -1), front = ground(0, 1);
    upright(place(x * side_, top, side_ > 0 ? z : -z), side_ > 0 ? back : front, draw);
}

// The foot is at y and the floor at y + h, so what stands on the terrace starts at y + h. The
// upper face follows the two walls to cover their top edges, and the stairs come last because they
// stand before the front.
void House::terrace(double y, double w, double d, double h, bool stairs, Colour stone) {
    Point a = place(-w / 2, y + h, d / 2), b = place(w / 2, y + h, d / 2), e = place(w / 2, y + h, -d / 2),
          f = place(-w / 2, y + h, -d / 2);
    onSide(y + h, w / 2, d / 2, [&](Canvas& c) {
        bricks(c, d, h, stone.darker(0.35), 3);
        c.fill(Path().rect(0, 0, d, h * 0.18), stone.darker(0.1));
    });
    onFront(-w / 2, y + h, d / 2, [&](Canvas& c) {
        bricks(c, w, h, stone.darker(0.12), 5);
        c.fill(Path().rect(0, 0, w, h * 0.2), stone.lighter(0.25));
    });
    Path top = Path().polygon({a, b, e, f});
    c_.fill(top, Paint::vertical(f.y, a.y, stone.darker(0.25), stone.lighter(0.14)));
    c_.stroke(top, Ink.with(0.6), std::max(0.6, 0.9 * size_));
    if (!stairs) return;
    // With h = 12 there are four steps on a run of 13.2. Step 0 lies level with the floor; step 3
    // has its tread at y + 3 and its riser down to y. Going outwards lets a nearer step cover the
    // farther one.
    int steps = std::max(2, int(h / 3));
    double sw = w * 0.26, run = h * 1.1;
    for (int i = 0; i < steps; i++) {
        double z0 = d / 2 + run * i / steps, z1 = d / 2 + run * (i + 1) / steps,
               top0 = y + h * (1 - double(i) / steps), low = y + h * (1 - double(i + 1) / steps);
        Path tread = Path().polygon({place(-sw / 2, top0, z0), place(sw / 2, top0, z0), place(sw / 2, top0, z1),
                                     place(-sw / 2, top0, z1)}),
             riser = Path().polygon({place(-sw / 2, top0, z1), place(sw / 2, top0, z1), place(sw / 2, low, z1),
                                     place(-sw / 2, low, z1)});
        c_.fill(tread, stone.lighter(0.3));
        c_.fill(riser, stone.darker(0.3));
    }
    for (double s : {-1.0, 1.0})
        c_.stroke(Path()
                      .moveTo(place(s * sw / 2, y + h, d / 2).x, place(s * sw / 2, y + h, d / 2).y)
                      .lineTo(place(s * sw / 2, y, d / 2 + run).x, place(s * sw / 2, y, d / 2 + run).y),
                  stone.lighter(0.15), std::max(1.0, h * 0.2 * size_));
}

void House::railing(double y, double w, double d, double h, Colour colour) {
    // Local y runs down from the height h above the floor, so posts that start at -0.12 h stick
    // out over the upper rail. With h = 10 a length of 80 gives 5 gaps and 6 posts.
    auto fence = [&](Canvas& c, double length) {
        int posts = std::max(2, int(length / (h * 1.6)));
        double line = std::max(0.7, h * 0.13);
        for (int i = 0; i <= posts; i++)
            c.stroke(Path().moveTo(length * i / posts, -h * 0.12).lineTo(length * i / posts, h),
                     colour.darker(0.15), line * 1.4);
        for (double at : {0.08, 0.5})
            c.stroke(Path().moveTo(0, h * at).lineTo(length, h * at), colour.lighter(0.12), line);
    };
    onSide(y + h, w / 2, d / 2, [&](Canvas& c) { fence(c, d); });
    onFront(-w / 2, y + h, d / 2, [&](Canvas& c) { fence(c, w); });
}

void House::walls(double y, double w, double d, double h, const Wall& wall) {
    if (wall.open) { // the back columns are seen through it
        onFront(-w / 2, y + h, -d / 2, [&](Canvas& c) { dress(c, w, h, wall, wall.bays, false); });
    }
    // Keeps the side's bays about as wide as the front's: three bays on 90 by 60 give 2.
    int deep = std::max(1, int(std::lround(wall.bays * d / w)));
    onSide(y + h, w / 2, d / 2, [&](Canvas& c) {
        dress(c, d, h, wall, deep, false);
        // Sets the side in shadow against the front. On an open wall the rectangle would also
        // darken what shows between the columns.
        if (!wall.open) c.fill(Path().rect(0, 0, d, h), Ink.with(0.3));
    });
    onFront(-w / 2, y + h, d / 2, [&](Canvas& c) { dress(c, w, h, wall, wall.bays, wall.door); });
}

// On a slope u runs from -1 to 1 along the eaves and v from 0 there to 1 at the ridge. Front, back
// and flanks share wide, height and flare, so neighbours give the same point at their common edge
// and the hips close without a gap; keep their formulas in step. Walls of 100 by 50 with the
// default Roof give over = 8, a = 58, b = 33 and top = 31.
void House::roof(double y, double w, double d, double h, const Roof& r) {
    double over = r.eaves * d, a = w / 2 + over, b = d / 2 + over, top = w / 2 * r.ridge, lift = r.sweep * h;
    double g = r.gable;
    // Half way in, the slope has risen by 0.2 + 0.15 = 0.35, which makes it sag. The factors must
    // add up to 1 for it to reach the ridge.
    auto rise = [](double v) { return 0.4 * v + 0.6 * v * v; };
    // The fifth power keeps the lift to the corners: at u = 0.5 it is about 3% of that at u = 1.
    auto height = [&](double u, double v) {
        return y + h * rise(v) + lift * std::pow(std::fabs(u), 5) * (1 - v) * (1 - v);
    };
    // Narrows up to the gable's foot, then keeps the ridge's length. With g = 0 the division is
    // never reached.
    auto wide = [&](double v) { return v < g ? a + (top - a) * v / g : top; };
    auto flare = [&](double u, double v) { return 1 + 0.05 * std::pow(std::fabs(u), 5) * (1 - v); };
    auto front = [&](double u, double v) {
        return place(u * wide(v) * flare(u, v), height(u, v), b * (1 - v) * flare(u, v));
    };
    auto flankOf = [&](double side) {
        // side is copied because the parameter is gone once flankOf returns.
        return [&, side](double u, double v) {
            return place(side * wide(v) * flare(u, v), height(u, v), u * b * (1 - v) * flare(u, v));
        };
    };
    auto flank = flankOf(side_);
    auto back = [&](double u, double v) {
        return place(u * wide(v) * flare(u, v), height(u, v), -b * (1 - v) * flare(u, v));
    };

    Colour tile = r.tiles, glow = rgb(0xffc98a);
    double line = std::max(0.8, h * 0.05 * size_);
    auto surface = [&](auto at, double upTo, double dark) {
        std::vector<Point> edge;
        const int n = 14;
        for (int i = 0; i <= n; i++) edge.push_back(at(2.0 * i / n - 1, 0));
        for (int i = 1; i <= n; i++) edge.push_back(at(1, upTo * i / n));
        for (int i = n; i >= 0; i--) edge.push_back(at(-1, upTo * i / n));
        Path body = Path().polygon(edge);
        Box box = body.bounds();
        c_.fill(body, Paint::linear({0, box.y}, {0, box.bottom()},
                                    {{0, tile.mix(glow, 0.3).darker(dark)},
                                     {0.35, tile.lighter(0.08).darker(dark)},
                                     {1, tile.darker(0.42 + dark * 0.6)}}));
        c_.push();
        c_.clip(body);
        double span = std::hypot(at(1, 0).x - at(-1, 0).x, at(1, 0).y - at(-1, 0).y);
        // Spacing grows with the root of the size: four times the size shows about twice the ribs,
        // twice as far apart.
        int ribs = std::max(6, int(span / std::max(3.4, 5.2 * std::sqrt(size_))));
        for (int i = 0; i <= ribs; i++) {
            double u = 2.0 * i / ribs - 1;
            Path rib;
            for (int k = 0; k <= 6; k++) {
                // Ribs run straight up the slope, so they end at the hips.
                Point p = at(u, upTo * k / 6);
                k ? rib.lineTo(p.x, p.y) : rib.moveTo(p.x, p.y);
            }
            double rw = std::max(0.6, span / ribs * 0.3);
            c_.stroke(rib, tile.darker(0.62).with(0.75), rw);
            c_.stroke(rib.moved(-rw * 0.8, 0), tile.lighter(0.45).with(0.28 * (1 - dark)), rw * 0.6);
        }
        // The clip must end here, since the strokes of the eaves reach beyond the body.
        c_.pop();
        // The thickness of the eaves, and the bright row of their end tiles.
        Path eave;
        for (int i = 0; i <= 20; i++) {
            Point p = at(i / 10.0 - 1, 0);
            i ? eave.lineTo(p.x, p.y) : eave.moveTo(p.x, p.y);
        }
        c_.stroke(eave.moved(0, line * 0.9), Ink, line * 1.9);
        c_.stroke(eave, tile.mix(rgb(0xe8b45c), 0.62).darker(dark), line * 0.85);
    };
    // From far to near, ending with the front, which covers the edges of what lies behind it.
    surface(back, 1, 0.3);
    surface(flankOf(-side_), g, 0.2); // its rising corners are seen from above
    surface(flank, g, 0.34);
    if (g < 1) {
        std::vector<Point> gable;
        // Above g the width is constant, so the flank becomes an upright triangle whose edges meet
        // at v = 1, where the depth is 0.
        for (int i = 0; i <= 5; i++) gable.push_back(flank(1, g + (1 - g) * i / 5));
        for (int i = 5; i >= 0; i--) gable.push_back(flank(-1, g + (1 - g) * i / 5));
        Path face = Path().polygon(gable);
        c_.fill(face, rgb(0x7c2c1c));
        c_.stroke(face, rgb(0xc99242), line * 0.8);
    }
    surface(front, 1, 0);

    // Takes pixels, and at least one point, since front() is called on the widths. The fill covers
    // the inner half of the ink and leaves a thin rim.
    auto ridge = [&](const std::vector<Point>& points, double width) {
        std::vector<double> widths(points.size(), width);
        widths.front() *= 0.7;
        Path path = Path().brush(points, widths);
        c_.stroke(path, Ink, std::max(0.7, line * 0.35));
        c_.fill(path, tile.darker(0.3));
        Path shine;
        for (size_t i = 0; i < points.size(); i++)
            i ? shine.lineTo(points[i].x, points[i].y - width * 0.28)
              : shine.moveTo(points[i].x, points[i].y - width * 0.28);
        c_.stroke(shine, tile.mix(glow, 0.65).with(0.9), std::max(0.6, width * 0.26));
    };
    auto hip = [&](double u, bool behind) {
        std::vector<Point> points;
        for (int i = 0; i <= 8; i++) {
            Point p = behind ? back(u, g * i / 8) : front(u, g * i / 8);
            points.push_back({p.x, p.y - line * 0.5});
        }
        // The corner ends in a rising horn.
        Point tip = points[0], next = points[1];
        // tip and next are copies, as insert() shifts the elements. Being first, the new point
        // also gets the narrowed width in ridge().
        points.insert(points.begin(), {tip.x + (tip.x - next.x) * 0.35, tip.y - line * 1.6});
        ridge(points, line * 1.7);
    };
    // The fourth hip, at the back of the hidden side, is left out; the nearest corner comes last.
    hip(side_, true);
    hip(-side_, false);
    hip(side_, false);
    if (g < 1)
        for (double u : {-1.0, 1.0}) {
            std::vector<Point> points;
            for (int i = 0; i <= 5; i++) points.push_back(front(u, g + (1 - g) * i / 5));
            ridge(points, line * 1.5);
        }
    // The same points as front(-1, 1) and front(1, 1), where sweep and flare have died out. With
    // line = 1.5 the horns rise 5.1 pixels above them and the middle 1.2.
    Point l = place(-top, y + h, 0), m = place(top, y + h, 0);
    double horn = line * 3.4;
    ridge({{l.x - line * 0.4, l.y - horn},
           {l.x + line * 0.6, l.y - line * 1.2},
           {(l.x + m.x) / 2, (l.y + m.y) / 2 - line * 0.8},
           {m.x - line * 0.6, m.y - line * 1.2},
           {m.x + line * 0.4, m.y - horn}},
          line * 2.3);
}

void House::rampart(double y, double w, double d, double h, double gate, Colour stone) {
    onSide(y + h, w / 2, d / 2, [&](Canvas& c) { bricks(c, d, h, stone.darker(0.35), 11); });
    onFront(-w / 2, y + h, d / 2, [&](Canvas& c) {
        bricks(c, w, h, stone, 12);
        // Leaves the lambda alone; the upper face and the teeth are still drawn.
        if (gate <= 0) return;
        double gh = std::min(h * 0.78, gate * 1.25), x = w / 2;
        auto arch = [&](double grow) {
            // A gate of 40 in a wall 100 high gives gh = 50 and r = 20. The jambs end at 30 and
            // the control points lie at 50, so the crown, three quarters of the way between,
            // reaches 45.
            double r = gate / 2 + grow;
            return Path()
                .moveTo(x - r, h)
                .lineTo(x - r, h - gh + r)
                .curveTo(x - r, h - gh - grow, x + r, h - gh - grow, x + r, h - gh + r)
                .lineTo(x + r, h)
                .close();
        };
        c.fill(arch(gate * 0.1), stone.lighter(0.25));
        c.stroke(arch(gate * 0.1), Ink.with(0.6), 1);
        c.fill(arch(0), Paint::radial({x, h}, gh * 1.1,
                                      {{0, rgb(0xffe2a0)}, {0.45, rgb(0xe88a34)}, {1, rgb(0x4a1c10)}}));
        c.stroke(arch(0), Ink, 1.2);
    });
    Path top = Path().polygon({place(-w / 2, y + h, d / 2), place(w / 2, y + h, d / 2),
                               place(w / 2, y + h, -d / 2), place(-w / 2, y + h, -d / 2)});
    c_.fill(top, stone.lighter(0.1));
    double tooth = std::clamp(h * 0.1, 3.0, 12.0);
    auto teeth = [&](Canvas& c, double length, Colour colour) {
        // With a tooth of 8 a length of 160 gets 10 teeth, 9.6 wide with gaps of 6.4. The band
        // below reaches a tenth of a tooth past the wall's top and hides the seam.
        int n = std::max(3, int(length / (tooth * 2)));
        c.fill(Path().rect(0, tooth * 0.7, length, tooth * 0.4), colour);
        for (int i = 0; i < n; i++) {
            Path one = Path().rect((i + 0.2) * length / n, 0, length / n * 0.6, tooth);
            c.fill(one, Paint::vertical(0, tooth, colour.lighter(0.3), colour));
            c.stroke(one, Ink.with(0.45), 0.7);
        }
    };
    // Must follow the upper face, which would otherwise cover the teeth.
    onSide(y + h + tooth, w / 2, d / 2, [&](Canvas& c) { teeth(c, d, stone.darker(0.3)); });
    onFront(-w / 2, y + h + tooth, d / 2, [&](Canvas& c) { teeth(c, w, stone); });
}

void House::sign(const std::string& text, double y, double z, double height) {
    // The text sets the board's width, with 0.3 of the height to spare at either end; y is the
    // board's middle.
    Path letters = Path::text(text, height * 0.72);
    double w = letters.bounds().w + height * 0.6;
    onFront(-w / 2, y + height / 2, z, [&](Canvas& c) {
        Path board = Path().rect(0, 0, w, height);
        c.fill(board, Paint::vertical(0, height, rgb(0x25456a), rgb(0x12243c)));
        c.stroke(board, rgb(0xe2b659), std::max(0.8, height * 0.09));
        c.fill(letters.moved(w / 2, height / 2), rgb(0xffe29a));
    });
}

void House::lantern(double X, double Y, double Z, double size, Colour colour) {
    Point p = place(X, Y, Z);
    props::lantern(c_, p.x, p.y, size * size_, colour);
}

void House::post(double X, double Y, double Z, double height, double width, Colour colour) {
    Point a = place(X, Y, Z), b = place(X, Y + height, Z);
    double w = width * size_;
    // Needs a positive height, so that b lies above a.
    c_.fill(Path().rect(a.x - w / 2, b.y, w, a.y - b.y),
            Paint::linear({a.x - w / 2, 0}, {a.x + w / 2, 0},
                          {{0, colour.lighter(0.25)}, {1, colour.darker(0.5)}}));
}

void House::banner(double X, double Y, double Z, double height, Colour colour, const std::string& text,
                   double wind) {
    Point foot = place(X, Y, Z);
    // Shortened by lift_ as in place(), so a banner and a post of equal height end level.
    props::flag(c_, foot.x, foot.y, height * lift_ * size_, colour, text, wind);
}
