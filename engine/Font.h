#pragma once

#include "engine/Canvas.h"
#include "engine/Geometry.h"

#include <string>
#include <string_view>
#include <vector>

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

/// The one font that all text is written in. Measuring needs neither window nor pictures, and gives the same on
/// every screen.
namespace Font {

/// Told once at the start; text in a missing font takes its room but stays unseen.
void setFile(const std::string& path);

/// Width of a text on one line.
double width(std::string_view text, double fontSize);
double lineHeight(double fontSize);
/// Breaks a text into lines: at "\n" and "\r\n", and where it would grow wider than `width` (0 = never).
/// Chinese breaks between any two characters, numbers and latin words stay whole where they can.
std::vector<std::string> wrap(std::string_view text, double fontSize, double width);

} // namespace Font
