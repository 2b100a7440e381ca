#pragma once
#include "art/Canvas.h"

#include <functional>
#include <string>

// How a wall is dressed.
struct Wall {
    int bays = 3;
    bool door = true;  // in the middle bay of the front
    double lit = 1;    // how brightly the rooms shine, 0 to 1
    bool open = false; // columns only: a pavilion
    Colour plaster = rgb(0x7a4a2c), column = rgb(0xa63320);
};

struct Roof {
    Colour tiles = rgb(0x2f5560);
    double eaves = 0.16; // overhang, part of the depth
    double ridge = 0.62; // length of the ridge, part of the width
    double gable = 0.55; // where the gable begins on the way up; 1: hipped
    double sweep = 0.2;  // how far the corners rise, part of the height
};

// A building drawn in the manner of old ruled-line painting: parallel lines stay parallel, the front is broad,
// one side falls back, and the eye looks down a little. Lengths are in units of `size` pixels; X runs right
// along the front, Y up, Z towards the viewer. Draw what is behind and below first.
class House {
public:
    // x, y: where its ground's middle lies. `turn` in degrees shows the right side, below 0 the left one.
    House(Canvas& canvas, double x, double y, double size = 1, double turn = 22, double eye = 26);

    void at(double X, double Z); // the middle of what is drawn next

    void terrace(double y, double w, double d, double h, bool stairs = true, Colour stone = rgb(0x9c8c78));
    void railing(double y, double w, double d, double h, Colour colour = rgb(0xa63320));
    void walls(double y, double w, double d, double h, const Wall& wall = {});
    void roof(double y, double w, double d, double h, const Roof& roof = {}); // w and d of the walls beneath
    // Masonry with battlements; `gate`: width of an arch that is lit from within, 0 for none.
    void rampart(double y, double w, double d, double h, double gate = 0, Colour stone = rgb(0x6f6a66));
    void sign(const std::string& text, double y, double z, double height); // board on the front
    void lantern(double X, double Y, double Z, double size = 7, Colour colour = rgb(0xe8452a));
    void banner(double X, double Y, double Z, double height, Colour colour, const std::string& text = "",
                double wind = 1);
    void post(double X, double Y, double Z, double height, double width, Colour colour);

    Point place(double X, double Y, double Z) const; // on the canvas
    // Draws on an upright plane: x along the front or side, y down, from the upper left corner as seen.
    void onFront(double left, double top, double z, const std::function<void(Canvas&)>& draw) const;
    void onSide(double top, double x, double z, const std::function<void(Canvas&)>& draw) const;

private:
    void upright(Point corner, Point along, const std::function<void(Canvas&)>& draw) const;
    Point ground(double X, double Z) const;

    Canvas& c_;
    double x_, y_, size_, sin_, cos_, lift_, fall_;
    double side_; // 1: the right side is seen, -1: the left one
    double X_ = 0, Z_ = 0;
};

// Light of a lamp that falls on what is already painted.
void lampLight(Canvas& c, double x, double y, double radius, double strength = 0.5,
               Colour colour = rgb(0xff9a3c));
