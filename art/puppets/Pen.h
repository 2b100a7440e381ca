#pragma once
#include "art/Canvas.h"

#include <string>

// The colours of dyed hide by name, as the list of heroes writes them.
Colour dye(const std::string& name);

// Cuts and paints the parts of a shadow puppet: dyed hide that the lamp shines through, ink contours and
// patterns cut out of the hide. Widths are in the units of the present scale.
class Pen {
public:
    explicit Pen(Canvas& canvas, double ink = 1)
        : c(canvas)
        , ink_(ink) {}

    void hide(const Path& path, Colour colour, double contour = 1.3);
    void skin(const Path& path, Colour colour, double contour = 1.3); // smoother, with a warm shade
    void line(const Path& path, double width = 1, Colour colour = palette::ink);
    // A line that swells in the middle and ends in points.
    void stroke(const std::vector<Point>& points, double width, Colour colour = palette::ink);
    void fill(const Path& path, const Paint& paint) { c.fill(path, paint); }
    void metal(const Path& path, Colour colour, double contour = 1.1);

    // Cut-outs: the lamp itself is seen.
    void cut(const Path& path, double strength = 0.92);
    void rosette(double x, double y, double radius, int petals = 6);
    void curl(double x, double y, double size, bool mirrored = false); // a cloud's curl
    // Patterns all over an outline.
    void scales(const Path& area, double size, Colour colour);
    void waves(const Path& area, double size);
    void coins(const Path& area, double size);
    void clouds(const Path& area, double size);
    // A border along a line, with a row of holes.
    void border(const std::vector<Point>& points, double width, Colour colour, double holes = 5);

    Canvas& c;

private:
    double ink_;
};

inline constexpr Colour Lamp = rgb(0xffedb8);
