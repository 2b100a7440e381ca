#pragma once
#include "art/Canvas.h"

// How the parts of an emblem are painted: ink contour, light from the upper left, shade below. Emblems are
// drawn into a square from -50 to 50 and scaled from there.
void form(Canvas& c, const Path& path, Colour colour, double ink = 2.4);
void metal(Canvas& c, const Path& path, Colour colour, double ink = 2.4);
void mark(Canvas& c, const Path& line, Colour colour, double width = 2); // a drawn line on a form
void gem(Canvas& c, double x, double y, double radius, Colour colour);   // a set stone with a light on it
