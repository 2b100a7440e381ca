#include "engine/services/Utf8.h"

#include <algorithm>

namespace {

struct Range {
    char32_t first, last;
};
constexpr Range Unseen[] = {{0, 0x1f},        {0x7f, 0x9f},     {0xad, 0xad},     {0x200b, 0x200f},
                            {0x2028, 0x202e}, {0x2060, 0x206f}, {0xfe00, 0xfe0f}, {0xfeff, 0xfeff}};
constexpr Range Blanks[] = {{' ', ' '}, {0xa0, 0xa0}, {0x2000, 0x200a}, {0x3000, 0x3000}, {0x3164, 0x3164}};

bool isIn(char32_t character, const auto& ranges) {
    return std::ranges::any_of(
        ranges, [character](Range range) { return character >= range.first && character <= range.last; });
}

} // namespace

char32_t Utf8::next(std::string_view text, size_t& at) {
    auto lead = static_cast<unsigned char>(text[at++]);
    if (lead < 0x80) return lead;
    int more = lead >= 0xf0 && lead < 0xf5   ? 3
               : lead >= 0xe0 && lead < 0xf0 ? 2
               : lead >= 0xc2 && lead < 0xe0 ? 1
                                             : 0;
    if (!more || at + more > text.size()) return Broken;
    char32_t character = lead & (0x3f >> more);
    for (int i = 0; i < more; ++i) {
        auto byte = static_cast<unsigned char>(text[at + i]);
        if ((byte & 0xc0) != 0x80) return Broken;
        character = character << 6 | (byte & 0x3f);
    }
    at += more;
    return character;
}

size_t Utf8::length(std::string_view text) {
    size_t characters = 0;
    for (size_t at = 0; at < text.size(); next(text, at)) ++characters;
    return characters;
}

std::string_view Utf8::start(std::string_view text, size_t characters) {
    size_t at = 0;
    while (characters-- > 0 && at < text.size()) next(text, at);
    return text.substr(0, at);
}

bool Utf8::isUnseen(char32_t character) {
    return isIn(character, Unseen);
}

bool Utf8::isBlank(std::string_view text) {
    for (size_t at = 0; at < text.size();)
        if (!isIn(next(text, at), Blanks)) return false;
    return true;
}
