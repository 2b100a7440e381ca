#pragma once
#include "art/puppets/Hero.h"
#include "art/puppets/Pen.h"

// What puppets wear on their heads, in the head's own space. A new one is a function in Hat.cpp and a line in
// the table there.
namespace hat {
void draw(Pen& pen, const Hero& hero);
} // namespace hat
