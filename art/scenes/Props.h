#pragma once
#include "art/Canvas.h"

#include <string>
#include <vector>

// What people leave in a landscape. x, y: middle of the foot; sizes in pixels.
namespace props {
struct Flame {
    double x, y, width, height;
};
// Paints one and notes where. Who wants to make them flicker empties the list before drawing the place.
void flame(Canvas& c, double x, double y, double width, double height, uint64_t seed = 1);
inline thread_local std::vector<Flame> flames;

void flag(Canvas& c, double x, double y, double height, Colour colour, const std::string& text = "",
          double wind = 1);
void tent(Canvas& c, double x, double y, double width, Colour cloth, bool lit = true);
void palisade(Canvas& c, double x1, double x2, double y, double height, uint64_t seed = 1);
void watchtower(Canvas& c, double x, double y, double height);
void campfire(Canvas& c, double x, double y, double size, uint64_t seed = 1);
void brazier(Canvas& c, double x, double y, double height);
void ship(Canvas& c, double x, double y, double width, Colour sail, uint64_t seed = 1);
void boat(Canvas& c, double x, double y, double width);
void cart(Canvas& c, double x, double y, double width); // with sacks of grain
void spears(Canvas& c, double x, double y, double height);
void drum(Canvas& c, double x, double y, double height);
void dummy(Canvas& c, double x, double y, double height); // of wood, for practice
void stele(Canvas& c, double x, double y, double height, const std::string& sign, Colour stone,
           Colour glow = palette::clear);
void walker(Canvas& c, double x, double y, double height, uint64_t seed); // somebody on the road
void lampPost(Canvas& c, double x, double y, double height);
void crystals(Canvas& c, double x, double y, double size, const std::vector<Colour>& colours,
              uint64_t seed = 1);
void lantern(Canvas& c, double x, double y, double size, Colour colour = rgb(0xe8452a));
void column(Canvas& c, double x, double top, double bottom, double width, Colour colour = rgb(0xa63320));
void curtain(Canvas& c, double x, double y, double width, double height, Colour colour);
void balustrade(Canvas& c, double x1, double x2, double y, double height, Colour stone = rgb(0xcfc4ac));
} // namespace props
