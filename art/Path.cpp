#include "art/Path.h"

#include <algorithm>
#include <cmath>
#include <pango/pangocairo.h>

namespace {
constexpr double Pi = 3.14159265358979323846;
constexpr double Round = 0.5522847498; // how far the handles of a quarter circle reach

// Outlines need some context to be measured or written in; each thread has its own. It has no bounds, for
// letters far outside of a surface would be left out.
cairo_t* scratch() {
    thread_local struct Scratch {
        cairo_surface_t* surface = cairo_recording_surface_create(CAIRO_CONTENT_ALPHA, nullptr);
        cairo_t* cr = cairo_create(surface);
        ~Scratch() {
            cairo_destroy(cr);
            cairo_surface_destroy(surface);
        }
    } s;
    cairo_new_path(s.cr);
    return s.cr;
}
} // namespace

Path& Path::put(char kind, Point a, Point b, Point c) {
    steps_.push_back({kind, {a, b, c}});
    return *this;
}

Path& Path::moveTo(double x, double y) {
    return put('m', {x, y});
}
Path& Path::lineTo(double x, double y) {
    return put('l', {x, y});
}
Path& Path::curveTo(double x1, double y1, double x2, double y2, double x, double y) {
    return put('c', {x1, y1}, {x2, y2}, {x, y});
}
Path& Path::close() {
    return put('z');
}

Path& Path::rect(double x, double y, double w, double h) {
    return moveTo(x, y).lineTo(x + w, y).lineTo(x + w, y + h).lineTo(x, y + h).close();
}

Path& Path::roundRect(double x, double y, double w, double h, double r) {
    r = std::min({r, w / 2, h / 2});
    double k = r * (1 - Round), R = x + w, B = y + h;
    moveTo(x + r, y).lineTo(R - r, y).curveTo(R - k, y, R, y + k, R, y + r);
    lineTo(R, B - r).curveTo(R, B - k, R - k, B, R - r, B);
    lineTo(x + r, B).curveTo(x + k, B, x, B - k, x, B - r);
    return lineTo(x, y + r).curveTo(x, y + k, x + k, y, x + r, y).close();
}

Path& Path::notched(double x, double y, double w, double h, double n) {
    double k = n * Round, R = x + w, B = y + h;
    moveTo(x + n, y).lineTo(R - n, y).curveTo(R - n, y + k, R - k, y + n, R, y + n);
    lineTo(R, B - n).curveTo(R - k, B - n, R - n, B - k, R - n, B);
    lineTo(x + n, B).curveTo(x + n, B - k, x + k, B - n, x, B - n);
    return lineTo(x, y + n).curveTo(x + k, y + n, x + n, y + k, x + n, y).close();
}

Path& Path::circle(double x, double y, double r) {
    return ellipse(x, y, r, r);
}

Path& Path::ellipse(double x, double y, double rx, double ry) {
    double kx = rx * Round, ky = ry * Round;
    moveTo(x + rx, y).curveTo(x + rx, y + ky, x + kx, y + ry, x, y + ry);
    curveTo(x - kx, y + ry, x - rx, y + ky, x - rx, y).curveTo(x - rx, y - ky, x - kx, y - ry, x, y - ry);
    return curveTo(x + kx, y - ry, x + rx, y - ky, x + rx, y).close();
}

Path& Path::polygon(const std::vector<Point>& points) {
    for (size_t i = 0; i < points.size(); i++) put(i ? 'l' : 'm', points[i]);
    return close();
}

Path& Path::spline(const std::vector<Point>& p, bool closed) {
    int n = int(p.size());
    if (n < 2) return *this;
    auto at = [&](int i) { return closed ? p[(i + n) % n] : p[std::clamp(i, 0, n - 1)]; };
    put('m', p[0]);
    for (int i = 0; i < (closed ? n : n - 1); i++) {
        Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        put('c', {b.x + (c.x - a.x) / 6, b.y + (c.y - a.y) / 6}, {c.x - (d.x - b.x) / 6, c.y - (d.y - b.y) / 6},
            c);
    }
    return closed ? close() : *this;
}

Path& Path::star(double x, double y, double outer, double inner, int points, double turn) {
    std::vector<Point> corners;
    for (int i = 0; i < points * 2; i++) {
        double angle = (turn / 180 + double(i) / points - 0.5) * Pi, r = i % 2 ? inner : outer;
        corners.push_back({x + r * std::cos(angle), y + r * std::sin(angle)});
    }
    return polygon(corners);
}

Path& Path::brush(const std::vector<Point>& points, const std::vector<double>& widths) {
    const int parts = 8;
    std::vector<Point> line = smooth(points, parts), left, right;
    int n = int(line.size());
    for (int i = 0; i < n; i++) {
        Point a = line[std::max(0, i - 1)], b = line[std::min(n - 1, i + 1)];
        double dx = b.x - a.x, dy = b.y - a.y, length = std::max(1e-6, std::hypot(dx, dy));
        double place = double(i) / (n - 1) * double(widths.size() - 1);
        size_t w = std::min(size_t(place), widths.size() - 1), next = std::min(w + 1, widths.size() - 1);
        double half = (widths[w] + (widths[next] - widths[w]) * (place - double(w))) / 2;
        left.push_back({line[i].x - dy / length * half, line[i].y + dx / length * half});
        right.push_back({line[i].x + dy / length * half, line[i].y - dx / length * half});
    }
    left.insert(left.end(), right.rbegin(), right.rend());
    return polygon(left);
}

