#pragma once

#include "engine/world/Node.h"

#include <string_view>

/// A short message that comes and goes by itself, above everything else.
///
///     Toast::show(text("BagText", 11));
class Toast : public Node {
public:
    static constexpr double LONG = 3;

    /// Several may lie on top of each other: `unshow` or ask `isShow` before, where that matters.
    static void show(std::string_view text, double seconds = 0.5);
    /// Takes one away at once.
    static void unshow();
    static bool isShow();

    explicit Toast(std::string_view text);
};
