#pragma once
#include "art/emblem/Form.h"

// The ground of a crest, filling the square from -50 to 50: a bronze rim, a ring of clouds and a lacquered
// field about 70 wide. Shapes: 0 round like a roof tile's end, 1 a mirror of eight petals, 2 a begonia of four.
void crest(Canvas& c, int shape, Colour field, Colour rim);
