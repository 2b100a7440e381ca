#pragma once
#include "art/puppets/Hero.h"
#include "art/puppets/Pen.h"

// What puppets hold in their hands: the grip at 0,0, the point upwards, y running down.
namespace weapon {
enum class Use { None, Slash, Thrust, Smash, Shoot, Cast, Throw, Dance };

Use use(const std::string& name);
bool longShaft(const std::string& name); // for both hands, stands upright on the ground at rest
void draw(Pen& pen, const std::string& name, const Hero& hero);
// An arrow on the string, which is drawn so far: 0 to 1. Where the hand holds it, from the grip:
void drawnBow(Pen& pen, const Hero& hero, double drawn);
inline constexpr double stringAt(double drawn) {
    return -10 - 23 * drawn;
}
} // namespace weapon
