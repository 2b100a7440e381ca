#pragma once

#include "engine/world/Node.h"

#include <functional>

struct Mine;

/// A mine in the dream realm: its isle, the posts round it that can be tapped, and a board with what it brings.
/// It is as large as the screen and doesn't change: a mine that does is shown anew.
class MinePage : public Node {
public:
    /// Posts count from 0.
    using Chosen = std::function<void(size_t post)>;
    /// `mined` is what the board calls the player's own.
    MinePage(const Mine& mine, double mined, Chosen chosen);

private:
    void addTreasure(const Mine& mine);
    void addPost(const Mine& mine, size_t post, const Chosen& chosen);
    void addInfo(const Mine& mine, double mined);
};
