#pragma once
#include "art/Canvas.h"

#include <string>

// What a skill strikes with: fire, ice, water, thunder, wind, earth, light, dark, heal, poison, charm, slash,
// pierce, smash, arrow, hit.
namespace element {
Colour colour(const std::string& name);
// One small piece of it, about 30 across, its middle at 0,0: a tongue of flame, a splinter of ice, a petal.
void mote(Canvas& c, const std::string& name);
} // namespace element
