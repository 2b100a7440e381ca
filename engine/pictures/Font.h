#pragma once

#include "engine/world/Geometry.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Texture;

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

/// The one font that all text is written in: the setting "fonts.text". Measuring needs neither window nor
/// pictures, and gives the same on every screen. Without the font file, text takes its room but stays unseen.
namespace Font {

/// Whether it can write a sign; others, such as most emoji, are left out.
bool has(char32_t character);
/// Width of a text on one line.
double width(std::string_view text, double fontSize);
double lineHeight(double fontSize);
/// Breaks a text into lines: at "\n" and "\r\n", and where it would grow wider than `width` (0 = never).
/// Chinese breaks between any two characters; numbers, latin words and a closing sign with what it closes stay
/// together where they can.
std::vector<std::string> wrap(std::string_view text, double fontSize, double width);

/// A letter ready for drawing: its place in the text and on the texture that it was drawn to.
struct Letter {
    std::shared_ptr<const Texture> texture;
    Rect part;
    Rect place;
};
/// Adds a line of text whose upper left corner is given. An outline above 0 gives the letters grown by so much.
void write(std::vector<Letter>& letters, std::string_view line, double fontSize, Vec2 upperLeft,
           double outline = 0);

} // namespace Font
