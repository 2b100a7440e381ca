#pragma once

#include <optional>
#include <string_view>

/// Whether a file's contents are all there, as far as its format can tell: a picture with each of its parts, a
/// ".json" that can be read, and of any other kind more than nothing or zeros. A disk, a line or a publisher
/// may have damaged it, and a decoder may read on behind the end of what is cut short.
bool isIntact(std::string_view content, std::string_view name = {});

struct PictureSize {
    int width, height;
};
/// Of a PNG or JPEG file that is all there and that a screen can show. Reading its head is all that it takes.
std::optional<PictureSize> pictureSize(std::string_view content);
