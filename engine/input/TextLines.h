#pragma once

#include "engine/world/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

/// Where the letters of a text stand, for a caret that moves between them.
///
/// A place counts the bytes before it and never cuts a character; what takes no room, such as an accent, stays
/// with the one before it.
class TextLines {
public:
    static constexpr double CaretWidth = 2;

    /// Of a label with that upper left corner; a width of 0 doesn't break its lines.
    TextLines(std::string_view text, double fontSize, double width, Vec2 upperLeft);

    /// A step back, and one ahead.
    static size_t before(std::string_view text, size_t place);
    static size_t after(std::string_view text, size_t place);

    /// Between two lines it stands where the second begins, or where the first ends.
    Rect caret(size_t place, bool endsLine = false) const;
    /// The nearest place on the nearest line.
    size_t placeAt(Vec2 point) const;
    /// What a part of the text covers, line by line.
    std::vector<Rect> cover(size_t from, size_t to) const;

private:
    struct Line {
        size_t start;
        std::string text;
        /// The lower left corner.
        Vec2 foot;
    };

    double width(const Line& line, size_t from, size_t to) const;

    double fontSize_;
    double height_;
    std::vector<Line> lines_;
};
