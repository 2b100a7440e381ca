#pragma once

#include "engine/pictures/NinePatch.h"

#include <string>
#include <string_view>

class TextBox;

/// A sheet for a few lines of the player's own: a greeting, a gang's notice.
class WritingField : public NinePatch {
public:
    WritingField(Size size, int maxLength, const char* picture = "info_bg_38.png");

    std::string text() const;
    void setText(std::string_view text);
    /// Stands there until the player writes, and again when nothing was written.
    void setDefault(std::string_view text);

private:
    TextBox* box_;
};
