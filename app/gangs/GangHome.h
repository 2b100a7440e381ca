#pragma once

#include "engine/world/Node.h"

/// The player's gang: who it is, what it says of itself, and the ways to its hall, offerings, activities, shop
/// and camp. It fills a screen's panel.
class GangHome : public Node {
public:
    GangHome();

private:
    void addHeader();
    void addDeclaration();
    void addTiles();
    void addThief(Node* tile);
    void open(int tile);
};
