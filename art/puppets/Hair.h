#pragma once
#include "art/puppets/Hero.h"
#include "art/puppets/Pen.h"

namespace hair {
Colour colour(const Hero& hero);
// Scratched into the hair; a little light falls through them.
void strands(Pen& pen, const std::vector<std::vector<Point>>& lines, const Hero& hero);
} // namespace hair
