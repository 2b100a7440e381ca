#pragma once
#include <string>
#include <vector>

typedef struct _cairo cairo_t;

struct Point {
    double x = 0, y = 0;
};

struct Box {
    double x = 0, y = 0, w = 0, h = 0;
    double right() const { return x + w; }
    double bottom() const { return y + h; }
    Point centre() const { return {x + w / 2, y + h / 2}; }
};

// An outline to be filled, stroked, clipped to or lit. x runs right, y runs down. Outlines can be chained:
// Path().circle(50, 50, 40).circle(50, 50, 20) is a ring, for a part drawn inside another is a hole.
class Path {
public:
    Path& moveTo(double x, double y);
    Path& lineTo(double x, double y);
    Path& curveTo(double x1, double y1, double x2, double y2, double x, double y);
    Path& close();

    Path& rect(double x, double y, double w, double h);
    Path& roundRect(double x, double y, double w, double h, double radius);
    // A rectangle whose corners are bitten off by quarter circles, as on old name plates.
    Path& notched(double x, double y, double w, double h, double notch);
    Path& circle(double x, double y, double radius);
    Path& ellipse(double x, double y, double rx, double ry);
    Path& polygon(const std::vector<Point>& points);
    // A soft line through all points.
    Path& spline(const std::vector<Point>& points, bool closed = false);
    Path& star(double x, double y, double outer, double inner, int points = 5, double turn = 0);
    // A line that swells and thins: widths at its points.
    Path& brush(const std::vector<Point>& points, const std::vector<double>& widths);
    Path& add(const Path& other);

    // Writing in the game's brush-born face, its middle at 0,0. Lines part at '\n'.
    static Path text(const std::string& text, double size, bool bold = true);
    // The same, one sign below the other.
    static Path textDown(const std::string& text, double size, double pitch = 1.08, bool bold = true);

    Path moved(double dx, double dy) const;
    Path scaled(double sx, double sy) const;
    Path turned(double degrees) const; // clockwise, round 0,0

    bool empty() const { return steps_.empty(); }
    Box bounds() const;
    void trace(cairo_t* cr) const;

private:
    struct Step {
        char kind; // m, l, c, z
        Point p[3];
    };
    std::vector<Step> steps_;
    template<class Change>
    Path changed(Change change) const;
    Path& put(char kind, Point a = {}, Point b = {}, Point c = {});
};

// Points along a soft line through the given ones, `parts` for each piece.
std::vector<Point> smooth(const std::vector<Point>& points, int parts = 8);
