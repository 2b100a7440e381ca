#include "engine/pictures/DigitStrip.h"

#include "engine/pictures/Canvas.h"

DigitStrip::DigitStrip(const std::string& picture, Size cell, std::string_view text, char first)
    : frame_(Frames::find(picture))
    , cell_(cell)
    , first_(first) {
    setAnchor({0.5, 0.5});
    setText(text);
}

void DigitStrip::setText(std::string_view text) {
    text_ = text;
    setSize({cell_.width * static_cast<double>(text_.size()), cell_.height});
}

void DigitStrip::paint(Canvas& canvas) {
    if (!frame_) return;
    Rect place = {0, 0, cell_.width, cell_.height};
    for (char c : text_) {
        double x = (c - first_) * cell_.width;
        if (x >= 0 && x + cell_.width <= frame_.part.width)
            canvas.picture(*frame_.texture, {frame_.part.x + x, frame_.part.y, cell_.width, cell_.height},
                           place);
        place.x += cell_.width;
    }
}
