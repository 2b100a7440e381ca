#include "engine/services/Whole.h"

#include "engine/services/Value.h"

namespace {

constexpr std::string_view PngHead = "\x89PNG\r\n\x1a\n", JpegHead = "\xff\xd8", JpegEnd = "\xff\xd9";

size_t number(std::string_view bytes, size_t at) {
    size_t value = 0;
    for (size_t i = at; i < at + 4; ++i) value = value << 8 | static_cast<uint8_t>(bytes[i]);
    return value;
}

/// Parts follow each other up to the one that ends the picture: length, name, contents, checksum.
bool isWholePng(std::string_view png) {
    constexpr size_t Frame = 12;
    for (size_t at = PngHead.size(); png.size() - at >= Frame;) {
        size_t length = number(png, at);
        if (length > png.size() - at - Frame) return false;
        if (png.substr(at + 4, 4) == "IEND") return true;
        at += Frame + length;
    }
    return false;
}

} // namespace

bool isWhole(std::string_view content, std::string_view name) {
    if (content.starts_with(PngHead)) return isWholePng(content);
    if (content.starts_with(JpegHead)) return content.rfind(JpegEnd) != content.npos;
    if (name.ends_with(".json")) return !Value::parse(content).isAbsent();
    return content.find_first_not_of('\0') != content.npos;
}
