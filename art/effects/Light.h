#pragma once
#include "art/Canvas.h"

#include <functional>
#include <string>

// What moving light is made of. Everything is drawn round 0,0 unless told otherwise.
namespace light {

// Layers of coloured hide, from the rim of a flame to its core.
struct Tones {
    Colour deep, body, bright, core;
};
Tones tones(Colour colour);
Tones tones(const std::string& element); // fire, ice, heal ... as in Element.h

// Flames cut from coloured paper, layer upon layer. `heat` tells how hot it is at a place, 0 to 1; `t` runs
// from 0 to 1 for one round, `size` is the width of a tongue, `rise` how many of them pass in a round.
void burn(Canvas& c, double t, const Tones& tones, const std::function<double(double x, double y)>& heat,
          double size = 16, int rise = 4, unsigned seed = 1);
// The same, flowing to another side than upwards. dx, dy: tongues that pass in a round.
void flow(Canvas& c, double t, const Tones& tones, const std::function<double(double x, double y)>& heat,
          double size, int dx, int dy, unsigned seed = 1);

void glow(Canvas& c, double radius, Colour colour);                    // a soft disc
void ring(Canvas& c, double radius, double width, const Tones& tones); // a bright line with a halo
void frame(Canvas& c, double width, double height, double corner, double line, const Tones& tones); // lit box
void flash(Canvas& c, double radius, const Tones& tones, int points = 12, unsigned seed = 1); // a jagged burst
void star(Canvas& c, double radius, Colour colour); // four thin points
void crescent(Canvas& c, double radius, double thick, double from, double to, const Tones& tones); // a cut
void bolt(Canvas& c, Point from, Point to, double width, const Tones& tones, unsigned seed = 1);
void puff(Canvas& c, double radius, const Tones& tones, unsigned seed = 1); // a round cloud with curls
void splash(Canvas& c, double radius, Colour colour, unsigned seed = 1);    // a drop of ink that burst
void beam(Canvas& c, double width, double height, const Tones& tones);      // a column of light above 0,0

} // namespace light
