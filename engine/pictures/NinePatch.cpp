#include "engine/pictures/NinePatch.h"

#include "engine/pictures/Canvas.h"

#include <algorithm>
#include <cmath>

NinePatch::NinePatch(const std::string& picture, Size size, Rect centre) {
    setAnchor({0.5, 0.5});
    setPicture(picture, centre);
    setSize(
        {size.width > 0 ? size.width : frame_.part.width, size.height > 0 ? size.height : frame_.part.height});
}

bool NinePatch::setPicture(const std::string& picture, Rect centre) {
    frame_ = Frames::find(picture);
    double width = frame_.part.width, height = frame_.part.height;
    bool thirds = centre.width <= 0 || centre.height <= 0;
    if (thirds) {
        // Whole pixels, or a seam shows between the parts.
        double x = std::floor(width / 3), y = std::floor(height / 3);
        centre = {x, y, width - 2 * x, height - 2 * y};
    }
    centre_ = centre;
    centre_.x = std::clamp(centre_.x, 0.0, width);
    centre_.y = std::clamp(centre_.y, 0.0, height);
    centre_.width = std::min(centre_.width, width - centre_.x);
    centre_.height = std::min(centre_.height, height - centre_.y);
    return !empty();
}

void NinePatch::paint(Canvas& canvas) {
    if (empty()) return;
    const Texture& texture = grey_ ? *frame_.texture->grey() : *frame_.texture;
    const Rect& part = frame_.part;

    // Three spans each way: before, in and behind the centre. Where there is no room, the corners shrink.
    struct Spans {
        double picture[4];
        double place[4];
    };
    auto spans = [](double start, double length, double centre, double centreLength, double room) {
        double before = centre, behind = length - centre - centreLength;
        double shrink = before + behind > room ? room / (before + behind) : 1;
        return Spans{{start, start + before, start + before + centreLength, start + length},
                     {0, before * shrink, room - behind * shrink, room}};
    };
    Spans across = spans(part.x, part.width, centre_.x, centre_.width, size().width);
    Spans down = spans(part.y, part.height, centre_.y, centre_.height, size().height);

    for (int row = 0; row < 3; ++row) {
        double height = down.place[row + 1] - down.place[row];
        if (height <= 0) continue;
        for (int column = 0; column < 3; ++column) {
            double width = across.place[column + 1] - across.place[column];
            if (width <= 0) continue;
            Rect from = {across.picture[column], down.picture[row],
                         across.picture[column + 1] - across.picture[column],
                         down.picture[row + 1] - down.picture[row]};
            // Stretched pixels must not mix with those beside them.
            auto within = [](double& start, double& length, double room) {
                double inset = length == room || length < 2 ? 0 : 0.5;
                start += inset;
                length -= 2 * inset;
            };
            within(from.x, from.width, width);
            within(from.y, from.height, height);
            canvas.picture(texture, from,
                           {across.place[column], size().height - down.place[row + 1], width, height});
        }
    }
}
