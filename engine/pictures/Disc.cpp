#include "engine/pictures/Disc.h"

#include "engine/pictures/Canvas.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Disc::Disc(double radius, Color color, int opacity) {
    setAnchor({0.5, 0.5});
    setColor(color);
    setOpacity(opacity);
    setRadius(radius);
}

void Disc::setRadius(double radius) {
    setSize({2 * radius, 2 * radius});
}

void Disc::paint(Canvas& canvas) {
    double radius = size().width / 2;
    int parts = std::clamp(static_cast<int>(radius), 12, 90);
    auto onRim = [&](int part) {
        double angle = 2 * std::numbers::pi * part / parts;
        return Vec2{radius + radius * std::cos(angle), radius + radius * std::sin(angle)};
    };
    std::vector<Canvas::Corner> corners;
    for (int part = 0; part < parts; ++part)
        for (Vec2 place : {Vec2{radius, radius}, onRim(part), onRim(part + 1)})
            corners.push_back({place, {}, {}});
    canvas.triangles(nullptr, corners.data(), corners.size());
}
