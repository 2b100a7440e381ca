#pragma once

#include <string_view>

/// Words that nobody may type into a name or a message.
namespace WordsDM {

/// Whether any of them stands in the text, byte for byte. Take the blanks out first.
bool hasSensitiveWords(std::string_view text);

} // namespace WordsDM
