/*
 * Covers a rectangle with one colour.
 */
#include "engine/ColorLayer.h"

#include "engine/Canvas.h"
#include "engine/Screen.h"

ColorLayer::ColorLayer(Color color, int opacity, Size size) {
    setColor(color);
    setOpacity(opacity);
    // A default Size() means the whole screen, measured once, at construction.
    setSize(size == Size() ? Screen::size() : size);
}

void ColorLayer::draw(Canvas& canvas) {
    canvas.rectangle({0, 0, size().width, size().height});
}
