#include "engine/world/Screen.h"

#include <algorithm>
#include <cmath>

namespace {

Size screen = Screen::Design;
double pixelsPerUnit = 1;
double screenDotsPerInch = 160;

} // namespace

void Screen::setPixels(int width, int height, double dotsPerInch) {
    if (width <= 0 || height <= 0) return;
    if (width < 1.5 * height)
        screen = {Design.width, Design.width * height / width};
    else
        screen = {Design.height * width / height, Design.height};
    screenDotsPerInch = dotsPerInch;
    fit(width, height);
}

void Screen::fit(int width, int height) {
    if (width <= 0 || height <= 0) return;
    pixelsPerUnit = std::min(width / screen.width, height / screen.height);
}

Size Screen::pixels() {
    return {std::round(screen.width * pixelsPerUnit), std::round(screen.height * pixelsPerUnit)};
}

Size Screen::size() {
    return screen;
}

double Screen::scale() {
    return pixelsPerUnit;
}

double Screen::dotsPerInch() {
    return screenDotsPerInch;
}

bool Screen::widthFixed() {
    return screen.height > Design.height;
}
