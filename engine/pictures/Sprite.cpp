#include "engine/pictures/Sprite.h"

#include <algorithm>
#include <cmath>
#include <numbers>

Sprite::Sprite() {
    setAnchor({0.5, 0.5});
}

Sprite::Sprite(const std::string& picture)
    : Sprite(Frames::find(picture)) {}

Sprite::Sprite(Frame frame)
    : Sprite() {
    setFrame(std::move(frame));
}

bool Sprite::setPicture(const std::string& picture) {
    setFrame(Frames::find(picture));
    return !empty();
}

void Sprite::setFrame(Frame frame) {
    frame_ = std::move(frame);
    setSize(frame_.size());
}

void Sprite::setCrop(Rect part) {
    if (empty()) return;
    double right = std::clamp<double>(part.x + part.width, 0, frame_.texture->width());
    double lower = std::clamp<double>(part.y + part.height, 0, frame_.texture->height());
    part.x = std::clamp(part.x, 0.0, right);
    part.y = std::clamp(part.y, 0.0, lower);
    frame_.part = {part.x, part.y, right - part.x, lower - part.y};
    setSize(frame_.size());
}

void Sprite::playFrames(std::vector<Frame> frames, double secondsEach) {
    stopFrames();
    if (frames.empty()) return;
    setFrame(frames[0]);
    framesTimer_ = every(secondsEach, [this, frames = std::move(frames), shown = size_t(0)]() mutable {
        shown = (shown + 1) % frames.size();
        setFrame(frames[shown]);
    });
}

void Sprite::stopFrames() {
    if (framesTimer_) stopTimer(framesTimer_);
    framesTimer_ = 0;
}

void Sprite::paint(Canvas& canvas) {
    if (empty()) return;
    if (sweep_ < 100) return drawSector(canvas);
    Rect place = {0, 0, size().width, size().height};
    if (mirrored_) place = {place.width, 0, -place.width, place.height};
    canvas.picture(texture(), frame_.part, place, blend_);
}

void Sprite::drawSector(Canvas& canvas) const {
    if (sweep_ <= 0) return;
    // A fan around the centre: the corners of the picture that the sector has passed, and its end on the
    // border.
    constexpr double Pi = std::numbers::pi;
    constexpr double CornerShares[] = {12.5, 37.5, 62.5, 87.5};
    auto onBorder = [](double share) {
        double angle = share / 100 * 2 * Pi;
        Vec2 way = {std::sin(angle), std::cos(angle)};
        return way * (0.5 / std::max(std::abs(way.x), std::abs(way.y)));
    };
    std::vector<Vec2> border = {onBorder(0)};
    for (double corner : CornerShares)
        if (corner < sweep_) border.push_back(onBorder(corner));
    border.push_back(onBorder(sweep_));

    auto corner = [&](Vec2 share) {
        double across = mirrored_ ? 0.5 - share.x : 0.5 + share.x;
        return Canvas::Corner{
            {(0.5 + share.x) * size().width, (0.5 + share.y) * size().height},
            {frame_.part.x + across * frame_.part.width, frame_.part.y + (0.5 - share.y) * frame_.part.height},
            {}};
    };
    std::vector<Canvas::Corner> fan;
    for (size_t i = 1; i < border.size(); ++i)
        for (Vec2 point : {Vec2(), border[i - 1], border[i]}) fan.push_back(corner(point));
    canvas.triangles(&texture(), fan.data(), fan.size(), blend_);
}
