#pragma once

#include "kit/lists/ListView.h"

#include <string_view>

/// A text to read, as long as it may be: it scrolls.
class TextView : public ListView {
public:
    TextView(Rect place, std::string_view text, double fontSize, Color color);
};
