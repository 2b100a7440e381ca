#pragma once

#include "engine/world/Node.h"

/// Petals that the morning wind carries over the whole screen, from scene to scene.
class Petals : public Node {
public:
    Petals();

private:
    struct Petal {
        Node* node;
        Vec2 start, way;
        double seconds; ///< from one edge of the screen to the other
        double phase;   ///< 0 to 1: how far it was when time began
    };
    void drift();

    std::vector<Petal> petals_;
};
