#pragma once

#include "engine/world/Geometry.h"

/// The screen in design units: 1136 wide on nearly square windows, else 640 high, without black bars.
namespace Screen {

constexpr Size Design = {1136, 640};

/// Told by the window as it opens, or by a test: the screen takes that shape.
void setPixels(int width, int height, double dotsPerInch = 160);
/// Told by the window when its size changes: the screen keeps its shape and grows or shrinks as a whole, as far
/// as there is room.
void fit(int width, int height);
Size pixels();
Size size();
/// Pixels for one design unit.
double scale();
double dotsPerInch();
/// True when the design width is fixed and the height follows the window.
bool widthFixed();

} // namespace Screen
