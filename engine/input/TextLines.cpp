#include "engine/input/TextLines.h"

#include "engine/pictures/Font.h"
#include "engine/services/Utf8.h"

#include <algorithm>

TextLines::TextLines(std::string_view text, double fontSize, double width, Vec2 upperLeft)
    : fontSize_(fontSize)
    , height_(Font::lineHeight(fontSize)) {
    size_t start = 0;
    Vec2 foot = upperLeft;
    for (const std::string& line : Font::wrap(text, fontSize, width)) {
        foot.y -= height_;
        lines_.push_back({start, line, foot});
        start += line.size();
        std::string_view rest = text.substr(start);
        start += rest.starts_with("\r\n") ? 2 : rest.starts_with('\n') ? 1 : 0;
    }
}

size_t TextLines::before(std::string_view text, size_t place) {
    size_t last = 0;
    for (size_t at = 0; at < place; at = after(text, at)) last = at;
    return last;
}

size_t TextLines::after(std::string_view text, size_t place) {
    size_t end = place;
    while (end < text.size()) {
        size_t start = end;
        Utf8::next(text, end);
        bool ownRoom = text[start] == '\n' || Font::width(text.substr(start, end - start), 1) > 0;
        if (start > place && ownRoom) return start;
    }
    return end;
}

double TextLines::width(const Line& line, size_t from, size_t to) const {
    return Font::width(std::string_view(line.text).substr(from, to - from), fontSize_);
}

Rect TextLines::caret(size_t place, bool endsLine) const {
    auto line = std::ranges::upper_bound(lines_, place, {}, &Line::start) - 1;
    if (endsLine && place == line->start && line != lines_.begin()) --line;
    size_t at = std::min(place - line->start, line->text.size());
    return {line->foot.x + width(*line, 0, at), line->foot.y, CaretWidth, height_};
}

size_t TextLines::placeAt(Vec2 point) const {
    auto line = lines_.begin();
    while (line + 1 != lines_.end() && point.y < line->foot.y) ++line;
    double x = line->foot.x;
    size_t at = 0;
    while (at < line->text.size()) {
        size_t next = after(line->text, at);
        double letter = width(*line, at, next);
        if (point.x < x + letter / 2) break;
        x += letter;
        at = next;
    }
    return line->start + at;
}

std::vector<Rect> TextLines::cover(size_t from, size_t to) const {
    std::vector<Rect> parts;
    for (const Line& line : lines_) {
        size_t start = std::max(from, line.start), end = std::min(to, line.start + line.text.size());
        if (start >= end) continue;
        double left = line.foot.x + width(line, 0, start - line.start);
        parts.push_back({left, line.foot.y, width(line, start - line.start, end - line.start), height_});
    }
    return parts;
}
