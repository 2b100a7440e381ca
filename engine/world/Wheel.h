#pragma once

#include "engine/world/Geometry.h"

/// A node that the mouse's wheel moves, such as a list.
class Wheeled {
public:
    virtual ~Wheeled() = default;
    /// In notches towards the end. False when it all fits and there is no way to go.
    virtual bool onWheel(double notches) = 0;
};

/// Moves the foremost of those that a finger would reach at a point of the screen.
void turnWheel(Vec2 point, double notches);
