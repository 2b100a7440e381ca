#include "engine/world/Screen.h"

namespace {

Size window = Screen::Design;
double windowDotsPerInch = 160;

} // namespace

void Screen::setPixels(int width, int height, double dotsPerInch) {
    if (width <= 0 || height <= 0) return;
    window = {double(width), double(height)};
    windowDotsPerInch = dotsPerInch;
}

Size Screen::pixels() {
    return window;
}

Size Screen::size() {
    if (widthFixed()) return {Design.width, Design.width * window.height / window.width};
    return {Design.height * window.width / window.height, Design.height};
}

double Screen::scale() {
    return window.height / size().height;
}

double Screen::dotsPerInch() {
    return windowDotsPerInch;
}

bool Screen::widthFixed() {
    return window.width < 1.5 * window.height;
}
