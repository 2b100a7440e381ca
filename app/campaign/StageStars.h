#pragma once

#include "engine/world/Geometry.h"

class Node;

/// Three sockets in a row, filled with as many stars as were won.
Node* addStageStars(Node* on, Vec2 middle, double pitch, int stars);
/// The stars that were won, without sockets.
Node* addWonStars(Node* on, Vec2 middle, double pitch, int stars);
