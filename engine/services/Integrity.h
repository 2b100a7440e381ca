#pragma once

#include <string_view>

/// Whether a file's contents are all there, as far as its format can tell: a picture with each of its parts, a
/// ".json" that can be read, and of any other kind more than nothing or zeros. A disk, a line or a publisher
/// may have damaged it, and a decoder may read on behind the end of what is cut short.
bool isIntact(std::string_view content, std::string_view name = {});

/// The same for what must be a picture: a PNG or JPEG file, of a size that a screen can show.
bool isPicture(std::string_view content);
