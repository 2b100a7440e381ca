#pragma once

#include <string>
#include <vector>

class Node;

/// What stands on a screen or a dialog, from words to red dots and greyed buttons, without times and what lies
/// over it. Of two that are about the same, the older must show no more and no less than the newer:
///
///     ScreenSnapshot followed(screen);
///     ...
///     followed.expectSame(ScreenSnapshot(newScreen), "HeroView");
class ScreenSnapshot {
public:
    ScreenSnapshot() = default;
    explicit ScreenSnapshot(Node* screen);
    bool empty() const { return seen_.empty(); }
    void expectSame(const ScreenSnapshot& fresh, const std::string& where) const;

private:
    void add(Node* node);
    /// What only the other one has.
    std::string missing(const ScreenSnapshot& other) const;

    std::vector<std::string> seen_;
};
