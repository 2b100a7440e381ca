#pragma once
#include "art/Colour.h"
#include "art/Path.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

typedef struct _cairo_pattern cairo_pattern_t;
typedef struct _cairo_surface cairo_surface_t;

struct Stop {
    double at; // 0 to 1
    Colour colour;
};

// What an outline is filled or drawn with: a colour, a run of colours, or a material.
class Paint {
public:
    Paint(Colour colour);
    static Paint linear(Point from, Point to, const std::vector<Stop>& stops);
    static Paint vertical(double top, double bottom, Colour above, Colour below);
    static Paint radial(Point centre, double radius, const std::vector<Stop>& stops);
    // Polished metal between two heights: light, dark, light again.
    static Paint metal(double top, double bottom, Colour colour = palette::gold);

    // Materials cover the whole canvas without a seam; `x` and `y` choose another piece of them.
    static Paint wood(double x = 0, double y = 0);                // red-brown lacquered boards
    static Paint paper(double x = 0, double y = 0);               // rice paper with fibres
    static Paint silk(double x = 0, double y = 0);                // dark woven cloth
    static Paint hide(Colour colour, double x = 0, double y = 0); // translucent, uneven, lit from behind

    cairo_pattern_t* pattern() const { return pattern_.get(); }

private:
    explicit Paint(cairo_pattern_t* pattern);
    std::shared_ptr<cairo_pattern_t> pattern_;
};

struct TextStyle {
    double size = 24;
    Paint fill = palette::paper;
    Colour rim = palette::ink; // outline behind the letters
    double rimWidth = 3;       // 0: none
    Colour glow = palette::clear;
    double glowRadius = 8;
    bool bold = true;
};

// A picture being drawn. The origin is the upper left corner, y runs down.
class Canvas {
public:
    Canvas(int width, int height);
    ~Canvas();
    Canvas(Canvas&& other) noexcept;
    Canvas& operator=(Canvas&& other) noexcept;
    static Canvas load(const std::string& file); // PNG or JPEG, told by its content

    int width() const { return width_; }
    int height() const { return height_; }
    Path whole() const; // the canvas's own rectangle
    Box drawn() const;  // what is not empty of it

    void fill(const Path& path, const Paint& paint);
    void stroke(const Path& path, const Paint& paint, double width);
    void text(const std::string& text, double x, double y, const TextStyle& style); // x, y: its middle
    void erase(const Path& path);                                                   // makes a window

    // Light and shade of an outline. Call shadow and glow before, the inner ones after filling it.
    void shadow(const Path& path, double blur = 6, double dy = 3, Colour colour = palette::black.with(0.6));
    void glow(const Path& path, Colour colour, double radius = 10, double strength = 1.5);
    void innerShadow(const Path& path, double blur = 6, double dy = 2,
                     Colour colour = palette::black.with(0.6));
    // Upper edges catch the light, lower ones lie in shade; a negative depth carves instead of raising.
    void relief(const Path& path, double depth = 2, double strength = 0.5);

    // Everything drawn until pop moves, turns, grows or is cut with these.
    void push();
    void pop();
    void move(double x, double y);
    void turn(double degrees); // clockwise
    void scale(double x, double y);
    void clip(const Path& path);

    void draw(const Canvas& other, double x, double y, double scale = 1, double opacity = 1);
    void addLight(const Canvas& other, double x, double y, double scale = 1, double opacity = 1);

    // Changes to all that is drawn so far.
    void blur(double radius);
    void fade(double opacity);
    void grey(double part = 1);
    void tint(Colour colour, double part); // keeps opacity
    void brighten(double factor);
    void grain(double amount = 0.03, uint64_t seed = 1); // the fine unevenness that makes paint look real
    void shade(const std::function<Colour(int x, int y, Colour old)>& change);

    // JPEG when the name ends in .jpg, otherwise PNG.
    void save(const std::string& file) const;

    cairo_t* cairo() const { return cr_; } // for what is missing here

private:
    explicit Canvas(cairo_surface_t* surface);
    struct Mask;
    Mask mask(const Path& path, double margin) const;
    double unit() const; // pixels in a length of 1, so that light and shade grow with what casts them
    void paintMask(const Mask& mask, double dx, double dy, Colour colour);

    int width_ = 0, height_ = 0;
    cairo_surface_t* surface_ = nullptr;
    cairo_t* cr_ = nullptr;
};
