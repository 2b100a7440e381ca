#pragma once

#include "engine/world/Node.h"

#include <string>
#include <string_view>

class TextBox;

/// A line of the login's forms. Its hint stands in it as text and goes when the field is first touched.
class EntryField : public Node {
public:
    enum Kind { Open, Secret };
    EntryField(const std::string& hint, Kind kind);

    /// Without blanks, and without the hint.
    std::string text() const;
    void setText(std::string_view text);

private:
    void show();

    std::string hint_;
    Kind kind_;
    TextBox* box_;
};
