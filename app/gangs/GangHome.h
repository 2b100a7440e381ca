#pragma once

#include "engine/Node.h"

#include <array>

class Armature;
class Label;

/// The player's gang: who it is, what it says of itself, and the ways to its hall, offerings, activities, shop
/// and camp. It fills a screen's panel.
class GangHome : public Node {
public:
    GangHome();

private:
    void addHeader();
    void addDeclaration();
    void addTiles();
    void open(size_t tile);
    void openCamp();

    Label* declaration_ = nullptr;
    Node* mark_ = nullptr;
    std::array<Node*, 5> tiles_ = {};
};
