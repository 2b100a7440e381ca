#pragma once

#include "engine/world/Node.h"

#include <optional>
#include <string_view>

class TextBox;

/// A number to type, under its caption.
class NumberBox : public Node {
public:
    /// What an entry out of bounds becomes, and one that is no number.
    struct Bounds {
        int64_t least, most;
        int64_t otherwise;
        int64_t unreadable;
    };
    NumberBox(std::string_view caption, std::optional<Bounds> bounds);

    int64_t value() const;
    void setValue(int64_t value);

private:
    void correct();

    std::optional<Bounds> bounds_;
    TextBox* box_;
};
