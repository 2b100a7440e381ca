#pragma once
#include "art/Canvas.h"

// The drawing kit: the things that recur in the pictures, so that all look made by one hand. Those with a seed
// come out differently for each seed.
namespace kit {

// Interface
void goldLine(Canvas& c, const Path& path, double width = 1.6);          // a raised hairline with its shade
void woodPanel(Canvas& c, const Path& path, double x = 0, double y = 0); // lacquered, polished, gently raised
void paperPanel(Canvas& c, const Path& path, double x = 0, double y = 0);
void seal(Canvas& c, double x, double y, double size, const std::string& text,
          Colour colour = palette::vermilion); // a worn square stamp round x, y
void rays(Canvas& c, double x, double y, double radius, int count, Colour colour, uint64_t seed = 1);
void sparkle(Canvas& c, double x, double y, double radius, Colour colour = palette::brightGold);

// Brush and nature. x, y: middle of the foot, unless told otherwise.
void brush(Canvas& c, const std::vector<Point>& points, double width, Colour colour, uint64_t seed = 1);
void cloud(Canvas& c, double x, double y, double width, Colour colour,
           uint64_t seed = 1); // curled, of good omen
// A mountain line over the whole width: crest about `height` above `foot`, fading into mist downwards.
void ridge(Canvas& c, double foot, double height, Colour colour, uint64_t seed = 1, double roughness = 1);
void roof(Canvas& c, double x, double y, double width, double height, Colour tiles = rgb(0x34404a));
void house(Canvas& c, double x, double y, double width, double height, int floors = 1,
           Colour tiles = rgb(0x34404a));
void pine(Canvas& c, double x, double y, double height, uint64_t seed = 1);
void flame(Canvas& c, double x, double y, double width, double height, uint64_t seed = 1);

} // namespace kit
