#pragma once

#include "engine/Node.h"

/// A row of dots, one a page, with a marker in that of the page shown.
class PageDots : public Node {
public:
    explicit PageDots(size_t pages);
    void slide(size_t page);

private:
    Vec2 dotAt(size_t page) const;

    size_t pages_;
    Node* marker_;
};
