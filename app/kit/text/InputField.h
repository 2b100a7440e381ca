#pragma once

#include "engine/pictures/NinePatch.h"

#include <string>
#include <string_view>

class TextBox;

/// A framed line for the player to write in.
class InputField : public NinePatch {
public:
    explicit InputField(Size size);

    /// What was typed, without its blanks.
    std::string text() const;
    void setText(std::string_view text);
    /// Most characters that can be typed.
    void setMaxLength(int characters);

private:
    TextBox* box_;
};
