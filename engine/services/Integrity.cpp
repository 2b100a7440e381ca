#include "engine/services/Integrity.h"

#include "engine/services/Value.h"

namespace {

constexpr std::string_view PngHead = "\x89PNG\r\n\x1a\n", JpegHead = "\xff\xd8", JpegEnd = "\xff\xd9";

/// No screen shows a larger one, but a file of a few bytes can claim any size.
constexpr size_t LongestSide = 8192;

size_t number(std::string_view bytes, size_t at, size_t length) {
    size_t value = 0;
    for (size_t i = at; i < at + length; ++i) value = value << 8 | static_cast<uint8_t>(bytes[i]);
    return value;
}

std::optional<PictureSize> shownSize(size_t width, size_t height) {
    if (width == 0 || height == 0 || width > LongestSide || height > LongestSide) return {};
    return PictureSize{static_cast<int>(width), static_cast<int>(height)};
}

/// Parts follow each other up to the one that ends the picture: length, name, contents, checksum. The first one
/// begins with the size.
std::optional<PictureSize> wholePng(std::string_view png) {
    constexpr size_t Frame = 12, Name = 12, Width = 16, Height = 20;
    if (png.size() < Height + 4 || png.substr(Name, 4) != "IHDR") return {};
    for (size_t at = PngHead.size(); png.size() - at >= Frame;) {
        size_t length = number(png, at, 4);
        if (length > png.size() - at - Frame) return {};
        if (png.substr(at + 4, 4) == "IEND") return shownSize(number(png, Width, 4), number(png, Height, 4));
        at += Frame + length;
    }
    return {};
}

/// Parts follow each other: a mark of two bytes, length, contents. One of those from 0xc0 to 0xcf tells the
/// size. More 0xff may stand before a mark.
std::optional<PictureSize> wholeJpeg(std::string_view jpeg) {
    constexpr size_t Height = 5, Width = 7;
    if (jpeg.rfind(JpegEnd) == jpeg.npos) return {};
    for (size_t at = JpegHead.size(); jpeg.size() >= at + Width + 2;) {
        size_t mark = number(jpeg, at, 2);
        if (mark == 0xffff) {
            ++at;
            continue;
        }
        // Before the size there are only parts that have a length.
        if (mark < 0xffc0 || (mark >= 0xffd0 && mark <= 0xffd9)) return {};
        if (mark < 0xffd0 && mark != 0xffc4 && mark != 0xffc8 && mark != 0xffcc)
            return shownSize(number(jpeg, at + Width, 2), number(jpeg, at + Height, 2));
        at += 2 + number(jpeg, at + 2, 2);
    }
    return {};
}

} // namespace

std::optional<PictureSize> pictureSize(std::string_view content) {
    if (content.starts_with(PngHead)) return wholePng(content);
    return content.starts_with(JpegHead) ? wholeJpeg(content) : std::nullopt;
}

bool isIntact(std::string_view content, std::string_view name) {
    if (content.starts_with(PngHead) || content.starts_with(JpegHead)) return pictureSize(content).has_value();
    if (name.ends_with(".json")) return !Value::parse(content).isAbsent();
    return content.find_first_not_of('\0') != content.npos;
}
