/*
 * Turns counts, places and seeds into motions for a Stage. The swarm functions work out constants
 * for one sprite at a time, then hand the stage a function of the frame f that captures them by
 * value. Chance is drawn only during this setup, so a motion gives the same result for a frame
 * however often it is asked. The remaining functions supply closed lines for chase() and the
 * pictures to move.
 */
#include "art/effects/Swarm.h"

#include <algorithm>
#include <cmath>

namespace swarm {
namespace {
void fly(Stage& s, const std::string& picture, int count, const Flight& flight, bool inwards) {
    Random random(flight.seed);
    for (int i = 0; i < count; i++) {
        // Each sprite has its own slice of the spread and lands in the inner 80% of it, so
        // directions stay even. With 4 sprites and the default angles, the first flies between -81
        // and -9 degrees.
        double angle =
            (flight.middle + flight.spread * ((i + random.range(0.1, 0.9)) / count - 0.5)) * pi / 180;
        double far = flight.reach * random.range(0.45, 1), size = flight.size * random.range(0.55, 1.1);
        double late = random.range(0, 0.18) * (flight.end - flight.start), turn = random.range(-200, 200);
        // Gathering sprites set out up to 18% late but arrive together; scattered ones leave
        // together and go out one by one.
        double start = flight.start + (inwards ? late : 0), end = flight.end - (inwards ? 0 : late);
        auto motion = [=](double f) {
            // Inwards starts slowly and speeds up. Outwards brakes: at t = 0.5 it has already
            // covered 81% of the way.
            double t = part(f, start, end), way = inwards ? 1 - t * t : 1 - std::pow(1 - t, 2.4);
            // Inwards fades in over the first quarter; outwards stays full until t is about 0.55.
            double shown = f < start || f >= end ? 0
                           : inwards             ? std::min(1.0, t * 4)
                                                 : std::min(1.0, 2.2 * (1 - t));
            return put(flight.from.x + std::cos(angle) * far * way,
                       flight.from.y + std::sin(angle) * far * way - (inwards ? 0 : flight.fall * t * t),
                       size * (inwards ? 1 - 0.5 * t : 1 - 0.45 * t), shown, turn * t);
        };
        flight.light ? s.light(picture, motion) : s.show(picture, motion);
    }
}
} // namespace

void scatter(Stage& s, const std::string& picture, int count, const Flight& flight) {
    fly(s, picture, count, flight, false);
}

void gather(Stage& s, const std::string& picture, int count, const Flight& flight) {
    // flight.fall has no effect in this direction.
    fly(s, picture, count, flight, true);
}

void drift(Stage& s, const std::string& picture, int count, const Drift& d) {
    Random random(d.seed);
    double length = s.length();
    for (int i = 0; i < count; i++) {
        double x = d.area.x + d.area.w * random.unit(), y = d.area.y + d.area.h * random.unit();
        double phase = (i + random.range(0, 0.8)) / count, size = d.size * random.range(0.6, 1.1),
               swing = random.unit(), turn = d.turn * (random.unit() < 0.5 ? -1 : 1);
        auto motion = [=](double f) {
            // As rounds is whole, the phase at f = length is a whole number above that at f = 0,
            // which closes the loop.
            double u = cycle(f / length * d.rounds + phase);
            return put(x + d.dx * u + d.sway * wave(u * 1.5 + swing), y + d.dy * u,
                       size * (0.7 + 0.3 * swell(u)), d.opacity * std::min(1.0, 3 * swell(u)), turn * u);
        };
        d.light ? s.light(picture, motion) : s.show(picture, motion);
    }
}

void twinkle(Stage& s, const std::string& picture, const std::vector<Point>& places, double size, double frames,
             unsigned seed) {
    Random random(seed);
    double length = s.length();
    for (size_t i = 0; i < places.size(); i++) {
        double start = (double(i) + random.range(0, 0.7)) / double(places.size()) * length,
               own = size * random.range(0.6, 1.1);
        s.light(picture, [=, p = places[i]](double f) {
            // u counts flash lengths since start: with length 120 and frames 30 it passes 1 after
            // 30 frames and runs on towards 4.
            double u = cycle((f - start) / length) * length / frames, up = swell(u);
            return put(p.x, p.y, own * (0.3 + 0.7 * up), up, 40 * u);
        });
    }
}

void chase(Stage& s, const std::function<Point(double)>& line, int sparks, double size, int tail) {
    double length = s.length();
    for (int i = 0; i < sparks; i++)
        for (int k = 0; k < tail; k++)
            s.light(k ? "mote" : "star", [=](double f) {
                Point p = line(cycle((f - k * 1.1) / length + double(i) / sparks));
                // Size and opacity shrink with k; opacity is still 0.05 at k = 5 but negative from
                // k = 6, so tail should not exceed 6.
                return put(p.x, p.y, size * (k ? 1 - k * 0.15 : 0.6), 0.9 - k * 0.17);
            });
}

std::function<Point(double)> circle(double radius, double x, double y) {
    return [=](double u) {
        // Starts at the top and runs clockwise.
        return Point{x + std::sin(2 * pi * u) * radius, y + std::cos(2 * pi * u) * radius};
    };
}

std::function<Point(double)> box(double w, double h, double x, double y) {
    return [=](double u) {
        // d is the distance from the top left corner, clockwise. For 30 by 20, u = 0.6 gives 60,
        // less 30 and 20 leaves 10 along the bottom edge.
        double d = u * 2 * (w + h);
        if (d < w) return Point{x - w / 2 + d, y + h / 2};
        if ((d -= w) < h) return Point{x + w / 2, y + h / 2 - d};
        if ((d -= h) < w) return Point{x + w / 2 - d, y - h / 2};
        return Point{x - w / 2, y - h / 2 + d - w};
    };
}

void lights(Stage& s, Colour colour) {
    Colour bright = colour.lighter(0.35);
    s.picture("star", {-20, -20, 40, 40}, [=](Canvas& c) { light::star(c, 19, bright); });
    s.picture("mote", {-5, -5, 10, 10}, 2, [=](Canvas& c) { light::glow(c, 5, bright); });
    s.picture("halo", {-60, -60, 120, 120}, 0.5, [=](Canvas& c) { light::glow(c, 60, colour.with(0.8)); });
    s.picture("rays", {-80, -80, 160, 160}, 0.8,
              [=](Canvas& c) { kit::rays(c, 0, 0, 78, 16, colour.with(0.7), 5); });
}

void ring(Stage& s, double radius, const light::Tones& tones, double width) {
    double r = radius + width * 3;
    s.picture("ring", {-r, -r, 2 * r, 2 * r}, 1, [&](Canvas& c) { light::ring(c, radius, width, tones); });
}

void floor(Stage& s, double radius, const light::Tones& tones, double width) {
    double r = radius + width * 3;
    // The box is flattened by the same 0.3 as the canvas, so both must change together.
    s.picture("floor", {-r, -r * 0.3, 2 * r, r * 0.6}, 1.2, [&](Canvas& c) {
        c.scale(1, 0.3);
        light::ring(c, radius, width, tones);
    });
}

} // namespace swarm
