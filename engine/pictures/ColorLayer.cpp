#include "engine/pictures/ColorLayer.h"

#include "engine/pictures/Canvas.h"
#include "engine/world/Screen.h"

ColorLayer::ColorLayer(Color color, int opacity, Size size) {
    setColor(color);
    setOpacity(opacity);
    setSize(size == Size() ? Screen::size() : size);
}

void ColorLayer::paint(Canvas& canvas) {
    canvas.rectangle({0, 0, size().width, size().height});
}
