#pragma once

#include "engine/world/Node.h"

#include <optional>
#include <string_view>

/// A short message that comes and goes by itself, above everything else.
///
///     Toast::show(text("BagText", 11));
class Toast : public Node {
public:
    static constexpr double LONG = 3;

    /// Stays as long as it takes to read, or for the seconds given. Several may lie on top of each other:
    /// `unshow` or ask `isShow` before, where that matters.
    static void show(std::string_view text, std::optional<double> seconds = {});
    /// Takes one away at once.
    static void unshow();
    static bool isShow();

    explicit Toast(std::string_view text);
};
