#include "engine/input/Draft.h"

#include "engine/services/Utf8.h"

std::string_view Draft::marked() const {
    return std::string_view(text).substr(markStart(), markEnd() - markStart());
}

void Draft::write(std::string_view more) {
    size_t start = markStart();
    text.replace(start, marked().size(), more);
    caret = anchor = start + more.size();
}

Draft Draft::masked() const {
    auto stars = [this](size_t place) { return Utf8::length(std::string_view(text).substr(0, place)); };
    return {std::string(stars(text.size()), '*'), stars(caret), stars(anchor)};
}
