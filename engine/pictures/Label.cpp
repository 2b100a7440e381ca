#include "engine/pictures/Label.h"

#include "engine/pictures/Canvas.h"
#include "engine/world/Screen.h"

#include <algorithm>
#include <cmath>

namespace {

/// Of the spare room, what lies before the text.
double shareOf(auto align) {
    return static_cast<int>(align) / 2.0;
}

} // namespace

Label::Label(std::string_view text, double fontSize, Color color)
    : text_(text)
    , fontSize_(fontSize) {
    setAnchor({0.5, 0.5});
    setColor(color);
    layOut();
}

Label::Label(const ColoredText& text, double fontSize)
    : Label(text.text, fontSize, text.color) {}

void Label::setText(std::string_view text) {
    if (text == text_) return;
    text_ = text;
    layOut();
}

void Label::setFontSize(double fontSize) {
    if (fontSize == fontSize_) return;
    fontSize_ = fontSize;
    layOut();
}

void Label::setBox(Size box) {
    if (box == box_) return;
    box_ = box;
    layOut();
}

void Label::setAlign(Align align, VerticalAlign vertical) {
    align_ = align;
    vertical_ = vertical;
    writtenScale_ = 0;
}

void Label::setOutline(Color color, double width) {
    outlineColor_ = color;
    outlineWidth_ = width;
    writtenScale_ = 0;
}

void Label::setShadow(Color color, Vec2 way) {
    hasShadow_ = true;
    shadowColor_ = color;
    shadowWay_ = way;
}

double Label::lineHeight() const {
    return Font::lineHeight(fontSize_);
}

void Label::layOut() {
    lines_ = text_.empty() ? std::vector<std::string>() : Font::wrap(text_, fontSize_, box_.width);
    double width = 0;
    if (box_.width <= 0)
        for (const std::string& line : lines_) width = std::max(width, Font::width(line, fontSize_));
    setSize({box_.width > 0 ? box_.width : width,
             box_.height > 0 ? box_.height : lineHeight() * static_cast<double>(lines_.size())});
    writtenScale_ = 0;
}

Rect Label::written() const {
    double width = 0, height = lineHeight() * static_cast<double>(lines_.size());
    for (const std::string& line : lines_) width = std::max(width, Font::width(line, fontSize_));
    return {(size().width - width) * shareOf(align_), (size().height - height) * (1 - shareOf(vertical_)),
            width, height};
}

std::vector<Font::Letter> Label::write(double outline) const {
    double spare = size().height - lineHeight() * static_cast<double>(lines_.size());
    double top = size().height - spare * shareOf(vertical_);
    std::vector<Font::Letter> letters;
    for (const std::string& line : lines_) {
        double left = (size().width - Font::width(line, fontSize_)) * shareOf(align_);
        Font::write(letters, line, fontSize_, {left, top}, outline);
        top -= lineHeight();
    }
    return letters;
}

void Label::paint(Canvas& canvas) {
    double margin = fontSize_;
    if (lines_.empty() ||
        canvas.hides({-margin, -margin, size().width + 2 * margin, size().height + 2 * margin}))
        return;
    double scale = Screen::scale();
    if (writtenScale_ != scale) {
        letters_ = write(0);
        outline_ = outlineWidth_ > 0 ? write(outlineWidth_) : std::vector<Font::Letter>();
        writtenScale_ = scale;
    }

    Transform place = canvas.transform;
    Color color = canvas.color;
    // Upright text starts on a whole pixel, or it would blur.
    if (place.b == 0 && place.c == 0) {
        place.tx = std::round(place.tx * scale) / scale;
        place.ty = std::round(place.ty * scale) / scale;
    }
    auto show = [&](const std::vector<Font::Letter>& letters, Color inColor, Vec2 way) {
        canvas.transform = place * Transform{1, 0, 0, 1, way.x, way.y};
        canvas.color = inColor;
        for (const Font::Letter& letter : letters) canvas.picture(*letter.texture, letter.part, letter.place);
    };
    if (hasShadow_) show(outline_.empty() ? letters_ : outline_, shadowColor_, shadowWay_);
    show(outline_, outlineColor_, {});
    show(letters_, color, {});
}
