#pragma once

#include "engine/pictures/Frames.h"
#include "engine/world/Node.h"

#include <string>
#include <string_view>

/// Digits from a picture of equal cells in a row, the characters in the order of their codes from `first` on:
/// after "0" to "9" come ":" and ";", painted as whatever the picture has there.
class DigitStrip : public Node {
public:
    DigitStrip(const std::string& picture, Size cell, std::string_view text = {}, char first = '0');

    void setText(std::string_view text);
    const std::string& text() const { return text_; }

protected:
    void paint(Canvas& canvas) override;

private:
    Frame frame_;
    Size cell_;
    std::string text_;
    char first_;
};
