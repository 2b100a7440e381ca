#pragma once
#include "art/puppets/Body.h"

// Figures that are no people, on the same joints: tiger and bear, the battering ram, the wooden dummy.
namespace beast {
void part(Pen& pen, const Hero& hero, const body::Build& build, body::Joint joint);
}
