#pragma once

#include <algorithm>
#include <cstddef>
#include <string>
#include <string_view>

/// A text that is being written, with a caret and what it has marked. Places in it count the bytes before them.
struct Draft {
    std::string text;
    size_t caret = text.size();
    /// Between here and the caret all is marked.
    size_t anchor = caret;

    size_t markStart() const { return std::min(caret, anchor); }
    size_t markEnd() const { return std::max(caret, anchor); }
    std::string_view marked() const;
    /// In the place of what is marked; the caret stands behind it then.
    void write(std::string_view more);
    /// The same with a star for each character.
    Draft masked() const;
};
