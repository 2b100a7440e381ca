#pragma once

#include "engine/world/Node.h"

#include <vector>

class Sprite;

/// A dot for each page of a `ScrollPage`, and a mark in the one of the page that is seen.
class PageSlider : public Node {
public:
    PageSlider(bool vertical, size_t pages);

    /// Counts from 0; beyond the last it is the last.
    void slide(size_t page);

private:
    std::vector<Sprite*> dots_;
    Ref<Node> mark_;
};
