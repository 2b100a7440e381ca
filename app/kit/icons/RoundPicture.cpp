#include "kit/icons/RoundPicture.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

constexpr int Parts = 48;
/// Portraits leave a margin around themselves.
constexpr double UsedShare = 0.84;
constexpr double SoftRim = 1.5;

} // namespace

void RoundPicture::paint(Canvas& canvas) {
    if (empty()) return;
    Vec2 middle = {size().width / 2, size().height / 2};
    const Rect& part = frame().part;
    double pixels = UsedShare * std::min(part.width, part.height) / 2;
    auto at = [&](int step, double radius, uint8_t opacity) {
        double angle = 2 * std::numbers::pi * step / Parts;
        Vec2 way = {std::cos(angle) * radius, std::sin(angle) * radius};
        double share = pixels / radius_;
        return Canvas::Corner{
            middle + way,
            {part.x + part.width / 2 + way.x * share, part.y + part.height / 2 - way.y * share},
            {},
            opacity};
    };
    double solid = radius_ - SoftRim;
    std::vector<Canvas::Corner> corners;
    for (int i = 0; i < Parts; ++i) {
        Canvas::Corner inner = at(i, solid, 255), next = at(i + 1, solid, 255);
        Canvas::Corner rim = at(i, radius_, 0), nextRim = at(i + 1, radius_, 0);
        for (const Canvas::Corner& corner : {at(0, 0, 255), inner, next, inner, rim, next, next, rim, nextRim})
            corners.push_back(corner);
    }
    canvas.triangles(frame().texture.get(), corners.data(), corners.size());
}
