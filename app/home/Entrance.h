#pragma once

#include "engine/world/Geometry.h"

#include <string>

class Node;

/// What gives the home screen its life: how its buttons come in, and what moves on them and on the houses.
namespace Entrance {

/// When a button that grows has its full size.
inline constexpr double GrowSeconds = 0.48;

void grow(Node* button);
/// From beyond the edge to where it belongs.
void slide(Node* button, Vec2 way, double seconds, double wait = 0);

} // namespace Entrance

/// A small movement that repeats for ever: a banner, a light, a swinging sign. Skeletons may share an atlas.
/// One that isn't there shows nothing.
void addOrnament(Node* on, Vec2 place, const std::string& animation, const std::string& skeleton,
                 const std::string& atlas, int z = 0);
