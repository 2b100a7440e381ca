#pragma once

#include "engine/world/Geometry.h"

#include <cmath>

/// A node that the mouse's wheel moves, such as a list.
class Wheeled {
public:
    virtual ~Wheeled() = default;
    /// False when it all fits and there is no way to go.
    virtual bool onWheel(Vec2 notches) = 0;
};

/// Moves the foremost of those that a finger would reach at a point of the screen. The notches lead towards the
/// end: a wheel's are `y`; two fingers on a pad also move sideways, by `x`.
void turnWheel(Vec2 point, Vec2 notches);
/// How many of them count: the larger part, since fingers stray. What goes up and down takes none sideways.
inline double notchesAlong(bool upright, Vec2 notches) {
    return upright || std::abs(notches.y) > std::abs(notches.x) ? notches.y : notches.x;
}
