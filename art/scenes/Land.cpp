/*
 * Paints the parts of a landscape straight onto a Canvas, from sky and ranges to water, ground,
 * plants, rocks and birds, and ends with a pass over the whole picture. Nothing is kept between
 * calls: shapes come from the seed and position passed in, and for the larger scenery the colours
 * come from an Hour. What is painted later covers what is there, so a scene is built from the back
 * to the front. Two steps depend on pixels already present: the lake mirrors what stands above its
 * shore, and the finish tones everything painted before it. Wide smooth fields such as sky, mist
 * and ground go through one helper that computes them coarsely and enlarges them.
 */
#include "art/scenes/Land.h"
#include "art/Kit.h"
#include "art/Random.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>

namespace land {
namespace {
constexpr double Pi = 3.14159265358979323846;

// Eases from 0 at low to 1 at high, flat at both ends, and holds those values outside. Halfway
// gives 0.5: for 0 to 0.55, v = 0.275 gives t = 0.5 and 0.25 * 2 = 0.5. The two bounds must
// differ, since their difference is the divisor.
double smoothstep(double low, double high, double v) {
    double t = std::clamp((v - low) / (high - low), 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

// One head of a mountain: a steep dome whose foot dissolves.
void head(Canvas& c, const Hour& hour, double x, double foot, double w, double h, double far, uint64_t seed) {
    // All chance here comes from this one sequence, so adding, removing or reordering a draw
    // changes everything drawn after it for the same seed.
    Random random(seed);
    // The summit sits off centre by lean, and power below 1 rounds the dome while above 1 it
    // sharpens it. The crest has 14 to 60 sections: a width of 270 gives 30 sections and 31
    // points.
    double lean = random.range(-0.35, 0.35), power = random.range(0.85, 1.7),
           detail = std::clamp(w / 9, 14.0, 60.0);
    std::vector<Point> crest;
    for (int i = 0; i <= int(detail); i++) {
        // t runs from -1 at the left foot to 1 at the right, while s climbs from 0 to 1 at the
        // summit and falls back to 0. With lean 0.2, t = -0.4 gives 0.6 / 1.2 = 0.5, and t = 0.2
        // gives 1.
        double t = 2.0 * i / int(detail) - 1, s = t < lean ? (t + 1) / (lean + 1) : (1 - t) / (1 - lean);
        double up = std::pow(std::sin(s * Pi / 2), power);
        // The roughness is damped near the feet and reaches full strength from s = 0.4 upwards. At
        // s = 0 it vanishes, so both ends of the crest land exactly on the foot line.
        up += noise(t * 3.4, 0.5, seed, 4) * 0.24 * std::min(1.0, s * 2.5);
        crest.push_back({x + t * w / 2, foot - h * std::max(0.0, up)});
    }
    Path body = Path().polygon(crest);
    // Azurite and malachite take turns.
    Colour blue{hour.crown.r * 0.92, hour.crown.g * 0.9, std::min(1.0, hour.crown.b * 1.28), 1};
    // Distance pulls all three colours towards the air, the ink least, so that the drawing of a
    // far head still shows faintly.
    Colour crown = (random.unit() < 0.5 ? hour.crown.lighter(0.08) : blue).mix(hour.air, far),
           slope = hour.slope.mix(hour.air, far * 0.9), ink = hour.ink.mix(hour.air, far * 0.85);
    // The gradient starts a little above h because the noise can lift the crest past it.
    double top = foot - h * 1.08;
    // The last stop has no opacity, so the foot melts into whatever was painted behind it.
    c.fill(body, Paint::linear({0, top}, {0, foot},
                               {{0, crown},
                                {0.3, crown.mix(slope, 0.25)},
                                {0.62, slope},
                                {0.86, slope.mix(hour.air, 0.45).with(0.72)},
                                {1, hour.air.with(0)}}));
    c.push();
    // Shade, spurs and folds may stray past the silhouette and are cut off here. The matching pop
    // must come before the crest lines, or half of their width would be cut as well.
    c.clip(body);
    // One flank lies in shade.
    c.fill(body,
           Paint::linear(
               {x - w / 2, 0}, {x + w / 2, 0},
               {{0, hour.light.with(0.2 * (1 - far))}, {0.45, ink.with(0)}, {1, ink.with(0.34 * (1 - far))}}));
    // Far or narrow heads skip the spurs and also their random draws, so crossing either threshold
    // changes the crest line widths for the same seed.
    if (far < 0.85 && w > 30) {
        // Spurs run down from the crest, light on one side and dark on the other, with folds branching off.
        int spurs = int(std::clamp(w / 34, 2.0, 7.0));
        for (int i = 0; i < spurs; i++) {
            // Each spur gets its own slot along the crest, so they can't bunch up. With four
            // spurs, the second one falls between 1.25 / 4 = 0.31 and 1.75 / 4 = 0.44.
            double place = (i + random.range(0.25, 0.75)) / spurs;
            // Only the stretch from 14 to 86 percent of the crest is used, since a spur starting
            // near a foot would have almost no height to run down.
            Point p = crest[size_t((0.14 + 0.72 * place) * double(crest.size() - 1))];
            // Spurs left of the middle drift left and those on the right drift right, so they
            // spread like the ribs of a fan.
            double drift = (place - 0.5) * w * 0.5 + random.range(-0.05, 0.05) * w,
                   drop = (foot - p.y) * random.range(0.6, 0.95);
            std::vector<Point> spur{p};
            for (int k = 1; k <= 5; k++)
                spur.push_back({p.x + drift * k / 5 + random.range(-0.022, 0.022) * w, p.y + drop * k / 5});
            double wide = w / spurs * 0.42;
            // Paints a copy of the spur pushed sideways, further the lower it goes: the factor
            // grows from 0.25 at the crest to 1.25 at the sixth point. A positive shift falls on
            // the right, the shaded flank, and a negative one on the lit left.
            auto band = [&](double shift, Colour colour) {
                std::vector<Point> moved = spur;
                for (size_t k = 0; k < moved.size(); k++) moved[k].x += shift * (0.25 + 0.2 * double(k));
                c.fill(Path().brush(moved, {wide * 0.1, wide * 0.7, wide * 0.9, wide * 0.5, 0}), colour);
            };
            band(wide * 0.5, ink.with(0.16 * (1 - far)));
            band(wide * 0.28, ink.with(0.12 * (1 - far)));
            band(-wide * 0.45, hour.light.with(0.1 * (1 - far)));
            double line = std::clamp(w * 0.007, 0.6, 1.8);
            c.fill(Path().brush(spur, {line * 0.4, line * 1.5, line, 0}), ink.with(0.5 * (1 - far)));
            for (int k = 0; k < int(w / 20) + 3; k++) {
                // The start stays at 3 or below so that the next point, at + 1, is always one of
                // the spur's six. The fold then starts at a random place between the two.
                size_t at = size_t(random.integer(0, 3));
                double t = random.unit(), side = random.unit() < 0.7 ? 1 : -1,
                       l = drop * random.range(0.1, 0.28);
                Point q{spur[at].x + (spur[at + 1].x - spur[at].x) * t,
                        spur[at].y + (spur[at + 1].y - spur[at].y) * t};
                c.fill(
                    Path().brush({q, {q.x + side * l * 0.28, q.y + l * 0.45}, {q.x + side * l * 0.4, q.y + l}},
                                 {0.3, line * 1.2, 0}),
                    ink.with(random.range(0.18, 0.42) * (1 - far)));
            }
        }
    }
    c.pop();
    // The end points are dropped so that the outline doesn't run down into the dissolved foot.
    // With at least 14 sections there is plenty left.
    std::vector<Point> line(crest.begin() + 1, crest.end() - 1);
    std::vector<double> widths;
    // One set of widths serves both the ink line and the light line, so they swell and thin
    // together. The zero ends set below make them taper out.
    for (size_t i = 0; i < 12; i++) widths.push_back(random.range(0.5, 1) * std::clamp(w * 0.012, 0.9, 3.0));
    widths.front() = widths.back() = 0;
    c.fill(Path().brush(line, widths), ink.with(0.75 * (1 - far * 0.6)));
    // The lamp behind the screen catches the edge.
    for (Point& p : line) p.y += std::clamp(w * 0.012, 1.0, 3.0);
    // The points have been moved down by 1 to 3 units since the ink was laid, so the light falls
    // just inside the dark edge.
    c.fill(Path().brush(line, widths), hour.light.with(0.42 * (1 - far * 0.5)));
    // Nothing after this matters to other heads, as the random sequence is local to this call.
    if (far > 0.6 || w < 60) return;
    // Distant woods as dots, in groups.
    for (int i = 0; i < int(w / 40) + 1; i++) {
        // The group centre lies between 0.15 and 0.8 of the crest, and the spread of 0.08 either
        // way leaves the dots between 0.07 and 0.88, well clear of the feet.
        double place = random.range(0.15, 0.8), size = random.range(1.1, 2.4);
        for (int k = 0; k < 7; k++) {
            size_t at =
                size_t(std::clamp(place + random.range(-0.08, 0.08), 0.06, 0.94) * double(crest.size() - 1));
            // The first four dots hug the crest, from 1 above to 2 below, while the last three
            // scatter from 4.5 above to 9 below it.
            double s = size * random.range(0.6, 1.2), px = crest[at].x + random.range(-4, 4),
                   py = crest[at].y + random.range(-0.5, 1) * (k < 4 ? 2 : 9);
            c.fill(Path().ellipse(px, py - s * 0.7, s * 0.75, s * 1.3), ink.mix(crown, 0.35).with(0.85));
        }
    }
}

// Leaves in a cloud: dark beneath, lit above.
void foliage(Canvas& c, double x, double y, double rx, double ry, Colour leaves, Random& random) {
    // This dark base shows through the gaps between the dabs. The generator is the caller's,
    // passed by reference, so several clouds drawn in a row differ from one another.
    c.fill(Path().ellipse(x, y, rx * 0.9, ry * 0.85), leaves.darker(0.6));
    double s = std::clamp(std::sqrt(rx * ry) * 0.2, 1.1, 4.2);
    // Between the size limits the count comes to about 60 whatever the area: radii of 20 and 20
    // give s = 4 and 400 / 16 * 2.4 = 60. Beyond them the dab size is fixed and the count follows
    // the area, within 20 to 260.
    int count = int(std::clamp(rx * ry / (s * s) * 2.4, 20.0, 260.0));
    for (int i = 0; i < count; i++) {
        // The square root spreads the dabs evenly over the disc. A plain random radius would crowd
        // them at the centre.
        double t = double(i) / count, a = random.range(0, 2 * Pi), r = std::sqrt(random.unit());
        // Later dabs lie higher and are lighter.
        double px = x + r * std::cos(a) * rx, py = y + r * std::sin(a) * ry * (1 - 0.45 * t) - ry * 0.4 * t;
        // y grows downwards, so height is positive above the centre of the cloud.
        double height = std::clamp((y - py) / ry, -1.0, 1.0), size = s * random.range(0.7, 1.2);
        // Height and painting order both add light: a late dab near the top reaches almost 1, and
        // an early one at the bottom comes to 0.34 - 0.36, held at 0.
        Colour colour = leaves.darker(0.5).mix(
            leaves.lighter(0.34),
            std::clamp(0.34 + 0.36 * height + 0.3 * t + random.range(-0.16, 0.16), 0.0, 1.0));
        c.fill(Path().ellipse(px, py, size, size * 0.62), colour);
    }
}
} // namespace

// Fills the box with colour(x, y) computed once per step by step square, then enlarges the result
// with smoothing. A step of 4 needs about a sixteenth of the calls, which matters for noise, but
// detail finer than step is lost.
void soft(Canvas& c, const Box& box, int step, const std::function<Colour(double, double)>& colour) {
    // The extra pixels leave a spare one beyond each side of the box, so that smoothing at the
    // border has real colours to blend with and not emptiness.
    Canvas small(int(box.w / step) + 3, int(box.h / step) + 3);
    // This gives the centre of the small pixel in scene coordinates. It must match the translate
    // and scale below: pixel 0 covers box.x - step to box.x, with its centre at box.x - 0.5 *
    // step.
    small.shade(
        [&](int x, int y, Colour) { return colour(box.x + (x - 0.5) * step, box.y + (y - 0.5) * step); });
    c.push();
    c.clip(Path().rect(box.x, box.y, box.w, box.h));
    cairo_t* cr = c.cairo();
    // Cairo fixes a source to the transform in force when it is set, so moving and scaling have to
    // come first. The filter belongs to that source and therefore has to follow it.
    cairo_translate(cr, box.x - step, box.y - step);
    cairo_scale(cr, step, step);
    cairo_set_source_surface(cr, cairo_get_target(small.cairo()), 0, 0);
    cairo_pattern_set_filter(cairo_get_source(cr), CAIRO_FILTER_BILINEAR);
    cairo_paint(cr);
    c.pop();
}

// Works on its own copy, so the caller's Hour keeps its colours. The light and the ink are left
// out and stay as they were.
Hour tinted(Hour hour, Colour colour, double part) {
    for (Colour* one : {&hour.top, &hour.middle, &hour.low, &hour.air, &hour.crown, &hour.slope, &hour.field})
        *one = one->mix(colour, part);
    return hour;
}

void sky(Canvas& c, const Hour& hour, Point sun, double size, double horizon, uint64_t seed) {
    // Sets the scale of the glow: at this distance from the sun its strength has dropped to
    // exp(-3.2), about 0.04. The horizon must be above zero, as heights are divided by it.
    double reach = std::max(c.width() * 0.42, horizon);
    soft(c, {0, 0, double(c.width()), double(c.height())}, 2, [&](double x, double y) {
        double t = std::clamp(y / horizon, 0.0, 1.0);
        // The two blends meet at t = 0.55, where both give the middle colour, so no seam shows.
        // Below the horizon t stays at 1 and the low colour continues.
        Colour base = t < 0.55 ? hour.top.mix(hour.middle, smoothstep(0, 0.55, t))
                               : hour.middle.mix(hour.low, smoothstep(0.55, 1, t));
        // Vertical distance counts 1.25 times, which makes the glow wider than it is tall.
        double d = std::hypot(x - sun.x, (y - sun.y) * 1.25) / reach, near = std::exp(-d * 3.2);
        base = base.mix(hour.light, 0.75 * near);
        // Long clouds, lit from below where the sun is near.
        double drift = noise(x / 330 + noise(x / 190, y / 60, seed + 9, 2) * 0.7, y / 46, seed, 5);
        // Clouds thin out towards the horizon: the densest cover factor falls from 0.85 at the top
        // to 0.35.
        double cloud = smoothstep(0.08, 0.55, drift) * (0.85 - 0.5 * t);
        Colour lit = hour.middle.mix(hour.light, std::clamp(0.25 + near * 1.3, 0.0, 1.0));
        // Compares the cloud with itself nine units lower. Where it is thicker below, this point
        // is on the upper side and takes the sky's top colour, and the underside keeps the light.
        // Equal density gives 0.12, which eases to about 0.35.
        double under =
            smoothstep(0, 0.3,
                       noise(x / 330 + noise(x / 190, (y + 9) / 60, seed + 9, 2) * 0.7, (y + 9) / 46, seed, 3) -
                           drift + 0.12);
        return base.mix(lit.mix(hour.top, 0.45 * under), cloud * 0.8);
    });
    // A size of zero or less leaves out the disc and its halo, while the glow in the sky remains.
    if (size <= 0) return;
    c.fill(Path().circle(sun.x, sun.y, size * 3.2),
           Paint::radial(sun, size * 3.2,
                         {{0, hour.light.with(0.9)}, {0.3, hour.light.with(0.5)}, {1, hour.light.with(0)}}));
    c.fill(Path().circle(sun.x, sun.y, size),
           Paint::vertical(sun.y - size, sun.y + size, hour.light.lighter(0.7), hour.light.lighter(0.2)));
}

void stars(Canvas& c, double bottom, uint64_t seed) {
    Random random(seed);
    // The number follows the width: 1200 gives 300 stars, ten of them with a sparkle.
    for (int i = 0; i < c.width() / 4; i++) {
        // The power gathers stars towards the top: a draw of 0.5 becomes about 0.41 of the way
        // down to bottom.
        double x = random.range(0, c.width()), y = std::pow(random.unit(), 1.3) * bottom,
               s = random.range(0.6, 1.9);
        c.fill(Path().circle(x, y, s), rgb(0xfff4e2).with(random.range(0.3, 1)));
        if (i % 30 == 0) kit::sparkle(c, x, y, s * 7, rgb(0xe8eeff).with(0.9));
    }
}

void mountain(Canvas& c, const Hour& hour, double x, double foot, double w, double h, double far,
              uint64_t seed) {
    Random random(seed);
    // Carries its own seed, so a head's shape is settled before sorting and doesn't depend on the
    // order of painting.
    struct Head {
        double x, foot, w, h;
        uint64_t seed;
    };
    std::vector<Head> heads{{x, foot, w * 0.62, h, random.bits()}};
    int count = int(std::clamp(w / 46, 4.0, 12.0));
    for (int i = 0; i < count; i++) {
        // Sides alternate, and the further out a head stands the lower it is: at side 0.4, near is
        // 0.8 and the height is 0.3 h before the random factor.
        double side = (i % 2 ? 1 : -1) * random.range(0.08, 0.42), near = std::fabs(side) * 2;
        double hh = h * (0.9 - 0.75 * near) * random.range(0.75, 1.1);
        heads.push_back({x + side * w, foot + h * random.range(0, 0.05), w * random.range(0.2, 0.36),
                         std::max(hh, h * 0.16), random.bits()});
    }
    // Taller heads go first so that lower ones stand in front of them. The main head leads, since
    // a side head reaches at most 0.78 * 1.1 = 0.86 h. The stable sort keeps ties in the order
    // they were made.
    std::stable_sort(heads.begin(), heads.end(), [](auto& a, auto& b) { return a.h > b.h; });
    for (auto& one : heads) head(c, hour, one.x, one.foot, one.w, one.h, far, one.seed);
}

void mountains(Canvas& c, const Hour& hour, double foot, double height, double far, uint64_t seed,
               double spacing) {
    Random random(seed);
    // Both height and spacing must be above zero, because the loop below advances by a share of
    // this pitch.
    double pitch = height * 1.7 * spacing;
    std::vector<double> places;
    // Starts left of the canvas and runs past its right edge, so mountains cut by the border don't
    // leave gaps there.
    for (double x = random.range(-pitch * 0.5, 0); x < c.width() + pitch * 0.6;
         x += pitch * random.range(0.55, 1.2))
        places.push_back(x);
    for (size_t i = 0; i < places.size(); i++) {
        double h = height * random.range(0.5, 1.05);
        uint64_t shape = random.bits();
        mountain(c, hour, places[i], foot, h * random.range(2.1, 3), h, far, shape);
    }
}

void pinnacles(Canvas& c, const Hour& hour, double foot, double height, double far, uint64_t seed) {
    Random random(seed);
    for (double x = random.range(-height * 0.4, 0); x < c.width() + height * 0.3;
         x += height * random.range(0.5, 1.9)) {
        // Each group has one that towers and some that lean on it.
        double tall = height * random.range(0.55, 1.05);
        for (int i = 0; i < 5; i++) {
            // The division is between integers and rounds towards zero, so the steps are 0, 1, -1,
            // 2, -2: the tall one stands in the centre and the others pair up around it. A
            // floating 2.0 would push the first off centre.
            double side = (i % 2 ? 1 : -1) * (i + 1) / 2 * random.range(0.13, 0.22),
                   h = tall * (1 - 0.17 * i) * random.range(0.85, 1.1);
            uint64_t shape = random.bits();
            // Later pinnacles are lower on average and are set 2 further down, so they read as
            // standing in front.
            head(c, hour, x + side * tall, foot + i * 2, h * random.range(0.3, 0.52), h, far, shape);
        }
    }
}

void mist(Canvas& c, const Box& box, Colour colour, uint64_t seed) {
    soft(c, box, 4, [&](double x, double y) {
        // The sine makes the mist fade to nothing at the top and bottom of the box, which must
        // have some height.
        double t = (y - box.y) / box.h, edge = std::sin(std::clamp(t, 0.0, 1.0) * Pi);
        // Noise is stretched far more across than down, 260 against 34, and bent by a second slow
        // noise, which gives long, drifting banks.
        double v = noise(x / 260, y / 34 + noise(x / 400, 3, seed + 4) * 2, seed, 4);
        // The opacity of the given colour is the ceiling. In the middle, with v = 0, the mist has
        // 0.72 * 1.15 = 0.83 of it.
        return colour.with(colour.a * std::clamp(edge * (0.72 + 0.75 * v) * 1.15, 0.0, 1.0));
    });
}

void lake(Canvas& c, const Hour& hour, double top, double bottom, uint64_t seed) {
    // Call this once everything that should be reflected has been painted, and paint boats or
    // reeds afterwards. The bottom must lie below the top.
    Canvas mirror(c.width(), int(bottom - top));
    {
        cairo_t* cr = mirror.cairo();
        cairo_save(cr);
        cairo_scale(cr, 1, -1);
        // Under the flipped scale, canvas height s lands at top - s in the mirror, so a point 10
        // above the shore appears 10 below it. Water deeper than the scene above finds nothing to
        // copy there, and the mirror stays empty.
        cairo_set_source_surface(cr, cairo_get_target(c.cairo()), 0, -top);
        cairo_paint(cr);
        cairo_restore(cr);
    }
    double h = bottom - top;
    Random random(seed);
    // Rows of the mirror, each moved a little by the waves.
    for (int y = 0; y < int(h); y++) {
        // The sway grows from 1 at the shore to 6 at the near edge, and the jitter grows with it.
        // Dividing by 0.4 + t lengthens the waves on the way down, as nearer water looks.
        double t = y / h,
               wave = std::sin(y * 0.9 / (0.4 + t)) * (1 + 5 * t) + random.range(-1, 1) * (0.6 + 2 * t);
        c.push();
        // The whole mirror is drawn for each row, but the clip lets through a strip one unit high,
        // so every row can have its own shift.
        c.clip(Path().rect(0, top + y, c.width(), 1));
        c.draw(mirror, wave, top, 1);
        c.pop();
    }
    Path area = Path().rect(0, top, c.width(), h);
    // A dark line marks the shore, a pale band follows, and the tint then thickens to 0.78, so the
    // reflection sinks away towards the viewer.
    c.fill(area, Paint::linear({0, top}, {0, bottom},
                               {{0, hour.ink.with(0.5)},
                                {0.012, hour.ink.with(0.3)},
                                {0.03, hour.air.with(0.3)},
                                {0.2, hour.top.with(0.24)},
                                {1, hour.top.mix(hour.ink, 0.4).with(0.78)}}));
    // The number of streaks follows the area: 1300 by 200 gives 100. They grow longer and thicker
    // towards the viewer, from 0.4 to 1.8 times the drawn length.
    for (int i = 0; i < int(h * c.width() / 2600); i++) {
        double t = std::pow(random.unit(), 0.8), y = top + t * h, x = random.range(0, c.width()),
               w = random.range(12, 46) * (0.4 + 1.4 * t);
        Colour line = random.unit() < 0.6 ? hour.light.with(0.2 + 0.2 * random.unit()) : hour.ink.with(0.2);
        c.fill(Path().brush({{x - w, y}, {x - w * 0.3, y - 0.6 - t}, {x + w * 0.3, y + 0.4 + t}, {x + w, y}},
                            {0, 0.8 + 1.3 * t, 0.6 + t, 0}),
               line);
    }
}

void plain(Canvas& c, const Hour& hour, double top, uint64_t seed) {
    double h = c.height() - top;
    Colour dark = hour.field.darker(0.32).mix(hour.ink, 0.1), light = hour.field.mix(hour.light, 0.26),
           earth = hour.field.mix(hour.slope, 0.5).mix(hour.light, 0.16);
    // Patches shrink towards the horizon, as if laid out on the ground.
    auto patch = [&](double x, double t, double size) {
        // The logarithm packs more noise into the far ground: t from 0 to 0.1 covers 0.49 before
        // scaling, and from 0.9 to 1 just 0.09. The 0.16 keeps it finite at the horizon.
        return noise(x / size, 9 * std::log(0.16 + t) * 130 / size, seed, 3);
    };
    soft(c, {0, top, double(c.width()), h}, 2, [&](double x, double y) {
        double t = std::clamp((y - top) / h, 0.0, 1.0), wide = patch(x, t, 240),
               fine = noise(x / 11, y / 4.5, seed + 3, 2);
        Colour base = light.mix(dark, std::clamp(0.12 + 0.62 * t + 0.2 * patch(x + 900, t, 90), 0.0, 1.0));
        // Trodden bare where many feet have passed.
        base = base.mix(earth.darker(0.3 * t), 0.75 * smoothstep(-0.02, 0.2, wide + 0.06 * fine));
        base = fine > 0 ? base.lighter(fine * 0.06) : base.darker(-fine * 0.12);
        // The first 3 percent fade in, so the ground has no hard upper edge, and the air lies over
        // it at 0.7 there, thinning to about 0.28 at t = 0.1.
        return base.mix(hour.air, 0.7 * std::exp(-t * 9)).with(smoothstep(0, 0.03, t));
    });
    // Tufts on the green parts, pebbles on the bare ones, smaller and paler with distance.
    Random random(seed + 1);
    int count = int(c.width() * h / 240);
    for (int i = 0; i < count; i++) {
        // t rises with i, so marks are laid from the horizon forwards and nearer ones cover
        // farther ones. Reading the same patch as the ground above puts tufts and pebbles on
        // matching soil.
        double t = std::pow((i + 0.5) / count, 0.8), y = top + h * t, x = random.range(0, c.width()),
               s = 0.3 + 1.3 * t, wide = patch(x, t, 240);
        Colour tone = (random.unit() < 0.6 ? dark.darker(0.35) : light.lighter(0.12))
                          .mix(hour.air, 0.6 * std::exp(-t * 5));
        // 0.1 lies close to the middle of the blend into bare earth. Past it one mark in seven
        // becomes a pebble and the rest are dropped.
        if (wide > 0.1) {
            if (i % 7 == 0) c.fill(Path().ellipse(x, y, 2.8 * s, 1.1 * s), tone.with(0.45));
            continue;
        }
        // Deep in the green, two tufts out of three are left out.
        if (wide < -0.25 && i % 3) continue;
        Path blades;
        for (int k = -1; k <= 1; k++) {
            double tall = random.range(2.4, 5.4) * s, lean = random.range(-1, 1);
            blades.moveTo(x + k * 1.4 * s, y).lineTo(x + k * 2.8 * s + lean, y - tall);
        }
        // The three blades share one path and one stroke, so their half-clear colour doesn't
        // darken where they cross.
        c.stroke(blades, tone.with(0.5), 0.5 + 0.4 * s);
    }
}

void square(Canvas& c, const Hour& hour, double top, Colour stone) {
    double w = c.width(), bottom = c.height(), middle = w / 2;
    c.fill(Path().rect(0, top, w, bottom - top),
           Paint::linear({0, top}, {0, bottom},
                         {{0, stone.mix(hour.light, 0.4)}, {0.3, stone}, {1, stone.darker(0.62)}}));
    // Joints lie 0.038 w apart at the top and 0.105 w at the bottom, which makes them converge
    // upwards. The outermost start beyond the canvas, so the far corners are covered too.
    for (int i = -24; i <= 24; i++)
        c.stroke(Path().moveTo(middle + i * w * 0.038, top).lineTo(middle + i * w * 0.105, bottom),
                 hour.ink.with(0.2), 1.3);
    // Rows widen by a quarter each time: with w = 1000 they fall at 0, 7, 15.75 and so on below
    // the top. The 3 keeps the rows apart even on a narrow canvas.
    for (double y = top, step = w * 0.004 + 3; y < bottom; y += step, step *= 1.25)
        c.stroke(Path().moveTo(0, y).lineTo(w, y), hour.ink.with(0.22), 1.3);
    soft(c, {0, top, w, bottom - top}, 4, [&](double x, double y) {
        // The sign chooses light or ink and the size sets the opacity, so the two meet at zero
        // without an edge. The seed is fixed, so the stains are the same on every call.
        double n = noise(x / 150, y / 60, 4, 3);
        return (n > 0 ? hour.light : hour.ink).with(std::fabs(n) * 0.16);
    });
}

void shadow(Canvas& c, double x, double y, double w, double length, Point sun) {
    // The shadow leans away from the sun: 300 to its right with length 100 gives a shift of 20 to
    // the right.
    double lean = (x - sun.x) * length / 1500;
    Colour shade = rgb(0x140c10);
    // Three nested shapes build a soft edge. Where all overlap near the feet, opacities of 0.15
    // add up to 1 - 0.85^3, about 0.39.
    for (double part : {1.0, 0.72, 0.44}) {
        double half = w * part / 2;
        Path body = Path()
                        .moveTo(x - half, y)
                        .curveTo(x - half, y - w * 0.06, x + half, y - w * 0.06, x + half, y)
                        .lineTo(x + lean + half * 1.5, y + length)
                        .lineTo(x + lean - half * 1.5, y + length)
                        .close();
        c.fill(body, Paint::vertical(y, y + length, shade.with(0.15), shade.with(0)));
    }
}

void tree(Canvas& c, double x, double y, double h, Colour leaves, uint64_t seed) {
    Random random(seed);
    double lean = random.range(-0.1, 0.1) * h;
    Colour bark = rgb(0x2e1e18);
    c.fill(Path().brush({{x, y}, {x - lean * 0.4, y - h * 0.3}, {x + lean, y - h * 0.68}},
                        {h * 0.075, h * 0.045, h * 0.02}),
           bark);
    // One cloud of leaves: its centre and a base radius, widened and flattened when it is painted.
    struct Clump {
        double x, y, r;
    };
    std::vector<Clump> clumps;
    int count = 5 + int(h / 40);
    for (int i = 0; i < count; i++) {
        // The angles run over a half circle from left to right, so the clumps arch over the trunk.
        // Each is jittered by up to 0.2 radians.
        double a = Pi * (i + 0.5) / count + random.range(-0.2, 0.2), reach = random.range(0.18, 0.32) * h;
        clumps.push_back({x + lean - std::cos(a) * reach, y - h * 0.58 - std::sin(a) * reach * 0.95,
                          h * random.range(0.13, 0.2)});
    }
    clumps.push_back({x + lean, y - h * 0.7, h * 0.21});
    // Highest first, so lower clumps hang over the ones above. Each branch is painted just before
    // its own leaves and is covered by them at the tip.
    std::stable_sort(clumps.begin(), clumps.end(), [](auto& a, auto& b) { return a.y < b.y; });
    for (auto& k : clumps) {
        c.fill(Path().brush({{x, y - h * 0.3}, {(x + k.x) / 2, y - h * 0.48}, {k.x, k.y}},
                            {h * 0.03, h * 0.018, h * 0.006}),
               bark);
        foliage(c, k.x, k.y, k.r * 1.25, k.r * 0.8, leaves, random);
    }
}

void pine(Canvas& c, double x, double y, double h, uint64_t seed, Colour needles) {
    Random random(seed);
    // Below this height the stem and needles of the full drawing would be too fine to read, and
    // this short form returns early.
    if (h < 56) {
        // Seen from afar: a crooked stem and a few flat clouds.
        double bend = random.range(-0.16, 0.16) * h;
        c.fill(Path().brush({{x, y}, {x + bend, y - h * 0.4}, {x - bend * 0.4, y - h * 0.8}},
                            {h * 0.09, h * 0.06, h * 0.03}),
               rgb(0x241610));
        for (int i = 0; i < 6; i++) {
            // The clouds narrow and close in on the stem as they climb: the half width goes from
            // 0.34 h to 0.18 h, the offset from 0.2 h to 0.05 h, and the height from 0.42 h to
            // 0.94 h.
            double t = i / 5.0, w = h * (0.34 - 0.16 * t) * random.range(0.85, 1.15),
                   px = x + (i % 2 ? 1 : -1) * h * (0.2 - 0.15 * t) + bend * 0.4,
                   py = y - h * (0.42 + 0.52 * t);
            Path fan = Path()
                           .moveTo(px - w, py)
                           .curveTo(px - w * 0.8, py - w * 0.62, px + w * 0.8, py - w * 0.62, px + w, py)
                           .curveTo(px + w * 0.4, py + w * 0.2, px - w * 0.4, py + w * 0.2, px - w, py)
                           .close();
            c.fill(fan,
                   Paint::vertical(py - w * 0.5, py + w * 0.15, needles.lighter(0.26), needles.darker(0.5)));
        }
        return;
    }
    double side = random.unit() < 0.5 ? 1 : -1, lean = side * random.range(0.1, 0.2) * h;
    // The trunk swings out to the leaning side, back across its foot and out again, which gives
    // the pine its bent shape.
    std::vector<Point> trunk{{x, y},
                             {x + lean * 0.9, y - h * 0.22},
                             {x + lean * 0.7, y - h * 0.42},
                             {x - lean * 0.25, y - h * 0.6},
                             {x + lean * 0.2, y - h * 0.8}};
    Colour dark = rgb(0x1e120e), bark = rgb(0x5a3a28);
    c.fill(Path().brush(trunk, {h * 0.085, h * 0.06, h * 0.05, h * 0.034, h * 0.014}), dark);
    std::vector<Point> inner = trunk;
    for (Point& p : inner) p.x -= h * 0.01;
    c.fill(Path().brush(inner, {h * 0.04, h * 0.028, h * 0.022, h * 0.014, 0}), bark);

    // A needle cloud waiting to be painted: the middle of its base line and its full width.
    struct Fan {
        double x, y, w;
    };
    std::vector<Fan> fans;
    // Paints the arm at once but just collects its needle clouds, so that no later arm is drawn
    // across them. The first cloud sits at 0.3 of the arm, which leaves the wood near the trunk
    // bare.
    auto branch = [&](Point from, double dx, double dy) {
        std::vector<Point> arm{from,
                               {from.x + dx * 0.35, from.y + dy * 0.1 + h * 0.02},
                               {from.x + dx * 0.7, from.y + dy * 0.8 + h * 0.012},
                               {from.x + dx, from.y + dy}};
        c.fill(Path().brush(arm, {h * 0.036, h * 0.022, h * 0.014, h * 0.006}), dark);
        std::vector<Point> along = smooth(arm, 6);
        for (double t : {0.3, 0.5, 0.64, 0.78, 0.9, 1.0}) {
            Point p = along[size_t(t * double(along.size() - 1))];
            fans.push_back({p.x + random.range(-0.02, 0.02) * h, p.y - h * random.range(0, 0.04),
                            h * random.range(0.13, 0.2) * (1.15 - 0.3 * t)});
        }
    };
    // The fixed positions below, up to 30, count on five trunk points and 8 parts between them.
    // Changing either moves the branches or could run past the end.
    std::vector<Point> line = smooth(trunk, 8);
    branch(line[13], side * h * 0.32, -h * 0.03);
    branch(line[17], -side * h * 0.36, -h * 0.06);
    branch(line[22], side * h * 0.3, -h * 0.08);
    branch(line[26], -side * h * 0.24, -h * 0.09);
    branch(line[30], side * h * 0.16, -h * 0.08);
    for (int k = 0; k < 6; k++)
        fans.push_back({line.back().x + random.range(-0.12, 0.12) * h,
                        line.back().y + h * random.range(-0.1, 0.03), h * random.range(0.15, 0.24)});
    // Lowest first, so higher clouds overlap those beneath, the opposite of the order used for a
    // tree's clumps.
    std::stable_sort(fans.begin(), fans.end(), [](auto& a, auto& b) { return a.y > b.y; });
    for (auto& f : fans) {
        // A flat cloud of needles, light on its upper edge.
        double w = f.w, fh = w * 0.3;
        Path fan =
            Path()
                .moveTo(f.x - w / 2, f.y)
                .curveTo(f.x - w * 0.46, f.y - fh * 1.05, f.x + w * 0.46, f.y - fh * 1.05, f.x + w / 2, f.y)
                .curveTo(f.x + w * 0.25, f.y + fh * 0.34, f.x - w * 0.25, f.y + fh * 0.34, f.x - w / 2, f.y)
                .close();
        Colour green = needles.mix(needles.lighter(0.22), random.unit());
        c.fill(fan, Paint::vertical(f.y - fh * 0.8, f.y + fh * 0.3, green.lighter(0.1), green.darker(0.6)));
        int count = std::max(6, int(w / 2.2));
        for (int m = 0; m <= count; m++) {
            // s goes from -1 to 1 across the cloud. Needles start close together and spread
            // outwards, rising 0.92 fh in the middle and 0.22 fh at the sides before the random
            // factor.
            double s = 2.0 * m / count - 1, l = random.range(0.75, 1.12);
            c.stroke(Path()
                         .moveTo(f.x + s * w * 0.26, f.y + fh * 0.1)
                         .lineTo(f.x + s * w * 0.5, f.y - fh * (0.92 - 0.7 * s * s) * l),
                     (m % 2 ? green.darker(0.45) : green.lighter(0.34)).with(0.75),
                     std::clamp(h * 0.004, 0.5, 1.2));
        }
    }
}

void willow(Canvas& c, double x, double y, double h, uint64_t seed, Colour leaves) {
    Random random(seed);
    double lean = random.range(-0.12, 0.12) * h, top = x + lean * 0.4, leaf = std::clamp(h * 0.008, 0.5, 2.1);
    Colour bark = rgb(0x2e1e18);
    c.fill(
        Path().brush({{x, y}, {x + lean, y - h * 0.3}, {top, y - h * 0.62}}, {h * 0.085, h * 0.06, h * 0.03}),
        bark);
    int strands = int(std::clamp(h * 0.5, 40.0, 150.0)), parts = int(std::clamp(h / 14, 6.0, 20.0));
    for (int i = 0; i < strands; i++) {
        // The strands hang from a dome: they start at about 0.92 h in the middle and 0.62 h at the
        // sides, where they are also shorter.
        double t = random.range(-1, 1), bx = top + t * h * 0.4,
               by = y - h * (0.92 - 0.3 * t * t) + random.range(0, 0.06) * h;
        double length = h * random.range(0.3, 0.66) * (1.05 - 0.3 * t * t);
        // The first nine strands get a wooden arm. Being early, these arms end up behind the
        // leaves that follow.
        if (i < 9)
            c.fill(Path().brush({{top, y - h * 0.55}, {(top + bx) / 2, by + h * 0.02}, {bx, by}},
                                {h * 0.03, h * 0.016, h * 0.005}),
                   bark);
        std::vector<Point> strand{
            {bx, by}, {bx + t * h * 0.07, by + length * 0.4}, {bx + t * h * 0.09 + h * 0.06, by + length}};
        // Later strands hang in front and catch more light.
        double light = std::clamp(double(i) / strands + random.range(-0.25, 0.2), 0.0, 1.0);
        Colour green = leaves.darker(0.5).mix(leaves.lighter(0.3), light);
        c.stroke(Path().spline(strand), green.darker(0.2), std::max(0.5, leaf * 0.5));
        auto line = smooth(strand, parts);
        Path all;
        // Skips the point where the strand hangs, then sets leaves on alternate sides. They are
        // gathered into one path so that a strand needs a single fill.
        for (size_t k = 1; k < line.size(); k++) {
            double side = k % 2 ? 1 : -1, px = line[k].x + side * leaf * 1.1, py = line[k].y;
            all.moveTo(px - side * leaf, py - leaf * 1.8)
                .curveTo(px + side * leaf, py - leaf, px + side * leaf * 1.2, py + leaf, px + side * leaf * 0.5,
                         py + leaf * 2.6)
                .curveTo(px - side * leaf * 0.6, py + leaf, px - side * leaf, py, px - side * leaf,
                         py - leaf * 1.8)
                .close();
        }
        c.fill(all, green);
    }
}

void bamboo(Canvas& c, double x, double y, double h, uint64_t seed) {
    Random random(seed);
    for (int i = 0; i < 6; i++) {
        double px = x + random.range(-0.2, 0.2) * h, tall = h * random.range(0.7, 1),
               bend = random.range(-0.12, 0.16) * h;
        Colour green = rgb(0x3f6a3c).mix(rgb(0x8aa050), random.unit());
        std::vector<Point> cane{{px, y}, {px + bend * 0.2, y - tall * 0.5}, {px + bend, y - tall}};
        c.fill(Path().brush(cane, {h * 0.022, h * 0.018, h * 0.006}), green.darker(0.2));
        auto line = smooth(cane, 6);
        // Joints begin a little above the ground, and leaves come from the sixth point on, so the
        // lower cane stays bare.
        for (size_t k = 2; k < line.size(); k++) {
            c.stroke(Path().moveTo(line[k].x - h * 0.012, line[k].y).lineTo(line[k].x + h * 0.012, line[k].y),
                     green.darker(0.6), 0.8);
            for (int n = 0; n < 4 && k > 4; n++) {
                // The angle stays within 1.1 radians either way, so its cosine is positive and the
                // tips droop below the joint. The added 0.9 pushes them well out to the side.
                double a = random.range(0.1, 1.1) * (n % 2 ? 1 : -1), l = h * random.range(0.09, 0.15);
                Point tip{line[k].x + std::sin(a + 0.9 * (n % 2 ? 1 : -1)) * l,
                          line[k].y + std::cos(a) * l * 0.6};
                c.fill(Path().brush({line[k], {(line[k].x + tip.x) / 2, (line[k].y + tip.y) / 2 - 1}, tip},
                                    {0.4, h * 0.018, 0}),
                       green.lighter(random.range(0, 0.25)));
            }
        }
    }
}

void bush(Canvas& c, double x, double y, double w, Colour leaves, uint64_t seed) {
    // One generator serves the three clouds, so they differ. The middle one sits higher, and the
    // right one is painted last, over its edge.
    Random random(seed);
    for (int i = 0; i < 3; i++)
        foliage(c, x + (i - 1) * w * 0.27, y - w * (i == 1 ? 0.2 : 0.13), w * 0.27, w * 0.17, leaves, random);
}

void grass(Canvas& c, double x, double y, double h, Colour colour, uint64_t seed) {
    Random random(seed);
    for (int i = 0; i < 9; i++) {
        // The blade's middle takes 0.3 of the bend and its tip all of it, so it rises nearly
        // straight and then curls over.
        double bend = random.range(-0.6, 0.6) * h, l = h * random.range(0.6, 1),
               px = x + random.range(-0.35, 0.35) * h;
        c.fill(Path().brush({{px, y}, {px + bend * 0.3, y - l * 0.6}, {px + bend, y - l}},
                            {h * 0.07, h * 0.05, 0}),
               colour.darker(0.3).mix(colour.lighter(0.25), random.unit()));
    }
}

void rock(Canvas& c, double x, double y, double w, double h, Colour colour, uint64_t seed) {
    Random random(seed);
    std::vector<Point> edge;
    const int n = 8;
    for (int i = 0; i <= n; i++) {
        // Walks a half circle from the left foot to the right. The power below 1 squares the
        // shoulders: a sine of 0.5 becomes 0.65.
        double a = Pi * i / n;
        edge.push_back({x - std::cos(a) * w / 2 * random.range(0.92, 1.06),
                        y - std::pow(std::sin(a), 0.62) * h * random.range(0.78, 1.06)});
    }
    // Pins both ends to the ground line, so that closing the outline gives a level base.
    edge.front().y = edge.back().y = y;
    Path body;
    body.spline(edge, false).close();
    c.fill(body, Paint::linear({x - w * 0.3, y - h}, {x + w * 0.2, y},
                               {{0, colour.lighter(0.3)}, {0.45, colour}, {1, colour.darker(0.6)}}));
    c.push();
    c.clip(body);
    // Planes of the stone: each crack has a lit and a dark side.
    for (int i = 0; i < 5; i++) {
        // Cracks start at the inner points of the edge, away from the two ends on the ground,
        // where there would be no face to split.
        Point p = edge[size_t(random.integer(2, n - 2))],
              q{p.x + random.range(-0.1, 0.24) * w, y - h * random.range(0.1, 0.4)},
              r{q.x + random.range(-0.04, 0.12) * w, y};
        c.fill(Path().polygon({p, q, r, {r.x + w * 0.22, y}, {q.x + w * 0.18, q.y - h * 0.1}}),
               palette::ink.with(0.16));
        c.fill(Path().brush({p, q, r}, {0.5, std::clamp(w * 0.02, 0.8, 2.6), 0.4}), palette::ink.with(0.5));
        c.fill(Path().brush({{p.x - 1.5, p.y}, {q.x - 1.5, q.y}, {r.x - 1.5, r.y}},
                            {0.4, std::clamp(w * 0.014, 0.5, 1.6), 0.2}),
               colour.lighter(0.6).with(0.5));
    }
    // The clip has to go before the outline is stroked, or the outer half of its width would be
    // lost.
    c.pop();
    c.stroke(body, palette::ink.with(0.8), std::clamp(w * 0.016, 0.8, 1.8));
}

void waterfall(Canvas& c, double x, double top, double bottom, double w, uint64_t seed) {
    Random random(seed);
    Colour foam = rgb(0xf4fbff);
    c.fill(Path().brush({{x, top}, {x + w * 0.08, (top + bottom) / 2}, {x, bottom}},
                        {w * 0.6, w * 0.85, w * 1.15}),
           Paint::vertical(top, bottom, foam.with(0.9), foam.with(0.6)));
    for (int i = 0; i < int(w * 0.9) + 6; i++) {
        // A streak starts in the upper 70 percent and runs for up to 40, so it may pass the bottom
        // by a tenth of the fall. The spray is painted last and softens that end.
        double at = random.range(-0.42, 0.42) * w, y = random.range(top, bottom - (bottom - top) * 0.3),
               l = random.range(0.15, 0.4) * (bottom - top);
        c.fill(Path().brush({{x + at * 0.7, y}, {x + at, y + l}}, {0.3, random.range(0.8, 2.4)}),
               (i % 3 ? rgb(0x6a9ab0) : palette::white).with(0.5));
    }
    haze(c, x, bottom, w * 2, w * 0.6, foam.with(0.9));
}

void cranes(Canvas& c, double x, double y, double size, int count, uint64_t seed) {
    Random random(seed);
    for (int i = 0; i < count; i++) {
        double s = size * random.range(0.7, 1.1), up = random.range(-0.5, 0.9);
        c.push();
        double dy = random.range(-0.8, 0.8) * size, dx = random.range(-0.4, 0.4) * size;
        // Each bird flies 1.9 sizes further right and half a size higher than the one before, with
        // some scatter, so the flock forms a loose slanting line.
        c.move(x + i * size * 1.9 + dx, y - i * size * 0.5 + dy);
        // The bird is drawn in units of a tenth of its size, with its body around the origin and
        // its beak to the right. Line widths scale along with it.
        c.scale(s / 10, s / 10);
        Colour white = rgb(0xfffaf0), ink = rgb(0x2a2022);
        c.fill(Path().brush({{-11, 1}, {-3, 0}, {4, -1}, {12, -3}}, {0.5, 3, 2, 0.6}),
               white); // neck stretched, legs behind
        c.stroke(Path().moveTo(-11, 1).lineTo(-17, 2), ink, 0.6);
        c.fill(Path().circle(12, -3.2, 0.9), rgb(0xc8331f));
        // The second, smaller pass makes the other wing. A negative up carries the wing tips below
        // the body, for a downstroke.
        for (double side : {1.0, 0.72}) {
            c.fill(Path().brush({{0, -1}, {-2 * side, -7 * up - 2}, {-7 * side, -11 * up}}, {4, 3.6, 0.3}),
                   white);
            c.fill(Path().brush({{-3 * side, -7 * up - 2}, {-7 * side, -11 * up}}, {1.4, 0.3}), ink);
        }
        c.pop();
    }
}

void haze(Canvas& c, double x, double y, double rx, double ry, Colour colour) {
    c.push();
    c.move(x, y);
    // Stretching a unit circle lets the round gradient become an ellipse. Both radii must be
    // nonzero, since cairo can't draw under a scale it can't invert.
    c.scale(rx, ry);
    c.fill(Path().circle(0, 0, 1),
           Paint::radial({0, 0}, 1, {{0, colour}, {0.5, colour.with(colour.a * 0.5)}, {1, colour.with(0)}}));
    c.pop();
}

void finish(Canvas& c, Point lamp, Colour glow, double strength, double edges, uint64_t seed) {
    double w = c.width(), h = c.height();
    // Run this after everything else in the picture. The glow is at full strength at the lamp and
    // falls with distance measured in canvas sizes: a quarter of the width away, exp(-0.4375)
    // leaves about 0.65.
    soft(c, {0, 0, w, h}, 8, [&](double x, double y) {
        double d = std::hypot((x - lamp.x) / w, (y - lamp.y) / h * 0.8);
        double a = strength * std::exp(-d * d * 7);
        return glow.with(a);
    });
    soft(c, {0, 0, w, h}, 8, [&](double x, double y) {
        // The sixth powers keep the middle clear and darken just the rim: halfway to a side gives
        // 0.016, the side itself 1, and corners would give 2 but are held at 1.
        double u = 2 * x / w - 1, v = 2 * y / h - 1, d = std::pow(u * u, 3) + std::pow(v * v, 3);
        return rgb(0x160a0a).with(edges * std::clamp(d, 0.0, 1.0));
    });
    // Threads and a little unevenness; kept low, for noise makes large files.
    c.shade([&](int x, int y, Colour old) {
        // The first noise is long across and fine down, the second the other way round, so
        // together they look like woven cloth. All three channels share one factor, which keeps
        // the hue.
        double f = 1 + noise(x / 70.0, y / 1.7, seed) * 0.012 + noise(x / 1.7, y / 70.0, seed + 1) * 0.006;
        return Colour{old.r * f, old.g * f, old.b * f, old.a};
    });
}
} // namespace land