Path& Path::add(const Path& other) {
    steps_.insert(steps_.end(), other.steps_.begin(), other.steps_.end());
    return *this;
}

Path Path::text(const std::string& text, double size, bool bold) {
    cairo_t* cr = scratch();
    PangoLayout* layout = pango_cairo_create_layout(cr);
    PangoFontDescription* font = pango_font_description_new();
    pango_font_description_set_family(font, "LXGW WenKai");
    pango_font_description_set_weight(font, bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
    pango_layout_set_font_description(layout, font);
    pango_layout_set_alignment(layout, PANGO_ALIGN_CENTER);
    pango_layout_set_text(layout, text.c_str(), -1);
    int width, height;
    pango_layout_get_size(layout, &width, &height);
    cairo_move_to(cr, 0, 0);
    pango_cairo_layout_path(cr, layout);

    Path path;
    cairo_path_t* outline = cairo_copy_path(cr);
    for (int i = 0; i < outline->num_data; i += outline->data[i].header.length) {
        auto* d = &outline->data[i];
        auto p = [&](int n) { return Point{d[n].point.x, d[n].point.y}; };
        switch (d->header.type) {
        case CAIRO_PATH_MOVE_TO: path.put('m', p(1)); break;
        case CAIRO_PATH_LINE_TO: path.put('l', p(1)); break;
        case CAIRO_PATH_CURVE_TO: path.put('c', p(1), p(2), p(3)); break;
        case CAIRO_PATH_CLOSE_PATH: path.put('z'); break;
        }
    }
    cairo_path_destroy(outline);
    pango_font_description_free(font);
    g_object_unref(layout);
    return path.moved(-width / 2.0 / PANGO_SCALE, -height / 2.0 / PANGO_SCALE);
}

Path Path::textDown(const std::string& text, double size, double pitch, bool bold) {
    std::vector<std::string> signs;
    for (unsigned char c : text) {
        if ((c & 0xc0) != 0x80) signs.emplace_back();
        signs.back() += char(c);
    }
    Path path;
    double y = -(double(signs.size()) - 1) / 2 * size * pitch;
    for (auto& sign : signs) {
        path.add(Path::text(sign, size, bold).moved(0, y));
        y += size * pitch;
    }
    return path;
}

template<class Change>
Path Path::changed(Change change) const {
    Path path = *this;
    for (Step& step : path.steps_)
        for (Point& p : step.p) p = change(p);
    return path;
}

Path Path::moved(double dx, double dy) const {
    return changed([=](Point p) { return Point{p.x + dx, p.y + dy}; });
}
Path Path::scaled(double sx, double sy) const {
    return changed([=](Point p) { return Point{p.x * sx, p.y * sy}; });
}
Path Path::turned(double degrees) const {
    double s = std::sin(degrees * Pi / 180), c = std::cos(degrees * Pi / 180);
    return changed([=](Point p) { return Point{p.x * c - p.y * s, p.x * s + p.y * c}; });
}

Box Path::bounds() const {
    cairo_t* cr = scratch();
    trace(cr);
    double x1, y1, x2, y2;
    cairo_path_extents(cr, &x1, &y1, &x2, &y2);
    return {x1, y1, x2 - x1, y2 - y1};
}

void Path::trace(cairo_t* cr) const {
    for (const Step& s : steps_) {
        switch (s.kind) {
        case 'm': cairo_move_to(cr, s.p[0].x, s.p[0].y); break;
        case 'l': cairo_line_to(cr, s.p[0].x, s.p[0].y); break;
        case 'c': cairo_curve_to(cr, s.p[0].x, s.p[0].y, s.p[1].x, s.p[1].y, s.p[2].x, s.p[2].y); break;
        case 'z': cairo_close_path(cr); break;
        }
    }
}

std::vector<Point> smooth(const std::vector<Point>& p, int parts) {
    int n = int(p.size());
    std::vector<Point> line;
    auto at = [&](int i) { return p[std::clamp(i, 0, n - 1)]; };
    for (int i = 0; i + 1 < n; i++) {
        Point a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
        for (int k = 0; k < parts; k++) {
            double t = double(k) / parts, t2 = t * t, t3 = t2 * t;
            auto mix = [&](double pa, double pb, double pc, double pd) {
                return 0.5 * (2 * pb + (pc - pa) * t + (2 * pa - 5 * pb + 4 * pc - pd) * t2 +
                              (3 * pb - pa - 3 * pc + pd) * t3);
            };
            line.push_back({mix(a.x, b.x, c.x, d.x), mix(a.y, b.y, c.y, d.y)});
        }
    }
    if (n) line.push_back(p.back());
    return line;
}
