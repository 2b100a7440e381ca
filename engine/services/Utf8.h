#pragma once

#include <cstddef>
#include <string_view>

/// Characters of UTF-8 text. Broken bytes count as one character each, so every text can be walked.
namespace Utf8 {

constexpr char32_t Broken = 0xfffd;

/// The character at a place, which moves on behind it.
char32_t next(std::string_view text, size_t& at);
size_t length(std::string_view text);
/// The first characters of a text.
std::string_view start(std::string_view text, size_t characters);
/// A sign that shows nothing and takes no room: it only steers others, such as a mark of direction.
bool isUnseen(char32_t character);
/// Whether nothing stands there but blanks, of whatever width.
bool isBlank(std::string_view text);

} // namespace Utf8
